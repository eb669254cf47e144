// The popup of a big level: its enemies, its drops, and the buttons to fight and sweep it.
#include "game/common/foundation/message.h"
#include "game/common/window/item.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "protocol/force_fights.h"

namespace {
struct Enemy {
    const HeroRow* hero;
    bool boss;
};

// In reverse, since the first slot stands on the right.
std::vector<Enemy> enemiesOf(const LineUpRow& lineUp) {
    // Slots count from 1, like lineUp.boss, while p is indexed from 0: five entries are read as
    // slots 5 down to 1. An id without a hero row is skipped and leaves no gap.
    std::vector<Enemy> enemies;
    for (int slot = int(lineUp.p.size()); slot >= 1; --slot)
        if (auto hero = qnHeroTable.getRecord(lineUp.p[slot - 1])) enemies.push_back({hero, slot == lineUp.boss});
    return enemies;
}

// refresh notes the level in levelId_, and the buttons read it at the moment of the tap, so the
// same window can show one level after another. `count` is copied into each sweep handler instead,
// because the loop variable is gone by then.
class tzLevelWnd : public qnBaseWnd {
public:
    tzLevelWnd() : qnBaseWnd("modes/level", {.retain = Retain::Lv3}) {
        onTap("btnFight", [this] { previewLevel(levelId_); });
        cost("btnFight", EMoneyType::Tili, ForceTili);
        for (auto [button, count] : {std::pair{"sweep", 1}, {"sweepMany", MostForceSweeps}})
            cost(button, EMoneyType::Tili, ForceTili * count,
                 [=, this] { send(GS_Force_SaoDang_Req{levelId_, count}); });
    }

    void refresh(const ForceLevelRow& level) {
        levelId_ = level.id;
        text("title", "%d-%d", level.fid, level.index);
        // Of several line-ups only the last is shown. A level without any gets a blank row, since
        // back() on an empty list is undefined.
        showEnemies(level.npcList.empty() ? LineUpRow{} : qnForceNpcTable[level.npcList.back()]);
        slots("drops").fill(level.awardList, [](Panel place, const DropInfo& drop) {
            place.item("drop").refreshAward(drop, {.name = false});
            place.text("chance", drop.chanceLabel());
        });
        int won = g_Self::kForceHandler->getStarsByLevelId(level.id);
        stars("stars", won, AllStars);
        show("passed", won > 0);
        // The badge is hidden at 0 stars, so "cleared" is seen from 1 star up to one short of
        // AllStars.
        picture("passed", won == AllStars ? "image/tz_force/fl_perfect.png" : "image/tz_force/fl_cleared.png");
        state("buttons", g_Self::kForceHandler->getForceCanFightSweep(level.id).canSweep ? "sweeps" : "");
    }

private:
    void showEnemies(const LineUpRow& lineUp) const {
        slots("enemies").fill(enemiesOf(lineUp), [&](Panel place, const Enemy& enemy) {
            place.item("enemy").refreshNpc(*enemy.hero, lineUp.lv);
            place.item("enemy").needTip = false;
            place.text("level", "Lv.%d", enemy.boss ? lineUp.bossLvl : lineUp.lv);
            place.show("boss", enemy.boss);
        });
    }

    int levelId_ = 0;
};
}

void showLevelWnd(const ForceLevelRow& level) { openWnd<tzLevelWnd>(level); }
WINDOW(tzLevelWnd, [] { showLevelWnd(qnForceLevelTable[5006]); })

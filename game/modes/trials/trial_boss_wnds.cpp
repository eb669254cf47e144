// The trial bosses: their cards below the globe, where the selected one chases the player, with its layers and rules.
#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/new_tag.h"
#include "game/entry/tutorial/guide.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_wnd.h"
#include "game/modes/campaign/globe.h"
#include "game/modes/trials/trial_boss_handler.h"
#include "protocol/rune.h"
#include "protocol/trial.h"

static auto& bosses = g_Self::kTrialBossHandler;

static const HeroRow& heroOf(int bossId) { return qnHeroTable[qnTrialBossTable[bossId].heroId()]; }
// Returns a reference in either case: a missing row yields the static empty one, so callers can
// read its award lists without a check and show nothing.
static const TrialBossAwardRow& awardsOf(int bossId, int layer) {
    static const TrialBossAwardRow none;
    auto row = qnTrialBossAwardTable.getRecord(bossId, layer);
    return row ? *row : none;
}
static void showPreview(const TrialBossAwardRow& layer) { showAwardPreviewWnd(layer.awardshow, layer.awardRandid); }

// Stands as a guard before fights and sweeps. Exactly MaxBagRunes runes already count as full, and
// the box's button leads to the window for breaking them down.
static bool isMowenFull() {  // also tells the player
    if (std::ssize(*g_GameData::MowenList) < MaxBagRunes) return false;
    // "Your rune bag is full. Break down some runes first.", "Go"
    showMessageBoxWnd(getStringTable(11818), showMowenDecomposeWnd, getStringTable(10134));
    return true;
}

namespace {
// Shows a card for each boss and the details of the selected one. curBossId is the state the
// methods share: refresh() and the card taps set it, and refreshSelect() draws what depends on it.
class tzTrialBossWnd : public qnBaseWnd {
public:
    tzTrialBossWnd()
        : qnBaseWnd("modes/trialboss", {.retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::TrialBoss}) {
        money({EMoneyType::Tili});
        onTap("btnFight", [this] { onFight(); });
        // The badge follows the selected boss, so it can be dark here while another open boss
        // still lights the red point outside.
        badge("btnFight", [this] { return bosses->hasChallengeNotify(curBossId); });
        onTap("preview", [this] { showPreview(nextLayer()); });
        onTap("btnRule", [this] { showRuleTrialBossWnd(curBossId); });
        // Updates redraw through refreshCards() and not refresh(), so data arriving from the
        // server can't move the player's selection to another boss.
        onEvent(Event_Update_TrialBossInfo, [this] { refreshCards(); });
        onEvent(Event_Update_Data, [this] { refreshCards(); });
    }

    // Coming from the globe, the content stays hidden behind clouds for 0.6 seconds; otherwise it
    // shows at once.
    void onShow() override {
        testUnusedMem();
        // Reading the flag also clears it, so the clouds play once per arrival and not again when
        // the window is shown another time.
        bool behindClouds = std::exchange(g_Self::kForceHandler->isFromForce, false);
        show("content", !behindClouds);
        if (!behindClouds) return;
        showModelWnd();
        g_Audio->playSound("audio/sound/tz_rise_normal.mp3");
        blowClouds(*this, "enterexit");
        // The content must be visible before refreshSelect() runs, since that method leaves the
        // globe alone while the content is hidden.
        run("clouds").wait(0.6f).then([this] {
            hideModelWnd();
            show("content");
            refreshSelect();
        });
    }
    void onHide() override {
        // The window can close while the clouds are still running, so their sequence is ended
        // before they are cleared away.
        skip("clouds");
        clearClouds(*this);
        // refreshSelect() may have turned the globe to a boss, so it is handed back to the
        // campaign. The globe window may be gone by now, hence the test.
        if (auto* globe = findWnd<tzForceWnd>()) globe->setTopScene(tzForceWnd::Scene::Campaign);
    }
    void onRestoreRender() override { refreshSelect(); }

    void refresh() {
        g_Guide->execGuide(GUIDE_STEP_TrialBoss);
        // The selection is kept if isUnasked() holds and the selected boss is still open.
        // Otherwise the loop runs through the whole table and the last open boss wins: with 1 and
        // 3 open in the order 1, 2, 3, it picks 3. If none is open, the old selection remains.
        bool stays = isUnasked() && bosses->isTrialBossOpen(curBossId);
        for (auto& boss : qnTrialBossTable)
            if (!stays && bosses->isTrialBossOpen(boss.id)) curBossId = boss.id;
        refreshCards();
        everySecond("time", [this] { refreshTime(); });
    }

private:
    Panel cardOf(int bossId) const { return panel(format("boss%d", bossId)); }
    const TrialBossAwardRow& nextLayer() const { return awardsOf(curBossId, bosses->getNextLayer(curBossId)); }

    // Redraws the cards and ends in refreshSelect(), so a caller needn't refresh the details
    // separately.
    void refreshCards() {
        for (auto& boss : qnTrialBossTable) {
            Panel card = cardOf(boss.id);
            card.picture("portrait", getPlayerHeadIconPath(boss.heroId()));
            card.say("layer", 10162, bosses->getNextLayer(boss.id));  // "Stage %d"
            card.state("", bosses->isTrialBossOpen(boss.id) ? "" : "closed");
            // The id is captured by value because the tap comes long after the loop. A closed boss
            // can be selected too, which lets the player read its open days and awards.
            card.onTap("", [this, id = boss.id] {
                curBossId = id;
                refreshSelect();
            });
        }
        refreshSelect();
    }
    // More than a display: getLeftTime() asks the server for new data once a boss's period has
    // ended, so this tick is also what brings the next period in.
    void refreshTime() const {
        for (auto& boss : qnTrialBossTable)
            cardOf(boss.id).text("time", TimeMainBtn(double(bosses->getLeftTime(boss.id))));
    }
    void refreshSelect() const {
        // Update events can arrive while the window is hidden; without this test they would turn
        // the globe to a boss behind the player's back.
        if (!isShow()) return;
        if (auto* globe = findWnd<tzForceWnd>(); globe && part("content").visible) globe->setTopBossScene(curBossId);
        for (auto& boss : qnTrialBossTable) cardOf(boss.id).show("chosen", boss.id == curBossId);
        text("bossName", heroOf(curBossId).name);
        text("about", qnTrialBossTable[curBossId].desc1);
        text("openDays", qnTrialBossTable[curBossId].getOpenDays());
        cost("price", EMoneyType::Tili, bosses->getTrialBossCostTili(curBossId));
        // The button looks closed but keeps its tap, which onFight() answers with the open days.
        state("btnFight", bosses->isTrialBossOpen(curBossId) ? "" : "closed");
        slots("awards").fill(nextLayer().awardshow);
    }
    void onFight() const {
        if (!bosses->isTrialBossOpen(curBossId)) g_Bubble.bubbleInfo(qnTrialBossTable[curBossId].getOpenDays());
        else if (!isMowenFull()) showTrialBossLevelWnd(curBossId, bosses->getNextLayer(curBossId));
    }

    // Used directly as a table key, so it starts at a real boss and not at a marker such as -1.
    int curBossId = 1;
};

// Lets the player page through the layers of one boss, from 1 to maxLevel, and fight or sweep the
// one on show. The buttons read curLevel when tapped, so they act on whatever showLayer() set
// last.
class tzTrialBossLevelWnd : public qnBaseWnd {
public:
    tzTrialBossLevelWnd() : qnBaseWnd("modes/trialboss_level", {.begins = true}) {
        onTap("lower", [this] { showLayer(curLevel - 1); });
        onTap("higher", [this] { showLayer(curLevel + 1); });
        onTap("preview", [this] { showPreview(awardsOf(bossId, curLevel)); });
        onTap("sweep", [this] { onSweep(1); });
        onTap("sweepMany", [this] { onSweep(MostTrialBossSweeps); });
        panel("sweepMany").say("title", 11717);  // "Quick fight x5"
    }
    // The boss is stored before anything else because tiliOf() and showLayer() read it. The prices
    // depend on the boss and not on the layer, so paging needn't redraw them.
    void refresh(int boss, int layer) {
        bossId = boss;
        maxLevel = layer;
        picture("portrait", getPlayerHeadIconPath(heroOf(boss).id));
        text("title", heroOf(boss).name);
        for (auto once : {"btnFight", "sweep"}) cost(once, EMoneyType::Tili, tiliOf(1));
        cost("sweepMany", EMoneyType::Tili, tiliOf(MostTrialBossSweeps));
        showLayer(layer);
    }

private:
    int tiliOf(int rounds) const { return bosses->getTrialBossCostTili(bossId) * rounds; }
    // The smaller of the shown and the reached layer must be the last one. With 10 layers, all
    // beaten, this holds on layer 10 but not on layer 9, so the message appears at the top layer
    // alone.
    bool isAllBeaten() const {
        return std::min(curLevel, bosses->getTrialBossLevel(bossId)) >= std::ssize(qnTrialBossLayerTable.records());
    }
    // Also empty once isAllBeaten() holds, whatever the role's level.
    std::string roleLimit() const {  // empty if the role's level is high enough
        int needed = qnTrialBossLayerTable[curLevel].roleLvl;
        return !isAllBeaten() && g_Self::getLevel() < needed ? getStringTable(10987, needed) : "";  // "Needs Lv.%d"
    }

    void showLayer(int layer) {
        curLevel = layer;
        say("layer", 10162, layer);  // "Stage %d"
        // Checked again each second, so a level gained while the window is open lifts the limit.
        // Text and tap are renewed together; on a beaten last layer the text announces it while
        // the tap gets an empty limit.
        everySecond("limit", [this] {
            text("limit", isAllBeaten() ? getStringTable(11814) : roleLimit());  // "Highest layer cleared!"
            onTap("btnFight", roleLimit(), [this] { onFight(); });
        });
        // These two bounds are what keep curLevel within 1 and maxLevel, since the arrow taps
        // themselves don't check.
        enable("lower", layer > 1);
        enable("higher", layer < maxLevel);
        // Sweeping needs a layer that is already beaten: with level 4 reached, layer 4 can be
        // swept and layer 5 must be fought.
        for (auto sweep : {"sweep", "sweepMany"}) enable(sweep, layer <= bosses->getTrialBossLevel(bossId));

        auto& row = awardsOf(bossId, layer);
        AwardList awards = row.awardList;
        // The order matters below: guaranteed awards come first and the random ones follow, so the
        // index alone tells them apart.
        awards.insert(awards.end(), row.awardshow.begin(), row.awardshow.end());
        slots("awards").fill(awards, [&](Panel place, const AwardInfo& award, int index) {
            place.item("").refreshAward(award, {.name = false});
            // A random award shows its rate in place of its amount. With 2 guaranteed and 3 random
            // awards, places 0 and 1 keep their amounts and places 2 to 4 get a rate.
            if (index >= std::ssize(row.awardList))
                place.item("").setItemNumber(getRateString(row.awardRandid, award.Type, award.Id));
        });
    }

    void onSweep(int count) const {
        // The bag is checked before the stamina, so a full bag shows its own message and the price
        // is not looked at. For several rounds the whole price must be affordable, or nothing is
        // sent.
        if (!isMowenFull() && afford(EMoneyType::Tili, tiliOf(count)))
            send(GS_TrialBoss_SaoDang_Req{bossId, curLevel, count});
    }
    void onFight() const {
        // This asks for a preview of the enemy; its ack hides this window and opens the line-up,
        // from where the fight is started.
        if (!isMowenFull() && afford(EMoneyType::Tili, tiliOf(1)))
            send(GS_TrialBoss_FightPreview_Req{bossId, curLevel});
    }

    int bossId = -1, maxLevel = 1, curLevel = 1;
};

class tzRuleTrialBossWnd : public qnBaseWnd {
public:
    tzRuleTrialBossWnd() : qnBaseWnd("modes/rule_trialboss") {}
    void refresh(int bossId) {
        text("title", heroOf(bossId).name);
        // The picture is chosen by boss id, so boss 2 needs a trialboss_rule2.png.
        picture("lair", format("image/tz_trialboss/trialboss_rule%d.png", bossId));
        part<qnHeroAvatar>("boss").refresh(heroOf(bossId).id);
        slots("skills").fill(getOwnSkills(heroOf(bossId).id),
                             [](Panel place, int skill) { place.item("").refreshSkill(skill); });
        text("rules", qnTrialBossTable[bossId].desc2);
    }
};
}

void showTrialBossWnd() { openWnd<tzTrialBossWnd>(); }
void showTrialBossLevelWnd(int bossId, int layer) { openWnd<tzTrialBossLevelWnd>(bossId, layer); }
void showRuleTrialBossWnd(int bossId) { openWnd<tzRuleTrialBossWnd>(bossId); }
WINDOW(tzTrialBossWnd, [] {
    // The globe has to be open first, or the boss window finds none to turn to the selected boss.
    showForceWnd();
    showTrialBossWnd();
})
WINDOW(tzTrialBossLevelWnd, [] { showTrialBossLevelWnd(2, 8); })
WINDOW(tzRuleTrialBossWnd, [] { showRuleTrialBossWnd(1); })

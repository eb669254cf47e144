// The guild's boss in its lair, the ranking of its attackers, and the awards for defeated bosses.
#include "game/battle/line_up/battle_modes.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/common/window/task_row.h"
#include "game/modes/world/boss_windows.h"
#include "game/social/guild/legion_help.h"
#include "game/social/ranks/rank_row.h"

// The boss and the attempts lie in different parts of the game data, and the server's answers
// update them separately: putBoss for the one, PUT(LegionInfo) for the other.
static const LegionBossInfo& boss() { return g_GameData::LegionDetail->LegionBossInfo; }
static const DailyAttempts& attempts() { return g_GameData::LegionInfo->BossInfo; }
static bool maySweep() { return isDailyTwoCardActive(*g_GameData::VipShopInfo); }

static void buyAttempts() {
    showBuyCombatWnd({.price = kLegionBaseTable->boss.buyDiamond,
                      .bought = attempts().BuyCombat,
                      .allowed = kLegionBaseTable->boss.dailyBuyNum,
                      .tooPoor = [] { showVipWnd(""); },
                      .buy = [](int count) { send(GS_LegionBoss_BuyCombat_Req{count}); }});
}

// Without attempts left, the button leads to buying some, and no preview is asked for.
static void fight() {
    if (attempts().left() <= 0) buyAttempts();
    else send(GS_LegionBoss_FightPreview_Req{});
}

static void sweep() {
    // The card is checked before the attempts, so a player who may not sweep is told so instead of
    // being offered attempts.
    if (!maySweep()) g_Bubble.bubbleInfo(13049);  // "Quick fights need..."
    else if (attempts().left() <= 0) buyAttempts();
    else send(GS_LegionBoss_SaoDang_Req{});
}

// With 5 for sale a day, 2 bought and none left, it reads "Can buy: 3". Once all 5 are bought too,
// it falls back to the attempts left, which are then 0.
static std::string attemptsText() {
    const int forSale = kLegionBaseTable->boss.dailyBuyNum - attempts().BuyCombat;
    if (attempts().left() <= 0 && forSale > 0) return format("%s%d", getStringTable(11609), forSale);  // "Can buy: "
    return format("%s%d/%d", getStringTable(10279), attempts().left(), attempts().DailyCount);  // "Attempts left: "
}

// Shows four in a row. The current one comes third, except for the first two and the last three.
static std::vector<int> bossesInSight() {
    // With 10 bosses, boss 5 gives 3 to 6. Boss 1 wants to start at -1 and is raised to 1, giving
    // 1 to 4. Boss 9 wants 7, which isn't below 10 - 4, so the row is the last four, 7 to 10. The
    // numbers serve as ids, so the table's ids have to run from 1 without gaps.
    constexpr int Shown = 4, Before = 2;
    const int all = int(qnLegionBossTable.size()), wanted = boss().BossId - Before;
    const int first = wanted < all - Shown ? std::max(wanted, 1) : all - Shown + 1;
    std::vector<int> numbers;
    for (int number = first; number < first + Shown && number <= all; ++number) numbers.push_back(number);
    return numbers;
}

static void explainLaterBoss(int number) {
    // A fallen boss stays the current one for a while, with its damage at or above passHurt. If
    // boss 5 has fallen, a tap on 6 says that it opens tomorrow, and one on 7 asks for the
    // previous boss. Taps on 5 and below say nothing.
    const bool hasFallen = boss().HurtCount >= qnLegionBossTable[boss().BossId].passHurt;
    // "Opens tomorrow", "Defeat the previous boss first."
    if (number > boss().BossId) g_Bubble.bubbleInfo(hasFallen && number == boss().BossId + 1 ? 11077 : 11076);
}

static void showBossCard(Panel card, int number) {
    // The row of a boss names a hero by tid, and that hero's row supplies portrait and rarity.
    const HeroRow& hero = qnHeroTable[qnLegionBossTable[number].tid];
    card.picture("portrait", getHeroHandbookPath(hero.avatarId));
    card.picture("frame", format("guild/boss_frame/%d", hero.rarity));
    card.text("number", number);
    card.state("", number < boss().BossId ? "passed" : number == boss().BossId ? "present" : "later");
    card.onTap("", [number] { explainLaterBoss(number); });
}

static void showRank(Panel row, const RankDetail& entry) {
    showRankRow(row, entry, formatBossHurt(double(entry.RankData.Value)));
    // The time zone's offset is added before formatting, so the hour shown depends on it.
    row.text("time", SprintfHHMMSS(double(entry.RankData.RankTm) + g_Self::kTimeHandler->getTimeZoneDelt()));
    setLegionOffice(row, "office", kLegionHandler->getOfficeById(entry.RoleBaseInfo.RoleId));
}

static void showPassAward(Panel row, const LegionBossRow& stage) {
    // passed() is the highest defeated stage, so with 3 the stages 1 to 3 count as passed. Below,
    // a taken award is asked for first, since its stage has been passed as well and would
    // otherwise look claimable again.
    const bool taken = kLegionHandler->getLegionBossAward(stage.id), passed = stage.id <= boss().passed();
    row.say("stage", 10162, stage.id);  // "Stage %d"
    row.picture("face", getPlayerHeadIconPath(stage.tid));
    row.slots("awards").fill(stage.awardList, {.name = false, .effect = true});
    row.claim("get",
              taken    ? ECommonState::END
              : passed ? ECommonState::YES
                       : ECommonState::NO,
              [id = stage.id] { send(GS_LegionBoss_PassAward_Req{id}); });
}

namespace {
// The boss's lair. Buttons only send requests or open other windows; what is shown changes when
// the answers' events call refresh. A sweep also plays a short strike before its awards appear.
class tzLegionBossWnd : public qnBaseWnd {
public:
    tzLegionBossWnd()
        : qnBaseWnd("modes/legion_boss", {.full = true, .outside = "", .newTag = ENewTagType::LegionBoss}) {
        money({EMoneyType::Diamond});
        onTap("rule", [] { showRuleWnd(RuleType_LegionBoss); });
        onTap("ranking", [] { send(GS_LegionBoss_RankList_Req{}); });
        onTap("records", [] { send(GS_LegionBoss_RecordList_Req{}); });
        onTap("passAwards", showLegionBossAward);
        onTap("add", buyAttempts);
        onTap("fight", fight);
        onTap("sweep", sweep);
        for (auto* event : {&Event_LegionBossAck, &Event_LegionBossResult_Ack, &Event_LegionDetailAck})
            onEvent(*event, [this] { refresh(); });
        // Registered through Panel::onEvent, unlike the events above, and onSweepAck asks for
        // itself whether the window is showing.
        Panel::onEvent(Event_LegionBoss_SaoDong_Ack, [this] { onSweepAck(); });
    }

    void onShow() override {
        auto& lair = part<qnCombatScene>("back");
        lair.load(qnRandomSceneTable[COMBAT_TYPE_LEGIONBOSS].pick(lair.getSceneId()));
        testUnusedMem();
    }
    // The strike must not go on in a hidden window and open the sweep's awards from there.
    void onHide() override { skip("strike"); }

    void refresh() {
        auto* stage = qnLegionBossTable.getRecord(boss().BossId);
        // Everything below needs the boss's row. If the table has none for this id, the window
        // keeps what it showed before.
        if (!stage) return;
        const auto hurt = double(boss().HurtCount), needed = double(stage->passHurt);
        slots("awards").fill(stage->awardShow, {.name = false, .count = false, .effect = true});
        text("hurt", formatBossHurt(hurt) + "/" + formatBossHurt(needed));
        // The damage can exceed what is needed, as the last blow rarely fits exactly; the text
        // shows the full figure and the bar stops at its end.
        showCappedBar(*this, "hurtBar", hurt, needed);
        text("name", qnHeroTable[stage->tid].name);
        picture("face", getPlayerHeadIconPath(stage->tid));
        part<qnHeroAvatar>("boss").refresh(stage->tid);
        text("attempts", attemptsText());
        part("sweep").grey = attempts().CombatCount <= 0 || !maySweep();
        slots("bosses").fill(bossesInSight(), showBossCard);
        badge("passAwards", [] { return kLegionHandler->hasBossAward(); });
    }

private:
    void onSweepAck() {
        constexpr float Beat = 1 / 6.f, BetweenHits = 0.5f;
        // With the window hidden there is nobody to watch the strike, so the awards come up at
        // once.
        if (!isShow()) return showWorldBossSweepWnd(true);
        // Holds off input for the length of the strike. The last step takes it down before the
        // awards open.
        showModelWnd();
        show("strike");
        auto& effect = part<qnUIAnimation>("strike");
        effect.refreshBone("zhugeliang_skill3_2/zhugeliang_skill3_2");
        effect.setAnimation("animation");
        g_Audio->playSound("audio/sound/tz_attack_lxh_rx.mp3");
        auto flinch = [this] { part<qnHeroAvatar>("boss").playAnimationOnce(ANIMATION_SEQUENCE_BEHIT); };
        // The boss flinches after 1/6 and again after 2/3 of a second, and the awards follow after
        // 5/6, to keep time with the strike's animation.
        run("strike").wait(Beat).then(flinch).wait(BetweenHits).then(flinch).wait(Beat).then([this] {
            show("strike", false);
            hideModelWnd();
            showWorldBossSweepWnd(true);
        });
    }
};

class tzLegionBossRankWnd : public qnBaseWnd {
public:
    tzLegionBossRankWnd() : qnBaseWnd("modes/legion_bossrank", LegionScreen) {}
    void refresh(const std::vector<RankDetail>& ranks) {
        // Opens at the player's own place in the ranking.
        list("ranks").fill(ranks, showRank).scrollTo(findOwnRow(ranks));
        show("empty", ranks.empty());
    }
};

class tzLegionBossAwardWnd : public qnBaseWnd {
public:
    tzLegionBossAwardWnd() : qnBaseWnd("modes/legion_bossaward") {
        onEvent(Event_LegionBossAck, [this] { refresh(); });
    }

    // With 3 passed and the awards of 1 and 2 taken, next stops at 3, claimed or not, and the list
    // scrolls to row 2, as rows count from 0. With none passed the loop doesn't run and the list
    // stays at row 0.
    void refresh() {
        const int passed = boss().passed();
        int next = 1;  // the first claimable one, or else the last one defeated
        while (next < passed && kLegionHandler->getLegionBossAward(next)) ++next;
        say("passed", 10416, passed);  // "Stages cleared: %d"
        list("stages").fill(qnLegionBossTable, showPassAward).scrollTo(next - 1);
    }
};
}

void showLegionBossWnd() { openWnd<tzLegionBossWnd>(); }
void showLegionBossRank(const std::vector<RankDetail>& ranks) { openWnd<tzLegionBossRankWnd>(ranks); }
void showLegionBossAward() { openWnd<tzLegionBossAwardWnd>(); }
WINDOW(tzLegionBossWnd, [] { execLink("legion_boss"); })
WINDOW(tzLegionBossRankWnd, [] { send(GS_LegionBoss_RankList_Req{}); })
WINDOW(tzLegionBossAwardWnd, showLegionBossAward)

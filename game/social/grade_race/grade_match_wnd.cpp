// The steps before a battle: waiting for the server, then a choice of four opponents, or the one that was found.
#include "engine/base/random.h"
#include "game/battle/results/battle_figures.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/text/markup.h"
#include "game/common/window/flag_name.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/social/arena/arena_windows.h"
#include "game/social/grade_race/grade_emblem.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"

using g_Self::kGradeHandler;

// Bridges the time between choosing a kind of fight and entering the battle. The window sends the
// request for its kind, repeats it twice while the clock runs, and gives up when its patience
// ends. The handler stores each answer and then sends an event, which leads to the list of
// opponents or to a short display of both sides before the battle. matching_ says which answer is
// still awaited and makes late or doubled ones harmless to the display. Starting a new run() drops
// the steps still pending on the old one.
constexpr int FirstRetryFrom = 3, FirstRetryUntil = 5, SecondRetry = 10, Patience = 15;  // seconds of matching
constexpr float SidesShown = 2;

static void showOpponent(Panel row, const GradeRaceOpponent& rival, int index) {
    // The index counts from zero, so the first row is rival1.
    row.root().id = format("rival%d", index + 1);
    showRival(row, rival.RoleBaseInfo, WithServer::Yes);
    row.part<tzGradeEffect>("emblem").refreshGradeId(rival.AchieveInfo.GradeId);
    // The role is copied into the callback, so the row doesn't depend on combatList staying
    // unchanged.
    row.onTap("fight", [role = rival.RoleBaseInfo] {
        showMessageBoxWnd(getStringTable(11824, withoutMarkup(role.RoleName)),  // "Challenge %s?"
                          [id = role.RoleId] { send(GS_GradeRace_SelectFightStart_Req{id}); });
    });
}

static void showSide(Panel side, const RoleBaseInfo& role, int gradeId, const BattleTeam& team) {
    side.part<tzGradeEffect>("emblem").refreshGradeId(gradeId);
    side.part<qnHeroAvatar>("avatar").refresh(role.HeadId);
    side.text("server", setServerString(role.ServerId));
    setFlagAndName(side, role.RoleName, role.FlagTid);
    side.text("level", role.Level);
    side.text("power", role.FV);
    side.slots("heroes").fill(team.HeroList, [](Panel cell, const BattleHeroDetail& hero) {
        cell.item("").refreshHero(asHero(hero).HeroBaseInfo);
        cell.item("").needTip = false;
    });
}

namespace {
class tzGradeMatchWnd : public qnBaseWnd {
public:
    tzGradeMatchWnd() : qnBaseWnd("social/grade_match", {.outside = ""}) {
        onTap("cancel", [this] { hide(); });
        // After the two sides were shown the window hides itself. The list has no such step and
        // relies on this event once the chosen fight begins.
        onEvent(Event_CommFight_Ack, [this] { hide(); });
        onEvent(Event_SelectCombatList_Ack, [this] { showOpponents(); });
        onEvent(Event_RandomFightStart_Ack, [this] { showMatch(EGradeFightType::Random); });
        onEvent(Event_UpgradeFightStart_Ack, [this] { showMatch(EGradeFightType::Upgrade); });
        closeOnRefusal<GS_GradeRace_SelectCombatList_Req>();
        closeOnRefusal<GS_GradeRace_RandomFightStart_Req>();
        closeOnRefusal<GS_GradeRace_UpgradeFightStart_Req>();
        // This one can't use closeOnRefusal, which acts only while matching. By the time an
        // opponent can be tapped, matching_ is already empty.
        onEvent(Event_Failed<GS_GradeRace_SelectFightStart_Req>, [this] { hide(); });
    }

    void refresh(EGradeFightType kind) {
        matching_ = kind;
        state("", "matching");
        text("elapsed", SprintfHHMMSSNo24(0));
        ask();
        auto& clock = run();
        // With a first retry at 4, requests go out at 0, 4 and 10 seconds. The steps follow one
        // another on the same clock, so giving up comes one second after the fifteenth, at 16.
        const int firstRetry = random(FirstRetryFrom, FirstRetryUntil);
        for (int second = 1; second <= Patience; ++second)
            clock.wait(1).then([=, this] {
                text("elapsed", SprintfHHMMSSNo24(second));
                if (second == firstRetry || second == SecondRetry) ask();
            });
        clock.wait(1).then([this] { giveUp(); });
    }

    void onBackspace() override {}  // leaving the list would be a way to get a new one
    void onHide() override {
        // Without the reset, an answer arriving after the window was closed would still be taken
        // as awaited. The new run stops the retries and the final message.
        matching_.reset();
        run();
    }

private:
    // After a time-out the request is repeated, so only a refusal closes the window.
    template <class Req>
    void closeOnRefusal() {
        onEvent(Event_Failed<Req>, [this](const Req&, int code) {
            // The test of matching_ keeps a refused repeat from closing a list that an earlier
            // answer has already filled.
            if (matching_ && code != NoAnswer) hide();
        });
    }

    // When nothing is awaited, none of the comparisons holds and nothing is sent.
    void ask() const {
        if (matching_ == EGradeFightType::Select) send(GS_GradeRace_SelectCombatList_Req{}, Quiet{});
        if (matching_ == EGradeFightType::Random) send(GS_GradeRace_RandomFightStart_Req{}, Quiet{});
        if (matching_ == EGradeFightType::Upgrade) send(GS_GradeRace_UpgradeFightStart_Req{}, Quiet{});
    }

    // Returns false if nothing is waiting for that answer any more.
    bool endMatching(EGradeFightType answered) {
        // If both the first request and a retry are answered, the first answer clears matching_
        // and the second ends here, so the list isn't swapped under the player's finger.
        if (matching_ != answered) return false;
        matching_.reset();
        run();
        return true;
    }

    void giveUp() {
        hide();
        g_Bubble.bubbleInfo(11823);  // "No opponent was found. Please try again."
    }

    void showOpponents() {
        if (!endMatching(EGradeFightType::Select)) return;
        // An answer without opponents is treated like no answer at all.
        if (kGradeHandler->combatList.empty()) return giveUp();
        state("", "list");
        slots("rivals").fill(kGradeHandler->combatList, showOpponent);
        run().play("", "offer");
    }

    void showMatch(EGradeFightType kind) {
        if (!endMatching(kind)) return;
        auto& match = kGradeHandler->matchFightData;
        // Both teams must exist, because front() is called on each of them below.
        if (match.BattleInfo.Self.empty() || match.BattleInfo.Enemy.empty()) return giveUp();
        state("", "found");
        g_Audio->playSound("audio/sound/tz_vs2.mp3");
        part<qnUIAnimation>("versus").playAnimationOnce("enter", "loop");
        // The player's role and grade come from the local data, but the team comes from the match,
        // so it is the one that will fight.
        showSide(panel("left"), *g_GameData::RoleBaseInfo, g_GameData::GradeRaceInfo->AchieveInfo.GradeId,
                 match.BattleInfo.Self.front());
        showSide(panel("right"), match.EnemyInfo.RoleBaseInfo, match.EnemyInfo.AchieveInfo.GradeId,
                 match.BattleInfo.Enemy.front());
        // The combat type decides which result route reports the battle. Select never gets here,
        // as the two events that lead here pass Random or Upgrade.
        const int type = kind == EGradeFightType::Random ? COMBAT_TYPE_GRADERACERANDOM : COMBAT_TYPE_GRADERACEUPGRADE;
        // The type is captured because matching_ has been cleared by now and can no longer tell
        // the kind.
        run().wait(SidesShown).then([this, type] {
            hide();
            enterBattle(kGradeHandler->matchFightData, type);
        });
    }

    // Empty once an answer was accepted or the window was hidden.
    std::optional<EGradeFightType> matching_;  // the kind of fight it is waiting for
};
}

void showGradeMatchWnd(EGradeFightType kind) { openWnd<tzGradeMatchWnd>(kind); }

WINDOW(tzGradeMatchWnd, [] { showGradeMatchWnd(EGradeFightType::Select); })

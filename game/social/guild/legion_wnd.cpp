// The guild's hall, which leads to everything else; its menu, and its log.
#include "game/common/foundation/memory.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/new_tag.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/guild/legion_help.h"
#include "protocol/goods.h"

namespace {
// One row drives everything about a place: its tap, its red point, its locked look and the link
// that leads to it. The id must match a panel in the layout that has a "plate" for the badge.
struct Station {  // a place in the hall that the guild's level unlocks
    const char* id;
    int part;
    void (*open)();
    bool (qnLegionHandler::*waits)() const;

    void enter() const {
        // Taps and links both come through here, so a link can't open a part that the guild's
        // level still locks; the player gets the tip instead.
        if (!isLegionLockAndTip(part)) open();
    }
};
constexpr Station Stations[] = {
    {"rolling", ElegionFuncType::Rolling, showLegionRolling, &qnLegionHandler::hasRedPointRolling},
    {"party", ElegionFuncType::Dinner, showLegionDinner, &qnLegionHandler::hasRedPointParty},
    {"boss", ElegionFuncType::Boss, showLegionBossWnd, &qnLegionHandler::hasRedPointBoss}};

class tzLegionWnd : public qnBaseWnd {
public:
    tzLegionWnd()
        : qnBaseWnd("social/legion",
                    {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Legion}) {
        money({EMoneyType::Diamond, EMoneyType::Legion});
        setUpHall();
        onTap("crest", showLegionInfoWnd);
        onTap("noticeBoard", showLegionInfoWnd);
        onTap("floor", [this] { show("bubble", false); });
        onTap("translate", [] { g_Self::kChatHandler->translateChat(legionNotice()); });
        onTap("chat", [] { openChat(EChatType::ELegion); });
        onTap("menu", showLegionOtherWnd);
        onTap("members", showLegionHallWnd);
        onTap("log", showLegionLogWnd);
        onTap("applications", showLegionApplyWnd);
        onTap("recruit", shareLegionInvite);
        badge("chat", ERedPointType::Chat);
        badge("applications", [] { return kLegionHandler->hasRedLegionApply(); });
        // Redraws the guild only. The pending part is left to refresh, so an update from the
        // server doesn't open a window by itself.
        onEvent(Event_LegionDetailAck, [this] { showGuild(); });
    }

    void onShow() override {
        constexpr float NoticeWait = 0.125f;
        testUnusedMem();
        // Resets the bubble whatever the last showing left behind. It then appears after an eighth
        // of a second, plays "tell" and goes away; a tap on the floor hides it sooner.
        show("bubble", false);
        auto reveal = [this](bool visible) { return [this, visible] { show("bubble", visible); }; };
        run("top").wait(NoticeWait).then(reveal(true)).play("", "tell").then(reveal(false));
    }

    void refresh() {
        showGuild();
        openPendingPart();
    }

private:
    void setUpHall() {
        for (auto& station : Stations) {
            // Capturing by reference is sound because the loop variable refers to an element of
            // Stations, which lives as long as the program. A loop over copies would leave the
            // callbacks dangling.
            onTap(station.id, [&station] { station.enter(); });
            panel(station.id).badge("plate", [&station] {
                // std::invoke needs the handler itself, so operator-> is called by hand to reach
                // it through kLegionHandler.
                return std::invoke(station.waits, *kLegionHandler.operator->());
            });
        }
        onTap("donate", showLegionDonateWnd);
        panel("donate").badge("plate", [] { return kLegionHandler->hasRedPointDonate(); });
        onTap("shop", [] {
            // The shop is locked as a function of the game, not by the guild's level, so it isn't
            // one of the Stations.
            if (!isLockAndTip(EFuncType::Shop3)) showShopWnd(EShopType::Shop3, {});
        });
    }

    void showGuild() {
        // The locks and the applications button are set before the null check, so they are right
        // even while the guild's details are unknown. The rest then keeps what it showed before.
        for (auto& station : Stations) panel(station.id).state("", isLegionLockNoTip(station.part) ? "locked" : "");
        show("applications", kLegionHandler->isOfficer());
        auto* guild = kLegionHandler->legionDetail();
        if (!guild) return;
        auto& base = guild->LegionBaseInfo;
        showLegionFace(panel("head"), base);
        showLegionExp(*this, *guild);
        text("count", "%s%d/%d", getStringTable(10400), base.MemberCount, base.MemberMax);  // "Members: "
        plainText("notice", legionNotice());
        // Only a notice that the leader wrote can be translated; the default text comes from the
        // string table.
        show("translate", !guild->LegionSetInfo.LegionSign.empty());
    }

    void openPendingPart() {
        constexpr float ReelsWait = 0.5f;
        // Takes the pending part and clears it in one step, so a link opens its part once and
        // later refreshes don't repeat it.
        auto station = std::ranges::find(Stations, std::exchange(kLegionHandler->pendingPart, 0), &Station::part);
        if (station == std::end(Stations)) return;
        // The reels wait half a second after the hall has opened; the other parts open at once.
        if (station->part == ElegionFuncType::Rolling)
            run("hall").wait(ReelsWait).then([station] { station->enter(); });
        else station->enter();
    }
};

class tzLegionOtherWnd : public qnBaseWnd {
public:
    tzLegionOtherWnd() : qnBaseWnd("social/legion_other", KeptLegionScreen) {
        onTap("terms", showLegionLimitSetWnd);
        onTap("browse", showLegionNoWnd);
        onTap("leave", showLegionQuitWnd);
        onEvent(Event_LegionDetailAck, [this] { refresh(); });
    }
    void refresh() {
        show("terms", kLegionHandler->isOfficer());
        if (auto* guild = kLegionHandler->legionDetail()) showLegionFace(*this, guild->LegionBaseInfo);
        part<qnHeroAvatar>("self").refreshHeadAvatar(g_Self::getHeadId());
    }
};

class tzLegionLogWnd : public qnBaseWnd {
public:
    tzLegionLogWnd() : qnBaseWnd("social/legion_log", LegionScreen) {
        onEvent(Event_LegionLogAck, [this] { showLines(); });
    }

    void refresh() {
        // Opened at 0 seconds this asks, at 4 it shows the kept lines, and at 12 it asks again.
        // The kept lines appear at once in each case, and the answer redraws them through
        // Event_LegionLogAck.
        if (kLegionHandler->logThrottle.isDue()) send(GS_LegionAux_LogList_Req{});
        showLines();
        list("lines").scrollTo(0);
    }

private:
    void showLines() {
        list("lines").fill(kLegionHandler->loglist, showLine);
        show("empty", kLegionHandler->loglist.empty());
    }

    static void showLine(Panel row, const LegionLog& line, int index) {
        // The label picks both the words and the picture. Label 7 uses "guild/log/7" if the table
        // has a record for it; a label without one gets picture 0 and no words, so a new kind of
        // entry doesn't break the list.
        auto* pattern = qnLogTempTable.getRecord(line.Content.Label);
        row.show("stripe", index % 2);
        row.picture("sign", format("guild/log/%d", pattern ? line.Content.Label : 0));
        row.text("time", SprintfMMDD(double(line.LogTm)) + " " + getTimeOfDay(double(line.LogTm)));
        row.plainText("words",
                      pattern ? removeColorString(getContentString(pattern->temp.key, line.Content.Params)) : "");
    }
};
}

void showLegionSceneWnd() { openWnd<tzLegionWnd>(); }
void showLegionOtherWnd() { openWnd<tzLegionOtherWnd>(); }
void showLegionLogWnd() { openWnd<tzLegionLogWnd>(); }
// Goes through openLegion to fetch fresh data first, whereas showLegionSceneWnd opens the hall
// with what the client already has.
WINDOW(tzLegionWnd, [] { kLegionHandler->openLegion(); })
WINDOW(tzLegionOtherWnd, showLegionOtherWnd)
WINDOW(tzLegionLogWnd, showLegionLogWnd)

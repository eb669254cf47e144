// Recasting or breaking down a gem of the highest level
#include "game/heroes/equipment/gem_actions.h"

#include "engine/base/settings.h"
#include "game/common/foundation/handler.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/news.h"
#include "game/common/window/notices.h"
#include "game/common/window/quality.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/openers.h"

constexpr int GemIsLocked = 11447;  // "This gem is locked. Unlock it first."

// The lock and the cost are checked before the question is shown, and nothing is sent until the
// player confirms. `sent` fires after the request, so a caller that closes itself there cannot
// prevent the sending.
void recastGem(int gemTid, const GemCastInfo& castInfo, std::function<void()> sent) {
    if (g_Self::kGemHandler->isGemCollect(gemTid)) return g_Bubble.bubbleInfo(GemIsLocked);
    if (!afford(gameCommonTable->gem.castCost)) return;
    showGemOptionPopWnd(EGemOption::Cast, [=] {
        send(GS_Gem_Cast_Req{gemTid, castInfo});
        fire(sent);
    });
}

// Works like recastGem but without a cost check, since breaking a gem down yields goods instead of
// costing them.
void decomposeGem(int gemTid, std::function<void()> sent) {
    if (g_Self::kGemHandler->isGemCollect(gemTid)) return g_Bubble.bubbleInfo(GemIsLocked);
    showGemOptionPopWnd(EGemOption::Decompose, [=] {
        send(GS_Gem_Decompose_Req{gemTid});
        fire(sent);
    });
}

// Asks for the opposite of the present mark without changing it here. A second tap before the list
// is updated therefore repeats the same request and does not undo the first.
void toggleGemCollect(int gemTid) {
    bool marked = g_Self::kGemHandler->isGemCollect(gemTid);
    send(GS_Gem_Collect_Req{gemTid, marked ? ETrueORFalse::False : ETrueORFalse::True});
}

namespace {

// One window serves both deeds. The kind selects the state, the title and whether the item shown
// is the price or the yield; what confirming does is up to the caller.
class tzGemOptionPopWnd : public qnBaseWnd {
public:
    tzGemOptionPopWnd() : qnBaseWnd("heroes/gemoption_pop") {
        onTap("rule", [] { showRuleWnd(RuleType_GemsCast); });
    }
    void refresh(EGemOption kind, std::function<void()> confirmHandle) {
        bool cast = kind == EGemOption::Cast;
        state("", cast ? "cast" : "decompose");
        text("title", cast ? getLayoutTable("Recast") : getLayoutTable("Break down"));
        item("thing").refreshAward(cast ? gameCommonTable->gem.castCost : gameCommonTable->gem.decompose);
        onTap("confirm", [=, this] { closeAfter([&] { fire(confirmHandle); }); });
    }
};

// Paid for, but neither kept nor given up yet. Stays on the device, to be offered again if the game is killed.
struct OpenRecast {
    int SrcTid = 0, DstTid = 0;
    GemCastInfo castInfo;
    FIELDS(OpenRecast, SrcTid, DstTid, castInfo)
    static std::string key() { return format("%d_recast", g_Self::getPlayerId()); }
};

// Brings back a recast that was still undecided when the game ended. tzGemCastAckWnd writes the
// record on opening and blanks it on closing, so a blank one means there is nothing to decide. The
// key contains the player id, which keeps players on the same device apart.
class OpenRecasts : public Handler {
    void onAfterEnterGame() override {
        const std::string kept = qnGameCore::getConfigValue(OpenRecast::key());
        if (kept.empty()) return;
        // The record is parsed at once and travels inside the closure, so it does not matter if
        // the stored value changes before the window is opened.
        news([open = fromJson<OpenRecast>(kept)] {
            showGemCastWnd({.SrcTid = open.SrcTid, .DstTid = open.DstTid}, open.castInfo);
        });
    }
};
HandlerSlot<OpenRecasts> openRecasts;

// Lets the player keep the new gem or stay with the old one. Only keeping sends a request; giving
// up just closes the window.
class tzGemCastAckWnd : public qnBaseWnd {
public:
    tzGemCastAckWnd() : qnBaseWnd("heroes/gemcastack") {
        onTap("giveUp", [this] { hide(); });
    }
    void refresh(int srcTid, const GemRow& gem, const GemCastInfo& castInfo) {
        // Written before anything is drawn, so the choice survives if the game is killed while the
        // window is open.
        qnGameCore::setConfigValue(OpenRecast::key(), toJson(OpenRecast{srcTid, gem.id, castInfo}));
        item("gem").refreshAward(EResourceType::Gem, gem.id, 1, {.name = false, .count = false});
        text("name", gem.name);
        quality("name", gem.quality);
        part("rays").color = qnColor::getItemColor(gem.quality);
        showBuff("old", qnGemTable[srcTid].buffId, gem.quality);
        showBuff("new", gem.buffId, gem.quality);
        onTap("keep", [=, this, dstTid = gem.id] {
            // A gem sitting in equipment is named by its slot and hole index, any other by the ids
            // before and after the recast.
            if (castInfo.bGemEquipCast) send(GS_Gem_EquipCastConfirm_Req{castInfo.SrcSlot, castInfo.Index});
            else send(GS_Gem_CastConfirm_Req{srcTid, dstTid});
            hide();
        });
    }
    // Runs for both buttons, so a decided recast is not offered again at the next start.
    void onHide() override { qnGameCore::setConfigValue(OpenRecast::key(), ""); }

private:
    void showBuff(const std::string& box, int buffId, int quality) const {
        picture(box, qnColor::getBagInfoTipS9Tex(quality));
        // Buff 0 means none. The text is then blanked, so a reused window does not keep the line
        // of an earlier gem.
        text(box + "Buff", buffId ? getBuffDesc(buffId) : "");
    }
};

}

void showGemOptionPopWnd(EGemOption kind, std::function<void()> confirmHandle) {
    openWnd<tzGemOptionPopWnd>(kind, std::move(confirmHandle));
}

void showGemCastWnd(const GS_Gem_Cast_Ack& ack, const GemCastInfo& castInfo) {
    // Without a table row no window opens, so the stored record is neither written nor blanked.
    if (auto gem = qnGemTable.getRecord(ack.DstTid)) openWnd<tzGemCastAckWnd>(ack.SrcTid, *gem, castInfo);
    else warning("a recast has made the unknown gem %d", ack.DstTid);
}

WINDOW(tzGemOptionPopWnd, [] { showGemOptionPopWnd(EGemOption::Cast, {}); })
WINDOW(tzGemCastAckWnd, [] { showGemCastWnd({.SrcTid = 611002, .DstTid = 611015}, {}); })

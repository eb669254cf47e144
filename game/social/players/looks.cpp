/*
 * Lets the player change their name and put on a new head frame or style. The name window works
 * out the price, checks the input and sends the request after a confirmation. Unlocking a look the
 * player did not have opens a second window that offers to wear it, while one they had gets a
 * short message. The answers to the wearing requests update the player's base data and close that
 * window.
 */
#include "game/social/players/looks.h"

#include "engine/scene/edit_box.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/common/window/names.h"
#include "game/heroes/bag/item_handler.h"
#include "protocol/looks.h"

// A name that passes the text check and fits the box; some in the lists are too long.
static std::string drawName() {
    std::string name;
    // Gives up after 20 draws and returns the last name as drawn, so confirm() still has to check
    // what is in the box.
    for (int i = 0; i < 20; ++i)
        if ((name = getRandomName()).size() <= MAX_ROLENAME_LEN && isValidText(name)) break;
    return name;
}

namespace {
class tzChangeNameWnd : public qnBaseWnd {
public:
    tzChangeNameWnd() : qnBaseWnd("social/changename", {.begins = true}) {
        part<EditBox>("input").limit = MAX_ROLENAME_LEN;
        onTap("random", [this] { roll(); });
        onTap("confirm", [this] { confirm(); });
        onEvent(Event_Update_Money, [this] { showCost(); });
    }
    void refresh() {
        part<EditBox>("input").setText(g_Self::getName());
        showCost();
    }

private:
    void roll() {
        part<EditBox>("input").setText(drawName());
        auto& die = part<Button>("random");
        // The count starts at 0, so the first throw lands on picture 2, the next on picture 1, and
        // so on in turn.
        auto land = [this, &die] { die.setPicture(format("image/tz_set/set_random%d.png", 1 + ++randomCount % 2)); };
        // Without this the second throw would start at 1440, where the first one ended, and not
        // turn at all.
        die.rotation = 0;
        die.run(sequence(rotateTo(0.4f, 1440, Ease::Sine), call(land)), "roll");
    }
    void showCost() {
        bool free = !g_GameData::RoleCommonInfo->RolenameChange;
        // A free change comes first, then a name card, and diamonds are due only without either.
        // confirm() relies on this flag, so showCost() must run whenever the means of payment may
        // have changed.
        diamonds_ = !free && !g_Self::kItemHandler->getItemCount(EItemType::RoleNameCard);
        state("price", free ? "" : diamonds_ ? "diamonds" : "card");
        if (diamonds_) cost("diamonds", EMoneyType::Diamond, RenameDiamonds);
    }
    void confirm() {
        // Tested before the name, so a player who lacks the diamonds goes to the VIP window
        // whatever is typed.
        if (diamonds_ && !hasEnoughMoney(EMoneyType::Diamond, RenameDiamonds)) return showVipWnd("");
        auto name = checkedName(part<EditBox>("input").text());
        if (!name) return;
        // Keeping the current name must not cost anything.
        if (*name == g_Self::getName()) return hide();
        showMessageBoxWnd(getStringTable(13082, *name), [name] {  // "Change your name to %s?"
            send(GS_Reset_RoleName_Req{*name});
            hideWnd<tzChangeNameWnd>();
        });
    }
    bool diamonds_ = false;
    int randomCount = 0;
};
}
void showChangeNameWnd() { openWnd<tzChangeNameWnd>(); }
LINK(changename) { showChangeNameWnd(); }
WINDOW(tzChangeNameWnd, showChangeNameWnd)
ON_ACK(GS_Reset_RoleName, change)

namespace {
class tzActiveWnd : public qnBaseWnd {
public:
    tzActiveWnd() : qnBaseWnd("social/active", {.retain = Retain::Lv3}) {}
    void refresh(int propsId, bool isStyle) {
        item("props").refreshAward(EResourceType::Props, propsId, 1, {.count = false});
        onTap("use", [=] {
            // An item can have a list of looks, of which the first is worn. If there is none, the
            // tap sends nothing. The window stays open until the answer closes it.
            auto& styles = playerStyleOfProps[propsId];
            auto& frames = headFrameOfProps[propsId];
            if (isStyle && !styles.empty()) send(GS_Reset_StyleId_Req{styles[0]->id});
            if (!isStyle && !frames.empty()) send(GS_Reset_HeadFrameId_Req{frames[0]->id});
        });
    }
};
}
void showActiveWnd(int propsId, bool isStyle) { openWnd<tzActiveWnd>(propsId, isStyle); }
WINDOW(tzActiveWnd, [] { showActiveWnd(getHeadFrameList().at(1)->propsId); })

static void takeLooks(const RoleChanged& ack) {
    // An answer without base data leaves the present data as it is.
    if (ack.RoleBaseInfo) g_Self::updateBaseInfo(*ack.RoleBaseInfo);
}
ON_ACK(GS_Reset_HeadFrameId, takeLooks, hideWnd<tzActiveWnd>)
ON_ACK(GS_Reset_StyleId, takeLooks, hideWnd<tzActiveWnd>)
ON_ACK(GS_Reset_HeadId, takeLooks)
ON_ACK(GS_Reset_SloganId, takeLooks)

// Must come before the lists change, to tell a new look from one that the player had. The server puts on the latter.
static void tellOfLook(int propsId, bool isStyle) {
    if (isNewLook(propsId)) showActiveWnd(propsId, isStyle);
    else g_Bubble.bubbleInfo(11333);  // "Done!"
}
// The item's id comes from the request; false stands for a head frame, true for a style.
ON_ACK(
    GS_Bag_HeadFrameActive, [](auto&, auto& req) { tellOfLook(req.TemplateId, false); }, PUT(HeadFrameList), change,
    Event_Bag_HeadFrameActive_Ack)
ON_ACK(
    GS_Bag_PlayerStyleActive, [](auto&, auto& req) { tellOfLook(req.TemplateId, true); }, PUT(PlayerStyleList), change,
    Event_Bag_PlayerStyleActive_Ack)

// About guilds: what they are, the benefits of each level, and editors for name, emblem, notice and joining terms.
#include "engine/base/text.h"
#include "engine/phone/channel.h"
#include "engine/scene/edit_box.h"
#include "game/common/foundation/version.h"
#include "game/common/text/comment.h"
#include "game/common/window/bubble.h"
#include "game/common/window/names.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/guild/legion_help.h"

namespace {
// Changes the guild's name, its emblem or both with one button. The price follows from comparing
// the fields with the guild's present data, so nothing has to record what the player touched.
class tzLegionChangeWnd : public qnBaseWnd {
public:
    tzLegionChangeWnd() : qnBaseWnd("social/legion_change", {.retain = Retain::Lv3, .begins = true}) {
        part<EditBox>("input").limit = MAX_ROLENAME_LEN;
        part<EditBox>("input").setHint(getStringTable(10768));  // "Guild name"
        onTap("change", [this] { onChange(); });
    }

    void refresh() {
        // Without a guild there is nothing to compare with, so the fields stay as they are.
        if (!kLegionHandler->legionDetail()) return;
        part<EditBox>("input").setText(guild().LegionName);
        emblem_.choose(guild().Icon);
        // Comes last because the price is worked out from the two fields set above.
        showPrice();
    }
    void onFrameUpdate(float) override {
        // Compares the price in each frame instead of listening to the field and the picker. This
        // also catches the guild's data changing: once it holds the new name and emblem, the price
        // drops to 0.
        if (price() != shownPrice_) showPrice();
    }

private:
    static const LegionBaseInfo& guild() { return g_GameData::LegionDetail->LegionBaseInfo; }
    // Spaces around the name don't make it a new one.
    bool hasNewName() const { return trim(part<EditBox>("input").text()) != guild().LegionName; }
    bool hasNewEmblem() const { return emblem_.chosen() != guild().Icon; }
    int price() const {
        // Each changed part adds its own price: with 500 for the name and 200 for the emblem,
        // changing both costs 700 and changing neither costs 0.
        return (hasNewName() ? kLegionBaseTable->nameChangeDiamond : 0) +
               (hasNewEmblem() ? kLegionBaseTable->iconChangeDiamond : 0);
    }

    void showPrice() {
        shownPrice_ = price();
        cost("change", EMoneyType::Diamond, shownPrice_);
        // A price of 0 means that nothing differs from the guild's data, so the cost disappears
        // and the button is disabled.
        panel("change").show("cost", shownPrice_ > 0);
        enable("change", shownPrice_ > 0);
    }

    void onChange() const {
        GameCallSDKFunction("hideNavigation");
        if (!hasDiamondsOrShop(price())) return;
        auto name = typedLegionName(*this);
        // typedLegionName() gives no name if the typed one won't do. The guild is checked again
        // because it may have gone since the window was filled.
        if (!name || !kLegionHandler->legionDetail()) return;
        // Name and emblem travel as separate requests, each sent only if that part has changed.
        if (hasNewName()) send(GS_Legion_NameChange_Req{*name});
        if (hasNewEmblem()) send(GS_Legion_IconChange_Req{emblem_.chosen()});
    }

    EmblemPicker emblem_{panel("emblems")};
    int shownPrice_ = 0;
};

// The notice is typed in one line, with a preview above it of what the members will see.
class tzLegionSignChangeWnd : public qnBaseWnd {
public:
    tzLegionSignChangeWnd() : qnBaseWnd("social/legion_signchange", {.begins = true}) {
        input_.limit = MAX_CHAT_LEN;
        input_.onChange = [this] { plainText("preview", input_.text()); };
        onTap("confirm", [this] { onSure(); });
    }

    void refresh() {
        if (kLegionHandler->legionDetail()) input_.setText(legionNotice());
        // Runs the handler by hand so that the preview matches the field from the start, even if
        // there was no guild to fill it from.
        fire(input_.onChange);
    }

private:
    void onSure() {
        auto* guild = kLegionHandler->legionDetail();
        // Compares exactly, without trimming, so an added space counts as a change.
        if (guild && input_.text() == guild->LegionSetInfo.LegionSign)
            return g_Bubble.bubbleInfo(10756);  // "The notice hasn't changed."
        // The fault is the number of the message to show, and 0 means that the notice will do. The
        // window then closes without waiting for the server's answer.
        if (int fault = legionSignFault(input_.text())) return g_Bubble.bubbleInfo(fault);
        send(GS_Legion_SignChange_Req{input_.text()});
        hide();
    }

    EditBox& input_ = part<EditBox>("input");
};

// Edits who may join: the lowest level allowed, and whether an officer must approve. It starts
// from the guild's present terms and closes if the player is put out of the guild.
class tzLegionLimitedWnd : public qnBaseWnd {
public:
    tzLegionLimitedWnd() : qnBaseWnd("social/legionlimitset", {.retain = Retain::Lv3, .begins = true}) {
        onTap("confirm", [this] { save(); });
        onEvent(Event_LegionTickOutAck, [this] { hide(); });
    }

    void refresh() {
        auto* guild = kLegionHandler->legionDetail();
        if (!guild) return;
        terms_.setConfirm(guild->LegionBaseInfo.Confirm);
        terms_.setLevel(guild->LegionBaseInfo.JoinLvl);
    }

private:
    void save() const {
        // Both ends are allowed: 0 and MAX_ROLE_LEVEL are sent, while -1 or one above the maximum
        // only brings the message.
        if (terms_.level() < 0 || terms_.level() > MAX_ROLE_LEVEL) g_Bubble.bubbleInfo(10760);  // "No such level."
        else send(GS_Legion_JoinSet_Req{terms_.level(), terms_.confirm()});
    }

    JoinTerms terms_{panel("terms")};
};

// Shows the guild's card with its combined power and notice, and leads officers to the editors. It
// is redrawn when either the guild's details or the member list arrives, since it draws on both.
class tzLegionInfoWnd : public qnBaseWnd {
public:
    tzLegionInfoWnd() : qnBaseWnd("social/legion_info", KeptLegionScreen) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Legion});
        onTap("change", [] { openWnd<tzLegionChangeWnd>(); });
        for (auto* button : {"editNotice", "writeNotice"}) onTap(button, [] { openWnd<tzLegionSignChangeWnd>(); });
        onTap("levels", showLegionTipWnd);
        onTap("translate", [] { g_Self::kChatHandler->translateChat(legionNotice()); });
        for (auto* event : {&Event_LegionDetailAck, &Event_LegionMemberAck}) onEvent(*event, [this] { refresh(); });
    }

    void refresh() {
        // Other members don't see these two buttons at all, whereas "writeNotice" stays in view
        // but disabled.
        for (auto* button : {"change", "editNotice"}) show(button, kLegionHandler->isOfficer());
        part<Button>("writeNotice").setEnabled(kLegionHandler->isOfficer());
        auto* guild = kLegionHandler->legionDetail();
        if (!guild) return;
        showLegionHead(panel("head"), *guild);
        // Added up in 64 bits because the sum over a whole guild can outgrow an int. It shows 0
        // until the member list has arrived.
        std::int64_t power = 0;
        for (auto& member : kLegionHandler->memberList) power += member.RoleBaseInfo.FV;
        text("power", power);
        text("count", "%d/%d", guild->LegionBaseInfo.MemberCount, guild->LegionBaseInfo.MemberMax);
        text("active", guild->LegionBaseInfo.Active);
        plainText("notice", legionNotice());
    }
};

// Pages through the benefits of each guild level. The arrows wrap around: with 10 levels, left
// from 1 leads to 10 and right from 10 leads to 1.
class tzLegionTipWnd : public qnBaseWnd {
public:
    tzLegionTipWnd() : qnBaseWnd("social/legion_tip") {
        onTap("left", [this] { showPage(page_ > 1 ? page_ - 1 : maxLegionLevel()); });
        onTap("right", [this] { showPage(page_ < maxLegionLevel() ? page_ + 1 : 1); });
    }

    void refresh() {
        auto* guild = kLegionHandler->legionDetail();
        // A player without a guild can still page through the levels, starting from the first.
        if (!guild) return showPage(page_);
        text("level", "Lv.%d", guild->LegionBaseInfo.Level);
        showLegionExp(*this, *guild);
        // Keeps the page being read if isUnasked() says so, and otherwise turns to the guild's own
        // level.
        showPage(isUnasked() ? page_ : guild->LegionBaseInfo.Level);
    }

private:
    void showPage(int level) {
        page_ = level;
        auto* row = qnLegionLevelTable.getRecord(level);
        if (!row) return;
        say("page", 13121, level);  // "Guild Lv.%d"
        text("seats", row->member);
        // The table may hold rolls for levels at which rolling is still locked, so the unlock
        // level decides whether the number is shown.
        if (level >= qnLegionUnlockTable[ElegionFuncType::Rolling].legionLvl) text("rolls", row->rollingNum);
        else say("rolls", 10751);  // "Not open yet"
        text("donations", row->donateMax);
        text("opens", unlockedAt(level));
    }

    // Names the first part that opens at exactly this level. If several share the level, the
    // table's order decides, and a level that opens nothing gets a dash.
    static std::string unlockedAt(int level) {
        for (auto& part : qnLegionUnlockTable)
            if (part.legionLvl == level && part.id != ElegionFuncType::Task) return part.name;  // tasks have no screen
        return "—";
    }

    int page_ = 1;
};
}

void showLegionInfoWnd() { openWnd<tzLegionInfoWnd>(); }
void showLegionTipWnd() { openWnd<tzLegionTipWnd>(); }
void showLegionLimitSetWnd() { openWnd<tzLegionLimitedWnd>(); }
WINDOW(tzLegionInfoWnd, [] {
    // Asks for the members first, because the power is added up from them. Their arrival redraws
    // the window.
    send(GS_Legion_Members_Req{});
    showLegionInfoWnd();
})
WINDOW(tzLegionTipWnd, showLegionTipWnd)
WINDOW(tzLegionChangeWnd, [] { openWnd<tzLegionChangeWnd>(); })
WINDOW(tzLegionSignChangeWnd, [] { openWnd<tzLegionSignChangeWnd>(); })
WINDOW(tzLegionLimitedWnd, showLegionLimitSetWnd)

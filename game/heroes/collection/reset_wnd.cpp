// Resetting a hero to the initial state. The server tells beforehand what the player gets back.
#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/money.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/collection/select_wnd.h"
#include "protocol/hero_reset.h"

// Carries the hero of the request, so that the window can tell a late answer from the one it waits
// for.
EVENT(Event_Smelt_HeroResetCalc_Ack, int templateId, AwardList refund)
EVENT(Event_HeroResetSuccess)

ON_ACK(GS_Smelt_HeroResetCalc, [](auto& ack, auto& req) {
    if (ack.AwardList) Event_Smelt_HeroResetCalc_Ack.send(req.TemplateId, *ack.AwardList);
    else warning("invalid awardList");
})
ON_ACK(GS_Smelt_HeroResetConfirm, [](auto& ack) {
    // Has to exist before change(ack) brings in the awards, and lives until the end of this
    // handler.
    AwardDelay untilTheEffectEnds(1);
    change(ack);
    // Sent after change(ack), so the window refreshes from holdings that already include the
    // reset.
    Event_HeroResetSuccess.send();
})

static std::int64_t resetItems() { return g_Self::kItemHandler->getItemCount(EItemType::HeroReset); }
static void seekResetItems() { showGetWayWnd(EResourceType::Item, HeroResetItem, 0); }

namespace {
class tzHeroResetWnd : public qnBaseWnd {
public:
    tzHeroResetWnd()
        : qnBaseWnd("heroes/hero_reset",
                    {.full = true, .outside = "", .begins = true, .newTag = ENewTagType::SmeltHeroReset}) {
        picture("priceIcon", qnItemTable[HeroResetItem].icon);
        onTap("rule", [] { showRuleWnd(RuleType_HeroReset); });
        onTap("slot", [this] { showHeroSelectWnd({.callback = [this](auto hero) { heroSelectBack(hero); }}); });
        onEvent(Event_Update_Item, [this] { refreshMoneyPanel(); });
        onEvent(Event_HeroResetSuccess, [this] { refresh(); });
        onEvent(Event_Smelt_HeroResetCalc_Ack, [this](int templateId, const AwardList& refund) {
            // The player may have picked another hero, or none, since asking. A refund for the
            // earlier hero is dropped.
            if (hero_ && hero_->HeroBaseInfo.TemplateId == templateId) refreshResetItems(refund);
        });
    }

    // Returns to the state without a hero. It serves both opening the window and a successful
    // reset, after which the old choice no longer applies.
    void refresh() {
        hero_ = nullptr;
        showChoice();
        refreshResetItems({});
        refreshMoneyPanel();
    }

    void onHide() override {
        // Clears the flag and goes on only if a reset was still in its one-second wait. Once the
        // request is sent there is nothing left to cancel.
        if (!std::exchange(resetting_, false)) return;
        run("slot");  // cancels the wait, so nothing is sent
        hideModelWnd();
    }

private:
    // Adapts everything that depends on whether a hero is chosen, so hero_ must be set before the
    // call. The reset button's handler keeps its own reference to the hero; without a hero the tap
    // gives only the message and hero is not touched.
    void showChoice() {
        show("waiting", !hero_);
        // "Choose a hero first."
        onTap("reset", hero_ ? 0 : 10731, [this, hero = hero_] { onReset(hero->HeroBaseInfo); });
        for (auto part : {"hero", "returned", "refunds", "price"}) show(part, hero_ != nullptr);
        say("tip", hero_ ? 11667 : 11668);  // "You get back everything the hero has cost.", "Choose a hero to reset."
    }

    void heroSelectBack(const Ref<HeroInfo>& hero) {
        auto& base = hero->HeroBaseInfo;
        hero_ = hero;
        showChoice();
        part<qnHeroAvatar>("hero").refreshHeadAvatar(base.AvatarId);
        if (int cost = getResetCost(base)) text("cost", cost);
        else say("cost", 10245);  // "Free"
        playOnce("switch");
        // The refund is not worked out here. It appears when the answer arrives through
        // Event_Smelt_HeroResetCalc_Ack.
        send(GS_Smelt_HeroResetCalc_Req{base.TemplateId});
    }

    void refreshResetItems(const AwardList& refund) {
        slots("refund").fill(refund, [](Panel place, const AwardInfo& award) {
            place.item("").refreshAward(award, {.name = false, .count = award.Type != EResourceType::Equip});
        });
    }

    // The third place is kept free with NotMoney and then filled, as index 2, with the number of
    // reset items. These are items and not a currency, so Event_Update_Item has to redraw them.
    void refreshMoneyPanel() {
        money({EMoneyType::Diamond, EMoneyType::HeroSoul, NotMoney})
            .refreshOtherItem(2, qnItemTable[HeroResetItem].icon, std::to_string(resetItems()), seekResetItems);
    }

    void playOnce(const std::string& effect) {
        show(effect);
        // The name is copied into the handler, because the reference may be gone by the time the
        // animation ends and the effect is hidden.
        run(effect).play("", "animation").then([=, this] { show(effect, false); });
    }

    void onReset(const HeroBaseInfo& hero) {
        // Too few reset items: the player is shown where to get them and nothing starts. A free
        // reset has cost 0 and passes.
        if (resetItems() < getResetCost(hero)) return seekResetItems();
        resetting_ = true;
        showModelWnd();
        playOnce("rewind");
        // The request waits a second for the effect. It runs on "slot" because onHide stops
        // exactly that run; under another name, closing the window would no longer prevent the
        // reset. Only the id is kept, not the reference to the hero.
        run("slot").wait(1).then([this, id = hero.TemplateId] {
            resetting_ = false;
            send(GS_Smelt_HeroResetConfirm_Req{id});
            hideModelWnd();
        });
    }

    // Null until the player chooses, and again after each refresh.
    Ref<HeroInfo> hero_;
    // True only from the start of the effect until the request is sent.
    bool resetting_ = false;
};
}

void showHeroResetWnd() { openWnd<tzHeroResetWnd>(); }
WINDOW(tzHeroResetWnd, [] { showHeroResetWnd(); })

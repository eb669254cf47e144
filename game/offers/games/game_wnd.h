// Shared by the windows of the small games. Most use a <gameScreen>. A window that keeps the answer secret until an
// animation has revealed it is a RevealWnd:
//
//     onEvent(Event_Spun, [this](auto& ack) { reveal().wait(1).then([this] { endReveal(); }); });
//     ON_ACK(GS_Spin, revealIn<tzSpinWnd>(Event_Spun, Awards::Show), PUT_IN(OperateInfo, SpinList))
#pragma once
#include "game/common/awards/held_change.h"
#include "game/common/foundation/message.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/offers/events/event_answers.h"
#include "game/offers/events/event_wnd.h"

inline WndOptions fullScreen(Retain retain = Retain::Lv2) { return {.full = true, .retain = retain, .outside = ""}; }
void showGameHead(Panel screen, int type, const OperateEvent& event);  // the event's name and time left
void playDrawSound();

// An <eventPrize>: not earned yet, claimable by a tap, or taken (ECommonState).
void showPrize(Panel place, const AwardInfo& award, int state, std::function<void()> claim);
void showPrize(Panel place, const AwardList& awards, int state, std::function<void()> claim);  // shows the first award

// <playfield width="720" height="400"/>: code places nodes in it that move freely, even out of sight.
struct Playfield : Node, Roaming {
    Panel put(std::string_view layout, Point place);
};

template <class Kind>
class RevealWnd : public EventWnd<Kind> {
public:
    using EventWnd<Kind>::EventWnd;

    virtual bool canReveal(const GivenId& event) const {
        return this->isShow() && event == this->uuid && this->event() && !playing_;
    }
    virtual AwardInfo keptPrice() const { return {}; }  // the draw's price, which the money bar deducts only at the end
    void onHide() override {                            // something other than the player may close it
        if (!std::exchange(playing_, false)) return;
        this->run();
        hideModelWnd();
    }

protected:
    bool isPlaying() const override { return playing_; }
    // Until endReveal(), touches are blocked and the window keeps its contents.
    Sequence& reveal() {
        playing_ = true;
        showModelWnd();
        return this->run();
    }
    void endReveal() {
        playing_ = false;
        hideModelWnd();
        this->update();
        showHeldChange();
    }

private:
    bool playing_ = false;
};

// A step for ON_ACK: passes the answer to its window and applies the change. If it is closed, awards show as usual.
template <class Wnd, class Ack>
auto revealIn(Event<Ack>& event, Awards awards) {
    return [&event, awards](const Ack& ack, const auto& req) {
        Wnd* wnd = findWnd<Wnd>();
        if (!wnd || !wnd->canReveal(req.UUID)) return applyChange(ack);
        event.send(ack);
        holdChange(ack, wnd, awards, wnd->keptPrice());
    };
}

#include "game/common/window/news.h"

#include "engine/scene/stage.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"

namespace {
struct Item {
    std::function<void()> show;
    bool isAnswer;  // to a tap: it comes in lessons, too, and over an offer
};

class News : public Handler {
public:
    void announce(Item item) {
        waiting_.push_back(std::move(item));
        if (!Windows::stay) update(0);
    }
    void update(float) override {
        if (!stage().touchEnabled || Windows::holdNews()) return;
        bool onlyAnswers = Windows::isGuiding() || isLastOpen();
        auto next = std::ranges::find_if(waiting_, [=](auto& item) { return item.isAnswer || !onlyAnswers; });
        if (next == waiting_.end()) return;
        Item item = std::move(*next);
        waiting_.erase(next);
        const qnBaseWnd* before = Windows::top();
        item.show();
        const qnBaseWnd* opened = Windows::top();
        if (!item.isAnswer) last_ = opened && opened != before ? opened->winName() : "";
    }

    void forget() { waiting_.clear(); }

private:
    // A place to which the last news have led holds nothing up.
    bool isLastOpen() const {
        const qnBaseWnd* last = Windows::find(last_);
        return last && last->isShow() && !last->options.full;
    }
    std::deque<Item> waiting_;
    std::string last_;
};
HandlerSlot<News> queue{800};
}

void news(std::function<void()> show) { queue->announce({std::move(show), false}); }
void news(std::function<void()> show, OfTap) { queue->announce({std::move(show), true}); }
void forgetNews() {
    if (queue) queue->forget();
}

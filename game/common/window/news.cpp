/*
 * Keeps callbacks that open windows in a queue and runs at most one of them per update. Both forms
 * of news() append to it, and update() takes the first entry that nothing holds up, so a later
 * answer to a tap can overtake news that has to wait.
 */
#include "game/common/window/news.h"

#include "engine/scene/stage.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"

namespace {
struct Item {
    std::function<void()> show;
    bool isAnswer;                               // to a tap, so it also opens during lessons and over offers
    std::vector<const qnBaseWnd*> covered = {};  // by the window of that tap
};

class News : public Handler {
public:
    void update(float) override {
        if (!stage().touchEnabled) return;
        bool onlyAnswers = Windows::isGuiding() || isLastOpen();
        auto next = std::ranges::find_if(
            waiting, [=](auto& item) { return (item.isAnswer || !onlyAnswers) && !Windows::holdNews(item.covered); });
        if (next == waiting.end()) return;
        // Out of the queue before it runs, because show() may announce more news and so change the
        // deque.
        Item item = std::move(*next);
        waiting.erase(next);
        const qnBaseWnd* before = Windows::top();
        item.show();
        const qnBaseWnd* opened = Windows::top();
        // Empty if no new window came out on top, so the following news isn't held up. Answers
        // leave the name as it is: an offer still counts as the last news after them.
        if (!item.isAnswer) last_ = opened && opened != before ? opened->winName() : "";
    }

    std::deque<Item> waiting;

private:
    // A full-screen window that the last news opened doesn't hold up the next.
    bool isLastOpen() const {
        const qnBaseWnd* last = Windows::shown(last_);
        return last && !last->options.full;
    }
    std::string last_;
};
HandlerSlot<News> queue{800};
}

void news(std::function<void()> show) { queue->waiting.push_back({std::move(show), false}); }
void news(std::function<void()> show, OfTap) {
    queue->waiting.push_back({std::move(show), true});
    if (!opensNothing()) queue->waiting.back().covered = Windows::beneathPlace();
}

void reveal(std::function<void()> show) { opensNothing() ? news(std::move(show), OfTap{}) : show(); }

std::function<void()> ifStillHere(std::function<void()> enter) {
    // The place is noted now, while the answer is still to come, and compared when the result
    // runs.
    return [=, waits = !opensNothing(), place = Windows::place()] {
        if (waits && Windows::place() == place) enter();
    };
}

void closeAbove(const qnBaseWnd& place) {
    while (place.isShow() && Windows::top() != &place && !g_isFighting()) Windows::top()->hide();
}

std::size_t waitingNews() { return queue->waiting.size(); }
void forgetNews() {
    if (queue) queue->waiting.clear();
}

/*
 * Puts two arrows on a list's overlay and shows each one while a flagged row lies out of sight on
 * its side. Once a second onTick asks find for such rows and keeps them in goal_, which decides
 * whether an arrow shows and where its tap scrolls. arrange makes the arrows bob along the list's
 * axis.
 */
#include "engine/scene/scroll_notify.h"

#include "engine/scene/button.h"

namespace {

class ScrollNotify : public Node, public Roaming {  // its arrows may lie over whatever scrolls beneath them
public:
    ScrollNotify(ListView& list, std::string_view picture, std::function<bool(int)> flagged)
        : list_(list), flagged_(std::move(flagged)) {
        anchor = {0, 0};
        for (int i : {0, 1}) {
            Button& arrow = *(arrows_[i] = &add<Button>());
            arrow.setIcon(picture);
            arrow.setSize({80, 80});
            // The picture points up, so a vertical list needs 0 and 180 degrees, a horizontal one
            // -90 for left and 90 for right.
            arrow.rotation = (list.axes == ScrollView::Horizontal ? -90.f : 0.f) + 180 * i;
            arrow.visible = false;
            arrow.onTap = [this, i] { list_.scrollTo(goal_[i], 0.3f); };
        }
    }

    void onTick(float dt) override {
        time_ += dt;
        auto [first, last] = list_.inSight();
        bool isLaidOut = last >= first || !list_.count();
        // Until the list is laid out next_ stays as it is, so the check is tried again in the next
        // tick, not a second later.
        if (time_ < next_ || !isLaidOut) return;
        next_ = time_ + 1;
        goal_[0] = find(0, first);
        goal_[1] = find(last + 1, list_.count());
        for (int i : {0, 1}) arrows_[i]->visible = goal_[i] >= 0;
    }

    void arrange() override {
        Size s = list_.size();
        float bob = 5 * std::sin(time_ * std::numbers::pi_v<float>);
        bool flat = list_.axes == ScrollView::Horizontal;
        arrows_[0]->position = flat ? Point{28 - bob, s.height / 2} : Point{s.width / 2, s.height - 28 + bob};
        arrows_[1]->position = flat ? Point{s.width - 28 + bob, s.height / 2} : Point{s.width / 2, 28 - bob};
    }

private:
    // Takes the lowest index, so the first arrow leads to the flagged row nearest the start, not
    // the one nearest the view.
    int find(int from, int end) const {
        for (int i = from; i < end; ++i)
            if (flagged_(i)) return i;
        return -1;
    }

    ListView& list_;
    std::function<bool(int)> flagged_;
    Button* arrows_[2];  // to the start, to the end
    int goal_[2] = {-1, -1};
    float time_ = 0, next_ = 0;
};

}

void scrollNotify(ListView& list, std::string_view picture, std::function<bool(int)> flagged) {
    for (Node* old : list.overlay().children())
        if (dynamic_cast<ScrollNotify*>(old)) old->remove();
    list.overlay().add<ScrollNotify>(list, picture, std::move(flagged));
}

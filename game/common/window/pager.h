// Shows banners one at a time, in a loop. They turn by themselves, by dragging, or by a tap on a dot.
//
//     <pager id="banners" width="fill" height="200"><template> ... </template></pager>
//
//     part<Pager>("banners").fill(count, [](Panel banner, int page) { ... });
#pragma once
#include "engine/scene/glide.h"
#include "game/common/window/panel.h"

class Pager : public Node {
public:
    using Show = std::function<void(Panel banner, int page)>;
    Pager() { clips = realTime = true; }

    std::function<bool(int page)> waits;  // something can be claimed on that page, so its dot draws attention

    void fill(int count, Show show);  // keeps its page if possible
    void turnTo(int page);
    int page() const { return page_; }

    bool onTouchBegan(const Touch&) override { return count_ > 0; }
    bool takesOver(const Touch&) override;
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch& touch) override { Pager::onTouchEnded(touch); }
    void onTick(float dt) override;
    void onExit() override { dragged_ = false; }
    void arrange() override;

private:
    int letGo() const;      // the page that a finger leaves it to, as for `slide`
    void slide(int pages);  // -1, 1, or 0: back to where it was
    void showDots();

    Show show_;
    std::array<Node*, 3> banners_{};  // the page before, this one and the next
    std::vector<Button*> dots_;
    int count_ = 0, page_ = 0;
    float offset_ = 0;  // in pages, towards the next one
    Glide finger_;      // only for its speed
    float still_ = 0;   // seconds since it was last turned
    bool dragged_ = false;
};

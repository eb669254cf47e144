// A row of items: the chosen one is large and in the middle, the others shrink away behind it. The player drags the row
// or taps an item. With hand="yes", all items are spread like a hand of cards, and the chosen one is drawn out of it.
//
//     <carousel id="suits" width="fill" height="220"><template> ... </template></carousel>
//
//     auto& suits = part<Carousel>("suits");
//     suits.onChange = [this](int index) { showSuit(index); };
//     suits.fill(count, [](Panel item, int index) { ... });
#pragma once
#include "game/common/window/panel.h"

class Carousel : public Node, public Roaming {
public:
    Carousel() { realTime = true; }

    float spacing = 85;   // between neighbours
    float shrink = 0.1f;  // by how much each is smaller than its inner neighbour
    bool hand = false;
    std::function<void(int index)> onChange;  // called when another item reaches the middle, and after each fill

    void fill(int count, const std::function<void(Panel item, int index)>& show);  // keeps its position
    void select(int index, float time = 0.3f);
    int selected() const { return selected_; }

    bool onTouchBegan(const Touch&) override { return !items_.empty(); }
    bool takesOver(const Touch&) override;
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    void arrange() override;

private:
    int last() const { return std::max(0, int(items_.size()) - 1); }
    void moveTo(float place);
    void spread(Node& item, float index) const;
    void halt();
    int itemAt(Point screen) const;

    std::vector<Node*> items_;
    float place_ = 0;  // index in the middle, with a fraction while it moves
    int selected_ = 0;
    bool dragged_ = false;
    bool gliding_ = false;  // ignores touches meanwhile
};

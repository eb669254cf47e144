// A window onto something larger: dragged, flung, wheeled or moved by code. Nodes added to it go into its content.
#pragma once
#include "engine/scene/glide.h"
#include "engine/scene/node.h"

// A finger that moves further than this, in the node's own space, drags; otherwise it taps.
inline constexpr float MOVE_TEST_DELTA = 14;

class ScrollView : public Node {
public:
    enum Axes { Vertical = 1, Horizontal = 2, Both = 3 };
    explicit ScrollView(Axes = Vertical);

    Axes axes;
    bool movable = true;          // by the player; code can always scroll
    bool bounces = true;          // past the ends
    Color shade{70, 45, 20, 90};  // along edges with more behind them; Clear for none
    std::function<void()> onScroll;

    // Its size is the area to scroll over. A container given here places its own children.
    Node& content() const { return *content_; }
    void setContent(std::unique_ptr<Node>);
    Node& overlay() const { return *overlay_; }  // lies over the content and doesn't scroll
    Node& inside() override { return content_ ? content_->inside() : *this; }

    // How far the content has moved left and up: (0, 0) shows its upper left corner, `end` its lower right one.
    Point scrolled() const { return {x_.at, y_.at}; }
    Point end() const;
    void scrollTo(Point scrolled, float time = 0.3f);
    void reveal(const Rect& part, float time = 0.3f);  // brings this part to the middle, unless it is in sight
    void reveal(const Node& child, float time = 0.3f);
    bool scrolling() const { return finger_ >= 0 || x_.speed != 0 || y_.speed != 0; }

    // The same position as the offset of the content's lower left corner from the view's.
    Point getContentOffset() const;
    void setContentOffset(Point offset, float time = 0);

    bool onTouchBegan(const Touch&) override { return true; }
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch& touch) override { ScrollView::onTouchEnded(touch); }
    bool takesOver(const Touch&) override;
    bool onWheel(Point screen, float lines) override;
    void onTick(float dt) override;
    void onExit() override;
    void arrange() override;
    void paint(Canvas&, const Transform&, Color, bool grey) override;
    Rect clipped() const override;

protected:
    Size reach() const;  // the content's size as shown, with its scale
    void halt();         // stops all movement
    bool shows(const Rect& part) const;
    Point middle(const Rect& part) const;  // where to scroll to have this part in the middle
    // `to` is asked again in every step, since the goal may still move.
    void travel(std::function<Point()> to, float time, std::function<void()> arrived);
    Glide x_, y_;
    int finger_ = -1;               // the one that drags
    std::optional<Point> wheeled_;  // where the wheel's animation ends

private:
    Node *content_ = nullptr, *overlay_;
    Point last_;
    Size arranged_;
};

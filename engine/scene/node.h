// The scene tree. Its rules:
// - A node belongs to its parent. `remove` takes it out of the tree at once and destroys it at the end of the frame, so
//   code that runs inside a node may remove that node. `detach` hands it back alive.
// - Children may come and go at any time. Those added during a frame's tick are ticked from the next frame on.
// - onEnter runs parent first, onExit children first, both only while the tree is the running scene.
// - Children are drawn in their order, later ones on top; an order below 0 is drawn behind the node itself.
// - A node with an inner part (a button's face, the content of a scroll view) puts added children there.
// - `position` is where the anchor point (a fraction of the size) lies in the parent; scale and rotation turn about it.
#pragma once
#include "engine/scene/action.h"
#include "engine/scene/canvas.h"

struct Touch {
    int id = 0;
    Point start, position, previous;  // in screen space
};

// Passed from a node to its children while the tree is drawn.
struct Paint {
    Transform place;
    float opacity = 1;
    bool grey = false;
};

struct LayoutElement;

class Node {
public:
    Node() { ++living; }
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    std::string id;  // used by layouts, tests and the tutorial to find this node
    Point position, anchor{0.5f, 0.5f}, scale{1, 1};
    float rotation = 0;  // degrees, clockwise
    Color color;         // tints the node's own picture, not its children
    float opacity = 1;   // reaches the children too
    bool visible = true;
    bool grey = false;      // drawn without colours, children too
    bool skipped = false;   // not drawn although visible: something covers it completely
    float veil = 0;         // seconds that it may stay unseen, its time stopped, until it can be drawn completely
    bool clips = false;     // children are only drawn and touched inside this node's rectangle
    bool touchable = true;  // if not, neither are its children
    bool swallows = true;   // touches that this node takes don't reach what lies beneath
    float speed = 1;        // of this subtree's time; 0 pauses it
    bool realTime = false;  // this subtree ignores the stage's time scale: for anything that a finger operates
    std::shared_ptr<const LayoutElement> layout;  // its element of the layout file, if it came from one
    std::optional<Point> home;  // where its container has put it; `position` may differ while it moves

    Size size() const;
    void setSize(Size s);
    Rect rect() const { return {0, 0, size().width, size().height}; }  // in the node's own space

    // --- tree
    template <class T = Node, class... Args>
    T& add(Args&&... args) {
        return adopt(std::make_unique<T>(std::forward<Args>(args)...));
    }
    template <class T>
    T& adopt(std::unique_ptr<T> child, int order = 0) {
        T& node = *child;
        inside().insert(std::move(child), order);
        return node;
    }
    std::unique_ptr<Node> detach();
    void remove();
    void clear();                             // removes all children
    virtual Node& inside() { return *this; }  // `add`, `adopt` and `clear` use this node's children
    void toFront();
    void setOrder(int order);
    int order() const { return order_; }
    Node* parent() const { return parent_; }
    bool running() const { return running_; }
    std::vector<Node*> children() const;    // in drawing order
    Node* find(std::string_view id) const;  // the first descendant with this id, nearest levels first
    template <class T>
    T* findAs(std::string_view id) const {
        return dynamic_cast<T*>(find(id));
    }
    bool shown() const;  // this node and all above it are visible

    // --- space
    Transform toParent() const;
    Transform toScreen() const;
    Point screenPoint(Point own) const { return toScreen()(own); }
    Point ownPoint(Point screen) const { return toScreen().inverse()(screen); }
    Rect screenRect() const { return toScreen().box(rect()); }
    bool contains(Point screen) const { return rect().contains(ownPoint(screen)); }

    // --- time
    void run(Act action, std::string name = {});  // replaces a running action of the same name
    void stop(std::string_view name);
    void stopActions();
    bool acting() const;

    // --- hooks
    virtual void onEnter() {}
    virtual void onExit() {}
    virtual void onTick(float) {}
    virtual void arrange() {}  // called after the children's tick: containers place them here
    virtual void paint(Canvas&, const Transform&, Color, bool /*grey*/) {}
    virtual Rect clipped() const { return rect(); }  // where `clips` shows the children

    // Touches: the topmost node under the finger that returns true takes the touch until it ends.
    virtual bool onTouchBegan(const Touch&) { return false; }
    virtual void onTouchMoved(const Touch&) {}
    virtual void onTouchEnded(const Touch&) {}
    virtual void onTouchCancelled(const Touch&) {}
    // Called for the node that took the touch and then its ancestors, as the finger comes down and whenever it moves,
    // until one returns true: from then on it has the touch to itself. So a list takes over from its buttons once it is
    // dragged.
    virtual bool takesOver(const Touch&) { return false; }
    virtual bool onWheel(Point /*screen*/, float /*lines*/) { return false; }

    void tick(float dt);
    void draw(Canvas&, const Paint&);

    static inline int living = 0;  // number of existing nodes, so that tests notice leaks

protected:
    virtual Size measure() const { return size_; }  // for nodes whose size follows from their content
    mutable bool stale = false;                     // measure again before the size is next read

private:
    friend class Stage;
    template <class T>
    friend class Weak;
    struct Running {
        std::string name;
        Act action;
        bool over = false;
    };

    void insert(std::unique_ptr<Node> child, int order);
    void tidy();  // drops the slots of removed children and restores the order
    void rehearse(Canvas&, const Paint&);
    void enter();
    void exit();

    mutable Size size_;
    Node* parent_ = nullptr;
    std::vector<std::unique_ptr<Node>> children_;
    std::vector<std::unique_ptr<Running>> actions_;
    std::shared_ptr<Node*> self_;  // what Weak holds
    int order_ = 0;
    int walking_ = 0;  // above 0 while the children are being walked: their places must not move
    bool untidy_ = false, running_ = false;
};

// Marks a node that moves its children about. Checks of layouts let these overlap and leave the screen.
struct Roaming {};

// Points to a node, and becomes empty when the node is destroyed: for callbacks that come later.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T* node) {
        if (!node) return;
        if (!node->self_) node->self_ = std::make_shared<Node*>(node);
        self_ = node->self_;
    }
    T* get() const { return self_ ? static_cast<T*>(*self_) : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get(); }

private:
    std::shared_ptr<Node*> self_;
};

// Calls a callback if it is set. Runs a copy, since the callback may replace itself.
template <class F, class... A>
void fire(F f, A&&... a) {
    if (f) f(std::forward<A>(a)...);
}

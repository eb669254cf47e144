// What a node does over time: node.run(sequence(moveTo(0.3, {10, 20}), delay(1), call([] { ... })));
// Times are in seconds. A sequence loses no time between its steps, however long the frames are.
#pragma once
#include "engine/scene/geometry.h"

class Node;

class Action {
public:
    virtual ~Action() = default;
    virtual void start(Node&) {}
    virtual float step(Node&, float dt) = 0;  // returns the time left over once done, or below 0 while it goes on
    virtual void finish(Node& node) { step(node, 1e6f); }  // jumps to the end
};
using Act = std::unique_ptr<Action>;

enum class Ease { Linear, In, Out, InOut, BackIn, BackOut, Bounce, Elastic, Sine };
float eased(Ease, float part);

Act moveTo(float time, Point, Ease = Ease::Linear);
Act moveBy(float time, Point, Ease = Ease::Linear);
Act bezierTo(float time, Point control1, Point control2, Point end, Ease = Ease::Linear);
Act jumpTo(float time, Point end, float height, int jumps = 1);  // a parabola for each jump
Act scaleTo(float time, float scale, Ease = Ease::Linear);
Act scaleTo(float time, Point scale, Ease = Ease::Linear);
Act rotateTo(float time, float degrees, Ease = Ease::Linear);
Act rotateBy(float time, float degrees, Ease = Ease::Linear);
Act fadeTo(float time, float opacity, Ease = Ease::Linear);
Act tween(float time, std::function<void(Node&, float part)>, Ease = Ease::Linear);  // part runs from 0 to 1
Act delay(float time);
Act call(std::function<void()>);
Act show(bool visible = true);
Act removeSelf();
Act all(std::vector<Act>, bool inTurn);
Act repeat(Act, int times);  // below 0: for ever

template <class... A>
std::vector<Act> acts(A&&... a) {
    std::vector<Act> list;
    (list.push_back(std::forward<A>(a)), ...);
    return list;
}
template <class... A>
Act sequence(A&&... a) {
    return all(acts(std::forward<A>(a)...), true);
}
template <class... A>
Act together(A&&... a) {
    return all(acts(std::forward<A>(a)...), false);
}
inline Act forever(Act a) { return repeat(std::move(a), -1); }

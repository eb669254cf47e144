// The basic tags: containers, texts, pictures. Widgets register theirs beside their code.
#include "engine/scene/label.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/motion.h"
#include "engine/scene/sprite.h"

namespace {

// LayoutTag makes its node with make_unique<T>() and passes no arguments, so each flow of a Box
// needs a type of its own that can be built without any.
struct Column : Box {
    Column() : Box(Box::Column) {}
};
struct Row : Box {
    Row() : Box(Box::Row) {}
};
struct Grid : Box {
    Grid() : Box(Box::Grid) {}
};
struct Stack : Box {
    Stack() : Box(Box::Stack) {}
};

// A picture that covers its whole container, even on the tallest phone.
struct Backdrop : Sprite {
    // The larger of the two ratios covers the room in both directions, and the picture never
    // shrinks below its own size. With a room of 400 by 900 and a picture of 400 by 600 the ratios
    // are 1 and 1.5, so it is shown at 600 by 900 and hangs over at the sides.
    void arrange() override {
        Size room = parent() ? parent()->size() : layoutScreen, own = size();
        // Without a size there is nothing to scale, and the ratios below would divide by zero.
        if (own.width <= 0 || own.height <= 0) return;
        float wide = std::max({1.f, room.width / own.width, room.height / own.height});
        scale = {wide, wide};
    }
};

// Makes one setter for each member of TextStyle. The type of `value` decides which readLayout
// reads the attribute.
template <auto Member>
auto textStyle = [](Label& label, std::decay_t<decltype(TextStyle().*Member)> value) {
    // Changes one member in a copy of the whole style, so what earlier attributes have set is
    // kept.
    TextStyle style = label.style();
    style.*Member = std::move(value);
    label.setStyle(style);
};

}

// The LayoutAttribute template finds this overload by the type of its second argument. An unknown
// word returns false, and then the setter is not called.
static bool readLayout(std::string_view text, Box::Justify& to) {
    using enum Box::Justify;
    return readWord(text, to, {{"start", Start}, {"center", Center}, {"end", End}, {"between", Between}});
}

static bool readLayout(std::string_view text, TextStyle::Align& to) {
    return readWord(text, to, {{"start", TextStyle::Start}, {"center", TextStyle::Center}, {"end", TextStyle::End}});
}

static LayoutTag<Node> node{"node",
                            {{"visible", &Node::visible},
                             {"grey", &Node::grey},
                             {"opacity", &Node::opacity},
                             {"color", &Node::color},
                             {"scale", &Node::scale},
                             {"rotation", &Node::rotation},
                             {"anchor", &Node::anchor},
                             {"order", &Node::setOrder},
                             {"clips", &Node::clips},
                             {"speed", &Node::speed},
                             {"realTime", &Node::realTime},
                             {"motion", &move}}};

// The setters take a Box, so tags that are like this one must make a type derived from Box. A gap
// is one distance: of "1 2" only the left value, 1, counts.
static LayoutTag<Stack> stack{"stack",
                              {{"gap", [](Box& box, LayoutSpaces gap) { box.gap = gap.insets.left; }},
                               {"padding", [](Box& box, LayoutSpaces padding) { box.padding = padding.insets; }},
                               {"align", &Box::align},
                               {"shadow", &Box::setShadow},
                               {"justify", [](Box& box, Box::Justify justify) { box.justify = justify; }},
                               {"picture", &Box::setPicture}}};
static LayoutTag<Column> column{"column", {}, {.like = "stack"}};
static LayoutTag<Row> row{"row", {{"wrap", &Box::wrap}}, {.like = "stack"}};
static LayoutTag<Grid> grid{"grid", {{"columns", &Box::columns}}, {.like = "stack"}};

// Here `color` and `shadow` go into the text style, whereas the `color` of a node sets
// Node::color. Every size is raised by layoutSizeAdd: with 2 there, a size of 20 becomes 22.
static LayoutTag<Label> label{
    "label",
    {{"text", &Label::setText},
     {"wrap", &Label::setWrap},
     {"lines", textStyle<&TextStyle::maxLines>},
     {"size", [](Label& label, float size) { textStyle<&TextStyle::size>(label, size + layoutSizeAdd); }},
     {"plain", textStyle<&TextStyle::plain>},
     {"font", textStyle<&TextStyle::font>},
     {"textAlign", textStyle<&TextStyle::align>},
     {"color", textStyle<&TextStyle::color>},
     {"colorBottom", [](Label& label, Color color) { textStyle<&TextStyle::colorBottom>(label, color); }},
     {"outline", textStyle<&TextStyle::outline>},
     {"outlineWidth", textStyle<&TextStyle::outlineWidth>},
     {"shadow", textStyle<&TextStyle::shadow>},
     {"shadowOffset", textStyle<&TextStyle::shadowOffset>}}};

static LayoutTag<Sprite> image{"image", {{"picture", &Sprite::setPicture}}};
static LayoutTag<Backdrop> backdrop{"backdrop", {}, {.like = "image"}};
// Setting `color` overwrites both ends, so `bottom` only shows if it is applied after it.
static LayoutTag<Fill> fill{
    "fill", {{"color", [](Fill& fill, Color color) { fill.color = fill.bottom = color; }}, {"bottom", &Fill::bottom}}};

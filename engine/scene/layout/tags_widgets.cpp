// Buttons and scroll views in layouts.
#include "engine/base/text.h"
#include "engine/scene/button.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/list.h"

static LayoutTag<Button> button{
    "button",
    {{"text", &Button::setTitle},
     {"icon", &Button::setIcon},
     {"enabled", &Button::setEnabled},
     {"selected", &Button::setSelected},
     {"repeats", &Button::repeats},
     {"eager", &Button::eager},
     {"sound", &Button::sound},
     {"moves", [](Button& button, std::string_view ids) { button.moves = split(ids, " "); }},
     {"titleStyle", &Button::setTitleStyle},
     {"picture", [](Button& button, const std::string& name) {
          // Sets the plain picture first, then a separate one for each state whose texture exists:
          // for "box" these are "box_pressed", "box_disabled" and "box_on".
          button.setPicture(name);
          using enum Button::State;
          for (auto [ending, state] : {std::pair{"_pressed", Pressed}, {"_disabled", Disabled}, {"_on", Selected}})
              if (textureExists(name + ending)) button.setPicture(name + ending, state);
      }}}};
// The setters taken over from "button" cast the node to Button without a check, so Toggle has to
// derive from it.
static LayoutTag<Toggle> toggle{"toggle", {}, {.like = "button"}};

// The content of a scroll view is a container of its own: a column, unless `flow` says otherwise.
static void setFlow(ScrollView& view, Box::Flow flow) {
    // One element shared by the contents of all vertical scroll views, so a change made through
    // one of them would show in the others.
    static const auto wide = [] {
        auto element = std::make_shared<LayoutElement>();
        element->place.length[0] = Place::Fill;
        return element;
    }();
    using enum ScrollView::Axes;
    // Columns and grids both scroll vertically.
    view.axes = flow == Box::Row ? Horizontal : flow == Box::Stack ? Both : Vertical;
    auto content = std::make_unique<Box>(flow);
    // A new flow means a new box. Only gap and padding move over to it, so `columns` and `align`
    // have to be set after the flow.
    if (auto* old = dynamic_cast<Box*>(&view.content())) {
        content->gap = old->gap;
        content->padding = old->padding;
    }
    if (view.axes == ScrollView::Vertical) content->layout = wide;
    view.setContent(std::move(content));
}
namespace {
// Puts a Box in from the start, which content() below relies on when it casts without a check.
struct Scroll : ScrollView {
    Scroll() { setFlow(*this, Box::Column); }
};
}

static bool readLayout(std::string_view text, Box::Flow& to) {
    return readWord(text, to, {{"column", Box::Column}, {"row", Box::Row}, {"grid", Box::Grid}, {"stack", Box::Stack}});
}

// Holds for the scroll tag only: its constructor and setFlow put nothing but a Box there.
static Box& content(ScrollView& view) { return static_cast<Box&>(view.content()); }
static LayoutTag<Scroll> scroll{
    "scroll",
    {{"flow", setFlow},
     {"gap", [](ScrollView& view, LayoutSpaces gap) { content(view).gap = gap.insets.left; }},
     {"padding", [](ScrollView& view, LayoutSpaces padding) { content(view).padding = padding.insets; }},
     {"columns", [](ScrollView& view, int columns) { content(view).columns = columns; }},
     {"align", [](ScrollView& view, LayoutAt at) { content(view).align = at; }}}};

// A list places its cells itself, so `flow` only chooses the axis here: "row" is horizontal, any
// other flow vertical.
static LayoutTag<ListView> list{
    "list",
    {{"columns", &ListView::columns},
     {"followsEnd", &ListView::followsEnd},
     {"gap", [](ListView& list, LayoutSpaces gap) { list.gap = gap.insets.left; }},
     {"padding", [](ListView& list, LayoutSpaces padding) { list.padding = padding.insets; }},
     {"flow", [](ListView& list,
                 Box::Flow flow) { list.axes = flow == Box::Row ? ScrollView::Horizontal : ScrollView::Vertical; }}},
    {.ready = [](Node& node) {
        auto& list = static_cast<ListView&>(node);
        // The function is kept in the very list that it refers to, so the list must stay at its
        // address. Each kind of cell is the name of a template.
        list.makeCell = [&list](std::string_view kind) { return loadTemplate(list, kind); };
    }}};

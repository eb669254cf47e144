// The tags of layout files. A widget registers its own beside its code, with what each attribute sets:
//
//     static LayoutTag<Button> button{"button", {{"text", &Button::setTitle}, {"zoom", &Button::zoom}}};
//
// A member function, a data member or a lambda (Button&, value) may take a text, a number, a bool, a colour, a point, a
// text style or any type that has a readLayout. Attributes called text, title or hint are translated first.
#pragma once
#include "engine/scene/node.h"

bool readLayout(std::string_view, std::string_view& to);
bool readLayout(std::string_view, std::string& to);
bool readLayout(std::string_view, bool& to);  // yes, no
bool readLayout(std::string_view, float& to);
bool readLayout(std::string_view, int& to);
bool readLayout(std::string_view, Point& to);      // "x y", or one number for both
bool readLayout(std::string_view, Insets& to);     // "all", "sides upDown" or "left top right bottom"
bool readLayout(std::string_view, Color& to);      // #rgb, #rrggbb or from the palette: ink, green.top, q5-20@50
bool readLayout(std::string_view, Ease& to);       // linear, in, out, inOut, backIn, backOut, bounce, elastic, sine
bool readLayout(std::string_view, TextStyle& to);  // the name of a style

struct LayoutSpaces {  // distances in spacing units
    Insets insets;
};
bool readLayout(std::string_view, LayoutSpaces& to);

struct LayoutAt {  // "top right": 0 is left or bottom, 1 is right or top
    std::optional<float> part[2];
};
bool readLayout(std::string_view, LayoutAt& to);

template <class T>  // helps to write readLayout for an enumeration
bool readWord(std::string_view text, T& to, std::initializer_list<std::pair<std::string_view, T>> words) {
    auto found = std::ranges::find(words, text, &std::pair<std::string_view, T>::first);
    if (found == words.end()) return false;
    to = found->second;
    return true;
}

struct LayoutAttribute {
    std::string name;
    std::function<bool(Node&, std::string_view)> set;  // false: the value can't be read

    template <class T, class V>
    LayoutAttribute(const char* name, V T::* member)
        : LayoutAttribute(name, std::function([member](T& node, V value) { node.*member = std::move(value); })) {}
    template <class T, class R, class V>
    LayoutAttribute(const char* name, R (T::*setter)(V))
        : LayoutAttribute(name, std::function([setter](T& node, V value) { (node.*setter)(value); })) {}
    template <class F>
    LayoutAttribute(const char* name, F setter) : LayoutAttribute(name, std::function(std::move(setter))) {}
    template <class T, class V>
    LayoutAttribute(const char* name, std::function<void(T&, V)> setter)
        : name(name), set([setter = std::move(setter)](Node& node, std::string_view text) {
              std::decay_t<V> value{};
              if (!readLayout(text, value)) return false;
              setter(static_cast<T&>(node), value);
              return true;
          }) {}
};

struct LayoutTagBase {
    std::string name;
    std::vector<LayoutAttribute> attributes;
    struct Options {
        const char* like = "";               // also takes this tag's attributes
        std::function<void(Node&)> ready{};  // called after all attributes and children
    } options;
    std::function<std::unique_ptr<Node>()> make;

    const LayoutAttribute* attribute(std::string_view name) const;

protected:
    LayoutTagBase(const char* name, std::vector<LayoutAttribute>, Options, std::function<std::unique_ptr<Node>()>);
};
const LayoutTagBase* layoutTag(std::string_view name);  // null: there is no such tag

template <class T>
struct LayoutTag : LayoutTagBase {
    LayoutTag(const char* name, std::vector<LayoutAttribute> attributes = {}, Options options = {})
        : LayoutTagBase(name, std::move(attributes), std::move(options), [] { return std::make_unique<T>(); }) {}
};

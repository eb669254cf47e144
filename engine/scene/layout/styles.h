// Shared by all layouts, from assets/layout/styles.xml: the spacing unit and the named styles. A style is a set of
// attributes that an element takes unless it says otherwise; a style named like a tag applies to all elements with that
// tag.
#pragma once
#include "engine/scene/layout/element.h"

class LayoutStyles {
public:
    using Settings = std::vector<LayoutSetting>;

    void read(std::string_view xml, const std::string& file);
    bool text(std::string_view style, TextStyle& to) const;  // for widgets that show a text among other things
    const Settings* find(std::string_view style) const;

    float space = 8;  // the unit of gaps and paddings
    std::map<std::string, Settings, std::less<>> styles;
};

LayoutStyles& layoutStyles();

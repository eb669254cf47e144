// What all layouts share, from assets/layout/styles.xml: the spacing unit and the named styles. A style is a set of
// attributes that an element takes unless it says otherwise; the style named like a tag holds for all of that tag.
#pragma once
#include "engine/scene/layout/element.h"

class LayoutStyles {
public:
    using Settings = std::vector<LayoutSetting>;

    void read(std::string_view xml, const std::string& file);
    bool text(std::string_view style, TextStyle& to) const;  // for what shows a text beside other things
    const Settings* find(std::string_view style) const;

    float space = 8;  // gaps and paddings count in this
    std::map<std::string, Settings, std::less<>> styles;
};

LayoutStyles& layoutStyles();

/*
 * Reads the shared styles from XML and looks them up by name. The first request loads the file,
 * and each style is stored with everything it inherits already copied in, so a lookup never has to
 * follow other styles.
 */
#include "engine/scene/layout/styles.h"

#include "engine/scene/label.h"
#include "engine/scene/layout/reader.h"
#include "pugixml.hpp"

// If the file can't be read, the styles stay empty and the default spacing remains.
LayoutStyles& layoutStyles() {
    static LayoutStyles* all = [] {
        static LayoutStyles styles;
        if (auto text = layoutFile("styles")) styles.read(*text, "assets/layout/styles.xml");
        else layoutFault("assets/layout/styles.xml", "can't be read: all looks plain");
        return &styles;
    }();
    return *all;
}

void LayoutStyles::read(std::string_view xml, const std::string& file) {
    pugi::xml_document document;
    if (auto result = document.load_buffer(xml.data(), xml.size()); !result) layoutFault(file, result.description());
    for (auto node : document.first_child().children()) {
        std::string_view kind = node.name();
        if (kind == "style") {
            Settings settings;
            for (auto attribute : node.attributes()) {
                std::string name = attribute.name();
                if (name == "from") {
                    // Copies the other style over all settings gathered so far, so `from` has to
                    // stand before the attributes that differ, and the other style above this one.
                    if (auto* other = find(attribute.value())) settings = *other;
                    else layoutFault(file, std::string("no style above this one is called ") + attribute.value());
                } else if (name != "name") setLayoutSetting(settings, name, attribute.value());
            }
            styles[node.attribute("name").value()] = std::move(settings);
        } else if (kind == "space") readLayout(node.attribute("value").value(), space);
        else if (!kind.empty()) layoutFault(file, "unknown <" + std::string(kind) + ">");
    }
}

const LayoutStyles::Settings* LayoutStyles::find(std::string_view style) const {
    auto found = styles.find(style);
    return found == styles.end() ? nullptr : &found->second;
}

bool LayoutStyles::text(std::string_view style, TextStyle& to) const {
    auto* settings = find(style);
    if (!settings) return false;
    Label label;  // a label knows how to read the attributes of a text
    // The common label style goes first so that the named one can replace its values. An unknown
    // name has already returned, leaving `to` as it was.
    for (auto* list : {find("label"), settings})
        for (auto& [name, value] : list ? *list : Settings{})
            if (auto* attribute = layoutTag("label")->attribute(name)) attribute->set(label, value);
    to = label.style();
    return true;
}

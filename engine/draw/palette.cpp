/*
 * Turns a color written as text into a Color: a name from the palette or hex digits, followed by
 * changes such as "+20", "-10" or "@50". The palette is read from its asset on first use and only
 * looked up afterwards, so several threads may ask at once. Text that names no color gives grey
 * and a warning.
 */
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/draw/recipe.h"
#include "engine/draw/values.h"

namespace {

// Skips the first character unread, so the text must not be empty. "#f80" is doubled to "ff8800"
// and gets the opaque "ff", while "#f808" brings its own alpha and becomes "ff880088".
std::optional<Color> hexColor(std::string_view text) {
    std::string digits(text.substr(1));
    if (digits.size() == 3 || digits.size() == 4) {
        std::string twice;
        for (char c : digits) twice += {c, c};
        digits = twice;
    }
    if (digits.size() == 6) digits += "ff";
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // The number has to use up all eight digits: from_chars stops without an error at a character
    // that isn't hex.
    if (digits.size() != 8 || error != std::errc() || end != digits.data() + 8) return {};
    return Color{std::uint8_t(value >> 24), std::uint8_t(value >> 16), std::uint8_t(value >> 8), std::uint8_t(value)};
}

const std::unordered_map<std::string, Color>& palette() {
    static const auto all = [] {
        std::unordered_map<std::string, Color> colors;
        auto read = fromJson<Json>(readAsset("picture/palette.json").value_or(""));
        const Json& groups = read["colors"];
        auto add = [&](const std::string& name, const Json& value) {
            if (auto color = value.text().starts_with('#') ? hexColor(value.text()) : std::nullopt) {
                colors[name] = *color;
            } else {
                warning("picture/palette.json: color '%s' is not of the form #rrggbb, left out", name);
            }
        };
        for (const std::string& name : groups.keys()) {
            // A color outside a group keeps its plain name, one inside is entered as "group.part".
            if (!groups[name].isMap()) add(name, groups[name]);
            for (const std::string& part : groups[name].keys()) add(name + "." + part, groups[name][part]);
        }
        return colors;
    }();
    return all;
}

}

Color paletteColor(std::string_view text) {
    // Changes begin at the first of these signs after the first character, so a palette name with
    // a "-" further in can't be found.
    std::size_t end = std::min(text.find_first_of("+-@", 1), text.size());
    std::string name(text.substr(0, end));
    std::optional<Color> color;
    if (name.starts_with('#')) {
        color = hexColor(name);
    } else if (auto at = palette().find(name); at != palette().end()) {
        color = at->second;
    } else if (color = hexColor("#" + name); !color) {  // "body/c94c4c": a colour from a picture's name
        // One set for each thread needs no lock; a name is warned about once per thread.
        thread_local std::set<std::string> missing;
        if (missing.insert(name).second) warning("no color '%s' in the palette, grey instead", name);
        color = Color{128, 128, 128};
    }
    while (end < text.size()) {
        char change = text[end];
        std::size_t next = std::min(text.find_first_of("+-@", end + 1), text.size());
        float part = std::clamp(numberOf(text.substr(end + 1, next - end - 1), 0) / 100, 0.f, 1.f);
        auto towards = [&](int value) {
            // Moves a channel part of the way to 255 or to 0, rounded: 200 with "+50" gives 228,
            // with "-25" 150. Changes apply from left to right, each to the result of the last.
            return std::uint8_t(value + ((change == '+' ? 255 : 0) - value) * part + 0.5f);
        };
        if (change == '@') {
            color = color->withAlpha(part);
        } else {
            color = Color{towards(color->r), towards(color->g), towards(color->b), color->a};
        }
        end = next;
    }
    return *color;
}

/*
 * Maps a quality number to pictures, colours and texts, and paints names and frames with them.
 * `known` forces the number into range first, so that table lookups stay within bounds; hero
 * levels pass through exchangeHeroQuality before that. setColorName picks one of two looks by the
 * label's present style, and Panel::quality sends labels there and gives other parts a frame.
 */
#include "game/common/window/quality.h"

#include "game/common/tables/hero_growth_tables.h"
#include "game/common/text/language.h"
#include "game/common/window/panel.h"

namespace qnColor {

static int known(int quality) { return std::clamp(quality, 1, EQuality::Max); }

std::string getOtherFrameTex(int quality) { return format("image/tz_frame/other_frame_%d.png", known(quality)); }
std::string getSkillFrameByQuality(int quality) { return format("image/tz_frame/skill_frame_%d.png", known(quality)); }
// Quality 1 shares the picture of quality 2, bag_frame2.png.
std::string getBagFrameTex(int quality) { return format("image/tz_bag/bag_frame%d.png", std::max(2, known(quality))); }
std::string getBagInfoTipS9Tex(int quality) {
    return format("image/tz_common/vk_tip%d.png", std::max(2, known(quality)));
}

Color getItemColor(int quality) {
    static constexpr Color colors[] = {FONT_COLOR_WHITE, FONT_COLOR_GREEN, FONT_COLOR_BLUE,   FONT_COLOR_PURPLE,
                                       FONT_COLOR_GOLD,  FONT_COLOR_RED,   FONT_COLOR_ORANGE, FONT_COLOR_PLATINUM};
    return colors[known(quality) - 1];
}

// Takes a hero's level, not a plain quality: a level in the gold band gives 0xFFE347.
std::string getItemColorHex(int qualityLevel) {
    Color c = getHeroNameColor(qualityLevel);
    return format("0x%02X%02X%02X", c.r, c.g, c.b);
}

// The text ids follow the qualities in order: 4 gives 10878 + 3 = 10881.
std::string getItemColorDesc(int quality) { return getStringTable(10877 + known(quality)); }

int getHeroBand(int qualityLevel) { return known(exchangeHeroQuality(qualityLevel).quality); }

}

// Dark letters without an outline stand on parchment, where bright colours look dirty: a name is written in ink there.
static bool isOnParchment(const TextStyle& style) {
    // The sum can reach 765. The inks below come to 352 at most, so a label that was inked once
    // still counts as parchment when it gets another quality.
    constexpr int Bright = 400;
    return !style.outline.a && style.color.r + style.color.g + style.color.b < Bright;
}

static Color inkOf(int quality) {
    static constexpr Color inks[] = {{74, 52, 32}, {36, 116, 20}, {24, 92, 176}, {122, 46, 184},
                                     {156, 94, 0}, {190, 40, 28}, {190, 84, 6},  {160, 20, 130}};
    return inks[std::clamp(quality, 1, EQuality::Max) - 1];
}

void setColorName(Label& label, int quality) {
    TextStyle style = label.style();
    if (isOnParchment(style)) {
        style.color = inkOf(quality);
        return label.setStyle(style);
    }
    const Color color = qnColor::getItemColor(quality);
    // Moves a channel 62% of the way to white: red's 74 becomes 186, while 255 stays.
    auto lighter = [](int part) { return std::uint8_t(part + (255 - part) * 0.62f); };
    style.color = {lighter(color.r), lighter(color.g), lighter(color.b)};  // it shines from above
    style.colorBottom = color;
    style.outline = {28, 16, 12};  // dark enough for red, the dimmest of the colours
    if (quality >= EQuality::Max) {
        style.outline = {82, 7, 7};
        style.color = LABEL_COLOR.top;
        style.colorBottom = LABEL_COLOR.bottom;
    }
    // A layout may ask for a wider outline, but not for a thinner one.
    style.outlineWidth = std::max(style.outlineWidth, 2.f);
    label.setStyle(style);
}

void Panel::quality(std::string_view id, int quality) const {
    Node& node = part(id);
    std::string frame = qnColor::getOtherFrameTex(quality);
    if (auto* label = dynamic_cast<Label*>(&node)) setColorName(*label, quality);
    else if (auto* button = dynamic_cast<Button*>(&node)) button->setPicture(frame);
    else part<Sprite>(id).setPicture(frame);
}

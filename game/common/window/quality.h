// The game's colours, and the look of qualities 1 to 8. Players recognise a quality by the colour of frames and names,
// so every list, card and hint takes both from here. Numbers out of range count as the nearest quality.
#pragma once
#include "engine/scene/label.h"
#include "protocol/enums.h"

inline constexpr Color FONT_COLOR_WHITE{255, 255, 255}, FONT_COLOR_GREEN{13, 255, 47}, FONT_COLOR_BLUE{78, 199, 255},
    FONT_COLOR_PURPLE{250, 126, 255}, FONT_COLOR_GOLD{255, 227, 71}, FONT_COLOR_RED{255, 74, 74},
    FONT_COLOR_ORANGE{255, 144, 36}, FONT_COLOR_PLATINUM{117, 198, 255};
inline constexpr Color FONT_COLOR_GRAY{187, 202, 218}, FONT_COLOR_BLACK{61, 58, 41}, FONT_COLOR_BROWN{64, 51, 45},
    FONT_COLOR_SILVERY{218, 234, 255};
inline constexpr Color ITEM_COLOR_GRAY{80, 80, 80}, FORCE_COLOR_GRAY{125, 125, 125}, FORCE_COLOR_ACTIVITY{94, 57, 24},
    BAR_COLOR_RED{255, 0, 0}, TITLE_STROKE_COLOR{90, 70, 50};
inline constexpr Color TAB_SELECT_COLOR{255, 255, 255}, TAB_SELECT_STOKE_COLOR{177, 134, 4},
    TAB_NORMAL_COLOR{59, 56, 57};

// Texts with a vertical colour gradient: titles, and the floating numbers of battles.
struct LabelColor {
    Color top, bottom;
};
inline constexpr LabelColor LABEL_COLOR_RED{{255, 238, 197}, {255, 0, 0}},
    LABEL_COLOR_GREEN{{249, 255, 207}, {42, 255, 0}}, LABEL_COLOR_BLUE{{255, 255, 255}, {0, 108, 255}},
    LABEL_COLOR_YELLOW{{255, 255, 255}, {255, 186, 0}}, LABEL_COLOR_PURPLE{{255, 248, 202}, {255, 0, 192}},
    LABEL_COLOR_SKYEY{{217, 241, 255}, {78, 207, 255}}, LABEL_COLOR_GRAY{{255, 255, 255}, {128, 128, 128}},
    LABEL_COLOR_WHITE{{255, 255, 255}, {255, 255, 255}},
    LABEL_COLOR{{255, 0, 222}, {255, 248, 142}};  // names of the highest quality

namespace qnColor {

std::string getOtherFrameTex(int quality);  // for every cell except skills
std::string getSkillFrameByQuality(int quality);
std::string getBagFrameTex(int quality);
std::string getBagInfoTipS9Tex(int quality);  // behind a hint
Color getItemColor(int quality);
std::string getItemColorDesc(int quality);  // "Purple"

// Heroes have finer quality levels; several of them share a colour.
int getHeroBand(int qualityLevel);
inline std::string getHeroFrameTex(int qualityLevel) { return getOtherFrameTex(getHeroBand(qualityLevel)); }
inline Color getHeroNameColor(int qualityLevel) { return getItemColor(getHeroBand(qualityLevel)); }
std::string getItemColorHex(int qualityLevel);  // for texts: getRichColorString(hero.name(), getItemColorHex(12))
inline Color getPeerageColor(int quality) { return getItemColor(quality); }

}

void setColorName(Label& label, int quality);  // a name in its quality's colour, readable on any background

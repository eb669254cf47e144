// A skeleton and its look. Every name has one: a downloaded or packaged skeleton file of that name comes first.
// Otherwise the first matching rows of assets/skeleton/figures.json decide which of our skeletons plays it, and in
// which look.
#pragma once
#include "engine/scene/skeleton_data.h"

using Look = std::map<std::string, std::string>;  // "who" → whose drawings, "main" → a colour, "attack" → an animation

struct Figure {
    std::string name;
    SkeletonDataRef data;
    std::vector<TextureRef> pictures{};  // for data->pictures; null where the look has nothing to wear
    std::vector<Color> colors{};         // for data->slots
    std::vector<std::string> alike{};    // for data->alike, with "$attack" replaced by "shoot"
    float scale = 1;
    bool catchAll = false;  // this name has no drawing and uses the default of its kind

    const SkeletonData::Animation* find(std::string_view animation) const;
};
using FigureRef = std::shared_ptr<const Figure>;

FigureRef findFigure(std::string_view name);                   // null if neither a file nor a pattern fits
FigureRef makeFigure(std::string_view skeleton, const Look&);  // "humanoid", "creature", "burst"...
std::vector<std::string> catchAllFigures();                    // names in use that have no figure of their own
void forgetFigures();                                          // drops those that nobody shows

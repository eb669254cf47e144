// A skeleton and what it wears. Every name gives one: a downloaded or packaged skeleton file of that name wins, else
// the first rows of assets/skeleton/figures.json whose pattern fits say which skeleton of ours plays it, and in which
// look.
#pragma once
#include "engine/scene/skeleton_data.h"

using Look = std::map<std::string, std::string>;  // "who" → whose drawings, "main" → a colour, "attack" → an animation

struct Figure {
    std::string name;
    SkeletonDataRef data;
    std::vector<TextureRef> pictures{};  // for data->pictures; none: the look has nothing to wear there
    std::vector<Color> colors{};         // for data->slots
    std::vector<std::string> alike{};    // for data->alike: "$attack" has become "shoot"
    float scale = 1;
    bool catchAll = false;  // nobody has drawn this name: it got what all of its kind get

    const SkeletonData::Animation* find(std::string_view animation) const;
};
using FigureRef = std::shared_ptr<const Figure>;

FigureRef findFigure(std::string_view name);  // none where neither a file nor a pattern fits
FigureRef makeFigure(std::string_view skeleton, const Look&, float scale = 1);  // "humanoid", "creature", "burst"...
std::vector<std::string> catchAllFigures();  // the names that were asked for and have no figure of their own
void forgetFigures();                        // those that nobody shows

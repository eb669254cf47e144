// A skeleton and what it wears. Every name gives one: a downloaded or packaged skeleton file of that name wins, else
// the first rows of assets/skeleton/figures.json whose pattern fits say which skeleton of ours plays it, and in which
// look.
#pragma once
#include "engine/scene/skeleton_data.h"

using Look = std::map<std::string, std::string>;  // "head" → a picture's name, "body" → a colour

struct Figure {
    struct Picture {
        TextureRef texture;  // none: the look has nothing to wear there
        Transform fit;       // turns a sword's tip upward and puts its grip into the hand; for a width of 1
    };
    std::string name;
    SkeletonDataRef data;
    std::vector<Picture> pictures{};  // for data->pictures
    std::vector<Color> colors{};      // for data->slots
    std::string attack{};             // the animation that plays for "strike": archers shoot
    float scale = 1;

    const SkeletonData::Animation* find(std::string_view animation) const;
};
using FigureRef = std::shared_ptr<const Figure>;

FigureRef findFigure(std::string_view name);  // none where neither a file nor a pattern fits
FigureRef makeFigure(std::string_view skeleton, const Look&, float scale = 1);  // "humanoid", "beast", "burst"...
void forgetFigures();                                                           // those that nobody shows

// Recipes describe how to draw pictures that have no file. They are in assets/picture/*.txt; see README.md there.
#pragma once
#include "engine/draw/device.h"
#include "engine/scene/canvas.h"

struct Layer {
    std::string shape;
    std::vector<std::pair<std::string, std::string>> values;
    std::string_view operator[](std::string_view key) const;
};

struct Recipe {
    std::string pattern, where;  // where: file and line, for warnings
    std::string size;            // "104x108", or "$1x$2" from the name
    std::string sameAs;          // name of another picture to use instead
    Insets stretch;
    float detail = 1;       // pixels per screen pixel: fewer for a soft backdrop, more for what is often zoomed
    bool catchAll = false;  // stands in for anything without a drawing; the content check lists its uses
    std::vector<Layer> layers;
    std::string file;  // real art, which takes the place of the layers
};

Size sizeOf(const Recipe&);
std::string fileOf(std::string_view picture);  // empty if there is none

// Finds the recipe for a name. $1, $2... become the parts of the name that its pattern leaves open.
std::optional<Recipe> findRecipe(std::string_view name, int detours = 0);
std::vector<std::string> recipePatterns();
std::vector<std::string> hiddenRecipes();  // what an earlier recipe of the same name keeps from being drawn
std::vector<Recipe> readRecipes(std::string_view text, const std::string& file);

// Draws the layers into a picture of this size, at `scale` pixels per unit.
Pixels paintRecipe(const Recipe&, Size, float scale);

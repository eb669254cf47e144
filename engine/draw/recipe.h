// Recipes say how a picture is drawn for which there is no file. They stand in assets/picture/*.txt, see README.md
// there.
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
    std::string sameAs;          // the name of another picture that serves for this one
    Insets stretch;
    float detail = 1;       // pixels for one of the screen: less for a soft backdrop, more for what is often zoomed
    bool catchAll = false;  // it stands in for whatever nobody has drawn: the content check lists who asks for it
    std::vector<Layer> layers;
};

Size sizeOf(const Recipe&);

// A recipe with the parts of the name that its pattern left open put in for $1, $2 ...
std::optional<Recipe> findRecipe(std::string_view name, int detours = 0);
std::vector<std::string> recipePatterns();
std::vector<Recipe> readRecipes(std::string_view text, const std::string& file);

// Draws the layers into a picture of this size at `scale` pixels a unit.
Pixels paintRecipe(const Recipe&, Size, float scale);

/*
 * Runs the checks one after another and turns their warnings into a number of faults and an exit
 * code. check() first hooks into the log, so a problem that is reported with warning() raises
 * `faults` wherever it comes from. The share of translated texts is printed directly, so a missing
 * translation is told but isn't a fault.
 */
#include <iostream>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recipe.h"
#include "engine/scene/figure.h"
#include "engine/scene/layout/check.h"
#include "game/common/text/language.h"
#include "workshop/commands.h"

static int faults = 0;

static void checkSkeletons() {
    // The name is cut out by length: "skeleton/" has 9 characters and ".json" 5, so
    // "skeleton/wolf.json" with its 18 gives 4 characters from position 9, "wolf".
    for (std::string_view file : listAssets("skeleton"))
        if (file != "skeleton/figures.json" && file != "skeleton/heroes.json")
            makeFigure(file.substr(9, file.size() - 14), {});  // without folder and extension
}

// Draws everything that layouts, tables, skeletons and recipes name, at a tiny size, to find unknown shapes and
// colours.
static void checkPictures() {
    for (auto& recipe : hiddenRecipes()) warning("%s", recipe);
    std::vector<std::string> names = recipePatterns();
    // Patterns with a star or a bracket stand for many names and can't be drawn themselves.
    std::erase_if(names, [](auto& name) { return name.find_first_of("*(") != name.npos; });
    for (auto& picture : heldPictures()) names.push_back(picture.name);
    for (auto& name : names)
        if (auto recipe = findRecipe(name)) {
            Size size = sizeOf(*recipe);
            // Painting returns no result here; a higher count afterwards shows that this recipe
            // has warned, and its place is then printed below the warnings.
            const int before = faults;
            paintRecipe(*recipe, size, 16 / std::max(size.width, size.height));
            if (faults > before) std::cout << "    in " << recipe->where << ", for " << name << "\n";
        }
}

static void tellLanguages() {
    const auto english = languageTexts(ELanguageType::en)->entries();
    std::cout << "Translated:";
    for (auto& language : allLanguages()) {
        if (language.folder.empty() || language.folder == "english") continue;  // Malay uses the English texts
        std::vector<std::string_view> missing;
        for (auto& [key, text] : english)
            if (!languageTexts(language.type)->find(key)) missing.push_back(key);
        // The division rounds down, so 199 of 200 texts show as 99%, and 100% means that nothing
        // is missing.
        std::cout << format(" %s %d%%", language.key, 100 * (english.size() - missing.size()) / english.size());
        if (!missing.empty()) std::cout << format(" (first missing: %s)", missing.front());
    }
    std::cout << "\n";
}

int check() {
    v_PutoutLog = false;
    // Has to be set before the first check, or its warnings wouldn't be counted.
    g_onLog = [](std::string_view line) { faults += line.starts_with("warning:"); };
    for (auto& problem : checkLayouts()) warning("%s", problem);
    checkTexts();
    checkTables();
    checkSkeletons();
    checkPictures();
    checkStandIns();
    checkDeadEnds();
    checkUnopenedWindows();
    tellLanguages();
    std::cout << (faults ? format("Faults: %d", faults) : "No faults") << "\n";
    return faults ? 1 : 0;
}

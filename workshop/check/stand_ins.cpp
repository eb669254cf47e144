// Lists names used by tables, layouts or code that only a catch-all recipe or figure answers: that is how a die or a
// chest silently becomes a glow. They are work to do, not faults, except that every fighter must have a drawing of its
// own.
#include <iostream>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recipe.h"
#include "engine/scene/figure.h"
#include "game/common/tables/hero_tables.h"
#include "workshop/commands.h"

using Names = std::set<std::string>;

// Complete string literals that look like paths. Paths that the code puts together can't be known here.
static Names pathsInCode() {
    Names paths;
    for (auto& file : listFiles("game")) {
        for (const std::string& line : split(readFile("game/" + file).value_or(""), "\n")) {
            std::vector<std::string> pieces = split(line.substr(0, line.find("// ")), "\"");
            for (std::size_t i = 1; i < pieces.size() && !line.starts_with("#include"); i += 2) {
                const std::string& text = pieces[i];
                bool whole = !text.ends_with('/') && text.find_first_of("% ") == text.npos;
                if (whole && text.find('/') != text.npos) paths.insert(text);
            }
        }
    }
    return paths;
}

static bool isStandInPicture(const std::string& name) {
    auto recipe = findRecipe(name);
    return recipe && recipe->catchAll && recipe->file.empty();
}

// Prints one line per folder.
static void tell(std::string_view what, const Names& names) {
    std::map<std::string, std::string> folders;
    for (auto& name : names) {
        const std::size_t cut = name.rfind('/') + 1;
        folders[name.substr(0, cut)] += " " + name.substr(cut);
    }
    if (!folders.empty()) std::cout << "Only a catch-all " << what << " answers:\n";
    for (auto& [folder, files] : folders) std::cout << "    " << folder << files << "\n";
}

void checkStandIns() {
    Names pictures, figures;
    for (auto& picture : heldPictures())
        if (isStandInPicture(picture.name)) pictures.insert(picture.name);
    for (auto& path : pathsInCode()) {
        if (isStandInPicture(path)) pictures.insert(path);
        const bool isFile = !findAsset(path + ".json").empty() || !findAsset("layout/" + path + ".xml").empty();
        if (!isFile && !textureExists(path)) findFigure(path);
    }
    for (auto& name : catchAllFigures()) figures.insert(name);
    for (auto& avatar : qnHeroAvatarTable)
        if (figures.contains(avatar.bone)) warning("avatar %d has no drawing of its own", avatar.avatarId);
    tell("recipe", pictures);
    tell("figure", figures);
}

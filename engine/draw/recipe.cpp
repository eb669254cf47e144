#include "engine/draw/recipe.h"
#include "engine/base/files.h"
#include "engine/base/text.h"
#include "engine/draw/values.h"

namespace {

struct Book {
    std::unordered_map<std::string, Recipe> exact;
    std::vector<Recipe> patterns;
};

// `*` stands for anything but a slash, `(red|blue)` for one of these words; both are kept in `parts`.
bool matches(std::string_view pattern, std::string_view name, std::vector<std::string>& parts) {
    while (!pattern.empty() && pattern[0] != '*' && pattern[0] != '(') {
        if (name.empty() || name[0] != pattern[0]) return false;
        pattern.remove_prefix(1);
        name.remove_prefix(1);
    }
    if (pattern.empty()) return name.empty();
    std::size_t end = pattern[0] == '(' ? pattern.find(')') : 0;
    if (end == std::string_view::npos) return false;
    std::string_view words = pattern.substr(1, std::max<std::size_t>(end, 1) - 1), rest = pattern.substr(end + 1);
    auto tryPart = [&](std::size_t length) {
        parts.emplace_back(name.substr(0, length));
        if (matches(rest, name.substr(length), parts)) return true;
        parts.pop_back();
        return false;
    };
    if (end) {
        for (const std::string& word : split(words, "|"))
            if (name.starts_with(word) && tryPart(word.size())) return true;
        return false;
    }
    std::size_t longest = std::min(name.find('/'), name.size());
    for (std::size_t length = longest + 1; length-- > 0;)
        if (tryPart(length)) return true;
    return false;
}

std::string fillIn(const std::string& text, const std::vector<std::string>& parts) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::size_t n = text[i] == '$' && i + 1 < text.size() ? std::size_t(text[i + 1] - '1') : parts.size();
        if (n < parts.size()) {
            result += parts[n];
            ++i;
        } else {
            result += text[i];
        }
    }
    return result;
}

const Book& book() {
    static const Book all = [] {
        Book made;
        for (const std::string& name : listAssets("picture")) {
            if (!name.ends_with(".txt")) continue;
            for (Recipe& recipe : readRecipes(readFile(findAsset(name)).value_or(""), name))
                if (recipe.pattern.find_first_of("*(") == std::string::npos) {
                    made.exact.emplace(recipe.pattern, recipe);
                } else {
                    made.patterns.push_back(recipe);
                }
        }
        return made;
    }();
    return all;
}

}

std::string_view Layer::operator[](std::string_view key) const {
    auto at = std::ranges::find(values, key, &std::pair<std::string, std::string>::first);
    return at == values.end() ? std::string_view() : at->second;
}

std::vector<Recipe> readRecipes(std::string_view text, const std::string& file) {
    std::vector<Recipe> list;
    std::size_t group = 0, number = 0;  // the recipes that the current lines belong to: from `group` on
    bool inLayers = true;
    for (const std::string& line : split(text, "\n")) {
        ++number;
        std::vector<std::string> words = splitQuoted(line);
        if (words.empty()) continue;
        if (line.starts_with(' ')) {
            Layer made{words[0], {}};
            for (std::size_t i = 1; i < words.size(); ++i) {
                std::size_t equals = words[i].find('=');
                made.values.emplace_back(words[i].substr(0, equals),
                                         equals == std::string::npos ? "yes" : words[i].substr(equals + 1));
            }
            for (std::size_t i = group; i < list.size(); ++i) list[i].layers.push_back(made);
            inLayers = true;
            continue;
        }
        if (inLayers) group = list.size();
        inLayers = false;
        Recipe recipe{.where = file + ":" + std::to_string(number)};
        std::vector<std::string> names;
        for (std::size_t i = 0; i < words.size(); ++i) {
            std::string_view word = words[i];
            std::size_t x = word.find('x');
            if (word == "=" && i + 1 < words.size()) {
                recipe.sameAs = words[++i];
            } else if (x && x != word.npos && word.find_first_not_of("0123456789$x") == word.npos) {
                recipe.size = word;
            } else if (word.starts_with("stretch=")) {
                recipe.stretch = insetsOf(word.substr(8));
            } else if (word == "catchAll") {
                recipe.catchAll = true;
            } else if (word.starts_with("detail=")) {
                recipe.detail = numberOf(word.substr(7), 1);
            } else {
                names.emplace_back(word);
            }
        }
        if (!recipe.sameAs.empty()) inLayers = true;  // nothing more to say
        for (const std::string& name : names) {
            recipe.pattern = name;
            list.push_back(recipe);
        }
    }
    return list;
}

Size sizeOf(const Recipe& recipe) {
    std::vector<float> size = numbers(recipe.size, 'x');
    auto side = [](float length) { return std::clamp(length, 1.f, 4096.f); };
    return size.size() == 2 ? Size{side(size[0]), side(size[1])} : Size{64, 64};
}

std::optional<Recipe> findRecipe(std::string_view name, int detours) {
    if (detours > 8) return {};                                // a picture that serves for itself
    if (name.starts_with("ui/image/")) name.remove_prefix(3);  // some tables write the folder, some don't
    std::optional<Recipe> found;
    std::vector<std::string> parts;
    if (auto at = book().exact.find(std::string(name)); at != book().exact.end()) {
        found = at->second;
    } else {
        auto fits = [&](const Recipe& recipe) { return parts.clear(), matches(recipe.pattern, name, parts); };
        if (auto at = std::ranges::find_if(book().patterns, fits); at != book().patterns.end()) found = *at;
    }
    if (!found) return {};
    found->size = fillIn(found->size, parts);
    for (Layer& layer : found->layers)
        for (auto& [key, value] : layer.values) value = fillIn(value, parts);
    if (found->sameAs.empty()) return found;

    const std::string size = found->size;
    const bool catchAll = found->catchAll;
    found = findRecipe(fillIn(found->sameAs, parts), detours + 1);
    if (found && !size.empty()) found->size = size;
    if (found && catchAll) found->catchAll = true;
    return found;
}

std::vector<std::string> recipePatterns() {
    std::vector<std::string> list;
    for (auto& [name, recipe] : book().exact) list.push_back(name);
    for (const Recipe& recipe : book().patterns) list.push_back(recipe.pattern);
    std::ranges::sort(list);
    return list;
}

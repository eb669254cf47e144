/*
 * Reads the recipes from the picture assets on first use and finds them by name. Each text is
 * split into heads, which are parsed at once, and layer lines, which stay views into the text
 * until a recipe is asked for. A lookup tries exact names first, then the patterns in the order
 * they were read. What a pattern leaves open is filled into the size, the layer values and the
 * name of another picture to use.
 */
#include "engine/draw/recipe.h"
#include "engine/base/files.h"
#include "engine/base/text.h"
#include "engine/draw/values.h"

namespace {

// A recipe as written in its file. Its layers are only read when it is asked for: most never are.
struct Entry {
    Recipe head;
    std::string_view layerLines;
};

struct Book {
    // A list, since the views in the entries need each text to stay at its address while more are
    // added and when the finished book is moved.
    std::list<std::string> files;  // texts that the entries point into
    std::unordered_map<std::string, Entry> exact;
    std::deque<Entry> patterns;
    std::vector<std::string> hidden;  // recipes that are never drawn, and why
};

// `*` matches anything but a slash, `(red|blue)` one of these words; what they matched goes into `parts`.
bool matches(std::string_view pattern, std::string_view name, std::vector<std::string>& parts) {
    while (!pattern.empty() && pattern[0] != '*' && pattern[0] != '(') {
        if (name.empty() || name[0] != pattern[0]) return false;
        pattern.remove_prefix(1);
        name.remove_prefix(1);
    }
    if (pattern.empty()) return name.empty();
    // `end` is the place of the closing bracket, or 0 for `*`, which therefore has no words and a
    // rest that starts right after it. A bracket that is never closed matches nothing.
    std::size_t end = pattern[0] == '(' ? pattern.find(')') : 0;
    if (end == std::string_view::npos) return false;
    std::string_view words = pattern.substr(1, std::max<std::size_t>(end, 1) - 1), rest = pattern.substr(end + 1);
    // Takes this many characters as a part and matches the rest against the remaining pattern. A
    // failed try removes its part again, so `parts` only gains those of the try that worked.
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
    // Tries the longest part first and goes down to an empty one: `*_*` splits a_b_c into a_b and
    // c.
    for (std::size_t length = longest + 1; length-- > 0;)
        if (tryPart(length)) return true;
    return false;
}

std::string fillIn(const std::string& text, const std::vector<std::string>& parts) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // `$1` is the first part, and only one digit counts. With the parts 104 and 108, `$1x$2`
        // becomes 104x108, while `$3` stays as written, and so does `$0`, whose index wraps around
        // to a huge number.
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

std::string_view takeLine(std::string_view& text) {
    std::string_view line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    return line;
}

// Needs at least one word, the shape. A word without `=` is a switch and gets the value yes; only
// the first `=` splits, so a value may contain more of them.
Layer readLayer(const std::vector<std::string>& words) {
    Layer layer{words[0], {}};
    for (std::size_t i = 1; i < words.size(); ++i) {
        std::size_t equals = words[i].find('=');
        layer.values.emplace_back(words[i].substr(0, equals),
                                  equals == std::string::npos ? "yes" : words[i].substr(equals + 1));
    }
    return layer;
}

Recipe whole(const Entry& entry) {
    Recipe recipe = entry.head;
    for (std::string_view rest = entry.layerLines; !rest.empty();)
        if (auto words = splitQuoted(takeLine(rest)); !words.empty()) recipe.layers.push_back(readLayer(words));
    return recipe;
}

// One recipe for each name in the line.
std::vector<Recipe> readHeads(const std::vector<std::string>& words, std::string where) {
    Recipe recipe{.where = std::move(where)};
    std::vector<std::string_view> names;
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
            names.push_back(word);
        }
    }
    std::vector<Recipe> heads(names.size(), recipe);
    for (std::size_t i = 0; i < names.size(); ++i) heads[i].pattern = names[i];
    return heads;
}

bool isBlankOrNote(std::string_view line) {
    line.remove_prefix(std::min(line.find_first_not_of(" \t\r"), line.size()));
    return line.empty() || line == "#" || line.starts_with("# ");
}

// Consecutive heads share the indented lines below them.
std::deque<Entry> readEntries(std::string_view text, const std::string& file) {
    std::deque<Entry> entries;
    std::size_t group = 0;  // first of the entries that the current lines belong to
    // Set once the group has its layers, or needs none, so that the next head starts a new group
    // instead of joining it.
    bool groupIsWhole = true;
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = takeLine(text);
        if (isBlankOrNote(line)) continue;
        if (line.starts_with(' ')) {
            for (std::size_t i = group; i < entries.size(); ++i) {
                std::string_view& lines = entries[i].layerLines;
                // Stretches one view from the first layer line to this one instead of collecting
                // lines, which works because they all lie in the same text.
                lines = {lines.empty() ? line.begin() : lines.begin(), line.end()};
            }
            groupIsWhole = true;
            continue;
        }
        if (std::exchange(groupIsWhole, false)) group = entries.size();
        for (Recipe& head : readHeads(splitQuoted(line), file + ":" + std::to_string(number))) {
            groupIsWhole = !head.sameAs.empty();  // needs no layers
            entries.push_back({std::move(head), {}});
        }
    }
    return entries;
}

bool isPattern(std::string_view name) { return name.find_first_of("*(") != name.npos; }

void add(Book& book, Entry entry) {
    const Recipe& head = entry.head;
    if (isPattern(head.pattern)) return book.patterns.push_back(std::move(entry));
    auto [first, isNew] = book.exact.emplace(head.pattern, entry);
    if (!isNew) book.hidden.push_back(head.where + ": " + head.pattern + " is drawn in " + first->second.head.where);
}

const Book& book() {
    static const Book all = [] {
        Book made;
        for (const std::string& name : listAssets("picture")) {
            if (!name.ends_with(".txt")) continue;
            const std::string& text = made.files.emplace_back(readAsset(name).value_or(""));
            for (Entry& entry : readEntries(text, name)) add(made, std::move(entry));
        }
        return made;
    }();
    return all;
}

// The names that a pattern stands for, with its `*` left in them.
std::vector<std::string> spelledOut(const std::string& pattern) {
    // Replaces the first bracket by each of its words and calls itself for the brackets that
    // follow: `a(x|y)(1|2)` gives ax1, ax2, ay1 and ay2. Without a bracket the name stands for
    // itself.
    const std::size_t open = pattern.find('('), close = pattern.find(')', open);
    if (close == pattern.npos) return {pattern};
    std::vector<std::string> all;
    for (const std::string& word : split(pattern.substr(open + 1, close - open - 1), "|"))
        for (const std::string& name : spelledOut(pattern.substr(0, open) + word + pattern.substr(close + 1)))
            all.push_back(name);
    return all;
}

}

std::string_view Layer::operator[](std::string_view key) const {
    auto at = std::ranges::find(values, key, &std::pair<std::string, std::string>::first);
    return at == values.end() ? std::string_view() : at->second;
}

std::string fileOf(std::string_view picture) {
    for (auto ending : {"", ".png", ".jpg"})
        if (std::string file = findAsset(std::string(picture) + ending); !file.empty()) return file;
    return "";
}

std::vector<Recipe> readRecipes(std::string_view text, const std::string& file) {
    std::vector<Recipe> list;
    for (const Entry& entry : readEntries(text, file)) list.push_back(whole(entry));
    return list;
}

// Anything but two numbers gives 64 by 64. Sides are held between 1 and 4096, so 0x5000 becomes 1
// by 4096.
Size sizeOf(const Recipe& recipe) {
    std::vector<float> size = numbers(recipe.size, 'x');
    auto side = [](float length) { return std::clamp(length, 1.f, 4096.f); };
    return size.size() == 2 ? Size{side(size[0]), side(size[1])} : Size{64, 64};
}

std::optional<Recipe> findRecipe(std::string_view name, int detours) {
    if (detours > 8) return {};  // a picture that refers to itself
    // Looked up before the folder is taken off, since files go by the full name.
    const std::string file = fileOf(name);
    if (name.starts_with("ui/image/")) name.remove_prefix(3);  // some tables include the folder, some don't
    std::optional<Recipe> found;
    std::vector<std::string> parts;
    // An exact hit leaves `parts` empty, so a `$1` in its recipe stays as written.
    if (auto at = book().exact.find(std::string(name)); at != book().exact.end()) {
        found = whole(at->second);
    } else {
        auto fits = [&](const Entry& entry) {
            parts.clear();
            return matches(entry.head.pattern, name, parts);
        };
        if (auto at = std::ranges::find_if(book().patterns, fits); at != book().patterns.end()) found = whole(*at);
    }
    if (!found) return {};
    found->size = fillIn(found->size, parts);
    for (Layer& layer : found->layers)
        for (auto& [key, value] : layer.values) value = fillIn(value, parts);
    found->file = file;
    if (found->sameAs.empty()) return found;

    // Saved before `found` is replaced by the recipe of the other picture, whose stretch, detail
    // and layers then hold. If the other name has no recipe, the result is empty, even if there is
    // a file.
    const std::string size = found->size;
    const bool catchAll = found->catchAll;
    found = findRecipe(fillIn(found->sameAs, parts), detours + 1);
    if (!found) return {};
    // With a size of its own and no file, the other picture's art is dropped and its layers are
    // used at the new size. With neither of these, nor catchAll, that art stays.
    if (!file.empty() || !size.empty() || catchAll) found->file = file;  // else art for the other name fits
    if (!size.empty()) found->size = size;
    found->catchAll |= catchAll;
    return found;
}

std::vector<std::string> recipePatterns() {
    std::vector<std::string> list;
    for (auto& [name, entry] : book().exact) list.push_back(name);
    for (const Entry& entry : book().patterns) list.push_back(entry.head.pattern);
    std::ranges::sort(list);
    return list;
}

std::vector<std::string> hiddenRecipes() {
    std::vector<std::string> hidden = book().hidden;
    for (auto& entry : book().patterns)
        for (const std::string& name : spelledOut(entry.head.pattern)) {
            auto first = std::ranges::find_if(book().patterns, [&](const Entry& other) {
                std::vector<std::string> parts;
                return matches(other.head.pattern, name, parts);
            });
            if (&*first != &entry)
                hidden.push_back(entry.head.where + ": " + name + " is drawn in " + first->head.where);
        }
    return hidden;
}

#include "engine/scene/figure.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/record.h"

namespace {

struct FigureRow {
    std::vector<std::string> names;
    std::string skeleton;
    float scale = 1;
    std::vector<Look> looks;  // a name always gets the same one of them
    FIELDS(FigureRow, names, skeleton, scale, looks)
};
struct FitRow {
    std::vector<std::string> pictures;
    float turn = 0, x = 0, y = 0, scale = 1;
    bool mirrored = false;
    FIELDS(FitRow, pictures, turn, x, y, scale, mirrored)
};
struct FigureTable {
    std::vector<FitRow> fits;
    std::vector<FigureRow> figures;
    FIELDS(FigureTable, fits, figures)
};

std::map<std::string, SkeletonDataRef> skeletons;
std::map<std::string, FigureRef, std::less<>> figures;

std::optional<std::string> readAsset(const std::string& name) { return readFile(findAsset(name)); }

SkeletonDataRef loadSkeleton(const std::string& file) {
    SkeletonDataRef& data = skeletons[file];
    if (!data) data = readSkeleton(readAsset(file).value_or(""), file);
    if (!data) data = std::make_shared<SkeletonData>();
    return data;
}

const FigureTable& table() {
    static const FigureTable table = [] {
        FigureTable table;
        const char* file = "skeleton/figures.json";
        readJson(table, readAsset(file).value_or(""), {.file = file, .knownOnly = true});
        return table;
    }();
    return table;
}

Transform fitOf(std::string_view picture) {
    for (auto& row : table().fits)
        if (std::ranges::count(row.pictures, picture)) {
            Transform t = turned(row.turn);
            return {t.a * row.scale * (row.mirrored ? -1 : 1), t.b * row.scale * (row.mirrored ? -1 : 1),
                    t.c * row.scale, t.d * row.scale, row.x, row.y};
        }
    return {};
}

// Puts the look's words in for "$head". Empty when one of them is missing: there is nothing to wear.
std::string worn(std::string_view text, const Look& look, const Look& usual) {
    std::string out;
    while (!text.empty()) {
        auto dollar = text.find('$');
        out += text.substr(0, dollar);
        if (dollar == text.npos) break;
        text.remove_prefix(dollar + 1);
        std::size_t length = 0;
        while (length < text.size() && std::isalpha(std::uint8_t(text[length]))) ++length;
        std::string word(text.substr(0, length)), value;
        if (auto own = look.find(word); own != look.end()) value = own->second;
        else if (auto other = usual.find(word); other != usual.end()) value = worn(other->second, look, usual);
        if (value.empty()) return {};
        out += value;
        text.remove_prefix(length);
    }
    return out;
}

FigureRef dress(std::string_view name, const SkeletonDataRef& data, const Look& look, float scale) {
    auto figure = std::make_shared<Figure>(Figure{std::string(name), data, {}, {}, scale});
    for (auto& picture : figure->data->pictures) {
        std::string name = worn(picture, look, figure->data->look);
        if (name.empty()) figure->pictures.push_back({});
        else figure->pictures.push_back({findTexture(name), fitOf(name)});
    }
    for (auto& slot : figure->data->slots) figure->colors.push_back(readColor(worn(slot.color, look, figure->data->look)));
    return figure;
}

// The rows whose pattern fits add up until one names a skeleton: so one may give a kind of names its colours, and another
// the movement.
FigureRef fromRows(std::string_view name) {
    std::size_t number = 0;
    for (char c : name) number = number * 31 + std::uint8_t(c);
    Look look;
    for (auto& row : table().figures) {
        if (std::ranges::none_of(row.names, [name](auto& pattern) { return matches(pattern, name); })) continue;
        if (!row.looks.empty()) look.merge(Look(row.looks[number / 7 % row.looks.size()]));
        if (!row.skeleton.empty()) return makeFigure(row.skeleton, look, row.scale);
    }
    return nullptr;
}

}

FigureRef makeFigure(std::string_view skeleton, const Look& look, float scale) {
    return dress(skeleton, loadSkeleton(format("skeleton/%s.json", skeleton)), look, scale);
}

FigureRef findFigure(std::string_view name) {
    auto known = figures.find(name);
    if (known != figures.end()) return known->second;
    std::string file = std::string(name) + ".json";
    auto text = readAsset(file);
    auto own = text ? readSkeleton(*text, file) : nullptr;
    return figures[std::string(name)] = own ? dress(name, own, {}, 1) : fromRows(name);
}

void forgetFigures() {
    std::erase_if(figures, [](auto& entry) { return entry.second.use_count() <= 1; });
    std::erase_if(skeletons, [](auto& entry) { return entry.second.use_count() <= 1; });
}

#include "engine/scene/figure.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/record.h"

namespace {

struct FigureRow {
    std::vector<std::string> names;
    std::string skeleton;
    float scale = 0;
    std::string build;        // one of `builds`
    std::vector<Look> looks;  // a name always gets the same one
    bool catchAll = false;    // for anything that no earlier row matches
    FIELDS(FigureRow, names, skeleton, scale, build, looks, catchAll)
};
// Bone → how it rests: turn, x, y, added to the skeleton's own. Then factors, 1 if left out: its width, and how far
// animations turn it.
using Build = std::map<std::string, std::vector<float>>;
struct FigureTable {
    std::vector<FigureRow> figures;
    std::map<std::string, Build> builds;
    FIELDS(FigureTable, figures, builds)
};

std::map<std::string, SkeletonDataRef> skeletons;
std::map<std::string, FigureRef, std::less<>> figures;

SkeletonDataRef ownSkeleton(std::string_view name) {
    const std::string file = format("skeleton/%s.json", name);
    SkeletonDataRef& data = skeletons[file];
    if (!data) data = readSkeleton(readAsset(file).value_or(""), file);
    if (!data) data = std::make_shared<SkeletonData>();
    return data;
}

const FigureTable& table() {
    static const FigureTable table = [] {
        FigureTable table;
        for (std::string file : {"skeleton/heroes.json", "skeleton/figures.json"}) {
            FigureTable part;
            readJson(part, readAsset(file).value_or("{}"), {.file = file, .knownOnly = true});
            std::ranges::move(part.figures, std::back_inserter(table.figures));
            table.builds.merge(part.builds);
        }
        return table;
    }();
    return table;
}

// Replaces "$head" by the look's word for it. Empty when a word is missing: there is nothing to wear.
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
        else if (auto other = usual.find(word); other != usual.end()) {
            Look rest = usual;
            rest.erase(word);  // or it might refer to itself
            value = worn(other->second, look, rest);
        }
        if (value.empty()) return {};
        out += value;
        text.remove_prefix(length);
    }
    return out;
}

std::shared_ptr<Figure> dress(std::string_view name, const SkeletonDataRef& data, const Look& look, float scale) {
    auto figure = std::make_shared<Figure>(Figure{.name = std::string(name), .data = data, .scale = scale});
    for (auto& picture : data->pictures) {
        std::string file = worn(picture, look, data->look);
        figure->pictures.push_back(file.empty() ? nullptr : findTexture(file));
    }
    for (auto& [pattern, animation] : data->alike) figure->alike.push_back(worn(animation, look, data->look));
    for (auto& slot : data->slots) {
        std::string color = worn(slot.color, look, data->look);
        figure->colors.push_back(color.empty() ? White : paletteColor(color));
    }
    return figure;
}

// The same skeleton for a giant or a bent old man: its bones rest elsewhere, and all its animations start from there.
SkeletonDataRef builtSkeleton(const std::string& name, const std::string& build) {
    auto changes = table().builds.find(build);
    if (changes == table().builds.end()) return ownSkeleton(name);
    SkeletonDataRef& built = skeletons[name + " " + build];
    if (built) return built;
    auto data = std::make_shared<SkeletonData>(*ownSkeleton(name));
    std::vector<float> turns(data->bones.size(), 1);
    for (std::size_t i = 0; i < data->bones.size(); ++i) {
        auto change = changes->second.find(data->bones[i].name);
        if (change == changes->second.end() || change->second.size() < 3) continue;
        BonePose& rest = data->bones[i].rest;
        rest.rotation += change->second[0];
        rest.x += change->second[1];
        rest.y += change->second[2];
        if (change->second.size() > 3) rest.scaleX *= change->second[3];
        if (change->second.size() > 4) turns[i] = change->second[4];
    }
    // What this build does in its own way: "idle giant" plays whenever a giant is told to "idle".
    for (auto& animation : data->animations) {
        auto own = std::ranges::find(data->animations, animation.name + " " + build, &SkeletonData::Animation::name);
        if (own == data->animations.end()) continue;
        animation.duration = own->duration;
        animation.lines = own->lines;
        animation.events = own->events;
    }
    for (auto& animation : data->animations)
        for (auto& line : animation.lines) {
            if (line.channel != SkeletonData::Rotate || turns[line.target] == 1) continue;
            auto keys = *line.keys;
            for (auto& key : keys) key.value[0] *= turns[line.target];
            line.keys = std::make_shared<const std::vector<SkeletonData::Key>>(std::move(keys));
        }
    return built = data;
}

// Matching rows add up until one names a skeleton: so one row can give many names their colours, and another their
// movement.
FigureRef fromRows(std::string_view name) {
    std::size_t number = 0;
    for (char c : name) number = number * 31 + std::uint8_t(c);
    Look look;
    float scale = 0;
    for (auto& row : table().figures) {
        if (std::ranges::none_of(row.names, [name](auto& pattern) { return matches(pattern, name); })) continue;
        if (!row.looks.empty()) look.merge(Look(row.looks[number / 7 % row.looks.size()]));
        if (scale <= 0) scale = row.scale;
        if (row.skeleton.empty()) continue;
        auto figure = dress(row.skeleton, builtSkeleton(row.skeleton, row.build), look, scale > 0 ? scale : 1);
        figure->catchAll = row.catchAll;
        return figure;
    }
    return nullptr;
}

}

FigureRef makeFigure(std::string_view skeleton, const Look& look) {
    return dress(skeleton, ownSkeleton(skeleton), look, 1);
}

FigureRef findFigure(std::string_view name) {
    auto known = figures.find(name);
    if (known != figures.end()) return known->second;
    std::string file = std::string(name) + ".json";
    auto text = readAsset(file);
    auto own = text ? readSkeleton(*text, file) : nullptr;
    return figures[std::string(name)] = own ? FigureRef(dress(name, own, {}, 1)) : fromRows(name);
}

std::vector<std::string> catchAllFigures() {
    std::vector<std::string> names;
    for (auto& [name, figure] : figures)
        if (figure && figure->catchAll) names.push_back(name);
    return names;
}

void forgetFigures() {
    std::erase_if(figures, [](auto& entry) { return entry.second.use_count() <= 1; });
    // Fighters' bodies stay: they are few, slow to read, and soon needed again.
    auto isBody = [](const SkeletonData& data) {
        return std::ranges::count(data.animations, "die", &SkeletonData::Animation::name) > 0;
    };
    std::erase_if(skeletons, [&](auto& entry) { return entry.second.use_count() <= 1 && !isBody(*entry.second); });
}

const SkeletonData::Animation* Figure::find(std::string_view animation) const {
    if (auto own = data->find(animation)) return own;
    for (std::size_t i = 0; i < alike.size(); ++i)  // animations that the look chooses
        if (matches(data->alike[i].first, animation)) return data->find(alike[i]);
    return nullptr;
}

/*
 * Keeps the registry of section types and uses it to create, read and write a player's sections. A
 * type's place in the registry is also its slot in each PlayerData, so entries are only appended.
 */
#include "protocol/section.h"

#include "engine/base/log.h"
#include "engine/base/unknown_fields.h"

// Being local, the list is built on first use, so static initialisers in other source files can
// register sections in whatever order they run. A deque keeps its elements in place as it grows at
// the end, which matters because Section caches a pointer to its entry.
static std::deque<SectionType>& types() {
    static std::deque<SectionType> list;
    return list;
}

void addSection(std::string name, const Codec& codec, std::shared_ptr<void> (*make)()) {
    // The size is taken before the entry is added: the first section gets index 0, the second 1.
    types().emplace_back(SectionType{std::move(name), &codec, make, types().size()});
}

const SectionType& findSection(const char* name) {
    auto found = std::ranges::find(types(), name, &SectionType::name);
    if (found == types().end()) hasNoHome(name);
    return *found;
}

void PlayerData::clear() {
    sections_.clear();
    present_ = false;
}

void* PlayerData::make(const SectionType& type) {
    present_ = true;
    // Makes room for all registered types at once; slots stay null until their section is needed.
    if (sections_.size() <= type.index) sections_.resize(types().size());
    auto& place = sections_[type.index];
    if (!place) place = type.make();
    return place.get();
}

void PlayerData::read(const Json& data) {
    present_ = true;
    if (!data.isMap()) warning("the server sent no GameData, so the player has nothing");
    if (tellsUnknownFields)
        for (auto& name : data.keys())
            if (!std::ranges::count(types(), name, &SectionType::name)) warning("the player's data has no %s", name);
    for (const SectionType& type : types())
        if (const Json& value = data[type.name]; !value.isNull()) {
            // Dropping the old record first means that fields missing from the new data get their
            // defaults instead of keeping old values. Pointers from an earlier find() are invalid
            // afterwards. Sections that are absent or null in the data are left as they were.
            drop(type.index);
            ReadOptions options;
            if (!type.codec->record) options.file = type.name;  // warnings about a record name it already
            readValue(make(type), *type.codec, value, options);
        }
}

std::string PlayerData::write() const {
    std::string text = "{";
    for (const SectionType& type : types())
        if (const void* value = at(type.index))
            text +=
                (text.size() > 1 ? ",\"" : "\"") + type.name + "\":" + writeText(value, *type.codec, Defaults::Skip);
    return text + "}";
}

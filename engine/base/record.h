// Records: plain structs that list their fields once, so that they can be read from and written as JSON.
//
//     struct Award { int Type = 0, Id = 0, Count = 0;  FIELDS(Award, Type, Id, Count) };
//     struct HeroInfo : BaseInfo { std::optional<Award> Gift;  FIELDS_OF(BaseInfo, HeroInfo, Gift) };
//
//     auto award = fromJson<Award>(R"({"Type": 1, "Count": "20"})");
//     std::string text = toJson(award);
//
// Fields may be numbers, bools, enums, texts, GivenIds, records, Json, and std::vector, std::array, std::optional,
// std::map and Ref of these. Reading is lenient: absent and null fields keep their values, and so do fields of the
// wrong kind, with a warning; a number can be read as a text, and a text that is a number as that number. Vectors and
// maps of Refs hold no empty ones. A field named like a C++ keyword ends with an underscore (`default_`).
//
// A record that is sent as a list of its fields ([1, 20, 5]) declares `static constexpr bool fromList = true;`.
#pragma once
#include "engine/base/json.h"
#include "engine/base/text.h"

#define FIELDS(Type, ...)                                   \
    template <class Lister>                                 \
    void listFields(Lister& to) const {                     \
        to(#Type, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }
#define FIELDS_OF(Base, Type, ...)                          \
    template <class Lister>                                 \
    void listFields(Lister& to) const {                     \
        Base::listFields(to);                               \
        to(#Type, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }

// A record shared by lists and windows. An update replaces it with a new record and never writes into the old one.
template <class T>
using Ref = std::shared_ptr<T>;
template <class T>
Ref<T> makeRef(T value) {
    return std::make_shared<T>(std::move(value));
}

// An id that the server made up, as a number or as a text: it goes back in the same form. `==` compares only the texts.
struct GivenId : std::string {
    bool isNumber = false;
    bool isSame(const GivenId& other) const { return *this == other && isNumber == other.isNumber; }

    GivenId() = default;
    GivenId(const char* text) : std::string(text) {}
    GivenId(std::integral auto number) : std::string(std::to_string(number)), isNumber(true) {}
    explicit GivenId(std::string text, bool isNumber = false) : std::string(std::move(text)), isNumber(isNumber) {}
};

struct ReadOptions {
    std::string_view file{};  // named in warnings
    bool knownOnly = false;   // warns of members that the record lacks, to find misspelt names in our own files
    bool whole = false;       // tells those who write a server which fields are missing
};
enum class Defaults { Write, Skip };

template <class T>
bool readJson(T& to, std::string_view text, ReadOptions options = {});  // false: not JSON, or the wrong kind
template <class T, std::same_as<Json> J>
bool readJson(T& to, const J& value, ReadOptions options = {});
template <class T>
T fromJson(std::string_view text);
template <class T>
std::string toJson(const T& value, Defaults defaults = Defaults::Write);

// The machinery: one description per type, made when a record is first read or written.

struct RecordType;
struct Codec {
    enum Kind : std::uint8_t { Bool, Signed, Unsigned, Real, Text, Id, Free, Record, List, Optional, Map };
    struct Items {
        void* first;
        std::size_t count;
    };
    using Visit = void(void* context, std::string_view key, const void* value);

    Kind kind;
    std::uint32_t size;           // of one value, in bytes
    const Codec* item = nullptr;  // what a list, an optional or a map holds
    const RecordType& (*record)() = nullptr;
    Items (*items)(const void*) = nullptr;                       // lists and optionals
    Items (*renew)(void*, std::size_t count) = nullptr;          // makes `count` new items; arrays keep their size
    void* (*insert)(void* map, std::string_view key) = nullptr;  // null: not a valid key for this map
    void (*clear)(void* map) = nullptr;
    void (*each)(const void* map, void* context, Visit*) = nullptr;
    bool fixed = false;  // an array: keeps the positions of its items
};

struct RecordType {
    struct Member {
        std::size_t offset;
        const Codec* codec;
    };
    struct Field : Member {
        std::string name, defaultText;
    };
    std::string name;
    std::vector<Field> fields;
    bool fromList = false;
    const void* sample = nullptr;  // a default record, while this description is being made

    template <class... T>
    void operator()(const char* type, const char* names, const T&... members);
    void add(const char* type, const char* names, const Member* members, std::size_t count);
};

template <class T>
const RecordType& recordType() {
    static const RecordType type = [] {
        const T sample{};
        RecordType made;
        made.sample = &sample;
        made.fromList = requires { T::fromList; };
        sample.listFields(made);
        return made;
    }();
    return type;
}

template <class T>
constexpr Codec makeCodec() {
    if constexpr (std::is_same_v<T, bool>) return {Codec::Bool, sizeof(T)};
    else if constexpr (std::is_floating_point_v<T>) return {Codec::Real, sizeof(T)};
    else if constexpr (std::is_enum_v<T>) return makeCodec<std::underlying_type_t<T>>();
    else if constexpr (std::is_integral_v<T>) return {std::is_signed_v<T> ? Codec::Signed : Codec::Unsigned, sizeof(T)};
    else if constexpr (std::is_same_v<T, std::string>) return {Codec::Text, sizeof(T)};
    else if constexpr (std::is_same_v<T, GivenId>) return {Codec::Id, sizeof(T)};
    else if constexpr (std::is_same_v<T, Json>) return {Codec::Free, sizeof(T)};
    else return {.kind = Codec::Record, .size = sizeof(T), .record = recordType<T>};
}
template <class T>
inline constexpr Codec codec = makeCodec<T>();

template <class T>
inline constexpr Codec codec<std::vector<T>> = {
    .kind = Codec::List,
    .size = sizeof(std::vector<T>),
    .item = &codec<T>,
    .items = [](const void* list) -> Codec::Items {
        auto& items = *static_cast<const std::vector<T>*>(list);
        return {const_cast<T*>(items.data()), items.size()};
    },
    .renew = [](void* list, std::size_t count) -> Codec::Items {
        auto& items = *static_cast<std::vector<T>*>(list);
        items = std::vector<T>(count);
        return {items.data(), count};
    },
};

template <class T, std::size_t N>
inline constexpr Codec codec<std::array<T, N>> = {
    .kind = Codec::List,
    .size = sizeof(std::array<T, N>),
    .item = &codec<T>,
    .items = [](const void* list) { return Codec::Items{const_cast<void*>(list), N}; },
    .renew = [](void* list, std::size_t) { return Codec::Items{list, N}; },
    .fixed = true,
};

template <class T>
inline constexpr Codec codec<std::optional<T>> = {
    .kind = Codec::Optional,
    .size = sizeof(std::optional<T>),
    .item = &codec<T>,
    .items = [](const void* value) -> Codec::Items {
        auto& item = *static_cast<const std::optional<T>*>(value);
        return {item ? const_cast<T*>(&*item) : nullptr, item.has_value()};
    },
    .renew = [](void* value, std::size_t count) -> Codec::Items {
        auto& item = *static_cast<std::optional<T>*>(value);
        if (count) return {&item.emplace(), 1};
        item.reset();
        return {};
    },
};

template <class T>
inline constexpr Codec codec<Ref<T>> = {
    .kind = Codec::Optional,
    .size = sizeof(Ref<T>),
    .item = &codec<T>,
    .items = [](const void* value) -> Codec::Items {
        auto& item = *static_cast<const Ref<T>*>(value);
        return {const_cast<std::remove_const_t<T>*>(item.get()), item != nullptr};
    },
    .renew = [](void* value, std::size_t count) -> Codec::Items {
        auto item = count ? std::make_shared<T>() : nullptr;
        *static_cast<Ref<T>*>(value) = item;
        return {item.get(), count};
    },
};

template <class K, class T>
inline constexpr Codec codec<std::map<K, T>> = {
    .kind = Codec::Map,
    .size = sizeof(std::map<K, T>),
    .item = &codec<T>,
    .insert = [](void* map, std::string_view text) -> void* {
        K key{};
        if constexpr (std::is_same_v<K, std::string>) key = text;
        else if (std::int64_t number; readNumber(text, number) && number == std::int64_t(K(number))) key = K(number);
        else return nullptr;
        return &(*static_cast<std::map<K, T>*>(map))[key];
    },
    .clear = [](void* map) { static_cast<std::map<K, T>*>(map)->clear(); },
    .each =
        [](const void* map, void* context, Codec::Visit* visit) {
            for (auto& [key, value] : *static_cast<const std::map<K, T>*>(map)) {
                if constexpr (std::is_same_v<K, std::string>) visit(context, key, &value);
                else visit(context, std::to_string(std::int64_t(key)), &value);
            }
        },
};

template <class... T>
void RecordType::operator()(const char* type, const char* names, const T&... members) {
    auto base = static_cast<const char*>(sample);
    const Member list[] = {{std::size_t(reinterpret_cast<const char*>(&members) - base), &codec<T>}..., {}};
    add(type, names, list, sizeof...(T));
}

bool readText(void* to, const Codec&, std::string_view text, const ReadOptions&);
bool readValue(void* to, const Codec&, const Json& value, const ReadOptions&);
std::string writeText(const void* from, const Codec&, Defaults);

template <class T>
bool readJson(T& to, std::string_view text, ReadOptions options) {
    return readText(&to, codec<T>, text, options);
}
template <class T, std::same_as<Json> J>
bool readJson(T& to, const J& value, ReadOptions options) {
    return readValue(&to, codec<T>, value, options);
}
template <class T>
T fromJson(std::string_view text) {
    T made{};
    readJson(made, text);
    return made;
}
template <class T>
std::string toJson(const T& value, Defaults defaults) {
    return writeText(&value, codec<T>, defaults);
}

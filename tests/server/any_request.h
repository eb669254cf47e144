// Requests that no client would make, generated from the descriptions of their records, for tests that cover all rules.
#pragma once
#include "engine/base/record.h"

// `leaf` returns the JSON for each number, text or truth value, given its field; an empty text omits it. Lists get two
// items, or as many as asked for.
using AnyLeaf = std::function<std::string(const std::string& field)>;
inline std::string anyValue(const Codec& codec, const AnyLeaf& leaf, int items = 2, const std::string& field = "",
                            int depth = 0) {
    constexpr int Deepest = 5;
    if (depth > Deepest) return "";
    std::string parts;
    auto add = [&](const std::string& name, const Codec& part, const std::string& of) {
        if (std::string value = anyValue(part, leaf, items, of, depth + 1); !value.empty())
            parts += (parts.empty() ? "" : ",") + name + value;
    };
    switch (codec.kind) {
        case Codec::Record:
            for (auto& one : codec.record().fields) add("\"" + one.name + "\":", *one.codec, one.name);
            return "{" + parts + "}";
        case Codec::List:
            if (codec.fixed && field.ends_with("List")) {  // pairs: a thing, and how many of it
                add("", *codec.item, field.substr(0, field.rfind("List")) + "Id");
                add("", *codec.item, "Count");
            } else {
                for (int i = 0; i < items; ++i) add("", *codec.item, field);
            }
            return "[" + parts + "]";
        case Codec::Map: add("\"1\":", *codec.item, field); return "{" + parts + "}";
        case Codec::Optional: return anyValue(*codec.item, leaf, items, field, depth + 1);
        default: return leaf(field);
    }
}

inline std::string anyRequest(const RecordType& (*type)(), const AnyLeaf& leaf, int items = 2) {
    return anyValue({.kind = Codec::Record, .record = type}, leaf, items);
}

// Values that get past the first checks of many rules: small numbers, a hero, a piece, an item, goods.
inline const std::vector<std::string> LikelyValues{"1",   "1",    "1",    "2",     "4",     "10",
                                                   "101", "1001", "1003", "20001", "210005"};

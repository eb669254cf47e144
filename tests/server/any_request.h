// Requests that no client would make, written from their records' descriptions: for tests that walk all rules.
#pragma once
#include "engine/base/record.h"

// Each number, text or truth in it is the JSON that `leaf` gives; an empty text leaves it out. A list has two items.
inline std::string anyValue(const Codec& codec, const std::function<std::string()>& leaf, int depth = 0) {
    constexpr int Deepest = 5;
    if (depth > Deepest) return "";
    std::string parts;
    auto add = [&](const std::string& name, const Codec& part) {
        if (std::string value = anyValue(part, leaf, depth + 1); !value.empty())
            parts += (parts.empty() ? "" : ",") + name + value;
    };
    switch (codec.kind) {
        case Codec::Record:
            for (auto& field : codec.record().fields) add("\"" + field.name + "\":", *field.codec);
            return "{" + parts + "}";
        case Codec::List:
            for (int i = 0; i < 2; ++i) add("", *codec.item);
            return "[" + parts + "]";
        case Codec::Map: add("\"1\":", *codec.item); return "{" + parts + "}";
        case Codec::Optional: return anyValue(*codec.item, leaf, depth + 1);
        default: return leaf();
    }
}

inline std::string anyRequest(const RecordType& (*type)(), const std::function<std::string()>& leaf) {
    return anyValue({.kind = Codec::Record, .record = type}, leaf);
}

// With these, many rules get past their first checks: small numbers, a hero, a piece, an item, goods.
inline const std::vector<std::string> LikelyValues{"1",   "1",    "1",    "2",     "4",     "10",
                                                   "101", "1001", "1003", "20001", "210005"};

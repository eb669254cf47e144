// The records that a player has seen, in their own data and in answers, as a source of likely values for a request:
//
//     seen.learn("GemList", data["GemList"]);
//     Json request = fromJson<Json>(seen.request(rule.request));
//
// Ids come from records whose name shares a word with the request or with the field: `GS_Gem_Cast` and `GemTid` from the
// GemList. Most fields of a request are taken from the same record, since they often have to match.
#pragma once
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "tests/server/any_request.h"

class SeenRecords {
public:
    void learn(const std::string& source, const Json& value) {
        Fields fields;
        add(source, "", value, fields);
        keep(source, std::move(fields));
    }

    std::string request(const RecordType& (*type)()) const {
        const Fields* subject = anyRecord(type().name);
        return anyRequest(
            type,
            [&](const std::string& field) {
                const int way = random(0, 4);
                std::string value;
                if (way < 2) value = valueIn(subject, field);
                else if (way == 2) value = valueIn(anyRecord(field), field);
                else if (auto known = values_.find(field); way == 3 && known != values_.end())
                    value = *std::next(known->second.begin(), random(0, int(known->second.size()) - 1));
                return !value.empty() ? value : random(0, 2) ? anyOf(LikelyValues) : "0";
            },
            random(0, 2));
    }

    // Those that say what it is about: Gem and Cast for GS_Gem_Cast_Req
    static std::vector<std::string> wordsOf(const std::string& name) {
        static const std::set<std::string> Common{"G", "S", "Req", "Ack", "List", "Info", "Data", "Id", "Tid", "Base"};
        std::vector<std::string> words;
        for (std::size_t from = 0, to; from < name.size(); from = to) {
            for (to = from + 1; to < name.size() && std::islower(name[to]);) ++to;
            std::string word = name.substr(from, to - from);
            word[0] = char(std::toupper(word[0]));
            if (std::isalpha(word[0]) && !Common.contains(word)) words.push_back(word);
        }
        return words;
    }

private:
    using Fields = std::map<std::string, std::string>;  // with those of the records inside

    static bool isId(const std::string& field) { return field.ends_with("Id") || field.ends_with("id"); }

    // Items of a list inherit the fields of the record around them.
    void add(const std::string& source, const std::string& field, const Json& value, Fields& fields) {
        if (value.isMap()) {
            for (bool lists : {false, true})
                for (auto& key : value.keys())
                    if (value[key].isList() == lists) add(source, key, value[key], fields);
        } else if (value.isList()) {
            int place = 0;
            for (auto& item : value) {
                Fields own;
                add(source + "_" + field, field, item, own);
                own.insert(fields.begin(), fields.end());
                own.emplace("Index", std::to_string(++place));
                keep(source + "_" + field, std::move(own));
            }
        } else if (!value.isText() || !isId(field) || std::isdigit(value.text()[0])) {
            fields.emplace(field, toJson(value));
        }
    }
    void keep(std::string source, Fields fields) {
        if (fields.empty()) return;
        if (auto event = fields.find("UUID"); event != fields.end()) source += event->second;  // such as "loginSum_12"
        for (auto& [field, value] : fields) values_[field].insert(value);
        auto [place, isNew] = records_.try_emplace(source);
        place->second.push_back(std::move(fields));
        if (!isNew) return;
        for (auto& word : wordsOf(source)) sources_[word].insert(place->first);
    }

    // Mostly from a source that shares several words with the name.
    const Fields* anyRecord(const std::string& name) const {
        std::map<std::string_view, int> shared;
        for (auto& word : wordsOf(name))
            if (auto found = sources_.find(word); found != sources_.end())
                for (auto source : found->second) ++shared[source];
        if (shared.empty()) return nullptr;
        auto best = shared.begin();
        for (int tries = 0, most = random(1, 5); tries < most; ++tries) {
            auto other = std::next(shared.begin(), random(0, int(shared.size()) - 1));
            if (!tries || other->second > best->second) best = other;
        }
        return &anyOf(records_.find(best->first)->second);
    }
    static std::string valueIn(const Fields* record, const std::string& field) {
        if (!record) return "";
        if (auto same = record->find(field); same != record->end()) return same->second;
        static const std::map<std::string, std::string> OtherNames{{"PlayerId", "RoleId"}, {"HeroTid", "TemplateId"}};
        if (auto other = OtherNames.find(field); other != OtherNames.end())
            if (auto same = record->find(other->second); same != record->end()) return same->second;
        std::vector<std::string> ids;
        for (auto& [name, value] : *record)
            if (isId(field) && isId(name)) ids.push_back(value);
        return ids.empty() ? "" : anyOf(ids);
    }

    std::map<std::string, std::vector<Fields>, std::less<>> records_;  // by source
    std::map<std::string, std::set<std::string_view>> sources_;        // by the words in their names
    std::map<std::string, std::set<std::string>> values_;              // by field
};

// The records that a player has seen, in their own data, in answers and in the game's tables, as a source of likely
// values for a request:
//
//     seen.learn("GemList", data["GemList"]);
//     Json request = fromJson<Json>(seen.request(rule.request));
//
// Values come from records whose name shares a word with the request or with the field: `GS_Gem_Cast` and `GemTid` from
// the GemList. Most fields of a request are taken from the same record, since they often have to match.
#pragma once
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/table.h"
#include "tests/server/any_request.h"

class SeenRecords {
public:
    void learn(const std::string& source, const Json& value) { add(source, source, value, std::make_shared<Fields>()); }

    void learnTables() {
        constexpr std::size_t Most = 200;  // longer ones are about levels and battles
        for (const TableBase* table : TableBase::all())
            for (std::size_t i = 0; table->size() <= Most && i < table->size(); ++i) {
                auto row = static_cast<const char*>(table->rows().first) + i * table->rowCodec().size;
                auto fields = std::make_shared<Fields>();
                for (auto& field : table->rowCodec().record().fields)
                    if (field.codec->kind == Codec::Signed)
                        fields->own[capital(field.name)] = writeText(row + field.offset, *field.codec, Defaults::Write);
                keep(table->path.substr(table->path.rfind('_') + 1), std::move(fields));
            }
    }

    std::string request(const RecordType& (*type)()) const {
        const Fields* subject = anyRecord(type().name);
        const bool consistent = random(0, 1);  // otherwise a field may come from elsewhere
        return anyRequest(
            type,
            [&](const std::string& field) {
                enum { Subject, Subject2, NamedLikeField, Anywhere, Invented };
                const int way = consistent ? Subject : random(Subject, Invented);
                std::string value;
                if (way <= Subject2) {
                    value = fieldOf(subject, field);
                    if (value.empty() && random(0, 1)) value = fieldOf(anyRecord(type().name), field);
                    if (value.empty() && random(0, 1)) value = valueIn(anyRecord(field), field);
                    if (value.empty()) value = valueIn(subject, field);
                } else if (way == NamedLikeField) {
                    value = valueIn(anyRecord(field), field);
                } else if (auto known = values_.find(field); way == Anywhere && known != values_.end()) {
                    value = *std::next(known->second.begin(), random(0, int(known->second.size()) - 1));
                }
                return !value.empty() ? value : random(0, 2) ? anyOf(LikelyValues) : "0";
            },
            anyOf(std::vector{0, 1, 2, 4}));
    }

    // Those that say what it is about: Gem and Cast for GS_Gem_Cast_Req
    static std::vector<std::string> wordsOf(const std::string& name) {
        static const std::set<std::string> Common{"G",    "S",  "Req", "Ack",  "List", "Info",
                                                  "Data", "Id", "Tid", "Base", "Csv"};
        std::vector<std::string> words;
        for (std::size_t from = 0, to; from < name.size(); from = to) {
            for (to = from + 1; to < name.size() && std::islower(name[to]);) ++to;
            std::string word = capital(name.substr(from, to - from));
            if (std::isalpha(word[0]) && !Common.contains(word)) words.push_back(word);
        }
        return words;
    }

private:
    struct Fields {  // with their values as JSON
        std::map<std::string, std::string> own;
        std::shared_ptr<const Fields> around;  // those of the record that it lies in
    };
    using FieldsPtr = std::shared_ptr<Fields>;
    struct Source {
        std::vector<std::string> words;  // of its name
        std::vector<std::shared_ptr<const Fields>> records;
    };

    static std::string capital(std::string word) {
        word[0] = char(std::toupper(word[0]));
        return word;
    }
    // The rest is in the player's data anyway, or of use only in the battle.
    static bool isTold(const std::string& field) {
        return field != "DataChange" && field != "AwardList" && field != "Self" && field != "Enemy";
    }
    static bool isId(const std::string& field) { return field.ends_with("Id") || field.ends_with("id"); }

    void add(const std::string& source, const std::string& field, const Json& value, const FieldsPtr& fields) {
        if (value.isMap()) {
            for (bool lists : {false, true})
                for (auto& key : value.keys())
                    if (value[key].isList() == lists && isTold(key)) add(source, key, value[key], fields);
            if (source == field) keep(source, fields);
        } else if (value.isList()) {
            const std::string items = source == field ? source : source + "_" + field;
            const auto words = wordsOf(field);
            int place = 0;
            for (auto& item : value) {
                auto own = std::make_shared<Fields>(Fields{.around = fields});
                add(items, "", item, own);
                ++place;
                if (fieldOf(fields.get(), "Index").empty()) own->own.emplace("Index", std::to_string(place));
                if (auto id = own->own.find("TemplateId"); id != own->own.end() && !words.empty())
                    own->own.emplace(words.back() + "Tid", id->second);
                keep(items, own);
            }
        } else if (!value.isText() || !isId(field) || std::isdigit(value.text()[0])) {
            fields->own.emplace(field, toJson(value));
        }
    }
    void keep(std::string source, FieldsPtr fields) {
        if (fields->own.empty()) return;
        auto event = fields->own.find("UUID");
        if (event != fields->own.end()) source += event->second;  // such as "loginSum_12"
        for (auto& [field, value] : fields->own) values_[field].insert(value);
        auto [place, isNew] = records_.try_emplace(source);
        place->second.records.push_back(std::move(fields));
        if (!isNew) return;
        place->second.words = wordsOf(source);
        for (auto& word : place->second.words) sources_[word].push_back(&place->second);
    }

    // From a source that shares a word with the name, and rather from one that has few others.
    const Fields* anyRecord(const std::string& name) const {
        const auto words = wordsOf(name);
        std::vector<const std::vector<const Source*>*> found;
        for (auto& word : words)
            if (auto sources = sources_.find(word); sources != sources_.end()) found.push_back(&sources->second);
        if (found.empty()) return nullptr;
        const Source* best = nullptr;
        double most = 0;
        for (int tries = random(1, 4); tries > 0; --tries) {
            const Source* one = anyOf(*anyOf(found));
            auto shared =
                std::ranges::count_if(one->words, [&](auto& word) { return std::ranges::count(words, word); });
            if (double fits = double(shared) / double(one->words.size()); fits > most) {
                most = fits;
                best = one;
            }
        }
        return anyOf(best->records).get();
    }
    static std::string fieldOf(const Fields* record, const std::string& field) {
        for (; record; record = record->around.get()) {
            if (auto same = record->own.find(field); same != record->own.end()) return same->second;
            if (auto role = record->own.find("RoleId"); field == "PlayerId" && role != record->own.end())
                return role->second;
        }
        return "";
    }
    // An id may have another name there: `GemTid` is the `Id` of a gem.
    static std::string valueIn(const Fields* record, const std::string& field) {
        if (std::string same = fieldOf(record, field); !same.empty()) return same;
        std::vector<std::string> ids;
        if (isId(field) || field.ends_with("List") || (field.ends_with("Type") && field != "Type"))
            for (; record; record = record->around.get())
                for (auto& [name, value] : record->own)
                    if (isId(name) && value.size() < 10) ids.push_back(value);
        return ids.empty() ? "" : anyOf(ids);
    }

    std::map<std::string, Source> records_;                      // by name
    std::map<std::string, std::vector<const Source*>> sources_;  // by the words in their names
    std::map<std::string, std::set<std::string>> values_;        // by field
};

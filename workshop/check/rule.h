// What must hold in the data tables, for `run --check`. Texts, awards, pictures, sounds and animations are recognised
// by the types of their fields and checked automatically. Everything else takes a rule, in a file of rules/:
//
//     static Rule heroes(qnHeroTable, [](auto& hero, auto& row) {
//         row.has(qnHeroAvatarTable, hero.avatarId);
//         row.must(hero.rarity <= 4, "has an unknown rarity");
//     });
#pragma once
#include "game/common/tables/table.h"

bool thingExists(int type, int id);

// A table's row, or a settings record.
class RowCheck {
public:
    RowCheck(const TableBase& table, const void* row) : name_([&table, row] { return table.nameOf(row); }) {}
    explicit RowCheck(const SettingsBase& settings) : name_([&settings] { return settings.path; }) {}

    void must(bool holds, std::string_view problem) const;
    // An id of 0 means none.
    template <class Row, class... Id>
    void has(const Table<Row>& table, Id... ids) const {
        for (int id : {int(ids)...})
            must(!id || table.getRecord(id), format("names row %d, which %s lacks", id, table.base().path));
    }
    template <class Row, class Ids>
    void hasAll(const Table<Row>& table, const Ids& ids) const {
        for (auto id : ids) has(table, id);
    }

private:
    std::function<std::string()> name_;
};

class Rule {
public:
    template <class Row>
    using Holds = std::type_identity_t<void (*)(const Row&, const RowCheck&)>;

    template <class Row>
    Rule(const Table<Row>& table, Holds<Row> holds)
        : Rule([&table, holds] {
              for (auto& row : table) holds(row, RowCheck(table.base(), &row));
          }) {}
    template <class Record>
    Rule(const Settings<Record>& settings, Holds<Record> holds)
        : Rule([&settings, holds] { holds(*settings, RowCheck(settings.base())); }) {}
    explicit Rule(std::function<void()> check) : check(std::move(check)) { all().push_back(this); }

    const std::function<void()> check;
    static std::vector<const Rule*>& all();
};

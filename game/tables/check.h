// Checks of the data tables, for `run --check`. Texts, awards, pictures, sounds and animations are recognised by the
// types of the fields and looked up by themselves. What else must hold is a rule, which stands in a checks_....cpp
// file:
//
//     static Rule heroes{qnHeroTable, [](auto& hero, RowCheck& row) {
//         row.has(qnHeroAvatarTable, hero.avatarId);
//         row.must(hero.rarity <= 4, "has an unknown rarity");
//     }};
#pragma once
#include "game/tables/table.h"

void checkTables();  // one warning for each fault

class RowCheck {
public:
    RowCheck(const TableBase& table, const void* row) : table_(table), row_(row) {}

    void must(bool holds, std::string_view problem) const;
    // 0 stands for none.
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
    const TableBase& table_;
    const void* row_;
};

class RuleBase {
public:
    virtual void check() const = 0;
    static std::vector<const RuleBase*>& all();

protected:
    RuleBase() { all().push_back(this); }
};

template <class Row>
class Rule : public RuleBase {
public:
    using Check = std::type_identity_t<void (*)(const Row&, const RowCheck&)>;
    Rule(const Table<Row>& table, Check check) : table_(table), check_(check) {}
    void check() const override {
        for (auto& row : table_) check_(row, RowCheck(table_, &row));
    }

private:
    const Table<Row>& table_;
    Check check_;
};

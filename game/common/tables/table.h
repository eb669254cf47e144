// Data tables: one record per row, read from a file in config/. A table is its record and one line:
//
//     struct ShopRow {
//         int id = 0, price = -1;
//         TextKey name;
//         AwardList awardList;
//         FIELDS(ShopRow, id, price, name, awardList)
//         void ways() const { obtainable(EItemGetWayType::GetWay_Shop1, awardList); }
//     };
//     TABLE(ShopRow, qnShopTable, "config/shop/tz_shopCsv")
//
//     qnShopTable[3].price                          // a missing row reads as a default ShopRow: here -1
//     if (auto shop = qnShopTable.getRecord(3)) ... // or is null
//     for (auto& shop : qnShopTable) ...
//
// The first field is the key. A table with two keys ({.keys = 2}) is read as `table(type, level)`; a plain list has
// none ({.keys = 0}). Tables load on first use, so they may use each other in any order. A record may have these
// functions, which run on each row as it is read:
//
//     bool kept() const     // false drops the row, as its feature is switched off
//     void loaded()         // derives the members outside FIELDS
//     void ways() const     // lists what the player can get from it: see getway.h
//
// The files are comma-separated, for spreadsheets and editors alike, and read in one pass. The first line names the
// columns. Blanks separate the items of a list, and colons the parts of an item: "1:2:100 3:30311:5" are two awards. A
// column may state a value for its empty cells, with other columns in braces:
//
//     id,price,name=language.shop.name.{id},awardList
//     1,20,,1:2:100 3:30311:5
//
// Lines that begin with # are comments.
#pragma once
#include "engine/base/home.h"
#include "game/common/text/language.h"
#include "protocol/holdings.h"

// A text that the table names by its key. It is looked up on use, so it follows the player's language:
// `label.setText(row.name)`, and for a text with gaps `row.desc(12, "gold")`.
struct TextKey {
    std::string key;
    operator std::string() const { return key.empty() ? key : getConfigTable(key); }
    bool empty() const { return key.empty(); }
    template <class... T>
    std::string operator()(const T&... values) const {
        return sizeof...(T) ? format(std::string(*this), values...) : std::string(*this);
    }
};
template <>
inline constexpr Codec codec<TextKey> = codec<std::string>;

// The paths of pictures, sounds and animations have types of their own, so that `run --check` can look for the files.
struct PicturePath : std::string {
    using std::string::string;
};
struct SoundPath : std::string {
    using std::string::string;
};
struct SkeletonPath : std::string {
    using std::string::string;
};
template <>
inline constexpr Codec codec<PicturePath> = codec<std::string>;
template <>
inline constexpr Codec codec<SoundPath> = codec<std::string>;
template <>
inline constexpr Codec codec<SkeletonPath> = codec<std::string>;

struct TableOptions {
    int keys = 1;
    std::vector<int> fallback{};  // key of the row that replaces missing ones
    std::string missing{};        // warning for a missing row, followed by its key; empty: none
};

// The part of a table that doesn't depend on its record.
class TableBase {
public:
    const std::string path;

    void load() const;  // reads the file on the first call
    void read(std::string_view text);
    const Codec& rowCodec() const { return *rows_.item; }
    const void* store() const {  // the vector of rows
        load();
        return store_;
    }
    Codec::Items rows() const { return rows_.items(store()); }
    std::size_t size() const { return rows().count; }
    std::string nameOf(const void* row) const;     // for warnings: the file and the row's key
    bool intact() const { return sum() == sum_; }  // false if its numbers were changed while the game was running

    const void* find(std::initializer_list<int> key) const;
    const void* findOrFallback(std::initializer_list<int> key) const;

    static std::vector<TableBase*>& all();

protected:
    TableBase(std::string path, const Codec& rows, void* store, TableOptions options);
    ~TableBase();
    TableBase(const TableBase&) = delete;

    virtual void finish() = 0;

private:
    using Key = std::pair<std::int64_t, std::uint32_t>;  // with the row's number
    void readRows(std::string_view text);
    void buildIndex();
    std::uint64_t sum() const;

    const TableOptions options_;
    const Codec& rows_;
    void* const store_;
    std::vector<Key> index_;
    std::uint64_t sum_ = 0;
    enum { Unread, Reading, Ready } state_ = Unread;
};

template <class Row>
class TableData : public TableBase {
public:
    explicit TableData(std::string path, TableOptions options = {})
        : TableBase(std::move(path), codec<std::vector<Row>>, &rows_, std::move(options)) {}

private:
    void finish() override {
        if constexpr (requires(const Row& row) { row.kept(); })
            std::erase_if(rows_, [](const Row& row) { return !row.kept(); });
        for (auto& row : rows_) {
            if constexpr (requires { row.loaded(); }) row.loaded();
            if constexpr (requires { row.ways(); }) row.ways();
        }
    }

    std::vector<Row> rows_;
};

// The handle for a table. It costs nothing where it is only included; its data is created in one place.
template <class Row>
class Table {
public:
    explicit constexpr Table(const char* name) : name_(name) {}
    explicit Table(TableBase& data) : data_(&data) {}

    template <class... Key>
    const Row* getRecord(Key... key) const {
        return static_cast<const Row*>(base().find({int(key)...}));
    }
    template <class... Key>
    const Row& operator()(Key... key) const {
        static const Row none{};
        auto row = static_cast<const Row*>(base().findOrFallback({int(key)...}));
        return row ? *row : none;
    }
    const Row& operator[](int key) const { return (*this)(key); }

    const std::vector<Row>& records() const { return *static_cast<const std::vector<Row>*>(base().store()); }
    std::size_t size() const { return records().size(); }
    auto begin() const { return records().begin(); }
    auto end() const { return records().end(); }

    const TableBase& base() const {
        if (!data_) hasNoHome(name_);
        return *data_;
    }
    operator const TableBase&() const { return base(); }

private:
    template <bool isHome, class T>
    friend bool makeTable(Table<T>&, const char* path, TableOptions);
    const char* name_ = "";
    TableBase* data_ = nullptr;
};

template <bool isHome, class Row>
bool makeTable(Table<Row>& table, const char* path, TableOptions options = {}) {
    if constexpr (isHome) table.data_ = new TableData<Row>(path, std::move(options));
    return isHome;
}
#define TABLE(Row, Name, ...)                \
    inline constinit Table<Row> Name{#Name}; \
    [[maybe_unused]] static const bool table_##Name = IS_HOME && makeTable<IS_HOME>(Name, __VA_ARGS__);

// One settings record, read from a JSON file: SETTINGS(VipBase, kVipBaseTable, "config/vip/tz_vipBaseJson"), then
// `kVipBaseTable->voucherShop.vipOpen`.
class SettingsBase {
public:
    const std::string path;
    const Codec& type;
    SettingsBase(std::string path, const Codec& type, void* value);
    const void* load() const;  // the record; reads the file on the first call
    static std::vector<SettingsBase*>& all();

private:
    void* const value_;
    mutable bool ready_ = false;
};
template <class T>
class Settings {
public:
    explicit constexpr Settings(const char* name) : name_(name) {}
    const T& operator*() const { return *static_cast<const T*>(base().load()); }
    const T* operator->() const { return &**this; }
    const SettingsBase& base() const {
        if (!data_) hasNoHome(name_);
        return *data_;
    }

private:
    template <bool isHome, class Record>
    friend bool makeSettings(Settings<Record>&, const char* path);
    const char* const name_;
    SettingsBase* data_ = nullptr;
};

template <bool isHome, class T>
bool makeSettings(Settings<T>& settings, const char* path) {
    if constexpr (isHome) settings.data_ = new SettingsBase(path, codec<T>, new T);
    return isHome;
}
#define SETTINGS(Record, Name, path)               \
    inline constinit Settings<Record> Name{#Name}; \
    [[maybe_unused]] static const bool settings_##Name = IS_HOME && makeSettings<IS_HOME>(Name, path);

// Groups the rows that share a value, in the order of the table or of another field:
//
//     inline Group levelsOfChapter{qnForceLevelTable, &ForceLevelRow::fid};
//     levelsOfChapter[3].front()->id      // no such chapter: an empty list
template <class Row, class Key, class Sort = int>
class Group {
public:
    using Rows = std::vector<const Row*>;
    Group(const Table<Row>& table, Key Row::* key, Sort Row::* sort = nullptr)
        : table_(table), key_(key), sort_(sort) {}

    const Rows& operator[](const Key& key) const {
        static const Rows none;
        build();
        auto found = groups_.find(key);
        return found == groups_.end() ? none : found->second;
    }
    auto begin() const {
        build();
        return groups_.begin();
    }
    auto end() const { return groups_.end(); }

private:
    void build() const {
        if (!groups_.empty()) return;
        for (auto& row : table_) groups_[row.*key_].push_back(&row);
        if (!sort_) return;
        for (auto& [key, rows] : groups_)
            std::stable_sort(rows.begin(), rows.end(), [&](auto a, auto b) { return a->*sort_ < b->*sort_; });
    }
    const Table<Row>& table_;
    Key Row::* key_;
    Sort Row::* sort_;
    mutable std::map<Key, Rows> groups_;
};
template <class Row, class Key>
Group(const Table<Row>&, Key Row::*) -> Group<Row, Key>;

// Targets to reach in turn: `starTargets.next(12)` is the first above 12, `reached(12)` the last up to 12,
// and `from(12)` the first that is 12 or more. Null if there is none.
template <class Row, class Value>
class Steps {
public:
    Steps(const Table<Row>& table, Value Row::* value) : table_(table), value_(value) {}
    const Row* next(Value reached) const {
        return pick([&](Value at) { return at > reached; }, std::less<>());
    }
    const Row* from(Value value) const {
        return pick([&](Value at) { return at >= value; }, std::less<>());
    }
    const Row* reached(Value value) const {
        return pick([&](Value at) { return at <= value; }, std::greater<>());
    }

private:
    template <class Fits, class Better>
    const Row* pick(Fits fits, Better better) const {
        const Row* best = nullptr;
        for (auto& row : table_)
            if (fits(row.*value_) && (!best || better(row.*value_, best->*value_))) best = &row;
        return best;
    }
    const Table<Row>& table_;
    Value Row::* value_;
};

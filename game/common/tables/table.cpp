/*
 * Reads tables from CSV text and settings from JSON, and finds rows by key. On a table's first
 * use, load() passes the file to read(), which writes each cell through its field's codec into the
 * row's memory, lets finish() drop and complete rows, and then builds the sorted index that find()
 * searches. That order matters, as the index holds row positions and the checksum covers the final
 * values. Bad cells, duplicate keys and unreadable files lead to warnings, and the program goes on
 * with what it has.
 */
#include "game/common/tables/table.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/take_number.h"
#include "game/common/text/text_table.h"

namespace {

// Splits a line into cells. A cell with commas is in quotes, and quotes inside it are doubled.
void cutLine(std::string_view line, std::vector<std::string>& cells) {
    std::size_t count = 0;
    bool quoted = false;
    auto next = [&]() -> std::string& {
        if (count == cells.size()) cells.emplace_back();
        cells[count].clear();
        return cells[count++];
    };
    auto cell = &next();
    for (std::size_t at = 0; at < line.size(); ++at) {
        char c = line[at];
        if (c == '"' && quoted && line.substr(at + 1).starts_with('"')) *cell += line[++at];
        else if (c == '"') quoted = !quoted;
        else if (c == ',' && !quoted) cell = &next();
        else *cell += c;
    }
    cells.resize(count);
}

template <class T>
bool readAs(void* to, std::string_view text) {
    // Reads into a local first, so that a bad text leaves the field alone. The whole text must be
    // a number: 12a and an empty text fail.
    T read{};
    if constexpr (std::is_floating_point_v<T>) {
        double number;
        if (!takeNumber(text, number) || !text.empty()) return false;
        read = T(number);
    } else {
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
        if (error != std::errc() || end != text.data() + text.size()) return false;
    }
    *static_cast<T*>(to) = read;
    return true;
}

// Blanks separate items, colons the parts of an item.
bool readCell(void* to, const Codec& codec, std::string_view text, char separator = ' ') {
    std::vector<std::string_view> parts;
    auto cut = [&](char at) {
        for (std::size_t end; !text.empty(); text.remove_prefix(std::min(end + 1, text.size()))) {
            end = std::min(text.find(at), text.size());
            // Repeated blanks make no items, but an empty part between colons counts, so that
            // later parts keep their places: 1::5 has three.
            if (end || at != ' ') parts.push_back(text.substr(0, end));
        }
    };
    auto field = [&](std::size_t offset) { return static_cast<char*>(to) + offset; };
    switch (codec.kind) {
        case Codec::Text: static_cast<std::string*>(to)->assign(text); return true;
        case Codec::Bool: *static_cast<bool*>(to) = text == "1"; return text == "1" || text == "0";
        case Codec::Real: return codec.size == sizeof(float) ? readAs<float>(to, text) : readAs<double>(to, text);
        case Codec::Signed:
        case Codec::Unsigned:
            return codec.size == 8 ? readAs<std::int64_t>(to, text) : codec.size == 4 && readAs<std::int32_t>(to, text);
        case Codec::Optional: return readCell(codec.renew(to, 1).first, *codec.item, text, separator);
        case Codec::Record: {
            auto& fields = codec.record().fields;
            cut(':');
            // Fields without a part aren't touched. One part too many fails the record before
            // anything is written.
            bool good = parts.size() <= fields.size();
            for (std::size_t i = 0; i < parts.size() && good; ++i)
                good = readCell(field(fields[i].offset), *fields[i].codec, parts[i]);
            return good;
        }
        case Codec::List: {
            cut(separator);
            // If there is less room than the parts need, the cell fails. Items are read with a
            // colon as separator, so a list within a list is cut at colons.
            auto items = codec.renew(to, parts.size());
            bool good = parts.size() <= items.count;
            for (std::size_t i = 0; i < parts.size() && good; ++i)
                good = readCell(static_cast<char*>(items.first) + i * codec.item->size, *codec.item, parts[i], ':');
            return good;
        }
        default: return false;
    }
}

struct Column {
    std::string name, pattern;  // pattern: for its empty cells
    const RecordType::Field* field = nullptr;
};

std::string fill(std::string_view pattern, const std::vector<Column>& columns, const std::vector<std::string>& cells) {
    std::string made;
    // With id 7, language.shop.name.{id} becomes language.shop.name.7. A name that no column has
    // adds nothing, and an unclosed brace swallows the rest. Values come from the raw cells,
    // before any pattern of their own.
    for (std::size_t open; (open = pattern.find('{')) != pattern.npos;) {
        auto close = std::min(pattern.find('}', open), pattern.size());
        made += pattern.substr(0, open);
        for (std::size_t i = 0; i < columns.size() && i < cells.size(); ++i)
            if (columns[i].name == pattern.substr(open + 1, close - open - 1)) made += cells[i];
        pattern.remove_prefix(std::min(close + 1, pattern.size()));
    }
    return made += pattern;
}

std::int64_t joined(std::span<const int> keys) {
    std::int64_t made = 0;
    // Keys 2 and 5 make 2 * 4294967296 + 5 = 8589934597, so the numbers sort by the first key,
    // then the second. 64 bits have no room for a third.
    for (int key : keys) made = made * 0x100000000 + key;
    return made;
}

std::string listed(std::span<const int> keys) {
    std::string made;
    for (int key : keys) made += (made.empty() ? "" : ", ") + std::to_string(key);
    return made;
}

}

std::vector<TableBase*>& TableBase::all() {
    // A static inside the function exists as soon as the first table registers, whatever the order
    // in which globals are initialised.
    static std::vector<TableBase*> tables;
    return tables;
}

TableBase::TableBase(std::string path, const Codec& rows, void* store, TableOptions options)
    : path(std::move(path) + ".csv"), options_(std::move(options)), rows_(rows), store_(store) {
    all().push_back(this);
}

TableBase::~TableBase() { std::erase(all(), this); }

void TableBase::load() const {
    if (state_ != Unread) return;
    auto self = const_cast<TableBase*>(this);
    // Set before reading, so that a row's loaded() or ways() can use this same table without
    // starting the read again. During a first read the index is still empty, and find() gives
    // null.
    self->state_ = Reading;
    auto text = readConfig(path);
    if (text) self->read(*text);
    else warning("%s: cannot be read", path);
    // Also reached when the file can't be read, so that it is tried only once and the table stays
    // empty.
    self->state_ = Ready;
}

void TableBase::read(std::string_view text) {
    state_ = Reading;
    readRows(text);
    finish();
    buildIndex();
    sum_ = sum();
    state_ = Ready;
}

void TableBase::readRows(std::string_view text) {
    // The views point into the text, which must outlive them. Comments and blank lines are counted
    // too, so that warnings give the line in the file.
    std::vector<std::pair<int, std::string_view>> lines;
    for (int number = 1; !text.empty(); ++number) {
        auto end = std::min(text.find('\n'), text.size());
        auto line = text.substr(0, end);
        // 1,20,, becomes 1,20, so rows may have fewer cells than the header. A line of nothing but
        // commas becomes empty, as npos + 1 is 0.
        line = line.substr(0, line.find_last_not_of(",\r") + 1);  // spreadsheets fill up rows with empty cells
        if (!line.empty() && !line.starts_with('#') && !line.starts_with("\"#")) lines.emplace_back(number, line);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    if (lines.empty()) return warning("%s: has no columns", path);

    std::vector<std::string> cells;
    std::vector<Column> columns;
    auto& fields = rowCodec().record().fields;
    cutLine(lines[0].second, cells);
    for (auto& cell : cells) {
        auto equals = std::min(cell.find('='), cell.size());
        auto& column = columns.emplace_back(cell.substr(0, equals), cell.substr(std::min(equals + 1, cell.size())));
        for (auto& field : fields)
            if (field.name == column.name) column.field = &field;
    }
    if (std::ranges::none_of(columns, &Column::field))
        return warning("%s: none of its columns is known. Cells need commas between them, and the file UTF-8", path);
    for (auto& column : columns)
        if (!column.field) warning("%s: the column %s is unknown", path, column.name);

    auto row = static_cast<char*>(rows_.renew(store_, lines.size() - 1).first);
    for (std::size_t i = 1; i < lines.size(); ++i, row += rowCodec().size) {
        cutLine(lines[i].second, cells);
        auto where = [&] { return format("%s:%d (%s %s)", path, lines[i].first, columns[0].name, cells[0]); };
        if (cells.size() > columns.size()) warning("%s: has more cells than columns", where());
        for (std::size_t c = 0; c < columns.size(); ++c) {
            auto& column = columns[c];
            // An empty cell without a pattern is skipped, and the field keeps the value that the
            // row started with.
            bool empty = c >= cells.size() || cells[c].empty();
            if (!column.field || (empty && column.pattern.empty())) continue;
            auto cell = empty ? fill(column.pattern, columns, cells) : cells[c];
            if (!readCell(row + column.field->offset, *column.field->codec, cell))
                warning("%s: %s cannot be \"%s\"", where(), column.name, cell);
        }
    }
}

void TableBase::buildIndex() {
    index_.clear();
    if (!options_.keys) return;
    auto& fields = rowCodec().record().fields;
    auto items = rows_.items(store_);
    for (std::uint32_t i = 0; i < items.count; ++i) {
        std::vector<int> keys;
        // The keys are the first fields in FIELDS and are read as int, so they must be declared as
        // int.
        for (int k = 0; k < options_.keys; ++k)
            keys.push_back(*reinterpret_cast<const int*>(static_cast<const char*>(items.first) + i * rowCodec().size +
                                                         fields[k].offset));
        index_.emplace_back(joined(keys), i);
    }
    // Equal keys are sorted by row number, so find() returns the one that comes first in the file.
    std::sort(index_.begin(), index_.end());
    const std::string& last = fields[options_.keys - 1].name;
    // Gaps are reported only between levels with the same upper 32 bits, which hold the first of
    // two keys: after (3, 2), (3, 4) gets a warning but (4, 1) doesn't.
    const bool levels = last == "level" || last == "lvl" || last == "lv";
    for (std::size_t i = 1; i < index_.size(); ++i) {
        const auto key = index_[i].first, before = index_[i - 1].first;
        auto name = [&] { return nameOf(static_cast<const char*>(items.first) + index_[i].second * rowCodec().size); };
        if (key == before) warning("%s: is there twice", name());
        else if (levels && key > before + 1 && key >> 32 == before >> 32)
            warning("%s: follows a missing level", name());
    }
}

std::uint64_t TableBase::sum() const {
    std::uint64_t sum = 0;
    auto items = rows_.items(store_);
    for (auto& field : rowCodec().record().fields)
        if (field.codec->kind == Codec::Signed || field.codec->kind == Codec::Real)
            for (std::size_t i = 0; i < items.count; ++i) {
                std::uint64_t value = 0;
                std::memcpy(&value, static_cast<const char*>(items.first) + i * rowCodec().size + field.offset,
                            field.codec->size);
                // The factor makes the order count: 1 then 2 gives 33, 2 then 1 gives 63. Overflow
                // just wraps, as the type is unsigned.
                sum = sum * 31 + value;
            }
    return sum;
}

std::string TableBase::nameOf(const void* row) const {
    auto& fields = rowCodec().record().fields;
    std::string keys;
    // A list without keys is named by its first field, if that is a signed number.
    for (int k = 0; k < std::max(options_.keys, 1); ++k)
        if (fields[k].codec->kind == Codec::Signed)
            keys += format("%s%s %d", k ? ", " : "", fields[k].name,
                           *reinterpret_cast<const int*>(static_cast<const char*>(row) + fields[k].offset));
    return path + " (" + keys + ")";
}

const void* TableBase::find(std::initializer_list<int> key) const {
    load();
    // Row number 0 makes lower_bound land on the first row with the key. Callers must pass as many
    // keys as the table has: in a table with two, a lone 3 would mean (0, 3).
    Key wanted{joined({key.begin(), key.size()}), 0};
    auto found = std::lower_bound(index_.begin(), index_.end(), wanted);
    if (found == index_.end() || found->first != wanted.first) return nullptr;
    return static_cast<const char*>(rows_.items(store_).first) + found->second * rowCodec().size;
}

const void* TableBase::findOrFallback(std::initializer_list<int> key) const {
    auto found = find(key);
    if (found || options_.fallback.empty()) return found;
    if (!options_.missing.empty()) warning("%s%s", options_.missing, listed({key.begin(), key.size()}));
    auto& other = options_.fallback;
    // Calls find(), not itself, so that a missing fallback row gives null instead of endless
    // recursion.
    return other.size() == 1 ? find({other[0]}) : find({other[0], other[1]});
}

std::vector<SettingsBase*>& SettingsBase::all() {
    static std::vector<SettingsBase*> settings;
    return settings;
}

SettingsBase::SettingsBase(std::string path, const Codec& type, void* value)
    : path(std::move(path) + ".json"), type(type), value_(value) {
    all().push_back(this);
}

const void* SettingsBase::load() const {
    // The flag is set before reading, so a file that fails isn't tried again.
    if (std::exchange(ready_, true)) return value_;
    auto text = readAsset(path);
    if (!text || !readText(value_, type, *text, {.file = path, .knownOnly = true})) warning("%s: cannot be read", path);
    return value_;
}

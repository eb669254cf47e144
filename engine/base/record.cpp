/*
 * Moves data between JSON and C++ objects that are known only by address and Codec. readText
 * parses with ExactParser and passes the result to readValue, where Reader walks the JSON and the
 * codecs together; writeText lets Writer walk the codecs alone. Both find the fields of a record
 * through its RecordType, which add() fills the first time the type is used. A value of the wrong
 * kind inside a record is warned about and skipped, while one at the top makes the whole read
 * return false.
 */
#include "engine/base/record.h"

#include <boost/json/basic_parser_impl.hpp>

#include "engine/base/json_access.h"
#include "engine/base/log.h"
#include "engine/base/take_number.h"
#include "engine/base/unknown_fields.h"

using boost::json::value;

// Limits the parser, and through it the recursion of Reader on parsed text, as well as Writer.
static const int DeepestNesting = 64;

// Walks the names, which the macro gives as one text such as "Type, Id, Count", in step with the
// members. FIELDS_OF calls it for the base first, so the fields of the base come first and the
// last call leaves the name of the derived type.
void RecordType::add(const char* type, const char* names, const Member* members, std::size_t count) {
    name = type;
    std::string_view rest = names;
    for (auto member = members; member != members + count; ++member) {
        auto end = std::min(rest.find_first_of(" ,"), rest.size());
        auto word = rest.substr(0, end);
        if (word.ends_with('_')) word.remove_suffix(1);
        auto start = static_cast<const char*>(sample) + member->offset;
        // The default is written in Skip mode because writeRecord compares it with text made in
        // that mode; a nested record with nothing changed is {} in both.
        fields.push_back({*member, std::string(word), writeText(start, *member->codec, Defaults::Skip)});
        // After the last name nothing is found, and the clamp to the size leaves `rest` empty.
        rest.remove_prefix(std::min(rest.find_first_not_of(" ,", end), rest.size()));
    }
}

static std::string source(const ReadOptions& options) {
    return options.file.empty() ? "" : std::string(options.file) + ": ";
}

namespace {

// Serves one call of readValue. `type` and `field` follow the walk down into nested records, while
// `warned` lasts for all of it.
struct Reader {
    const ReadOptions& options;
    const RecordType* type = nullptr;  // the record and the field being read, for warnings
    const RecordType::Field* field = nullptr;
    std::set<std::string> warned{};  // one warning for each field: a thousand alike say no more

    void warn(const char* problem, const value& what) {
        // Gives "Award.Count", or "text" outside any record.
        auto where = (type ? type->name : "text") + (field ? "." + field->name : "");
        auto text = format("%s %s %s", where, problem, boost::json::serialize(what).substr(0, 80));
        // With a field, the place alone decides whether a warning is new; without one the whole
        // text does, so that each unknown member name is told once.
        if (warned.insert(field ? where : text).second) warning("%s%s", source(options), text);
    }

    // Null leaves the target as it is, and so do most failures, which end here as a warning and
    // don't stop the rest of the record.
    void readMember(const value& from, void* to, const Codec& codec) {
        if (!from.is_null() && !read(from, to, codec)) warn("cannot be", from);
    }

    // False means that the value doesn't fit the codec. Trouble with single fields or items inside
    // it doesn't count, as readMember has dealt with that.
    bool read(const value& from, void* to, const Codec& codec) {
        switch (codec.kind) {
            case Codec::Bool: return readPlain(from, *static_cast<bool*>(to));
            case Codec::Text: return readPlain(from, *static_cast<std::string*>(to));
            case Codec::Id: return readId(from, *static_cast<GivenId*>(to));
            case Codec::Free: *static_cast<Json*>(to) = JsonAccess::as(from); return true;
            case Codec::Real: return readReal(from, to, codec);
            case Codec::Signed:
            case Codec::Unsigned: return readWhole(from, to, codec);
            case Codec::Record: return readRecord(from, to, codec.record());
            case Codec::List: return readList(from, to, codec);
            case Codec::Map: return readMap(from, to, codec);
            case Codec::Optional:
                // The item is made anew before it is filled, so a record that other Refs still
                // share isn't touched. If reading fails, the optional ends up empty rather than
                // half filled.
                if (read(from, codec.renew(to, 1).first, *codec.item)) return true;
                codec.renew(to, 0);
                return false;
        }
        return false;
    }

    static bool readId(const value& from, GivenId& to) {
        std::string text;
        // A double that can be read as a whole number takes the text of that number, so the id 5.0
        // can match "5".
        if (std::int64_t whole; from.is_double() && readPlain(from, whole)) text = std::to_string(whole);
        else if (!readPlain(from, text)) return false;
        to = GivenId(std::move(text), from.is_number());
        return true;
    }

    static bool readReal(const value& from, void* to, const Codec& codec) {
        double number;
        if (!readPlain(from, number)) return false;
        // The codec keeps only the kind and the size, so the size tells float from double.
        if (codec.size == sizeof(float)) return toMeasure(number, *static_cast<float*>(to));
        *static_cast<double*>(to) = number;
        return true;
    }

    static bool readWhole(const value& from, void* to, const Codec& codec) {
        std::int64_t number;
        bool isSigned = codec.kind == Codec::Signed;
        // A value above the signed range passes through `number` as bare bits, and the copy below
        // puts the same bits into the target. The range check is for smaller sizes and doesn't see
        // it.
        if (from.is_uint64() && codec.size == 8 && !isSigned) number = from.get_uint64();
        else if (!readPlain(from, number) || (number < 0 && !isSigned)) return false;
        if (codec.size < 8) {
            // One signed byte gives 1 << 7 = 128, so -128 to 127 fit; an unsigned one gives 1 << 8
            // = 256, so 0 to 255 do, negative numbers having been refused above.
            auto limit = std::int64_t(1) << (codec.size * 8 - isSigned);
            if (number >= limit || number < -limit) return false;
        }
        std::memcpy(to, &number, codec.size);  // every machine that we build for is little-endian
        return true;
    }

    // An empty list also stands for an empty record or map, and vice versa: some senders can't tell them apart.
    bool readRecord(const value& from, void* to, const RecordType& record) {
        // Reading a nested record changes both, and warnings about later fields of the outer one
        // need them back.
        auto outer = std::pair(type, field);
        type = &record;
        auto& fields = record.fields;
        auto readField = [&](const value& member, const RecordType::Field& into) {
            field = &into;
            readMember(member, static_cast<char*>(to) + into.offset, *into.codec);
        };
        auto list = from.if_array();
        auto map = from.if_object();
        // Fields go by position: [1, 20] fills the first two and leaves the rest as they are, and
        // surplus items are ignored.
        if (list && record.fromList)
            for (std::size_t i = 0; i < std::min(list->size(), fields.size()); ++i) readField((*list)[i], fields[i]);
        std::size_t next = 0;  // members mostly come in the order of the fields
        if (map && !fields.empty())
            for (auto& [name, member] : *map) {
                auto is = [&](auto& field) { return field.name == std::string_view(name); };
                // Starts after the last match and goes back to the beginning only if that finds
                // nothing. A member that comes twice is therefore found twice, and the later value
                // wins.
                auto found = std::find_if(fields.begin() + next, fields.end(), is);
                if (found == fields.end()) found = std::find_if(fields.begin(), fields.end(), is);
                if (found != fields.end()) {
                    readField(member, *found);
                    next = found - fields.begin() + 1;
                } else if (options.knownOnly || tellsUnknownFields) {
                    // Without a field, the warning names the record and is counted by its text,
                    // not by the field read before.
                    field = nullptr;
                    warn("has no field", value(name));
                }
            }
        std::tie(type, field) = outer;
        // Any object will do, even if none of its members are known. A list with items fits only a
        // record that is sent as a list.
        return map || (list && (record.fromList || list->empty()));
    }

    // Code relies on every reference in a list or map, so anything that isn't a record is left out.
    bool belongs(const value& item, const Codec& codec) {
        if (codec.kind == Codec::Record && item.is_null() && tellsUnknownFields)
            warn("reads as an empty record:", item);
        // Only optionals and Refs of records are filtered. For a vector of Refs, [{"Id": 1}, null,
        // 7] keeps just the first item; plain numbers or texts of the wrong kind stay as default
        // items.
        if (codec.kind != Codec::Optional || !codec.item->record || item.is_object()) return true;
        bool fits = item.is_array() && (codec.item->record().fromList || item.get_array().empty());
        if (!fits) warn("cannot hold", item);
        return fits;
    }

    bool readList(const value& from, void* to, const Codec& codec) {
        auto list = from.if_array();
        if (!list && !(from.is_object() && from.get_object().empty())) return false;
        // Items are chosen before any are made, because renew needs the final count. Arrays skip
        // the choice, since leaving one out would shift the others.
        std::vector<const value*> kept;
        if (list)
            for (auto& item : *list)
                if (codec.fixed || belongs(item, *codec.item)) kept.push_back(&item);
        auto items = codec.renew(to, kept.size());
        // An array has its own length: surplus items are ignored, and places that get none keep
        // their values.
        for (std::size_t i = 0; i < std::min(kept.size(), items.count); ++i)
            readMember(*kept[i], static_cast<char*>(items.first) + i * codec.item->size, *codec.item);
        return true;
    }

    // A list read as a map has the keys 1, 2, 3 and so on.
    bool readMap(const value& from, void* to, const Codec& codec) {
        auto map = from.if_object();
        auto list = from.if_array();
        if (!map && !list) return false;
        // Comes after the check of the kind, so a wrong value leaves the old entries in place,
        // while a right one replaces them all.
        codec.clear(to);
        auto readItem = [&](std::string_view key, const value& item) {
            // Must come before insert, which would otherwise leave an empty entry for an item that
            // is turned away.
            if (!belongs(item, *codec.item)) return;
            if (auto into = codec.insert(to, key)) readMember(item, into, *codec.item);
            else warn("cannot have the key", value(boost::json::string_view(key.data(), key.size())));
        };
        if (map)
            for (auto& [key, item] : *map) readItem(key, item);
        else
            for (std::size_t i = 0; i < list->size(); ++i) readItem(std::to_string(i + 1), (*list)[i]);
        return true;
    }
};

// Builds values as the library's own parser does, which gets the last digits of many fractions wrong.
struct ExactParser {
    using Text = boost::json::string_view;
    using Error = boost::json::error_code;
    // The parser requires these four limits of its handler.
    static constexpr std::size_t max_object_size = boost::json::object::max_size();
    static constexpr std::size_t max_array_size = boost::json::array::max_size();
    static constexpr std::size_t max_key_size = boost::json::string::max_size();
    static constexpr std::size_t max_string_size = boost::json::string::max_size();

    using Stack = boost::json::value_stack;
    // Finished values pile up here; the end of a list or object takes its last `count` values or
    // pairs off and puts one value back.
    Stack stack{};

    // std::type_identity_t keeps the arguments out of the deduction, so the types come from the
    // method alone and the arguments convert to them.
    template <class... Part>
    bool push(void (Stack::*onto)(Part...), std::type_identity_t<Part>... part) {
        (stack.*onto)(part...);
        return true;  // go on reading
    }

    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_object_begin(Error&) { return true; }
    bool on_object_end(std::size_t count, Error&) { return push(&Stack::push_object, count); }
    bool on_array_begin(Error&) { return true; }
    bool on_array_end(std::size_t count, Error&) { return push(&Stack::push_array, count); }
    // A key or text can arrive in pieces, for instance around an escape. The pieces gather on the
    // stack until on_key or on_string closes them.
    bool on_key_part(Text part, std::size_t, Error&) { return push(&Stack::push_chars, part); }
    bool on_key(Text end, std::size_t, Error&) { return push(&Stack::push_key, end); }
    bool on_string_part(Text part, std::size_t, Error&) { return push(&Stack::push_chars, part); }
    bool on_string(Text end, std::size_t, Error&) { return push(&Stack::push_string, end); }
    bool on_number_part(Text, Error&) { return true; }
    bool on_int64(std::int64_t number, Text, Error&) { return push(&Stack::push_int64, number); }
    bool on_uint64(std::uint64_t number, Text, Error&) { return push(&Stack::push_uint64, number); }
    bool on_double(double number, Text text, Error&) {
        // readText hands over all of the text in one call, so these are all the digits of the
        // number, and takeNumber reads them afresh.
        std::string_view digits(text.data(), text.size());
        takeNumber(digits, number);
        return push(&Stack::push_double, number);
    }
    bool on_bool(bool truth, Error&) { return push(&Stack::push_bool, truth); }
    bool on_null(Error&) { return push(&Stack::push_null); }
    bool on_comment_part(Text, Error&) { return true; }
    bool on_comment(Text, Error&) { return true; }
};

// Appends to a single text throughout, which lets writeRecord take back a field that it has just
// written.
struct Writer {
    Defaults defaults;
    std::string text{};
    int depth = 0;

    template <class T>
    void number(T value) {
        // Enough for any 64-bit integer and for the shortest form of a double that reads back as
        // the same value.
        char digits[32];
        auto end = std::to_chars(digits, std::end(digits), value + T(0)).ptr;  // turns -0 into 0
        // JSON has no infinity or NaN. In Write mode writeRecord then drops the field as it does
        // any null.
        if constexpr (std::is_floating_point_v<T>)
            if (!std::isfinite(value)) return void(text += "null");
        text.append(digits, end);
    }

    void quote(std::string_view from) {
        // The cast keeps bytes from 128 up, as in UTF-8, from counting as negative and being
        // escaped.
        auto isPlain = [](char c) { return static_cast<unsigned char>(c) >= 32 && c != '"' && c != '\\'; };
        text += '"';
        while (true) {
            auto special = std::find_if_not(from.begin(), from.end(), isPlain) - from.begin();
            text += from.substr(0, special);
            if (std::size_t(special) == from.size()) break;
            char c = from[special];
            auto known = std::string_view("\"\\\n\r\t").find(c);
            text += known == std::string_view::npos ? format("\\u%04x", int(c)) : std::string{'\\', "\"\\nrt"[known]};
            from.remove_prefix(special + 1);
        }
        text += '"';
    }

    void write(const void* from, const Codec& codec) {
        if (depth > DeepestNesting) return void(text += "null");  // a record that contains itself
        ++depth;
        switch (codec.kind) {
            case Codec::Bool: text += *static_cast<const bool*>(from) ? "true" : "false"; break;
            case Codec::Text: quote(*static_cast<const std::string*>(from)); break;
            case Codec::Id: writeId(*static_cast<const GivenId*>(from)); break;
            case Codec::Free: text += boost::json::serialize(JsonAccess::of(*static_cast<const Json*>(from))); break;
            case Codec::Real:
                if (codec.size == sizeof(float)) number(*static_cast<const float*>(from));
                else number(*static_cast<const double*>(from));
                break;
            case Codec::Signed:
            case Codec::Unsigned: writeWhole(from, codec); break;
            case Codec::Record: writeRecord(from, codec.record()); break;
            case Codec::List: writeList(codec.items(from), *codec.item); break;
            case Codec::Map: writeMap(from, codec); break;
            case Codec::Optional:
                // An empty one is null: a record leaves that out in Write mode, but a list keeps
                // it to hold the place.
                if (auto item = codec.items(from).first) write(item, *codec.item);
                else text += "null";
        }
        --depth;
    }

    void writeId(const GivenId& id) {
        if (id.isNumber) text += id;
        else quote(id);
    }

    void writeWhole(const void* from, const Codec& codec) {
        std::uint64_t bits = 0;
        std::memcpy(&bits, from, codec.size);
        if (codec.kind == Codec::Unsigned) return number(bits);
        // Moves the sign bit to the top and back down to spread it: the byte 0xFF is shifted by 56
        // each way and comes out as -1, not 255.
        int unused = 64 - codec.size * 8;
        number(std::int64_t(bits << unused) >> unused);
    }

    // The position is all that identifies a field here, so nulls and defaults are written too.
    void writeFields(const void* from, const RecordType& type) {
        text += '[';
        for (auto& field : type.fields) {
            if (&field != type.fields.data()) text += ',';
            write(static_cast<const char*>(from) + field.offset, *field.codec);
        }
        text += ']';
    }

    void writeRecord(const void* from, const RecordType& type) {
        if (type.fromList) return writeFields(from, type);
        text += '{';
        for (auto& field : type.fields) {
            // The field is written first and judged afterwards; `start` lies before its comma, so
            // cutting back to it removes everything.
            auto start = text.size();
            // A finished value doesn't end in an opening brace, so finding one means that no field
            // has been kept yet.
            if (text.back() != '{') text += ',';
            ((text += '"') += field.name) += "\":";
            auto value = text.size();
            write(static_cast<const char*>(from) + field.offset, *field.codec);
            auto written = std::string_view(text).substr(value);
            // An Award with Type 1, Id 0 and Count 20 gives {"Type":1,"Count":20} in Skip mode, as
            // "0" is the default text of Id. In Write mode the Id stays and only nulls go.
            if (defaults == Defaults::Skip ? written == field.defaultText : written == "null") text.resize(start);
        }
        text += '}';
    }

    void writeList(Codec::Items items, const Codec& codec) {
        text += '[';
        for (std::size_t i = 0; i < items.count; ++i) {
            if (i) text += ',';
            write(static_cast<const char*>(items.first) + i * codec.size, codec);
        }
        text += ']';
    }

    void writeMap(const void* from, const Codec& codec) {
        text += '{';
        // `each` takes a plain function, which can't capture, so the writer and the codec of the
        // items travel through the context pointer.
        std::pair context(this, codec.item);
        codec.each(from, &context, [](void* context, std::string_view key, const void* item) {
            auto [self, codec] = *static_cast<std::pair<Writer*, const Codec*>*>(context);
            if (self->text.back() != '{') self->text += ',';
            self->quote(key);
            self->text += ':';
            self->write(item, *codec);
        });
        text += '}';
    }
};

}

// Fields that a server leaves out count as 0 or empty.
static void tellMissing(const RecordType& type, const value& from) {
    std::string missing;
    // Anything but an object counts as lacking all fields that aren't optional.
    auto map = from.if_object();
    for (auto& field : type.fields)
        if (field.codec->kind != Codec::Optional && !(map && map->contains(field.name)))
            missing += (missing.empty() ? "" : ", ") + field.name;
    if (!missing.empty()) echoInfo("%s came without %s", type.name, missing);
}

// True can still mean that some fields were warned about and kept their old values.
bool readValue(void* to, const Codec& codec, const Json& from, const ReadOptions& options) {
    Reader reader{options};
    auto& value = JsonAccess::of(from);
    // Calls codec.record without a check, so `whole` is meant for records alone. Nested records
    // aren't examined.
    if (options.whole && tellsUnknownFields) tellMissing(codec.record(), value);
    bool read = reader.read(value, to, codec);
    if (!read) {
        // The walk has put `type` back to null by now, and without this the warning would say
        // "text" instead of the name of the record.
        reader.type = codec.record ? &codec.record() : nullptr;
        reader.warn("cannot be", value);
    }
    return read;
}

bool readText(void* to, const Codec& codec, std::string_view text, const ReadOptions& options) {
    // The stack of the parser builds its values in this memory, so it is declared first and
    // released last.
    boost::json::monotonic_resource memory;
    boost::json::error_code error;
    boost::json::parse_options forgiving;
    forgiving.max_depth = DeepestNesting;
    // Has to come before the next line, which looks for the comment at the very start.
    if (text.starts_with("\uFEFF")) text.remove_prefix(3);  // some senders mark their UTF-8
    forgiving.allow_comments = text.starts_with("//");      // generated files begin with a comment
    forgiving.allow_invalid_utf8 = true;
    boost::json::basic_parser<ExactParser> parser(forgiving);
    parser.handler().stack.reset(&memory);
    // False says that no more text will follow, so input that breaks off is an error rather than a
    // pause.
    auto read = parser.write_some(false, text.data(), text.size(), error);
    // The parser stops after one complete value; whatever is left over makes the text invalid.
    if (!error && read < text.size()) error = boost::json::error::extra_data;
    if (!error) return readValue(to, codec, JsonAccess::as(parser.handler().stack.release()), options);
    const auto before = text.substr(0, read);
    warning("%s%s is no JSON: %s in line %d, column %d", source(options), codec.record ? codec.record().name : "text",
            error.message(), 1 + std::ranges::count(before, '\n'), before.size() - before.rfind('\n'));
    return false;
}

std::string writeText(const void* from, const Codec& codec, Defaults defaults) {
    Writer writer{defaults};
    writer.write(from, codec);
    // A member isn't moved by a plain return, so this saves copying the text.
    return std::move(writer.text);
}

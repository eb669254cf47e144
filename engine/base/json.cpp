/*
 * Implements Json by placing a Boost.JSON value directly in its bytes and passing the calls on to
 * it. The plain getters go through the lenient readPlain overloads, which report failure, and
 * plain() turns that failure into a zero value. Lookups that find nothing return one shared null,
 * so that they can be chained; set() and push() turn the value into a map or list when it isn't
 * one yet.
 */
#include "engine/base/json_access.h"
#include "engine/base/text.h"

using boost::json::value;

// The header reserves 24 bytes without seeing Boost; if the library's value has another size or
// alignment, the build must stop here.
static_assert(sizeof(Json) == sizeof(value) && alignof(Json) == alignof(value));

static const value& of(const Json& json) { return JsonAccess::of(json); }

Json::Json() noexcept { new (store) value; }
Json::Json(std::string_view text) { new (store) value(boost::json::string_view(text.data(), text.size())); }
Json::Json(const Json& other) { new (store) value(of(other), boost::json::storage_ptr()); }
Json::Json(Json&& other) noexcept { new (store) value(std::move(JsonAccess::of(other))); }
// The argument is a value of its own, so json = json["data"] works although the old contents, with
// that item, are dropped.
Json& Json::operator=(Json other) noexcept {
    JsonAccess::of(*this).swap(JsonAccess::of(other));
    return *this;
}
Json::~Json() { JsonAccess::of(*this).~value(); }

void Json::assign(bool truth) { JsonAccess::of(*this) = truth; }
void Json::assign(std::int64_t number) { JsonAccess::of(*this) = number; }
void Json::assign(double number) { JsonAccess::of(*this) = number; }

Json Json::list(std::initializer_list<Json> items) {
    Json made;
    // Without this an empty list would stay null.
    JsonAccess::of(made).emplace_array();
    for (auto& item : items) made.push(item);
    return made;
}
Json Json::map() {
    Json made;
    JsonAccess::of(made).emplace_object();
    return made;
}

bool Json::isNull() const { return of(*this).is_null(); }
bool Json::isBool() const { return of(*this).is_bool(); }
bool Json::isNumber() const { return of(*this).is_number(); }
bool Json::isText() const { return of(*this).is_string(); }
bool Json::isList() const { return of(*this).is_array(); }
bool Json::isMap() const { return of(*this).is_object(); }

static bool store(auto& to, auto value) {
    to = value;
    return true;
}
bool readPlain(const value& from, bool& to) {
    if (from.is_bool()) return store(to, from.get_bool());
    if (from.is_string() && from.get_string() == "true") return store(to, true);
    if (from.is_string() && from.get_string() == "false") return store(to, false);
    // Anything else is read as a number first: 0.5 gives true, 0 gives false.
    double number;
    return readPlain(from, number) && store(to, number != 0);
}
bool readPlain(const value& from, std::int64_t& to) {
    if (from.is_int64()) return store(to, from.get_int64());
    if (from.is_bool()) return store(to, from.get_bool());
    if (from.is_string()) return readNumber(std::string_view(from.get_string()), to);
    double number;  // drops the fraction; fails if the number is out of range
    // 2^63 is about 9.22e18, and converting a larger double is undefined. 3.9 becomes 3, -3.9
    // becomes -3, and 1e19 fails.
    if (!readPlain(from, number) || !(std::abs(number) < 9.2e18)) return false;
    return store(to, std::int64_t(number));
}
bool readPlain(const value& from, double& to) {
    if (from.is_double()) return std::isfinite(from.get_double()) && store(to, from.get_double());
    if (from.is_int64()) return store(to, double(from.get_int64()));
    if (from.is_uint64()) return store(to, double(from.get_uint64()));
    if (from.is_bool()) return store(to, from.get_bool());
    return from.is_string() && readNumber(std::string_view(from.get_string()), to);
}
bool readPlain(const value& from, std::string& to) {
    if (from.is_string()) return store(to, std::string_view(from.get_string()));
    if (from.is_structured() || from.is_null()) return false;
    return store(to, boost::json::serialize(from));
}

template <class T>
static T plain(const Json& json) {
    // Zeroed, since a failed conversion leaves it unchanged.
    T made{};
    readPlain(of(json), made);
    return made;
}
bool Json::truth() const { return plain<bool>(*this); }
double Json::number() const { return plain<double>(*this); }
std::int64_t Json::whole() const { return plain<std::int64_t>(*this); }
std::string Json::text() const { return plain<std::string>(*this); }

static const Json& nothing() {
    static const Json json;
    return json;
}

std::size_t Json::size() const {
    if (auto map = of(*this).if_object()) return map->size();
    auto list = of(*this).if_array();
    return list ? list->size() : 0;
}
// The result refers into this map or to the shared null, so it must not be kept across a change of
// the map.
const Json& Json::operator[](std::string_view key) const {
    auto map = of(*this).if_object();
    auto found = map ? map->if_contains({key.data(), key.size()}) : nullptr;
    return found ? JsonAccess::as(*found) : nothing();
}
const Json& Json::operator[](std::size_t index) const {
    // size() counts the entries of a map too, hence the check for a list.
    return isList() && index < size() ? begin()[index] : nothing();
}
const Json* Json::begin() const {
    // Items can be stepped through as Jsons because both types have the same size. An empty list
    // gives null for both ends, so a loop doesn't start.
    auto list = of(*this).if_array();
    return list && !list->empty() ? &JsonAccess::as(*list->data()) : nullptr;
}
const Json* Json::end() const { return begin() ? begin() + size() : nullptr; }
std::vector<std::string> Json::keys() const {
    std::vector<std::string> keys;
    if (auto map = of(*this).if_object())
        for (auto& entry : *map) keys.emplace_back(entry.key());
    return keys;
}

Json& Json::set(std::string_view key, Json item) {
    auto& self = JsonAccess::of(*this);
    // Other contents, such as a list or a text, are dropped. An item taken from this very value
    // was copied before.
    if (!self.is_object()) self.emplace_object();
    self.get_object()[{key.data(), key.size()}] = std::move(JsonAccess::of(item));
    return *this;
}
Json& Json::push(Json item) {
    auto& self = JsonAccess::of(*this);
    if (!self.is_array()) self.emplace_array();
    self.get_array().push_back(std::move(JsonAccess::of(item)));
    return *this;
}

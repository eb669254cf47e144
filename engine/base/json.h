// A free-form JSON value, for data whose shape is not known beforehand; everything else is a record (record.h).
//
//     auto reply = fromJson<Json>(text);
//     if (reply["status"].whole() == 200) for (const Json& item : reply["data"]) add(item["name"].text());
//
//     Json report;  report.set("level", 12).set("tags", Json::list({"a", 5}));  send(toJson(report));
//
// Reading never fails: a missing value, or one of another kind, reads as null, 0, false or an empty text.
#pragma once
#include "engine/std.h"

class Json {
public:
    Json() noexcept;
    Json(std::string_view text);
    Json(const std::string& text) : Json(std::string_view(text)) {}
    Json(const char* text) : Json(std::string_view(text)) {}
    template <class Number>
        requires std::is_arithmetic_v<Number>
    Json(Number value) : Json() {
        if constexpr (std::is_same_v<Number, bool>) assign(value);
        else if constexpr (std::is_integral_v<Number>) assign(std::int64_t(value));
        else assign(double(value));
    }
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(Json) noexcept;
    ~Json();
    static Json list(std::initializer_list<Json> items = {});
    static Json map();

    bool isNull() const;
    bool isBool() const;
    bool isNumber() const;
    bool isText() const;
    bool isList() const;
    bool isMap() const;

    bool truth() const;  // true, a number other than 0, the text "true"
    double number() const;
    std::int64_t whole() const;
    std::string text() const;

    std::size_t size() const;  // items of a list or map
    const Json& operator[](std::string_view key) const;
    const Json& operator[](std::size_t index) const;
    const Json* begin() const;  // the items of a list
    const Json* end() const;
    std::vector<std::string> keys() const;

    Json& set(std::string_view key, Json value);  // makes this a map
    Json& push(Json item);                        // makes this a list

private:
    friend struct JsonAccess;
    void assign(bool);
    void assign(std::int64_t);
    void assign(double);
    alignas(8) std::byte store[24];  // the library's value: see json_access.h
};

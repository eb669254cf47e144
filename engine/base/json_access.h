// For .cpp files only: converts between a Json and the Boost.JSON value inside it. A Json is nothing but that value
// under a name that needs no Boost header, so the library's lists and maps hold Jsons as they are.
#pragma once
#include <boost/json.hpp>

#include "engine/base/json.h"

struct JsonAccess {
    static const boost::json::value& of(const Json& json) {
        return *std::launder(reinterpret_cast<const boost::json::value*>(json.store));
    }
    static boost::json::value& of(Json& json) {
        return *std::launder(reinterpret_cast<boost::json::value*>(json.store));
    }
    static const Json& as(const boost::json::value& value) { return reinterpret_cast<const Json&>(value); }
};

// Lenient conversions of plain values; on false, `to` is unchanged.
bool readPlain(const boost::json::value& from, bool& to);
bool readPlain(const boost::json::value& from, std::int64_t& to);
bool readPlain(const boost::json::value& from, double& to);
bool readPlain(const boost::json::value& from, std::string& to);

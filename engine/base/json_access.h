// Only for .cpp files: the Boost.JSON value inside a Json, and back. A Json is nothing but that value under a name that
// costs no header, so lists and maps of the library hold Jsons as they are.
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

// The forgiving conversions of plain values; false leaves `to` as it was.
bool readPlain(const boost::json::value& from, bool& to);
bool readPlain(const boost::json::value& from, std::int64_t& to);
bool readPlain(const boost::json::value& from, double& to);
bool readPlain(const boost::json::value& from, std::string& to);

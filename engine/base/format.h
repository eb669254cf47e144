// printf for texts written by translators: any value fits any conversion, a missing value leaves a gap, and anything
// that isn't a conversion stays as it is.
//
//     format("%s has %d of %2$s", name, 3);  format("%02d:%02d", minutes, seconds);  format("%.1f%%", share);
#pragma once
#include "engine/std.h"

struct FormatValue {
    enum { Whole, Real, Text } kind = Text;
    std::int64_t whole = 0;
    double real = 0;
    std::string_view text{};

    FormatValue(std::string_view value) : text(value) {}
    FormatValue(const std::string& value) : text(value) {}
    FormatValue(const char* value) : text(value ? value : "") {}
    FormatValue(bool value) : whole(value), real(value), text(value ? "true" : "false") {}
    template <class T>
        requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    FormatValue(T value) {
        kind = std::is_floating_point_v<T> ? Real : Whole;
        if constexpr (std::is_floating_point_v<T>) real = value;
        else whole = std::int64_t(value);
    }
};
std::string formatValues(std::string_view text, std::span<const FormatValue> values);

// An object, not a function, so that the compiler never picks std::format instead.
struct Format {
    template <class... T>
    std::string operator()(std::string_view text, const T&... values) const {
        // In one expression, since the temporary text of a converted value doesn't live any longer.
        return formatValues(text, std::array<FormatValue, sizeof...(T)>{FormatValue(values)...});
    }
};
inline constexpr Format format;

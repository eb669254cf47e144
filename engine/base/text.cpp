#include "engine/base/text.h"

static const char* const Blanks = " \t\n\r\v\f";

static std::string_view strip(std::string_view text) {
    auto first = std::min(text.find_first_not_of(Blanks), text.size());
    return text.substr(first, text.find_last_not_of(Blanks) + 1 - first);
}

template <class T, class... How>
static bool readWhole(std::string_view digits, T& to, How... how) {
    T read{};
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), read, how...);
    if (error != std::errc() || end != digits.data() + digits.size()) return false;
    return to = read, true;
}

bool readNumber(std::string_view text, std::int64_t& to) {
    if (readWhole(strip(text), to)) return true;
    double number;
    if (!readNumber(text, number) || !(std::abs(number) < 9.2e18)) return false;
    return to = std::int64_t(number), true;
}

bool readNumber(std::string_view text, double& to) {
    text = strip(text);
    if (text.starts_with("0x") || text.starts_with("0X")) {
        std::uint64_t whole;
        return readWhole(text.substr(2), whole, 16) && (to = double(whole), true);
    }
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return text.find_first_not_of("+-.0123456789eE") == text.npos && readWhole(text, to);  // no "inf", no "nan"
}

// One conversion of a template, as in "%2$-5.1f".
struct Conversion {
    std::size_t index = 0;  // counted from 1; 0 takes the next value
    std::string flags;
    int width = 0, precision = -1;
    char letter = 0;
};

// Reads what follows a "%" and answers its length, 0 where that is no conversion.
static std::size_t readConversion(std::string_view text, Conversion& to) {
    std::size_t at = 0;
    auto number = [&](int& into) {
        auto [end, error] = std::from_chars(text.data() + at, text.data() + text.size(), into);
        at = end - text.data();
        into = std::clamp(into, 0, 99);
        return error == std::errc();
    };
    int index = 0;
    if (text.find_first_not_of("0123456789") < text.size() && text[text.find_first_not_of("0123456789")] == '$') {
        number(index);
        ++at;
    }
    to.index = index;
    while (at < text.size() && std::strchr("-+ #0", text[at])) to.flags += text[at++];
    if (at < text.size() && std::isdigit(text[at])) number(to.width);
    if (at < text.size() && text[at] == '.') ++at, to.precision = 0, number(to.precision);
    if (at >= text.size() || !text[at] || !std::strchr("diuxXoeEfFgGcs", text[at])) return 0;
    to.letter = text[at];
    return at + 1;
}

static std::string convert(const Conversion& how, const FormatValue& value) {
    double real = value.real;
    std::int64_t whole = value.whole;
    if (value.kind == FormatValue::Text)
        readNumber(value.text, real), readNumber(value.text, whole);
    else if (value.kind == FormatValue::Whole)
        real = double(whole);
    else if (std::abs(real) < 9.2e18)
        whole = std::int64_t(real);

    auto print = [](const std::string& format, auto number) {
        char made[512];  // the longest double, with a width and a precision of 99
        return std::string(made, std::snprintf(made, sizeof made, format.c_str(), number));
    };
    if (how.letter != 's' && how.letter != 'c') {
        auto start = "%" + how.flags + (how.width ? std::to_string(how.width) : "") +
                     (how.precision < 0 ? "" : "." + std::to_string(how.precision));
        if (std::strchr("eEfFgG", how.letter)) return print(start + how.letter, real);
        return print(start + "ll" + how.letter, static_cast<long long>(whole));
    }
    std::string text(value.text);
    if (how.letter == 'c' && value.kind != FormatValue::Text)
        text = char(whole);
    else if (value.kind == FormatValue::Whole)
        text = std::to_string(whole);
    else if (value.kind == FormatValue::Real)
        text = print("%.14g", real);
    if (how.precision >= 0) text.resize(std::min<std::size_t>(text.size(), how.precision));
    auto gap = how.width - std::min<std::size_t>(text.size(), how.width);
    return how.flags.find('-') != how.flags.npos ? text + std::string(gap, ' ') : std::string(gap, ' ') + text;
}

std::string formatValues(std::string_view text, std::span<const FormatValue> values) {
    std::string made;
    std::size_t next = 0;
    for (;;) {
        auto plain = std::min(text.find('%'), text.size());
        made += text.substr(0, plain);
        if (plain == text.size()) return made;
        text.remove_prefix(plain + 1);
        Conversion how;
        if (text.starts_with('%')) {
            made += '%';
            text.remove_prefix(1);
        } else if (auto length = readConversion(text, how)) {
            text.remove_prefix(length);
            auto index = how.index ? how.index - 1 : next++;
            if (index < values.size()) made += convert(how, values[index]);
        } else {
            made += '%';
        }
    }
}

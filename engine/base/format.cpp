#include "engine/base/format.h"

#include "engine/base/text.h"
#include "engine/base/word_forms.h"

namespace {

// One conversion of a template, as in "%2$-5.1f".
struct Conversion {
    int index = 0;  // counted from 1; 0 takes the next value
    std::string flags;
    int width = 0, precision = -1;
    char letter = 0;
};

}

static bool isOneOf(std::string_view letters, std::string_view text) {
    return !text.empty() && letters.find(text[0]) != letters.npos;
}

// Takes a number from 0 to 99 off the text, or 0 if there is none.
static int takeNumber(std::string_view& text) {
    int number = 0;
    for (; isOneOf("0123456789", text); text.remove_prefix(1)) number = std::min(number * 10 + text[0] - '0', 99);
    return number;
}

// Reads what follows a "%" and takes it off the text; false if that isn't a conversion.
static bool takeConversion(std::string_view& text, Conversion& to) {
    auto rest = text;
    to.index = takeNumber(rest);
    if (isOneOf("$", rest)) rest.remove_prefix(1);
    else {
        to.index = 0;
        rest = text;
    }
    // A space is not a flag: "5% de vida" contains a plain percent sign.
    for (; isOneOf("-+#0", rest); rest.remove_prefix(1)) to.flags += rest[0];
    to.width = takeNumber(rest);
    if (isOneOf(".", rest)) {
        rest.remove_prefix(1);
        to.precision = takeNumber(rest);
    }
    if (!isOneOf("diuxXoeEfFgGcs", rest)) return false;
    to.letter = rest[0];
    text = rest.substr(1);
    return true;
}

static std::string convert(const Conversion& how, const FormatValue& value) {
    double real = value.real;
    std::int64_t whole = value.whole;
    if (value.kind == FormatValue::Text) {
        readNumber(value.text, real);
        readNumber(value.text, whole);
    } else if (value.kind == FormatValue::Whole) real = double(whole);
    else if (std::abs(real) < 9.2e18) whole = std::int64_t(real);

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
    if (how.letter == 'c' && value.kind != FormatValue::Text) text = char(whole);
    else if (value.kind == FormatValue::Whole) text = std::to_string(whole);
    else if (value.kind == FormatValue::Real) text = print("%.14g", real);
    if (how.precision >= 0) {
        std::string_view rest = text;
        for (int i = 0; i < how.precision && !rest.empty(); ++i) takeLetter(rest);
        text.resize(text.size() - rest.size());
    }
    std::string gap(how.width - std::min<std::size_t>(letterCount(text), how.width), ' ');
    return how.flags.find('-') == how.flags.npos ? gap + text : text + gap;
}

// Reads what follows a "{" and takes it off the text; false if that isn't a list of word forms.
static bool takeForms(std::string_view& text, std::string& made) {
    const auto end = text.find('}');
    if (end == text.npos) return false;
    const auto forms = split(text.substr(0, end), "|");
    if (forms.size() < 2) return false;
    made += forms[std::min(wordForm(made), forms.size() - 1)];
    text.remove_prefix(end + 1);
    return true;
}

std::string formatValues(std::string_view text, std::span<const FormatValue> values) {
    std::string made;
    std::size_t next = 0;
    for (;;) {
        auto plain = std::min(text.find_first_of("%{"), text.size());
        made += text.substr(0, plain);
        if (plain == text.size()) return made;
        const bool forms = text[plain] == '{';
        text.remove_prefix(plain + 1);
        Conversion how;
        if (forms) {
            if (!takeForms(text, made)) made += '{';
        } else if (text.starts_with('%')) {
            made += '%';
            text.remove_prefix(1);
        } else if (takeConversion(text, how)) {
            std::size_t index = how.index ? how.index - 1 : next++;
            if (index < values.size()) made += convert(how, values[index]);
        } else {
            made += '%';
        }
    }
}

/*
 * Reads numbers from texts, cuts and joins texts, and decodes and filters UTF-8 letters. The
 * number readers all end in readWhole, for whole numbers, or in takeNumber, for decimal ones; both
 * write their result only on success, so a value that the caller has set before survives a bad
 * text. Much of the rest eats a string_view from the front, where each step must remove at least
 * one byte for the loop to end. Letter counting and both filters rely on takeLetter for decoding.
 */
#include "engine/base/text.h"

#include <locale.h>

#include "engine/base/format.h"
#include "engine/base/take_number.h"

static std::string_view strip(std::string_view text, std::string_view blanks = " \t\n\r\v\f") {
    // For a text of blanks only, the search gives npos: min turns that into the whole length here,
    // and npos + 1 wraps to 0 below, so the result is empty.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

// Accepts the digits only if they are used up to the last one and fit into T, so "12a" fails, as
// does "300" for an unsigned char. A leading "+" fails too, and so does "-" if T is unsigned.
template <class T>
static bool readWhole(std::string_view digits, T& to, int base = 10) {
    T read{};
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), read, base);
    if (error != std::errc() || end != digits.data() + digits.size()) return false;
    to = read;
    return true;
}

bool readNumber(std::string_view text, std::int64_t& to) {
    // Whole numbers are tried first because a double is exact only up to 2^53. The way through
    // double then serves texts such as "3.7", which gives 3, "1e3" and "0x10".
    if (readWhole(strip(text), to)) return true;
    double number;
    // The limit lies just below 2^63, since converting a double that doesn't fit is undefined.
    if (!readNumber(text, number) || !(std::abs(number) < 9.2e18)) return false;
    to = std::int64_t(number);
    return true;
}

bool readNumber(std::string_view text, double& to) {
    text = strip(text);
    if (text.starts_with("0x") || text.starts_with("0X")) {
        std::uint64_t whole;
        if (!readWhole(text.substr(2), whole, 16)) return false;
        to = double(whole);
        return true;
    }
    // takeNumber refuses a leading plus, so one is removed here: "+5" gives 5. "+-5" keeps its
    // plus and "++5" keeps one of two, so both are refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    double read;
    if (!takeNumber(text, read) || !text.empty()) return false;
    to = read;
    return true;
}

// The phones' library has std::from_chars only for whole numbers.
bool takeNumber(std::string_view& text, double& to) {
    // Made once and kept, so that the decimal point is a dot whatever locale the program runs in.
    static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
    // The copy also gives strtod_l the terminating zero that a string_view lacks. It may hold more
    // than the number: of "12em" it takes "12e", strtod_l reads 12, and "em" stays in the text.
    std::string digits(text.substr(0, text.find_first_not_of("+-.0123456789eE")));  // no "inf", no "nan"
    char* end;
    double read = strtod_l(digits.c_str(), &end, plain);
    if (end == digits.c_str() || digits[0] == '+' || !std::isfinite(read)) return false;
    text.remove_prefix(end - digits.c_str());
    to = read;
    return true;
}

bool toMeasure(double number, float& to) {
    constexpr double Largest = 1e5;
    // Written as a negation so that NaN, for which every comparison is false, is refused as well.
    if (!(std::abs(number) <= Largest)) return false;
    to = float(number);
    return true;
}

int wholeNumber(std::string_view text) {
    std::int64_t number = 0;
    readNumber(text, number);
    return std::in_range<int>(number) ? int(number) : 0;
}

double tonumber(std::string_view text, int base) {
    double number = 0;
    if (base == 10) {
        readNumber(text, number);
        return number;
    }
    text = strip(text);
    if (base == 16 && (text.starts_with("0x") || text.starts_with("0X"))) text.remove_prefix(2);
    std::int64_t whole = 0;
    // Other bases make from_chars undefined, so they give 0.
    if (base >= 2 && base <= 36) readWhole(text, whole, base);
    return double(whole);
}

std::int64_t roundHalfUp(double number) { return std::llround(std::floor(number + 0.5)); }

std::vector<std::string> split(std::string_view text, std::string_view delimiter) {
    std::vector<std::string> pieces;
    // An empty delimiter would be found at 0 again and again without shortening the text.
    if (delimiter.empty()) return pieces;
    for (std::size_t end; (end = text.find(delimiter)) != text.npos; text.remove_prefix(end + delimiter.size()))
        pieces.emplace_back(text.substr(0, end));
    // The rest counts even if it is empty, so "a|" gives "a" and "", and an empty text gives one
    // empty piece. Only an empty delimiter gives no pieces, which replaceAll relies on.
    pieces.emplace_back(text);
    return pieces;
}

static const char* const Typed = " \t\n\r";
std::string trim(std::string_view text) { return std::string(strip(text, Typed)); }
std::string ltrim(std::string_view text) {
    return std::string(text.substr(std::min(text.find_first_not_of(Typed), text.size())));
}
std::string rtrim(std::string_view text) { return std::string(text.substr(0, text.find_last_not_of(Typed) + 1)); }

std::string replaceAll(std::string_view text, std::string_view what, std::string_view by) {
    std::string made;
    auto pieces = split(text, what);
    if (pieces.empty()) return std::string(text);
    for (auto& piece : pieces) (made += piece) += by;
    // The loop puts the replacement after the last piece too: "a-b" with "+" for "-" becomes
    // "a+b+", then "a+b".
    made.resize(made.size() - by.size());
    return made;
}

std::string lowerCase(std::string_view text) {
    std::string made(text);
    for (char& c : made)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return made;
}

static bool isWordByte(char c) { return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }

// Each star matches as little as possible. If that fails, only the last one needs to match more, which keeps this fast.
bool matches(std::string_view pattern, std::string_view text) {
    std::size_t at = 0, star = pattern.npos, taken = 0;
    for (std::size_t i = 0; i < text.size();) {
        if (at < pattern.size() && pattern[at] == '*') {
            star = at++;
            taken = i;
        } else if (at < pattern.size() && pattern[at] == text[i]) {
            ++at;
            ++i;
        } else if (star != pattern.npos) {
            // Lets the last star take one more byte and tries again behind it. With "a*bc" and
            // "abbc", the star first takes nothing, "c" fails at the second "b", then the star
            // takes one "b" and the rest fits.
            at = star + 1;
            i = ++taken;
        } else return false;
    }
    // The text is used up, so what remains of the pattern may only be stars.
    return pattern.find_first_not_of('*', at) == pattern.npos;
}

std::string urlencode(std::string_view text) {
    std::string made;
    for (char c : text) {
        if (isWordByte(c) || std::string_view(".-_~").find(c) != std::string_view::npos) made += c;
        else made += format("%%%02X", static_cast<unsigned char>(c));
    }
    return made;
}

std::string urldecode(std::string_view text) {
    std::string made;
    for (; !text.empty(); text.remove_prefix(1)) {
        unsigned char byte;
        // Three bytes go for one, two here and one in the loop's step. An incomplete or wrong
        // escape, such as "%4" at the end or "%zz", stays as it is.
        if (text[0] == '%' && text.size() > 2 && readWhole(text.substr(1, 2), byte, 16)) {
            made += char(byte);
            text.remove_prefix(2);
        } else {
            made += text[0];
        }
    }
    return made;
}

Letter takeLetter(std::string_view& text) {
    // Beyond the end it gives 0, which is no continuation byte, so a letter that is cut short
    // counts as invalid.
    auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    auto lead = byte(0);
    std::size_t size = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    // Keeps the lead byte's share of the code, and each further byte adds six bits: E4 B8 AD gives
    // 4, then 0x138, then 0x4E2D.
    char32_t code = size == 1 ? lead : lead & (0x7F >> size);
    bool whole = lead < 0x80 || (lead >= 0xC2 && lead <= 0xF4);
    for (std::size_t i = 1; i < size; ++i) {
        whole = whole && (byte(i) & 0xC0) == 0x80;
        code = code << 6 | (byte(i) & 0x3F);
    }
    // The least code that needs each size, by size; a smaller one was written with too many bytes.
    static const char32_t Least[] = {0, 0, 0x80, 0x800, 0x10000};
    if (!whole || code < Least[size] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) {
        size = 1;
        code = 0xFFFD;
    }
    Letter letter{text.substr(0, size), code};
    text.remove_prefix(letter.bytes.size());
    return letter;
}

std::size_t letterCount(std::string_view text) {
    std::size_t count = 0;
    for (; !text.empty(); ++count) takeLetter(text);
    return count;
}

static bool isChinese(char32_t code) { return code >= 0x4E00 && code <= 0x9FA5; }

Filtered filter_spec_chars(std::string_view text) {
    std::string kept;
    for (auto rest = text; !rest.empty();) {
        auto letter = takeLetter(rest);
        char first = letter.bytes[0];
        if (isWordByte(first) || first == '_' || first == ' ' || isChinese(letter.code)) kept += letter.bytes;
    }
    // Letters are only ever left out, never changed, so comparing the lengths is enough.
    return {kept, kept.size() != text.size()};
}

// Advances by the length that the first byte announces, so a broken letter takes the bytes after it along.
std::string filter_spec_chars_2(std::string_view text) {
    std::string kept;
    while (!text.empty()) {
        auto lead = static_cast<unsigned char>(text[0]);
        // The ones at the front of the lead byte are the length: 0xE4 announces 3. So a lone E4
        // before "ab" removes all three bytes, where filter_spec_chars keeps "ab".
        std::size_t size = lead >= 0xFE || lead < 0xC0 ? 1 : std::countl_one(lead);
        auto rest = text;
        auto letter = takeLetter(rest);
        if (isWordByte(text[0]) || isChinese(letter.code)) kept += letter.bytes;
        text.remove_prefix(std::min(size, text.size()));
    }
    return kept;
}

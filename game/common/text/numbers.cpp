/*
 * Turns numbers into short strings for labels: numerals, server names and amounts cut down to a
 * unit. In Chinese, numerals and large money amounts come from the string table, while elsewhere
 * digits with K and M do the work. The money functions accept numbers as well as texts, and hand
 * back a text with a slash as it is.
 */
#include "game/common/text/formats.h"

#include "engine/base/text.h"
#include "game/common/text/language.h"
#include "game/common/text/percent.h"

constexpr int Numerals = 10629, RomanNumerals = 11801;  // the texts of one to ten follow these

// In Chinese, up to ten each number has a text of its own. Above that, 15 is built from the
// numeral 5 alone, 20 from the numeral 2 alone, and 23 from both 2 and 3.
std::string getNumberBig(int number) {
    if (!isLanguageZh()) return format("%d", number);
    auto numeral = [](int digit) { return getStringTable(Numerals + digit); };
    const int tens = number / 10, ones = number % 10;
    if (number <= 10) return numeral(number);
    if (ones == 0) return getStringTable(10641, numeral(tens));  // "%s0"
    // "1%s", "%s%s"
    return tens == 1 ? getStringTable(10642, numeral(ones)) : getStringTable(10643, numeral(tens), numeral(ones));
}

// Days 1 to 6 share the numerals, but 7 has its own text.
std::string getWeekBig(int day) {
    if (day < 1 || day > 7) return "0";
    return getStringTable(day == 7 ? 10640 : Numerals + day);  // "7"
}

std::string changeRoman(int number) { return number < 1 || number > 10 ? "" : getStringTable(RomanNumerals + number); }
// `index` counts from 0, so the first of several gets the numeral one. A single item needs no
// number and gets an empty string.
std::string getOperateTitleRoman(int count, int index) { return count > 1 ? changeRoman(index + 1) : ""; }
std::string setServerString(int serverId) { return format("S-%d", serverId % 10000); }

static double numberOf(const FormatValue& value) {
    return value.kind == FormatValue::Text    ? tonumber(value.text)
           : value.kind == FormatValue::Whole ? double(value.whole)
                                              : value.real;
}
static bool isRatio(const FormatValue& value) { return value.text.find('/') != value.text.npos; }

// Thousands from `thousands` on, millions from a hundred times as much.
static std::string shorten(double number, double thousands) {
    // With `thousands` at 1e5, 99,999 stays in full, 123,456 becomes 123K and 12,345,678 becomes
    // 12M. Rounding down keeps the label from promising more than there is.
    if (number >= thousands * 100) return format("%dM", std::floor(number / 1e6));
    return number >= thousands ? format("%dK", std::floor(number / 1e3)) : format("%s", number);
}
// Chinese counts in units of ten thousand, so 1,234,567 passes 123 to the text. Below `from`,
// `shorten` prints the whole number, as its own limit is the same.
static std::string shortenMoney(const FormatValue& amount, double from) {
    if (isRatio(amount)) return std::string(amount.text);
    const double number = numberOf(amount);
    // "%d0K"
    return isLanguageZh() && number >= from ? getStringTable(10644, std::floor(number / 1e4)) : shorten(number, from);
}

std::string formatMoney(const FormatValue& amount) { return shortenMoney(amount, 1e5); }
std::string formatMoney2(const FormatValue& amount) { return shortenMoney(amount, 1e4); }
// Billions must be tested first, as `shorten` would go on counting in millions.
std::string formatBossHurt(double number) {
    return number >= 1e10 ? format("%dG", std::floor(number / 1e9)) : shorten(number, 1e5);
}
static std::string inThousands(double number, std::string_view sign) {
    auto digits = format("%d", number);
    // Goes from right to left, so that inserted signs don't shift the places still to come. The
    // comparison is with 1 for negative numbers, which keeps a sign from landing right behind the
    // minus: -123456 becomes -123,456.
    for (int at = int(digits.size()) - 3; at > (number < 0); at -= 3) digits.insert(at, sign);
    return digits;
}
std::string foramatCurrency(const FormatValue& amount) {
    return isRatio(amount) ? std::string(amount.text) : inThousands(numberOf(amount), thousandsSign());
}

// For labels drawn with a picture of digits, where the units are the characters ";", "<", "=" and ">".
std::string formatABBNum(std::int64_t number) {
    // 1234500 is grouped as 1,234,500. The first group stays in front of the point, the rest loses
    // its commas and final zeros, and two commas select the second unit: "1.2345<". If only zeros
    // follow, as in 5000, the point goes too: "5;".
    auto groups = inThousands(double(number), ",");
    const auto units = std::count(groups.begin(), groups.end(), ',');
    const auto first = std::min(groups.find(','), groups.size());
    auto rest = replaceAll(groups.substr(first), ",", "");
    rest.resize(rest.find_last_not_of('0') + 1);
    return groups.substr(0, first) + (rest.empty() ? "" : "." + rest) +
           (units >= 1 && units <= 4 ? std::string(1, char(':' + units)) : "");
}

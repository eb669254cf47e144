/*
 * Checks the helpers that take text apart and put it together: numbers, splitting, address codes,
 * name filters, templates, literals, digests and Base64. The tests share no state and can run in
 * any order. Much of the input is malformed on purpose, since what a helper falls back to, be it
 * zero, an empty table, the text unchanged or nothing, is part of what is pinned.
 */
#include "engine/base/text.h"

#include "engine/base/digest.h"
#include "engine/base/format.h"
#include "engine/base/literal.h"
#include "engine/base/record.h"
#include "tests/expect.h"

using Texts = std::vector<std::string>;

TEST(Text, ReadsNumbersOrNothing) {
    // A number counts only if the whole text is one, apart from space around it: "12a" gives 0,
    // not 12. "nan", "inf" and "0x1.8", which strtod would take, give 0 too, as does 1e999, which
    // is too large for a double.
    const std::pair<const char*, double> cases[] = {
        {"", 0},   {" 12\t", 12}, {"12a", 0},   {"0x1A", 26}, {"1e3", 1000}, {"-.5", -0.5}, {"+7", 7},
        {"5.", 5}, {"0x-5", 0},   {"+-5", 0},   {"nan", 0},   {"inf", 0},    {"1 2", 0},    {"--1", 0},
        {"0x", 0}, {".", 0},      {"1e999", 0}, {"1e", 0},    {"0x1.8", 0}};
    for (auto [text, number] : cases) EXPECT_EQ(tonumber(text), number) << text;
    EXPECT_EQ(tonumber("ff", 16), 255);
    EXPECT_EQ(tonumber("0xFF4A4A", 16), 0xFF4A4A);
    EXPECT_EQ(tonumber("fg", 16), 0);
    EXPECT_EQ(wholeNumber(" -12.9"), -12);
    // Too large for 32 bits, which gives 0 rather than a wrapped or capped number.
    EXPECT_EQ(wholeNumber("99999999999"), 0);
    EXPECT_EQ(roundHalfUp(2.5), 3);
    // Halves go towards plus infinity; std::round would give -3 here.
    EXPECT_EQ(roundHalfUp(-2.5), -2);
}

TEST(Text, SplitsAndTrims) {
    EXPECT_EQ(split("1||3|", "|"), (Texts{"1", "", "3", ""}));
    // An empty text has one empty part, but an empty separator, in the next check, gives no parts.
    EXPECT_EQ(split("", "."), (Texts{""}));
    EXPECT_EQ(split("a.b", ""), Texts{});
    EXPECT_EQ(trim(" \r\n a b\t"), "a b");
    EXPECT_EQ(ltrim(" a "), "a ");
    EXPECT_EQ(rtrim(" a "), " a");
    EXPECT_EQ(trim(" \n"), "");
    // What was put in is not searched again, or this would not end.
    EXPECT_EQ(replaceAll("a%b%", "%", "%%"), "a%%b%%");
    EXPECT_EQ(replaceAll("aaa", "aa", ""), "a");
}

TEST(Text, CodesAddresses) {
    EXPECT_EQ(urlencode("a b&~._-/é"), "a%20b%26~._-%2F%C3%A9");
    // A plus is read as a space, and a code that is cut off stays as it stands.
    EXPECT_EQ(urldecode("a%20b+%C3%a9%4"), "a b+é%4");
    EXPECT_EQ(urldecode("%-1%zz"), "%-1%zz");
}

TEST(Text, FiltersWhatPlayersType) {
    // U+4E00 and U+9FA5 are the ends of the range of Chinese characters that is kept; the other
    // two are their neighbours just outside.
    const std::string first = "一", last = "龥", before = "䷿", after = "龦";
    // The first filter keeps spaces and underscores, the second drops them as well. After E4 B8
    // the second also loses the "a", which stands where the third byte of that character belongs.
    // The literals are split because a hex escape would take in the "a" or "b" after it.
    struct Case {
        std::string text, kept, letters;
    } cases[] = {{"Ann_1 x", "Ann_1 x", "Ann1x"},
                 {"a-b", "ab", "ab"},
                 {first + last, first + last, first + last},
                 {before + after + "é😀!", "", ""},
                 {"\xE4\xB8"
                  "ab",
                  "ab", "b"},  // an invalid character
                 {"\xFF"
                  "a\xFE\x80"
                  "b",
                  "ab", "ab"},
                 {"a\xE4", "a", "a"}};
    for (auto& [text, kept, letters] : cases) {
        EXPECT_EQ(filter_spec_chars(text).text, kept) << text;
        EXPECT_EQ(filter_spec_chars(text).removed, kept != text) << text;
        EXPECT_EQ(filter_spec_chars_2(text), letters) << text;
    }
}

TEST(Text, StepsThroughLetters) {
    std::string_view text =
        "aé一😀\xC0\xAF\xED\xA0\x80\xE4";  // valid, then overlong, surrogate and truncated characters
    std::vector<char32_t> codes;
    while (!text.empty()) codes.push_back(takeLetter(text).code);
    // Each invalid byte gives one replacement of its own: two for the overlong form, three for the
    // surrogate and one for the truncated character make six.
    const char32_t no = 0xFFFD;
    EXPECT_EQ(codes, (std::vector<char32_t>{'a', 0xE9, 0x4E00, 0x1F600, no, no, no, no, no, no}));
}

TEST(Text, TemplatesFitAnyValues) {
    EXPECT_EQ(format("%s has %d, %02d:%02d, %.1f%%", "Ann", 3, 4, 5, 6.25), "Ann has 3, 04:05, 6.2%");
    // Numbered places don't advance the count, so the plain %s after them still takes the first
    // value.
    EXPECT_EQ(format("%2$s %1$s %s", "a", "b"), "b a a");
    // The value bends to the template and not the other way round: a text is read as a number for
    // %d, true becomes 1, and -1 is shown in hex with 64 bits.
    EXPECT_EQ(format("%d|%s|%s|%s|%d|%x", "12", 3.0, 2.5, true, true, -1), "12|3|2.5|true|1|ffffffffffffffff");
    // A text that is no number counts as 0, a missing value as empty, and unknown codes stay in
    // the text.
    EXPECT_EQ(format("%d %s %n %", "none"), "0  %n %");
    // printf would take "% d" for a placeholder with a space flag; here it is a percent sign
    // before a word.
    EXPECT_EQ(format("5% de %d", 7), "5% de 7");
    // Places beyond the last value are empty. Width and precision count letters, not bytes, so the
    // two bytes of "é" are padded with four spaces.
    EXPECT_EQ(format("%9$s%99999999999999999999$s%5s|%-5s|%.1s", "a", "é", "éa"), "    a|é    |é");
    EXPECT_EQ(format("%99999d", 1).size(), 99u);
    // Precision, like the width above, ends at 99: 1e300 has 301 digits, then come the point and
    // 99 decimals.
    EXPECT_EQ(format("%.99999f", 1e300).size(), 301u + 1 + 99);
    EXPECT_EQ(format("%s", std::string("a%sb")), "a%sb");
}

TEST(Literal, ComesBackAsItWasWritten) {
    auto value = fromJson<Json>(R"([5, -1.5, "a\"\\\n\r\u0000é", true, {"k": [[], {"5": 1}], "a b": 1e15}])");
    EXPECT_EQ(toJson(jxUnserialize(jxSerialize(value))), toJson(value));
    EXPECT_EQ(jxSerialize(Json::list({5, 7})), "{\n[1]=5,\n[2]=7,\n}");
    // Fourteen digits are written out in full, while 1e15 gets an exponent.
    EXPECT_EQ(jxSerialize(Json::list({0.1, 99999999999999, 1e15})), "{\n[1]=0.1,\n[2]=99999999999999,\n[3]=1e+15,\n}");
}

TEST(Literal, ReadsDataAndNothingElse) {
    // Keys that run from 1 make a list in whatever order they come, while a lone 9 stays a key. A
    // nil value leaves no entry under a name but holds its place in a list. Names, calls, sums,
    // comments and unfinished tables are not evaluated: they give the empty table.
    const std::pair<const char*, const char*> cases[] = {{"nil", "null"},
                                                         {"", "[]"},
                                                         {" 5 ", "5"},
                                                         {"'a\\65\\'b'", R"("aA'b")"},
                                                         {"{1,2,{3}}", "[1,2,[3]]"},
                                                         {"{a=1;}", R"({"a":1})"},
                                                         {"1,2", "1"},
                                                         {"{1,nil,3}", "[1,null,3]"},
                                                         {"{[2]='b',[1]='a'}", R"(["a","b"])"},
                                                         {"{[9]=1}", R"({"9":1})"},
                                                         {"{- 0x10, 5., .5e1}", "[-16,5,5]"},
                                                         {"{x=nil}", "[]"},
                                                         // no literals:
                                                         {"print", "[]"},
                                                         {"1+2", "[]"},
                                                         {"{1 2}", "[]"},
                                                         {"{1,2", "[]"},
                                                         {"{,}", "[]"},
                                                         {"{[nil]=1}", "[]"},
                                                         {"'a", "[]"},
                                                         {"{true=1}", "[]"},
                                                         {"'\\999'", "[]"},
                                                         {"5 --x", "[]"},
                                                         {"{f()}", "[]"},
                                                         {"-", "[]"},
                                                         {"{a=", "[]"}};
    for (auto [text, json] : cases) EXPECT_EQ(toJson(jxUnserialize(text)), json) << text;
    // Depth has a limit, so this gives the empty table instead of using up the stack.
    EXPECT_EQ(toJson(jxUnserialize(std::string(100'000, '{'))), "[]");
    EXPECT_EQ(toJson(parseStr2Table("[101,102,[3,-4]]")), "[101,102,[3,-4]]");
    EXPECT_EQ(toJson(parseStr2Table("[]")), "[]");
}

TEST(Digest, MatchesPublishedValues) {
    EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(sha256(""), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    // The key is the first argument, the message the second.
    EXPECT_EQ(hmac("Jefe", "what do ya want for nothing?"),
              "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
}

TEST(Digest, CodesBase64) {
    // Lengths of 0 to 4 bytes cover endings with no, one and two padding signs.
    for (std::string bytes : {"", "f", "fo", "foo", "a\xC1\xCF="}) {
        auto coded = qnBase64Encode::encode(bytes);
        EXPECT_EQ(qnBase64Encode::decode(coded), bytes);
        // This decoder passes over space and line ends around the text; the other one refuses
        // them, as "Zm8=\n" below shows.
        EXPECT_EQ(qnScriptBase64::decodeBase64("\n" + coded + " \r\n"), bytes);
    }
    EXPECT_EQ(qnBase64Encode::encode("fo"), "Zm8=");
    EXPECT_EQ(qnBase64Encode::encode("a\xC1\xCF="), "YcHPPQ==");
    for (auto bad : {"Zm8", "Zm8=\n", "Z===", "Zm=8", "====", "Zm9*"}) EXPECT_FALSE(qnBase64Encode::decode(bad)) << bad;
}

/*
 * Checks the functions that turn raw strings into shown text and those that filter what players
 * type. Each test passes literals straight to a function and compares what comes back, so no
 * running game is needed. Language keys, templates and colour tags come first, then splitting and
 * the rules for typed text.
 */
#include "game/common/text/markup.h"

#include "game/common/text/language.h"
#include "tests/expect.h"

TEST(MarkupTest, ReplacesKeysInBrackets) {
    const std::string text = "【language.hero.name.1001】[language.hero.name.1102] and [language.hero.name.1001]";
    EXPECT_EQ(GetTempStringTranslate(text), "【Caesar】[Leonidas] and [Caesar]");
    EXPECT_EQ(GetTempStringTranslate(text, false), "【Caesar】Leonidas and Caesar");
    // Brackets around anything but a key stay, even with false and even when they don't pair up.
    EXPECT_EQ(GetTempStringTranslate("[no key] 「] []", false), "[no key] 「] []");
    // The first key is a prefix of the second, so a key must be read up to its closing bracket.
    EXPECT_EQ(GetTempStringTranslate("[language.homeBuild.name.1], then [language.homeBuild.name.12]"),
              "[Tower of Light], then [Restaurant]");
}

TEST(MarkupTest, FillsTextsFromTheServer) {
    EXPECT_EQ(getContentString("language.logTemp.temp.13", {"Ann", "5", "1200"}),
              "Ann hit the boss of stage 5 for 1200 damage.");
    EXPECT_EQ(getContentString("language.chatTemp.temp.6", {"language.hero.name.1001"}),
              "This is the hero [Caesar] I cultivated.");
    EXPECT_EQ(getContentString("Hello %s!", {}), "Hello !");
    EXPECT_EQ(getContentString("Hello %s!", {"Ann\u202E"}), "Hello Ann!") << "the rest isn't turned around";
    g_eLanguage = ELanguageType::ru;  // where layouts translate "Victory", too
    EXPECT_TRUE(getContentString("language.logTemp.temp.13", {"Victory", "5", "1200"}).starts_with("Victory "));
}

TEST(MarkupTest, Colours) {
    EXPECT_EQ(getRichColorString("Hi", "0xFF4A4A"), "[color=0xFF4A4A]Hi[/color]");
    EXPECT_EQ(getRichColorString("", "0xFF4A4A"), "");
    // Tags without digits, with a word as colour or without a closing bracket stay as text.
    EXPECT_EQ(removeColorString("[color=0xFF4A4A]Hi[/color]! [color=0x] [color=red]x[color=0x12"),
              "Hi! [color=0x] [color=red]x[color=0x12");
}

TEST(MarkupTest, ANameChangesNothingAroundIt) {
    // The direction marks go, and an invisible U+2060 keeps the rest from being read as a tag.
    EXPECT_EQ(withoutMarkup("\u2066Ann\u202E [color=0xFF0000]"), "Ann [\u2060color=0xFF0000]");
}

TEST(MarkupTest, Pieces) {
    using Pieces = std::vector<std::string>;
    EXPECT_EQ(stringSplit("a\\r\\nb\r\n"), (Pieces{"a\n", "b\n"}));
    EXPECT_EQ(stringSplit("a\n\nb"), (Pieces{"a\n", "\n", "b"}));
    EXPECT_EQ(stringSplit(""), Pieces{});
    EXPECT_EQ(Split("a,b,", ","), (Pieces{"a", "b", ""}));
    // The limit drops the rest: c isn't joined to b.
    EXPECT_EQ(Split("a,b,c", ",", 2), (Pieces{"a", "b"}));
    EXPECT_EQ(Split("abc", ","), Pieces{"abc"});
}

TEST(MarkupTest, WatchesWhatPlayersWrite) {
    EXPECT_TRUE(isValidText("Dawn Blade"));
    for (auto bad : {"O'Neill", "a\"b", "a\\b", "buy GoldSeller now"}) EXPECT_FALSE(isValidText(bad)) << bad;
    // Case doesn't matter, and ten letters become ten stars.
    EXPECT_EQ(repValidText("buy GOLDSELLER now"), "buy ********** now");
    EXPECT_EQ(repValidText("O'Neill"), "O'Neill");
    EXPECT_EQ(isValidNameWith_0to9("12a").text, "12");
    EXPECT_TRUE(isValidNameWith_0to9("12a").removed);
    EXPECT_FALSE(isValidNameWith_0to9("12_3").removed);
    EXPECT_EQ(isValidNameWith_1to9And_AtoZ("Zoë_9!").text, "Zo_9");
}

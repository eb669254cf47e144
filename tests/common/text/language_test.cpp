/*
 * Checks the choice of the language, what changes with it, and the reading of the text files.
 * setLanguageConfig() switches global state that the text, layout and number functions read, so a
 * test calls it first and then compares what they return. The fixture goes back to English after
 * each test. The reader itself is tested with files in a temporary folder, apart from the current
 * language.
 */
#include "game/common/text/language.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/scene/layout/layout.h"
#include "game/common/text/formats.h"
#include "game/common/text/percent.h"
#include "tests/expect.h"
#include "workshop/commands.h"

using enum ELanguageType;

namespace {
struct LanguageTest : testing::Test {
    // Runs even when a test fails, so that later tests find the English texts they expect.
    ~LanguageTest() { setLanguageConfig(en); }
};
}

TEST_F(LanguageTest, FollowsThePhoneAtTheFirstStartAndTheSettingAfterwards) {
    // The phone reports its language, a bar and its locale. Chinese needs the second part, where
    // either a script or a region can decide. An unknown language falls back to English, but an
    // empty report to simplified Chinese.
    for (auto [phone, expected] : {std::pair("zh|zh_CN", zh_cn),
                                   {"zh|zh-Hans-CN", zh_cn},
                                   {"zh|zh_TW", zh_tw},
                                   {"zh|zh-Hant-TW", zh_tw},
                                   {"in|in_ID", id},
                                   {"id|id_ID", id},
                                   {"es|es_MX", spa},
                                   {"ar|ar_EG", ara},
                                   {"ara|", ara},
                                   {"ms|ms_MY", en},
                                   {"xx|", en},
                                   {"", zh_cn}}) {
        // An empty setting stands for the first start. That start stores its choice, so the
        // Japanese phone afterwards changes nothing.
        qnGameCore::setConfigValue("gamelanguage", "");
        initLanguageConfig(phone);
        EXPECT_EQ(g_eLanguage, expected) << phone;
        initLanguageConfig("ja|ja_JP");
        EXPECT_EQ(g_eLanguage, expected) << phone << ", second start";
    }
    for (auto unusable : {"99", "-1", "korean"}) {  // these would show nothing but keys
        qnGameCore::setConfigValue("gamelanguage", unusable);
        initLanguageConfig("ko|ko_KR");
        EXPECT_EQ(g_eLanguage, ko) << unusable;
    }
}

TEST_F(LanguageTest, ChangesTextsFontAndSizeTogether) {
    setLanguageConfig(ru);
    EXPECT_EQ(g_FontSizeAdd, -2);
    EXPECT_EQ(layoutText("Start"), "Начать");
    EXPECT_EQ(layoutSizeAdd, -2);
    EXPECT_EQ(getLanguageFontName(), "ui/font/qnft.ttf");
    const auto russian = getStringTable(10442);
    setLanguageConfig(zh_tw);
    EXPECT_EQ(g_FontSizeAdd, 0);
    EXPECT_EQ(getLanguageFontName(), "ui/font/qnft_fan.ttf");
    EXPECT_EQ(getLanguageRandomName(), "config/language/random_name_english");
    const auto chinese = getStringTable(10442);
    setLanguageConfig(zh_cn);
    // Compared after the next switch: a text that was already fetched keeps its language.
    EXPECT_EQ(chinese, "確定");
    EXPECT_EQ(getStringTable(10442), "确定");
    setLanguageConfig(ms);
    EXPECT_EQ(getStringTable(10442), "OK");
    EXPECT_EQ((std::set{russian, chinese, std::string("OK")}.size()), 3u);
}

TEST_F(LanguageTest, ShowsTheKeyOfAMissingText) {
    setLanguageConfig(ph);  // has no texts
    EXPECT_EQ(getStringTable(10442), "stringTable.10442");
    EXPECT_EQ(getConfigTable(""), "");
    setLanguageConfig(en);
    // A text that is no key is shown unchanged and without a complaint.
    EXPECT_EQ(getConfigTable("A letter from Ann"), "A letter from Ann");
    EXPECT_EQ(getConfigTable(""), "");
    expectWarning("EErrorCode.35306 has no text");
    EXPECT_EQ(getErrorCodeMap(35306), "EErrorCode.35306");
}

TEST_F(LanguageTest, WritesNumbersAsItsPlayersDo) {
    for (auto [language, share, loss, odds, gold] :
         {std::tuple{en, "12.5%", "-7%", "4.20%", "1,234,567"},
          {de, "12,5\u00A0%", "-7\u00A0%", "4,20\u00A0%", "1.234.567"},
          {fr, "12,5\u00A0%", "-7\u00A0%", "4,20\u00A0%", "1\u00A0234\u00A0567"},
          {tr, "%12,5", "-%7", "%4,20", "1.234.567"}}) {
        setLanguageConfig(language);
        EXPECT_EQ(percent(12.5), share);
        // The product is slightly off -7, and those far decimals mustn't be shown.
        EXPECT_EQ(percent(-0.07 * 100), loss) << "the noise of the calculation";
        // The second argument fixes the number of decimals, so a zero is added.
        EXPECT_EQ(percent(4.2, 2), odds);
        EXPECT_EQ(foramatCurrency(1'234'567), gold);
    }
}

TEST_F(LanguageTest, PutsTheFormOfAWordThatGoesWithWhatIsBeforeIt) {
    // The forms stand between braces and are separated by bars. Which one is used depends on the
    // inserted value before them.
    constexpr auto English = "%s {day|days}", Russian = "%s {день|дня|дней}", Arabic = "%s {يوم|أيام}",
                   Korean = "%s{을|를}";
    // Colour tags and closing brackets are skipped when the value is judged. English takes the
    // first form for exactly 1, so 1,001 and 1K get the plural. Russian goes by the last two
    // digits: 21 is like 1, but 12 and 111 are not like 2 and 1. The twenty-digit number fits no
    // 64-bit integer and must still work. Arabic also looks at the last two digits, so 103 is like
    // 3. Korean asks whether the last sound is a consonant, and reads digits aloud for that.
    for (auto [language, text, value, expected] :
         {std::tuple{en, English, "1", "1 day"},
          {en, English, "0", "0 days"},
          {en, English, "1,001", "1,001 days"},
          {en, English, "1K", "1K days"},
          {en, English, "[color=0xFF0002]1[/color]", "[color=0xFF0002]1[/color] day"},
          {fr, "%s {jour|jours}", "0", "0 jour"},
          {ru, Russian, "21", "21 день"},
          {ru, Russian, "3", "3 дня"},
          {ru, Russian, "12", "12 дней"},
          {ru, Russian, "111", "111 дней"},
          {ru, Russian, "99999999999999999999", "99999999999999999999 дней"},
          {ara, Arabic, "2", "2 يوم"},
          {ara, Arabic, "103", "103 أيام"},
          {ko, Korean, "카이사르", "카이사르를"},
          {ko, Korean, "[레오니다스의 검]", "[레오니다스의 검]을"},
          {ko, Korean, "VIP 3", "VIP 3을"},
          {ko, Korean, "Ann", "Ann을"}}) {
        setLanguageConfig(language);
        EXPECT_EQ(format(text, value), expected);
    }
    // Braces without a bar are ordinary text, and so is a brace that is never closed.
    EXPECT_EQ(format("{%s} {a|b", 1), "{1} {a|b") << "no forms";
}

TEST(TextTable, ReadsModulesAndNamesTheirMistakes) {
    const auto folder = testing::TempDir() + "client_language_test";
    const auto packaged = setAssetFolders({testing::TempDir()});
    // The first " = " separates key and text, so a text may contain another. Spaces around both
    // are removed, which is why \s exists for a space at the end. \n is a line break and \- a soft
    // hyphen.
    writeFile(folder + "/stringtable.txt", "# a comment\r\n"
                                           "10001 = One = 1\r\n"
                                           "10002 =\n"
                                           "  10003  =  a\\nb\\-c:\\s  \n"
                                           "10004 without a text\n"
                                           "10001 = Uno");
    // In this file a line without " = " is a key that is its own text.
    writeFile(folder + "/layoutTexts.txt", "Start\n10 = 9 = Ten to nine\nStart\n");
    writeFile(folder + "/trialBoss.txt", "desc1.1 = first\n");
    // A full key may stand in the file of another module, and here its text replaces the one from
    // trialBoss.txt.
    writeFile(folder + "/homeForceBoss.txt", "language.trialBoss.desc1.1 = second\n");
    expectWarning("/stringtable.txt:5: no \" = \"");
    // Unlike in tables, the later of two entries wins: 10001 becomes "Uno".
    expectWarning("/stringtable.txt:6: stringTable.10001 stands further up, too");
    expectWarning("/layoutTexts.txt:3: Start stands further up, too");
    expectWarning("/stringtable.txt was cut off");
    const TextTable texts("client_language_test");
    // The texts are in memory by now, so the lookups below don't need the folder.
    setAssetFolders(packaged);
    const std::map<std::string_view, std::string_view> expected{
        {"stringTable.10001", "Uno"}, {"stringTable.10002", ""}, {"stringTable.10003", "a\nb\u00ADc: "},
        {"Start", "Start"},           {"10", "9 = Ten to nine"}, {"language.trialBoss.desc1.1", "second"}};
    const auto entries = texts.entries();
    EXPECT_EQ((std::map<std::string_view, std::string_view>(entries.begin(), entries.end())), expected);
    for (auto [key, text] : expected) EXPECT_EQ(texts.find(key), text);
    // A missing key gives no value, whereas 10002 exists and is empty.
    EXPECT_EQ(texts.find("stringTable.10004"), std::nullopt);
    std::filesystem::remove_all(folder);
}

TEST(Texts, AreWholeInEnglishAndKeepTheirValuesElsewhere) { checkTexts(); }

#include "game/common/text/language.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/scene/layout/layout.h"
#include "game/common/text/check_texts.h"
#include "tests/expect.h"

using enum ELanguageType;

namespace {
struct LanguageTest : testing::Test {
    ~LanguageTest() { setLanguageConfig(en); }
};
}

TEST_F(LanguageTest, FollowsThePhoneAtTheFirstStartAndTheSettingAfterwards) {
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
        qnGameCore::setConfigValue("gamelanguage", "");
        initLanguageConfig(phone);
        EXPECT_EQ(g_eLanguage, expected) << phone;
        initLanguageConfig("ja|ja_JP");
        EXPECT_EQ(g_eLanguage, expected) << phone << ", second start";
    }
    for (auto unusable : {"99", "-1", "korean"}) {  // would show nothing but keys for ever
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
    EXPECT_EQ(chinese, "確定");
    EXPECT_EQ(getStringTable(10442), "确定");
    setLanguageConfig(ms);
    EXPECT_EQ(getStringTable(10442), "Confirm");
    EXPECT_EQ((std::set{russian, chinese, std::string("Confirm")}.size()), 3u);
}

TEST_F(LanguageTest, ShowsTheKeyOfAMissingText) {
    setLanguageConfig(ph);  // has no texts at all
    EXPECT_EQ(getStringTable(10442), "stringTable.10442");
    EXPECT_EQ(getConfigTable(""), "");
    setLanguageConfig(en);
    EXPECT_EQ(getConfigTable("A letter from Ann"), "A letter from Ann");
    EXPECT_EQ(getConfigTable(""), "");
    expectWarning("EErrorCode.35306 has no text");
    EXPECT_EQ(getErrorCodeMap(35306), "EErrorCode.35306");
}

TEST(TextTable, ReadsModulesAndNamesTheirMistakes) {
    const auto folder = testing::TempDir() + "client_language_test";
    const auto packaged = setAssetFolders({testing::TempDir()});
    writeFile(folder + "/stringtable.txt", "# a comment\r\n"
                                           "10001 = One = 1\r\n"
                                           "10002 =\n"
                                           "  10003  =  a\\nb:\\s  \n"
                                           "10004 without a text\n"
                                           "10001 = Uno");
    writeFile(folder + "/layoutTexts.txt", "Start\n10 = 9 = Ten to nine\nStart\n");
    writeFile(folder + "/trialBoss.txt", "desc1.1 = first\n");
    writeFile(folder + "/homeForceBoss.txt", "language.trialBoss.desc1.1 = second\n");
    expectWarning("/stringtable.txt:5: no \" = \"");
    expectWarning("/stringtable.txt:6: stringTable.10001 stands further up, too");
    expectWarning("/layoutTexts.txt:3: Start stands further up, too");
    expectWarning("/stringtable.txt was cut off");
    const TextTable texts("client_language_test");
    setAssetFolders(packaged);
    const std::map<std::string_view, std::string_view> expected{
        {"stringTable.10001", "Uno"}, {"stringTable.10002", ""}, {"stringTable.10003", "a\nb: "},
        {"Start", "Start"},           {"10", "9 = Ten to nine"}, {"language.trialBoss.desc1.1", "second"}};
    const auto entries = texts.entries();
    EXPECT_EQ((std::map<std::string_view, std::string_view>(entries.begin(), entries.end())), expected);
    for (auto [key, text] : expected) EXPECT_EQ(texts.find(key), text);
    EXPECT_EQ(texts.find("stringTable.10004"), std::nullopt);
    std::filesystem::remove_all(folder);
}

TEST(Texts, AreWholeInEnglishAndKeepTheirValuesElsewhere) { checkTexts(); }

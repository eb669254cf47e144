// The player's profile, looks, sound, language and gift codes, by taps.
#include "engine/base/settings.h"
#include "engine/base/log.h"
#include "engine/phone/device.h"
#include "engine/scene/slider.h"
#include "game/city/settings/set_wnd.h"
#include "game/city/settings/text_checks.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/set_handler.h"
#include "game/social/chat/chat_handler.h"
#include "server/common/calendar.h"
#include "server/common/player.h"
#include "tests/entry/login/enroll.h"
#include "tests/entry/tutorial/pupil.h"
#include "tests/game.h"

using testing::HasSubstr;

// Can be called from any window of the city, because it closes whatever is open before it taps the
// face on the main screen.
static void openProfile(Game& game) {
    game.closeWindows();
    game.run(0.5);
    game.tap("face");
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzSetWnd");
}
// Closes nothing first, unlike openProfile, because the login window holding the button must stay
// open.
static void openLoginSettings(Game& game) {
    game.run(0.5);
    game.tap("settings");
    game.run(0.5);
}
// Scrolls before asking for the cell, since a list may have no cell for a row that is out of view.
// The index counts from 0, and the short run lets the list settle before the cell is used.
static Node& cellOf(Game& game, const char* list, int index) {
    auto& view = dynamic_cast<ListView&>(game.part(list));
    view.scrollTo(index, 0);
    game.run(0.1);
    return *view.cell(index);
}
static void tapCell(Game& game, const char* list, int index) {
    forgetLastTap();  // the list has just come under the finger
    // The cell is known by its index and not by a name, so the tap goes to the middle of its place
    // on the screen.
    game.tap(cellOf(game, list, index).screenRect().center());
}

TEST(Settings, TheProfileTicksAndTakesANewSloganAndHead) {
    Game game({.start = Start::InGame});
    openProfile(game);
    std::string clock = game.text("clock"), left = game.text("refreshIn");
    // A little over two seconds, so both clocks must have moved on even if the reading above fell
    // just before a tick.
    game.run(2.1);
    EXPECT_NE(game.text("clock"), clock);
    // This compares text, which puts a countdown in the right order as long as its fields keep
    // their width.
    EXPECT_LT(game.text("refreshIn"), left);

    int slogan = g_Self::getSloganId();
    game.tap("toSlogan");
    // Cells count from 0 and slogans from 1, so cell 3 is slogan 4, the number awaited below.
    tapCell(game, "slogans", 3);
    game.back();
    game.run(1);
    EXPECT_EQ(g_Self::getSloganId(), slogan) << "the back key sends nothing";
    game.tap("toSlogan");
    tapCell(game, "slogans", 3);
    // Closing is what sends the choice. The back key above dropped the same choice, so the pair
    // shows the difference between the two ways out.
    game.tap("close");
    ASSERT_TRUE(game.until([] { return g_Self::getSloganId() == 4; }));
    EXPECT_EQ(game.text("slogan"), qnSloganTable[4].desc());

    int head = g_Self::getHeadId();
    game.tap("toHead");
    // Nothing has been picked yet, so the picture being worn is the chosen one, and wearing it
    // again brings a notice instead of a change.
    game.tap("wearHead");
    EXPECT_EQ(game.notice(), "You are already using this picture.");
    tapCell(game, "heads", 7);
    game.tap("wearHead");
    EXPECT_TRUE(game.until([&] { return g_Self::getHeadId() != head; }));
    game.tap("close");
    EXPECT_TRUE(game.shown("info_page")) << "back to the profile first";
    game.tap("close");
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Settings, ANewPlayerTakesANewNameAndIsLikedOnTheSecondDay) {
    Game game;
    enterUntaught(game);
    openProfile(game);
    EXPECT_EQ(game.text("likes"), "0");
    game.tap("rename");
    game.run(0.5);
    game.type("input", "Marigold");
    // The same button is pressed twice because the new name is followed by a second question. One
    // press would leave the old name in place.
    for (int question = 0; question < 2; ++question) {
        game.tap("confirm");
        game.run(0.5);
    }
    EXPECT_EQ(g_Self::getName(), "Marigold");

    // The clock jumps a whole day, then three seconds of play let both sides notice the new date
    // before the profile is opened again.
    game.clock.advance(Day);
    game.run(3);
    openProfile(game);
    EXPECT_EQ(game.text("likes"), "1");
    game.tap("like");
    EXPECT_TRUE(game.until([&] { return game.top() == "tzLikeWnd"; })) << game.top();
}

TEST(Settings, TheServersClockKeepsDateAndTimeInOneZone) {
    Game game({.start = Start::InGame});
    // Eight hours in seconds, 28800. At the moment set below it is already 07:50 on 1 January in
    // that zone, so a clock that took its date from one zone and its time from another would show
    // a day and an hour that do not belong together.
    int zone = std::exchange(g_ServerZone, 8 * 3600);
    g_Self::kTimeHandler->setServerTime(1'798'761'000);  // ten minutes before the end of the year, UTC
    showSetWnd();
    EXPECT_THAT(game.text("clock"), testing::StartsWith("2026-12-31 23:50"));
    // The zone is a global that outlives this game, so it is put back for the tests that follow.
    g_ServerZone = zone;
}

TEST(Settings, AFrameIsActivatedWornAndMakesHeroesStronger) {
    constexpr int Starlight = 10;
    Game game({.start = Start::InGame});
    game.player().give(EResourceType::Props, qnHeadFrameTable[Starlight].propsId, 1);
    // Gives the prop time to reach the client, so that the strength read next is a settled value
    // and a later rise comes from the frame.
    game.run(1.5);
    auto power = g_Self::getFightValue();
    openProfile(game);
    game.tap("toFrame");
    // In this list the cell index equals the frame's id, as the name check below confirms. The
    // styles in the next test are shifted by one.
    tapCell(game, "frames", Starlight);
    // Makes the open window refresh itself while an unworn frame is chosen. A refresh that went
    // back to the worn frame would fail the next line.
    Event_Update_Like.send();
    EXPECT_EQ(game.text("frameName"), "Starlight") << "news leave the choice alone";
    EXPECT_FALSE(game.shown("wearFrame"));
    game.tap("activate");
    ASSERT_TRUE(game.until([&] { return game.top() == "tzActiveWnd"; }));
    game.closeWindows();
    EXPECT_GT(g_Self::getFightValue(), power);

    openProfile(game);
    game.tap("toFrame");
    tapCell(game, "frames", Starlight);
    // The one button has given way to the other: a frame that is not yet activated offers
    // activation, an activated one offers wearing.
    EXPECT_FALSE(game.shown("activate"));
    game.tap("wearFrame");
    ASSERT_TRUE(game.until([] { return g_Self::getHeadFrameId() == Starlight; }));
    // The cell is fetched again, as the list may have rebuilt its cells when the frame changed.
    EXPECT_TRUE(cellOf(game, "frames", Starlight).find("worn")->visible);
    game.tap("wearFrame");
    EXPECT_EQ(game.notice(), "You are already wearing this frame.");
}

TEST(Settings, AStyleIsActivatedAndWornAtOnce) {
    constexpr int Moon = 3;
    Game game({.start = Start::InGame});
    game.player().give(EResourceType::Props, qnPlayerStyleTable[Moon].propsId, 1);
    game.run(1.5);
    openProfile(game);
    game.tap("toStyle");
    EXPECT_FALSE(game.shown("use")) << "the chosen one is worn";
    // Style 3 sits in cell 2, because this list starts with style 1.
    tapCell(game, "styles", Moon - 1);
    Event_Update_BaseInfo.send();  // a point of stamina
    EXPECT_EQ(game.text("use"), "Activate");
    game.tap("use");
    ASSERT_TRUE(game.until([&] { return game.top() == "tzActiveWnd"; }));
    EXPECT_EQ(game.text("tzPlayerStyleWnd.use"), "Use");
    // The window announcing the activation is still on top, so the short name means its own
    // button. That wears the style directly, without going back to the list.
    game.tap("use");
    ASSERT_TRUE(game.until([] { return g_GameData::RoleBaseInfo->StyleId == Moon; }));
    EXPECT_FALSE(game.shown("tzPlayerStyleWnd.use"));
}

TEST(Settings, VolumesAndSwitchesOutliveARestart) {
    {
        // The inner block ends this first game before the second one starts, so the settings can
        // only come back from what the device stored.
        Game game({.start = Start::InGame});
        openProfile(game);
        game.tap("sound");
        Rect bar = game.part("music").screenRect();
        // The middle of the bar stands for half of the range, which is why the restarted game is
        // expected to show 50, give or take 1.
        game.tap(bar.center() + Point{0, 22});  // anywhere on the knob's height will do
        game.tap("askPoints");
        EXPECT_FALSE(g_Self::kSetHandler->getOlvanePointNotifyState());
    }
    Game game({.start = Start::InGame, .sameDevice = true});
    openProfile(game);
    game.tap("sound");
    EXPECT_NEAR(dynamic_cast<Slider&>(game.part("music")).value(), 50, 1);
    // The untouched slider and switch are checked too, to show that storing one setting leaves its
    // neighbours alone.
    EXPECT_EQ(dynamic_cast<Slider&>(game.part("effects")).value(), 100);
    EXPECT_FALSE(dynamic_cast<Toggle&>(game.part("askPoints")).selected());
    EXPECT_TRUE(dynamic_cast<Toggle&>(game.part("hearEffects")).selected());
}

TEST(Settings, TheLoginScreenChangesItsLanguageInPlace) {
    Game game;
    enroll(game);
    openLoginSettings(game);
    game.tap("de");
    game.run(1);
    EXPECT_EQ(game.part("qnLoginWnd.settings").findAs<Label>("name")->text(), "Optionen");
    openLoginSettings(game);
    // The language in use cannot be picked again, so its disabled button shows that the choice
    // took hold.
    EXPECT_FALSE(dynamic_cast<Button&>(game.part("de")).enabled());
    game.tap("close");
    game.enter();
    EXPECT_EQ(g_eLanguage, ELanguageType::de);
}

TEST(Settings, ANetworkWithoutAPageOfOursSaysSo) {
    Game game({.start = Start::InGame});
    game.closeWindows();
    showCommunityWnd();
    game.run(0.5);
    std::string opened;
    // Catches the address instead of opening a browser. The function refers to a local variable,
    // so it must be removed before this test returns.
    g_openUrl = [&](const std::string& address) { opened = address; };
    game.tap("btnDiscord");
    EXPECT_EQ(game.notice(), "Coming soon!");
    // The same button now finds a configured address, with no need to reopen the window.
    qnGameCore::setConfigValue("site_discord", "https://discord.example/heroes");
    game.tap("btnDiscord");
    EXPECT_EQ(opened, "https://discord.example/heroes");
    g_openUrl = nullptr;
}

TEST(Settings, AGiftCodeCountsOnce) {
    Game game({.start = Start::InGame});
    auto diamonds = [] { return getResourceByType(EResourceType::Money, EMoneyType::Diamond); };
    auto before = diamonds();
    // Opens the profile afresh for every attempt, so nothing from the previous code or its windows
    // carries over.
    auto redeem = [&](const char* code) {
        openProfile(game);
        game.tap("code");
        game.type("input", code);
        game.tap("confirm");
        game.run(1);
    };
    redeem("");
    EXPECT_EQ(game.notice(), "Enter a gift code first.");
    redeem("WEL-COME!");
    EXPECT_EQ(game.text("tzCodeWnd.input"), "");
    redeem("WELCOME");
    EXPECT_EQ(game.text("input"), "WELCOME");
    // Measured across all three attempts: the total rises by one award, so the two earlier ones
    // gave nothing.
    EXPECT_EQ(diamonds(), before + 100);
}

TEST(Settings, AMailIsTranslatedAgainIntoTheLanguagePicked) {
    Game game({.start = Start::InGame});
    auto& chat = g_Self::kChatHandler;
    // The colour tags are there on purpose. The expected results hold the bare word, so
    // translation must strip them.
    chat->transMailCache = "[color=0xFF0000]Hello[/color]";
    chat->translateMail();
    ASSERT_TRUE(game.until([&] { return chat->endTransStr == "(en) Hello"; }));
    game.run(0.5);
    game.tap("language");
    game.run(0.5);
    game.tap(format("target%d", ETranslateType::de));
    // Closing the language window is enough to translate the cached mail again; the test makes no
    // second request.
    game.tap("close");
    EXPECT_TRUE(game.until([&] { return chat->endTransStr == "(de) Hello"; }));
}

TEST(TextChecks, SlipsInPlaceholdersAreFound) {
    // Each text is paired with the number of slips expected in it. A doubled percent sign and a
    // percent after a plain number are fine, while a lone one after a placeholder, a space inside
    // a placeholder and a capital letter are slips.
    const std::pair<const char*, int> cases[] = {{"%d%% more", 0}, {"%d% more", 1},  {"%s%s", 0}, {"50% stronger", 0},
                                                 {"by % d", 1},    {"%D and %S", 2}, {"%s% s", 2}};
    for (auto [text, findings] : cases) EXPECT_EQ(std::ssize(findFormatError(text)), findings) << text;
}

TEST(TextChecks, TheToolLogsWhatItFindsInTheLanguageTapped) {
    Game game;
    enroll(game);
    openLoginSettings(game);
    game.tap("checkTexts");
    std::string log;
    // Takes the place of the log listener and keeps the earlier one, which is restored at the end
    // because this one writes to a local string.
    auto before = std::exchange(g_onLog, [&](std::string_view line) { (log += line) += "\n"; });
    // Picking the tab chooses the check and tapping the language runs it. The log is emptied
    // first, so the result holds the lines of this run alone; it also stays in log until the next
    // call.
    auto check = [&](const char* tab, const char* language) {
        log.clear();
        game.tap(tab);
        game.tap(language);
        return log;
    };
    EXPECT_THAT(check("placeholders", "ru"), HasSubstr("10------------------- Flag: OKOKOKOKOK -------------------"));
    // Looks at the same run as the line above. It must stay ahead of the next check, which empties
    // the log.
    EXPECT_THAT(log, testing::Not(HasSubstr("formatError")));
    EXPECT_THAT(check("chinese", "zh_tw"), testing::Not(HasSubstr("key:language")));
    EXPECT_THAT(check("errors", "en"), HasSubstr("errorCode: OKOKOKOKOK"));
    EXPECT_THAT(check("vip", "en"), HasSubstr("viptdesc: OKOKOKOKOK"));
    EXPECT_THAT(check("buttons", "ru"), HasSubstr("xml:key -------------------Add friend    "));
    // The tool leaves the game in the language tapped last, which is the one of the check just
    // above.
    EXPECT_EQ(g_eLanguage, ELanguageType::ru);
    g_onLog = before;
}

/*
 * Fills item slots, the money bar and the count dialogs with data and reads back what they show
 * and where a tap leads. The Items fixture swaps the functions that open tips for recorders that
 * write to one shared string, and its destructor puts the former ones back. Balances are written
 * straight into g_GameData, and an event then tells the bar to refresh. Counting up, fading and
 * taps soon after opening depend on time, so those tests must run the game between their steps.
 */
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/money.h"
#include "game/common/window/quality.h"
#include "protocol/exchange.h"
#include "tests/expect.h"
#include "tests/game.h"

static std::string opened;  // what the last tap opened

namespace {
struct Items : testing::Test {
    Items() {
        showAwardTip.by([](int type, int id) { opened = format("award %d %d", type, id); });
        showEquipFragTipsWnd.by([](int id) { opened = format("equip %d", id); });
        showMowenTipsWnd.by([](MowenTip tip) { opened = format("rune %d", tip.templateId); });
        showHeroGetWay.by([](int id) { opened = format("hero way %d", id); });
        showGetWayWnd.by(
            [](int type, int id, std::int64_t count) { opened = format("way %d %d %d", type, id, count); });
    }
    // Assigns all five at once, so the order here must match the order of the tuple.
    ~Items() { std::tie(showAwardTip, showEquipFragTipsWnd, showMowenTipsWnd, showHeroGetWay, showGetWayWnd) = others; }
    // Clears the record first, so an empty result means that this tap opened nothing. It calls the
    // item directly, so windows above it don't matter.
    std::string tapped() {
        opened.clear();
        item.tap();
        return opened;
    }
    // Members are initialised before the body of the constructor, so these copies are taken before
    // by() replaces anything.
    std::tuple<decltype(showAwardTip), decltype(showEquipFragTipsWnd), decltype(showMowenTipsWnd),
               decltype(showHeroGetWay), decltype(showGetWayWnd)>
        others{showAwardTip, showEquipFragTipsWnd, showMowenTipsWnd, showHeroGetWay, showGetWayWnd};
    Game game{{.start = Start::Empty}};
    // Declared after game, because the layer it is added to needs a running game.
    tzItem& item = Windows::layer()->add<tzItem>();
};
}

TEST_F(Items, ShowEveryKindOfResource) {
    using T = EResourceType;
    // What a kind shows: its number, the mark of a fragment and the effect for rare things, and
    // then the start of what a tap must record.
    struct Case {
        int type, id;
        bool counted, fragment, rare;
        const char* tip;
    };
    int equip = qnEquipTable.begin()->id, rune = qnMowenTable.begin()->id, hero = qnHeroTable.begin()->id;
    // Heroes are the one kind here without a number. Fragments of equipment open the general tip,
    // although whole equipment has its own.
    for (auto& c : {Case{T::Money, EMoneyType::Gold, true, false, false, "award"},
                    {T::Money, EMoneyType::Diamond, true, false, true, "award"},
                    {T::Props, qnPropsTable.begin()->id, true, false, false, "award"},
                    {T::Item, qnItemTable.begin()->id, true, false, false, "award"},
                    {T::Box, qnBoxTable.begin()->id, true, false, false, "award"},
                    {T::Gem, qnGemTable.begin()->id, true, false, false, "award"},
                    {T::Equip, equip, true, false, false, "equip"},
                    {T::EquipFrag, equip, true, true, false, "award"},
                    {T::Hero, hero, false, false, true, "award"},
                    {T::HeroFrag, hero, true, true, true, "award"},
                    {T::Mowen, rune, true, false, false, "rune"},
                    {T::Flag, qnFlagTable.begin()->id, true, false, false, "award"}}) {
        SCOPED_TRACE(c.type);
        // One item is filled again and again, so each call must also hide what the last one
        // showed. A rune follows a hero fragment here and must lose both the mark and the effect.
        item.refreshAward(c.type, c.id, 12345678, {.effect = true});
        // A part that was never created counts as hidden, just like one that was switched off.
        EXPECT_EQ(item.lbNum && item.lbNum->visible, c.counted);
        EXPECT_EQ(item.spriteFrag && item.spriteFrag->visible, c.fragment);
        EXPECT_EQ(item.scrollEffect && item.scrollEffect->visible, c.rare);
        EXPECT_FALSE(item.lbName->text().empty());
        // This picture stands for an icon that wasn't found.
        EXPECT_NE(item.spriteIcon->texture()->name, "image/tz_icon/invalid/invald.png");
        EXPECT_TRUE(tapped().starts_with(c.tip)) << opened;
    }
}

TEST_F(Items, OutliveMissingRowsAndOddNumbers) {
    // Announced before the loop, in which the missing money row causes it.
    expectWarning("can not find moneyCsv: 999");
    // Without a row each type falls back to a quality of its own, and even a type that doesn't
    // exist gets one.
    for (auto [type, quality] : {std::pair{EResourceType::Hero, 7},
                                 {EResourceType::Item, 5},
                                 {EResourceType::Money, -1},
                                 {EResourceType::Mowen, -1},
                                 {EResourceType::Flag, 4},
                                 {99, 5}}) {
        // The count may be a text, which is shown as it is.
        item.refreshAward(type, 999, "3/10");
        EXPECT_EQ(getAwardQuality(type, 999), quality) << type;
        EXPECT_EQ(item.lbNum ? item.lbNum->text() : "3/10", "3/10");
    }
    // Numbers outside the range of frames go to the nearest end: -1 gives frame 1 and 12 gives
    // frame 8.
    EXPECT_EQ(qnColor::getOtherFrameTex(-1), "image/tz_frame/other_frame_1.png");
    EXPECT_EQ(qnColor::getOtherFrameTex(12), "image/tz_frame/other_frame_8.png");
    EXPECT_EQ(qnColor::getBagFrameTex(1), "image/tz_bag/bag_frame2.png");
    EXPECT_EQ(qnColor::getItemColorHex(999), "0x4EC7FF") << "a step that no colour holds counts as blue";
}

TEST_F(Items, LeadToWhereMoreIsUntilTheyAreFilledAgain) {
    int hero = qnHeroTable.begin()->id;
    // The last argument makes a tap lead to where the fragments are found, even with the tip
    // switched off below.
    item.refreshHeroFrag(EResourceType::HeroFrag, hero, true);
    item.needTip = false;
    EXPECT_EQ(tapped(), format("hero way %d", hero));
    // Filling the item again forgets that way. The tip is still off, so the tap opens nothing.
    item.refreshAward(EResourceType::Money, 1, 5);
    EXPECT_EQ(tapped(), "");
    item.needTip = true;
    EXPECT_EQ(tapped(), "award 1 1");
    // The way takes precedence over the tip, which is still switched on, and the 40 is handed on
    // to the window.
    item.setShowGetWay(EMoneyType::Arena, EGetWayType::NormalItem,
                       AwardInfo{EResourceType::Money, EMoneyType::Arena, 40});
    EXPECT_EQ(tapped(), "way 1 16 40");
    // The item's own handler comes before both the way and the tip.
    item.onTap = [] { opened = "own"; };
    EXPECT_EQ(tapped(), "own");
}

TEST_F(Items, ShowStarsOfEquipmentFromPurpleOn) {
    item.refreshEquip({.equip = {.Quality = EQuality::Blue, .Star = 7}});
    // Below purple the stars aren't even created, so the pointer stays null.
    EXPECT_FALSE(item.nodeStar);
    item.refreshEquip({.equip = {.Quality = EQuality::Purple, .Star = 7}});
    // Seven stars are shown as two lit ones.
    EXPECT_EQ(item.nodeStar->lit(), 2);
    item.refreshEquip({.equip = {.Quality = EQuality::Purple}});
    // The node already exists from the call before, so it is hidden and not null.
    EXPECT_FALSE(item.nodeStar->visible);
}

TEST_F(Items, FadeAfterAMoment) {
    item.refreshAward(EResourceType::Money, 1, 5);
    // After 0.8 seconds the item is still fully visible, after 2.5 in all it is gone. Only the
    // inside is hidden.
    item.fadeOut(1.5f);
    game.run(0.8f);
    EXPECT_EQ(item.opacity, 1);
    game.run(1.7f);
    EXPECT_FALSE(item.inside().visible);
}

// An increase counts up in ten steps after a moment. A decrease doesn't, and stamina never does.
TEST_F(Items, MoneysCountUp) {
    // Replaces the whole list, so a money that isn't named here counts as 0. That is why stamina
    // shows 0/120.
    auto own = [](int money, std::int64_t count) { g_GameData::MoneyList.edit() = {{.Id = money, .Count = count}}; };
    own(EMoneyType::Gold, 100);
    auto& bar = Panel(*Windows::layer()).money({EMoneyType::Gold, EMoneyType::Tili, NotMoney});
    // The bar holds its entries in reverse order: the first of the three moneys is child 2.
    auto texts = [&](int i) { return bar.children()[2 - i]->findAs<Label>("num")->text(); };
    EXPECT_EQ(texts(0), "100");
    EXPECT_EQ(texts(1), "0/120");
    own(EMoneyType::Gold, 125);
    Event_Update_Money.send();
    // The label is on its way from 100 to 125 and shows a whole number in between.
    game.run(0.45f);
    EXPECT_EQ(texts(0), "106");
    game.run(1);
    EXPECT_EQ(texts(0), "125");
    own(EMoneyType::Gold, 20);
    Event_Update_Money.send();
    game.run(0.3f);
    EXPECT_EQ(texts(0), "20");
    // The third place was reserved with NotMoney. A later update of the moneys must leave its text
    // alone.
    bar.refreshOtherItem(2, "icon/friend", "3 friends");
    Event_Update_Money.send();
    EXPECT_EQ(texts(2), "3 friends");
}

TEST(CountDialog, StepsStopAtRoundNumbersAndAtTheEnds) {
    Game game{{.start = Start::Empty}};
    int confirmed = -1;
    // Opens a new dialog, presses one button once and returns the number shown.
    auto counts = [&](int start, int most, const char* button) {
        showItemBatchWnd({.most = most, .start = start, .confirm = [&](int count) { confirmed = count; }});
        // Calls the button itself instead of touching the screen, so no pause after opening is
        // needed.
        static_cast<Button&>(game.part(button)).tap();
        return game.text("number");
    };
    struct Step {
        int from, most;
        const char *button, *shown;
    };
    // min and max move by ten at most: 37 goes to the round 30, but 12 to 2 and 81 to 91. They end
    // at 1 and at the highest count, as 91 does at 97. A start above the highest count is cut, so
    // 7 of 5 becomes 5, and with nothing available the count stays 0.
    for (auto& step : {Step{37, 99, "min", "30/99"},
                       {25, 99, "min", "20/99"},
                       {20, 99, "min", "10/99"},
                       {12, 99, "min", "2/99"},
                       {10, 99, "min", "1/99"},
                       {1, 99, "min", "1/99"},
                       {1, 97, "max", "10/97"},
                       {75, 97, "max", "80/97"},
                       {81, 97, "max", "91/97"},
                       {91, 97, "max", "97/97"},
                       {5, 97, "dec", "4/97"},
                       {97, 97, "add", "97/97"},
                       {7, 5, "add", "5/5"},
                       {1, 0, "add", "0/0"},
                       {1, 0, "min", "0/0"}})
        EXPECT_EQ(counts(step.from, step.most, step.button), step.shown) << step.from << step.button;
    // Leaves a dialog open at 4, which the tap below confirms.
    counts(3, 9, "add");
    game.run(0.2f);
    game.tap("confirm");
    EXPECT_EQ(confirmed, 4);
    EXPECT_EQ(game.top(), "");
}

TEST_F(Items, NumbersFollowTheSizeOfALanguageChosenLater) {
    auto sizeIn = [](const char* language) {
        useLanguage(language);
        // A new item for each language, so its size must come from the language chosen now and not
        // from a value kept since the first one.
        tzItem item;
        item.setItemNumber("5");
        return item.lbNum->style().size;
    };
    const float english = sizeIn("en");
    EXPECT_LT(sizeIn("ru"), english);
    EXPECT_EQ(sizeIn("en"), english);
}

TEST_F(Items, KeepTheirNumbersReadableHoweverSmallTheyAre) {
    item.scale = {0.4f, 0.4f};
    item.setItemNumber("50");
    // The scale shrinks the text too. At 0.4 the style must be larger than 37.5 for more than 15
    // to remain.
    EXPECT_GT(item.lbNum->style().size * item.scale.y, 15);
}

TEST(CountDialog, BuysMoneyAfterAskingOnceMore) {
    Game game{{.start = Start::Empty}};
    std::string sent;
    // Catches requests instead of sending them. The lambda writes to a local string, so the former
    // road has to be put back at the end.
    auto road = std::exchange(g_gameRoad, [&](Request request) { sent = request.name + request.text; });
    const std::int64_t priceOfFive = qnMoneyExchangeTable[EMoneyType::BarGeneral].costOf(0, 5);
    // One diamond too few for five, so the first try fails and the tap on dec makes the purchase
    // affordable.
    g_GameData::MoneyList.edit() = {{.Id = EMoneyType::Diamond, .Count = priceOfFive - 1}};
    showBuyMoneyWnd(EMoneyType::BarGeneral, 5);
    game.run(0.2f);
    game.tap("confirm");
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");  // not enough diamonds
    Windows::top()->hide();
    game.run(0.3f);
    game.tap("dec");
    game.tap("confirm");
    EXPECT_EQ(game.top(), "tzMessageBoxWnd");
    game.run(0.2f);
    game.tap("confirm");
    // The request leaves only after the second question, with the lowered count.
    EXPECT_EQ(sent, R"(GS_Exchange_Money_Req{"MoneyType":14,"Count":4})");
    EXPECT_EQ(game.top(), "");
    // The title of the button depends on what is paid with.
    showBuyMoneyWnd(EMoneyType::BarSoldier);  // paid with friendship points
    EXPECT_EQ(game.part("confirm").findAs<Label>("title")->text(), "Exchange");
    g_gameRoad = road;
}

TEST(CountDialog, SurvivesTheSecondTapOfAHastyFinger) {
    Game game({.start = Start::Empty});
    showItemBatchWnd({.confirm = [](int) {}});
    // A tap beside the dialog closes it, but not in the moment it opens. The same tap works 0.3
    // seconds later.
    game.tap(Point{20, 20});
    EXPECT_EQ(game.top(), "tzItemBatchWnd");
    game.run(0.3);
    game.tap(Point{20, 20});
    EXPECT_EQ(game.top(), "");
}

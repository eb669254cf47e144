// Comparing, wearing, locking, raising and breaking down runes.
#include "engine/scene/stage.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/growth/detail_wnd.h"
#include "game/heroes/runes/mowen_handler.h"
#include "protocol/formation.h"
#include "protocol/rune.h"
#include "protocol/smelt.h"
#include "tests/patient_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

// Follows runes through the windows that compare, wear and break them down, then puts the same
// rules to the server directly. The window tests look at what is selected, what it would yield and
// which requests leave the client. The server tests look at refusals, where 0 means accepted.
// inBag builds the slot by which the lock and raise requests name a rune lying in the bag.
static MowenSlot inBag(const std::string& id) { return {.SlotType = EEquipSlotType::Bag, .MowenId = id}; }

TEST(Runes, OneIsTakenFromAnotherHeroAfterAQuestion) {
    MainScreenGame game;
    auto team = g_Self::kHeroHandler->getWorkHeros();
    int taker = team[0]->HeroBaseInfo.TemplateId, giver = team[1]->HeroBaseInfo.TemplateId;
    // Keeps hold of the rune itself, so its id can still be compared after it has changed heroes.
    auto rune = g_Self::kHeroHandler->getHeroMowenByPos(giver, EMowenType::Type3);
    showMowenCompareWnd(rune, taker);
    game.run(0.5);
    EXPECT_FALSE(game.shown("locked"));
    game.press("lock");
    EXPECT_TRUE(game.shown("locked"));
    game.press("wear");
    // The question names the giver, because wearing the rune takes it away from that hero.
    EXPECT_EQ(game.text("text"), getStringTable(11258, std::string(qnHeroTable[giver].name)));
    game.press("confirm");
    EXPECT_EQ(g_Self::kHeroHandler->getHeroMowenByPos(taker, EMowenType::Type3)->MowenId, rune->MowenId);

    // Empties the giver's places, so that the dot on place 3 has something to point out.
    send(GS_Hero_MowenTakeoff_Req{giver});
    showHeroDetailTab(giver, EHeroDetailTab::Mowen);
    game.run(0.6);
    EXPECT_TRUE(game.in("rune3").part("dot").shown()) << "the bag has one for the empty place";
}

// A check of the tables alone, with no game running: a suit that lacks a piece for one hero type
// could never be completed by it.
TEST(Runes, EveryHeroCanWearAWholeSuit) {
    for (int heroType : {EHeroType::AGI, EHeroType::INT, EHeroType::STR})
        for (auto& suit : mowenSuitRecords) {
            // A set, so several runes of one suit for the same place count once.
            std::set<int> slots;
            for (auto& row : qnMowenTable)
                if (row.suitId == suit.id && row.fits(heroType)) slots.insert(row.type);
            // The value of Type6 serves as the number of places.
            EXPECT_EQ(slots.size(), EMowenType::Type6) << "suit " << suit.id << ", hero type " << heroType;
        }
}

TEST(Runes, AFilteredChoiceIsBrokenDown) {
    MainScreenGame game;
    execLink("mowen");
    game.run(0.5);
    game.press("suit3");
    EXPECT_EQ(game.text("suitName"), std::string(mowenSuitRecords[3].name));
    game.press("decompose");
    // The first press opens the window, this one asks it to break down an empty selection.
    game.press("decompose");
    EXPECT_EQ(game.notice(), getStringTable(10696));

    // Locks one rune before the counts are taken. Selecting by quality must then pass it over.
    send(GS_Mowen_Collect_Req{inBag(g_GameData::MowenList->front()->MowenId), true});
    game.run(0.5);
    auto runes = g_GameData::MowenList->size();
    auto dust = getResourceMoneyByType(EMoneyType::Mochen);
    game.press("select");
    game.press("qualities1");
    game.press("confirm");
    // 17 runes at 10 each.
    EXPECT_EQ(game.text("total"), "170");  // 18 purple ones in this slot, one of them locked
    game.press("decompose");
    EXPECT_EQ(g_GameData::MowenList->size(), runes - 17);
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Mochen), dust + 170);
}

TEST(Runes, BreakingDownWarnsOnceAndAHeldCellSelectsNothing) {
    struct Case {
        int level, excellent, warning;
    };
    MainScreenGame game;
    // From the first row to the second only the number of excellent attributes drops from 3 to 2,
    // from the second to the third only the level from 10 to 9. Each step alone must change the
    // warning.
    for (auto [level, excellent, warning] : {Case{10, 3, 11816}, {10, 2, 11817}, {9, 2, 11815}}) {
        MowenInfo rune{.MowenId = "spare", .TemplateId = 60103, .Level = level};
        // The new elements are copies of the given one, so all of them are excellent.
        rune.SubAttrList.resize(excellent, {.Excellence = true});
        // Replaces the whole bag, which leaves the prepared rune as the only one to pick.
        g_GameData::MowenList.edit() = {makeRef(rune)};
        for (auto& worn : g_Self::kHeroHandler->getWorkHeros().back()->MowenList)
            if (worn.MowenType == EMowenType::Type3) worn.Mowen->TemplateId = 40103;
        showMowenDecomposeWnd();
        game.run(0.5);
        game.press("kind3");
        // spare1 names the first cell of the window and has nothing to do with the id given to the
        // rune above.
        game.press("spare1", "rune");
        game.press("decompose");
        EXPECT_EQ(game.text("text"), getStringTable(warning));
        game.back();
        game.run(0.5);
    }
    game.press("clear");
    Point cell = game.middle("rune");
    // Touches by hand, because a press would be too short to count as holding.
    stage().touchDown(0, cell);
    game.run(1.2);
    stage().touchUp(0, cell);
    // Names its window, as holding a cell may have put another one on top.
    EXPECT_EQ(game.text("tzMowenDecomposeWnd.total"), "0");
}

TEST(Runes, TheSelectionOutlivesAPointOfStamina) {
    MainScreenGame game;
    showMowenDecomposeWnd();
    game.run(0.5);
    game.press("spare1", "rune");
    const std::string total = game.text("total");
    // Any change from the server refreshes the open windows. The refresh must not drop what the
    // player has picked.
    game.player().give(EResourceType::Money, EMoneyType::Tili, 1);
    game.run(1.5);
    EXPECT_EQ(game.text("total"), total);
}

TEST(Runes, ALookAtANewOneKeepsTheSelection) {
    MainScreenGame game;
    // Marks the client's runes as new, so that looking at one has a mark to remove.
    for (auto& rune : g_GameData::MowenList.edit()) rune->New = true;
    showMowenDecomposeWnd();
    game.run(0.5);
    game.press("spare1", "rune");
    Sent<GS_Mowen_RemoveNew_Req> seen;
    Point cell = Panel(game.part("spare2")).part("rune").screenRect().center();
    // The press on spare1 came just before. Forgetting it lets this touch be judged on its own.
    forgetLastTap();
    stage().touchDown(0, cell);
    game.run(1.2);
    stage().touchUp(0, cell);
    game.run(0.5);
    EXPECT_EQ(seen.size(), 1);
    // Still 10, the worth of spare1 alone: the held spare2 was not added.
    EXPECT_EQ(game.text("tzMowenDecomposeWnd.total"), "10");

    for (auto& rune : g_GameData::MowenList.edit()) rune->New = true;  // as if the server kept the mark
    // The marks are back and the window refreshes, which without a memory of what it asked would
    // send the request again on every update.
    Event_Update_Data.send();
    game.run(0.5);
    EXPECT_EQ(seen.size(), 1) << "asked once for each opening";
}

TEST(Runes, AFullBagLeadsToBreakingDown) {
    MainScreenGame game;
    // Gives exactly as many as are missing: with 20 in the bag and room for 100, that is 80.
    game.player().give(EResourceType::Mowen, 40101, MaxBagRunes - std::ssize(*g_GameData::MowenList));
    game.run(1.5);
    // Clears away what the gift may have opened, so the question read below is the one about the
    // full bag.
    game.closeWindows();
    send(GS_Hero_MowenTakeoff_Req{g_GameData::BattleLayout->Layout[0]});
    game.run(0.5);
    EXPECT_EQ(game.text("text"), getStringTable(11812));
    game.press("yellow");
    EXPECT_EQ(game.top(), "tzMowenDecomposeWnd");
}

TEST(Runes, SubAttributesGrowWithTheLevel) {
    TestPlayer player(Rich);
    std::string id = player.read(g_GameData::MowenList).back()->MowenId;
    // Copied as a number, since the rune is raised in place.
    double main = player.rune(id)->MainAttr.Value;
    while (!refusal(player, GS_Mowen_LevelUpgrade_Req{inBag(id)})) continue;
    // The loop above stops at the first refusal, which must come at level 16 and not earlier for
    // lack of material.
    const MowenInfo& rune = *player.rune(id);
    int levels = 0;
    for (auto& sub : rune.SubAttrList) levels += sub.Level;
    EXPECT_EQ(rune.Level, 16);
    EXPECT_GT(rune.MainAttr.Value, main);
    EXPECT_EQ(std::ssize(rune.SubAttrList), MaxSubAttrs);
    EXPECT_EQ(levels, 8);  // three that a red rune starts with, and five steps
}

TEST(Runes, OnlyUnlockedOnesOfTheBagAreBrokenDownAndAFullBagTakesNoMore) {
    TestPlayer player(Rich);
    std::string locked = player.read(g_GameData::MowenList)[0]->MowenId,
                spare = player.read(g_GameData::MowenList)[1]->MowenId;
    int wearer = player.read(g_GameData::BattleLayout).Layout[0];
    player.rune(locked)->Collected = true;
    EXPECT_EQ(refusal(player, GS_Bag_MowenDecompose_Req{{spare, locked}}), EErrorCode::Locked);
    // The same id twice must not pay twice. The refusal covers the whole request, so the spare
    // rune is still there for the last line.
    EXPECT_EQ(refusal(player, GS_Bag_MowenDecompose_Req{{spare, spare}}), EErrorCode::NotOwned);
    // A worn rune is not part of the bag, so it counts as not owned here.
    EXPECT_EQ(refusal(player, GS_Bag_MowenDecompose_Req{{player.findHero(wearer)->MowenList[0].MowenId}}),
              EErrorCode::NotOwned);

    player.give(EResourceType::Mowen, 40101, MaxBagRunes - std::ssize(player.read(g_GameData::MowenList)));
    // Taking off needs room in the bag, but breaking down must still work when it is full, or
    // there would be no way out.
    EXPECT_EQ(refusal(player, GS_Hero_MowenTakeoff_Req{wearer}), EErrorCode::BagMowenLimit);
    EXPECT_EQ(refusal(player, GS_Bag_MowenDecompose_Req{{spare}}), 0);
}

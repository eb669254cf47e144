// Calculations about equipment, and what the server refuses.
#include "game/common/tables/equip_rules.h"
#include "protocol/equip.h"
#include "protocol/gem.h"
#include "protocol/smelt.h"
#include "tests/server/ask.h"

// Sends requests to the server without any windows and checks its answers, its refusals and what
// the player owns afterwards; the first two tests call the rules alone. Each other test makes its
// own rich player, so no stock is carried over, and often edits a piece directly before asking. A
// refusal of 0 means that the request was accepted. Pieces in the bag are named by their id, which
// this function wraps for a request.
static EquipSlot bagSlot(const EquipInfo& piece) { return {.SlotType = EEquipSlotType::Bag, .EquipId = piece.EquipId}; }
// A given piece is appended to the list, so the last entry is the new one. The reference leads to
// the server's own piece, and edits count at once.
static EquipInfo& newPiece(Player& player, int templateId) {
    player.give(EResourceType::Equip, templateId, 1);
    return *player.equip(player.read(g_GameData::EquipList).back()->EquipId);
}
constexpr int RedSword = 160001, TopRuby = 611002;

TEST(EquipRules, LinksCloseTheirRingOnlyWithFiveHoles) {
    // Each pair of equal neighbours is a link, and with five holes the last also meets the first.
    // So 3,3,3,3 has three, five equal ones have five, and 1,2,3,4,1 has one through the ring;
    // 1,2,1 has none, being too short for a ring.
    const std::pair<std::vector<int>, int> cases[] = {
        {{}, 0}, {{1, 2, 1}, 0}, {{3, 3, 3, 3}, 3}, {{3, 3, 3, 3, 3}, 5}, {{1, 2, 3, 4, 1}, 1}, {{1, 1, 1, 1, 2}, 3}};
    for (auto& [shapes, links] : cases) {
        std::vector<GemHole> holes;
        for (int shape : shapes) holes.push_back({.Shape = shape});
        EXPECT_EQ(isAddition(holes), links) << toJson(shapes);
    }
}

TEST(EquipRules, ReturnsAreMergedByTypeAndId) {
    AwardList awards{{EResourceType::Money, 12, 1}};
    insertAward(awards, {EResourceType::Item, 12, 2});
    // Type and id must both match: 1 + 4 makes 5 in the place of the first entry, while the item
    // with the same id 12 stays apart.
    insertAward(awards, {EResourceType::Money, 12, 4});
    EXPECT_EQ(toJson(awards), toJson(AwardList{{EResourceType::Money, 12, 5}, {EResourceType::Item, 12, 2}}));
}

TEST(EquipRules, FullLuckIsCertain) {
    TestPlayer player(Rich);
    // One success could be chance, so it is repeated with a new piece each time.
    for (int round = 0; round < 10; ++round) {
        EquipInfo& piece = newPiece(player, RedSword);
        piece.Level = 75;
        piece.Star = 18;
        // The row is that of the star aimed at, 19, not of the 18 it has.
        piece.SLucky = qnEquipStarUpgradeTable[19].luckyValue;
        auto slot = bagSlot(piece);
        ask<GS_Equip_StarUpgrade_Ack>(player, GS_Equip_StarUpgrade_Req{slot});
        EXPECT_EQ(player.equip(slot.EquipId)->Star, 19);
        EXPECT_EQ(player.equip(slot.EquipId)->SLucky, 0);
    }
}

TEST(EquipRules, OnlyGemsOfOneShapeAndAnExactWorthAreComposed) {
    TestPlayer player(Rich);
    // Five gems make one of the next kind. The last case is worth 4 x 5 + 5 = 25 of the lowest,
    // exactly one 310000. Refused are 4 or 6 of the lowest, a single gem, mixed shapes, the top
    // gem, and 6 x 5 - 5, which also gives 25 but has a negative count.
    const std::pair<IdCounts, bool> cases[] = {{{{110000, 4}}, false},
                                               {{{110000, 6}}, false},
                                               {{{210000, 1}}, false},
                                               {{{110000, 4}, {120000, 1}}, false},
                                               {{{TopRuby, 5}}, false},
                                               {{{210000, 6}, {110000, -5}}, false},
                                               {{{210000, 4}, {110000, 5}}, true}};
    for (auto& [gems, composed] : cases)
        EXPECT_EQ(refusal(player, GS_Gem_Compose_Req{gems}) == 0, composed) << toJson(gems);
    EXPECT_EQ(player.count(EResourceType::Gem, 310000), 10);
}

TEST(EquipRules, ARecastIsConfirmedOnceAndSparesFavourites) {
    TestPlayer player(Rich);
    int drawn = ask<GS_Gem_Cast_Ack>(player, GS_Gem_Cast_Req{TopRuby}).DstTid;
    // A wrong id is refused without using up the offer, which the next line still confirms; after
    // that it is gone.
    EXPECT_EQ(refusal(player, GS_Gem_CastConfirm_Req{TopRuby, 631002}), EErrorCode::DataChanged);
    EXPECT_EQ(refusal(player, GS_Gem_CastConfirm_Req{TopRuby, drawn}), 0);
    EXPECT_EQ(refusal(player, GS_Gem_CastConfirm_Req{TopRuby, drawn}), EErrorCode::DataChanged);
    served(player, GS_Gem_Collect_Req{TopRuby, ETrueORFalse::True});
    EXPECT_EQ(refusal(player, GS_Gem_Cast_Req{TopRuby}), EErrorCode::Locked);
    EXPECT_EQ(refusal(player, GS_Gem_Decompose_Req{TopRuby}), EErrorCode::Locked);
}

TEST(EquipRules, ASmeltedPieceGivesItsGemsBackOnce) {
    TestPlayer player(Rich);
    EquipInfo& piece = newPiece(player, RedSword);
    // Put in directly, without taking it from the stock, so smelting raises the stock by one.
    piece.GemList = {{1, 1, TopRuby}};
    std::string id = piece.EquipId, worn = player.findHero(1001)->EquipList[0].EquipId;
    auto preview = ask<GS_Smelt_EquipMeltCalc_Ack>(player, GS_Smelt_EquipMeltCalc_Req{{id}}).AwardList;
    // One bad entry refuses the whole request: the piece is still there to be smelted below.
    EXPECT_EQ(refusal(player, GS_Smelt_EquipMeltConfirm_Req{{id, id}}), EErrorCode::NotOwned);
    EXPECT_EQ(refusal(player, GS_Smelt_EquipMeltConfirm_Req{{worn}}), EErrorCode::NotOwned);
    auto done = ask<GS_Smelt_EquipMeltConfirm_Ack>(player, GS_Smelt_EquipMeltConfirm_Req{{id}});
    EXPECT_EQ(toJson(*done.AwardList), toJson(preview));
    EXPECT_EQ(player.count(EResourceType::Gem, TopRuby), 10);
    EXPECT_EQ(refusal(player, GS_Smelt_EquipMeltConfirm_Req{}), 0);
    EXPECT_EQ(refusal(player, GS_Smelt_EquipFragMelt_Req{}), 0);
}

TEST(EquipRules, AFullBagTakesNoMore) {
    TestPlayer player(Rich);
    // Fills the bag up to one place, which the first compose takes. The second is refused and must
    // cost no fragments.
    player.give(EResourceType::Equip, RedSword, 199 - std::ssize(player.read(g_GameData::EquipList)));
    EXPECT_EQ(refusal(player, GS_Equip_Compose_Req{130001}), 0);
    EXPECT_EQ(refusal(player, GS_Equip_Compose_Req{130001}), EErrorCode::BagEquipLimit);
    EXPECT_EQ(player.count(EResourceType::EquipFrag, 130001), 10);
    EXPECT_EQ(refusal(player, GS_Hero_EquipTakeon_Req{1001}), 0);  // swapping adds nothing to the bag
}

TEST(EquipRules, WhoPaysForOtherHolesGetsOthers) {
    TestPlayer player(Rich);
    player.give(EResourceType::Money, EMoneyType::EquipHole, 1000);
    EquipInfo& piece = newPiece(player, RedSword);
    piece.GemList = {{.Index = 1, .Shape = 1}};
    // A single draw could differ by luck; sixty in a row show that the old shape is left out.
    for (int time = 0; time < 60; ++time) {
        const int before = piece.GemList[0].Shape;
        ASSERT_EQ(refusal(player, GS_Equip_HoleRefresh_Req{bagSlot(piece)}), 0);
        ASSERT_NE(piece.GemList[0].Shape, before) << time;
    }
}

TEST(EquipRules, AHerosEmptyHolesGetTheBestGemsThatSuitHim) {
    TestPlayer player(Rich);
    // Without the reference as return type the lambda would give a copy, and the assignment below
    // would be lost.
    auto holes = [&]() -> auto& { return player.hero(1001)->EquipList[1].Equip->GemList; };
    holes() = {{1, 1, 0}, {2, 3, 0}, {3, 5, 150000}};  // attack, magic attack, health
    // Only empty holes are filled: the first gets the best gem, the second stays empty as magic
    // attack doesn't suit him, and the third keeps its low gem.
    served(player, GS_Hero_EquipGemSet_Req{1001, EGemSetType::Empty});
    EXPECT_EQ(qnGemTable[holes()[0].GemTid].type, EGemType::MaxNum);
    EXPECT_EQ(holes()[1].GemTid, 0);
    EXPECT_EQ(holes()[2].GemTid, 150000);
    served(player, GS_Hero_EquipGemRemove_Req{1001});
    EXPECT_EQ(player.count(EResourceType::Gem, 150000), 10);
}

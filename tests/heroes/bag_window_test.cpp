// The bag by taps: browsing, cards, boxes and sales.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/sale.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/bag/bag_entry.h"
#include "game/heroes/bag/box_preview.h"
#include "game/heroes/bag/boxes.h"
#include "protocol/chat_share.h"
#include "server/social/world_chat.h"
#include "tests/heroes/bag_game.h"
#include "tests/server/ask.h"

using Type = EResourceType;

constexpr int GoldBox = 4002011, RandomGem = 1001001, EssenceOfChoice = 2015002, HeroOfChoice = 2005002,
              HeroSeal = 3001002, RoadChest = 1011001;
constexpr int RoughStone = 30311, Lantern = 40001, Firework = 40008;

static std::int64_t owned(int type, int id) { return getResourceByType(type, id); }
static std::int64_t gold() { return owned(Type::Money, EMoneyType::Gold); }

TEST(BagWindow, ExpiredPropsAreOfferedOnceForEachVisit) {
    Bag game;
    ASSERT_EQ(game.top(), "tzBagItemExpireTmSell");
    // Declines the offer. It must not come back while this visit to the bag lasts, which the two
    // seconds give it time to do.
    game.back();
    game.run(2);
    EXPECT_EQ(game.top(), "tzBagWnd");
    // Closing the bag and opening it again makes a new visit, so the btnSell pressed next belongs
    // to the offer that has returned.
    game.press("close");
    game.press("bag");
    auto before = gold();
    game.press("btnSell");
    EXPECT_EQ(owned(Type::Props, Firework), 0);
    EXPECT_EQ(owned(Type::Props, Lantern), 20);  // not expired yet
    EXPECT_GT(gold(), before);
}

TEST(BagWindow, EveryPocketShowsCardsOfItsKind) {
    Bag game;
    // A pocket's button, and a part that the card of its first thing must show. The account needs
    // something in every one of these pockets, since cell(0) is used without a check.
    const std::pair<const char*, const char*> pockets[] = {
        {"boxes", "contents"}, {"materials", "about"}, {"gems", "gemAttrs"}, {"moneys", "kind"},     {"props", "life"},
        {"equip", "detail"},   {"weapons", "detail"},  {"armour", "detail"}, {"fragments", "needed"}};
    for (auto [pocket, part] : pockets) {
        SCOPED_TRACE(pocket);
        game.browse(pocket);
        game.press(game.things().cell(0)->id);
        ASSERT_EQ(game.top(), "tzBagItemDetailWnd");
        EXPECT_TRUE(game.shown(part));
    }
}

TEST(BagWindow, AFilterLastsUntilItsTabIsLeft) {
    Bag game;
    game.browse("gems");
    int all = game.things().count();
    game.press("btnFilter");
    game.press("shapes1");
    game.press("confirm");
    int some = game.things().count();
    EXPECT_LT(some, all);
    // Stones are no gems, so the number of gems stays as it was, but the bag's data changes while
    // the filter is on. The count must remain at `some`: an update may not drop the filter.
    game.own(Type::Item, RoughStone, 7);
    EXPECT_EQ(game.things().count(), some);
    game.press("equip");
    game.press("items");
    EXPECT_EQ(game.things().count(), all);
}

TEST(BagWindow, TheCardFollowsASaleAndClosesWithTheLastPiece) {
    Bag game;
    game.browse("materials");
    game.pick(Type::Item, RoughStone);
    auto before = gold();
    // The first press asks for a number, which starts at 1; add makes it 2, and the second press
    // sells, hence twice the price below.
    game.press("btnSell");
    game.press("add");
    game.press("btnSell");
    EXPECT_EQ(gold(), before + 2 * qnItemTable[RoughStone].sellPrice);
    game.run(4);
    // The account starts with 50 stones, so 48 are left, and the open card must show that without
    // being opened again.
    EXPECT_EQ(game.text("owned"), "Owned: 48");
    game.press("btnSell");
    // Takes all 48 at once. With nothing left to show, the card has to go and leave the bag on
    // top.
    game.press("max");
    game.press("btnSell");
    game.run(4);
    EXPECT_EQ(game.top(), "tzBagWnd");
}

TEST(BagWindow, WholeStacksAreSoldAfterAQuestion) {
    Bag game;
    game.browse("materials");
    game.press("btnFastSell");
    // Nothing is chosen yet, so this press may only bring a notice.
    game.press("btnSell");
    EXPECT_EQ(game.notice(), getStringTable(10696));
    // In this mode a pick marks the whole stack instead of opening its card.
    game.pick(Type::Item, RoughStone);
    game.pick(Type::Props, Lantern);
    // The stacks named here must match what the account holds, 50 and 20. The first sum is taken
    // to be the gold, which the check after the confirmation relies on.
    AwardList sums = getSaleSums({{Type::Item, RoughStone, 50}, {Type::Props, Lantern, 20}});
    ASSERT_EQ(sums.size(), 2u);  // two kinds of money
    auto before = gold();
    game.press("btnSell");
    EXPECT_EQ(gold(), before);
    game.press("confirm");
    EXPECT_EQ(gold(), before + sums[0].Count);
    // Neither count can be negative, so a sum of 0 means that both stacks are gone.
    EXPECT_EQ(owned(Type::Item, RoughStone) + owned(Type::Props, Lantern), 0);
}

TEST(BagWindow, AHundredRandomBoxesOpenAtOnceAndTheLastWithoutAQuestion) {
    Bag game;
    // One more than may be opened at once: the number stops at 100, each box brings 10'000 gold,
    // and a single box is left for the second half of the test.
    game.own(Type::Box, GoldBox, 101);
    auto before = gold();
    game.browse("boxes");
    game.pick(Type::Box, GoldBox);
    game.press("btnOpen");
    EXPECT_EQ(game.text("number"), "100/100");
    game.press("btnOpen");
    EXPECT_EQ(gold(), before + 100 * 10'000);
    EXPECT_FALSE(Windows::find("tzBagItemDetailWnd")->isShow());
    game.browse("boxes");
    game.pick(Type::Box, GoldBox);
    // With one box there is no number to choose, so this one press must already open it.
    game.press("btnOpen");
    EXPECT_EQ(owned(Type::Box, GoldBox), 0);
}

TEST(BagWindow, BoxesOfChoiceAreSharedOut) {
    constexpr int Wind = 31701, Lightning = 31702, Water = 31703;
    Bag game;
    game.own(Type::Box, EssenceOfChoice, 3);
    game.browse("boxes");
    game.pick(Type::Box, EssenceOfChoice);
    game.press("btnOpen");
    // The ids end in 1, 2 and 3, so the order is choice1, choice3, choice2, and the second row is
    // choice3.
    EXPECT_EQ(Panel(game.part("choices")).part<ListView>("").cell(1)->id, "choice3");  // odd ids come first
    game.press("btnOpen");
    EXPECT_EQ(game.notice(), getStringTable(10697));
    // Adding one and taking it back leaves nothing chosen, and the next press must be refused just
    // as the one before.
    game.press("choice1", "add");
    game.press("choice1", "dec");
    game.press("btnOpen");
    EXPECT_EQ(game.notice(), getStringTable(10697));
    // Two for choice2 and one for choice3 use up the three boxes. The fourth add finds none left,
    // so it brings the notice and the total stays at 3/3.
    for (auto choice : {"choice2", "choice2", "choice3", "choice1"}) game.press(choice, "add");
    EXPECT_EQ(game.notice(), getStringTable(10698));
    EXPECT_EQ(game.text("total"), "Chosen: 3/3");
    game.press("btnOpen");
    // The account starts with 50 of each, and a box brings 100: Wind stays at 50, Lightning gets
    // 50 + 2 * 100 and Water 50 + 100.
    EXPECT_EQ(owned(Type::Item, Wind), 50);
    EXPECT_EQ(owned(Type::Item, Lightning), 250);
    EXPECT_EQ(owned(Type::Item, Water), 150);
    EXPECT_FALSE(Windows::find("tzBagBoxPreview")->isShow());
}

TEST(BagWindow, AComposeBoxOpensOnlyWithAllItsPieces) {
    Bag game;
    game.own(Type::Box, HeroSeal, 59);
    game.browse("boxes");
    game.pick(Type::Box, HeroSeal);
    EXPECT_EQ(game.text("pieces"), "59/60");
    EXPECT_FALSE(game.shown("btnOpen"));
    // The card is still open when the last piece arrives, so it has to bring up its button by
    // itself.
    game.own(Type::Box, HeroSeal, 60);
    game.press("btnOpen");
    EXPECT_EQ(game.top(), "tzComposeBox");
}

TEST(BagWindow, FragmentsStayInTheirPlaceWhenSomeAreCombined) {
    Bag game;
    game.browse("equip");
    game.browse("fragments");
    int first = g_Self::kEquipHandler->getBagEquipList(EEquipTab::Fragments).front().stack.Id;
    // Plenty of the stack that is first already: combining uses some of it but not all, so the
    // stack survives and its place in the list can be compared.
    game.own(Type::EquipFrag, first, 500);
    game.pick(Type::EquipFrag, first);
    game.press("btnOpen");
    game.press("compose");
    game.browse("fragments");
    EXPECT_LT(owned(Type::EquipFrag, first), 500);
    EXPECT_EQ(game.things().cell(0)->id, bagCellId(Type::EquipFrag, first));
}

TEST(BagWindow, AHeadFrameIsActivated) {
    Bag game;
    // Looks for a frame that a props item brings and that the player has not unlocked. The account
    // must hold that item, or the pick below fails.
    auto& frame = *std::ranges::find_if(
        qnHeadFrameTable, [](auto& row) { return row.propsId > 0 && !g_Self::isHeadFrameUnLocker(row.id); });
    game.browse("props");
    game.pick(Type::Props, frame.propsId);
    EXPECT_EQ(game.text("btnOpen"), getStringTable(10166));
    game.press("btnOpen");
    EXPECT_TRUE(g_Self::isHeadFrameUnLocker(frame.id));
    // Named with its window, as another one may be on top after the activation. The button's text
    // has changed with the frame's state.
    EXPECT_EQ(game.text("tzBagItemDetailWnd.btnOpen"), getStringTable(10169));
}

TEST(BagWindow, ATopGemIsLockedUnlockedAndBrokenDown) {
    Bag game;
    game.browse("gems");
    int gem = getBagItemList(EBagItemTab::Gems).front().stack.Id;
    auto before = owned(Type::Gem, gem);
    game.pick(Type::Gem, gem);
    EXPECT_FALSE(game.shown("btnOpen"));  // there is no higher gem
    game.press("btnCollect");
    EXPECT_TRUE(game.shown("locked"));
    game.press("btnCollect");
    EXPECT_FALSE(game.shown("locked"));
    game.press("btnSmelt");
    game.press("confirm");
    EXPECT_EQ(owned(Type::Gem, gem), before - 1);
    EXPECT_FALSE(Windows::find("tzBagItemDetailWnd")->isShow());
}

TEST(BagWindow, WornAndUnwornPiecesAreShared) {
    Bag game;
    for (bool worn : {true, false}) {
        game.browse("equip");
        // A copy of the list, which has to outlive the sharing: `piece` refers into it until the
        // final comparison. Worn pieces come first in it and unworn ones last.
        auto pieces = g_Self::kEquipHandler->getBagEquipList(EEquipTab::All);
        const BagEntry& piece = worn ? pieces.front() : pieces.back();
        showBagItemDetailWnd(piece);
        game.run(0.5);
        game.press("btnShare");
        game.press("confirm");
        // Read from the server's chat, so this proves that the request has arrived and that the
        // line carries the very piece, by its own id and not just its template.
        auto& lines = game.player().world().read(worldChat);
        ASSERT_FALSE(lines.empty());
        EXPECT_EQ(fromJson<EquipInfo>(toJson(lines.back().Action->Data)).EquipId, piece.equip->EquipId);
    }
}

TEST(BagRules, OnlyWhatThePlayerOwnsIsShared) {
    TestPlayer player(Rich);
    EXPECT_EQ(refusal(player, CS_Chat_HeroShare_Req{.TemplateId = 1001}), 0);
    EXPECT_NE(refusal(player, CS_Chat_HeroShare_Req{.TemplateId = 7}), 0);
    // A request without a piece's id. Both refusals must leave nothing in the chat, which is why
    // one line is expected in the end.
    EXPECT_NE(refusal(player, CS_Chat_EquipShare_Req{}), 0);
    EXPECT_EQ(player.world().read(worldChat).size(), 1u);
}

TEST(BagWindow, AnArtifactIsWokenFromItsProps) {
    constexpr int Sleeping = 4;
    Bag game;
    game.browse("props");
    game.pick(Type::Props, qnArtifactTable[Sleeping].propsId);
    game.press("btnOpen");
    EXPECT_EQ(g_Self::kArtifactHandler->getArtifactLevel(Sleeping), 1);
}

TEST(BagRules, RefuseWhatTheWindowsNeverAsk) {
    TestPlayer player(Rich);
    // Plenty in stock, so that opening 101 of them can fail for no reason but the number, as the
    // error code shows.
    player.stack(Type::Box, RandomGem).Count = 500;
    // No choice at all, a count of 0, places 0 and 99 that aren't in the list, and a negative
    // count. The last pair adds up to 5 - 4 = 1, so checking the sum alone would let it pass.
    const std::vector<std::array<int, 2>> badChoices[] = {{}, {{1, 0}}, {{0, 1}}, {{99, 1}}, {{1, 5}, {2, -4}}};
    for (auto& choices : badChoices)
        EXPECT_EQ(refusal(player, GS_Bag_SelectBoxOpen_Req{HeroOfChoice, choices}), EErrorCode::ParamError);
    // Each count is fine by itself, but together they ask for 11 boxes, more than the player has.
    EXPECT_EQ(refusal(player, GS_Bag_SelectBoxOpen_Req{HeroOfChoice, {{1, 6}, {2, 5}}}), EErrorCode::ItemNotEnough);
    EXPECT_EQ(refusal(player, GS_Bag_RandBoxOpen_Req{RandomGem, 101}), EErrorCode::ParamError);
    EXPECT_EQ(refusal(player, GS_Bag_RandBoxOpen_Req{GoldBox, 101}), EErrorCode::ParamError);
    // A box of choice must not be opened as a random one.
    EXPECT_EQ(refusal(player, GS_Bag_RandBoxOpen_Req{HeroOfChoice, 1}), EErrorCode::ParamError);
    EXPECT_EQ(refusal(player, GS_Bag_ItemSale_Req{{{Type::Box, RandomGem, 1}}}), EErrorCode::ParamError);
    // Each entry alone could be paid from the 50 stones, but both name the same stack and ask for
    // 60. The counts have to be added up before the check.
    EXPECT_EQ(refusal(player, GS_Bag_ItemSale_Req{{{Type::Item, RoughStone, 30}, {Type::Item, RoughStone, 30}}}),
              EErrorCode::ItemNotEnough);
}

TEST(BagRules, APreviewShowsItemsBeforeMoneys) {
    AwardList contents = getPreItem(qnBoxTable[RoadChest].box);
    EXPECT_EQ(contents.front().Type, Type::Item);
    EXPECT_EQ(contents.back().Id, EMoneyType::Gold);  // the lowest kind of money
}

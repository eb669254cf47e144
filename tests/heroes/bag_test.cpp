/*
 * Checks what becomes of things in the bag and when the client calls the player to it. Coupons and
 * books go through a whole game with its server, a head frame is requested from the server alone,
 * and the red points are read from the client's handlers. For these, BagTest fills the shared
 * client data from JSON, and each call of its own() first clears what the case before has left.
 */
#include "protocol/bag.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/set_handler.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/offers/vip/voucher.h"
#include "protocol/gift_code.h"
#include "protocol/looks.h"
#include "tests/game.h"
#include "tests/server/ask.h"

constexpr int Coupon = 51051, Book = 60101, Frame = 20001, Style = 51002;

TEST(Bag, BooksAndCouponsAreUsedAsSoonAsTheyAreThere) {
    Game game({.start = Start::InGame});
    auto& player = game.player();
    auto coupons = [] { return g_GameData::VoucherShopInfo->CouponList.size(); };
    auto books = [] { return g_GameData::SkillBookList->front().Count; };
    auto hadCoupons = coupons();
    auto hadBooks = books();
    // Marked as seen first, so that the new tag expected below can only come from the coupons that
    // arrive.
    g_Self::kNewTagHandler->setSeen(ENewTagType::VoucherShop);

    player.give(EResourceType::Props, Coupon, 3);
    player.give(EResourceType::Props, Book, 2);
    send(GS_Game_ActCode_Req{"WELCOME"});  // its answer tells the client about both
    game.run(0.5);
    EXPECT_EQ(coupons(), hadCoupons + 3);
    EXPECT_EQ(books(), hadBooks + 2);
    EXPECT_FALSE(hasEnoughCount(EResourceType::Props, Coupon, 0)) << "they have left the bag";
    EXPECT_TRUE(g_Self::kNewTagHandler->isNewTag(ENewTagType::VoucherShop));

    player.give(EResourceType::Props, Coupon, 1);  // arrives while offline
    player.forgetChange();
    // With the server's change forgotten, the coupon goes into the client's list by hand, and
    // entering the game is what has to find it.
    g_GameData::PropsList.edit().push_back({Coupon, 1});
    g_Self::onAfterEnterGame();
    g_Self::onAfterEnterGame();  // asks twice, but must use it once
    game.run(0.5);
    // Three from the code and this one; the second call must add nothing.
    EXPECT_EQ(coupons(), hadCoupons + 4);
}

TEST(Bag, ALookThatThePlayerHasIsPutOnAndItsCopyKept) {
    TestPlayer player;
    player.give(EResourceType::Props, Frame, 2);
    // The frame expected on the role after each request. The first spends one of the two copies
    // and leaves 0 on the role; the second puts the frame on and spends nothing, so the count is 1
    // both times.
    for (int wearing : {0, headFrameOfProps[Frame][0]->id}) {
        EXPECT_EQ(refusal(player, GS_Bag_HeadFrameActive_Req{Frame}), 0);
        EXPECT_EQ(player.count(EResourceType::Props, Frame), 1);
        EXPECT_EQ(player.role().HeadFrameId, wearing);
    }
}

namespace {
// The scene starts without player data, so the handlers judge by what own() gives them.
struct BagTest : testing::Test {
    Game game{{.start = Start::Empty}};
    void own(const char* data) {
        g_GameData::own.clear();
        g_GameData::own.read(fromJson<Json>(data));
    }
};
}

TEST_F(BagTest, TellsWhatWaits) {
    auto box = [](int type) { return std::ranges::find(qnBoxTable, type, &BoxRow::type)->id; };
    int parts = box(EBoxType::ComposeBox), need = qnBoxTable[parts].boxCost;
    // With a need of 1, the case of parts would hold need - 1 = 0 boxes and merely repeat the case
    // of the opened last one.
    ASSERT_GT(need, 1);
    struct Case {
        std::string what, data;
        bool bag, looks;
    };
    const Case cases[] = {
        {"nothing", "{}", false, false},
        {"a box", format(R"({"BoxList": [{"Id": %d, "Count": 1}]})", box(EBoxType::RandBox)), true, false},
        {"its last was opened", format(R"({"BoxList": [{"Id": %d, "Count": 0}]})", box(EBoxType::RandBox)), false,
         false},
        {"parts of a box", format(R"({"BoxList": [{"Id": %d, "Count": %d}]})", parts, need - 1), false, false},
        {"all its parts", format(R"({"BoxList": [{"Id": %d, "Count": %d}]})", parts, need), true, false},
        {"a frame", format(R"({"PropsList": [{"Id": %d, "Count": 1}]})", Frame), true, true},
        {"one that the player has",
         format(R"({"HeadFrameList": [%d], "PropsList": [{"Id": %d, "Count": 1}]})", headFrameOfProps[Frame][0]->id,
                Frame),
         false, false},
        {"a style", format(R"({"PropsList": [{"Id": %d, "Count": 1}]})", Style), true, true},
    };
    for (auto& c : cases) {
        own(c.data.c_str());
        auto& items = *g_Self::kItemHandler.operator->();
        EXPECT_EQ(items.hasRedPoint(), c.bag) << c.what;
        EXPECT_EQ(items.hasHeadFrameFirstNotify() || items.hasStyleFirstNotify(), c.looks) << c.what;
    }
}

TEST_F(BagTest, FragmentsCallForAGoodPieceThatTheBagLacks) {
    auto of = [](int quality) { return std::ranges::find(qnEquipTable, quality, &EquipRow::quality)->id; };
    int good = of(EQuality::Purple), plain = of(EQuality::Blue),
        need = qnEquipQualityTable[EQuality::Purple].composeFragNum;
    struct Case {
        int id, count, owned;
        bool calls;
    };
    // In turn: enough fragments, one too few, a piece already owned, and many fragments of a lower
    // quality. Where owned is 0, the list still holds a piece, but its template matches neither
    // id.
    for (auto& c :
         {Case{good, need, 0, true}, {good, need - 1, 0, false}, {good, need, good, false}, {plain, 999, 0, false}}) {
        own(format(R"({"EquipFragList": [{"Id": %d, "Count": %d}], "EquipList": [{"EquipId": "a", "TemplateId": %d}]})",
                   c.id, c.count, c.owned)
                .c_str());
        EXPECT_EQ(g_Self::kEquipFragHandler->hasRedPoint(), c.calls)
            << c.id << " x " << c.count << ", owned " << c.owned;
    }
}

TEST_F(BagTest, TheFirstUniversalFragmentIsKept) {
    // The role's id must be there before the change arrives, as the state is kept for that player:
    // once the id is 6, the same question gets false.
    own(R"({"RoleBaseInfo": {"RoleId": 5}})");
    int fragment = itemsOfType[EItemType::SSRUniversalFrag][0]->id;
    applyChange(
        fromJson<Changed>(format(R"({"DataChange": {"Item": {"Update": [{"Id": %d, "Count": 1}]}}})", fragment)));
    EXPECT_TRUE(g_Self::kSetHandler->getSSRUniversalGetState());
    EXPECT_FALSE(g_Self::kSetHandler->getSRUniversalGetState());
    g_GameData::RoleBaseInfo.edit().RoleId = 6;
    EXPECT_FALSE(g_Self::kSetHandler->getSSRUniversalGetState()) << "each player has their own";
}

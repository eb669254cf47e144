/*
 * Checks how changes sent by the server are applied to the player's data and which events they
 * cause. The fixture loads a small set of holdings and writes each event and award window into one
 * string, so a comparison of texts checks both the events and their order. Each test starts from
 * fresh holdings, but within a test they carry over from one change to the next.
 */
#include "game/common/foundation/holdings.h"

#include "engine/base/format.h"
#include "game/common/foundation/self_role.h"
#include "tests/expect.h"

namespace {
// The player's data, and a list of the events that were sent.
struct HoldingsTest : testing::Test {
    HoldingsTest() {
        g_Self::create();
        g_GameData::own.read(fromJson<Json>(R"({
            "RoleBaseInfo": {"RoleId": 9, "Level": 3, "VipLevel": 3, "FV": 100},
            "MoneyList": [{"Id": 1, "Count": 50}, {"Id": 2, "Count": 7}],
            "HeroList": [{"HeroBaseInfo": {"TemplateId": 1001}}],
            "EquipList": [{"EquipId": "a"}, {"EquipId": "b"}]})"));
        // Adds a word per event, so an event that is sent twice shows up twice.
        auto note = [this](auto& event, std::string name) { listeners.on(event, [=, this] { heard += name + " "; }); };
        note(Event_Update_BaseInfo, "base");
        note(Event_Update_Money, "money");
        note(Event_Update_Item, "item");
        note(Event_Update_Hero, "hero");
        note(Event_Update_Equip, "equip");
        note(Event_Update_FragHero, "frag");
        note(Event_Update_Data, "data");
        listeners.on(Event_Role_LevelUp, [this](int old) { heard += format("level from %d ", old); });
        listeners.on(Event_Role_VipLevelUp, [this](int old) { heard += format("vip from %d ", old); });
        // Also notes the number of heroes at that moment, which tells whether the window opens
        // before or after the change is applied.
        g_showAwards = [this](const AwardList& awards) {
            heard += format("awards %d with %d heroes ", awards.size(), g_GameData::HeroList->size());
        };
    }
    ~HoldingsTest() override {
        g_showAwards = windows;
        g_GameData::own.clear();
        g_Self::free();
    }
    // Set before the constructor body replaces the function, so the destructor can put the former
    // one back.
    const decltype(g_showAwards) windows = g_showAwards;
    Listeners listeners;
    std::string heard;
};
}

TEST_F(HoldingsTest, AppliesChangesInTheirOrder) {
    struct Case {
        const char *answer, *heard;
    };
    // The cases build on each other and must keep their order. The fifth raises VipLevel from 3 to
    // 5, so the sixth hears "vip from 5", and its Level of 9 is no longer news. In the fourth, the
    // awards see 1 hero because 1002 is added only afterwards.
    const Case cases[] = {
        {R"({"AwardList": [[1, 1, 5]]})", ""},  // awards without a data change weren't given
        {R"({"DataChange": {}})", "data "},
        {R"({"DataChange": {"Money": {}}})", "money data "},
        {R"({"DataChange": {"Hero": {"Update": [{"HeroBaseInfo": {"TemplateId": 1002}}], "Del": [1001]},
                            "Money": {"Update": [{"Id": 1, "Count": 60}]}},
             "AwardList": [[5, 1002, 1]]})",
         "awards 1 with 1 heroes money hero data "},
        {R"({"DataChange": {"VipExpInfo": {}, "RoleCommonInfo": {}, "RoleBaseInfo": {"Level": 9, "VipLevel": 5},
                            "HeroFrag": {}, "EquipFrag": {}, "Equip": {}, "Gem": {}, "Box": {}}})",
         "base level from 3 vip from 3 base base item item equip equip frag data "},
        {R"({"DataChange": {"RoleBaseInfo": {"Level": 9, "VipLevel": 99}}})", "base vip from 5 data "},
        {R"({"DataChange": {"RoleBaseInfo": {"Level": 9, "VipLevel": 99}}})", "base data "},  // above our own top
    };
    for (auto& [answer, expected] : cases) {
        heard.clear();
        applyChange(fromJson<Changed>(answer));
        EXPECT_EQ(heard, expected) << answer;
    }
    EXPECT_EQ(g_GameData::HeroList->size(), 2u) << "heroes are never taken away";
    EXPECT_EQ(g_GameData::MoneyList->back().Id, 1) << "what changed moves to the end";
    EXPECT_EQ(getResourceMoneyByType(1), 60);
}

TEST_F(HoldingsTest, CountsWhatIsOwned) {
    EXPECT_TRUE(hasEnoughMoney(2, 7));
    EXPECT_FALSE(hasEnoughMoney(2, 8));
    EXPECT_FALSE(hasEnoughMoney(3, 0)) << "never had any";
    EXPECT_FALSE(hasEnoughCount(EResourceType::Hero, 1001, 1)) << "heroes are not counted";
    // The unknown "x" is passed over, and only "a" is removed.
    applyChange(fromJson<Changed>(R"({"DataChange": {"Equip": {"Del": ["a", "x"]}}})"), Awards::Hidden);
    ASSERT_EQ(g_GameData::EquipList->size(), 1u);
    EXPECT_EQ(g_GameData::EquipList->front()->EquipId, "b");
}

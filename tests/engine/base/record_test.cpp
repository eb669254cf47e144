/*
 * Writes structs to JSON and reads them back, and pins what the reader forgives, repairs or
 * refuses. TestAward, TestBase and TestHero are the samples: an award can stand in the text as a
 * bare list, and the hero takes over the fields of its base. A malformed field costs only its own
 * value and a warning, while text that is no record at all makes readJson return false. Warnings
 * are announced with expectWarning before the read that causes them.
 */
#include "engine/base/record.h"

#include "tests/expect.h"

namespace {

enum class Quality : std::uint8_t { Plain, Fine, Rare };

struct TestAward {
    // Fields go by position then: [3,"44"] sets Type and Id and leaves Count at 1.
    static constexpr bool fromList = true;
    int Type = 0, Id = 0;
    std::int64_t Count = 1;
    FIELDS(TestAward, Type, Id, Count)
};

struct TestBase {
    std::string Name = "nobody";
    // The underscore is dropped in the text, where the field is called "default".
    int default_ = 7;
    FIELDS(TestBase, Name, default_)
};

struct TestHero : TestBase {
    Quality quality = Quality::Fine;
    float speed = 0.1f;
    bool awake = false;
    std::optional<TestAward> gift;
    std::vector<TestAward> awards;
    std::vector<Ref<TestHero>> friends;
    std::array<std::int16_t, 3> slots{1, 2, 3};
    std::map<int, std::string> notes;
    Json extra;
    int seen = 0;  // not a field
    FIELDS_OF(TestBase, TestHero, quality, speed, awake, gift, awards, friends, slots, notes, extra)
};

}

TEST(Record, ComesBackAsItWasWritten) {
    TestHero hero;
    hero.Name = "Zoë \"the\" \\ \x01\n";
    hero.quality = Quality::Rare;
    // This count is 2^53 + 1, which a double cannot hold, so it survives only if whole numbers are
    // not read by way of one.
    hero.gift = TestAward{.Id = -4, .Count = 9'007'199'254'740'993};
    hero.awards.resize(2);
    // The second friend is a copy of the hero as it is here: with the gift, but with its own list
    // of friends still empty, so no circle arises.
    hero.friends = {makeRef(TestHero{}), makeRef(hero)};
    hero.slots = {-1, 0, 300};
    hero.notes = {{-5, "minus"}, {12, ""}};
    hero.extra = fromJson<Json>(R"({"a":[1,2.5,null,{"b":true}]})");
    hero.seen = 3;
    for (auto defaults : {Defaults::Write, Defaults::Skip}) {
        auto text = toJson(hero, defaults);
        auto read = fromJson<TestHero>(text);
        EXPECT_EQ(toJson(read, defaults), text);
        EXPECT_EQ(read.friends[1]->gift->Count, 9'007'199'254'740'993);
        EXPECT_EQ(read.Name, hero.Name);
        EXPECT_EQ(read.seen, 0);
    }
    EXPECT_EQ(toJson(TestHero{}, Defaults::Skip), "{}");
    // The empty gift and the null extra are left out even when defaults are written.
    EXPECT_EQ(toJson(TestHero{}),
              R"({"Name":"nobody","default":7,"quality":1,"speed":0.1,"awake":false,"awards":[],"friends":[],)"
              R"("slots":[1,2,3],"notes":{}})");
}

// The signature of a battle's record depends on each digit.
TEST(Record, FractionsArriveToTheLastDigit) {
    // A fixed seed, so that a failure can be repeated.
    std::mt19937_64 random(1);
    std::uniform_real_distribution<double> exponent(-1, 15);
    for (int digits = 1; digits <= 17; ++digits)
        for (int i = 0; i < 2000; ++i) {
            char text[64];
            // With few digits this also gives exponents, such as 5e+03 for 5000. Seventeen digits
            // are enough to tell any two doubles apart.
            std::snprintf(text, sizeof text, "%.*g", digits, std::pow(10, exponent(random)));
            double number = std::strtod(text, nullptr);
            ASSERT_EQ(fromJson<double>(text), number) << text;
            ASSERT_EQ(fromJson<Json>(text).number(), number) << text;
            ASSERT_EQ(tonumber(text), number) << text;
            ASSERT_EQ(fromJson<double>(toJson(number)), number) << text;
        }
    EXPECT_EQ(toJson(fromJson<std::vector<double>>("[-0.0,1e-7,123456.7e-1]")), "[0,1e-07,12345.67]");
}

TEST(Record, AnIdGoesBackAsItCame) {
    // A number and a text with the same digits, an empty id, one that is no number, and 2^64 - 1,
    // which is too large for a signed integer.
    auto text = R"([5,"5","","1:2",18446744073709551615,-1])";
    auto ids = fromJson<std::vector<GivenId>>(text);
    EXPECT_EQ(toJson(ids), text);
    // Equality looks past the quotes; isSame does not.
    EXPECT_EQ(ids[0], ids[1]);
    EXPECT_FALSE(ids[0].isSame(ids[1]));
    EXPECT_EQ(toJson(fromJson<GivenId>("5.0")), "5");
}

TEST(Record, ReadsForgivingly) {
    // The text starts with a byte order mark, which has to be skipped.
    auto hero = fromJson<TestHero>("\uFEFF"
                                   R"({"Name": 12, "default": " 0x10 ", "quality": "2", "speed": "1e1", "awake": 1,
        "gift": [3, "44"], "awards": [{"Id": 5, "new": 1}, null, []], "friends": {}, "slots": [9], "notes": ["a", "b"],
        "seen": 5})");
    // Null and [] among the awards still make awards, with the default values [0,0,1]. The short
    // list of slots leaves the 2 and 3 in place, an empty object passes for an empty list, and a
    // list read into a map gets keys from 1.
    EXPECT_EQ(toJson(hero), R"({"Name":"12","default":16,"quality":2,"speed":10,"awake":true,)"
                            R"("gift":[3,44,1],"awards":[[0,5,1],[0,0,1],[0,0,1]],"friends":[],)"
                            R"("slots":[9,2,3],"notes":{"1":"a","2":"b"}})");
    EXPECT_EQ(hero.seen, 0);
}

TEST(Record, KeepsTheDefaultOfAMalformedField) {
    // Several of these would turn into plausible values if they were cut to size: 4294967297 is
    // 2^32 + 1 and would become key 1, and 256 would become quality 0. As each field keeps its
    // default, nothing is left to write.
    for (auto text : {R"({"default": "7up"})", R"({"default": 3000000000})", R"({"default": ""})", R"({"quality": -1})",
                      R"({"quality": 256})", R"({"Name": {}})", R"({"gift": 5})", R"({"awards": "none"})",
                      R"({"slots": [40000, null]})", R"({"notes": {"4294967297": "a"}})", R"({"default": 1e300})",
                      R"({"speed": 1e300})", R"({"speed": 1e999})"}) {
        expectWarning("TestHero.");
        EXPECT_EQ(toJson(fromJson<TestHero>(text), Defaults::Skip), "{}") << text;
    }
}

TEST(Record, ListsOfReferencesHoldNoEmptyOnes) {
    expectWarning("TestHero.friends cannot hold null");
    // Two of five entries remain: Ann, and one that has the default name.
    auto hero = fromJson<TestHero>(R"({"friends": [null, {"Name": "Ann"}, 5, [], [1]]})");
    ASSERT_EQ(hero.friends.size(), 2u);
    EXPECT_EQ(hero.friends[0]->Name, "Ann");
    EXPECT_EQ(hero.friends[1]->Name, "nobody");
}

TEST(Record, RefusesWhatIsNoRecord) {
    TestHero hero;
    expectWarning("TestHero is no JSON");
    EXPECT_FALSE(readJson(hero, R"({"Name": "cut o)"));
    EXPECT_FALSE(readJson(hero, ""));
    // Nested this deep, the text has to be refused before the reader runs out of stack.
    EXPECT_FALSE(readJson(hero, "{\"extra\":" + std::string(100'000, '[')));
    expectWarning("TestHero cannot be [1]");
    EXPECT_FALSE(readJson(hero, "[1]"));
    expectWarning("own.json: TestBase has no field \"Nmae\"");
    TestBase base;
    // An unknown field is only reported with knownOnly, and the read still succeeds.
    EXPECT_TRUE(readJson(base, R"({"Nmae": 1})", {.file = "own.json", .knownOnly = true}));
}

TEST(Record, ThatHoldsItselfEndsSomewhere) {
    auto hero = makeRef(TestHero{});
    hero->friends = {hero};
    EXPECT_LT(toJson(*hero).size(), 100'000u);
    // Opens the circle again, so that the hero no longer holds itself.
    hero->friends.clear();
}

TEST(Json, IsBuiltAndReadWithoutARecord) {
    Json json;
    json.set("list", Json::list({1, "two", 3.5, true, Json()})).set("name", "x");
    // Extends a copy of the list and sets it under the same key, which keeps its place before
    // "name".
    json.set("list", Json(json["list"]).push(Json::map()));
    EXPECT_EQ(toJson(json), R"({"list":[1,"two",3.5E0,true,null,{}],"name":"x"})");
    auto copy = fromJson<Json>(toJson(json));
    std::string texts;
    for (auto& item : copy["list"]) texts += item.text() + "|";
    EXPECT_EQ(texts, "1|two|3.5E0|true|||");
    EXPECT_EQ(copy["list"][2].number(), 3.5);
    // A missing key or index gives an empty value that can be asked further, so a chain needs no
    // checks in between.
    EXPECT_EQ(copy["missing"]["deeper"][9].whole(), 0);
    EXPECT_EQ(copy.keys(), (std::vector<std::string>{"list", "name"}));
}

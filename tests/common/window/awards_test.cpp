// Awards from an answer are shown in a chain of windows.
#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item.h"
#include "tests/game.h"

// Reads the number on the first award, or gives an empty string if that child is no tzItem or has
// no number label. The node needs at least one child.
static std::string slotText(Node& awards) {
    auto* item = dynamic_cast<tzItem*>(awards.children().front());
    return item && item->lbNum ? item->lbNum->text() : "";
}

namespace {
struct AwardChain : testing::Test {
    // The windows that appear one after another, each closed as a player would.
    std::string chain(const char* answer, AwardList awards) {
        std::string seen;
        // The comma keeps the temporary Taking alive while the awards are shown. As a statement of
        // its own it would end before g_showAwards runs.
        Taking(MSG_ID(answer)), g_showAwards(std::move(awards));
        // Counts the seconds without a new window. Each window sets it back to 0, and the chain
        // counts as over once it reaches 3.
        for (double quiet = 0; quiet < 3; quiet += 0.5) {
            game.run(0.5);
            std::string top = game.top();
            if (top.empty() || top == "tzModelWnd") continue;
            seen += top.substr(2) + " ";
            quiet = 0;
            // Both tzAwardWnd and tzAwardMuchWnd match, and either one is taken as the end of the
            // chain.
            if (top.starts_with("tzAward")) {
                Windows::top()->hide();
                break;
            }
            game.run(2);
            game.tap(Windows::top()->root().find("next") ? "next" : "btnSure");
        }
        return seen;
    }
    Game game{{.start = Start::Empty}};
};
}

TEST_F(AwardChain, ShowsOneWindowAfterTheOther) {
    constexpr int New = 1003, Old = 1011;
    g_GameData::HeroList.edit() = {makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = Old}})};
    int fine = 0, plain = 0, book = 0;
    // The ids come from the table, so the cases don't depend on particular rows. The last row of
    // each sort wins.
    for (auto& row : qnEquipTable) (row.quality >= EQuality::Purple ? fine : plain) = row.id;
    for (auto& row : qnPropsTable)
        if (getSkillByProps(row.id)) book = row.id;
    using T = EResourceType;
    const AwardInfo gold{T::Money, EMoneyType::Gold, 5};
    struct Case {
        AwardList awards;
        const char* seen;
        // The same awards can give a shorter chain after another answer: two new heroes open two
        // windows after a mail, but just the card after GS_Hero_Compose_Ack.
        const char* answer = "GS_Mail_GetAward_Ack";
    } cases[] = {
        {{}, ""},
        {AwardList(5, gold), "AwardWnd "},
        {AwardList(6, gold), "AwardMuchWnd "},
        {{{T::Hero, New, 1}}, "BarGetHeroCardWnd "},
        {{{T::Hero, New, 2}}, "BarGetHeroCardWnd BarGetNewHeroWnd "},
        {{{T::Hero, Old, 1}, gold}, "BarGetHeroCardWnd BarGetNewHeroWnd AwardWnd "},
        {{{T::Hero, New, 2}}, "BarGetHeroCardWnd ", "GS_Hero_Compose_Ack"},
        {{{T::Equip, fine, 2}, {T::Equip, plain, 1}}, "ShowNewEquipWnd ShowNewEquipWnd AwardWnd "},
        {{{T::Equip, fine, 2}}, "AwardWnd ", "GS_Smelt_HeroResetConfirm_Ack"},
        {{{T::Props, book, 3}}, "ShowNewSkillWnd AwardWnd "},
    };
    // Five awards still fit AwardWnd, the sixth leads to AwardMuchWnd. Two fine pieces of
    // equipment are presented one by one, while three equal books are presented once.
    for (auto& [awards, seen, answer] : cases) EXPECT_EQ(chain(answer, awards), seen) << awards.size() << answer;
}

TEST_F(AwardChain, AnAbsurdCountFillsNoMemory) {
    constexpr std::int64_t Absurd = 1LL << 60;
    auto fine = std::ranges::find(qnEquipTable, EQuality::Purple, &EquipRow::quality);
    ASSERT_NE(fine, qnEquipTable.end());
    // The plan itself is ignored. The test passes if the call returns, which one entry per piece
    // would prevent with 2^60 pieces.
    planAwards({{EResourceType::Equip, fine->id, Absurd}, {EResourceType::Hero, 1003, Absurd}});
}

TEST_F(AwardChain, TwoAnswersToOneTapAreBothShown) {
    for (int count : {100, 15}) {
        // Lives for one pass of the loop, so each of the two awards is announced under its own
        // delay of 1.5 seconds.
        AwardDelay untilTheFurnaceIsOut(1.5);
        showReceived({{EResourceType::Money, EMoneyType::Gold, count}});
    }
    std::string seen;
    std::map<std::string, int> tenths;  // of a second, in which these awards could be read
    for (int tenth = 0; tenth < 50; ++tenth) {
        game.run(0.1);
        // A strip that is still fading in or already fading out doesn't count as readable.
        if (game.top() != "tzAwardWnd" || game.part("strip").opacity < 0.8f) continue;
        std::string now = slotText(game.part("awards"));
        // The old count is 0 only at the first sighting, so each number enters seen once, however
        // long it stays.
        if (!tenths[now]++) seen += now + " ";
    }
    EXPECT_EQ(seen, "100 15 ");
    EXPECT_GE(tenths["100"], 14);
}

TEST_F(AwardChain, TheStripAlwaysBeginsAtItsPlace) {
    auto heightAtFirst = [&] {
        showAwardWnd({{EResourceType::Money, EMoneyType::Gold, 5}});
        game.run(0.5);
        return game.part("strip").position.y;
    };
    const float place = heightAtFirst();
    // The strip is shown again while the former one is moving. It must start from its place and
    // not from where the float had taken it.
    for (double later : {1.5, 4.0}) {  // while it floats away, and after it has gone
        game.run(later);
        EXPECT_EQ(heightAtFirst(), place) << later;
    }
}

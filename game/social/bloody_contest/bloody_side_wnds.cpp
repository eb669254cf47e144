// The contest's ranking with its awards and teams, and its rules on four pages.
#include "game/common/foundation/message.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/set_handler.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/bloody_contest/bloody_pieces.h"
#include "game/social/bloody_contest/bloody_windows.h"
#include "game/social/ranks/mode_rank_wnd.h"
#include "game/social/ranks/tier_sign.h"

using g_Self::kBloodyHandler;

// The two ids need records in their tables, since the shop skips unknown offers and a card with an
// unknown hero is hidden.
constexpr int SampleHero = 1805, SampleAbility = 101, SamplePrice = 10;

// Makes one open offer for each slot of the table, so no slot is drawn as closed. Index starts at
// 1, which gives the second offer the target sign in showOffer.
static BloodyShopInfo sampleShop() {
    BloodyShopInfo shop;
    for (int index = 0; auto& terms : kBloodyBaseTable->shop.slot)
        shop.SlotList.push_back({.Index = ++index,
                                 .Type = terms.type,
                                 .Tid = terms.type == EBloodyShopSlotType::Hero ? SampleHero : SampleAbility,
                                 .Food = SamplePrice,
                                 .Active = ETrueORFalse::True});
    return shop;
}

// StarLevel 1 gives an own place a gathered pip to show. An ability of 0 means none.
static BloodyHero sampleHero(int place, int ability = 0) {
    return {.Index = place, .TemplateId = SampleHero, .AvatarId = SampleHero, .StarLevel = 1, .AbilityId = ability};
}

namespace {
class tzBloodyRankAwardWnd : public qnBaseWnd {
public:
    tzBloodyRankAwardWnd() : qnBaseWnd("social/arena_rankaward", {.retain = Retain::Lv3}) {
        show("own", false);
        // Filled once in the constructor, as the tiers come from a fixed table and not from the
        // player's data.
        list("tiers").fill(bloodyRankAwards, [](Panel row, const BloodyRankAwardRow& tier) {
            row.picture("medal", tierSign(tier.rank));
            row.text("ranks", tier.rank);
            row.slots("awards").fill(tier.awardList);
        });
    }
};

class tzBloodyRankWnd : public ModeRankWnd {
public:
    tzBloodyRankWnd() : ModeRankWnd(11675, 11676) {  // "Blood contest ranking", "Wins"
        offerAwards([] { openWnd<tzBloodyRankAwardWnd>(); });
        onFormation = [](std::int64_t roleId) { send(GS_Bloody_PlayerTeam_Req{roleId}); };
    }
    // Draws the list as the handler holds it and requests nothing, so the list has to be there
    // before the window opens.
    void refresh() { showRanks(kBloodyHandler->RankList); }
};

class tzBloodyInfoWnd : public qnBaseWnd {
public:
    tzBloodyInfoWnd() : qnBaseWnd("social/bloody_info") {}
    void refresh(const BloodyTeamInfo& team) {
        show("empty", team.HeroList.empty());
        slots("heroes").fill(team.HeroList,
                             [](Panel card, const BloodyHero& hero) { showBloodyCard(card, hero, true); });
    }
};

class tzBloodyRuleWnd : public qnBaseWnd {
public:
    tzBloodyRuleWnd() : qnBaseWnd("social/bloody_rule", {.begins = true}) {
        // Pages is added first because % of a negative number is negative in C++. From page 0 this
        // gives (0 + 4 - 1) % 4 = 3, the last page.
        onTap("left", [this] { turnTo((page_ + Pages - 1) % Pages); });
        onTap("right", [this] { turnTo((page_ + 1) % Pages); });
        say("allRules", 11746);  // "1. Every run starts with some food..."
        setRuleDatas();
    }

    // Each opening starts at the first page, wherever the reader stopped last time.
    void refresh() { turnTo(0); }
    void onHide() override { g_Self::kSetHandler->setBloodyFirstInState(); }

private:
    static constexpr int Pages = 4, FirstText = 11743;  // "Hire heroes with food and give them abilities."

    void setRuleDatas() const {
        // Places are counted from 1, to match the panel names own1 and enemy1.
        for (int place = 1; place <= BloodyPlaces; ++place) {
            const BloodyHero hero = sampleHero(place);
            // A temporary is enough: it only wraps panels of this window, and refresh keeps no
            // pointer to hero.
            tzBloodyHero(*this, ETeamType::Self, place).refresh(&hero, Sample::Yes);
            tzBloodyHero enemy(*this, ETeamType::Enemy, place);
            enemy.refresh(&hero);
            enemy.refreshAwake(hero, kBloodyHandler->BloodyTeamInfo);
        }
        showBloodyShop(*this, sampleShop(), Sample::Yes);
        auto showCard = [](Panel card, int ability) { showBloodyCard(card, sampleHero(1, ability)); };
        // Each number is the ability of one card. The winners get four cards, of which the first
        // and the last have an ability.
        slots("winners").fill(std::vector{SampleAbility, 0, 0, SampleAbility + 1}, showCard);
        slots("losers").fill(std::vector{0}, showCard);
        // showAbility binds taps on sample pieces too; with touch off, those inside the pages do
        // not answer.
        part("pages").touchable = false;
    }

    void turnTo(int page) {
        page_ = page;
        // Pages are counted from 0 here and from 1 in the layout, so page 0 selects the state
        // page1.
        state("pages", format("page%d", page + 1));
        // Pages 0 to 2 take the texts 11743 to 11745. The next one, 11746, is the long text that
        // the constructor puts into allRules, so the last page leaves the short text empty.
        text("shortRule", page < Pages - 1 ? getStringTable(FirstText + page) : "");
        slots("dots").fill(std::array<int, Pages>{}, [page](Panel dot, int, int index) {
            // The comparison becomes part of the file name: 1 for the dot of the current page and
            // 0 for the others.
            dot.picture("", format("image/tz_task/task_point%d.png", int(index == page)));
        });
    }

    int page_ = 0;
};
}

void showBloodyRankWnd() { openWnd<tzBloodyRankWnd>(); }
void showBloodyInfoWnd(const BloodyTeamInfo& team) { openWnd<tzBloodyInfoWnd>(team); }
void showBloodyRuleWnd() { openWnd<tzBloodyRuleWnd>(); }

WINDOW(tzBloodyRankWnd, [] { send(GS_Bloody_RankList_Req{}); })
WINDOW(tzBloodyRankAwardWnd, [] { openWnd<tzBloodyRankAwardWnd>(); })
WINDOW(tzBloodyInfoWnd, [] {
    BloodyTeamInfo team;
    for (int place = 0; int hero : {1001, 1102, 1210, 1304, 1401, SampleHero}) {
        team.HeroList.push_back(sampleHero(++place, SampleAbility));
        // sampleHero sets both ids to SampleHero, so both are replaced; changing the template
        // alone would leave each card with the AvatarId of SampleHero.
        team.HeroList.back().TemplateId = team.HeroList.back().AvatarId = hero;
    }
    showBloodyInfoWnd(team);
})
WINDOW(tzBloodyRuleWnd, showBloodyRuleWnd)

/*
 * Shows what a draw gave: cards arrive one after another, then the buttons appear and money awards
 * open in a window of their own. refresh stores the result, fills the cards while they are
 * invisible and queues one sequence, to which turn adds the steps of each card. That sequence can
 * pause for a hero's own window. The stored result and cards also serve the share and again
 * buttons later.
 */
#include "game/awards/awards.h"
#include "game/bar/bar_handler.h"
#include "game/bar/draw_result.h"
#include "game/foundation/animation.h"
#include "game/foundation/audio.h"
#include "game/tables/audio_define.h"
#include "game/tables/hero_growth_tables.h"
#include "game/window/base_wnd.h"
#include "game/window/item_icon.h"
#include "game/window/quality.h"

static const char* tierOf(int rarity) { return rarity >= ERarityType::SSR ? "yellow" : rarity == ERarityType::SR ? "purple" : "blue"; }

static void showCard(Panel card, const AwardInfo& award) {
    const HeroRow& hero = qnHeroTable[award.Id];
    bool isHero = award.Type == EResourceType::Hero, isNew = isHero && !award.bHave;
    card.state("", isNew ? "new" : isHero ? "again" : "fragments");
    card.text("name", hero.name());
    // A hero shows the fragment number from getHeroComposeNeed, while a fragment award shows its
    // own count.
    card.text("count", isHero ? getHeroComposeNeed(award.Id).frag : award.Count);
    card.picture("portrait", getHeroHandbookPath(hero.avatarId));
    card.picture("rarity", getHeroRarityPath(award.Id));
    card.quality("frame", hero.rarity + 2);
    // The card starts with its face hidden and fully transparent; turn undoes both at different
    // steps, so the result can't be seen early.
    card.show("face", false);
    card.root().opacity = 0;
    auto& flip = card.part<qnUIAnimation>("flip");
    flip.refreshBone(format("ui_chouka/card_%s/card_%s", tierOf(hero.rarity), tierOf(hero.rarity)));
    flip.setAnimation("loop", true);
}

// Who is new, or one of the best, steps forward.
static bool stepsForward(const AwardInfo& award) {
    // An R hero never steps forward, an SR hero only when new, an SSR hero even when already
    // owned. Fragments carry a hero's Id too, so the award type has to be checked as well.
    int rarity = qnHeroTable[award.Id].rarity;
    return award.Type == EResourceType::Hero && rarity > ERarityType::R && (!award.bHave || rarity >= ERarityType::SSR);
}

// Takes the list by value, so the caller's list stays whole and the filtered copy keeps its order.
static AwardList only(AwardList awards, std::set<int> types) {
    std::erase_if(awards, [&](auto& award) { return !types.contains(award.Type); });
    return awards;
}

class tzBarGetTenWnd : public qnBaseWnd {
public:
    tzBarGetTenWnd() : qnBaseWnd("bar_result", {.full = true, .outside = ""}) {
        onTap("btnSure", [this] { hide(); });
        onTap("btnShare", [this] { showDrawShare(cards_); });
        // The window closes only if again() returns true; otherwise the result stays on screen.
        onTap("btnAgain", [this] { if (result_.again()) hide(); });
    }

    void refresh(DrawResult result) {
        result_ = std::move(result);
        AwardList moneys = only(result_.awards, {EResourceType::Money});
        cards_ = only(result_.awards, {EResourceType::Hero, EResourceType::HeroFrag});
        int best = 0;
        // Only whole heroes count towards the window's tier, so fragments of a rare hero don't
        // raise it.
        for (auto& award : only(cards_, {EResourceType::Hero})) best = std::max(best, qnHeroTable[award.Id].rarity);
        state("", tierOf(best));
        state("cards", cards_.size() == 1 ? "one" : "");
        cost("btnAgain", result_.ticket, result_.count);
        show("btnShare", cards_.size() > 1 && showDrawShare.open);
        show("nodeRight", false);
        slots("cards").fill(cards_, showCard);

        auto& reveal = run();
        reveal.play("", "enter").then([] { g_Audio->playSound("audio/sound/tz_rise_normal.mp3"); }).wait(2 / 3.f).play("", "title");
        // A second pass over the cards, after showCard has hidden them, queues their reveal.
        slots("cards").fill(cards_, [&](Panel card, const AwardInfo& award) { turn(reveal, card, award); });
        // This step runs after refresh has returned, so it keeps its own copy of moneys. It comes
        // last, which keeps the buttons hidden until each card has been turned.
        reveal.then([this, moneys] {
            show("nodeRight");
            AwardDelay later(1);
            if (!moneys.empty()) showAwardWnd(moneys);
        });
    }
    // Back does nothing while several cards are still being revealed, but a single card can be
    // dismissed at once.
    void onBackspace() override {
        if (part("nodeRight").visible || cards_.size() == 1) hide();
    }

private:
    static void turn(Sequence& reveal, Panel card, const AwardInfo& award) {
        reveal.then([card] {
            Node& node = card.root();
            node.opacity = 1;
            // At part 0 the card's y is 900 less than at home, at 0.5 it is 450 less, and at 1 the
            // card is home.
            node.run(tween(0.2f, [](Node& node, float part) { node.position.y = node.home->y - 900 * (1 - part); }, Ease::Out));
            card.part<qnUIAnimation>("flip").playAnimationOnce("enter", "loop");
        }).wait(2 / 15.f).then([card, award] {
            card.show("face");
            g_Audio->playSound(AudioDefine::UI_AWARD);
            if (qnHeroTable[award.Id].rarity == ERarityType::SSR) g_Audio->playSound(AudioDefine::UI_NEWHERO);
        }).wait(1 / 30.f);
        // The hero's window receives next, and the sequence waits for that call, so the following
        // cards don't turn behind it.
        if (stepsForward(award))
            reveal.wait(0.5f).waitFor([award](Next next) { showBarGetHeroCardWnd({award}, next); });
    }

    DrawResult result_;
    AwardList cards_;
};
void showDrawResultWnd(DrawResult result) { openWnd<tzBarGetTenWnd>(std::move(result)); }

WINDOW(tzBarGetTenWnd, [] {
    AwardList awards;
    // Sample data for opening the window by itself: the first ten heroes of the table, with those
    // below SSR marked as owned.
    for (auto& hero : qnHeroTable)
        if (awards.size() < 10) awards.push_back({.Type = EResourceType::Hero, .Id = hero.id, .Count = 1, .bHave = hero.rarity < ERarityType::SSR});
    showDrawResultWnd({.awards = awards, .ticket = EMoneyType::BarGeneral, .count = 10, .again = [] { return false; }});
})

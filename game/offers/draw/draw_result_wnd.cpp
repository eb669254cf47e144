/*
 * Shows what a draw brought, as cards that fly in and turn over one after the other.
 * showDrawResultWnd() picks the window for one card or for several, and its refresh() lays all
 * cards face down at once, then queues the steps of each on a single Sequence. That sequence sets
 * the pace: it stops while a hero has a window to itself, and its last step brings the moneys and
 * nodeRight. Broadcasts are paused from refresh() until that step, or until the window hides.
 */
#include "engine/draw/pictures.h"
#include "engine/scene/layout/element.h"
#include "engine/scene/layout/layout.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/animation.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/draw/draw_result.h"
#include "game/social/chat/broadcast.h"
#include "game/social/chat/chat_wnd.h"
#include "protocol/bar.h"

constexpr float TitleSeconds = 0.3f;  // length of the title's timeline; the first card appears as it ends

// Works for heroes and fragments, as both carry the hero's id. Other awards must be filtered out
// first with only().
static int rarityOf(const AwardInfo& award) { return qnHeroTable[award.Id].rarity; }
// The result is also part of picture and animation names and a state of the window, so a new tier
// needs all of these.
static const char* tierOf(int rarity) {
    return rarity >= ERarityType::SSR ? "yellow" : rarity == ERarityType::SR ? "purple" : "blue";
}

// Takes the list by value, so the caller's stays whole. The order of the remaining awards is kept.
static AwardList only(AwardList awards, std::set<int> types) {
    std::erase_if(awards, [&](auto& award) { return !types.contains(award.Type); });
    return awards;
}

static void lay(Panel card, const AwardInfo& award) {
    const HeroRow& hero = qnHeroTable[award.Id];
    bool isHero = award.Type == EResourceType::Hero;
    card.state("", !isHero ? "fragments" : award.bHave ? "again" : "new");
    card.text("name", hero.name());
    // A hero shows the fragments needed to compose it, a fragment award the number drawn.
    card.text("count", isHero ? getHeroComposeNeed(award.Id).frag : award.Count);
    card.picture("portrait", getHeroHandbookPath(hero.avatarId));
    preparePicture(getHeroHandbookPath(hero.avatarId));  // the card will turn over soon
    card.picture("rarity", getHeroRarityPath(award.Id));
    card.quality("frame", getAwardQuality(award.Type, award.Id));
    card.picture("back", format("bar/card_back_%s", tierOf(hero.rarity)));
    card.show("face", false);
    Node& node = card.root();
    // Invisible until flyIn() sets the opacity to 1, so cards whose turn hasn't come aren't seen.
    node.opacity = 0;
    node.stop("tremble");  // the window may have been closed meanwhile
    node.rotation = 0;
    // Taken from the layout and not from the node, which may still be enlarged by a tremble that
    // was cut off.
    node.scale = {node.layout->place.scale[0], node.layout->place.scale[1]};
    auto& flip = card.part<qnUIAnimation>("flip");
    flip.refreshBone(format("ui_chouka/card_%s/card_%s", tierOf(hero.rarity), tierOf(hero.rarity)));
    flip.setAnimation("loop", true);
}

static void flyIn(Node& card) {
    auto rise = [](Node& node, float part) {
        node.opacity = 1;
        // Measured from home, so the card ends exactly in its place however often this runs.
        // Halfway through the tween it is still 450 units away.
        node.position.y = node.home->y - 900 * (1 - part);
    };
    card.run(tween(0.2f, rise, Ease::Out));
}

// A golden back grows and trembles, more and more, until light bursts out.
static void tremble(Node& card) {
    // Nine swings in 0.9 seconds make ten a second. Halfway the card swings by up to 2.5 degrees
    // at 1.08 times its size; at the end it is 1.16 times as large. As the swings are a whole
    // number, the sine ends at 0 and the card stands straight before it shrinks back.
    constexpr float Seconds = 0.9f, Degrees = 5, Swings = 9, Growth = 0.16f, Back = 0.2f;
    const float full = card.scale.x;
    auto shake = [full](Node& node, float part) {
        node.rotation = Degrees * part * std::sin(part * Swings * 2 * std::numbers::pi_v<float>);
        node.scale = Point{1, 1} * (full * (1 + Growth * part));
    };
    // lay() stops this run by its name, so the two must agree.
    card.run(sequence(tween(Seconds, shake), scaleTo(Back, full)), "tremble");
}

static void hold(Sequence& reveal, Node& window, Panel card) {
    reveal
        .then([card] {
            // The two run at once without disturbing each other: one moves position and opacity,
            // the other rotation and scale.
            flyIn(card.root());
            tremble(card.root());
        })
        .play("", "hold")
        .then([&window] { window.run(playTimeline("burst"), "burst"); });
}

// The card flies in and turns over. New heroes above rarity R, and all SSR heroes, then get a window of their own.
static void turn(Sequence& reveal, Node& window, Panel card, const AwardInfo& award) {
    // Fragments of an SSR hero don't count as great; the hero does, even if the player already had
    // it.
    const bool isGreat = award.Type == EResourceType::Hero && rarityOf(award) >= ERarityType::SSR;
    if (isGreat) hold(reveal, window, card);
    reveal
        .then([card, isGreat] {
            // A great card has already flown in during hold().
            if (!isGreat) flyIn(card.root());
            card.part<qnUIAnimation>("flip").playAnimationOnce("enter", "loop");
        })
        .wait(2 / 15.f)
        .then([card, award] {
            // The face appears a moment after the turn has begun, so the change happens while the
            // card is moving.
            card.show("face");
            g_Audio->playSound(AudioDefine::UI_AWARD);
            if (rarityOf(award) == ERarityType::SSR) g_Audio->playSound(AudioDefine::UI_NEWHERO);
        })
        .wait(1 / 30.f);
    // The half second leaves the open card in view first. After that the sequence stands still
    // until the hero's window calls next. A new SR hero gets that window, one already owned
    // doesn't.
    if (award.Type == EResourceType::Hero && rarityOf(award) > ERarityType::R &&
        (!award.bHave || rarityOf(award) >= ERarityType::SSR))
        reveal.wait(0.5f).waitFor([award](Next next) { showBarGetHeroCardWnd({award}, next); });
}

namespace {
class DrawResultWnd : public qnBaseWnd {
public:
    explicit DrawResultWnd(bool many)
        : qnBaseWnd("offers/draw/bar_result", {.full = true, .outside = "", .holdsNews = true}), many_(many) {
        state("cards", many ? "" : "one");
        onTap("btnSure", [this] { hide(); });
        onTap("btnShare", [this] { showDrawShare(cards_, isSeasonDraw_); });
        // The window stays open if the new draw is refused, so the player can still look at the
        // result.
        onTap("btnAgain", [this] {
            if (again_()) hide();
        });
    }

    void refresh(const DrawResult& result) {
        g_Broadcast.pause();
        again_ = result.again;
        isSeasonDraw_ = result.isSeasonDraw;
        // Kept in a member because the share button needs the cards after refresh() has returned.
        cards_ = only(result.awards, {EResourceType::Hero, EResourceType::HeroFrag});
        // Only whole heroes count, so a result of nothing but fragments gets the lowest tier,
        // whatever their rarity.
        int best = 0;
        for (auto& hero : only(cards_, {EResourceType::Hero})) best = std::max(best, rarityOf(hero));
        state("", tierOf(best));
        cost("btnAgain", result.ticket, result.count);
        text("promise", many_ ? "" : result.promise);
        show("btnShare", many_);
        show("nodeRight", false);

        auto& reveal = run();
        reveal.play("", "enter")
            .then([] { g_Audio->playSound("audio/sound/tz_rise_normal.mp3"); })
            .wait(2 / 3.f - TitleSeconds)
            .play("", "title");
        // Counts the cards already placed, so each row goes on where the last one stopped. If the
        // rows held 3, 4 and 3 slots, ten cards would start at 0, 3 and 7. A single card leaves
        // empty spans for the later rows.
        std::size_t dealt = 0;
        for (auto row : {"top", "middle", "bottom"})
            dealt += slots(row).fill(std::span(cards_).subspan(dealt), [&](Panel card, const AwardInfo& award) {
                // lay() acts at once on every card, while turn() only queues steps for later.
                lay(card, award);
                turn(reveal, root(), card, award);
            });
        // The moneys are stored in the step itself, since result belongs to the caller and may be
        // gone when the last card has turned.
        reveal.then([this, moneys = only(result.awards, {EResourceType::Money})] {
            g_Broadcast.resume();
            show("nodeRight");
            // Needs its name: it then lives to the end of this step and covers showAwardWnd(),
            // while a temporary would be gone before it.
            AwardDelay later(1);
            if (!moneys.empty()) showAwardWnd(moneys, many_ ? 440 : 263);  // between cards and buttons
        });
    }
    // Closing the window in the middle of the reveal skips its last step, so the broadcasts are
    // resumed here too.
    void onHide() override {
        g_Broadcast.resume();
        g_Broadcast.stopScrolling = false;
    }
    // Several cards can't be left with the back key until the reveal has shown nodeRight; a single
    // one can at any time.
    void onBackspace() override {
        if (!many_ || part("nodeRight").visible) hide();
    }

private:
    const bool many_;
    bool isSeasonDraw_ = false;
    std::function<bool()> again_;
    AwardList cards_;
};
// Separate types, because windows are opened, hidden and found by type.
struct tzBarGetItemWnd : DrawResultWnd {
    tzBarGetItemWnd() : DrawResultWnd(false) {}
};
struct tzBarGetTenWnd : DrawResultWnd {
    tzBarGetTenWnd() : DrawResultWnd(true) {}
};
}

// The number of cards decides, not the number of draws: one hero with some money opens the window
// for one. Awards without any card go to the common award window.
void showDrawResultWnd(const DrawResult& result) {
    auto cards = only(result.awards, {EResourceType::Hero, EResourceType::HeroFrag}).size();
    if (cards > 1) {
        hideWnd<tzBarGetItemWnd>();
        openWnd<tzBarGetTenWnd>(result);
    } else if (cards == 1) openWnd<tzBarGetItemWnd>(result);
    else if (!result.awards.empty()) showAwardMuchWnd(result.awards);
    else warning("a draw was answered without awards");
}

template <class Wnd>
static void sample(std::vector<int> heroes) {
    DrawResult result{.ticket = EMoneyType::BarGeneral,
                      .count = int(heroes.size()),
                      .again = [] { return false; },
                      .promise = g_Self::kBarHandler->getRareText(EBarType::Normal)};
    // Ids divisible by 3 count as already owned, so the samples show both kinds: 1191 comes again,
    // 1106 is new.
    for (int hero : heroes)
        result.awards.push_back({.Type = EResourceType::Hero, .Id = hero, .Count = 1, .bHave = hero % 3 == 0});
    showDrawResultWnd(result);
    findWnd<Wnd>()->skip();
}
WINDOW(tzBarGetItemWnd, [] { sample<tzBarGetItemWnd>({1106}); })
WINDOW(tzBarGetTenWnd, [] { sample<tzBarGetTenWnd>({1091, 1011, 1191, 1106, 1112, 1291, 1491, 1302, 1604, 1891}); })

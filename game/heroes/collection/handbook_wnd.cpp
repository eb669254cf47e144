// The handbook: an entry for each rare hero, which the player activates after getting the hero, and awards for entries
#include "game/common/tables/hero_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"

namespace {

// A null hero marks a heading, and only headings fill in the three numbers.
struct Place {  // a row of the list: a hero, or the heading of a rarity
    const HeroRow* hero = nullptr;
    int rarity = 0, activated = 0, listed = 0;
};

bool isActivated(const HeroRow* hero) { return g_Self::kHeroHandler->getHandbookAvtive(hero->id); }

// Takes the released heroes of one rarity, highest index first; heroes with equal index keep their
// table order.
std::vector<const HeroRow*> getHeroList(int rarity) {
    std::vector<const HeroRow*> heroes;
    for (auto& hero : qnHeroTable)
        if (hero.rarity == rarity && hero.released()) heroes.push_back(&hero);
    std::ranges::stable_sort(heroes, std::greater{}, &HeroRow::index);
    return heroes;
}

void showHeading(Panel cell, const Place& group) {
    cell.root().id = format("rarity%d", group.rarity);
    cell.picture("rarity", format("image/tz_icon/herotag/rarity%d.png", group.rarity));
    cell.text("heading", "%d/%d", group.activated, group.listed);
}

// A hero has three states here: activated, owned but waiting for activation, or not owned. The
// last two both show the lock, but only the waiting one activates on a tap; otherwise the tap
// opens the introduction.
void showEntry(Panel cell, const HeroRow& hero) {
    bool waits = !isActivated(&hero) && getHeroByTemplateId(hero.id);
    cell.root().id = format("hero%d", hero.id);
    cell.quality("", getRarityQuality(hero.rarity));
    cell.picture("icon", hero.icon);
    cell.show("locked", !isActivated(&hero));
    cell.show("notice", waits || g_Self::kIntroHandler->hasHeroDescribeNotify(hero.id));
    // The tap keeps the state from this filling, so an entry changes its behaviour only when the
    // list is filled again.
    cell.onTap("", [waits, id = hero.id] {
        if (waits) send(GS_Handbook_HeroActivate_Req{id});
        else showHeroIntroduceWnd(id);
    });
}

}

namespace {
class tzHandbookWnd : public qnBaseWnd {
public:
    tzHandbookWnd() : qnBaseWnd("heroes/handbook", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        for (auto* event : {&Event_Update_Handbook, &Event_Update_IntroHeroDescribe})
            onEvent(*event, [this] { refresh(); });
    }

    // Rebuilds all rows, each rarity's heading followed by its heroes. The activated heroes of
    // both rarities add up to the progress: 3 SSR and 5 SR give 8.
    void refresh() {
        int count = 0;
        places_.clear();
        for (int rarity : {ERarityType::SSR, ERarityType::SR}) {
            auto heroes = getHeroList(rarity);
            int activated = int(std::ranges::count_if(heroes, isActivated));
            places_.push_back({.rarity = rarity, .activated = activated, .listed = int(heroes.size())});
            for (auto hero : heroes) places_.push_back({hero});
            count += activated;
        }
        // The kind is looked up by index in places_, so these rows must stay in step with the ones
        // passed to fill.
        list("entries")
            .kinds([this](int index) { return places_[index].hero ? "entry" : "heading"; })
            .fill(places_, [](Panel cell, const Place& place) {
                if (place.hero) showEntry(cell, *place.hero);
                else showHeading(cell, place);
            });
        refreshTarget(count);
    }

private:
    // Shows the first target not yet claimed, with the activated heroes as progress: 8 heroes
    // against a target of 10 leave 2 to go, and at 10 the claim button is enabled.
    void refreshTarget(int count) {
        auto target = handbookTargets.next(g_GameData::HandbookInfo->HeroTarget);
        show("claim", target);
        // Filled before the early return, so that no awards of the last target remain once
        // everything is claimed.
        slots("awards").fill(target ? target->awardList : AwardList{});
        if (!target) return showAllClaimed();

        bool reached = count >= target->heroCount;
        if (reached) say("target", 11617);                     // "Ready to claim"
        else say("target", 13092, target->heroCount - count);  // "%d more to go"
        showProgress(count, target->heroCount);
        enable("claim", reached);
        badge("claim", [reached] { return reached; });
        // The request names the target by its number of heroes, not by its place in the table.
        onTap("claim", [target] { send(GS_Handbook_HeroTarget_Req{target->heroCount}); });
        // Sparkles only when the count has grown since an earlier refresh; the first one has
        // nothing to compare with.
        if (lastCount_ && *lastCount_ < count) sparkle();
        lastCount_ = count;
    }

    // No target is left to measure against, so the last one reached is shown as full, for instance
    // 40/40.
    void showAllClaimed() {
        auto last = handbookTargets.reached(g_GameData::HandbookInfo->HeroTarget);
        say("target", 10076);  // "Completed"
        if (last) showProgress(last->heroCount, last->heroCount);
    }

    void showProgress(int count, int need) {
        text("progress", "%d/%d", count, need);
        bar("ring", count, need);
    }

    void sparkle() {
        show("spark");
        run("spark").play("", "animation").then([this] { show("spark", false); });
    }

    std::vector<Place> places_;
    // Empty until a refresh has shown an open target.
    std::optional<int> lastCount_;
};
}

void showHandbookWnd() { openWnd<tzHandbookWnd>(); }
WINDOW(tzHandbookWnd, [] { showHandbookWnd(); })

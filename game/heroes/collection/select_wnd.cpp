/*
 * Lists the player's heroes that fit a HeroChoice and passes the tapped one to its callback.
 * Opening the window stores the choice and then selects a rarity tab; the tab runs fill, which
 * shows what getHeroList has filtered and sorted. The choice has to be stored first, because the
 * filter and the tap handlers read it.
 */
#include "game/heroes/collection/select_wnd.h"

#include "game/common/tables/hero_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/hero_card.h"

namespace {
class tzHeroSelectWnd : public qnBaseWnd {
public:
    tzHeroSelectWnd() : qnBaseWnd("heroes/hero_select") {
        tabRow("rarities", [this](int rarity) { fill(rarity); });
        onEvent(Event_Update_Hero, [this] { hide(); });
    }
    void refresh(HeroChoice choice) {
        choice_ = std::move(choice);
        panel("rarities").selectTab("");
    }

private:
    static constexpr int AllRarities = 0;

    // The exclusion list comes before either use. A level 1 hero of rarity SR can be chosen for a
    // transfer but not for a reset, which starts at level 2.
    bool isWanted(const HeroInfo& hero) const {
        if (std::ranges::count(choice_.cannotSelList, hero.HeroBaseInfo.TemplateId)) return false;
        if (choice_.usefor == E_HeroSelWnd_usefor::E_SelHero) return hero.HeroBaseInfo.Level > 1;
        return templateOf(hero).rarity >= ERarityType::SR;
    }

    HeroRefs getHeroList(int rarity) const {
        HeroRefs heroes = knownHeroes(*g_GameData::HeroList);
        std::erase_if(heroes, [&](auto& hero) {
            return !isWanted(*hero) || (rarity != AllRarities && templateOf(*hero).rarity != rarity);
        });
        // Highest FV first, then rarity plus star level, then level. With equal FV, rarity 3 with
        // 2 stars (5) comes before rarity 4 with none (4). Full ties keep the order of
        // knownHeroes.
        std::ranges::stable_sort(heroes, std::greater{}, [](auto& hero) {
            auto& base = hero->HeroBaseInfo;
            return std::tuple(base.FV, templateOf(*hero).rarity + base.StarLevel, base.Level);
        });
        return heroes;
    }

    void fill(int rarity) {
        HeroRefs heroes = getHeroList(rarity);
        show("empty", heroes.empty());
        list("cards")
            .fill(heroes,
                  [this](Panel card, const Ref<HeroInfo>& hero) {
                      showHeroSelectCard(card, *hero);
                      // The hero is captured by value, since the local list is gone by the time of
                      // the tap.
                      card.onTap("", [this, hero] { closeAfter([&] { fire(choice_.callback, hero); }); });
                  })
            .scrollTo(0);
    }

    HeroChoice choice_;
};
}

void showHeroSelectWnd(HeroChoice choice) { openWnd<tzHeroSelectWnd>(std::move(choice)); }
WINDOW(tzHeroSelectWnd, [] { showHeroSelectWnd({.usefor = E_HeroSelWnd_usefor::E_SelChuangong}); })

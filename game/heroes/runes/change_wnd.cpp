// One hero's runes on a screen of their own
#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/growth/rune_tab.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"

namespace {
// Keeps the hero by template id and leaves the runes to runes_, which draws into this same window.
class tzMowenChangeWnd : public qnBaseWnd {
public:
    tzMowenChangeWnd() : qnBaseWnd("heroes/mowenchange", {.full = true}), runes_(*this) {
        money({EMoneyType::Diamond, EMoneyType::Mochen});
        bindMowenWays(*this);
        onTap("suits", showMowenSuitWnd);
        // The hero is looked up again on each update, so the runes are redrawn from current data
        // and not from the Ref once given to refresh. If the lookup finds nothing, the screen
        // stays as it was.
        onEvent(Event_Update_Data, [this] {
            if (auto hero = getHeroByTemplateId(heroTid_); hero) runes_.update(hero);
        });
    }
    // heroTid_ is set first because the backdrop is chosen by it, through the hero's country. A
    // nonzero mowenType is passed to onTouch only after runes_ has its hero; 0 leaves that step
    // out.
    void refresh(const Ref<HeroInfo>& hero, int mowenType = 0) {
        heroTid_ = hero->HeroBaseInfo.TemplateId;
        part<qnCombatScene>("back").load(tzHeroCountryTable[qnHeroTable[heroTid_].country].sceneid);
        runes_.refresh(hero);
        if (mowenType) runes_.onTouch(mowenType);
    }

private:
    tzHeroDetailWnd_Mowen runes_;
    int heroTid_ = 0;
};
}

WINDOW(tzMowenChangeWnd,
       [] { openWnd<tzMowenChangeWnd>(g_Self::kHeroHandler->getWorkHeros().at(0), EMowenType::Type3); })

// Fragments become the whole.
#include "game/heroes/equipment/frag_compose_wnd.h"

#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"

namespace {
class tzFragComposeWnd : public qnBaseWnd {
public:
    tzFragComposeWnd() : qnBaseWnd("heroes/frag_compose") {
        onEvent(Event_WS_HeroFrag_Compose_Ack, [this] { hide(); });
    }
    void refresh(const StackInfo& fragments) {
        constexpr ItemShow Plain{.name = false, .count = false};
        auto& hero = qnHeroTable[fragments.Id];
        int need = getHeroComposeNeed(hero.id).frag;
        bool enough = fragments.Count >= need;
        item("fragment").refreshAward(EResourceType::HeroFrag, hero.id, 0, Plain);
        item("whole").refreshAward(EResourceType::Hero, hero.id, 0, Plain);
        text("name", hero.name);
        quality("name", qnColor::getHeroBand(qnHeroRarityTable[hero.rarity].qualityLvl));
        text("count", "%d/%d", fragments.Count, need);
        state("", enough ? "enough" : "short");
        onTap("compose", [enough, id = hero.id] {
            if (enough) send(GS_Hero_Compose_Req{id});
        });
    }
};
}

void showFragComposeWnd(const StackInfo& fragments, int kind) {
    if (kind == EEquipSlotType::Hero && isKnownHero(fragments.Id)) openWnd<tzFragComposeWnd>(fragments);
}
WINDOW(tzFragComposeWnd, [] { showFragComposeWnd({.Id = 1001, .Count = 200}, EEquipSlotType::Hero); })

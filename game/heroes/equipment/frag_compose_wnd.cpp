// Combining fragments into a hero or a piece of equipment
#include "game/heroes/equipment/frag_compose_wnd.h"

#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"

namespace {
// Shows a stack of fragments beside what it makes. refresh picks a branch by kind, and both
// branches end in offer, which binds the request to the button. The window stays open after the
// tap and closes when the answer arrives.
class tzFragComposeWnd : public qnBaseWnd {
public:
    tzFragComposeWnd() : qnBaseWnd("heroes/frag_compose") {
        onEvent(Event_WS_HeroFrag_Compose_Ack, [this] { hide(); });
        onEvent(Event_WS_Equip_Compose_Ack, [this] { hide(); });
    }
    void refresh(const StackInfo& fragments, int kind) {
        if (kind == EEquipSlotType::Hero) showHero(fragments);
        else showEquip(fragments);
        show("name", g_eLanguage != ELanguageType::ru);  // Russian names are too long to fit
    }

private:
    // The stack's id is also the hero's id, so it serves for the table, both cells and the
    // request.
    void showHero(const StackInfo& fragments) const {
        auto& hero = qnHeroTable[fragments.Id];
        text("name", hero.name);
        quality("name", qnColor::getHeroBand(qnHeroRarityTable[hero.rarity].qualityLvl));
        showCells(EResourceType::HeroFrag, EResourceType::Hero, hero.id, getLayoutTable("Summon"));
        // Only frag is given, so gold keeps its default and offer decides from that whether a
        // price is shown.
        offer(fragments, {.frag = getHeroComposeNeed(hero.id).frag}, GS_Hero_Compose_Req{hero.id});
    }

    void showEquip(const StackInfo& fragments) const {
        setEquipName(part<Label>("name"), fragments.Id);
        showCells(EResourceType::EquipFrag, EResourceType::Equip, fragments.Id, getLayoutTable("Combine"));
        offer(fragments, g_Self::kEquipFragHandler->getEquipComposeNeeds(fragments.Id),
              GS_Equip_Compose_Req{fragments.Id});
    }

    void showCells(int fragmentType, int wholeType, int id, const std::string& deed) const {
        constexpr ItemShow Plain{.name = false, .count = false};
        item("fragment").refreshAward(fragmentType, id, 0, Plain);
        item("whole").refreshAward(wholeType, id, 0, Plain);
        text("title", deed);
        text("compose", deed);
    }

    // `request` is a template parameter because heroes and equipment use different protocol types.
    // The handler holds copies of it and of `enough`, so a tap acts on the counts of the last
    // refresh. With 45 fragments and a need of 50 it shows 45/50, takes the state "short", and a
    // tap sends nothing.
    void offer(const StackInfo& fragments, EquipComposeNeeds needs, auto request) const {
        bool enough = fragments.Count >= needs.frag;
        text("count", "%d/%d", fragments.Count, needs.frag);
        state("", enough ? "enough" : "short");
        show("price", needs.gold != 0);
        cost("price", EMoneyType::Gold, needs.gold);
        onTap("compose", [=] {
            if (enough) send(request);
        });
    }
};
}

// Kinds other than Hero and Bag are refused as well, with the same warning as an unknown piece.
static bool isKnown(int id, int kind) {
    if (kind == EEquipSlotType::Hero) return isKnownHero(id);
    if (kind == EEquipSlotType::Bag && qnEquipTable.getRecord(id)) return true;
    warning("nothing is made of the fragments %d", id);
    return false;
}

// The check comes first because the window looks the id up in the tables without testing it. For
// an unknown id, a window still open for an earlier stack is closed.
void showFragComposeWnd(const StackInfo& fragments, int kind) {
    if (isKnown(fragments.Id, kind)) openWnd<tzFragComposeWnd>(fragments, kind);
    else hideWnd<tzFragComposeWnd>();
}
WINDOW(tzFragComposeWnd, [] { showFragComposeWnd({.Id = 150004, .Count = 45}, EEquipSlotType::Bag); })

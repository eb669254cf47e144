// The part above the forge's pages
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/detail_pages.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/growth/openers.h"

// With nothing worn, the sample is a new piece that has only the template of the first table row,
// and the wearer stays 0. The early return also keeps max away from an empty list. Among worn
// pieces with equal stars the first one wins, and it is looked up again by id because a list entry
// doesn't name its wearer.
FoundEquip sampleEquip() {
    auto worn = g_Self::kEquipHandler->getHeroEquipList(EEquipTab::All);
    if (worn.empty()) return {makeRef(EquipInfo{.TemplateId = qnEquipTable.begin()->id})};
    auto best = std::ranges::max(worn, {}, [](auto& entry) { return entry.equip->Star; });
    return g_Self::kEquipHandler->getEquipById(best.equip->EquipId);
}

// Names the layout's places slot1, slot2 and so on by equipment type, counting up from Weapon in
// the order of the children. refreshDetail finds them by the same names, so the layout must keep
// the order of EEquipType.
tzEquipDetailWnd_Comm::tzEquipDetailWnd_Comm(const Panel& window) : Panel(window) {
    int type = EEquipType::Weapon;
    for (Node* place : part("slots").children()) {
        place->id = format("slot%d", type);
        slots_.emplace_back(Panel(*place).panel("slot"), type++, EEquipSlotMode::EquipDetail);
    }
}

void tzEquipDetailWnd_Comm::onChoose(const std::function<void(const EquipInfo&)>& chosen) {
    for (auto& slot : slots_) slot.refreshDetail = [chosen](Ref<EquipInfo> piece) { chosen(*piece); };
}

void tzEquipDetailWnd_Comm::refreshDetail(const Forged& forged, int tab) {
    auto hero = getHeroByTemplateId(forged.heroTid);
    for (auto& slot : slots_) slot.refresh(hero, makeRef(forged.piece));
    for (int type = EEquipType::Weapon; type <= EEquipType::Boots; ++type)
        panel(format("slot%d", type)).show("chosen", type == qnEquipTable[forged.piece.TemplateId].type);
    // A piece from the bag has no hero. The wearer and both buttons are then hidden, and
    // showWearer leaves before it reads the hero.
    showWearer(hero);
    showAttributes(forged.piece, tab);
}

void tzEquipDetailWnd_Comm::showWearer(const Ref<HeroInfo>& hero) const {
    show("wearer", hero != nullptr);
    show("raiseAll", hero != nullptr);
    show("allGems", hero && !isLockNoTip(EFuncType::EquipGem));
    if (!hero) return;
    item("wearer").refreshHero(hero->HeroBaseInfo);
    onTap("raiseAll", [hero] { raiseWorn(*hero); });
    onTap("allGems", [hero] { showHeroGemWnd(hero->HeroBaseInfo.TemplateId); });
    badge("raiseAll", [hero] { return g_Self::kEquipHandler->canUpgradeWorn(*hero); });
    badge("allGems", [hero] {
        return g_Self::kHeroHandler->getHeroEquipCanGemEnchant(*hero) ||
               g_Self::kHeroHandler->getHeroEquipCanGemUp(*hero);
    });
}

void tzEquipDetailWnd_Comm::showAttributes(const EquipInfo& piece, int tab) const {
    // The stars page previews one more star at the same level, the other pages one more level with
    // the same stars. A piece at level 10 with 3 stars is thus computed as level 10 with 4 stars,
    // or as level 11 with 3. At the cap the preview is computed from the present level and stars.
    auto preview = tab == EEquipDetailTab::Star
                       ? calEquipMainList(piece, piece.Level, std::min(piece.Star + 1, MaxEquipStar))
                       : calEquipMainList(piece, std::min(piece.Level + 1, MAX_ROLE_LEVEL), piece.Star);
    slots("attrs").fill(piece.AttrInfo.MAttr, [&](Panel row, const AttrTriple& attr) {
        qnHeroHelper::setHeroAttrTip(row, attr.Attr);
        row.text("value", roundedUp(attr.Value));
        row.show("preview", preview.contains(attr.Attr));
        row.text("next", roundedUp(preview[attr.Attr]));
    });
}

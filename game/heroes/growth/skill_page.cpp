// A hero's skill slots, with a description of each skill. Changes happen in the tooltip and the choice window.
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/skill_slot.h"
#include "game/heroes/growth/grow_panel.h"
#include "game/heroes/growth/skill_list.h"

static void showSkill(Panel cell, const HeroSkillRow& skill) {
    cell.text("name", skill.name);
    cell.quality("name", skill.quality);
    cell.text("desc", skill.shortDescription());
    cell.text("kind", getSkillTypeName(skill.type));
    cell.text("cd", getSkillCooldown(skill));
    cell.picture("element", getElementIconPath(skill.element));
    cell.show("rarity", skill.quality > EQuality::Blue);
    cell.picture("rarity", format("image/tz_hero/skillbg%d.png", skill.quality));
    cell.onTap("slot", [id = skill.id] { showTipSkillCommWnd({id}); });
}

static void showSlot(Panel cell, const Ref<HeroInfo>& hero, int index) {
    // The list is searched by the Index stored in each entry, since its order need not be that of
    // the slots.
    auto found = std::ranges::find(hero->SkillList, index, &HeroSkillInfo::Index);
    // A slot without an entry is treated as open and empty. If the hero has an entry for slot 2
    // only, slot 3 becomes {3, 0, ActiveUnset} and offers "add".
    HeroSkillInfo entry = found != hero->SkillList.end() ? *found : HeroSkillInfo{index, 0, ESkillState::ActiveUnset};
    bool locked = entry.State == ESkillState::UnActive;
    cell.root().id = format("skillSlot%d", index);
    cell.picture("ground", locked ? "ui/cell_grey" : "ui/cell");
    // A skill wins over the lock: a filled slot shows its skill even when locked, though on grey
    // ground. An empty one shows either "add" or "closed".
    cell.show("skill", entry.SkillId > 0);
    cell.show("add", !entry.SkillId && !locked);
    cell.show("closed", !entry.SkillId && locked);
    // The tap works with a copy of the entry as it was drawn, so the cell must be drawn again
    // after the slot changes.
    cell.onTap("", [hero, entry] { openSkillSlot(hero, entry); });
    showSkillSlot(cell.panel("slot"), hero, index);
    if (entry.SkillId > 0) showSkill(cell, qnHeroSkillTable[entry.SkillId]);
}

namespace {
class tzHeroDetailWnd_Skill : public GrowPage {
public:
    using GrowPage::GrowPage;

private:
    void draw() override {
        std::vector<int> indexes;  // the first is the normal attack
        // Slots count from 1 and skillNum is the last one, so a skillNum of 4 gives cells for 2, 3
        // and 4, and a skillNum of 1 gives none.
        for (int index = 2; index <= templateOf(*hero_).skillNum; ++index) indexes.push_back(index);
        slots("skillCells").fill(indexes, [this](Panel cell, int index) { showSlot(cell, hero_, index); });
    }
};
}

std::unique_ptr<GrowPage> createHeroDetailSkillPanel(Panel layer, tzHeroDetailWnd& wnd) {
    return std::make_unique<tzHeroDetailWnd_Skill>(layer, wnd);
}

// Choosing a skill for one slot of a hero
#include "game/common/tables/hero_rules.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/growth/skill_list.h"

namespace {
class tzHeroSkillSelectWnd : public qnBaseWnd {
public:
    tzHeroSkillSelectWnd()
        : qnBaseWnd("heroes/hero_skillselect", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        // Only the callback is set here. The hero comes with refresh, which has to run before
        // fill, because fill dereferences the hero.
        skills_.use.use = [this](int skillId) { use(skillId); };
        onTap("books", [] { showHeroWndTab(EHeroWndTab::Skills); });
        onTap("filter", [this] {
            showSkillFilterWnd(filter_, [this](auto& chosen) {
                filter_ = chosen;
                fill();
            });
        });
    }
    void refresh(Ref<HeroInfo> hero, int slotIndex) {
        skills_.use.hero = std::move(hero);
        slotIndex_ = slotIndex;
        fill();
    }

private:
    void fill() {
        auto owned = getOwnedSkills(filter_);
        // Highest id first. The split below keeps this order within both groups: skills 3, 7 and
        // 5, all wearable, are listed as 7, 5, 3.
        std::ranges::sort(owned, std::greater{}, &HeroSkillRow::id);
        std::vector<SkillLine> lines;
        for (bool wearable : {true, false}) {
            lines.push_back({.heading = wearable ? 13127 : 13043});  // "Can learn it", "Can't learn it"
            for (auto skill : owned)
                if (isCanHeroWear(*skill, *skills_.use.hero) == wearable) lines.push_back({skill->id});
        }
        picture("filter", getFilterPicture(filter_.isSet()));
        // Passes a copy, because the lines are searched again below.
        skills_.fill(lines);
        // In this case the list has kept its expanded skill, and opening the first one would take
        // it away from the player.
        if (isUnasked()) return;
        // The skillId itself serves as the condition. Headings have 0 and are skipped, so this
        // finds the first skill, which is one the hero can't learn if the upper group is empty.
        if (auto first = std::ranges::find_if(lines, &SkillLine::skillId); first != lines.end())
            skills_.viewTableCell(first->skillId);
    }

    // If the player has only one copy of the book, takes it from the hero using it. With several, the server decides.
    void use(int skillId) {
        int heroTid = skills_.use.hero->HeroBaseInfo.TemplateId;
        auto book = g_Self::kHeroHandler->getSkillById(skillId);
        auto wearers = getSkillWearers(*g_GameData::HeroList, skillId);
        // A question is needed only when a single book has a single wearer. Otherwise the request
        // goes out at once and the window closes.
        if (!book || book->Count != 1 || wearers.size() != 1) {
            send(GS_Hero_SkillSet_Req{heroTid, slotIndex_, skillId});
            return hide();
        }
        // Copied out of the local list, since the answer arrives after this method has returned.
        // The window stays open until the player agrees, and then the swap names both heroes and
        // both slots.
        SkillWearer from = wearers.front();
        // "%s is using this book. Take it for this hero?"
        showMessageBoxWnd(getStringTable(13047, qnHeroTable[from.heroTid].name()), [=, this] {
            send(GS_Hero_SkillSwap_Req{from.heroTid, from.index, heroTid, slotIndex_});
            hide();
        });
    }

    tzHeroSkillList skills_{panel("panel")};
    SkillFilter filter_;
    int slotIndex_ = 0;
};
}

void showHeroSkillSelectWnd(Ref<HeroInfo> hero, int slotIndex) {
    openWnd<tzHeroSkillSelectWnd>(std::move(hero), slotIndex);
}
WINDOW(tzHeroSkillSelectWnd, [] { showHeroSkillSelectWnd(g_GameData::HeroList->at(0), 4); })

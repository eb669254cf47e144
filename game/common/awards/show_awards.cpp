// Shows an answer's awards, one window after another: new heroes, heroes that the player already had, high-quality
// equipment, skill books, and finally everything that isn't a hero.
#include "engine/base/at_start.h"
#include "engine/base/clock.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/news.h"
#include "game/common/window/openers.h"
#include "protocol/hero_growth.h"
#include "protocol/hero_reset.h"

// Captures the list and the function by value, so the queued news doesn't depend on the caller's
// variables. An empty list queues nothing.
static void tell(auto list, auto show) {
    if (!list.empty()) news([=] { show(list); }, OfTap{});
}

// The insert fails for an id that has come up before: of two copies of a new hero, the first gets
// false and the second true. For a hero already owned, both get true.
void markOwnedHeroes(AwardList& awards) {
    std::set<int> seen;
    for (AwardInfo& award : awards)
        if (award.Type == EResourceType::Hero)
            award.bHave = !seen.insert(award.Id).second || getHeroByTemplateId(award.Id);
}

// Each copy has a card of its own, but an absurd count mustn't fill the memory.
static std::size_t cardsFor(std::int64_t copies) { return std::clamp<std::int64_t>(copies, 0, 100); }

Next planAwards(AwardList awards) {
    markOwnedHeroes(awards);

    AwardList heroes, again, others;
    std::vector<int> equips, skills;
    for (const AwardInfo& award : awards) {
        if (award.Type != EResourceType::Hero) {
            others.push_back(award);
            // With this one answer, purple or better equipment gets no presentation of its own,
            // but stays among the others.
            if (award.Type == EResourceType::Equip && qnEquipTable[award.Id].quality >= EQuality::Purple &&
                !isChangedBy<GS_Smelt_HeroResetConfirm_Ack>())
                equips.insert(equips.end(), cardsFor(award.Count), award.Id);
            bool book = award.Type == EResourceType::Props && qnPropsTable[award.Id].type == EPropsType::SkillBook;
            // A book adds its skill once, whatever its count, and nothing if no skill belongs to
            // it.
            if (auto skill = book ? getSkillByProps(award.Id) : nullptr) skills.push_back(skill->id);
            continue;
        }
        heroes.push_back(award);
        // The first copy of a new hero is the find itself and doesn't count as a repeat: three
        // copies of a new hero give two cards here, three of an owned one give three.
        again.insert(again.end(), cardsFor(award.Count - !award.bHave), award);
    }
    if (isChangedBy<GS_Hero_Compose_Ack>()) again.clear();

    return [=] {
        tell(heroes, [](auto& heroes) { showBarGetHeroCardWnd(heroes, {}); });
        tell(again, [](auto& heroes) { showBarGetNewHeroWnd(heroes, {}); });
        tell(equips, showNewEquipWnd);
        tell(skills, showNewSkillWnd);
        // The end of the delay is fixed when the windows are queued, not when this one's turn
        // comes. With a delay of 2 seconds, of which earlier windows used 1.5, only 0.5 is left.
        tell(others, [at = getGlobalTime() + g_AwardShowDelayTime](auto& others) {
            AwardDelay later(std::max(0.f, float(at - getGlobalTime())));
            others.size() > 5 ? showAwardMuchWnd(others) : showAwardWnd(others);
        });
    };
}

void showReceived(AwardList awards) { planAwards(std::move(awards))(); }
static const AtStart linked([] { g_showAwards = showReceived; });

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

// These answers have windows of their own that show what was won.
static bool showsItsOwn(int answer) {
    static const std::set<int> answers = [] {
        std::set<int> ids;
        for (auto name :
             {"Hero_EquipSwap", "Hero_EquipWear", "Arena_FightResult", "Bar_Draw", "Season_HeroDraw",
              "SeasonNewer_HeroDraw", "FriendsBoss_FightResult", "WorldBoss_FightResult", "WorldBoss_SaoDang",
              "LegionBoss_SaoDang", "World_FastGain", "ForceElite_FightResult", "TrialBoss_SaoDang"})
            ids.insert(MSG_ID("GS_" + std::string(name) + "_Ack"));
        return ids;
    }();
    return answers.contains(answer);
}

static void tell(auto list, auto show) {
    if (!list.empty()) news([=] { show(list); }, OfTap{});
}

void markOwnedHeroes(AwardList& awards) {
    std::set<int> seen;
    for (AwardInfo& award : awards)
        if (award.Type == EResourceType::Hero)
            award.bHave = !seen.insert(award.Id).second || getHeroByTemplateId(award.Id);
}

// Each copy has a card of its own, but an absurd count mustn't fill the memory.
static std::size_t cardsFor(std::int64_t copies) { return std::clamp<std::int64_t>(copies, 0, 100); }

Next planAwards(AwardList awards) {
    const int answer = Taking::now().message;
    // A late answer opens no window of its own, and no battle result shows its awards.
    if (!opensNothing() && (showsItsOwn(answer) || g_isFighting())) return [] {};
    markOwnedHeroes(awards);

    AwardList heroes, again, others;
    std::vector<int> equips, skills;
    for (const AwardInfo& award : awards) {
        if (award.Type != EResourceType::Hero) {
            others.push_back(award);
            if (award.Type == EResourceType::Equip && qnEquipTable[award.Id].quality >= EQuality::Purple &&
                answer != MSG_ID("GS_Smelt_HeroResetConfirm_Ack"))
                equips.insert(equips.end(), cardsFor(award.Count), award.Id);
            bool book = award.Type == EResourceType::Props && qnPropsTable[award.Id].type == EPropsType::SkillBook;
            if (auto skill = book ? getSkillByProps(award.Id) : nullptr) skills.push_back(skill->id);
            continue;
        }
        heroes.push_back(award);
        again.insert(again.end(), cardsFor(award.Count - !award.bHave), award);
    }
    if (answer == MSG_ID("GS_Hero_Compose_Ack")) again.clear();

    return [=] {
        tell(heroes, [](auto& heroes) { showBarGetHeroCardWnd(heroes, {}); });
        tell(again, [](auto& heroes) { showBarGetNewHeroWnd(heroes, {}); });
        tell(equips, showNewEquipWnd);
        tell(skills, showNewSkillWnd);
        tell(others, [at = getGlobalTime() + g_AwardShowDelayTime](auto& others) {
            AwardDelay later(std::max(0.f, float(at - getGlobalTime())));
            others.size() > 5 ? showAwardMuchWnd(others) : showAwardWnd(others);
        });
    };
}

void showReceived(AwardList awards) { planAwards(std::move(awards))(); }
static const AtStart linked([] { g_showAwards = showReceived; });

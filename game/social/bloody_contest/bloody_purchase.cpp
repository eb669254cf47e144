/*
 * Works out what an offer or further copies of a hero would change, without buying anything or
 * touching a window. The mark depends on the kind of offer and on who holds the place, and star
 * progress is computed as if the copies had already been added.
 */
#include "game/social/bloody_contest/bloody_purchase.h"

#include "game/common/tables/contest_tables.h"
#include "game/common/tables/skill_tables.h"

// An ability that the player can't afford marks no place. A hero does, and a tap then says what is missing.
PurchaseMark getPurchaseMark(const BloodyTeamInfo& team, int place, const BloodyShopSlot& offer, int food) {
    const BloodyHero* hero = team.at(place);
    if (!offer.sellsHero()) {
        if (!hero || hero->AbilityId == offer.Tid || offer.Food > food) return PurchaseMark::None;
        return hero->AbilityId ? PurchaseMark::Exchange : PurchaseMark::Add;
    }
    const BloodyHero* same = team.find(offer.Tid);
    if (!same) return hero ? PurchaseMark::None : PurchaseMark::Add;
    // A further copy goes only to the place where that hero stands, and only while the table has a
    // row for the next star.
    return same == hero && bloodyHeroStars.getRecord(hero->Star + 1) ? PurchaseMark::AddStar : PurchaseMark::None;
}

StarProgress getStarProgress(const BloodyHero& hero, int moreCopies) {
    const BloodyStar after = calFragToStar({hero.Star, hero.StarLevel}, moreCopies);
    // Once the copies reach a new star, no pip towards the following one was there before. If a
    // hero of star 2 comes out at star 3 with starLevel 1, gathered is 0, the first pip is Added
    // and the others are Missing.
    const int gathered = after.star > hero.Star ? 0 : hero.StarLevel;
    StarProgress progress{after.star};
    for (int copy = 1; copy <= bloodyHeroStars[after.star + 1].heroNum; ++copy)
        progress.pips.push_back(copy <= gathered ? Pip::Gathered : copy <= after.starLevel ? Pip::Added : Pip::Missing);
    return progress;
}

std::array<double, 5> getTendencies(const BloodyTeamInfo& team) {
    std::vector<Ref<HeroInfo>> heroes;
    for (auto& member : team.HeroList) {
        // getTeamScores takes full heroes, so each member is given the skills listed in its
        // record.
        HeroInfo hero{{.TemplateId = member.TemplateId}};
        for (int skill : qnHeroTable[member.TemplateId].skillId) hero.SkillList.push_back({.SkillId = skill});
        heroes.push_back(makeRef(hero));
    }
    return getTeamScores(heroes);
}

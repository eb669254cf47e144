// The handbook's entries and targets, and the chapters of the heroes' stories.
#include "protocol/handbook.h"

#include "game/common/tables/hero_rules.h"
#include "protocol/hero_intro.h"
#include "server/common/players.h"
#include "server/common/serve.h"

// Turns owned heroes into diamonds and awards. Activation adds a hero to HandbookInfo.HeroList,
// and the targets are measured by that list's size. The chapters keep their own progress, one
// entry per hero, which stores the stars already paid for. Each claim records what it paid, so the
// same one is refused the next time.
constexpr int DiamondsPerRarity = 10, DiamondsPerChapter = 20;

static const Kept<std::vector<IntroDescribe>> stories{"HeroStories"};

static const HeroInfo& needHandbookHero(const Player& player, int templateId) {
    need(isInHandbook(qnHeroTable[templateId]));
    return need(player.findHero(templateId), EErrorCode::NotOwned);
}

SERVE(GS_Handbook_HeroActivate) {
    int rarity = templateOf(needHandbookHero(player, req.HeroTid)).rarity;
    HandbookInfo& book = player[g_GameData::HandbookInfo];
    need(!std::ranges::count(book.HeroList, req.HeroTid), EErrorCode::AwardTaken);
    book.HeroList.push_back(req.HeroTid);
    player.give(EResourceType::Money, EMoneyType::Diamond, DiamondsPerRarity * rarity);
    ack.HandbookInfo = book;
}

SERVE(GS_Handbook_HeroTarget) {
    HandbookInfo& book = player[g_GameData::HandbookInfo];
    need(req.Target > book.HeroTarget, EErrorCode::AwardTaken);
    // Targets can't be skipped: the request must name the one that follows the last taken.
    auto& target = need(handbookTargets.next(book.HeroTarget));
    need(target.heroCount == req.Target && std::ssize(book.HeroList) >= req.Target, EErrorCode::TargetNotReached);
    book.HeroTarget = req.Target;
    player.give(target.awardList);
    ack.HandbookInfo = book;
}

SERVE(GS_Intro_HeroDescribe) { ack.DescribeList = player.read(stories); }

SERVE(GS_Intro_HeroDescribeUnlock) {
    int star = needHandbookHero(player, req.TemplateId).HeroBaseInfo.Star;
    auto& all = player[stories];
    auto story = std::ranges::find(all, req.TemplateId, &IntroDescribe::TemplateId);
    // A new entry starts one star below the first chapter, so that chapter is paid for as well.
    if (story == all.end()) story = all.insert(story, {req.TemplateId, FirstStoryStar - 1});
    need(star > story->TargetAward, EErrorCode::TargetNotReached);
    // Pays all chapters since the last claim at once: from 3 stars to 5 gives 2 * 20 = 40
    // diamonds.
    player.give(EResourceType::Money, EMoneyType::Diamond, DiamondsPerChapter * (star - story->TargetAward));
    story->TargetAward = star;
    ack.DescribeDetail = *story;
}

NEW_ROLE(handbook) { player[g_GameData::HandbookInfo] = {}; }

// A few heroes are still missing, one of them can be summoned, and the handbook has been started.
RICH_ROLE(handbook) {
    // Ready is among the lacking heroes, so it is removed here and then gets exactly the fragments
    // to summon it.
    constexpr int Lacking[] = {2101, 2201, 2301, 2401}, Ready = 2301;
    std::erase_if(player[g_GameData::HeroList],
                  [&](auto& hero) { return std::ranges::count(Lacking, hero->HeroBaseInfo.TemplateId); });
    player.stack(EResourceType::HeroFrag, Ready).Count = getHeroComposeNeed(Ready).frag;
    player[g_GameData::HandbookInfo] = {.HeroList = {1001, 1003, 1010, 1011}, .HeroTarget = 3};
}

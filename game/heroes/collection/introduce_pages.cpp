// The encyclopedia's pages about the hero and the squads the hero is in
#include "engine/base/random.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/web.h"
#include "game/common/text/percent.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"
#include "game/heroes/collection/skill_slot.h"

static void showAvatar(Panel page, int templateId) {
    auto* avatar = &page.part<qnHeroAvatar>("hero");
    avatar->refresh(templateId);
    // The absolute value makes this repeatable: the avatar faces the same way after every refresh,
    // where a plain change of sign would turn it round each time.
    avatar->anim->scale.x = -std::abs(avatar->anim->scale.x);
    auto* talk = &page.part<tzTipTalk>("talk");
    talk->resetBubbleState();
    page.onTap("avatar", [=] {
        talk->refreshTouchTalk(templateId, random(0, 1) ? ETalkType::Introduce : ETalkType::Click);
        // Each tap brings a new line of talk, but an animation that is still running is not cut
        // short.
        if (!avatar->acting()) avatar->playRandomAnimation();
    });
}

// The hero's big skill, the skill the hero teaches, and the recommended ones
static void showSkills(Panel page, const HeroRow& hero) {
    std::vector skills{hero.skillId[1], hero.skillId[2]};
    std::ranges::copy(hero.intro().recommend_skill, std::back_inserter(skills));
    // Zero stands for no skill. Removing it after both sources are joined lets the remaining icons
    // close up without gaps.
    std::erase(skills, 0);
    page.slots("slots").fill(skills, [](Panel slot, int skill) {
        showSkillIcon(slot, skill);
        slot.onTap("", [skill] { showTipSkillCommWnd({skill}); });
    });
}

// Fills the whole first page. The score and the owner's actions are separate functions so that the
// window can redraw just them when a rating arrives or the player's heroes change.
void showIntroduceHero(Panel page, int templateId) {
    auto& hero = qnHeroTable[templateId];
    showAvatar(page, templateId);
    showSkills(page, hero);
    showIntroduceScore(page, templateId);
    showIntroduceOwner(page, templateId);
    page.text("desc", hero.desc);
    // The same limit as in hasHeroDescribeNotify, so a hero without the button never has a badge
    // waiting behind it.
    page.show("story", hero.rarity >= ERarityType::SR);
    page.badge("story", [=] { return g_Self::kIntroHandler->hasHeroDescribeNotify(templateId); });
    page.onTap("story", [=] { showHeroDescWnd(templateId); });
    page.onTap("getWay", [=] { showHeroGetWay(templateId); });
    page.onTap("community", [] { openCommunity("/community/#/chat"); });
}

void showIntroduceOwner(Panel page, int templateId) {
    const bool owned = getHeroByTemplateId(templateId) != nullptr;
    // This only greys the button. Its tap handler is set in showIntroduceHero and doesn't depend
    // on ownership.
    page.part("story").grey = !owned;
    // "Only players who own this hero can rate it."
    page.onTap("rate", owned ? 0 : 11207, [=] { showHeroIntroduceScoreWnd(templateId); });
}

// Half a star per point of the rounded score
void showIntroduceScore(Panel page, int templateId) {
    auto& rating = g_Self::kIntroHandler->of(templateId).IntroHeroStar;
    page.show("rating", rating.has_value());
    // No answer about this hero has come yet. The rating stays hidden until the event for it leads
    // here again.
    if (!rating) return;
    auto [score, raters] = rating->HeroIntroStar;
    page.text("score", decimal(score));
    page.say("raters", 11161, raters);  // "%d ratings"
    // A score of 7.4 rounds to 7. The stars then receive 7, 5, 3 and 1, each out of 2, which makes
    // three full stars and a half one; later stars get less than nothing and stay empty.
    double halves = std::floor(score + 0.5);
    for (Node* star : page.part("scoreStars").children()) {
        Panel(*star).bar("", halves, 2);
        halves -= 2;
    }
}

// Draws both the squads of players and the recommended ones. A PlayerId of 0 marks the latter:
// there is no player to look at, so the squad can't be tapped.
static void showSquad(Panel cell, const IntroTeam& squad) {
    cell.plainText("player", squad.PlayerName.empty() ? getStringTable(11159) : squad.PlayerName);  // "Recommended"
    cell.show("look", squad.PlayerId);
    cell.part<Button>("squad").setEnabled(squad.PlayerId);
    std::vector<int> team = squad.Team;
    // Empty places and heroes unknown to this client are dropped, so the others move together and
    // nothing is drawn for an id without a usable hero.
    std::erase_if(team, [](int id) { return !id || !isKnownHero(id); });
    cell.slots("team").fill(team, [](Panel place, int id) {
        place.item("").refreshAward(EResourceType::Hero, id, 1, {.name = false, .count = false});
        // Grey marks the heroes the player still lacks.
        place.root().grey = !getHeroByTemplateId(id);
    });
    cell.onTap("squad", [player = squad.PlayerId] { showPlayerCard(player); });
}

std::size_t showIntroduceSquads(Panel page, int templateId) {
    // A copy on purpose: the recommendations added below must not end up in the handler's list of
    // the server's squads.
    auto squads = g_Self::kIntroHandler->of(templateId).TeamList;
    // With 7 squads from players and 5 recommended, the first 3 recommended are added to make 10.
    // If the server sends 10 or more, all of those are kept and none is added.
    for (auto& team : qnHeroTable[templateId].intro().recommend_team)
        if (squads.size() < IntroduceRows) squads.push_back({.Team = {team.begin(), team.end()}});
    page.list("squadList").fill(squads, showSquad);
    return squads.size();
}

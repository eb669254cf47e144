// Skill books: a hero learns a skill from one, and as many heroes can use a skill as there are copies of its book.
#include "game/common/tables/hero_rules.h"
#include "protocol/hero_growth.h"
#include "server/common/function.h"
#include "server/heroes/heroes.h"

// Puts skills into hero slots, takes them out, moves them between heroes and grants the book a
// hero can pass on. A book is never used up by setting its skill: the number of heroes using the
// skill is compared with the number of copies, so emptying or overwriting a slot frees a copy by
// itself. Setting and removing both go through the same slot check, which accepts open slots only,
// whether filled or not.
static HeroSkillInfo& needSlot(HeroInfo& hero, int index) {
    auto slot = std::ranges::find(hero.SkillList, index, &HeroSkillInfo::Index);
    need(slot != hero.SkillList.end());
    need(slot->State == ESkillState::ActiveUnset || slot->State == ESkillState::ActiveSet, EErrorCode::Locked);
    return *slot;
}

static void setSkill(Player& player, int heroTid, int index, int skillId) {
    HeroInfo& hero = needHero(player, heroTid);
    HeroSkillInfo& slot = needSlot(hero, index);
    auto& books = player.read(g_GameData::SkillBookList);
    auto book = std::ranges::find(books, skillId, &SkillBookInfo::SkillId);
    need(book != books.end(), EErrorCode::NotOwned);
    need(isCanHeroWear(qnHeroSkillTable[skillId], hero), EErrorCode::HeroCannot);
    // Strictly fewer wearers than copies, since this hero is about to become one more: with two
    // copies, a second wearer is accepted and a third is not.
    need(std::ssize(getSkillWearers(player.read(g_GameData::HeroList), skillId)) < book->Count, EErrorCode::InUse);
    slot.SkillId = skillId;
    slot.State = ESkillState::ActiveSet;
}

static int removeSkill(Player& player, int heroTid, int index) {
    HeroSkillInfo& slot = needSlot(needHero(player, heroTid), index);
    need(slot.State == ESkillState::ActiveSet, EErrorCode::DataChanged);
    slot.State = ESkillState::ActiveUnset;
    // Hands back the old skill id and leaves 0 in the slot, so that a swap can pass the id
    // straight on.
    return std::exchange(slot.SkillId, 0);
}

SERVE(GS_Hero_SkillSet) { setSkill(player, req.HeroTid, req.Index, req.SkillId); }
SERVE(GS_Hero_SkillRemove) { removeSkill(player, req.HeroTid, req.Index); }
SERVE(GS_Hero_SkillSwap) {
    // The removal is an argument, so it is done before setSkill counts the wearers. With a single
    // copy the count is then 0 instead of 1, and the move is accepted.
    setSkill(player, req.DstHero, req.DstIndex, removeSkill(player, req.SrcHero, req.SrcIndex));
}

SERVE(GS_Hero_SkillInherit) {
    needFunction(player, EFuncType::SkillInherit);
    HeroInfo& hero = needHero(player, req.TemplateId);
    auto& offer = need(heroSkillInherits.getRecord(req.TemplateId), EErrorCode::HeroCannot);
    // Each hero grants this book once; END marks it as taken.
    need(hero.SkillInherit != ECommonState::END, EErrorCode::AwardTaken);
    need(hero.HeroBaseInfo.Star >= offer.star, EErrorCode::TargetNotReached);
    player.pay(offer.costList);
    hero.SkillInherit = ECommonState::END;
    addBooks(player, offer.skillId, 1);
    ack.SkillBookList = player.read(g_GameData::SkillBookList);
    ack.SkillId = offer.skillId;
}

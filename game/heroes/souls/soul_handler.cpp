/*
 * Answers what the player can do with souls by comparing the server's data in HeroSoulInfo with
 * the member and level tables, and handles the server's replies. The tests build on each other: a
 * single soul, then a hall, then all halls, then the red point. Each reply that carries new data
 * stores it with PUT before it sends an event, because the windows redraw from HeroSoulInfo when
 * the event arrives. Raising souls also leaves a flag that later reloads the heroes.
 */
#include "game/heroes/souls/soul_handler.h"

#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/news.h"
#include "game/heroes/souls/soul_windows.h"
#include "protocol/entry_of.h"
#include "protocol/hero_growth.h"
#include "protocol/rank.h"

RED_POINT(HeroSoul) { return g_Self::kHeroSoulHandler->hasRedPoint(); }

// The lock is tested first, so while the feature is locked the answer is false and `holds` isn't
// called for any hall.
static bool anyOpenHall(auto holds) {
    return !isLockNoTip(EFuncType::HeroSoul) &&
           std::ranges::any_of(std::array{EHeroType::AGI, EHeroType::INT, EHeroType::STR}, holds);
}

std::int64_t getHallAttrDetail(const HeroSoulHall& hall, int attrType) {
    auto attr = std::ranges::find(hall.AttrList, attrType, &AttrTriple::Attr);
    return attr == hall.AttrList.end() ? 0 : std::int64_t(attr->Value);
}

// Callers needn't test for a missing hall, as they get a shared empty one. The reference may point
// into HeroSoulInfo, so copy what must outlast the next reply, as keepHall does.
const HeroSoulHall& qnHeroSoulHandler::getHallDetail(int hallType) const {
    static const HeroSoulHall empty;
    auto& halls = g_GameData::HeroSoulInfo->HallList;
    auto hall = std::ranges::find(halls, hallType, &HeroSoulHall::HallType);
    return hall == halls.end() ? empty : *hall;
}

const HeroSoulEntry* qnHeroSoulHandler::getHallHeroDetail(int hallType, int templateId) const {
    auto& souls = getHallDetail(hallType).HeroList;
    return entryOf(souls, &HeroSoulEntry::TemplateId, templateId);
}

const HeroSoulEntry* qnHeroSoulHandler::getHeroSoulDetail(int templateId) const {
    return getHallHeroDetail(qnHeroTable[templateId].heroType, templateId);
}

// Souls at levels 3 and 5 give 8. An empty hall gives 0, which the guide reads as no soul woken
// yet.
int qnHeroSoulHandler::getAllHeroSoulLevels(int hallType) const {
    int levels = 0;
    for (auto& soul : getHallDetail(hallType).HeroList) levels += soul.Level;
    return levels;
}

// Waking has no cost test: it's enough that the player owns the hero and the hall has no entry for
// it.
bool qnHeroSoulHandler::hasHeroSoulCanActive(const HeroSoulRow& member) const {
    return !getHallHeroDetail(member.heroType, member.id) && getHeroByTemplateId(member.id);
}

// Each lookup depends on the one before, so a sleeping soul, a missing hero or a missing next row
// all end in false. A soul at level 4 is judged by row 5; at the last level there is no such row.
bool qnHeroSoulHandler::hasHeroSoulCanUp(const HeroSoulRow& member) const {
    auto soul = getHallHeroDetail(member.heroType, member.id);
    auto hero = soul ? getHeroByTemplateId(member.id) : nullptr;
    auto next = hero ? qnHeroSoulUpgradeTable.getRecord(member.heroType, soul->Level + 1) : nullptr;
    return next && next->roleLvl <= g_Self::getLevel() && next->heroStar <= hero->HeroBaseInfo.Star &&
           std::ranges::all_of(next->costFor(member.id),
                               [](auto& cost) { return hasEnoughCount(cost.Type, cost.Id, cost.Count); });
}

std::vector<int> qnHeroSoulHandler::getHeroCanActiveIdList(int hallType) const {
    std::vector<int> ids;
    for (auto member : heroSoulHalls[hallType])
        if (hasHeroSoulCanActive(*member)) ids.push_back(member->id);
    return ids;
}

bool qnHeroSoulHandler::hasTypeRedPoint(int hallType) const {
    return std::ranges::any_of(heroSoulHalls[hallType], [this](auto member) { return hasHeroSoulCanUp(*member); });
}

bool qnHeroSoulHandler::hasHeroTypeNew() const {
    return anyOpenHall([this](int hall) { return hasTypeNewByType(hall); });
}

bool qnHeroSoulHandler::canUpgradeAll() const {
    return anyOpenHall([this](int hall) { return hasTypeRedPoint(hall); });
}

// canUpgradeAll tests the lock itself, but the ranking's notice doesn't, so it's tested here.
// Souls that can be woken don't count; the windows mark them with a new tag.
bool qnHeroSoulHandler::hasRedPoint() const {
    return canUpgradeAll() || (!isLockNoTip(EFuncType::HeroSoul) && g_rankNotice(ERankType::HeroSoul));
}

// The flag is cleared as it's read, so several raises lead to one request and a further call sends
// nothing until the next raise.
void qnHeroSoulHandler::fetchHeroesIfRaised() {
    if (std::exchange(raised, false)) send(GS_Hero_Data_Req{});
}

static constexpr auto noteRaised = [] { g_Self::kHeroSoulHandler->raised = true; };
// Copies the hall by value. It has to stand ahead of PUT in the reply below, or lastHall would
// hold the levels after the raise.
static constexpr auto keepHall = [](auto&, auto& req) {
    g_Self::kHeroSoulHandler->lastHall = g_Self::kHeroSoulHandler->getHallDetail(req.HallType);
};
static constexpr auto chime = [] { g_Audio->playSound(AudioDefine::UI_EQUIP_UPGRADE); };

ON_ACK(GS_HeroSoul_Data, PUT(HeroSoulInfo), Event_Update_HeroSoul)
ON_ACK(GS_HeroSoul_Activate, change, PUT(HeroSoulInfo),
       [](auto&, auto& req) { Event_Active_HeroSoul.send(req.TemplateId); })
ON_ACK(GS_HeroSoul_LevelUpgrade, noteRaised, change, PUT(HeroSoulInfo), chime, Event_Update_HeroSoul)
ON_ACK(
    GS_HeroSoul_ActivateAll, change, PUT(HeroSoulInfo), Event_Update_HeroSoul,
    [](auto& ack) { reveal([ids = ack.IdList] { showHeroSoulActiveWnd(ids); }); }, Event_Guide_HeroSoul1)
ON_ACK(GS_HeroSoul_UpgradeAllCalc, [](auto& ack) { showHeroSoulUpgradeAllWnd(ack); }, Event_Guide_HeroSoul2)
ON_ACK(GS_HeroSoul_UpgradeAll, noteRaised, keepHall, change, PUT(HeroSoulInfo), Event_Update_HeroSoul, chime,
       [](auto& ack) { reveal([steps = ack.UpgradeList] { showHeroSoulResultWnd(steps); }); })

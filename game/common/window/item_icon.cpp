/*
 * Finds the picture, texts and quality of a thing from its type and id, and the picture files of
 * heroes, skills and emblems. The award functions use getResourceRecord(), after branching off for
 * types that need a table or text of their own. The path functions read a table column or build a
 * file name from numbers, with orElse() replacing an empty column.
 */
#include "game/common/window/item_icon.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/skill_tables.h"

constexpr const char* Invalid = "image/tz_icon/invalid/invald.png";

static std::string orElse(const std::string& path, const char* other) { return path.empty() ? other : path; }

std::string getAwardIconPath(int type, int id) {
    // A missing record and a record without an icon both end in the same picture.
    auto record = getResourceRecord(type, id);
    return record ? orElse(record->icon, Invalid) : Invalid;
}

std::string getAwardName(int type, int id) {
    // An unknown id falls through to the common lookup, which gives an empty name if it finds
    // nothing either.
    if (auto rune = type == EResourceType::Mowen ? qnMowenTable.getRecord(id) : nullptr) return getMowenName(*rune);
    auto record = getResourceRecord(type, id);
    return record ? record->name() : "";
}

std::string getAwardDesc(int type, int id) {
    if (auto flag = type == EResourceType::Flag ? qnFlagTable.getRecord(id) : nullptr)
        return flag->getSkillLabel(flag->initStar);
    if (type == EResourceType::Props) return getPropsDesc(qnPropsTable[id]);
    auto record = getResourceRecord(type, id);
    return record ? record->desc() : "";
}

int getAwardQuality(int type, int id) {
    constexpr int Usual = 5;
    switch (type) {
        case EResourceType::Hero:
        case EResourceType::HeroFrag: {
            auto hero = qnHeroTable.getRecord(id);
            // A rarity of 3 gives 5, and an unknown hero gives 2 + 5 = 7.
            return 2 + (hero ? hero->rarity : Usual);
        }
        case EResourceType::Money: {
            auto money = qnMoneyTable.getRecord(id);
            // Unknown money gives -1, whereas the common lookup at the end gives 5 for a missing
            // record or a negative quality.
            return money ? money->quality : -1;
        }
        case EResourceType::Mowen: return qnMowenTable[id].quality;
        case EResourceType::Flag: return flagStarRecords[qnFlagTable[id].initStar].quality;
    }
    auto record = getResourceRecord(type, id);
    return record && record->quality >= 0 ? record->quality : Usual;
}

// Heroes are tried first, so an id found in the hero table is never read as an avatar's.
static const HeroAvatarRow& avatarOf(int heroOrAvatarId) {
    auto hero = qnHeroTable.getRecord(heroOrAvatarId);
    return qnHeroAvatarTable[hero ? hero->avatarId : heroOrAvatarId];
}

std::string getPlayerHeadIconPath(int id) { return orElse(avatarOf(id).lordhead, "image/tz_icon/headicon/1001.png"); }
std::string getRoundHeadPath(int id) {
    std::string path = getPlayerHeadIconPath(id);
    // "hero/icon/a.png" becomes "medallion/hero/icon/a.png", while the fallback picture stays as
    // it is.
    return path.starts_with("hero/icon/") ? "medallion/" + path : path;  // otherwise it is a drawn file
}
std::string getHeroHandbookPath(int avatarId) {
    return orElse(qnHeroAvatarTable[avatarId].heroHandBook, "image/tz_icon/herohandbook/1.png");
}
std::string getEquipIconPath(int id) { return getAwardIconPath(EResourceType::Equip, id); }
std::string getSkillIconPath(int id) { return orElse(qnHeroSkillTable[id].icon, "image/tz_icon/heroskill/empty.jpg"); }
std::string getHeroTypeIconPath(int type) { return type >= 1 && type <= 3 ? getHeroArmsIconPath(type, 2) : Invalid; }
std::string getHeroRarityPath(int heroId) {
    return format("image/tz_icon/herotag/rarity%d.png", qnHeroTable[heroId].rarity);
}
std::string getHeroArmsIconPath(int type, int level) {
    // Type 2 gives "type_arms21.png" at level 0 and "type_arms2_3.png" at level 3.
    return level ? format("image/tz_icon/herotag/type_arms%d_%d.png", type, level)
                 : format("image/tz_icon/herotag/type_arms%d1.png", type);
}
std::string getElementIconPath(int element) { return format("image/tz_icon/herotag/type_element_%d.png", element); }
std::string getLegionIconPath(int emblem) { return emblem ? format("image/tz_icon/legion/%d.png", emblem) : ""; }

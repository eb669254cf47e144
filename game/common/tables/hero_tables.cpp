/*
 * Joins the hero tables to each other: a hero's row leads to its avatar and introduction, an
 * avatar to its sound group, and a hero's type to its monster attributes. At start it also
 * installs two hooks through which figures are found by id. Lookups that fail mostly give an empty
 * or neutral value, so that callers can use the result without a check.
 */
#include "game/common/tables/hero_tables.h"

#include "engine/base/at_start.h"
#include "game/common/foundation/animation.h"

// Lets every window show a hero's figure by id.
static const AtStart figuresKnowHeroes([] {
    g_avatarBone = [](int avatarId) { return std::string(qnHeroAvatarTable[avatarId].bone); };
    g_heroAvatar = [](int heroId) {
        auto hero = qnHeroTable.getRecord(heroId);
        // An unknown hero gives avatar 0.
        return hero ? hero->avatarId : 0;
    };
});

const SoundPath& HeroAvatarRow::voice(int talkType) const {
    static const SoundPath none;
    return talkType == ETalkType::Introduce ? voiceDes : talkType == ETalkType::Click ? voiceClick : none;
}

const HeroAvatarSoundRow& getAvatarSound(int avatarId, std::string_view sequenceName) {
    static const HeroAvatarSoundRow none;
    // Avatars share sounds, so the id is first exchanged for its group; the `avatarId` of a sound
    // row is that group.
    int group = qnHeroAvatarTable[avatarId].sound;
    for (auto& row : qnHeroAvatarSoundTable)
        if (row.avatarId == group && row.sequenceName == sequenceName) return row;
    return none;
}

const TextKey& HeroIntroRow::story(int chapter) const {
    static const TextKey none;
    const TextKey* chapters[] = {&desc0, &desc1, &desc2, &desc3, &desc4, &desc5, &desc6};
    return chapter >= 0 && chapter <= 6 ? *chapters[chapter] : none;
}

void HeroRow::loaded() {
    // These are copies made while the row loads, so the avatar and introduction rows are needed by
    // then.
    icon = avatar().heroIcon;
    desc = intro().desc0;
}

std::string getTalkString(int heroId, int talkType) {
    auto& intro = qnHeroTable[heroId].intro();
    switch (talkType) {
        case ETalkType::Introduce: return intro.txtintroduce;
        case ETalkType::Click: return intro.txtclick;
        case ETalkType::Desc0: return intro.desc0;
    }
    return "";
}

const PicturePath& getHeroIconPath(int heroOrAvatarId) {
    // The id is tried as a hero first, so a hero wins where an avatar has the same number.
    auto hero = qnHeroTable.getRecord(heroOrAvatarId);
    return hero ? hero->icon : qnHeroAvatarTable[heroOrAvatarId].heroIcon;
}

bool isWeaked(int attackerType, int defenderType) {
    // Types count from 1 and the matrix from 0. A defender outside 1 to 3 is beaten by nobody.
    return defenderType >= 1 && defenderType <= 3 && armsRelateRecords[attackerType].matrix[defenderType - 1];
}

int getArmsScore(const std::map<int, int>& enemies, int armsType, int slot) {
    int score = 0;
    for (auto [enemySlot, heroId] : enemies) {
        auto enemy = qnHeroTable.getRecord(heroId);
        // Slots with the same remainder form a lane: 2, 5 and 8 face each other. Slots above 9
        // don't count.
        if (!enemy || enemySlot > 9 || enemySlot % 3 != slot % 3) continue;
        // Each enemy adds 1, 0 or -1; if both types beat each other, they cancel out.
        score += isWeaked(armsType, enemy->armsType) - isWeaked(enemy->armsType, armsType);
    }
    return score;
}

int NpcShowRow::getStar(std::int64_t fightValue) const {
    // Goes from the top, so the highest threshold exceeded decides: `diff[6]` for 8 stars down to
    // `diff[0]` for 2. An empty row has level 0 and must give 1 star, as its zero thresholds would
    // otherwise give 8.
    for (int star = 8; star >= 2; --star)
        if (level && diff[star - 2] < fightValue) return star;
    return 1;
}

const NpcAttrRow* getNpcAttr(int heroId, int level) {
    auto hero = qnHeroTable.getRecord(heroId);
    const Table<NpcAttrRow>* const tables[] = {&npcAttrRecords1, &npcAttrRecords2, &npcAttrRecords3};
    // Checked before indexing, because the tables are chosen by hero type, from 1 to 3.
    bool known = hero && hero->heroType >= 1 && hero->heroType <= 3;
    return known ? tables[hero->heroType - 1]->getRecord(level) : nullptr;
}

std::string getAttrDesc(int attrType) {
    constexpr int FirstDesc = 11629;  // "Agility: raises the attack of agility heroes"
    if (attrType < EAttrType::MinNum || attrType > EAttrType::MaxNum) return "";
    // The texts must stay consecutive and in the order of the attribute numbers, starting with
    // MinNum.
    return getStringTable(FirstDesc + attrType - EAttrType::MinNum);
}

PicturePath getAttrIcon(int attrType) { return format("image/tz_tech/tech_attr%d.png", attrType).c_str(); }

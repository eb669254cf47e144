// The heroes: templates, looks, sounds, countries and arms. For their growth see hero_growth_tables.h, for their skills
// skill_tables.h.
#pragma once
#include "game/common/tables/resource_tables.h"

struct ETalkType {
    static constexpr int Desc0 = 0, Introduce = 1, Click = 2, Win = 3, BubbleGift = 4, Slogan = 5;
};
struct EAttackType {
    static constexpr int Physic = 1, Magic = 2;
};

struct HeroAvatarRow {
    static constexpr int FirstBoss = 90000;  // from here on, they are the big bosses
    int avatarId = 0;
    std::string name;  // for designers
    SkeletonPath bone;
    PicturePath heroIcon = "image/tz_icon/hero/1001.png", heroCard, heroHandBook = "image/tz_icon/herohandbook/1.png",
                lordhead = "image/tz_icon/headicon/1001.png";
    int hudOffsetY = 0;                                           // height of the health bar above the feet
    int attack_melee = 0, attack_normal = 0, attack_special = 0;  // distance to the target when it strikes
    int meleeAction = 1, sex = 0, sound = 0, idleHitFrame = 0;    // sound: a group of qnHeroAvatarSoundTable
    int idleRiseEffect = 0;
    SoundPath voiceClick, voiceDes;
    FIELDS(HeroAvatarRow, avatarId, name, bone, heroIcon, heroCard, heroHandBook, lordhead, hudOffsetY, attack_melee,
           attack_normal, attack_special, meleeAction, sex, sound, idleHitFrame, idleRiseEffect, voiceClick, voiceDes)
    int focusOffsetY = 0;
    void loaded() { focusOffsetY = (hudOffsetY += 22) / 2; }
    const SoundPath& voice(int talkType) const;
};
TABLE(HeroAvatarRow, qnHeroAvatarTable, "config/hero/tz_heroAvatarCsv",
      {.fallback = {1}, .missing = "can not find HeroAvatar: "})

struct HeroAvatarSoundRow {
    int avatarId = 0;          // a group of avatars that sound alike
    std::string sequenceName;  // of the animation that makes the sound
    SoundPath sound;
    double soundFrame = 0;
    FIELDS(HeroAvatarSoundRow, avatarId, sequenceName, sound, soundFrame)
    void loaded() { soundFrame /= 30; }  // from frames to seconds
};
TABLE(HeroAvatarSoundRow, qnHeroAvatarSoundTable, "config/hero/tz_heroAvatarSoundCsv", {.keys = 0})
const HeroAvatarSoundRow& getAvatarSound(int avatarId, std::string_view sequenceName);

struct HeroIntroRow {
    int id = 0;
    TextKey desc0, desc1, desc2, desc3, desc4, desc5, desc6;  // a summary, and six chapters of a story
    TextKey txtintroduce, txtclick;
    std::array<int, 5> heroTag{};  // ratings in a team: attack, control, healing, defence, support
    std::vector<std::array<int, 6>> recommend_team;
    std::vector<int> recommend_skill;
    FIELDS(HeroIntroRow, id, desc0, desc1, desc2, desc3, desc4, desc5, desc6, txtintroduce, txtclick, heroTag,
           recommend_team, recommend_skill)
    const TextKey& story(int chapter) const;
};
TABLE(HeroIntroRow, qnHeroIntroTable, "config/hero/tz_heroIntroCsv")

struct HeroRow : ResourceRow {  // icon and description come from its avatar and its introduction
    int rarity = 1, heroType = 1, country = 1, heroBookShow = 0, avatarId = 0, armsType = 0, armsLevel = 0;
    int attackType = EAttackType::Physic, elementType = 0, introId = 0, skillNum = 0, skillProps = 0;
    std::array<int, 5> skillId{}, skillLvl{};  // five slots, and the quality level that opens each
    std::string preShow = "v1.0";
    int qualityId = 1, index = 0, star = 0;
    double agiGrowth = 0, intGrowth = 0, strGrowth = 0;
    std::vector<int> position;  // preferred positions
    FIELDS_OF(ResourceRow, HeroRow, rarity, heroType, country, heroBookShow, avatarId, armsType, armsLevel, attackType,
              elementType, introId, skillNum, skillProps, skillId, skillLvl, preShow, qualityId, index, star, agiGrowth,
              intGrowth, strGrowth, position)
    void loaded();
    bool released() const { return id && g_VersionMgr::isReleased(preShow); }
    const HeroIntroRow& intro() const { return qnHeroIntroTable[introId]; }
    const HeroAvatarRow& avatar() const { return qnHeroAvatarTable[avatarId]; }
};
TABLE(HeroRow, qnHeroTable, "config/resource/tz_heroCsv")

std::string getTalkString(int heroId, int talkType);
const PicturePath& getHeroIconPath(int heroOrAvatarId);

struct HeroCountryRow {
    int id = 0;
    TextKey name, desc;
    PicturePath icon = "image/tz_common/button_transparent.png";
    int sceneid = 101;  // background of its heroes
    FIELDS(HeroCountryRow, id, name, desc, icon, sceneid)
};
TABLE(HeroCountryRow, tzHeroCountryTable, "config/hero/tz_heroCountryCsv")

struct ArmsLevelRow {
    int level = 0;
    double suppress = 0;  // extra damage against types that it beats
    FIELDS(ArmsLevelRow, level, suppress)
};
TABLE(ArmsLevelRow, armsLevelRecords, "config/hero/tz_heroArmsLevelCsv", {.fallback = {1}})
struct ArmsRelationRow {
    int type = 0;
    std::array<int, 3> matrix{};  // 1 for each type that it beats
    FIELDS(ArmsRelationRow, type, matrix)
};
TABLE(ArmsRelationRow, armsRelateRecords, "config/hero/tz_heroArmsRelationCsv", {.fallback = {1}})
bool isWeaked(int attackerType, int defenderType);  // whether the attacker's type beats the defender's
// Counts the heroes in a slot's lane that an arms type beats, less those that beat it. `enemies`: heroes by slot.
int getArmsScore(const std::map<int, int>& enemies, int armsType, int slot);

struct HeroEffectRow {
    int id = 0;
    SkeletonPath effectFile;
    std::string sequenceName = "animation", dummy;  // dummy: bone to which it is attached
    int parentNode = 0, headTop = 0, isLoop = 0;
    bool rotateY = false, heroBehide = false;
    double scale = 1, timeScale = 1, attackEffectPosX = 0, attackEffectPosY = 0;
    FIELDS(HeroEffectRow, id, effectFile, sequenceName, dummy, parentNode, headTop, isLoop, rotateY, heroBehide, scale,
           timeScale, attackEffectPosX, attackEffectPosY)
};
TABLE(HeroEffectRow, qnHeroEffectTable, "config/hero/tz_heroEffectCsv")

// Targets for collected heroes.
struct HandbookRow {
    int heroCount = 0;
    AwardList awardList;
    FIELDS(HandbookRow, heroCount, awardList)
};
TABLE(HandbookRow, tzHandbookTable, "config/tz_handbookCsv")
inline Steps handbookTargets{tzHandbookTable, &HandbookRow::heroCount};

// Looks and strength of the heroes of monsters and simulated players, by level.
struct NpcShowRow {
    int level = 0, qualityLvl = 3;
    std::array<std::int64_t, 7> diff{};  // fight power above which it has 2 to 8 stars
    FIELDS(NpcShowRow, level, qualityLvl, diff)
    int getStar(std::int64_t fightValue) const;
};
TABLE(NpcShowRow, qnNpcShowTable, "config/npc/tz_npcShowCsv")
struct NpcAttrRow {
    int level = 0;
    std::array<double, 15> a{};  // by EAttrType, from 1
    FIELDS(NpcAttrRow, level, a)
};
TABLE(NpcAttrRow, npcAttrRecords1, "config/npc/tz_npcAttr1Csv")
TABLE(NpcAttrRow, npcAttrRecords2, "config/npc/tz_npcAttr2Csv")
TABLE(NpcAttrRow, npcAttrRecords3, "config/npc/tz_npcAttr3Csv")
const NpcAttrRow* getNpcAttr(int heroId, int level);

std::string getAttrDesc(int attrType);
PicturePath getAttrIcon(int attrType);

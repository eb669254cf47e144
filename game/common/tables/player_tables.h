// How players present themselves, and what characters and the game say.
#pragma once
#include "game/common/tables/resource_tables.h"

struct PlayerUpgradeRow {
    int level = 0, exp = 0, tili = 0;  // exp: from the previous level; tili: stamina gained with it
    FIELDS(PlayerUpgradeRow, level, exp, tili)
};
TABLE(PlayerUpgradeRow, qnPlayerUpgradeTable, "config/tz_playerUpgradeCsv")
int getExpNeed(int level);  // to the next level; at the last level, what that one took

struct HeadFrameRow {
    int id = 0, propsId = -1, quality = 1, heroId = 0, sort = 0;  // propsId: what unlocks it
    double rate = 0;                                              // bonus on five attributes
    TextKey name, desc;
    PicturePath icon = "image/tz_icon/headborder/0.png";
    std::string version = "v1.0";
    FIELDS(HeadFrameRow, id, propsId, quality, heroId, sort, rate, name, desc, icon, version)
};
TABLE(HeadFrameRow, qnHeadFrameTable, "config/tz_headFrameCsv")
inline Group headFrameOfProps{qnHeadFrameTable, &HeadFrameRow::propsId};

struct PlayerStyleRow {
    int id = 0, propsId = -1, sort = 0;
    TextKey getdesc;
    PicturePath icon, longIcon = "image/tz_icon/stylelong/1.png";
    std::string version = "v1.0";
    FIELDS(PlayerStyleRow, id, propsId, sort, getdesc, icon, longIcon, version)
};
TABLE(PlayerStyleRow, qnPlayerStyleTable, "config/tz_playerStyleCsv")
inline Group playerStyleOfProps{qnPlayerStyleTable, &PlayerStyleRow::propsId};

struct LoginStyleRow {
    int id = 0;  // scene id
    TextKey name;
    PicturePath icon;
    std::string version = "v1.0";
    FIELDS(LoginStyleRow, id, name, icon, version)
};
TABLE(LoginStyleRow, qnLoginStyleTable, "config/tz_loginStyleCsv")

// Those shown in this version, in display order.
std::vector<const HeadFrameRow*> getHeadFrameList();
std::vector<const PlayerStyleRow*> getPlayerStyleList();
std::vector<const LoginStyleRow*> getLoginStyleList();

struct TextRow {
    int id = 0;
    TextKey temp;
    FIELDS(TextRow, id, temp)
};
struct SloganRow {
    int id = 0;
    TextKey desc;
    FIELDS(SloganRow, id, desc)
};
TABLE(SloganRow, qnSloganTable, "config/tz_sloganCsv", {.fallback = {1}})

// Sentences with gaps. The server sends their number and the words for the gaps.
TABLE(TextRow, qnChatTempTable, "config/temp/tz_chatTempCsv")
TABLE(TextRow, qnScrollTempTable, "config/temp/tz_scrollTempCsv")
TABLE(TextRow, qnLogTempTable, "config/temp/tz_logTempCsv")

struct MainTalkRow {  // a line of the city's elf
    int id = 0;
    TextKey desc, desc1, desc2;
    FIELDS(MainTalkRow, id, desc, desc1, desc2)
    std::string text() const;
};
TABLE(MainTalkRow, qnMainTalkTable, "config/tz_mainTalkCsv")
std::string getRandomDesc();

struct GuideTalkRow {                                  // a line of the tutorial
    int talkId = 0, turn = 0, camp = 0, avatarId = 0;  // camp 1: speaks on the left
    TextKey npcName, desc;
    std::vector<std::array<int, 2>> pLeft, pRight;  // who is there: avatar and slot
    FIELDS(GuideTalkRow, talkId, turn, camp, avatarId, npcName, desc, pLeft, pRight)
};
TABLE(GuideTalkRow, qnGuideTalkTable, "config/tz_guideTalkCsv", {.keys = 2})
inline Group guideTalks{qnGuideTalkTable, &GuideTalkRow::talkId, &GuideTalkRow::turn};

struct GetwayClientRow {
    int id = 0;  // EItemGetWayType
    PicturePath icon = "image/tz_icon/getway/1.png";
    FIELDS(GetwayClientRow, id, icon)
};
TABLE(GetwayClientRow, qnGetwayClientTable, "config/tz_getwayClientCsv")

// The player: `g_Self` holds the feature handlers (handler.h) and answers questions about the role. It lives from
// entering the game to leaving it; until the server has sent the player's data, every answer is its record's default.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/like.h"

EVENT(Event_Update_BaseInfo)
EVENT(Event_Update_Like)
EVENT(Event_Role_LevelUp, int oldLevel)
EVENT(Event_Role_VipLevelUp, int oldLevel)
inline void (*g_showFightPower)() = [] {};  // set by the popup, which only appears when it rises

namespace g_Self {

void create();
void free();
bool exists();
void update(float dt);
void onAfterEnterGame();

std::int64_t getPlayerId();
const std::string& getName();
int getLevel();
int getVipLevel();
std::int64_t getFightValue();
int getAvatarId();
int getHeadId();
int getHeadFrameId();
int getFlagTid();
int getSloganId();

void updateBaseInfo(const RoleBaseInfo& info);
void updateGameEnvInfo(const GameEnv& env);
void updateLikRecordList(std::vector<LikeRecord> records);

bool isHeadFrameUnLocker(int frame);
bool isStyleUnLocker(int style);
bool isFuncAwardGetted(int function);

// A level-up waits until no battle, result screen or tutorial step is in its way.
bool isNeedShowLevelUp();
void setNeedShowLevelUp(bool need);

struct State {
    std::int64_t seenFightPower = 0;  // last value shown to the player; the popup counts up from here
    bool needShowLevelUp = false;
    double lastTouchTm = -1;  // server time of the last tap on the bare main screen
    std::vector<LikeRecord> likeRecordList;
    std::int64_t selfLikeCount = 0, CurLikeCount = 0;
};
State& state();

}

/*
 * Keeps the state of one stay in the game and answers questions about the role from g_GameData.
 * create() has to come first: update() and onAfterEnterGame() use the handlers, and state() the
 * role, without a check. New role data goes through updateBaseInfo(), which stores it before it
 * sends events, so that listeners already read the new values.
 */
#include "game/common/foundation/self_role.h"

#include "engine/base/settings.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/time_handler.h"

constexpr int SkipGuideLevel = 5;  // once a role on this device has reached it, new ones may skip the tutorial

static std::unique_ptr<g_Self::State> role;
static const RoleBaseInfo& base() { return *g_GameData::RoleBaseInfo; }

namespace g_Self {

State& state() { return *role; }
bool exists() { return role != nullptr; }

void create() {
    role = std::make_unique<State>();
    // The state exists before the first handler is made, so a handler's constructor can use
    // state().
    for (HandlerSlotBase* slot : handlerSlots()) slot->handler = slot->make();
}

void free() {
    // Handlers go before the state, so that their destructors can still use it.
    for (HandlerSlotBase* slot : handlerSlots()) slot->handler.reset();
    role.reset();
}

void update(float dt) {
    for (HandlerSlotBase* slot : handlerSlots()) slot->handler->update(dt);
}

void onAfterEnterGame() {
    role->seenFightPower = getFightValue();
    if (getLevel() >= SkipGuideLevel) qnGameCore::setConfigValue(CONFIG_KEY_SKIP_GUIDE, 1);
    for (HandlerSlotBase* slot : handlerSlots()) slot->handler->onAfterEnterGame();
}

std::int64_t getPlayerId() { return base().RoleId; }
const std::string& getName() { return base().RoleName; }
int getLevel() { return base().Level; }
std::int64_t getFightValue() { return base().FV; }
int getAvatarId() { return base().AvatarId; }
int getHeadId() { return base().HeadId; }
int getHeadFrameId() { return base().HeadFrameId; }
int getFlagTid() { return base().FlagTid; }
int getSloganId() { return base().SloganId; }

void updateBaseInfo(const RoleBaseInfo& info) {
    // Read before the record is overwritten, since the events carry the old levels. If the level
    // goes from 4 to 5, Event_Role_LevelUp gets 4, and from then on the tutorial can be skipped on
    // this device.
    int level = getLevel(), vip = getVipLevel();
    g_GameData::RoleBaseInfo.edit() = info;
    g_showFightPower();
    Event_Update_BaseInfo.send();
    if (info.Level > level) {
        role->needShowLevelUp = true;
        if (info.Level >= SkipGuideLevel) qnGameCore::setConfigValue(CONFIG_KEY_SKIP_GUIDE, 1);
        Event_Role_LevelUp.send(level);
    }
    if (getVipLevel() > vip) Event_Role_VipLevelUp.send(vip);
}

void updateGameEnvInfo(const GameEnv& env) {
    g_GameData::GameEnvInfo.edit() = env;
    kTimeHandler->setServerTime(env.ServTime);
}

void updateLikRecordList(std::vector<LikeRecord> records) {
    role->likeRecordList = std::move(records);
    Event_Update_Like.send();
}

static bool holds(const std::vector<int>& list, int id) { return std::ranges::find(list, id) != list.end(); }
// Frame 0 and, below, style 1 count as unlocked even if the server's lists lack them.
bool isHeadFrameUnLocker(int frame) { return frame == 0 || holds(*g_GameData::HeadFrameList, frame); }
bool isStyleUnLocker(int style) { return style == 1 || holds(*g_GameData::PlayerStyleList, style); }
bool isFuncAwardGetted(int function) { return holds(g_GameData::FuncAwardInfo->FuncList, function); }

bool isNeedShowLevelUp() { return role->needShowLevelUp; }
void setNeedShowLevelUp(bool need) { role->needShowLevelUp = need; }

}

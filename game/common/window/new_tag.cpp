/*
 * Remembers for each player what is new and what has been seen. TagStates loads a state from the
 * settings when it is first asked for, and writes back the changes worth keeping. qnNewTagHandler
 * opens closed tags whose function is unlocked or whose registered condition holds, on entering
 * the game and on each update of the base info. ReadList does a similar job for ids, in a file.
 */
#include "game/common/window/new_tag.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/base/write_aside.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/function_lock.h"
#include "protocol/enums.h"

namespace T = ENewTagType;
namespace F = EFuncType;

// Tags that open when a function is unlocked.
static const std::pair<int, int> functions[] = {{T::Legion, F::Legion},
                                                {T::Artifact, F::Artifact},
                                                {T::Treasure, F::Treasure},
                                                {T::Monopoly, F::Monopoly},
                                                {T::Elite, F::ForceElite},
                                                {T::Mowen, F::Mowen},
                                                {T::World, F::World},
                                                {T::Homeland, F::Homeland},
                                                {T::Trial, F::TrialRoundKill},
                                                {T::Trial2, F::TrialRoundLive},
                                                {T::Trial3, F::TrialImageFight},
                                                {T::Trial4, F::TrialGoldFarming},
                                                {T::TrialBoss, F::TrialBoss},
                                                {T::Pata, F::Pata},
                                                {T::WorldBoss, F::WorldBoss},
                                                {T::Bgz, F::Bgz},
                                                {T::Arena, F::Arena},
                                                {T::Grade, F::CrossGradeRace},
                                                {T::Tech, F::Formation},
                                                {T::HeroSoul, F::HeroSoul},
                                                {T::Train, F::Train},
                                                {T::SmeltHeroFrag, F::SmeltHeroFrag},
                                                {T::SmeltHeroReset, F::SmeltHeroReset},
                                                {T::SmeltEquipMelt, F::SmeltEquipMelt},
                                                {T::Peerage, F::Peerage},
                                                {T::Task, F::DailyTask},
                                                {T::Overlord, F::Overlord},
                                                {T::Shop, F::Shop1},
                                                {T::Shop2, F::Shop2},
                                                {T::Shop3, F::Shop3},
                                                {T::Shop4, F::Shop4},
                                                {T::Rank, F::Rank},
                                                {T::Friend, F::Friends}};
NEW_TAG(BagBox) {
    return std::ranges::any_of(*g_GameData::BoxList, [](const StackInfo& boxes) {
        int type = qnBoxTable[boxes.Id].type;
        return boxes.Count > 0 && (type == EBoxType::RandBox || type == EBoxType::SelectBox);
    });
}
NEW_TAG(LegionBoss) { return !isLegionLockNoTip(ElegionFuncType::Boss); }

static auto& conditions() {
    // Being local, the vector is built on first use, so conditions can be registered during static
    // initialisation, whatever the order of the source files.
    static std::vector<std::pair<int, bool (*)()>> all;
    return all;
}
bool addNewTag(int tag, bool (*due)()) {
    conditions().emplace_back(tag, due);
    return true;
}

// The player's id comes first, so accounts on one device don't share states: player 12, a name_ of
// "x" and id 3 give "12x3".
std::string TagStates::key(int id) const { return std::to_string(g_Self::getPlayerId()) + name_ + std::to_string(id); }

int TagStates::get(int id) const {
    auto [state, fresh] = states_.try_emplace(id, NEWTAG_STATE_CLOSE);
    if (fresh) {
        // Read only once per id, then the map answers. A stored 2 counts in any case, a 1 only if
        // kept_ is 1; anything else leaves the tag closed.
        std::string kept = qnGameCore::getConfigValue(key(id));
        if (kept == "2" || (kept == "1" && kept_ == 1)) state->second = kept[0] - '0';
    }
    return state->second;
}

void TagStates::set(int id, int state) {
    if (get(id) == state) return;
    states_[id] = state;
    // Closing is written whatever kept_ is, or an older stored state would come back when the
    // settings are next read.
    if (state >= kept_ || state == NEWTAG_STATE_CLOSE) qnGameCore::setConfigValue(key(id), state);
}

void TagStates::open(int id) {
    // A tag in any other state is left alone, so one that has moved past open doesn't become new
    // again.
    if (get(id) == NEWTAG_STATE_CLOSE) set(id, NEWTAG_STATE_OPEN);
}

bool TagStates::anyOpen() const {
    // Sees only the ids that get or set has touched since the last clear.
    return std::ranges::any_of(states_, [](auto& entry) { return entry.second == NEWTAG_STATE_OPEN; });
}

void qnNewTagHandler::onAfterEnterGame() {
    // The maps may still hold another player's states, so they must be emptied before the first
    // lookup.
    for (TagStates* states : {&tags, &growth, &levelPacks}) states->clear();
    for (int level = 0; level <= g_Self::getVipLevel(); ++level) levelPacks.open(level);
    // Must come before checkNewTag, which opens the tag again if there are still boxes to open.
    if (isNewTag(T::BagBox)) tags.set(T::BagBox, NEWTAG_STATE_CLOSE);  // boxes can run out, unlike functions
    checkNewTag();
    // Without this, entering the game a second time would add the same listeners again.
    listeners_.clear();
    listeners_.on(Event_Update_BaseInfo, [this] { checkNewTag(); });
    listeners_.on(Event_Role_VipLevelUp, [this] { levelPacks.open(g_Self::getVipLevel()); });
}

// Only opens tags and doesn't close them, so it can run on every update: tags that are already
// open or past that are skipped.
void qnNewTagHandler::checkNewTag() {
    for (auto [tag, function] : functions)
        if (tags.get(tag) == NEWTAG_STATE_CLOSE && !isLockNoTip(function)) tags.open(tag);
    for (auto [tag, due] : conditions())
        if (tags.get(tag) == NEWTAG_STATE_CLOSE && due()) tags.open(tag);
}

bool qnNewTagHandler::hasDecomposeNewTag() const {
    return isNewTag(T::SmeltHeroFrag) || isNewTag(T::SmeltHeroReset) || isNewTag(T::SmeltEquipMelt);
}

std::string ReadList::path() const { return userPath(std::to_string(g_Self::getPlayerId()) + file_); }

void ReadList::load() {
    read_.clear();
    // setRead writes "a,b,", so the piece after the last comma is empty. A missing file means that
    // nothing has been read yet.
    for (auto& id : Split(readFile(path()).value_or(""), ","))
        if (!id.empty()) read_.emplace(id);
}

void ReadList::setRead(const std::string& id) {
    if (id.empty() || isRead(id)) return;
    const auto live = live_();
    // Forgets ids that are no longer live, which keeps the file from growing. With 1 and 2 read
    // and 2 and 3 live, reading 3 leaves 2 and 3.
    std::erase_if(read_, [&](auto& one) { return !std::ranges::count(live, one); });
    read_.insert(id);
    std::string text;
    for (auto& one : read_) text += one + ",";
    writeFileAside(path(), text);
}

bool ReadList::hasUnread() const {
    auto all = live_();
    // With no live ids at all, nothing is unread.
    return !std::ranges::all_of(all, [this](auto& id) { return isRead(id); });
}

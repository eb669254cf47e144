#include "game/battle/system/reporter.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/version.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "protocol/replay.h"

constexpr std::size_t LongestVersionCode = 49;

// ---- The last battle

static std::string replayVersion() {
    std::string code = qnGameCore::getConfigValue("current-version-code");
    if (code.empty() || code.size() > LongestVersionCode) code = "1.1";
    return format("%s (%s)", g_VersionMgr::curVersion.substr(1), code);
}

void tzCombatReporter::keep(std::vector<ReportCode> codes) {
    tempData = BattleReplay{replayVersion(), std::move(codes)};
}

void tzCombatReporter::save(const std::string& uuid, int type) const {
    bool needSave = type == COMBAT_TYPE_ARENA || type == COMBAT_TYPE_WORLDBOSS || isCombatTypeGradeRace(type);
    if (needSave && tempData) send(GS_Battle_SetReplay_Req{.UUID = uuid, .Replay = toJson(*tempData)}, Quiet{});
}

// ---- Saved battles

static std::string savedPath() { return userPath(format("%d_combatReport.txt", g_Self::getPlayerId())); }

// A file that can't be read is set aside, so that the next save doesn't destroy what may still be rescued.
void tzCombatReporter::loadLocalList() {
    auto text = readFile(savedPath());
    if (!text || text->empty() || *text == "{}" || readJson(localList_, *text, {.file = savedPath()})) return;
    localList_.clear();
    if (writeFile(savedPath() + ".unreadable", *text)) removeFile(savedPath());
}

bool tzCombatReporter::isLocalCollected(std::string_view uuid) const {
    return std::ranges::count(localList_, uuid, &SavedReport::UUID);
}

void tzCombatReporter::collectLocal(ResultInfo info, std::optional<BattleReplay> replay) {
    auto collect = [this, report = SavedReport{info.UUID, info, std::move(replay)}] {
        auto list = localList_;
        list.insert(list.begin(), report);
        list.resize(std::min(list.size(), MaxCombatReport));
        store(std::move(list), 11445);  // "The battle report is saved."
    };
    if (localList_.size() < MaxCombatReport) return collect();
    showMessageBoxWnd(getStringTable(13004), collect);  // "You can't save any more. Delete the oldest report?"
}

void tzCombatReporter::deleteCollect(const ResultInfo& info) {
    auto list = localList_;
    if (auto found = std::ranges::find(list, info.UUID, &SavedReport::UUID); found != list.end()) list.erase(found);
    store(std::move(list), 13003);  // "The battle report is deleted."
}

// The list changes, and the player is told, only once the file is written.
void tzCombatReporter::store(std::vector<SavedReport> list, int toast) {
    if (!writeFile(savedPath(), list.empty() ? "{}" : toJson(list, Defaults::Skip))) return;
    localList_ = std::move(list);
    g_Bubble.bubbleInfo(toast);
    Event_Update_CombatCollect.send();
}

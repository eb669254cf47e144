// The log of the last battle, its lines as the player reads them, and the player's saved battles.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/combat.h"

EVENT(Event_Update_CombatCollect)

inline constexpr std::size_t MaxCombatReport = 20;

// Identifies the heroes in a log.
class ReportCast {
public:
    ReportCast(const BattleInfo& info, int section);  // for a battle just fought, in that wave
    explicit ReportCast(const ResultInfo& info);      // for a battle viewed later

    struct Name {
        std::string label;  // "Ours[Caesar]"; empty if neither side has the hero
        int side = 0, templateId = -1;
    };
    Name getHeroName(std::string_view heroId) const;

private:
    void add(int side, const BattleHeroDetail& hero);
    std::map<std::string, Name, std::less<>> heroes_;
};

struct ReportLine {
    std::string text;  // empty: this code has no line
    int side = 0;      // the side that did it, if any
};
ReportLine getReporterString(const ReportCode& code, const ReportCast& cast);

struct SavedReport {
    std::string UUID;
    ::ResultInfo ResultInfo;
    std::optional<::BattleReplay> BattleReplay;
    FIELDS(SavedReport, UUID, ResultInfo, BattleReplay)
};

class tzCombatReporter : public Handler {
public:
    void onAfterEnterGame() override { loadLocalList(); }

    std::optional<BattleReplay> tempData;  // the last battle fought to its end
    void keep(std::vector<ReportCode> codes);
    void save(const std::string& uuid, int combatType) const;  // uploads it, for combat types that others can look up

    const std::vector<SavedReport>& localList() const { return localList_; }  // newest first
    bool isLocalCollected(std::string_view uuid) const;
    void collectLocal(ResultInfo info, std::optional<BattleReplay> replay);  // asks before it drops the oldest
    void deleteCollect(const ResultInfo& info);
    void loadLocalList();

private:
    void store(std::vector<SavedReport> list, int toast);
    std::vector<SavedReport> localList_;
};
inline HandlerSlot<tzCombatReporter> g_CombatReporter{901};

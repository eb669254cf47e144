// A battle's log in words: wave by wave and round by round, with the heroes in the order of their turns.
#include "engine/scene/layout/box.h"
#include "game/battle/results/report_phases.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/rules/battle.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/reporter.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/window/bubble.h"
#include "protocol/replay.h"

constexpr std::size_t LongestLog = 20'000, MostLetters = 500'000;  // no real battle fills them

// A template that the table lacks gets the icon of a default avatar row, so a log with unknown
// heroes can still be shown.
static std::string faceOf(const ReportCast::Name& hero) {
    return qnHeroTable.getRecord(hero.templateId) ? getHeroIconPath(hero.templateId) : HeroAvatarRow().heroIcon;
}

namespace {
class tzCombatReportWnd : public qnBaseWnd {
public:
    tzCombatReportWnd() : qnBaseWnd("battle/combat_report", {.full = true, .retain = Retain::Lv3, .outside = ""}) {}

    void refresh(const BattleReplay& replay, const std::optional<ResultInfo>& stored) {
        stored_ = stored;
        // splitReport returns at least one wave, so selecting wave 0 below is valid even if the
        // log holds nothing to show.
        waves_ = splitReport(replay.reports);
        show("waves", waves_.size() > 1);
        selectWave(0);
        list("waves").scrollTo(0);
    }

    // `phase` is an index into the wave's phases, not the number of a round: with a start phase,
    // index 1 is the first round.
    void selectPhase(int phase) {
        auto& phases = waves_[wave_].phases;
        std::vector<int> rounds;
        for (auto& each : phases) rounds.push_back(each.round);
        // The tabs are filled anew on each choice, which moves the selected mark along.
        list("rounds").fill(rounds, [this, phase](Panel tab, int round, int index) {
            tab.root().id = format("round%d", round);
            tab.text("", round ? getStringTable(11995) + std::to_string(round)  // "Round "
                               : getStringTable(11994));                        // "Start"
            tab.part<Button>("").setSelected(index == phase);
            tab.onTap("", [this, index] { selectPhase(index); });
        });
        // Static, because the handlers of the lists keep a reference to the lines after this
        // method has returned.
        static const std::vector<ReportCode> None;
        const auto& lines = phases.empty() ? None : phases[phase].lines;  // lives until the lists are filled anew
        say("nothing", 13061);                                            // "Nothing happened in this round."
        // An empty round gets the notice only if the wave has a start phase; without one, the
        // lists just stay empty.
        show("nothing", lines.empty() && waves_[wave_].hasReady());
        show("quiet", part("nothing").visible);
        showTurns(lines);
        showLines(lines);
    }

private:
    void selectWave(int wave) {
        wave_ = wave;
        // Names come from the stored result if there is one, otherwise from the running battle,
        // which counts its waves from 1 while `wave` counts from 0. This must precede selectPhase,
        // whose lists look up heroes in `cast_`.
        cast_ = stored_ ? ReportCast(*stored_) : ReportCast(g_CombatSystem->battle().info, wave + 1);
        std::vector<int> numbers(waves_.size());
        std::iota(numbers.begin(), numbers.end(), 1);
        list("waves").fill(numbers, [this](Panel tab, int number, int index) {
            tab.root().id = format("wave%d", number);
            tab.text("", "%s %d", getLayoutTable("Wave"), number);
            tab.part<Button>("").setSelected(index == wave_);
            tab.onTap("", [this, index] { selectWave(index); });
        });
        selectPhase(0);
        list("rounds").scrollTo(0);
    }

    void showTurns(const std::vector<ReportCode>& lines) const {
        // Holds positions in `lines`, not heroes, so that a tap on a face knows which line to
        // scroll to.
        std::vector<int> beginnings;
        for (int i = 0; i < int(lines.size()); ++i)
            if (kindOf(lines[i]) == REPORT_TYPE_HEROBEGIN) beginnings.push_back(i);
        show("turns", !beginnings.empty());
        list("turns")
            .fill(beginnings,
                  [this, &lines](Panel cell, int line, int index) {
                      auto hero = heroOf(lines[line]);
                      cell.root().id = format("turn%d", index + 1);
                      cell.picture("", hero.side == ForceType::Left ? "image/tz_frame/other_frame_3.png"
                                                                    : "image/tz_frame/other_frame_6.png");
                      cell.picture("icon", faceOf(hero));
                      cell.onTap("", [this, line] { onHeroIndex(line); });
                  })
            .scrollTo(0);
    }

    // Brings that line to the top.
    void onHeroIndex(int line) const {
        // The first scroll brings the line into view and arrangeNow lays the cells out at once;
        // only then can the cell's place be measured. If there is still no cell, the rough scroll
        // has to do.
        auto& view = list("lines").scrollTo(line).view;
        arrangeNow(view);
        Node* cell = view.cell(line);
        if (!cell) return;
        // Heights grow upwards, so this is the gap between the upper edges of cell and view: in a
        // view 600 high with the cell's edge at 450, it is 150, and the list scrolls on by that
        // much.
        float below = view.size().height - view.ownPoint(cell->screenPoint({0, cell->size().height})).y;
        view.scrollTo(view.scrolled() + Point{0, below});
    }

    void showLines(const std::vector<ReportCode>& lines) const {
        list("lines")
            .fill(turnsOf(lines),
                  [this, &lines](Panel cell, int turn, int index) {
                      int side = turn >= 0 ? heroOf(lines[turn]).side : 0;  // 0: between turns
                      cell.state("", side == ForceType::Left ? "own" : side == ForceType::Right ? "enemy" : "");
                      cell.show("divider", turn == index);
                      cell.show("face", turn == index);
                      if (turn == index) cell.picture("face", faceOf(heroOf(lines[turn])));
                      auto line = getReporterString(lines[index], cast_).text;
                      // For a line that is empty or all blanks the search finds nothing and
                      // returns npos; the limit turns that into the line's length, so that substr
                      // yields an empty text and does not throw. With three leading blanks,
                      // `blanks` is 3 and the words start at the fourth character.
                      auto blanks = std::min(line.find_first_not_of(' '), line.size());
                      // Beside the words, they indent wrapped ones, too: Arabic from the right.
                      for (auto edge : {"left", "right"}) cell.text(edge, line.substr(0, blanks));
                      cell.text("words", line.substr(blanks));
                  })
            .scrollTo(0);
    }

    ReportCast::Name heroOf(const ReportCode& line) const { return cast_.getHeroName(line[1].text()); }

    std::optional<ResultInfo> stored_;
    // Stands in until selectWave puts the wave's real cast here.
    ReportCast cast_{ResultInfo()};
    std::vector<ReportWave> waves_;
    int wave_ = 0;
};
}

void showCombatReportWnd(const BattleReplay& replay, const std::optional<ResultInfo>& stored) {
    // Without a stored result, selectWave reads the combat system's battle, so there must be one.
    if (stored || g_CombatSystem->hasBattle()) openWnd<tzCombatReportWnd>(replay, stored);
}

std::optional<BattleReplay> readReplay(std::string_view json) {
    BattleReplay replay;
    // The length is tested before parsing, so an overlong text costs no work. A replay without a
    // single report counts as unreadable, too.
    if (json.empty() || json.size() > MostLetters || !readJson(replay, json) || replay.reports.empty()) return {};
    // Keeps the beginning of an overlong log and drops the rest.
    if (replay.reports.size() > LongestLog) replay.reports.resize(LongestLog);
    return replay;
}

ON_ACK(GS_Battle_SetReplay)
ON_ACK(GS_Battle_GetReplay, [](auto& ack, auto& req) {
    if (auto replay = readReplay(ack.Replay)) showCombatReportWnd(*replay, req.battle);
    else g_Bubble.bubbleInfo(11844);  // "There is no record to show."
})

WINDOW(tzCombatReportWnd, [] {
    // Has to come first: the next line reads tempData and, with no stored result, needs a battle
    // to exist.
    fightSampleBattle();
    showCombatReportWnd(*g_CombatReporter->tempData);
    findWnd<tzCombatReportWnd>()->selectPhase(1);  // nothing happens before the first round
})

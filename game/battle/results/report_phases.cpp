#include "game/battle/results/report_phases.h"

// Rounds without a line. No real log skips any, but another player's client may write one that does.
constexpr int MostSkipped = 100;

std::vector<ReportWave> splitReport(const std::vector<ReportCode>& codes) {
    std::vector<ReportWave> waves(1);
    bool begun = false;  // the first wave's code comes after the start, which is part of that wave
    for (auto& code : codes) {
        auto& phases = waves.back().phases;
        if (kindOf(code) == REPORT_TYPE_SECTION) {
            if (std::exchange(begun, true)) waves.emplace_back();
        } else if (kindOf(code) == REPORT_TYPE_READY) phases.emplace_back();
        else if (kindOf(code) == REPORT_TYPE_ROUND) {
            int counted = phases.empty() ? 0 : phases.back().round;  // the log counts anew for each team of either side
            phases.push_back({int(std::clamp<std::int64_t>(code[1].whole(), counted + 1, counted + MostSkipped))});
        } else if (!phases.empty()) phases.back().lines.push_back(code);
    }
    return waves;
}

// A turn lasts until the last end code before the next turn begins.
std::vector<int> turnsOf(const std::vector<ReportCode>& lines) {
    std::vector<int> turns(lines.size(), -1);
    int begin = -1, filled = 0;
    for (int i = 0; i < int(lines.size()); ++i) {
        if (kindOf(lines[i]) == REPORT_TYPE_HEROBEGIN) turns[i] = begin = filled = i;
        if (kindOf(lines[i]) != REPORT_TYPE_HEROEND || begin < 0) continue;
        for (; filled <= i; ++filled) turns[filled] = begin;
    }
    return turns;
}

// A battle's log, cut into the parts that the report shows: waves, each with its start and its rounds.
#pragma once
#include "protocol/combat.h"

inline int kindOf(const ReportCode& code) { return int(code[std::size_t(0)].whole()); }

struct ReportPhase {
    int round = 0;  // 0: before the first one
    std::vector<ReportCode> lines;
};

struct ReportWave {
    std::vector<ReportPhase> phases;
    bool hasReady() const { return std::ranges::count(phases, 0, &ReportPhase::round); }
};

std::vector<ReportWave> splitReport(const std::vector<ReportCode>& codes);  // at least one wave

// For each line, the index of the line that begins its turn; -1 between turns.
std::vector<int> turnsOf(const std::vector<ReportCode>& lines);

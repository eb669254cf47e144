// A battle's log, line by line, for the player's report and the battle's checksum.
//
//     battle.log.add(REPORT_TYPE_BUFFENTER, hero, buffId);
//     battle.log.add(REPORT_TYPE_FLAGSKILL, side, flagId);
#pragma once
#include "game/battle/rules/defines.h"

class BattleLog {
public:
    struct Line {
        int type;
        const qnHero* hero;  // null if the line names none
        std::array<std::int64_t, 2> values;
        int count;  // how many of the values are used
    };

    template <class... Values>
    void add(int type, const qnHero& hero, Values... values) {
        append({type, &hero, {std::int64_t(values)...}, sizeof...(Values)});
    }
    template <class... Values>
    void add(int type, int first, Values... values) {
        append({type, nullptr, {first, std::int64_t(values)...}, 1 + sizeof...(Values)});
    }

    bool closed = false;  // set by the outcome; nothing more is logged
    const std::vector<Line>& lines() const { return lines_; }
    std::vector<ReportCode> codes() const;

private:
    void append(const Line& line);
    std::vector<Line> lines_ = {{REPORT_TYPE_READY, nullptr, {0}, 1}};
    std::int64_t section_ = 0;  // the last wave logged, as each is logged only once
};

/*
 * Collects a battle's log lines until it is closed and turns them into report codes: the type, the
 * unit's id if there is one, then the values in use.
 */
#include "game/battle/rules/log.h"

#include "game/battle/rules/hero.h"

void BattleLog::append(const Line& line) {
    if (closed) return;
    // Section 0 is dropped too, as section_ starts there.
    if (line.type == REPORT_TYPE_SECTION && std::exchange(section_, line.values[0]) == line.values[0]) return;
    lines_.push_back(line);
}

// Numeric ids are reported as numbers.
static Json idOf(const qnHero& hero) {
    std::int64_t number = 0;
    // An id such as "007" stays text, because 7 wouldn't print the same.
    bool plain = readNumber(hero.getHeroId(), number) && std::to_string(number) == hero.getHeroId();
    return plain ? Json(number) : Json(hero.getHeroId());
}

std::vector<ReportCode> BattleLog::codes() const {
    std::vector<ReportCode> codes;
    for (auto& line : lines_) {
        ReportCode& code = codes.emplace_back(Json::list({line.type}));
        if (line.hero) code.push(idOf(*line.hero));
        for (int i = 0; i < line.count; ++i) code.push(line.values[i]);
    }
    return codes;
}

/*
 * Checks that the links in the tables of tasks, challenges and functions are known to isLink. A
 * row without a link passes, as it needn't lead anywhere.
 */
#include "game/common/tables/function_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/window/link.h"
#include "workshop/check/rule.h"

static constexpr auto leadsOn = [](auto& task, auto& row) {
    row.must(task.link.empty() || isLink(task.link), "has the unknown link " + task.link);
};
static Rule taskLinks(qnTaskTypeTable, leadsOn);
static Rule challengeLinks(qnSeasonChallengeTypeTable, leadsOn);
// Separate from leadsOn because the field is called linkUrl here.
static Rule functionLinks(qnFunctionUnlockTable, [](auto& function, auto& row) {
    row.must(function.linkUrl.empty() || isLink(function.linkUrl), "has the unknown link " + function.linkUrl);
});

/*
 * Fills the hero cells and the five scores around a team's field. Heroes are given by template id
 * and looked up among the player's own; one that isn't found gets a hidden cell and doesn't count
 * in the scores.
 */
#include "game/battle/line_up/team_parts.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/heroes/tips/tips.h"

constexpr int ScoreCount = 5;
constexpr int FirstScoreTip = 11651;  // "Attack: how hard they strike"

void showHeroCell(Panel cell, int templateId, const HeroCellShow& show) {
    auto hero = getHeroByTemplateId(templateId);
    cell.root().id = format("hero%d", templateId);
    // Set on every call, so a cell hidden for a missing hero shows again when it is filled with an
    // owned one.
    cell.root().visible = hero != nullptr;
    if (!hero) return;
    auto& base = hero->HeroBaseInfo;
    auto& icon = cell.item("icon");
    icon.refreshHero(base, true);
    icon.onTap = show.onTap;
    icon.onLongPress = [hero] { showOwnHeroTip(*hero, true); };
    cell.picture("arms", getHeroArmsIconPath(base.Arms.Type, base.Arms.Level));
    cell.show("mask", show.dimmed);
    cell.show("mark", show.mark);
    if (show.mark) cell.picture("mark", show.mark);
}

void explainScores(Panel window) {
    for (int i = 0; i < ScoreCount; ++i) {
        auto& score = window.part<Button>(format("score%d", i + 1));
        // The texts follow the order of the scores: score1 explains itself with 11651, score5 with
        // 11655.
        score.onTap = [&score, i] { showTextTip(getStringTable(FirstScoreTip + i), &score); };
    }
}

void showScores(Panel window, std::span<const int> heroes) {
    std::vector<Ref<HeroInfo>> team;
    // Skips ids without a hero, so a layout can be passed with its empty slots.
    for (int id : heroes)
        if (auto hero = getHeroByTemplateId(id)) team.push_back(hero);
    showScores(window, team);
}

void showScores(Panel window, const std::vector<Ref<HeroInfo>>& team) {
    auto scores = getTeamScores(team);
    for (int i = 0; i < ScoreCount; ++i) window.panel(format("score%d", i + 1)).text("value", decimal(scores[i], 1));
}

// Keyed by Index, which counts from 1; a slot without a hero has no entry.
std::map<int, int> templatesBySlot(const BattleTeam& team) {
    std::map<int, int> templates;
    for (auto& hero : team.HeroList) templates[hero.Index] = hero.TemplateId;
    return templates;
}

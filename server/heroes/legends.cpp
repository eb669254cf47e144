// Legends are woken, and grow by levels, grades and their big skill.
#include "engine/base/random.h"
#include "game/common/tables/formation_tables.h"
#include "protocol/entry_of.h"
#include "protocol/legend.h"
#include "protocol/skill.h"
#include "server/common/function.h"
#include "server/common/serve.h"
#include "server/common/things.h"

// Wakes and raises the player's legends, which live in FormationInfo.FormationList and are found
// there by id. Levels and grades take turns: levels rise until isAtGradeBreak holds, and then only
// a higher grade lets them go on. Every handler ends with tellLegends, which works out the whole
// FormationInfo again and copies it into the answer, so changes belong before that call.
static FormationEntry* findLegend(Player& player, int id) {
    auto& legends = player[g_GameData::FormationInfo].FormationList;
    return entryOf(legends, &FormationEntry::FormationId, id);
}

static FormationEntry& needGrowingLegend(Player& player, int id) {
    needFunction(player, EFuncType::Formation);
    FormationEntry& legend = need(findLegend(player, id), EErrorCode::NotOwned);
    // Stops grades as well as levels, since both handlers come through here.
    need(legend.Level < getTechLevelCap(), EErrorCode::MaxLevel);
    return legend;
}

static void tellLegends(Player& player, LegendsChanged& ack) {
    workOut(player[g_GameData::FormationInfo]);
    ack.FormationInfo = player.read(g_GameData::FormationInfo);
}

SERVE(GS_Formation_Activate) {
    needFunction(player, EFuncType::Formation);
    auto& row = need(qnFormationCsvTable.getRecord(req.FormationId));
    need(!findLegend(player, row.id), EErrorCode::OwnedAlready);
    // Waking costs what the table asks for grade 1.
    player.pay(need(qnFormationGradeCsvTable.getRecord(row.id, 1)).costList);
    player[g_GameData::FormationInfo].FormationList.push_back(
        {.FormationId = row.id, .SkillList = {{.SkillId = row.actSkill, .Type = ESkillType::Active}}});
    tellLegends(player, ack);
}

SERVE(GS_Formation_LevelUpgrade) {
    // Every limit is tested again for each level, as a step can bring the legend to a grade break
    // or to the player's own level.
    for (int step = 0; step < req.Count; ++step) {
        FormationEntry& legend = needGrowingLegend(player, req.FormationId);
        need(!isAtGradeBreak(legend.FormationId, legend.Grade, legend.Level), EErrorCode::LimitReached);
        need(legend.Level < player.level(), EErrorCode::LevelTooLow);
        // The price is in the row of the level to reach: going from 5 to 6 pays row 6.
        player.pay(EMoneyType::FormationExp, qnFormationUpgradeCsvTable[++legend.Level].exp);
    }
    tellLegends(player, ack);
}

SERVE(GS_Formation_GradeUpgrade) {
    FormationEntry& legend = needGrowingLegend(player, req.FormationId);
    need(isAtGradeBreak(legend.FormationId, legend.Grade, legend.Level), EErrorCode::LevelTooLow);
    player.pay(
        need(qnFormationGradeCsvTable.getRecord(legend.FormationId, ++legend.Grade), EErrorCode::MaxLevel).costList);
    tellLegends(player, ack);
}

// A failed try adds to the blessing. The try that fills it always succeeds.
SERVE(GS_Formation_ActSkillLevel) {
    constexpr int Sides = 10'000;
    needFunction(player, EFuncType::FormationSkill);
    FormationEntry& legend = need(findLegend(player, req.FormationId), EErrorCode::NotOwned);
    auto skill = std::ranges::find(legend.SkillList, ESkillType::Active, &FormationSkillEntry::Type);
    need(skill != legend.SkillList.end());
    auto& next = need(qnFormationActSkillUpgradeTable.getRecord(skill->Level + 1), EErrorCode::MaxLevel);
    need(legend.Level >= next.formationLvl, EErrorCode::LevelTooLow);
    if (!next.costList.empty()) player.pay({next.costList.front()});
    // Added before the roll, so a try that reaches FullBless doesn't depend on luck.
    skill->Bless += next.bless;
    // A rate of 0.25 gives a limit of 2500 among 10000 sides.
    if (skill->Bless >= FullBless || random(1, Sides) <= next.rate * Sides) {
        ++skill->Level;
        skill->Bless = 0;
    }
    tellLegends(player, ack);
}

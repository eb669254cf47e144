// The four trials, renewed each day. A win leads to the next level, and a sweep pays the awards of that level.
#include "protocol/trial.h"
#include "server/common/attempts.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/modes/campaign.h"

namespace {
// A level is found by `type` and `level` together. `rounds` limits the fight and is also the
// measure for spared rounds. `npcList` is used when `mirror` isn't above 0.
struct TrialLevelRow {
    int type = 0, level = 0, rounds = 0;
    double mirror = 0;  // if set, the enemy is the player's own team, times this
    std::vector<int> npcList;
    AwardList awardList;
    FIELDS(TrialLevelRow, type, level, rounds, mirror, npcList, awardList)
};
TABLE(TrialLevelRow, qnTrialLevelTable, "config/server/trialLevels", {.keys = 2})
}
TABLE(LineUpRow, qnTrialNpcTable, "config/server/trialNpcs")

static const TrialLevelRow& levelOf(const TrialEntry& trial) {
    return need(qnTrialLevelTable.getRecord(trial.TrialType, trial.Level), EErrorCode::MaxLevel);
}
static void setLevel(TrialEntry& trial, int level) {
    // Level has to be set first, because levelOf reads it to find the awards. The list is kept
    // with the trial, and takeAwards pays from it.
    trial.Level = level;
    trial.AwardList = levelOf(trial).awardList;
}

static std::vector<TrialEntry>& trialsOf(Player& player) {
    auto& trials = player[g_GameData::TrialInfo].TrialList;
    while (std::ssize(trials) < TrialKinds) {
        TrialEntry& trial = trials.emplace_back();
        // The size already includes the new entry, so the first trial gets type 1. openTrial
        // relies on this order when it takes type - 1 as the position.
        trial.TrialType = int(trials.size());
        setLevel(trial, 1);
    }
    return trials;
}

NEW_DAY(trials) {
    // Attempts and times are renewed, while the level reached stays.
    for (TrialEntry& trial : trialsOf(player)) {
        renew(trial, kTrialBaseTable->combat);
        trial.StartTm = today().start;
        trial.EndTm = today().end;
    }
}
RICH_ROLE(trials) {
    for (TrialEntry& trial : trialsOf(player)) setLevel(trial, 3 * trial.TrialType);
}

static TrialEntry& openTrial(Player& player, int type) {
    // Has to come before the lookup below, which doesn't check its position.
    need(type >= ETrialType::RoundKill && type <= TrialKinds);
    needFunction(player, trialFunction(type));
    return trialsOf(player)[type - 1];
}

static BattleTeam mirrorImage(const Player& player, double strength) {
    BattleTeam image = teamOf(player);
    image.RoleBaseInfo.RoleId = 0;
    image.RoleBaseInfo.FV = std::llround(double(image.RoleBaseInfo.FV) * strength);
    for (BattleHeroDetail& hero : image.HeroList) {
        // Gives the copies ids of their own. Otherwise a hero and its image would share one id
        // within the same battle.
        hero.HeroId = GivenId("mirror" + hero.HeroId);
        // Scales the attributes from HP to MagicDefend in the order of the enum: at a strength of
        // 0.8, 1000 becomes 800. Those outside that range stay as the player has them, so a new
        // enum value placed in between would be scaled too.
        for (AttrTriple& attr : hero.AttrList)
            if (attr.Attr >= EAttrType::HP && attr.Attr <= EAttrType::MagicDefend)
                attr.Value = std::round(attr.Value * strength);
    }
    return image;
}

static std::vector<BattleTeam> enemiesOf(const Player& player, const TrialLevelRow& level) {
    if (level.mirror > 0) return {mirrorImage(player, level.mirror)};
    return enemyWaves(qnTrialNpcTable, level.npcList);
}

static void takeAwards(Player& player, TrialEntry& trial, double share = 1) {
    spendAttempt(trial);
    // Works on a copy, because the share applies to this payment and the trial's own list must
    // stay whole for later sweeps.
    AwardList awards = trial.AwardList;
    for (auto& award : awards) award.Count = std::llround(double(award.Count) * share);
    takeLoot(player, {.function = EFuncType::Trial, .taskType = ETaskType::Trial, .drops = sureDrops(awards)});
    did(player, ETaskType::TrialTypeFightCount, 1, trial.TrialType);
}

SERVE(GS_Trial_Data) { ack.TrialInfo = player.read(g_GameData::TrialInfo); }

SERVE(GS_Trial_FightPreview) {
    // Shows the first wave, even if the level has more.
    ack = {req.TrialType, enemiesOf(player, levelOf(openTrial(player, req.TrialType))).front()};
}

SERVE(GS_Trial_FightStart) {
    const TrialEntry& trial = openTrial(player, req.TrialType);
    needAttempt(trial);
    // The cap is compared with the level that a win would lead to.
    need(!isBeyondCap(trialCaps, player.level(), trial.Level + 1), EErrorCode::LevelTooLow);
    const TrialLevelRow& level = levelOf(trial);
    ack.TrialType = trial.TrialType;
    ack.Level = trial.Level;
    ack.BattleInfo = openBattle(player, {.type = trialFunction(trial.TrialType),
                                         .subject = trial.TrialType,
                                         .enemy = enemiesOf(player, level),
                                         .maxRound = level.rounds});
}

SERVE_RESULT(GS_Trial_FightResult, EFuncType::TrialRoundKill, EFuncType::TrialRoundLive, EFuncType::TrialImageFight,
             EFuncType::TrialGoldFarming) {
    constexpr double GoldForSparedRound = 0.05;
    TrialEntry& trial = openTrial(player, int(battle.subject));
    if (battle.won()) {
        int rounds = levelOf(trial).rounds;
        // A win in round 12 of 20 spares 8 rounds and pays 1 + 0.05 * 8 = 1.4 times the awards.
        // The clamp keeps the reported round within the limit, so the bonus can't exceed that of a
        // win in round 1. The other trials spare nothing and pay the plain awards.
        int spared =
            trial.TrialType == ETrialType::GoldFarming ? rounds - std::clamp(req.BattleResult.Round, 1, rounds) : 0;
        // Pays before the level rises, since setLevel replaces the list with that of the next
        // level.
        takeAwards(player, trial, 1 + GoldForSparedRound * spared);
        setLevel(trial, trial.Level + 1);
    }
    ack.TrialInfo = player.read(g_GameData::TrialInfo);
}

SERVE(GS_Trial_SaoDang) {
    TrialEntry& trial = openTrial(player, req.TrialType);
    // At level 1 nothing has been won yet. Otherwise the sweep pays the list of the level the
    // trial stands at and leaves that level unchanged.
    need(trial.Level > 1, EErrorCode::NotCleared);
    takeAwards(player, trial);
    ack.TrialInfo = player.read(g_GameData::TrialInfo);
}

SERVE(GS_Trial_BuyCombat) {
    buyAttempts(player, openTrial(player, req.TrialType), req.Count, kTrialBaseTable->combat.buyCost,
                vipOf(player).trialBuy);
    ack.TrialInfo = player.read(g_GameData::TrialInfo);
}

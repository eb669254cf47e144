// Fixed notices: the rules of a feature, what is new, a survey, a request to rate the game.
//
//     onTap("rule", [] { showRuleWnd(RuleType_Arena); });
#pragma once
#include "game/common/text/language.h"

// Each is the id of the text with the rules.
inline constexpr int RuleType_Pata = 12001, RuleType_Bgz = 12002, RuleType_EquipSmelt = 12004,
                     RuleType_EquipInherit = 12005, RuleType_HeroDecompose = 12006, RuleType_GemsDecompose = 12007,
                     RuleType_HeroReset = 12008, RuleType_LegionRoll = 12009, RuleType_LegionBoss = 12010,
                     RuleType_WorldBoss = 12011, RuleType_Arena = 12012, RuleType_HeroExchange = 12013,
                     RuleType_Recharge = 12015, RuleType_GemsCast = 12018, RuleType_AccountCancle = 12021,
                     RuleType_PrayLantern = 12023, RuleType_HeadFrame = 12209, RuleType_HeroAwake = 11769,
                     RuleType_OperateScratch = 11787, RuleType_Mowen = 11854, RuleType_Grade = 11859,
                     RuleType_Train = 11876, RuleType_Mirage = 11937, RuleType_MultEdit = 11943,
                     RuleType_TimeCatcher = 11957, RuleType_Deposit = 11975, RuleType_Like = 11976,
                     RuleType_Change = 11983, RuleType_Monopoly = 13012, RuleType_Tech = 13033, RuleType_Rebate = 13050,
                     RuleType_OpsRank = 13144, RuleType_HomelandWild = 13163;
void showRuleWnd(int rule, std::function<void()> closed = {});
void showRuleStringWnd(std::string_view text, std::function<void()> closed = {});

void showPreviewWnd();        // what comes next
void showInvestigationWnd();  // a survey
void showAppUpdateWnd();      // the app store has a newer client

// Asks for a rating in the app store, at most three times per device.
bool mayAskForComment();
void showAppCommentWnd();

// The windows of the mirage.
#pragma once
#include "game/modes/mirage/mirage_handler.h"

void showMirageWnd();
void hideMirageWnd();
void showMirageRuleWnd();

void showMirageFormationWnd();
void showMirageHeroWnd();
void showMirageEmbattleWnd(int nodeIndex);
void showMirageBalanceWnd();

// The first overload asks before a spring or altar is entered and takes the walk to start on
// agreement. The second shows a restored hero by template id, if the team has that hero.
void showMirageAltarWnd(const MirageNode& springOrAltar, std::function<void()> walk);
void showMirageAltarWnd(int restoredHero);
void showMirageBarrackWnd(const GS_Mirage_EventBarrack_Ack& offer);
using WalkToBuff = std::function<void(int buffIndex, int heroTid)>;
void showMirageBuffWnd(int nodeIndex, WalkToBuff walk);

void enterSampleMirage();  // for the windows' samples

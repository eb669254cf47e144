// The first visit to the arena: what a rank is worth, and a first challenge.
#include "game/entry/tutorial/stages.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/arena/arena_windows.h"

static Script tzGuideArena(bool) {
    constexpr float AboveOpponents = 900;
    co_await tip(20032, AboveOpponents);
    co_await press("tzArenaWnd.btnRankAward");
    co_await tip(20033);
    co_await press("tzArenaRankAwardWnd.close");
    co_await tip(20034);
    co_await finger("tzArenaWnd.rival1.btnFightSweep");
    challengeFirstArenaRival();
    if (g_Self::kFormation->isEmpty() || !g_Self::kArenaHandler->hasArenaCanFight()) co_return;  // no request was sent
    co_await answer<GS_Arena_FightPreview_Req>(Event_GS_Arena_FightPreview_Ack);
    co_await press("tzEmbattleWnd.btnFight");
}

static bool hasFought() { return g_GameData::ArenaInfo->FightCount > 0; }

static const bool known = registerGuide(GUIDE_STEP_ARENA, {tzGuideArena, EFuncType::Arena, hasFought});

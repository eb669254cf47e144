// How far the rich test account has come in its adventures.
#include "protocol/challenge.h"
#include "server/common/players.h"

RICH_ROLE(challenge) { player[g_GameData::MirageBaseInfo].Layer = 2; }

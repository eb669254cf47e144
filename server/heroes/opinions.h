// The comments on heroes, for the chat.
#pragma once
#include "protocol/hero_intro.h"
#include "server/common/player.h"

IntroComment readComment(Player& reader, std::int64_t commentId);  // with his own vote; refuses one that isn't there
IntroComment inventComment(Player& author, int templateId);        // an invented player has his say

// The comments on heroes, for the chat.
#pragma once
#include "protocol/hero_intro.h"
#include "server/common/player.h"

IntroComment readComment(Player& reader, std::int64_t commentId);  // with the reader's vote; refuses unknown ids
IntroComment inventComment(Player& author, int templateId);        // makes an invented player write one

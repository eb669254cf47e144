// Chat lines that show something.
#pragma once
#include "protocol/chat_share.h"
#include "server/common/player.h"

ChatInfo drawLine(const Player& sender, const AwardList& cards, bool ofSeason);
ChatInfo lineUpLine(const Player& sender);
ChatInfo heroLine(const Player& sender, const HeroBaseInfo& hero);
ChatInfo pieceLine(const Player& sender, const EquipInfo& piece);
ChatInfo commentLine(const Player& sender, const IntroComment& comment);
// isSaved also decides where the UUID is looked up later: findShare for saved battles, findResult
// for the others.
ChatInfo battleLine(const Player& sender, const ResultInfo& battle, bool isSaved);
// Refuses with NotInLegion if the sender has no guild.
ChatInfo recruitingLine(Player& sender);  // for the sender's guild

// The cells of the chat's lists: a template of chat.xml for each kind of line, and what a tap on a share opens.
#pragma once
#include "game/common/window/panel.h"
#include "game/social/chat/chat_help.h"
#include "protocol/hero_intro.h"

std::string getLineTemplate(const ChatInfo& line);
// `before`: the previous line, if there is one. After a long silence, a line shows its age.
void showChatLine(Panel cell, const ChatInfo& line, const ChatInfo* before);
std::string getAgeText(std::int64_t time);

void showChatBarInfoWnd(const AwardList& cards, bool isSeasonDraw);
void showChatHeroCommentInfoWnd(const IntroComment& comment);

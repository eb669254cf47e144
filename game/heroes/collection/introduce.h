// The encyclopedia and its windows. showHeroIntroduceWnd(id) of openers.h opens its first page.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero_intro.h"

enum class EIntroduceTab { Info, Skill, Squad, Comment };
void showHeroIntroduceTab(int templateId, EIntroduceTab tab);
void showHeroIntroduceScoreWnd(int templateId);  // lets the player rate the hero
void showHeroDescWnd(int templateId);            // the hero's story
void showHandbookWnd();                          // all heroes

// Its pages. The last two return their number of rows.
void showIntroduceHero(Panel page, int templateId);
void showIntroduceOwner(Panel page, int templateId);  // actions reserved for owners of the hero are grey for others
void showIntroduceScore(Panel page, int templateId);
std::size_t showIntroduceSquads(Panel page, int templateId);
std::size_t showIntroduceComments(Panel page, int templateId);

void showCommentWords(Panel place, const IntroComment& comment);  // and the comment's votes
inline constexpr std::size_t IntroduceRows = 10;                  // recommendations fill a page up to this number

// Whether the player's last rating or comment is too recent for another one. If so, tells the player how long to wait.
bool isTooSoonAndTip(std::int64_t lastTime);

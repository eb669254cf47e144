// The encyclopedia and the windows that belong to it. showHeroIntroduceWnd(id) of openers.h opens its first page.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero_intro.h"

enum class EIntroduceTab { Info, Skill, Squad, Comment };
void showHeroIntroduceTab(int templateId, EIntroduceTab tab);
void showHeroIntroduceScoreWnd(int templateId);  // the player rates him
void showHeroDescWnd(int templateId);            // his story

// Its pages. The last two tell how many rows they have.
void showIntroduceHero(Panel page, int templateId);
void showIntroduceOwner(Panel page, int templateId);  // what only his owner may do is grey for others
void showIntroduceScore(Panel page, int templateId);
std::size_t showIntroduceSquads(Panel page, int templateId);
std::size_t showIntroduceComments(Panel page, int templateId);

void showCommentWords(Panel place, const IntroComment& comment);  // and its votes
inline constexpr std::size_t IntroduceRows = 10;                  // recommendations fill a page up to so many

// Whether a rating or a comment of that time is too fresh for another. If so, the player is told how long to wait.
bool isTooSoonAndTip(std::int64_t lastTime);

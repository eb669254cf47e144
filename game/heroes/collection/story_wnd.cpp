// A hero's story: six chapters, unlocked one after the other by the hero's stars
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/hero_avatar.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"

namespace {
// Tapping a waiting chapter notes it in asked_ and asks the server. The chapter stays closed until
// the update event redraws the list with asked_ open.
class tzHeroDescWnd : public qnBaseWnd {
public:
    tzHeroDescWnd()
        : qnBaseWnd("heroes/hero_desc", {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true}) {
        onEvent(Event_Update_IntroHeroDescribe, [this] { viewTableCells(asked_); });
    }
    void refresh(int templateId) {
        heroId_ = templateId;
        part<qnHeroAvatar>("hero").refresh(templateId);
        text("name", qnHeroTable[templateId].name);
        text("about", qnHeroTable[templateId].desc);
        // Forgets what was asked for an earlier hero, so that its chapter doesn't open here.
        // heroId_ must be set by now, because the cells read it.
        viewTableCells(asked_ = None);
    }

private:
    static constexpr int None = 0;

    // Rebuilds all the cells with at most one open. None is 0 and chapters start at 1, so None
    // closes them all.
    void viewTableCells(int open) {
        list("chapters").fill(std::array{1, 2, 3, 4, 5, 6}, [this, open](Panel cell, int chapter) {
            showChapter(cell, chapter, chapter == open);
        });
    }

    void showChapter(Panel cell, int chapter, bool open) {
        // Chapter 1 needs FirstStoryStar stars and each later one a star more, so chapter 4 needs
        // FirstStoryStar + 3.
        int star = FirstStoryStar + chapter - 1;
        auto hero = getHeroByTemplateId(heroId_);
        std::string opens = getStringTable(10321, star);  // "Opens when the hero has %d stars."
        cell.root().id = format("chapter%d", chapter);
        cell.say("chapter", 13133, chapter);  // "Chapter %d"
        cell.text("opens", opens);
        // Asked before the hero's stars, so an unlocked chapter can be read whatever they are. A
        // hero the player lacks has no stars to compare, and the remaining chapters stay locked.
        if (g_Self::kIntroHandler->isHeroDescribeGetted(heroId_, star)) {
            cell.state("", open ? "open" : "closed");
            cell.text("words", GetTempStringTranslate(qnHeroTable[heroId_].intro().story(chapter)(), false));
            // Tapping the open chapter closes it; tapping another one moves the opening there.
            // Neither changes asked_.
            cell.onTap("header", [=, this] { viewTableCells(open ? None : chapter); });
        } else if (hero && hero->HeroBaseInfo.Star >= star) {
            cell.state("", "waits");
            cell.onTap("header", [=, this] {
                asked_ = chapter;
                send(GS_Intro_HeroDescribeUnlock_Req{heroId_});
            });
        } else {
            cell.state("", "locked");
            cell.onTap("header", [opens] { g_Bubble.bubbleInfo(opens); });
        }
    }

    int heroId_ = 0;
    int asked_ = None;  // opens automatically once unlocked
};
}

void showHeroDescWnd(int templateId) { openWnd<tzHeroDescWnd>(templateId); }
WINDOW(tzHeroDescWnd, [] { showHeroDescWnd(1001); })

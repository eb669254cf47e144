// Popups that present something new: a boss, a legend, a chapter, or the end of an expedition
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/city/tips/openers.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/audio_define.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "game/offers/vip/novice_offer.h"

namespace {

// Introduces a boss in the middle of a battle at normal speed. refresh() fills the window and
// starts a timed run that ends by closing it, while onShow() and onHide() save and restore the
// battle's speed.
class tzShowNewBossWnd : public qnBaseWnd {
public:
    tzShowNewBossWnd() : qnBaseWnd("city/show_newboss", {.full = true, .outside = "", .holdsNews = true}) {}

    void onShow() override {
        // Saved only if nothing is saved yet. A second onShow() without an onHide() between them
        // would otherwise read the 1 set below and lose the battle's own speed.
        if (!lastTimeScale) lastTimeScale = g_GameStateMachine->getTimeScale();
        g_GameStateMachine->setTimeScale(1);
        hideModelWnd();
    }
    void onHide() override {
        run();
        // Taking the value out leaves it empty, so the next showing saves afresh and a repeated
        // onHide() changes nothing. A battle at speed 2 goes to 1 and back to 2.
        if (lastTimeScale) g_GameStateMachine->setTimeScale(*std::exchange(lastTimeScale, std::nullopt));
    }

    void refresh(int templateId, Next next) {
        // Registered before the look-up, so that `next` also follows when the id is unknown and
        // the window closes at once.
        onceHidden(std::move(next));
        auto boss = qnHeroTable.getRecord(templateId);
        if (!boss) return hide();
        part<qnCombatScene>("scene").load(tzHeroCountryTable[boss->country].sceneid);
        part<qnHeroAvatar>("boss").refresh(boss->avatarId);
        part<qnHeroAvatar>("boss").playWinAnimation();
        playFigure(*this, "jump", "animation");
        g_Audio->playSound("audio/sound/tz_rise_normal.mp3");
        text("name", boss->name);
        showSkill(qnHeroSkillTable.getRecord(boss->skillId[1]));
        auto& talk = part<tzTipTalk>("talk");
        talk.resetBubbleState();
        run("words").play("", "appear");
        show("close", false);  // earlier taps were meant for the battle
        // After one second the close button appears and the boss starts to talk; four seconds
        // later the window closes by itself, five seconds after the start.
        run()
            .wait(1)
            .then([this, &talk, boss] {
                show("close");
                talk.refreshTouchTalk(boss->id, ETalkType::Introduce);
            })
            .wait(4)
            .then([this] { hide(); });
    }

private:
    // Without a skill the bottom part is hidden and its contents stay untouched.
    void showSkill(const HeroSkillRow* skill) {
        show("bottom", skill);
        if (!skill) return;
        item("skill").refreshSkill(skill->id);
        text("skillName", skill->name);
        text("skillText", skill->description());
    }

    std::optional<float> lastTimeScale;  // the battle's speed, saved while the window shows
};

// Presents a legend. Its parts appear one after another, the "next" button last, and that button
// starts the way out.
class tzShowNewTechWnd : public qnBaseWnd {
public:
    tzShowNewTechWnd() : qnBaseWnd("city/show_newtech", {.outside = "", .holdsNews = true}) {
        onTap("next", [this] { onFinish(); });
    }

    void refresh(const FormationRow& legend) {
        playFigure(*this, "effect", "enter", "loop");
        picture("icon", legend.icon);
        text("name", legend.name);
        // Everything is hidden first, because the run only ever shows parts: the title after 0.4
        // seconds, the icon after 0.45, the name after 0.5 and the button after 1.
        showAll(false);
        run()
            .wait(0.4f)
            .act("title", ::show())
            .wait(0.05f)
            .act("icon", ::show())
            .wait(0.05f)
            .act("name", ::show())
            .wait(0.5f)
            .act("next", ::show());
    }

private:
    void showAll(bool shown) {
        for (auto id : {"title", "icon", "name", "next"}) show(id, shown);
    }
    // The button disappears at once, so it can't be tapped again while the exit animation plays.
    // The window closes two thirds of a second later.
    void onFinish() {
        showAll(false);
        playFigure(*this, "effect", "exit");
        run().wait(2 / 3.f).then([this] { hide(); });
    }
};

class tzShowNewForceChapterWnd : public qnBaseWnd {
public:
    tzShowNewForceChapterWnd() : qnBaseWnd("city/show_newchapter", {.outside = "", .holdsNews = true}) {}

    void refresh(int chapter, Next next) {
        constexpr int ChapterOfTheOffer = 14;
        onceHidden(std::move(next));
        picture("landmark", getChapterLandmark(chapter));
        playFigure(*this, "effect", "animation");
        g_Audio->playSound(AudioDefine::UI_NEWHERO);
        // The offer is registered just before closing, once the animation has run through, and for
        // chapter 14 alone. Registering it in refresh() would bring it up after the back button
        // too.
        run().play("", "pass").then([this, chapter] {
            if (chapter == ChapterOfTheOffer) onceHidden(offerNoviceRecharge);
            hide();
        });
    }
    void onBackspace() override {  // without the offer
        run();
        hide();
    }
};

class tzShowBgzPassWnd : public qnBaseWnd {
public:
    tzShowBgzPassWnd() : qnBaseWnd("city/show_bgzpass", {.outside = "", .holdsNews = true}) {}
    void refresh() {
        playFigure(*this, "effect", "animation");
        g_Audio->playSound(AudioDefine::UI_NEWHERO);
        // Tied to the closing of the window, not to the end of the animation, so that leaving
        // early sends the event as well.
        onceHidden([] { Event_BalanceOver_Win.send(); });
        run().play("", "pass").then([this] { hide(); });
    }
};

}

void showNewBossWnd(int templateId, Next next) { openWnd<tzShowNewBossWnd>(templateId, next); }
// Reading the id also resets it to 0, so a legend is presented once and a second call doesn't
// repeat it. The id is used up even if the table has no such legend.
void showNewTechWnd() {
    if (auto legend = qnFormationCsvTable.getRecord(std::exchange(g_Self::kFormation->lastFormationId, 0)))
        openWnd<tzShowNewTechWnd>(*legend);
}
void showNewForceChapterWnd(int chapter, Next next) {
    if (chapter > 1) openWnd<tzShowNewForceChapterWnd>(chapter, next);
}
void showBgzPassWnd() { openWnd<tzShowBgzPassWnd>(); }

WINDOW(tzShowNewBossWnd, [] { showNewBossWnd(1001, {}); })
WINDOW(tzShowNewTechWnd, [] {
    // Opened directly with the table's first legend, since showNewTechWnd() depends on one having
    // been noted in lastFormationId.
    openWnd<tzShowNewTechWnd>(qnFormationCsvTable.records().front());
    Windows::top()->skip();
})
WINDOW(tzShowNewForceChapterWnd, [] { showNewForceChapterWnd(2, {}); })
WINDOW(tzShowBgzPassWnd, [] { showBgzPassWnd(); })

// Presents a boss whom the player meets for the first time
#include "game/battle/screen/combat_wnd.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/tips/tip_parts.h"

namespace {
// Introduces the boss at normal speed and then closes by itself: refresh() fills the window and
// starts the timed steps, while onShow() and onHide() swap the battle's speed out and back in.
class tzShowNewBossWnd : public qnBaseWnd {
public:
    tzShowNewBossWnd() : qnBaseWnd("battle/show_newboss", {.full = true, .outside = "", .holdsNews = true}) {}

    void onShow() override {
        // Saved only when empty, so that showing the window twice without hiding it does not store
        // 1 as the battle's speed.
        if (!lastTimeScale) lastTimeScale = g_GameStateMachine->getTimeScale();
        g_GameStateMachine->setTimeScale(1);
        hideModelWnd();
    }
    void onHide() override {
        run();
        // The exchange empties the saved value, so the next showing saves afresh and a hide
        // without a show changes nothing.
        if (lastTimeScale) g_GameStateMachine->setTimeScale(*std::exchange(lastTimeScale, std::nullopt));
    }

    void refresh(int templateId, Next next) {
        // Registered before the table is searched, so that an unknown templateId, which hides the
        // window at once, still leads on to `next`.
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
        // The button and the talk appear after 1 second, and the window hides after 5 in all.
        // `talk` refers to a part of the window and not to a local object, so the later step may
        // use it.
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
    void showSkill(const HeroSkillRow* skill) {
        // Without a skill the whole bottom part is hidden, and its old contents do not matter.
        show("bottom", skill);
        if (!skill) return;
        item("skill").refreshSkill(skill->id);
        text("skillName", skill->name);
        text("skillText", skill->description());
    }

    std::optional<float> lastTimeScale;  // the battle's speed, saved while the window shows
};
}

void showNewBossWnd(int templateId, Next next) { openWnd<tzShowNewBossWnd>(templateId, next); }
WINDOW(tzShowNewBossWnd, [] { showNewBossWnd(1001, {}); })

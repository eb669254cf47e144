// The celebrations of a new level: of the role, of VIP, and of the homeland
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/news.h"
#include "game/heroes/tips/growth_popup.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"

namespace {

// refresh() fills the window and starts the entry animation, a delay then brings up "next", and a
// tap on it runs onFinish(), which hides the window after the exit animation.
class tzShowLevelUpWnd : public qnBaseWnd {
public:
    tzShowLevelUpWnd() : qnBaseWnd("heroes/show_celebrate", {.outside = "", .holdsNews = true}) {
        onTap("next", [this] { onFinish(); });
    }

    void refresh() {
        // Clears the request as soon as it is served, so that checkShowLevelUpWnd() doesn't open
        // the window again for the same level-up. The level is read now, not when the event came,
        // so after several quick level-ups the latest one is shown.
        g_Self::setNeedShowLevelUp(false);
        showDetails(g_Self::getLevel());
        playFigure(*this, "effect", "enter", "loop");
        // Alone, as most levels come during the fanfare of a victory
        g_Audio->playSoundOutInMusic(AudioDefine::UI_NEWHERO, 2.5f);
        show("content");
        // The button is held back for 34/60 s, about 0.57 s, while the entry animation plays.
        show("next", false);
        run().wait(34 / 60.f).then([this] { show("next"); });
    }

private:
    void showDetails(int level) {
        text("level", level);
        text("stamina", "+%d", qnPlayerUpgradeTable[level].tili);
        // Either record may be null, and each half is hidden on its own. With a function unlocked
        // at level 10, level 10 shows the text "Unlocked", and level 12 shows "Lv.10".
        auto [last, next] = getLastAndNextRecord(level);
        showFunction("last", last);
        showFunction("coming", next);
        if (last)
            text("since", last->unlockVal == level ? getLayoutTable("Unlocked") : format("Lv.%d", last->unlockVal));
        if (next) say("opensAt", 10460, next->unlockVal);  // "Opens at Lv.%d"
    }

    // The names of the parts are built from `block`: "last" also addresses "lastIcon" and
    // "lastName", so the layout must keep to this pattern.
    void showFunction(const std::string& block, const FunctionRow* function) {
        show(block, function);
        if (!function) return;
        picture(block + "Icon", function->icon);
        text(block + "Name", function->name);
    }

    void onFinish() {
        playFigure(*this, "effect", "exit");
        // Hidden before the wait, so "next" can't be tapped again during the 28/60 s of the exit.
        for (auto id : {"content", "next"}) show(id, false);
        run().wait(28 / 60.f).then([this] { hide(); });
    }
};

class tzShowVipLevelUpWnd : public GrowthPopup {
public:
    tzShowVipLevelUpWnd() : GrowthPopup("heroes/show_viplevelup") {}
    void refresh() {
        int level = g_Self::getVipLevel();
        auto& pack = qnVipLevelPackTable[level];
        text("level", "VIP%d", level);
        slots("awards").fill(pack.awardList);
        show("price", pack.salePrice > 0);
        cost("diamonds", EMoneyType::Diamond, pack.salePrice);
        reveal({Taps::Blocked});
    }

private:
    void onConfirm() override {
        // The level is read again at the tap, so it may be higher than the one the popup was
        // filled with.
        showVipLevelWnd(g_Self::getVipLevel(), nullptr);
        hide();
    }
};

class tzShowHomeLevelUpWnd : public qnBaseWnd {
public:
    tzShowHomeLevelUpWnd() : qnBaseWnd("heroes/show_homelevelup", {.outside = "", .holdsNews = true}) {}
    void refresh(int level) {
        text("title", "%s .Lv%d", getConfigTable("language.homeBuild.name.1"), level);  // the main tower
        playFigure(*this, "effect", "animation");
        g_Audio->playSound(AudioDefine::UI_NEWHERO);
        // There is no button to confirm: the end of the "unfold" animation closes the window.
        run().play("", "unfold").then([this] { hide(); });
    }
};

}

void checkShowLevelUpWnd() {
    // If a tutorial blocks the window, the request stays set, so a later call can still show it.
    if (g_Self::isNeedShowLevelUp() && !Windows::isGuiding()) openWnd<tzShowLevelUpWnd>();
}

void checkShowHomeLevelUpWnd(int level) {
    // The level is captured by value, so the window shows the level reported by this call whenever
    // the callback runs.
    news([level] { openWnd<tzShowHomeLevelUpWnd>(level); });
}

namespace {
struct LevelWatch : Handler {
    LevelWatch() {
        // Hands over the check itself rather than opening the window, so the request and the
        // tutorial are examined when the news is run, not when the event arrives.
        listeners_.on(Event_Role_LevelUp, [] { news(checkShowLevelUpWnd); });
        listeners_.on(Event_Role_VipLevelUp, [] { news([] { openWnd<tzShowVipLevelUpWnd>(); }); });
    }
    Listeners listeners_;
};
}
static HandlerSlot<LevelWatch> levelWatch;

WINDOW(tzShowLevelUpWnd, [] { openWnd<tzShowLevelUpWnd>(); })
WINDOW(tzShowVipLevelUpWnd, [] {
    openWnd<tzShowVipLevelUpWnd>();
    finishTopPopup();
})
WINDOW(tzShowHomeLevelUpWnd, [] { openWnd<tzShowHomeLevelUpWnd>(4); })

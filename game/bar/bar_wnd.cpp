/*
 * Shows the drawing window with its normal and special pools. Opening it requests fresh bar data,
 * and both a tab's selection and the three bar events lead to showPool, which rebuilds the whole
 * page from g_GameData::BarInfo. Taps only send a request or hand over to kBarHandler. The window
 * changes no pool data itself, so its page moves on when an event arrives.
 */
#include "game/bar/bar_wnd.h"

#include "game/bar/bar_handler.h"
#include "game/foundation/holdings.h"
#include "game/foundation/message.h"
#include "game/foundation/time_handler.h"
#include "game/tables/draw_tables.h"
#include "game/tables/scene_tables.h"
#include "game/text/formats.h"
#include "game/window/base_wnd.h"
#include "game/window/bubble.h"
#include "game/window/hero_avatar.h"
#include "game/window/item.h"

class tzBarWnd : public qnBaseWnd {
public:
    tzBarWnd() : qnBaseWnd("bar", {.full = true, .outside = ""}) {
        // The second function decides whether a tab may open: the normal one always may, the
        // special one only while it has time left, and a refusal shows a bubble.
        tabs({"normal", "special"}, [this](int) { showPool(); }, [](int tab) {
            bool open = tab == EBarTab::Normal || g_Self::kBarHandler->getSpecialLeftTime() > 0;
            if (!open) g_Bubble.bubbleInfo(10517);
            return open;
        });
        badge("normal", [] { return g_Self::kBarHandler->hasNormalGift(); });
        badge("special", [] { return g_Self::kBarHandler->hasSpecialGift(); });
        badge("ten", [this] { return hasEnoughMoney(getBarTicket(type()), ManyDraws); });
        onTap("one", [this] { g_Self::kBarHandler->draw(type(), 1); });
        onTap("ten", [this] { g_Self::kBarHandler->draw(type(), ManyDraws); });
        onTap("claim", [this] { send(GS_Bar_TargetAward_Req{.BarType = type()}); });
        onEvent(Event_Update_Bar, [this] { showPool(); });
        onEvent(Event_BarDraw_Ack, [this] { showPool(); });
        onEvent(Event_BarTarget_Ack, [this] { showPool(); });
    }
    void onShow() override { send(GS_Bar_Data_Req{}); }
    void refresh(int tab) { selectTab(tab); }

private:
    // Each tab but Limit counts as Normal, so badges, draws and claims all follow the selected tab
    // through this one choice.
    int type() const { return selectedTab() == EBarTab::Limit ? EBarType::Special : EBarType::Normal; }

    void showPool() {
        bool normal = type() == EBarType::Normal, beginner = normal && g_Self::kBarHandler->isXinShouBar();
        // Either pool can be absent; an empty BarPoolInfo then lets the rest of the page be drawn
        // without further checks.
        const BarPoolInfo pool = (normal ? g_GameData::BarInfo->Normal : g_GameData::BarInfo->Special).value_or(BarPoolInfo{});
        const BarSpecialHeroRow& banner = qnBarSpecialHeroTable[pool.SpecialId];
        const SceneRow& scene = tzSceneTable[!normal ? banner.sceneId : beginner ? 130 : 129];
        picture("scene", scene.path + "/" + scene.bg);
        text("title", normal ? getStringTable(beginner ? 11671 : 11670) : std::string(banner.name));
        slots("heroes").fill(normal ? kBarBaseTable->normal.showHeroId : banner.getHeroIdList(), [](Panel place, int hero) {
            place.part<qnHeroAvatar>("hero").refresh(hero);
            place.text("name", qnHeroTable[hero].name());
        });
        // Beginners see a shorter promise: if RareHit were 50 and BeginnerDraws 10, the text would
        // say 40 calls.
        text("rare", format(getLayoutTable("An SSR hero comes within %d calls"), pool.RareHit - (beginner ? BeginnerDraws : 0)));
        money({getBarTicket(type()), EMoneyType::Diamond});

        bool free = normal && pool.DailyFree == ECommonState::YES;
        cost("one", getBarTicket(type()), free ? 0 : 1);
        cost("ten", getBarTicket(type()), ManyDraws);
        // The callback runs again long after this call has returned, so it must hold normal and
        // free by value.
        everySecond("time", [this, normal, free] {
            text("time", normal ? free ? "" : getStringTable(10068, g_Self::kTimeHandler->getRefreshLeftTime())
                                : getPassTime1(g_Self::kBarHandler->getSpecialLeftTime()));
        });

        BarTarget target = pool.TargetAward.value_or(BarTarget{});
        bar("progress", target.Count, target.Target);
        text("count", format("%d/%d", target.Count, target.Target));
        show("light", target.reached());
        show("claim", target.reached());
        // Adding the bool to begin() moves it by one or by nothing, so a list of three awards
        // shows its first and an empty list shows none without being read.
        slots("award").fill(AwardList(target.AwardList.begin(), target.AwardList.begin() + !target.AwardList.empty()));
    }
};
void showBarWnd(int tab) { openWnd<tzBarWnd>(tab); }
WINDOW(tzBarWnd, [] { showBarWnd(); })

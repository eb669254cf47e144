/*
 * Shows the normal and the featured pool in one window and sends the player's draws and claims.
 * The selected tab decides type(), and with it the pool, the ticket and the prices. Pool data is
 * requested when the window is shown; that answer and those to draws and claims arrive as events,
 * and each redraws everything through showPool.
 */
#include "game/heroes/draw/bar_wnd.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/draw_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/heroes/draw/bar_handler.h"
#include "protocol/bar.h"

namespace {
class tzBarWnd : public qnBaseWnd {
public:
    tzBarWnd() : qnBaseWnd("heroes/bar", {.full = true, .outside = "", .newTag = ENewTagType::Bar}) {
        tabs(
            {"normal", "special"}, [this](int) { showPool(); },
            [](int tab) {
                // The featured tab opens only while its banner has time left; otherwise the player
                // gets a message and the tab is refused.
                bool open = tab == EBarTab::Normal || g_Self::kBarHandler->getSpecialLeftTime() > 0;
                if (!open) g_Bubble.bubbleInfo(10517);
                return open;
            });
        badge("normal", [] { return g_Self::kBarHandler->hasNormalGift(); });
        badge("special", [] { return g_Self::kBarHandler->hasSpecialGift(); });
        // Follows the selected tab, since each pool has its own ticket.
        badge("ten", [this] { return hasEnoughMoney(getBarTicket(type()), ManyDraws); });
        // The result of draw is ignored: a refused draw changes nothing here, and a successful one
        // comes back as Event_BarDraw_Ack.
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
    int type() const { return selectedTab() == EBarTab::Limit ? EBarType::Special : EBarType::Normal; }

    void showPool() {
        bool normal = type() == EBarType::Normal, beginner = normal && g_Self::kBarHandler->isXinShouBar();
        // A missing pool becomes an empty one, so the window can be drawn before any data has
        // arrived.
        const BarPoolInfo pool =
            (normal ? g_GameData::BarInfo->Normal : g_GameData::BarInfo->Special).value_or(BarPoolInfo{});
        const BarSpecialHeroRow& banner = qnBarSpecialHeroTable[pool.SpecialId];
        // The featured pool brings its own stage from its banner row; the normal pool has one for
        // beginners and one for everybody else.
        part<qnCombatScene>("scene").load(!normal ? banner.sceneId : beginner ? 130 : 129);
        text("title", normal ? getStringTable(beginner ? 11671 : 11670) : std::string(banner.name));
        slots("heroes").fill(normal ? kBarBaseTable->normal.showHeroId : banner.getHeroIdList(),
                             [](Panel place, int hero) {
                                 place.part<qnHeroAvatar>("hero").refresh(hero);
                                 place.text("name", qnHeroTable[hero].name());
                             });
        text("rare", g_Self::kBarHandler->getRareText(type()));
        money({getBarTicket(type()), EMoneyType::Diamond});

        bool free = normal && pool.DailyFree == ECommonState::YES;
        // A free draw costs 0 tickets, but the price of many draws stays whole, just as in
        // qnBarHandler::draw.
        cost("one", getBarTicket(type()), free ? 0 : 1);
        cost("ten", getBarTicket(type()), ManyDraws);
        double now = g_Self::kTimeHandler->getServerTime();
        // The normal pool counts down to the next refresh, given as a moment: at 1000 with 300
        // seconds left it ends at 1300. While a free draw waits there is nothing to count, hence
        // 0. The featured pool runs to its own end.
        if (normal)
            countdown("time", free ? 0 : now + g_Self::kTimeHandler->getRefreshLeft(), {.text = 10068, .after = " "});
        else countdown("time", double(pool.EndTm));

        // A pool without a target gives an empty one, which resets the bar, the count and the
        // award instead of leaving those of the other tab.
        BarTarget target = pool.TargetAward.value_or(BarTarget{});
        bar("progress", target.Count, target.Target);
        text("count", "%d/%d", target.Count, target.Target);
        show("light", target.reached());
        show("claim", target.reached());
        // Takes at most the first award: the bool adds 1 to begin() if there is one and 0 if the
        // list is empty, so the range never passes the end.
        slots("award").fill(AwardList(target.AwardList.begin(), target.AwardList.begin() + !target.AwardList.empty()));
    }
};
}
void showBarWnd(int tab) { openWnd<tzBarWnd>(tab); }
LINK(bar) { showBarWnd(); }
WINDOW(tzBarWnd, [] { showBarWnd(); })

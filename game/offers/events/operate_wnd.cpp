// The hub of the events, with banners of the current sales above its tabs.
#include "game/common/tables/function_tables.h"
#include "game/common/window/link.h"
#include "game/common/window/pager.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_hub.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"

using namespace g_Self;

namespace {
// The number is also part of the picture's file name: Overlord, 4, shows operate_banner4.png.
// Renumbering a type needs the picture renamed with it.
struct EBannerType {
    static constexpr int NoviceRecharge = 1, VipCard = 2, Zhanling = 3, Overlord = 4;
};
// Plain function pointers, so the lambdas in the table can't capture anything. Each looks up its
// handler or text when it is called, not when the table is built.
struct Banner {
    int type;
    const char* slogan;
    std::string (*name)();
    void (*open)();
    bool (*waits)();
};
}

// NoviceRecharge has to stay first, because tzOperateWnd::refresh hides it by cutting off the
// start of this array.
static const Banner banners[] = {
    {EBannerType::NoviceRecharge, "A gift on each of three days", [] { return getStringTable(11903); },
     [] { showNoviceRechargeWnd(); }, [] { return kVipHandler->hasNoviceRechargeGift(); }},
    {EBannerType::VipCard, "Diamonds every day", [] { return getStringTable(11904); }, [] { showVipWnd("twoCard"); },
     [] { return kVipHandler->hasTwoCardNotify(); }},
    {EBannerType::Zhanling, "Diamonds for every step up", [] { return getStringTable(11106); },
     [] { showVipWnd("upgrade"); }, [] { return kActivityHandler->hasZhanlingNotify(); }},
    {EBannerType::Overlord, "Win a hero of your choice", [] { return getFuncNameAndDesc(EFuncType::Overlord).first; },
     [] { execLink("overlord"); }, [] { return kOverlordHandler->hasOverlordGift(); }},
};

// The slogan goes through getLayoutTable and the name through the banner's own function, so both
// are looked up anew each time a page is filled.
static void showBanner(Panel page, const Banner& banner) {
    page.picture("picture", format("image/tz_operate/operate_banner%d.png", banner.type));
    page.text("name", banner.name());
    page.text("slogan", getLayoutTable(banner.slogan));
    page.onTap("offer", banner.open);
    page.badge("words", banner.waits);
}

namespace {
class tzOperateWnd : public EventHub {
public:
    tzOperateWnd() : EventHub("offers/events/operate", false) {}

    void refresh() {
        picture("top", format("image/tz_operate/operate_topbg%d.jpg", kOperateHandler->hasNewServerOperate() ? 1 : 2));
        // Once the novice recharge is over, page 0 is VipCard and three pages remain. The span
        // only points into the static table, so the lambdas below can keep copies of it after
        // refresh returns.
        auto shown = std::span(banners).subspan(kVipHandler->isNoviceRechargeOver() ? 1 : 0);
        auto& pager = part<Pager>("banners");
        // It indexes the same span as the fill below, so that a page's mark and its content belong
        // to the same banner.
        pager.waits = [shown](int page) { return shown[page].waits(); };
        pager.fill(int(shown.size()), [shown](Panel banner, int page) { showBanner(banner, shown[page]); });
        EventHub::refresh();
    }
};
}

void showOperateWnd() { openWnd<tzOperateWnd>(); }
WINDOW(tzOperateWnd, [] { showOperateWnd(); })

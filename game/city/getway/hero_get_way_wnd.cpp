// Where to get a hero's fragments, and the hero's bonds
#include "game/city/getway/way_kinds.h"
#include "game/city/getway/way_rows.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/attributes.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/tips/tip_parts.h"

namespace {

// Each fate row of the hero fills one slot with the partner it names. A partner counts as owned
// when getHeroByTemplateId finds it at the time of the refresh.
class tzGetWayFateWnd : public qnBaseWnd {
public:
    tzGetWayFateWnd() : qnBaseWnd("city/getway_fate") {}
    void refresh(int templateId) {
        slots("fates").fill(getHeroFateRecord(templateId), [](Panel place, const HeroFateRow* fate) {
            place.state("", getHeroByTemplateId(fate->tid) ? "owned" : "missing");
            place.item("partner").refreshAward(EResourceType::Hero, fate->tid, 0, {.name = false});
            place.text("name", qnHeroTable[fate->tid].name);
            place.say("attr", 11359, getItemPropStr(fate->attrType));  // "%s:"
        });
    }
};

class tzGetWayNewHeroWnd : public qnBaseWnd {
public:
    tzGetWayNewHeroWnd() : qnBaseWnd("city/getway_newhero", TipOptions) {
        money({EMoneyType::Diamond});
        onTap("fate", [this] { openWnd<tzGetWayFateWnd>(templateId); });
        onTap("introduce", [this] { showHeroIntroduceWnd(templateId); });
        // Both events refresh the fragment count and the ways alone. The head, the skills and the
        // scroll position are set in refresh, when the window is given a hero.
        onEvent(Event_Update_Data, [this] { refreshWays(); });
        onEvent(Event_Exchange_Money_Ack, [this] { refreshWays(); });
    }

    void refresh(int heroId) {
        // The id is stored before anything is filled in, because refreshWays and the tap handlers
        // set up in the constructor read the member, not the argument.
        const HeroRow& hero = qnHeroTable[templateId = heroId];
        showAwardHead(*this, EResourceType::HeroFrag, heroId);
        qnHeroHelper::setAvatarDescPath(*this, heroId);
        text("text", hero.intro().desc0);
        slots("skills").fill(getOwnSkills(heroId), [](Panel place, int skill) { place.item("").refreshSkill(skill); });
        show("introduce", hero.rarity >= ERarityType::SR);
        refreshWays();
        list("ways").scrollTo(0);
    }

private:
    void refreshWays() {
        auto& fragments = g_Self::kHeroFragHandler;
        text("owned", "%d/%d", fragments->getResourceHeroFragByType(templateId),
             fragments->getHeroNextNeeds(templateId));
        Wanted wanted{EResourceType::HeroFrag, templateId, {EResourceType::HeroFrag, templateId, 0}, this};
        auto ways = getWaysNoForce(wanted.type, templateId);
        WayRows rows;
        addCampaignRow(rows, wanted);
        addEliteRow(rows, wanted);
        // An empty list becomes a single GetWay_None. The table of kinds has no such entry, so
        // kindOf answers with the events entry: it has a caption, is never locked and has no
        // action.
        addGeneralRows(rows, wanted, ways.empty() ? std::vector{EItemGetWayType::GetWay_None} : ways);
        addBoxRows(rows, wanted);
        showWayRows(*this, std::move(rows));
    }

    int templateId = -1;
};

}

// Initialising this constant hooks the handler up at program start. Ids that isKnownHero rejects
// open nothing, so refresh isn't asked to fill the window from them.
static const bool opens = showHeroGetWay.by([](int heroId) {
    if (isKnownHero(heroId)) openWnd<tzGetWayNewHeroWnd>(heroId);
});

WINDOW(tzGetWayNewHeroWnd, [] { showHeroGetWay(1001); })
WINDOW(tzGetWayFateWnd, [] { openWnd<tzGetWayFateWnd>(1001); })

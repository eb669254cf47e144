// The three halls of souls: the awakened souls in each, and their bonus for all heroes of that type
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/message.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/child.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/entry/tutorial/guide.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/heroes/souls/soul_windows.h"
#include "game/heroes/tips/tips.h"
#include "protocol/rank.h"

static qnHeroSoulHandler& souls() { return *g_Self::kHeroSoulHandler.operator->(); }

// Rows get their id from the attribute, such as "attr" and its number, and the same tip in every
// window that uses them. What differs, the value and possibly a gain, is left to `show`, which
// runs last for each row.
void showHallAttrs(const PanelSlots& rows, int hallType, const std::function<void(Panel, int)>& show) {
    using A = EAttrType;
    int attack = hallType == EHeroType::INT ? A::MagicAttack : A::PhysicAttack;
    rows.fill(std::array{A::HP, attack, A::PhysicDefend, A::MagicDefend}, [&](Panel row, int attr) {
        row.root().id = format("attr%d", attr);
        qnHeroHelper::setHeroAttrTip(row, attr);
        show(row, attr);
    });
}

// The order matters: hasHeroSoulCanActive is also false for a hero the player lacks, so that case
// is taken out first. What reaches the last branch is an owned hero whose soul is already awake.
static void onMember(const HeroSoulRow& member) {
    if (!getHeroByTemplateId(member.id)) showHeroGetWay(member.id);
    else if (souls().hasHeroSoulCanActive(member)) send(GS_HeroSoul_Activate_Req{member.id});
    else showHeroSoulUpgradeWnd(member.id);
}

// Fills the card from the hero's template first, then overwrites stars, portrait and arms with the
// player's own hero if there is one. The lambdas keep the pointer to the member, so the row must
// outlive the card.
static void showMember(Panel cell, const HeroSoulRow* member) {
    Panel card = childOf(cell);
    auto& row = qnHeroTable[member->id];
    auto hero = getHeroByTemplateId(row.id);
    auto soul = souls().getHallHeroDetail(member->heroType, row.id);
    showHeroTemplateCard(card, row, false, souls().hasHeroSoulCanUp(*member));
    // A sleeping soul hides its arms icon, so the type icon is shown whatever the arms are. Once
    // awake, the type is shown only if it differs from the arms type.
    card.show("type", !soul || row.heroType != row.armsType);  // otherwise both icons are the same
    card.picture("type", getHeroTypeIconPath(row.heroType));
    card.show("country");
    card.picture("country", tzHeroCountryTable[row.country].icon);
    for (auto awake : {"level", "arms"}) card.show(awake, soul);
    for (auto coloured : {"frame", "portrait", "marks", "rarity", "name"}) card.part(coloured).grey = !soul;
    // Stars come from the player's hero and not from the soul, so both must exist. The value
    // itself is set below.
    card.show("stars", soul && hero);
    if (soul) card.text("level", "Lv.%d", soul->Level);
    if (hero) {
        auto& base = hero->HeroBaseInfo;
        card.stars("stars", base.Star);
        card.picture("portrait", getHeroHandbookPath(base.AvatarId));
        card.picture("arms", getHeroArmsIconPath(base.Arms.Type, base.Arms.Level));
    }
    card.newTag("", [member] { return souls().hasHeroSoulCanActive(*member); });
    card.onTap("", [member] { onMember(*member); });
}

namespace {
// The selected tab is the window's only state of its own; levels, counts and buttons are read
// again from the handler at each redraw. Buttons only send requests, and the display changes when
// the reply's event comes back.
class tzHeroSoulListWnd : public qnBaseWnd {
public:
    tzHeroSoulListWnd()
        : qnBaseWnd("heroes/heroSoulList",
                    {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::HeroSoul}) {
        tabs({"hall1", "hall2", "hall3"}, [this](int) { doSelectSubTab(); });
        // The ids are collected at the moment of the tap, so the request names the souls that can
        // be woken then, not those of the last redraw.
        onTap("activateAll",
              [this] { send(GS_HeroSoul_ActivateAll_Req{hall(), souls().getHeroCanActiveIdList(hall())}); });
        onTap("upgradeAll", [this] { send(GS_HeroSoul_UpgradeAllCalc_Req{hall()}); });
        onTap("rank", [] { send(GS_Rank_List_Req{ERankType::HeroSoul}); });
        onTap("miji", [] { execLink("miji"); });
        badge("rank", [] { return g_rankNotice(ERankType::HeroSoul); });
        badge("miji", ERedPointType::Miji);
        // Both events lead to the same full redraw. The reply for a single soul sends
        // Event_Active_HeroSoul instead of Event_Update_HeroSoul, so onWoken has to redraw the
        // hall itself.
        for (auto* event : {&Event_Update_HeroSoul, &Event_Update_Data}) onEvent(*event, [this] { showHall(); });
        onEvent(Event_Active_HeroSoul, [this](int templateId) { onWoken(templateId); });
    }

    // Hall types count from 1 and tabs from 0, so hall 3 selects tab 2. hall() does the reverse,
    // and both must change together.
    void refresh(int hallType) {
        g_Guide->execGuide(GUIDE_STEP_HEROSOUL);
        selectTab(hallType - 1);
    }

private:
    int hall() const { return selectedTab() + 1; }

    void doSelectSubTab() {
        // Scene, description and currency are found by adding the tab's index to the first one, so
        // their ids must stay consecutive and in tab order. Tab 2 gives scene 103 and description
        // 13030.
        constexpr int FirstScene = 101, FirstDescription = 13028;  // "All agility heroes gain:"
        part<qnCombatScene>("scene").load(FirstScene + selectedTab());
        money({EMoneyType::Diamond, EMoneyType::HeroHall1 + selectedTab()});
        say("description", FirstDescription + selectedTab());
        picture("emblem", getHeroTypeIconPath(hall()));
        picture("flame", format("soul/flame%d", hall()));
        showHall();
        // Done here and not in showHall, so only a change of tab asks for the top of the list,
        // while a redraw after a reply doesn't.
        list("members").scrollTo(0);
    }

    // Redraws what a reply can change: totals, bonus, buttons, members and the marks on all three
    // tabs.
    void showHall() {
        auto& members = heroSoulHalls[hall()];
        text("total", "Lv.%d", souls().getAllHeroSoulLevels(hall()));
        text("count", "%d/%d", souls().getActiveCount(hall()), members.size());
        showHallAttrs(slots("attrs"), hall(), [this](Panel row, int attr) {
            row.text("value", getHallAttrDetail(souls().getHallDetail(hall()), attr));
        });
        // The two buttons take each other's place: as long as one soul in the hall can be woken,
        // raising the whole hall isn't offered. After that, the second button is enabled only if
        // at least one soul can rise.
        show("activateAll", souls().hasTypeNewByType(hall()));
        show("upgradeAll", !souls().hasTypeNewByType(hall()));
        enable("upgradeAll", souls().hasTypeRedPoint(hall()));
        list("members").fill(members, showMember);
        for (int type : {EHeroType::AGI, EHeroType::INT, EHeroType::STR}) {
            std::string tab = format("hall%d", type);
            text(tab, getItemPropStr(type));
            // The badge gives way to the new tag, so a tab never asks for both marks at once. This
            // matches the buttons, where waking comes before raising.
            badge(tab, [type] { return !souls().hasTypeNewByType(type) && souls().hasTypeRedPoint(type); });
            newTag(tab, [type] { return souls().hasTypeNewByType(type); });
        }
    }

    // The event carries only the template id, so the soul is looked up in the data just stored;
    // without an entry there is nothing to celebrate. The hall is redrawn before the level-up
    // window opens over it.
    void onWoken(int templateId) {
        auto soul = souls().getHeroSoulDetail(templateId);
        if (!soul) return;
        showHall();
        g_Audio->playSound(AudioDefine::UI_HERO_UPGRADE);
        showHeroSoulLevelUpWnd(*soul, qnHeroTable[templateId].heroType);
    }
};
}

void showHeroSoulList(int hallType) { openWnd<tzHeroSoulListWnd>(hallType); }
LINK(herosoul) { showHeroSoulList(); }
WINDOW(tzHeroSoulListWnd, [] { showHeroSoulList(); })

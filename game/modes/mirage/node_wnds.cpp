// The windows of the mirage's peaceful nodes: spring and altar, the barrack, and the choice of an ability.
#include "game/battle/results/battle_figures.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/child.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_tips.h"
#include "game/modes/event_team/hero_cells.h"
#include "game/modes/mirage/mirage_wnds.h"

static auto& mirage = g_Self::kMirageHandler;

namespace {
// One layout serves two moments, and the argument of refresh() decides between them: a node brings
// up the question before the walk, a hero the result after it. Both overloads set the form, so
// neither depends on what was shown last.
class tzMirageAltarWnd : public qnBaseWnd {
public:
    tzMirageAltarWnd() : qnBaseWnd("modes/mirage_altar") {
        onTap("cancel", [this] { hide(); });
        onTap("confirm", [this] { hide(); });
    }

    void refresh(const MirageNode& node, const std::function<void()>& walk) {
        // Whatever isn't a spring is presented as an altar.
        bool spring = node.Event == EMirageEventType::Spring;
        state("form", "asking");
        say("title", spring ? 11885 : 11884);  // "Spring", "Altar"
        say("text", spring ? 11883 : 11882);
        picture("place", spring ? "mirage/spring" : "mirage/altar");
        // Bound anew on each refresh, since the walk belongs to the node that was tapped this
        // time.
        onTap("go", [this, walk] { closeAfter(walk); });
    }

    void refresh(const EventHeroInfo& restored) {
        state("form", "restored");
        say("title", 11884);
        showEventHero(childOf(panel("restoredHero")), restored);
        setHeroName(part<Label>("heroName"), asHero(restored).HeroBaseInfo);
    }
};

// The offer is kept in data, so that each selection can redraw the whole list. Confirming only
// sends the request; the window hides when the updated mirage info arrives.
class tzMirageBarrackWnd : public qnBaseWnd {
public:
    tzMirageBarrackWnd() : qnBaseWnd("modes/mirage_barrack") {
        onTap("close", [this] { onTapOutside(); });
        onTap("confirm", [this] { send(GS_Mirage_ChooseBarrackHero_Req{{data.Index}, chosen_}); });
        onEvent(Event_Update_MirageInfo, [this] { hide(); });
    }
    void refresh(const GS_Mirage_EventBarrack_Ack& offer) {
        data = offer;
        select(0);
    }
    // The constructor's handler for this event also hides the window.
    void onBackspace() override { Event_Update_MirageInfo.send(); }  // sends the airship back

private:
    // Takes a hero's template id, or 0 for no choice, which disables the confirm button. chosen_
    // has to be set before the list is filled, because each cell compares its hero with it.
    // refresh() passes 0, so a choice from an earlier offer isn't carried over.
    void select(int chosen) {
        chosen_ = chosen;
        enable("confirm", chosen);
        slots("recruits").fill(data.BarrackHeroList, [this](Panel place, const EventHeroInfo& hero) {
            // The tap keeps a copy of the id, not the reference to the hero.
            showEventHero(place, hero, [this, id = hero.TemplateId] { select(id); });
            place.show("vitals", false);
            place.show("selected", hero.TemplateId == chosen_);
            place.text("name", qnHeroTable[hero.TemplateId].name());
            place.onTap("info", [hero] { explainHero(hero); });
        });
    }

    GS_Mirage_EventBarrack_Ack data;
    int chosen_ = 0;
};

// The player picks one ability and one hero, in either order. Each tap changes one of the two
// selections and calls showChoices(), which redraws everything from them. The window itself
// doesn't send the final choice: onChange() passes it to walk_, so that the airship can move
// first.
class tzMirageBuffWnd : public qnBaseWnd {
public:
    tzMirageBuffWnd() : qnBaseWnd("modes/mirage_buff", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond});
        onTap("redraw", [this] {  // "Draw new abilities for diamonds?"
            // The node number is copied and redraw() is static, so the question doesn't rely on
            // this window's state.
            showMessageBoxWnd(getStringTable(11877), [node = node_] { redraw(node); });
        });
        // Reads the new abilities from the handler and clears both selections. The argument is a
        // copy of walk_, so the move inside refresh() puts the same function back.
        onEvent(Event_MirageRefreshBuff_Ack, [this] { refresh(node_, walk_); });
    }

    void refresh(int nodeIndex, WalkToBuff walk) {
        auto node = mirage->getDataByIndex(nodeIndex);
        node_ = nodeIndex;
        walk_ = std::move(walk);
        // A node that can't be found gives an empty offer, hence no abilities to choose from.
        offer_ = node ? node->Extra : MirageOffer{};
        // Must be reset with the offer, since selBuffIndex is a position in its ability list.
        selBuffIndex = selHeroTid = 0;
        // An offer can be redrawn once; after that the button is gone.
        show("redraw", !offer_.Redrawn);
        cost("redraw", EMoneyType::Diamond, kMirageBaseTable->refreshAbilityDiamond);
        showChoices();
    }

private:
    void showChoices() {
        // Places count from 0 but selBuffIndex from 1, which leaves 0 free for "none yet". The
        // third ability has place 2 and index 3, and is read back below as AbilityList[3 - 1].
        slots("buffs").fill(offer_.AbilityList,
                            [this](Panel button, int id, int place) { showBuff(button, id, place + 1); });
        showAbility(panel("offered"), selBuffIndex ? offer_.AbilityList[selBuffIndex - 1] : 0);
        show("chooseBuff", !selBuffIndex);
        slots("team").fill(mirage->heroList, [this](Panel place, const EventHeroInfo& hero) { showHero(place, hero); });
        auto hero = mirage->getHeroData(selHeroTid);
        show("chosenHero", hero);
        show("chooseHero", !hero);
        if (hero) showSkills(*hero);
        // The label depends on whether the selected hero already has an ability, which the new one
        // would replace. The tap goes through to onChange() only when both selections are made.
        say("change", hero && hero->ability() ? 11940 : 11941);  // "Replace", "Choose"
        // "Choose an ability and a hero first."
        onTap("change", hero && selBuffIndex ? 0 : 11878, [this] { onChange(); });
    }

    void showBuff(Panel button, int abilityId, int index) {
        button.root().id = format("buff%d", index);
        button.picture("icon", qnHeroAbilityOtherTable[abilityId].icon);
        button.quality("frame", qnHeroAbilityOtherTable[abilityId].quality);
        button.show("selected", index == selBuffIndex);
        button.onTap("", [this, index] {
            selBuffIndex = index;
            showChoices();
        });
    }

    // The pedestal is filled first, because the visibility of the whole place is then read from
    // the template id it holds.
    void showHero(Panel place, const EventHeroInfo& hero) {
        auto& pedestal = place.part<tzFormationSlot>("pedestal");
        showOnPedestal(pedestal, &hero);
        place.root().id = format("hero%d", hero.TemplateId);
        place.show("", pedestal.getSlotTemplateId());
        place.show("working", mirage->isWorking(hero.TemplateId));
        place.show("chosen", hero.TemplateId == selHeroTid);
        pedestal.parts.onTap("hero", [this, id = hero.TemplateId] {
            selHeroTid = id;
            showChoices();
        });
    }

    void showSkills(const EventHeroInfo& hero) const {
        // A copy, so that filtering for display leaves the hero's own list as it is. Skills
        // without a table row and normal attacks are dropped.
        auto skills = hero.SkillList;
        std::erase_if(skills, [](auto& skill) {
            auto row = qnHeroSkillTable.getRecord(skill.SkillId);
            return !row || row->type == HeroSkillRow::NormalAttack;
        });
        slots("skills").fill(skills, [](Panel cell, auto& skill) { cell.item("").refreshSkill(skill.SkillId); });
        // A hero without an ability finds no row here, and the icon is hidden.
        auto ability = qnHeroAbilityOtherTable.getRecord(hero.ability());
        show("ownAbility", ability);
        if (ability) picture("ownAbilityIcon", ability->icon);
        onTap("ownAbility", [ability] { showHeroAbilitySkillTipWnd(*ability); });
        onTap("heroInfo", [hero] { explainHero(hero); });
    }

    // The diamonds are checked when the player confirms. With too few, the way to recharge is
    // offered and no request is sent. The new offer is displayed when the answer's event arrives.
    static void redraw(int node) {
        if (hasEnoughMoney(EMoneyType::Diamond, kMirageBaseTable->refreshAbilityDiamond))
            send(GS_Mirage_RefreshBuff_Req{{node}});
        else showUnDiamondBoxWnd(showRechargeWnd);
    }

    // Looks the hero up again by id and does nothing if it is no longer in the team. After the
    // confirmation the window hides, then passes on the choice: the second ability for hero 101
    // calls walk_ with 2 and 101.
    void onChange() {
        auto hero = mirage->getHeroData(selHeroTid);
        if (!hero) return;
        confirmAbility(*hero, [this] {
            hide();
            fire(walk_, selBuffIndex, selHeroTid);
        });
    }

    int node_ = 0;
    MirageOffer offer_;
    WalkToBuff walk_;
    int selBuffIndex = 0, selHeroTid = 0;  // 0: none yet
};
}

void showMirageAltarWnd(const MirageNode& node, std::function<void()> walk) { openWnd<tzMirageAltarWnd>(node, walk); }
// Opens nothing if the team has no hero with this id.
void showMirageAltarWnd(int restoredHero) {
    if (auto hero = mirage->getHeroData(restoredHero)) openWnd<tzMirageAltarWnd>(*hero);
}
void showMirageBarrackWnd(const GS_Mirage_EventBarrack_Ack& offer) { openWnd<tzMirageBarrackWnd>(offer); }
void showMirageBuffWnd(int nodeIndex, WalkToBuff walk) { openWnd<tzMirageBuffWnd>(nodeIndex, std::move(walk)); }

WINDOW(tzMirageAltarWnd, [] { showMirageAltarWnd({.Event = EMirageEventType::Altar}, {}); })
WINDOW(tzMirageBarrackWnd, [] {
    enterSampleMirage();
    // The sample team's own heroes serve as the recruits on offer.
    showMirageBarrackWnd({{}, mirage->getSortedHeros()});
})
WINDOW(tzMirageBuffWnd, [] {
    enterSampleMirage();
    showMirageBuffWnd(std::ranges::find_if(mirage->MirageMapInfo.MapInfo, &MirageNode::isBuff)->Index, {});
})

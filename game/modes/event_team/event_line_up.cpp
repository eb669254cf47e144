/*
 * Lets the player arrange an event's heroes before a fight, and starts it. Taps and drops change
 * the slots of the shared EventTeam and save them; the field is redrawn by showSides when a
 * formation event arrives, not by the tap itself. A subclass calls refreshOn to load the scene and
 * fill both sides. The fight button goes through onFight, which may ask about empty places, and
 * start, which holds back quick repeated taps, to the subclass's sendFight.
 */
#include "game/modes/event_team/event_line_up.h"

#include "game/battle/line_up/player_head.h"
#include "game/battle/line_up/team_parts.h"
#include "game/battle/results/battle_figures.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/screen/team_tips.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/event_team/hero_cells.h"

constexpr int LegendLevel = 1004, CloseLevel = 2001;  // campaign levels that unlock these controls
constexpr int BlackIce = EMonopolyEventType::Level1;
constexpr double FightTapPause = 1.5;

EventLineUpWnd::EventLineUpWnd(EventTeam& team, Rules rules)
    : qnBaseWnd("modes/event_embattle", {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true}),
      team_(team),
      rules_(rules) {
    // An empty slot passes hero 0, and replacing 0 by 0 leaves the slots as they were.
    field_.onTap = [this](int slot) { takeOff(team_.heroAt(slot)); };
    field_.onDrop = [this](int from, int to) {
        // The dragged hero is read before the exchange. Whoever stood on the target moves to the
        // old slot, so a drop on an empty slot is a plain move.
        team_.exchange(from, to, team_.heroAt(from));
        team_.save();
    };
    explainScores(*this);
    onTap("armsHelp", showArmsRelationWnd);
    onTap("btnAuto", [this] { team_.onAutoFormation(); });
    onTap("btnFight", [this] { onFight(); });
    onTap("spriteLegendIcon", [this] {
        if (auto& legend = team_.selfTeam.Formation; legend.FormationId) showTipTechWnd(legend);
    });
    for (auto* changed : {&Event_Update_Formation, &team.kind.formationChanged})
        onEvent(*changed, [this] { showSides(); });
    onEvent(Event_CommFight_Ack, [this] { hide(); });
}

void EventLineUpWnd::refreshOn(int sceneId, int combatType) {
    g_CombatSystem->combatSceneId = sceneId;
    g_CombatSystem->fromEmbattle = combatType;
    part<qnCombatScene>("scene").load(sceneId);
    showSides();
    showPlayers();
    int level = g_Self::kForceHandler->getCurForceLevelId().level;
    show("layerLegend", level >= LegendLevel);
    show("close", level >= CloseLevel);
    // The button needs the rule, the campaign level and at least one hero able to fight. This is
    // worked out here only, not on each redraw of the sides.
    show("btnAuto", rules_.hasAutoFormation && level >= CloseLevel && team_.getCanFightHeroCount() > 0);
}

void EventLineUpWnd::showSides() {
    // Arrows compare each fighter with the whole other side. The enemies are therefore mapped
    // before the first loop, and that loop completes `own` before the second one scores against
    // it.
    auto enemies = templatesBySlot(team_.enemyTeam);
    std::map<int, int> own;
    std::vector<Ref<HeroInfo>> placed;
    for (int slot = 1; slot <= FieldSlots; ++slot) {
        // Records the slot's hero in `own` and looks it up in one step. Slot 0 entries and unknown
        // heroes give null, which empties the pedestal and skips the arrows.
        auto hero = team_.getHeroData(own[slot] = team_.heroAt(slot));
        showOnPedestal(field_.slot(slot), hero);
        // The enemy list names only occupied places, so every enemy pedestal is hidden first and
        // the loop below shows those in use.
        field_.enemy(slot).visible = false;
        if (!hero) continue;
        field_.slot(slot).showArrows(getArmsScore(enemies, hero->Arms.Type, slot));
        placed.push_back(makeRef(asHero(*hero)));
    }
    for (auto& fighter : team_.enemyTeam.HeroList) {
        if (fighter.Index < 1 || fighter.Index > FieldSlots) continue;
        auto& pedestal = field_.enemy(fighter.Index);
        // Enemies carry no event wounds, so the wrapper needed by showOnPedestal keeps its default
        // health and energy.
        EventHeroInfo unhurt{fighter};
        showOnPedestal(pedestal, &unhurt);
        pedestal.visible = pedestal.getSlotTemplateId();
        pedestal.showArrows(getArmsScore(own, fighter.Arms.Type, fighter.Index));
    }
    text("ownPower", team_.selfTeam.RoleBaseInfo.FV);
    picture("legend", getFormationBigSkillIcon(team_.formationId));
    showScores(*this, placed);
    list("heroes").fill(team_.heroList, [this](Panel cell, const EventHeroInfo& hero) { showHero(cell, hero); });
}

// A team that belongs to no player goes by its boss's name.
void EventLineUpWnd::showPlayers() const {
    auto& fighters = team_.enemyTeam.HeroList;
    // A copy, because the name and flag may be replaced for display while the team keeps what it
    // was sent.
    RoleBaseInfo enemy = team_.enemyTeam.RoleBaseInfo;
    auto boss = std::ranges::find(fighters, EBattleHeroState::Boss, &BattleHeroDetail::State);
    if (enemy.RoleName.empty()) {
        if (boss == fighters.end()) enemy.RoleName = getStringTable(13067);  // "Enemy"
        else if (auto row = qnHeroTable.getRecord(boss->TemplateId)) enemy.RoleName = row->name;
        enemy.FlagTid = 0;
    }
    showPlayer(panel("own"), team_.selfTeam.RoleBaseInfo);
    showPlayer(panel("enemy"), enemy);
    text("enemyPower", enemy.FV);
}

void EventLineUpWnd::showHero(Panel cell, const EventHeroInfo& hero) {
    // The callbacks hold their own copy of the hero, so a later tap doesn't depend on the list
    // entry still existing.
    showEventHero(cell, hero, [this, hero] { onHero(hero); });
    cell.item("icon").onLongPress = [hero] { explainHero(hero); };
    cell.show("working", team_.isWorking(hero.TemplateId));
}

void EventLineUpWnd::onHero(const EventHeroInfo& hero) {
    // Comes before the checks for fallen and frozen heroes, so that a placed hero in either state
    // can still be taken off.
    if (team_.isWorking(hero.TemplateId)) return takeOff(hero.TemplateId);
    if (!hero.lives()) return g_Bubble.bubbleInfo(11887);  // "This hero has fallen and can't fight."
    if (hero.Frozen) return g_Bubble.bubbleInfo(qnMonopolyEventTypeTable[BlackIce].desc());
    // Only the six field slots are searched, though isWorking looks at all nine. With slots 5, 0,
    // 7, 0, 0, 0 the hero goes to slot 2.
    auto field = std::span(team_.slots).first(FieldSlots);
    auto free = std::ranges::find(field, 0);
    if (free == field.end()) return g_Bubble.bubbleInfo(10704);  // "Your squad is full."
    *free = hero.TemplateId;
    team_.save();
}

void EventLineUpWnd::takeOff(int hero) {
    if (!rules_.mayTakeOff) return;
    if (team_.getWorkingHeroCount() <= 1)
        return g_Bubble.bubbleInfo(10198);  // "Place at least one hero in your squad."
    std::ranges::replace(team_.slots, hero, 0);
    team_.save();
}

void EventLineUpWnd::onFight(bool asks) {
    if (team_.isEmpty()) return g_Bubble.bubbleInfo(10703);  // "Place at least one hero in your squad."
    // Asks only if the empty places could be filled: 4 placed with 8 fit heroes asks, 4 placed
    // with 5 fit ones starts at once.
    bool couldFill = team_.getWorkingHeroCount() < FieldSlots && team_.getCanFightHeroCount() >= FieldSlots;
    if (!asks || !couldFill) return start();
    // "There is still room in your squad. Start anyway?"
    showMessageNewBoxWnd(
        getStringTable(11669), {}, [this] { start(); }, getStringTable(10442), {}, getStringTable(10443));
}

void EventLineUpWnd::start() {
    // The time is stored only for accepted taps, so ignored ones don't prolong the pause. After a
    // start at 10.0, a tap at 11.2 is dropped and one at 11.5 passes. The initial minus infinity
    // lets the first tap through.
    if (std::abs(getGlobalTime() - lastFightClickTime) < FightTapPause) return;
    lastFightClickTime = getGlobalTime();
    sendFight();
}

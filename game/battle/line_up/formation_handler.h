// The line-up: which hero stands where. Screens change the slots and save; the server's answer then has the last word, and
// Event_Update_Formation tells of it. Slots count from 1: 1 to 6 are the field, 7 to 9 hold heroes who are placed but don't
// fight, and the rest is only carried along. Heroes are named by their templates.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/formation.h"
#include "protocol/hero.h"

struct BattleTeam;

EVENT(Event_Update_Formation)  // the line-up, or a legend
EVENT(Event_SetMultLayout)     // the saved teams

class qnFormationHandler : public Handler {
public:
    using Slots = std::array<int, LineUpSlots>;

    void onAfterEnterGame() override { updateServerFormation(*g_GameData::BattleLayout); }
    void updateServerFormation(const BattleLayout& layout);

    // Changes; none of them is saved by itself.
    void reset() { slots = {}; }
    void removeHero(int hero);
    void replace(int slot, int hero);  // he leaves the slot that he stood in
    void replaceSlots(const std::map<int, int>& heroBySlot);
    void exchange(int from, int to, int hero);  // he goes to `to`, and who stood there to `from`

    void save(bool byTap = false);  // sends nothing while the slots are what the server sent last
    void onAutoFormation();         // places the strongest, and saves

    int heroAt(int slot) const;  // 0: nobody
    std::span<const int> field() const { return std::span(slots).first(FieldSlots); }
    bool isInFormation(int hero) const;                 // on the field
    bool isWorking(int hero) const;                     // placed
    std::vector<int> getWorkingHeroId() const;          // whether the player still owns them or not
    std::vector<Ref<HeroInfo>> getWorkingHero() const;  // in the order of their slots
    int getWorkingHeroCount() const { return int(getWorkingHero().size()); }
    bool isEmpty() const { return getWorkingHeroCount() == 0; }
    bool hasRedPoint() const;  // a hero idles while there is much room
    std::int64_t getCombatPower() const;

    std::vector<Ref<HeroInfo>> getSortedHeros() const;  // all that he owns, the strongest first
    std::vector<Ref<HeroInfo>> getSortedAllHeros() const { return getSortedHeros(); }

    // Legends. Null for what the player hasn't woken.
    const FormationEntry* getFormationDetail(int formation) const;
    const FormationSkillEntry* getFormationActSkill(int formation) const;
    const FormationSkillEntry* getFormationSkill(int skill) const;
    bool isTechOpen(int formation) const { return getFormationDetail(formation); }
    bool isPassiveActive(int formation, int skill) const;

    // These two remember what they asked for, for the window that celebrates it.
    void activateFormation(int formation);
    void raiseActSkill(int formation);
    int lastFormationId = 0;
    int lastLevel = -1;  // of the big skill, before

    Slots slots{};
    Slots lastSlots{};             // as they were after the server's last word
    bool isSelfClick = false;      // the last change was a hero placed by a tap: he says something
    Ref<::BattleTeam> BattleTeam;  // the line-up as it would fight, from the last answer
};
HANDLER(kFormation, qnFormationHandler)

inline bool g_TechUpgradeFlag = false;  // a legend has grown: its window celebrates that once

// Puts the first `count` heroes each into the free slot that he likes best. One who finds none still counts.
void placeByLiking(std::span<int> slots, const std::vector<Ref<HeroInfo>>& heroes, int count);

const SavedTeam* findSavedTeam(int index);
std::string getFormationBigSkillIcon(int formation);

// The line-up: which hero stands where. Screens change the slots and save; the server's answer has the last word, and
// sends Event_Update_Formation. Slots count from 1: 1 to 6 are the field, 7 to 9 hold heroes who are placed but don't
// fight, and the rest are only passed along. Heroes are identified by template id.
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

    // Changes; none of them is saved automatically.
    void reset() { slots = {}; }
    void removeHero(int hero);
    void replace(int slot, int hero);  // the hero leaves its previous slot
    void replaceSlots(const std::map<int, int>& heroBySlot);
    void exchange(int from, int to, int hero);  // the hero moves to `to`, and whoever stood there to `from`

    void save(bool byTap = false);  // sends nothing if the slots match what the server sent last
    void onAutoFormation();         // places the strongest heroes, and saves

    int heroAt(int slot) const;  // 0: nobody
    std::span<const int> field() const { return std::span(slots).first(FieldSlots); }
    bool isInFormation(int hero) const;                 // on the field
    bool isWorking(int hero) const;                     // placed
    std::vector<int> getWorkingHeroId() const;          // including heroes that the player no longer owns
    std::vector<Ref<HeroInfo>> getWorkingHero() const;  // in slot order
    int getWorkingHeroCount() const { return int(getWorkingHero().size()); }
    bool isEmpty() const { return getWorkingHeroCount() == 0; }
    bool hasRedPoint() const;  // a hero is idle although there is plenty of room
    std::int64_t getCombatPower() const;

    std::vector<Ref<HeroInfo>> getSortedHeros() const;  // all heroes the player owns, strongest first
    std::vector<Ref<HeroInfo>> getSortedAllHeros() const { return getSortedHeros(); }

    // Legends. Null for those the player hasn't awakened.
    const FormationEntry* getFormationDetail(int formation) const;
    const FormationSkillEntry* getFormationActSkill(int formation) const;
    const FormationSkillEntry* getFormationSkill(int skill) const;
    bool isTechOpen(int formation) const { return getFormationDetail(formation); }
    bool isPassiveActive(int formation, int skill) const;

    // These two remember the request, for the window that celebrates it.
    void activateFormation(int formation);
    void raiseActSkill(int formation);
    int lastFormationId = 0;
    int lastLevel = -1;  // the big skill's level before the request

    Slots slots{};
    Slots lastSlots{};             // as the server last sent them
    bool isSelfClick = false;      // the last change was a hero placed by a tap, who then says something
    Ref<::BattleTeam> BattleTeam;  // the line-up as it would fight, from the last answer
};
HANDLER(kFormation, qnFormationHandler)

inline bool g_TechUpgradeFlag = false;  // a legend has been upgraded; its window celebrates that once

// Puts each of the first `count` heroes into its favourite free slot. A hero who finds none still counts.
void placeByLiking(std::span<int> slots, const std::vector<Ref<HeroInfo>>& heroes, int count);

const SavedTeam* findSavedTeam(int index);
std::string getFormationBigSkillIcon(int formation);

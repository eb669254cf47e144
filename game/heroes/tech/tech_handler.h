// Techs, which the player knows as legends: what each of them could do next. Their state is kFormation's.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/window/red_point.h"

enum class TechState { Inactive, Levelling, GradeBreak, AtCap };
struct TechStep {
    TechState state = TechState::Inactive;
    std::optional<AwardList> costs;  // none: the tables know no further step
};

class qnTechHandler : public Handler {
public:
    TechStep getNextStep(int id) const;
    const FormationActSkillRow* getNextActSkill(int id) const;  // null while it sleeps, and at the skill's last level

    bool getTechCanActive(int id) const;
    bool getTechCanUpgrade(int id) const;  // by a level or by a grade
    bool getTechCanActSkill(int id) const;
    bool getHeroNotify(int id) const;  // any of the three
    bool hasRedPoint() const;
};
HANDLER(kTechHandler, qnTechHandler)

namespace ERedPointType {
inline RedPoint Tech;
}

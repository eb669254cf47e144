// Techs, which players know as legends: the next step of each. Their state is in kFormation.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/window/red_point.h"

enum class TechState { Inactive, Levelling, GradeBreak, AtCap };
struct TechStep {
    TechState state = TechState::Inactive;
    std::optional<AwardList> costs;  // none: no further step in the tables
};

class qnTechHandler : public Handler {
public:
    TechStep getNextStep(int id) const;
    const FormationActSkillRow* getNextActSkill(int id) const;  // null if not awakened, or at the skill's last level

    bool getTechCanActive(int id) const;
    bool getTechCanUpgrade(int id) const;  // by a level or by a grade
    bool getTechCanActSkill(int id) const;
    bool getHeroNotify(int id) const;  // any of the three
    bool hasRedPoint() const;
};
HANDLER(kTechHandler, qnTechHandler)

void showNewTechWnd();  // for the legend that kFormation has as `lastFormationId`

namespace ERedPointType {
inline RedPoint Tech;
}

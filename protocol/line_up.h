// Messages that change the line-up and the saved teams
#pragma once
#include "protocol/combat.h"
#include "protocol/data_change.h"
#include "protocol/formation.h"

SECTION(BattleTeam, EnemyTeam)  // of the fight being prepared, from the answer to its preview

struct LineUpChanged : Changed {
    ::BattleLayout BattleLayout;
    std::optional<::BattleTeam> BattleTeam;
    FIELDS_OF(Changed, LineUpChanged, BattleLayout, BattleTeam)
};

struct GS_Formation_SetLayout_Req {
    std::array<int, LineUpSlots> Layout{};
    FIELDS(GS_Formation_SetLayout_Req, Layout)
};
struct GS_Formation_SetLayout_Ack : LineUpChanged {
    FIELDS_OF(LineUpChanged, GS_Formation_SetLayout_Ack)
};
struct GS_Formation_SetFormation_Req {  // another legend leads the line-up
    int FormationId = 0;
    FIELDS(GS_Formation_SetFormation_Req, FormationId)
};
struct GS_Formation_SetFormation_Ack : LineUpChanged {
    FIELDS_OF(LineUpChanged, GS_Formation_SetFormation_Ack)
};
struct GS_Layout_SetBattle_Req {  // a saved team becomes the line-up
    int FormationId = 0;
    std::array<int, LineUpSlots> Layout{};
    FIELDS(GS_Layout_SetBattle_Req, FormationId, Layout)
};
struct GS_Layout_SetBattle_Ack : LineUpChanged {
    FIELDS_OF(LineUpChanged, GS_Layout_SetBattle_Ack)
};

struct SavedTeamsChanged {
    std::vector<SavedTeam> LayoutInfo;
    FIELDS(SavedTeamsChanged, LayoutInfo)
};

struct GS_Layout_Set_Req : SavedTeam {  // the index after the last one makes a new team
    FIELDS_OF(SavedTeam, GS_Layout_Set_Req)
};
struct GS_Layout_Set_Ack : SavedTeamsChanged {
    FIELDS_OF(SavedTeamsChanged, GS_Layout_Set_Ack)
};
struct GS_Layout_SortTop_Req {
    int Index = 0;
    FIELDS(GS_Layout_SortTop_Req, Index)
};
struct GS_Layout_SortTop_Ack : SavedTeamsChanged {
    FIELDS_OF(SavedTeamsChanged, GS_Layout_SortTop_Ack)
};
struct GS_Layout_Remove_Req {
    int Index = 0;
    FIELDS(GS_Layout_Remove_Req, Index)
};
struct GS_Layout_Remove_Ack : SavedTeamsChanged {
    FIELDS_OF(SavedTeamsChanged, GS_Layout_Remove_Ack)
};

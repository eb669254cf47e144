// Actions on a single rune. For wearing runes, see hero_wear.h; for breaking them down, smelt.h.
#pragma once
#include "protocol/hero_wear.h"

inline constexpr int MaxBagRunes = 200, MaxSubAttrs = 5;

struct GS_Mowen_LevelUpgrade_Req {
    MowenSlot SrcSlot;
    FIELDS(GS_Mowen_LevelUpgrade_Req, SrcSlot)
};
struct GS_Mowen_LevelUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Mowen_LevelUpgrade_Ack)
};

struct GS_Mowen_Collect_Req {  // a locked rune can't be broken down
    MowenSlot SrcSlot;
    bool Collected = false;
    FIELDS(GS_Mowen_Collect_Req, SrcSlot, Collected)
};
struct GS_Mowen_Collect_Ack : Changed {
    FIELDS_OF(Changed, GS_Mowen_Collect_Ack)
};

struct GS_Mowen_RemoveNew_Req {
    std::string MowenId;
    FIELDS(GS_Mowen_RemoveNew_Req, MowenId)
};
struct GS_Mowen_RemoveNew_Ack : Changed {
    FIELDS_OF(Changed, GS_Mowen_RemoveNew_Ack)
};

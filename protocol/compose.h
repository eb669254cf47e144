// Combining several things from the bag into one
#pragma once
#include "protocol/data_change.h"

using IdCounts = std::vector<std::array<int, 2>>;  // pairs of template id and count
inline constexpr int MostComposeBoxes = 100;       // opened at once

struct GS_Bag_ItemCompose_Req {  // by its recipe
    int TemplateId = 0, Count = 0;
    FIELDS(GS_Bag_ItemCompose_Req, TemplateId, Count)
};
struct GS_Bag_ItemCompose_Ack : Changed {
    FIELDS_OF(Changed, GS_Bag_ItemCompose_Ack)
};

struct GS_Bag_ComposeBoxOpen_Req {
    int TemplateId = 0, Count = 0;  // each box costs its boxCost
    FIELDS(GS_Bag_ComposeBoxOpen_Req, TemplateId, Count)
};
struct GS_Bag_ComposeBoxOpen_Ack : Changed {
    FIELDS_OF(Changed, GS_Bag_ComposeBoxOpen_Ack)
};

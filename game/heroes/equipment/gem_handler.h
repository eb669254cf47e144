// The player's gems: which of them fit a hole, and what they could be composed into.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/equip_rules.h"

class qnGemHandler : public Handler {
public:
    bool isGemCollect(int gemTid) const;  // a favourite
    // Of that shape, the highest level first; with a piece, only those of use to who wears it.
    std::vector<StackInfo> getGemsAtType(int shape, const EquipInfo* piece = nullptr) const;
    std::vector<StackInfo> getGemsAtId(int gemTid) const;  // of its level and shape, in the order of the bag
    // So many gems of a level can be had, counting what lower ones would make. Never of the last level.
    bool previewRed(int level, int shape, int count = 1) const;
};
HANDLER(kGemHandler, qnGemHandler)

// What a gem is made for.
int getGemAttrType(const GemRow& gem);
std::string getGemValueStr(const GemRow& gem);  // "+12K", "+5%"
std::string getGemAttrLine(const GemRow& gem);  // "Health +12000"

std::string getHoleFramePath(int shape);
std::string getHoleNailPath(int shape);  // the claws over a gem that is set

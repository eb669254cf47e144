// The player's gems: which of them fit a hole, and what they can be composed into
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/equip_rules.h"

class qnGemHandler : public Handler {
public:
    bool isGemCollect(int gemTid) const;  // a favourite
    // Gems of that shape, highest level first; with `piece`, only those useful to its wearer
    std::vector<StackInfo> getGemsAtType(int shape, const EquipInfo* piece = nullptr) const;
    std::vector<StackInfo> getGemsAtId(int gemTid) const;  // of the same level and shape, in bag order
    // Whether the player owns `count` gems of that level or can compose them. Always false for the last level.
    bool previewRed(int level, int shape, int count = 1) const;
};
HANDLER(kGemHandler, qnGemHandler)

// The attribute that a gem raises
int getGemAttrType(const GemRow& gem);
std::string getGemValueStr(const GemRow& gem);  // "+12K", "+5%"
std::string getGemAttrLine(const GemRow& gem);  // "Health +12000"

std::string getHoleFramePath(int shape);
std::string getHoleNailPath(int shape);  // the claws that hold a gem

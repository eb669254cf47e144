// The mirage: three layers, and a new one every season.
#pragma once
#include "game/common/window/new_tag.h"
#include "protocol/challenge.h"
#include "protocol/formation.h"

class qnMirageHandler : public Handler {
public:
    void onAfterEnterGame() override { read.load(); }
    bool hasMirageNewTag() const;
    bool hasRedPoint() const;

    int formationId = FirstFormation;  // the legend of its team, until that is sent
    ReadList read{"_mirageUUIDList", [] {
                      std::vector<std::string> now;
                      if (g_GameData::MirageBaseInfo) now.push_back(std::to_string(g_GameData::MirageBaseInfo->RestTm));
                      return now;
                  }};
};
HANDLER(50, kMirageHandler, qnMirageHandler)

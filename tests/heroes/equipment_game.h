// The rich account at the forge.
#pragma once
#include "game/common/foundation/holdings.h"
#include "game/common/window/item.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/openers.h"
#include "server/common/player.h"
#include "tests/patient_game.h"

// Adds to the main screen game what the forge tests share: reading pieces from the client's data,
// changing them on the server, and opening the forge on a worn piece. Changes go to the server's
// player and run 1.2 seconds, so that the next reading sees them.
struct ForgeGame : MainScreenGame {
    using MainScreenGame::MainScreenGame;
    static constexpr int Wearer = 1001;  // the helmet has eleven stars and five holes, the armour four and three

    // Gives a copy, so call it again after a change. A type the hero doesn't wear gives an empty
    // EquipInfo.
    static EquipInfo worn(int type) {
        for (auto& entry : getHeroByTemplateId(Wearer)->EquipList)
            if (entry.EquipType == type) return *entry.Equip;
        return {};
    }
    // The piece has to be in the bag, as the result of the search is used unchecked.
    static EquipInfo inBag(int templateId) {
        auto& bag = *g_GameData::EquipList;
        return **std::ranges::find(bag, templateId, &EquipInfo::TemplateId);
    }
    static std::int64_t gems(int id) { return getResourceByType(EResourceType::Gem, id); }

    void hold(int type, int id, std::int64_t count) {
        player().stack(type, id).Count = count;
        run(1.2);
    }
    void edit(const EquipInfo& piece, const std::function<void(EquipInfo&)>& how) {
        how(*player().equip(piece.EquipId));
        run(1.2);
    }
    void forge(int type, const char* tab) {
        showEquipDetailWnd(Wearer, worn(type));
        run(0.6);
        press(tab);
    }
    Panel cell(std::string_view list, int index) { return Panel(*dynamic_cast<ListView&>(part(list)).cell(index)); }
    // Goes through the cell because the same id occurs in each cell of the list.
    void pressCell(std::string_view list, int index, std::string_view id) { press(cell(list, index).part(id)); }
    void celebrate(std::string_view wnd) {  // until that window is on top again
        run(3);
        backTo(wnd);
    }
    bool says(int text) { return notice() == getStringTable(text); }
};

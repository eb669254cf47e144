// Runes are raised, locked, and broken down to dust.
#include "engine/base/random.h"
#include "game/common/tables/resource_tables.h"
#include "protocol/rune.h"
#include "protocol/smelt.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/things.h"

// Every third level adds a sub attribute, or raises one if the rune's quality has no room for more.
static void growSubAttrs(MowenInfo& rune) {
    // The level has already been raised when this runs, so new levels 4, 7 and 10 get through: (4
    // - 1) % 3 is 0, while level 5 leaves 1 and returns.
    constexpr int LevelsPerStep = 3;
    if ((rune.Level - 1) % LevelsPerStep) return;
    // Quality 4 makes room for three sub attributes if MaxSubAttrs allows it, and the lowest
    // qualities still get one.
    int room = std::clamp(qnMowenTable[rune.TemplateId].quality - 1, 1, MaxSubAttrs);
    if (std::ssize(rune.SubAttrList) < room) return rune.SubAttrList.push_back(rollSubAttr(rune));
    // The list holds at least `room` entries by now, so the index is valid.
    SubAttrInfo& sub = rune.SubAttrList[random(0, room - 1)];
    // The value counts as `Level` equal shares and gains one more: 30 at level 3 becomes 40 at
    // level 4. Dividing has to come before the level goes up.
    sub.SubAttr.Value += sub.SubAttr.Value / sub.Level;
    ++sub.Level;
}

static MowenInfo& needRune(Player& player, const std::string& id) {
    return need(player.rune(id), EErrorCode::NotOwned);
}

SERVE(GS_Mowen_LevelUpgrade) {
    needFunction(player, EFuncType::Mowen);
    MowenInfo& rune = needRune(player, req.SrcSlot.MowenId);
    // Records are keyed by the rune's upgrade group and level, and having none for the next level
    // means the rune is at its cap.
    auto& next =
        need(mowenLevelRecords.getRecord(qnMowenTable[rune.TemplateId].upId, rune.Level + 1), EErrorCode::MaxLevel);
    player.pay(EMoneyType::Mochen, next.exp);
    ++rune.Level;
    growSubAttrs(rune);
}

SERVE(GS_Mowen_Collect) { needRune(player, req.SrcSlot.MowenId).Collected = req.Collected; }
SERVE(GS_Mowen_RemoveNew) { needRune(player, req.MowenId).New = false; }

SERVE(GS_Bag_MowenDecompose) {
    need(!req.MowenList.empty());
    std::int64_t dust = 0;
    for (auto& id : req.MowenList) {
        // Looked up afresh for each id, because the removal below changes the list. An id sent
        // twice is not found the second time.
        auto& bag = player.read(g_GameData::MowenList);
        auto rune = std::ranges::find(bag, id, &MowenInfo::MowenId);
        need(rune != bag.end(), EErrorCode::NotOwned);
        need(!(*rune)->Collected, EErrorCode::Locked);
        dust += mowenLevelRecords(qnMowenTable[(*rune)->TemplateId].upId, (*rune)->Level).deExp;
        player.remove(EResourceType::Mowen, id);
    }
    player.give(EResourceType::Money, EMoneyType::Mochen, dust);
}

// Only the red ones are still marked as new.
RICH_ROLE(runes) {
    for (auto& rune : player[g_GameData::MowenList])
        rune->New = qnMowenTable[rune->TemplateId].quality == EQuality::Red;
}

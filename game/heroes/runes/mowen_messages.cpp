/*
 * Sends the requests that concern one rune and handles their answers, two of them with a toast.
 * Locking and wearing name the rune by its slot, which getMowenSlot works out from the current
 * wearer at the moment of the call, so callers need not know where the rune is.
 */
#include "game/heroes/runes/mowen_messages.h"

#include "game/common/foundation/message.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/hero_handler.h"

ON_ACK(GS_Mowen_LevelUpgrade, change, toast(10676))  // "Upgraded!"
ON_ACK(GS_Mowen_Collect, change, toast(11333))       // "Done!"
ON_ACK(GS_Mowen_RemoveNew, change)

MowenSlot getMowenSlot(const MowenInfo& rune) {
    auto wearer = g_Self::kHeroHandler->getHeroBaseByMowenId(rune.MowenId);
    if (!wearer) return {.SlotType = EEquipSlotType::Bag, .MowenId = rune.MowenId};
    return {.SlotType = EEquipSlotType::Hero, .HeroTid = wearer->TemplateId, .MowenId = rune.MowenId};
}

void toggleMowenLock(const MowenInfo& rune) { send(GS_Mowen_Collect_Req{getMowenSlot(rune), !rune.Collected}); }

void markMowenSeen(const MowenInfo& rune) {
    // Sends nothing for a rune already seen, so callers may call this freely.
    if (rune.New) send(GS_Mowen_RemoveNew_Req{rune.MowenId}, Quiet{});
}

void wearMowen(const MowenInfo& rune, int heroTid) {
    // The destination names the rune worn there now, or has an empty id if the slot is free.
    auto worn = g_Self::kHeroHandler->getHeroMowenByPos(heroTid, qnMowenTable[rune.TemplateId].type);
    GS_Hero_MowenWear_Req request{
        .SrcSlot = getMowenSlot(rune),
        .DstSlot = {.SlotType = EEquipSlotType::Hero, .HeroTid = heroTid, .MowenId = worn ? worn->MowenId : ""}};
    // Only a worn rune has a HeroTid in its source slot. One from the bag is sent at once;
    // otherwise the player is asked first, with the wearer's name in the text.
    if (!request.SrcSlot.HeroTid) return send(request);
    std::string wearer = qnHeroTable[request.SrcSlot.HeroTid].name;
    showMessageBoxWnd(getStringTable(11258, wearer), [=] { send(request); });  // "Already equipped. Swap anyway?"
}

// The card of one thing in the bag. It follows changes to that thing, and closes when it is gone.
#include "game/common/foundation/holdings.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/bag/boxes.h"
#include "game/heroes/bag/info_panels.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/tips/tip_parts.h"

// Null for a thing without a table record. showBagItemDetailWnd tests this before opening, because
// refreshCommon dereferences the result.
static const ResourceRow* recordOf(const BagEntry& entry) { return getResourceRecord(entry.type, entry.templateId()); }

namespace {
// Keeps a copy of the entry it shows and uses it as the key to find the thing again after a
// change. Each refresh first clears the shared parts, then lets the panel function for the entry's
// type fill in the rest.
class tzBagItemDetailWnd : public qnBaseWnd {
public:
    tzBagItemDetailWnd() : qnBaseWnd("heroes/bagitemdetail") {
        say("textTitle", 11254);  // "Description"
        onTap("btnGetWay", [this] { showGetWayWnd(data.type, data.templateId(), 0); });
        // The handler gets no word of what changed, so an update of anything makes the card look
        // up its own thing again.
        for (auto* event : {&Event_Update_Item, &Event_Update_Equip, &Event_Update_Hero, &Event_Artifact_Data_Ack})
            onEvent(*event, [this] { onUpdateItem(); });
        // Opening a box closes the card even if more boxes of that stack are left.
        for (auto* opened : {&Event_RandBoxOpen_Ack, &Event_SelectBoxOpen_Ack, &Event_Bag_ComposeBoxOpen_Ack})
            onEvent(*opened, [this] { hide(); });
        // Collecting changes the lock and not the stack, so the lock alone is redrawn. The type is
        // tested first because the card may be showing something other than a gem.
        onEvent(Event_GemCollect_Ack, [this] {
            if (data.type == EResourceType::Gem) showGemCollectInfo(*this, data.stack.Id);
        });
    }

    // The entry must be stored before refreshCommon, which reads data, and refreshCommon must
    // precede the panel functions, which show again some of the buttons it hides.
    void refresh(const BagEntry& entry) {
        data = entry;
        refreshCommon();
        switch (entry.type) {
            case EResourceType::Equip: return showEquipInfo(*this, *entry.equip);
            case EResourceType::EquipFrag: return showFragInfo(*this, entry.stack);
            case EResourceType::Gem: return showGemInfo(*this, entry.stack);
            default: return showOtherInfo(*this, entry);
        }
    }

private:
    // Resets everything the previous thing may have left behind.
    void refreshCommon() {
        // The buttons are hidden here because the panel functions mention just their own:
        // showFragInfo, for example, never touches btnSmelt. The badge is reset for a like reason,
        // since the fragment and gem cards set none and would keep the one from an equipment card.
        showAwardHead(*this, data.type, data.templateId());
        text("owned", getStringTable(11053) + std::to_string(data.stack.Count));  // "Owned: "
        text("desc", recordOf(data)->desc);
        for (auto id : {"btnSell", "btnSmelt", "btnCollect", "locked", "buff"}) show(id, false);
        show("btnOpen");
        badge("btnOpen", [] { return false; });
    }

    // The old entry serves only for the search. What is found carries the new count, and an empty
    // result means that the thing is gone.
    void onUpdateItem() {
        if (auto now = findBagEntry(data)) refresh(*now);
        else hide();
    }

    BagEntry data;
};
}

// An unknown thing is logged and no window opens, so a table that lags behind the bag costs the
// player one card and not a null dereference.
void showBagItemDetailWnd(const BagEntry& entry) {
    if (recordOf(entry)) openWnd<tzBagItemDetailWnd>(entry);
    else warning("the bag holds an unknown thing: %d of type %d", entry.templateId(), entry.type);
}

// The samples take the first entry of a tab, so they need a bag with something on it.
static void sampleOfItems(int tab) { showBagItemDetailWnd(getBagItemList(tab).at(0)); }
static void sampleOfEquip(int tab) { showBagItemDetailWnd(g_Self::kEquipHandler->getBagEquipList(tab).at(0)); }
WINDOW(tzBagItemDetailWnd, [] { sampleOfItems(EBagItemTab::Boxes); })
WINDOW(tzBagItemDetailWnd__Props, [] { sampleOfItems(EBagItemTab::Props); })
WINDOW(tzBagItemDetailWnd__Gem, [] { sampleOfItems(EBagItemTab::Gems); })
WINDOW(tzBagItemDetailWnd__Equip, [] { sampleOfEquip(EEquipTab::All); })
WINDOW(tzBagItemDetailWnd__Fragments, [] { sampleOfEquip(EEquipTab::Fragments); })

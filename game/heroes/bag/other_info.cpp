// The bag's card for items, props, boxes and moneys
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/sale.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/artifacts/artifact_windows.h"
#include "game/heroes/bag/box_preview.h"
#include "game/heroes/bag/boxes.h"
#include "game/heroes/bag/info_panels.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/bag/selling.h"
#include "protocol/looks.h"

// Ids in the string table, passed to the button by say. ComposeText is the number that the
// fragment and gem cards use for "Combine".
constexpr int ActivateText = 10166, UpgradeText = 10167, UseText = 10169, ComposeText = 10138, OpenText = 10168;

namespace {
// Describes the button as data, so the choice for each kind of thing stays apart from the drawing.
// A default-constructed one means that there is nothing to do with the thing.
struct OpenButton {
    int title = 0;  // 0: no button
    bool lit = false;
    std::function<void()> open{};
};
}

// Finds the artifact through the props that belong to it; it is awake once the handler has
// information about it. Props without an artifact give false.
static bool isArtifactAwake(int propsId) {
    return std::ranges::any_of(qnArtifactTable, [=](auto& artifact) {
        return artifact.propsId == propsId && g_Self::kArtifactHandler->getArtifactInfo(artifact.id);
    });
}

// For head frames and styles the request is the same whether the look is new or already unlocked;
// only the caption and badge differ. An awake artifact leads to its window, and one not yet awake
// sends an activation request. Types not listed here get no button.
static OpenButton buttonOfProps(int id) {
    switch (qnPropsTable[id].type) {
        case EPropsType::HeadFrame:
            return {isNewLook(id) ? ActivateText : UseText, isNewLook(id),
                    [id] { send(GS_Bag_HeadFrameActive_Req{id}); }};
        case EPropsType::PlayerStyle:
            return {isNewLook(id) ? ActivateText : UseText, isNewLook(id),
                    [id] { send(GS_Bag_PlayerStyleActive_Req{id}); }};
        case EPropsType::Artifact:
            if (isArtifactAwake(id)) return {UpgradeText, false, showArtifactFateWnd};
            return {ActivateText, true, [id] { send(GS_Bag_ArtifactActive_Req{id}); }};
        // qnPropsHandler also sends this request by itself, so the button is a second way for a
        // book that is still in the bag, and it carries no badge.
        case EPropsType::SkillBook: return {ActivateText, false, [id] { send(GS_Bag_SkillBookActive_Req{id}); }};
        default: return {};
    }
}

// A box that can't be opened yet, such as a compose box short of pieces, gets no button at all.
// The stack is copied into the action, since the entry may be gone by the time of the tap.
static OpenButton buttonOf(const BagEntry& entry) {
    const StackInfo& stack = entry.stack;
    if (entry.type == EResourceType::Props) return buttonOfProps(stack.Id);
    if (entry.type != EResourceType::Box || !canOpenBox(stack)) return {};
    return {isComposeBox(stack.Id) ? ComposeText : OpenText, false, [stack] { openBox(stack); }};
}

// Tests for 0 first, because 0 stands for no limit and not for a moment long past. With one second
// left the remaining time is shown, and with none left "Expired".
static std::string lifeOf(const StackInfo& props) {
    if (!props.ExpireTm) return getStringTable(10054);  // "permanent"
    double left = secondsUntil(props.ExpireTm);
    return left > 0 ? getExpireTime(left) : getStringTable(10055);  // "Expired"
}

// For a compose box the stack's count is a number of pieces, shown against boxCost, the number one
// box takes.
static void showBox(const Panel& card, const StackInfo& boxes) {
    const BoxRow& box = qnBoxTable[boxes.Id];
    card.state("", isComposeBox(box.id) ? "composeBox" : "box");
    card.text("kind", getBoxTypeName(box.type));
    showBoxPreview(card.panel("contents"), box.id);
    if (isComposeBox(box.id)) showBagPieces(card, boxes.Count, box.boxCost);
}

void showOtherInfo(qnBaseWnd& card, const BagEntry& entry) {
    card.state("", entry.type == EResourceType::Props ? "props" : "thing");
    card.say("kind", entry.type == EResourceType::Money ? 10056 : 10059);  // "Currency", "Material"
    card.text("life", getStringTable(10428) + lifeOf(entry.stack));        // "Valid: "
    // Must come after the general state and kind are set, because showBox replaces both with those
    // of the box.
    if (entry.type == EResourceType::Box) showBox(card, entry.stack);

    OpenButton button = buttonOf(entry);
    // The title doubles as the condition: 0 hides the button and skips the caption, as there is no
    // text to look up.
    card.show("btnOpen", button.title);
    if (button.title) card.say("btnOpen", button.title);
    // The value is copied because button is a local variable, gone when the badge asks.
    card.badge("btnOpen", [lit = button.lit] { return lit; });
    card.onTap("btnOpen", button.open);
    card.show("btnSell", isSellable(entry.type, entry.stack.Id));
    card.onTap("btnSell", [entry] { showBagItemSellWnd(entry); });
}

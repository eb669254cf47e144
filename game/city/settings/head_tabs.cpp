// Choosing the player's picture from their heroes, and the frame around it
#include "game/city/settings/set_tabs.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/social/players/looks.h"
#include "protocol/looks.h"

// Sorts copies, so the order of the player's own hero list is left alone. Stars decide first, then
// quality, then the template id, all descending: 5 stars with quality 1 come before 4 stars with
// quality 3.
static std::vector<int> ownHeads() {  // the best heroes first
    std::vector<HeroBaseInfo> heroes;
    for (auto& hero : *g_GameData::HeroList) heroes.push_back(hero->HeroBaseInfo);
    std::ranges::sort(heroes, std::greater{},
                      [](auto& hero) { return std::tuple(hero.Star, hero.Quality, hero.TemplateId); });
    std::vector<int> heads;
    for (auto& hero : heroes) heads.push_back(hero.TemplateId);
    return heads;
}

void tzSetWnd_Head::refresh() { onHeadSel(g_Self::getHeadId()); }
// Selects the same head again, which moves the "worn" mark after a change without losing what the
// player is looking at.
void tzSetWnd_Head::onNewData() { onHeadSel(headId); }

// Selecting is a local preview: the banner shows the head, but the server hears of it when
// "wearHead" is tapped. The list is filled again on each choice because its marks depend on
// headId, which must therefore be set first.
void tzSetWnd_Head::onHeadSel(int id) {
    headId = id;
    showBanner(*this, g_GameData::RoleBaseInfo->StyleId, headId, g_Self::getHeadFrameId());
    // "You are already using this picture."
    onTap("wearHead", id == g_Self::getHeadId() ? 10794 : 0, [id] { send(GS_Reset_HeadId_Req{id}); });
    list("heads").fill(ownHeads(), [this](Panel cell, int head) {
        cell.picture("picture", getPlayerHeadIconPath(head));
        cell.show("chosen", head == headId);
        cell.show("worn", head == g_Self::getHeadId());
        cell.onTap("choice", [this, head] { onHeadSel(head); });
    });
}

// A frame can be activated while it is still locked and at least one of its items is in the bag.
static bool canActivate(const HeadFrameRow& frame) {
    return !g_Self::isHeadFrameUnLocker(frame.id) && getResourceByType(EResourceType::Props, frame.propsId) > 0;
}

tzSetWnd_HeadFrame::tzSetWnd_HeadFrame(Panel page) : Panel(page) {
    onTap("activate", [this] { onActivate(); });
    // The badge needs no condition of its own, since refreshDetail() shows the button just for
    // frames that can be activated.
    badge("activate", [] { return true; });
}

void tzSetWnd_HeadFrame::refresh() {
    // A request from an earlier visit must not pull the selection away from the frame now worn.
    reqId.reset();
    onHeadFrameSel(g_Self::getHeadFrameId());
}
// If the player activates frame 7 and looks at frame 9 before the answer comes, the update brings
// him back to 7. The request is remembered until refresh() clears it.
void tzSetWnd_HeadFrame::onNewData() { onHeadFrameSel(reqId.value_or(headFrameId)); }

void tzSetWnd_HeadFrame::onHeadFrameSel(int id) {
    headFrameId = id;
    refreshDetail();
    list("frames").fill(getHeadFrameList(), [this](Panel cell, const HeadFrameRow* frame) {
        cell.picture("head", getRoundHeadPath(g_Self::getHeadId()));
        cell.picture("picture", frame->icon);
        cell.show("chosen", frame->id == headFrameId);
        cell.show("worn", frame->id == g_Self::getHeadFrameId());
        // A locked frame shows either the lock or, when its item is in the bag, the sign that it
        // waits; an unlocked one shows neither.
        cell.show("lock", !g_Self::isHeadFrameUnLocker(frame->id) && !canActivate(*frame));
        cell.show("waits", canActivate(*frame));
        cell.badge("choice", [frame] { return canActivate(*frame); });
        cell.onTap("choice", [this, frame] { onHeadFrameSel(frame->id); });
    });
}

void tzSetWnd_HeadFrame::refreshDetail() {
    constexpr std::array Raised{EAttrType::HP, EAttrType::PhysicAttack, EAttrType::PhysicDefend, EAttrType::MagicAttack,
                                EAttrType::MagicDefend};
    auto& frame = qnHeadFrameTable[headFrameId];
    showBanner(*this, g_GameData::RoleBaseInfo->StyleId, g_Self::getHeadId(), headFrameId);
    text("frameName", frame.name);
    quality("frameName", frame.quality);
    text("frameDesc", frame.desc);
    // One rate applies to all five attributes; it is stored as a fraction, so 0.05 is passed on as
    // 5.
    slots("rates").fill(Raised, [&](Panel row, int attr) {
        qnHeroHelper::setHeroAttrTip(row, attr);
        row.text("value", "+" + percent(frame.rate * 100));
    });
    // The two buttons exclude each other, because canActivate() is false for an unlocked frame.
    show("activate", canActivate(frame));
    show("wearFrame", g_Self::isHeadFrameUnLocker(headFrameId));
    // "You are already wearing this frame."
    onTap("wearFrame", headFrameId == g_Self::getHeadFrameId() ? 10536 : 0, [this] { onChange(); });
}

void tzSetWnd_HeadFrame::onActivate() {
    if (g_Self::isHeadFrameUnLocker(headFrameId)) return g_Bubble.bubbleInfo(10535);  // "You already own this frame."
    // Noted before sending, so that onNewData() can return to this frame. The request itself names
    // the item that is used up, not the frame.
    reqId = headFrameId;
    send(GS_Bag_HeadFrameActive_Req{qnHeadFrameTable[headFrameId].propsId});
}

void tzSetWnd_HeadFrame::onChange() {
    if (!g_Self::isHeadFrameUnLocker(headFrameId)) return g_Bubble.bubbleInfo(10537);  // "Unlock this frame first."
    reqId = headFrameId;
    send(GS_Reset_HeadFrameId_Req{headFrameId});
}

/*
 * Draws one floor of the tower according to where it lies from the player's own level. At level 5,
 * floor 5 offers the quick fight, floor 6 the fight or the chest, and floor 7 and up show a
 * mystery or a closed chest. The tower's window calls refresh with a new floor number whenever the
 * rows shift; refreshPlayer can also run alone when the other players' data arrives, and then uses
 * the floor kept from the last refresh.
 */
#include "game/modes/tower/pata_item.h"

#include "game/common/tables/player_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item_icon.h"
#include "game/modes/attempts/attempts.h"
#include "game/modes/tower/pata_handler.h"

static auto& tower = g_Self::kPataHandler;

void tzPataItem::refresh(int floor) {
    level = floor;
    int own = g_GameData::PataInfo->Level;
    bool isOwn = floor == own, isNext = floor == own + 1, isBox = isBoxLayer(floor);
    bool isBuilt = floor <= int(qnPataPassAwardTable.size());
    // Asked for the next floor only; elsewhere the text stays empty and the limit hidden.
    std::string closed = isNext ? whyClosed(pataCaps, floor) : "";
    run();
    refreshPlayer();

    show("badge", floor > 0 && floor >= own);
    say("floor", 11591, floor);  // "Floor %d"
    slots("awards").fill(getPataFloor(floor).awardList);
    show("awardPanel", isOwn ? floor > 0 : isNext && !isBox && tower->NpcInfo);
    show("box", isBox && floor > own);
    show("mystery", !isBox && floor > own + 1);
    show("", isBuilt || isNext);  // above the top floor, the next one announces more to come
    showGuardian(isNext && !isBox);

    // Level 0 is the ground: it has no button even when the player stands on it.
    show("btnTouch", isOwn ? floor > 0 : isNext && closed.empty());
    say("btnTouch", isOwn ? 10874 : isBox ? 10218 : 10875);  // "Quick fight", "Claim", "Fight"
    picture("btnTouch", isOwn ? "ui/button_red" : "ui/button_orange");
    show("limit", !closed.empty());
    text("limitText", closed);
}

void tzPataItem::showGuardian(bool isNext) const {
    // NpcInfo may be empty, and it is read below only when this holds.
    bool known = isNext && tower->NpcInfo;
    show("guardian", known);
    show("power", known);
    if (!known) return;
    part<qnHeroAvatar>("guardian").refresh(tower->NpcInfo->HeadId);
    text("fv", foramatCurrency(tower->NpcInfo->FV));
}

void tzPataItem::refreshPlayer() const {
    auto players = tower->getPlayers(level);
    show("players", level > 0 && level >= g_GameData::PataInfo->Level && !players.empty());
    slots("heads").fill(players, [](Panel place, const PataPlayer& player) {
        place.picture("head", getRoundHeadPath(player.RoleBaseInfo.HeadId));
        place.picture("frame", qnHeadFrameTable[player.RoleBaseInfo.HeadFrameId].icon);
    });
    // The tap keeps its own copy, so it opens the same players whose heads were drawn.
    onTap("players", [players] { showPataPlayersWnd(players); });
}

void tzPataItem::onFightAck() const {
    // The `::` picks the free function that makes an action; a plain `show` would find the panel's
    // own method. The button goes after 1/6 s, the awards 1/15 s later.
    run().wait(1 / 6.f).act("btnTouch", ::show(false)).wait(1 / 15.f).act("awardPanel", ::show(false));
}

/*
 * Puts a name plate and a tappable area over each building and leads the player through
 * constructing those that open with the campaign. The manager picks the one building that is next,
 * then refreshes all nodes, which derive their state from it and from the list of finished
 * buildings. A tap on a ready site plays the construction and then reports it to the server. The
 * answer refreshes everything and enters the new building's feature.
 */
#include "game/city/map/map_nodes.h"

#include "engine/scene/layout/box.h"
#include "engine/scene/layout/layout.h"
#include "game/city/map/city_map.h"
#include "game/city/map/marks.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/news.h"
#include "game/heroes/flags/flag_handler.h"
#include "protocol/building.h"

EVENT(Event_BuildingReport_Ack)
ON_ACK(GS_Func_BuildingReport, PUT_IN(FuncAwardInfo, BuildingList), Event_BuildingReport_Ack)

static const FunctionRow* lockOf(const MainMapRow& row) { return qnFunctionUnlockTable.getRecord(row.type); }

static void hoistTeamFlag(CityHouse& house) {
    auto look = g_Self::kFlagHandler->getShownFlag();
    if (look) house.hoist(look->id, g_Self::kFlagHandler->getTeamFlag()->Star);
    else house.hoist(0, 0);
}

tzMainMapNode::tzMainMapNode(tzMainMap& map, const MainMapRow& record)
    : record(record), house(map.stand(std::make_unique<CityHouse>(record))), map_(map), panel_(*this) {
    id = format("building%d", record.id);
    position = house.position;
    setSize({float(record.content[0]), float(record.content[1])});
    // Places the node's position 30 above its lower edge. pickTest() uses the same 30, so both
    // must change together.
    anchor = {0.5f, 30 / size().height};
    spriteBg = &adopt(loadLayout("city/plate"));
    static_cast<Box&>(*spriteBg).room.width = 330;  // a long name is wider than its building
    spriteBg->position = {size().width / 2, 16};
    Panel(*spriteBg).everySecond("marks", [this] { refreshMarks(); });  // before the plate places them
}

void tzMainMapNode::refresh() {
    // Everything starts from the finished state, which is what a building without a row in the
    // unlock table keeps.
    canBuildingUnclock = doUnlocking = false;
    unclockState = Built;
    panel_.text("name", std::string(record.name));
    if (record.type == EFuncType::Flag) hoistTeamFlag(house);
    auto lock = lockOf(record);
    if (!lock) return;
    bool closed = isLockNoTip(record.type);
    panel_.state("plate", closed ? "locked" : "open");
    // Such a building is never under construction: it stays Built and is merely dimmed until the
    // level is reached. A tap then ends in isLockAndTip().
    if (lock->unlockType == EUnlockType::RoleLevel) {
        panel_.text("level", closed ? getStringTable(10014, lock->unlockVal) : "");  // "Lv.%d"
        house.showHouse(!closed);
    }
    if (lock->unlockType != EUnlockType::MainLevel) return;
    auto& manager = map_.mapNodeMgr;
    bool built = manager.isBuildingUnlock(record.id);
    // Of the buildings not yet built, only the manager's choice is a site; the others are bare
    // lots without a plate, and so can't be tapped.
    unclockState = built ? Built : record.id == manager.curLockBuildingId ? Current : Hidden;
    spriteBg->visible = unclockState != Hidden;
    if (unclockState == Built) return house.showHouse();
    if (unclockState == Hidden) return house.showLot();
    // The current level isn't passed yet, hence - 1. On level 8 with 10 required, 7 are passed:
    // the site gets 0.7, the ring 70 and the text 7 and 10. `wanted` is at least 1 because it is a
    // divisor.
    int passed = g_Progress.getCurForceId() - 1, wanted = std::max(1, lock->unlockVal);
    canBuildingUnclock = passed >= lock->unlockVal;
    house.showSite(std::min(1.f, float(passed) / wanted));
    panel_.state("plate", canBuildingUnclock ? "ready" : "building");
    // Rounded up, so the first level passed already shows, and kept at 99 at most; that the site
    // is ready is told by the plate's state instead.
    panel_.bar("ring", std::min(99.f, std::ceil(100.f * passed / wanted)), 100);
    panel_.text("progress", format(getLayoutTable("chap:%d/%d"), std::min(passed, lock->unlockVal), lock->unlockVal));
}

// The tag for something new takes precedence over the dot, and neither appears before the house is
// finished.
void tzMainMapNode::refreshMarks() {
    bool isNew = unclockState == Built && isBuildingNew(record.type);
    panel_.show("new", isNew);
    panel_.show("dot", !isNew && unclockState == Built && doesBuildingWait(record.type));
}

// Reads what the last refreshMarks() left on the plate rather than asking again.
bool tzMainMapNode::redPoint() const { return panel_.part("dot").visible; }

// Names keep their size on the screen, whatever the zoom.
void tzMainMapNode::onTick(float) { spriteBg->parent()->scale = Point{1, 1} * (1 / map_.zoom()); }

bool tzMainMapNode::pickTest(Point onMap) const {
    Rect area{position.x - size().width / 2, position.y - 30, size().width, size().height};
    return spriteBg->visible && area.contains(onMap);
}

// The plate's pulse comes first and onClick() follows after 0.1 seconds, so the state that counts
// is the one at that later moment.
void tzMainMapNode::doClickAction() {
    if (doUnlocking) return;
    spriteBg->run(sequence(scaleTo(0.05f, 1.1f), scaleTo(0.05f, 1), call([this] { onClick(); })), "tap");
}

void tzMainMapNode::onClick() {
    // Has to come before the lock check: a site that is ready is built by this tap, not entered.
    if (canBuildingUnclock) return onMainLevelLockClick();
    if (!isLockAndTip(record.type)) fire(map_.onEnterFeature, record.type);
}

void tzMainMapNode::onMainLevelLockClick() {
    // Sets the flag and tests its old value in one step, so a second call can't start another
    // construction.
    if (std::exchange(doUnlocking, true)) return;
    if (g_Audio) g_Audio->playSound(AudioDefine::UI_BUILDING);
    house.build();
    panel_.state("plate", "open");
    run(sequence(delay(CityHouse::BuildTime), call([this] {
                     doUnlocking = false;
                     // Noted before the request goes out, because onBuildingReportAck() takes from
                     // it which house to enter.
                     map_.mapNodeMgr.curUnlockBuildingId = record.id;
                     send(GS_Func_BuildingReport_Req{.BuildingId = record.id});
                 })),
        "build");
}

tzMainMapNodeMgr::tzMainMapNodeMgr(tzMainMap& map) : map_(map) {
    listeners_.on(Event_BuildingReport_Ack, [this] { onBuildingReportAck(); });
}

bool tzMainMapNodeMgr::isBuildingUnlock(int building) const {
    auto& built = g_GameData::FuncAwardInfo->BuildingList;
    return std::ranges::find(built, building, &BuildingEntry::BuildingId) != built.end();
}

// The building with the lowest chapter; among equals, the last in the table
void tzMainMapNodeMgr::getCanUnlockRecord() {
    // Stays 0 when nothing is left to build. With the chapters 5, 3 and 3 still open, the third
    // row is chosen, as an equal value replaces the earlier one.
    curLockBuildingId = 0;
    int least = std::numeric_limits<int>::max();
    for (auto& row : qnMainMapTable) {
        auto lock = lockOf(row);
        if (!lock || lock->unlockType != EUnlockType::MainLevel || lock->unlockVal > least) continue;
        if (isBuildingUnlock(row.id)) continue;
        least = lock->unlockVal;
        curLockBuildingId = row.id;
    }
}

void tzMainMapNodeMgr::initNodes() {
    // Must precede the loop, since each node compares its id with curLockBuildingId as it
    // refreshes.
    getCanUnlockRecord();
    for (auto& row : qnMainMapTable) {
        // A reference into the list, so the assignment below stores the new node. Later calls find
        // it there and only refresh it.
        auto& node = nodelist[row.id];
        if (!node) {
            // With y from 0 to 1800 this gives 2200 to 4000: above the houses, which end at about
            // 2000, and above the sky at 2100. Nearer plates cover farther ones.
            node = &map_.adopt(std::make_unique<tzMainMapNode>(map_, row), 4000 - row.position[1]);
            // The picture hangs lower than the house's position by Foot, so its lights must, too.
            map_.sky.shine(node->house.picture(), node->position - Point{0, CityHouse::Foot});
        }
        node->refresh();
    }
    // Also fires with null, which tells the listener that no building is ready any more.
    fire(map_.onNewBuldCanUnlock, getCanUnlockBuild());
}

// At most one node can be ready, as only the Current one sets canBuildingUnclock.
tzMainMapNode* tzMainMapNodeMgr::getCanUnlockBuild() const {
    auto ready = std::ranges::find_if(nodelist, [](auto& entry) { return entry.second->canBuildingUnclock; });
    return ready == nodelist.end() ? nullptr : ready->second;
}

// The new house opens its feature, if the player is still in the city.
void tzMainMapNodeMgr::onBuildingReportAck() {
    // The refresh turns the reported building into a finished one first; otherwise the click below
    // would meet it in its old state.
    initNodes();
    // Taking the id resets it to 0, so another answer without a construction of its own enters
    // nothing.
    auto built = nodelist.find(std::exchange(curUnlockBuildingId, 0));
    if (built == nodelist.end() || Windows::place() != Windows::find("tzMainWnd")) return;
    // The reference is weak because the news may run later, when the map and its nodes are perhaps
    // gone.
    auto enter = [house = Weak(built->second)] {
        if (house) house->onClick();
    };
    news(ifStillHere(enter), OfTap{});
}

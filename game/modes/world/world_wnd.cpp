// The world map: eight lands, one above the other, with a road from dungeon to dungeon and fog over what lies ahead.
#include "engine/scene/layout/layout.h"
#include "engine/scene/scroll.h"
#include "engine/scene/sprite.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/new_tag.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/world/world_windows.h"

using g_Self::kWorldHandler;

// Only the middle of a land or fog uses MapWidth, so both sit at x = 360. DotsApart is the
// smallest gap between road dots, because addRoadTo rounds the number of gaps down.
constexpr float MapWidth = 720, DotsApart = 34;
constexpr float LandOverlap = 30;  // a land's uneven upper edge lies over the next one
constexpr float FogHeight = 460;   // as in its layout
constexpr float FogLifts = 1.2f;
constexpr int EventNames = 18020;  // + EWorldEventType: "Being prepared", "Dice" ...
namespace {
// Lands are placed at Lands - area.id: area 3 gets depth -3 and area 4 gets -4. That keeps them
// below Road and lets a land with a lower id lie over the next one.
enum Depth { Lands, Road, Nodes, Fog };
}

// Returns the table's own row rather than a copy, so that showChapter can compare addresses.
const DungeonChapterRow& currentChapter() { return qnDungeonChapterTable[kWorldHandler->getCurChapterId()]; }
std::string chapterName(int chapterId) { return qnWorldMapNodeTable[qnDungeonChapterTable[chapterId].bigMapId].name; }

static Point placeOf(int nodeId) {
    auto [x, y] = qnWorldMapNodeTable[nodeId].position;
    return {float(x), float(y)};
}

// The order of the tests decides the message. With chapter 5 current, tapping 3 names the place of
// chapter 5, and tapping 7 names its level while it isn't open, otherwise the place of chapter 6.
static void enterChapter(const DungeonChapterRow& chapter) {
    int current = kWorldHandler->getCurChapterId();
    if (chapter.id == current) showWorldDungeonWnd();
    else if (chapter.id < current)
        g_Bubble.bubbleInfo(18001, chapterName(current));  // "Cleared. Your heroes are at %s."
    else if (!kWorldHandler->getChapterIsOpen(chapter.id))
        g_Bubble.bubbleInfo(18002, chapter.roleLvl);               // "Opens at Lv.%d"
    else g_Bubble.bubbleInfo(18003, chapterName(chapter.id - 1));  // "Clear %s first"
}

// The lambdas keep a reference to the chapter and the badge compares its address, so pass a row of
// the table itself, never a local copy.
static void showChapter(Panel node, const DungeonChapterRow& chapter) {
    int current = kWorldHandler->getCurChapterId();
    node.show("", kWorldHandler->isAreaOpenById(qnWorldMapNodeTable[chapter.bigMapId].aid));
    node.picture("site", chapter.site);
    node.text("lbName", chapterName(chapter.id));
    node.state("", chapter.id == current ? "current" : chapter.id < current ? "passed" : "locked");
    // Asks for the current chapter whenever the condition runs, instead of keeping the value of
    // current from this call.
    node.badge("plate", [&chapter] { return &chapter == &currentChapter() && kWorldHandler->hasRedPoint(); });
    node.onTap("go", [&chapter] { enterChapter(chapter); });
}

static void showResource(Panel node, int nodeId) {
    const NodeRes* res = kWorldHandler->getResInfoByNodeId(nodeId);
    // Without resource info the node is hidden, and the return below comes before res is
    // dereferenced.
    node.show("", res);
    if (!res) return;
    auto& yield = qnWorldResTable[res->ResId].outRes;
    node.picture("yield", getAwardIconPath(yield.Type, yield.Id));
    node.plainText("lbName", res->Holder.RoleName);
    node.state("", res->HoldTm ? "own" : "");
    // Captures the id rather than res, so a later tap doesn't depend on the handler still holding
    // that record.
    node.onTap("go", [nodeId] { send(GS_WorldRes_NodeData_Req{{nodeId}}); });
}

// Kind 0 stands for nothing running: the site gets name 18020 and a tap only shows a bubble. Kind
// 1 gets name 18021 and the running state, and a tap asks the server to open the event.
static void showSite(Panel node, int nodeId) {
    auto event = kWorldHandler->getEventInfoByNodeId(nodeId);
    node.show("", kWorldHandler->isAreaOpenById(qnWorldMapNodeTable[nodeId].aid));
    auto [kind, end] = event.value_or(SiteEvent{});
    node.picture("sign", format("world/event/%d", kind));
    node.say("lbName", EventNames + kind);
    node.state("", kind ? "running" : "");
    // When a running event's time is over, the site is drawn again from what the handler then
    // reports. The test on kind keeps a site without an event from redrawing itself.
    node.countdown("time", double(end), {.over = [=] {
                       if (kind) showSite(node, nodeId);
                   }});
    node.onTap("go", [=] {
        if (kind) send(GS_WorldEvent_Open_Req{{nodeId}});
        else g_Bubble.bubbleInfo(18004);  // "Something is being prepared here. Come back later."
    });
}

namespace {
// The constructor builds lands, fog, nodes and road once from the tables. Afterwards the methods
// only change the state of those parts, finding them by the names that nodeName and fogName give.
class tzWorldWnd : public qnBaseWnd {
public:
    tzWorldWnd()
        : qnBaseWnd("modes/world", {.full = true, .outside = "", .newTag = ENewTagType::World}), map_(part("map")) {
        float bottom = 0;
        // Each area starts where the one before it ended, so the rows must come in ascending order
        // of top. With tops 500 and 1100, the first area spans 0 to 500 and the second 500 to
        // 1100.
        for (auto& area : qnWorldMapAreaTable) addArea(area, std::exchange(bottom, float(area.top)));
        for (auto& node : qnWorldMapNodeTable) addNode(node);
        for (auto& chapter : qnDungeonChapterTable) addRoadTo(chapter);
        money({EMoneyType::Diamond, EMoneyType::Gold});
        showMainMenu(panel("menuPanel"), EMainMenuTab::World);
        // These events redraw the nodes only; the fog stays as it is.
        for (auto* event : {&Event_Update_WorldInfo, &Event_Update_WorldRes, &Event_Update_WorldEventInfo})
            onEvent(*event, [this] { showNodes(); });
        onEvent(Event_World_OpenFog_Ack, [this] { update(); });
        // Forgetting the area after a failure lets the next update() ask for it again.
        Panel::onEvent(Event_Failed<GS_World_OpenFog_Req>, [this] { areaAsked_ = 0; });
    }

    // The order matters. Clearing areaAsked_ first lets update() ask again, and showing the fog
    // with 0 removes it at once from areas that are already open. The showFog calls in update()
    // then find it hidden and don't animate it.
    void refresh() {
        areaAsked_ = 0;
        for (auto& area : qnWorldMapAreaTable) showFog(area, 0);
        update();
        // Zero matches no chapter, so the next frame scrolls to the current one. Otherwise the
        // view stays where it was unless the chapter has changed.
        if (!isUnasked()) chapterInView_ = 0;
        g_Guide->execGuide(GUIDE_STEP_IDLE);
    }

    void onRestoreRender() override { update(); }
    // Checked every frame because the view may not have its size yet. Until it has, lookAtChapter
    // leaves chapterInView_ alone and is simply called again.
    void onFrameUpdate(float) override {
        if (chapterInView_ != currentChapter().id) lookAtChapter();
    }

    void onBackspace() override {
        hide();
        showMain();
    }

private:
    static std::string nodeName(int nodeId) { return format("node%d", nodeId); }
    static std::string fogName(int areaId) { return format("fog%d", areaId); }

    // Containers position the layouts placed in them, so each part hangs on a plain node instead.
    Panel place(std::string_view layout, std::string name, Point at, Depth depth) {
        // The peg carries position and depth, which leaves the layout's own root free for showFog
        // to fade and scale.
        Node& peg = map_.adopt(std::make_unique<Node>(), depth);
        peg.position = at;
        Node& made = peg.adopt(loadLayout(layout));
        // showFog and showNodes look the layout up by this id later.
        made.id = std::move(name);
        return Panel(made);
    }

    // Between bottom 500 and top 1100 the land is centred at 800 and is 660 high, so it reaches
    // LandOverlap beyond both edges.
    void addArea(const WorldMapAreaRow& area, float bottom) {
        float top = float(area.top), middle = (bottom + top) / 2;
        auto& land = map_.adopt(std::make_unique<Sprite>(area.land), Lands - area.id);
        land.setSize({land.size().width, top - bottom + 2 * LandOverlap});
        land.position = {MapWidth / 2, middle};
        Panel fog = place("modes/tb_world_fog", fogName(area.id), {MapWidth / 2, middle}, Fog);
        // Only the clouds and the touch area are stretched to the height of the land; scaling the
        // whole layout would distort the hint's text.
        fog.part("clouds").scale.y = fog.part("touch").scale.y = (top - bottom) / FogHeight;
        fog.onTap("touch", [&area] {
            if (area.dungeonId) g_Bubble.bubbleInfo(fogReason(area));
        });
    }

    // A type other than Dungeon or Resource gets the event layout.
    void addNode(const WorldMapNodeRow& node) {
        const char* layout = node.type == EWorldNodeType::Dungeon    ? "modes/tb_world_dungeon"
                             : node.type == EWorldNodeType::Resource ? "modes/tb_world_resource"
                                                                     : "modes/tb_world_event";
        place(layout, nodeName(node.id), placeOf(node.id), Nodes);
    }

    // Joins a chapter to the one with the preceding id; the first chapter has none and gets no
    // road. Nodes 340 apart give 10 gaps and so 9 dots, as the ends are left to the nodes. Below
    // 68 apart there are no dots.
    void addRoadTo(const DungeonChapterRow& chapter) {
        auto before = qnDungeonChapterTable.getRecord(chapter.id - 1);
        if (!before) return;
        Point from = placeOf(before->bigMapId), way = placeOf(chapter.bigMapId) - from;
        int dots = int(std::hypot(way.x, way.y) / DotsApart);
        for (int dot = 1; dot < dots; ++dot)
            map_.adopt(std::make_unique<Sprite>("campaign/dot"), Road).position =
                from + way * (float(dot) / float(dots));
    }

    // Once its chapter is cleared, an area still needs the role level of the next one.
    static std::string fogReason(const WorldMapAreaRow& area) {
        if (!kWorldHandler->isChapterPass(area.dungeonId))
            return getStringTable(18003, chapterName(area.dungeonId));                    // "Clear %s first"
        // An area whose dungeonId is 3 takes the level from the row of chapter 4.
        return getStringTable(18002, qnDungeonChapterTable[area.dungeonId + 1].roleLvl);  // "Opens at Lv.%d"
    }

    // With liftsIn 0 the fog is switched at once; otherwise the fog of an open area fades away
    // over that time.
    void showFog(const WorldMapAreaRow& area, float liftsIn) const {
        Panel fog = panel(fogName(area.id));
        bool isOpen = kWorldHandler->isAreaOpenById(area.id);
        bool isNext = area.dungeonId <= kWorldHandler->getNextOpenNeedDungeonId();
        // The hint appears only on closed areas no further than the next one, and not when
        // progress already allows the fog to lift.
        fog.show("hint", !isOpen && isNext && !kWorldHandler->progress().liftsFogOf(area));
        fog.text("reason", fogReason(area));
        // Goes as soon as the area is open, so fog that is still fading no longer takes taps.
        fog.show("touch", !isOpen);
        if (!isOpen || !liftsIn) return fog.show("", !isOpen);
        // update() can run again during the animation; the test on acting() keeps a second one
        // from starting. The final show(false) makes later calls skip this fog.
        if (fog.root().visible && !fog.root().acting())
            fog.root().run(sequence(together(fadeTo(liftsIn, 0), scaleTo(liftsIn, {1.6f, 1.1f})), ::show(false)));
    }

    // Dungeon nodes are passed over in the first loop because they are filled through their
    // chapters in the second.
    void showNodes() const {
        for (auto& node : qnWorldMapNodeTable) {
            if (node.type == EWorldNodeType::Resource) showResource(panel(nodeName(node.id)), node.id);
            if (node.type == EWorldNodeType::Event) showSite(panel(nodeName(node.id)), node.id);
        }
        for (auto& chapter : qnDungeonChapterTable) showChapter(panel(nodeName(chapter.bigMapId)), chapter);
    }

    // Asks for each area only once, in case the answer leaves its fog in place.
    void liftDueFog() {
        auto due = kWorldHandler->isNeedOpenFog();
        // The exchange stores the new id and compares the old one: with area 3 due twice running,
        // 0 differs from 3 and the request goes out, then 3 equals 3 and nothing is sent.
        if (due && std::exchange(areaAsked_, due->id) != due->id) send(GS_World_OpenFog_Req{due->id});
    }

    void update() {
        showNodes();
        for (auto& area : qnWorldMapAreaTable) showFog(area, FogLifts);
        liftDueFog();
    }

    void lookAtChapter() {
        auto& view = part<ScrollView>("view");
        if (view.size().height <= 0) return;  // not laid out yet
        chapterInView_ = currentChapter().id;
        // Positions count from the bottom but the scroll offset from the top. On a map 5000 high,
        // a node at 1200 is 3800 from the top; a view 1000 high then scrolls to 3300, which
        // centres the node.
        float fromTop = map_.size().height - placeOf(currentChapter().bigMapId).y;
        view.scrollTo({0, fromTop - view.size().height / 2}, 0);
    }

    Node& map_;
    // Zero means that no chapter has been scrolled to and no area asked for, so neither table may
    // use 0 as an id.
    int chapterInView_ = 0, areaAsked_ = 0;
};
}

void showWorldWnd() { openWnd<tzWorldWnd>(); }
WINDOW(tzWorldWnd, showWorldWnd)

// The tree of the homeland's research: the tower's main line, and one of three branches below it.
#include "engine/scene/layout/layout.h"
#include "engine/scene/scroll.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/costs.h"
#include "game/homeland/research/tech_tree.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/windows.h"

constexpr int Branches = 3;
// The distances between neighbouring columns and rows, which pointOf turns into positions on the
// canvas.
constexpr float ColumnWidth = 172, RowHeight = 139, LineWidth = 12;
// Heights grow upwards: the main line lies above the first row of a branch, and each further row
// lies 139 lower, so row 2 is at 922 - 278 = 644.
constexpr float TreeHeight = 1180, MainLineY = 1098, FirstRowY = 922;

static bool isMain(int techId) { return homeTechRecords[techId].type == HomeTechRow::MainLine; }
// The type right after MainLine gives tab 0. The main line itself would give -1, so callers test
// isMain first.
static int tabOf(const HomeTechRow& tech) { return tech.type - HomeTechRow::MainLine - 1; }

// The order of the tests matters: a finished or begun research must be recognised before the tests
// for whether it could be started. The result names a state of the node's layout, with "" for a
// research that has begun but is neither active nor running.
static std::string_view stateOf(const HomeTechRow& tech) {
    if (home->isTechActived(tech.id)) return "done";
    if (auto* begun = home->getTech(tech.id)) return begun->EndTm > serverSecond() ? "running" : "";
    if (!home->getTechCanActive(tech.id)) return "locked";
    return ownsAll(tech.costList) ? "ready" : "open";
}

// A line into a branch's research is lit only by finished research in a branch, not by the main line.
static bool isLit(const HomeTechRow& tech) {
    return std::ranges::any_of(tech.unlock,
                               [&](int id) { return (isMain(tech.id) || !isMain(id)) && home->isTechActived(id); });
}

// Draws a line to the right, then up or down between two columns, and to the right again.
static void addLine(Node& layer, Point from, Point to, bool lit) {
    // The bend is half a column to the right, midway between neighbouring columns. From (86, 922)
    // to (258, 783) the line turns at x = 172, first at height 922 and then at 783.
    float bend = from.x + ColumnWidth / 2;
    Point corners[] = {from, {bend, from.y}, {bend, to.y}, to};
    for (int i = 0; i < 3; ++i) {
        Point a = corners[i], b = corners[i + 1];
        auto& piece = layer.adopt(std::make_unique<Sprite>(format("image/tz_homeland/tech_line%d.png", int(lit))), lit);
        // Each piece extends along one axis only, so the added width gives it its thickness on the
        // other. It also lengthens the piece by half a line width at both ends, which fills the
        // corners.
        piece.setSize({std::abs(b.x - a.x) + LineWidth, std::abs(b.y - a.y) + LineWidth});
        piece.position = {(a.x + b.x) / 2, (a.y + b.y) / 2};
    }
}

namespace {
// The nodes are created once, in the constructor, and live as long as the window. showTree then
// only switches their visibility and state for the selected tab and draws the lines anew.
class tzHomeTechWnd : public qnBaseWnd {
public:
    tzHomeTechWnd() : qnBaseWnd("homeland/homeland_tech", {.full = true, .outside = ""}) {
        money({EMoneyType::HomeFood, EMoneyType::HomeOre, EMoneyType::HomeWood, EMoneyType::HomeLight});
        tabs({"tab1", "tab2", "tab3"}, [this](int) { showTree(); });
        onTap("close", [this] { onBackspace(); });
        onEvent(Event_Homeland_TechActive_Ack, [this] { showTree(); });
        part<ScrollView>("view").bounces = false;
        growTree();
    }

    // An id without a record, such as the 0 passed by the homeland's button, opens the first tab
    // without a finger. So does a research of the main line, but with the finger, as that line is
    // visible in every tab.
    void refresh(int techId) {
        auto* tech = homeTechRecords.getRecord(techId);
        selectTab(tech && !isMain(techId) ? tabOf(*tech) : 0);
        for (int tab = 1; tab <= Branches; ++tab)
            badge(format("tab%d", tab),
                  [lit = home->haveIdleTechQueue() && home->getHomeTechCanUpgrade(tab)] { return lit; });
        if (!tech || isUnasked()) return;
        // This has to follow selectTab, because showTree hides the finger.
        finger.visible = true;
        finger.position = pointOf(techId);
        inView = finger.position.x;
    }

    // The view knows its width only once it has been arranged.
    void onFrameUpdate(float) override {
        auto& view = part<ScrollView>("view");
        if (!inView || view.end().x <= 0) return;
        // Centres the research as far as the canvas allows. In a view 800 wide, column 5 at x =
        // 946 scrolls to 546, while column 0 at x = 86 would give a negative offset and stays at
        // 0.
        view.scrollTo({std::clamp(*inView - view.size().width / 2, 0.f, view.end().x), 0}, 0);
        inView.reset();
    }

    // The homeland's screen hides itself when it opens this window, so going back has to open it
    // again.
    void onBackspace() override {
        hide();
        showHomeLandWnd();
    }

private:
    Point pointOf(int techId) const {
        // `at` throws for an id that has no place, so only ids from `places` may be passed.
        const TechPlace& place = places.at(techId);
        return {(float(place.column) + 0.5f) * ColumnWidth,
                isMain(techId) ? MainLineY : FirstRowY - float(place.row) * RowHeight};
    }

    void growTree() {
        int columns = 0;
        for (auto& [id, place] : places) {
            Panel node(layer.adopt(loadTemplate(root(), isMain(id) ? "main" : "branch")));
            node.root().id = format("tech%d", id);
            node.root().position = pointOf(id);
            node.picture("icon", homeTechRecords[id].icon);
            node.text("name", homeTechRecords[id].name);
            // Numerals restart after every ten ids: 1 and 11 both give I, and 20 gives X.
            if (isMain(id)) node.text("numeral", changeRoman((id - 1) % 10 + 1));
            node.onTap("open", [id] { showHomeLandTechUpgradeWnd(id); });
            node.onTap("timer", [id] { showHomeLandBuildSpeedWnd(HomeWork::Tech, id); });
            nodes.emplace(id, node);
            // Columns count from 0, so the canvas needs one more than the highest.
            columns = std::max(columns, place.column + 1);
        }
        canvas.setSize({float(columns) * ColumnWidth, TreeHeight});
    }

    void showTree() {
        finger.visible = false;
        // The lines have a node of their own, so they can be thrown away without touching the
        // research nodes in `layer`.
        lines.clear();
        for (auto& [id, node] : nodes) {
            auto& tech = homeTechRecords[id];
            node.root().visible = isMain(id) || tabOf(tech) == selectedTab();
            showNode(node, tech);
            // A parent of 0 marks the start of a line, which has nothing to be joined to.
            if (int parent = places.at(id).parent; parent && node.root().visible)
                addLine(lines, pointOf(parent), pointOf(id), isLit(tech));
        }
        everySecond("timers", [this] { showTimers(); });
    }

    static void showNode(Panel node, const HomeTechRow& tech) {
        std::string_view state = stateOf(tech);
        node.state("", state);
        node.show("timer", state == "running");
        Node& ring = node.part("ring");
        // This runs again for the same node with every showTree, so the old turn has to end before
        // another may start.
        ring.stop("turn");
        if (state == "running") ring.run(forever(rotateBy(5, 360)), "turn");
        else ring.rotation = 0;
    }

    // The visible "timer" part doubles as the mark of a research that is still being counted down.
    // Hiding it at the end makes the loop skip that research from then on, so the bubble comes up
    // once and not every second.
    void showTimers() {
        for (auto& tech : homeland().TechInfo.TechList) {
            auto node = nodes.find(tech.TechId);
            if (node == nodes.end() || !node->second.part("timer").visible) continue;
            node->second.text("left", homeDuration(double(tech.EndTm - serverSecond())));
            if (tech.EndTm > serverSecond()) continue;
            node->second.show("timer", false);
            g_Bubble.bubbleInfo(13224);  // "The research is finished!"
        }
    }

    // Members are initialised in the order of their declaration: `canvas` must come before the
    // three nodes created in it, and all of them before the constructor's body calls growTree.
    const std::map<int, TechPlace> places = placeTechs();
    Node& canvas = part("view").add();
    Node& lines = canvas.add();
    Node& layer = canvas.add();
    Node& finger = canvas.adopt(loadTemplate(root(), "finger"));
    std::map<int, Panel> nodes;
    std::optional<float> inView;  // where the view still has to scroll to
};
}

void showHomeTechWnd(int techId) { openWnd<tzHomeTechWnd>(techId); }

WINDOW(tzHomeTechWnd, [] {
    // Picks the research that ends last. The list must not be empty, as max needs at least one
    // element.
    withHomeland([] { showHomeTechWnd(std::ranges::max(homeland().TechInfo.TechList, {}, &HomeTech::EndTm).TechId); });
})
WINDOW(tzHomeTechWnd__Start,
       [] { withHomeland([] { showHomeTechWnd(homeBuildUpgradeRecords(EHomeBuildType::Airship, 1).techId); }); })

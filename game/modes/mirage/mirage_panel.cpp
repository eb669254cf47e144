/*
 * Draws the mirage's map as isles on a movable ground, with the player's airship above them.
 * gotoForce brings everything in line with the handler's map at once, while avatarMove only
 * animates the ship and then calls back. Isles are created when first needed, kept in effectEarth
 * by node index and reused for later layers. A tap on an isle within reach goes to onNode.
 */
#include "game/modes/mirage/mirage_panel.h"

#include "engine/scene/layout/layout.h"
#include "game/common/window/model_wnd.h"
#include "game/modes/mirage/mirage_handler.h"

using Kind = EMirageEventType;

static auto& mirage = g_Self::kMirageHandler;

// The large order keeps the ship and the effect in front of the isles, whose order is minus their
// row.
constexpr int MiddleColumn = 3, AboveNodes = 100'000;
constexpr float ColumnWidth = 110, WalkTime = 1;
constexpr Color OutOfReach{128, 128, 128};

// Column 3 lies at x = 0 and column 4 at 110. Row 1 is centred half a row above the ground's
// origin, row 2 one and a half.
static Point placeOf(const MirageNode& node) {
    return {(node.XY[0] - MiddleColumn) * ColumnWidth, (node.XY[1] - 0.5f) * tzMiragePanel::RowHeight};
}

static std::string skeletonOf(int kind) {
    static const std::map<int, std::string> Names{
        {Kind::Portal, "chuansongmen"}, {Kind::Buff1, "jinnang1"},   {Kind::Buff2, "jinnang2"},
        {Kind::Box1, "baoxiang1"},      {Kind::Box2, "baoxiang2"},   {Kind::Box3, "baoxiang3"},
        {Kind::Enemy1, "boss1"},        {Kind::Enemy2, "boss2"},     {Kind::Boss, "boss3"},
        {Kind::Spring, "quanshui"},     {Kind::Barrack, "bingying"}, {Kind::Altar, "jitan"}};
    // Kinds without a picture of their own, empty nodes among them, use "empty". Folder and file
    // share the name.
    std::string name = Names.contains(kind) ? Names.at(kind) : "empty";
    return format("effect/spine/daoyu/%s/%s", name, name);
}

tzMiragePanel::tzMiragePanel(Panel window)
    : window_(window),
      ground_(window.part("ground").add<Node>()),
      avatar_(ground_.adopt(std::make_unique<Node>(), AboveNodes)),
      switchEffect_(ground_.adopt(createUIAnimation(), AboveNodes)) {
    constexpr Point Hovering{0, 100};
    avatar_.id = "avatar";
    auto& ship = avatar_.add<qnUIAnimation>();
    // The ship is raised within the avatar, so that the avatar's own position stays exactly that
    // of its node.
    ship.position = Hovering;
    ship.refreshBone("effect/spine/daoyu/feiting/feiting");
    ship.setAnimation("animation", true);
    avatar_.scale.x = -1;
}

void tzMiragePanel::gotoForce() {
    auto current = mirage->currentNode();
    if (!current) return;
    // The exchange remembers the new site and returns the old one. The effect plays at the place
    // left behind, and not if the site is unknown or unchanged.
    auto left = mirage->getDataByIndex(std::exchange(lastRoleSite, current->Index));
    if (left && left != current) {
        switchEffect_.position = placeOf(*left);
        switchEffect_.refreshBone("effect/spine/qiehuan/qiehuan");
        switchEffect_.setAnimation("animation");
    }
    for (auto [index, isle] : effectEarth) isle->visible = false;  // the previous layer may have had more isles
    for (auto& node : mirage->MirageMapInfo.MapInfo) showNode(node, *current);
    avatar_.position = placeOf(*current);
}

void tzMiragePanel::showNode(const MirageNode& node, const MirageNode& current) {
    // A reference into the map: assigning the new isle below also stores it for the next time.
    Node*& isle = effectEarth[node.Index];
    if (!isle) isle = &ground_.adopt(loadLayout("modes/tb_mirage_node"));
    isle->id = format("node%d", node.Index);
    isle->position = placeOf(node);

    auto [column, row] = node.XY;
    isle->setOrder(-row);
    bool isStart = row == 1 && column == MiddleColumn, passed = row <= current.XY[1];
    // In rows behind him only empty nodes and the start remain, and in his own row only the isle
    // he stands on. That last test compares addresses, so both nodes must come from the handler's
    // map and not be copies.
    bool wasHisWay = row < current.XY[1] ? node.Event == Kind::Empty || isStart : &node == &current;
    isle->visible = !passed || wasHisWay;

    auto& picture = Panel(*isle).part<qnUIAnimation>("isle");
    // The animation starts only when refreshBone returns true. The random start keeps the isles
    // from moving in step.
    if (picture.refreshBone(skeletonOf(node.Event))) {
        picture.setAnimation("1", true);
        picture.setRandomStartTime();
    }
    if (picture.skeleton) picture.skeleton->color = passed || mirage->isNextStep(node) ? Color{} : OutOfReach;
    // The node is captured by copy, because each update replaces the map's nodes. Reach is tested
    // at the tap, as he may have moved since.
    Panel(*isle).onTap("touch", [this, node] {
        if (mirage->isNextStep(node)) onNode(node);
    });
}

void tzMiragePanel::avatarMove(const MirageNode& node, std::function<void()> arrived) const {
    // A scale of -1 faces right, as in the constructor.
    avatar_.scale.x = avatar_.position.x < placeOf(node).x ? -1 : 1;
    showModelWnd();
    // The model window comes down before arrived is called, so that whatever it opens isn't
    // blocked.
    window_.run("ground").act("avatar", moveTo(WalkTime, placeOf(node), Ease::Sine)).then(hideModelWnd).then(arrived);
}

/*
 * Describes the boards' looks as constant tables and turns them into asset paths and cell
 * positions. A board number picks a row in sceneEffect, and that row's short path text is walked
 * by anchors to place the cells one after the other. Event types are looked up separately:
 * landEffectOf gives the effect that marks a cell, eventNeedBubble tells whether a bubble goes
 * with it. Nothing here changes after it is built, so the references and pointers handed out stay
 * valid.
 */
#include "game/modes/monopoly/scenes.h"

using Kind = EMonopolyEventType;

constexpr Point FirstAnchor{72, 60}, CellPitch{96, 86};

// Each path has 28 steps and leads back to its start. The start column is chosen so that the
// leftmost column of the path is 0: the forest starts at 2, goes right to 6, then left to 0 and
// back to 2.
constexpr BoardScene Scenes[] = {
    {"binchuan", "bingchuan", 0, "R6U8L6D8"},               // glacier: a ring
    {"haian", "haian", 0, "R6U4L3U4L3D8"},                  // coast: a bay
    {"zhaoze", "zhaoze", 0, "R4U3R2U5L4D3L2D5"},            // swamp: two pools
    {"shamo", "shamo", 0, "R6U3L1U3L1U2L2D2L1D3L1D3"},      // desert: a pyramid
    {"rongyan", "rongyan", 1, "R4U1R1U6L1U1L4D1L1D6R1D1"},  // lava: a crater
    {"zhulin", "zhulin", 0, "R3U2R2U2R1U4L3D2L2D2L1D4"},    // bamboo grove: stairs
    {"maitian", "maitian", 2, "R2U2R2U4L2U2L2D2L2D4R2D2"},  // wheat fields: a windmill
    {"senlin", "senlin", 2, "R2U5R2U3L6D3R2D5"},            // forest: a tree
};

// Boards count from 1: board 8 reads index 7, while 0 and 9 fall back to index 0.
const BoardScene& sceneEffect(int board) { return Scenes[board >= 1 && board <= std::ssize(Scenes) ? board - 1 : 0]; }

std::string boardSkeleton(std::string_view name) { return format("effect/spine/ui_dfw/%s/%s", name, name); }
std::string BoardScene::bg() const { return format("image/tz_monopoly/bg_%s.jpg", backdrop); }
std::string BoardScene::landmark() const { return format("board/land/%s", backdrop); }
std::string BoardScene::effect() const { return boardSkeleton(format("ui_bg_%s", weather)); }

std::array<Point, MONOPOLY_MAX_CELL> BoardScene::anchors() const {
    std::array<Point, MONOPOLY_MAX_CELL> places;
    Point at{FirstAnchor.x + float(startColumn) * CellPitch.x, FirstAnchor.y};
    std::size_t cell = 0;
    // A leg is a letter and one digit, so a straight run has at most 9 steps; a longer one needs
    // two legs.
    for (const char* leg = round; *leg; leg += 2)
        for (int steps = leg[1] - '0'; steps > 0; --steps) {
            // The cell is stored before the step, so the start is cell 0 and the last step back to
            // it adds none. With start column 2 and "R2U5", the first cells are (264, 60), (360,
            // 60) and (456, 60). A path with more steps than MONOPOLY_MAX_CELL makes at() throw.
            places.at(cell++) = at;
            at.x += CellPitch.x * float((*leg == 'R') - (*leg == 'L'));
            at.y += CellPitch.y * float((*leg == 'U') - (*leg == 'D'));
        }
    return places;
}

const LandEffect* landEffectOf(int eventType) {
    static const std::map<int, LandEffect> Effects{
        {Kind::Level1, {"ui_bingkuai"}},       {Kind::Level2, {"ui_huoyan"}},
        {Kind::Level3, {"ui_shanfei"}},        {Kind::Level4, {"ui_hongguang"}},
        {Kind::Level5, {"ui_zhangqi"}},        {Kind::Level6, {"ui_bushoujia"}},
        {Kind::Level7, {"ui_penquan"}},        {Kind::Level8, {"ui_shachen"}},
        {Kind::FightElite, {"ui_jingying"}},   {Kind::FightBoss, {"ui_boss"}},
        {Kind::Random5, {"ui_baoxiang", "3"}}, {Kind::Random6, {"ui_baoxiang", "2"}},
        {Kind::Random7, {"ui_baoxiang", "1"}}};
    auto effect = Effects.find(eventType);
    return effect == Effects.end() ? nullptr : &effect->second;
}

bool eventNeedBubble(int eventType) {
    // Not the same set as the effects above: Level3 and Level4 have an effect but no bubble,
    // Rebirth has a bubble but no effect.
    constexpr int Told[] = {Kind::Level1, Kind::Level2, Kind::Level5, Kind::Level6,
                            Kind::Level7, Kind::Level8, Kind::Rebirth};
    return std::ranges::count(Told, eventType);
}

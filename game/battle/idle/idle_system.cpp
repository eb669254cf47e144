/*
 * Builds the map of a chapter and drives the idle battle on it. Entering a state passes matching
 * requests down to the hero team and the packs, and the heroes' entrance turns Ready into Fight.
 * Ticks do nothing until start has been called. A sweep counts as running while sweepOver_ holds
 * its callback, which sweep stores and endSweep takes out. The camera's point is approached in
 * onTick and turned into the map's position in arrange.
 */
#include "game/battle/idle/idle_system.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/battle/field/bubble_pool.h"
#include "game/common/window/model_wnd.h"

constexpr float MapSize = 2048, Zoom = 1.45f;
constexpr Point FirstView{550, 1260};       // the middle of where the packs roam
constexpr Point Focus{0.5f, 750.f / 1480};  // the point of the view where the camera keeps the heroes
constexpr float CameraLag = 0.15f;          // seconds

// Ids without a hero row or an avatar row are left out with a warning. If none remains, the packs
// stay empty.
static std::vector<const HeroRow*> kindsOf(const DungeonChapterRow& chapter, int chapterId) {
    std::vector<const HeroRow*> kinds;
    for (int id : chapter.idleEnemy)
        if (auto* kind = qnHeroTable.getRecord(id); kind && qnHeroAvatarTable.getRecord(kind->avatarId))
            kinds.push_back(kind);
        else warning("can not find valid herorecord %d", id);
    if (chapter.idleEnemy.empty()) warning("chapter %d of the dungeon has no idle enemies", chapterId);
    return kinds;
}

// Three pieces by three, since the camera may look over the map's edges.
static void layGround(Node& map, const DungeonChapterRow& chapter) {
    constexpr float Piece = MapSize / 2 - 2;  // they overlap, so that no seam shows
    // `piece % 3` is the column and `piece / 3` the row, 1022 apart: piece 5 lies at x = 2 * 1022
    // - 255.5 = 1788.5 and y = 1022 + 255.5 = 1277.5.
    for (int piece = 0; piece < 9; ++piece)
        map.adopt(std::make_unique<Sprite>(chapter.field), IdleDepth::Ground).position = {
            Piece * float(piece % 3) - Piece / 4, Piece * float(piece / 3) + Piece / 4};
}

// Woods around the clearing where they fight, with the chapter's landmark at its far end.
static void plantScenery(Node& map, const DungeonChapterRow& chapter) {
    constexpr Rect Clearing{-60, 560, 1220, 1320};
    constexpr int Trees = 170, Woods = 620;
    auto plant = [&](std::string_view picture, Point place, float scale) {
        auto& sprite = map.adopt(std::make_unique<Sprite>(picture), idleDepth(place));
        sprite.anchor = {0.5f, 0.1f};
        sprite.position = place;
        sprite.scale = {scale, scale};
    };
    // Seeded with the chapter, so that its woods look the same each time. Trees that fall into the
    // clearing are dropped, not drawn again.
    RandomStream chance(chapter.id);
    for (int tree = 0; tree < Trees; ++tree) {
        Point place{float(chance.between(int(Clearing.x) - Woods, int(Clearing.right()) + Woods)),
                    float(chance.between(int(Clearing.y) - Woods, int(Clearing.top()) + Woods))};
        if (!Clearing.contains(place)) plant(chapter.tree, place, float(chance.between(10, 14)) / 10);
    }
    plant(chapter.site, {Clearing.center().x, Clearing.top() + 20}, 1.3f);
}

// The order of the members' declarations matters: the packs create their monsters right here,
// which needs monsterKinds, dummyMapLayer and nodeYingzi to exist already.
tzGuajiSystem::tzGuajiSystem(int chapterId)
    : chapter(qnDungeonChapterTable[chapterId]),
      monsterKinds(kindsOf(chapter, chapterId)),
      dummyMapLayer(add()),
      nodeYingzi(dummyMapLayer.adopt(std::make_unique<Node>(), IdleDepth::Shadows)),
      bubble(dummyMapLayer.adopt(std::make_unique<qnBubblePool>(), IdleDepth::Numbers)),
      guajiGoldBatch(dummyMapLayer.adopt(std::make_unique<tzGuajiGoldBatch>(*this), IdleDepth::Coins)),
      camera(FirstView),
      leftPlayer(*this),
      listMonsterTeam{tzMonsterTeam(*this), tzMonsterTeam(*this), tzMonsterTeam(*this)},
      looksAt_(FirstView) {
    touchable = false;
    dummyMapLayer.scale = {Zoom, Zoom};
    if (!chapter.id) return;
    layGround(dummyMapLayer, chapter);
    plantScenery(dummyMapLayer, chapter);
}

void tzGuajiSystem::start() {
    endSweep();
    leftPlayer.refreshHeros();
    // Back to Invalid, since a request for Ready would be ignored if that were still the current
    // state.
    state = {};
    state.request(GuajiState::Ready);
    starFlag = true;
}

// `over` must hold a function, as it is also the sign that a sweep is running.
bool tzGuajiSystem::sweep(std::function<void()> over) {
    if (!starFlag || !running() || isSweeping()) return false;
    sweepOver_ = std::move(over);
    state.request(GuajiState::Sweep);
    showModelWnd();
    return true;
}

void tzGuajiSystem::endSweep() {
    if (!isSweeping()) return;
    if (effectSweep) std::exchange(effectSweep, {})->remove();
    state.request(GuajiState::Ready);
    // sweepOver_ is emptied before the callback runs, so a call of endSweep from within it returns
    // at once.
    fire(std::exchange(sweepOver_, {}));
    hideModelWnd();
}

Node& tzGuajiSystem::showSweepEffect(Point place) {
    auto& effect = dummyMapLayer.adopt(createUIAnimation(), IdleDepth::Effects);
    effect.position = place;
    effect.refreshBone("effect/spine/guaji/guaji");
    effect.playAnimationOnce("in", "keep");
    effectSweep = &effect;
    return effect;
}

void tzGuajiSystem::requestPacks(MonsterTeamState wanted) {
    for (auto& pack : listMonsterTeam) pack.state.request(wanted);
}

void tzGuajiSystem::enter(GuajiState left) {
    // For a sweep that was left by another request. If endSweep asked for the change itself, this
    // does nothing.
    if (left == GuajiState::Sweep) endSweep();
    switch (state.current()) {
        case GuajiState::Ready:
            requestPacks(MonsterTeamState::Show);
            return leftPlayer.state.request(HeroTeamState::Show);
        // The packs need no request here: they go on to Search by themselves once their monsters
        // have appeared.
        case GuajiState::Fight: return leftPlayer.state.request(HeroTeamState::Search);
        case GuajiState::Sweep:
            requestPacks(MonsterTeamState::Sweep);
            return leftPlayer.state.request(HeroTeamState::Sweep);
        case GuajiState::Invalid: return;
    }
}

void tzGuajiSystem::onTick(float dt) {
    if (!starFlag) return;
    if (auto left = state.change()) enter(*left);
    else if (state.current() == GuajiState::Ready && leftPlayer.isHeroTeamShowOk()) state.request(GuajiState::Fight);
    leftPlayer.update(dt);
    for (auto& pack : listMonsterTeam) pack.update(dt);
    // A frame of 0.03 s covers 0.03 / 0.15 = a fifth of the remaining way. The limit of 1 keeps a
    // long frame from overshooting.
    looksAt_ += (camera - looksAt_) * std::min(dt / CameraLag, 1.f);
}

void tzGuajiSystem::arrange() {
    // Puts looksAt_ at the focus: in a view of 800 by 1480 with looksAt_ at (550, 1260), the map
    // goes to (400 - 797.5, 750 - 1827), less the system's own position.
    Size view = parent()->size();
    dummyMapLayer.position = Point{view.width * Focus.x, view.height * Focus.y} - looksAt_ * Zoom - position;
}

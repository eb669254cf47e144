/*
 * Draws the board from the handler's data and animates the walker. A refresh updates the cells,
 * then compares the walker's cell with the server's: the walker stays, hops cell by cell, or
 * flashes there. On each cell reached, setCurIndex() plays what is waiting for it, and stopOn()
 * ends the move. While isMove_ is set, a refresh is only noted and made up for at the end, so the
 * cells don't change under a moving walker.
 */
#include "game/modes/monopoly/board_view.h"

#include "engine/scene/layout/layout.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/window/item_icon.h"
#include "game/modes/monopoly/monopoly_handler.h"
#include "game/modes/monopoly/scenes.h"

static auto& monopoly = g_Self::kMonopolyHandler;

constexpr float HopTime = 0.3f, FlashTime = 1, FloatTime = 1;
constexpr Point FloatFrom{-20, 120}, FloatRise{0, 100};
constexpr int OverCells = 1;

tzMonopolyMap::tzMonopolyMap(Panel window) {
    Node& board = window.part("boardOrigin").add<Node>();
    // The largest possible board is created once and hidden; refreshLandInfo() reveals the cells
    // in use. Cells count from 1 and the vector from 0, so the item must be added before
    // cell(index) can reach it.
    for (int index = 1; index <= MONOPOLY_MAX_CELL; ++index) {
        landItems.push_back(&board.add<tzMonopolyLandItem>());
        cell(index).id = format("cell%d", index);
        cell(index).visible = false;
    }
    walker_ = &board.adopt(createUIAnimation(), OverCells);
    walker_->id = "walker";
    walker_->refreshBone(boardSkeleton("dfw_qizi"));
    awardFloat_ = &board.adopt(loadLayout("modes/monopoly_award"), OverCells);
}

void tzMonopolyMap::onShow() {
    for (auto* land : landItems) land->bFirstInit = true;
}

// curIndex is kept, so the next refresh resumes from the last cell reached, or at the goal if a
// flash was under way.
void tzMonopolyMap::onHide() {
    walker_->stopActions();
    awardFloat_->visible = isMove_ = refreshWaits_ = false;
}

void tzMonopolyMap::refresh() {
    refreshWaits_ = isMove_;
    if (refreshWaits_) return;
    refreshLandInfo();
    refreshCellHero();
}

void tzMonopolyMap::refreshLandInfo() {
    auto anchors = sceneEffect(monopoly->getCurMonopolyId()).anchors();
    for (auto& land : monopoly->monopolyInfo.LandList) {
        // cell() doesn't check its index, so numbers from the server are tested first.
        if (!isCell(land.Index)) continue;
        auto& item = cell(land.Index);
        item.visible = true;
        item.position = anchors[land.Index - 1];
        // Cells lower down cover those behind them: y = 100 gives order -100, which lies above the
        // -300 of y = 300.
        item.setOrder(-int(item.position.y));
        item.refresh(land);
    }
}

void tzMonopolyMap::refreshCellHero() {
    int goal = monopoly->monopolyInfo.RoleState.Index;
    // Reading the flag also clears it, so one flash is played per request for it.
    bool flashes = std::exchange(monopoly->waiting.bNeedFlashMove, false);
    if (!isCell(goal)) return warning("board game: the walker is sent to cell %d, which no board has", goal);
    // On the first placement the walker appears at the goal without hopping there.
    if (!curIndex) curIndex = goal;
    walker_->position = cell(curIndex).position;
    if (flashes) return flashToCell(goal);
    if (curIndex != goal) return hopTowards(goal);
    setCurIndex(goal);
    stopOn(goal);
}

// Makes one hop and calls itself on arrival until the goal is reached. If the cells follow by
// number, going from 5 to 8 calls setCurIndex() for 6, 7 and 8, but stopOn() for 8 alone.
void tzMonopolyMap::hopTowards(int goal) {
    isMove_ = true;
    int next = cellAfter(curIndex);
    cell(curIndex).bounce();
    walker_->scale.x = cell(next).position.x > walker_->position.x ? -1 : 1;
    walker_->setAnimation("jump");
    auto arrive = [this, next, goal] {
        setCurIndex(next);
        g_Audio->playSound("audio/sound/tz_ui_click_guide.mp3");
        cell(next).bounce();
        if (next == goal) stopOn(goal);
        else hopTowards(goal);
    };
    walker_->run(sequence(moveTo(HopTime, cell(next).position), call(arrive)));
}

void tzMonopolyMap::flashToCell(int goal) {
    isMove_ = true;
    cell(curIndex).bounce();
    // Set before the animation, so a flash cut short by onHide() isn't repeated. The walker
    // reappears after one second and has arrived after two.
    curIndex = goal;
    g_Audio->playSound("audio/sound/tz_cure2.mp3");
    walker_->setAnimation("chuansong1");
    auto appear = [this, goal] {
        cell(goal).bounce();
        cell(goal).onTrigger();
        walker_->position = cell(goal).position;
        walker_->setAnimation("chuansong2");
    };
    auto arrive = [this, goal] {
        setCurIndex(goal);
        stopOn(goal);
    };
    walker_->run(sequence(delay(FlashTime), call(appear), delay(FlashTime), call(arrive)));
}

// isMove_ must be cleared first, or the refresh below would postpone itself again. A waiting
// refresh comes before the request to go on; once the walker stands at the goal, it leads back
// here, and the request is sent then.
void tzMonopolyMap::stopOn(int index) {
    isMove_ = false;
    walker_->setAnimation("idle", true);
    cell(index).onStopInLand();
    if (refreshWaits_) refresh();
    else if (monopoly->monopolyInfo.RoleState.goesOn()) send(GS_Monopoly_GoContinue_Req{});
}

void tzMonopolyMap::setCurIndex(int index) {
    curIndex = index;
    // Takes an entry out only if it is meant for this cell, so it plays once. One waiting for cell
    // 7 is left alone while the walker passes 5 and 6.
    auto take = [index](auto& waiting) {
        return waiting && waiting->cell == index ? std::exchange(waiting, {}) : std::nullopt;
    };
    WaitingLandings& waiting = monopoly->waiting;
    if (auto window = take(waiting.needWndTrigger)) window->what();
    // Only the first award floats up, even if there are several.
    if (auto awards = take(waiting.awardTrigger); awards && !awards->what.empty()) showAward(awards->what.front());
    if (auto changes = take(waiting.eventChangeTrigger))
        for (int changed : changes->what)
            if (isCell(changed)) cell(changed).onTrigger();
    if (auto event = take(waiting.heroChangeTrigger)) onHeroesChanged(event->what);
}

void tzMonopolyMap::onUpgradeLandAck(const std::vector<int>& cells) {
    for (int index : cells)
        if (isCell(index)) cell(index).onUpgrade();
}

void tzMonopolyMap::showAward(const AwardInfo& award) {
    Panel(*awardFloat_).picture("icon", getAwardIconPath(award.Type, award.Id));
    Panel(*awardFloat_).text("gain", "+%d", award.Count);
    awardFloat_->position = walker_->position + FloatFrom;
    awardFloat_->run(sequence(show(), moveBy(FloatTime, FloatRise), show(false)), "float");
    g_Audio->playSound("audio/sound/tz_ui_itemget.mp3");
}

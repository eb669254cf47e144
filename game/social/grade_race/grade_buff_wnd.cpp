// Before a promotion fight: a roulette for diamonds, with five buffs for the player's team.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/child.h"
#include "game/common/window/message_box.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/openers.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"

// Rolls a buff for diamonds and shows the result on six rows with one marker. A spin only sends a
// request; when Event_UpgradeBuff_Ack arrives, the rolled buff is read from the grade handler's
// fight info and the marker runs to its row. A plain refresh puts the marker there without a spin.
constexpr int NoBuffRow = 6;  // the last one; rows count from 1

// The last digit of the id chooses the row: 23 gives row 3. Id 0 means no buff and gives row 6,
// while 20, whose last digit is 0, is raised to row 1.
static int rowOf(int buffId) { return buffId ? std::clamp(buffId % 10, 1, NoBuffRow) : NoBuffRow; }
static int rolledBuff() { return g_Self::kGradeHandler->fightInfo().UpgradeBuffId; }

static void showBuff(Panel row, int buffId) {
    row.text("effect", getBuffDesc(buffId));
    row.show("sign", buffId);
    if (!buffId) return;
    // Row 1 is HP and row 3 the attribute two after it, so the rows must follow the order of
    // EAttrType.
    const int attribute = EAttrType::HP + rowOf(buffId) - 1;
    row.picture("sign", getAttrIcon(attribute));
    row.onTap("sign", [=] { showTextTip(getAttrDesc(attribute), &row.part("sign")); });
}

static void onAgain() {
    if (hasEnoughMoney(EMoneyType::Diamond, kGradeBaseTable->upgrade.buffCost)) send(GS_GradeRace_UpgradeBuff_Req{});
    else showUnDiamondBoxWnd([] { showVipWnd("recharge"); });
}

namespace {
class tzGradeBuffWnd : public qnBaseWnd {
public:
    tzGradeBuffWnd() : qnBaseWnd("social/grade_buff") {
        auto buffs = kGradeBaseTable->upgrade.buffList;
        // Pads the copied list with zeros, and 0 is what showBuff takes as no buff.
        buffs.resize(NoBuffRow);
        slots("buffs").fill(buffs, showBuff);
        onTap("again", onAgain);
        onTap("accept", [this] {
            hide();
            showGradeMatchWnd(EGradeFightType::Upgrade);
        });
        onEvent(Event_UpgradeBuff_Ack, [this] { refreshBuffAck(); });
    }

    void refresh() {
        cost("again", EMoneyType::Diamond, kGradeBaseTable->upgrade.buffCost);
        panel("again").say("title", rolledBuff() ? 11834 : 11833);  // "Spin again", "Spin"
        moveMarker(rowOf(rolledBuff()));
    }

    void onHide() override {
        run();
        // Closing in mid-spin can cut off the step that hides the model window, so it is hidden
        // here too.
        hideModelWnd();
    }

private:
    Node& marker(int row) const { return childOf(panel("buffs"), row - 1).part("marker"); }

    void moveMarker(int to) {
        for (int row = 1; row <= NoBuffRow; ++row) marker(row).visible = row == to;
        marker(to).opacity = 1;
        markedRow_ = to;
    }

    // The marker runs round, slows down, and flashes where it stops.
    void refreshBuffAck() {
        constexpr float Quick = 0.05f, Slow = 0.11f, Flash = 0.07f, Dimmed = 0.4f;
        const int target = rowOf(rolledBuff());
        showModelWnd();
        auto& roulette = run();
        auto pass = [&](int from, int to, float wait, float morePerRow) {
            for (int row = from; row <= to; ++row)
                roulette.then([this, row] { moveMarker(row); }).wait(wait + morePerRow * float(row));
        };
        // From row 4 to a target in row 3 the marker takes 3 + 18 + 3 = 24 steps. The waits grow
        // in the last two passes, up to 0.17 s at row 3.
        pass(markedRow_, NoBuffRow, Quick, 0);
        pass(1, NoBuffRow, Quick, 0);
        pass(1, NoBuffRow, Quick, 0);
        pass(1, NoBuffRow, Quick, 0.01f);
        pass(1, target, Slow, 0.02f);
        roulette.then([=, this] { marker(target).run(repeat(sequence(fadeTo(Flash, Dimmed), fadeTo(Flash, 1)), 3)); });
        roulette.wait(2 * Flash).then(hideModelWnd);
    }

    int markedRow_ = NoBuffRow;
};
}

void showGradeBuffWnd() { openWnd<tzGradeBuffWnd>(); }

WINDOW(tzGradeBuffWnd, showGradeBuffWnd)

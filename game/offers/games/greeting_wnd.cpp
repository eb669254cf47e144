// The red envelope: greetings in all languages fly by, and the player earns a gift by sending one.
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/offers/games/game_wnd.h"

constexpr int Rows = 3, LinesInARow = 5;
// A line flies from x 900 to -500 in 10 seconds, and one may start every 1.5 seconds, so about
// seven of the fifteen are in the air at a time. The row is drawn at random, though, so all five
// lines of one row can still be busy.
constexpr float LaunchEvery = 1.5f, RowHeight = 62, StartX = 900, Flight = 1400, FlightTime = 10;

// Visibility doubles as the busy mark: it is set here and cleared at the end of the flight, and
// refreshBarrage takes invisible lines as free.
static void launch(Panel line, const BarrageText& greeting) {
    Node& node = line.root();
    line.plainText("words", greeting.Content);
    node.position.x = StartX;
    node.visible = true;
    node.run(sequence(moveBy(FlightTime, {-Flight, 0}), show(false)), "flight");
}

namespace {
class tzOperateWnd_RedBag : public EventWnd<BarrageEvent> {
public:
    tzOperateWnd_RedBag() : EventWnd("offers/games/greeting", &OperateInfo::BarrageCmdList, WndOptions{}) {
        own_.state("", "own");
        own_.root().id = "own";
        for (int row = 0; row < Rows; ++row)
            for (int line = 0; line < LinesInARow; ++line) rows_[row].push_back(makeLine(row + 1));
        onTap("go", [this] { onGoto(); });
        onTap("spent", [this] { onGoto(); });
    }

    void onFrameUpdate(float dt) override {
        if (!event()) return;
        // showTime starts at 2, above the 1.5 needed, so the first greeting flies without a wait.
        // While the list is empty the time keeps growing, and the first greeting to arrive starts
        // at once. Both refresh methods rely on this check for a list that isn't empty.
        if (showTime >= LaunchEvery && !event()->LangList.empty()) {
            showTime = 0;
            // The player's own greeting takes the place of a random one in this turn, and the flag
            // is used up with it.
            if (std::exchange(selfAction, false)) refreshSelf(event()->LangList);
            else refreshBarrage(rows_[random(0, Rows - 1)], event()->LangList);
        }
        showTime += dt;
    }

private:
    // Row 0 is the player's own and lies above the three others: the lines are centred at 31, 93,
    // 155 and 217. They stay hidden until launched.
    Panel makeLine(int row) const {
        Panel line = part<Playfield>("barrage").put("offers/games/greeting_line", {StartX, (row + 0.5f) * RowHeight});
        line.show("", false);
        return line;
    }

    void fill(const BarrageEvent& bag) override {
        showGameHead(*this, EOperateType::BarrageCmd, bag);
        text("left", getStringTable(10279) + std::to_string(bag.LimitNum - bag.Count));  // "Attempts left: "
        show("go", bag.Count < bag.LimitNum);
        show("spent", bag.Count >= bag.LimitNum);
        slots("awards").fill(bag.AwardList);
        if (bag.LangList.empty()) warning("the red envelope %s has no greetings", uuid);
    }

    void onGoto() {
        if (!event()) return g_Bubble.bubbleInfo(10454);  // "This event is over."
        send(GS_Operate_BarrageCmd_Req{uuid, int(g_eLanguage)});
        // The flag is set on sending, without waiting for the reply. Several taps before the next
        // launch give one flight.
        selfAction = true;
    }

    // If the whole row is in flight, this turn is skipped. showTime has been reset by then, so the
    // next try comes 1.5 seconds later.
    static void refreshBarrage(const std::vector<Panel>& row, const std::vector<BarrageText>& greetings) {
        auto idle = std::ranges::find_if(row, [](Panel line) { return !line.root().visible; });
        if (idle != row.end()) launch(*idle, anyOf(greetings));
    }
    void refreshSelf(const std::vector<BarrageText>& greetings) const {
        // Without a greeting in the player's language, the first in the list flies instead. There
        // is one own line, so a flight that isn't over starts again from the right.
        auto own = std::ranges::find(greetings, int(g_eLanguage), &BarrageText::Lang);
        launch(own_, own == greetings.end() ? greetings.front() : *own);
    }

    Panel own_ = makeLine(0);
    std::array<std::vector<Panel>, Rows> rows_;
    float showTime = 2;       // seconds since the last line started
    bool selfAction = false;  // the player's own greeting comes next
};
}

void showOperateRedBagWnd(GivenId uuid) { openEvent<tzOperateWnd_RedBag>(uuid); }
WINDOW(tzOperateWnd_RedBag, [] { showOperateRedBagWnd(firstOf(&OperateInfo::BarrageCmdList)); })

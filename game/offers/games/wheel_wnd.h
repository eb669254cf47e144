// Shared by the roulette and the VIPs' wheel: the checks before a draw, the cards of drawn heroes, the odds and the
// window that lists a draw. Each runs its light in its own way.
#pragma once
#include "game/common/tables/event_tables.h"
#include "game/offers/games/game_wnd.h"

struct Wheel {
    int type;  // EOperateType
    EventList<LuckyDrawEvent> list;
    int money;
    int vipText;  // "Opens at VIP %d"
    const Table<RatedPrizeRow>& rates;
    void (*draw)(const GivenId& event, int count);
    void (*showAwards)(const GivenId& event, const AwardList& awards);
};

inline constexpr float WheelStep = 0.03f;  // seconds for which the light rests on a slot

int getIndexByAward(const LuckyDrawEvent& event, const AwardInfo& award);  // 1 if no slot holds it
int targetState(const LuckyDrawEvent& event, const OperateTarget& target);
void appendSlots(std::vector<int>& way, int first, int last);
std::vector<int> spinOf(int slots, int from, int to);  // finishes the current turn, adds a whole one, and ends at `to`

class WheelWnd : public RevealWnd<LuckyDrawEvent> {
public:
    WheelWnd(std::string_view layout, const Wheel& wheel, Retain retain);

protected:
    void fill(const LuckyDrawEvent& event) override;
    Panel slot(int index) const { return panel(format("slot%d", index)); }
    Node& light(int index) const { return slot(index).part("light"); }
    void showSlot(int index, const LuckyDrawSlot* entry) const;  // null for an empty slot
    Sequence& beginTurn(const Changed& ack);
    void showHeroCards();  // then shows the awards
    virtual void onTurned() {}

    AwardList won_;
    int preAngle = 1;  // where the light last stopped

private:
    void onTouch(int count) const;
    void onRate() const;
    void endTurn();

    const Wheel& wheel_;
};

class WheelAwardWnd : public qnBaseWnd {
public:
    explicit WheelAwardWnd(const Wheel& wheel);
    void refresh(const GivenId& event, const AwardList& awards);

private:
    void onBuy(int count);

    const Wheel& wheel_;
    GivenId uuid_;
};
AwardList sampleDraw(const Wheel& wheel, std::size_t count);

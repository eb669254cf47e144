// The player's balance in up to four currencies, along the top of a window. Windows need only say
//
//     money({EMoneyType::Diamond, EMoneyType::Gold});
//
// A tap on one shows where to get more. The first is on the right, so it keeps its place when a tab changes the rest.
// NotMoney reserves an entry that the window fills itself, such as a count of friends or of reset items.
#pragma once
#include "engine/scene/label.h"
#include "engine/scene/layout/box.h"
#include "game/common/foundation/event.h"

inline constexpr int NotMoney = -1;
inline constexpr int MAX_TILI_RECOVER = 120;  // stamina regenerates up to this

class qnMoneyPanel : public Box {
public:
    qnMoneyPanel();
    bool plain = false;  // display only, no taps

    void setMoneyTypeList(std::vector<int> types);
    void refreshOtherItem(int position, std::string_view icon, std::string_view text, std::function<void()> onTap = {});
    void setIconScaleAnim(int money);  // for when something has flown into it
    void onWealthChanged();

private:
    Node* entry(std::size_t position) const;
    void showEntry(std::size_t position, bool run);
    std::vector<int> types_;
    Listeners listeners_;
};

// What the player owns, less what a running reveal holds back (game/common/awards/held_change.h, which defines it).
std::int64_t getShownMoney(int money);
EVENT(Event_Shown_Money)

// Set by the shops: whether the bar shows a red point.
inline std::function<bool(int money)> g_moneyNotice = [](int) { return false; };
bool isMoneyDiscount(int money);  // a hero draw ticket with a discount on today's first one

// An amount that counts up to its new value. As a tag: <amount/>
class Amount : public Label {
public:
    void show(std::int64_t amount, bool run = true);
    std::int64_t amount() const { return amount_; }

private:
    std::int64_t amount_ = 0;
};

struct MoneyExchange {
    int used = 0, cap = 0;  // today; a cap of 0: no limit
    int left() const { return std::max(0, (cap ? cap : 9999) - used); }
};
MoneyExchange getExchangeMax(int money);

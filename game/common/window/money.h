// What the player owns of up to four moneys, along the top of a window. Windows need only say
//
//     money({EMoneyType::Diamond, EMoneyType::Gold});
//
// Each leads to where more of it can be had. The first stands at the right, so it keeps its place when a tab changes the
// rest. NotMoney reserves an entry that the window fills itself: a count of friends, of reset items...
#pragma once
#include "engine/scene/label.h"
#include "engine/scene/layout/box.h"
#include "game/common/foundation/event.h"

inline constexpr int NotMoney = -1;
inline constexpr int MAX_TILI_RECOVER = 120;  // stamina comes back by itself up to here
inline bool g_Island = false;  // the phone's camera sits in the screen's upper edge: what stands there moves down

class qnMoneyPanel : public Box {
public:
    qnMoneyPanel();
    bool plain = false;  // only tells: nothing to tap

    void setMoneyTypeList(std::vector<int> types);
    void refreshOtherItem(int position, std::string_view icon, std::string_view text, std::function<void()> onTap = {});
    void setIconScaleAnim(int money);  // something flew into it
    void onWealthChanged();

private:
    Node* entry(std::size_t position) const;
    void showEntry(std::size_t position, bool run);
    std::vector<int> types_;
    Listeners listeners_;
};

// The shops tell where the bar should set a red point.
inline std::function<bool(int money)> g_moneyNotice = [](int) { return false; };
bool isMoneyDiscount(int money);  // a ticket of the hero draw, of which today's first one is cheaper

// An amount that runs to its new value while the player looks. As a tag: <amount/>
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

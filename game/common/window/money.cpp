/*
 * Shows balances and prices, and keeps them current. setMoneyTypeList rebuilds the bar's entries;
 * from then on each wealth event runs onWealthChanged, which brings the balances through showEntry
 * to the labels. Panel::cost does the same for a price, but checks once a second, and sends a tap
 * through afford, which either lets the purchase go on or points the player to more of what is
 * missing.
 */
#include "game/common/window/money.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/metrics.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/openers.h"
#include "game/common/window/panel.h"
#include "game/common/window/quality.h"
#include "protocol/exchange.h"

constexpr std::size_t MostMoneys = 4;

static LayoutTag<qnMoneyPanel> panelTag{"money", {{"plain", &qnMoneyPanel::plain}}, {.like = "row"}};
static LayoutTag<Amount> amountTag{"amount", {}, {.like = "label"}};

// Without an entry in today's list nothing counts as used, and a negative count is taken as 0. The
// cap depends on the VIP level.
MoneyExchange getExchangeMax(int money) {
    auto& today = *g_GameData::ExchangeList;
    auto entry = std::ranges::find(today, money, &MoneyExchangeInfo::MoneyType);
    return {entry == today.end() ? 0 : std::max(0, entry->Count), qnVipTable[g_Self::getVipLevel()].exchangeMax(money)};
}

// A gain counts up in ten steps; a loss shows at once, after the same delay.
void Amount::show(std::int64_t amount, bool run) {
    // amount_ takes the new value at once, so amount() is right while the label still counts. If
    // another change interrupts the count, the next one starts from the old target, not from the
    // number on screen.
    std::int64_t from = std::exchange(amount_, amount), rise = amount - from;
    stop("count");
    if (!run || !rise) return setText(formatMoney(amount));
    // A rise of 95 makes ten steps of 9, and `last` adds the missing 5. A rise of 3 makes three
    // steps of 1; a rise of 19 makes ten steps of 1, then jumps the other 9. A loss is clamped to
    // no steps.
    std::int64_t step = std::max<std::int64_t>(1, rise / 10);
    int steps = int(std::clamp<std::int64_t>(rise / step, 0, 10));
    auto shown = std::make_shared<std::int64_t>(from);
    Act count = repeat(sequence(call([=, this] { setText(formatMoney(*shown += step)); }), delay(0.1f)), steps);
    Act last = call([=, this] { setText(formatMoney(amount_)); });
    Node::run(steps ? sequence(delay(0.2f), std::move(count), std::move(last)) : sequence(delay(0.2f), std::move(last)),
              "count");
}

qnMoneyPanel::qnMoneyPanel() : Box(Row) {
    for (Event<>* event : {&Event_Update_Money, &Event_Shown_Money, &Event_Update_BaseInfo})
        listeners_.on(*event, [this] { onWealthChanged(); });
}

// The first type belongs to the last child: of three, position 0 is child 2. This needs exactly
// one child per type. A position out of range gives null.
Node* qnMoneyPanel::entry(std::size_t position) const {
    auto entries = children();
    return position < types_.size() ? entries[entries.size() - 1 - position] : nullptr;
}

// Only an entry with State 1 ends the discount, so a ticket that the list doesn't mention still
// has one.
bool isMoneyDiscount(int money) {
    return (money == EMoneyType::BarSoldier || money == EMoneyType::BarGeneral) &&
           std::ranges::none_of(*g_GameData::DiscountList,
                                [=](auto& one) { return one.MoneyType == money && one.State == 1; });
}

// The next purchase is free, the player can afford one with another currency, or the shops ask for a red point.
static bool hasNotice(int money) {
    auto exchange = qnMoneyExchangeTable.getRecord(money);
    int used = getExchangeMax(money).used;
    if (exchange && exchange->costOf(used + 1) == 0) return true;
    if (money == EMoneyType::BarSoldier && exchange && !isMoneyDiscount(money))
        return exchange->affordable(used, getResourceMoneyByType(exchange->costId)) > 0;
    return g_moneyNotice(money);
}

static void tapMoney(int money) {
    if (money == EMoneyType::Diamond) showRechargeWnd();
    else showGetWayWnd(EResourceType::Money, money, 0);
}

void qnMoneyPanel::setMoneyTypeList(std::vector<int> types) {
    types.resize(std::min(types.size(), MostMoneys));
    types_ = std::move(types);
    padding.top = g_Island && types_.size() > 1 ? 28 : 0;  // a single one fits beside the camera
    clear();
    // All entries are added before the first is filled, because entry() counts from the end:
    // halfway through, position 0 would be a child that ends up at a later position.
    for (std::size_t i = 0; i < types_.size(); ++i) adopt(loadLayout("common/money_entry"));
    for (std::size_t i = 0; i < types_.size(); ++i) {
        Panel item(*entry(i));
        int money = types_[i];
        item.part<Button>("").setEnabled(!plain);
        item.show("add", !plain && money != NotMoney);
        if (money == NotMoney) continue;
        item.picture("icon", getAwardIconPath(EResourceType::Money, money));
        // Sets the balance without counting, since a new label would otherwise run up from 0.
        showEntry(i, false);
        if (plain) continue;
        for (auto part : {"", "add"}) item.onTap(part, [money] { tapMoney(money); });
        item.badge("add", [money] { return hasNotice(money); });
        item.everySecond("discount", [item, money] { item.show("off", isMoneyDiscount(money)); });
    }
}

void qnMoneyPanel::showEntry(std::size_t position, bool run) {
    Panel item(*entry(position));
    int type = types_[position];
    if (type == NotMoney) return;
    std::int64_t owned = getShownMoney(type);
    if (type == EMoneyType::Tili) item.text("num", format("%d/%d", owned, MAX_TILI_RECOVER));
    else item.part<Amount>("num").show(owned, run);
}

void qnMoneyPanel::onWealthChanged() {
    for (std::size_t i = 0; i < types_.size(); ++i) showEntry(i, running());  // doesn't count while unseen
}

void qnMoneyPanel::refreshOtherItem(int position, std::string_view icon, std::string_view text,
                                    std::function<void()> onTap) {
    // A negative position becomes a huge unsigned number here, so it gives null too and the call
    // does nothing.
    Node* node = entry(position);
    if (!node) return;
    Panel item(*node);
    item.show("icon", !icon.empty());
    if (!icon.empty()) item.picture("icon", icon);
    item.text("num", text);
    item.show("add", bool(onTap));
    for (auto part : {"", "add"}) item.onTap(part, onTap);
}

// Pulses the first matching icon that is at rest, for 0.3 seconds in all. When several things
// arrive together, a running pulse isn't restarted.
void qnMoneyPanel::setIconScaleAnim(int money) {
    for (std::size_t i = 0; i < types_.size(); ++i)
        if (Node* icon = types_[i] == money ? entry(i)->find("icon") : nullptr; icon && !icon->acting())
            return icon->run(sequence(scaleTo(0.15f, 1.15f), scaleTo(0.15f, 1)));
}

qnMoneyPanel& Panel::money(std::vector<int> types, std::string_view id) const {
    // A window can call this again, on a change of tab for example: the bar found under `id` is
    // reused and only its entries are rebuilt.
    auto* bar = root_->findAs<qnMoneyPanel>(id);
    if (!bar) bar = static_cast<qnMoneyPanel*>(&root_->adopt(loadLayout("common/money")));
    bar->setMoneyTypeList(std::move(types));
    return *bar;
}

// Grey things can't be bought, so their prices give no warning.
static bool isGrey(const Node* node) { return node && (node->grey || isGrey(node->parent())); }

void Panel::cost(std::string_view id, const AwardInfo& need, std::function<void()> buy) const {
    Panel price = panel(id);
    if (buy)
        onTap(id, [=] {
            if (afford(need)) buy();
        });
    price.show("icon", need.Count > 0);
    price.picture("icon", getAwardIconPath(need.Type, need.Id));
    // Repeated because the balance can change while the price is on screen. Owning 3 of 5 needed
    // items turns the number red, unless the price is grey; a count of 0 shows the "Free" text.
    price.everySecond("cost", [=] {
        std::int64_t owned = getResourceByType(need.Type, need.Id);
        // For things that are collected, the price also shows how many the player has.
        price.text("num", !need.Count                         ? getLayoutTable("Free")
                          : need.Type == EResourceType::Money ? formatMoney(need.Count)
                                                              : formatMoney(owned) + "/" + formatMoney(need.Count));
        Label& number = price.part<Label>("num");
        TextStyle style = number.style();
        const bool lacks = owned < need.Count && !isGrey(&price.root());
        style.color = lacks ? FONT_COLOR_RED : White;
        style.outlineWidth = lacks ? 3.5f : 2;  // on an orange button, red needs a dark edge
        if (style != number.style()) number.setStyle(style);
    });
}

// Only checks, and takes nothing from the player. Before it returns false it has already asked for
// a window about getting more, so the caller needn't explain the refusal.
bool afford(const AwardInfo& need) {
    if (getResourceByType(need.Type, need.Id) >= need.Count) return true;
    if (need.Type == EResourceType::Money && need.Id == EMoneyType::Diamond)
        showUnDiamondBoxWnd([] { showRechargeWnd(); });
    else showGetWayWnd(need.Type, need.Id, need.Count);
    return false;
}

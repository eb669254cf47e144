// The three exchanges: of an event's props, of collected letters, and of surplus resources.
#include "game/common/awards/target_track.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/common/window/set_handler.h"
#include "game/offers/events/event_wnd.h"
#include "game/offers/events/exchange_row.h"
#include "protocol/event_messages.h"

using g_Self::kSetHandler;
using WeightedProps = std::vector<std::array<int, 2>>;

// Connects a row with its request, and with its reminder in the settings.
template <class Req>
static Exchange tied(Exchange row, const GivenId& uuid, auto getReminder, auto setReminder) {
    // The callbacks run long after this call, so [=] gives them copies of the uuid and the index.
    // A row therefore keeps asking for its own event, even when the window has moved on to another
    // round.
    int index = row.index;
    // kSetHandler is a global and isn't captured, so the handler is looked up at each call.
    row.reminds = [=] { return std::invoke(getReminder, kSetHandler.operator->(), uuid, index); };
    row.remind = [=](bool on) { std::invoke(setReminder, kSetHandler.operator->(), uuid, index, on); };
    row.confirm = [=](int count) { send(Req{uuid, index, count}); };
    return row;
}

// Shows a prop with the amount the player holds in place of an award's count. The formatted number
// is set last, after the refresh has been given the raw amount.
static void showHeld(tzItem& item, int props) {
    std::int64_t held = getResourceByType(EResourceType::Props, props);
    item.refreshAward(EResourceType::Props, props, held, {.name = false});
    item.setItemNumber(formatMoney(held));
}

namespace {

// The drop rate of each prop.
class tzOperateJiZiRuleWnd : public qnBaseWnd {
public:
    tzOperateJiZiRuleWnd() : qnBaseWnd("offers/events/drop_rates") {}

    void refresh(const WeightedProps& props) {
        double all = 0;
        // The weights have no fixed sum, so a prop's share is its weight divided by the total:
        // weights of 100 and 300 give 0.25 and 0.75. The share then scales the chance of each kind
        // of stage.
        for (auto [id, weight] : props) all += weight;
        slots("rates").fill(props, [all](Panel row, const std::array<int, 2>& entry) {
            auto [id, weight] = entry;
            // A total of 0 gives a share of 0 instead of a division by zero.
            double share = all > 0 ? weight / all : 0;
            row.item("props").refreshAward(EResourceType::Props, id, 1, {.name = false, .count = false});
            row.text("campaign", percent(share * EventPropsChance, 2));
            row.text("elite", percent(share * EliteEventPropsChance, 2));
        });
    }
};

// Also updates with the player's resources, which can change in the windows above.
template <class Kind>
class ExchangeWnd : public EventWnd<Kind> {
protected:
    ExchangeWnd(std::string_view layout, EventList<Kind> list) : EventWnd<Kind>(layout, list) {
        // The base class depends on Kind, so its members are found only through this->.
        this->onEvent(Event_Update_Data, [this] { this->update(); });
    }
};

class tzOperateWnd_Exchange : public ExchangeWnd<PropsExchangeEvent> {
public:
    tzOperateWnd_Exchange() : ExchangeWnd("offers/events/props_exchange", &OperateInfo::PropsExchangeList) {}

private:
    void fill(const PropsExchangeEvent& event) override {
        showEventHead(*this, EOperateType::PropsExchange, event);
        showHeld(item("props"), event.PropsId);
        showBoxes(event);
        // A single prop holds the whole weight: 100 / 100 is a share of 1, and the window shows
        // the full chances.
        onTap("rule", [props = event.PropsId] { openWnd<tzOperateJiZiRuleWnd>(WeightedProps{{props, 100}}); });
        // Every row is paid with the event's one prop. The count dialog therefore shows the cost,
        // and a row that the player can't afford keeps its prop in colour.
        std::vector<Exchange> rows;
        for (const PropsExchangeItem& row : event.ExchangeList)
            rows.push_back(tied<GS_Operate_PropsExchange_Req>(
                {.index = row.Index,
                 .cost = {{EResourceType::Props, event.PropsId, row.PropsNum}},
                 .gain = row.AwardList,
                 .limit = row.LimitNum,
                 .taken = row.Count,
                 .greysLack = false,
                 .countsCost = true},
                uuid, &qnSetHandler::getPropsExchangeTishiState, &qnSetHandler::setPropsExchangeTishiState));
        list("rows").fill(rows, showExchangeRow);
    }

    // Describes the boxes to the track by their points alone: event.Count is how far the player
    // has come, and `taken` lists the points of the boxes whose state is END.
    void showBoxes(const PropsExchangeEvent& event) {
        TargetTrack track{.points = int(event.Count)};
        for (const OperateTarget& box : event.TargetList) {
            track.targets.push_back({int(box.Target), box.AwardList});
            if (box.State == ECommonState::END) track.taken.push_back(int(box.Target));
        }
        // The track reports a box by its points, but the request needs its Index, so the box is
        // looked up by Target. This relies on each box having a Target of its own. The uuid and
        // the boxes are copied because the tap comes after fill() has returned.
        track.claim = [uuid = uuid, boxes = event.TargetList](int points) {
            send(GS_Operate_PropsExchangeTarget_Req{uuid,
                                                    std::ranges::find(boxes, points, &OperateTarget::Target)->Index});
        };
        showTargetTrack(panel("track"), track);
    }
};

class tzOperateWnd_JiZi : public ExchangeWnd<JiZiEvent> {
public:
    tzOperateWnd_JiZi() : ExchangeWnd("offers/events/jizi", &OperateInfo::JiZiList) {}

private:
    void fill(const JiZiEvent& event) override {
        showEventHead(*this, EOperateType::JiZi, event);
        // An entry of Props pairs a prop's id with its drop weight. Here only the id, letter[0],
        // is used; the rule window below gets the whole pairs.
        slots("letters").fill(event.Props, [](Panel place, const std::array<int, 2>& letter) {
            showHeld(place.item(""), letter[0]);
            place.root().grey = getResourceByType(EResourceType::Props, letter[0]) < 1;
        });
        onTap("rule", [letters = event.Props] { openWnd<tzOperateJiZiRuleWnd>(letters); });
        // These values follow the order of the fields in Exchange, so a field inserted there would
        // shift them. greysLack keeps its default, which turns a missing letter grey in the row
        // too.
        std::vector<Exchange> rows;
        for (const JiZiItem& row : event.ExchangeList)
            rows.push_back(tied<GS_Operate_JiZi_Req>(
                {row.Index, row.cost(), row.AwardList, row.LimitNum, row.Count, /*letters*/ true}, uuid,
                &qnSetHandler::getJiZiTishiState, &qnSetHandler::setJiZiTishiState));
        list("rows").fill(rows, showExchangeRow);
    }
};

// A row can cost several resources at once, and all of them must be paid each time: holding 100
// and 50 against a cost of 20 and 25 allows 2 exchanges, not 5.
class tzOperateWnd_ResourceExchange : public ExchangeWnd<ResourceExchangeEvent> {
public:
    tzOperateWnd_ResourceExchange()
        : ExchangeWnd("offers/events/resource_exchange", &OperateInfo::ResourceExchangeList) {}

private:
    void fill(const ResourceExchangeEvent& event) override {
        showEventHead(*this, EOperateType::ResourceExchange, event);
        std::vector<Exchange> rows;
        for (const ResourceExchangeItem& row : event.ExchangeList)
            rows.push_back(tied<GS_Operate_ResourceExchange_Req>(
                {row.Index, row.SrcList, row.DstList, row.Limit, row.Count}, uuid,
                &qnSetHandler::getResourceExchangeTishiState, &qnSetHandler::setResourceExchangeTishiState));
        list("rows").fill(rows, showExchangeRow);
    }
};
}

void showOperateExchangeWnd(GivenId uuid) { openEvent<tzOperateWnd_Exchange>(uuid); }
void showOperateJiZiWnd(GivenId uuid) { openEvent<tzOperateWnd_JiZi>(uuid); }
void showOperateResourceExchangeWnd(GivenId uuid) { openEvent<tzOperateWnd_ResourceExchange>(uuid); }

// These open on the first listed event. The rule window has no event of its own and needs at least
// one letter event to take the props from.
WINDOW(tzOperateWnd_Exchange, [] { showOperateExchangeWnd(firstOf(&OperateInfo::PropsExchangeList)); })
WINDOW(tzOperateWnd_JiZi, [] { showOperateJiZiWnd(firstOf(&OperateInfo::JiZiList)); })
WINDOW(tzOperateWnd_ResourceExchange,
       [] { showOperateResourceExchangeWnd(firstOf(&OperateInfo::ResourceExchangeList)); })
WINDOW(tzOperateJiZiRuleWnd, [] { openWnd<tzOperateJiZiRuleWnd>(g_GameData::OperateInfo->JiZiList.at(0).Props); })

// Raising a flag by a star, which uses up other flags
#include "game/common/foundation/animation_names.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/heroes/flags/flag_figure.h"
#include "game/heroes/flags/flag_handler.h"
#include "game/heroes/flags/flag_parts.h"
#include "protocol/flag.h"

// Asks first only if other flags would be used up; a step that costs none is sent at once.
static void addStar(const GivenId& flagId, const Flags& chosen) {
    GS_Flag_StarUpgrade_Req request{.FlagId = flagId};
    for (auto& flag : chosen) request.CostList.push_back(flag->FlagId);
    if (chosen.empty()) return void(send(request));
    showMessageBoxWnd(getStringTable(11985), [=] { send(request); });  // "The chosen flags will be used up."
}

namespace {
class tzFlagStarDetailWnd : public qnBaseWnd {
public:
    tzFlagStarDetailWnd() : qnBaseWnd("heroes/flagstardetail", {.full = true}) {
        onTap("close", [this] { onBackspace(); });
        onEvent(Event_Update_Flag, [this] { follow(); });
    }
    // target_ comes first, because getFlagList leaves it out and canChoose measures the others
    // against it. The old selection is dropped, as it may not suit the new star.
    void refresh(const Ref<FlagInfo>& flag) {
        target_ = flag;
        others_ = getFlagList();
        selectList.clear();
        fill();
    }
    void onBackspace() override {
        hide();
        showFlagDetailWndOf(target_->FlagId);
    }

private:
    const FlagStarRow& starRecord() const { return flagStarRecords[target_->Star]; }
    bool isAtMax() const { return target_->Star >= qnFlagTable[target_->TemplateId].maxStar; }
    // A flag can be used up only if the target can still rise, this step costs flags, the record
    // accepts it, and the team isn't using it.
    bool canChoose(const FlagInfo& flag) const {
        return !isAtMax() && starRecord().costNum > 0 && starRecord().takes(*target_, flag) && !isTeamFlag(flag);
    }

    void follow() {
        auto now = g_Self::kFlagHandler->getFlagByFlagId(target_->FlagId);
        if (!now) return hide();
        // Compared before refresh replaces target_, which still holds the flag as last shown.
        bool hasRisen = now->Star > target_->Star;
        refresh(now);
        // Must follow refresh, which draws the figure anew and would cut the animation short.
        if (hasRisen) part<FlagFigure>("figure").playAnimationOnce(ANIMATION_SEQUENCE_PHYATTACK);
    }

    Flags getFlagList() const {
        Flags others = *g_GameData::FlagList;
        std::erase_if(others, [this](auto& flag) { return flag->FlagId == target_->FlagId; });
        // Flags that can be chosen come first; both groups keep their order.
        std::ranges::stable_partition(others, [this](auto& flag) { return canChoose(*flag); });
        return others;
    }

    void fill() {
        refreshStarDetail();
        list("flags").fill(others_, [this](Panel cell, const Ref<FlagInfo>& flag, int index) {
            cell.root().id = format("flag%d", index + 1);
            cell.root().grey = !canChoose(*flag);
            showFlagItem(cell, *flag);
            cell.show("tick", std::ranges::count(selectList, flag));
            cell.onTap("flag", [=, this] { onTouch(flag); });
        });
    }

    void refreshStarDetail() {
        showFlagStand(panel("stand"), *target_, isAtMax() ? 0 : target_->Star + 1);
        show("atMax", isAtMax());
        show("step", !isAtMax());
        show("plus", starRecord().costNum > 0);
        showFlagItem(panel("own"), *target_);
        // Has to follow showFlagItem, which sets the mark from the flag itself.
        panel("own").show("new", false);
        // "Choose a few more first."
        onTap("starUp", std::ssize(selectList) < starRecord().costNum ? 10697 : 0,
              [id = target_->FlagId, chosen = selectList] { addStar(id, chosen); });
        Flags places = selectList;
        // Pads the selection with null for the open slots: at a cost of 3 with one chosen, one
        // flag is followed by two nulls. A negative cost would turn into a huge size, hence the
        // max.
        places.resize(std::max(0, starRecord().costNum));
        slots("materials").fill(places, [this](Panel slot, auto& flag, int index) {
            slot.root().id = format("material%d", index + 1);
            // An open slot borrows the target's look and is greyed below. If other kinds are
            // accepted too, its icon is replaced.
            showFlagItem(slot, flag ? *flag : *target_);
            slot.show("new", false);
            slot.part("icon").grey = !flag;
            if (!flag && !starRecord().needsSameKind()) slot.picture("icon", "image/tz_icon/item/wenhao.png");
            // Captures the flag by value, since `places` is local and is gone by the time of the
            // tap.
            slot.onTap("flag", [=, this] {
                if (flag) onTouch(flag);
            });
        });
    }

    // Takes the flag by value, so that it outlives the changes to the selection and the new taps
    // that fill() sets.
    void onTouch(Ref<FlagInfo> flag) {
        if (!canChoose(*flag)) return;
        // erase returns how many it removed, so a chosen flag is only taken out. Another is added
        // while there is room: at a cost of 2 with two chosen, a third changes nothing.
        if (!std::erase(selectList, flag) && std::ssize(selectList) < starRecord().costNum) selectList.push_back(flag);
        fill();
    }

    Ref<FlagInfo> target_;
    Flags others_, selectList;  // the selection in the order of the slots
};
}

void showFlagStarDetailWnd(const Ref<FlagInfo>& flag) { openWnd<tzFlagStarDetailWnd>(flag); }
WINDOW(tzFlagStarDetailWnd, [] { showFlagStarDetailWnd(g_GameData::FlagList->at(0)); })

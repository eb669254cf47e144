// Smelting unworn pieces and fragments into souls, after a preview of the result
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/common/window/quality.h"
#include "game/heroes/bag/count_sel_wnd.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/filters.h"
#include "game/heroes/equipment/furnace_wnd.h"
#include "game/heroes/equipment/openers.h"

using g_Self::kEquipHandler;

namespace {

// The client calculates what fragments give; for pieces it asks the server.
class tzDecomposeEquipGetWnd : public qnBaseWnd {
public:
    tzDecomposeEquipGetWnd() : qnBaseWnd("heroes/equipdecomposeseget") {
        onTap("cancel", [this] { hide(); });
        onTap("confirm", [this] { onSure(); });
        onEvent(Event_Smelt_EquipMeltCalc_Ack, [this](int preview, const AwardList& returns) {
            // Drops the answer to an earlier preview: if preview 4 has begun, an answer numbered 3
            // must not add its returns to the new list.
            if (preview == previews_) addReturns(returns, true);
        });
    }

    // Starts a preview under a new number, shows at once what the fragments give, and adds the
    // server's answer for the pieces when it comes.
    void refresh(const BagList& selection) {
        ++previews_;
        pieces_.clear();
        fragments_.clear();
        smeltGet_.clear();
        AwardList ofFragments;
        int highest = EQuality::White;
        for (auto& entry : selection) {
            highest = std::max(highest, entry.quality());
            // Each piece has its own id. Fragments are named by their kind and the selected count,
            // not by the count owned.
            if (entry.equip) pieces_.push_back(entry.equip->EquipId);
            else fragments_.push_back({entry.stack.Id, entry.selNum});
        }
        for (auto [id, count] : fragments_)
            std::ranges::copy(getFragSmeltReturns(id, count), std::back_inserter(ofFragments));
        // Puts the awards of type Item ahead of the others and keeps the order within both groups.
        std::ranges::stable_partition(ofFragments, [](auto& award) { return award.Type == EResourceType::Item; });
        // With no pieces there is no answer to wait for, so the list is already complete.
        addReturns(ofFragments, pieces_.empty());
        say("tip", 11593, qnColor::getItemColorDesc(highest));  // "Includes equipment up to %s quality"
        if (!pieces_.empty()) send(GS_Smelt_EquipMeltCalc_Req{pieces_, previews_});
    }

private:
    // Runs once for fragments and again for the answer about pieces, adding to smeltGet_ each
    // time. `complete` is false while that answer is awaited, so that "nothing" doesn't show too
    // early.
    void addReturns(const AwardList& returns, bool complete) {
        for (auto& award : returns) insertAward(smeltGet_, award);
        show("returns", !smeltGet_.empty());
        show("nothing", complete && smeltGet_.empty());
        slots("returns").fill(smeltGet_, [](Panel place, const AwardInfo& award) {
            place.item("").refreshAward(award, {.name = false, .count = award.Type != EResourceType::Equip});
        });
    }

    void onSure() {
        hide();
        // Both requests go out even if one of the lists is empty.
        send(GS_Smelt_EquipMeltConfirm_Req{pieces_});
        send(GS_Smelt_EquipFragMelt_Req{fragments_});
    }

    static inline int previews_ = 0;  // static, since a late answer may outlive the window
    std::vector<std::string> pieces_;
    IdCounts fragments_;
    AwardList smeltGet_;
};

class tzDecomposeEquipSetWnd : public QuickChoiceWnd {
public:
    tzDecomposeEquipSetWnd() : QuickChoiceWnd("heroes/equipdecomposeset", showQualityOption) {}
};

class tzDecompose_equip : public FurnaceWnd {
public:
    tzDecompose_equip()
        : FurnaceWnd("heroes/equip_decompose", {.newTag = ENewTagType::SmeltEquipMelt,
                                                .souls = EMoneyType::EquipSoul,
                                                .rule = RuleType_EquipSmelt,
                                                .smelted = Event_Smelt_EquipFrag_Ack,
                                                .burns = 2}) {
        tabs({"all", "weapons", "armour", "fragments"}, [this](int) { showList(); });
        onTap("quick", [this] {
            openWnd<tzDecomposeEquipSetWnd>([this](const Ticked& options) { onFastSmeltTouch(options); });
        });
    }

    // The selection has to be empty before the tab is chosen, since showList draws the marks and
    // the smelt button from decomposeList_.
    void refresh() override {
        decomposeList_.clear();
        selectTab("");
    }

private:
    // The tab's position is added to EEquipTab::All, so the tab names in the constructor must keep
    // the order of that enum.
    int tab() const { return EEquipTab::All + selectedTab(); }
    // Gives an iterator into decomposeList_, valid only until the next push_back or erase.
    BagList::iterator find(const BagListEntry& entry) {
        return std::ranges::find_if(decomposeList_, [&](auto& chosen) { return chosen.isSame(entry); });
    }

    void showList() {
        BagList entries = kEquipHandler->getUnHeroEquipList(tab());
        // Lowest quality first, then by template id. Equal entries keep the order in which the
        // handler gave them.
        std::ranges::stable_sort(entries, {}, [](const BagListEntry& entry) {
            return std::pair(qnEquipTable[entry.templateId()].quality, entry.templateId());
        });
        text("total", entries.size());
        show("empty", entries.empty());
        list("cells")
            .fill(entries, [this](Panel cell, const BagListEntry& entry) { showCell(cell, entry); })
            .scrollTo(0);
        showSmelt();
    }

    void showCell(Panel cell, const BagListEntry& entry) {
        constexpr float HoldForTip = 1.5f;
        // The selected count is kept in the entry of decomposeList_. The entry being drawn comes
        // from the handler's list and serves for the count owned.
        auto chosen = find(entry);
        bool isChosen = chosen != decomposeList_.end();
        tzItem& thing = cell.item("thing");
        // Captures the entry by value, since the parameter refers to an element of the list being
        // drawn.
        thing.onTap = [=, this] { onCell(entry); };
        thing.onLongPress = [id = entry.templateId()] { showEquipFragTipsWnd(id); };
        thing.longPressTime = HoldForTip;
        cell.show("chosen", isChosen);
        cell.show("count", !entry.equip);
        // A piece is complete here. What follows is for fragments, whose count reads "3/10" when
        // three of ten are chosen.
        if (entry.equip) return thing.refreshEquip({.equip = *entry.equip});
        thing.refreshAward(EResourceType::EquipFrag, entry.stack.Id, entry.stack.Count, {.name = false});
        cell.text("count", "%s%d/%d", isLanguageZh() ? getStringTable(10150) : "",  // "Chosen: "
                  isChosen ? chosen->selNum : 0, entry.stack.Count);
        cell.quality("count", entry.quality());
    }

    // A tap on a chosen entry takes it out again. Otherwise a stack of several asks for a count
    // first, and anything else is added at once.
    void onCell(BagListEntry entry) {
        // `add` may run later, from the count window, so it owns a copy of the entry. It is
        // mutable because it writes the count into that copy.
        auto add = [=, this](int count) mutable {
            entry.selNum = count;
            // A piece is added whatever its count says; fragments with a count of 0 stay out.
            if (entry.equip || count > 0) decomposeList_.push_back(entry);
            showMarks();
        };
        if (auto chosen = find(entry); chosen != decomposeList_.end()) {
            decomposeList_.erase(chosen);
            showMarks();
        } else if (entry.stack.Count > 1) {
            showBagItemCountSelWnd({EResourceType::EquipFrag, entry.stack.Id, entry.stack.Count}, add);
        } else {
            add(int(entry.stack.Count));
        }
    }

    // Selects pieces of every slot, whatever the tab.
    void onFastSmeltTouch(const Ticked& options) {
        // A set, so that options of equal quality count once and the last element is the highest
        // quality.
        std::set<int> qualities;
        for (int option : options) qualities.insert(qualityOfOption(option));
        // Replaces the whole selection instead of adding to it. The tab is read when this runs,
        // which may be after the question is answered.
        auto choose = [=, this] {
            decomposeList_ = tab() == EEquipTab::Fragments ? kEquipHandler->getFastSmeltEquipFrag(qualities)
                                                           : kEquipHandler->getFastSmeltEquip(qualities);
            showMarks();
        };
        // The test for empty must come first, as an empty set has no last element. With nothing
        // ticked, the choice is made for no qualities and no question is asked.
        if (qualities.empty() || *qualities.rbegin() < EQuality::Purple) return choose();
        showMessageBoxWnd(getStringTable(11666), choose);  // "You chose purple or better equipment..."
    }

    // Enough after a change of selection: the entries stay as they are, so there is no new fill
    // and no jump to the top as in showList.
    void showMarks() const {
        list("cells").view.refresh();
        showSmelt();
    }
    // Must run after each change of decomposeList_: the button holds its own copy of the
    // selection, and whether it shows the notice is settled here.
    void showSmelt() const {
        // "Choose something first."
        onTap("smelt", decomposeList_.empty() ? 10696 : 0,
              [chosen = decomposeList_] { openWnd<tzDecomposeEquipGetWnd>(chosen); });
    }

    BagList decomposeList_;
};

}

void showEuipSmeltWnd() { openWnd<tzDecompose_equip>(); }
LINK(smelt_equip) { showEuipSmeltWnd(); }

WINDOW(tzDecompose_equip, [] { showEuipSmeltWnd(); })
WINDOW(tzDecomposeEquipSetWnd, [] { openWnd<tzDecomposeEquipSetWnd>(nullptr); })
WINDOW(tzDecomposeEquipGetWnd,
       [] { openWnd<tzDecomposeEquipGetWnd>(kEquipHandler->getFastSmeltEquipFrag({EQuality::Blue})); })

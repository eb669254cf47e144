// Choosing the piece for one slot of a hero, among owned pieces and those that fragments could make
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/frag_compose_wnd.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/growth/strip_wnd.h"

// Builds one list of owned pieces, a heading and fragment templates, and turns a tap into a
// request to wear a piece or into one of the fragment windows. refresh stores the hero and the
// slot type, which all later steps read, and refreshList rebuilds the entries from the handlers,
// again on each Event_Update_Equip. A tap on an owned piece passes through choose, which asks
// first if another hero wears it, and then wear, which sends the request and closes the window.
static std::int64_t fragmentsOf(int templateId) { return getResourceByType(EResourceType::EquipFrag, templateId); }

namespace {

struct Entry {  // a piece, the fragments of a template or, with neither, the heading between them
    Ref<EquipInfo> equip;
    // A wearer of 0 means the piece is in the bag. Owned pieces carry their templateId too, so a
    // templateId of 0 marks the heading alone.
    int wearer = 0, templateId = 0;
};

class tzHeroEquipSelectWnd : public qnBaseWnd {
public:
    tzHeroEquipSelectWnd() : qnBaseWnd("heroes/hero_equipselect", {.retain = Retain::Lv3}) {
        onEvent(Event_Update_Equip, [this] { refreshList(); });
    }
    void refresh(int heroTid, int equipType) {
        heroTid_ = heroTid;
        equipType_ = equipType;
        refreshList();
        // Only opening for a slot scrolls to the top; an equipment update refills the list without
        // this jump.
        list("pieces").scrollTo(0);
    }

private:
    int heroType() const { return qnHeroTable[heroTid_].heroType; }

    std::vector<Entry> getEquipList() const {
        std::vector<Entry> owned;
        for (auto& [worn, wearer] : g_Self::kHeroHandler->getAllHeroEquips(heroType(), equipType_))
            if (wearer != heroTid_) owned.push_back({worn.Equip, wearer, worn.Equip->TemplateId});
        for (auto& piece : g_Self::kEquipHandler->getEquipByHeroPos(equipType_, heroType()))
            owned.push_back({piece, 0, piece->TemplateId});
        // Higher quality comes first, then higher level: quality 5 level 10, quality 5 level 3,
        // quality 4 level 60. The sort is stable, so among equals the worn pieces added first stay
        // ahead of those in the bag.
        std::ranges::stable_sort(owned, std::greater{},
                                 [](auto& entry) { return std::pair(entry.equip->Quality, entry.equip->Level); });
        return owned;
    }

    void refreshList() {
        entries_ = getEquipList();
        // A default entry is the heading. It is added even when nothing is owned, and the
        // fragments follow it.
        entries_.emplace_back();
        int best = g_Self::kHeroHandler->getEquipMaxQuality();
        for (auto kind : getNeedShowEquipList(equipType_, heroType(), best, fragmentsOf))
            entries_.push_back({.templateId = kind->id});
        // A size of 1 means the heading stands alone, with neither pieces nor fragments.
        show("empty", entries_.size() == 1);
        list("pieces")
            .kinds([this](int index) { return entries_[index].templateId ? "piece" : "heading"; })
            .fill(entries_, [this](Panel cell, const Entry& entry, int index) {
                if (!entry.templateId) return cell.say("heading", 10439);  // "Not owned"
                // The heading takes up a number as well: after two owned pieces it has index 2, so
                // the first fragment cell is piece4.
                cell.root().id = format("piece%d", index + 1);
                cell.state("", entry.equip ? "owned" : "fragments");
                cell.show("fate", std::ranges::count(qnEquipTable[entry.templateId].fateHero, heroTid_));
                if (entry.equip) showPiece(cell, entry);
                else showFragments(cell, entry.templateId);
            });
    }

    void showPiece(Panel cell, const Entry& entry) {
        cell.item("thing").refreshEquip({*entry.equip});
        // The entry is copied, because an equipment update replaces entries_ and a reference into
        // it would dangle.
        cell.onTap("thing", [this, entry] { choose(entry); });
        auto wearer = getHeroByTemplateId(entry.wearer);
        cell.show("wearer", bool(wearer));
        if (!wearer) return;
        cell.quality("wearerFrame", exchangeHeroQuality(wearer->HeroBaseInfo.QualityLevel).quality);
        cell.picture("wearerFace", templateOf(*wearer).icon);
    }

    static void showFragments(Panel cell, int templateId) {
        // The count is fixed when the cell is filled, so text, bar, badge and tap agree. With 30
        // of 50 fragments the cell shows 30/50, has no badge and explains the fragments; from 50
        // on, a tap opens the composing window.
        std::int64_t have = fragmentsOf(templateId);
        int need = g_Self::kEquipFragHandler->getEquipComposeNeeds(templateId).frag;
        cell.item("thing").refreshAward(EResourceType::EquipFrag, templateId, 0, {.name = false, .count = false});
        cell.show("wearer", false);
        cell.text("count", "%d/%d", have, need);
        cell.bar("bar", double(have), need);
        cell.badge("thing", [=] { return have >= need; });
        cell.onTap("thing", [=] {
            if (have >= need) showFragComposeWnd({templateId, have}, EEquipSlotType::Bag);
            else showEquipFragTipsWnd(templateId);
        });
    }

    // Pieces from the bag are worn at once. For another hero's piece the box holds its own copy of
    // the entry, since the list may be rebuilt before the player answers.
    void choose(const Entry& entry) {
        if (!entry.wearer) return wear(entry);
        // "Already equipped. Swap anyway?"
        showMessageBoxWnd(getStringTable(11258, qnHeroTable[entry.wearer].name()), [this, entry] { wear(entry); });
    }

    void wear(const Entry& entry) {
        // Looked up at the moment of wearing, so the target names the piece in the slot now, not
        // the one from when the list was built.
        auto worn = g_Self::kHeroHandler->getHeroEquipByPos(heroTid_, equipType_);
        // The wearer decides the source: 0 takes the piece from the bag, any other value from that
        // hero.
        EquipSlot from{entry.wearer ? EEquipSlotType::Hero : EEquipSlotType::Bag, entry.wearer, entry.equip->EquipId};
        sendEquipWear(from, {EEquipSlotType::Hero, heroTid_, worn ? worn->EquipId : ""}, heroTid_);
        // The window closes without waiting for a reply.
        hide();
    }

    int heroTid_ = 0, equipType_ = 0;
    std::vector<Entry> entries_;
};

}

void showHeroEquipSelectWnd(int heroTid, int equipType) {
    if (canShowHero(heroTid)) openWnd<tzHeroEquipSelectWnd>(heroTid, equipType);
}
WINDOW(tzHeroEquipSelectWnd, [] { showHeroEquipSelectWnd(firstFighter(), EEquipType::Weapon); })

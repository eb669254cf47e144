// The gem holes of a hero's six pieces
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/percent.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_hole.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/growth/piece_row.h"
#include "game/heroes/growth/strip_wnd.h"

// A piece below purple has no holes, nor has one whose template isn't in the table.
static bool hasHoles(const EquipInfo& piece) {
    return piece.Quality >= EQuality::Purple && qnEquipTable.getRecord(piece.TemplateId);
}

namespace {

class tzHeroGemItem : public Panel {
public:
    tzHeroGemItem(Panel row, int equipType) : Panel(row), equipType_(equipType) {
        for (int index = 1; Node * hole : part("holes").children()) {
            hole->id = format("hole%d", index);
            holes_.push_back(std::make_unique<tzGemCommonItem>(Panel(*hole), index++));
        }
    }

    // Without an open hole, the row is hidden, and false returned.
    bool refresh(const HeroInfo& hero) const {
        auto worn = getWornEquip(hero, equipType_);
        bool open = worn && hasHoles(*worn) && !worn->GemList.empty();
        show("", open);
        if (!open) return false;
        showPieceHead(*this, hero, equipType_);
        double addition = worn->AttrInfo.Addition;
        // The addition is a fraction: 0.05 shows as +5%. Zero clears the text left by the hero
        // shown before.
        text("addition", addition > 0 ? getStringTable(10047) + "+" + percent(addition * 100) : "");  // "Bonus "
        for (auto& hole : holes_) hole->refresh(hero.HeroBaseInfo.TemplateId, *worn);
        return true;
    }
    int equipType() const { return equipType_; }

private:
    int equipType_;
    // By pointer, so that the holes keep their addresses when rows_ grows and moves its rows.
    std::vector<std::unique_ptr<tzGemCommonItem>> holes_;
};

class tzHeroGemWnd : public HeroStripWnd {
public:
    tzHeroGemWnd() : HeroStripWnd("heroes/hero_gem") {
        money({EMoneyType::Diamond, EMoneyType::EquipHole});
        // The rows must stand in the order of EEquipType, as each takes the next type, starting
        // with the weapon.
        for (int type = EEquipType::Weapon; Panel row : namePieceRows(part("pieces"))) rows_.emplace_back(row, type++);
        for (Node* slot : panel("closed").part("shelved").children())
            firstHoles_.push_back(std::make_unique<tzGemCommonItem>(Panel(*slot).panel("firstHole"), 1));
    }

private:
    void showHero() override {
        const HeroInfo& hero = *heroDesc();
        // Each row finds out in its refresh whether it has an open hole. The types without one go
        // to the shelf in order, so closed[n], shelf place n and firstHoles_[n] mean the same
        // piece. The shelf needs a place for each row, since all may be closed.
        std::vector<int> closed;
        for (auto& row : rows_)
            if (!row.refresh(hero)) closed.push_back(row.equipType());
        showPieceShelf(panel("closed"), hero, closed);
        bool canOpen = false;
        for (std::size_t place = 0; place < closed.size(); ++place) {
            auto piece = getWornEquip(hero, closed[place]);
            bool opens = piece && hasHoles(*piece);
            canOpen |= opens;
            firstHoles_[place]->show("", opens);
            if (opens) firstHoles_[place]->refresh(heroTid(), *piece);
        }
        std::string whyNot;
        // As long as one piece has an open hole, whyNot stays empty. Otherwise the message depends
        // on whether some piece could get one.
        if (closed.size() == rows_.size())  // "Only purple or better equipment has sockets."
            whyNot = canOpen ? getLayoutTable("Open a socket first.") : getStringTable(11932);
        onTap("fill", whyNot, [this] { send(GS_Hero_EquipGemSet_Req{heroTid(), EGemSetType::Empty}); });
        onTap("removeAll", whyNot, [this] { send(GS_Hero_EquipGemRemove_Req{heroTid()}); });
        // Each open row is a block, and the shelf is one more if anything lies on it: with 2 of 6
        // pieces closed that makes 5, with 3 closed it makes 4.
        showWearer(*this, hero, rows_.size() - closed.size() + !closed.empty());
        showStrip();
    }
    std::vector<tzHeroGemItem> rows_;
    std::vector<std::unique_ptr<tzGemCommonItem>> firstHoles_;  // of the pieces on the shelf
};

}

void showHeroGemWnd(int heroTid) {
    if (canShowHero(heroTid)) openWnd<tzHeroGemWnd>(heroTid);
}
WINDOW(tzHeroGemWnd, [] { showHeroGemWnd(firstFighter()); })

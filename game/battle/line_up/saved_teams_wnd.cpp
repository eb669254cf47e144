// The ten places for saved teams, and the editor for one of them, which sends nothing until the player saves.
#include "engine/scene/edit_box.h"
#include "game/battle/line_up/saved_team_list.h"
#include "game/battle/line_up/team_field.h"
#include "game/battle/line_up/team_parts.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/names.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "protocol/line_up.h"

// What "auto" hands to placeByLiking; "clear" hands it 0.
constexpr int AutoHeroes = 5;

namespace {
class tzMultEditWnd : public qnBaseWnd {
public:
    tzMultEditWnd() : qnBaseWnd("battle/mult_edit", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
    }
    void refresh() { teams_.refresh(); }

private:
    // A tap on a row opens the editor for its index. The list listens for server answers itself,
    // so refresh() is needed only when the window opens.
    SavedTeamList teams_{*this, SavedTeamList::Edit, showMultEditLayoutWnd};
};
}
void showMultEditWnd() { openWnd<tzMultEditWnd>(); }
WINDOW(tzMultEditWnd, showMultEditWnd)

namespace {
// Edits team_, a copy of the saved team, so closing the window without saving drops the changes.
// Taps, drops and the buttons for filling and clearing change the copy and end in
// onFormationChanged(), which redraws field, scores and hero list together. The legend goes
// through onChange() instead, as it affects only its picture.
class tzMultEditLayoutWnd : public qnBaseWnd {
public:
    tzMultEditLayoutWnd()
        : qnBaseWnd("battle/mult_editlayout", {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true}) {
        nameBox().limit = MAX_ROLENAME_LEN;
        nameBox().setHint(getStringTable(11693, MAX_ROLENAME_LEN));  // "At most %d letters"
        field_.onTap = [this](int slot) { put(slot, 0); };
        field_.onDrop = [this](int from, int to) {
            // Swaps two slots and redraws once: the exchange writes the target's hero into the
            // slot left behind and returns the lifted one for put(). With hero 5 in slot 1 and
            // slot 3 empty, dragging 1 to 3 leaves 0 in slot 1 and 5 in slot 3.
            put(to, std::exchange(team_.Layout[from - 1], team_.Layout[to - 1]));
        };
        explainScores(*this);
        onTap("spriteLegendIcon",
              [this] { showMultEditTechChangeWnd(team_.FormationId, [this](int id) { onChange(id); }); });
        onTap("armsHelp", showArmsRelationWnd);
        onTap("auto", [this] { fillWith(AutoHeroes); });
        onTap("clear", [this] { fillWith(0); });
        onTap("save", [this] { onSave(); });
    }

    void refresh(int index) {
        auto saved = findSavedTeam(index);
        team_ = saved ? *saved : SavedTeam{.Name = defaultTeamName(index)};
        // Set for a new team as well as a saved one: it tells the server which place to write, and
        // isSavedElsewhere() which team to pass over.
        team_.Index = index;
        for (int& hero : team_.Layout)
            if (!getHeroByTemplateId(hero)) hero = 0;  // would block the slot unseen, and get the team refused
        nameBox().setText(team_.Name);
        onChange(team_.FormationId);
        // Collected once per opening, so cells keep their order while heroes come and go. It has
        // to happen before onFormationChanged(), which lists them. Heroes without a row in the
        // table are left out.
        heroes_.clear();
        for (auto& hero : g_Self::kHeroHandler->getSortedHeros())
            if (int id = hero->HeroBaseInfo.TemplateId; qnHeroTable.getRecord(id)) heroes_.push_back(id);
        onFormationChanged();
    }
    // Releases the animations while the window is hidden. team_ isn't touched, and refresh() fills
    // the field again at the next opening.
    void onHide() override { field_.free(); }

private:
    EditBox& nameBox() const { return part<EditBox>("name"); }

    void onChange(int formation) {
        team_.FormationId = formation;
        picture("legend", getFormationBigSkillIcon(formation));
    }

    void onFormationChanged() {
        for (int slot = 1; slot <= FieldSlots; ++slot)
            field_.slot(slot).refresh(FieldHero::owned(team_.Layout[slot - 1]));
        showScores(*this, team_.Layout);
        list("heroes").fill(heroes_, [this](Panel cell, int hero) {
            // Heroes on the field are dimmed but can still be tapped, which takes them off again.
            showHeroCell(cell, hero, {.dimmed = slotOf(hero) > 0, .onTap = [this, hero] { toggle(hero); }});
        });
    }

    // Asked for hero 0, it finds the first empty slot; toggle() relies on this.
    int slotOf(int hero) const {  // 0: none
        auto found = std::ranges::find(team_.Layout, hero);
        return found == team_.Layout.end() ? 0 : int(found - team_.Layout.begin()) + 1;
    }

    void put(int slot, int hero) {
        team_.Layout[slot - 1] = hero;
        onFormationChanged();
    }

    void toggle(int hero) {
        // Looks for the hero itself first, so that one can be taken off a full field.
        if (int slot = slotOf(hero)) put(slot, 0);
        else if (int empty = slotOf(0)) put(empty, hero);
        else g_Bubble.bubbleInfo(10704);  // "Your squad is full."
    }

    void fillWith(int strongest) {
        // Emptied first, so the previous team is replaced and not filled up.
        team_.Layout = {};
        placeByLiking(team_.Layout, g_Self::kFormation->getSortedHeros(), strongest);
        onFormationChanged();
    }

    bool isSavedElsewhere() const {
        return std::ranges::any_of(*g_GameData::LayoutInfo, [this](const SavedTeam& other) {
            // The team's own place is skipped, or saving it again under a new name would be
            // refused as a duplicate.
            return other.Index != team_.Index && other.FormationId == team_.FormationId && other.Layout == team_.Layout;
        });
    }

    void onSave() {
        // Trimmed before the checks, so a name of nothing but spaces counts as empty. Each failed
        // check shows its reason and leaves the window open with the team as it was.
        team_.Name = trim(nameBox().text());
        if (team_.Name.empty()) return g_Bubble.bubbleInfo(10763);  // "Enter a squad name first."
        if (int fault = nameFault(team_.Name)) {
            // Only a name with bad words is wiped; after any other fault the text stays for the
            // player to correct.
            if (fault == NameHasBadWords) nameBox().setText("");
            return g_Bubble.bubbleInfo(fault);
        }
        if (std::ranges::count(team_.Layout, 0) == FieldSlots)
            return g_Bubble.bubbleInfo(10198);                      // "Place at least one hero ..."
        if (isSavedElsewhere()) return g_Bubble.bubbleInfo(11899);  // "You have already saved this squad."
        send(GS_Layout_Set_Req{team_});
        hide();
    }

    TeamField field_{*this, TeamField::Alone};
    SavedTeam team_;
    std::vector<int> heroes_;
};
}
void showMultEditLayoutWnd(int index) { openWnd<tzMultEditLayoutWnd>(index); }
WINDOW(tzMultEditLayoutWnd, [] { showMultEditLayoutWnd(1); })

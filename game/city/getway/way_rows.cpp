// Rows that lead to a feature, and rows that make the thing from what the player has: parts, fragments or boxes
#include "game/city/getway/way_rows.h"

#include "game/city/getway/way_kinds.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item.h"
#include "game/heroes/bag/boxes.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/detail_wnd.h"
#include "game/heroes/tips/tip_parts.h"
#include "protocol/equip.h"

constexpr int TextGet = 10836, TextCompose = 10138, TextOpen = 10168;
constexpr ItemShow BareIcon{.name = false, .count = false};

// Negative when the player has more than enough. A request for 500 with 120 owned gives 380; a
// request with count 0 gives minus the amount owned, so callers check the sign or clamp.
std::int64_t Wanted::missing() const { return itemNeed.Count - getResourceByType(itemNeed.Type, itemNeed.Id); }

// A range check, so it depends on the home currencies lying side by side in EMoneyType, with
// HomeLight first and HomeFood last.
bool Wanted::isHomeMoney() const {
    return type == EResourceType::Money && templateId >= EMoneyType::HomeLight && templateId <= EMoneyType::HomeFood;
}

void showWayRows(const Panel& wnd, WayRows rows) {
    // The list keeps its own copy of the rows, because it asks for kinds after the caller's vector
    // may be gone. An index past the end falls back to the plain "way" template.
    wnd.list("ways")
        .kinds([rows](int index) { return index < std::ssize(rows) ? rows[index].kind : "way"; })
        .fill(rows, [](Panel cell, const WayRow& row) { row.show(cell); });
}

// The tutorial is checked at the moment of the tap, so a row built during a lesson works normally
// once the lesson is over.
void onFreeTap(const Panel& row, std::string_view button, std::function<void()> action) {
    row.onTap(button, [action = std::move(action)] {
        if (!Windows::isGuiding()) action();
    });
}

// A locked way is only greyed here: its button still depends on hasWayAction alone, and a tap
// still goes to followWay.
static void showGeneralRow(Panel row, const Wanted& wanted, int way) {
    row.root().grey = isWayLocked(way);
    row.picture("sign", qnGetwayClientTable[way].icon);
    row.say("title", 10094);  // "How to get it"
    row.text("caption", getWayCaption(way));
    row.say("go", 10134);  // "Go"
    row.show("go", hasWayAction(way));
    onFreeTap(row, "go", [=] { followWay(way, wanted.itemNeed); });
}

void addGeneralRows(WayRows& rows, const Wanted& wanted, const std::vector<int>& ways) {
    // The order of the rows is the one sortGetWays gives. The two exchange ways get a row of their
    // own kind, the others share the general one.
    for (int way : sortGetWays(ways))
        if (way == EItemGetWayType::GetWay_Exchange || way == EItemGetWayType::GetWay_ExchangeFriend)
            rows.push_back(exchangeRow(wanted, way));
        else rows.push_back({"way", [=](Panel row) { showGeneralRow(row, wanted, way); }});
}

static void showComposeRow(Panel row, const Wanted& wanted) {
    row.say("title", 10135);    // "Combine"
    row.say("caption", 10136);  // "Combine it from what you have"
    row.say("compose", TextCompose);
    row.badge("compose", [=] { return g_Self::kHeroHandler->canComposeOne(wanted.itemNeed); });
    onFreeTap(row, "compose", [=] {
        // Counted at the tap, not when the row was filled. With 10 wanted and 4 owned it asks for
        // 6; with no amount given and 3 owned, missing() is -3 and the clamp makes it 1.
        showComposeWnd(wanted.templateId, int(std::max<std::int64_t>(1, wanted.missing())));
        wanted.wnd->hide();
    });
}

void addComposeRow(WayRows& rows, const Wanted& wanted) {
    if (wanted.type == EResourceType::Item && !qnItemTable[wanted.templateId].itemCompose.empty())
        rows.push_back({"recipe", [=](Panel row) { showComposeRow(row, wanted); }});
}

// Shared by equipment fragments and compose boxes. With 7 of 10 the button says "get", from 10 of
// 10 on it says "compose"; the caller's tap handler has to make the same comparison.
static void showPieces(Panel row, std::int64_t owned, int need) {
    row.state("", "pieces");
    row.bar("bar", double(owned), need);
    row.text("pieces", "%d/%d", owned, need);
    row.say("use", owned >= need ? TextCompose : TextGet);
}

static void showEquipFragRow(Panel row, int equipId) {
    std::int64_t owned = getResourceByType(EResourceType::EquipFrag, equipId);
    int need = qnEquipQualityTable[qnEquipTable[equipId].quality].composeFragNum;
    row.item("thing").refreshAward(EResourceType::EquipFrag, equipId, 0, BareIcon);
    row.say("title", 11647);    // "Pieces to combine"
    row.say("caption", 13083);  // "Equipment fragment"
    showPieces(row, owned, need);
    // The "box" template is shared with showBoxRow, which may show this button, so it has to be
    // hidden explicitly here.
    row.show("fast", false);
    row.onTap("use", [=] {
        // Decides by the counts read when the row was filled, so the action matches the label on
        // the button.
        if (owned >= need) send(GS_Equip_Compose_Req{.TemplateId = equipId});
        else showGetWayWnd(EResourceType::EquipFrag, equipId, 0);
    });
}

// The simplest pieces don't come in fragments.
static bool comesInFragments(int equipId) {
    // Fragments the player already owns are enough, even if no table names a source for them.
    // Otherwise a way or a box that gives them must exist.
    constexpr int Fragment = EResourceType::EquipFrag;
    return getResourceByType(Fragment, equipId) > 0 || !getWays(Fragment, equipId).empty() ||
           !getBoxRecords(Fragment, equipId).empty();
}

void addEquipFragRow(WayRows& rows, const Wanted& wanted) {
    if (wanted.type == EResourceType::Equip && comesInFragments(wanted.templateId))
        rows.push_back({"box", [=](Panel row) { showEquipFragRow(row, wanted.templateId); }});
}

static void showSkillRow(Panel row, const HeroRow& hero) {
    row.item("teacher").refreshAward(EResourceType::Hero, hero.id, 0, BareIcon);
    row.say("caption", 13074, hero.name());  // "Skill of %s"
    // Whether the player has the hero is looked up at the tap: an owned hero opens on his star
    // tab, a missing one leads to his own where-to-get window.
    onFreeTap(row, "toHero", [id = hero.id] {
        if (getHeroByTemplateId(id)) showHeroGrowTab(id, EGrowTab::Star);
        else showGetWayWnd(EResourceType::Hero, id, 0);
    });
}

void addSkillRows(WayRows& rows, const Wanted& wanted) {
    if (wanted.type != EResourceType::Props) return;
    // The row keeps the pointer, not a copy, so the hero records must outlive the window's rows.
    for (const HeroRow* hero : getWaysSkillHeroList(wanted.templateId))
        rows.push_back({"skill", [=](Panel row) { showSkillRow(row, *hero); }});
}

// Reads the count afresh at the tap. A compose box with cost 10 and 7 owned leads to the
// where-to-get window with 10 as the need; other boxes need just one. Otherwise the whole owned
// count is handed to openBox.
static void useBox(const BoxRow& box) {
    std::int64_t owned = getResourceByType(EResourceType::Box, box.id);
    int need = box.type == EBoxType::ComposeBox ? box.boxCost : 0;
    if (!owned || owned < need) return showGetWayWnd(EResourceType::Box, box.id, need);
    openBox({box.id, owned});
}

// How many of these boxes cover what is missing; 0 if that isn't offered
static int getFastOpenCount(const BoxRow& box, const Wanted& wanted) {
    if (box.type != EBoxType::AwardBox || !wanted.isHomeMoney() || wanted.missing() <= 0) return 0;
    for (auto& entry : qnRandBoxTable) {
        // An entry with count 0 is skipped, which also protects the division below.
        if (entry.pid != box.box || entry.type != wanted.type || entry.id != wanted.templateId || !entry.count)
            continue;
        // Rounds up: 1050 missing at 500 a box is (1050 + 499) / 500 = 3 boxes. With only 2 owned
        // the result is 0, as a part of the amount isn't offered. The first matching entry
        // decides.
        std::int64_t count = (wanted.missing() + entry.count - 1) / entry.count;
        return count <= getResourceByType(EResourceType::Box, box.id) ? int(count) : 0;
    }
    return 0;
}

static void showBoxRow(Panel row, const BoxRow& box, const Wanted& wanted) {
    std::int64_t owned = getResourceByType(EResourceType::Box, box.id);
    row.item("thing").refreshAward(EResourceType::Box, box.id, 0, BareIcon);
    row.text("caption", box.name);
    if (box.type == EBoxType::ComposeBox) {
        row.say("title", 11647);  // "Pieces to combine"
        showPieces(row, owned, box.boxCost);
    } else {
        row.state("", "whole");
        row.say("title", 11648);  // "Gift chest"
        row.text("have", getOwnedText(owned));
        row.say("use", owned > 0 ? TextOpen : TextGet);
    }
    // Captures a reference to the table's record, not to a local, so it stays good after this
    // function returns as long as the table does.
    onFreeTap(row, "use", [&box] { useBox(box); });

    // Fixed while the row is filled: the number on the button is the number that is sent. Zero
    // hides the button.
    int fastExCount = getFastOpenCount(box, wanted);
    row.show("fast", fastExCount > 0);
    row.text("fast", "X%d", fastExCount);
    row.onTap("fast", [=, id = box.id] {
        send(GS_Bag_RandBoxOpen_Req{.TemplateId = id, .Count = fastExCount});
        wanted.wnd->hide();
    });
}

void addBoxRows(WayRows& rows, const Wanted& wanted) {
    for (const BoxRow* box : getBoxRecords(wanted.type, wanted.templateId))
        rows.push_back({"box", [=](Panel row) { showBoxRow(row, *box, wanted); }});
}

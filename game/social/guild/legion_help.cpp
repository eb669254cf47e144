/*
 * Fills the pieces that several guild windows share, and reads the choices a player makes in them.
 * The show functions write into the panel they are given and keep nothing; their data comes from
 * the arguments, except that showLegionHead also looks in the handler's memberList. EmblemPicker
 * and JoinTerms do hold state: a window builds them on its own panel and later asks them for the
 * choice. Nothing here sends a request.
 */
#include "game/social/guild/legion_help.h"

#include "engine/base/text.h"
#include "engine/scene/edit_box.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/version.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/common/window/task_row.h"

void setLegionOffice(Panel place, std::string_view label, int office) {
    constexpr std::pair<int, Color> Offices[] = {{10940, FONT_COLOR_BLUE},    // "Member"
                                                 {10941, FONT_COLOR_PURPLE},  // "Adviser"
                                                 {10942, FONT_COLOR_GOLD}};   // "Leader"
    // The offices run from 1 to 3, so office 3 reads entry 2 of the table. Any other number leaves
    // the label as it was.
    if (office < ELegionOfficial::Member || office > ELegionOfficial::Leader) return;
    auto [name, colour] = Offices[office - 1];
    place.say(label, name);
    place.part(label).color = colour;
}

void showLegionFace(Panel place, const LegionBriefInfo& guild) {
    place.picture("emblem", getLegionIconPath(guild.Icon));
    place.plainText("name", guild.LegionName);
    place.text("level", "Lv.%d", guild.Level);
}

void showLegionExp(Panel place, const LegionDetail& guild) {
    const int level = guild.LegionBaseInfo.Level, exp = guild.LegionSetInfo.LegionExp;
    // The row of the next level holds the exp needed to reach it: at level 4 with 300 exp, a row 5
    // of 1000 gives "300/1000". A missing row, or one with no exp, means the top level.
    auto* next = qnLegionLevelTable.getRecord(level + 1);
    const bool rises = next && next->exp > 0;
    showCappedBar(place, "expBar", exp, rises ? next->exp : 0);
    if (rises) place.text("exp", "%d/%d", exp, next->exp);
    else place.say("exp", 10391);  // "Highest level"
}

void showLegionHead(Panel head, const LegionDetail& guild) {
    showLegionFace(head, guild.LegionBaseInfo);
    showLegionExp(head, guild);
    head.text("number", getStringTable(11132) + std::to_string(guild.LegionBaseInfo.LegionId));  // "ID: "
    auto& members = kLegionHandler->memberList;
    // The settings give only the leader's id. The name stays blank until a member list that
    // includes the leader has arrived.
    auto leader = std::ranges::find(members, guild.LegionSetInfo.LeaderId, &LegionMemberInfo::id);
    head.plainText("leader", leader == members.end()
                                 ? ""
                                 : getStringTable(19413, getStringTable(10942),
                                                  leader->RoleBaseInfo.RoleName));  // "%s: %s", "Leader"
}

std::string legionNotice() {
    auto& notice = g_GameData::LegionDetail->LegionSetInfo.LegionSign;
    return notice.empty() ? getStringTable(10755) : notice;  // "The leader hasn't written a notice yet."
}

bool hasDiamondsOrShop(std::int64_t price) {
    if (hasEnoughMoney(EMoneyType::Diamond, price)) return true;
    showRechargeWnd();
    return false;
}

std::optional<std::string> typedLegionName(Panel place) {
    auto& input = place.part<EditBox>("input");
    std::string name = trim(input.text());
    int fault = legionNameFault(name);
    // A fault of 0 means the name is valid. Bad words empty the box; after other faults the text
    // stays, so that the player can correct it.
    if (!fault) return name;
    g_Bubble.bubbleInfo(fault);
    if (fault == LegionNameHasBadWords) input.setText("");
    return {};
}

EmblemPicker::EmblemPicker(Panel grid) : Panel(grid) { choose(chosen_); }

void EmblemPicker::choose(int emblem) {
    chosen_ = emblem;
    // Refills the whole grid, which moves the mark from the old emblem to the new one.
    slots("").fill(kLegionBaseTable->icon.iconList, [this](Panel cell, int id) {
        cell.picture("picture", getLegionIconPath(id));
        cell.show("chosen", id == chosen_);
        cell.onTap("", [this, id] { choose(id); });
    });
}

JoinTerms::JoinTerms(Panel place) : Panel(place) {
    constexpr int UsualLevel = 20;
    onTap("open", [this] { setConfirm(0); });
    onTap("approval", [this] { setConfirm(1); });
    // The comparison counts as 0 or 1, so the step stops at the limit: 1 becomes 0, and 0 stays 0.
    onTap("lower", [this] { setLevel(level() - (level() > 0)); });
    onTap("higher", [this] { setLevel(level() + (level() < MAX_ROLE_LEVEL)); });
    setConfirm(0);
    setLevel(UsualLevel);
}

void JoinTerms::setConfirm(int confirm) {
    confirm_ = confirm;
    panel("open").state("", confirm ? "" : "chosen");
    panel("approval").state("", confirm ? "chosen" : "");
}

// The level is kept only in the edit box, so typing and the two buttons change the same value.
void JoinTerms::setLevel(int level) { part<EditBox>("joinLevel").setText(std::to_string(level)); }

int JoinTerms::level() const { return wholeNumber(part<EditBox>("joinLevel").text()); }

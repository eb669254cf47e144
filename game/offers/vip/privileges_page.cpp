// The VIP levels, one at a time: their privileges, and the pack that each sells once.
#include "engine/scene/motion.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/item.h"
#include "game/common/window/new_tag.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_pages.h"
#include "protocol/vip_messages.h"

using namespace g_Self;

static bool isNew(int level) { return kNewTagHandler->levelPacks.get(level) == NEWTAG_STATE_OPEN; }

// Both ends are included. An empty range gives false, as at level 0, where "lower" asks for 0 to
// -1.
static bool anyNew(int from, int to) {
    for (int level = from; level <= to; ++level)
        if (isNew(level)) return true;
    return false;
}

// The lowest level whose pack is available but not bought yet, or else the player's own.
static int firstLevel() {
    // Levels without a pack are skipped like bought ones. At VIP 3 with packs 0 and 1 bought it
    // stops at 2; with 2 bought as well it ends at 3, whose own pack isn't checked.
    int level = 0;
    while (level < getVipLevel() && (kVipHandler->isLevelPackBuy(level) || !qnVipLevelPackTable.getRecord(level)))
        ++level;
    return level;
}

// Finds out whether a line describes the given column: it writes a mark into that column of a
// blank row and checks if the line's descsub reads it back. The mark must differ from what the
// other columns of a blank row hold, or unrelated lines would match.
static bool tellsOf(const VipDescRow& line, int VipRow::* column) {
    constexpr int Mark = std::numeric_limits<int>::min();
    if (!column) return false;
    VipRow marked;
    marked.*column = Mark;
    return marked.column(line.descsub) == Mark;
}

tzVipShop_VipTequan::tzVipShop_VipTequan(Panel page) : Panel(page) {
    // Passes stressed_ on, so the same privilege stays marked while the player leafs through the
    // levels. turnTo() clamps the result, so going below 0 does no harm.
    onTap("lower", [this] { turnTo(curLv_.value_or(0) - 1, stressed_); });
    onTap("higher", [this] { turnTo(curLv_.value_or(0) + 1, stressed_); });
}

// A level that brings nothing shows how to reach the next one.
static std::vector<const VipDescRow*> linesOf(int level) {
    // These are copies, so the line borrowed from the next level doesn't end up in vipDescs
    // itself.
    auto lines = vipDescs[level], next = vipDescs[level + 1];
    if (lines.empty() && !next.empty()) lines.push_back(next.front());
    return lines;
}

void tzVipShop_VipTequan::turnTo(int level, int VipRow::* stressed) {
    // Must come before curLv_ changes, because it marks the level that is being left: turning from
    // 2 to 3 clears the tag of 2.
    markSeen();
    curLv_ = std::clamp(level, 0, getMaxVipLevel());
    stressed_ = stressed;
    refresh();
    // This searches the level's own lines, without the one that linesOf() may borrow. A borrowed
    // line stands alone at index 0, which is also where the list goes when nothing matches.
    auto& lines = vipDescs[*curLv_];
    auto line = std::ranges::find_if(lines, [=](auto* one) { return tellsOf(*one, stressed); });
    list("lines").scrollTo(line == lines.end() ? 0 : int(line - lines.begin()));
}

void tzVipShop_VipTequan::onTabClose() {
    markSeen();
    // Without a level, the next refresh() starts from firstLevel() again.
    curLv_.reset();
    stressed_ = nullptr;
}

void tzVipShop_VipTequan::markSeen() {
    // Changes only a tag that is open; in other states it stays as it is.
    if (curLv_ && isNew(*curLv_)) kNewTagHandler->levelPacks.set(*curLv_, NEWTAG_STATE_OPENED);
}

void tzVipShop_VipTequan::refresh() {
    if (!curLv_) curLv_ = firstLevel();
    int level = *curLv_;
    showVipInfo(panel("info"));
    say("shownLevel", 10612, level);  // "VIP %d"
    enable("lower", level > 0);
    enable("higher", level < getMaxVipLevel());
    newTag("lower", [level] { return anyNew(0, level - 1); });
    // Stops at the player's own VIP level, so tags of levels not reached yet don't light the
    // button.
    newTag("higher", [level] { return anyNew(level + 1, getVipLevel()); });
    list("lines").fill(linesOf(level), [stressed = stressed_](Panel row, const VipDescRow* line) {
        bool pulses = tellsOf(*line, stressed);
        row.text("text", line->text());
        row.state("", pulses ? "stressed" : "");
        // A row that pulsed before may have stopped at another size, so it goes back to normal
        // before the motion is set.
        row.part("text").scale = {1, 1};
        move(row.part("text"), {pulses ? Motion::Pulse : Motion::None});
    });
    showPack(level);
}

void tzVipShop_VipTequan::showPack(int level) {
    auto* pack = qnVipLevelPackTable.getRecord(level);
    // A level without a record in the table has no pack, and the whole panel is hidden.
    show("pack", pack);
    if (!pack) return;
    bool reached = level <= getVipLevel(), taken = kVipHandler->isLevelPackBuy(level);
    slots("awards").fill(pack->awardList, {.name = false, .effect = true});
    state("pack", taken ? "taken" : reached ? "" : "locked");
    say("needs", 13039, level);  // "Opens at VIP %d"
    cost("buy", EMoneyType::Diamond, pack->salePrice, [pack] { send(GS_Vip_LevelPack_Req{pack->lvl}); });
    badge("buy", [free = pack->salePrice == 0] { return free; });
    newTag("buy", [level] { return isNew(level); });
}

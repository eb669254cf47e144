/*
 * Opens the part of the game that a keyword names. The table gives each keyword its target, page,
 * locks and opening time, while the functions that do the opening are stored by name through
 * linkTarget(). execLink() brings the two together: it finds the row, checks the time, then the
 * locks, and calls the target with the page and id. Two more functions list the names that only
 * one side knows.
 */
#include "game/common/window/link.h"

#include "game/common/foundation/server_clock.h"
#include "game/common/text/formats.h"
#include "game/common/window/bubble.h"
#include "game/common/window/function_lock.h"
#include "protocol/bloody.h"

namespace {
// Fields left out of a row keep these defaults, so "fusion" has no lock or opening time and is its
// own target.
struct LinkRow {
    const char* keyword;
    int lock = 0;             // the function (EFuncType) that must be unlocked; 0: none
    const char* target = "";  // its LINK, if that has another name
    const char* page = "";
    // Asked after `lock`: "trial_1" checks TrialRoundKill first and TrialImageFight second.
    int lockBehind = 0;      // a second lock
    // In seconds, as secondsUntil() takes it. 0 means that there is no date to wait for.
    std::int64_t opens = 0;  // when it opens for the whole server
};
}
namespace F = EFuncType;

// clang-format off
static const LinkRow links[] = {
    // The campaign and other fights
    {"force", F::Force}, {"forceelite", F::ForceElite}, {"world", F::World},
    {"arena", F::Arena}, {"pata", F::Pata}, {"bgz", F::Bgz}, {"trialboss", F::TrialBoss}, {"train", F::Train},
    {"trial", F::TrialImageFight},
    {"trial_1", F::TrialRoundKill, "trial", "roundKill", F::TrialImageFight},
    {"trial_2", F::TrialRoundLive, "trial", "roundLive", F::TrialImageFight},
    {"trial_3", F::TrialImageFight, "trial", "imageFight"},
    {"trial_5", F::TrialGoldFarming, "trial", "goldFarming", F::TrialImageFight},
    {"worldboss", F::WorldBoss}, {"world_boss", F::WorldBoss, "worldboss"},
    {"grade", F::CrossGradeRace, "", "", 0, 1696644000},
    {"bloody", F::Bloody}, {"fusion"}, {"mirage", F::Mirage}, {"monopoly", F::Monopoly},
    // The guild and other players
    {"legion", F::Legion}, {"legion_donate", F::Legion},
    {"legion_task", F::Legion, "legion", "task"}, {"legion_dinner", F::Legion, "legion", "dinner"},
    {"legion_rolling", F::Legion, "legion", "rolling"}, {"legion_boss", F::Legion, "legion", "boss"},
    {"friend", F::Friends}, {"chat", F::Chat}, {"rank", F::Rank}, {"mail"},
    // Heroes and their equipment
    {"hero_fate", 0, "hero"}, {"hero_levelup", 0, "hero"}, {"hero_starup", 0, "hero"}, {"hero_skill", 0, "hero"},
    {"hero_equip", 0, "hero", "equip"}, {"equip_levelup", 0, "hero", "equip"}, {"equip_qualityup", 0, "hero", "equip"},
    {"equip_compose", 0, "hero", "equip"}, {"hero_qualityup", 0, "hero", "quality"},
    {"hero_xiulian", F::HeroXiulian, "hero", "xiulian"},
    {"tech", F::Formation}, {"herosoul", F::HeroSoul}, {"flag"}, {"mowen", F::Mowen}, {"treasure", F::Treasure},
    {"artifact", F::Artifact},
    {"bar"}, {"smelt"}, {"smelt_hero", F::SmeltHeroFrag}, {"smelt_equip", F::SmeltEquipMelt},
    // Tasks and seasons
    {"task", F::DailyTask, "task", "daily"}, {"peerage", F::Peerage, "task", "peerage"}, {"overlord", F::Overlord},
    {"miji", F::Miji}, {"season", F::MonthSeason}, {"season_task", F::MonthSeason, "season", "task"},
    {"season_shop", F::MonthSeason, "season", "shop"}, {"season_challenge", F::MonthSeason, "season", "challenge"},
    {"season_score", F::MonthSeason}, {"season_challengeshop", F::MonthSeason},
    // Shops and the player
    {"shop", F::Shop1}, {"exchangeGold", 0, "exchange", "gold"}, {"exchangeTili", 0, "exchange", "tili"},
    {"vip", 0, "vip", "rechargeGift"}, {"voucher"}, {"upgrade", 0, "vip", "upgrade"},
    {"vouchershop"}, {"head"}, {"changename"},
    // The homeland
    {"homeland", F::Homeland, "", "", 0, 1728961200}, {"homeland_create"}, {"homeland_wild"},
    {"homeland_force", F::Homeland}, {"homeland_tower"},
};
// clang-format on

static std::map<std::string, LinkTarget, std::less<>>& targets() {
    // Created at the first call, so targets can be added while other static objects are still
    // being set up.
    static std::map<std::string, LinkTarget, std::less<>> map;
    return map;
}
// Adds an empty entry if the name is new, so merely asking for a name makes it count as a target
// in the checks below.
LinkTarget& linkTarget(const char* name) { return targets()[name]; }

bool isLink(std::string_view keyword) { return std::ranges::count(links, keyword, &LinkRow::keyword); }

std::vector<int> locksOfLink(std::string_view keyword) {
    auto row = std::ranges::find(links, keyword, &LinkRow::keyword);
    if (row == std::end(links)) return {};
    // "trial_1" gives two locks and "mail" none. An unknown keyword gives none either, so use
    // isLink() to tell these apart.
    std::vector locks{row->lock, row->lockBehind};
    std::erase(locks, 0);
    return locks;
}

// "legion_task" leads to "legion", while "mail" names no target and leads to "mail".
static const char* targetOf(const LinkRow& row) { return *row.target ? row.target : row.keyword; }

// Several keywords can share a target, and the set names it once.
std::set<std::string> linksWithoutTarget() {
    std::set<std::string> names;
    for (auto& row : links)
        if (!targets().contains(targetOf(row))) names.insert(targetOf(row));
    return names;
}

std::set<std::string> linksWithoutKeyword() {
    std::set<std::string> names;
    for (auto& [name, target] : targets())
        if (!std::ranges::count(links, name, targetOf)) names.insert(name);
    return names;
}

static void tellWhenOpen(const LinkRow& row) {
    // The string_view makes this compare the text and not the pointers.
    if (row.keyword == std::string_view("homeland")) showOpeningNotice(row.opens);
    else g_Bubble.bubbleInfo(getStringTable(10160) + TimeMainBtn(secondsUntil(row.opens)));  // "Starts in"
}

void execLink(std::string_view keyword, int id) {
    auto row = std::ranges::find(links, keyword, &LinkRow::keyword);
    if (row == std::end(links)) return;
    // The date comes before the locks, so no unlock window appears for something that isn't open
    // to anyone yet.
    if (row->opens && secondsUntil(row->opens) > 0) return tellWhenOpen(*row);
    // Stops at the first lock that is closed, so at most one window explains it.
    if (std::ranges::any_of(locksOfLink(keyword), isLockAndTip)) return;
    // The target must have been added by now, as at() throws for a missing name.
    // linksWithoutTarget() finds such rows.
    targets().at(targetOf(*row))(row->page, id);
}

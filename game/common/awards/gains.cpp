// After an answer was lost, all of the player's data tells what the tap has brought.
#include "engine/base/at_start.h"
#include "engine/scene/stage.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/home_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "protocol/enums.h"
#include "protocol/hero.h"

using Counts = std::map<std::pair<int, int>, std::int64_t>;  // by EResourceType and id

static void add(Counts& counts, const EquipInfo& piece) {
    ++counts[{EResourceType::Equip, piece.TemplateId}];
    for (const GemHole& hole : piece.GemList)
        if (hole.GemTid) ++counts[{EResourceType::Gem, hole.GemTid}];
}
static void add(Counts& counts, const MowenInfo& rune) { ++counts[{EResourceType::Mowen, rune.TemplateId}]; }

// What heroes wear counts, too: whoever takes it off has gained nothing.
static Counts countAll(auto in) {
    Counts counts;
    for (auto& [type, section] : {std::pair(EResourceType::Money, &g_GameData::MoneyList),
                                  {EResourceType::Props, &g_GameData::PropsList},
                                  {EResourceType::Item, &g_GameData::ItemList},
                                  {EResourceType::Box, &g_GameData::BoxList},
                                  {EResourceType::Gem, &g_GameData::GemList},
                                  {EResourceType::HeroFrag, &g_GameData::HeroFragList},
                                  {EResourceType::EquipFrag, &g_GameData::EquipFragList}})
        for (const StackInfo& stack : in(*section)) counts[{type, stack.Id}] += stack.Count;
    for (auto& flag : in(g_GameData::FlagList)) ++counts[{EResourceType::Flag, flag->TemplateId}];
    for (auto& piece : in(g_GameData::EquipList)) add(counts, *piece);
    for (auto& rune : in(g_GameData::MowenList)) add(counts, *rune);
    for (auto& hero : in(g_GameData::HeroList)) {
        ++counts[{EResourceType::Hero, hero->HeroBaseInfo.TemplateId}];
        for (auto& worn : hero->EquipList)
            if (worn.Equip) add(counts, *worn.Equip);
        for (auto& worn : hero->MowenList)
            if (worn.Mowen) add(counts, *worn.Mowen);
    }
    return counts;
}

static bool growsByItself(std::pair<int, int> what) {
    auto [type, id] = what;
    return type == EResourceType::Money &&
           (id == EMoneyType::Tili || id == EMoneyType::Dice || std::ranges::count(HomeMoneys, id));
}

// Until the result window covers it, or other places that were opened from there do.
static bool isBattleInSight() {
    const qnBaseWnd* battle = Windows::shown("qnCombatWnd");
    return battle && !isCovered(battle->root());
}

// Whoever has paid isn't told to pay again, even if there is nothing to show for it.
static void tellGains(const Json& data) {
    PlayerData now;
    now.read(data);
    Counts before = countAll([](auto& section) -> auto& { return *section; });
    Counts after = countAll([&](auto& section) -> auto& { return now[section]; });
    const bool hasPaid = std::ranges::any_of(before, [&](auto& had) { return after[had.first] < had.second; });
    AwardList gains;
    for (auto [what, count] : after)
        if (count > before[what] && !growsByItself(what))
            gains.push_back({what.first, what.second, count - before[what]});
    if (gains.empty() && !hasPaid) return g_Bubble.bubbleInfo(10663);  // "Connection lost. Please try again."
    if (!isBattleInSight()) showReceived(gains);  // a battle's result is sent again, and then shows its own
}
static const AtStart linked([] { g_tellGains = tellGains; });

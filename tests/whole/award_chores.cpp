// What a regular player claims, buys and writes: awards, tasks, shops and friends.
#include "game/common/foundation/holdings.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/bag/bag_entry.h"
#include "protocol/activity.h"
#include "tests/whole/chores.h"

static void readMail(Regular& game) { game.walk({"mail", "takeAll"}); }

// Tells whether the event's page could be opened. An event that isn't offered at the moment is no
// failure, so the callers below just do nothing then.
static bool openEvent(Regular& game, int type) { return game.walk({"operate", format("tab%d/open", type)}); }
static void signIn(Regular& game) {
    // Among the days, the one whose button is enabled can be signed. The cast to a reference
    // throws if a day isn't a button, so a change of the layout shows up here.
    auto isToday = [](Node& day) { return dynamic_cast<Button&>(day).enabled(); };
    if (openEvent(game, EOperateType::DailySign)) game.touch("days/sign", isToday);
}
static void fetchLoginAward(Regular& game) {
    if (openEvent(game, EOperateType::LoginAward)) game.touch("get");
}
static void fetchStamina(Regular& game) {
    if (openEvent(game, EOperateType::DailyTili)) game.touch("getAll");
}

// Looks for a mark anywhere inside a node. A hidden node ends the search along with all its
// children, since a mark within it can't be seen either.
static bool hasDot(Node& node) {
    if (!node.visible) return false;
    return node.id.starts_with("ui/dot") ||
           std::ranges::any_of(node.children(), [](Node* child) { return hasDot(*child); });
}

static void claimNoviceTasks(Regular& game) {
    constexpr int Days = 7;
    // The second entry is tried if the first can't be touched. With neither on the screen there is
    // nothing to claim.
    if (!game.touch("noviceTask7") && !game.touch("noviceTask14")) return;
    for (int day = 1; day <= Days; ++day) {
        // Opens a day if it carries a mark and skips it otherwise, so days with nothing to claim
        // cost no time.
        if (!game.touch(format("days%d", day), hasDot)) continue;
        for (auto kind : {"type1", "type2"})
            if (game.touch(kind)) game.claimAll();
    }
}

static void claimDailyTasks(Regular& game) {
    if (game.walk({"task", "daily"})) game.claimAll();
}
static void riseInPeerage(Regular& game) {
    if (!game.walk({"task", "peerage"})) return;
    // Claims before each attempt to rise, as the claims may be what makes it possible and a new
    // rank may bring new tasks. The loop ends at the first rise that fails, having claimed at
    // least once.
    do game.claimAll();
    while (game.attempt("rise"));
}
static void claimOverlord(Regular& game) {
    if (!game.walk({"task", "overlord"})) return;
    // Choosing a hero is optional: if none is offered, the awards are claimed all the same.
    if (game.touch("choiceView/heroes/hero*")) game.walk({"select", "confirm"});
    game.touch("claimAll");
}
static void claimSecrets(Regular& game) {
    if (game.walk({"menu", "miji"})) game.claimAll();
}
static void claimSeason(Regular& game) {
    if (game.walk({"season", "task"})) game.claimAll();
}

static void openBoxes(Regular& game) {
    if (!game.walk({"bag", "items", "boxes"})) return;
    for (auto& box : qnBoxTable) {
        // Leaves out boxes that aren't of the random type and those the player doesn't own, for
        // which the bag has no cell to press.
        if (box.type != EBoxType::RandBox || !getResourceByType(EResourceType::Box, box.id)) continue;
        // The same id is pressed twice: first for the box chosen in the bag, then in what this
        // opens.
        if (game.walk({bagCellId(EResourceType::Box, box.id), "btnOpen"})) game.touch("btnOpen");
        // Done even if the box couldn't be opened, so that the next one starts from the bag again.
        game.backTo("tzBagWnd");
    }
}

// A price counts if it is written in digits alone and is at most 100: "80" is cheap, "250" is not,
// and neither is a shortened "1.2K", which atoi would read as 1. The price node has several
// children, so each is tried, and those that aren't labels are passed over.
static bool isCheap(Node& buy) {
    constexpr int Cheap = 100;
    Node* price = buy.find("price");
    return price && std::ranges::any_of(price->children(), [](Node* part) {
               auto* label = dynamic_cast<Label*>(part);
               return label && label->text().find_first_not_of("0123456789") == std::string::npos &&
                      std::atoi(label->text().c_str()) <= Cheap;
           });
}

// A daily task asks for this.
static void buyStamina(Regular& game) {
    constexpr int Savings = 500, Times = 2;
    // The diamonds are counted anew before each purchase. With 501 one more is bought, with 500
    // none.
    for (int times = 0; times < Times && getResourceMoneyByType(EMoneyType::Diamond) > Savings; ++times) {
        game.walk({"money/add", "price"});
        game.goHome();
    }
}

// The shop is a template parameter so that each shop gives a plain function that fits into the
// table of chores.
template <int Shop>
static void buyInShop(Regular& game) {
    // All four shops are reached through the building of the first one, and the tab then selects
    // the shop.
    game.enterBuilding(EFuncType::Shop1);
    game.touch(format("shop%d", Shop));
    // Takes goods that pass isCheap, then confirms in the deal. If nothing is cheap enough,
    // nothing is bought.
    if (game.touch("goods/buy", isCheap)) game.touch("deal/buy");
}

static void buyForArtifacts(Regular& game) {
    constexpr int RandomArtifact = 1022001, Ore = 4160401;
    // The table ties this chore to the shop alone, so whether artifacts are open yet has to be
    // asked here.
    if (isLockNoTip(EFuncType::Artifact)) return;
    for (const std::string& name : {std::string(qnBoxTable[RandomArtifact].name), std::string(qnItemTable[Ore].name)}) {
        // Goods are recognised by the name on their label, compared with the name in the tables,
        // because the cells don't show an id.
        auto sellsIt = [&](Node& buy) {
            auto* label = dynamic_cast<Label*>(buy.find("name"));
            return label && label->text() == name;
        };
        // The purchase before may have left windows open, so each search begins at home.
        game.goHome();
        game.enterBuilding(EFuncType::Shop1);
        if (game.walk({"shop1"}) && game.touch("goods/buy", sellsIt)) game.walk({"max", "deal/buy"});
    }
}

static void greetTheWorld(Regular& game) {
    if (!game.touch("chat")) return;
    game.type("input", "Hello!");
    game.touch("send");
}
static void makeFriends(Regular& game) {
    if (!game.walk({"friend", "find"})) return;
    game.attempt("applyAll");
    if (game.touch("applies")) game.attempt("acceptAll");
}
static void exchangeGifts(Regular& game) { game.walk({"friend", "friends", "giveAll"}); }
// Goes through a friend's name to their card and challenges them from there. The fight starts if
// every step could be taken.
static void duelWithFriend(Regular& game) {
    if (game.walk({"friend", "friends", "friendList/name", "challenge"})) game.fight();
}
static void lookAtRanks(Regular& game) { game.walk({"rank", "roleLevel"}); }

// Each row joins the function that must be open, the request the chore is about, how often it is
// done, and the code that does it. Rows with 0 and an empty text name no function and no request.
// A new chore needs its row here, as nothing else in this code calls these functions. The daily
// tasks are the one row marked Always, since other chores keep completing them.
std::vector<Chore> awardChores() {
    namespace F = EFuncType;
    using enum Habit;
    return {
        {0, "", Daily, readMail},
        {0, "", Daily, signIn},
        {0, "", Daily, fetchLoginAward},
        {0, "", Daily, fetchStamina},
        {0, "", Daily, claimNoviceTasks},
        {F::DailyTask, "GS_DailyTask_Award_Req", Always, claimDailyTasks},
        {F::Peerage, "GS_Peerage_Upgrade_Req", Daily, riseInPeerage},
        {F::Overlord, "GS_Overlord_LevelAward_Req", Once, claimOverlord},
        {F::Miji, "GS_MijiTask_Award_Req", Daily, claimSecrets},
        {F::MonthSeason, "GS_SeasonNewerTask_Award_Req", Once, claimSeason},
        {0, "", Daily, openBoxes},
        {0, "", Daily, buyStamina},
        {F::Shop1, "GS_Shop_Buy_Req", Once, buyInShop<1>},
        {F::Shop1, "GS_Shop_Buy_Req", Daily, buyForArtifacts},
        {F::Shop2, "GS_Shop_Buy_Req", Once, buyInShop<2>},
        {F::Shop3, "GS_Shop_Buy_Req", Once, buyInShop<3>},
        {F::Shop4, "GS_Shop_Buy_Req", Once, buyInShop<4>},
        {F::Chat, "CS_Chat_Send_Req", Once, greetTheWorld},
        {F::Friends, "GS_Friends_ApplyBatch_Req", Once, makeFriends},
        {F::Friends, "GS_Friends_ActionAll_Req", Daily, exchangeGifts},
        {F::FriendsCombat, "GS_Friends_FightResult_Req", Once, duelWithFriend},
        {F::Rank, "GS_Rank_List_Req", Once, lookAtRanks},
    };
}

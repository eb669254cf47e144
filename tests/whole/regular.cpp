/*
 * Plays the client as a person would: it looks for visible controls by path, touches them at their
 * place on the screen and clears away whatever pops up. Requests to the server pass through hear,
 * which counts them and takes a refused one back, and attempt compares that count before and after
 * a touch to tell whether it achieved anything. seek, attempt and backTo first call readNews, so
 * that they work on the window beneath guides and announcements. Time moves in long frames on the
 * test's clock. Where a window or a guide can't be left, giveUp ends the test with an exception.
 */
#include "tests/whole/regular.h"

#include "engine/scene/list.h"
#include "engine/scene/stage.h"
#include "game/battle/system/combat_system.h"
#include "game/city/map/city_map.h"
#include "game/common/window/money.h"
#include "protocol/sync.h"
#include "server/common/calendar.h"

constexpr double LongFrame = 0.3;  // seconds
constexpr int Patience = 60;       // no player repeats anything more often
// Having STEPS in the environment, even with an empty value, prints the touches, requests and
// battles.
static const bool tells = std::getenv("STEPS");

// The base class is built first, so road_ holds the route that was in place after that, and the
// counting starts afresh once the game is up. The new route hears a request and then passes it on.
Regular::Regular(GameOptions options) : Pupil(options) {
    happened_.clear();
    g_gameRoad = [this](Request request) {
        hear(request);
        road_(std::move(request));
    };
    listeners_.on(Event_Wnd_Shown, [](qnBaseWnd* wnd) { ++happened_[wnd->winName()]; });
}
// The route refers to this object and must not outlive it, so the former one is put back, as is
// the poll time.
Regular::~Regular() {
    g_gameRoad = road_;
    g_netPollTime = pollTime_;
}

// The server must serve whatever a control offers.
void Regular::hear(Request& request) {
    // Holds the client's own failure handlers by request id, because the handler put in their
    // place captures nothing and has to look them up.
    static std::map<int, decltype(request.failed)> clientsOwn;
    if (tells && !request.quiet) std::cout << "      " << request.name << "\n";
    // A request counts as served when it is sent, and the failure handler takes that back. Quiet
    // requests are counted by name, but not in granted_, so they can't make a touch look
    // successful.
    ++happened_[request.name];
    granted_ += !request.quiet;
    changes_ += !request.quiet && !request.name.ends_with("Data_Req") && !request.name.ends_with("List_Req");
    clientsOwn[request.id] = request.failed;
    request.failed = [](const Request& refused, int code) {
        ADD_FAILURE() << refused.name << refused.text << " is refused with " << code;
        --happened_[refused.name];
        granted_ -= !refused.quiet;
        // The client still gets its own handler, so it reacts to the refusal as usual.
        clientsOwn[refused.id](refused, code);
    };
}

void Regular::passTutorial() {
    enter();
    run(1);
    followGuide();
}

void Regular::wait(double seconds) {
    // Stops at the first frame that reaches the end, so it can overshoot by part of a frame: one
    // second takes four frames of 0.3, which makes 1.2.
    for (double end = os_timenow() + seconds; os_timenow() < end; run(0)) clock.advance(LongFrame);
}

void Regular::comeBackAt(int hour) {
    goHome();
    wait(1);
    // Adding a day before the remainder keeps the gap from being negative. At 14:00, hour 9 gives
    // 9 + 24 - 14 = 19 hours, and hour 20 gives 30 % 24 = 6. The clock leaps there at once, and
    // the frames run afterwards.
    clock.advance(double((today().start + hour * Hour + Day - serverTime()) % Day));
    run(0.2);
    wait(5);
}

void Regular::changeOnServer(const std::function<void(Player&)>& change) {
    change(player());
    player().sync<GS_Game_Data_Req>();
    wait(2);
}

void Regular::giveUp(const std::string& why) {
    shot("stuck");
    throw std::runtime_error(why);
}

// ---- Finding and touching

static Node* findShown(Node& node, std::string_view path, const Regular::Wanted& wanted) {
    // A hidden node hides everything below it.
    if (!node.visible) return nullptr;
    auto slash = path.find('/');
    std::string_view id = path.substr(0, slash);
    // A match uses up the first part of the path, and the rest may lie at any depth below. The
    // path is this call's own copy, so when a branch fails its siblings are still searched for the
    // whole of it. A last part that wanted turns down doesn't end the search either.
    if (id.ends_with('*') ? node.id.starts_with(id.substr(0, id.size() - 1)) : node.id == id) {
        if (slash != path.npos) path.remove_prefix(slash + 1);
        else if (!wanted || wanted(node)) return &node;
    }
    for (Node* child : node.children())
        if (Node* found = findShown(*child, path, wanted)) return found;
    return nullptr;
}

bool isWindowsOwn(Node& node) {
    // The question is passed up to the root, so whatever lies inside one of these two panels is
    // refused as well.
    if (dynamic_cast<qnMoneyPanel*>(&node) || node.id == "menuPanel") return false;
    return !node.parent() || isWindowsOwn(*node.parent());
}

static bool isLongList(Node& node) {
    auto* list = dynamic_cast<ListView*>(&node);
    return list && list->end().length() > 0;
}

static void collectLongLists(Node& node, std::vector<Weak<ListView>>& lists) {
    if (!node.visible) return;
    // Stops at a long list, so lists nested inside it are not collected. The references are weak
    // because scrolling may destroy cells and what they hold.
    if (isLongList(node)) return lists.push_back(static_cast<ListView*>(&node));
    for (Node* child : node.children()) collectLongLists(*child, lists);
}

Node* Regular::seek(std::string_view path, const Wanted& wanted) {
    readNews();
    auto look = [&] { return findShown(Windows::top()->root(), path, wanted); };
    // What is already in sight is taken first, so lists are not scrolled without need.
    if (Node* found = look()) return found;
    std::vector<Weak<ListView>> lists;
    collectLongLists(Windows::top()->root(), lists);
    for (auto& list : lists)
        for (int cell = 0; list && cell < list->count(); cell = std::max(cell, list->inSight().second) + 1) {
            list->scrollTo(cell).arrange();
            if (Node* found = look()) return found;
        }
    return nullptr;
}

void Regular::touch(Node& node) {
    if (tells) std::cout << "    " << top() << " " << node.id << "\n";
    Weak<Node> control = &node;
    // Scrolls the control into view in all views around it. The city map is a scroll view too, but
    // is left where it is.
    for (Node* above = node.parent(); above; above = above->parent())
        if (auto* view = dynamic_cast<ScrollView*>(above); view && !dynamic_cast<CityMap*>(view)) view->reveal(node, 0);
    run(0);
    // The frame above may have destroyed the control, and its place must be read after the
    // scrolling.
    if (!control) return;
    forgetLastTap();
    Point middle = node.screenRect().center();
    stage().touchDown(0, middle);
    stage().touchUp(0, middle);
    run(0);
    wait(0.6);
}

bool Regular::touch(std::string_view path, const Wanted& wanted) {
    Node* node = seek(path, wanted);
    if (node) touch(*node);
    else if (tells) std::cout << "    " << top() << " has no " << path << "\n";
    return node;
}

bool Regular::walk(std::initializer_list<std::string_view> paths) {
    // Stops at the first path that isn't found; the touches before it remain done.
    return std::ranges::all_of(paths, [this](std::string_view path) { return touch(path); });
}

bool Regular::attempt(std::string_view path, const Wanted& wanted) {
    readNews();
    // Noted after the news is gone, so that backTo has a lasting window to return to.
    std::string here = top();
    int before = granted_;
    if (!touch(path, wanted)) return false;
    // Must be judged before backTo, which would close the window that tells of a failure. Landing
    // in a tzGetWay window counts as nothing done, even if a request was granted on the way.
    bool done = granted_ > before && !top().starts_with("tzGetWay");
    backTo(here);
    return done;
}

void Regular::repeat(std::string_view path, const Wanted& wanted) {
    for (int times = 0; times < Patience && attempt(path, wanted); ++times) {
    }
}

void Regular::agree() {
    if (top() == "tzMessageBoxWnd") touch("confirm");
    else if (top() == "tzMessageNewBoxWnd") touch("yellow");
}

static bool isClaim(Node& node) {
    auto* button = dynamic_cast<Button*>(&node);
    return button && button->enabled() && button->title() == "Claim";
}
static bool isReachedTarget(Node& box) {
    // The path "boxes/box" finds nodes below another one, so there is a parent to ask.
    Node* glow = box.parent()->find("glow");
    return glow && glow->visible;
}

void Regular::claimAll() {
    repeat("button", isClaim);
    repeat("boxes/box", isReachedTarget);
}

// ---- Interruptions

static bool isNews(const std::string& window) {
    // These are beginnings of names, so "tzAward" covers all windows whose names start with it. A
    // popup that isn't listed is taken for a place where the player wants to be, and stays open.
    static const char* const kinds[] = {"tzShow",
                                        "tzAward",
                                        "tzNewFuncWnd",
                                        "tzModelWnd",
                                        "tzActiveWnd",
                                        "tzAppCommment",
                                        "tzGrowthGiftWnd",
                                        "tzBarGet",
                                        "tzPeerageUpShowWnd",
                                        "tzGuideTipWnd",
                                        "tzHomeLandModelWnd",
                                        "tzGradeChange",
                                        "tzGradeFirst",
                                        "tzArenaRankUp",
                                        "tzArenaHistoryBest",
                                        "tzHomeLandScoreUp"};
    return window.ends_with("SubjectWnd") ||
           std::ranges::any_of(kinds, [&](const char* kind) { return window.starts_with(kind); });
}

void Regular::readNews() {
    // Closing one window can uncover another or start a guide, so the top is looked at anew each
    // time.
    for (int read = 0; read < Patience; ++read) {
        if (g_Guide->isGuiding()) followGuide();
        else if (isNews(top())) leaveWindow();
        else return;
    }
    giveUp(top() + " doesn't go away");
}

void Regular::followGuide() {
    if (tells) std::cout << "    guide " << g_Guide->guideId() << "\n";
    if (!followUntil([] { return !g_Guide->isGuiding(); }))
        giveUp(format("guide %d is stuck at %s", g_Guide->guideId(), top()));
    wait(1);
    // A guide can end inside a battle, which has to be over before the caller goes on.
    if (g_isFighting()) watchBattle();
}

// With the back key, except for windows that need an answer or a touch.
void Regular::leaveWindow() {
    static const std::map<std::string, const char*> answers{
        {"tzNewFuncWnd", "get"},        {"tzSubjectWnd", "know"},  {"tzBarGetHeroCardWnd", "next"},
        {"tzBarGetNewHeroWnd", "next"}, {"tzHomeLandWnd", "back"}, {"tzWorldWnd", "back"},
        {"tzHeroWnd", "back"},          {"tzTaskWnd", "back"}};
    auto answer = answers.find(top());
    Node* button = answer == answers.end() ? nullptr : findShown(Windows::top()->root(), answer->second, {});
    // The order of choice is the listed button, the back key, a "close" button, and for a modal
    // window a tap at a fixed point. A listed button that isn't shown falls through to the others.
    bool hearsBack = Windows::top()->options.back && top() != "tzTipCommonWnd";
    if (!button && !hearsBack) button = findShown(Windows::top()->root(), "close", {});
    if (button) return touch(*button);
    if (tells) std::cout << "    " << top() << " <-\n";
    if (hearsBack) back();
    else if (Windows::top()->options.modal) tap(Point{360, 200});
    run(0);
    wait(0.6);
}

std::string Regular::settledTop() {
    readNews();
    return top();
}

void Regular::backTo(std::string_view window) {
    for (int steps = 0; steps < Patience; ++steps) {
        readNews();
        // The main window ends the way back even if another one was asked for, because nothing
        // lies behind it.
        if (top() == window || top() == "tzMainWnd") return;
        if (top() == "qnCombatWnd") watchBattle();
        else leaveWindow();
    }
    giveUp("no way leads out of " + top());
}

// ---- The city

void Regular::touchBuilding(int building) {
    auto& city = dynamic_cast<CityMap&>(part("tzMainWnd.city"));
    auto* house = city.mapNodeMgr.nodelist.at(building);
    auto isFree = [&] { return city.pickObject(house->position + Point{0, house->size().height / 3}) == house; };
    city.gotoPointPos(building);
    do wait(1);
    while (!isFree());  // until no passer-by is in the way
    tap(house->screenPoint({house->size().width / 2, house->size().height / 3 + 30}));
    wait(1.2);
}

void Regular::raiseBuildings() {
    auto nextToBuild = [this] { return dynamic_cast<CityMap&>(part("tzMainWnd.city")).mapNodeMgr.getCanUnlockBuild(); };
    goHome();
    // Bounded by the number of rows in the table, so a building that can't be raised doesn't keep
    // the loop going.
    for (int built = 0; built < std::ssize(qnMainMapTable) && nextToBuild(); ++built) {
        touchBuilding(nextToBuild()->record.id);
        wait(CityHouse::BuildTime + 1);
        goHome();
    }
}

void Regular::enterBuilding(int function) {
    // The function must have a row in the table, since the result of the search is used unchecked.
    touchBuilding(std::ranges::find(qnMainMapTable, function, &MainMapRow::type)->id);
    readNews();
}

// ---- Battles

bool Regular::fight(const std::function<void()>& atResult) {
    auto linesUp = [this] { return top().ends_with("EmbattleWnd"); };
    // Gives the line-up or the battle up to 5 waits of 0.6, three seconds in all, to appear.
    for (int waits = 0; waits < 5 && !linesUp() && !g_isFighting(); ++waits) wait(0.6);
    if (linesUp()) {
        if (top() == "tzEmbattleWnd") touch("btnAuto");
        touch("btnFight");
        agree();
    }
    // False means either a lost battle or one that didn't start.
    return g_isFighting() && watchBattle(atResult);
}

// The battle runs automatically, and is only drawn at its start and end.
bool Regular::watchBattle(const std::function<void()>& atResult) {
    auto& combat = g_CombatSystem;
    // First gets the battle to run by itself, closing windows that lie over it and touching "auto"
    // once it is shown.
    for (int waits = 0; waits < Patience && !combat->isAutoCombat() && !combat->battle().isFinished(); ++waits) {
        if (top() != "qnCombatWnd") leaveWindow();
        else if (Node* automatic = findShown(Windows::top()->root(), "auto", {})) touch(*automatic);
        else wait(1);
    }
    while (!combat->battle().isFinished()) {
        // Leaving the window that lies over a paused battle lets it go on; otherwise the updates
        // might bring no end.
        if (combat->isPaused()) leaveWindow();
        combat->update(LongFrame);
        combat->takeCues();
    }
    // Results are ordered, and those from Win1 upwards are victories. This is read before the
    // windows are closed.
    bool wins = combat->battle().result().Result >= EBattleResult::Win1;
    fights.add(combat->battle());
    if (tells)
        std::cout << format("    battle %d/%d: %d in round %d, %.3g s\n", combat->getCombatType(), combat->getLevelId(),
                            combat->battle().result().Result, combat->battle().result().Round,
                            lengthOf(combat->battle()));
    for (int waits = 0; waits < Patience && top() == "qnCombatWnd"; ++waits) wait(1);
    // Called while the result is still on the screen, so the caller can look at it before the loop
    // below closes it.
    fire(atResult);
    for (int steps = 0; steps < Patience && g_isFighting(); ++steps) leaveWindow();
    if (g_isFighting()) giveUp("the battle doesn't end, at " + top());
    wait(1);
    return wins;
}

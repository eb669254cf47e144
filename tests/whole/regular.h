// A player who comes every day, with one finger and the back key, and without any gifts.
//
//     game.walk({"force", "btnElite"});         // as far as these controls exist
//     game.touch("stage3/go");                  // "go" within "stage3"; "hero*" is any id that starts with "hero"
//     game.repeat("promote");                   // as long as the server serves it
#pragma once
#include "engine/net/poll_time.h"
#include "tests/entry/tutorial/pupil.h"
#include "tests/whole/fights.h"

bool isWindowsOwn(Node&);  // false for the money bar and the main menu, which many windows share

class Regular : public Pupil {
public:
    using Wanted = std::function<bool(Node&)>;
    explicit Regular(GameOptions options = {});
    ~Regular();

    void passTutorial();
    void wait(double seconds);  // in long frames
    void comeBackAt(int hour);  // waits until the server's clock next strikes that hour
    void changeOnServer(const std::function<void(Player&)>& change);  // then the client fetches all its data again

    // A visible control of the top window. Scrolls through lists to find it. Null: there is none.
    Node* seek(std::string_view path, const Wanted& wanted = {});
    void touch(Node&);
    bool touch(std::string_view path, const Wanted& wanted = {});  // false: not there
    bool walk(std::initializer_list<std::string_view> paths);
    // Touches it, and returns from whatever that opens. True if the server has done something for it.
    bool attempt(std::string_view path, const Wanted& wanted = {});
    void repeat(std::string_view path, const Wanted& wanted = {});  // until nothing more comes of it
    void agree();                                                   // if a box asks
    void claimAll();                                                // all tasks and targets in the top window

    std::string settledTop();              // after dismissing the news
    void backTo(std::string_view window);  // fails the test if a window has no way out
    void goHome() { backTo("tzMainWnd"); }
    void enterBuilding(int function);
    void raiseBuildings();  // all whose chapters have been passed
    // From the line-up, or from a battle under way, until the result is closed. True if the player has won.
    bool fight(const std::function<void()>& atResult = {});

    // How often the server has served a request, or a window has opened.
    int count(const std::string& name) { return happened_[name]; }
    int changes() const { return changes_; }  // all requests, except those that only fetch
    Fights fights;

private:
    void hear(Request& request);
    [[noreturn]] void giveUp(const std::string& why);
    void readNews();
    void followGuide();
    void leaveWindow();
    bool watchBattle(const std::function<void()>& atResult = {});
    void touchBuilding(int building);

    static inline std::map<std::string, int> happened_;
    static inline int granted_ = 0, changes_ = 0;
    const std::function<void(Request)> road_ = g_gameRoad;
    const double pollTime_ = std::exchange(g_netPollTime, 60);  // otherwise the load would affect the random numbers
    Listeners listeners_;
};

// A player who comes every day. He has one finger and the back key, and is given nothing.
//
//     game.walk({"force", "btnElite"});         // as far as these controls are there
//     game.touch("stage3/go");                  // "go" within "stage3"; "hero*" is any whose id begins so
//     game.repeat("promote");                   // as long as the server does something for it
#pragma once
#include "engine/net/poll_time.h"
#include "tests/entry/tutorial/pupil.h"
#include "tests/whole/fights.h"

bool isWindowsOwn(Node&);  // not of the money bar or the main menu, which many windows share

class Regular : public Pupil {
public:
    using Wanted = std::function<bool(Node&)>;
    explicit Regular(GameOptions options = {});
    ~Regular();

    void passTutorial();
    void wait(double seconds);  // in long frames
    void comeBackAt(int hour);  // the next time that the server's clock strikes it
    void changeOnServer(const std::function<void(Player&)>& change);  // his client fetches all his data anew

    // A control of the top window that can be seen; lists are leafed through for it. Null: there is none.
    Node* seek(std::string_view path, const Wanted& wanted = {});
    void touch(Node&);
    bool touch(std::string_view path, const Wanted& wanted = {});  // false: it isn't there
    bool walk(std::initializer_list<std::string_view> paths);
    // Touches it and comes back from whatever that opens. True: the server has done something for it.
    bool attempt(std::string_view path, const Wanted& wanted = {});
    void repeat(std::string_view path, const Wanted& wanted = {});  // attempts it until nothing more comes of it
    void agree();                                                   // if a box asks him
    void claimAll();                                                // of the top window's tasks and targets

    std::string settledTop();              // once he has read the news
    void backTo(std::string_view window);  // a window without a way out fails the test
    void goHome() { backTo("tzMainWnd"); }
    void enterBuilding(int function);
    void raiseBuildings();  // those whose chapters he has passed
    // From the line-up, or in a battle that has begun, until its result is closed. True: he has won.
    bool fight(const std::function<void()>& atResult = {});

    // How often the server has granted a request, or a window has opened.
    int count(const std::string& name) { return happened_[name]; }
    int changes() const { return changes_; }  // all requests together, but for those that only fetch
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
    const double pollTime_ = std::exchange(g_netPollTime, 60);  // else the machine's load decides what he draws
    Listeners listeners_;
};

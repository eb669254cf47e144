// Shared by the measurements of `./run --bench`.
#pragma once
#include "engine/base/aside.h"
#include "workshop/local_client.h"

using Clock = std::chrono::steady_clock;
inline double since(Clock::time_point start) {  // in milliseconds
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}
inline double megabytes() {  // resident memory of this process
    long pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident) * 4096 / 1e6;
}
inline void report(const std::string& what, double value, const char* unit) {
    std::printf("%-68s %8.2f %s\n", what.c_str(), value, unit);
    std::fflush(stdout);
}

class RichClient : public LocalClient {  // of a player who has everything
public:
    RichClient() : LocalClient({.screen = {.offscreen = true}, .paintsAside = true}) { server.gate.richRoles = true; }
};
void inOwnProcess(const std::function<void()>& measure);  // a fresh process, with nothing read or painted yet
int showFirstPicture();
bool isVeiled();                                                 // whether a window still waits for its pictures
void runUntil(Client& client, const std::function<bool()>& is);  // draws every frame, as for a player
void benchStart();
struct Wait {
    double time, work;  // milliseconds on the clock, and of the frame loop's own work
};
Wait enterByTap(LocalClient& client);  // from the tap to the main screen
void benchEnter();
void benchSlow();
void benchMemory();
void benchBattleWindow(Client& client);
double workOfFrame(Client& client, const std::function<void()>& input);  // milliseconds, without painting
void benchBag(Client& client);
void benchHomeland(Client& client);
void benchChat(Client& client);
void benchIdleBattle(Client& client);
void benchBattle();
void benchOpenings(Client& client);
void benchTables();
void benchLongTables();
void benchNewWorld();
void benchSavedRequests();  // needs a client in the game with the rich account
void benchFigures(Client&);

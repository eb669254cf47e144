#include "protocol/guide.h"
#include "server/common/serve.h"

SECTION(std::string, ProcessName)  // how far a new player has come, for whoever runs the game

SERVE(GL_Game_Process) {
    need(!req.Name.empty());
    player[g_GameData::ProcessName] = req.Name;
}

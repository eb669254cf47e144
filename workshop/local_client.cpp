/*
 * Joins a client and a server in one process and can log a guest in without the login windows. The
 * client's state machine calls the server's update, so the server needs no loop of its own here.
 * Logging in fills the shared login state, which has to happen before the socket to the gate is
 * opened.
 */
#include "workshop/local_client.h"

#include "engine/base/text.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/state_machine.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"
#include "server/common/local_language.h"

static ClientOptions at(const LocalServer& server, ClientOptions options) {
    options.server = server.address();
    options.keepsLoginAs = "";  // its port is another one each time
    return options;
}

// LocalWorld is the first base, so the server already exists when its address goes into the
// options.
LocalClient::LocalClient(ClientOptions options) : Client(at(server, std::move(options))) {
    g_GameStateMachine->addManager([this](float) { server.update(); });
}

void LocalClient::logInAsGuest() {
    // A ticket the server still knows is kept; otherwise a new guest is made and entered with
    // "id;token".
    if (!server.accounts.isTicket(g_Login->guid, g_Login->ticket)) {  // otherwise the previous guest returns
        auto guest = server.accounts.makeGuest();
        auto pass = server.accounts.enter(EChannelType::visitor, guest.id + ";" + guest.token);
        g_Login->guid = pass->guid;
        g_Login->ticket = pass->ticket;
    }
    g_Login->loginChannel = EChannelType::visitor;
    g_Login->selectServerId = g_Login->lastServerId = 1;
    setLoginState(g_Login->bSendLoginServer = true);
}

void LocalClient::enterAsGuest() {
    logInAsGuest();
    localLanguage = g_eLanguage;  // as the login screen would have told the server
    g_WsMsgHandler->wsUrl = replaceAll(server.address(), "http:", "ws:") + "/gate";
    g_WsMsgHandler->needLoginReq = true;
    g_WsMsgHandler->wsConnect();
}

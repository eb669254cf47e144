// Who is logging in, and where: the device, the account, the chosen server. Lives for the whole run.
//
// The way into the game: the channel or the game's own account windows log the player in. For that, the directory
// returns a guid and a ticket (US_User_Login), and it names the gate of the chosen server (US_User_Ready). The gate
// admits the role (GL_Game_Login), and the Main state asks for the player's data (RS_Role_Ready).
#pragma once
#include "protocol/directory.h"

struct LocalAccount {  // one of the game's own accounts, used on this device; without its password
    std::string account, token;
    FIELDS(LocalAccount, account, token)
};

class qnLogin {
public:
    qnLogin();

    // The device and this build
    std::string device_uuid, os, os_vers, device, source, appid, resVersion = "1.1";
    int channel;       // store that the build comes from (EChannelType)
    int loginChannel;  // channel of the account that is logged in
    int platform = 1;

    // The account
    std::string account, pwd, username;  // pwd: in memory only
    std::string userId, token, expire, bind_name, bind_email, bind_phone;
    std::map<std::string, std::string> asked;  // the last request to the account service, until it succeeds

    bool visitor_use = false;       // a quick account still needs its name and password
    std::string ticket, guid;       // from the directory, for the login
    bool bSendLoginServer = false;  // the directory has been asked for them
    void logOut();                  // removes this login from memory, so that somebody else can log in

    // The server
    std::optional<AreaInfo> areaInfo;
    int selectServerId = -1;  // -1: none chosen yet
    int lastServerId;
    std::string host;  // address of its gate
    int port = 0;
    const ServerEntry* getServerById(int id) const;
    const ServerEntry* getCurServer() const { return getServerById(selectServerId); }
    void reqAreaList();

    // Accounts used on this device, latest first, five at most
    std::vector<LocalAccount> getLocalAccount() const;
    void saveLocalAccount(const LocalAccount& entry);
    void delLocalAccount(const std::string& account);

    // Notices, and which of them the player has read
    std::vector<NoticeEntry> noticeData;
    void setNotices(std::vector<NoticeEntry> notices);
    bool isNoticeUnRead(const std::string& id) const;
    void setNoticeRead(const std::string& id);
    bool hasNoticeNewTag() const;

private:
    std::vector<std::string> noticeIdReadList_;
};
inline std::unique_ptr<qnLogin> g_Login;

// The device stores a login for each server: by its address, or empty for the local one. Call this before g_Login is
// created.
void useLoginOf(const std::string& server);

/*
 * Answers the signed requests that come before the game, from notices and server lists to logins
 * and the gate's address. Directory::answer checks the signature, asks whether a fault is to be
 * played, and has serve look up the rule for the message id. The rules turn a typed request into a
 * typed answer, and serve makes an error answer of what they throw. Accounts decides who may log
 * in, and the worlds tell which roles a player has. Answers that are held back lie in late_ until
 * a call of update finds them due.
 */
#include "server/entry/directory.h"

#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "game/common/text/language.h"
#include "protocol/numbers.h"
#include "protocol/packet.h"
#include "server/common/local_language.h"
#include "server/common/serve.h"

namespace {
struct ServerContent {  // config/server/directory.json
    int servers = 0, area = 0, defaultServer = 0;
    std::vector<int> closed, busy;
    std::map<std::string, std::vector<NoticeEntry>> notices;  // by language; the others get the English ones
    FIELDS(ServerContent, servers, area, defaultServer, closed, busy, notices)
};
}
static const ServerContent& content() {
    // Read at the first call and kept, so a change to the file takes effect after a restart.
    static const auto read = [] {
        std::string path = findAsset("config/server/directory.json");
        ServerContent content;
        readJson(content, readFile(path).value_or(""), {.file = path, .knownOnly = true});
        return content;
    }();
    return read;
}

// There is no translator here: the text comes back behind the name of the requested language.
static std::string markAsTranslated(const std::string& text, int language) {
    // The order has to follow ETranslateType from zh to ara, as the distance from zh is the index:
    // the third value gives "en".
    static constexpr std::array Names{"zh", "cht", "en",  "jp", "kor", "fra", "de",
                                      "ru", "it",  "spa", "pt", "th",  "vie", "ara"};
    need(language >= ETranslateType::zh && language <= ETranslateType::ara);
    return format("(%s) %s", Names[language - ETranslateType::zh], text);
}

static GameEnv environment() { return {.ServTime = std::int64_t(os_timenow())}; }

using Answer = std::function<std::string(Directory&, const Json&)>;
// Makes an entry for the table: the key is the id of Req, and the function reads the message into
// a Req before it calls the rule. The id of the answer comes from the type the rule returns, so
// that must be the exact Ack type.
template <class Req, class F>
static std::pair<const int, Answer> on(F rule) {
    return {msgId<Req>(), [rule](Directory& directory, const Json& message) {
                Req req{};
                readJson(req, message);
                auto ack = rule(directory, req);
                return format("{\"MsgID\":%d,\"Msg\":%s}", numberOf(msgId<decltype(ack)>()), toJson(ack));
            }};
}

int whyClosed(int serverId) {
    // Servers are numbered from 1, so with three of them both 0 and 4 are refused.
    if (serverId < 1 || serverId > content().servers) return EErrorCode::ParamError;
    return std::ranges::count(content().closed, serverId) ? EErrorCode::Maintenance : 0;
}

static const RoleBaseInfo* roleOf(Directory& directory, int serverId, const std::string& guid) {
    // The guid comes from the client, so an unknown one stops here, before a world is asked for
    // its player.
    if (!directory.accounts.isPlayer(guid)) return nullptr;
    const Records& data = directory.worlds[serverId].ofAccount(guid).data;
    return data.present() ? data.find(g_GameData::RoleBaseInfo) : nullptr;
}

// Players go back to the server of their strongest role.
static int serverFor(Directory& directory, const std::string& guid) {
    // A role must be above the best level so far, so the lower server number wins a tie: levels
    // 12, 30 and 30 on servers 1 to 3 give server 2. Without a role above level 0 the default
    // stays.
    int best = content().defaultServer, level = 0;
    for (int id = 1; id <= content().servers; ++id)
        if (auto* role = roleOf(directory, id, guid); role && role->Level > level) {
            best = id;
            level = role->Level;
        }
    return best;
}

static AreaInfo serverList(Directory& directory, const AS_Server_List_Req& req) {
    AreaInfo area{.DefaultSid = serverFor(directory, req.Guid), .AreaID = content().area};
    for (int id = 1; id <= content().servers; ++id) {
        // A server that is listed as both closed and busy is shown as closed.
        bool closed = std::ranges::count(content().closed, id), busy = std::ranges::count(content().busy, id);
        area.ServerList.push_back({id, id,
                                   closed ? EServerStatus::Closed
                                   : busy ? EServerStatus::Busy
                                          : EServerStatus::Good});
        if (auto* role = roleOf(directory, id, req.Guid))
            area.RoleList.push_back(
                {id, role->RoleName, role->Level, role->FV, role->HeadId, role->HeadFrameId, role->FlagTid});
    }
    return area;
}

static AS_Notice_List_Ack notices(Directory&, const AS_Notice_List_Req& req) {
    // There are two steps back to English: for a language number that isn't known, and for a
    // language without notices. If English has none either, the list is empty.
    auto language = std::ranges::find(allLanguages(), ELanguageType(req.Lang), &Language::type);
    auto found = content().notices.find(language == allLanguages().end() ? "en" : std::string(language->key));
    if (found == content().notices.end()) found = content().notices.find("en");
    return {found == content().notices.end() ? std::vector<NoticeEntry>() : found->second};
}

static const std::map<int, Answer>& rules() {
    static const std::map<int, Answer> rules{
        on<AS_Server_List_Req>(serverList),
        on<AS_Notice_List_Req>(notices),
        on<AS_Translate_Baidu_Req>([](Directory&, auto& req) {
            // The query is Base64 around URL-encoded text, so it is unpacked in that order; if the
            // Base64 can't be read, the text is empty.
            return AS_Translate_Baidu_Ack{
                markAsTranslated(urldecode(qnScriptBase64::decodeBase64(req.Query).value_or("")), req.To)};
        }),
        on<US_User_VisitorInit_Req>([](Directory& directory, auto&) {
            auto guest = directory.accounts.makeGuest();
            return US_User_VisitorInit_Ack{.Token = guest.token, .AccountId = guest.id};
        }),
        on<US_User_VisitorBind_Req>([](Directory& directory, auto& req) {
            auto pass = directory.accounts.bind(req.VisitorToken, req.BindChannelId, req.BindToken);
            if (!pass) refuse(EErrorCode::AccountBindFail);
            return US_User_VisitorBind_Ack{pass->ticket, pass->guid, req.BindChannelId};
        }),
        on<US_User_Login_Req>([](Directory& directory, auto& req) {
            auto pass = directory.accounts.enter(req.LoginChannel, req.Token);
            if (!pass) refuse(EErrorCode::SDKTokenError);
            return US_User_Login_Ack{pass->guid, pass->ticket, req.LoginChannel};
        }),
        on<US_User_Ready_Req>([](Directory& directory, auto& req) {
            // The ticket is tested before the gate's address and the player's server are given
            // out.
            if (!directory.accounts.isTicket(req.Guid, req.Ticket)) refuse(EErrorCode::UserTicketError);
            localLanguage = ELanguageType(req.Lang);
            return US_User_Ready_Ack{environment(), directory.gate, serverFor(directory, req.Guid)};
        }),
        on<US_User_SetLang_Req>([](Directory&, auto& req) {
            localLanguage = ELanguageType(req.Lang);
            return US_User_SetLang_Ack{environment()};
        }),
    };
    return rules;
}

std::string Directory::serve(int id, const Json& message) {
    auto refused = [](int code) {
        return format("{\"MsgID\":%d,\"Msg\":%s}", numberOf(msgId<ErrorCode_Ack>()),
                      toJson(ErrorCode_Ack{.RetCode = code}));
    };
    auto rule = rules().find(id);
    if (rule == rules().end()) return refused(EErrorCode::NoService);
    try {
        return rule->second(*this, message);
    } catch (const Refusal& refusal) {
        return refused(refusal.code);
    } catch (const std::exception& fault) {
        // The client learns no more than ServerError; the cause is in the log.
        warning("the directory has failed: %s", fault.what());
        return refused(EErrorCode::ServerError);
    }
}

void Directory::answer(const HttpRequest& request, HttpReply reply) {
    std::string secret = qnGameCore::getConfigValue("app_secret");
    SignedPacket packet = fromQuery(request.query);
    if (packet.sign.empty() || packet.sign != packetSign(packet, secret)) return reply(403, "");
    auto asked = fromJson<Json>(packet.data);
    // The rules and faults are keyed by the result of idOf, not by the number in the message;
    // answers go through numberOf on their way out.
    int id = idOf(int(asked["MsgID"].whole()));

    Fault fault = faults.take(id);
    if (fault.kind == Fault::Never) {
        late_.emplace_back(1e9, [reply] {});  // the connection stays open and silent
        return;
    }
    // The request is lost before a rule has seen it, so nothing has changed on the server.
    if (fault.kind == Fault::Drop) return;
    packet.data = serve(id, asked["Msg"]);
    packet.tm = std::to_string(std::int64_t(os_timenow()));
    // The request's packet is reused for the answer, so it is signed again once data and tm are
    // replaced. For Wrong the content is right but the signature is made with another secret.
    packet.sign = packetSign(packet, fault.kind == Fault::Wrong ? "a guess" : secret);
    // Unlike with Drop, the rule has run: the client gets no answer to something that did take
    // effect.
    if (fault.kind == Fault::Lose) return;
    // The text is finished now, so a late answer carries the time at which it was made, not sent.
    auto send = [reply, text = toJson(packet)] { reply(200, text); };
    if (fault.kind == Fault::Late) late_.emplace_back(getGlobalTime() + fault.seconds, send);
    else send();
}

void Directory::update() {
    // Due answers go out in the order they were queued. They run while the vector is being
    // compacted, so they must not add to late_.
    std::erase_if(late_, [](auto& late) {
        if (getGlobalTime() < late.first) return false;
        late.second();
        return true;
    });
}

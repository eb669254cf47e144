// Finds dead ends: openers, links and hooks with nothing behind them, red points that nobody lights, and requests that
// can't be sent again, that the local server has no rule for or whose answer nobody takes.
#include <regex>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "game/common/foundation/is_answer.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/link.h"
#include "server/common/serve.h"
#include "workshop/commands.h"

namespace {
using Names = std::set<std::string>;

// Requests that any server may ask the client to send again.
constexpr const char* SyncRequests[] = {"GS_Game_Data",
                                        "GS_Friends_List",
                                        "GS_Friends_ApplyList",
                                        "GS_FriendsBoss_Data",
                                        "GS_Legion_Data",
                                        "GS_Arena_Data",
                                        "GS_Arena_CombatList",
                                        "GS_Pay_SuccessOrder",
                                        "GS_Pay_VipShopInfo",
                                        "GS_Mail_GetList",
                                        "GS_DailyTask_Data",
                                        "GS_MijiTask_Data",
                                        "GS_MonthTask_Data",
                                        "GS_Arena_RecordList",
                                        "GS_Legion_ApplyList",
                                        "GS_Activity_Data",
                                        "GS_Overlord_Data",
                                        "GS_Vip_ActivityData",
                                        "GS_Zhanling_Data",
                                        "GS_Peerage_Data",
                                        "GS_NoviceTask7_Data",
                                        "GS_NoviceTask14_Data",
                                        "GS_Operate_Data",
                                        "GS_VipShop_GrowthGiftActive",
                                        "GS_Season_Data",
                                        "GS_Operate_HolidayTaskData",
                                        "GS_SeasonChallengeTask_Data",
                                        "GS_SeasonNewerTask_Data",
                                        "GS_SeasonNewer_Data",
                                        "GS_World_Data",
                                        "GS_WorldEvent_Data"};

// A folder's source code, without comments.
class Sources {
public:
    // Joins all files into one string, so that the many searches don't read the disk again. A file
    // that can't be read counts as empty.
    explicit Sources(const std::string& folder) {
        for (auto& file : listFiles(folder)) {
            std::istringstream text(readFile(folder + "/" + file).value_or(""));
            // Without a comment, find gives npos and append takes the whole line. The line breaks
            // are put back because names() finds its lines by them.
            for (std::string line; std::getline(text, line);) code_.append(line, 0, line.find("//")).push_back('\n');
        }
    }
    // A plain text search: dots and brackets in `words` stand for themselves, unlike in names().
    bool has(const std::string& words) const { return code_.find(words) != code_.npos; }

    // The first group of each match of `pattern`, searched only in lines that contain `sign`.
    Names names(std::string_view sign, const char* pattern) const {
        const std::regex regex(pattern);
        Names found;
        for (std::size_t at = 0; (at = code_.find(sign, at)) != code_.npos;) {
            // On the first line rfind gives npos, and adding 1 wraps it to 0, the start of the
            // text.
            const auto begin = code_.begin() + (code_.rfind('\n', at) + 1);
            // Moves on to the end of the line, so a line that contains the sign twice is still
            // searched once. The end is always found, as the constructor closes each line with a
            // break.
            at = code_.find('\n', at);
            // The range is a single line, so ^ in a pattern means the start of that line and no
            // match runs into the next one.
            for (std::sregex_iterator match(begin, code_.begin() + at, regex), end; match != end; ++match)
                found.insert((*match)[1]);
        }
        return found;
    }

private:
    std::string code_;
};

// Gathers the findings in a set, which names each of them once and in alphabetical order, however
// often the code mentions them.
Names findDeadEnds() {
    const Sources game("game"), server("server");
    Names dead;
    // For example, "inline Opener<int> openShop;" gives openShop, and then "openShop.by(" has to
    // occur somewhere in the game.
    for (auto& name : game.names("inline Opener<", R"(> (\w+);)"))
        if (!game.has(name + ".by("))
            dead.insert(format("nothing is opened by %s: no feature calls its by(...)", name));
    for (auto& name : linksWithoutTarget())
        dead.insert(format("link.cpp has a keyword for LINK(%s), which is not there", name));

    for (auto& name : game.names("inline RedPoint ", R"(RedPoint (\w+);)"))
        if (!game.has("RED_POINT(" + name + ")")) dead.insert(format("there is no RED_POINT(%s)", name));

    // The names are kept without _Req, in the form of the list above, so that a request found in
    // both is looked up once.
    Names syncs = server.names("sync<", R"(\bsync<(\w+)_Req>)");
    syncs.insert(std::begin(SyncRequests), std::end(SyncRequests));
    for (auto& name : syncs)
        if (!hasSync(MSG_ID(name + "_Req")))
            dead.insert(format("there is no SYNC(%s), which a server may ask for", name));

    // A hook is declared with its default; its feature assigns the real function in a statement.
    constexpr auto assignment = R"(^(?:\s+|static .*[ (])(?:\w+::)*(\w+) =)";
    // The space or `static` at the start of the pattern keeps out the declarations themselves,
    // which begin with `inline`. Namespaces are dropped: "    shop::onBuy = buy;" gives onBuy.
    Names set = game.names(" =", assignment);
    // Hooks may also be set by the app, so its code counts too.
    set.merge(Sources("app").names(" =", assignment));
    // The name may be followed by a default, a semicolon or a comma.
    for (auto& name : game.names("inline std::function<", R"(> (\w+)( =|;|,))"))
        if (!set.contains(name)) dead.insert(format("nothing sets the hook %s", name));

    // The prefix belongs to the name, but _Req doesn't: GS_Mail_GetList_Req gives GS_Mail_GetList,
    // to which _Req or _Ack is added as needed.
    for (auto& name : game.names("_Req", R"(\b((?:GS|CS|PS)_\w+)_Req\b)")) {
        // An answer needs a taker only if the server has a SERVE for the request.
        if (server.has("SERVE(" + name + ")") && !isAnswer(MSG_ID(name + "_Ack")))
            dead.insert(format("there is no ON_ACK(%s)", name));
        // A registered rule is enough, and so is a mention of the request in the server's code,
        // for those that are handled without one.
        if (!allRules().contains(MSG_ID(name + "_Req")) && !server.has(name + "_Req"))
            dead.insert(format("the local server has no SERVE(%s)", name));
    }
    return dead;
}
}

// Links are checked in both directions: those without a keyword here, keywords without a link in
// findDeadEnds().
void checkDeadEnds() {
    for (auto& name : linksWithoutKeyword()) warning("no keyword in link.cpp leads to LINK(%s)", name);
    for (auto& end : findDeadEnds()) warning("%s", end);
}

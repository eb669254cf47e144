// A free player who does everything: three visits a day, with every claim, mode, shop and way to grow. All battles are
// really fought. There is no client; the player uses the server's rules directly.
//
//     Diligent player;
//     player.playDay();
//     player.fights["Pata"].won;
//     player.gained[{EResourceType::Money, EMoneyType::Gold}];  // since the first day
#pragma once
#include "game/common/tables/shop_tables.h"
#include "protocol/combat.h"
#include "tests/server/ask.h"
#include "tests/whole/fights.h"

using Thing = std::pair<int, int>;  // type and id
using Things = std::map<Thing, std::int64_t>;

class Diligent : public TestPlayer {
public:
    explicit Diligent(TestClock& clock);
    void playDay();

    int day = 0;
    std::map<std::string, Fights> fights;    // today's, by mode
    std::map<std::string, double> headroom;  // for probed modes: how many times stronger the last enemies could have been
    Things gained;
    std::map<std::string, Things> ledger;  // what each request has given and taken

    std::int64_t money(int id) const { return count(EResourceType::Money, id); }
    int nextLevel() const;  // in the campaign
    const std::vector<int>& team() const { return team_; }

private:
    // False if the server refuses.
    template <class Req>
    bool may(const Req& request) {
        Message answer = served(*this, request);
        if (answer.name == "ErrorCode_Ack") return false;
        note(msgName<Req>());
        answer_ = std::move(answer.text);
        return true;
    }
    // As often as the server allows.
    template <class Req>
    void repeat(const Req& request, int most = 100) {
        while (most-- > 0 && may(request)) {
        }
    }
    // After two defeats, the player leaves a mode alone until the day after tomorrow.
    template <class Start, class Result>
    bool fight(const Start& start, Result result, int combatType, int trialType = 0) {
        std::string mode(msgName<Start>().substr(3, msgName<Start>().find("_Fight") - 3));
        if (restsUntil_[mode] > day || !may(start)) return false;
        result.BattleResult = fightOut(mode, combatType, trialType);
        may(result);
        return result.BattleResult.Result >= EBattleResult::Win1;
    }
    BattleResult fightOut(const std::string& mode, int combatType, int trialType);
    Things holdings() const;  // including experience
    void note(std::string_view request);

    void visit(bool first);
    void claim();
    void claimTasks();
    void claimEvents();
    void makeFriends();
    void openBoxes();

    void grow();
    void recruit();
    void chooseTeam();
    void raise(int hero);
    void makeStones(int hero);
    void wearRunes(int hero);
    void raiseOthers();
    void clearBags();
    void raiseLegend();
    void raiseRelics();
    void raiseFlag();

    void advance();
    void fightDaily();
    void fightTrials();
    void climbTower();
    void goOnExpedition();
    void fightInArena();
    void serveGuild();
    void exploreWorld();
    void spendStamina();
    void sweepForStones();
    int lastPerfect(const std::function<bool(const DropInfo&)>& drops) const;  // 0: no such level in the campaign

    void shop();
    bool wants(const ShopRow& goods) const;

    TestClock& clock_;
    std::vector<int> team_;
    Things had_;                                       // before the last request
    std::map<std::string, int> restsUntil_, defeats_;  // by mode
    std::string answer_;
};

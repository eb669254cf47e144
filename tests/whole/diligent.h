// A player who does everything there is time for: every claim, mode, event, shop and way to grow. All battles are
// really fought. There is no client; the player uses the server's rules directly.
//
//     Diligent player(clock);  // or Diligent player(clock, {.minutes = 20});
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

struct Habits {
    std::vector<int> visits{8, 13, 21};  // o'clock
    double minutes = 24 * 60;            // a day, battles included
    bool monthCard = false;
};

class Diligent : public TestPlayer {
public:
    explicit Diligent(TestClock& clock, Habits habits = {});
    void playDay();

    int day = 0;
    std::map<std::string, Fights> fights;    // today's, by mode
    std::map<std::string, double> headroom;  // how many times stronger probed modes' last enemies could have been
    Things gained;
    std::map<std::string, Things> ledger;  // what each request, or buying the monthly card, has given and taken

    std::int64_t money(int id) const { return count(EResourceType::Money, id); }
    int nextLevel() const;  // in the campaign
    const std::vector<int>& team() const { return team_; }

private:
    // False if the visit is over, or the server refuses.
    template <class Req>
    bool may(const Req& request) {
        return secondsLeft_ > 0 && serves(request);
    }
    template <class Req>
    bool serves(const Req& request) {
        constexpr double Taps = 2;  // seconds
        Message answer = served(*this, request);
        if (answer.name == "ErrorCode_Ack") return false;
        secondsLeft_ -= Taps;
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
        std::string mode(msgName<Start>().substr(3, msgName<Start>().find("Fight") - 3));
        if (mode.ends_with('_')) mode.pop_back();
        if (restsUntil_[mode] > day || !may(start)) return false;
        result.BattleResult = fightOut(mode, combatType, trialType);
        // The server counts no more than the battle's result confirms.
        if constexpr (requires { result.Hurt; }) result.Hurt = std::numeric_limits<std::int64_t>::max();
        serves(result);
        return result.BattleResult.Result >= EBattleResult::Win1;
    }
    template <class Ack>
    Ack answer() const {
        return fromJson<Ack>(answer_);
    }
    BattleResult fightOut(const std::string& mode, int combatType, int trialType);
    Things holdings() const;  // including experience
    void note(std::string_view request);

    void visit();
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
    void fightTrials();
    void climbTower();
    void goOnExpedition();
    void fightInArena();
    void serveGuild();
    void exploreWorld();
    void visitSites();
    void fightWorldBoss();
    void climbMirage();
    void sailRound();
    void joinRace();
    void joinContest();
    void digInMine();
    void spendStamina();
    void sweepForStones();
    int lastPerfect(const std::function<bool(const DropInfo&)>& drops) const;  // 0: no such level in the campaign

    void tendLand();
    void build();
    void defendLand();
    void exploreWild();

    void playEvents();
    void drawInEvents();
    void exchangeInEvents();
    void followSeason();

    void shop();
    void saveDiamonds();
    bool wants(const ShopRow& goods) const;
    bool canSpare(const AwardInfo& price) const;

    TestClock& clock_;
    const Habits habits_;
    double secondsLeft_ = 0;  // of this visit
    int visits_ = 0;
    int cardEnds_ = 0;  // the day
    std::vector<int> team_;
    Things had_;                                       // before the last request
    std::map<std::string, int> restsUntil_, defeats_;  // by mode
    std::string answer_;
};

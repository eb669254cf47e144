// Each player has one set of counts, for life. It is copied before the first deed of each day, so what was done in any
// period is a difference, and no period has to be closed.
#include "server/common/tasks.h"

#include "server/common/calendar.h"

using Counts = std::map<int, std::int64_t>;
static const Kept<Counts> lifeCounts{"Counts"};
static const Kept<std::map<std::int64_t, Counts>> morningCounts{"MorningCounts"};  // by start of the day

constexpr std::int64_t Remembered = 366 * Day, MostCounted = std::numeric_limits<std::int64_t>::max() / 2;

static int keyOf(int type, int kind) { return kind * 1000 + type; }
static std::int64_t countIn(const Counts& counts, int key) { return counts.contains(key) ? counts.at(key) : 0; }

void did(Player& player, int type, std::int64_t count, int kind) {
    if (count <= 0) return;
    if (std::int64_t morning = today().start; !player.read(morningCounts).contains(morning)) {
        auto& mornings = player[morningCounts];
        mornings.erase(mornings.begin(), mornings.lower_bound(morning - Remembered));
        mornings[morning] = player.read(lifeCounts);
    }
    std::int64_t& sum = player[lifeCounts][keyOf(type, kind)];
    sum += std::min(count, MostCounted - sum);
}

std::int64_t counted(const Player& player, int type, std::int64_t since, int kind) {
    std::int64_t all = countIn(player.read(lifeCounts), keyOf(type, kind));
    if (!since) return all;
    auto& mornings = player.read(morningCounts);
    auto first = mornings.lower_bound(dayAt(since).start);
    return first == mornings.end() ? 0 : all - countIn(first->second, keyOf(type, kind));
}

static std::map<int, Measure>& measures() {
    static std::map<int, Measure> all;
    return all;
}
bool addMeasure(int type, Measure measure) { return measures().emplace(type, measure).second; }

static std::int64_t reached(const Player& player, int type, int n, int m, std::int64_t since) {
    constexpr int Cents = 100;
    if (measures().contains(type)) return measures().at(type)(player, n, m);
    if (type == ETaskType::Recharge) return (counted(player, type, since) + Cents / 2) / Cents;  // $4.99 count as five
    return counted(player, type, since, type == ETaskType::TrialTypeFightCount ? m : 0);
}

// For some types `n` says which one, not how many.
static int targetOf(int type, int n, int m) {
    if (type == ETaskType::NewHero || type == ETaskType::ArenaRank) return 1;
    if (type == ETaskType::ForceElitePass) return n * EliteLevelsOfAChapter;
    bool ofOneThing =
        type == ETaskType::HeroStar || type == ETaskType::HomelandBuildCount || type == ETaskType::HomelandBuildLevel;
    return ofOneThing ? m : n;
}

void updateTask(const Player& player, TaskInfo& task, int type, int n, int m, std::int64_t since) {
    task.TaskType = type;
    task.Target = targetOf(type, n, m);
    task.Reach = std::min(reached(player, type, n, m, since), task.Target);
    if (task.State != ECommonState::END) task.State = task.Reach >= task.Target ? ECommonState::YES : ECommonState::NO;
}

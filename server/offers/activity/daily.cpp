// Awards for coming back: the sign-in, the feast and the gifts of the first month.
#include "game/common/tables/event_tables.h"
#include "server/common/players.h"
#include "server/offers/activity/activities.h"
#include "server/offers/events/events.h"
#include "server/tables/offer_calendar.h"

using State = ECommonState;

// Serves the sign-in, the stamina meals and the awards of the first month, and the record they
// share with the other activities. The NEW_DAY rules create each part and open the sign-in and
// login awards by setting their state to YES, and the requests pay and set them to END. Meals have
// no state: a pack is ready when its time has come and leaves the list when fetched.
SERVE(GS_Activity_Data) { ack.ActivityInfo = player.read(g_GameData::ActivityInfo); }

// --- The sign-in. Missing a day loses nothing: the month goes on where the player left off.

static void aimAt(DailySignInfo& sign, int index) {
    // Past the last target there is no row, so the state becomes NO and the award is emptied,
    // which ends the targets.
    auto* target = qnSignTargetTable.getRecord(index);
    sign.TargetState = target && sign.SignTotal >= target->day ? State::YES : State::NO;
    sign.TargetAward = target ? std::optional(SignTarget{index, sign.TargetState}) : std::nullopt;
}

NEW_DAY(sign) {
    auto& sign = activitiesOf(player).DailySign;
    if (!sign) aimAt(sign.emplace(), 1);
    // An award not yet claimed keeps its day, and SignDay moves on only after a claim.
    if (sign->DailyState == State::YES) return;
    // Days count from 1: with 30 rows, 0 leads to 1 and 30 back to 1.
    sign->SignDay = sign->SignDay % int(qnSignTable.size()) + 1;
    sign->DailyState = State::YES;
}

SERVE(GS_Activity_Sign) {
    DailySignInfo& sign = needOpen(activitiesOf(player).DailySign);
    claimOnce(sign.DailyState);
    player.give({qnSignTable[sign.SignDay].award});
    ++sign.SignTotal;
    // Same target as before, but the higher total may just have reached it.
    if (sign.TargetAward) aimAt(sign, sign.TargetAward->TargetIndex);
    ack.DailySign = sign;
}

SERVE(GS_Activity_SignTargetAward) {
    DailySignInfo& sign = needOpen(activitiesOf(player).DailySign);
    need(sign.TargetAward.has_value(), EErrorCode::AwardTaken);
    claimOnce(sign.TargetState);
    player.give(qnSignTargetTable[sign.TargetAward->TargetIndex].awardList);
    // The next target can be open at once if the total already covers it.
    aimAt(sign, sign.TargetAward->TargetIndex + 1);
    ack.DailySign = sign;
}

// --- The feast. The list always has its full length, with future meals at the end, so a full table gets no more.

static std::int64_t mealAfter(std::int64_t time) {
    std::int64_t next = std::numeric_limits<std::int64_t>::max();
    // Takes the nearest coming meal. With meals at 12 and 18 o'clock, 13:00 gives 18:00 today, and
    // 18:00 itself gives 12:00 tomorrow.
    for (int hour : kActivityBase->staminaBank.hours)
        next = std::min(next, Cycle{.every = Day, .begins = hour * Hour}.at(time).end);
    return next;
}

static void layTable(TiliBank& bank, std::int64_t from) {
    bank.MaxCount = kActivityBase->staminaBank.packs;
    while (std::ssize(bank.TiliList) < bank.MaxCount) {
        // Goes on after the last pack, but not before the given time, so meals that passed while
        // the table was full aren't added later.
        if (!bank.TiliList.empty()) from = std::max(from, bank.TiliList.back().TiliTm);
        bank.TiliList.push_back({mealAfter(from), kActivityBase->staminaBank.stamina});
    }
}

static TiliBank fetchPacks(Player& player, auto isChosen) {
    TiliBank& bank = needOpen(activitiesOf(player).TiliBank);
    // The time is checked whatever the request chose, so a future pack can't be fetched by naming
    // its time.
    auto isFetched = [&](const TiliPack& pack) { return pack.TiliTm <= serverTime() && isChosen(pack); };
    std::int64_t stamina = 0;
    // Summed up first, because the packs are gone after the next step.
    for (const TiliPack& pack : bank.TiliList) stamina += isFetched(pack) ? pack.TiliCount : 0;
    need(std::erase_if(bank.TiliList, isFetched) > 0, EErrorCode::TargetNotReached);
    player.give(EResourceType::Money, EMoneyType::Tili, stamina);
    layTable(bank, serverTime());
    return bank;
}

NEW_DAY(feast) {
    if (auto& bank = activitiesOf(player).TiliBank; !bank) layTable(bank.emplace(), serverTime());
}
SERVE(GS_Activity_TiliBankAward) {
    ack.TiliBank = fetchPacks(player, [&](const TiliPack& pack) { return pack.TiliTm == req.TiliTm; });
}
SERVE(GS_Activity_TiliBankAwardAll) {
    ack.TiliBank = fetchPacks(player, [](const TiliPack&) { return true; });
}

// --- The first month

static NoviceLoginInfo firstMonth(std::int64_t start) {
    NoviceLoginInfo login{.StartTm = start};
    for (const NoviceLoginRow& row : qnNoviceLoginTable) login.DayList.push_back({.Day = row.day});
    return login;
}

NEW_DAY(loginAwards) {
    auto& login = activitiesOf(player).NoviceLogin;
    // The first day counts from midnight, not from the hour of the first visit.
    if (!login) login = firstMonth(today().start);
    // Day 3 opens at StartTm plus two days. Only the date counts, so days without a visit open
    // too, and those already taken stay taken.
    for (LoginDay& day : login->DayList)
        if (day.State == State::NO && login->StartTm + (day.Day - 1) * Day <= serverTime()) day.State = State::YES;
}

SERVE(GS_Activity_NoviceLogin) {
    NoviceLoginInfo& login = needOpen(activitiesOf(player).NoviceLogin);
    // Refuses before the loop, which would otherwise pass over each day and answer as if something
    // had been given.
    need(std::ranges::count(login.DayList, State::YES, &LoginDay::State) > 0, EErrorCode::AwardTaken);
    for (LoginDay& day : login.DayList) {
        if (day.State != State::YES) continue;
        day.State = State::END;
        player.give(qnNoviceLoginTable[day.Day].awardList);
    }
    ack.NoviceLogin = login;
}

// Ten days signed in, yesterday's meals missed, and the third day of the first month.
RICH_ROLE(dailyActivities) {
    ActivityInfo& activities = activitiesOf(player);
    activities.DailySign = DailySignInfo{.SignDay = 10, .DailyState = State::END, .SignTotal = 10};
    aimAt(*activities.DailySign, 1);
    // Laid from a day ago, so the packs of the meals since then are ready to fetch.
    layTable(activities.TiliBank.emplace(), serverTime() - Day);
    // A start two days back makes today the third day. The first two are marked as taken below.
    activities.NoviceLogin = firstMonth(today().start - 2 * Day);
    for (int day : {0, 1}) activities.NoviceLogin->DayList.at(day).State = State::END;
}

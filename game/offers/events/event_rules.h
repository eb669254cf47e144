// Answers questions about an event's record: whether something can be claimed, and how far the player has come. The
// event must be running: see qnOperateHandler::byActId.
#pragma once
#include "protocol/operate.h"

// --- Targets and single awards

bool hasTargetGift(const TargetEvent& event);
int getRechargeDailyDays(const TargetEvent& event);  // days on which the player has recharged enough
int barDrawType(const BarDrawEvent& event);          // EOperateType
int doubleDropType(const DoubleDropEvent& event);
// The EOperateType that an event is shown as. Usually that is its list's type, but some lists hold several types.
inline int faceOf(const OperateEvent&, int type = 0) { return type; }
inline int faceOf(const BarDrawEvent& event, int = 0) { return barDrawType(event); }
inline int faceOf(const DoubleDropEvent& event, int = 0) { return doubleDropType(event); }

int getTodaysActive();
bool hasDailyActivieGift(const DailyActiveEvent& event);

// --- Exchanges

int getResourceExchangeCount(const AwardList& cost);  // how many times the player can pay all of it
bool hasExchangeGift(const PropsExchangeEvent& event);
bool hasJiZiGift(const JiZiEvent& event);
bool hasResourceExchangeGift(const ResourceExchangeEvent& event);

// --- Games

bool hasLuckyDrawGift(const LuckyDrawEvent& event);  // for both wheels
bool hasScratchCardGift(const ScratchCardEvent& event);
bool hasCipherBoxGift(const CipherBoxEvent& event);
bool hasCatcherCoin(const CatcherEvent&);

struct TargetCursor {
    const OperateTarget *last = nullptr, *current = nullptr;  // `last` is the target before `current`
    bool allClaimed = false;
};
bool hasFusionGift(bool holiday = false);
TargetCursor getFusionLastCurTarget();

bool hasInfiniteGift(const InfiniteGiftEvent& event);
const ChainGoods* getInfiniteGiftCurGood(const InfiniteGiftEvent& event);  // null: all are taken
TargetCursor getInfiniteGiftLastCurTarget(const InfiniteGiftEvent& event);

struct FloorProgress {
    int lit = 0, all = 0;
};
bool hasPrayLanternGift(const PrayLanternEvent& event);
FloorProgress getTargetProgress(const PrayLanternEvent& event, int floor);
bool isUnlock(const PrayLanternEvent& event, int lantern);
bool isFloorGray(const PrayLanternEvent& event, int floor);
int getMaxDrawId(const PrayLanternEvent& event, const std::vector<int>& drawn);  // how far up the light runs
const LanternChoice* getUltimateAward(const PrayLanternEvent& event);            // null if none is chosen yet

// --- The holiday's tasks

inline constexpr int HolidayTaskDays = 6;
int getHolidayTaskToday(const HolidayTaskEvent& event);  // from 1
bool hasTaskGiftByDay(const HolidayTaskEvent& event, int day);
bool hasTaskGift(const HolidayTaskEvent& event);
bool hasLevelGift(const HolidayTaskEvent& event);
bool hasScoreExchangeGiftByIndex(const HolidayTaskEvent& event, int index);
bool hasScoreExchangeGift(const HolidayTaskEvent& event);
bool hasHolidayTaskGift(const HolidayTaskEvent& event);

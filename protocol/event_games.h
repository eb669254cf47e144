// Messages of the events that are small games, and of the holiday's tasks
#pragma once
#include "protocol/event_messages.h"

namespace EMoneyType {
inline constexpr int LimitVipHero = 52, CatcherCoin = 53, PrayLanternCoin = 56, Turntable = 57;
}

// --- The two wheels

EVENT_MESSAGE(GS_Operate_LimitVipHeroDraw, LimitVipHeroList, Count)
EVENT_MESSAGE(GS_Operate_LimitVipHeroAward, LimitVipHeroList, Index)
EVENT_MESSAGE(GS_Operate_LimitTimeRouletteDraw, LimitTimeRouletteList, Count)
EVENT_MESSAGE(GS_Operate_LimitTimeRouletteTarget, LimitTimeRouletteList, Index)

// --- The scratch card, the cipher box and the red bag

EVENT_MESSAGE(GS_Operate_ScratchCard, ScratchCardList, Index)  // Index: the cell
EVENT_MESSAGE(GS_Operate_ScratchCardTarget, ScratchCardList, Index)
EVENT_MESSAGE(GS_Operate_ScratchCardReset, ScratchCardList)
EVENT_MESSAGE(GS_Operate_BarrageCmd, BarrageCmdList, Lang)

inline constexpr int CipherWheels = 4, CipherSymbols = 5;  // a cipher has CipherWheels digits from 1 to CipherSymbols
inline const AwardInfo CipherMissAward{EResourceType::Money, EMoneyType::Gold, 10'000};
struct GS_Operate_CipherBox_Req {
    std::string UUID, Cipher;
    FIELDS(GS_Operate_CipherBox_Req, UUID, Cipher)
};
EVENT_ANSWER(GS_Operate_CipherBox, CipherBoxList)

// --- The lanterns

EVENT_MESSAGE(GS_Operate_PrayLanternSelect, PrayLanternList, Index)
EVENT_MESSAGE(GS_Operate_PrayLanternTarget, PrayLanternList, Floor)
EVENT_MESSAGE(GS_Operate_PrayLanternUltimate, PrayLanternList)
EVENT_REQUEST(GS_Operate_PrayLanternDraw, Count)
struct GS_Operate_PrayLanternDraw_Ack : Changed {
    std::vector<PrayLanternEvent> PrayLanternList;
    std::vector<int> IdList;  // the lanterns that were drawn
    FIELDS_OF(Changed, GS_Operate_PrayLanternDraw_Ack, PrayLanternList, IdList)
};

// --- The claw machine

inline constexpr int MostCatcherCoins = 10;  // in the machine
EVENT_MESSAGE(GS_Operate_LimitTimeCatcherCoin, LimitTimeCatcherList, Count)
EVENT_MESSAGE(GS_Operate_LimitTimeCatcherAward, LimitTimeCatcherList)
EVENT_REQUEST(GS_Operate_LimitTimeCatcherGrab, HeroTid)
struct GS_Operate_LimitTimeCatcherGrab_Ack : Changed {
    std::vector<CatcherEvent> LimitTimeCatcherList;
    std::vector<CatcherPiece> DropList;
    FIELDS_OF(Changed, GS_Operate_LimitTimeCatcherGrab_Ack, LimitTimeCatcherList, DropList)
};

// --- The chain of gifts

inline constexpr int ChainGoodsSent = 8;
EVENT_MESSAGE(GS_Operate_InfiniteGiftFree, InfiniteGiftList)
EVENT_MESSAGE(GS_Operate_InfiniteGiftAward, InfiniteGiftList, Index)
EVENT_MESSAGE(GS_Operate_InfiniteGiftTarget, InfiniteGiftList, Index)

// --- The holiday's tasks

EVENT_MESSAGE(GS_Operate_HolidayTaskLevelAward, HolidayTaskList, Level)
EVENT_MESSAGE(GS_Operate_HolidayTaskBuyLevel, HolidayTaskList, Count)
EVENT_MESSAGE(GS_Operate_HolidayTaskScoreAward, HolidayTaskList, Index, Count)

struct GS_Operate_HolidayTaskData_Req {
    bool open = false;  // the answer opens their window
    FIELDS(GS_Operate_HolidayTaskData_Req)
};
EVENT_ANSWER(GS_Operate_HolidayTaskData, HolidayTaskList)

struct GS_Operate_HolidayTaskTaskAward_Req {
    std::string UUID;
    int TaskId = 0;
    int lastExp = 0;  // experience from the task, announced when the answer arrives
    FIELDS(GS_Operate_HolidayTaskTaskAward_Req, UUID, TaskId)
};
EVENT_ANSWER(GS_Operate_HolidayTaskTaskAward, HolidayTaskList)

// Messages of the events that are small games, and of the holiday's tasks
#pragma once
#include "protocol/event_messages.h"

namespace EMoneyType {
// Reopens the namespace that also holds Gold, so these event moneys are written
// EMoneyType::CatcherCoin like any other money.
inline constexpr int LimitVipHero = 52, CatcherCoin = 53, PrayLanternCoin = 56, Turntable = 57;
}

// --- The two wheels

EVENT_REQUEST(GS_Operate_LimitVipHeroDraw_Req, Count)
EVENT_ANSWER(GS_Operate_LimitVipHeroDraw_Ack, LimitVipHeroList)
EVENT_REQUEST(GS_Operate_LimitVipHeroAward_Req, Index)
EVENT_ANSWER(GS_Operate_LimitVipHeroAward_Ack, LimitVipHeroList)
EVENT_REQUEST(GS_Operate_LimitTimeRouletteDraw_Req, Count)
EVENT_ANSWER(GS_Operate_LimitTimeRouletteDraw_Ack, LimitTimeRouletteList)
EVENT_REQUEST(GS_Operate_LimitTimeRouletteTarget_Req, Index)
EVENT_ANSWER(GS_Operate_LimitTimeRouletteTarget_Ack, LimitTimeRouletteList)

// --- The scratch card, the cipher box and the red bag

EVENT_REQUEST(GS_Operate_ScratchCard_Req, Index)  // Index: the cell
EVENT_ANSWER(GS_Operate_ScratchCard_Ack, ScratchCardList)
EVENT_REQUEST(GS_Operate_ScratchCardTarget_Req, Index)
EVENT_ANSWER(GS_Operate_ScratchCardTarget_Ack, ScratchCardList)
EVENT_REQUEST(GS_Operate_ScratchCardReset_Req)
EVENT_ANSWER(GS_Operate_ScratchCardReset_Ack, ScratchCardList)
EVENT_REQUEST(GS_Operate_BarrageCmd_Req, Lang)
EVENT_ANSWER(GS_Operate_BarrageCmd_Ack, BarrageCmdList)

inline constexpr int CipherWheels = 4, CipherSymbols = 5;  // a cipher has CipherWheels digits from 1 to CipherSymbols
// Holds type, money and amount, here 10,000 gold. Being inline, it is one shared object however
// many sources include the header.
inline const AwardInfo CipherMissAward{EResourceType::Money, EMoneyType::Gold, 10'000};
// Written by hand because EVENT_REQUEST turns its further arguments into int fields, while a
// cipher travels as text. "1534" is a well-formed one: four digits, each from 1 to 5, which allows
// 5 * 5 * 5 * 5 = 625 different ciphers.
struct GS_Operate_CipherBox_Req {
    GivenId UUID;
    std::string Cipher;
    FIELDS(GS_Operate_CipherBox_Req, UUID, Cipher)
};
EVENT_ANSWER(GS_Operate_CipherBox_Ack, CipherBoxList)

// --- The lanterns

EVENT_REQUEST(GS_Operate_PrayLanternSelect_Req, Index)
EVENT_ANSWER(GS_Operate_PrayLanternSelect_Ack, PrayLanternList)
EVENT_REQUEST(GS_Operate_PrayLanternTarget_Req, Floor)
EVENT_ANSWER(GS_Operate_PrayLanternTarget_Ack, PrayLanternList)
EVENT_REQUEST(GS_Operate_PrayLanternUltimate_Req)
EVENT_ANSWER(GS_Operate_PrayLanternUltimate_Ack, PrayLanternList)
EVENT_REQUEST(GS_Operate_PrayLanternDraw_Req, Count)
struct GS_Operate_PrayLanternDraw_Ack : Changed {
    // EVENT_ANSWER takes a single list, so an answer with a second one is spelled out as a struct.
    std::vector<PrayLanternEvent> PrayLanternList;
    std::vector<int> IdList;  // the lanterns that were drawn
    // A new member has to be named here as well as declared, or it is not among the fields of the
    // message.
    FIELDS_OF(Changed, GS_Operate_PrayLanternDraw_Ack, PrayLanternList, IdList)
};

// --- The claw machine

inline constexpr int MostCatcherCoins = 10;  // in the machine
// Count adds to what the machine holds: with 7 coins inside, 3 more reach MostCatcherCoins.
EVENT_REQUEST(GS_Operate_LimitTimeCatcherCoin_Req, Count)
EVENT_ANSWER(GS_Operate_LimitTimeCatcherCoin_Ack, LimitTimeCatcherList)
EVENT_REQUEST(GS_Operate_LimitTimeCatcherAward_Req)
EVENT_ANSWER(GS_Operate_LimitTimeCatcherAward_Ack, LimitTimeCatcherList)
EVENT_REQUEST(GS_Operate_LimitTimeCatcherGrab_Req, HeroTid)
struct GS_Operate_LimitTimeCatcherGrab_Ack : Changed {
    std::vector<CatcherEvent> LimitTimeCatcherList;
    // Belongs to this one grab, whereas LimitTimeCatcherList brings the state of the events.
    std::vector<CatcherPiece> DropList;
    FIELDS_OF(Changed, GS_Operate_LimitTimeCatcherGrab_Ack, LimitTimeCatcherList, DropList)
};

// --- The chain of gifts

inline constexpr int ChainGoodsSent = 8;
// With no further argument, __VA_OPT__ drops both the int declaration and the comma, which leaves
// a request with just its UUID.
EVENT_REQUEST(GS_Operate_InfiniteGiftFree_Req)
EVENT_ANSWER(GS_Operate_InfiniteGiftFree_Ack, InfiniteGiftList)
EVENT_REQUEST(GS_Operate_InfiniteGiftAward_Req, Index)
EVENT_ANSWER(GS_Operate_InfiniteGiftAward_Ack, InfiniteGiftList)
EVENT_REQUEST(GS_Operate_InfiniteGiftTarget_Req, Index)
EVENT_ANSWER(GS_Operate_InfiniteGiftTarget_Ack, InfiniteGiftList)

// --- The holiday's tasks

EVENT_REQUEST(GS_Operate_HolidayTaskLevelAward_Req, Level)
EVENT_ANSWER(GS_Operate_HolidayTaskLevelAward_Ack, HolidayTaskList)
EVENT_REQUEST(GS_Operate_HolidayTaskBuyLevel_Req, Count)
EVENT_ANSWER(GS_Operate_HolidayTaskBuyLevel_Ack, HolidayTaskList)
EVENT_REQUEST(GS_Operate_HolidayTaskScoreAward_Req, Index, Count)
EVENT_ANSWER(GS_Operate_HolidayTaskScoreAward_Ack, HolidayTaskList)

struct GS_Operate_HolidayTaskData_Req {
    // Names no event, since the answer brings the tasks of all of them. The flag below is not
    // listed here, so it stays with the sender's copy of the request and is read from there when
    // the answer comes.
    FIELDS(GS_Operate_HolidayTaskData_Req)
    bool open = false;  // the answer opens their window
};
EVENT_ANSWER(GS_Operate_HolidayTaskData_Ack, HolidayTaskList)

struct GS_Operate_HolidayTaskTaskAward_Req {
    // UUID and TaskId alone would fit EVENT_REQUEST, but the macro lists each argument as a
    // message field, and lastExp must stay out of the message.
    GivenId UUID;
    int TaskId = 0;
    // Fill lastExp before sending: the answer is declared with the task list alone and does not
    // name the experience gained.
    FIELDS(GS_Operate_HolidayTaskTaskAward_Req, UUID, TaskId)
    int lastExp = 0;  // experience from the task, announced when the answer arrives
};
EVENT_ANSWER(GS_Operate_HolidayTaskTaskAward_Ack, HolidayTaskList)

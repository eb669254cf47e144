// Why the server refuses a request. The texts shown to players are in config/language/*/EErrorCode.txt.
#pragma once

// Gathers the refusal codes as plain int constants that compare directly with the number in a
// server answer, with no cast. Values run in ranges: 300xx for general refusals, 301xx for
// accounts and names, 310xx for the rules of play, and 35305 standing apart. The values shown are
// odd and distinct, and a new one has to differ from those on every line, not just its own.
struct EErrorCode {
    static constexpr int ServerError = 30001, Busy = 30003, Maintenance = 30005, TooOften = 30007, NoService = 30009,
                         NewVersion = 30013, IllegalRequest = 30031, ParamError = 30033, SignError = 30039,
                         DataChanged = 30057, Expired = 30059, AccountExists = 30079;

    static constexpr int WrongPassword = 30101, UserTicketError = 30103, SDKTokenError = 30105, NotLoginGame = 30107,
                         RepeatLoginGame = 30109, AlreadyLoginGame = 30111, AccountBindFail = 30113, NameTaken = 30115,
                         NameIllegal = 30117, AccountLocked = 30119;

    // Not one unbroken run: after PlayerNotFound at 31049 the next value here is 31069, and the
    // friends and legion codes below use numbers from that gap.
    static constexpr int DiamondNotEnough = 31001, GoldNotEnough = 31003, TiliNotEnough = 31005, MoneyNotEnough = 31007,
                         ItemNotEnough = 31009, NoAttempts = 31011, LevelTooLow = 31013, VipTooLow = 31015,
                         FunctionLocked = 31017, NotInOpenTime = 31019, AwardTaken = 31021, TargetNotReached = 31023,
                         LimitReached = 31025, MaxLevel = 31027, BagEquipLimit = 31029, BagMowenLimit = 31031,
                         NotOwned = 31033, OwnedAlready = 31035, Cooling = 31037, SoldOut = 31039, NotCleared = 31041,
                         FightRefused = 31043, InUse = 31045, Locked = 31047, PlayerNotFound = 31049,
                         CodeInvalid = 31069, CodeUsed = 31071, QueuesBusy = 31075, PlaceTaken = 31079,
                         PayNotConfirmed = 31083, ArtifactLevelTooLow = 31087, PaidByAnother = 31089;
    // AreFriends is 31093, beyond PaidByAnother at 31089, so this group is not consecutive.
    static constexpr int FriendsFull = 31053, OthersFriendsFull = 31055, AreFriends = 31093;
    static constexpr int NotInLegion = 31057, InLegion = 31059, LegionFull = 31061, LegionGone = 31063,
                         OfficeTooLow = 31065, JoinCooling = 31067;

    static constexpr int HeroCannot = 35305;
};

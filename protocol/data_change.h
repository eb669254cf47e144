// What an answer changed in the player's data, and what it awarded
#pragma once
#include "protocol/hero.h"
#include "protocol/message.h"
#include "protocol/role.h"

template <class T, class Id = int>
struct Delta {
    std::vector<T> Update;  // whole records: a stack with its new count
    std::vector<Id> Del;
    FIELDS(Delta, Update, Del)
};

struct DataChange {
    std::optional<::RoleBaseInfo> RoleBaseInfo;
    std::optional<::RoleCommonInfo> RoleCommonInfo;
    std::optional<::VipExpInfo> VipExpInfo;
    std::optional<Delta<StackInfo>> Money, Props, Item, Box, Gem, EquipFrag, HeroFrag;
    std::optional<Delta<Ref<HeroInfo>>> Hero;
    std::optional<Delta<Ref<EquipInfo>, std::string>> Equip;
    std::optional<Delta<Ref<MowenInfo>, std::string>> Mowen;
    std::optional<Delta<Ref<FlagInfo>, std::string>> Flag;
    FIELDS(DataChange, RoleBaseInfo, RoleCommonInfo, VipExpInfo, Money, Props, Item, Box, Gem, EquipFrag, HeroFrag,
           Hero, Equip, Mowen, Flag)
};

// Base of answers that change the player's data: struct GS_Mail_GetAward_Ack : Changed { ... FIELDS_OF(Changed, ...) }
struct Changed {
    std::optional<::DataChange> DataChange;
    std::optional<::AwardList> AwardList;
    FIELDS(Changed, DataChange, AwardList)
};

// Short forms of messages that many features have alike. They take whole names, so that a search finds each message.
#pragma once
#include "protocol/data_change.h"

// A request that says nothing but its name
#define PLAIN_REQUEST(Name) \
    struct Name {           \
        FIELDS(Name)        \
    };
// An answer that brings one record or list: ANSWER(GS_Shop_Buy_Ack, std::optional<::ShopDetail>, ShopDetail)
#define ANSWER(Name, Type, Member)       \
    struct Name : Changed {              \
        Type Member;                     \
        FIELDS_OF(Changed, Name, Member) \
    };

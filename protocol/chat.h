#pragma once
#include "engine/base/record.h"

struct EChatId {  // what a line is; all but texts share something
    static constexpr int Text = 1;
};
struct ChatContent {
    std::string Label;  // the text itself, or the number of a template for Params
    std::vector<std::string> Params;
    FIELDS(ChatContent, Label, Params)
};
struct ChatAction {
    int Type = 0;  // EChatId
    FIELDS(ChatAction, Type)
};
struct ChatInfo {  // a line
    ChatContent Content;
    std::optional<ChatAction> Action;
    FIELDS(ChatInfo, Content, Action)
};

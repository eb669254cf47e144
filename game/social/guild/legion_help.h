// Shared by several of the guild's windows.
#pragma once
#include "game/common/foundation/message.h"
#include "game/common/tables/legion_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/social/guild/legion_handler.h"
#include "game/social/guild/legion_windows.h"
#include "protocol/legion_messages.h"

using g_Self::kLegionHandler;

inline const WndOptions LegionScreen{.full = true, .outside = ""};
inline const WndOptions KeptLegionScreen{.full = true, .retain = Retain::Lv3, .outside = ""};

void setLegionOffice(Panel place, std::string_view label, int office);  // the office's name, in its colour
void showLegionFace(Panel place, const LegionBriefInfo& guild);         // "emblem", "name" and "level"
void showLegionExp(Panel place, const LegionDetail& guild);             // a <guildExp/>
void showLegionHead(Panel head, const LegionDetail& guild);             // a <guildHead/>: face, exp, id and leader
std::string legionNotice();                                             // or the default text

void leaveExpelled();  // tells the player, and closes the guild's windows

bool hasDiamondsOrShop(std::int64_t price);  // if there are too few, opens the shop
// The name typed into "input", trimmed. If it isn't valid, tells the player why and returns nothing.
std::optional<std::string> typedLegionName(Panel place);

// An <emblemGrid/> with one chosen emblem.
class EmblemPicker : public Panel {
public:
    explicit EmblemPicker(Panel grid);
    void choose(int emblem);
    int chosen() const { return chosen_; }

private:
    int chosen_ = 1001;
};

// <joinTerms/>: whether an officer must approve applicants, and the lowest level to join.
class JoinTerms : public Panel {
public:
    explicit JoinTerms(Panel place);
    void setConfirm(int confirm);
    void setLevel(int level);
    int confirm() const { return confirm_; }
    int level() const;  // as typed; 0 if that isn't a number

private:
    int confirm_ = 0;
};

// What several windows of the guild show or ask.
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

void setLegionOffice(Panel place, std::string_view label, int office);  // its name, in its colour
void showLegionFace(Panel place, const LegionBriefInfo& guild);         // "emblem", "name" and "level"
void showLegionExp(Panel place, const LegionDetail& guild);             // a <guildExp/>
void showLegionHead(Panel head, const LegionDetail& guild);             // a <guildHead/>: both, its id and its leader
std::string legionNotice();                                             // or the words that stand in for it

bool hasDiamondsOrShop(std::int64_t price);  // too few: the shop opens
// The name that was typed into "input", without blanks around it; or nothing, and the player was told what is wrong.
std::optional<std::string> typedLegionName(Panel place);

// An <emblemGrid/>, of which one is chosen.
class EmblemPicker : public Panel {
public:
    explicit EmblemPicker(Panel grid);
    void choose(int emblem);
    int chosen() const { return chosen_; }

private:
    int chosen_ = 1001;
};

// <joinTerms/>: whether an officer must accept who applies, and the lowest level.
class JoinTerms : public Panel {
public:
    explicit JoinTerms(Panel place);
    void setConfirm(int confirm);
    void setLevel(int level);
    int confirm() const { return confirm_; }
    int level() const;  // as it was typed; 0 for what is no number

private:
    int confirm_ = 0;
};

// Windows that stand on a higher floor than those who open them: hints, where to get things, the shop. Everybody calls
// showAwardTip(type, id); the file of that window says what happens then:
//
//     static const bool opens = showAwardTip.by([](int type, int id) { openWnd<tzAwardTipWnd>(type, id); });
#pragma once
#include "engine/base/log.h"
#include "game/common/window/bubble.h"
#include "protocol/hero.h"

class Node;

template <class... Values>
struct Opener {
    void (*open)(Values...) = nullptr;

    bool by(void (*f)(Values...)) { return (open = f); }
    void operator()(Values... values) const { open(std::move(values)...); }  // --check sees that it is there
};

// What an icon shows, explained
inline Opener<int, int> showAwardTip;     // anything else: type and id
inline Opener<int> showEquipFragTipsWnd;  // equipment and runes that nobody has yet
struct MowenTip {
    Ref<MowenInfo> rune{};  // none: `templateId` is shown
    int templateId = 0;
    bool isBag = false;  // chosen from a list: it can't be taken off there
    int heroTid = 0;     // for whom it is being chosen
};
inline Opener<MowenTip> showMowenTipsWnd;
inline Opener<HeroBaseInfo> showHeroTip;
// With a button to the hero's own window, or not; and what divides the attributes of one from a battle, else 1.
inline Opener<HeroInfo, bool, double> showTipHeroWnd;
inline Opener<int> showHeroIntroduceWnd;  // one that he may not have yet
inline Opener<std::vector<int>> showTipSkillCommWnd;
inline Opener<int> showHeroWndSkill;            // the skills, with that one open
inline Opener<std::string, Node*> showTextTip;  // a text, beside the node that it explains
struct EquipTip {
    EquipInfo equip;
    int heroTid = 0, subType = 0;  // who wears it, and where
    bool isGotoUp = false;         // leads on to its upgrade
};
inline Opener<EquipTip> showEquipTipsWnd;

// Where more of it can be had
inline Opener<int, int, std::int64_t> showGetWayWnd;  // type, id, total needed (0: any)
inline Opener<int> showHeroGetWay;
inline Opener<> showRechargeWnd;  // the shop that sells diamonds

// New heroes, one after another; then `next`
using Next = std::function<void()>;
inline Opener<AwardList, Next> showBarGetHeroCardWnd;
inline Opener<AwardList, Next> showBarGetNewHeroWnd;  // what heroes whom the player had turn into

inline bool (*g_isFighting)() = [] { return false; };  // a battle is on the screen

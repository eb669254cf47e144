// Windows of a higher layer than the code that opens them: hints, where-to-get windows, the shop. Anyone can call
// showAwardTip(type, id); the file of that window defines what happens:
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
    void operator()(Values... values) const { open(std::move(values)...); }  // --check verifies that it is set
};

// Explanations of icons
inline Opener<int, int> showAwardTip;     // anything else: type and id
inline Opener<int> showEquipFragTipsWnd;  // equipment and runes that the player doesn't own
struct MowenTip {
    Ref<MowenInfo> rune{};  // none: `templateId` is shown
    int templateId = 0;
    bool isBag = false;  // chosen from a list, where it can't be taken off
    int heroTid = 0;     // the hero for whom it is being chosen
};
inline Opener<MowenTip> showMowenTipsWnd;
inline Opener<HeroBaseInfo> showHeroTip;
// With or without a button to the hero's own window. The number divides a hero's attributes after a battle, else 1.
inline Opener<HeroInfo, bool, double> showTipHeroWnd;
inline Opener<int> showHeroIntroduceWnd;  // a hero that the player may not have yet
inline Opener<std::vector<int>> showTipSkillCommWnd;
inline Opener<int> showHeroWndSkill;            // the hero's skills, with that one open
inline Opener<std::string, Node*> showTextTip;  // a text, next to the node that it explains
struct EquipTip {
    EquipInfo equip;
    int heroTid = 0, subType = 0;  // its wearer and slot
    bool isGotoUp = false;         // with a link to its upgrade
};
inline Opener<EquipTip> showEquipTipsWnd;

// Where to get more
inline Opener<int, int, std::int64_t> showGetWayWnd;  // type, id, total needed (0: any)
inline Opener<int> showHeroGetWay;
inline Opener<> showRechargeWnd;            // the shop that sells diamonds
inline Opener<int, AwardInfo> showShopWnd;  // an EShopType, and what the player is looking for
// A tab of the VIP area: rechargeGift, twoCard, upgrade, dailyGift, freeGift, recharge or vip. Empty: the last one.
inline Opener<std::string> showVipWnd;

inline Opener<std::int64_t> showPlayerCard;  // of a friend or a stranger

// New heroes, one after another; then `next`
using Next = std::function<void()>;
inline Opener<AwardList, Next> showBarGetHeroCardWnd;
inline Opener<AwardList, Next> showBarGetNewHeroWnd;  // heroes that the player already had, and what they turn into

inline bool (*g_isFighting)() = [] { return false; };  // a battle is on the screen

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
    const char* name;
    void (*open)(Values...) = nullptr;
    const Opener* original = this;  // a copy in a static list of ways may be older than the window's `by`

    bool by(void (*f)(Values...)) { return (open = f); }
    void operator()(Values... values) const { original->open(std::move(values)...); }  // --check sees that it is there
};

// What an icon shows, explained
inline Opener<int, int> showAwardTip{"showAwardTip"};             // anything else: type and id
inline Opener<int> showEquipFragTipsWnd{"showEquipFragTipsWnd"};  // equipment and runes that nobody has yet
struct MowenTip {
    Ref<MowenInfo> rune{};  // none: `templateId` is shown
    int templateId = 0;
    bool isBag = false;  // chosen from a list: it can't be taken off there
    int heroTid = 0;     // for whom it is being chosen
};
inline Opener<MowenTip> showMowenTipsWnd{"showMowenTipsWnd"};
inline Opener<HeroBaseInfo> showHeroTip{"showHeroTip"};
// With a button to the hero's own window, or not; and what divides the attributes of one from a battle, else 1.
inline Opener<HeroInfo, bool, double> showTipHeroWnd{"showTipHeroWnd"};
inline Opener<int> showHeroIntroduceWnd{"showHeroIntroduceWnd"};  // one that he may not have yet
inline Opener<std::vector<int>> showTipSkillCommWnd{"showTipSkillCommWnd"};
inline Opener<std::string, Node*> showTextTip{"showTextTip"};  // a text, beside the node that it explains
struct EquipTip {
    EquipInfo equip;
    int heroTid = 0, subType = 0;  // who wears it, and where
    bool isGotoUp = false;         // leads on to its upgrade
};
inline Opener<EquipTip> showEquipTipsWnd{"showEquipTipsWnd"};

// Where more of it can be had
inline Opener<int, int, std::int64_t> showGetWayWnd{"showGetWayWnd"};  // type, id, total needed (0: any)
inline Opener<int> showHeroGetWay{"showHeroGetWay"};
inline Opener<> showRechargeWnd{"showRechargeWnd"};  // the shop that sells diamonds

// New things, one after another; then `next`
using Next = std::function<void()>;
inline Opener<AwardList, Next> showBarGetHeroCardWnd{"showBarGetHeroCardWnd"};  // heroes
inline Opener<AwardList, Next> showBarGetNewHeroWnd{
    "showBarGetNewHeroWnd"};  // what heroes whom the player had turn into
inline Opener<std::vector<int>, Next> showNewEquipWnd{"showNewEquipWnd"};
inline Opener<std::vector<int>, Next> showNewSkillWnd{"showNewSkillWnd"};

inline Opener<> showMowenDecomposeWnd{"showMowenDecomposeWnd"};  // breaks runes down, to make room

inline bool (*g_isFighting)() = [] { return false; };  // a battle is on the screen

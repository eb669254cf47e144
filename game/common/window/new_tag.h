// "New" badges, on functions that have just been unlocked, on gifts, and on events that the player hasn't looked at. A
// tag only moves forward: closed, open, seen. Once seen, it never shows again on this device.
//
// A feature defines its tag's number in its header, states next to its handler when the tag opens, and names it in the
// options of the window that ends it:
//
//     namespace ENewTagType {
//     inline constexpr int Deposit = 39;
//     }
//     NEW_TAG(Deposit) { return g_Self::kActivityHandler->isDepositShow(); }
//     tzDepositWnd() : qnBaseWnd("offers/activity/deposit", {.newTag = ENewTagType::Deposit}) { ... }
//
// The tags below open when a function is unlocked; new_tag.cpp lists them.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"

namespace ENewTagType {  // stored on the device, so never reuse a number
inline constexpr int Legion = 2, Artifact = 3, Treasure = 4, Monopoly = 5, Elite = 6, Mowen = 7, World = 8,
                     Homeland = 9, LegionBoss = 10, Trial = 11, Pata = 12, WorldBoss = 13, Bgz = 14, Arena = 15,
                     Grade = 16, Tech = 17, HeroSoul = 18, Train = 19, SmeltHeroFrag = 20, SmeltHeroReset = 21,
                     SmeltEquipMelt = 22, Peerage = 23, Task = 24, Overlord = 26, Shop = 27, Shop2 = 28, Shop3 = 29,
                     Shop4 = 30, Rank = 31, Friend = 32, Trial2 = 35, Trial3 = 36, Trial4 = 37, TrialBoss = 38,
                     BagBox = 41;
}
inline constexpr int NEWTAG_STATE_CLOSE = 0, NEWTAG_STATE_OPEN = 1, NEWTAG_STATE_OPENED = 2;

// The states of many things of one type, stored under the player's id. Only states from `kept` on are stored.
class TagStates {
public:
    TagStates(const char* name, int kept) : name_(name), kept_(kept) {}
    int get(int id) const;
    void set(int id, int state);
    void open(int id);  // unless it is open already
    bool anyOpen() const;
    void clear() { states_.clear(); }

private:
    std::string key(int id) const;
    const char* name_;
    int kept_;
    mutable std::map<int, int> states_;
};

class qnNewTagHandler : public Handler {
public:
    void onAfterEnterGame() override;
    void checkNewTag();  // opens due tags; call it when the role has changed or a chapter is completed
    bool isNewTag(int tag) const { return tags.get(tag) == NEWTAG_STATE_OPEN; }
    void setSeen(int tag) { tags.set(tag, NEWTAG_STATE_OPENED); }
    bool hasDecomposeNewTag() const;

    TagStates tags{"_ENewTag_", NEWTAG_STATE_OPEN};
    TagStates growth{"_EGrowthNewTag_", NEWTAG_STATE_OPENED};        // growth gifts, by goods id
    TagStates levelPacks{"_ELevePackNewTag_", NEWTAG_STATE_OPENED};  // by VIP level

private:
    Listeners listeners_;
};
HANDLER(kNewTagHandler, qnNewTagHandler)

bool addNewTag(int tag, bool (*due)());
#define NEW_TAG(name)                                                                            \
    static bool newTag##name();                                                                  \
    [[maybe_unused]] static const bool tags##name = addNewTag(ENewTagType::name, newTag##name); \
    static bool newTag##name()

// Remembers which temporary things the player has looked at, such as events, by their ids. It is stored in a file of
// its own; ids that no longer exist drop out.
class ReadList {
public:
    // `live` returns the current ids.
    ReadList(const char* file, std::vector<std::string> (*live)()) : file_(file), live_(live) {}
    void load();  // on entering the game, and when the events have changed
    bool isRead(std::string_view id) const { return read_.contains(id); }
    void setRead(const std::string& id);
    bool hasUnread() const;

private:
    std::string path() const;
    const char* file_;
    std::vector<std::string> (*live_)();
    std::set<std::string, std::less<>> read_;
};

// A player of the local game server, real or invented: their data, in the records that the client knows, and what their
// client has yet to be told.
#pragma once
#include "protocol/data_change.h"
#include "protocol/enums.h"
#include "server/common/records.h"

class World;
struct TeamShares;

struct Message {
    std::string name, text;  // the record as JSON
    template <class Record>
    static Message of(const Record& record) {
        return {msgName<Record>(), toJson(record)};
    }
};

class Player {
public:
    explicit Player(World* world = nullptr) : world_(world) {}  // without a world, the player gets a private one
    Player(const Player&) = delete;
    World& world();

    Records data;
    bool guest = false;   // only a guest account leads to this player
    bool online = false;  // a client shows the player's data

    // `key` is a Section or a Kept (records.h).
    auto& operator[](const auto& key) { return data[key]; }
    const auto& read(const auto& key) const { return data.read(key); }
    std::int64_t id() const { return read(g_GameData::RoleBaseInfo).RoleId; }
    int level() const { return read(g_GameData::RoleBaseInfo).Level; }
    std::int64_t count(int type, int id) const;
    const HeroInfo* findHero(int templateId) const;

    // Holdings: whatever these return counts as changed. Null: the player doesn't own it.
    StackInfo& stack(int type, int id);
    HeroInfo* hero(int templateId);
    EquipInfo* equip(const std::string& id);
    MowenInfo* rune(const std::string& id);
    FlagInfo* flag(const std::string& id);
    RoleBaseInfo& role();
    RoleCommonInfo& common();
    VipExpInfo& vip();

    // Both refuse negative and huge counts, and count for the tasks what is spent and earned.
    void pay(const AwardList& cost);  // refuses, and takes nothing, if any of it is short
    void pay(int money, std::int64_t count) { pay({{EResourceType::Money, money, count}}); }
    void give(const AwardList& awards, bool shown = true);  // shown: the answer lists them as awards
    void give(int type, int id, std::int64_t count) { give({{type, id, count}}); }
    void remove(int type, const std::string& id);  // takes a piece of equipment, a rune or a flag out of the bag
    std::string newId();

    // Pushes. They are sent once the transaction is committed, after its answer. Players who are offline get none.
    void notify(const auto& notice) { notices_.push_back(Message::of(notice)); }
    template <class Req>
    void sync() {  // makes the client send this request again, which needs a SYNC there
        syncs_.insert(msgId<Req>());
    }

    // For the server's own machinery.
    void fillChange(Changed& answer);   // also forgets the changes
    void forgetChange();                // for when the client gets all the data, or none of it
    std::vector<Message> takePushes();  // including changes that no answer has carried
    void forgetPushes();

private:
    friend class World;
    friend void workOut(Player&);
    void giveOne(const AwardInfo& award);
    void giveHero(int templateId);
    void givePiece(int type, int templateId);
    void learn(std::int64_t exp);  // levels the role up
    void addVipExp(std::int64_t exp);
    void dropEmptyStacks();

    struct Marks {
        std::set<std::pair<int, int>> stacks;  // type and id
        std::set<int> heroes;
        std::set<std::pair<int, std::string>> pieces;  // type and identity
        bool role = false, common = false, vip = false;
        AwardList awards;
        bool saved = false;  // something has actually been stored since these were set
        bool any() const { return role || common || vip || !stacks.empty() || !heroes.empty() || !pieces.empty(); }
    } changed_;
    std::vector<Message> notices_;
    std::set<int> syncs_;
    std::shared_ptr<const TeamShares> shares_;  // what the heroes were last worked out with
    World* world_;
    std::shared_ptr<World> ownWorld_;
};

// The list that holds stacks of a resource type; null for types that come as single pieces.
const Section<std::vector<StackInfo>>* stacksOf(int type);

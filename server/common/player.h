// One player of the local game server, real or invented: his data, in the records that the client knows, and what his
// client has still to be told.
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
    explicit Player(World* world = nullptr) : world_(world) {}  // without one, he has a world to himself
    Player(const Player&) = delete;
    World& world();

    Records data;
    bool guest = false;   // nothing but a guest account leads to him
    bool online = false;  // a client shows his data

    // By a Section or a Kept (records.h).
    auto& operator[](const auto& key) { return data[key]; }
    const auto& read(const auto& key) const { return data.read(key); }
    std::int64_t id() const { return read(g_GameData::RoleBaseInfo).RoleId; }
    int level() const { return read(g_GameData::RoleBaseInfo).Level; }
    std::int64_t count(int type, int id) const;
    const HeroInfo* findHero(int templateId) const;

    // Holdings: whatever these hand out counts as changed. Null: he has no such thing.
    StackInfo& stack(int type, int id);
    HeroInfo* hero(int templateId);
    EquipInfo* equip(const std::string& id);
    MowenInfo* rune(const std::string& id);
    FlagInfo* flag(const std::string& id);
    RoleBaseInfo& role();
    RoleCommonInfo& common();
    VipExpInfo& vip();

    // Both refuse counts that are negative or huge, and count for the tasks what is spent and earned.
    void pay(const AwardList& cost);  // refuses, with nothing taken, when one of them is short
    void pay(int money, std::int64_t count) { pay({{EResourceType::Money, money, count}}); }
    void give(const AwardList& awards, bool shown = true);  // shown: the answer lists them as awards
    void give(int type, int id, std::int64_t count) { give({{type, id, count}}); }
    void remove(int type, const std::string& id);  // a piece of equipment, a rune or a flag leaves the bag
    std::string newId();

    // Pushes. They leave once the transaction is committed, after its answer; who is away gets none.
    void notify(const auto& notice) { notices_.push_back(Message::of(notice)); }
    template <class Req>
    void sync() {  // his client sends that request again
        syncs_.insert(msgId<Req>());
    }

    // For the server's own machinery.
    void fillChange(Changed& answer);   // and forgets what was changed
    void forgetChange();                // the client gets the whole data, or nothing of it
    std::vector<Message> takePushes();  // also a change that no answer has carried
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
        bool saved = false;  // something has really changed since they were set
        bool any() const { return role || common || vip || !stacks.empty() || !heroes.empty() || !pieces.empty(); }
    } changed_;
    std::vector<Message> notices_;
    std::set<int> syncs_;
    std::shared_ptr<const TeamShares> shares_;  // with which his heroes were last worked out
    World* world_;
    std::shared_ptr<World> ownWorld_;
};

// The list that holds stacks of a resource type; null for what comes as single pieces.
const Section<std::vector<StackInfo>>* stacksOf(int type);

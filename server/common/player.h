// One player on the local game server: his data, in the records that the client knows, and what the rule that runs now
// has done to his holdings.
#pragma once
#include "protocol/data_change.h"
#include "protocol/enums.h"

class Player {
public:
    PlayerData data;
    bool guest = false;                                        // nothing but a guest account leads to him
    std::vector<std::pair<std::string, std::string>> notices;  // names and records, sent after the answer

    template <class T>
    T& operator[](const Section<T>& section) {
        return data[section];
    }

    // Holdings: whatever these hand out counts as changed.
    StackInfo& stack(int type, int id);
    std::int64_t count(int type, int id);
    HeroInfo* hero(int templateId);
    EquipInfo* equip(const std::string& id);
    MowenInfo* rune(const std::string& id);
    FlagInfo* flag(const std::string& id);
    RoleBaseInfo& role();
    RoleCommonInfo& common();
    VipExpInfo& vip();

    void pay(const AwardList& cost);  // refuses, with nothing taken, when one of them is short
    void pay(int money, std::int64_t count) { pay({{EResourceType::Money, money, count}}); }
    void give(const AwardList& awards, bool shown = true);  // shown: the answer lists them as awards
    void give(int type, int id, std::int64_t count) { give({{type, id, count}}); }
    void remove(int type, const std::string& id);  // a piece of equipment, a rune or a flag
    std::string newId() { return std::to_string(++lastId()); }

    void fillChange(Changed& answer);  // and forgets what was changed
    void forgetChange();               // the client gets the whole data, or nothing of it
    template <class Ntf>
    void notify(const Ntf& notice) {
        notices.emplace_back(msgName<Ntf>(), toJson(notice));
    }

private:
    void learn(std::int64_t exp);  // levels the role up
    std::int64_t& lastId();

    std::set<std::pair<int, int>> stacks_;  // type and id
    std::set<int> heroes_;
    std::set<std::pair<int, std::string>> pieces_;  // type and identity
    bool role_ = false, common_ = false, vip_ = false;
    AwardList awards_;
};

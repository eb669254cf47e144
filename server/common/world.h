// One game server of the list: its players, real and invented, and the records that they share.
//
//     static const Kept<std::vector<std::int64_t>> ladder{"ArenaLadder"};
//     auto& places = player.world()[ladder];
//     Player& rival = need(player.world().find(req.PlayerId), EErrorCode::PlayerNotFound);
//
// Whatever a rule does to them is part of its transaction. Lists of players are in population.h.
#pragma once
#include "server/common/player.h"

class World {
public:
    World(Store& store, int serverId);
    explicit World(Player& alone);  // for one player, and never saved
    World(const World&) = delete;
    ~World();
    const int serverId = 1;

    auto& operator[](const auto& key) { return shared_[key]; }
    const auto& read(const auto& key) const { return shared_.read(key); }

    Player* find(std::int64_t roleId);  // null: nobody has that id
    std::vector<Player*> realPlayers();
    std::vector<Player*> online();  // real players who are playing now

    Player& ofAccount(const std::string& guid);  // with or without a role
    void enrol(Player& player);                  // gives a new role its id

    // Saves all of the work, or undoes it. Returns 0, or an EErrorCode that says why.
    int transact(const std::function<void()>& work);
    void afterCommit(std::function<void()> deed);  // for what can't be undone

private:
    struct Resident {
        Player* player;
        std::unique_ptr<Player> owned;
    };
    Player& load(const std::string& owner, const std::function<void(Player&)>& invent = {});
    std::string ownOwner() const;
    void commit();
    void rollBack();

    Store* store_ = nullptr;
    Records shared_;
    std::map<std::string, Resident> residents_;  // by the owner of their records in the store
    std::vector<std::function<void()>> afterCommit_;
};

class Worlds {
public:
    explicit Worlds(Store& store) : store_(store) {}
    World& operator[](int serverId) { return worlds_.try_emplace(serverId, store_, serverId).first->second; }

private:
    Store& store_;
    std::map<int, World> worlds_;
};

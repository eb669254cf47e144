/*
 * Keeps the players of one server in memory, loaded from the store when first asked for, beside
 * the records they share. Work runs inside transact: commit collects the changes of all touched
 * players and the shared records into a single write, and confirms them once it has succeeded. A
 * refusal or an exception undoes the changes in memory instead. Residents are not removed while
 * the world exists, so pointers to those it owns stay valid as long.
 */
#include "server/common/world.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "server/common/population.h"
#include "server/common/serve.h"

static const Kept<std::map<std::int64_t, std::string>> roleOwners{"Roles"};  // real players, by role id

World::World(Store& store, int serverId) : serverId(serverId), store_(&store) { shared_.load(store.read(ownOwner())); }

World::World(Player& alone) { residents_["alone"] = {&alone}; }

// An empty transaction still commits, which saves changes made outside of one. A world without a
// store has nothing to save.
World::~World() {
    if (store_) transact([] {});
}

std::string World::ownOwner() const { return format("%d/world", serverId); }

Player& World::load(const std::string& owner, const std::function<void(Player&)>& invent) {
    if (auto found = residents_.find(owner); found != residents_.end()) return *found->second.player;
    auto player = std::make_unique<Player>(this);
    if (invent) {  // the store has only what happened to the player since
        invent(*player);
        player->data.takeAsGiven();
        player->forgetPushes();
    }
    if (store_) player->data.load(store_->read(owner));
    // The player stays at its place on the heap when the pointer moves into the map, so this
    // reference remains good.
    Player& loaded = *player;
    residents_[owner] = {&loaded, std::move(player)};
    return loaded;
}

Player& World::ofAccount(const std::string& guid) { return load(format("%d/account/%s", serverId, guid)); }

Player* World::find(std::int64_t roleId) {
    if (isInvented(roleId))
        return &load(format("%d/invented/%d", serverId, roleId), [&](Player& player) { invent(player, roleId); });
    auto& owners = read(roleOwners);
    return owners.contains(roleId) ? &load(owners.at(roleId)) : nullptr;
}

void World::enrol(Player& player) {
    auto& owners = shared_[roleOwners];
    RoleBaseInfo& role = player.role();
    // Draws eight-digit ids until one is free among the real players.
    do role.RoleId = random(10'000'000, 99'999'999);
    while (owners.contains(role.RoleId));
    role.ServerId = serverId;
    // The player doesn't know its owner text, so it is looked up by address. The entry in owners
    // is what lets find load the role later.
    for (auto& [owner, resident] : residents_)
        if (resident.player == &player) owners[role.RoleId] = owner;
}

std::vector<Player*> World::realPlayers() {
    std::vector<Player*> players;
    for (auto& [id, owner] : read(roleOwners)) players.push_back(&load(owner));
    return players;
}

std::vector<Player*> World::online() {
    std::vector<Player*> players;
    for (auto& [owner, resident] : residents_)
        if (resident.player->online) players.push_back(resident.player);
    return players;
}

void World::afterCommit(std::function<void()> deed) { afterCommit_.push_back(std::move(deed)); }

int World::transact(const std::function<void()>& work) {
    try {
        commit();  // keeps what a test has set up, if the work is rolled back
        work();
        commit();
    } catch (const Refusal& refusal) {
        rollBack();
        return refusal.code;
    } catch (const std::exception& fault) {
        // A failed write to the store ends up here too, before anything has been confirmed.
        warning("a rule of the server has failed: %s", fault.what());
        rollBack();
        return EErrorCode::ServerError;
    }
    // The list is emptied before the deeds run, so a deed may add another without disturbing this
    // loop.
    for (auto& deed : std::exchange(afterCommit_, {})) deed();
    return 0;
}

void World::commit() {
    std::vector<Store::Row> rows;
    std::vector<std::pair<Player*, std::size_t>> touched;  // and where the player's rows end
    for (auto& [owner, resident] : residents_) {
        Player& player = *resident.player;
        if (!player.data.touched()) continue;
        // Derived values are brought up to date before the changes are listed, so that they are
        // saved with them.
        workOut(player);
        player.dropEmptyStacks();
        player.data.listChanges(owner, rows);
        touched.emplace_back(&player, rows.size());
    }
    if (shared_.touched()) shared_.listChanges(ownOwner(), rows);
    // If this throws, no change has been confirmed yet, and rollBack can still undo them all.
    if (store_) store_->write(rows);

    // Rows lie in the order of the players, with the shared ones at the end. If the ends are 2 and
    // 5, the first player has rows 0 and 1, the second 2 to 4, and the shared records the rest.
    std::size_t first = 0;
    for (auto [player, end] : touched) {
        player->data.confirm(std::span(rows).subspan(first, end - first));
        player->changed_.saved |= end > first;
        first = end;
    }
    shared_.confirm(std::span(rows).subspan(first));
    // Nobody is there to receive the pushes of offline players. A player that the world doesn't
    // own keeps them.
    for (auto& [owner, resident] : residents_)
        if (resident.owned && !resident.player->online) resident.player->forgetPushes();
}

void World::rollBack() {
    for (auto& [owner, resident] : residents_) {
        Player& player = *resident.player;
        // Asked before the data is rolled back, while it still shows whether this player was
        // changed.
        if (player.data.touched()) player.shares_.reset();
        player.data.rollBack();
        player.forgetPushes();
    }
    shared_.rollBack();
    // Deeds of failed work must not run after the next transaction.
    afterCommit_.clear();
}

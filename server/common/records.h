// The records of one owner, a player or a world, between the store and the rules. Each is parsed when it is first asked
// for. What a rule was handed is compared with its old text afterwards, to be saved or rolled back. Records that nobody
// asks for keep their text, so those of a later build survive.
#pragma once
#include "protocol/section.h"
#include "server/common/store.h"

// Names a record that is never sent to a client: a player's secret, or what the players of a world share.
//
//     static const Kept<Road> hiddenRoad{"BgzRoad"};     player[hiddenRoad].Steps.clear();
//     static const Kept<Guild> guilds{"Guild"};          player.world()[guilds(12)].Level = 2;  // one for each id
template <class T>
class Kept {
public:
    explicit Kept(std::string_view name) : name_(Mark + std::string(name)) {}
    Kept operator()(std::string_view id) const { return Kept(name_.substr(1) + "/" + std::string(id)); }
    Kept operator()(std::int64_t id) const { return (*this)(std::to_string(id)); }
    const std::string& name() const { return name_; }
    static constexpr char Mark = '~';

private:
    std::string name_;
};

class Records {
public:
    // A key is a Section or a Kept.
    template <template <class> class Key, class T>
    T& operator[](const Key<T>& key) {
        return *static_cast<T*>(edit(key.name(), kind<T>));
    }
    template <template <class> class Key, class T>
    const T* find(const Key<T>& key) const {
        return static_cast<const T*>(look(key.name(), kind<T>));
    }
    // Read-only, which saves the comparison. A missing record reads as a default one.
    template <template <class> class Key, class T>
    const T& read(const Key<T>& key) const {
        static const T none{};
        const T* found = find(key);
        return found ? *found : none;
    }
    bool present() const;       // whether the owner is a player who has a role
    std::string write() const;  // all sections, as the client gets them

    // For World.
    void load(std::map<std::string, std::string> texts);
    std::map<std::string, std::string> texts() const;  // what `load` needs to make the same records again
    bool touched() const { return !touched_.empty(); }
    void listChanges(const std::string& owner, std::vector<Store::Row>& rows) const;
    void confirm(std::span<Store::Row> saved);  // the rows from listChanges have been stored
    void rollBack();
    void takeAsGiven();  // everything made so far can be made again, and needn't be saved

private:
    struct Kind {
        const Codec* codec;
        std::shared_ptr<void> (*make)();
        void (*reset)(void*);
    };
    template <class T>
    static constexpr Kind kind{&codec<T>, []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
                               [](void* value) { *static_cast<T*>(value) = T(); }};
    struct Slot {
        std::string text;  // as it was before the current rule
        const Kind* kind = nullptr;
        std::shared_ptr<void> value;  // never moves, so references stay valid
        bool present = false, touched = false;
        void parse(std::string_view name, const Kind& as);
        std::string write() const { return value ? writeText(value.get(), *kind->codec, Defaults::Skip) : text; }
    };
    using Slots = std::map<std::string, Slot, std::less<>>;
    void* edit(std::string_view name, const Kind& as);
    const void* look(std::string_view name, const Kind& as) const;

    mutable Slots slots_;
    std::vector<Slots::iterator> touched_;
};

// One player's data, in sections: each a record (or a list of records) declared beside the messages of its area.
//
//     struct ArenaInfo { int Rank = 0;  FIELDS(ArenaInfo, Rank) };
//     SECTION(ArenaInfo, ArenaInfo)
//
// The client reads and changes its own: `if (g_GameData::ArenaInfo && g_GameData::ArenaInfo->Rank < 10) ...`,
// `g_GameData::ArenaInfo.edit().Rank = 3;`. Reading a section that has not been received gives the record's defaults.
// The server keeps them for each player: `player[g_GameData::ArenaInfo].Rank = 3;`.
#pragma once
#include "engine/base/home.h"
#include "engine/base/record.h"

struct SectionType {
    std::string name;
    const Codec* codec;
    std::shared_ptr<void> (*make)();
    std::size_t index;
};
void addSection(std::string name, const Codec&, std::shared_ptr<void> (*make)());
const SectionType& findSection(const char* name);

template <class T>
class Section;

class PlayerData {
public:
    bool present() const { return present_; }  // false until the server has sent the player's data
    void clear();
    void read(const Json&);  // replaces the received sections; undeclared ones are ignored
    std::string write() const;

    template <class T>
    T* find(const Section<T>& section) const {
        return static_cast<T*>(at(section.type().index));
    }
    template <class T>
    T& operator[](const Section<T>& section) {
        return *static_cast<T*>(make(section.type()));
    }
    template <class T>
    void erase(const Section<T>& section) {
        drop(section.type().index);
    }

private:
    void* at(std::size_t index) const { return index < sections_.size() ? sections_[index].get() : nullptr; }
    void* make(const SectionType&);
    void drop(std::size_t index) {
        if (index < sections_.size()) sections_[index].reset();
    }

    std::vector<std::shared_ptr<void>> sections_;
    bool present_ = false;
};

namespace g_GameData {
inline PlayerData own;
inline bool present() { return own.present(); }
}

template <class T>
class Section {
public:
    explicit constexpr Section(const char* name) : name_(name) {}
    const char* name() const { return name_; }
    explicit operator bool() const { return g_GameData::own.find(*this); }
    const T& operator*() const {
        static const T none{};
        const T* own = g_GameData::own.find(*this);
        return own ? *own : none;
    }
    const T* operator->() const { return &**this; }
    T& edit() const { return g_GameData::own[*this]; }

private:
    friend class PlayerData;
    const SectionType& type() const { return type_ ? *type_ : *(type_ = &findSection(name_)); }
    const char* const name_;
    mutable const SectionType* type_ = nullptr;
};

template <bool isHome, class T>
constexpr bool registerSection(const Section<T>&, const char* name) {
    if constexpr (isHome) addSection(name, codec<T>, []() -> std::shared_ptr<void> { return std::make_shared<T>(); });
    return isHome;
}

#define SECTION(Type, Name)                                                                     \
    namespace g_GameData {                                                                      \
    inline constinit const Section<Type> Name{#Name};                                           \
    [[maybe_unused]] static const bool section_##Name = registerSection<IS_HOME>(Name, #Name);  \
    }

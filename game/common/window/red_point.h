// Red points: something waits to be claimed or done. Each feature says beside its handler when that is so, and several may
// speak for one point:
//
//     RED_POINT(Mail) { return g_Self::kMailHandler->unread() > 0; }
//
// All are asked once a second, but never during a battle. Screens read what was found then: badge("mail", ERedPointType::Mail).
#pragma once
#include "game/common/foundation/handler.h"

enum class ERedPointType {
    Hero,
    Bag,
    Chat,
    Task,
    Friend,
    Bar,
    Mail,
    Rank,
    Legion,
    Shop,
    HeroSoul,
    Tech,
    Force,
    HeadFrame,
    Vip,
    Miji,
    Season,
    NoviceTask7,
    NoviceTask14,
    Artifact,
    Bloody,
    World,
    WorldBoss,
    Treasure,
    Pata,
    Mirage,
    Monopoly,
    Bgz,
    Trial,
    Overlord,
    Handbook,
    Homeland,
    Operate,
    Holiday,
    Arena,
    Grade,
    Count
};
using RedPointQuestion = std::optional<bool> (*)();  // nothing: as it was

class qnRedPointHandler : public Handler {
public:
    void update(float dt) override;
    bool hasRedPoint(ERedPointType point) const { return lit_[std::size_t(point)]; }
    void setStateValue(ERedPointType point, bool lit) { lit_[std::size_t(point)] = lit; }

    static bool add(ERedPointType point, RedPointQuestion question);

private:
    std::array<bool, std::size_t(ERedPointType::Count)> lit_{};
};
HANDLER(0, kRedPointHandler, qnRedPointHandler)

inline bool hasRedPoint(ERedPointType point) {
    return g_Self::kRedPointHandler && g_Self::kRedPointHandler->hasRedPoint(point);
}

#define RED_POINT(name)                                                                                        \
    static std::optional<bool> redPoint##name();                                                               \
    [[maybe_unused]] static const bool asks##name = qnRedPointHandler::add(ERedPointType::name, redPoint##name); \
    static std::optional<bool> redPoint##name()

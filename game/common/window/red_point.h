// Red points mark things to claim or do. A feature declares its point in its header, and defines next to its handler
// when it is lit. A point may have several definitions:
//
//     namespace ERedPointType {
//     inline RedPoint Mail;
//     }
//     RED_POINT(Mail) { return g_Self::kMailHandler->unread() > 0; }
//
// All are checked once a second, except in battle. Screens show the last result: badge("mail", ERedPointType::Mail).
#pragma once
#include "game/common/foundation/handler.h"

struct RedPoint {
    RedPoint() = default;
    RedPoint(const RedPoint&) = delete;
};
using RedPointQuestion = std::optional<bool> (*)();  // nothing: unchanged

namespace ERedPointType {
inline RedPoint Miji;  // the secret book's tasks: several features have a button for it
}

class qnRedPointHandler : public Handler {
public:
    void update(float dt) override;
    bool hasRedPoint(const RedPoint& point) const { return lit_.contains(&point); }
    void setStateValue(const RedPoint& point, bool lit);

    static std::map<const RedPoint*, std::vector<RedPointQuestion>>& questions();
    static bool add(const RedPoint& point, RedPointQuestion question);

private:
    std::set<const RedPoint*> lit_;
};
HANDLER(kRedPointHandler, qnRedPointHandler)

inline bool hasRedPoint(const RedPoint& point) {
    return g_Self::kRedPointHandler && g_Self::kRedPointHandler->hasRedPoint(point);
}

#define RED_POINT(name)                                                                                        \
    static std::optional<bool> redPoint##name();                                                               \
    [[maybe_unused]] static const bool asks##name = qnRedPointHandler::add(ERedPointType::name, redPoint##name); \
    static std::optional<bool> redPoint##name()

// Red points: something waits to be claimed or done. A feature names its point in its header and says beside its handler
// when it is lit; several may speak for one point:
//
//     namespace ERedPointType {
//     inline RedPoint Mail;
//     }
//     RED_POINT(Mail) { return g_Self::kMailHandler->unread() > 0; }
//
// All are asked once a second, but never during a battle. Screens read what was found then: badge("mail", ERedPointType::Mail).
#pragma once
#include "game/common/foundation/handler.h"

struct RedPoint {
    RedPoint() = default;
    RedPoint(const RedPoint&) = delete;
};
using RedPointQuestion = std::optional<bool> (*)();  // nothing: as it was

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

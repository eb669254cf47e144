#include "game/modes/mirage/mirage_handler.h"

#include "game/common/foundation/time_handler.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"

bool qnMirageHandler::hasMirageNewTag() const { return !isLockNoTip(EFuncType::Mirage) && read.hasUnread(); }

bool qnMirageHandler::hasRedPoint() const {
    constexpr double Day = 24 * 3600;
    auto& mirage = *g_GameData::MirageBaseInfo;
    if (isLockNoTip(EFuncType::Mirage) || !mirage.RestTm) return false;
    bool passed = mirage.Pass == ETrueORFalse::True;
    double left = double(mirage.RestTm) - g_Self::kTimeHandler->getServerTime();
    if (!passed && left > 0 && left < Day) return true;
    return std::ranges::any_of(std::array{1, 2, 3}, [&](int layer) {
        return (passed || layer < mirage.Layer) && !std::ranges::count(mirage.LayerAward, layer);
    });
}
RED_POINT(Mirage) { return g_Self::kMirageHandler->hasRedPoint(); }

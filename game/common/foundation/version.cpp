/*
 * Decides by version number whether content is shown: a client at v1.0 shows "v1.0" but not
 * "v1.1".
 */
#include "game/common/foundation/version.h"

#include "engine/base/text.h"
#include "protocol/enums.h"

// "v1.10": the letter is skipped; major and minor compare as numbers.
static std::optional<std::pair<double, double>> parts(std::string_view version) {
    auto point = version.find('.');
    if (point == version.npos) return {};
    std::pair<double, double> numbers{};
    if (point > 1) readNumber(version.substr(1, point - 1), numbers.first);
    readNumber(version.substr(point + 1), numbers.second);
    return numbers;
}

bool g_VersionMgr::isReleased(std::string_view version) {
    auto wanted = parts(version), own = parts(curVersion);
    // Pairs compare the major number first, then the minor. Content whose version has no point
    // yields no pair and stays hidden.
    return wanted && (!own || *wanted <= *own);
}

int g_VersionMgr::getMaxGemsComposeLevel() { return EGemType::MaxNum; }

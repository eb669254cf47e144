/*
 * Makes random choices from table data: a scene for a battle, and a name put together from the
 * list for the current language.
 */
#include "game/common/tables/scene_tables.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"

int RandomSceneRow::pick(int other) const { return scenelist.empty() ? other : anyOf(scenelist); }

namespace {
struct NameRow {
    std::string firstName, lastName;
    FIELDS(NameRow, firstName, lastName)
};
}

std::string getRandomName() {
    static std::map<std::string, TableData<NameRow>> files;
    // Lists are kept by file name, so after a change of language the next call uses the other
    // list, and try_emplace leaves one already held alone.
    auto file = getLanguageRandomName();
    auto& names = Table<NameRow>(files.try_emplace(file, file, TableOptions{.keys = 0}).first->second).records();
    if (names.empty()) return "";
    auto pick = [&] { return random(0, int(names.size()) - 1); };
    using enum ELanguageType;
    bool joined = g_eLanguage == zh_cn || g_eLanguage == zh_tw || g_eLanguage == vi;
    // The two halves come from separate draws and can thus stem from different rows.
    return names[pick()].firstName + (joined ? "" : " ") + names[pick()].lastName;
}

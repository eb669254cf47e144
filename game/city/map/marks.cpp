/*
 * Looks a building's function up in one table and puts the row's tags to the new-tag handler and
 * its red point to hasRedPoint. Functions with a rule of their own branch off in isBuildingNew
 * before the tags are tried. A function without a row gets the answer no to both questions, apart
 * from Flag, whose news comes straight from its own handler.
 */
#include "game/city/map/marks.h"

#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/heroes/flags/flag_handler.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/modes/expedition/bgz_handler.h"
#include "game/modes/mirage/mirage_handler.h"
#include "game/modes/monopoly/monopoly_handler.h"
#include "game/modes/tower/pata_handler.h"
#include "game/modes/trials/trial_handler.h"
#include "game/modes/world/boss_handler.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/shops/shop_handler.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/guild/legion_handler.h"
#include "protocol/enums.h"

namespace New = ENewTagType;
namespace Red = ERedPointType;

namespace {
struct CityMark {
    int function;
    std::vector<int> tags;
    const RedPoint* point = nullptr;
};
}
// A row without tags is answered by a branch in isBuildingNew; a row without a point never makes
// its building wait.
static const CityMark marks[] = {
    {EFuncType::SmeltHeroReset, {}},
    {EFuncType::Treasure, {New::Treasure}, &Red::Treasure},
    {EFuncType::Formation, {New::Tech}, &Red::Tech},
    {EFuncType::Train, {New::Train}},
    {EFuncType::Mowen, {New::Mowen}},
    {EFuncType::HeroSoul, {New::HeroSoul}, &Red::HeroSoul},
    {EFuncType::Bar, {New::Bar}, &Red::Bar},
    {EFuncType::Legion, {New::Legion}, &Red::Legion},
    {EFuncType::WorldBoss, {New::WorldBoss}, &Red::WorldBoss},
    {EFuncType::TrialImageFight, {New::Trial, New::Trial2, New::Trial3, New::Trial4}, &Red::Trial},
    {EFuncType::Arena, {New::Arena}, &Red::Arena},
    {EFuncType::CrossGradeRace, {New::Grade}, &Red::Grade},
    {EFuncType::Shop1, {New::Shop, New::Shop2, New::Shop3, New::Shop4}, &Red::Shop},
    {EFuncType::Pata, {New::Pata}, &Red::Pata},
    {EFuncType::Mirage, {}, &Red::Mirage},
    {EFuncType::Monopoly, {New::Monopoly}, &Red::Monopoly},
    {EFuncType::Bgz, {New::Bgz}, &Red::Bgz},
};

// Null also stands for "too early": until the new-tag handler exists no row is given out, so
// neither question goes any further and the callers need no check of that handler.
static const CityMark* markOf(int function) {
    auto mark = std::ranges::find(marks, function, &CityMark::function);
    return g_Self::kNewTagHandler && mark != std::end(marks) ? mark : nullptr;
}

bool isBuildingNew(int function) {
    // Flag has no row, so it must be answered before the lookup would turn it into a no.
    if (function == EFuncType::Flag) return g_Self::kFlagHandler && g_Self::kFlagHandler->hasNew();
    auto mark = markOf(function);
    if (mark && function == EFuncType::SmeltHeroReset)  // the altar opens later than its furnaces
        return !isLockNoTip(function) && g_Self::kNewTagHandler->hasDecomposeNewTag();
    if (mark && function == EFuncType::Mirage) return g_Self::kMirageHandler->hasMirageNewTag();
    // Only a yes ends here; otherwise the HeroSoul tag in the row still decides.
    if (mark && function == EFuncType::HeroSoul && g_Self::kHeroSoulHandler->hasHeroTypeNew()) return true;
    return mark && std::ranges::any_of(mark->tags, [](int tag) { return g_Self::kNewTagHandler->isNewTag(tag); });
}

bool doesBuildingWait(int function) {
    auto mark = markOf(function);
    return mark && mark->point && hasRedPoint(*mark->point);
}

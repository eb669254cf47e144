/*
 * Registers HeroFightRow during static initialization as a record written as a list.
 */
#include "protocol/combat.h"

#include "engine/base/record_list.h"

[[maybe_unused]] static const bool rowsAreLists = writeAsList(recordType<HeroFightRow>());

// What may be the name of a role, a team or a guild. The client refuses others before it sends them.
#pragma once
#include "game/common/window/names.h"

void needName(const std::string& name, int (*faultOf)(std::string_view) = nameFault);

/*
 * Writes a name and shows, hides or sets the flag beside it.
 */
#include "game/common/window/flag_name.h"

#include "game/common/window/item_icon.h"

void setFlagAndName(const Panel& place, std::string_view name, int flagTid) {
    place.plainText("name", name);
    // Parts asked for by name are created if lacking, so an optional one is looked up first.
    if (!place.root().find("flag")) return;
    place.show("flag", flagTid != 0);
    if (flagTid) place.picture("flag", getAwardIconPath(EResourceType::Flag, flagTid));
}

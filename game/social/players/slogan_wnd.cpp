// Choosing the slogan of the player's figure. The close button sends the choice, the back key drops it.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/hero_avatar.h"
#include "game/social/players/looks.h"
#include "protocol/looks.h"

// List index and id are tied together here: ids 1, 2 and 4 give {1, 2}, so row n holds id n + 1.
static std::vector<int> sloganIds() {  // up to the first gap
    std::vector<int> ids;
    for (int id = 1; qnSloganTable.getRecord(id); ++id) ids.push_back(id);
    return ids;
}

namespace {
class tzSloganWnd : public qnBaseWnd {
public:
    tzSloganWnd() : qnBaseWnd("social/slogan", {.full = true, .outside = ""}) {
        onTap("close", [this] { onClose(); });
        // Index 0 is slogan 1, which holds only while sloganIds() counts from 1 without skipping.
        list("slogans").view.onTap = [this](int index) { refreshSelect(index + 1); };
    }
    void refresh(int id, std::function<void(int)> chosen) {
        chosen_ = std::move(chosen);
        part<qnHeroAvatar>("figure").refresh(g_Self::getAvatarId());
        // An id without a record falls back to 1, because refreshSelect() reads the table row
        // without checking.
        refreshSelect(qnSloganTable.getRecord(id) ? id : 1);
    }

private:
    void refreshSelect(int id) {
        sloganId = id;
        text("said", qnSloganTable[id].desc);
        // The list is filled again on each choice, since a cell's "chosen" state is worked out
        // while it is filled.
        list("slogans").fill(sloganIds(), [this](Panel cell, int slogan) {
            cell.text("words", qnSloganTable[slogan].desc);
            cell.state("", slogan == sloganId ? "chosen" : "");
        });
    }
    void onClose() {
        // A caller that passed a callback gets the id and decides what to do with it. Without one,
        // the choice goes to the server.
        if (chosen_) chosen_(sloganId);
        else send(GS_Reset_SloganId_Req{sloganId});
        hide();
    }

    int sloganId = 1;
    std::function<void(int)> chosen_;
};
}
void showSloganWnd(int sloganId, std::function<void(int)> chosen) { openWnd<tzSloganWnd>(sloganId, std::move(chosen)); }
WINDOW(tzSloganWnd, [] { showSloganWnd(2); })

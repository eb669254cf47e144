// The players on a floor of the tower.
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/common/window/stroll.h"
#include "game/modes/tower/pata_handler.h"
#include "game/social/friends/friend_handler.h"

// LevelId 3012 is chapter 3, stage 12 and reads "3 - 12"; 24 has chapter 0 and reads just "24".
constexpr int StagesOfAChapter = 1000;
constexpr std::size_t MostStrollers = 6;

static void showPlayerRow(Panel row, const PataPlayer& player) {
    const RoleBaseInfo& role = player.RoleBaseInfo;
    int chapter = player.LevelId / StagesOfAChapter, stage = player.LevelId % StagesOfAChapter;
    showPlayer(row, role);
    row.picture("", qnPlayerStyleTable[role.StyleId].longIcon);
    // Marks the player's own row. Lists from getPlayers leave the player out, but other callers
    // may pass one that doesn't.
    row.show("self", role.RoleId == g_Self::getPlayerId());
    row.text("fv", foramatCurrency(role.FV));
    row.text("progress", chapter > 0 ? format("%d - %d", chapter, stage) : std::to_string(stage));
}

namespace {
// Lists the given players and lets the first few of them stroll about as figures. Row and figure
// both lead to the player's card.
class tzPataPlayersWnd : public qnBaseWnd {
public:
    tzPataPlayersWnd() : qnBaseWnd("modes/pata_players", {.full = true, .outside = ""}) {}
    void refresh(const std::vector<PataPlayer>& players) {
        show("empty", players.empty());
        show("caption", !players.empty());
        // The last player decides the caption for the whole list, so a list should not mix plain
        // floors with chapters. The test for an empty list must come first, as back() needs an
        // element.
        bool hasChapters = !players.empty() && players.back().LevelId >= StagesOfAChapter;
        say("caption", hasChapters ? 10403 : 10402);  // "Stage", "Progress"
        list("players").fill(players, showPlayerRow).view.onTap = [players](int index) {
            showPlayerCard(players.at(index).RoleBaseInfo.RoleId);
        };
        std::vector<Stroller> strollers;
        // first() must not ask for more than there is: 9 players give 6 strollers, 2 give 2.
        for (auto& player : std::span(players).first(std::min(players.size(), MostStrollers))) {
            const RoleBaseInfo& role = player.RoleBaseInfo;
            // Takes the id by value, because `role` refers into the caller's list, which may be
            // gone by the time of the tap.
            strollers.push_back({role.HeadId, role.RoleName, "", [id = role.RoleId] { showPlayerCard(id); }});
        }
        part<Stroll>("meadow").refresh(strollers);
    }
};
}
void showPataPlayersWnd(const std::vector<PataPlayer>& players) { openWnd<tzPataPlayersWnd>(players); }
WINDOW(tzPataPlayersWnd, [] {
    // Four copies of the player on floor 24. The first stays as it is and shows the mark for
    // oneself; the other three get their own ids and looks below. The arrays there hold three
    // entries, so a longer sample needs longer arrays.
    std::vector<PataPlayer> players(4, {24, *g_GameData::RoleBaseInfo});
    for (int n = 1; n < std::ssize(players); ++n) {
        RoleBaseInfo& other = players[n].RoleBaseInfo;
        other.RoleId += n;
        other.StyleId += n;
        other.HeadFrameId += n;
        other.HeadId = std::array{1201, 1003, 1302}[n - 1];
        other.RoleName = std::array{"Vega", "Orla", "Tamsin"}[n - 1];
    }
    showPataPlayersWnd(players);
})

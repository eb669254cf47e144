// The details of a dungeon chapter: its levels, its idle output and its awards.
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/modes/world/world_windows.h"
#include "game/social/friends/friend_handler.h"

using g_Self::kWorldHandler;

static void showEnemies(Panel cell, const DungeonLevelRow& level) {
    auto& lineUp = qnDungeonNpcTable[level.heroSet.front()];
    std::vector<int> heroes;
    // Numbers of 0 or less are empty places in the line-up, so they are left out and the heroes
    // move together.
    std::ranges::copy_if(lineUp.p, std::back_inserter(heroes), [](int hero) { return hero > 0; });
    cell.slots("enemies").fill(heroes, [&](Panel place, int hero) {
        // The boss has a level of his own: with lv 20 and bossLvl 25, his item shows 25 and the
        // others show 20.
        int strength = hero == lineUp.bossHero() ? lineUp.bossLvl : lineUp.lv;
        place.item("").refreshNpc(qnHeroTable[hero], strength);
        place.item("").setItemLevel(std::to_string(strength));
    });
}

static void showPlayersOn(Panel cell, int levelId) {
    constexpr std::size_t Places = 3;
    auto players = kWorldHandler->getDungeonPlayers(levelId);
    // Drops from the front, so of 5 players the first 2 go and the last 3 stay. The size test also
    // keeps end() - Places from pointing before the beginning.
    if (players.size() > Places) players.erase(players.begin(), players.end() - Places);  // the player comes last
    cell.slots("players").fill(players, [](Panel place, const DungeonPlayer& player) {
        showPlayer(place, player.RoleBaseInfo);
        // The id is copied into the tap handler because players is local to this function and is
        // gone by the time of a tap.
        place.onTap("", [id = player.RoleBaseInfo.RoleId] { showPlayerCard(id); });
    });
}

static void showLevel(Panel cell, const DungeonLevelRow* level) {
    // Compares ids, so the levels must be numbered in the order they are played. A passed level is
    // marked as passed even if it is also the current one.
    bool passed = level->id <= g_GameData::WorldInfo->DungeonInfo.PassLevel;
    cell.text("number", "%d-%d", level->chapterId, level->index);
    cell.state("", passed ? "passed" : level->id == kWorldHandler->getCurLevelId() ? "next" : "");
    cell.slots("awards").fill(level->awardList);
    showEnemies(cell, *level);
    showPlayersOn(cell, level->id);
}

static void showOutput(Panel column, const DungeonChapterRow& chapter) {
    column.picture("site", chapter.site);
    column.text("name", chapterName(chapter.id));
    column.stars("quality", chapter.quality, chapter.quality);
    // The yield is worked out for exactly one hour, which is what lets the line read as a rate per
    // hour.
    column.slots("output").fill(chapterYield(chapter.id, SecondsOfAnHour), [](Panel line, const AwardInfo& output) {
        line.picture("icon", getAwardIconPath(output.Type, output.Id));
        line.say("count", 18008, formatMoney(output.Count));  // "%s / h"
    });
}

namespace {
// Shows the levels at once with the players already known, then asks for the current list. The
// answer fills the levels again, so the window doesn't wait for the server.
class tzWorldDungeonLevelWnd : public qnBaseWnd {
public:
    tzWorldDungeonLevelWnd() : qnBaseWnd("modes/world_dungeon_level") {
        onEvent(Event_WorldDungeon_PlayerList_Ack, [this] { showLevels(); });
    }
    void refresh() {
        text("title", chapterName(currentChapter().id));
        showLevels();
        send(GS_WorldDungeon_PlayerList_Req{});
    }

private:
    void showLevels() const { list("levels").fill(levelsOfDungeon[currentChapter().id], showLevel); }
};

class tzWorldOutResWnd : public qnBaseWnd {
public:
    tzWorldOutResWnd() : qnBaseWnd("modes/world_outres") {}
    void refresh() {
        auto& chapter = currentChapter();
        // Takes the first row of higher quality, not the next chapter, since several chapters may
        // share a quality and would show no gain. From quality 2, rows of quality 2, 2 and 3 lead
        // to the third. The nearest step up is found only if the table's quality doesn't fall.
        auto better =
            std::ranges::find_if(qnDungeonChapterTable, [&](auto& row) { return row.quality > chapter.quality; });
        bool hasBetter = better != qnDungeonChapterTable.end();
        showOutput(panel("now"), chapter);
        // With no better chapter the iterator is the table's end and mustn't be read, so the panel
        // is left unfilled and hidden together with the arrow.
        if (hasBetter) showOutput(panel("better"), *better);
        show("better", hasBetter);
        show("arrow", hasBetter);
    }
};

class tzWorldDungeonAwardWnd : public qnBaseWnd {
public:
    tzWorldDungeonAwardWnd() : qnBaseWnd("modes/world_dungeon_award") {}
    void refresh() {
        auto& chapter = currentChapter();
        text("title", chapterName(chapter.id));
        slots("awards").fill(chapter.awardList);
        // The comparison includes PassChapter itself, so the awards turn grey as soon as this
        // chapter counts as passed.
        part("awards").grey = chapter.id <= g_GameData::WorldInfo->DungeonInfo.PassChapter;
        slots("finds").fill(getDungeonRandom(chapter.quality), [](Panel place, const DungeonRandomRow* find) {
            // Name and count are left out, so a place shows just which item can be found.
            place.item("").refreshAward(find->awardType, find->templateId, "", {.name = false, .count = false});
        });
    }
};
}

void showWorldDungeonLevelWnd() { openWnd<tzWorldDungeonLevelWnd>(); }
void showWorldOutResWnd() { openWnd<tzWorldOutResWnd>(); }
void showWorldDungeonAwardWnd() { openWnd<tzWorldDungeonAwardWnd>(); }
WINDOW(tzWorldDungeonLevelWnd, showWorldDungeonLevelWnd)
WINDOW(tzWorldOutResWnd, showWorldOutResWnd)
WINDOW(tzWorldDungeonAwardWnd, showWorldDungeonAwardWnd)

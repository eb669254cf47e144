/*
 * Turns the front of a ranking into strolling figures and keeps the first one's slogan id, which
 * refresh stores for tipTalkSlogan.
 */
#include "game/common/window/podium.h"

#include "engine/scene/layout/tag.h"
#include "game/common/tables/player_tables.h"

constexpr std::size_t Most = 5;

static LayoutTag<Podium> tag{"podium"};

void Podium::refresh(const std::vector<Place>& places) {
    std::vector<Stroller> strollers;
    for (const Place& place : std::span(places).first(std::min(places.size(), Most))) {
        std::string medal = "rank/" + std::to_string(place.rank);
        // The handler copies the place, as `places` may be gone by the tap.
        strollers.push_back(
            {place.player.HeadId, place.player.RoleName, medal, [this, place] { fire(onTouch, place); }});
    }
    // 0 means an empty ranking and keeps tipTalkSlogan silent.
    slogan_ = places.empty() ? 0 : std::max(places.front().player.SloganId, 1);  // who chose none says the first
    Stroll::refresh(strollers);
}

void Podium::tipTalkSlogan() {
    if (slogan_) say(0, qnSloganTable[slogan_].desc);
}

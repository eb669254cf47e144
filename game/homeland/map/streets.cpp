/*
 * Finds out how far a walker can go from a grid corner in each direction, and picks one of the
 * open streets at random. chooseStreet() asks freeCells() about each heading and then checks that
 * the chosen end is still on the land.
 */
#include "game/homeland/map/streets.h"

#include "game/common/foundation/any_of.h"

constexpr Heading Headings[] = {Heading::UpRight, Heading::DownRight, Heading::DownLeft, Heading::UpLeft};
constexpr int MostTries = 16;

static int axisOf(Heading heading) { return heading == Heading::UpRight || heading == Heading::DownLeft ? 0 : 1; }
static int signOf(Heading heading) { return heading == Heading::UpRight || heading == Heading::UpLeft ? 1 : -1; }

// Heading::None has no opposite, so a walker that has just come out may take any direction.
static bool areOpposite(Heading a, Heading b) { return b != Heading::None && a != b && axisOf(a) == axisOf(b); }

int freeCells(HomeCell from, Heading heading, int cells, std::span<const Footprint> buildings) {
    int along = axisOf(heading), across = 1 - along, sign = signOf(heading);
    for (auto& [corner, length] : buildings) {
        int aside = from[across] - corner[across];
        if (aside < 0 || aside > length) continue;
        bool alongItsEdge = aside == 0 || aside == length;
        // Take a building from 10 to 14 along the way. A walker at 7 stops after 3 cells, at its
        // near edge. At 10 it can go 4 cells along the side, to the far corner, but 0 if it faces
        // the wall.
        int toNearEdge = sign > 0 ? corner[along] - from[along] : from[along] - corner[along] - length;
        int toFarEdge = toNearEdge + length;
        if (toNearEdge > 0 || (toNearEdge == 0 && !alongItsEdge)) cells = std::min(cells, toNearEdge);
        else if (alongItsEdge && toFarEdge > 0) cells = std::min(cells, toFarEdge);
    }
    return cells;
}

std::optional<Street> chooseStreet(HomeCell from, Heading cameBy, int cells, std::span<const Footprint> buildings) {
    for (int tries = 0; tries < MostTries; ++tries) {
        std::vector<Street> open;
        for (Heading heading : Headings) {
            int free = areOpposite(heading, cameBy) ? 0 : freeCells(from, heading, cells, buildings);
            if (free) open.emplace_back(heading, from).end[axisOf(heading)] += signOf(heading) * free;
        }
        if (open.empty()) break;
        Street street = anyOf(open);
        if (isOnHomeLand(street.end)) return street;
        // The walker has not moved; the rejected heading just replaces cameBy. For one that came
        // UpRight, a rejected UpLeft makes DownLeft, the way straight back, possible. After
        // MostTries rejections the result is empty too.
        cameBy = street.heading;
    }
    return {};
}

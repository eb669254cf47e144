/*
 * Scrolls a strip of eleven pictures to imitate a turning drum. spinTo() only sets the goal;
 * advance() then moves the strip frame by frame, first in fast laps, then in a slow creep to the
 * symbol, where rest() ends the spin. The position at_ and the lap count fastLaps_ carry the state
 * between frames, and arrange() places the pictures from at_.
 */
#include "game/social/guild/symbol_reel.h"

#include "engine/base/format.h"
#include "engine/scene/layout/tag.h"
#include "game/common/window/item_icon.h"
#include "protocol/enums.h"
#include "protocol/legion.h"

static LayoutTag<SymbolReel> tag{"symbolReel"};

constexpr int Symbols = LegionRollingInfo::Head, PrizeBox = 3001002;
constexpr float CellHeight = 100, FaceSize = 88;
constexpr float FirstCell = -998, LapBegins = -840, LapEnds = -145;  // positions of the strip
constexpr float FastSpeed = 1800;                                    // per second

namespace {
struct Drum : Node, Roaming {};
}

// The first symbol lies above the start of a lap, so the reel stops at its copy after the last symbol.
static float restPlace(int symbol) { return FirstCell + CellHeight * float(symbol == 1 ? Symbols + 1 : symbol); }

SymbolReel::SymbolReel() {
    constexpr int Repeated = 3;  // the symbols in view at the end of a lap
    clips = true;
    Node& drum = add<Drum>();
    for (int cell = 0; cell <= Symbols + Repeated; ++cell) {
        Sprite& face = drum.add<Sprite>();
        face.setSize({FaceSize, FaceSize});
        face.anchor = {0.5f, 0.5f};
        face.setPicture(cell ? format("guild/symbol/%d", (cell - 1) % Symbols + 1)
                             : getAwardIconPath(EResourceType::Box, PrizeBox));
        strip_.push_back(&face);
    }
    rest(0);
}

void SymbolReel::rest(int symbol) {
    symbol_ = std::clamp(symbol, 0, Symbols);
    at_ = restPlace(symbol_);
    spinning_ = false;
    arrange();
}

void SymbolReel::spinTo(int symbol, int number) {
    symbol_ = std::clamp(symbol, 0, Symbols);
    number_ = number;
    fastLaps_ = 8 - number;
    spinning_ = true;
}

float SymbolReel::framesLeft() const {
    if (!spinning_) return 0;
    // Reel 5 creeps 12 a frame: from -840 to symbol 4 at -598 it needs 242 / 12, so 21 frames.
    return fastLaps_ ? std::numeric_limits<float>::infinity() : std::ceil((restPlace(symbol_) - at_) / creep());
}

void SymbolReel::advance(float dt, float notBefore) {
    if (!spinning_) return;
    at_ += fastLaps_ ? std::max(FastSpeed * dt - float(number_), 1.f) : creep();
    if (at_ >= LapEnds) {
        // The jump hardly shows, as both places have the same pictures in view: -145 lies between
        // cells 8 and 9, -840 between cells 1 and 2, and both pairs are symbols 1 and 2.
        at_ = LapBegins;
        // Tested once fastLaps_ is 0, as framesLeft() is infinite before that. The lap is given
        // back if the reel would stop too early.
        if (!--fastLaps_ && notBefore > 0 && framesLeft() <= notBefore) ++fastLaps_;
    }
    if (!fastLaps_ && at_ >= restPlace(symbol_)) rest(symbol_);
    else arrange();
}

void SymbolReel::arrange() {
    for (float cell = FirstCell; Sprite * face : strip_) {
        face->position = {size().width / 2, size().height / 2 + cell - at_};
        face->visible = std::abs(cell - at_) < (size().height + FaceSize) / 2;
        cell += CellHeight;
    }
}

// A game in which a line-up is changed by hand.
#pragma once
#include "engine/scene/stage.h"
#include "game/battle/line_up/formation_handler.h"
#include "game/battle/line_up/team_field.h"
#include "game/common/foundation/message.h"
#include "tests/patient_game.h"

struct LineUpGame : PatientGame {
    explicit LineUpGame(GameOptions options = {.start = Start::InGame}) : PatientGame(options) {
        run(1);
        closeWindows();
    }

    Point middle(std::string_view id) { return part(id).screenRect().center(); }
    void hold(std::string_view id) {
        Button::forgetLastTap();
        Point at = middle(id);
        stage().touchDown(0, at);
        run(0.7);
        stage().touchUp(0, at);
        run(0.1);
    }
    void drag(std::string_view from, Point to) {
        Button::forgetLastTap();
        stage().touchDown(0, middle(from));
        stage().touchMove(0, to);
        run(0.2);
        shot("drag");
        stage().touchUp(0, to);
        run(0.5);
    }
    void drag(std::string_view from, std::string_view to) { drag(from, middle(to)); }

    int heroOn(std::string_view slot) { return dynamic_cast<tzFormationSlot&>(part(slot)).getSlotTemplateId(); }
    std::vector<int> speakers() {  // the slots of the field whose heroes say something
        std::vector<int> slots;
        for (int slot = 1; slot <= FieldSlots; ++slot)
            if (dynamic_cast<tzFormationSlot&>(part(format("slot%d", slot))).talk().visible) slots.push_back(slot);
        return slots;
    }

    void lineUp(qnFormationHandler::Slots slots) {
        g_Self::kFormation->slots = slots;
        g_Self::kFormation->save();
        run(0.3);
    }
};

// The requests of one kind that the client sends while this lives.
template <class Req>
struct Sent : std::vector<Req> {
    Sent() {
        g_gameRoad = [this](Request request) {
            if (request.id == msgId<Req>()) this->push_back(fromJson<Req>(request.text));
            road(std::move(request));
        };
    }
    ~Sent() { g_gameRoad = road; }
    const std::function<void(Request)> road = g_gameRoad;
};

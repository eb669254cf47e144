// What the windows of the six world events share: each belongs to one node, counts down in its label "time", and closes
// when its event is over.
#pragma once
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/modes/world/world_windows.h"

class WorldEventWnd : public qnBaseWnd {
public:
    WorldEventWnd(std::string_view layout, int kind);
    void refresh(int nodeId);

protected:
    virtual void begin() {}  // called when the window opens
    virtual void showEvent() {}

    template <class Record>
    const Record* eventIn(std::vector<Record> WorldEventInfo::* list) const {
        return liveEvent(g_GameData::WorldInfo->EventInfo.*list, node.NodeId, serverNow());
    }
    // Sends the request that ends the event, once. The window stays open to show the outcome.
    template <class Req>
    void finishWith() {
        if (!std::exchange(isFinishing, true)) send(Req{node});
    }
    template <class Req>
    void resumeIfRefused() {
        onEvent(Event_Failed<Req>, [this] {
            isFinishing = false;
            follow();
        });
    }

    AtNode node;
    bool isFinishing = false;

private:
    void follow();
    const int kind_;
};

int sampleEventNode(int kind);  // a node where the player has an event of that kind

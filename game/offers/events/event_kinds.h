// The tabs of the two hubs, from one table of all kinds of event. It also decides the red points of both entries, and
// what counts as new.
#pragma once
#include "protocol/operate.h"

struct EventKind;

struct EventTab {
    const EventKind* kind = nullptr;
    int type = 0;          // EOperateType: its name and banner
    OperateBaseInfo base;  // without an id: no event of the operators; without an end: nothing is counted down
    std::string suffix;    // tells the events of one kind apart
    bool holiday = false;  // its hub

    bool isNew() const;
    bool waits() const;  // something can be taken there
    double endTm() const;
    void open() const;  // or tells him that it is over
};

std::vector<EventTab> eventTabs(bool holiday);  // of what runs now, in the hub's order

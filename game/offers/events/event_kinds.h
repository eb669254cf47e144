// The tabs of the two hubs, from one table of all kinds of event. It also decides the red points of both entries, and
// what counts as new.
#pragma once
#include "protocol/operate.h"

struct EventKind;

struct EventTab {
    const EventKind* kind = nullptr;
    int type = 0;          // EOperateType, for the name and banner
    OperateBaseInfo base;  // no id: not an operators' event; no end: no countdown
    std::string suffix;    // tells the events of one kind apart
    bool holiday = false;  // which hub it belongs to
    std::size_t place{};   // in the list of its kind, until that changes

    bool isNew() const;
    bool waits() const;  // something can be claimed there
    double endTm() const;
    void open() const;  // or says that it is over
};

std::vector<EventTab> eventTabs(bool holiday);  // the events running now, in the hub's order

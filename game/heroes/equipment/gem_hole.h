// One of the five holes of a piece: a <gemHole/>. A tap opens it, chooses its gem or explains the one that is set.
#pragma once
#include "game/common/window/panel.h"

class tzGemCommonItem : public Panel {
public:
    tzGemCommonItem(Panel hole, int index);  // from 1
    tzGemCommonItem(const tzGemCommonItem&) = delete;
    void refresh(int heroTid, const EquipInfo& equip);

private:
    const GemHole* hole() const;  // null while it is locked
    bool isFar() const;           // locked, and not the next to open
    void showLocked() const;
    void showOpen(const GemHole& hole) const;
    void onTouch() const;

    const int index_;
    int heroTid_ = 0;
    EquipInfo equip_;
};

// Fills a <socket/>: the frame of a hole's shape, and the gem in it.
void showSocket(Panel socket, const GemHole& hole);

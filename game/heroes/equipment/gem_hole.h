// One of a piece's five holes: a <gemHole/>. A tap opens the hole, offers gems for it, or explains the gem inside.
#pragma once
#include "game/common/window/panel.h"

class tzGemCommonItem : public Panel {
public:
    tzGemCommonItem(Panel hole, int index);  // index from 1
    tzGemCommonItem(const tzGemCommonItem&) = delete;
    void refresh(int heroTid, const EquipInfo& equip);

private:
    const GemHole* hole() const;  // null while it is locked
    bool isFar() const;           // locked, and not the next one to open
    void showLocked() const;
    void showOpen(const GemHole& hole) const;
    void onTouch() const;

    const int index_;
    int heroTid_ = 0;
    EquipInfo equip_;
};

// Fills a <socket/> with the frame of the hole's shape and the gem in it.
void showSocket(Panel socket, const GemHole& hole);

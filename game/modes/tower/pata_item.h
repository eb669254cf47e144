// A floor of the tower: its balcony, the stairs that lead on, and what waits there. Odd floors lie on the left.
#pragma once
#include "game/common/window/panel.h"

class tzPataItem : public Panel {
public:
    using Panel::Panel;
    void refresh(int floor);
    void refreshPlayer() const;
    void onFightAck() const;  // makes room for the fight
    int level = -1;

private:
    void showGuardian(bool isNext) const;
};

// A building of the homeland at a given level: its picture, with moving smoke, flags and lights.
//
//     <homeBuilding id="building" width="280" height="240"/>
//     part<tzHomeLandBuildAnim>("building").refresh(type, level);
//
// With a size, it scales to fit. Without one, it is as large as on the grid, with its lowest corner at its position.
#pragma once
#include "engine/scene/sprite.h"
#include "game/common/foundation/animation.h"

class tzHomeLandBuildAnim : public Node {
public:
    void refresh(int type, int level);
    void setIconOpacity(float opacity) { spriteIcon.opacity = opacity; }
    void setIconGray(bool grey) { spriteIcon.grey = grey; }
    std::string shining(bool lit) const;  // the main tower's animation
    int look() const { return look_; }    // the number of its picture and of its animations
    float height() const;                 // from its lowest corner to its top, unscaled
    void arrange() override;

private:
    Node& corner_ = add();
    Sprite& spriteIcon = corner_.add<Sprite>();
    int look_ = 0;

public:
    qnUIAnimation& effectBuild = corner_.add<qnUIAnimation>();
};

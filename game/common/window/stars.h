// A row of stars, some of them lit. As a tag: <stars lit="3"/>
#pragma once
#include "engine/scene/node.h"

class Stars : public Node {
public:
    Stars() { show(0); }
    void show(int lit, int all = 5, std::string_view litPicture = "icon/star",
              std::string_view restPicture = "icon/star_off");
    // Equipment has five stars, which change colour once all are lit.
    void showEquip(int star);
    void appear();  // one after another
    int lit() const { return lit_; }

    void onTick(float dt) override { time_ += dt; }
    void paint(Canvas&, const Transform&, Color, bool grey) override;

protected:
    Size measure() const override;

private:
    float step() const;
    int lit_ = 0, all_ = 0;
    float time_ = 1e6f;  // since the first star began to appear
    TextureRef litPicture_, restPicture_;
};

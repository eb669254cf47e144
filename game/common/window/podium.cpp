#include "game/common/window/podium.h"

#include "engine/base/random.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/skeleton.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/tip_talk.h"

constexpr float Apart = 50, Speed = 100;  // how near they come; points a second, sideways
constexpr std::size_t Most = 5;

static LayoutTag<Podium> tag{"podium"};

class tzRandomWalkHero : public Node {
public:
    explicit tzRandomWalkHero(Podium& podium) : podium_(podium), panel_(adopt(loadLayout("common/tb_randomwalkhero"))) {
        panel_.root().anchor = {0.5f, 0};
        panel_.onTap("touch", [this] { fire(podium_.onTouch, place_); });
    }

    void refresh(const Podium::Place& place) {
        if (tipTalk_ && place.rank != 1) tipTalk_->resetBubbleState();
        place_ = place;
        panel_.picture("medal", "rank/" + std::to_string(place.rank));
        panel_.text("name", place.player.RoleName);
        avatar().refresh(place.player.HeadId);
        randMove();
    }

    void tipTalkSlogan() {
        if (!tipTalk_) {
            tipTalk_ = &add<tzTipTalk>();
            tipTalk_->position = {0, 150};
        }
        tipTalk_->refreshSlogan(qnSloganTable[place_.player.SloganId].desc);
    }

    void onTick(float dt) override {
        if (!placed_ && podium_.size().width > 0) {
            placed_ = true;
            position = somewhere();
            randMove();
        }
        if (pause_ > 0) {
            if ((pause_ -= dt) <= 0) randMove();
            return;
        }
        position += (goal_ - position) * std::min(1.f, dt / walk_);
        if ((walk_ -= dt) <= 0) {
            pause_ = float(random(3, 10));
            return avatar().playIdleAnimation();
        }
        for (auto* other : podium_.randHero) {
            Point off = position - other->position;
            if (other == this || !other->visible || off.length() <= 0 || off.length() >= Apart) continue;
            position = other->position + off * (Apart / off.length());
            break;
        }
        setOrder(-int(position.y));  // who stands lower stands in front
    }

private:
    qnHeroAvatar& avatar() { return panel_.part<qnHeroAvatar>("hero"); }
    Point somewhere() const {
        auto within = [](int edge, float length) { return float(random(edge, std::max(edge, int(length) - edge))); };
        return {within(20, podium_.size().width), within(40, podium_.size().height)};
    }
    void randMove() {
        pause_ = 0;
        goal_ = somewhere();
        walk_ = std::max(3.f, std::abs(goal_.x - position.x) / Speed);
        avatar().playMoveAnimation();
        if (auto* skeleton = avatar().anim->skeleton) skeleton->mirrored = goal_.x >= position.x;
    }

    Podium& podium_;
    Panel panel_;
    Podium::Place place_;
    tzTipTalk* tipTalk_ = nullptr;
    bool placed_ = false;
    Point goal_;
    float walk_ = 0, pause_ = 0;  // seconds that are left
};

void Podium::refresh(const std::vector<Place>& places) {
    while (randHero.size() < std::min(places.size(), Most)) randHero.push_back(&add<tzRandomWalkHero>(*this));
    for (std::size_t i = 0; i < randHero.size(); ++i) {
        randHero[i]->visible = i < places.size();
        if (i < places.size()) randHero[i]->refresh(places[i]);
    }
}

void Podium::tipTalkSlogan() {
    if (!randHero.empty() && randHero[0]->visible) randHero[0]->tipTalkSlogan();
}

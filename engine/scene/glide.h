// Movement along one axis: dragged by a finger, gliding on when let go, and springing back from its ends.
#pragma once
#include "engine/std.h"

struct Glide {
    float at = 0, speed = 0;

    // `room` is the visible length: past an end, dragging gets ever harder and never gets that far.
    void drag(float way, float end, float room, bool bounces) {
        float past = at - std::clamp(at, 0.f, end), left = std::max(0.f, 1 - std::abs(past) / std::max(1.f, room));
        at += past == 0 ? way : way * 0.55f * left * left;
        if (!bounces) at = std::clamp(at, 0.f, end);
        moved_ += way;
    }
    void dragged(float dt) {  // call once a frame while the finger is down, to measure its speed
        if (dt > 0) speed += (std::clamp(moved_ / dt, -6000.f, 6000.f) - speed) * std::min(1.f, dt * 30);
        moved_ = 0;
    }
    void glide(float dt, float end, bool bounces) {
        float limit = std::clamp(at, 0.f, end), past = at - limit;
        if (past == 0) {
            at += speed * dt;
            speed *= std::exp(-2.6f * dt);
            if (std::abs(speed) < 8) speed = 0;
            if (!bounces && at != std::clamp(at, 0.f, end)) stop(std::clamp(at, 0.f, end));
            return;
        }
        constexpr float Spring = 14;  // critically damped: returns without swinging
        float pull = speed + Spring * past, fade = std::exp(-Spring * dt);
        float now = (past + pull * dt) * fade;
        speed = (speed - Spring * pull * dt) * fade;
        if (now * past <= 0 || (std::abs(now) < 0.5f && std::abs(speed) < 20)) stop(limit);
        else at = limit + now;
    }
    void stop(float where) {
        at = where;
        speed = moved_ = 0;
    }

private:
    float moved_ = 0;  // by the finger since the last frame
};

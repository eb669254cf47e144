/*
 * Draws a row of lit and unlit stars that can pop up one by one. Showing stores counts and
 * pictures, and measuring and painting then work from these, both spacing the stars by the width
 * of the lit picture. A clock that runs with every tick sets how far each star has grown; it
 * starts so high that stars stand at full size unless they are told to appear.
 */
#include "game/common/window/stars.h"

#include "engine/base/format.h"
#include "engine/scene/layout/tag.h"
#include "game/common/window/panel.h"

constexpr int Most = 30;
constexpr float Between = 0.12f, Growing = 0.25f;  // seconds between stars, and for one to reach its size

static LayoutTag<Stars> tag{"stars"};

void Stars::show(int lit, int all, std::string_view litPicture, std::string_view restPicture) {
    // The lit count is limited first, as it is the lower bound of the row: 7 lit of 5 gives a row
    // of 7.
    lit_ = std::clamp(lit, 0, Most);
    all_ = std::clamp(all, lit_, Most);
    litPicture_ = findTexture(litPicture);
    restPicture_ = findTexture(restPicture);
    stale = true;
}

void Stars::showEquip(int star) {
    auto picture = [](int tier) { return format("image/tz_star/star_%d.png", tier < 1 || tier > 4 ? 3 : tier); };
    // Every five stars complete a tier, whose picture then lies under the next one's: 7 stars are
    // tier 1 with 2 lit, so two of star_2 and three of star_1.
    int tier = star / 5;
    show(star % 5, 5, picture(tier + 1), tier ? picture(tier) : "icon/star_off");
}

void Stars::appear() { time_ = 0; }

// More than five stars are drawn closer together.
float Stars::step() const { return litPicture_->size.width * (all_ > 5 ? std::max(0.5f, 3.9f / float(all_)) : 0.78f); }
Size Stars::measure() const {
    return all_ ? Size{litPicture_->size.width + float(all_ - 1) * step(), litPicture_->size.height} : Size{};
}

void Stars::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    for (int i = 0; i < all_; ++i) {
        TextureRef picture = i < lit_ ? litPicture_ : restPicture_;
        if (grey) picture = greyTexture(picture);
        // The third star (i = 2) begins after 0.24 seconds and is full after 0.49.
        float grown = std::clamp((time_ - float(i) * Between) / Growing, 0.f, 1.f);
        // Later stars begin later still, so none of them can be visible yet.
        if (grown <= 0) return;
        Size s = picture->size * eased(Ease::BackOut, grown);
        // Both pictures are centred in the lit one's slot, so they may differ in size.
        Point middle{litPicture_->size.width / 2 + float(i) * step(), litPicture_->size.height / 2};
        canvas.picture(*picture, place, {0, 0, picture->size.width, picture->size.height},
                       {middle.x - s.width / 2, middle.y - s.height / 2, s.width, s.height}, tint);
    }
}

void Panel::stars(std::string_view id, int lit, int all) const { part<Stars>(id).show(lit, all); }

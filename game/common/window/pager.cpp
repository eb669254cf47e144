/*
 * Shows any number of pages with three banner nodes, which hold the page before, the current one
 * and the next. Dragging and the timer only shift offset_, and arrange() places the banners by it.
 * When a slide ends, turnTo() makes the neighbour current, fills the three anew and sets the
 * offset back to 0, so the exchange isn't seen.
 */
#include "game/common/window/pager.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"

constexpr float Stays = 5, TurnTime = 0.6f;  // seconds
constexpr float FarEnough = 0.2f;            // of a page: a shorter drag slides back, unless it is
constexpr float Quick = 500;                 // points a second
constexpr float DotSpacing = 36, DotHeight = 20;

static LayoutTag<Pager> tag{"pager"};

void Pager::fill(int count, Show show) {
    show_ = std::move(show);
    count_ = count;
    for (Node*& banner : banners_)
        if (!banner) banner = &adopt(loadTemplate(*this));
    for (Button* dot : std::exchange(dots_, {})) dot->remove();
    for (int page = 0; count > 1 && page < count; ++page) {
        dots_.push_back(&add<Button>("ui/page"));
        dots_.back()->id = "dot" + std::to_string(page + 1);
        dots_.back()->onTap = [this, page] { turnTo(page); };
    }
    // With no pages this passes -1, which turnTo() makes 0.
    turnTo(std::min(page_, count - 1));
}

void Pager::turnTo(int page) {
    stopActions();
    offset_ = still_ = 0;
    // Wraps round at both ends: of 4 pages, -1 becomes 3 and 4 becomes 0.
    page_ = count_ > 0 ? (page + count_) % count_ : 0;
    for (int place = 0; place < int(banners_.size()) && count_ > 0; ++place) {
        Panel banner(*banners_[place]);
        banner.reset();
        // With two pages, both neighbours are the same page: at page 0 the banners get 1, 0, 1.
        show_(banner, (page_ + place - 1 + count_) % count_);
    }
    showDots();
}

void Pager::showDots() {
    for (int page = 0; page < int(dots_.size()); ++page) {
        Button& dot = *dots_[page];
        bool calls = page != page_ && waits && waits(page);
        dot.setPicture(page == page_ ? "ui/page_on" : calls ? "ui/dot" : "ui/page");
        dot.stopActions();
        dot.scale = {1, 1};
        dot.opacity = 1;
        if (!calls) continue;
        dot.run(forever(sequence(together(scaleTo(1, 1.15f), fadeTo(1, 1)), together(scaleTo(1, 1), fadeTo(1, 0.5f)))));
    }
}

void Pager::slide(int pages) {
    // The rest of the way takes its share of the time: from 0.4 to 1 it is 0.36 seconds.
    float time = TurnTime * std::abs(float(pages) - offset_);
    auto move = [this, from = offset_, pages](Node&, float part) { offset_ = std::lerp(from, float(pages), part); };
    run(sequence(tween(time, move, Ease::Out), call([this, pages] { turnTo(page_ + pages); })));
}

void Pager::onTick(float dt) {
    still_ += dt;
    if (dragged_) finger_.dragged(dt);
    if (count_ > 1 && still_ > Stays && !dragged_ && !acting()) slide(1);
}

void Pager::arrange() {
    for (int place = 0; place < int(banners_.size()) && banners_[place]; ++place) {
        Node& banner = *banners_[place];
        // In widths from the centre: at an offset of 0.25, the current banner is at -0.25 and the
        // next at 0.75, while the previous is at -1.25 and hidden.
        float aside = float(place - 1) - offset_;
        banner.anchor = {0.5f, 0.5f};
        banner.position = rect().center() + Point{aside * size().width, 0};
        banner.visible = count_ > 0 && std::abs(aside) < 1;
    }
    float first = (size().width - DotSpacing * float(count_ - 1)) / 2;
    for (std::size_t page = 0; page < dots_.size(); ++page)
        dots_[page]->position = {first + DotSpacing * float(page), DotHeight};
}

bool Pager::takesOver(const Touch& touch) {
    still_ = std::min(still_, Stays - 1);  // doesn't turn away under a finger that has just come down
    if (count_ < 2 || std::abs(ownPoint(touch.position).x - ownPoint(touch.start).x) < MOVE_TEST_DELTA) return false;
    stopActions();
    finger_.stop(0);
    return dragged_ = true;
}

void Pager::onTouchMoved(const Touch& touch) {
    if (!dragged_) return;
    float way = ownPoint(touch.position).x - ownPoint(touch.previous).x;
    offset_ = std::clamp(offset_ - way / size().width, -1.f, 1.f);
    finger_.drag(-way, 0, size().width, true);
}

int Pager::letGo() const {
    const bool isFlick = std::abs(finger_.speed) > Quick;
    // The speed is fed with the same sign as the offset. A flick against the offset goes back: 0.3
    // with a speed of -600 gives a negative product, so 0. A slow drag to 0.3 gives 1.
    if (isFlick ? finger_.speed * offset_ <= 0 : std::abs(offset_) < FarEnough) return 0;
    return offset_ > 0 ? 1 : -1;
}

void Pager::onTouchEnded(const Touch&) {
    if (std::exchange(dragged_, false)) slide(letGo());
}

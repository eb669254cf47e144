/*
 * Steps a sprite through a row of textures by elapsed time. Both forms of play() end in the same
 * one, which resets the clock and shows the first picture at once; onTick() does the rest.
 */
#include "engine/scene/flipbook.h"

#include "engine/scene/layout/tag.h"

static LayoutTag<Flipbook> tag{"flipbook",
                               {{"fps", &Flipbook::fps},
                                {"loops", &Flipbook::loops},
                                {"pictures", [](Flipbook& book, const std::string& pattern) { book.play(pattern); }}}};

void Flipbook::play(std::vector<TextureRef> pictures) {
    pictures_ = std::move(pictures);
    time_ = 0;
    if (!pictures_.empty()) setTexture(pictures_[0]);
}

void Flipbook::play(std::string_view pattern, int first) {
    std::vector<TextureRef> pictures;
    // Without a star the number goes at the end, and there is a single picture: "fire" asks for
    // "fire1" and nothing else.
    std::size_t star = std::min(pattern.find('*'), pattern.size());
    constexpr int Most = 100;  // a recipe may draw any number
    for (int i = first; i < first + Most; ++i) {
        std::string name = std::string(pattern.substr(0, star)) + std::to_string(i);
        if (star < pattern.size()) name += pattern.substr(star + 1);
        // The first one is always requested, so that a missing animation gets its warning and placeholder.
        if (i > first && (star == pattern.size() || !textureExists(name))) break;
        pictures.push_back(findTexture(name));
    }
    play(std::move(pictures));
}

void Flipbook::onTick(float dt) {
    if (pictures_.empty()) return;
    time_ += dt;
    float length = pictures_.size() / std::max(0.1f, fps);
    bool over = time_ >= length;
    // Keeps the remainder, so that a late frame doesn't delay the next round.
    if (over && loops) time_ = std::fmod(time_, length);
    std::size_t now = std::min(pictures_.size() - 1, std::size_t(time_ * fps));
    if (texture() != pictures_[now]) setTexture(pictures_[now]);
    // Has to come before onEnd, whose handler may already play something new. The last picture
    // stays in sight.
    if (over && !loops) pictures_.clear();
    if (over) fire(onEnd);
}

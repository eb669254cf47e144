// Finds the score for a sound's name in assets/sound/recipes.json. See docs/sound.md for how to write one.
#pragma once
#include "engine/sound/synth.h"

std::optional<Score> findScore(std::string_view name);  // none if no pattern fits

// The contents of such a file. It has to outlive its scores, which point to its voices.
class SoundBook {
public:
    explicit SoundBook(std::string_view json);
    std::optional<Score> find(std::string_view name) const;

private:
    struct Recipes;
    std::shared_ptr<const Recipes> recipes_;
};

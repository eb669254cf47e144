// Finds the score for a sound's name in assets/sound/recipes.json; docs/sound.md tells how to write one.
#pragma once
#include "engine/sound/synth.h"

std::optional<Score> findScore(std::string_view name);  // none where no pattern fits

// What such a file holds. Its scores name its voices, so it has to outlive them.
class SoundBook {
public:
    explicit SoundBook(std::string_view json);
    std::optional<Score> find(std::string_view name) const;

private:
    struct Recipes;
    std::shared_ptr<const Recipes> recipes_;
};

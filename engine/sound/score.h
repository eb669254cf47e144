// Finds the score for a sound's name in assets/sound/recipes.json; docs/sound.md tells how to write one.
#pragma once
#include "engine/sound/synth.h"

std::optional<Score> findScore(std::string_view name);  // none where no pattern fits

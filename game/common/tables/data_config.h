// Loads all of the game's data at once.
#pragma once

// Tables load on first use. At start-up, this loads all of them, so that no screen has to wait and the where-to-get
// windows know every way.
void createDataConfig();

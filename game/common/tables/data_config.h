// All data of the game at once.
#pragma once

// Tables read themselves when they are first asked. At start-up this reads every one of them, so that no screen waits
// for its tables and the where-to-get windows know all ways.
void createDataConfig();

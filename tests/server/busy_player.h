// A player who has something to do everywhere, for tests that cover all rules with requests found by chance.
#pragma once
#include "tests/server/seen_records.h"

class Player;

void giveMuchToDo(Player& player);                      // once; the player should be a rich one
void haveSomethingHappen(Player& player);               // what only time, other players or long play bring about
void learnWhatFits(SeenRecords& seen, Player& player);  // values that chance would hardly combine

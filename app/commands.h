// What the client can be started for. Each answers the exit code.
#pragma once
#include "app/options.h"

int play(const Options&);
int shoot(const Options&);  // pictures of windows
int check();                // all content
void checkDeadEnds();       // ... and a part of that
void checkUnopenedWindows();
void checkStandIns();       // after all tables and layouts were read
int bench(const Options&);  // how fast the client is

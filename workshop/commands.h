// The client's commands. Those that return a number return the exit code.
#pragma once
#include "workshop/options.h"

int play(const Options&);
int shoot(const Options&);  // saves pictures of windows
int check();                // checks all content
void checkDeadEnds();       // part of check()
void checkUnopenedWindows();
void checkStandIns();       // call after reading all tables and layouts
int bench(const Options&);  // measures the client's speed

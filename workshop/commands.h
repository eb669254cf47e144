// The client's commands. Those that return a number return the exit code.
#pragma once
#include "workshop/options.h"

int play(const Options&);
int shoot(const Options&);  // saves pictures of windows
int bench(const Options&);  // measures the client's speed
int check();                // checks all content; these are its parts:
void checkTexts();
void checkTables();
void checkDeadEnds();
void checkUnopenedWindows();
void checkStandIns();  // call after reading all tables and layouts

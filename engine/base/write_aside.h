// Writes files without holding up a frame: a busy disk may take a fifth of a second to confirm.
#pragma once
#include "engine/std.h"

// Like writeFile, but on another thread, one file after another. Who reads the file gets the new text at once; writing
// or removing it waits. Of several texts for a file that waits for its turn, only the last one is written.
void writeFileAside(std::string path, std::string text);
void finishWrites();  // waits for all of them, and warns of those that failed

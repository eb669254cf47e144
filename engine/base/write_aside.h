// Writes files without holding up a frame: a busy disk may take a fifth of a second to confirm.
#pragma once
#include "engine/std.h"

// Like writeFile, but on another thread, in the order of the calls. Reading, writing or removing the file waits for it.
void writeFileAside(std::string path, std::string text);
void finishWrites();  // waits for all of them, and warns of those that failed

// Files that are written without holding up a frame: a busy disk may take a fifth of a second to say that it has one.
#pragma once
#include "engine/std.h"

// As writeFile, but on another thread, in the order of asking. Whoever reads, writes or removes the file waits for it.
void writeFileAside(std::string path, std::string text);
void finishWrites();  // waits for all of them, and warns of those that failed

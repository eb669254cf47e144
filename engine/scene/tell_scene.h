// Prints everything on the stage, one line per node: its class, id, place on the screen and text. For debugging: `call
// tellScene()` in a debugger, or a line in a test.
#pragma once

void tellScene();

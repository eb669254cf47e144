// What is on the stage, a line for each node: its class, id, place on the screen and text. For whoever looks into the running
// game: `call tellScene()` in a debugger, or a line in a test.
#pragma once

void tellScene();

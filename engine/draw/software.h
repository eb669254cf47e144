// The device that draws without a graphics card.
#pragma once

// When off, triangles take no time and leave no pixels: measurements then show the waits of a player with a graphics
// card.
inline bool softwarePaints = true;

// The device that draws without a graphics card.
#pragma once

// Off, its triangles take no time and leave no pixels: a measurement then shows what a player with a card would wait.
inline bool softwarePaints = true;

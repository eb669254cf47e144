// The wild area around the home-land.
#include "server/homeland/land.h"

void keepWild(Player&, Land&) {}

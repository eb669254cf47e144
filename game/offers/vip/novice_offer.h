// The campaign offers a new player his first purchase.
#pragma once

void offerNoviceRecharge();  // once for each player of a device, unless he has bought it

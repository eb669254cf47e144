// The first purchase that the campaign offers to new players.
#pragma once

void offerNoviceRecharge();  // once per player and device, unless already bought

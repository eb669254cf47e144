// The developers' announcements. They are fetched anew each time; the device remembers which ones the player has read.
#pragma once

void showServerNotice();     // shows those already fetched
void reqNotices(bool open);  // fetches them; with `open`, also shows them

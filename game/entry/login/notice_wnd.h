// The makers' announcements. They are asked for anew each time; which of them the player has read, the device remembers.
#pragma once

void showServerNotice();     // those that are there
void reqNotices(bool open);  // asks for them; `open` shows them when they have come

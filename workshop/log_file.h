// ./run keeps its log in the user folder, with the time, the content of all messages, a recording of each battle, and
// the calls that led to a crash. So whoever reports a fault only needs to hand in that folder.
#pragma once

void keepLog();  // as log.txt; that of the session before becomes log.before.txt

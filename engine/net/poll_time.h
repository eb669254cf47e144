// How long netPoll goes on while there is more to do. A test that must run alike on a fast and on a busy machine gives it
// all the time that it needs.
#pragma once

inline double g_netPollTime = 0.005;  // seconds

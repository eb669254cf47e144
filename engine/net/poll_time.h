// How long netPoll goes on while there is more to do. Tests that must run the same on fast and busy machines give it as
// long as it needs.
#pragma once

inline double g_netPollTime = 0.005;  // seconds

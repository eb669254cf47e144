#pragma once
#include "app/client.h"

bool canStart();                      // otherwise says what to do
int playUntilClosed(Client& client);  // answers the exit code

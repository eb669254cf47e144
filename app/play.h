#pragma once
#include "app/client.h"

bool isOnlyClient();                  // on its user folder; otherwise says what to do
int playUntilClosed(Client& client);  // answers the exit code

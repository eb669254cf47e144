#pragma once
#include "app/client.h"

int playUntilClosed(Client& client);  // answers the exit code

// The client must work with any server that keeps to the protocol. The local one shares its records with the client and
// tells more than it has to, which could hide a step that the client forgets. In tests it leaves that out. If something
// then changes that it can't tell, it makes the client fetch its data again. It also names events by numbers, and wants
// these back as numbers.
#pragma once
#include "server/common/other_server.h"

OtherServer strictServer();

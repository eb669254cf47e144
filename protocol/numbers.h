// Message numbers on the wire. They equal the ids, unless config/messageNumbers.json gives those of another server.
#pragma once

void readMessageNumbers();  // call once, when the client starts
int numberOf(int id);
int commandOf(int id);  // the `cmd` of a request to the directory
int idOf(int number);

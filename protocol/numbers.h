// On the wire a message's id is its number, unless config/messageNumbers.json gives those of another server.
#pragma once

void readMessageNumbers();  // when the client starts
int numberOf(int id);
int commandOf(int id);  // the `cmd` of a request to the directory
int idOf(int number);

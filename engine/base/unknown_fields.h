// For those who write a server: whether the client tells what it is sent but never reads, such as a misspelt field, and
// what an answer lacks.
#pragma once

inline bool tellsUnknownFields = false;

// For those who write a server: whether the client warns of what it is sent but never reads, such as a misspelt field.
#pragma once

inline bool tellsUnknownFields = false;
inline bool tellsMissingFields = false;  // of the next record that is read; they count as 0 or empty

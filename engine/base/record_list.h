// A record that is read from a list of its fields (see record.h) may also be written as one.
#pragma once
#include "engine/base/record.h"

bool writeAsList(const RecordType& type);  // from now on; true, for a static object

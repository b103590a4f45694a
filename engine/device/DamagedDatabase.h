#pragma once

#include <string>

// Renames a closed database file to "….damaged" or, where that is taken, to the next free name: what was put
// aside earlier may be worth more.
bool putDatabaseAside(const std::string& file);

#pragma once

#include <string>

// What several of the raid's screens say. A code is that of the server's reply.
namespace raid {

// How long the season still lasts, to the minute.
std::string seasonTimeLeft();

// The season is over or the raid is closed; the raid's window closes too.
bool isClosed(int code);
// The key of a text for the two codes of a closed raid, and a general one for all others.
const char* errorKey(int code);
// The same for an action, which can also fail for want of something.
const char* refusalKey(int code);

}  // namespace raid

#pragma once

// What the raid's screens say when the server has refused, by the code of its reply.
namespace raid {

// The season is over or the raid is closed; the raid's window closes too.
bool isClosed(int code);
// The key of a text for the two codes of a closed raid, and a general one for all others.
const char* errorKey(int code);
// The same for an action, which can also fail for want of something.
const char* refusalKey(int code);

}  // namespace raid

#pragma once

// The codes in "_result" of the spirits' replies.
namespace spirits {

inline constexpr int success = 1;
// The player has no such spirit, or too few copies to smelt it.
inline constexpr int unknown = 2;
inline constexpr int tooFew = 3;
// A limit has been reached.
inline constexpr int notAllowed = 4;
// The wait between two summons for a video isn't over.
inline constexpr int tooEarly = 9;

}  // namespace spirits

#pragma once

// What the game and the server agree on about friends. The numbers are a reply's "result".
namespace friendRules {

inline constexpr int mostFriends = 30;

// Every request that went well.
inline constexpr int done = 1;
// The game's own code for a request without a sound reply.
inline constexpr int noReply = -1;

// Asking for a friendship, and answering.
inline constexpr int nobody = 0;
inline constexpr int friendsAlready = 5;
inline constexpr int oneself = 6;
namespace asking {
inline constexpr int askedAlready = 3;
inline constexpr int ownListFull = 4;
inline constexpr int otherListFull = 7;
}  // namespace asking
namespace answering {
inline constexpr int ownListFull = 3;
inline constexpr int otherListFull = 4;
inline constexpr int declined = 7;
}  // namespace answering

inline constexpr int noDeletionLeft = 0;

// Friendship points.
inline constexpr int notPossible = 2;
inline constexpr int noSendLeft = 3;
inline constexpr int noReceiptLeft = 5;

}  // namespace friendRules

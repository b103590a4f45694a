#pragma once

#include <map>
#include <set>
#include <string>

class Server;

// All that a player has, by name, so that two moments or two devices can be compared.
using WholeState = std::map<std::string, std::string>;

// What the game would save now, deciphered, and figures to which all features add. It leaves the store as it
// is.
WholeState liveState();
// What the server remembers of the player, by feature.
WholeState serverState(Server& server, int player);

// A line for each difference; "" when both are the same. Nothing saved is the same as an empty value or 0.
// Ignores the names that begin like one of these.
std::string differences(const WholeState& before, const WholeState& now,
                        const std::set<std::string>& ignored);

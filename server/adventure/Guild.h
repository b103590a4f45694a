#pragma once

#include <string>

class Call;
class Document;

// What other features need of the adventure guild.
namespace guild {

// What its missions count: the "mission_type" of their table.
enum class Task { SEND = 1, CLAIM = 2, CRAFT = 3, BORROW = 4, DAILY_MISSION = 5 };
// Counts for the player who asks, in the daily and the weekly list.
void count(Call& call, Task task, int times = 1);

// The level of a real player's guild; 0 until his first party has come home.
Document& levelOf(Call& call, int player);

// Sends what the guild's first run pays, and gives the first level, to a player who has made that run as a
// guest in another game. Nothing when it was made here, too.
void sendFirstRun(Call& call);

// A value of the guild's settings, which are the relics' too; "" or 0 without one.
std::string setting(Call& call, const std::string& key);
int settingInt(Call& call, const std::string& key);

}  // namespace guild

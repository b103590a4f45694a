#pragma once

#include <functional>

class HelloWorld;
enum class E_AREA_MOVE;

// The ways into places that a player has to earn first. One who comes too early is told what he lacks.
namespace areas {

bool checkMine();
bool checkRaid();
bool checkDevilDomain();
void openMine();
void openRaid();
void openGuild();
// Takes a step on the main stage. From another screen the player goes there first, unless he would rather
// finish a run in the prison.
void onMainStage(std::function<void(HelloWorld&)> step);
// Follows the shortcuts that open the same popup in both worlds, and ignores all others.
void openFromAnywhere(E_AREA_MOVE area);

bool isDevilDomainOpen();

}  // namespace areas

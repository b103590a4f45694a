#pragma once

// The ways into places that a player has to earn first. One who comes too early is told what he lacks.
namespace areas {

void openMine();
void openRaid();

bool isDevilDomainOpen();

}  // namespace areas

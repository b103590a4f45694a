#pragma once

#include "places/kit/Scene.h"

// The places of the endless tower, from its foot to its top. The dungeon takes four bays, the others three.
namespace places {

void dungeon(Scene& scene);
void overgrownHall(Scene& scene);
void sandTomb(Scene& scene);
void iceHall(Scene& scene);
void crypt(Scene& scene);
void forge(Scene& scene);
void floodedTemple(Scene& scene);
void mine(Scene& scene);
void library(Scene& scene);
void coralGrotto(Scene& scene);
void blossomGarden(Scene& scene);
void mushroomCave(Scene& scene);
void crystalHall(Scene& scene);
void clockwork(Scene& scene);
void summit(Scene& scene);

// What is put up in a finished place for every tenth floor, for a boss, and for the gate of floor 1000.
void addFeast(Scene& scene);
void addLair(Scene& scene);
void addHellGate(Scene& scene);

}  // namespace places

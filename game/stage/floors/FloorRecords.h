#pragma once

// What is written down, and told to others, when the hero arrives at a floor of the normal world.
namespace floorRecords {

// Raises the highest floor, with its leaderboards, and counts the floor among all that were climbed.
void count(int floor);
// Achievements of the games service, and milestones for the analytics.
void report(int floor);

}  // namespace floorRecords

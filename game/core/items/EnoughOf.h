#pragma once

class InfoItems;

// Whether more of the item would be of no use: a skin that the player owns, or a stone of which he has all.
bool hasEnoughOf(const InfoItems* item);

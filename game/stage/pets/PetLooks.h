#pragma once

#include <string>

#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

// The pictures of one kind of pet. The three motions are file names with the frame's number left open.
struct PetLook {
  const char* name = "";
  const char* idle = "";
  // Null for a pet that looks the same on the way.
  const char* move = nullptr;
  const char* act = "";

  // Null for a pet that never wears one.
  const char* ring = nullptr;
  // The middle of its head, from the left edge of its pictures.
  float ringX = 0;
  int actFrames = 4;
  float actFrameSeconds = 0.1f;
};

// A number that is no pet gets a look without pictures.
const PetLook& petLook(E_PET kind);
// Where the pet's pictures lie, with a "/" at the end: those of the skin when there are any, else those of
// its evolution or the plain ones. Skin 0 is none.
std::string petFolder(E_PLACE place, E_PET kind, int skin);

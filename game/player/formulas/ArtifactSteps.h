#pragma once

#include <span>
#include <string>

#include "game/player/Kinds.h"
#include "game/player/formulas/Bonus.h"

// Artifacts raise a big number by their effect in percent, one after the other.

// An artifact, and the bonuses on its effect.
struct ArtifactStep {
  E_ARTIFACT artifact;
  std::span<const Bonus> bonuses = {};
};

void addArtifacts(std::string& number, std::span<const ArtifactStep> steps, const HeroStats& hero);
// The artifacts of a type from that one and that generation on.
void addArtifactsFrom(std::string& number, E_ARTIFACT first, E_ARTIFACT_TYPE type, int generation,
                      const HeroStats& hero);

#pragma once

#include <array>
#include <string>

#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"

class Animation;

// One of the pictures that lie on one another to make a hero, with its two motions. It is only seen during a
// motion for which it has frames.
class FigurePart : public Sprite {
 public:
  // The beat of a walk at the hero's first speed.
  static constexpr float walkBeat = 0.125f;

  // A part of the normal world's hero. Its pattern takes the number that is worn, the motion and the frame.
  struct Wear {
    const char* pattern;
    // 0 for the weapon, which is no costume.
    E_COSTUME costume;
  };
  // The parts of a figure, from the back to the front.
  static constexpr std::array<Wear, 6> wear{
      {{"Assets/character_hero/normal/body/body_%02d_%s_%d.png", CostumeManager::BODY},
       {"Assets/character_hero/normal/head/head_%02d_%s_%d.png", CostumeManager::HEAD},
       {"Assets/character_hero/normal/hand/hand_%02d_%s_%d.png", CostumeManager::HAND},
       {"Assets/character_hero/normal/foot/foot_%02d_%s_%d.png", CostumeManager::FOOT},
       {"Assets/character_hero/normal/cape/cape_%02d_%s_%d.png", CostumeManager::CAPE},
       {"Assets/character_hero/normal/weapon/weapon_%02d_%s_%d.png", 0}}};
  static constexpr const char* skinPattern = "Assets/character_hero/skin/skin_%02d_%s_%d.png";

  FigurePart();
  ~FigurePart() override;

  // Adds an empty part in the bottom right corner of the figure's layer.
  static FigurePart* addTo(Node& figure, int z, float scale);

  // Stands still in the first frame of the walk. The frames' paths have their number left open; "" is none.
  void putOn(const std::string& walkFrames, const std::string& attackFrames);
  // Puts on the costume with that number, by one of the patterns in `wear`.
  void putOn(const char* pattern, int number);
  void takeOff() { putOn("", ""); }

  // A motion has four beats.
  void walk(float beatSeconds) { play(_walk, beatSeconds, true); }
  void attack(float beatSeconds) { play(_attack, beatSeconds, true); }
  void attackOnce(float beatSeconds) { play(_attack, beatSeconds, false); }

 private:
  void play(Animation* motion, float beatSeconds, bool loops);

  std::string _walkFrames;
  std::string _attackFrames;
  RefPtr<Animation> _walk;
  RefPtr<Animation> _attack;
};

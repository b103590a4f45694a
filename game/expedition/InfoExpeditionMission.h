#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/expedition/ExpeditionRules.h"

class InfoItems;
class Json;

// A kind of mission from the table, or one that the server has dealt the player, with its pets and its end.
class InfoExpeditionMission : public Ref {
 public:
  static InfoExpeditionMission* create(const Json& row) { return make<InfoExpeditionMission>(row); }
  bool init(const Json& row);
  // The player's own mission of this kind, from an entry of the server's list.
  InfoExpeditionMission* dealt(const Json& entry) const;

  // --- The kind
  int getIdx() const { return _kind.idx; }
  int getType() const { return _kind.type; }
  bool isKraken() const { return _kind.type == expedition::krakenType; }
  std::string getTypeTitle() const;
  std::string getTypeDescription() const;
  // How long it takes without a friend's help.
  int getHour() const { return _kind.hour; }
  int getCatFood() const { return _kind.catFood; }

  // --- Its course
  // 0 until it has started.
  int64_t getTimeEnd() const { return _timeEnd; }
  bool hasStarted() const { return _timeEnd != 0; }
  bool isRunning() const;
  bool hasEnded() const { return hasStarted() && !isRunning(); }
  // Whether its reward was collected.
  bool isRewardFinsih() const { return _isCollected; }

  // --- What it pays
  int getRewardExpediPoint() const { return _points; }
  int getRewardSpecialMineral() const { return _specialMineral; }
  // The table's rewards, the expedition points and the cat food, for the player to see.
  Vector<InfoItems*> getRewardAll() const;

  // --- Who goes; 0 is nobody
  E_PET getPet() const { return _pet; }
  void setPet(E_PET pet) { _pet = pet; }
  int getFriendIdx() const { return _friendIdx; }
  void setFriendIdx(int useridx) { _friendIdx = useridx; }
  E_PET getFriendPet() const { return _friendPet; }
  void setFriendPet(E_PET pet) { _friendPet = pet; }
  int getFriendPetEvolution() const { return _friendPetEvolution; }
  void setFriendPetEvolution(int evolution) { _friendPetEvolution = evolution; }
  const std::string& getFriendPlatform() const { return _friendPlatform; }
  void setFriendPlatform(std::string platform) { _friendPlatform = std::move(platform); }

 private:
  struct Kind {
    int idx = 0;
    int type = 0;
    std::string titleKey;
    std::string descriptionKey;
    int hour = 0;
    std::string reward;
    int catFood = 0;
  };

  Kind _kind;
  int64_t _timeEnd = 0;
  bool _isCollected = false;
  int _points = 0;
  int _specialMineral = 0;
  E_PET _pet = 0;
  int _friendIdx = 0;
  E_PET _friendPet = 0;
  int _friendPetEvolution = 0;
  std::string _friendPlatform;
};

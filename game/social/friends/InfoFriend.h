#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

class Json;

// Another player in one of the friend lists: a friend, one who is recommended, who has asked, or was found.
class InfoFriend : public Ref {
 public:
  // The days since the last login are counted no further.
  static constexpr int longestAbsence = 7;

  static InfoFriend* create() { return make<InfoFriend>(); }
  // From a player as the server describes him.
  static InfoFriend* create(const Json& player);
  bool init() { return true; }

  int getUseridx() const { return _useridx; }
  void setUseridx(int useridx) { _useridx = useridx; }
  // "aos" or "ios".
  const std::string& getPlatform() const { return _platform; }
  void setPlatform(std::string platform) { _platform = std::move(platform); }
  // It may be empty.
  const std::string& getNickname() const { return _nickname; }
  void setNickname(std::string nickname) { _nickname = std::move(nickname); }
  // Weapon, head, body, cape, hand and foot; a longer list is cut.
  const std::vector<int>& getCostume() const { return _costume; }
  void setCostume(std::vector<int> costume);

  bool getPointReceiveAvailable() const { return _canReceive; }
  void setPointReceiveAvailable(bool available) { _canReceive = available; }
  bool getPointSendAvailable() const { return _canSend; }
  void setPointSendAvailable(bool available) { _canSend = available; }

  // The pet that he lends to expeditions; 0 for none.
  E_PET getUserPet() const { return _pet; }
  void setUserPet(E_PET pet) { _pet = pet; }
  int getUserPetEvolution() const { return _petEvolution; }
  void setUserPetEvolution(int evolution) { _petEvolution = evolution; }

  void setLoginTime(long long seconds) { _loginTime = seconds; }
  // Whole days since his last login; -1 when that is unknown.
  int getLoginDay() const;

  // The mark of a favourite, which only this device knows.
  bool getDibson() const;
  void setDibson(bool isFavourite);
  static void forgetDibson(int useridx);

 private:
  int _useridx = 0;
  std::vector<int> _costume;
  std::string _platform;
  std::string _nickname;
  bool _canReceive = false;
  bool _canSend = false;
  E_PET _pet = 0;
  int _petEvolution = 0;
  long long _loginTime = 0;
};

#pragma once

#include <string>
#include <utility>

#include "game/adventure/records/InfoAdventureFriendAbility.h"
#include "game/adventure/records/InfoAdventureStage.h"

// A friend whose party the guild can borrow.
class InfoAdventureFriend : public Ref {
 public:
  static InfoAdventureFriend* create() { return make<InfoAdventureFriend>(); }
  bool init() { return true; }

  int getUseridx() const { return _useridx; }
  void setUseridx(int useridx) { _useridx = useridx; }
  // "aos" or "ios".
  const std::string& getPlatform() const { return _platform; }
  void setPlatform(std::string platform) { _platform = std::move(platform); }
  // The number by which the server names his party. It holds his own number and his platform.
  int getPartyIdx() const;
  void setUseridxFromPartyIdx(int partyIdx);

  const std::string& getNickName() const { return _nickname; }
  void setNickName(std::string nickname) { _nickname = std::move(nickname); }
  // The level of his own guild, and which pictures show his crew at it.
  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  int getGrade() const;

  // Whether his party has been borrowed already.
  bool isAdventure() const { return _isAdventure; }
  void setIsAdventure(bool isAdventure) { _isAdventure = isAdventure; }
  // Where it runs for this guild; null when it doesn't.
  InfoAdventureStage* getInfoStage() const { return _stage; }
  void setInfoStage(InfoAdventureStage* stage) { _stage = stage; }

  // What his party brings along at his level.
  double getAbilityEffect(E_ADVENTURE_PROPERTY_TYPE type) const;
  InfoAdventureFriendAbility::Effects getListEffect() const;

 private:
  int _useridx = 0;
  std::string _platform;
  std::string _nickname;
  int _level = 0;
  bool _isAdventure = false;
  RefPtr<InfoAdventureStage> _stage;
};

#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/TextManager.h"
#include "game/core/items/InfoItems.h"
#include "game/missions/E_SHORTCUTS.h"

// One step in the chain of special missions.
class InfoSpecialMission : public Ref {
 public:
  static InfoSpecialMission* create() { return make<InfoSpecialMission>(); }
  bool init() { return true; }

  // Its place in the chain, from 1.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The goal as the player reads it.
  std::string getContent() const { return TextManager::getInstance()->text(_contentKey); }
  void setContent(std::string key) { _contentKey = std::move(key); }
  E_SHORTCUTS getShortcutType() const { return _shortcut; }
  void setShortcutType(E_SHORTCUTS shortcut) { _shortcut = shortcut; }
  // Whether the server pays the reward, as it must for what lies in its wallet.
  bool isServerReward() const { return _isServerReward; }
  void setIsServerReward(bool isServerReward) { _isServerReward = isServerReward; }
  Vector<InfoItems*> getListMissionReward() const { return _reward; }
  void setListMissionReward(Vector<InfoItems*> reward) { _reward = std::move(reward); }

 private:
  int _idx = 0;
  std::string _contentKey;
  E_SHORTCUTS _shortcut = E_SHORTCUTS::NONE;
  bool _isServerReward = false;
  Vector<InfoItems*> _reward;
};

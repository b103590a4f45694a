#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

class InfoItems;
class Json;

// One goal of a growth pass, with a reward for everybody and one for who has bought the pass.
class InfoProductGrowth : public Ref {
 public:
  // The tracks: the highest floor of the normal world, and the record in the prison.
  static constexpr const char* floorTrack = "FLOOR";
  static constexpr const char* prisonTrack = "PRISON_FLOOR";

  InfoProductGrowth();
  ~InfoProductGrowth() override;
  static InfoProductGrowth* create(const Json& row) { return make<InfoProductGrowth>(row); }
  bool init(const Json& row);

  // The track, and the level within it. Each level is a pass of its own.
  const std::string& getType() const { return _type; }
  int getLevel() const { return _level; }
  // The product that is this level's pass, and the goal's number within it, from 1 on.
  int getIdxCash() const { return _idxCash; }
  int getIdx() const { return _idx; }

  // The progress that the goal asks for, and whether the player has made it.
  int getCondition() const { return _condition; }
  bool isReached() const;

  const Vector<InfoItems*>& getItemsFree() const { return _itemsFree; }
  const Vector<InfoItems*>& getItemsCash() const { return _itemsCash; }
  // Whether the server knows the two rewards as taken.
  bool isRewardFree() const { return _isFreeTaken; }
  void setRewardFree(bool isTaken) { _isFreeTaken = isTaken; }
  bool isRewardCash() const { return _isCashTaken; }
  void setRewardCash(bool isTaken) { _isCashTaken = isTaken; }
  bool isDone() const { return _isFreeTaken && _isCashTaken; }

 private:
  std::string _type;
  int _level = 0;
  int _idx = 0;
  int _idxCash = 0;
  int _condition = 0;
  bool _isFreeTaken = false;
  bool _isCashTaken = false;
  Vector<InfoItems*> _itemsFree;
  Vector<InfoItems*> _itemsCash;
};

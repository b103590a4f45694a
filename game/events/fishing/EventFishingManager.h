#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"

class InfoBoard;
class ServerReply;
namespace ModelInfo {
class InfoQuest;
}

// The fishing event: bait catches fish, their points buy throws on a board, and its tiles pay pearls for
// skins. The server draws the catches and throws; this is what the game knows of it.
class EventFishingManager : public TovSingleton<EventFishingManager> {
 public:
  static constexpr int fishKinds = 4;

  // A code is one of diceResult.
  using Done = StoredCallback<bool, int>;
  // Also gets the catches: a JSON list with the "type" and the "point" of each.
  using FishingDone = StoredCallback<bool, int, std::string>;
  // Also gets the number that was thrown, and the item text of what it has paid.
  using DiceDone = StoredCallback<bool, int, int, std::string>;

  EventFishingManager();
  ~EventFishingManager() override;

  bool init() override;
  void setLoadQuest();
  void setLoadBoard();

  const Vector<ModelInfo::InfoQuest*>& getListQuest() const { return _quests; }
  const Vector<InfoBoard*>& getListBoard() const { return _board; }
  int getBoardPosition() const { return _position; }
  int getBoardDicePrice() const { return _dicePrice; }

  int getPointCount() const { return _points; }
  void setPointCount(int count);
  int getBaitCount() const { return _bait; }
  void setBaitCount(int count);
  int getPearlCount() const { return _pearls; }
  void setPearlCount(int count);

  // How much bait a day allows to buy, what is left of that (perhaps less than 0), and the coins for one.
  int getBaitBuyMax() const { return _baitBuyMax; }
  int getBaitBuyRemaining() const { return _baitBuyMax - _baitBought; }
  int getBaitBuyPrice() const { return _baitPrice; }

  void requestInfo(Done::Function done);
  void requestBuyBait(int count, Done::Function done);
  // Casts that many times. The reply also pays the quests that are done.
  void requestFishing(int count, FishingDone::Function done);
  void requestBoardInfo(Done::Function done);
  void requestBoardDice(DiceDone::Function done);

 private:
  void responseInfo(const ServerReply& reply);
  void responseBuyBait(const ServerReply& reply);
  void responseFishing(const ServerReply& reply);
  void responseBoardInfo(const ServerReply& reply);
  void responseBoardDice(const ServerReply& reply);
  void readBaitShop(const ServerReply& reply);
  void readQuests(const ServerReply& reply);
  void readStanding(const ServerReply& reply);

  int _points = 0;
  int _pearls = 0;
  int _bait = 0;
  int _baitBought = 0;
  int _baitBuyMax = 0;
  int _baitPrice = 0;
  int _position = 0;
  int _dicePrice = 0;
  Vector<ModelInfo::InfoQuest*> _quests;
  Vector<InfoBoard*> _board;
  Done _infoDone, _baitDone, _boardInfoDone;
  FishingDone _fishingDone;
  DiceDone _diceDone;
};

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

// The board game event: points buy throws of a die, and the tiles pay candy for skins. The server throws,
// moves and pays; this is what the game knows of it.
class EventBoardGameManager : public TovSingleton<EventBoardGameManager> {
 public:
  // A code is one of diceResult.
  using Done = StoredCallback<bool, int>;
  // Also gets the number that was thrown, and the item text of what it has paid.
  using DiceDone = StoredCallback<bool, int, int, std::string>;

  EventBoardGameManager();
  ~EventBoardGameManager() override;

  bool init() override;
  void setLoadQuest();
  void setLoadBoard();

  const Vector<ModelInfo::InfoQuest*>& getListQuest() const { return _quests; }
  const Vector<InfoBoard*>& getListBoard() const { return _board; }
  int getBoardPosition() const { return _position; }

  int getTotalCandy() const { return _candy; }
  void setTotalCandy(int count);
  int getTotalPoint() const { return _point; }
  void setTotalPoint(int count);

  // The videos that were watched today, and how many a day allows.
  int getAdsNow() const { return _adsNow; }
  int getAdsMax() const { return _adsMax; }

  // Its reply also pays the quests that are done.
  void requestBoardInfo(Done::Function done);
  // Throws the die.
  void requestBoardReward(DiceDone::Function done);
  // Fetches the points for a video.
  void requestBoardAds(Done::Function done);

 private:
  void responseBoardInfo(const ServerReply& reply);
  void responseBoardReward(const ServerReply& reply);
  void responseBoardAds(const ServerReply& reply);
  void readStanding(const ServerReply& reply);
  void readQuests(const ServerReply& reply);

  int _position = 0;
  int _candy = 0;
  int _point = 0;
  int _adsNow = 0;
  int _adsMax = 0;
  Vector<ModelInfo::InfoQuest*> _quests;
  Vector<InfoBoard*> _board;
  Done _infoDone, _adsDone;
  DiceDone _diceDone;
};

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"

class ServerReply;

// The draw from a box whose best prizes are limited, and the bonus track that its draws climb. The server
// holds box, coins and counts; this is the copy of its last reply.
class EventDrawLimitManager : public TovSingleton<EventDrawLimitManager> {
 public:
  // The code is the server's, or `noAnswer`.
  using Done = std::function<void(bool succeeded, int code)>;
  using DrawDone = std::function<void(bool succeeded, int code, std::string reward)>;
  static constexpr int noAnswer = -1, tooFewCoins = 0, eventOver = 2;

  // One kind of prize in the box.
  struct elementInfo {
    bool isLimited() const { return itemLimit != -1; }

    int boxIdx = 0;
    int itemIdx = 0;
    int typeParams = 0;
    std::string itemCount;
    // How many are left.
    int itemLimit = 0;
    // In hundredths of a percent.
    int itemChance = 0;
  };
  // One level of the bonus track, counted from 1.
  struct elementBonus {
    int idx = 0;
    // The draws that it needs beyond those of all lower levels.
    int count = 0;
    int itemIdx = 0;
    int typeParams = 0;
    std::string itemCount;
  };

  bool init() override;
  // While the event runs, for who has climbed high enough.
  static bool isOffered();
  // Reads the bonus track.
  void setLoadFixed();

  std::vector<elementInfo> getListItems() const { return _items; }
  // Whether this is one of the box's limited prizes.
  bool isBestItem(int itemIdx, int typeParams, const std::string& count) const;
  // Something can be drawn or claimed, or the player has yet to see the box.
  bool isReddotCondition() const;
  // When the stock is filled again; 0 before the first reply.
  long long getTimeReset() const { return _timeReset; }
  int getCoin() const { return _coin; }
  // For the balance that another feature's reply brings.
  void setCoin(int balance) { _coin = balance; }

  std::vector<elementBonus> getListBonus() const { return _bonuses; }
  int getDrawTotal() const { return _drawTotal; }
  // The level to claim next; one above the last when all are claimed.
  int getDrawBonusIdx() const { return _bonusIdx; }
  // The level that the track shows, with the draws made towards it and those that it needs.
  int getDrawBonusLevel() const;
  int getDrawBonusCount() const;
  int getDrawBonusMax() const;
  // Null when all levels are claimed.
  const elementBonus* getNextBonus() const;
  bool isBonusClaimable() const;

  void requestInfo(Done done);
  void requestDraw(int count, int boxIdx, DrawDone done);
  // The server wants the level's `count`.
  void requestDrawBonus(int count, Done done);

 private:
  const elementBonus* bonusOf(int level) const;

  void responseInfo(const ServerReply& reply);
  void responseDraw(const ServerReply& reply);
  void responseDrawBonus(const ServerReply& reply);
  void readBox(const ServerReply& reply);
  void readCounts(const ServerReply& reply);
  void readClaims(const ServerReply& reply);

  long long _timeReset = 0;
  int _coin = 0;
  int _drawTotal = 0;
  int _bonusIdx = 0;
  std::vector<elementInfo> _items;
  std::vector<elementBonus> _bonuses;
  StoredCallback<bool, int> _infoDone;
  StoredCallback<bool, int, std::string> _drawDone;
  StoredCallback<bool, int> _bonusDone;
};

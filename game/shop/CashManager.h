#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/player/E_PLACE.h"
#include "game/shop/offers/InfoProductBanner.h"

class InfoItems;
class InfoProduct;
class InfoProductGrowth;
class ServerReply;

// The catalogue of all shops, and what the player has taken from it. Whoever sells a product does it so:
//
//   CashManager::getInstance()->grantProduct(idx, PopupLoading::whenAnswered(this, &PopupGift::callbackBuy));
//
// Each topic below has a .cpp of its own.
class CashManager : public TovSingleton<CashManager> {
 public:
  using Done = std::function<void(bool succeeded)>;

  CashManager();
  ~CashManager() override;
  bool init() override;

  // --- The catalogue ---

  // Reads the products anew. Who holds one of the old records may keep it.
  void setLoad();
  // Null when there is none. It needn't be on sale.
  InfoProduct* getProduct(int idx) const;
  // What a shop offers now, in the order of the table.
  Vector<InfoProduct*> getProductGroup(int group) const;
  // The items of a text that holds a list.
  static Vector<InfoItems*> getItemsConvert(const std::string& text);

  // --- Taking a product ---

  // The codes with which the server refuses a product that isn't open to the player, and one whose limit is
  // used up; -1 is a failure without a code.
  static constexpr int notOffered = 0, soldOut = 2;
  using Granted = std::function<void(bool succeeded, int code, int idx)>;
  // Tells the server, and then gives the player the product's items, with the toast. One at a time.
  void grantProduct(int idx, Granted done);

  // How often a limited product may still be taken; 0 until the server has said.
  int getPurchaseRemaining(int idx) const;
  void setPurchaseRemaining(int idx, int count) { _remaining[idx] = count; }
  bool isSoldOut(const InfoProduct& product) const;
  void requestPurchaseRemainingAll(Done done);
  // Succeeds when the product may still be taken.
  void requestPurchaseRemaining(int idx, std::function<void(bool succeeded, int code)> done);
  // Fetches the balances of costume coins and material.
  void requestInfo(Done done);

  // Whether a world's shop button says "new"; NONE sets both worlds.
  bool isNewIcon(E_PLACE place) const;
  void setNewIcon(bool isNew, E_PLACE place);

  // --- The banner package (offers/CashManagerBanner.cpp) ---

  // The steps, the number and the grade of the package that the server has sent last.
  Vector<InfoProductBanner*> getBannerAll() const { return _bannerSteps; }
  int getBannerIdx() const { return _bannerIdx; }
  int getBannerGrade() const { return _bannerGrade; }
  // Chooses the grade that the next request asks for.
  void setBannerGrade(int grade) { _bannerGrade = grade; }
  // Seconds; below 0 when it is over.
  int getBannerTimeRemaining() const;
  // Switches the red dot for a package that the player hasn't looked at.
  static void setBannerNew(bool isNew);
  void requestBannerInfo(Done done);
  void requestBannerBonusReceive(Done done);

  // --- The bonus for the first purchase ---

  // Any other result, also the -1 before the first answer, means that there is nothing to offer.
  static constexpr int firstBonusWaiting = 0, firstBonusUnearned = 1;
  int getFirstBonusResult() const { return _firstBonusResult; }
  bool isFirstBonusOffered() const;
  void requestFirstBonusInfo(Done done);
  void requestFirstBonusReceive(std::function<void(bool succeeded, std::string items)> done);

  // --- Daily products, and the time without ads ---

  // The days that are left of a daily product; 0 when the player hasn't got it.
  int getDailyDate(int idx) const;
  void setDailyDate(int idx, int days);
  // Whether today's reward waits: of one product, and of any.
  bool isDailyReceive(int idx) const;
  // Whether it is a daily product that the player has, and whether its reward of today waits too.
  bool isDailyHeld(const InfoProduct& product) const;
  bool isDailyWaiting(const InfoProduct& product) const;
  bool isDailyReceiveAll() const;
  void setDailyReceive(int idx, bool isWaiting) { _dailyWaiting[idx] = isWaiting; }
  // Until its reply no daily product is owned.
  void requestDailyInfo(Done done);
  void requestDailyReceive(int idx, std::function<void(bool succeeded, int idx, std::string items)> done);

  // It is set by its end, in seconds since the epoch, and read as the seconds left: 0 or less when it is
  // over.
  void setAdsfreeTime(int64_t end) { _adsfreeEnd = end; }
  int getAdsfreeTime() const;

  // --- Growth passes. A track has levels; each is a pass, named by its product, with goals of its own ---

  // Reads the goals anew, all as not taken.
  void setLoadGrowth();
  const Vector<InfoProductGrowth*>& getGrowthAll() const { return _growth; }
  // The goals of a track, or of one of its levels, the easiest first.
  Vector<InfoProductGrowth*> getGrowthGroup(const std::string& track) const;
  Vector<InfoProductGrowth*> getGrowthGroup(const std::string& track, int level) const;
  // Null when the pass has no goal of that number.
  InfoProductGrowth* getGrowth(int idx, int pass) const;
  // The level of the last goal that the player has reached, and the track's highest; both at least 1.
  int getGrowthNowLevel(const std::string& track) const;
  int getGrowthMaxLevel(const std::string& track) const;
  // The pass of a level; 0 when there is none.
  int getGrowthToIdxCash(const std::string& track, int level) const;
  // Whether something waits that the player may take: at a goal, or anywhere on a track.
  bool isGrowthReward(const InfoProductGrowth& goal) const;
  bool isGrowthReward(const std::string& track) const;
  // Whether all rewards of both kinds were taken.
  bool isGrowthFinish(const std::string& track) const;
  // Fetches what was taken of a pass, or with 0 of all.
  static constexpr int allGrowthPasses = 0;
  void requestGrowthInfo(int pass, std::function<void(bool succeeded, bool isBought)> done);
  // Takes what the server still owes for a goal. The goal shows that only after the next info.
  void requestGrowthReceive(int pass, int idx, Done done);

  // --- Histories, which the device saves ---

  // How many products the player has taken in all.
  int getHistoryTotal() const;
  void setHistoryTotal(int count);
  void addHistoryTotal();
  // How often he has taken one product.
  int getHistoryProduct(int idx) const;
  void addHistoryProduct(int idx);
  // How often its offer was shown to him.
  int getHistoryAds(int idx) const;
  void addHistoryAds(int idx);
  // The two as the cloud save has them. Reading one drops the products that are gone, here too.
  std::string getHistoryProductCloud();
  void setHistoryProductCloud(const std::string& text);
  std::string getHistoryAdsCloud();
  void setHistoryAdsCloud(const std::string& text);

 private:
  // A product on its way to the player. Only its request holds it, so it ends when that is dropped.
  struct Grant;
  void reportGrant(const std::shared_ptr<Grant>& grant);
  void completeGrant(const Grant& grant, const std::string& balances);
  void endGrant(const Grant& grant, bool succeeded, int code);
  void responseDailyInfo(const ServerReply& reply);
  void responseGrowthInfo(const ServerReply& reply);
  void responseBannerInfo(const ServerReply& reply);
  // The end of the paths that name the player by both his id and his number.
  static std::string playerInPath();

  Vector<InfoProduct*> _products;

  std::weak_ptr<Grant> _grant;
  // The products that were reported to the server without an answer.
  std::set<int> _unanswered;
  std::map<int, int> _remaining;
  StoredCallback<bool> _remainingDone;
  StoredCallback<bool> _infoDone;
  bool _isNew = false;
  bool _isNewDevil = false;

  Vector<InfoProductBanner*> _bannerSteps;
  int _bannerIdx = 0;
  int _bannerGrade = 0;
  int64_t _bannerEnd = 0;
  StoredCallback<bool> _bannerInfoDone;
  StoredCallback<bool> _bannerBonusDone;

  int _firstBonusResult = -1;
  int _firstBonusVersion = -1;
  StoredCallback<bool> _firstBonusInfoDone;
  StoredCallback<bool, std::string> _firstBonusReceiveDone;

  std::map<int, int> _dailyDays;
  std::map<int, bool> _dailyWaiting;
  // Lives while a day's reward is on its way, during which nothing else is granted.
  std::weak_ptr<int> _dailyInHand;
  StoredCallback<bool> _dailyInfoDone;
  StoredCallback<bool, int, std::string> _dailyReceiveDone;
  int64_t _adsfreeEnd = 0;

  Vector<InfoProductGrowth*> _growth;
  StoredCallback<bool, bool> _growthInfoDone;
  StoredCallback<bool> _growthReceiveDone;
};

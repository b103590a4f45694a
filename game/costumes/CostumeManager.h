#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/player/Kinds.h"

class InfoCostume;
class ServerReply;

// Which costumes the player owns, wears and rents. Their bonuses stand in the formulas, which ask here.
class CostumeManager : public TovSingleton<CostumeManager> {
 public:
  // The values of E_COSTUME. The five wear parts of one number form the set of that number.
  enum Part : E_COSTUME { HEAD = 1, BODY, CAPE, HAND, FOOT, JEWEL, SETITEM };
  // The part of that name, such as "CAPE"; HEAD for any other text.
  static E_COSTUME partOf(std::string_view name);
  // The highest number that a costume has in the table. Whoever adds one beyond it raises this, and nothing
  // else.
  static constexpr E_COSTUME_IDX lastNumber = 40;
  static constexpr bool exists(E_COSTUME part, E_COSTUME_IDX number) {
    return part >= HEAD && part <= SETITEM && number >= 1 && number <= lastNumber;
  }
  // Number 40 of each part is its legend costume, whose owned value is its level.
  static constexpr E_COSTUME_IDX legend = 40;
  static constexpr int maxLegendLevel = 5;
  // Everybody starts with the first costume of each part.
  static constexpr E_COSTUME_IDX plain = 1;
  // Beelzebub gives this jewel in the prison; it is not for sale.
  static constexpr E_COSTUME_IDX giftedJewel = 18;
  // What the server pays for a video.
  static constexpr int videoCoins = 5;

  CostumeManager();
  ~CostumeManager() override;
  bool init() override;

  // Reads the catalogue anew, after a change of the tables.
  void setLoad();
  // Sorted by part, and within it as the table says.
  Vector<InfoCostume*> getCostumeAll() const;
  // The costumes of one part, in the order of its list.
  Vector<InfoCostume*> getCostumeType(E_COSTUME part) const;
  Vector<InfoCostume*> getCostumeType(const std::string& partName) const;
  // Null for a number that the catalogue lacks.
  InfoCostume* getCostume(E_COSTUME part, E_COSTUME_IDX number) const;
  // The path of a costume's icon; "" for a set.
  std::string getIconPath(E_COSTUME part, E_COSTUME_IDX number) const;

  // Above 0 when owned; for a set: whether its aura was bought.
  int getExist(E_COSTUME part, E_COSTUME_IDX number) const {
    return exists(part, number) ? _exist[part][number] : 0;
  }
  void setExist(E_COSTUME part, E_COSTUME_IDX number, int value);
  // The costume that is worn, or the active set; 0 means none.
  E_COSTUME_IDX getEquip(E_COSTUME part) const { return isPart(part) ? _equip[part] : 0; }
  void setEquip(E_COSTUME part, E_COSTUME_IDX number);
  // The player's own costume that he last took off, which he wears again when a rental ends.
  E_COSTUME_IDX getOwnBefore(E_COSTUME part) const { return isPart(part) ? _ownBefore[part] : 0; }
  void setOwnBefore(E_COSTUME part, E_COSTUME_IDX number);
  // Sets can't be rented.
  E_COSTUME_IDX getRent(E_COSTUME part) const { return isPart(part) ? _rent[part] : 0; }
  void setRent(E_COSTUME part, E_COSTUME_IDX number, bool save);
  // The seconds that are left of a rental.
  long long getRentTime(E_COSTUME part) const { return isPart(part) ? _rentTime[part] : 0; }
  void setRentTime(E_COSTUME part, long long seconds, bool save);
  // How often the player has rented the costume, as the server counts.
  int getRentCount(E_COSTUME part, E_COSTUME_IDX number) const {
    return exists(part, number) ? _rentCount[part][number] : 0;
  }
  void setRentCount(E_COSTUME part, E_COSTUME_IDX number, int count);
  // How many videos will still pay costume coins.
  int getAdsCount() const { return _adsCount; }
  void setAdsCount(int count);

  // Owned; a set also needs its aura.
  bool isExist(E_COSTUME part, E_COSTUME_IDX number) const;
  // Whether a set is owned, with or without its aura.
  bool isExistSet(E_COSTUME_IDX number) const;
  // Whether its bonus applies: an owned costume gives it also while another one is worn. A set gives it
  // only while it is the active one.
  bool isEquip(E_COSTUME part, E_COSTUME_IDX number) const;
  // Whether a costume is rented and not owned.
  bool isRent(E_COSTUME part, E_COSTUME_IDX number) const;

  // Whether all sets are complete, auras or not.
  bool isExistAll() const;

  int getExistTypeCount(E_COSTUME part) const;
  int getExistCount() const;
  int getExistAuraCount() const { return getExistTypeCount(SETITEM); }
  int getLegendLevel(E_COSTUME part) const;
  // The legend level that the player's collection of the part allows.
  int getLegendEnableLevel(E_COSTUME part) const;
  // Wear parts with a legend level.
  int getLegendCount() const;

  // The costume is the player's from now on, which ends a rental of it; for a set it is the aura. Saves.
  void own(E_COSTUME part, E_COSTUME_IDX number);
  // Tells the games service, the stories and the tutorial of a costume that has joined the collection.
  void announce(E_COSTUME part, E_COSTUME_IDX number) const;
  // The hero wears the costume, or takes up the set's aura, on every screen. Saves.
  void wear(E_COSTUME part, E_COSTUME_IDX number);
  // He wears it for a day, in place of the part's earlier rental. Saves.
  void rentForADay(E_COSTUME part, E_COSTUME_IDX number);
  // Shows the story of the complete wardrobe, once it is complete.
  void showCollectorsStory() const;

  // --- The server, which decides every purchase (CostumeManagerRequests.cpp) ---------------------------
  using Done = std::function<void(bool succeeded)>;
  // The result is -1 when no sound answer came, and 0 when the player can't pay.
  using Bought = std::function<void(bool succeeded, int result)>;
  // Also tells how many coins or stones the player got.
  using Counted = std::function<void(bool succeeded, int count)>;

  // Fetches the balances, the honors and stones, and the counts of rentals and videos.
  void requestInfo(Done done);
  // Claims the coins for a video.
  void requestAds(Counted done);
  void requestRent(E_COSTUME part, E_COSTUME_IDX number, int price, Done done);
  void requestBuy(E_COSTUME part, E_COSTUME_IDX number, Bought done);
  void requestAuraBuy(E_COSTUME part, E_COSTUME_IDX number, Bought done);
  // Buys one level for honor points.
  void requestHonorBuy(E_HONOR honor, int price, Done done);
  // Buys one level for coins and material.
  void requestLegendBuy(E_COSTUME part, E_COSTUME_IDX number, int price, int material, Done done);
  // The price is that of one stone, in what stone::E_COIN_TYPE names.
  void requestStoneBuy(E_ENCHANT_STONE stone, int count, int price, int coinType, Counted done);

 private:
  void responseInfo(const ServerReply& reply);
  void responseAds(const ServerReply& reply);
  void responseRent(const ServerReply& reply);
  void responseBuy(const ServerReply& reply);
  void responseAuraBuy(const ServerReply& reply);
  void responseHonorBuy(const ServerReply& reply);
  void responseLegendBuy(const ServerReply& reply);
  void responseStoneBuy(const ServerReply& reply);

  static bool isPart(E_COSTUME part) { return part >= HEAD && part <= SETITEM; }
  static bool isRentable(E_COSTUME part) { return part >= HEAD && part <= JEWEL; }

  Vector<InfoCostume*> _catalogue;
  // These go by part, and the first two then by number.
  std::array<std::array<int, lastNumber + 1>, SETITEM + 1> _exist{};
  std::array<std::array<int, lastNumber + 1>, SETITEM + 1> _rentCount{};
  std::array<E_COSTUME_IDX, SETITEM + 1> _equip{};
  std::array<E_COSTUME_IDX, SETITEM + 1> _ownBefore{};
  std::array<E_COSTUME_IDX, SETITEM + 1> _rent{};
  std::array<int, SETITEM + 1> _rentTime{};
  int _adsCount = 0;

  StoredCallback<bool> _infoDone, _rentDone, _honorDone, _legendDone;
  StoredCallback<bool, int> _adsDone, _buyDone, _auraDone, _stoneDone;
};

#pragma once

#include <string>

template <class T>
class OneInstance;

// Every currency of the player.
//
// Gold and keys of both worlds are big numbers: a setter adds its text, or subtracts it when it begins with
// '-'. Gems, points and cubes are counts, to which a setter adds; a change below 0 doesn't happen. The other
// balances are set as they are. Only with `save` does a setter write to the store.
class UserInfoMoney {
 public:
  static UserInfoMoney* getInstance();
  static void destroyInstance();
  virtual ~UserInfoMoney() = default;

  // Read the saved balances.
  void initGold();
  void initKey();
  void initGem();
  void initPoint();
  void initCube();
  void initCostumeCoupon();
  void initMonsterSoulPiece();
  // Writes what may have changed without being saved.
  void saveData() const;

  // A revival of the world: its gold starts anew.
  void resetNormal() { _gold = startGold; }
  void resetDevil() { _devilGold = startGold; }

  const std::string& getGold() const { return _gold; }
  void setGold(const std::string& amount, bool save, bool refresh);
  void setGoldZero(bool save);
  const std::string& getKey() const { return _key; }
  void setKey(const std::string& amount, bool save);
  void setKey(double amount, bool save);
  void setKeyZero();
  const std::string& getDevilGold() const { return _devilGold; }
  void setDevilGold(const std::string& amount, bool save, bool refresh);
  void setDevilGoldZero(bool save);
  const std::string& getDevilKey() const { return _devilKey; }
  void setDevilKey(const std::string& amount, bool save);
  void setDevilKey(double amount, bool save);
  void setDevilKeyZero();

  // The most digits that the balance ever had.
  int getGoldLength() const { return _goldLength; }
  int getKeyLength() const { return _keyLength; }
  int getGemLength() const { return _gemLength; }

  int getGem() const;
  void setGem(int change, bool save);
  int getPoint() const;
  void setPoint(int change, bool save);
  int getCube() const;
  void setCube(int change, bool save);
  int getCostumeCoupon() const;
  // The new count, not a change; always saved.
  void setCostumeCoupon(int count);
  int getMonsterSoulPiece() const;
  // Changes the pieces, never to below 0, and always saves them.
  void setMonsterSoulPiece(int change);

  // Balances that the server holds: decimal text, replaced by every reply that names them.
  const std::string& getCostumeCoin() const { return _costumeCoin; }
  void setCostumeCoin(const std::string& balance);
  const std::string& getMaterial() const { return _material; }
  void setMaterial(const std::string& balance);
  const std::string& getHelltrium() const { return _helltrium; }
  void setHelltrium(const std::string& balance);
  const std::string& getHonorPoint() const { return _honorPoint; }
  void setHonorPoint(const std::string& balance);
  const std::string& getFriendship() const { return _friendship; }
  void setFriendship(const std::string& balance);
  const std::string& getExpedition() const { return _expedition; }
  void setExpedition(const std::string& balance);
  const std::string& getEventTicket() const { return _eventTicket; }
  void setEventTicket(const std::string& balance) { _eventTicket = balance; }
  int getEventRaceSkinTicket() const { return _eventRaceSkinTicket; }
  void setEventRaceSkinTicket(int count) { _eventRaceSkinTicket = count; }

 private:
  friend class OneInstance<UserInfoMoney>;
  static constexpr const char* startGold = "100";

  UserInfoMoney() = default;

  std::string _gold = "0";
  std::string _key = "0";
  std::string _devilGold;
  std::string _devilKey = "0";
  int _goldLength = 0;
  int _keyLength = 0;
  int _gemLength = 0;

  int _gem = 0;
  int _point = 0;
  int _cube = 0;
  int _costumeCoupon = 0;
  int _monsterSoulPiece = 0;

  std::string _costumeCoin;
  std::string _material;
  std::string _helltrium;
  std::string _honorPoint;
  std::string _friendship = "0";
  std::string _expedition = "0";
  std::string _eventTicket = "0";
  int _eventRaceSkinTicket = 0;
};

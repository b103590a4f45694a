#pragma once

#include <set>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"

class InfoItems;
class Json;
class ServerReply;
enum class E_ITEMS;

// Everything that the player can get, and the one way in which he gets it:
//
//   ItemsManager::getInstance()->applyReply(reply, true);
//
// An item text is a JSON object, or a list of them, with "idx", "count" and, where a kind has several,
// "type_params". What names no item that this version of the game knows is left out.
class ItemsManager : public TovSingleton<ItemsManager> {
 public:
  ItemsManager();
  ~ItemsManager() override;

  bool init() override;
  // Reads the item table anew.
  void setLoad();

  // A record of the caller's own, without a count; null when there is no such item.
  InfoItems* getItems(int idx) const;
  InfoItems* getItems(E_ITEMS idx) const { return getItems(static_cast<int>(idx)); }
  // The same with a count. Type parameters of 0 leave those of the catalogue, where minerals have theirs.
  template <class Item>
  InfoItems* getItems(Item idx, const std::string& count, int typeParams = 0) const {
    return complete(getItems(idx), count, typeParams);
  }
  template <class Item>
  InfoItems* getItems(Item idx, int count, int typeParams = 0) const {
    return complete(getItems(idx), std::to_string(count), typeParams);
  }
  // The item that an object names, or a text with one; null when it names none.
  InfoItems* getConvert(const Json& object) const;
  InfoItems* getConvert(const std::string& text) const;
  // The items that a text with one or several objects names.
  Vector<InfoItems*> getConvertArray(const std::string& text) const;

  // Grants the "_reward" of a reply, then takes over the balances in its "_items".
  void applyReply(const ServerReply& reply, bool toast);

  // Rewards add to what the player has. With the toast he sees them.
  void setReward(const std::string& text, bool toast);
  void setReward(const Vector<InfoItems*>& items, bool toast);
  void setReward(InfoItems* item, bool toast);
  void setReward(E_ITEMS idx, int typeParams, const std::string& count, bool toast);
  void setReward(E_ITEMS idx, int typeParams, int count, bool toast);
  void setApplyReward(InfoItems* item);

  // Balances, which only the server knows, take the place of what the player had.
  void setItemsCurrency(const std::string& text);
  void setItemsCurrency(InfoItems* item);

 private:
  static InfoItems* complete(InfoItems* item, const std::string& count, int typeParams);
  // Grants one item (ItemsManagerReward.cpp).
  static void addToPlayer(const InfoItems& item);

  // One record a table row.
  Vector<InfoItems*> _catalogue;
  // Numbers of the bundles that are being opened.
  std::set<int> _opened;
};

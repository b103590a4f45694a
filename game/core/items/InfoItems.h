#pragma once

#include <string>
#include <utility>

#include "engine/base/Color.h"
#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

// An amount of one kind of thing: a reward, a price or what the player owns. The catalogue has one record
// without a count for each kind; all others are made from it with clone.
class InfoItems : public Ref {
 public:
  static InfoItems* create(int idx);
  virtual bool init(int idx);
  // The same thing without a count.
  virtual InfoItems* clone() const;

  // The item's number in E_ITEMS; 0 means none.
  int getIdx() const { return _idx; }

  // How the player sees it: the name, the picture's path and the colour of the name.
  std::string getText() const;
  std::string getPath() const;
  Rgb getColor() const;
  // The pet of a pet skin.
  E_PET getPet() const;

  // A big number; "" in the catalogue.
  const std::string& getCount() const { return _count; }
  void setCount(std::string count) { _count = std::move(count); }
  void setCount(long long count) { _count = std::to_string(count); }
  // The count as the player reads it: 1.2B, or with its unit for what lasts a while, "24 h".
  std::string getCountText() const;
  // Whether the count is shown with units, as in 1.2B.
  bool isString() const { return _isString; }
  void setString(bool isString) { _isString = isString; }

  // The family, such as "COSTUME"; the kind within it, such as "HEAD"; and which one of that kind.
  const std::string& getType() const { return _type; }
  void setType(std::string type) { _type = std::move(type); }
  const std::string& getTypeDetail() const { return _typeDetail; }
  void setTypeDetail(std::string detail) { _typeDetail = std::move(detail); }
  int getTypeParams() const { return _typeParams; }
  void setTypeParams(int params) { _typeParams = params; }
  // What the server calls the kind.
  void setTypeName(std::string name) { _typeName = std::move(name); }

  // Items that are granted in place of this one.
  const std::string& getReward() const { return _reward; }
  void setReward(std::string reward) { _reward = std::move(reward); }

  // Keys and a path from the table; some have a place for the type parameter.
  void setTextKey(std::string key) { _textKey = std::move(key); }
  void setCommentKey(std::string key) { _commentKey = std::move(key); }
  void setPath(std::string path) { _path = std::move(path); }

  void setServer(bool isServer) { _isServer = isServer; }
  // An item with the version "" is known to every version of the game.
  void setVersion(std::string version) { _version = std::move(version); }
  // Whether this version of the game knows the item.
  bool isVersion() const;

 private:
  // A key or path with the type parameter in its place.
  std::string fill(const std::string& format) const;

  int _idx = 0;
  std::string _textKey;
  std::string _commentKey;
  std::string _path;
  std::string _type;
  std::string _typeDetail;
  std::string _typeName;
  int _typeParams = 0;
  std::string _reward;
  std::string _count;
  bool _isString = false;
  bool _isServer = false;
  std::string _version = "1.0.0";
};

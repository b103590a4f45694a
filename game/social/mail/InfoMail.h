#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

class Json;

namespace ModelInfo {

// A gift that waits on the server. It has two lists of them: an entry of the old one holds a single item, one
// of the new any number.
class InfoMail : public Ref {
 public:
  static InfoMail* create(const Json& entry, bool isApiNew) { return make<InfoMail>(entry, isApiNew); }
  bool init(const Json& entry, bool isApiNew);

  int getIdx() const { return _idx; }
  const std::string& getTitle() const { return _title; }
  // What this version of the game doesn't know is left out.
  const Vector<InfoItems*>& getItemsList() const { return _items; }
  // The moment at which the server throws it away, and whether that is still to come.
  int64_t getItemTimeEnd() const { return _end; }
  bool isLive() const;
  // Whether it stands in the new list. Each list has its own path to fetch a gift.
  bool isApiNew() const { return _isApiNew; }

 private:
  int _idx = 0;
  std::string _title;
  Vector<InfoItems*> _items;
  int64_t _end = 0;
  bool _isApiNew = false;
};

}  // namespace ModelInfo

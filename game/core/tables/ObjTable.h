#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "engine/base/Ref.h"

// A table that the server holds in a newer form.
class ObjTable : public Ref {
 public:
  static ObjTable* create() { return make<ObjTable>(); }
  bool init() { return true; }

  const std::string& getName() const { return _name; }
  void setName(std::string name) { _name = std::move(name); }
  // Where its file is downloaded from.
  const std::string& getUrl() const { return _url; }
  void setUrl(std::string url) { _url = std::move(url); }
  // The size of its file, in bytes.
  int64_t getSize() const { return _size; }
  void setSize(int64_t size) { _size = size; }

 private:
  std::string _name;
  std::string _url;
  int64_t _size = 0;
};

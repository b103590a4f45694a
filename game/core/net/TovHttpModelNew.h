#pragma once

#include <string>
#include <vector>

#include "game/core/JsonText.h"

// One field of a server request. A field without a name is an element of a list of objects.
class TovHttpModelNew {
 public:
  void setData(const std::string& name, const std::string& value);
  void setData(const std::string& name, int value);
  void setDataDouble(const std::string& name, double value) { set(name, value); }
  void setData(const std::string& name, const std::vector<int>& values) { set(name, values); }
  void setData(const std::string& name, const std::vector<double>& values) { set(name, values); }
  void setData(const std::string& name, const std::vector<std::string>& values) { set(name, values); }
  // An object of the members, with or without a name.
  void setData(const std::string& name, const std::vector<TovHttpModelNew>& members, bool isUnnamed);
  // A list of unnamed objects.
  void setDataObjArray(const std::string& name, const std::vector<TovHttpModelNew>& objects);

  // How the fields of a POST and of a GET request are written.
  static JsonText object(const std::vector<TovHttpModelNew>& members);
  std::string queryText() const;

 private:
  void set(const std::string& name, JsonText value, const std::string& queryValue = "");

  std::string _name;
  JsonText _value = "";
  std::string _queryValue;
};

#pragma once

#include <string>

#include "engine/base/Ref.h"

class Json;

// Another game of ours, as its row in the list of games describes it.
class InfoMoreGame : public Ref {
 public:
  static InfoMoreGame* create(const Json& row) { return make<InfoMoreGame>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  const std::string& getName() const { return _name; }
  // Where it is offered: lists of languages, and "all" or one platform.
  const std::string& getCountry() const { return _country; }
  const std::string& getCountryExcept() const { return _countryExcept; }
  const std::string& getPlatform() const { return _platform; }
  const std::string& getIconFileName() const { return _iconFileName; }
  const std::string& getAdsVideoPath() const { return _adsVideoPath; }
  // Its page in the store.
  const std::string& getLink() const { return _link; }

 private:
  int _idx = 0;
  std::string _name;
  std::string _country;
  std::string _countryExcept;
  std::string _platform;
  std::string _iconFileName;
  std::string _adsVideoPath;
  std::string _link;
};

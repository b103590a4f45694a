#include "game/shop/offers/InfoProductBanner.h"

#include <algorithm>

#include "game/core/TextManager.h"
#include "game/core/UtilsString.h"

namespace {

// A download clears its file's place first, so the name must lead neither out of the folder nor to the
// folder.
bool staysInFolder(const std::string& name) {
  if (name.find('\0') != std::string::npos) return false;
  const std::vector<std::string> pieces = UtilsString::split(name + "/", '/');
  return !name.empty() && std::none_of(pieces.begin(), pieces.end(), [](const std::string& piece) {
    return piece.empty() || piece == "." || piece == "..";
  });
}

}  // namespace

std::string InfoProductBanner::getBGLang() const {
  const std::vector<std::string> languages = UtilsString::split(_languages, ',');
  for (const std::string& wanted : {TextManager::getInstance()->getLang(), std::string("en")}) {
    if (std::find(languages.begin(), languages.end(), wanted) != languages.end()) return wanted;
  }
  return "ko";
}

std::string InfoProductBanner::getBGPath() const {
  std::string name = _picture;
  if (const size_t place = name.find("%s"); place != std::string::npos) name.replace(place, 2, getBGLang());
  return staysInFolder(name) ? "Assets/ui/shop_package/" + name : "";
}

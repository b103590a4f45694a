// What the device remembers of the player's purchases. A history is a JSON object with a count for each
// product.

#include "engine/store/Store.h"
#include "game/core/CappedSum.h"
#include "game/core/Json.h"
#include "game/core/JsonText.h"
#include "game/core/TovUtils.h"
#include "game/shop/CashManager.h"

namespace {

// The total is a plain integer, the other two are JSON texts. Saved data hangs on these names:
// under a changed key the counts so far would no longer be found.
constexpr const char* totalKey = "k_pc";
constexpr const char* takenKey = "k_pc_h";
constexpr const char* shownKey = "k_pc_a";

int countIn(const char* key, int idx) {
  return Json::parse(Store::text(key))[std::to_string(idx)].toInt();
}

// Writes the whole object anew, with all other counts carried over. From {"5":2}, one more of
// product 7 makes {"5":2,"7":1}, and one more of product 5 makes {"5":3}.
void countOneMore(const char* key, int idx) {
  const Json history = Json::parse(Store::text(key));
  const std::string counted = std::to_string(idx);
  std::vector<std::string> names = history.names();
  // A product counted for the first time has no name in the object yet, so it is added; its
  // missing count reads as 0 and becomes 1.
  if (std::find(names.begin(), names.end(), counted) == names.end()) names.push_back(counted);

  JsonText written = JsonText::object();
  for (const std::string& name : names)
    written.add(name, cappedSum(history[name].toInt(), name == counted ? 1 : 0));
  Store::setText(key, written.text());
}

// Keeps the counts of products that the catalogue knows and saves the result. The catalogue must
// be loaded by then: with an empty one, every count would be dropped from the device too.
std::string clean(const char* key, const CashManager& catalogue) {
  const Json history = Json::parse(Store::text(key));
  JsonText kept = JsonText::object();
  for (const std::string& name : history.names()) {
    if (catalogue.getProduct(TovUtils::toInt(name))) kept.add(name, history[name].toInt());
  }
  // A saved text that isn't a JSON object comes out as an empty text and not as {}.
  const std::string text = history.isObject() ? kept.text() : "";
  Store::setText(key, text);
  return text;
}

}  // namespace

int CashManager::getHistoryTotal() const {
  return Store::integer(totalKey);
}

void CashManager::setHistoryTotal(int count) {
  Store::setInteger(totalKey, count);
}

void CashManager::addHistoryTotal() {
  setHistoryTotal(cappedSum(getHistoryTotal(), 1));
}

int CashManager::getHistoryProduct(int idx) const {
  return countIn(takenKey, idx);
}

void CashManager::addHistoryProduct(int idx) {
  countOneMore(takenKey, idx);
}

int CashManager::getHistoryAds(int idx) const {
  return countIn(shownKey, idx);
}

void CashManager::addHistoryAds(int idx) {
  countOneMore(shownKey, idx);
}

std::string CashManager::getHistoryProductCloud() {
  return clean(takenKey, *this);
}

void CashManager::setHistoryProductCloud(const std::string& text) {
  // Replaces the device's history as a whole; the counts of the two aren't added up.
  Store::setText(takenKey, text);
}

std::string CashManager::getHistoryAdsCloud() {
  return clean(shownKey, *this);
}

void CashManager::setHistoryAdsCloud(const std::string& text) {
  Store::setText(shownKey, text);
}

/*
 * Keeps two separate things: a wait in seconds with one counter widget, and a saved list of ad
 * types with the time given for each. The wait is not saved; a popup may borrow its widget with
 * lendUiAdsCooldown and gives it back with returnUiAdsCooldown. The list is loaded in init and
 * written whenever a type is really added or removed.
 */
#include "game/shell/ads/AdsErrorManager.h"

#include "game/core/Json.h"
#include "game/core/JsonText.h"
#include "game/core/UtilsDate.h"
#include "game/core/tables/ParameterManager.h"
#include "game/save/Saved.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/stage/StageScene.h"
#include "game/ui/popups/DelegatePopup.h"

namespace {

constexpr const char* savedKey = "e_ads_interstitial";

std::string dayOfMonth(int64_t time) {
  return UtilsDate::getTimeString(time, UtilsDate::CUSTOM, "%d");
}

}  // namespace

AdsErrorManager::AdsErrorManager() = default;
AdsErrorManager::~AdsErrorManager() = default;

bool AdsErrorManager::init() {
  loadListAdsInterstitialError();
  _widget = UIAdsCooldown::create();
  return true;
}

int AdsErrorManager::getAdsCooldownMax() const {
  return ParameterManager::getInstance()->getParameterInteger("ads_play_cooldown");
}

// Despite the name this takes one second off the wait, and stops at 0.
void AdsErrorManager::addAdsCooldown() {
  _adsCooldown = std::max(_adsCooldown - 1, 0);
}

void AdsErrorManager::setAdsCooldown(int seconds, bool show) {
  // fullCooldown is -1 and stands for the length in the parameter table; other values are taken as
  // they are.
  _adsCooldown = seconds == fullCooldown ? getAdsCooldownMax() : seconds;
  if (!show) return;

  // Without a stage the new wait is still kept; only the counter is not shown.
  if (!StageScene::current()) return;
  UtilsScene::getRunningScene()->add(_widget, DelegatePopup::popupTag, DelegatePopup::popupTag);
  _widget->show();
}

void AdsErrorManager::showAdsCooldown() {
  if (_adsCooldown > 0) setAdsCooldown(_adsCooldown, true);
}

void AdsErrorManager::adsCooldownHide() {
  if (_widget->isActiveUI()) _widget->hide();
}

void AdsErrorManager::lendUiAdsCooldown(Node* area, int seconds) {
  _widget->hide();
  // No showing here, because the widget goes into the popup's area and not into the running scene.
  setAdsCooldown(seconds == 0 ? fullCooldown : seconds, false);
  area->add(_widget);
  _widget->show({area->width() / 2, area->height() - 90});
}

void AdsErrorManager::returnUiAdsCooldown() {
  if (!_widget->isActiveUI()) return;
  adsCooldownHide();
  setAdsCooldown(_adsCooldown, true);
}

bool AdsErrorManager::isErrorAdsInterstitial(E_ADS_INTERSTITIAL_TYPE type) {
  checkAdsInterstitialErrorTime();
  return _errors.contains(type);
}

E_ADS_INTERSTITIAL_TYPE AdsErrorManager::getAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE type) {
  return isErrorAdsInterstitial(type) ? type : E_ADS_INTERSTITIAL_TYPE::NONE;
}

void AdsErrorManager::addAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE type, int64_t time) {
  // emplace leaves an existing entry alone, so a type keeps its first time and a repeat saves
  // nothing.
  if (_errors.emplace(type, time).second) saveListAdsInterstitialError();
}

void AdsErrorManager::removeAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE type) {
  if (_errors.erase(type)) saveListAdsInterstitialError();
}

void AdsErrorManager::checkAdsInterstitialErrorTime() {
  const std::string today = dayOfMonth(UtilsDate::getTime());
  std::erase_if(_errors, [&](const auto& error) { return dayOfMonth(error.second) != today; });
}

void AdsErrorManager::loadListAdsInterstitialError() {
  const Json saved = Json::parse(Saved::text(savedKey));
  for (const Json error : saved["Error"])
    _errors.emplace(E_ADS_INTERSTITIAL_TYPE(error["type"].toInt()), error["time"].toTime());
  checkAdsInterstitialErrorTime();
  // Writes the list back so that entries just dropped leave the save as well.
  saveListAdsInterstitialError();
}

void AdsErrorManager::saveListAdsInterstitialError() const {
  JsonText errors = JsonText::list();
  for (const auto& [type, time] : _errors)
    errors.add(JsonText::object({{"type", static_cast<int>(type)}, {"time", time}}));
  Saved::set(savedKey, JsonText::object({{"Error", errors}}).text());
}

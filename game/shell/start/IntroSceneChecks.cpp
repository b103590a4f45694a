/*
 * Decides from the parameters whether the start may go on, and asks the server for its time and
 * for the summary of contents. The two checks hold the start back simply by not finishing their
 * step, so the timer never sees all jobs done. A failed request hands its own method to showRetry,
 * which calls it again.
 */
#include "engine/app/Engine.h"
#include "game/core/Json.h"
#include "game/core/Settings.h"
#include "game/core/tables/ParameterManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/start/IntroScene.h"
#include "game/shell/start/StartRequests.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// The whole service, or only this version of the game.
bool isUnderMaintenance() {
  const auto* parameters = ParameterManager::getInstance();
  if (parameters->getParameterInteger("maintainance") == 1) return true;
  // Versions are compared as whole texts: a list of ["1.2"] stops 1.2 but not 1.2.1.
  for (const Json version : Json::parse(parameters->getParameterString("maintainance_version"))) {
    if (version.toText() == TovNative::GetGameVersion()) return true;
  }
  return false;
}

}  // namespace

// --- What may stop the start --------------------------------------------------------------------

void IntroScene::checkMaintainance() {
  if (!isUnderMaintenance()) return finishStep(jobMaintenance);
  PopupDefault::showNotice("t_ui_error_47", [](PopupDefault*) { Engine::end(); });
}

void IntroScene::checkVersion() {
  const auto* parameters = ParameterManager::getInstance();
  const bool mayPlay = TovNative::IsLessThanCurrVersion(parameters->getParameterString("aos_force_version"));
  const bool isNewest = TovNative::IsLessThanCurrVersion(parameters->getParameterString("aos_version"));
  if (mayPlay && isNewest) return finishStep(jobVersion);

  auto* box =
      PopupDefault::create(ui::text("t_ui_system_update_title"), ui::text("t_ui_system_update_message"));
  const std::string store = Settings::text("store_page");
  // Confirming goes on if this version may still play. If it may not, the button is there only
  // when no store page is set, and ends the game; with a store page, the box offers nothing but
  // the way to it.
  if (mayPlay || store.empty()) {
    box->addButton(ui::text("t_ui_confirm"), true, whileAlive(this, [this, mayPlay](PopupDefault*) {
                     mayPlay ? finishStep(jobVersion) : Engine::end();
                   }));
  }
  if (!store.empty()) {
    box->addButton(
        ui::text("t_ui_system_update_shortcut"), false, [store](PopupDefault*) { TovNative::OpenUrl(store); },
        false);
  }
  mayPlay ? box->show() : box->showInescapable();
}

// --- What every start asks for ------------------------------------------------------------------

void IntroScene::requestTime() {
  startRequests::askTime(whileAlive(this, [this](bool succeeded) {
    if (!succeeded) return showRetry(&IntroScene::requestTime);
    // Sets its bit directly, since it runs beside the steps and must not move their chain along.
    _jobs.set(jobServerTime);
  }));
}

void IntroScene::requestContents() {
  startRequests::askSummary(true, whileAlive(this, [this](bool succeeded) { callbackContents(succeeded); }));
}

void IntroScene::callbackContents(bool succeeded) {
  if (succeeded) return finishStep(jobContents);
  // Counts as done, but the next step begins only after a good reply.
  _jobs.set(jobContents);
  // Until a repeat succeeds, the steps after this one stay open and keep the timer from starting
  // the game.
  showRetry(&IntroScene::requestContents);
}

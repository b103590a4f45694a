/*
 * Loads the dialogs, their steps and their actors from tables and finds them again by plain
 * searches from the front. The script has to be read before the list, since each dialog is handed
 * its steps while it is created. showDialog marks a dialog as seen and opens the popup, which
 * comes back to getListDialogScene for its steps. The seen flags live in the store behind
 * InfoDialog, so reading the tables anew doesn't lose them.
 */
#include "game/story/DialogManager.h"

#include "engine/actions/Actions.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/TableManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/UserInfo.h"
#include "game/story/PopupDialog.h"
#include "game/ui/actions/Shake.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// A table that can't be read leaves the records as they are.
template <class Record, class Create>
void load(E_TABLE table, Vector<Record*>& records, Create create) {
  const auto rows = TableManager::getInstance()->getRows(table);
  if (!rows) return;
  records.clear();
  for (const Json& row : *rows) records.push(create(row));
}

// Gives the first match or null, so with two rows of the same name or idx the earlier one wins.
template <class Record, class Test>
Record* first(const Vector<Record*>& records, Test test) {
  const auto found = std::find_if(records.begin(), records.end(), test);
  return found == records.end() ? nullptr : *found;
}

}  // namespace

bool DialogManager::init() {
  setLoadAll();
  return true;
}

void DialogManager::setLoadAll() {
  setLoadDialogScript();
  setLoadDialogActor();
  setLoadDialogList();
}

void DialogManager::setLoadDialogScript() {
  load(E_TABLE::DIALOG_SCRIPT, _steps, InfoDialogScene::create);
}

void DialogManager::setLoadDialogActor() {
  load(E_TABLE::DIALOG_ACTOR, _actors, InfoDialogActor::create);
}

void DialogManager::setLoadDialogList() {
  load(E_TABLE::DIALOG_LIST, _dialogs, [this](const Json& row) {
    return InfoDialog::create(row, getListDialogScene(row["scene_name"].toText()));
  });
}

InfoDialog* DialogManager::getInfoDialog(const std::string& sceneName) const {
  return first(_dialogs, [&](const InfoDialog* dialog) { return dialog->getSceneName() == sceneName; });
}

InfoDialog* DialogManager::getInfoDialogByIdx(int idx) const {
  return first(_dialogs, [&](const InfoDialog* dialog) { return dialog->getIdx() == idx; });
}

InfoDialogActor* DialogManager::getInfoActor(int id) const {
  return first(_actors, [&](const InfoDialogActor* actor) { return actor->getId() == id; });
}

Vector<InfoDialog*> DialogManager::getListDialogByType(const std::string& type) const {
  Vector<InfoDialog*> dialogs;
  for (InfoDialog* dialog : _dialogs) {
    if (dialog->getType() == type) dialogs.push(dialog);
  }
  return dialogs;
}

Vector<InfoDialogScene*> DialogManager::getListDialogScene(const std::string& sceneName) const {
  Vector<InfoDialogScene*> steps;
  for (InfoDialogScene* step : _steps) {
    if (step->getSceneName() != sceneName) continue;
    // The step objects are shared by all who ask for them, and an earlier play leaves its flags
    // set. Without the reset a replay would find the end motions already complete and skip them.
    step->setIsEndMotionStart(false);
    step->setIsEndMotionComplete(false);
    steps.push(step);
  }
  return steps;
}

int DialogManager::isViewDialog(const std::string& sceneName) const {
  const InfoDialog* dialog = getInfoDialog(sceneName);
  if (!dialog) return UNKNOWN;
  return dialog->isView() ? SEEN : UNSEEN;
}

void DialogManager::showDialog(const std::string& sceneName) {
  InfoDialog* dialog = getInfoDialog(sceneName);
  if (!dialog || (dialog->isView() && !dialog->isRepeat())) return;
  // Marked as it opens, so a dialog that the player skips halfway counts as seen too.
  dialog->setIsView(true);
  showPopup<PopupDialog>(sceneName);
}

bool DialogManager::isDialogOpenException(int idx) const {
  const InfoDialog* dialog = getInfoDialogByIdx(idx);
  if (!dialog) return false;
  if (dialog->isView()) return true;
  const std::string& condition = dialog->getConditionType();
  // The floor has to be passed, not just equalled: with a parameter of 50 the dialog stays locked
  // at a highest floor of 50 and opens at 51.
  if (condition == "NORMAL_FLOOR")
    return dialog->getConditionParams() < UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
  // A dialog with any other condition type opens here only by having been seen.
  return condition == "TOWN_SATELLITE_OPEN" && TownManager::getInstance()->getSatelliteTutorial() > 0;
}

std::string DialogManager::getCloud() const {
  std::vector<std::string> marks;
  for (const InfoDialog* dialog : _dialogs) marks.push_back(dialog->isView() ? "1" : "0");
  return TovUtils::splitCreate(marks, ',');
}

// Marks count as idx 1, 2, 3 and so on, while getCloud writes them in table order, so the rows
// have to be numbered from 1 in order and without gaps. A "0" also clears a flag that is set here.
// With fewer marks than dialogs the rest keep their flags, and marks without a dialog are skipped.
void DialogManager::setCloud(const std::string& text) {
  int idx = 0;
  for (const std::string& mark : TovUtils::split(text, ',')) {
    if (InfoDialog* dialog = getInfoDialogByIdx(++idx)) dialog->setIsView(TovUtils::toInt(mark) != 0);
  }
}

TimedAction* DialogManager::getAction(const std::string& type, float duration, Vec2 from, Vec2 to) {
  constexpr float shakeStrength = 40;
  if (type == "FADE_IN") return action::fadeIn(duration);
  if (type == "FADE_OUT") return action::fadeOut(duration);
  if (type == "SHAKE") return Shake::create(duration, shakeStrength);
  // Both slides are the same motion, as the caller chooses the ends. The actor jumps to `from`
  // first, because one that slides in already stands at its final place.
  if (type == "SLIDE_IN" || type == "SLIDE_OUT")
    return action::sequence(action::placeAt(from), action::easeSineOut(action::moveTo(duration, to)));
  return nullptr;
}

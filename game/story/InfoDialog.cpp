/*
 * Holds one row of the dialog table with its steps, and turns its keys into texts and its icon
 * name into a path when asked. The seen flag isn't a field: each call reads or writes the store.
 */
#include "game/story/InfoDialog.h"

#include "engine/store/Store.h"
#include "game/core/Json.h"
#include "game/ui/Ui.h"

namespace {
// Idx 7 is kept under "dl_7", so a dialog that gets another idx loses its saved flag.
constexpr const char* viewKey = "dl_%d";
}

bool InfoDialog::init(const Json& row, Vector<InfoDialogScene*> steps) {
  _idx = row["idx"].toInt();
  _sceneName = row["scene_name"].toText();
  _type = row["type"].toText();
  _conditionType = row["condition_type"].toText();
  _conditionParams = row["condition_params"].toInt();
  _iconFile = row["icon_path"].toText();
  _nameKey = row["name_key"].toText();
  _lockTextKey = row["lock_text_key"].toText();
  _isRepeat = row["is_repeat"].toInt() != 0;
  _steps = std::move(steps);
  return true;
}

std::string InfoDialog::getFileNameIcon() const {
  return SafeFormat::fill("Assets/ui/dialog/icon/%s", _iconFile);
}

std::string InfoDialog::getTextName() const {
  return ui::text(_nameKey);
}

std::string InfoDialog::getTextLock() const {
  return ui::text(_lockTextKey);
}

bool InfoDialog::isView() const {
  return Store::boolean(SafeFormat::fill(viewKey, _idx));
}

void InfoDialog::setIsView(bool seen) {
  Store::setBoolean(SafeFormat::fill(viewKey, _idx), seen);
}

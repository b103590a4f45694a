#include "game/stage/idle/OfflineRewardManager.h"

#include "game/core/UtilsDate.h"
#include "game/save/Saved.h"

void OfflineRewardManager::setOfflineLastTime() {
  Saved::set("k_off_n", UtilsDate::getTime());
}

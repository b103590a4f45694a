/*
 * Adapts an infinite artifact to the level calculator, with keys of the ordinary kind, and saves
 * bought levels through the artifact manager.
 */
#include "game/growth/calculators/PopupCalInfiniteArtifact.h"

#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/ui/Ui.h"

bool PopupCalInfiniteArtifact::init(InfiniteArtifactInfo* info) {
  if (!info || !DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  _info = info;
  // The five types raise what the last ordinary artifacts, 84 to 88, raise.
  const int ordinary = 83 + static_cast<int>(info->getType());
  initUi(false, {.name = ui::text(infinite::nameKey(info->getType())),
                 .description = ui::text("t_arti_d1_contents_" + std::to_string(ordinary)),
                 .icon = infinite::iconPath(info->getType()),
                 .box = infinite::boxPicture});
  infinite::addGradeStar(_iconBox)->setString(std::to_string(info->getGrade()));
  return true;
}

LevelPrices::Price PopupCalInfiniteArtifact::keyPriceOf(int grade, INFINITE_ARTIFACT_TYPE type) {
  // The calculator asks by the level to start from, but the manager is given the level to reach:
  // the step from 7 to 8 asks for 8. Grade and type are captured by value, so a job can call it.
  return
      [=](int level) { return InfiniteArtifactManager::getInfiniteArtiUpgradeKey(grade, level + 1, type); };
}

void PopupCalInfiniteArtifact::storeLevel(int level) {
  InfiniteArtifactManager::getInstance()->setInfiniteArtifactLevel(_info, level);
}

/*
 * Builds the row of one artifact and keeps it current. Its creation looks up the artifact's entry,
 * dresses the row by the kind of artifact and chooses what a tap on the upgrade button does. While
 * levels are still to be had, a timer redraws the row; the first tick that finds the last level
 * reached stops the timer and may have the whole list built anew. Purchases leave their news in
 * _hasToTell, which is cleared as it is passed on.
 */
#include "game/growth/artifacts/CellArtifact.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Artifacts.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/HelloWorld.h"
#include "game/story/StoryManager.h"
#include "game/ui/CText.h"
#include "game/ui/TovMenuItemSprite.h"

namespace ModelCell {
namespace {

// The stories that are told once an artifact of the first generation is complete.
constexpr std::pair<E_ARTIFACT, int> stories[] = {{artifact::attack, 16},
                                                  {artifact::criticalDamage, 17},
                                                  {artifact::questGold, 18},
                                                  {artifact::killGold, 19},
                                                  {artifact::totalDamage, 21}};

}  // namespace

CellArtifact::CellArtifact() = default;
CellArtifact::~CellArtifact() = default;

CellArtifact* CellArtifact::create(E_PLACE place, E_ARTIFACT artifact) {
  return make<CellArtifact>(place, artifact);
}

bool CellArtifact::init(E_PLACE place, E_ARTIFACT artifact) {
  // All that follows reads _info, so an unknown artifact has to fail here, before the base row is
  // built.
  _info = GameData::getInstance()->GetArtifactInfo(artifact);
  if (!_info || !Cell::init()) return false;
  _place = place;
  _artifact = artifact;
  setName("ARTIFACT_" + std::to_string(artifact));

  if (std::ranges::count(artifact::ofAscension, artifact) > 0) addShine(0.9f);
  if (_info->isDiscount()) setBackground("Assets/ui_common/list_bg_3.png");
  setIcon(_info->iconPath);
  if (_info->isCalculator) addCalculator([this] { onCalculator(); });
  _nameLabel->setString(_info->name);
  _levelLabel->setVisible(true);
  addDescription(_info->comment);
  initUpgradeButton();

  // _shown is still empty, so this first call can't be skipped as unchanged and fills the labels.
  drawUpgrade();
  if (isComplete()) {
    showArtifactComic();
  } else {
    startRefresh(refreshInterval);
  }
  return true;
}

void CellArtifact::initUpgradeButton() {
  // The discount is checked first, so such an artifact is bought through the server whatever its
  // price type says.
  if (_info->isDiscount()) {
    _coinIcon->setPicture("Assets/icon/icon_coin_2.png");
    _upgradeButton->setCallback([this](Ref*) { onAskDevilPopup(); });
  } else if (isAskedFirst()) {
    const bool isGem = _info->priceType == E_ITEMS::GEM;
    _coinIcon->setPicture(isGem ? "Assets/icon/icon_jewel.png" : "Assets/icon/icon_point1.png");
    _upgradeButton->setCallback([this](Ref*) { onAskPopup(); });
  } else {
    _coinIcon->setPicture("Assets/icon/menu_key.png");
    // Of the three branches this one lets a held button repeat; the others put a question to the
    // player first.
    sellWith(_upgradeButton, [this] { onUpgrade(); });
  }
}

void CellArtifact::setTab(int tab) {
  // The new tab is stored before the comparison, so the drawing already sees it, and setting the
  // same tab again does nothing.
  if (std::exchange(_tab, tab) != tab) drawUpgrade();
}

void CellArtifact::setCellArtifactTop(CellArtifactTop* header) {
  _header = header;
}

bool CellArtifact::isComplete() const {
  return artifact::isComplete(_artifact);
}

bool CellArtifact::isAskedFirst() const {
  return _info->priceType == E_ITEMS::GEM || _info->priceType == E_ITEMS::POINT;
}

// --- Time ---------------------------------------------------------------------------------------

void CellArtifact::update(float) {
  // Drawing comes before the check, so the last level still gets shown in the tick that stops the
  // timer.
  drawUpgrade();
  if (!isComplete()) return;
  stopRefresh();
  if (_info->isCalculator) showArtifactComic();

  // The list may have a successor to show now, or the row of the ascension.
  const bool isSpecial = GameData::getInstance()->IsArtifactTypeSpecial(_artifact);
  if (!isSpecial && InfiniteArtifactManager::getInstance()->isOpenCondition()) {
    rebuildList(CellArtifactTop::CHAINS);
  } else if (_info->isCalculator) {
    rebuildList(_tab);
  }
}

void CellArtifact::advance(float seconds) {
  // Once the hold is over, the next tick delivers its news, so the levels bought while holding
  // come to one call of the listener.
  if (!isRepeated()) tellOfHold();
  CellArtifactBase::advance(seconds);
}

void CellArtifact::stopRefresh() {
  CellArtifactBase::stopRefresh();
  tellOfHold();
}

void CellArtifact::tellOfHold() {
  // The flag falls before the listener runs, so a listener that leads back here isn't called a
  // second time.
  if (std::exchange(_hasToTell, false) && _upgradeListener) _upgradeListener();
}

void CellArtifact::showArtifactComic() const {
  for (const auto& [artifact, story] : stories) {
    if (artifact == _artifact) StoryManager::getInstance()->showStory(story);
  }
}

void CellArtifact::rebuildList(int tab) {
  // The row is about to be replaced, so a hold must end now for its listener to hear of it.
  stopRefresh();
  HelloWorld* stage = HelloWorld::getInstance();
  if (!stage) return;
  stage->createArtifactTable(tab);
  stage->showTable();
}

}  // namespace ModelCell

/*
 * Builds the row of tab buttons with the cube count, and reports a newly chosen tab through two
 * callbacks. A touch goes to onClickTab, which checks the lock, stores the tab, redraws and only
 * then calls out. Buttons are found again by their tags, which equal the tab values. Once
 * ascension is active a fifth tab joins and the cube count moves into a box; init and reDrawCell
 * both handle this, so the cell may be built before or after that moment.
 */
#include "game/growth/artifacts/CellArtifactTop.h"

#include <algorithm>

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsRect.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace ModelCell {
namespace {

const Size tabSize(141, 64);

bool hasAscended() {
  return InfiniteArtifactManager::getInstance()->isActive();
}

// Puts the cube's picture and a count into the strip, and gives the count.
CText* addCubes(Node* strip) {
  const float y = strip->height() / 2;
  const Sprite* icon = ui::put(strip, Sprite::create("Assets/icon/menu_cube.png"), {5, y}, {0, 0.5f});
  const float x = icon->width() + 10;
  const ui::Look look{.box = {strip->width() - x - 5, 36}, .horizontal = Align::start, .wraps = false};
  return ui::put(strip, ui::label("", look), {x, y}, {0, 0.5f});
}

}  // namespace

CellArtifactTop* CellArtifactTop::create(E_PLACE place) {
  return make<CellArtifactTop>(place);
}

bool CellArtifactTop::init(E_PLACE place) {
  if (!TableViewCell::init()) return false;
  _place = place;
  setContentSize({UtilsRect::getVisibleSize().width, 68});

  _menu = ui::addMenu(this);
  _menu->setTag(menuTag);
  addTab(SPECIAL, "TAB_SPECIAL", "t_ui_artifact_tab_2");
  addTab(CHAINS, "TAB_CHAINS", "t_ui_artifact_tab_3");
  Node* reinforce = addTab(REINFORCE, "TAB_REINFORCE", "t_ui_artifact_tab_1");
  const Node* last = addTab(RELICS, "TAB_RELICS", "t_ui_relic");
  if (isReinforceLocked()) {
    _lock = ui::put(reinforce, Sprite::create("Assets/ui_common/tap_lock.png"), {12, tabSize.height - 10});
    _lock->setScale(0.55f);
  }

  // As a child of the reinforce button the box moves with it; its lower edge lies 5 above the
  // button.
  _cubeBox = ui::put(reinforce, NineSlice::create("Assets/ui_common/box_item.png", {}, {220, 50}),
                     {tabSize.width / 2 - 60, tabSize.height + 5}, {0, 0});
  _boxCount = addCubes(_cubeBox);
  // The group is as wide as the room left of the relics tab, the leftmost of the four, so that tab
  // must have its place first.
  _cubesAtEdge = ui::put(this, ui::group({last->boundingBox().x, height()}), {});
  _edgeCount = addCubes(_cubesAtEdge);

  if (hasAscended()) {
    addInfiniteTab();
    // No callback runs here, as none can be set before init ends; the owner can ask getTabType for
    // the first tab.
    _tab = INFINITE;
  }
  drawTabs();
  drawInfo();
  return true;
}

// Each tab stands left of the ones before it.
Node* CellArtifactTop::addTab(Tab tab, const char* name, const char* textKey) {
  const auto picture = [](const char* path) { return NineSlice::create(path, {26, 25, 2, 10}, tabSize); };
  auto* button = TovNode::TovMenuItemSprite::create(
      picture("Assets/ui_common/btn_tap_off.png"), picture("Assets/ui_common/btn_tap_off.png"),
      picture("Assets/ui_common/btn_tap_on.png"), [this](Ref* sender) { onClickTab(sender); });
  button->setTag(tab);
  button->setName(name);
  const ui::Look look{.box = {tabSize.width * 0.9f, tabSize.height * 0.8f}, .wraps = false};
  ui::put(button, ui::label(ui::text(textKey), look), ui::middle(button))->setTag(ui::captionTag);

  // Counted before the button joins the menu: with 0 before it, a tab is put at x = width - 75.5,
  // and with 1 at width - 216.5.
  const auto before = static_cast<float>(_menu->children().size());
  return ui::put(_menu, button, {width() - 5 - tabSize.width * (before + 0.5f), tabSize.height / 2});
}

// The infinite artifacts take the place of the chains, which the player has left behind.
void CellArtifactTop::addInfiniteTab() {
  // Must run only once, or a second button gets the same tag. The place of the chains is read
  // before they move to the left edge.
  Node* chains = getTabButton(CHAINS);
  addTab(INFINITE, "TAB_INFINITE", "t_ui_menu_arti_ascend_btn")->setPosition(chains->position());
  chains->setPosition(tabSize.width / 2, tabSize.height / 2);
}

void CellArtifactTop::reDrawCell() {
  if (!hasAscended()) return;
  if (!getTabButton(INFINITE)) addInfiniteTab();
  onClickTab(getTabButton(INFINITE));
}

bool CellArtifactTop::isReinforceLocked() const {
  constexpr int openingLevel = 99999;
  constexpr E_ARTIFACT first[] = {artifact::attack, artifact::criticalDamage, artifact::questGold,
                                  artifact::killGold};
  // One of the four artifacts at 99999 is enough to open the tab. The levels are read anew at each
  // call, so the tab can open while the cell exists.
  return std::all_of(std::begin(first), std::end(first), [this](E_ARTIFACT artifact) {
    return UserInfo::getInstance()->getArtifactLevel(_place, artifact) < openingLevel;
  });
}

void CellArtifactTop::onClickTab(Ref* sender) {
  const auto* button = dynamic_cast<Node*>(sender);
  if (!button || button->tag() == _tab) return;
  if (button->tag() == REINFORCE) {
    if (isReinforceLocked()) {
      const float above = button->toWorld({0, button->height()}).y + 10;
      return PopupToast::showImmediately(ui::text("t_ui_arti_notice"), width() / 2, above);
    }
    // The picture of the lock stays until the first touch that gets through. It is null when the
    // tab was already open in init.
    if (_lock) _lock->setVisible(false);
  }

  _tab = button->tag();
  drawTabs();
  const HelloWorld::E_GAME_STATE list = _tab == RELICS     ? HelloWorld::RELIC
                                        : _tab == INFINITE ? HelloWorld::INFINITE_ARTIFACT
                                                           : HelloWorld::ARTIFACT;
  if (_showList) _showList(list);
  if (_showTab && list == HelloWorld::ARTIFACT) _showTab(_tab);
}

void CellArtifactTop::drawTabs() {
  _cubesAtEdge->setVisible(!hasAscended());
  _cubeBox->setVisible(hasAscended() && _tab == REINFORCE);
  ui::chooseTab(_menu, _tab);
}

void CellArtifactTop::drawInfo() {
  const std::string cubes = std::to_string(UserInfoMoney::getInstance()->getCube());
  _edgeCount->setString(cubes);
  _boxCount->setString(cubes);
}

}  // namespace ModelCell

// The five buildings, and the gift that floats over the tower.

#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/home/town/InfoTownReward.h"
#include "game/home/town/TownManager.h"
#include "game/home/town/TownPictures.h"
#include "game/home/town/UILayoutTown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

// A tower at level 45 has 45 / 20 = 2 middle storeys between its bottom and its roof; below level
// 20 there are none.
constexpr int levelsPerStorey = 20;
// The gift's box is 280 high and bobs up by 10, so this leaves 10 points free above it.
constexpr float roomForGift = 300;

struct Site {
  E_TOWN building = 0;
  // In pixels of the ground's picture.
  Vec2 foot;
  // How many points of a storey's picture the next one covers.
  float overlap = 0;
};
constexpr Site sites[] = {
    {TownManager::TOWER, {188, 81}, 164},    {TownManager::APARTMENT, {40, 95}, 80},
    {TownManager::VILLA, {110, 143}, 84},    {TownManager::MANSION, {260, 138}, 136},
    {TownManager::BUILDING, {320, 95}, 108},
};

// Gives the point above the roof.
Vec2 stackUp(Node* layer, const Site& site) {
  const TownManager* manager = TownManager::getInstance();
  // The ground is drawn at twice its size, so a foot at {188, 81} in its picture stands at {376,
  // 162} in the layer.
  Vec2 place = site.foot * 2;
  const auto addPiece = [&](const std::string& picture, float overlap) {
    Sprite* piece = town::addPicture(layer, picture, place);
    // What stands lower on the ground comes in front: the tower with its foot at 81 gets 919, the
    // villa at 143 gets 857. The order of the table therefore doesn't decide which building hides
    // another.
    piece->setZ(town::frontZ - static_cast<int>(site.foot.y));
    // The next piece starts below the upper edge of this one, so that it covers the overlap and
    // the storeys join without a gap.
    place.y += piece->boundingBox().height - overlap;
  };
  addPiece(manager->getBuildingPathFloorBottom(site.building), site.overlap);
  for (int storey = 0; storey < manager->getTownLevel(site.building) / levelsPerStorey; ++storey)
    addPiece(manager->getBuildingPathFloor(site.building), site.overlap);
  // Nothing stands on the roof, so it has no overlap, and the place returned is its upper edge,
  // where the gift can float.
  addPiece(manager->getBuildingPathFloorTop(site.building), 0);
  return place;
}

const InfoTownReward* nextGift() {
  return TownManager::getInstance()->getObjectTownRewardLast(InfoTownReward::TOWER);
}

}  // namespace

void UILayoutTown::drawBuilding() {
  _buildings->removeAll();
  // The present height is the least the layer may have. It starts as high as the view, so a low
  // town still fills it, and a redraw doesn't make the layer lower.
  float highest = _buildings->height();
  for (const Site& site : sites) {
    Vec2 top = stackUp(_buildings, site);
    // Room is added only when a gift was really drawn; otherwise the roof counts as the top.
    if (site.building == TownManager::TOWER && drawBuildingReward(top)) top.y += roomForGift;
    highest = std::max(highest, top.y);
  }
  _buildings->setContentSize({sceneWidth, highest});
}

bool UILayoutTown::drawBuildingReward(Vec2 place) {
  const InfoTownReward* reward = nextGift();
  const InfoItems* item = reward ? reward->getItems() : nullptr;
  if (!item) return false;

  Layout* gift = ui::put(_buildings, Layout::create({164, 280}), place, town::standing);
  gift->setName("TOWER_GIFT");
  gift->setZ(town::frontZ);
  ui::put(gift, ui::pixelArt("Assets/ui/tower/tower_gift_01.png", 4), {82, 0}, town::standing);
  town::addReward(gift, *item, {81, 70}, {81, 45});
  ui::put(gift, ui::outlinedLabel(ui::text("t_ui_town_floor", reward->getCondition()), {.size = 19}),
          {81, 12});
  gift->run(town::bobbing(10, 1, 1));
  gift->setTouchEnabled(true);
  // The handler belongs to the gift it captures, and the next redraw removes the gift from the
  // layer.
  gift->onClick([this, gift](Ref*) { onClickBuildingReward(gift); });
  return true;
}

void UILayoutTown::onClickBuildingReward(const Node* gift) {
  // Asked for again at the touch, so the claim concerns the reward that is next now and not one
  // remembered from drawing.
  const InfoTownReward* reward = nextGift();
  if (!reward) return;
  TownManager* manager = TownManager::getInstance();
  const int level = reward->getCondition();
  if (manager->getTownLevel(TownManager::TOWER) < level) {
    // The gift's position is in its parent's coordinates, so the parent converts it. The toast
    // then appears where the gift is at this moment of its bobbing.
    const Vec2 place = gift->parent()->toWorld(gift->position());
    return PopupToast::showImmediately(ui::text("t_ui_tamrin_town_reward_condition", level), place.x,
                                       place.y + 10);
  }
  manager->requestReward(reward->getType(), level,
                         PopupLoading::whenAnswered(this, &UILayoutTown::callbackRewardBuilding));
}

void UILayoutTown::callbackRewardBuilding(bool succeeded, int result) {
  // The whole progress is redrawn, since the next gift may have another item and floor, or there
  // may be none left.
  succeeded ? drawProgress() : showClaimFailure(result);
}

void UILayoutTown::showClaimFailure(int result) {
  // Serves the claims of both the tower and the satellite. Once the notice is done the info is
  // requested again, and a good answer redraws the town from it.
  PopupDefault::showNotice(
      result == TownManager::claimedBefore ? "t_ui_growth_pack_reward_msg" : "t_ui_error_30",
      whileAlive(this, [this](PopupDefault*) { requestInfo(); }));
}

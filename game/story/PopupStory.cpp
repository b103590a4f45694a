/*
 * Builds the viewer from two sprites laid over each other, the picture and its text, which take
 * the files of the current page. The story is fixed in init; from then on the page number drives
 * the rest. The buttons change it through setStoryPage, which either redraws both sprites or
 * closes the viewer once the number reaches pageCount. That count is worked out anew at each turn
 * from what the player owns, while the pets of story::secondSkins are laid on in init alone.
 */
#include "game/story/PopupStory.h"

#include "engine/actions/Actions.h"
#include "engine/input/Input.h"
#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"

namespace {

constexpr E_COSTUME_IDX jewelOfBlessing = 18;

bool allPetsOwnSkin(int skin) {
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    if (!UserInfo::getInstance()->isPetSkinBuy(pet, skin)) return false;
  }
  return true;
}

// Comics in these languages are read from right to left.
bool isMirrored(const std::string& language) {
  return language == "jp" || language == "zh_tw";
}

// Starts invisible and lets two delays follow each other, so several sprites added at once can
// appear in turn. The picture is centred on its parent.
Sprite* addFadingIn(Node* parent, const std::string& picture, float delay, float seconds) {
  Sprite* sprite = ui::put(parent, Sprite::create(picture), {parent->width() / 2, parent->height() / 2});
  sprite->setOpacity(0);
  sprite->run(action::sequence(action::wait(delay), action::fadeIn(seconds)));
  return sprite;
}

}  // namespace

bool PopupStory::init(int idx) {
  _story = StoryManager::getInstance()->getStory(idx);
  // Stories without files are refused here, because drawContents reads the first entry of both
  // lists before any page limit is checked.
  if (!_story || _story->getFileCount() < 1 || !DelegatePopup::init(DelegatePopupType::FRAMELESS))
    return false;
  _pictures = _story->getFileNameImage();
  _texts = _story->getFileNameText();

  const Vec2 middle(width() / 2, height() / 2);
  _picture = ui::put(this, Sprite::create(), middle);
  _picture->setName("STORY_PICTURE");
  // The text sprite is left as it is, since mirrored letters could not be read.
  _picture->setFlippedX(isMirrored(_story->getFileLanguage()));
  _text = ui::put(this, Sprite::create(), middle);
  _text->setName("STORY_TEXT");
  uiButtons();
  drawContents();
  if (idx == story::secondSkins) drawPets();
  return true;
}

void PopupStory::uiButtons() {
  constexpr float arrowsY = 70;
  Sprite* arrow = Sprite::create("Assets/ui/story/btn_arrows_next.png");
  ui::put(this, arrow, {width() - 20 - arrow->width() / 2, arrowsY});

  auto* menu = ui::addMenu(this);
  auto* next =
      TovNode::TovMenuItemSprite::create(ColorLayer::create(), nullptr, [this](Ref*) { setStoryPage(1); });
  next->setName("STORY_NEXT");
  ui::put(menu, next, {width() / 2, height() / 2});
  auto* back = ui::button("Assets/ui/story/btn_arrows_back.png", [this](Ref*) { setStoryPage(-1); });
  back->setName("STORY_BACK");
  ui::put(menu, back, {60, arrowsY});
}

void PopupStory::show() {
  Scene* scene = UtilsScene::getRunningScene();
  if (!scene) return;
  scene->add(this, zOrder, popupTag);
  Input::cancelBelow(this);
  setOpacity(255);
  // Who was clicking quickly when it opened has a second to see its first page.
  run(action::sequence(action::wait(0.5f), action::call(Input::takeDoubleClick)));
}

void PopupStory::hide() {
  _finish.call();
  DelegatePopup::hide();
}

// At the first page a step back gives -1 and is ignored. With three pages, a step forth from page
// 2 gives 3, which is no longer below the count, so the viewer hides and draws nothing.
void PopupStory::setStoryPage(int step) {
  if (_page + step < 0) return;
  _page += step;
  // The number is logged after the step: the first turn forth logs 1, and the turn that closes the
  // viewer logs the page count.
  if (_story->getIdx() == story::firstRevival)
    TovAnalyticsManager::LogEvent(SafeFormat::fill("m_f_story_tuto%d", _page), true);
  _page < pageCount() ? drawContents() : hide();
}

// Pages are held back from the end, so the indices of the others stay the same. A hellBlessing
// story of 10 files shows 8 pages without the jewel and 10 with it.
int PopupStory::pageCount() const {
  const int all = _story->getFileCount();
  switch (_story->getIdx()) {
    case story::firstSkins:
      return allPetsOwnSkin(1) ? all : all - 1;
    case story::thirdSkins:
      return allPetsOwnSkin(3) ? all : all - 1;
    case story::hellBlessing:
      return CostumeManager::getInstance()->isExist(CostumeManager::JEWEL, jewelOfBlessing) ? all : all - 2;
    default:
      return all;
  }
}

void PopupStory::drawContents() {
  _picture->setPicture(_pictures[_page]);
  _text->setPicture(_texts[_page]);
  if (_story->getIdx() == story::endOfDevilDomain) drawLateText();
}

void PopupStory::drawPets() {
  constexpr float seconds = 0.5f;
  float delay = 0;
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    if (!UserInfo::getInstance()->isPetSkinBuy(pet, 2)) continue;
    // Grows before it is used and just for pets that own the skin: the first of them begins to
    // fade in after 0.5 seconds, the next after 1, with no gap for those skipped.
    delay += seconds;
    addFadingIn(_text, InfoStory::getFileNamePet(pet), delay, seconds)->setZ(pet == pet::handsome ? 1 : 2);
  }
}

void PopupStory::drawLateText() {
  // Nothing of the slow page stays on the others.
  _text->removeAll();
  // A fade that is still running would go on changing the opacity set below.
  _text->stopActions();
  const bool isSlow = _texts[_page].ends_with(InfoStory::pageWithLateText);
  _text->setOpacity(isSlow ? 0 : 255);
  if (!isSlow) return;
  constexpr float seconds = 2.5f;
  // The page's own text is full after 2.5 seconds. The late text waits that long and then takes as
  // long again, so it is complete after 5.
  _text->run(action::fadeIn(seconds));
  addFadingIn(_text, _story->getFileNameLateText(), seconds, seconds);
}

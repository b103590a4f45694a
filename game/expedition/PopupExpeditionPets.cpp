// The panel with the two pets and the mission's time, and the pickers that fill its slots.

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/core/TovUtils.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/PopupExpedition.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/social/friends/FriendManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// Shows who goes on the mission and how long it takes, and lets the player choose the pets until
// it starts. A tap on a slot opens a picker, for friends only after their list has been requested;
// a choice is written into _mission, and uiMission builds the panel anew from it. As answers and
// taps can come late, the handlers ask canChoosePets again before they change anything. There is
// at most one picker, held in _picker, and it is closed before a choice is applied.
constexpr Rgb green{0, 255, 64}, orange{255, 98, 0}, greyed{100, 100, 100};
constexpr Size friendRowSize{300, 56};
constexpr float friendPitch = 60;

Sprite* petIcon(E_PET pet, int evolution) {
  // There are two pictures for a pet: levels below 1 use the first, and level 1 and all above it
  // share the second.
  return Sprite::create(TovUtils::format("Assets/icon_pet/peticon_%02d_%d.png", pet, evolution < 1 ? 1 : 2));
}

// A box with a header; gives back the value below that.
CText* addTimeBox(Node* layer, float left, float width, const char* headerKey, const std::string& value,
                  Rgb color) {
  const Size size(width, 74);
  Node* box =
      ui::put(layer, NineSlice::create("Assets/ui/expedition/expedition_box_01.png", {20, 40, 2, 2}, size),
              {left, 60}, {0, 0.5f});
  ui::Look look{.size = 20, .box = {width - 6, 30}, .wraps = false};
  ui::put(box, ui::label(ui::text(headerKey), look), {width / 2, size.height - 17.5f});
  look.color = color;
  return ui::put(box, ui::label(value, look), {width / 2, 22.5f});
}

// Whole hours are told as hours and anything else as minutes only: 7200 seconds give 2 hours, 5400
// give 90 minutes. No cut at all reads as 0 hours.
std::string timeCutText(const InfoExpeditionMission& mission) {
  const int seconds = expedition::timeCut(mission.getPet(), mission.getFriendPet());
  if (seconds % expedition::secondsPerHour != 0) return ui::text("t_ui_expedition_cut_minutes", seconds / 60);
  return ui::text("t_ui_expedition_cut_hours", seconds / expedition::secondsPerHour);
}

// Asks for the player's own pet first, since the mission can't start without it, and for the
// friend's only after that.
const char* hintOf(const InfoExpeditionMission& mission) {
  if (mission.getPet() == 0) return "t_ui_expedition_notice_9";
  return mission.getFriendPet() == 0 ? "t_ui_expedition_notice_10" : "t_ui_expedition_notice_13";
}

// The setting reaches one level down, so the whole tree has to be walked. Children that are added
// later are not covered, which is why showMissionLayer does this after the panel has been built.
void cascadeOpacity(Node* node) {
  node->setCascadesOpacity(true);
  for (Node* child : node->children()) cascadeOpacity(child);
}

Node* pickerBox(Size size) {
  return NineSlice::create("Assets/ui/pet/pet_icon_box1_1.png", {15, 15, 10, 10}, size);
}

// A friend without a pet has none to lend, and one whose help is already in use can't be asked
// again.
bool canJoin(const InfoFriend& lender) {
  return lender.getUserPet() != 0 &&
         !ExpeditionManager::getInstance()->isMissionFriendUse(lender.getUseridx());
}

// The list is built from its bottom, so the favourites come last.
bool sortFirendList(const InfoFriend* one, const InfoFriend* other) {
  // True only for a plain friend before a favourite; any other pair counts as equal, as a sort
  // requires. With stable_sort a favourite A, a plain B and a favourite C become B, A, C, and C
  // stands at the top.
  return !one->getDibson() && other->getDibson();
}

}  // namespace

// --- The panel ----------------------------------------------------------------------------------

void PopupExpedition::uiMission() {
  _missionLayer->removeAll();
  // The layer stays empty without a mission, and everything below may rely on there being one.
  if (!_mission) return;
  const Size size = _missionLayer->contentSize();
  ui::put(_missionLayer, NineSlice::create("Assets/ui_common/popup_mini_scale2_6.png", {77, 23, 2, 2}, size),
          {}, {0, 0});

  const E_PET own = _mission->getPet();
  // The level is looked up only for a real pet, as 0 stands for an empty slot.
  const int evolution = own == 0 ? 0 : UserInfo::getInstance()->getPetEvolutionLevel(_place, own);
  _petButton = uiPetSlot("OWN_PET", 70, own, evolution, [this] { onClickPetSelect(); });
  _friendButton = uiPetSlot("FRIEND_PET", size.width - 70, _mission->getFriendPet(),
                            _mission->getFriendPetEvolution(), [this] { onClickFriendSelect(); });
  // After the start an empty slot can no longer be filled, so it is shown only if a friend takes
  // part.
  _friendButton->setVisible(!_mission->hasStarted() || _mission->getFriendIdx() != 0);

  ui::Look line{.size = 21, .color = orange, .box = {455, 32}, .horizontal = Align::start, .wraps = false};
  // Both lines meet at this height: the mission's kind stands on it, and the hint hangs below.
  const Vec2 between(140, size.height - 46);
  ui::put(_missionLayer, ui::label(ui::text("t_ui_expedition_event", _mission->getTypeDescription()), line),
          between, {0, 0});
  line.color = green;
  ui::put(_missionLayer, ui::label(ui::text(hintOf(*_mission)), line), between, {0, 1});
  uiTimes();
  showMissionLayer(true);
}

// An empty slot blinks, one second in and one out, to invite a tap. The button stays enabled after
// the start too; the handlers given to it turn the tap away then.
Node* PopupExpedition::uiPetSlot(const char* name, float x, int pet, int evolution,
                                 std::function<void()> onClick) {
  Node* button = ui::button("Assets/ui/expedition/btn_pet_face1_2.png", [onClick](Ref*) { onClick(); });
  button->setName(name);
  if (pet != 0) {
    ui::put(button, petIcon(pet, evolution), ui::middle(button));
  } else {
    ui::put(button, Sprite::create("Assets/ui/expedition/btn_pet_face1_1.png"), ui::middle(button))
        ->run(action::forever(action::sequence(action::fadeIn(1), action::fadeOut(1))));
  }
  return ui::put(ui::addMenu(_missionLayer), button, {x, _missionLayer->height() / 2 - 10});
}

void PopupExpedition::uiTimes() {
  addTimeBox(_missionLayer, 140, 120, "t_ui_expedition_msg_1", timeCutText(*_mission), green);
  addTimeBox(_missionLayer, 280, 120, "t_ui_story_event",
             ui::text("t_ui_expedition_extra_hours", expedition::tierOf(_mission->getIdx())), orange);
  // The arrows stand in the middle of the gaps between the boxes, which cover 140 to 260, 280 to
  // 400 and 420 to 593. Moving a box means moving its arrow.
  for (const float x : {270, 410})
    ui::put(_missionLayer, Sprite::create("Assets/ui/expedition/expedition_box_arrow.png"), {x, 60});

  // Before the start the clock shows the full length, so 5 hours are 18000 seconds. After it the
  // clock begins at zero, where an ended mission stays, while a running one is overwritten by the
  // countdown. The widening comes before the product, so that is reckoned in 64 bits.
  const int64_t duration =
      _mission->hasStarted() ? 0 : int64_t{_mission->getHour()} * expedition::secondsPerHour;
  CText* time = addTimeBox(_missionLayer, 420, 173, "t_ui_expedition_msg_2",
                           ui::asClock(ui::TimeLeft(duration)), Rgb::white);
  time->setName("TIME");
  // The redraw at the end of the countdown is what turns the disabled button into the one that
  // collects.
  if (_mission->isRunning()) ui::countDown(time, _mission->getTimeEnd(), ui::asClock, [this] { uiRedraw(); });
}

// It sits on the buttons. One that was hidden fades in, perhaps from behind them.
void PopupExpedition::showMissionLayer(bool slides) {
  const Vec2 behind = _buttonLayer->position(), above = behind + Vec2(0, _buttonLayer->height());
  // Has to be read before the layer is made visible below. A panel that was visible already, as
  // after a change of pet, is simply put in place without any motion.
  const bool isNew = !_missionLayer->isVisible();
  cascadeOpacity(_missionLayer);
  // A fade or slide that is still under way would go on changing the opacity and position set
  // below.
  _missionLayer->stopActions();
  _missionLayer->setVisible(true);
  _missionLayer->setOpacity(isNew ? 0 : 255);
  // Without sliding, the layer starts at its goal, so the move below has no effect and only the
  // fade is seen.
  _missionLayer->setPosition(isNew && slides ? behind : above);
  if (isNew) _missionLayer->run(action::together(action::fadeIn(0.5f), action::moveTo(0.5f, above)));
}

// --- Pickers ------------------------------------------------------------------------------------

bool PopupExpedition::canChoosePets() const {
  return _mission && !_mission->hasStarted();
}

// Closes the picker before it, so the two can't lie over each other, and gives back an empty layer
// for the caller to fill.
Node* PopupExpedition::showPicker() {
  hidePicker();
  _picker = ui::group(contentSize());
  _picker->setName("PICKER");
  add(_picker, 10);
  auto* listener = TouchListener::create();
  // Claims touches on the whole screen, so what lies under the picker doesn't get them.
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = [this](Touch* touch) {
    // A finger that has scrolled the list means to stay.
    constexpr float longestTap = 20;
    if ((touch->location() - touch->startLocation()).length() < longestTap) hidePicker();
  };
  _picker->addTouchListener(listener);
  return _picker;
}

void PopupExpedition::hidePicker() {
  // The member is emptied before the node is removed, and the local reference keeps the node alive
  // until then. Calling this with no picker open does nothing, so callers needn't check.
  if (const RefPtr<Node> picker = std::exchange(_picker, nullptr)) picker->removeFromParent();
}

void PopupExpedition::backkey() {
  // The first press closes only the picker, and the next one goes to the popup.
  _picker ? hidePicker() : DelegatePopup::backkey();
}

void PopupExpedition::onClickPetSelect() {
  if (canChoosePets()) showPetSelect(_petButton->toWorld({_petButton->width() / 2, _petButton->height()}));
}

void PopupExpedition::showPetSelect(Vec2 foot) {
  constexpr float pitch = 77.8f;
  Node* column = ui::put(showPicker(), pickerBox({82.8f, pitch * pet::lastNormal}), foot, {0.5f, 0});
  Node* menu = ui::addMenu(column);
  const UserInfo* user = UserInfo::getInstance();
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    // Pets that the player lacks, or that are out on a mission, are still listed, but grey and
    // disabled, so each pet keeps its place.
    const bool isFree = user->getPet(_place, pet) && !ExpeditionManager::getInstance()->isMissionPetUse(pet);
    Sprite* icon = petIcon(pet, user->getPetEvolutionLevel(_place, pet));
    if (!isFree) icon->setColor(greyed);
    auto* button =
        TovNode::TovMenuItemSprite::create(icon, nullptr, [this, pet](Ref*) { onClickPetChange(pet); });
    button->setName("PICK_PET_" + std::to_string(pet));
    button->setEnabled(isFree);
    // A pet's number gives its place, counted from the bottom: pet 1 is centred at 38.9 and pet 2
    // at 116.7.
    ui::put(menu, button, {column->width() / 2, pitch * (pet - 0.5f)});
  }
}

void PopupExpedition::onClickPetChange(int pet) {
  hidePicker();
  // The mission may have started or gone while the picker was open. The pet that is already chosen
  // only closes the picker.
  if (!canChoosePets() || pet == _mission->getPet()) return;
  // Nothing is requested here. The choice rests in the mission, and the rebuild brings the time
  // cut and the hint up to date.
  _mission->setPet(pet);
  uiMission();
}

// The list may be old, and a friend who has left sends no pet.
void PopupExpedition::onClickFriendSelect() {
  if (!canChoosePets()) return;
  FriendManager::getInstance()->requestFriendInfo(
      PopupLoading::whenAnswered(this, &PopupExpedition::callbackFriend));
}

void PopupExpedition::callbackFriend(bool succeeded) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
  } else if (_mission) {
    showFriendSelect(_friendButton->toWorld({_friendButton->width(), _friendButton->height()}));
  }
}

void PopupExpedition::showFriendSelect(Vec2 corner) {
  // The box stands with its lower right corner on the upper right corner of the friend's button,
  // and grows to the left and upwards.
  Node* box = ui::put(showPicker(), pickerBox({310, 450}), corner, {1, 0});
  Vector<InfoFriend*> friends = FriendManager::getInstance()->getFriendList();
  if (friends.empty()) {
    const ui::Look look{.color = ui::dimText, .box = {270, 300}};
    ui::put(box, ui::label(ui::text("t_ui_expedition_no_friends"), look), ui::middle(box));
    return;
  }
  std::stable_sort(friends.begin(), friends.end(), sortFirendList);

  ScrollView* list = ui::put(box, ScrollView::create({box->width() - 10, box->height() - 10}), {5, 5});
  list->setDirection(ScrollDirection::vertical);
  list->setBounces(false);
  // Ten friends make 600 units in a window 440 high. Since rows count from the bottom, the list is
  // opened at its lowest offset, which shows the last rows and so the favourites.
  list->setContainerSize({list->width(), friendPitch * friends.size()});
  list->setOffset(list->lowestOffset());
  Node* menu = ui::addMenu(list);
  for (size_t row = 0; row < friends.size(); ++row)
    ui::put(menu, friendRow(*friends[row]), {0, friendPitch * row}, {0, 0});
}

Node* PopupExpedition::friendRow(const InfoFriend& lender) {
  const int useridx = lender.getUseridx();
  const bool isChosen = useridx == _mission->getFriendIdx();
  // The chosen friend stays on offer even if canJoin says no, so the present choice remains
  // marked.
  const bool isOffered = isChosen || canJoin(lender);
  const char* picture = isChosen ? "Assets/ui_common/base_box_1_2.png" : "Assets/ui_common/base_box_1_3.png";
  // A row that isn't offered gets an empty group of the same size instead of a box, so the name
  // and the icon keep their places.
  Node* background = isOffered ? NineSlice::create(picture, {}, friendRowSize) : ui::group(friendRowSize);
  // Keeps the friend's number and not the object, which is then looked up again at the tap.
  auto* row = TovNode::TovMenuItemSprite::create(background, nullptr,
                                                 [this, useridx](Ref*) { onClickFriendChange(useridx); });
  row->setName("PICK_FRIEND_" + std::to_string(useridx));
  row->setEnabled(isOffered && lender.getUserPet() != 0);

  const float middle = friendRowSize.height / 2;
  if (lender.getUserPet() != 0) {
    Sprite* icon = ui::put(row, petIcon(lender.getUserPet(), lender.getUserPetEvolution()), {32, middle});
    ui::fit(icon, 48);
    if (!isOffered) icon->setColor(greyed);
  }
  const ui::Look name{.size = 28,
                      .color = isOffered ? Rgb::white : ui::dimText,
                      .box = {220, 44},
                      .horizontal = Align::start,
                      .wraps = false};
  ui::put(row, ui::playerText(lender.getNickname(), name), {70, middle}, {0, 0.5f});
  return row;
}

void PopupExpedition::onClickFriendChange(int useridx) {
  hidePicker();
  if (!canChoosePets()) return;
  for (const InfoFriend* lender : FriendManager::getInstance()->getFriendList()) {
    // The list is searched and canJoin asked anew, as either may have changed since the rows were
    // built. If nobody fits, the picker has closed and the mission stays as it was.
    if (lender->getUseridx() != useridx || !canJoin(*lender)) continue;
    // These four describe one and the same friend and have to change together: the slot draws the
    // pet and its level, and friendRow marks the row by the number.
    _mission->setFriendIdx(useridx);
    _mission->setFriendPet(lender->getUserPet());
    _mission->setFriendPetEvolution(lender->getUserPetEvolution());
    _mission->setFriendPlatform(lender->getPlatform());
    return uiMission();
  }
}

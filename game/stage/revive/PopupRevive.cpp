/*
 * Builds the revival popup for the world in _place and passes the player's choice on. A press on a
 * kind first goes through leavePrisonFor, then opens the world's own confirmation popup, whose
 * answer comes back to one of two callbacks. Both turn it into flags for report, which calls the
 * listener and closes. The floor is read once in init, and the texts and buttons all go by that
 * value.
 */
#include "game/stage/revive/PopupRevive.h"

#include "engine/actions/Actions.h"
#include "engine/input/Input.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/LeavePrison.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/revive/PopupReviveDetail.h"
#include "game/stage/revive/PopupReviveDetailDevil.h"
#include "game/stage/revive/ReviveLooks.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

bool PopupRevive::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // Must come before initUi, which compares the floor with that of the first revival to choose
  // texts and buttons.
  _floor = UserInfo::getInstance()->getFloor(_place);
  initUi();
  return true;
}

// Without a frame its texts need a darker ground than other popups.
void PopupRevive::show() {
  Scene* scene = UtilsScene::getRunningScene();
  if (!scene) return;
  scene->add(this, popupTag, popupTag);
  Input::cancelBelow(this);
  run(action::fadeTo(0.4f, 200));
}

// Counts from the lower left corner: in the 744 wide content, at(0.5f, 0) lies at x = 372.
Vec2 PopupRevive::at(float x, float y) const {
  return {x * _content->width(), y * _content->height()};
}

void PopupRevive::initUi() {
  // The stage's lists would shine through the texts.
  add(ColorLayer::create(Rgba(Rgb::black, 210), {width(), height() / 2}));
  // A column of fixed width in the middle, so that the fractions given to at() mean the same spots
  // across on a screen of any width.
  _content = ui::put(this, ui::group({744, height()}), ui::middle(this), {0.5f, 0.5f});
  uiCircle();

  Sprite* corner =
      ui::put(_content, Sprite::create("Assets/ui/revive/rebirth_x_bg.png"), at(1, 1) - Vec2(0, 10), {1, 1});
  auto* close = ui::button("Assets/ui_common/btn_x.png", [this](Ref*) { hide(); });
  close->setName("CLOSE");
  // The picture is small for a finger, so the touch area is twice as wide and twice as high.
  close->setTouchRect(close->contentSize() * 2);
  ui::put(ui::addMenu(corner), close, {corner->width() - 10 - close->width() / 2, corner->height() / 2});

  // A place that is neither of the two worlds keeps only the circle and the close button, as the
  // return skips the row of buttons too.
  if (_place == E_PLACE::NORMAL) {
    uiContentNormal();
  } else if (_place == E_PLACE::DEVIL) {
    uiContentDevil();
  } else {
    return;
  }
  uiButtons();
}

// The rings turn against each other without end: the outer one by 40 degrees in two seconds, the
// inner one by as much in one, which is twice as fast.
void PopupRevive::uiCircle() {
  const auto add = [this](const char* picture) {
    return ui::put(_content, Sprite::create(picture), at(0.5f, 2 / 3.0f));
  };
  Sprite* outer = add("Assets/ui/revive/rebirth_circle3.png");
  outer->run(action::forever(action::rotateBy(2, 40)));
  Sprite* inner = add("Assets/ui/revive/rebirth_circle2.png");
  inner->run(action::forever(action::rotateBy(1, -40)));
  add("Assets/ui/revive/rebirth_circle1_1.png")
      ->run(action::forever(ui::play("Assets/ui/revive/rebirth_circle1_%d.png", 4, 0.15f)));
  // The devil's world uses the same pictures, with both rings tinted and a pair of glowing eyes
  // laid over the middle.
  if (_place != E_PLACE::DEVIL) return;
  for (Sprite* ring : {outer, inner}) ring->setColor({201, 32, 247});
  add("Assets/ui/revive/rebirth_circle_darkeyes1.png")
      ->run(action::forever(ui::play("Assets/ui/revive/rebirth_circle_darkeyes%d.png", 4, 0.15f)));
}

// Leaves the label empty; the caller fills in the text through _keysLabel. The letters have 600 of
// the plate's 680 points, which keeps 40 free at each end.
void PopupRevive::uiKeysPlate(Rgb color) {
  auto* plate = NineSlice::create("Assets/ui_common/base_text_1_1.png", {}, {680, 56});
  // Dark, so that coloured letters can be read on it.
  plate->setColor({70, 70, 90});
  ui::put(_content, plate, at(0.5f, 0.36f));
  const ui::Look look{.size = 27, .color = color, .box = {plate->width() - 80, 48}, .wraps = false};
  _keysLabel = ui::put(plate, ui::label("", look), ui::middle(plate));
}

void PopupRevive::uiTooLow(Vec2 position) {
  const ui::Look look{.size = 32, .color = Rgb::red, .box = {0.9f * _content->width(), 50}};
  ui::put(_content, ui::label(ui::text("t_ui_revive_msg_10"), look), position);
}

void PopupRevive::uiContentDevil() {
  uiKeysPlate({78, 231, 48});
  // No kind is chosen yet, so this is the amount for the floor with the equipment counted in. The
  // factor of each kind stands on its button.
  const std::string keys =
      revive::withDevilEquipment(GameData::getInstance()->GetPrestigeKey(_place, _floor));
  _keysLabel->setString(ui::text("t_ui_revive_msg_5", TovUtils::convertNumberToShort(keys), _floor));

  const Vec2 note = at(0.5f, 0.25f);
  if (_floor < revive::firstFloor) return uiTooLow(note);
  // Both texts hang on the same point: this one stands on it with its lower edge, the next hangs
  // from it with its upper edge. So they can't overlap, however long they get.
  ui::put(_content, ui::label(ui::text("t_ui_revive_msg_22"), {.box = {0.9f * _content->width(), 110}}), note,
          {0.5f, 0});
  ui::put(_content, ui::label(ui::text("t_ui_revive_msg_8"), {.color = ui::gold}), note, {0.5f, 1});
}

// --- Choosing a kind ------------------------------------------------------------------------------

void PopupRevive::uiButtons() {
  auto* menu = ui::addMenu(_content, {_content->width() / 2, 90});
  // Below the first floor for a revival there is nothing to choose, and the one button just closes
  // the popup.
  if (_floor < revive::firstFloor) {
    menu->add(ui::button(
        "Assets/ui_common/popup_btn_no.png", ui::text("t_ui_confirm"), [this](Ref*) { hide(); }, 26));
  } else {
    for (const int kind : {revive::GRAND, revive::GREAT, revive::PLAIN}) menu->add(uiKindButton(kind));
  }
  menu->alignInRow(10);
}

// The plain kind shows its title alone, as it has no key factor or gem price to tell. The two
// others get title, factor and price from top to bottom.
Node* PopupRevive::uiKindButton(int kind) {
  Node* button = ui::button("Assets/ui_common/btn_prestige_booster.png",
                            [this, kind](Ref*) { onClickPrestigePopup(kind); });
  // Name and tag both carry the kind, so that a button can be found from outside by either.
  button->setName("REVIVE_" + std::to_string(kind));
  button->setTag(kind);
  const Vec2 middle = ui::middle(button);
  const Size line(0.9f * button->width(), 38);
  if (kind == revive::PLAIN) {
    ui::put(button, ui::label(ui::text("t_ui_revive_title"), {.size = 26, .box = line}), middle);
    return button;
  }

  const std::string name = ui::text(kind == revive::GREAT ? "t_ui_stat_revival_2" : "t_ui_revival_3");
  CText* title = ui::label(name, {.color = ui::yellow, .box = line, .wraps = false});
  title->enableBold();
  ui::put(button, title, {middle.x, 100});
  const int factor = revive::keyFactor(_place, kind);
  if (_place == E_PLACE::DEVIL) {
    ui::fit(ui::put(button, Sprite::create("Assets/icon/icon_gold_2.png"), middle - Vec2(20, 0)), 32);
    ui::put(button, ui::label(TovUtils::format("x%d", factor), {.size = 22}), middle + Vec2(5, 0), {0, 0.5f});
  } else {
    ui::put(button, ui::label(ui::text("t_ui_revive_key", factor), {.size = 22}), middle);
  }
  addGemPrice(button, revive::gemPrice(kind));
  return button;
}

// The rest of the way is handed over as a callback. It uses this popup, which may be gone by the
// time it runs, hence whileAlive.
void PopupRevive::onClickPrestigePopup(int kind) {
  leavePrisonFor(whileAlive(this, [this, kind] { onPrestigePopup(kind); }));
}

void PopupRevive::onPrestigePopup(int kind) {
  // Both confirmation popups share a base, so one helper serves them. Binding this to the member
  // function leaves the two arguments that the callback gets: the kind and the choice.
  const auto ask = [this](PopupReviveConfirm* detail, auto answer) {
    detail->setCallbackResult(whileAlive(this, std::bind_front(answer, this)));
    detail->show();
  };
  if (_place == E_PLACE::DEVIL) {
    ask(PopupReviveDetailDevil::create(kind), &PopupRevive::callbackReviveDetailDevilResult);
  } else {
    ask(PopupReviveDetail::create(kind), &PopupRevive::callbackReviveDetailResult);
  }
}

// YES becomes two false flags, WITH_AD sets the first and FREE the second. The kind is taken from
// the answer and not from the button pressed, because a free revival may change it.
void PopupRevive::callbackReviveDetailResult(int kind, ReviveChoice choice) {
  report(kind, choice == ReviveChoice::WITH_AD, choice == ReviveChoice::FREE);
}

void PopupRevive::callbackReviveDetailDevilResult(int kind, ReviveChoice choice) {
  const bool withAd = choice == ReviveChoice::WITH_AD;
  // Only a revival with an ad, for a player who still sees ads, needs the further question. Until
  // that is answered nothing is reported and this popup stays open.
  if (!withAd || UserInfo::getInstance()->getAdsFree()) return report(kind, withAd, false);
  PopupDefault::ask(ui::text("t_ui_notice"), ui::text("t_ui_revive_msg_19"),
                    whileAlive(this, [this, kind] { report(kind, true, false); }));
}

void PopupRevive::report(int kind, bool withAd, bool free) {
  // The member is emptied before the call, so a second answer, even one that comes during the
  // call, finds no listener. The popup closes with or without one.
  if (const Result callback = std::exchange(_callbackResult, nullptr)) callback(kind, withAd, free);
  hide();
}

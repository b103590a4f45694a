/*
 * Builds the popup for a transfer: a fixed frame with a title and precautions, and a content area
 * that changes from screen to screen. A screen method calls beginScreen, which empties the area
 * and sets the texts, and then adds its own choices, code or field. Pointers to member functions
 * connect the screens: a choice leads on to one, and the back button to the one before. The send
 * choice and the confirmation start the requests, and the answer to the first brings up uiSend.
 */
#include "game/shell/account/PopupAccountTransfer.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/Json.h"
#include "game/core/SoundManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/ParameterManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr Size content{630, 400};
constexpr float middle = content.width / 2;
// The precautions take the lowest 251 of the frame and the content area stands on them. It ends at
// 251 + 400 = 651 of 726, which leaves 75 for the title.
constexpr float precautionsHeight = 251;
constexpr const char* codePicture = "Assets/ui/transfer/input.png";

// The parameter has a page for some languages, and one for all others.
void openGuide() {
  // The parameter is JSON that maps a language to a list, of which the first entry is used. If
  // there is no "fr", for example, the link comes from the first entry of "other". Korean reads
  // the field "aos", all others "link".
  const Json pages = Json::parse(ParameterManager::getInstance()->getParameterString("data_transfer_link"));
  std::string language = TextManager::getInstance()->getLang();
  if (!pages[language]) language = "other";
  const std::string link = pages[language][0][language == "ko" ? "aos" : "link"].toText();
  // Without a link the click does nothing, and makes no sound either.
  if (link.empty()) return;
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  TovNative::OpenUrl(link);
}

// Puts an arrow on the device that is pictured in the middle of a large button.
void addArrow(Node* choice, const char* picture) {
  // The 25 above the middle is the height at which addChoice puts the icon, so change both
  // together.
  ui::put(choice, Sprite::create(picture), {choice->width() / 2 + 70, choice->height() / 2 + 25});
}

}  // namespace

bool PopupAccountTransfer::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({content.width, 726});
  addTitle(ui::text("t_ui_menu_transfer"));
  addCloseButton();
  // The label has to exist before uiContent, because beginScreen writes the precautions into it.
  uiPrecautions();
  _layerContent = ui::put(_frame, Node::create(), {0, precautionsHeight});
  _layerContent->setContentSize(content);
  uiContent();
  return true;
}

void PopupAccountTransfer::uiPrecautions() {
  // The text is 630 - 130 = 500 wide and starts at 20, so it ends at 520. That keeps it clear of
  // the back button, whose middle is at 568.
  const ui::Look look{.size = 22,
                      .box = {content.width - 130, precautionsHeight - 20},
                      .horizontal = Align::start,
                      .vertical = Align::start};
  _labelPrecautions = ui::put(_frame, ui::label("", look), {20, precautionsHeight - 20}, {0, 1});
}

// --- The screens --------------------------------------------------------------------------------

void PopupAccountTransfer::uiContent() {
  beginScreen("t_ui_transfer_msg_01", "t_ui_transfer_msg_01_info", nullptr);
  addChoice(0, "Assets/ui/menu/data_1_1.png", "t_ui_menu_bt_transfer", &PopupAccountTransfer::uiSelect);
  addChoice(1, "Assets/ui/menu/data_1_2.png", "t_ui_transfer_bt_link", &PopupAccountTransfer::onClickGuide);
}

void PopupAccountTransfer::uiSelect() {
  constexpr const char* device = "Assets/ui/menu/data_4_1.png";
  beginScreen("t_ui_transfer_msg_02", "t_ui_transfer_msg_02_info", &PopupAccountTransfer::uiContent);
  addArrow(addChoice(0, device, "t_ui_transfer_bt_send", &PopupAccountTransfer::onClickSend),
           "Assets/ui_common/arrow_R03.png");
  addArrow(addChoice(1, device, "t_ui_transfer_bt_receive", &PopupAccountTransfer::uiReceive),
           "Assets/ui_common/arrow_L03.png");
}

// Draws _uuidSend, so responseAuth has to store the code before it calls this.
void PopupAccountTransfer::uiSend() {
  beginScreen("t_ui_transfer_msg_03_A", "t_ui_transfer_msg_03_info_A", &PopupAccountTransfer::uiSelect);
  addWarning();
  Sprite* frame = ui::put(_layerContent, Sprite::create(codePicture), {middle, 185});
  ui::put(frame, ui::label(ui::text("t_ui_confirm_number"), {.size = 30}),
          {frame->width() / 2, frame->height() / 2});
  const ui::Look look{.size = 40, .color = ui::yellow, .box = {content.width - 60, 70}, .wraps = false};
  ui::put(_layerContent, ui::label(_uuidSend, look), {middle, 95})->setName("CODE");
}

// The check for a guest comes before beginScreen, so the screen with the choices stays in place
// under the notice.
void PopupAccountTransfer::uiReceive() {
  // What a guest received would take the place of what awaits him at home.
  if (TovHttpNew::_isGuest) return void(PopupDefault::showNotice("t_ui_transfer_guest"));
  beginScreen("t_ui_transfer_msg_04_A", "t_ui_transfer_msg_04_info", &PopupAccountTransfer::uiSelect);
  addWarning();
  _editUuid = EditBox::create({448, 78}, codePicture);
  _editUuid->setName("FIELD");
  _editUuid->setMaximum(40);
  _editUuid->setFont(fonts::normal, 28, Rgb::white);
  _editUuid->setPlaceholderFont(fonts::normal, 28, Rgb::white);
  _editUuid->setPlaceholder(ui::text("t_ui_transfer_input"));
  // Enter and the button share this, so neither way gets round the question. The text is read only
  // after the player agrees, in onClickConfirm.
  const auto confirm = [this] { askToComplete(&PopupAccountTransfer::onClickConfirm); };
  _editUuid->onEnter(confirm);
  ui::put(_layerContent, _editUuid.get(), {middle, 185}, {0.5f, 0.5f});

  auto* button = ui::button(
      "Assets/ui_common/btn_ok.png", ui::text("t_ui_confirm"), [confirm](Ref*) { confirm(); }, 28);
  // Hangs 30 below the field, which has to be in place before its box is read. The field's lower
  // edge is at 185 - 39 = 146, so the button's top is at 116.
  ui::put(ui::addMenu(_layerContent), button, {middle, _editUuid->boundingBox().y - 30}, {0.5f, 1});
}

void PopupAccountTransfer::onClickGuide() {
  PopupDefault::offer(ui::text("t_ui_transfer_bt_link_info"), "t_ui_close", "t_ui_transfer_bt_howto",
                      openGuide);
}

// --- What they are made of ----------------------------------------------------------------------

void PopupAccountTransfer::beginScreen(const char* messageKey, const char* precautionsKey, Action before) {
  _layerContent->removeAll();
  // The label belongs to the frame, so removeAll doesn't touch it and only its text is replaced.
  _labelPrecautions->setString(ui::text(precautionsKey));
  ui::put(_layerContent, ui::label(ui::text(messageKey), {.size = 28, .box = {content.width - 60, 84}}),
          {middle, content.height - 52});
  // The first screen passes null, as nothing comes before it.
  if (!before) return;
  // The button is a child of the content area, so the next removeAll takes it away too, although
  // it stands below that area. Its y of 62 - 251 = -189 is 62 above the bottom of the frame.
  auto* back = ui::button("Assets/ui_common/btn_back1_2.png", [this, before](Ref*) { (this->*before)(); });
  back->setName("BACK");
  back->setScale(1.5f);
  // The button stands in the corner that the precautions leave free.
  ui::put(ui::addMenu(_layerContent), back, {content.width - 62, 62 - precautionsHeight});
}

Node* PopupAccountTransfer::addChoice(int column, const char* icon, const char* textKey, Action action) {
  constexpr Size size{264, 256};
  constexpr float margin = 40;
  Button* button = Button::create("Assets/ui_common/box.png");
  // Tells it apart from the next screen's in the same place, which the rest of a double click must not press.
  button->setName(textKey);
  button->setSliced();
  button->setContentSize(size);
  button->setPressZoom(0.05f);
  button->onClick([this, action](Ref*) { (this->*action)(); });
  ui::put(button, Sprite::create(icon), {size.width / 2, size.height / 2 + 25});
  ui::put(button, ui::label(ui::text(textKey), {.box = {size.width - 20, 64}}), {size.width / 2, 45});
  // The left column starts at 40 and the right one at 630 - 40 - 264 = 326, which leaves a gap of
  // 22 between the two. The button is given back so that uiSelect can add an arrow to it.
  const float left = column == 0 ? margin : content.width - margin - size.width;
  return ui::put(_layerContent, button, {left + size.width / 2, content.height - 100 - size.height / 2});
}

void PopupAccountTransfer::addWarning() {
  const ui::Look look{.color = {255, 60, 0}, .box = {content.width - 60, 60}};
  ui::put(_layerContent, ui::label(ui::text("t_ui_transfer_msg_05"), look), {middle, 270});
}

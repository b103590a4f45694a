/*
 * Builds a popup from a list of questions in the game's parameters and, if a support address is
 * set, a button that opens a letter. The list is read first, because the frame's height depends on
 * its length. The questions are then laid out from the top and the letter from the bottom. The
 * letter is also offered by the notice about a suspended account, which needs no open popup.
 */
#include "game/shell/settings/PopupContactUs.h"

#include "engine/app/Engine.h"
#include "engine/widgets/Layout.h"
#include "game/core/Json.h"
#include "game/core/Settings.h"
#include "game/core/SoundManager.h"
#include "game/core/TovAes256.h"
#include "game/core/UtilsWidget.h"
#include "game/core/tables/ParameterManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

using TovNode::TovMenuItemSprite;

namespace {

constexpr float margin = 25;
constexpr float buttonWidth = 426, buttonHeight = 82;
// Several questions stand in low rows, with a gap between them.
constexpr float rowHeight = 50, rowGap = 10;
constexpr float headingHeight = 120;
// The 2 by 2 piece of the picture that is stretched; the borders around it keep their size.
constexpr Rect buttonMiddle{33, 33, 2, 2};

// Wraps an action so that the click sound starts before it runs. The action is moved into the
// callback, which then owns it.
MenuItem::Callback withSound(std::function<void()> action) {
  return [action = std::move(action)](Ref*) {
    SoundManager::SoundEffectStart("Sound/button2.mp3");
    action();
  };
}

// Whether the settings name somebody who reads the letters of players.
bool isMailRead() {
  return !Settings::text("support_mail").empty();
}

// One question gets a full button of 82. Three take 3 * (50 + 10) - 10 = 170, as no gap follows
// the last row.
float heightOfQuestions(size_t count) {
  if (count <= 1) return count == 1 ? buttonHeight : 0;
  return static_cast<float>(count) * (rowHeight + rowGap) - rowGap;
}

// Gives the height at which the buttons below it begin.
float addHeading(Node* frame, const std::string& text, float top) {
  const Size box(frame->width() - 2 * margin, headingHeight);
  ui::put(frame, ui::label(text, {.size = 28, .box = box}), {frame->width() / 2, top}, {0.5f, 1});
  return top - headingHeight - margin;
}

}  // namespace

// The order matters: questions, then the frame's size, then the parts that are placed by that
// size.
bool PopupContactUs::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initVal();
  // The 270 are the title's 75, a margin, the heading's 120 and two more margins of 25. With three
  // questions and the letter the frame is 170 + 270 + 330 = 770 high.
  constexpr float questionsHeight = 270, letterHeight = 330;
  _frame->setContentSize(
      {550, heightOfQuestions(_questions.size()) + questionsHeight + (isMailRead() ? letterHeight : 0)});
  addTitle(ui::text("t_ui_customer_title"));
  addCloseButton()->setCallback(withSound([this] { hide(); }));
  hideOnTouchOutside();
  uiDefaultFAQ();
  if (isMailRead()) uiDefaultContactUs();
  return true;
}

// The parameter holds one list for each language code; a language without a list of its own gets
// the one called "other".
void PopupContactUs::initVal() {
  const Json lists = Json::parse(ParameterManager::getInstance()->getParameterString("contents_us"));
  const Json own = lists[TextManager::getInstance()->getLang()];
  for (const Json question : own.isList() ? own : lists["other"])
    _questions.push_back({question["text"].toText(), question["link"].toText()});
}

void PopupContactUs::uiDefaultFAQ() {
  constexpr float titleHeight = 75;
  // The heading starts one margin below the title and returns the upper edge for the first
  // question.
  float y = addHeading(_frame, ui::text("t_ui_customer_text_1"), _frame->height() - titleHeight - margin);
  auto* menu = ui::addMenu(_frame);
  for (const element& question : _questions) {
    Node* button = createQuestion(question, _questions.size() == 1);
    // The position is the button's middle, hence half its height below the running edge.
    ui::put(menu, button, {_frame->width() / 2, y - button->height() / 2});
    y -= button->height() + rowGap;
  }
}

// A question that stands alone looks like a big button with centered yellow text. Among several it
// is a low row with smaller text at the left.
Node* PopupContactUs::createQuestion(const element& question, bool isAlone) {
  NineSlice* picture =
      isAlone
          ? NineSlice::create("Assets/ui_common/btn_1_1_on.png", buttonMiddle, {buttonWidth, buttonHeight})
          : NineSlice::createWithMargin("Assets/ui_common/box.png", 10, {buttonWidth, rowHeight});
  // The link is copied into the callback, which so doesn't depend on the element it came from.
  auto* button = TovMenuItemSprite::create(picture, nullptr,
                                           withSound([link = question.link] { TovNative::OpenUrl(link); }));
  Layout* text = UtilsWidget::createIconText("Assets/ui_common/btn_shortcuts_4.png", ui::text(question.text),
                                             buttonWidth - 40, isAlone ? 30 : 24, 15);
  if (isAlone) text->find<CText>("WIDGET_TEXT")->setTextColor(Rgb::yellow);
  // In a row the text begins 20 from the left: one 200 wide has its middle at 20 + 100 = 120.
  ui::put(button, text, {isAlone ? buttonWidth / 2 : 20 + text->width() / 2, button->height() / 2});
  return button;
}

// Measured from the frame's bottom, so the number of questions doesn't move it. The heading's top
// is at 25 + 250 = 275, the button's at 275 - 120 - 25 = 130 and its lower edge at 48.
void PopupContactUs::uiDefaultContactUs() {
  constexpr float areaHeight = 250;
  const float y = addHeading(_frame, ui::text("t_ui_customer_text_2"), margin + areaHeight);
  const Size size(buttonWidth, buttonHeight);
  auto* button =
      TovMenuItemSprite::create(NineSlice::create("Assets/ui_common/btn_1_2_on.png", buttonMiddle, size),
                                nullptr, withSound(onClickContactUs));
  button->setName("SEND_MAIL");
  ui::put(button,
          ui::label(ui::text("t_ui_customer_title"), {.size = 30, .color = Rgb::yellow, .box = size * 0.9f}),
          {size.width / 2, size.height / 2});
  ui::put(ui::addMenu(_frame), button, {_frame->width() / 2, y - size.height / 2});
}

// Needs no popup object, which lets showSuspension use it as well. The letter carries the account
// twice, plain and encrypted.
void PopupContactUs::onClickContactUs() {
  std::string account = AccountManager::getInstance()->getUserID();
  // Without an account a text takes its place in both spots, so that the letter can still be
  // written.
  if (account.empty()) account = ui::text("t_ui_error_1");
  TovNative::SendEmail(
      Settings::text("support_mail"), ui::text("t_ui_menu_msg_13"),
      ui::text("t_ui_menu_msg_14", account, TovNative::GetGameVersion(), TovNative::getDeviceModel(),
               TovNative::getDeviceSystemVersion(), TovAes256::Encrypt(account)));
}

void PopupContactUs::showSuspension(const std::string& message) {
  auto* box = PopupDefault::create(ui::text("t_ui_notice"), message);
  // Confirming ends the game. This button is there even when no support address is set.
  box->addButton(ui::text("t_ui_confirm"), true, [](PopupDefault*) { Engine::end(); });
  if (isMailRead()) {
    box->addButton(
        ui::text("t_ui_menu_contactus"), false, [](PopupDefault*) { onClickContactUs(); }, false);
  }
  box->showInescapable();
}

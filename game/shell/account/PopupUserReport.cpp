/*
 * Builds a form in a framed popup: the reported player's name, a list of reasons, a text field and
 * a button with a counter. What init receives is kept in members, and a choice in the list
 * replaces _reason. A click on the button joins these with the field's text in one request through
 * AccountManager. Success closes the popup; a refusal shows a notice and leaves the form as it
 * was.
 */
#include "game/shell/account/PopupUserReport.h"

#include "engine/widgets/EditBox.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/lists/UIComboBox.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr const char* boxPicture = "Assets/ui_common/box.png";
constexpr float margin = 25;
constexpr float fieldWidth = 446;
constexpr Rgb grey{128, 128, 128};

// The reasons, in the order of the list.
constexpr struct {
  const char* textKey;
  E_REPORT_TYPE reason;
} reasons[] = {{"t_ui_report_type_1", E_REPORT_TYPE::CHEATING},
               {"t_ui_report_type_2", E_REPORT_TYPE::NICKNAME},
               {"t_ui_report_type_4", E_REPORT_TYPE::OTHER},
               {"t_ui_report_type_3", E_REPORT_TYPE::CHAT}};

// Picks the notice for the number in a failed answer. Numbers without a case of their own, such as
// 1 or 4, share the one from default.
const char* refusalOf(int result) {
  switch (result) {
    case 0:
      return "t_ui_report_error_1";
    case 3:
      return "t_ui_report_error_2";
    case 5:
      return "t_ui_report_error_3";
    default:
      return "t_ui_error_30";
  }
}

}  // namespace

bool PopupUserReport::init(E_REPORT_TYPE reason, int targetIdx, const std::string& nickname,
                           const std::string& platform, const std::string& message) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The reason must be set before the rows are built, since uiMessage and uiReason read it to lock
  // or unlock their widgets.
  _reason = reason;
  _targetIdx = targetIdx;
  _platform = platform;

  _frame->setContentSize({650, 756});
  addTitle(ui::text("t_ui_report"), 28);
  addCloseButton();
  uiTarget(nickname);
  uiMessage(message);
  // After the message, which its open list covers.
  uiReason();
  const ui::Look note{.size = 18, .color = {219, 130, 57}, .box = {_frame->width() - 2 * margin, 100}};
  ui::put(_frame, ui::label(ui::text("t_ui_report_text"), note), {_frame->width() / 2, 160}, {0.5f, 0});
  uiButton();
  return true;
}

// Puts a row's label at the left margin and returns the point where its field starts. The depth
// counts down from 100 below the frame's top: for 45 the row's middle is at 756 - 100 - 45 = 611.
// The label ends at 25 + 110 = 135 and the field starts at 150, so 15 stay free between them; a
// field 446 wide then ends at 596 of 650.
Vec2 PopupUserReport::addRow(const char* key, float depth) {
  const float y = _frame->height() - 100 - depth;
  const ui::Look look{.box = {110, 52}, .horizontal = Align::end, .wraps = false};
  ui::put(_frame, ui::label(ui::text(key), look), {margin, y}, {0, 0.5f});
  return {margin + 125, y};
}

void PopupUserReport::uiTarget(const std::string& nickname) {
  auto* box = NineSlice::createWithMargin(boxPicture, 10, {fieldWidth, 52});
  ui::put(_frame, box, addRow("t_ui_report_target", 45), {0, 0.5f});
  ui::put(box, ui::playerText(nickname), {25, box->height() / 2}, {0, 0.5f});
}

void PopupUserReport::uiMessage(const std::string& message) {
  _message = EditBox::create({fieldWidth, 208}, boxPicture, {10, 10, 12, 12});
  _message->setName("FIELD");
  _message->setFont(fonts::normal, 34, Rgb::white);
  _message->setPlaceholderFont(fonts::normal, 24, grey);
  _message->setPlaceholder(ui::text("t_ui_report_contents_text"));
  // Only what the player types is limited: a line of the chat is reported whole.
  _message->setText(message);
  _message->setMaximum(40);
  _message->setEnabled(_reason != E_REPORT_TYPE::CHAT);
  // The field hangs from its top edge, while addRow gives the middle of a label 52 high. Adding
  // 26, half of that, lines up both tops: 451 + 26 = 477, and the field reaches down to 477 - 208
  // = 269.
  ui::put(_frame, _message, addRow("t_ui_report_contents", 205) + Vec2(0, 26), {0, 1});
}

void PopupUserReport::uiReason() {
  std::vector<Value> texts;
  // callbackComboResult recognises the choice by this text, so both must take it from the same
  // keys.
  for (const auto& entry : reasons) texts.emplace_back(ui::text(entry.textKey));
  auto* box = UIComboBox::create(texts, UIComboBox::BELOW, "Assets/ui_common/report_box.png",
                                 "Assets/ui_common/report_listbox.png");
  box->setName("REASON");
  box->setIconArrow("Assets/ui_common/report_btn_down.png", "Assets/ui_common/report_btn_up.png");
  box->setTextListFont(fonts::normal, 24, grey);
  box->setCallbackSelect([this](const std::string& chosen) { callbackComboResult(chosen); });
  const bool isOfChat = _reason == E_REPORT_TYPE::CHAT;
  box->setDataSelect(ui::text(isOfChat ? "t_ui_report_type_4" : "t_ui_report_type_text"));
  box->setEnable(!isOfChat);
  ui::put(_frame, box, addRow("t_ui_report_type", 125), {0, 0.5f});
}

void PopupUserReport::uiButton() {
  auto* button = ui::button("Assets/ui_common/btn_upgrade_bg.png", [this](Ref*) { onClickReport(); });
  button->setName("REPORT");
  const float middle = button->width() / 2;
  const Size line(button->width() - 16, 40);
  ui::put(button, ui::label(ui::text("t_ui_report"), {.size = 26, .box = line, .wraps = false}),
          {middle, button->height() * 0.62f});
  _count = ui::put(button, ui::label("", {.size = 20, .box = line, .wraps = false}),
                   {middle, button->height() / 4});
  ui::put(ui::addMenu(_frame), button, {_frame->width() / 2, 83});
  drawButton();
}

void PopupUserReport::drawButton() {
  const auto* account = AccountManager::getInstance();
  _count->setString(ui::text("t_ui_report_count", account->getReportCount(), account->getReportCountMax()));
}

// The list hands back the chosen text, not its place, so the reason is found by comparing
// translations. A text that matches none leaves _reason as it was; if two reasons had the same
// translation, the later one would win.
void PopupUserReport::callbackComboResult(const std::string& chosen) {
  for (const auto& entry : reasons) {
    if (chosen == ui::text(entry.textKey)) _reason = entry.reason;
  }
}

void PopupUserReport::onClickReport() {
  auto* account = AccountManager::getInstance();
  if (account->getReportCount() > account->getReportCountMax()) {
    PopupDefault::showNotice("t_ui_report_error_1");
    drawButton();
  } else if (_reason == E_REPORT_TYPE::NONE || _message->text().empty()) {
    PopupDefault::showNotice("t_ui_report_type_text");
  } else {
    account->requestReport(_reason, _message->text(), _targetIdx, _platform,
                           PopupLoading::whenAnswered(this, &PopupUserReport::callbackReport));
  }
}

void PopupUserReport::callbackReport(bool succeeded, int result) {
  if (succeeded) return hide();
  PopupDefault::showNotice(refusalOf(result));
}

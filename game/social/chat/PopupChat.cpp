/*
 * Shows a channel's messages and sends new ones. Entering the popup, the reload button and a pull
 * on the list lead to the same request, whose answer comes back to callbackInfo; a sent message
 * comes back through callbackMessage, which goes on to callbackInfo. The rows are drawn from
 * `_messages`, a copy of the manager's filtered list, so it has to be fetched again before the
 * table is reloaded. The block popups announce E_REFRESH::CHATTING, which redraws the list without
 * asking the server.
 */
#include "game/social/chat/PopupChat.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "engine/widgets/EditBox.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/PopupChatBlockList.h"
#include "game/social/chat/PopupChatInfo.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Hangs the box with its top edge 6 below the bar's. A face that belongs to a skin gets a second
// frame, put in after the face so that it lies above it.
void addFace(Node* bar, const InfoChat& chat) {
  constexpr Size size{62, 62};
  constexpr Rect stretched{5, 30, 10, 10};
  Node* box = ui::put(bar, NineSlice::create("Assets/ui_common/box_item.png", stretched, size),
                      {52, bar->height() - 6}, {0.5f, 1});
  const ui::Face face = ui::heroFace(chat.getSkin(), chat.getCostume(), size.width);
  ui::put(box, face.sprite, ui::middle(box));
  if (face.isOfSkin)
    ui::put(box, NineSlice::create("Assets/ui_common/box_item_1_1.png", stretched, size), ui::middle(box));
}

// The rank 0 stands for none and leaves the place empty, as does a rank beyond the limit: 200 is
// shown, 201 isn't.
void addRank(Node* bar, int rank, E_CHAT_TYPE channel) {
  constexpr int worstShown = 200;
  if (rank < 1 || rank > worstShown) return;
  const char* icon =
      channel == E_CHAT_TYPE::RAID ? "Assets/icon/icon_raid_s.png" : "Assets/icon/icon_tower_s.png";
  ui::fit(ui::put(bar, Sprite::create(icon), {24, 16}), 24);
  ui::put(bar, ui::label(ui::text("t_ui_rank_now", rank), {.size = 18, .color = {190, 172, 120}}), {40, 16},
          {0, 0.5f});
}

// Tells the player why, if he may not.
bool maySend(EditBox* input) {
  const auto* chat = ChatManager::getInstance();
  std::string message = input->text();
  // The spaces are taken out first, so that a bad word is also found when it is written with gaps.
  // This works on a copy; the input keeps its text.
  if (TextManager::getInstance()->isBadWord(TovUtils::eraseCharcter(message, ' '))) {
    PopupDefault::showNotice("t_ui_chat_msg_1");
  } else if (chat->getTimeMessageSend() >= UtilsDate::getTime()) {
    // The moment itself still counts as too early: after a message at 100 the limit is 105, so 105
    // is refused and 106 passes.
    PopupToast::show(ui::text("t_ui_chat_cooldown_1", chat->getTimeMessageCoolDown()));
    // So that the next Enter sends it.
    input->click();
  } else if (Store::text(DataManager::versionKey).empty()) {
    PopupDefault::showNotice("t_ui_error_55");
  } else {
    return true;
  }
  return false;
}

}  // namespace

// The flag is as old as the server's last answer, so a ban that came since gets past here and is
// met by callbackInfo, which closes the popup.
void PopupChat::open(E_CHAT_TYPE channel) {
  if (!ChatManager::getInstance()->isBan()) return showPopup<PopupChat>(channel);
  PopupDefault::showNotice("t_ui_error_7");
}

bool PopupChat::init(E_CHAT_TYPE channel) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _channel = channel;
  // Must come before uiContent, which decides by `_messages` whether the no-data label shows, and
  // whose table asks for the number of cells.
  _messages = ChatManager::getInstance()->getChatList();

  constexpr float margin = 25, headingHeight = 75, inputHeight = 90;
  _frame->setContentSize({734, std::min(height(), 1210.0f)});
  addTitle(ui::text("t_ui_menu_chat"));
  addCloseButton();
  // With the tallest frame of 1210 the input line takes 25 to 115 from the bottom, and the list
  // gets 1210 - 75 - 115 = 1020 above it.
  const float inner = _frame->width() - margin, listBottom = margin + inputHeight;
  uiContent(ui::put(_frame, ui::group({inner, _frame->height() - headingHeight - listBottom}),
                    {margin / 2, listBottom}));
  uiInput(ui::put(_frame, ui::group({inner, inputHeight}), {margin / 2, margin}));
  // From here on a change of the block list reaches refresh().
  RefreshManager::getInstance()->addUI(E_REFRESH::CHATTING, this);
  return true;
}

void PopupChat::onEnter() {
  DelegatePopup::onEnter();
  // What init took over may belong to the other channel, since the manager has one list for both.
  // The answer to this request puts the right one in its place.
  onClickReload();
}

void PopupChat::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::CHATTING) drawMessages();
}

// --- The messages ----------------------------------------------------------------------------------------

void PopupChat::uiContent(Node* area) {
  _table = ui::put(area, TableView::create(this, area->contentSize()), {});
  _table->setName("CHAT_LIST");
  _table->setBounces(true);
  _noData = ui::put(area, ui::label(ui::text("t_ui_msg_nodata")), ui::middle(area));
  _noData->setVisible(_messages.empty());
  _pullShade = ui::put(area, Sprite::create("Assets/ui/chatting/chatting_shadow_1.png"),
                       {area->width() / 2, 0}, {0.5f, 0});
  _pullShade->setVisible(false);
  // The delegate is set last, because scrollViewDidScroll uses `_pullShade`, which has to exist by
  // then.
  _table->setDelegate(this);

  auto* reload = ui::button("Assets/ui_common/btn_refresh2.png", [this](Ref*) { onClickReload(); });
  reload->setName("CHAT_RELOAD");
  auto* setting =
      ui::button("Assets/ui_common/icon_setting.png", [](Ref*) { showPopup<PopupChatBlockList>(); });
  setting->setName("CHAT_SETTING");
  constexpr float gap = 20;
  // The menu's origin is the list's lower right corner, 10 from the side and 20 from the bottom.
  // Both buttons hang from it by their right edges: the settings at 0, the reload button to the
  // left by the settings' width and the gap.
  Node* menu = ui::addMenu(area, {area->width() - gap / 2, gap});
  ui::put(menu, setting, {}, {1, 0});
  ui::put(menu, reload, {-setting->width() - gap, 0}, {1, 0});
}

void PopupChat::drawMessages() {
  // getChatList leaves out blocked players, so fetching it again is what makes their messages
  // vanish or return. The table counts and draws from this copy; the two steps can't change
  // places.
  _messages = ChatManager::getInstance()->getChatList();
  _table->reload();
}

Size PopupChat::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), 100};
}

TableViewCell* PopupChat::tableCellAtIndex(TableView* table, int index) {
  const InfoChat& chat = *_messages[index];
  TableViewCell* cell = table->takeEmptyCell();
  const Size row = tableCellSizeForIndex(table, index);
  Node* bar =
      ui::put(cell, Sprite::create("Assets/ui/chatting/chatting_bar01.png"), {row.width / 2, row.height / 2});
  addFace(bar, chat);
  addRank(bar, chat.getRank(), _channel);

  // Both texts hang on this point: the name stands on it with its lower edge, the message starts
  // under it with its upper edge, so a message of two lines grows downwards and never into the
  // name.
  const Vec2 betweenLines(135, bar->height() / 2 + 10);
  ui::put(bar, ui::playerText(chat.getUserNick(), {.color = ui::dimText}), betweenLines, {0, 0});
  ui::put(bar, ui::playerText(chat.getMessage(), {.box = {450, 54}, .horizontal = Align::start}),
          betweenLines, {0, 1});
  return cell;
}

void PopupChat::tableCellTouched(TableView*, TableViewCell* cell) {
  InfoChat* chat = _messages[cell->index()];
  const auto* account = AccountManager::getInstance();
  // A player is known by number and platform together, so the same number on another platform is
  // somebody else. Only the player's own messages don't react to a touch.
  if (chat->getUserIdx() != account->getUserIdx() || chat->getUserPlatform() != account->getUserPlatform())
    showPopup<PopupChatInfo>(chat);
}

void PopupChat::scrollViewDidScroll(ScrollView* view) {
  constexpr float pullThatShows = 100, pullThatReloads = 150;
  const float pull = view->offset().y;
  if (view->isDragging()) {
    // Follows the finger both ways: a pull to 160 arms the reload, and going back to 120 before
    // letting go disarms it.
    _isReloadArmed = pull >= pullThatReloads;
  } else if (std::exchange(_isReloadArmed, false)) {
    // The exchange has cleared the flag, so the further scroll events of the list swinging back
    // don't ask again. The request itself is left to an action instead of being made inside the
    // table's callback.
    run(action::call([this] { onClickReload(); }));
  }
  // The shade appears at 100, well before the 150 that reload, so the player sees that the pull
  // has an effect.
  _pullShade->setVisible(pull >= pullThatShows);
}

void PopupChat::onClickReload() {
  ChatManager::getInstance()->requestInfo(_channel,
                                          PopupLoading::whenAnswered(this, &PopupChat::callbackInfo));
}

void PopupChat::callbackInfo(bool succeeded, int result) {
  // Any failure closes the popup, also a missing answer; only the ban has a notice of its own.
  // Nothing below may run then.
  if (!succeeded) return closeWithNotice(result == ChatManager::banned ? "t_ui_error_7" : "t_ui_error_30");
  drawMessages();
  _noData->setVisible(_messages.empty());
  // The answer to a sent message passes here too, which is how its text leaves the line.
  _input->setText("");
}

// --- Writing ---------------------------------------------------------------------------------------------

void PopupChat::uiInput(Node* area) {
  const float middle = area->height() / 2;
  auto* send = ui::button("Assets/ui/chatting/chatting_send_1_2.png",
                          ui::text("t_ui_costume_review_register"), [this](Ref*) { onClickMessage(); });
  ui::put(ui::addMenu(area), send, {area->width() - 65, middle})->setName("CHAT_SEND");

  _input =
      EditBox::create({_frame->width() - send->width() - 44, 62}, "Assets/ui/chatting/chatting_send_1_1.png");
  _input->setName("CHAT_TEXT");
  _input->setMaximum(InfoChat::longestMessage);
  _input->refuseEmoji();
  _input->setFont(fonts::normal, 24, Rgb::white);
  _input->setPlaceholderFont(fonts::normal, 24, ui::dimText);
  _input->setPlaceholder(ui::text("t_ui_transfer_input"));
  _input->onEnter([this] { onClickMessage(); });
  ui::put(area, _input, {5, middle}, {0, 0.5f});
}

void PopupChat::onClickMessage() {
  // The trimmed text goes back into the input because maySend reads it from there, so the text
  // that is checked is the one that is sent. A line of nothing but blanks becomes empty and merely
  // puts the player back into the input.
  const std::string message = TovUtils::TrimRight(_input->text(), " \t\r\n");
  _input->setText(message);
  if (message.empty()) return _input->click();
  if (!maySend(_input)) return;
  ChatManager::getInstance()->requestMessage(_channel, message,
                                             PopupLoading::whenAnswered(this, &PopupChat::callbackMessage));
}

void PopupChat::callbackMessage(bool succeeded, int result) {
  callbackInfo(succeeded, result);
  // The next one can follow at once.
  if (succeeded) _input->click();
}

/*
 * Shows the bingo event and turns taps into requests to EventBingoManager. Entering asks for the
 * event's state; a successful reply leads to uiRedraw, which throws the content away and builds
 * the top area, the card and the quests again from the manager's lists. Nothing on the screen is
 * patched in place, so the manager must have taken the reply over before a callback here runs. The
 * main button serves two ends: it draws a number while the card has open lines, and asks for the
 * next card once it is full.
 */
#include "game/events/bingo/PopupBingoGame.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/bingo/BingoCard.h"
#include "game/events/bingo/BingoLines.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/events/bingo/PopupBingoNumber.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The three areas add up to 1240. The content hangs 80 below the top of a frame 1327 high, so 7
// remain under it; a change to one height has to fit into that.
constexpr float topHeight = 375, cardHeight = 725, questsHeight = 140;
constexpr Rgb lemon{255, 224, 98};
constexpr const char* errorKey = "t_ui_error_30";

EventBingoManager& manager() {
  return *EventBingoManager::getInstance();
}

// Compares with all 12 lines: 5 columns, 5 rows and 2 diagonals. Lines whose rewards were taken
// still count, so a card stays full while its rewards are collected.
bool isCardFull() {
  return manager().getBingoCount() >= bingo::lineCount;
}

// Counts down to the end of the phase that runs, not of the whole event; the words before the time
// tell which phase that is.
std::string timeLeft() {
  const ui::TimeLeft left(manager().getEventEndTime() - UtilsDate::getTime());
  const bool paysTickets = manager().getEventIdx() == timedEvent::bingoTickets;
  return ui::text(paysTickets ? "t_ui_token_text_upper_1" : "t_ui_event_bingo_end") + " " +
         ui::daysAndHours(left);
}

}  // namespace

bool PopupBingoGame::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({std::min(width(), 750.0f), 1327});
  standAtBottom();
  addTitle(ui::text("t_ui_event_bingo_title"), 28);
  addCloseButton();
  // Anchored at its top left corner and 10 narrower than the frame, which leaves 5 on either side.
  // It stays empty until the first reply has come.
  _content = ui::put(_frame, ui::group({_frame->width() - 10, topHeight + cardHeight + questsHeight}),
                     {5, _frame->height() - 80}, {0, 1});
  return true;
}

void PopupBingoGame::onEnter() {
  DelegatePopup::onEnter();
  NewDay::ask(this, [this] { requestInfo(); });
}

void PopupBingoGame::requestInfo() {
  manager().requestInfo(PopupLoading::whenAnswered(this, &PopupBingoGame::callbackInfo));
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupBingoGame::uiRedraw() {
  // This also removes the old card, so _card must be set again below before anyone uses it.
  // Heights count from the bottom: quests from 0 to 140, the card up to 865, the top area up to
  // 1240.
  _content->removeAll();
  uiTop(ui::put(_content, ui::group({_content->width(), topHeight}), {0, questsHeight + cardHeight}));
  _card = BingoCard::create({_content->width(), cardHeight}, [this](int line) { onClickLineReward(line); });
  ui::put(_content, _card, {0, questsHeight});
  auto* menu = ui::addMenu(_content);
  for (const InfoBingoBlock* quest : manager().getListBingoQuestBlock()) uiQuest(menu, *quest);
}

void PopupBingoGame::uiTop(Node* area) {
  const float top = area->height();
  ui::put(area, ui::pixelArt("Assets/ui/event/bingo_bg_1.png", 4), {area->width() / 2, top}, {0.5f, 1});
  CText* time = ui::put(area, ui::label("", {.size = 22}), {20, top - 28}, {0, 0.5f});
  // The label starts empty and gets its text from the refresher, whose interval of 60 seconds
  // suits a text in days and hours.
  addRefresher(time, 60, [time] { time->setString(timeLeft()); });

  auto* menu = ui::addMenu(area);
  auto* help = ui::button("Assets/ui/pet/btn_pet_info.png", [this](Ref*) { onClickHelp(); });
  help->setName("BINGO_HELP");
  // The area that takes touches is half as large again as the picture in each direction.
  help->setTouchRect(help->contentSize() * 1.5f);
  ui::put(menu, help, {area->width() - 35, top - 28});
  ui::put(area, ui::label(ui::text("t_ui_event_btn_guide"), {.size = 22}), {area->width() - 60, top - 28},
          {1, 0.5f});
  uiTicketButton(menu);
}

void PopupBingoGame::uiTicketButton(Node* menu) {
  auto* button = ui::button("Assets/ui/event/event_btn_03.png", [this](Ref*) { onClickUseBingoTicket(); });
  button->setName("BINGO_DRAW");
  ui::put(menu, button, Vec2(12, 4) + ui::middle(button));
  // The count of tickets goes to each text, whether or not its key has a place for it. The rise
  // moves the label up or down from the middle of the button, so that two lines fit.
  const auto write = [button](const char* key, float size, Rgb color, float rise) {
    const ui::Look look{.size = size, .color = color, .box = {button->width() - 10, 0}, .wraps = false};
    ui::put(button, ui::label(ui::text(key, manager().getBingoTicketCount()), look),
            ui::middle(button) + Vec2(0, rise));
  };
  // This is the same test that onClickUseBingoTicket makes, so the words on the button match what
  // a tap does. They have to change together.
  if (isCardFull()) return write("t_ui_transfer_next", 34, lemon, 0);
  write("t_ui_event_bingo_desc", 32, lemon, 20);
  write("t_ui_event_bingo_btn_num", 24, Rgb::white, -18);
}

void PopupBingoGame::uiQuest(Node* menu, const InfoBingoBlock& quest) {
  const Size size(234, 106);
  const int num = quest.getNum();
  // The bright picture stands for enough full cards, even after the reward was taken; only a
  // reward that still waits enables the button. The tap captures the number and not the block,
  // because the next reply replaces the blocks.
  auto* card = ui::wideButton(manager().isQuestRewardPossible(num) ? "Assets/ui_common/btn_2_4_on.png"
                                                                   : "Assets/ui_common/btn_2_1_off.png",
                              size, [this, num](Ref*) { onClickQuestReward(num); });
  card->setName("BINGO_QUEST_" + std::to_string(num));
  card->setEnabled(manager().isQuestClaimable(num));
  // The index places the quests side by side, 239 apart: 130, 369 and 608. At the full content
  // width of 740 there is room for three.
  ui::put(menu, card, {130 + (size.width + 5) * (quest.getIdx() - 1), questsHeight / 2});

  const InfoItems* item = quest.getItem();
  Node* box = ui::put(card, ui::itemBox(nullptr, {.size = {68, 68}}), {44, size.height / 2});
  ui::put(box, ui::itemIcon(item, 56), ui::middle(box));
  if (quest.isReward()) ui::put(box, ui::pixelArt("Assets/icon/icon_check_01.png", 2), ui::middle(box));

  ui::Look look{.size = 28, .color = lemon, .box = {144, 36}, .horizontal = Align::start};
  ui::put(card, ui::label(ui::text("t_ui_event_bingo_btn_round", num), look), {84, 80}, {0, 0.5f});
  look = {.size = 20, .box = {144, 56}, .horizontal = Align::start};
  if (item) ui::put(card, ui::label(item->getText() + " " + item->getCountText(), look), {84, 38}, {0, 0.5f});
  if (manager().isQuestClaimable(num))
    ui::put(card, pulse(NineSlice::create("Assets/ui/event/bingo_blocks_3_1.png", {}, size), 0.5f),
            ui::middle(card));
}

// --- Buttons ------------------------------------------------------------------------------------

void PopupBingoGame::onClickHelp() {
  PopupDefault* help = PopupDefault::showNotice("t_ui_event_bingo_detail");
  help->setContentSize({655, 750});
  help->setAlignment(Align::start, Align::centre);
}

void PopupBingoGame::onClickUseBingoTicket() {
  // Comes before the check of the tickets, since the next card can be asked for without one.
  if (isCardFull()) return onClickNextRound();
  if (manager().getBingoTicketCount() < 1) {
    const bool isOver = manager().getEventIdx() == timedEvent::bingoOver;
    PopupDefault::showNotice(isOver ? "t_ui_draw_msg_1" : "t_ui_event_bingo_empty");
    return;
  }
  manager().requestUseTicket(PopupLoading::whenAnswered(this, &PopupBingoGame::callbackUseTicket));
}

void PopupBingoGame::onClickNextRound() {
  // A full card is not enough: the reward of each line must have been taken before the request
  // goes out.
  if (!manager().isRoundEnd()) {
    PopupDefault::showNotice("t_ui_event_bingo_error_1");
    return;
  }
  manager().requestNextBoard(PopupLoading::whenAnswered(this, &PopupBingoGame::callbackNextRound));
}

void PopupBingoGame::onClickLineReward(int line) {
  manager().requestReward(PopupLoading::whenAnswered(this, &PopupBingoGame::callbackReward), line);
}

void PopupBingoGame::onClickQuestReward(int num) {
  if (!manager().isQuestClaimable(num)) return;
  manager().requestQuestReward(PopupLoading::whenAnswered(this, &PopupBingoGame::callbackReward), num);
}

// --- Replies ------------------------------------------------------------------------------------

void PopupBingoGame::callbackInfo(bool succeeded, int) {
  // A failure closes the popup. This holds for a failed draw too, as callbackUseTicket passes its
  // result through here.
  if (succeeded) return uiRedraw();
  PopupDefault::showNotice(errorKey);
  hide();
}

void PopupBingoGame::callbackUseTicket(bool succeeded, int result, int number,
                                       const Vector<InfoItems*>& paid) {
  // The redraw has to come first: it makes the card that blinks below. Highlighting before it
  // would reach the old card, which the redraw removes. After a failure the notice is already
  // shown and the popup hidden, so nothing more is done.
  callbackInfo(succeeded, result);
  if (!succeeded) return;
  showPopup<PopupBingoNumber>(number, paid);
  _card->highlight(number);
}

void PopupBingoGame::callbackReward(bool succeeded, int result) {
  if (succeeded) return uiRedraw();
  // What is complete here can only be incomplete there once the next round's card is dealt.
  constexpr int notComplete = 4;
  // With this code the popup stays open and fetches the current card; after any other failure it
  // keeps the card it has.
  const bool isOver = result == notComplete;
  PopupDefault::showNotice(isOver ? "t_ui_event_bingo_over" : errorKey);
  if (isOver) requestInfo();
}

void PopupBingoGame::callbackNextRound(bool succeeded, int result) {
  constexpr int cardsWithQuests = 3;
  // The manager has taken the reply over by now, so the count is the new one. Testing for exactly
  // 3 keeps the message from coming again with later cards.
  if (succeeded && manager().getBingoCompleteCount() == cardsWithQuests)
    PopupDefault::tell(ui::text("t_ui_event_bingo_title"), ui::text("t_ui_event_bingo_done"));
  callbackReward(succeeded, result);
}

/*
 * Builds the review popup of one costume: a table of reviews above a row that either takes the
 * player's own review or shows it locked with a withdraw button. init lays out the frame, and
 * onEnter then sends four read requests, whose replies fill _reviews, _recommended and _mine. The
 * drawing methods here only read those three fields, so a tap on like, send or withdraw shows its
 * effect once the reply has been stored and the table or the row is drawn again.
 */
#include "game/costumes/reviews/PopupReviewCostume.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/EditBox.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/UIComboBox.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr Size myRowSize{710, 90};
// The list and the player's row keep this distance from the edges of the frame.
constexpr float margin = 10;

// Every language but "ko" and "jp" is sent as "en", so a player with "de", for example, reads and
// posts among the English reviews.
std::string reviewLanguage() {
  const std::string language = TextManager::getInstance()->getLang();
  return language == "ko" || language == "jp" ? language : "en";
}

// Only who has tried a costume may judge it.
bool mayReview(E_COSTUME part, E_COSTUME_IDX number) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  // A set has to exist for the player and an honor jewel needs a level above 0; the honor test
  // stands before the general isEquip, which would otherwise decide for those jewels too.
  if (part == CostumeManager::SETITEM) return costumes->isExist(part, number);
  if (part == CostumeManager::JEWEL && honor::isHonor(number))
    return UserInfo::getInstance()->getHonorLevel(number) > 0;
  return costumes->isEquip(part, number);
}

void addStars(Node* row, int rating) {
  constexpr float side = 21;
  const int stars = std::clamp(rating, 0, InfoReviewCostume::mostStars);
  for (int i = 0; i < stars; ++i) {
    const float x = 70 + side * (static_cast<float>(i) - static_cast<float>(stars - 1) / 2);
    ui::put(row, Sprite::create("Assets/ui/review/review_star.png"), {x, row->height() / 2});
  }
}

void addContents(Node* row, const InfoReviewCostume& review) {
  // The height left for the text. The badge of the best review takes its own height and 5 more
  // from the top: one 25 high leaves 90 - 5 - 25 = 60, so the text box becomes 52 high and is
  // centred at 30.
  float room = row->height();
  if (review.best)
    room -=
        5 +
        ui::put(row, Sprite::create("Assets/ui/review/review_best.png"), {150, room - 5}, {0, 1})->height();
  CText* text =
      ui::playerText(review.contents, {.size = 22, .box = {460, room - 8}, .horizontal = Align::start});
  ui::put(row, text, {150, room / 2}, {0, 0.5f});
}

}  // namespace

bool PopupReviewCostume::init(E_COSTUME part, E_COSTUME_IDX number) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _part = part;
  _number = number;
  _language = reviewLanguage();

  _frame->setContentSize({730, 800});
  _frame->setY(20 + _frame->height() / 2);
  if (const InfoCostume* costume = CostumeManager::getInstance()->getCostume(part, number))
    addTitle(costume->getTitle());
  addCloseButton();
  uiReviewList();
  // This group stays for the life of the popup, while uiReviewMy empties and refills it. It has to
  // be there before the first call.
  _myRow = ui::put(_frame, ui::group(myRowSize), {margin, margin});
  // _mine still has number 0 here, so the row opens as an empty form until responseMyReviewInfo
  // finds a review.
  uiReviewMy();
  return true;
}

// The replies may come in any order, because hold() merges and sorts whatever arrives.
void PopupReviewCostume::onEnter() {
  DelegatePopup::onEnter();
  requestList();
  requestBest();
  requestMyReviewInfo();
  requestMyRecommendList();
}

// --- The list --------------------------------------------------------------------------------------------

void PopupReviewCostume::uiReviewList() {
  const float top = _frame->height() - 84, bottom = margin + myRowSize.height;
  const Size headerSize(myRowSize.width, 44);
  Node* header =
      ui::put(_frame, NineSlice::create("Assets/ui/review/review_list_category.png", {}, headerSize),
              {margin, top}, {0, 1});
  const auto addColumn = [header](const char* key, float x) {
    ui::put(header, ui::label(ui::text(key), {.color = ui::dimText}), {x, header->height() / 2});
  };
  addColumn("t_ui_costume_review_score", 70);
  addColumn("t_ui_costume_review_comment", 360);
  addColumn("t_ui_costume_review_recommend", 650);

  // In the frame of 800, top is 716 and bottom is 100, which gives a view 716 - 44 - 5 - 100 = 567
  // high. The 5 is the gap below the header.
  const Size view(headerSize.width, top - headerSize.height - 5 - bottom);
  _table = ui::put(_frame, TableView::create(this, view, ScrollDirection::vertical, true), {margin, bottom});
  _table->setName("REVIEW_LIST");
  _table->setBounces(true);
  _table->setDelegate(this);
  _noData = ui::put(_frame, ui::label(ui::text("t_ui_msg_nodata")),
                    {_frame->width() / 2, bottom + view.height / 2});
}

void PopupReviewCostume::drawReviewList() {
  _table->reloadInPlace();
  _noData->setVisible(_reviews.empty());
}

Size PopupReviewCostume::tableCellSizeForIndex(TableView* table, int) {
  // The box in a cell is 90 high and starts at 2, so neighbours stand 4 apart.
  return {table->width(), 94};
}

// The index counts into _reviews as it is sorted now, so whatever changes _reviews has to call
// drawReviewList afterwards.
TableViewCell* PopupReviewCostume::tableCellAtIndex(TableView* table, int index) {
  const InfoReviewCostume& review = _reviews[index];
  TableViewCell* cell = table->takeEmptyCell();
  Node* row =
      ui::put(cell, NineSlice::create("Assets/ui/review/review_list_box.png", {}, {table->width(), 90}),
              {0, 2}, {0, 0});
  addStars(row, review.rating);
  addContents(row, review);

  // The button captures the number, not the index or the reference, because hold() re-sorts the
  // vector and may move its elements before the tap.
  const int idx = review.idx;
  const bool isLiked = _recommended.contains(idx);
  auto* like =
      ui::button(isLiked ? "Assets/ui/review/review_like_2.png" : "Assets/ui/review/review_like_1.png",
                 [this, idx, isLiked](Ref*) { requestRecommend(idx, !isLiked); });
  like->setName("LIKE_" + std::to_string(index));
  like->setTouchRect({like->width() * 2, like->height() * 1.5f});
  const float x = row->width() - 60;
  ui::put(ui::addMenu(row), like, {x, 60});
  ui::put(row, ui::label(TovUtils::convertNumberToShort(std::to_string(review.countRecommend))), {x, 24});
  return cell;
}

void PopupReviewCostume::scrollViewDidScroll(ScrollView* view) {
  constexpr float pull = 150;
  // While the finger drags, the flag follows the offset, so moving back below 150 before letting
  // go cancels the request.
  if (view->isDragging()) {
    _isPulled = view->offset().y >= view->highestOffset().y + pull;
  } else if (std::exchange(_isPulled, false)) {
    // The exchange has already cleared the flag, so if this causes another scroll event, it won't
    // ask for a second page.
    view->setOffset(view->highestOffset());
    requestList();
  }
}

// --- The player's own review -----------------------------------------------------------------------------

void PopupReviewCostume::uiReviewMy() {
  // Rebuilds the whole row from _mine. The old widgets leave with this call, so _rating and _text
  // must be set anew before anything uses them.
  _myRow->removeAll();
  const float middle = _myRow->height() / 2;
  _rating = UIComboBox::create({"1", "2", "3", "4", "5"}, UIComboBox::ABOVE,
                               "Assets/ui/review/review_grade_box.png",
                               "Assets/ui/review/review_grade_listbox.png");
  _rating->setName("REVIEW_RATING");
  _rating->setIconArrow("Assets/ui/review/review_grade_up.png", "Assets/ui/review/review_grade_down.png");
  _rating->setTextListFont(fonts::normal, 24, Rgb::white);
  _rating->setDataSelect("3");
  ui::put(_myRow, _rating, {120, middle}, {1, 0.5f});

  _text = EditBox::create({448, 54}, "Assets/ui/review/review_commentbox.png");
  _text->setName("REVIEW_TEXT");
  _text->setMaximum(InfoReviewCostume::longestText);
  _text->setFont(fonts::normal, 24, Rgb::white);
  _text->setPlaceholderFont(fonts::normal, 24, ui::dimText);
  _text->setPlaceholder(ui::text("t_ui_costume_review_msg_1"));
  _text->onEnter([this] { onClickReviewRegister(); });
  ui::put(_myRow, _text, {130, middle}, {0, 0.5f});

  Node* menu = ui::addMenu(_myRow);
  // Number 0 gives the plain form, a number with empty contents gives the form under a warning,
  // and a number with contents gives locked fields with the withdraw button.
  if (_mine.idx == 0 || _mine.contents.empty()) {
    uiSendButton(menu);
    // The server has blanked the text of a review that it still knows.
    if (_mine.idx != 0) uiWarning(menu);
    return;
  }
  _text->setText(_mine.contents);
  _text->setEnabled(false);
  _rating->setDataSelect(std::to_string(_mine.rating));
  _rating->setEnable(false);
  uiWithdrawButton(menu);
}

void PopupReviewCostume::uiSendButton(Node* menu) {
  auto* send = ui::button("Assets/ui/review/btn_review_send.png", ui::text("t_ui_costume_review_register"),
                          [this](Ref*) { onClickReviewRegister(); });
  ui::put(menu, send, {_myRow->width() - 65, _myRow->height() / 2})->setName("REVIEW_SEND");
}

void PopupReviewCostume::uiWithdrawButton(Node* menu) {
  auto* withdraw =
      ui::button("Assets/ui/review/btn_review_sendcancel.png", [this](Ref*) { requestUnRegister(); });
  const float middle = withdraw->width() / 2;
  ui::put(withdraw, ui::label(ui::text("t_ui_costume_review_cancel")), {middle, 5}, {0.5f, 0});
  ui::fit(
      ui::put(withdraw, Sprite::create("Assets/ui/review/review_like_2.png"), {middle - 5, 55}, {1, 0.5f}),
      28);
  ui::put(withdraw, ui::label(std::to_string(_mine.countRecommend)), {middle, 55}, {0, 0.5f});
  ui::put(menu, withdraw, {_myRow->width() - 65, _myRow->height() / 2})->setName("REVIEW_WITHDRAW");
}

void PopupReviewCostume::uiWarning(Node* menu) {
  // A tap hides the warning and uncovers the form that uiReviewMy has already built below it. It
  // has to be added after the send button to lie on top.
  auto* warning = ui::wideButton("Assets/ui_common/btn_1_warning.png", {_myRow->width(), 84},
                                 ui::text("t_ui_costume_review_msg_3"),
                                 [](Ref* sender) { static_cast<Node*>(sender)->setVisible(false); });
  warning->setName("REVIEW_WARNING");
  warning->setTouchRect(_myRow->contentSize());
  for (const float x : {40.0f, warning->width() - 40})
    ui::put(warning, Sprite::create("Assets/ui/review/review_delete.png"), {x, warning->height() / 2});
  ui::put(menu, warning, ui::middle(_myRow));
}

void PopupReviewCostume::onClickReviewRegister() {
  const std::string text = TovUtils::TrimRight(_text->text(), " \t\r\n");
  // Blanks alone count as empty and lead back to the edit box. An empty review must not be sent,
  // since uiReviewMy takes one without contents for a review that the server has blanked.
  if (text.empty()) return _text->click();
  if (TextManager::getInstance()->isBadWord(text)) {
    PopupDefault::showNotice("t_ui_nick_msg_3");
  } else if (!mayReview(_part, _number)) {
    PopupDefault::showNotice("t_ui_costume_review_msg_2");
  } else {
    requestRegister(_rating->getDataSelect(), text);
  }
}

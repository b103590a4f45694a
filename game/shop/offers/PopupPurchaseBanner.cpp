/*
 * Shows the banner package of one grade as a column of pictures, each a button for a product or
 * for the bonus. Entering the stage or changing the grade runs load, whose answer goes to
 * callbackInfo; that fetches missing pictures one after another, and downloadEnd fills the list
 * when they are done. _steps stays empty until then, because row heights are taken from the
 * picture files. The grade lives in CashManager and not here, so it must be set there before load.
 */
#include "game/shop/offers/PopupPurchaseBanner.h"

#include "engine/actions/Actions.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/net/ImageStorage.h"
#include "game/shop/CashManager.h"
#include "game/shop/offers/PriceLabel.h"
#include "game/ui/Countdown.h"
#include "game/ui/Gauge.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float topHeight = 80, buttonsBottom = 25, buttonsHeight = 116;
constexpr float pictureScale = 0.9f;
// How far above a picture's lower edge its price or progress stands.
constexpr float stateHeight = 40;
constexpr int normalGrade = 0, proGrade = 1;
constexpr const char* clickSound = "Sound/upgrade2.mp3";

CashManager& cash() {
  return *CashManager::getInstance();
}

CText* addBoldText(Node* parent, const std::string& text, const ui::Look& look, Vec2 position) {
  CText* label = ui::put(parent, ui::label(text, look), position);
  label->enableBold();
  return label;
}

}  // namespace

bool PopupPurchaseBanner::isOnOffer() {
  const EventManager* events = EventManager::getInstance();
  return events->isActivatedEvent(timedEvent::bannerPackage) ||
         events->isActivatedEvent(timedEvent::costumeBanner);
}

bool PopupPurchaseBanner::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // The grade is shared state that outlives this popup, so each opening puts it back to normal
  // before onEnter loads.
  cash().setBannerGrade(normalGrade);
  initUi();
  return true;
}

// Without a frame of its own, it darkens the stage much more than other popups do.
void PopupPurchaseBanner::show() {
  DelegatePopup::show();
  // Stops actions begun earlier on this node, so that none of them works against the fade below.
  stopActions();
  run(action::fadeTo(0.4f, 250));
}

void PopupPurchaseBanner::onEnter() {
  DelegatePopup::onEnter();
  load();
}

// Counts the products and those received, with the bonus kept apart: three products, two of them
// received, and a bonus give 3 and 2. hasBonus means that the bonus has been taken, not that there
// is one.
PopupPurchaseBanner::Tally PopupPurchaseBanner::tally() const {
  Tally tally;
  for (const InfoProductBanner* step : _steps) {
    if (step->isBonus()) {
      tally.hasBonus |= step->isReceive();
    } else {
      ++tally.products;
      tally.bought += step->isReceive();
    }
  }
  return tally;
}

// --- The screen ---------------------------------------------------------------------------------

void PopupPurchaseBanner::initUi() {
  // The list fills what is left between the top strip of 80 and the lower 141, which is the
  // button's strip of 116 and the 25 beneath it.
  const float listTop = height() - topHeight;
  const float listBottom = buttonsBottom + buttonsHeight;
  _list =
      ui::put(this, TableView::create(this, {width(), listTop - listBottom}, ScrollDirection::vertical, true),
              {0, listBottom});

  auto* menu = ui::addMenu(this);
  auto* close = ui::button("Assets/ui_common/btn_x.png", [this](Ref*) { hide(); });
  close->setTouchRect(close->contentSize() * 2);
  ui::put(menu, close, {width() - close->width(), listTop + topHeight / 2})->setName("CLOSE");
  _time = ui::put(this, ui::label("", {.color = ui::yellow}), {width() / 2, listTop + topHeight / 2});
  addRefresher(_time, 1, [this] { drawTime(); });

  auto* grade = ui::wideButton("Assets/ui_common/btn_1_1_on.png", {556, 78}, [this](Ref*) { onClickMove(); });
  ui::put(menu, grade, {width() / 2, buttonsBottom + buttonsHeight / 2})->setName("OTHER_GRADE");
  _gradeCaption = ui::put(grade, ui::label(""), ui::middle(grade));
  drawButton();
}

void PopupPurchaseBanner::drawTime() {
  // Somebody else's request has brought the next package.
  if (isOnOffer() && _bannerIdx && *_bannerIdx != cash().getBannerIdx()) return callbackInfo(true);
  // Without a running event the clock shows zero, whatever end time the last reply brought.
  const ui::TimeLeft left(isOnOffer() ? cash().getBannerTimeRemaining() : 0);
  _time->setString(ui::text("t_ui_popshop_time", ui::asClock(left)));
}

// The button names the grade that it leads to.
void PopupPurchaseBanner::drawButton() {
  const bool isNormal = cash().getBannerGrade() == normalGrade;
  _gradeCaption->setString(ui::text(isNormal ? "t_ui_shop_banner_pro" : "t_ui_shop_banner_normal"));
}

void PopupPurchaseBanner::drawContetns() {
  // A reload may move the list, so the place is kept for a redraw after a purchase. It is put back
  // only if the old content was taller than the view; after callbackInfo has emptied the list
  // there is no place worth keeping.
  const Vec2 offset = _list->offset();
  const bool wasFilled = _list->container()->height() > _list->height();
  _list->reload();
  if (wasFilled) _list->setOffset(offset);
}

int PopupPurchaseBanner::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_steps.size());
}

Size PopupPurchaseBanner::tableCellSizeForIndex(TableView*, int index) {
  // The row is as high as the scaled picture, so one of 300 gets 270. tableCellAtIndex centres the
  // button by the same scale, and the two must change together.
  return {width(), Textures::sizeOf(_steps[index]->getBGPath()).height * pictureScale};
}

TableViewCell* PopupPurchaseBanner::tableCellAtIndex(TableView* table, int index) {
  // The click handler holds its own reference, so the step lives as long as the button even if
  // _steps is replaced.
  const RefPtr<InfoProductBanner> step = _steps[index];
  Sprite* picture = Sprite::create(step->getBGPath());
  // A bought product is dimmed; a taken bonus is not, as uiBonusState puts a mark of its own on
  // it.
  if (step->isReceive() && !step->isBonus()) picture->setOpacity(150);
  auto* button = TovNode::TovMenuItemSprite::create(
      picture, nullptr, [this, step](Ref*) { step->isBonus() ? onClickBonus(step) : onClickBuy(step); });
  button->setName(SafeFormat::fill("STEP_%d", index));
  button->setScale(pictureScale);
  step->isBonus() ? uiBonusState(button, *step) : uiProductState(button, *step);

  TableViewCell* cell = table->takeEmptyCell();
  ui::put(ui::addMenu(cell), button, {width() / 2, button->height() * pictureScale / 2});
  return cell;
}

void PopupPurchaseBanner::uiProductState(Node* picture, const InfoProductBanner& step) {
  const Vec2 place(picture->width() / 2, stateHeight);
  if (step.isReceive()) {
    addBoldText(picture, ui::text("t_ui_popshop_stepdone"), {.size = 30, .color = ui::yellow}, place);
  } else {
    showPriceOn(addBoldText(picture, "", {.size = 36, .color = ui::yellow}, place), step.getItemIdx());
  }
}

void PopupPurchaseBanner::uiBonusState(Node* picture, const InfoProductBanner& step) {
  const Vec2 place(picture->width() / 2, stateHeight);
  if (step.isReceive()) {
    ui::put(picture, Sprite::create("Assets/ui/shop_package/btn_special_shop_bonus_1.png"), place);
    return;
  }
  const Tally steps = tally();
  // With no products at all this holds too, as 0 equals 0, which keeps the division below from
  // meeting a zero.
  if (steps.bought == steps.products) {
    // Only looks like a button. It has no handler of its own; the click belongs to the whole
    // picture beneath and goes to onClickBonus.
    Node* button =
        ui::put(picture, NineSlice::create("Assets/ui_common/btn_1_4_on.png", {}, {300, 64}), place);
    addBoldText(button, ui::text("t_ui_shop_bonus_msg_4"), {.size = 30}, ui::middle(button));
    return;
  }
  Sprite* frame =
      ui::put(picture, Sprite::create("Assets/ui/shop_package/special_shop_bonus_2_1.png"), place);
  // Multiplying first keeps the integer division from dropping to 0: two of three give 200 / 3,
  // which is 66.
  ui::addFill(frame, "Assets/ui/shop_package/special_shop_bonus_2_2.png",
              static_cast<float>(steps.bought * 100 / steps.products));
  addBoldText(frame, SafeFormat::fill("%d/%d", steps.bought, steps.products), {}, ui::middle(frame));
}

// --- Loading a grade and its pictures -----------------------------------------------------------

void PopupPurchaseBanner::load() {
  cash().requestBannerInfo(PopupLoading::whenAnswered(this, &PopupPurchaseBanner::callbackInfo));
}

void PopupPurchaseBanner::callbackInfo(bool succeeded) {
  if (!succeeded) return hide();
  // Must be set before drawTime, which calls this method again while the two indexes differ; in
  // the other order they would call each other without end.
  _bannerIdx = cash().getBannerIdx();
  drawTime();
  _steps.clear();
  // The table has to learn at once that the steps are gone, or it could ask for a row that _steps
  // no longer has.
  _list->reload();

  // A copy of the list, which the closing callback carries along, so a later reply that refills
  // the manager's list does not change this batch.
  const Vector<InfoProductBanner*> steps = cash().getBannerAll();
  _missingPictures.clear();
  for (const InfoProductBanner* step : steps) {
    const std::string path = step->getBGPath();
    // An empty path is queued on purpose: downloadStart cannot fetch it and marks the whole load
    // as failed.
    if (path.empty() || !Files::exists(path)) _missingPictures.push_back(path);
  }
  _hasDownloadFailed = false;
  _downloadsDone = PopupLoading::whenAnswered(this, [this, steps] { downloadEnd(steps); });
  // A batch that still runs ends with its downloader.
  _downloader = Downloader::create();
  _downloader->succeeded = [this](const Downloader::Task& task) {
    // A finished download that is not kept as a picture counts as a failure, but the rest of the
    // queue still runs.
    if (!imageStorage::keepIfPicture(task.path)) _hasDownloadFailed = true;
    downloadStart();
  };
  _downloader->failed = [this](const Downloader::Task&, const Downloader::Failure&) {
    _hasDownloadFailed = true;
    downloadStart();
  };
  downloadStart();
}

// Starts the next download and returns; the downloader's callbacks come back here for the one
// after. Entries that cannot be started are skipped and noted as failures. With an empty queue it
// ends the batch, which happens at once if no picture was missing.
void PopupPurchaseBanner::downloadStart() {
  while (!_missingPictures.empty()) {
    const std::string path = _missingPictures.front();
    _missingPictures.pop_front();
    if (!path.empty() && imageStorage::fetch(*_downloader, path)) return;
    _hasDownloadFailed = true;
  }
  _downloadsDone.call();
}

void PopupPurchaseBanner::downloadEnd(const Vector<InfoProductBanner*>& steps) {
  // One missing picture is enough to close the popup, so the list is never filled with gaps.
  if (_hasDownloadFailed) return closeWithNotice("t_ui_error_30");
  // The steps come first, since drawContetns has the table read their number and heights. The
  // button is drawn again because the reply may have set another grade.
  _steps = steps;
  drawContetns();
  drawButton();
}

// --- Touches ------------------------------------------------------------------------------------

void PopupPurchaseBanner::onClickBuy(InfoProductBanner* step) {
  SoundManager::SoundEffectStart(clickSound);
  if (step->isReceive() || !cash().getProduct(step->getItemIdx())) return;
  // When the time is up nothing is bought; the notice's callback loads the package anew instead.
  if (cash().getBannerTimeRemaining() < 1) {
    PopupDefault::showNotice("t_ui_cash_msg_9_6", whileAlive(this, [this](PopupDefault*) { load(); }));
    return;
  }
  cash().grantProduct(step->getItemIdx(),
                      PopupLoading::whenAnswered(this, [this, step = RefPtr(step)](bool succeeded, int, int) {
                        // The captured reference keeps the step alive until the answer, even if
                        // the list has been replaced in the meantime.
                        callbackTaken(*step, succeeded);
                      }));
}

void PopupPurchaseBanner::onClickBonus(InfoProductBanner* step) {
  SoundManager::SoundEffectStart(clickSound);
  if (step->isReceive()) return;
  // The bonus needs every product of the grade: with two of three received the click only brings
  // the guide.
  if (const Tally steps = tally(); steps.bought < steps.products) {
    PopupDefault::showNotice("t_ui_popshop_bonus_guide");
    return;
  }
  cash().requestBannerBonusReceive(PopupLoading::whenAnswered(
      this, [this, step = RefPtr(step)](bool succeeded) { callbackTaken(*step, succeeded); }));
}

// Marks the step here without loading the package again. The redraw covers the whole list because
// a bought product also moves the bonus's progress.
void PopupPurchaseBanner::callbackTaken(InfoProductBanner& step, bool succeeded) {
  if (succeeded) step.setReceive(true);
  drawContetns();
  PopupDefault::showNotice(succeeded ? "t_ui_cash_msg_1" : "t_ui_error_30");
}

void PopupPurchaseBanner::onClickMove() {
  SoundManager::SoundEffectStart(clickSound);
  // Holds the player back while the bonus is ready but not taken. With products still to buy, or
  // the bonus taken, the way to the other grade is open.
  if (const Tally steps = tally(); steps.bought == steps.products && !steps.hasBonus) {
    PopupDefault::showNotice("t_ui_shop_banner_bonus");
    return;
  }
  // Set before load, because the request sends the grade that CashManager holds.
  cash().setBannerGrade(cash().getBannerGrade() == normalGrade ? proGrade : normalGrade);
  load();
}

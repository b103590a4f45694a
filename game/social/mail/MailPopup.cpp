/*
 * Builds the mailbox from the bottom up: the banner, the claim button above it, and the table in
 * the height that is left. The rows are drawn from _mails, which the server's replies fill before
 * uiDrawList drops the expired gifts and reloads the table. A row's button hands one gift to
 * receive, the claim button the whole of _mails. drawGiftsLeft brings the empty text, the claim
 * button and the player's gift flag in line with _mails, so it has to follow when a load or a run
 * of fetches is over.
 */
#include "game/social/mail/MailPopup.h"

#include <optional>

#include "engine/actions/Actions.h"
#include "engine/files/Files.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollBox.h"
#include "game/core/Json.h"
#include "game/core/RefreshManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/shell/platform/TovNative.h"
#include "game/social/mail/InfoMail.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr Size frameSize{729, 1231};
constexpr Size rowSize{707, 210};
constexpr float titleHeight = 75;

struct Banner {
  std::string picture;
  std::string link;
};

// The file has an entry for Korean, one for Japanese, and one for all other languages.
std::optional<Banner> readBanner() {
  const std::string language = TextManager::getInstance()->getLang();
  const size_t group = language == "ko" ? 0 : language == "jp" ? 1 : 2;
  const Json entry = Json::parse(Files::read("Tov/ads/ads.txt"))["ads"][group];
  const Banner banner{entry["_img_aos"].toText(), entry["_aos"].toText()};
  // An entry that lacks its picture or its link counts as no banner, and the list gets the room
  // instead.
  if (banner.picture.empty() || banner.link.empty()) return std::nullopt;
  return banner;
}

// It slides sideways when the boxes don't fit, and lets the list below it have the touch too.
Node* itemStrip(const Vector<InfoItems*>& items, float width) {
  const ui::ItemBoxLook look{.picture = "Assets/ui_common/box_quest.png",
                             .size = {116, 116},
                             .iconSide = 66,
                             .iconRise = 14,
                             .countSize = 24,
                             .countHeight = 22,
                             .countColor = ui::yellow};
  // The row itself has no limit to its width, so the boxes stay on one line; the strip around it
  // sets the limit and scrolls.
  Node* row = ui::itemRow(items, look, 10, std::numeric_limits<float>::max());
  ScrollBox* strip = ScrollBox::create({width, look.size.height}, ScrollDirection::horizontal);
  strip->setName("ITEMS");
  strip->setBounces(false);
  strip->setSwallowsTouches(false);
  strip->setInnerSize(row->contentSize());
  ui::put(strip, row, {}, {0, 0});
  return strip;
}

}  // namespace

// Both are defined here, where InfoMail is a complete type: the header just declares it, and the
// Vector members are built and destroyed in these two.
MailPopup::MailPopup() = default;

MailPopup::~MailPopup() = default;

bool MailPopup::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_menu_present"));
  addCloseButton();
  uiMail(uiAds());
  SpecialMissionManager::getInstance()->clearSpecialMission(SpecialMissionManager::MAILBOX_OPENED);
  return true;
}

void MailPopup::onEnter() {
  DelegatePopup::onEnter();
  // Sent from an action and not from onEnter itself, so that the request, and a notice it may
  // show, come once the popup has been entered. Entering again loads the lists again.
  run(action::call([this] { requestMailList(); }));
}

float MailPopup::uiAds() {
  // The height is fixed and not taken from the picture. It includes the margin of 12, so a picture
  // higher than 149 would reach into the claim button.
  constexpr float height = 161, margin = 12;
  const std::optional<Banner> banner = readBanner();
  if (!banner) return 0;
  Node* button = ui::button(banner->picture, [link = banner->link](Ref*) { TovNative::OpenUrl(link); });
  ui::put(ui::addMenu(_frame), button, {frameSize.width / 2, margin}, {0.5f, 0})->setName("BANNER");
  return height;
}

void MailPopup::uiMail(float bottom) {
  constexpr float buttonHeight = 96, gap = 8;
  const float middle = frameSize.width / 2;
  // With a banner the button starts at 161, the list at 161 + 96 + 8 = 265, and the list is 1231 -
  // 75 - 265 = 891 high. Without one the button starts at 12, the list at 116, and its height is
  // 1040.
  const float buttonBottom = std::max(bottom, 12.0f);
  const float listBottom = buttonBottom + buttonHeight + gap;
  const Size list(rowSize.width, frameSize.height - titleHeight - listBottom);
  _table = ui::put(_frame, TableView::create(this, list, ScrollDirection::vertical, true),
                   {middle - list.width / 2, listBottom});

  _noGifts = ui::put(_frame, ui::label(ui::text("t_ui_msg_nodata_gift"), {.size = 28}),
                     {middle, listBottom + list.height / 2});
  _noGifts->setVisible(false);

  // _mails is read at the press, so the button claims what is left at that moment. receive copies
  // the gifts into its queue before any of them leaves _mails.
  _claimAll = ui::wideButton(
      "Assets/ui_common/btn_1_2_on.png", {list.width, buttonHeight}, ui::text("t_ui_attend_receive_all"),
      [this](Ref*) { receive(_mails); }, 30);
  ui::put(ui::addMenu(_frame), _claimAll, {middle, buttonBottom}, {0.5f, 0})->setName("RECEIVE_ALL");
}

void MailPopup::uiDrawList() {
  // Going from the end keeps the indexes still to come valid: when 3 is erased, the former 4 moves
  // to 3, and that one has been checked already. The test comes before the decrement takes effect,
  // so an unsigned index ends well at 0 and an empty list isn't entered.
  for (size_t index = _mails.size(); index-- > 0;) {
    if (!_mails[index]->isLive()) _mails.erase(index);
  }
  _table->reload();
  drawGiftsLeft();
}

void MailPopup::drawGiftsLeft() {
  _noGifts->setVisible(_mails.empty());
  ui::setUsable(_claimAll, !_mails.empty());
  // The flag is set before the refresh, so that whatever is redrawn finds the new value.
  UserInfo::getInstance()->setGiftHave(!_mails.empty());
  RefreshManager::getInstance()->refreshUI(E_REFRESH::MAIL);
}

// --- Rows ---------------------------------------------------------------------------------------

int MailPopup::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_mails.size());
}

Size MailPopup::tableCellSizeForIndex(TableView*, int) {
  return rowSize;
}

TableViewCell* MailPopup::tableCellAtIndex(TableView* table, int index) {
  constexpr float margin = 15, rewardLevel = 72;
  InfoMail* mail = _mails[index];
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(rowSize);
  // The box is 10 lower than its cell and stands in the middle, which leaves a gap of 10 between
  // two rows.
  const Size size(rowSize.width, rowSize.height - 10);
  Node* box =
      ui::put(cell, NineSlice::create("Assets/ui_common/list_bg_s_3_1.png", {}, size), ui::middle(cell));

  const ui::Look titleLook{.size = 26, .box = {size.width - 2 * margin, 56}, .horizontal = Align::start};
  ui::put(box, ui::label(mail->getTitle(), titleLook), {margin, size.height - 8}, {0, 1});
  // The 190 is kept free for the button on the right. In the remaining 517, four boxes of 116 with
  // gaps of 10 take 494; a fifth makes it 620, and the strip slides.
  ui::put(box, itemStrip(mail->getItemsList(), size.width - 190), {margin, rewardLevel}, {0, 0.5f});
  ui::put(ui::addMenu(box), receiveButton(mail), {size.width - margin, rewardLevel}, {1, 0.5f})
      ->setTag(index);
  return cell;
}

Node* MailPopup::receiveButton(InfoMail* mail) {
  // The button holds the gift and not its index, since a fetched gift leaves _mails and the ones
  // after it move up.
  auto* button =
      TovNode::TovMenuItemSprite::create(Sprite::create("Assets/ui_common/btn_upgrade_bg_2.png"), nullptr,
                                         Sprite::create("Assets/ui_common/btn_upgrade_bg_2_max.png"),
                                         [this, mail = RefPtr<InfoMail>(mail)](Ref*) { receive({mail}); });
  button->setName("RECEIVE");
  // This is the state at the time of drawing. The end of the countdown turns the button off later,
  // and receive checks the gift once more.
  button->setEnabled(mail->isLive());
  const Size line(button->width() - 16, 40);
  ui::put(button, ui::label(ui::text("t_ui_attend_receive"), {.size = 28, .box = line}),
          ui::middle(button) + Vec2(0, 18));
  CText* days = ui::put(button, ui::label("", {.size = 18, .box = line}), ui::middle(button) - Vec2(0, 20));
  days->setName("WIDGET_TIME");
  ui::countDown(
      days, mail->getItemTimeEnd(),
      [](ui::TimeLeft left) {
        // With 25 hours left there is 1 day to show, with 5 hours the days are 0 and the last-day
        // text appears. At a total of 0 the other text is used, with 0 days.
        const bool isLastDay = left.days == 0 && left.total > 0;
        return isLastDay ? ui::text("t_ui_menu_present_lastday")
                         : ui::text("t_ui_menu_present_timeleft", left.days);
      },
      [button] { button->setEnabled(false); });
  return button;
}

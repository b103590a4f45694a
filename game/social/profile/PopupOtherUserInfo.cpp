/*
 * The popup is built in two steps: init lays out an empty profile with zeros and bare boxes and
 * sends the request, and the server's answer then fills that layout. The labels and boxes made in
 * the first step are kept in members, and the second step writes into them, so initUI has to come
 * before requestUserInfo. The reply is read into one local Profile, which is handed to each
 * drawing method and not kept. The drawing methods add nodes and remove none, so they are meant to
 * run once for a popup. Index and platform together say whose profile it is.
 */
#include "game/social/profile/PopupOtherUserInfo.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Layout.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsWidget.h"
#include "game/core/net/TovHttpNew.h"
#include "game/home/town/TownManager.h"
#include "game/missions/badges/BadgeLooks.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupUserReport.h"
#include "game/shell/settings/PopupContactUs.h"
#include "game/social/friends/FriendManager.h"
#include "game/social/friends/FriendNotices.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The rows at the top right, in the order of the popup's values.
constexpr struct {
  // Picture and text key of one row. initTopUI reads this table with the index of _values, so it
  // needs a row for each of the four labels there.
  const char* icon;
  const char* title;
} figures[] = {{"Assets/icon/icon_tower.png", "t_ui_stat_high_floor"},
               {"Assets/icon/icon_power.png", "t_ui_stat_total_floor"},
               {"Assets/icon/icon_start1_1.png", "t_ui_stat_vip_count"},
               {"Assets/icon/icon_costume.png", "t_ui_menu_stat_button_3"}};

// The header hangs from the area's top edge, in its middle.
void addHeader(Node* area, const char* key) {
  Node* header = ui::put(area, Sprite::create("Assets/ui_common/base_text_1_3.png"),
                         {area->width() / 2, area->height()}, {0.5f, 1});
  ui::put(header, ui::label(ui::text(key), {.color = ui::yellow}), ui::middle(header));
}

// Artifacts and badges stand in the same five columns below their headers.
template <class T>
T* putInColumn(Node* area, T* child, size_t column) {
  // Column 2 is the middle one. In an area 734 wide, column 0 stands at 367 - 280 = 87 and column
  // 4 at 367 + 280 = 647. The depth keeps the children's upper edges 50 below the top of the area,
  // where the header hangs.
  constexpr float step = 140, depth = 50;
  const float x = area->width() / 2 + (static_cast<float>(column) - 2) * step;
  return ui::put(area, child, {x, area->height() - depth}, {0.5f, 1});
}

void addNumber(Node* box, const std::string& text, Vec2 position, Rgb color = ui::yellow) {
  const Size room(box->width() - 10, 26);
  ui::put(box,
          ui::label(text, {.size = 20, .color = color, .box = room, .wraps = false, .font = fonts::number}),
          position);
}

// A kind for which the save gave no artifact has an empty path, and its box stays as
// initArtifactUI made it. A picture without a texture ends here too, so that no numbers stand in a
// box without its artifact.
void drawArtifact(Node* box, const Profile::Artifact& artifact) {
  Sprite* icon = artifact.iconPath.empty() ? nullptr : Sprite::create(artifact.iconPath);
  if (!icon || !icon->texture()) return;
  ui::put(box, icon, {box->width() / 2, box->height() * 0.56f});
  addNumber(box, std::to_string(artifact.generation), {box->width() - 22, box->height() - 18});
  addNumber(box, TovUtils::format("Lv.%d", artifact.level), {box->width() / 2, 22});
}

void drawInfiniteArtifact(Sprite* box, size_t index, const Profile& profile) {
  // The boxes 0 to 4 take the pictures artifact_104 to artifact_108.
  constexpr int firstPicture = 104;
  // This replaces the box's own numbered picture, so all five boxes look alike in this mode.
  box->setPicture("Assets/ui/stat/stat_box_6.png");
  Node* ring = ui::put(box, Sprite::create("Assets/ui_common/box_transcendence1_2.png"), ui::middle(box));
  ring->setScale(0.8f);
  // A full turn ends at the angle where it began, so the endless repetition shows no jump.
  ring->run(action::forever(action::rotateBy(10, 360)));
  const std::string picture =
      TovUtils::format("Assets/icon_artifact/artifact_%d.png", firstPicture + static_cast<int>(index));
  ui::put(box, Sprite::create(picture), ui::middle(box))->setScale(0.7f);
  addNumber(box, std::to_string(profile.infiniteGrade), {box->width() / 2, box->height() - 16}, Rgb::white);
  addNumber(box, TovUtils::format("Lv.%d", profile.infiniteLevels[index]), {box->width() / 2, 18},
            Rgb::white);
}

void addCaption(Node* button, const char* icon, const char* key) {
  Node* caption = UtilsWidget::createIconText(icon, ui::text(key), button->width() - 40, 24, 15);
  ui::put(button, caption, ui::middle(button), {0.5f, 0.5f});
}

}  // namespace

// The three values are stored first because initUI reads them: the title needs the nickname, and
// the buttons depend on the index and the platform. The request goes out last, when the nodes that
// its answer fills exist.
bool PopupOtherUserInfo::init(int userIdx, const std::string& platform, const std::string& nickname) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _userIdx = userIdx;
  _platform = platform;
  _nickname = nickname;
  initUI();
  hideOnTouchOutside();
  requestUserInfo();
  return true;
}

// --- The empty profile --------------------------------------------------------------------------

void PopupOtherUserInfo::initUI() {
  _frame->setContentSize({734, 925});
  ui::addNameAsTitle(_frame, _nickname, 30);
  addCloseButton();
  float top = _frame->height() - 75;
  // Places an area below the previous one and moves the top down for the next. In a frame 925 high
  // the first top is 850, so the four areas begin at the heights 560, 330, 160 and 20. A change to
  // one height shifts the areas after it.
  const auto addArea = [&](float height) {
    constexpr float gap = 20;
    Node* area = ui::put(_frame, ui::group({_frame->width(), height}), {0, top - height}, {0, 0});
    top -= height + gap;
    return area;
  };
  _topArea = addArea(290);
  _artifactArea = addArea(210);
  _badgeArea = addArea(150);
  _buttonArea = addArea(120);
  initTopUI();
  initArtifactUI();
  initButtonUI();
}

void PopupOtherUserInfo::initTopUI() {
  // The title's box runs from 430 to 585. In an area 734 wide the value's box ends at 709 and
  // begins at 589, so the two leave only 4 between them; a wider box for either needs room from
  // the other.
  constexpr float left = 400, rowHeight = 46;
  const ui::Look title{.size = 20, .box = {155, 30}, .horizontal = Align::start, .wraps = false};
  const ui::Look value{
      .size = 20, .color = {228, 162, 48}, .box = {120, 30}, .horizontal = Align::end, .wraps = false};
  float y = _topArea->height() - 30;
  for (size_t i = 0; i < _values.size(); ++i, y -= rowHeight) {
    ui::put(_topArea, Sprite::create(figures[i].icon), {left, y});
    ui::put(_topArea, ui::label(ui::text(figures[i].title), title), {left + 30, y}, {0, 0.5f});
    // The zero stands until afterInitTopUI writes the real figure into the same label.
    _values[i] = ui::put(_topArea, ui::label("0", value), {_topArea->width() - 25, y}, {1, 0.5f});
  }
}

void PopupOtherUserInfo::initArtifactUI() {
  addHeader(_artifactArea, "t_ui_menu_stat_treasure");
  // Box i belongs to the artifact kind i + 1, as in Profile::artifacts; the pictures are numbered
  // from 1 as well.
  for (size_t i = 0; i < _artifactBoxes.size(); ++i) {
    const std::string picture = TovUtils::format("Assets/ui/stat/stat_box_%d.png", static_cast<int>(i + 1));
    _artifactBoxes[i] = putInColumn(_artifactArea, Sprite::create(picture), i);
  }
}

void PopupOtherUserInfo::initButtonUI() {
  const auto* account = AccountManager::getInstance();
  // The player's own profile gets no buttons. An index alone is not enough to tell, so the
  // platform has to match too.
  if (_userIdx == account->getUserIdx() && _platform == account->getUserPlatform()) return;
  const Size size(200, 80);
  auto* add = ui::wideButton("Assets/ui_common/btn_1_1_on.png", size, [this](Ref*) { onClickFriendAdd(); });
  add->setName("ADD_FRIEND");
  // This picture is for a player who is already a friend: the button is still there, but can't be
  // pressed.
  add->setDisabledImage(NineSlice::create("Assets/ui_common/btn_1_off.png", {}, size));
  add->setEnabled(!FriendManager::getInstance()->IsFriend(_userIdx, _platform));
  addCaption(add, "Assets/ui_common/icon_friend.png", "t_ui_friend_invite");
  auto* report = ui::button("Assets/ui_common/btn_ok.png", [this](Ref*) { onClickReport(); });
  report->setName("REPORT_PLAYER");
  addCaption(report, "Assets/ui_common/icon_report.png", "t_ui_report");

  auto* menu = ui::addMenu(_buttonArea, ui::middle(_buttonArea));
  menu->add(add);
  menu->add(report);
  menu->alignInRow(10);
}

// --- The reply ----------------------------------------------------------------------------------

void PopupOtherUserInfo::requestUserInfo() {
  // The nickname isn't sent, and the reply doesn't change it: the title keeps the name that was
  // given to create.
  TovHttpNew request(HttpRequest::Type::POST, "/user/save/info");
  request.setData("_useridx", _userIdx);
  request.setData("_platform", _platform);
  request.send(PopupLoading::whenAnswered(this, &PopupOtherUserInfo::responsUserInfo));
}

void PopupOtherUserInfo::responsUserInfo(const ServerReply& reply) {
  // The reply itself is tested before its result. Both cases close the popup, but with different
  // notices: one for a failed request, one for result 0.
  if (!reply || reply.result() == 0) {
    PopupDefault::showNotice(reply ? "t_ui_menu_msg_11" : "t_ui_error_2");
    return hide();
  }
  // Any result other than 0 and 1 leads to the suspension message, and nothing is drawn into the
  // empty profile.
  if (reply.result() != 1) return PopupContactUs::showSuspension(ui::text("t_ui_error_7"));
  const Profile profile(reply.json());
  afterInitTopUI(profile);
  afterInitBottomUI(profile);
  initBadgeUI(profile);
}

void PopupOtherUserInfo::afterInitTopUI(const Profile& profile) {
  // The order has to match the rows of figures, since both are read with the same index: the days
  // go to the third row, the costume pieces to the fourth.
  const int values[] = {profile.highFloor, profile.totalFloor, profile.totalDays, profile.costumePieces};
  for (size_t i = 0; i < _values.size(); ++i) _values[i]->setString(std::to_string(values[i]));
}

void PopupOtherUserInfo::afterInitBottomUI(const Profile& profile) {
  drawHero(profile);
  drawInfoLines(profile);
  for (size_t i = 0; i < _artifactBoxes.size(); ++i) {
    // One flag decides for all five boxes, so the two kinds of artifacts are never mixed in one
    // profile.
    profile.isInfinite ? drawInfiniteArtifact(_artifactBoxes[i], i, profile)
                       : drawArtifact(_artifactBoxes[i], profile.artifacts[i]);
  }
}

void PopupOtherUserInfo::drawHero(const Profile& profile) {
  // He steps aside for his spirit.
  const Vec2 feet(profile.spirit ? 200 : 170, 110);
  // The order of adding sets what covers what: the shadow comes first, then the spirit, then the
  // hero.
  ui::put(_topArea, Sprite::create("Assets/character_hero/normal/shadow2.png"), feet);
  if (profile.spirit) {
    // With a spirit the hero's feet are at (200, 110), which puts the spirit at (100, 170), to his
    // left and above his feet.
    Node* spirit =
        ui::put(_topArea, ui::pixelArt(InfoWeaponSpirit::resourcePathOf(profile.spirit->idx), 2 / 3.f),
                feet + Vec2(-100, 60));
    // The two moves cancel each other out, so the spirit hovers without drifting from its place.
    spirit->run(action::forever(action::sequence(action::moveBy(1, {0, 10}), action::moveBy(1, {0, -10}))));
  }
  profile.looks.addHero(_topArea, feet, 1);
  // Many hats reach up to these.
  if (profile.spirit) drawSpiritLevels(*profile.spirit);
}

void PopupOtherUserInfo::drawSpiritLevels(const Profile::Spirit& spirit) {
  // Both plates share this size. The first begins at 16 and ends at 84, and the second follows
  // after a gap of 8, at 92.
  const Size size(68, 35);
  const float top = _topArea->height() - 10;
  Node* smelting =
      ui::put(_topArea, NineSlice::create("Assets/ui_common/btn_2_6_on.png", {}, size), {16, top}, {0, 1});
  ui::put(smelting, Sprite::create("Assets/ui_common/icon_star1_2.png"), {3, size.height / 2}, {0, 0.5f});
  const ui::Look step{.size = 22, .color = ui::yellow, .box = {30, size.height}, .wraps = false};
  // Levels below ten get a leading zero: 5 is shown as 05.
  ui::put(smelting, ui::label(TovUtils::format("%02d", spirit.smelting), step), {48, size.height / 2});

  Node* level = ui::put(_topArea, NineSlice::create("Assets/ui/spirit/spirit_lv_box1_1.png", {}, size),
                        {smelting->boundingBox().right() + 8, top}, {0, 1});
  const ui::Look look{.size = 22, .box = {size.width - 10, size.height}, .wraps = false};
  ui::put(level, ui::label(TovUtils::format("Lv.%02d", spirit.level), look), ui::middle(level));
}

void PopupOtherUserInfo::drawInfoLines(const Profile& profile) {
  // Six of the last stone make one level.
  constexpr int stonesALevel = 6;
  // The sum of both counts of a stone. For the fourth stone it is divided as a whole number and
  // the rest is dropped: 17 stones show level 2, and 5 show level 0.
  const auto stone = [&](E_ENCHANT_STONE kind) { return profile.getEnchantStoneLv(kind); };
  const std::pair<const char*, std::string> lines[] = {
      {"t_ui_town_tower", std::to_string(profile.getBuildingLv(TownManager::TOWER)) + "F"},
      {"t_ui_tamrin_town_rokcet_title",
       "Lv." + std::to_string(profile.getBuildingLv(TownManager::SATELLITE))},
      {"t_ui_stone_special_1", std::to_string(stone(1))},
      {"t_ui_stone_special_2", std::to_string(stone(2))},
      {"t_ui_stone_special_3", std::to_string(stone(3))},
      {"t_ui_stone_special_4", "Lv. " + std::to_string(stone(4) / stonesALevel)}};
  const ui::Look look{.size = 20, .box = {300, 30}, .horizontal = Align::start, .wraps = false};
  int place = 0;
  for (const auto& [key, value] : lines) {
    // Even places go to the left column and odd ones to the right, with a new row after every two.
    // Place 3 gives 3 / 2 * 30 = 30 and so stands at (380, 58); the whole-number division has to
    // come before the multiplication.
    const Vec2 corner(place % 2 == 0 ? 70 : 380, static_cast<float>(88 - place / 2 * 30));
    ui::put(_topArea, ui::label(ui::text(key) + " : " + value, look), corner, {0, 1});
    ++place;
  }
}

void PopupOtherUserInfo::initBadgeUI(const Profile& profile) {
  addHeader(_badgeArea, "t_ui_badge_title_select");
  // The column follows the badge's place in the list. A number that the catalogue doesn't know
  // leaves its column bare, and the later badges don't move up.
  for (size_t i = 0; i < profile.badges.size(); ++i) {
    if (const InfoBadge* badge = BadgeManager::getInstance()->getBadge(profile.badges[i]))
      putInColumn(_badgeArea, badgeLooks::icon(*badge), i);
  }
}

// --- The buttons --------------------------------------------------------------------------------

void PopupOtherUserInfo::onClickFriendAdd() {
  FriendManager::getInstance()->requestFriendAddRequest(
      PopupLoading::whenAnswered(this, &PopupOtherUserInfo::callbackFriendAdd), _userIdx, _platform,
      FriendManager::SEARCHED);
}

// The notice is shown for every outcome. The listener is told as soon as the server has answered,
// whatever the result, but not after a failed request. It may also be unset, since create doesn't
// ask for one.
void PopupOtherUserInfo::callbackFriendAdd(bool isAnswered, int result) {
  friendNotices::ofRequest(isAnswered, result);
  if (isAnswered && _callbackAsked) _callbackAsked();
}

void PopupOtherUserInfo::onClickReport() {
  showPopup<PopupUserReport>(E_REPORT_TYPE::NONE, _userIdx, _nickname, _platform, std::string());
}

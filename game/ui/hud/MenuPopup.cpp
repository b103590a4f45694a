/*
 * Lays out the game's main menu in a frame whose height follows from what is in it. First the
 * lists of links, grid entries and sub-list entries are chosen by language, place, login and guest
 * state; then the frame is measured from them and filled from top to bottom with links, grid,
 * other games and account lines. The entry buttons carry their entry as a tag and share one click
 * handler. After that, only the mail badge changes here, when a refresh for mail comes in.
 */
#include "game/ui/hud/MenuPopup.h"

#include <algorithm>
#include <map>

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/Settings.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsRect.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/CText.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr int columns = 4;
// The step from one entry to the next, gap included. Four columns take 740, or 730 without the
// last gap, which is the width of the link row.
constexpr Size cell{185, 165};
constexpr float cellGap = 10;
// Three entries of the sub-list fill the height of one cell.
constexpr float subListStep = 55;
constexpr float titleHeight = 75;
constexpr Size linkSize{730, 77};
constexpr float gameWidth = 120;
// Leaves 10 between two pictures of the games.
constexpr float gameStep = 130;

struct Entry {
  // The entries of the sub-list share one picture.
  const char* picture;
  // The key of the name, not the name itself; a %s in it stands for the language code.
  const char* text;
};
// Looked up with at(), which throws for a missing entry: whatever goes into a list needs a row
// here. The two special cells have none, so the grid has to skip them before it makes a button.
const std::map<MenuPopup::E_MENU, Entry> entries = {
    {MenuPopup::FACEBOOK, {"Assets/ui/menu/btn_facebook.png", "t_ui_menu_facebook"}},
    {MenuPopup::FORUM, {"Assets/ui/menu/btn_cafe.png", "t_ui_menu_naver"}},
    {MenuPopup::DISCORD, {"Assets/ui/menu/btn_discord.png", "t_ui_menu_discord"}},
    {MenuPopup::LOBI, {"Assets/ui/menu/btn_lobi.png", "t_ui_menu_lobi"}},
    {MenuPopup::TWITTER, {"Assets/ui/menu/btn_twitter.png", "t_ui_menu_twitter"}},
    {MenuPopup::WIKI, {"Assets/ui/menu/btn_wiki.png", "t_ui_menu_jpwiki"}},
    {MenuPopup::FAQ, {"Assets/ui/menu/btn_faq.png", "t_ui_menu_faq"}},

    {MenuPopup::CONTACT, {"Assets/ui/menu/btn_s.png", "t_ui_menu_contactus"}},
    {MenuPopup::POLICY, {"Assets/ui/menu/btn_s.png", "t_ui_menu_policy"}},
    {MenuPopup::RECOMMEND, {"Assets/ui/menu/btn_s.png", "t_ui_menu_recommend"}},
    {MenuPopup::LOGIN, {"Assets/ui/menu/btn_s.png", "t_ui_menu_login"}},
    {MenuPopup::WITHDRAWAL, {"Assets/ui/menu/btn_s.png", "t_ui_withdrawal_title"}},

    {MenuPopup::SAVE, {"Assets/ui/menu/btn_save.png", "t_ui_menu_data_save"}},
    {MenuPopup::MAIL, {"Assets/ui/menu/btn_present.png", "t_ui_menu_present"}},
    {MenuPopup::ATTENDANCE, {"Assets/ui/menu/btn_attendance.png", "t_ui_menu_attend"}},
    {MenuPopup::STATS, {"Assets/ui/menu/btn_stats.png", "t_ui_menu_stat"}},
    {MenuPopup::RANKING, {"Assets/ui/menu/btn_rank_google.png", "t_ui_rank_title"}},
    {MenuPopup::ACHIEVEMENTS, {"Assets/ui/menu/btn_achieve_google.png", "t_ui_menu_achievements"}},
    {MenuPopup::STORY, {"Assets/ui/menu/btn_story.png", "t_ui_menu_store"}},
    {MenuPopup::SETTING, {"Assets/ui/menu/btn_setting.png", "t_ui_menu_setting"}},
    {MenuPopup::COLLECTION, {"Assets/ui/menu/btn_book.png", "t_ui_menu_tamrindex"}},
    {MenuPopup::POWER_SAVE, {"Assets/ui/menu/btn_screensaver.png", "t_ui_battery"}},
    {MenuPopup::LOAD, {"Assets/ui/menu/btn_load.png", "t_ui_menu_data_load"}},
    {MenuPopup::LANGUAGE, {"Assets/ui/menu/btn_language.png", "t_ui_language_%s"}},
    {MenuPopup::TRANSFER, {"Assets/ui/menu/btn_data.png", "t_ui_menu_transfer"}},
    {MenuPopup::FRIEND, {"Assets/ui/menu/btn_friend.png", "t_ui_menu_friend"}},
    {MenuPopup::SHARE, {"Assets/ui/menu/btn_share.png", ""}},
};

std::string nameOf(MenuPopup::E_MENU menu) {
  if (menu == MenuPopup::SHARE) return "share";
  // The code goes into the key before the text is looked up: for "ko", "t_ui_language_%s" becomes
  // "t_ui_language_ko". Keys without a place for it stay as they are.
  return ui::text(SafeFormat::fill(entries.at(menu).text, TextManager::getInstance()->getLang()));
}

// Stands on the lower part of a button.
void addName(Node* button, const std::string& name, float size, Vec2 position, Size box) {
  ui::put(button, ui::label(name, {.size = size, .box = box}), position, {0.5f, 0});
}

// The position is the middle of the layer's top edge, as the menu is stacked downwards.
Layer* addLayer(Node* parent, Size size, Vec2 position) {
  Layer* layer = Layer::create();
  layer->setContentSize(size);
  return ui::put(parent, layer, position, {0.5f, 1});
}

// Empties the layer; what comes into it is drawn a little smaller.
Node* renewList(Layer* layer) {
  // The layer stays in its place and only its content is replaced, so a list can be drawn again
  // without doubling its buttons.
  layer->removeAll();
  Node* list = Node::create();
  list->setContentSize(layer->contentSize());
  list->setScale(0.95f);
  return ui::put(layer, list, {layer->width() / 2, layer->height() / 2}, {0.5f, 0.5f});
}

bool isLoggedInEverywhere() {
  // All three have to hold: a user ID, a user index other than 0 and the sign-in with Google Play.
  // If one is missing, the login entry is offered.
  const AccountManager* account = AccountManager::getInstance();
  return !account->getUserID().empty() && account->getUserIdx() != 0 && TovGooglePlay::IsSignedIn();
}

}  // namespace

bool MenuPopup::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The lists come before the drawing, because the frame's height is counted from them.
  initVar();
  initUi();
  RefreshManager::getInstance()->addUI(E_REFRESH::MAIL, this);
  return true;
}

// --- What is in the menu ------------------------------------------------------------------------

void MenuPopup::initVar() {
  // Each language has its own communities; all but Korean and Japanese share the last list.
  const std::string lang = TextManager::getInstance()->getLang();
  if (lang == "ko") {
    _links = {FACEBOOK, FORUM};
  } else if (lang == "jp") {
    _links = {LOBI, TWITTER, WIKI, FAQ};
  } else {
    _links = {FACEBOOK, DISCORD};
  }
  _subList = {CONTACT, POLICY, RECOMMEND};
  if (!isLoggedInEverywhere()) _subList.push_back(LOGIN);
  _subList.push_back(WITHDRAWAL);
  // An entry without a setting stays, since it needs no address. One whose setting is empty would
  // open nothing, so it goes.
  const auto leadsNowhere = [](E_MENU menu) {
    const char* setting = settingOf(menu);
    return setting && Settings::text(setting).empty();
  };
  // Has to happen before the layout: when no link is left, the whole row is dropped from the
  // frame.
  std::erase_if(_links, leadsNowhere);
  std::erase_if(_subList, leadsNowhere);
  // Read only here, so a place that is set after init doesn't change the grid.
  _place == E_PLACE::DEVIL ? initVarDevil() : initVarNormal();
  if (!TovHttpNew::_isGuest) return;
  // Both would take away what awaits a guest at home. The last entry fills the gap.
  std::erase(_subList, WITHDRAWAL);
  // In the normal grid SETTING moves to the place of LOAD, and its old place at the end is cut
  // off: 10 entries become 9, without a hole. This needs a last entry other than LOAD.
  std::replace(_grid.begin(), _grid.end(), LOAD, _grid.back());
  _grid.pop_back();
}

void MenuPopup::initVarNormal() {
  // The sub-list stands in the last column of the second row, and the third row ends before that
  // column. That leaves it room to grow down.
  _grid = {SAVE,     STORY,    ACHIEVEMENTS, RANKING,        //
           LANGUAGE, TRANSFER, SHARE,        SUB_LIST_CELL,  //
           LOAD,     SETTING};
}

void MenuPopup::initVarDevil() {
  // The empty cell keeps its place in the count, so the entries after it stay in their columns.
  _grid = {SAVE,    MAIL,         ATTENDANCE, STATS,          //
           STORY,   ACHIEVEMENTS, RANKING,    EMPTY_CELL,     //
           SETTING, COLLECTION,   TRANSFER,   LANGUAGE,       //
           LOAD,    POWER_SAVE,   FRIEND,     SUB_LIST_CELL,  //
           SHARE};
}

void MenuPopup::refresh(E_REFRESH topic, const ValueMap&) {
  // The normal grid has no mail entry and so no badge to switch.
  if (topic == E_REFRESH::MAIL && _mailReddot)
    _mailReddot->setVisible(UserInfo::getInstance()->getGiftHave());
}

// --- Frame --------------------------------------------------------------------------------------

void MenuPopup::initUi() {
  // Rounds up, so a row that is only partly filled counts: 10 entries make 3 rows, 17 make 5.
  const int rows = (static_cast<int>(_grid.size()) + columns - 1) / columns;
  // The last row needs no gap below it: 3 rows take 3 * 165 - 10 = 485.
  const float gridHeight = static_cast<float>(rows) * cell.height - cellGap;
  const float linksHeight = _links.empty() ? 0 : linkSize.height;
  constexpr float accountHeight = 103, gamesHeight = 170;
  // Made before the frame is measured, since no game on offer means null and a lower frame.
  Node* games = createGames({width() * 0.93f, gamesHeight});
  const float footHeight = accountHeight + (games ? gamesHeight : 0);
  // With links, games and 3 rows this is 75 + 77 + 485 + 103 + 170 = 910. The places below are
  // counted from this height, so it has to be set first.
  _frame->setContentSize({width(), titleHeight + linksHeight + gridHeight + footHeight});
  standAtBottom();
  addTitle(ui::text("t_ui_menu_setting"), 28);
  addCloseButton();

  const float middle = _frame->width() / 2;
  const float linkTop = _frame->height() - titleHeight;
  _linkLayer = addLayer(_frame, linkSize, {middle, linkTop});
  // Moves up to the title when there are no links, as their height is then 0.
  _gridLayer = addLayer(_frame, {linkSize.width, gridHeight}, {middle, linkTop - linksHeight});
  // Stands on top of the account lines, held by its bottom edge.
  if (games) ui::put(_frame, games, {middle, accountHeight}, {0.5f, 0});
  uiMenuListTop();
  uiMenuList();
  uiAccount();
}

void MenuPopup::uiAccount() {
  const std::string& id = AccountManager::getInstance()->getUserID();
  const auto addLine = [this](const std::string& text, float y) {
    Label* line = Label::createWithSystemFont(text, "", 25);
    // A long ID shrinks into just over half the width, which keeps the right side free for the
    // buttons.
    line->setBox({_frame->width() * 0.55f, 30});
    line->setAlign(Align::start, Align::end);
    line->setOverflow(Overflow::shrink);
    line->setTextColor(ui::gold);
    return ui::put(_frame.get(), line, {_frame->width() * 0.05f, y}, {0, 0});
  };
  addLine("VER = " + TovNative::GetGameVersion(), 54);
  const Label* account = addLine("ID = " + (id.empty() ? ui::text("t_ui_error_1") : id), 24);

  auto* menu = ui::addMenu(_frame);
  // The ID is copied into the callback, so a press copies the one that was shown when the menu was
  // drawn.
  auto* copy = ui::button("Assets/ui/menu/btn_copy.png", [id](Ref*) {
    TovNative::copyString(id);
    PopupToast::show("copy complete", 0, UtilsRect::getVisibleSize().height * 0.24f);
  });
  copy->setName("COPY");
  // The line is anchored at its bottom left, so position plus width is its right edge.
  ui::put(menu, copy, account->position() + Vec2(account->width(), -10), {0, 0});
  auto* supporters =
      ui::button("Assets/ui/menu/btn_supporters.png", [this](Ref* sender) { onClickOption(sender); });
  // Has no row in the table of entries, so its button is built here, but it shares the handler and
  // is told apart by its tag.
  supporters->setTag(SUPPORTERS);
  ui::put(menu, supporters, {_frame->width() - 20 - supporters->width() / 2, 50});
}

// --- Entries ------------------------------------------------------------------------------------

Button* MenuPopup::addButton(Node* list, E_MENU menu, Vec2 position, Vec2 anchor) {
  Button* button = Button::create(entries.at(menu).picture);
  button->setPressZoom(0.05f);
  // The handler gets only the sender, and the tag is what tells it which entry was pressed.
  button->setTag(menu);
  button->onClick([this](Ref* sender) { onClickOption(sender); });
  return ui::put(list, button, position, anchor);
}

void MenuPopup::uiMenuListTop() {
  Node* list = renewList(_linkLayer);
  for (size_t i = 0; i < _links.size(); ++i) {
    const Vec2 position(static_cast<float>(i) * cell.width, list->height() / 2);
    Button* button = addButton(list, _links[i], position, {0, 0.5f});
    // The name stands right of the picture.
    addName(button, nameOf(_links[i]), 22, {button->width() * 2 / 3, 15}, {button->width() * 0.6f, 40});
  }
}

void MenuPopup::uiMenuList() {
  Node* list = renewList(_gridLayer);
  for (int i = 0; i < static_cast<int>(_grid.size()); ++i) {
    // Whole division gives the row and the remainder the column: entry 5 stands in column 1 of row
    // 1, so 185 from the left and 165 below the top.
    const Vec2 topLeft(static_cast<float>(i % columns) * cell.width,
                       list->height() - static_cast<float>(i / columns) * cell.height);
    // Comes after the place is worked out, and i goes on, so the gap stays visible.
    if (_grid[i] == EMPTY_CELL) continue;
    if (_grid[i] == SUB_LIST_CELL) {
      // Takes one place in the grid, however many entries it draws.
      uiMenuSub(list, topLeft);
      continue;
    }
    Button* button = addButton(list, _grid[i], topLeft, {0, 1});
    addName(button, nameOf(_grid[i]), 24, {button->width() / 2, 10}, {button->width() - 10, 36});
    uiMark(button, _grid[i]);
  }
}

// Goes on below its own cell.
void MenuPopup::uiMenuSub(Node* list, Vec2 topLeft) {
  for (const E_MENU menu : _subList) {
    Button* button = addButton(list, menu, topLeft, {0, 1});
    addName(button, nameOf(menu), 24, {button->width() / 2, 5}, {button->width() - 10, 40});
    // A fourth entry already starts 165 lower, at the top of the next row, so the grid must keep
    // the cell below free. The caller's position isn't touched, as this is a copy.
    topLeft.y -= subListStep;
  }
}

// What an entry says beside its name.
void MenuPopup::uiMark(Node* button, E_MENU menu) {
  const Vec2 corner(20, button->height() - 15);
  const Vec2 middle(0.5f, 0.5f);
  const UserInfo* user = UserInfo::getInstance();
  // Kept in a member because refresh switches it later.
  if (menu == MAIL) _mailReddot = addReddot(button, corner, middle, user->getGiftHave());
  if (menu == ATTENDANCE) _attendanceReddot = addReddot(button, corner, middle, user->getAttendHave());
  // Hands over the check itself, not its result at this moment.
  if (menu == COLLECTION) addCheckedReddot(button, corner, middle, 2, PopupTamrinDexDefault::hasNews);
  if (menu == SAVE) uiSaveAge(button);
}

// Says how old the last save is, in steps.
void MenuPopup::uiSaveAge(Node* button) {
  const int days = UserInfoConfig::getInstance()->getSaveTimeDiff();
  // From the largest step down, and the first one reached ends the search: 10 days show D+7, and
  // 40 show D+30. A save from today gets no badge.
  for (const int step : {30, 15, 7, 3, 1}) {
    if (days < step) continue;
    Sprite* badge = ui::put(button, Sprite::create("Assets/ui/menu/btn_save_day.png"),
                            {button->width() / 2, button->height() - 82}, {0.5f, 1});
    Label* text = Label::createWithBitmapFont("D+" + std::to_string(step), "Fonts/font_visitor.fnt");
    // One side has to be a float, or the whole division would give 0.
    text->setScale(5 / 7.0f);
    text->setColor(Rgb::black);
    ui::put(badge, text, {badge->width() - 10, badge->height() / 2}, {1, 0.5f});
    return;
  }
}

// --- Other games --------------------------------------------------------------------------------

namespace {

// Whether a game has a page, and is for players of the language on this kind of phone.
bool isOffered(const Json& game, const std::string& lang) {
  const auto names = [&](const char* column) {
    // Compares whole codes between commas, so a code that is only part of another one doesn't
    // match.
    const std::vector<std::string> codes = TovUtils::split(game[column].toText(), ',');
    return std::find(codes.begin(), codes.end(), lang) != codes.end();
  };
  const std::string platform = game["platform"].toText();
  // The exceptions win over "all": a game for all countries except "jp" shows in Korean but not in
  // Japanese. A platform other than the two named here hides the game.
  return !game["link"].toText().empty() && (game["country"].toText() == "all" || names("country")) &&
         !names("country_except") && (platform == "all" || platform == "aos");
}

// A game without a picture is left out.
void addGame(Node* menu, const std::string& picture, const std::string& link) {
  Sprite* icon = Sprite::create("Assets/ui/menu/moregames/" + picture);
  // Checked before the scaling, which divides by the width, and before the menu grows, so that a
  // missing picture leaves no gap.
  if (!icon->hasPicture()) return;
  // Sets the width alone, and the height follows: a picture 240 wide is halved.
  icon->setScale(gameWidth / icon->width());
  auto* button =
      TovNode::TovMenuItemSprite::create(icon, nullptr, [link](Ref*) { TovNative::OpenUrl(link); });
  // The games already in the menu give the place of the next one: the third stands at 2 * 130 =
  // 260.
  ui::put(menu, button, {static_cast<float>(menu->children().size()) * gameStep, 0}, {0, 0});
}

}  // namespace

Node* MenuPopup::createGames(Size size) {
  // Smaller than the box by a margin of 3 at the left, right and bottom; the rest of the height is
  // for the header.
  ScrollView* scroll = ScrollView::create({size.width - 6, size.height - 46});
  scroll->setDirection(ScrollDirection::horizontal);
  auto* menu = ui::addMenu(scroll);
  const std::string lang = TextManager::getInstance()->getLang();
  // A table that can't be had counts as an empty one.
  for (const Json& game :
       TableManager::getInstance()->getRows(E_TABLE::GAME_LIST).value_or(std::vector<Json>())) {
    if (isOffered(game, lang)) addGame(menu, game["file_name"].toText(), game["link"].toText());
  }
  // Tells initUi to leave out the box and its height.
  if (menu->children().empty()) return nullptr;
  // The row can be wider than the view, and this is how far it scrolls: 7 games take 910. It has
  // to wait until the games are counted.
  scroll->setContainerSize({static_cast<float>(menu->children().size()) * gameStep, scroll->height()});

  NineSlice* box = NineSlice::create("Assets/ui_common/base_box_2.png", {70, 110, 10, 10}, size);
  Sprite* header = ui::put(box, Sprite::create("Assets/ui/menu/line_more.png"), {3, size.height - 3}, {0, 1});
  CText* title = ui::outlinedLabel("More Games", {.size = 25});
  ui::put(header, title, {10, header->height() / 2}, {0, 0.5f});
  ui::put(box, scroll, {3, 3}, {0, 0});
  return box;
}

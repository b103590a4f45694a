/*
 * Draws the guild's hall and keeps it current: the room, the guild's plate with experience, help,
 * reset clock and missions, the balances, and a bar of menu buttons. Each part has an area of its
 * own, which its method clears and fills anew. The layer registers for the guild's refreshes; a
 * refresh redraws it, then forces the button that belongs to the tutorial's step or shows an
 * explanation. uiButton() must run before showButtonForceTutorial(), because it finds the button
 * to be forced.
 */
#include "game/adventure/hall/UILayerAdventureGuildTop.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/hall/HallRoom.h"
#include "game/adventure/hall/PopupAdventureMission.h"
#include "game/adventure/hall/PopupAdventureOffice.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/parties/PopupAdventureParty.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/PopupAdventureRelicDefault.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupHelp.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float menuBarHeight = 90, secondsBetweenDotChecks = 2;

// For the popups that have a button of their own for the tutorial.
template <class Popup>
void showGuided(Popup* popup) {
  // A null popup is passed over, so a window that could not be made simply does not open.
  if (!popup) return;
  popup->showButtonForceTutorial();
  popup->show();
}

void onClickRelic() {
  showGuided(PopupAdventureRelicDefault::create(PopupAdventureRelicDefault::E_TYPE::CRAFTING));
}

void onClickOfficeUpgrade() {
  showGuided(PopupAdventureOffice::create());
}

void onClickPartyUpgrade() {
  constexpr int firstParty = 1;
  showPopup<PopupAdventureParty>(firstParty);
}

void onClickHelp() {
  // The number of pages comes from the guild's settings, with 9 as the fallback. The two key
  // patterns each take a number, so a title and a message are needed for each page up to that
  // count.
  const int pages = AdventureManager::getInstance()->getSettingInt("advt_info_last number", 9);
  PopupHelp* help = PopupHelp::create(pages, "t_ui_advt_info_title_%d", "t_ui_advt_info_msg_%d");
  help->show();
  guild::raiseInTutorial(help);
}

bool hasRelicNews() {
  return AdventureRelicManager::getInstance()->isReddotCondition();
}

// One button of the menu bar. The two handlers are plain function pointers, which lets the table
// below be constexpr; an entry without hasNews gets no red dot.
struct MenuEntry {
  const char* name;
  const char* icon;
  const char* textKey;
  void (*press)();
  // The steps of the tutorial that are about it. It works from the first of them on.
  int firstStep, lastStep;
  bool (*hasNews)() = nullptr;
};

// The order here is the order on the bar from left to right. The step ranges include both ends,
// and uiButton() takes the entry whose range holds the present step as the tutorial's target; if
// two ranges overlapped, the later entry would win.
constexpr MenuEntry menuEntries[] = {
    {"RELICS", "Assets/ui/adventure/menu_btn_relics.png", "t_ui_advt_info_title_7", onClickRelic,
     guild::step::craftRelics, guild::step::seeRelics, hasRelicNews},
    {"OFFICE", "Assets/ui/adventure/menu_btn_office.png", "t_ui_advt_main_bt_1", onClickOfficeUpgrade,
     guild::step::upgradeOffice, guild::step::upgradeOffice},
    {"CREW", "Assets/ui/adventure/menu_btn_member.png", "t_ui_advt_main_bt_2", onClickPartyUpgrade,
     guild::step::meetCrew, guild::step::meetCrew},
};

TovNode::TovMenuItemSprite* menuButton(const MenuEntry& entry, Size size) {
  // The function pointer is copied into the handler, so the handler keeps no reference to the
  // entry.
  auto* button = ui::wideButton("Assets/ui/adventure/btn_adventure_menu_1_1.png", size,
                                [press = entry.press](Ref*) { press(); });
  button->setName(entry.name);
  const Sprite* icon = ui::put(button, Sprite::create(entry.icon), {20, size.height / 2}, {0, 0.5f});
  // The label gets what the icon leaves over: with the icon's right edge at 80 the text starts at
  // 90, and a button 230 wide leaves 120 for it, with 20 free at the end.
  const float left = icon->boundingBox().right() + 10;
  hallLooks::addLine(button, ui::text(entry.textKey), 25, {size.width - left - 20, size.height - 5},
                     {left, size.height / 2});
  if (entry.hasNews)
    addCheckedReddot(button, {20, size.height - 20}, {0.5f, 0.5f}, secondsBetweenDotChecks, entry.hasNews);
  // Only the first step is compared, so an entry is shut until the tutorial reaches it and stays
  // open through the steps that follow.
  if (guild::tutorialStep() < entry.firstStep) {
    button->setEnabled(false);
    // Hands the grey on to the icon and the label, which are children of the button; without it
    // only the background would darken.
    button->setCascadesColor(true);
    button->setColor({110, 110, 110});
  }
  return button;
}

int experiencePercent() {
  const AdventureManager* manager = AdventureManager::getInstance();
  const int level = manager->getLevel();
  // The bar is full only when the level has a row in the table and is the highest one; in other
  // cases the shared calculation decides.
  return manager->getInfoTamrinLevel(level) && level >= manager->getMaxLevel()
             ? 100
             : hallLooks::experiencePercent();
}

void explainExperience(const Node* bar) {
  const AdventureManager* manager = AdventureManager::getInstance();
  // Without a row for the present level there is no experience to count, so the second toast gives
  // the text for the maximum.
  const bool hasRow = manager->getInfoTamrinLevel(manager->getLevel());
  // Toasts are placed in world coordinates, so the foot of the touched node is converted first.
  // The second toast goes 50 lower to keep both readable.
  const Vec2 place = bar->toWorld({bar->width() / 2, 0});
  PopupToast::showImmediately(ui::text("t_ui_advt_office_info_1"), place.x, place.y);
  PopupToast::showImmediately(hasRow ? hallLooks::experienceText() : ui::text("t_ui_max"), place.x,
                              place.y - 50);
}

}  // namespace

bool UILayerAdventureGuildTop::init(Size size) {
  if (!UILayerAdventureParent::init()) return false;
  setContentSize(size);
  // From here on, a refresh of the kind ADVENTURE asked for elsewhere, as by the office or a
  // level-up's result, reaches refresh().
  RefreshManager::getInstance()->addUI(E_REFRESH::ADVENTURE, this);

  const Size hall(size.width, size.height - menuBarHeight);
  // Three areas of equal size and place lie over one another, the room first and the balances
  // last. A redraw replaces only the children inside an area, so this stacking stays as it is made
  // here. In a layer 1000 high they take the upper 910, above the menu bar's 90.
  _room = hallLooks::addArea(this, hall, size.height);
  _information = hallLooks::addArea(this, hall, size.height);
  _balances = hallLooks::addArea(this, hall, size.height);
  _menuBar =
      ui::put(this, ColorLayer::create(Rgba(0, 0, 0, 255), {size.width, menuBarHeight}), {0, 0}, {0, 0});
  uiDecorative();
  uiTopUI();
  uiCurrency();
  uiButton();
  explainRelics();
  return true;
}

void UILayerAdventureGuildTop::refreshUI() {
  uiTopUI();
  uiButton();
  uiDecorative();
  // Only the balances wait, for 0.2 seconds. The old ones stay visible until then, because
  // uiCurrency() does its own clearing.
  run(action::sequence(action::wait(0.2f), action::call([this] { uiCurrency(); })));
}

void UILayerAdventureGuildTop::refresh(E_REFRESH, const ValueMap&) {
  refreshUI();
  // This step begins in the relics' window, which lies over the hall.
  if (guild::tutorialStep() != guild::step::seeRelics) showButtonForceTutorial();
  explainRelics();
}

// --- The hall -----------------------------------------------------------------------------------

void UILayerAdventureGuildTop::uiDecorative() {
  _room->removeAll();
  _room->add(HallRoom::create(_room->contentSize(), [this](Ref*) { onClickGummie(); }));
}

void UILayerAdventureGuildTop::uiTopUI() {
  _information->removeAll();
  // The plate is placed first, since the experience bar hangs 10 below its lower edge. One menu
  // then holds the buttons of the three methods that follow.
  const Node* plate = ui::put(_information, hallLooks::namePlate({336, 40}, 24),
                              {_information->width() / 2, _information->height() - 10}, {0.5f, 1});
  Node* menu = ui::addMenu(_information);
  uiExperience(menu, plate->boundingBox().origin().y - 10);
  uiHelpAndReset(menu);
  uiMission(menu);
}

void UILayerAdventureGuildTop::uiExperience(Node* menu, float top) {
  Sprite* bar = hallLooks::gauge("Assets/ui/adventure/adventure_progressbar1_1.png",
                                 "Assets/ui/adventure/adventure_progressbar1_2.png", experiencePercent());
  ui::put(_information, bar, {_information->width() / 2, top}, {0.5f, 1});
  ui::put(bar, Sprite::create("Assets/icon/icon_exp_2.png"), {10, bar->height() / 2 - 5}, {1, 0.5f});

  // An empty group of 300 by 50 serves as the picture, which makes an invisible button over the
  // bar. The bar is anchored at its top edge, so its middle lies half its height below that.
  auto* touch = TovNode::TovMenuItemSprite::create(
      ui::group({300, 50}), nullptr, [](Ref* sender) { explainExperience(static_cast<Node*>(sender)); });
  ui::put(menu, touch, {bar->position().x, top - bar->height() / 2})->setName("EXPERIENCE");
}

void UILayerAdventureGuildTop::uiHelpAndReset(Node* menu) {
  const Vec2 corner(_information->width(), _information->height());
  auto* help = ui::button("Assets/ui_common/icon_help.png", [](Ref*) { onClickHelp(); });
  ui::put(menu, help, corner - Vec2(30, 20), {1, 1})->setName("HELP");

  auto* clock = ui::button("Assets/ui/prison/icon_prison_time.png", [this](Ref*) {
    // The toast appears in the middle of the hall at a third of its height, not beside the clock
    // in the corner.
    const Vec2 place = _information->toWorld({_information->width() / 2, _information->height() / 3});
    PopupToast::showImmediately(ui::text("t_ui_advt_time_toast_1"), place.x, place.y);
  });
  ui::put(menu, clock, {corner.x - 16, help->boundingBox().origin().y - 10}, {1, 1})->setName("RESET");
  // Starts empty because countDown() writes the time left until the guild's reset into it. It is a
  // child of the clock's button, so it goes with it at the next redraw.
  CText* left = ui::put(clock, ui::outlinedLabel("", {.size = 18}), {clock->width() / 2, 10}, {0.5f, 1});
  ui::countDown(left, AdventureManager::getInstance()->getResetTime(), ui::asClock);
}

void UILayerAdventureGuildTop::uiMission(Node* menu) {
  // Shared by the icon and the name beside it, so that both open the missions.
  const auto open = [](Ref*) { showPopup<PopupAdventureMission>(); };
  auto* icon = ui::button("Assets/ui/bg_icon/icon_mission.png", open);
  // The box is read after the icon has been placed, because the name is set against its right edge
  // and at half its height.
  const Rect square = ui::put(menu, icon, {14, _information->height() - 14}, {0, 1})->boundingBox();
  icon->setName("GUILD_MISSIONS");
  // The condition is asked again every 2 seconds, so the dot can change without a redraw of the
  // hall.
  addCheckedReddot(icon, {icon->width() - 10, icon->height() - 10}, {0.5f, 0.5f}, secondsBetweenDotChecks,
                   [] { return AdventureManager::getInstance()->isMissionComplete(); });

  auto* name = ui::wideButton("Assets/ui/adventure/adventure_mission_textbox.png", {126, 44}, open);
  ui::put(menu, name, {square.right(), square.top() - icon->height() / 2}, {0, 0.5f});
  hallLooks::addLine(name, ui::text("t_ui_advt_mission_title_1"), 24, name->contentSize() + Size(-16, 0),
                     {10, name->height() / 2})
      ->setTextColor(ui::gold);
}

void UILayerAdventureGuildTop::uiCurrency() {
  _balances->removeAll();
  ui::put(_balances, UICurrency::create({E_ITEMS::GEM}, {300, 40}), {10, 20}, {0, 0.5f});
  ui::put(_balances, UICurrency::create({E_ITEMS::ADVENTURE_TICKET}, {100, 40}), {width() - 30, 20},
          {1, 0.5f});
}

// --- The menu bar -------------------------------------------------------------------------------

void UILayerAdventureGuildTop::uiButton() {
  _menuBar->removeAll();
  // The last target was a child of the bar that has just been cleared, and this is a plain
  // pointer, so it must not be kept.
  _tutorialTarget = nullptr;
  Node* menu = ui::addMenu(_menuBar);
  // The bar is split into equal strips: 720 across three entries gives a pitch of 240, buttons 230
  // wide, and centres at 120, 360 and 600.
  const float pitch = width() / std::size(menuEntries);
  const int step = guild::tutorialStep();
  int tag = 0;
  for (const MenuEntry& entry : menuEntries) {
    auto* button = menuButton(entry, {pitch - 10, 80});
    ui::put(menu, button, {pitch * (static_cast<float>(tag) + 0.5f), menuBarHeight / 2})->setTag(tag);
    if (step >= entry.firstStep && step <= entry.lastStep) _tutorialTarget = button;
    ++tag;
  }
}

void UILayerAdventureGuildTop::showButtonForceTutorial() {
  // The target is taken out of the member, so it is forced once for each time the bar is built; a
  // further call finds null until uiButton() has run again. The button's own callback goes along,
  // bound to the life of this layer.
  if (auto* button = std::exchange(_tutorialTarget, nullptr))
    guild::forcePress(button, whileAlive(this, button->callback()));
}

void UILayerAdventureGuildTop::explainRelics() const {
  // Tested in init() and at each refresh, so the explanation comes back until the tutorial has
  // left this step.
  if (guild::tutorialStep() == guild::step::craftRelics)
    showPopup<PopupAdventureTutorial>(guild::step::craftRelics);
}

// --- The gummy ----------------------------------------------------------------------------------

void UILayerAdventureGuildTop::onClickGummie() {
  AdventureManager* manager = AdventureManager::getInstance();
  const int firstLevel = manager->getSettingInt("advt_open_lv_gumi", 6);
  // During the tutorial, or below the level that the settings ask for, the touch brings only a
  // notice. With the fallback of 6, a guild at level 5 is turned away and one at level 6 goes on
  // to the request.
  if (manager->getLevel() < firstLevel || guild::isInTutorial()) {
    guild::showNoticeText(ui::text("t_ui_advt_gummie_1", firstLevel));
    return;
  }
  manager->requestObtainGummie(PopupLoading::whenAnswered(this, &UILayerAdventureGuildTop::callbackGummie));
}

void UILayerAdventureGuildTop::callbackGummie(bool, int code) {
  // A code that isDone() rejects is reported and closes the window. One that it accepts leads to a
  // redraw, but the notice appears for success alone, so the other accepted codes pass without a
  // word.
  if (!guild::isDone(code)) {
    guild::showFailure(code);
    return hideWindow();
  }
  if (code == guild::code::success) guild::showNotice("t_ui_advt_gummie_2");
  refreshUI();
}

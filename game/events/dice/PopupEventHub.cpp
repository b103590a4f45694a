/*
 * Builds the parts of an event's first screen and stacks them by fixed heights, while the quest
 * list takes what is left between guide and banner. initHub has to succeed first, because it sizes
 * the frame in which uiGuide and uiBanner place their nodes. Presses go to the callbacks that the
 * derived class hands in.
 */
#include "game/events/dice/PopupEventHub.h"

#include "engine/nodes/Sprite.h"
#include "game/events/dice/EventQuestList.h"
#include "game/ui/Ui.h"

namespace {

constexpr float sceneHeight = 676, guideHeight = 156, bannerHeight = 120;
// What the frame's edge takes at each side.
constexpr float edge = 7;

}  // namespace

bool PopupEventHub::initHub(const std::string& titleKey) {
  if (!initScreen(titleKey)) return false;
  addCloseButton();
  _sceneArea = addArea(0, sceneHeight);
  // In a frame of 1302 the list gets 1302 - 75 - 676 - 156 - 120 = 275. A lower frame takes its
  // whole loss from the list, as the other heights are fixed.
  const Size questsSize(fullSize.width - 2 * edge,
                        _frame->height() - titleHeight - sceneHeight - guideHeight - bannerHeight);
  _quests = ui::put(_frame, make<EventQuestList>(questsSize), {edge, bannerHeight}, {0, 0});
  return true;
}

CText* PopupEventHub::uiGuide(const Guide& guide, const char* buttonPicture, const char* buttonName,
                              std::function<void()> press) {
  Node* area = addArea(sceneHeight, guideHeight);
  Node* box = ui::put(area, NineSlice::create(guide.box, {}, {area->width() - 2 * edge, guideHeight}),
                      ui::middle(area));
  // The heading stands on this point and the text hangs from it, at 156 - 50 = 106 above the box's
  // lower edge, which leaves room for the text's 100.
  const Vec2 seam(20, guideHeight - 50);
  const ui::Look heading{.color = guide.headingColor, .box = {480, 36}, .horizontal = Align::start};
  ui::put(box, ui::label(ui::text(guide.headingKey), heading), seam, {0, 0});
  ui::put(box,
          ui::label(ui::text(guide.textKey), {.size = 20, .box = {480, 100}, .horizontal = Align::start}),
          seam, {0, 1});

  Node* button = ui::wideButton(buttonPicture, {200, 110}, [press](Ref*) { press(); });
  ui::put(ui::addMenu(box), button, {box->width() - 120, guideHeight / 2})->setName(buttonName);
  // The label starts empty, and the caller fills it through the returned pointer.
  return ui::put(button,
                 ui::label("", {.size = 25, .color = {255, 240, 105}, .box = {button->width() - 10, 90}}),
                 ui::middle(button));
}

void PopupEventHub::uiBanner(const std::string& headingKey, const char* icon, std::function<void()> press) {
  Node* banner = ui::button("Assets/ui/event/event_btn_roulette1_1.png", [press](Ref*) { press(); });
  // Hung by its upper edge, so that it meets the lower edge of the quests whatever the picture's
  // height.
  ui::put(ui::addMenu(_frame), banner, {fullSize.width / 2, bannerHeight}, {0.5f, 1})->setName("TO_BOARD");
  const ui::Look heading{.size = 32, .color = {255, 240, 105}, .box = {480, 46}, .horizontal = Align::start};
  ui::put(banner, ui::label(ui::text(headingKey), heading), {40, banner->height() * 0.72f}, {0, 0.5f});
  const float y = banner->height() * 0.3f;
  const Node* picture = ui::put(banner, Sprite::create(icon), {40, y}, {0, 0.5f});
  const ui::Look line{.size = 26, .box = {422, 40}, .horizontal = Align::start};
  ui::put(banner, ui::label(ui::text("t_ui_event_dice_btn_text_2"), line),
          {picture->boundingBox().right() + 6, y}, {0, 0.5f});
}

/*
 * Asks how many copies of one relic to give up, shows what they yield and sends the order. init
 * draws the message with its reward and the button with its arrows; a step of the arrows changes
 * the amount, and the title and the contents are then written again from it. A confirmed question
 * leads to the request, whose answer closes the popup whether it succeeded or not.
 */
#include "game/relics/list/PopupAdventureRelicGrind.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/RelicViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

PopupAdventureRelicGrind::PopupAdventureRelicGrind() = default;
PopupAdventureRelicGrind::~PopupAdventureRelicGrind() = default;

bool PopupAdventureRelicGrind::init(int relic) {
  _relic = AdventureRelicManager::getInstance()->getInfoRelic(relic);
  if (!_relic || !initFrame({650, 500}, ui::text("t_ui_advt_relic_grind_title"))) return false;
  _amount = _relic->getCount() >= 1 ? 1 : 0;
  _contents = ui::put(_frame, ui::group({600, 220}), {25, 180});
  uiContents();
  uiButton();
  return true;
}

void PopupAdventureRelicGrind::uiContents() {
  _contents->removeAll();
  const Vec2 middle = ui::middle(_contents);
  const std::string name = ui::text(relicViews::nameKey(_relic->getIdx()));
  ui::put(_contents,
          ui::label(ui::text("t_ui_advt_relic_grind_msg", name),
                    {.size = 25, .box = {_contents->width(), middle.y}, .vertical = Align::start}),
          {middle.x, _contents->height() - 10}, {0.5f, 1});

  ui::put(_contents, ui::pixelArt(relicViews::corePicture(cores::bonus), 2), {middle.x - 10, 55}, {1, 0.5f});
  const InfoItems* reward = _relic->getListGrindReward().front();
  // 1LL makes this a long long before the amount comes in. A reward of 4 for 3 copies shows as 12,
  // one of 2 as 06, and no reward as 00.
  const long long gain = reward ? 1LL * TovUtils::toInt(reward->getCount()) * _amount : 0;
  ui::put(_contents,
          ui::label(TovUtils::format(": %02lld", gain),
                    {.size = 35, .box = {middle.x, 60}, .horizontal = Align::start}),
          {middle.x, 55}, {0, 0.5f});
}

void PopupAdventureRelicGrind::uiButton() {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 80});
  auto* grind =
      ui::put(menu, ui::button("Assets/ui_common/btn_ok.png", [this](Ref*) { onClickGrind(); }), {});
  grind->setName("GRIND");
  _grindTitle = ui::label(ui::text("t_ui_advt_relic_grind_1", _amount),
                          {.size = 30, .box = {grind->width() - 20, grind->height()}, .wraps = false});
  ui::put(grind, _grindTitle, ui::middle(grind));

  // The step is also the side: +1 puts PLUS on the right, its left edge at the offset, and -1 puts
  // MINUS on the left, its right edge there. Beside a button 200 wide the offset is 115.
  const float beside = grind->width() / 2 + 15;
  const auto addArrow = [&](const char* name, const char* picture, int step, Vec2 anchor) {
    auto* arrow = ui::button(picture, [this, step](Ref*) { onClickFluctuation(step); });
    arrow->setLongClick(true);
    ui::put(menu, arrow, {static_cast<float>(step) * beside, 0}, anchor)->setName(name);
  };
  addArrow("PLUS", "Assets/ui_common/btn_updown_1_1.png", 1, {0, 0.5f});
  addArrow("MINUS", "Assets/ui_common/btn_updown_1_2.png", -1, {1, 0.5f});
}

// Other amounts go round. This one doesn't, as "-" would lead from one copy to the loss of all.
void PopupAdventureRelicGrind::onClickFluctuation(int step) {
  // The count has the last word. With 5 copies, 5 + 1 gives 6 and falls back to 5, while 1 - 1
  // gives 0 and rises to 1. With no copies the result is 0, not 1.
  _amount = std::min(std::max(_amount + step, 1), _relic->getCount());
  _grindTitle->setString(ui::text("t_ui_advt_relic_grind_1", _amount));
  uiContents();
}

void PopupAdventureRelicGrind::onClickGrind() {
  guild::offer(ui::text("t_ui_advt_relic_grind_ask", _amount, _relic->getCount()),
               "t_ui_advt_relic_list_bt_grind", whileAlive(this, [this] {
                 // Relic and amount are read when the player confirms, not when the question is
                 // put.
                 AdventureRelicManager::getInstance()->requestRelicGrind(
                     PopupLoading::whenAnswered(this, &PopupAdventureRelicGrind::callbackGrind),
                     _relic->getIdx(), _amount);
               }));
}

void PopupAdventureRelicGrind::callbackGrind(bool, int code) {
  if (code != guild::code::success) {
    guild::showRelicFailure(code);
    return hide();
  }
  SoundManager::SoundEffectStart("Sound/relic_grind.mp3");
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  // The list of relics is registered for ADVENTURE, so from this step on it is redrawn that way.
  // Before it, the opener's own callback does the work, if one was set.
  if (guild::tutorialStep() >= guild::step::meetCrew) {
    RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  } else if (_refreshOpener) {
    _refreshOpener();
  }
  hide();
}

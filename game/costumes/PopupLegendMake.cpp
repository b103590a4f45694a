/*
 * Shows the legend of a part and raises it by one level for coins and material. uiContents builds
 * everything that depends on the level, and runs again after each purchase, so the popup stays
 * open for the next level. uiMakeButton shows the price or what is still lacking, and onMakeLegend
 * checks again through obstacle and the purse before it sends the request, whose answer arrives in
 * callbackBuy.
 */
#include "game/costumes/PopupLegendMake.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/PartNames.h"
#include "game/costumes/Purse.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr Rgb legendColor{232, 110, 240};

// The key of the text that says why the part's legend can't rise; null when it can.
const char* obstacle(E_COSTUME part) {
  // The tests run from the first condition to the last, and the first that fails gives the text.
  // Jewels are excused from the number of owned costumes. With an enabled level of 3, a legend at
  // level 2 can rise, while one at level 3 gets the last text.
  const CostumeManager* costumes = CostumeManager::getInstance();
  const int terms = GameData::getInstance()->GetCostumeLegendTermsCount(part);
  if (part != CostumeManager::JEWEL && costumes->getExistTypeCount(part) < terms) return "t_ui_error_24";
  const int level = costumes->getLegendLevel(part);
  if (level >= CostumeManager::maxLegendLevel) return "t_ui_costume_msg_33";
  return level >= costumes->getLegendEnableLevel(part) ? "t_ui_costume_msg_34" : nullptr;
}

}  // namespace

bool PopupLegendMake::init(E_COSTUME part, E_COSTUME_IDX number) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _part = part;
  _number = number;
  _frame->setContentSize({729, 848});
  _frame->setY(height() * 0.39f);
  addTitle(ui::text("t_ui_costume_msg_14"));
  addCloseButton();
  // A group of its own, so that uiContents can empty it without losing the title and the close
  // button of the frame.
  _contents = ui::put(_frame, ui::group(_frame->contentSize()), {0, 0});
  uiContents();
  return true;
}

void PopupLegendMake::uiContents() {
  _contents->removeAll();
  uiSetBonuses();
  // Without the costume there is no price, so only the bonuses are shown.
  if (const InfoCostume* costume = CostumeManager::getInstance()->getCostume(_part, _number)) {
    uiCostume();
    uiMakeButton(costume->getPrice());
  }
}

void PopupLegendMake::uiCostume() {
  const GameData* data = GameData::getInstance();
  Sprite* box = ui::put(_contents, Sprite::create("Assets/ui/mine/week_weaponbox.png"),
                        {_contents->width() / 2, _contents->height() - 200});
  Sprite* icon = ui::pixelArt(CostumeManager::getInstance()->getIconPath(_part, _number), 1);
  ui::fit(ui::put(box, icon, ui::middle(box)), box->width());

  const float middle = box->width() / 2;
  ui::put(box, ui::label(data->GetCostumeLegendName(_part, _number), {.size = 28, .color = legendColor}),
          {middle, -28});
  ui::put(box, Sprite::create("Assets/ui/mine/week_weaponline.png"), {middle, -52});
  ui::put(box, ui::label(data->GetCostumeLegendDesc(_part, _number)), {middle, -90});
}

void PopupLegendMake::uiSetBonuses() {
  constexpr const char* bonuses[] = {"t_ui_costume_msg_16", "t_ui_costume_msg_17", "t_ui_costume_msg_18",
                                     "t_ui_costume_msg_19", "t_ui_costume_msg_20"};
  const int legends = CostumeManager::getInstance()->getLegendCount();
  Vec2 place(_contents->width() / 2, _contents->height() * 0.48f);
  ui::put(_contents, ui::label(ui::text("t_ui_costume_msg_15", legends), {.color = legendColor}), place);
  place.y -= 10;
  for (int i = 0; i < static_cast<int>(std::size(bonuses)); ++i) {
    place.y -= 40;
    // Each further legend lights one more line: with 2 legends the first two are white and the
    // other three grey.
    const Rgb color = i < legends ? Rgb::white : Rgb(140, 150, 175);
    ui::put(_contents, ui::label(ui::text(bonuses[i]), {.size = 22, .color = color}), place);
  }
}

void PopupLegendMake::uiMakeButton(int coins) {
  // The price is fixed when the button is made; a purchase builds a new button.
  auto* button = ui::button("Assets/ui_common/btn_big.png", [this, coins](Ref*) { onMakeLegend(coins); });
  button->setName("MAKE_LEGEND");
  ui::put(ui::addMenu(_contents), button, {_contents->width() / 2, _contents->height() * 0.1f});
  const Size size = button->contentSize();
  // Writes a line on the button, with y as a share of its height: 0.5 is the middle, 0.7 is above
  // the prices.
  const auto say = [&](const std::string& text, float y) {
    const ui::Look look{.color = ui::gold, .box = {size.width * 0.9f, size.height * 0.8f}};
    ui::put(button, ui::label(text, look), {size.width / 2, size.height * y});
  };

  const CostumeManager* costumes = CostumeManager::getInstance();
  const GameData* data = GameData::getInstance();
  const int level = costumes->getLegendLevel(_part);
  // Must come before the test of the enabled level, so that a finished legend says MAX instead of
  // asking for more costumes.
  if (level >= CostumeManager::maxLegendLevel) {
    button->setEnabled(false);
    say("MAX", 0.5f);
  } else if (level >= costumes->getLegendEnableLevel(_part)) {
    button->setEnabled(false);
    ui::put(button, Sprite::create("Assets/ui/costume/btn_big_disable.png"), ui::middle(button));
    // Once it is made, the legend itself is one of the costumes that the player counts.
    const int needed = data->GetCostumeLegendTermsCount(_part) + (level == 0 ? 0 : level + 1);
    say(ui::text("t_ui_costume_msg_13", partName(_part), needed), 0.5f);
  } else {
    // What the next level adds, not its total: effects of 0.15 now and 0.25 next give "+ 10%".
    const double gain =
        data->GetCostumeLegendEffect(_part, level + 1) - data->GetCostumeLegendEffect(_part, level);
    say(SafeFormat::fill("+ %.0f%%", gain * 100), 0.7f);
    const auto price = [&](const char* icon, int count, float x) {
      ui::put(button, ui::amount(icon, SafeFormat::fill("x%d", count), {.color = ui::gold}),
              {size.width * x, size.height * 0.3f});
    };
    price("Assets/icon/icon_coin_2.png", coins, 0.3f);
    price("Assets/icon/evilcrystal.png", GameData::GetCostumeLegendMaterial(_part), 0.7f);
  }
}

void PopupLegendMake::onMakeLegend(int coins) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // The button goes by the level alone, so too few owned costumes are first noticed here.
  if (const char* key = obstacle(_part)) {
    PopupDefault::showNotice(key);
    return;
  }
  const int material = GameData::GetCostumeLegendMaterial(_part);
  // Coins are tested first, and if they fall short the material isn't looked at, so the player
  // gets one explanation at a time.
  if (!purse::holdsOrExplain(E_ITEMS::COSTUME_COIN, coins) ||
      !purse::holdsOrExplain(E_ITEMS::MATERIAL, material))
    return;
  // Sends the same amounts that the purse was just tested for.
  CostumeManager::getInstance()->requestLegendBuy(
      _part, _number, coins, material, PopupLoading::whenAnswered(this, &PopupLegendMake::callbackBuy));
}

void PopupLegendMake::callbackBuy(bool succeeded) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  // The level, the price and the number of legends may all have changed, so everything is built
  // anew before the opener is told. A failure leaves the contents as they are and doesn't reach
  // _result.
  uiContents();
  if (_result) _result(true);
}

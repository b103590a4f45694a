/*
 * Builds the parts that the rows of the guild's lists are put together from: camps and stages as
 * pixel art, name plates, buttons with captions, clocks, and the strip of rewards. The functions
 * keep no state; they make nodes from the party, stage or friend they are given, and the caller
 * puts them in place. Duration and countdown share one clock row and differ in who writes its
 * text. Countdown and hasEnded use the same limit, one second past the stage's end time, and must
 * be changed together.
 */
#include "game/adventure/parties/SlotViews.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollBox.h"
#include "engine/scroll/TableView.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/Ui.h"

namespace slot {

namespace {

constexpr const char* platePicture = "Assets/ui_common/base_text_2_7.png";
constexpr Rgb shortened{0, 255, 26};
const Size timeSize(132, 36);

// One of a crew, by the numbers of his pictures.
struct Figure {
  int image;
  int grade;
};

Sprite* campOfGrade(int grade) {
  return view(TovUtils::format("Assets/ui/adventure/adventure_crew_1_%d.png", grade));
}

// They stand side by side in the view's left corner and mark time.
void addFigures(Sprite* view, const std::vector<Figure>& figures) {
  // Each figure starts half the last one's width plus 12 further on, so wide ones overlap. After a
  // figure 60 wide the next starts 42 further right and covers its last 18.
  float x = 10;
  for (const auto [image, grade] : figures) {
    // The name stays open at the frame number: the still takes "1.png", and the animation fills in
    // "%d.png" itself.
    const std::string pictures = TovUtils::format("Assets/ui/adventure/adventure_crew_%d_%d_", image, grade);
    Sprite* figure = ui::put(view, ui::pixelArt(pictures + "1.png", 1), {x, 2}, {0, 0});
    figure->run(action::forever(playPixelArt(pictures + "%d.png", 1, 2, 0.25f)));
    x += figure->width() / 2 + 12;
  }
}

// ui::label, or ui::playerText for what a player has written.
using Write = CText*(const std::string&, const ui::Look&);

void addName(Node* plate, const std::string& name, float left, Write* write = ui::label) {
  // Leaves 25 free at the plate's right end. The name stays on one line within what remains.
  const Size box(plate->width() - left - 25, plate->height() - 8);
  ui::put(plate, write(name, {.box = box, .horizontal = Align::start, .wraps = false}),
          {left, plate->height() / 2}, {0, 0.5f});
}

Node* plateWith(const std::string& name, Write* write) {
  Sprite* plate = Sprite::create(platePicture);
  // Anchored at the top left corner, so callers place a plate by that corner however long its
  // picture is.
  plate->setAnchor({0, 1});
  addName(plate, name, 14, write);
  return plate;
}

// Adds the clock and an empty label, and returns the label for the caller to fill. In a row 132
// wide the text gets 132 - 28 - 8 = 96.
CText* addTime(Node* row, bool isShortened) {
  constexpr float clockSide = 28, margin = 4;
  Sprite* clock = Sprite::create("Assets/ui/offline/icon_offline_time.png");
  ui::fit(ui::put(row, clock, {margin + clockSide / 2, row->height() / 2}), clockSide);
  const ui::Look look{.size = 22,
                      .color = isShortened ? shortened : Rgb::white,
                      .box = {row->width() - clockSide - 2 * margin, row->height()},
                      .wraps = false};
  CText* time = ui::put(row, ui::label("", look), {row->width() - margin, row->height() / 2}, {1, 0.5f});
  time->setName("TIME");
  return time;
}

// A dark ground, since figures are hard to read on buttons, clouds and snow.
Node* chip(Size size) {
  return NineSlice::create("Assets/ui_common/base_box_1_13.png", {}, size);
}

Node* experience(int exp) {
  Node* amount =
      ui::amount("Assets/icon/icon_exp_2.png", std::to_string(exp), {.iconSide = 26, .textSize = 22});
  // The ground grows with the number, with 8 to spare on either side.
  Node* ground = chip({amount->width() + 16, 30});
  ui::put(ground, amount, ui::middle(ground), {0.5f, 0.5f});
  return ground;
}

}  // namespace

TableView* addTable(Node* parent, TableViewDataSource* source, Size size) {
  return ui::put(parent, TableView::create(source, size, ScrollDirection::vertical, true),
                 {(parent->width() - size.width) / 2, parent->height() - size.height}, {0, 0});
}

// --- Pictures ---------------------------------------------------------------------------------------

Sprite* view(const std::string& picture) {
  return ui::pixelArt(picture, 3);
}

Sprite* stageView(const InfoAdventureStage& stage) {
  // The tutorial's stage 0 has no picture of its own.
  return view(TovUtils::format("Assets/ui/adventure/adventure_place_%d_%d.png", stage.getArea(),
                               std::max(stage.getIdx(), 1)));
}

Sprite* campView(const InfoAdventureParty& party) {
  // The first of the crew is part of the camp's picture.
  const auto& crew = party.getListMemeber();
  // A party without crew still gets a camp, the one of grade 1.
  Sprite* camp = campOfGrade(crew.empty() ? 1 : crew[0]->getImageGrade());
  std::vector<Figure> figures;
  for (size_t i = 1; i < crew.size(); ++i) {
    // Members who haven't joined are left out of the list, so the others close up without a gap.
    if (crew[i]->isOpen()) figures.push_back({crew[i]->getImageIdx(), crew[i]->getImageGrade()});
  }
  addFigures(camp, figures);
  return camp;
}

Sprite* campView(const InfoAdventureFriend& other) {
  Sprite* camp = campOfGrade(other.getGrade());
  addCrew(camp, other);
  return camp;
}

void addCrew(Sprite* view, const InfoAdventureFriend& other) {
  const int grade = other.getGrade();
  // A friend brings only a grade and no list of members, so three fixed figures in that grade
  // stand for the crew.
  addFigures(view, {{2, grade}, {3, grade}, {4, grade}});
}

// --- Names ------------------------------------------------------------------------------------------

std::string nameOf(const InfoAdventureStage& stage) {
  // Takes the stage's number as it is, unlike stageView, so the tutorial's stage 0 needs a text of
  // its own.
  return ui::text(TovUtils::format("t_ui_advt_worldmap_place_%d_%d", stage.getArea(), stage.getIdx()));
}

std::string nameOf(const InfoAdventureParty& party) {
  return ui::text("t_ui_advt_crew_title_1") + " " + std::to_string(party.getIdx());
}

Node* namePlate(const std::string& name) {
  return plateWith(name, ui::label);
}

Node* namePlate(const InfoAdventureFriend& other) {
  // Contains the player's own nickname, so it is written with ui::playerText. Level 7 reads
  // "Lv.07".
  return plateWith(TovUtils::format("Lv.%02d %s", other.getLevel(), other.getNickName().c_str()),
                   ui::playerText);
}

Button* partyPlate(const InfoAdventureParty& party, const std::string& name) {
  Button* plate = Button::create(platePicture);
  plate->setName("PARTY_" + std::to_string(party.getIdx()));
  plate->setAnchor({0, 1});
  Sprite* badge =
      Sprite::create(TovUtils::format("Assets/ui/adventure/btn_preset_1_%d.png", party.getPresetIdx()));
  // Hidden, not left out, for a party that isn't open, because the name's left edge is measured
  // from the badge's width.
  ui::put(plate, badge, {5, plate->height() / 2}, {0, 0.5f})->setVisible(party.isOpen());
  addName(plate, name, badge->width() + 15);
  return plate;
}

// --- The button -------------------------------------------------------------------------------------

Button* button(const std::string& picture, std::function<void()> onClick, Size size) {
  Button* made = Button::create(picture);
  made->setPressZoom(0.05f);
  // An empty size keeps the picture's own. Any other size turns on slicing first, so that the
  // corners aren't stretched with the rest.
  if (size != Size()) {
    made->setSliced();
    made->setContentSize(size);
  }
  // Without a handler the button is for show, as on a locked slot.
  if (onClick) made->onClick([onClick = std::move(onClick)](Ref*) { onClick(); });
  return made;
}

void addCaption(Button* button, const std::string& key) {
  const Size box(button->width() - 20, button->height() - 10);
  ui::put(button, ui::label(ui::text(key), {.box = box}), ui::middle(button));
}

void addCaption(Button* button, const std::string& key, Node* detail) {
  // Half the height less 10, so that the text stays clear of the detail: 58 on a button 136 high.
  const Size box(button->width() - 20, button->height() / 2 - 10);
  ui::put(button, ui::label(ui::text(key), {.box = box}), ui::middle(button) + Vec2(0, 22));
  ui::put(button, detail, ui::middle(button) - Vec2(0, 22), {0.5f, 0.5f});
}

Node* duration(int seconds, bool isShortened) {
  Node* row = chip(timeSize);
  addTime(row, isShortened)->setString(ui::asClock(ui::TimeLeft(seconds)));
  return row;
}

Node* countdown(const InfoAdventureStage& stage, bool isShortened, std::function<void()> onOver) {
  Node* row = chip(timeSize);
  // Counts to one second past the end and shows one less. With 10 seconds left it counts 11 and
  // shows 10, so the player sees 0 for a second before onOver. By then hasEnded() is true as well.
  ui::countDown(
      addTime(row, isShortened), stage.getEndTime() + 1,
      [](ui::TimeLeft left) { return ui::asClock(ui::TimeLeft(left.total - 1)); }, std::move(onOver));
  return row;
}

bool hasEnded(const InfoAdventureStage& stage) {
  // Strictly less: a run that ends at 100 has not ended at 100, but has at 101.
  return stage.getEndTime() < UtilsDate::getTime();
}

// --- What a run pays --------------------------------------------------------------------------------

Node* yield(const Vector<InfoItems*>& rewards, int exp, float width, bool isDimmed) {
  constexpr float stripHeight = 62, gap = 10;
  const ui::ItemBoxLook boxLook{
      .size = {58, 58}, .iconSide = 36, .iconRise = 8, .countSize = 16, .countHeight = 12};
  // The row may be as long as it likes, since the strip scrolls what doesn't fit the width.
  Node* items = ui::itemRow(rewards, boxLook, gap, std::numeric_limits<float>::max());
  if (isDimmed) items->setColor({90, 90, 90});

  Node* all = ui::group({width, stripHeight + 30});
  ScrollBox* strip = ScrollBox::create({width, stripHeight}, ScrollDirection::horizontal);
  strip->setBounces(false);
  // Lets touches through, so that a drag that starts on the items can still reach the table around
  // the strip.
  strip->setSwallowsTouches(false);
  strip->setInnerSize({items->width(), stripHeight});
  ui::put(strip, items, {0, 0}, {0, 0});
  ui::put(all, strip, {0, 0}, {0, 0});

  // Sits on top of the strip in the 30 that the group is higher. It isn't dimmed with the items.
  ui::put(all, experience(exp), {0, stripHeight}, {0, 0});
  return all;
}

}  // namespace slot

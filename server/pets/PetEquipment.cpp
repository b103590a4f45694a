/*
 * Answers the requests for pet equipment: listing pieces, raising their levels with spare copies,
 * buying boxes and opening them. The code reaches its document only through stateOf, which first
 * brings it up to date, so that day counts and event boxes are right before they are read. Buying
 * takes the price before it counts the purchase. Opening takes the boxes, settles the mileage,
 * gathers the draws of all boxes in one map and pays the copies at the end.
 */
#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "game/pets/PetBoxes.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/shop/Shop.h"

// Sells and opens the boxes of pet equipment, and levels the pieces. The wallet holds the spare copies and
// the normal and special boxes; the document holds the levels, the event's boxes, the mileage and today's
// purchases.
namespace {

using enum E_PET_EQUIP_BUY;

constexpr int refused = 0, done = 1;

bool isEvent(Call& call) {
  return static_cast<bool>(events::running(call, timedEvent::petEquipBox));
}

int parameter(Call& call, const char* key) {
  return call.tables.parameter(key)["value_integer"].toInt();
}

// The document as it is now: a new day has no purchases, and boxes that an event has left are normal ones.
Document& stateOf(Call& call) {
  Document& state = call.document("pet equipment");
  // The day is checked at each access, so the first request of a new day resets the purchases.
  // Levels, mileage and event boxes outlast the day.
  if (state["day"].toInt() != call.today().day()) {
    state["day"] = call.today().day();
    state["bought"].clear();
  }
  // The change happens at the first access after the event has ended. Clearing the count
  // afterwards keeps the same boxes from being added again at the next access.
  if (Document& left = state["event boxes"]; left && !isEvent(call)) {
    call.wallet().setBalance(E_ITEMS::PET_EQUIP_BOX,
                             call.wallet().balance(E_ITEMS::PET_EQUIP_BOX) + left.toInt());
    left.clear();
  }
  return state;
}

// --- Pieces -------------------------------------------------------------------------------------

Wallet::Item copiesOf(int piece) {
  return {E_ITEMS::PET_EQUIPMENT, piece};
}

// A piece has its first level from its first copy on, whichever feature has paid that.
int levelOf(Call& call, int piece) {
  // The argument is the level used while none is stored: 1 with at least one copy, otherwise 0.
  // Once levelUp has stored a level, spending the last copy doesn't lower it.
  return stateOf(call)["levels"][piece].toInt(call.wallet().balance(copiesOf(piece)) > 0);
}

Answer pieces(Call& call) {
  JsonText list = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::PET_EQUIP)) {
    const int piece = row["idx"].toInt();
    list.add(JsonText::object({{"_equipidx", piece},
                               {"_level", levelOf(call, piece)},
                               {"_count", call.wallet().balance(copiesOf(piece))}}));
  }
  return JsonText::object({{"_petdata", list}});
}

Answer levelUp(Call& call) {
  const int piece = call.fields["_equipidx"].toInt();
  // An unknown piece gets level 0, which the check for level 1 below refuses.
  const int level = call.tables.row(E_TABLE::PET_EQUIP, piece) ? levelOf(call, piece) : 0;
  // The price is in the row of the level that the piece has now: the row of level 3 pays for the
  // rise to 4.
  const Json price = call.tables.row(E_TABLE::PET_EQUIP_LEVEL, level, "level");
  // The game names the level it starts from, so a request that arrives twice raises the piece
  // once: the second still says 3 when the piece is at 4.
  const bool mayRise = price && level >= 1 && level == call.fields["_level"].toInt() &&
                       level < parameter(call, "pet_equip_max_level");
  // The charge comes last in the condition, so no copies are spent when another check fails.
  if (!mayRise || !call.wallet().charge(copiesOf(piece), price["count"].toInt()))
    return Answer::refusalWith(JsonText::object({{"_result", false}}));
  stateOf(call)["levels"][piece] = level + 1;
  return JsonText::object(
      {{"_result", true}, {"_total_equip", call.wallet().balance(copiesOf(piece))}, {"_level", level + 1}});
}

// --- Buying boxes -------------------------------------------------------------------------------

Document& boughtToday(Call& call, E_PET_EQUIP_BUY kind) {
  return stateOf(call)["bought"][static_cast<int>(kind)];
}

// Special boxes are sold by the shop, so their purchases are counted from its records since the
// start of the day, not from this document.
int specialsToday(Call& call) {
  int count = 0;
  for (const int product : petBox::specialProducts)
    count += shop::timesTaken(call, product, Calendar::startOf(call.today().day()));
  return count;
}

// Kinds other than HONOR and MATERIAL give the costume coin, including FREE, for which buy reports
// that balance as "_total_count".
E_ITEMS currencyOf(E_PET_EQUIP_BUY kind) {
  return kind == HONOR ? E_ITEMS::HONOR_POINT : kind == MATERIAL ? E_ITEMS::MATERIAL : E_ITEMS::COSTUME_COIN;
}

// The boxes, the mileage and today's purchases. The replies differ in what they call the first two counts.
JsonText counts(Call& call, const char* normalName = "_total_box",
                const char* eventName = "_total_event_box") {
  // Has to come before the balance is read: it may turn left-over event boxes into normal ones,
  // which changes the first count.
  Document& state = stateOf(call);
  return JsonText::object({{normalName, call.wallet().balance(E_ITEMS::PET_EQUIP_BOX)},
                           {eventName, state["event boxes"].toInt()},
                           {"_cash_count", call.wallet().balance(E_ITEMS::PET_EQUIP_SPECIAL_BOX)},
                           {"_mileage", state["mileage"].toInt()},
                           {"_buy_honor", boughtToday(call, HONOR).toInt()},
                           {"_buy_tamrin", boughtToday(call, MATERIAL).toInt()},
                           {"_buy_devil", boughtToday(call, COSTUME_COIN).toInt()},
                           {"_free_count", boughtToday(call, FREE).toInt()},
                           {"_buy_cash", specialsToday(call)}});
}

Answer boxes(Call& call) {
  return counts(call, "_count", "_event_count")
      .add("_total_devil", call.wallet().balance(E_ITEMS::COSTUME_COIN))
      .add("_total_tamrin", call.wallet().balance(E_ITEMS::MATERIAL))
      .add("_total_honor", call.wallet().balance(E_ITEMS::HONOR_POINT));
}

// Takes the price of a box. The result is `done`, or says why the player can't have one.
int payFor(Call& call, E_PET_EQUIP_BUY kind) {
  // The purchases of this kind before the present one. Only buy raises the count, after this
  // function has succeeded.
  const int before = boughtToday(call, kind).toInt();
  if (kind == FREE) {
    if (before > 0) return petBox::limitReached;
    // The free box is earned by purchases: special boxes and those for the three currencies count
    // together. With too few of them the answer is tooPoor, although no currency is involved.
    int purchases = specialsToday(call);
    for (const E_PET_EQUIP_BUY paid : {HONOR, MATERIAL, COSTUME_COIN})
      purchases += boughtToday(call, paid).toInt();
    return purchases >= parameter(call, "pet_equip_free_box_count") ? done : petBox::tooPoor;
  }
  const Json row = call.tables.row(E_TABLE::PET_EQUIP_BOX_SHOP, static_cast<int>(kind));
  // Also catches numbers that the request made up, since the kind is cast from it unchecked.
  if (!row) return petBox::notOnSale;
  if (kind == COSTUME_COIN && before >= petBox::coinLimit(isEvent(call))) return petBox::limitReached;
  const int listed = row[isEvent(call) ? "event_cost" : "buy_cost_count"].toInt();
  // The honor price depends on how many were bought with honor today; the other currencies pay the
  // listed cost.
  const int price = kind == HONOR ? petBox::honorPrice(listed, before) : listed;
  return call.wallet().charge(currencyOf(kind), price) ? done : petBox::tooPoor;
}

Answer buy(Call& call) {
  const auto kind = static_cast<E_PET_EQUIP_BUY>(call.fields["_idx"].toInt());
  if (const int result = payFor(call, kind); result != done) return Answer::refusal(result);
  boughtToday(call, kind) += 1;
  // Boxes bought during the event go to the document, so that stateOf can tell them apart when it
  // ends.
  if (isEvent(call)) {
    stateOf(call)["event boxes"] += 1;
  } else {
    call.wallet().pay(E_ITEMS::PET_EQUIP_BOX, 1);
  }
  return counts(call).add("_result", done).add("_total_count", call.wallet().balance(currencyOf(kind)));
}

// --- Opening boxes ------------------------------------------------------------------------------

bool takeBoxes(Call& call, E_PET_BOX_TYPE type, int count) {
  // Fetched before the type is looked at, so that left-over event boxes are normal ones by the
  // time a normal box is charged. The count must be positive, which openBoxes checks.
  Document& ofEvent = stateOf(call)["event boxes"];
  if (type == E_PET_BOX_TYPE::SPECIAL) return call.wallet().charge(E_ITEMS::PET_EQUIP_SPECIAL_BOX, count);
  if (type == E_PET_BOX_TYPE::NORMAL) return call.wallet().charge(E_ITEMS::PET_EQUIP_BOX, count);
  if (type != E_PET_BOX_TYPE::EVENT || ofEvent.toInt() < count) return false;
  ofEvent += -count;
  return true;
}

Json contentsOf(Call& call, E_PET_BOX_TYPE type) {
  return Json::parse(call.tables.parameter(petBox::contentsKey(type))["value_string"].toText());
}

// Opens one box, adds its copies to those drawn, and gives its grade.
int drawBox(Call& call, const Json& contents, bool isBoosted, std::map<int, int>& drawn) {
  std::vector<double> odds;
  for (const Json share : contents["odds"]) odds.push_back(share.toDouble());
  // Fills missing odds with 0 and cuts surplus ones, so the grade drawn is a valid index into
  // gradeFactors.
  odds.resize(std::size(petBox::gradeFactors));
  // When nothing can be drawn the pick is negative, and the box gets the lowest grade.
  const int grade = std::max(call.dice.pick(odds), 0);
  // The fraction is dropped before the doubling: 5 copies at a factor of 1.5 give 7, and 14 when
  // boosted, not 15.
  const int copies =
      static_cast<int>(contents["copies"].toInt() * petBox::gradeFactors[grade]) * (isBoosted ? 2 : 1);

  // Weights are built anew for each box, so two boxes may hold the same piece; its copies then add
  // up in the map.
  std::vector<int> pieces;
  std::vector<double> weights;
  for (const Json row : call.tables.rows(E_TABLE::PET_EQUIP)) {
    pieces.push_back(row["idx"].toInt());
    weights.push_back(row["draw_weight"].toDouble());
  }
  for (int draw = 0; draw < contents["draws"].toInt(); ++draw) {
    // No box holds a piece twice.
    const int picked = call.dice.take(weights);
    // All pieces that can be drawn are taken, so the box ends with fewer draws than it lists.
    if (picked < 0) break;
    drawn[pieces[picked]] += copies;
  }
  return grade + 1;
}

// Gives the copies for which there is room, and lists them.
JsonText payCopies(Call& call, const std::map<int, int>& drawn) {
  JsonText list = JsonText::list();
  for (const auto& [piece, copies] : drawn) {
    // With room for 3 copies, a draw of 5 pays and lists 3. At or above the limit the result is 0
    // or less, and the piece is left out of the reply.
    const int64_t kept =
        std::min<int64_t>(copies, petBox::mostCopies - call.wallet().balance(copiesOf(piece)));
    if (kept <= 0) continue;
    call.wallet().pay(copiesOf(piece), kept);
    list.add(JsonText::object({{"_equipidx", piece}, {"_count", kept}}));
  }
  return list;
}

Answer openBoxes(Call& call) {
  constexpr int mostAtOnce = 3;
  const auto type = static_cast<E_PET_BOX_TYPE>(call.fields["_type"].toInt());
  const int count = call.fields["_count"].toInt();
  Document& mileage = stateOf(call)["mileage"];
  const int fullMileage = parameter(call, "pet_equip_box_mileage");
  const bool isBoosted = mileage.toInt() >= fullMileage;
  // A boosted opening is for one box only. Taking the boxes comes last, so a refused count costs
  // nothing.
  if (count < 1 || count > (isBoosted ? 1 : mostAtOnce) || !takeBoxes(call, type, count))
    return Answer::refusal(refused);
  // A boosted box uses up the full mileage and earns none, and what lies above stays: if 100 were
  // full, 130 would become 30. Otherwise each box adds its share.
  mileage += isBoosted ? -fullMileage : petBox::mileageOfBox * count;

  const Json contents = contentsOf(call, type);
  std::map<int, int> drawn;
  JsonText grades = JsonText::list();
  // The boxes share one map, so payCopies compares the sum of their copies with the room that is
  // left.
  for (int box = 0; box < count; ++box)
    grades.add(JsonText::object({{"idx", box}, {"grade", drawBox(call, contents, isBoosted, drawn)}}));
  const JsonText copies = payCopies(call, drawn);
  return counts(call).add("_result", done).add("_equipdata", copies).add("_result_box_grade", grades);
}

const Paths paths = {{"GET /pet/equip/v1/info/%d", pieces},
                     {"POST /pet/equip/v1/levelup", levelUp},
                     {"GET /pet/equip/v1/boxinfo/%d", boxes},
                     {"POST /pet/equip/v2/buybox", buy},
                     {"POST /pet/equip/v2/usebox", openBoxes}};

}  // namespace

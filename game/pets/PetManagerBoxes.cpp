// What the server decides of the pets' equipment: the boxes, what comes out of them, and the pieces' levels.

#include "game/core/CappedSum.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/pets/InfoPetEquipDraw.h"
#include "game/pets/InfoPetEquipDrawGrade.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"

namespace {

// Replaces the balance with the server's total. The free box has no currency, so FREE changes
// nothing here.
void setBalance(E_PET_EQUIP_BUY currency, const Json& balance) {
  UserInfoMoney* money = UserInfoMoney::getInstance();
  const std::string digits = std::to_string(balance.toInt64());
  if (currency == E_PET_EQUIP_BUY::HONOR) money->setHonorPoint(digits);
  if (currency == E_PET_EQUIP_BUY::MATERIAL) money->setMaterial(digits);
  if (currency == E_PET_EQUIP_BUY::COSTUME_COIN) money->setCostumeCoin(digits);
}

// Levels beyond the highest would raise the bonus of the collection without end.
void setPiece(int piece, const Json& amount, const Json& level) {
  const int highest = PetManager::getInstance()->getPetEquipMaxLevel();
  UserInfo::getInstance()->setPetEquipAmount(piece, amount.toCount(), true);
  // The copies are taken as sent, but with a highest level of 10 a level of 12 would be stored as
  // 10.
  UserInfo::getInstance()->setPetEquipLevel(piece, std::min(level.toCount(), highest), true);
}

// Besides making the record for display, this credits the copies to the player, so it must run
// just once for an entry.
InfoPetEquipDraw* takeDraw(const Json& entry) {
  InfoPetEquipDraw* draw = InfoPetEquipDraw::create();
  draw->setIdx(entry["_equipidx"].toInt());
  draw->setCount(entry["_count"].toCount());
  PetManager::getInstance()->addPetEquipCopies(draw->getIdx(), draw->getCount());
  return draw;
}

// Unlike takeDraw, this only copies numbers and leaves the player's data alone.
InfoPetEquipDrawGrade* gradeOf(const Json& entry) {
  InfoPetEquipDrawGrade* grade = InfoPetEquipDrawGrade::create();
  grade->setIdx(entry["idx"].toInt());
  grade->setGrade(entry["grade"].toInt());
  return grade;
}

}  // namespace

// --- Prices and counts --------------------------------------------------------------------------

void PetManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PET_EQUIP_BOX_SHOP, true);
  // Without rows the earlier prices stay, because the map is cleared only after this check.
  if (!rows) return;
  _boxPrices.clear();
  for (const Json& row : *rows) {
    const auto kind = static_cast<E_PET_EQUIP_BUY>(row["idx"].toInt());
    // Rows other than 1 to 3 are ignored, so the free box never has a price.
    if (kind >= E_PET_EQUIP_BUY::HONOR && kind < E_PET_EQUIP_BUY::FREE)
      _boxPrices[kind] = {row["buy_cost_count"].toInt(), row["event_cost"].toInt()};
  }
}

bool PetManager::isEquipBoxEvent() {
  return EventManager::getInstance()->isActivatedEvent(timedEvent::petEquipBox);
}

int PetManager::getCost(E_PET_EQUIP_BUY kind, bool event) const {
  const auto found = _boxPrices.find(kind);
  // This is how the free box comes to cost 0; a kind whose row is missing gives the same.
  if (found == _boxPrices.end()) return 0;
  const int price = event ? found->second.inEvent : found->second.normal;
  // A first honor price of 40 becomes 320 after three purchases, and the doubling ends at 2560.
  // The count is that of the last reply, so the price is as recent as that. The other kinds cost
  // the same every time.
  return kind == E_PET_EQUIP_BUY::HONOR ? petBox::honorPrice(price, _bought.forHonor) : price;
}

int PetManager::getPetEquipFreeBoxCount() const {
  return ParameterManager::getInstance()->getParameterInteger("pet_equip_free_box_count");
}

int PetManager::getEquipBoxMileageMax() const {
  return ParameterManager::getInstance()->getParameterInteger("pet_equip_box_mileage");
}

int PetManager::getEquipBoxCount(E_PET_BOX_TYPE type) const {
  if (type == E_PET_BOX_TYPE::SPECIAL) return _specialBoxCount;
  // A type that is neither SPECIAL nor EVENT counts as normal.
  return type == E_PET_BOX_TYPE::EVENT ? _eventBoxCount : _boxCount;
}

void PetManager::setEquipBoxCount(int count) {
  // This changes the local count alone; the next reply with box counts overwrites it.
  _boxCount = count;
}

void PetManager::setEquipBoxSpecialCount(int count) {
  _specialBoxCount = count;
}

// The replies carry totals, not differences, so the counts are replaced. They come as separate
// values because the information reply names its fields differently from those for buying and
// opening.
void PetManager::readBoxCounts(const Json& normal, const Json& ofEvent, const Json& special) {
  _boxCount = normal.toCount();
  _eventBoxCount = ofEvent.toCount();
  _specialBoxCount = special.toCount();
}

void PetManager::readPurchases(const ServerReply& reply) {
  // In the server's field names, tamrin is material, devil is costume coins and cash is special
  // boxes. All five counts are replaced at once.
  _bought = {.forHonor = reply["_buy_honor"].toCount(),
             .forMaterial = reply["_buy_tamrin"].toCount(),
             .forCoins = reply["_buy_devil"].toCount(),
             .free = reply["_free_count"].toCount(),
             .special = reply["_buy_cash"].toCount()};
}

// --- Boxes --------------------------------------------------------------------------------------

void PetManager::requestEquipBoxInfo(Done done) {
  // Stored before sending, so that the reply finds it.
  _boxInfoDone = std::move(done);
  TovHttpNew::aboutPlayer("/pet/equip/v1/boxinfo/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    responseEquipBoxInfo(reply);
  }));
}

void PetManager::responseEquipBoxInfo(const ServerReply& reply) {
  // A failed reply leaves balances, counts and mileage as they were.
  if (!reply) return _boxInfoDone.call(false);
  setBalance(E_PET_EQUIP_BUY::COSTUME_COIN, reply["_total_devil"]);
  setBalance(E_PET_EQUIP_BUY::MATERIAL, reply["_total_tamrin"]);
  setBalance(E_PET_EQUIP_BUY::HONOR, reply["_total_honor"]);
  readBoxCounts(reply["_count"], reply["_event_count"], reply["_cash_count"]);
  readPurchases(reply);
  _mileage = reply["_mileage"].toCount();
  // Called last, so that the caller already sees the new values.
  _boxInfoDone.call(true);
}

void PetManager::requestEquipBoxBuy(E_PET_EQUIP_BUY kind, BoxBought done) {
  _boxBuyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/pet/equip/v2/buybox");
  // Only the kind is sent, not the price that getCost gives; the server decides what is charged.
  request.setData("_idx", static_cast<int>(kind));
  request.send(
      whileAlive(this, [this, kind](const ServerReply& reply) { responseEquipBoxBuy(kind, reply); }));
}

void PetManager::responseEquipBoxBuy(E_PET_EQUIP_BUY kind, const ServerReply& reply) {
  // Only the result 1 is a purchase. A refusal passes its number on, such as 2 for
  // petBox::limitReached, while an unsound reply gives -1. The kind -1 matches no currency.
  if (reply.result() != 1) return _boxBuyDone.call(false, reply ? reply.result() : -1, E_PET_EQUIP_BUY{-1});
  readBoxCounts(reply["_total_box"], reply["_total_event_box"], reply["_cash_count"]);
  readPurchases(reply);
  // Despite its name, this field is the balance left of the currency that paid, not a number of
  // boxes.
  setBalance(kind, reply["_total_count"]);
  _boxBuyDone.call(true, 1, kind);
}

void PetManager::requestEquipBoxUse(int count, E_PET_BOX_TYPE type, BoxesOpened done) {
  _boxUseDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/pet/equip/v2/usebox");
  request.setData("_count", count);
  request.setData("_type", static_cast<int>(type));
  // The count travels with the callback, since the mission and the caller need it once the reply
  // is there.
  request.send(
      whileAlive(this, [this, count](const ServerReply& reply) { responseEquipBoxUse(count, reply); }));
}

void PetManager::responseEquipBoxUse(int count, const ServerReply& reply) {
  // Unlike a purchase, a refusal here doesn't pass on its number; the caller gets -1 and empty
  // lists.
  if (reply.result() != 1) return _boxUseDone.call(false, -1, {}, {});
  readBoxCounts(reply["_total_box"], reply["_total_event_box"], reply["_cash_count"]);
  _mileage = reply["_mileage"].toCount();
  Draws draws;
  for (const Json entry : reply["_equipdata"]) {
    // A piece without a record is neither credited nor shown. The check has to come before
    // takeDraw, which credits at once.
    if (getPetEquip(entry["_equipidx"].toInt())) draws.push(takeDraw(entry));
  }
  Grades grades;
  for (const Json entry : reply["_result_box_grade"]) grades.push(gradeOf(entry));
  // The mission is told the number of boxes asked for, not how many pieces came out.
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::PET_EQUIP_BOX_USE, count);
  _boxUseDone.call(true, count, draws, grades);
}

// --- Pieces -------------------------------------------------------------------------------------

void PetManager::addPetEquipCopies(int piece, int count) {
  UserInfo* user = UserInfo::getInstance();
  // This adds to the copies, whereas setPiece replaces them with the server's total.
  user->setPetEquipAmount(piece, cappedSum(user->getPetEquipAmount(piece), count), true);
  // The copy that unlocks the piece still counts as a spare: a new piece drawn three times has
  // level 1 and 3 copies.
  if (user->getPetEquipLevel(piece) == 0) user->setPetEquipLevel(piece, 1, true);
}

void PetManager::requestPetEquipInfo(Done done) {
  _equipInfoDone = std::move(done);
  // For this caller an empty reply is a failure like the others.
  requestPetEquipData([this](Outcome outcome) { _equipInfoDone.call(outcome == Outcome::APPLIED); });
}

void PetManager::requestPetEquipData(std::function<void(Outcome)> done) {
  TovHttpNew::aboutPlayer("/pet/equip/v1/info/%d").send(whileAlive(this, [done](const ServerReply& reply) {
    // Only a reply that arrived without a body is EMPTY; other unsound ones are FAILED.
    if (!reply) return done(reply.isDelivered() && reply.body().empty() ? Outcome::EMPTY : Outcome::FAILED);
    // Pieces that the reply doesn't list keep their level and copies.
    for (const Json entry : reply["_petdata"])
      setPiece(entry["_equipidx"].toInt(), entry["_count"], entry["_level"]);
    done(Outcome::APPLIED);
  }));
}

void PetManager::requestPetEquipLevelUp(int piece, std::function<void(Outcome)> done) {
  TovHttpNew request = TovHttpNew::ofPlayer("/pet/equip/v1/levelup");
  request.setData("_equipidx", piece);
  // This is the level that the piece has now, not the one it is to reach.
  request.setData("_level", UserInfo::getInstance()->getPetEquipLevel(piece));
  request.send(whileAlive(this, [this, piece, done](const ServerReply& reply) {
    // Delivery is checked before the body, so that a lost reply isn't taken for an empty one.
    if (!reply.isDelivered()) return done(Outcome::FAILED);
    if (reply.body().empty()) return done(Outcome::EMPTY);
    // Here the result is a switch, and the number 1 is no yes.
    const bool isRaised = reply["_result"].toBool();
    // The reply brings the copies left and the new level, so no price is subtracted here.
    if (isRaised) setPiece(piece, reply["_total_equip"], reply["_level"]);
    // This must follow setPiece, so that the average includes the new level. After a refusal it
    // reports the unchanged one.
    AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PET_EQUIP_COLLECTION,
                                                               getPetEquipCollectLevelAverage(), false);
    done(isRaised ? Outcome::APPLIED : Outcome::REFUSED);
  }));
}

/*
 * Sends the requests for the floors, the raid and the race, and passes the replies on to the
 * stored ranks, the page position and the callbacks. A request for a list first stores its
 * callback; the reply is then checked, the player's own rank is renewed, and the waiting screen is
 * called before the view that shows the rank. The lists of all boards share one _callbackBoard, so
 * a new request replaces the callback of one still under way. The report of the highest floor has
 * a callback of its own and restarts the hourly timer.
 */
#include "game/social/ranking/RankingManager.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/core/SafeFormat.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr auto floors = E_RANK_LOCAL_TYPE::HIGH_FLOOR;
constexpr const char* autoReportKey = "k_refresh_rank";
constexpr const char* racePath = "/event/race/rank/info";
constexpr float secondsBetweenReports = 3600;

enum Result { FAILED = 0, DONE = 1, CLOSED = 2, TOO_EARLY = 4, TROUBLE = 5, SAVE_TOO_OLD = 6 };

const char* floorRefusalOf(int result) {
  switch (result) {
    case TOO_EARLY:
      return "t_ui_error_52";
    case TROUBLE:
      return "t_ui_error_30";
    case SAVE_TOO_OLD:
      return "t_ui_error_51";
    // FAILED and CLOSED end here too, as does any code that isn't listed.
    default:
      return "t_ui_error_2";
  }
}

// The paged boards need not say that all went well.
int pageResultOf(const ServerReply& reply) {
  return reply ? reply["_result"].toInt(DONE) : FAILED;
}

E_RANK_TYPE typeOf(E_RANK_LOCAL_TYPE board) {
  return board == floors ? E_RANK_TYPE::FLOOR : E_RANK_TYPE::POINTS;
}

RankList listOf(E_RANK_LOCAL_TYPE board, const Json& entries) {
  RankList list;
  for (const Json entry : entries) {
    if (entry.isObject()) list.emplace_back(board, typeOf(board), entry);
  }
  // The sort is stable, so players who share a rank keep the order in which the server lists them.
  std::stable_sort(list.begin(), list.end(),
                   [](const RankInfo& a, const RankInfo& b) { return a.getRank() < b.getRank(); });
  return list;
}

int highFloor() {
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
}

}  // namespace

// --- The player's own ranks ------------------------------------------------------------------------------

const RankInfo* RankingManager::getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE board) const {
  const auto found = _myRanks.find(board);
  return found == _myRanks.end() ? nullptr : &found->second;
}

void RankingManager::renewalMyRankInfo(E_RANK_LOCAL_TYPE board, E_RANK_TYPE type, int rank, double score,
                                       int tier, int percentage) {
  // A first rank is stored as it comes, so setRank() below finds no difference and the move is
  // SAME. Later ones are compared with the stored rank. The map keeps the entry in place, so a
  // pointer handed out earlier shows the new values.
  RankInfo& mine = _myRanks.try_emplace(board, board, type, rank).first->second;
  mine.setRank(rank);
  mine.setScore(score);
  mine.setTier(tier);
  mine.setPercentage(percentage);
}

void RankingManager::takeMyRank(E_RANK_LOCAL_TYPE board, const ServerReply& reply) {
  const Json mine = reply["_my_rank"];
  renewalMyRankInfo(board, typeOf(board), mine["rank"].toInt(), mine["score"].toDouble(),
                    mine["tier"].toInt(), mine["percentage"].toInt());
}

void RankingManager::sceneChange() {
  _rankUpdateTimer = 0;
  // Later replies must not reach the view of the scene that has ended.
  _callbackReDraw = nullptr;
}

// --- The report of the highest floor ---------------------------------------------------------------------

bool RankingManager::isAutoReport() {
  // Until the player has chosen, reports are on.
  return Store::boolean(autoReportKey, true);
}

void RankingManager::setAutoReport(bool isOn) {
  Store::setBoolean(autoReportKey, isOn);
}

void RankingManager::update(float seconds, E_RANK_LOCAL_TYPE board) {
  _rankUpdateTimer += seconds;
  if (_rankUpdateTimer < secondsBetweenReports) return;
  // The count starts again on every board, so an hour that ends outside the floors passes without
  // a report.
  _rankUpdateTimer = 0;
  if (board == floors) requestHighFloorRankUpdate(nullptr, false);
}

bool RankingManager::isHighFloorReported() const {
  const RankInfo* mine = getMyRankInfoFromLocalType(floors);
  // A rank that was never received counts as not reported. The floor is an int, which a double
  // holds exactly, so the comparison needs no tolerance.
  return mine && mine->getScore() == highFloor();
}

void RankingManager::reportHighFloor() {
  if (!isAutoReport()) return;
  if (UserInfoConfig::getInstance()->isSaveTooOldToRank()) {
    // Nothing is sent for such a save, and update() waits a full hour before its next report.
    setRankUpdateTimer(0);
  } else {
    requestHighFloorRankUpdate(nullptr, false);
  }
}

void RankingManager::requestHighFloorRankUpdate(Done done, bool showLoading) {
  // A report in the background leaves a screen that waits for its own one waiting.
  if (done) _callbackUpdate = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/dungeonRanking/update");
  request.setData("_ranktype", static_cast<int>(E_RANK_TYPE::FLOOR));
  request.setData("_score", highFloor());
  const auto respond = [this](const ServerReply& reply) { responseHighFloorRankUpdate(reply); };
  if (showLoading) {
    request.send(PopupLoading::whenAnswered(this, respond));
  } else {
    request.send(whileAlive(this, respond));
  }
}

void RankingManager::responseHighFloorRankUpdate(const ServerReply& reply) {
  const int result = reply.result();
  // Every answer but FAILED counts as a success, even TOO_EARLY, so a waiting screen goes on to
  // load its list. Only DONE brings a new rank, and TOO_EARLY leaves the timer as it is.
  const bool succeeded = result != FAILED;
  if (result == DONE) takeMyRank(floors, reply);
  if (succeeded && result != TOO_EARLY) _rankUpdateTimer = 0;
  _callbackUpdate.call(succeeded);
  _callbackReDraw.callAndKeep(succeeded);
}

// --- The lists -------------------------------------------------------------------------------------------

void RankingManager::requestHighFloorUserRankInfo(BoardDone done) {
  // The reply finds its receiver only through this member, so it has to be set before the request
  // is sent.
  _callbackBoard = std::move(done);
  const std::string path =
      SafeFormat::fill("/dungeonRanking/info/%d/%d", AccountManager::getInstance()->getUserIdx(),
                       static_cast<int>(E_RANK_TYPE::FLOOR));
  TovHttpNew(HttpRequest::Type::GET, path)
      .send(PopupLoading::whenAnswered(this, &RankingManager::responseHighFloorUserRankInfo));
}

void RankingManager::responseHighFloorUserRankInfo(const ServerReply& reply) {
  if (reply.result() != DONE) return failBoard(floorRefusalOf(reply.result()));
  // This reply renews the player's rank as well, so the hour starts over as it does after a
  // report.
  _rankUpdateTimer = 0;
  deliverBoard(floors, reply);
}

void RankingManager::requestRaidUserRankInfo(int tier, int page, BoardDone done) {
  _callbackBoard = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/new/raid/ranking/info");
  // Tier 0 asks for all tiers and page 0 for the player's own page; the reply says which ones
  // came.
  request.setData("_tier", tier);
  request.setData("_page", page);
  request.send(
      whileAlive(this, [this](const ServerReply& reply) { responsePage(E_RANK_LOCAL_TYPE::RAID, reply); }));
}

void RankingManager::requestEventRaceRankInfo(int page, BoardDone done) {
  _callbackBoard = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer(racePath);
  request.setData("_page", page);
  request.send(whileAlive(
      this, [this](const ServerReply& reply) { responsePage(E_RANK_LOCAL_TYPE::EVENT_RACE, reply); }));
}

void RankingManager::requestMyEventRaceRank(Done done) {
  TovHttpNew request = TovHttpNew::ofPlayer(racePath);
  request.setData("_page", ownPage);
  // The callback travels inside the lambda and not in _callbackBoard, so a list that is still
  // awaited keeps its own receiver.
  request.send(whileAlive(this, [this, done = std::move(done)](const ServerReply& reply) {
    const bool succeeded = pageResultOf(reply) != FAILED && pageResultOf(reply) != CLOSED;
    if (succeeded) takeMyRank(E_RANK_LOCAL_TYPE::EVENT_RACE, reply);
    done(succeeded);
  }));
}

void RankingManager::responsePage(E_RANK_LOCAL_TYPE board, const ServerReply& reply) {
  const int result = pageResultOf(reply);
  if (result == FAILED) return failBoard("t_ui_error_2");
  if (result == CLOSED) return failBoard("t_ui_error_6");
  // The position is stored before the board is delivered, because screens read it in their
  // callbacks, as PopupTierRanking does for its icon. The race has no tier and leaves the last one
  // standing.
  if (board == E_RANK_LOCAL_TYPE::RAID) _nowTier = reply["_tier"].toInt();
  _nowPage = reply["_page"].toCount();
  _maxPage = reply["_max_page"].toCount();
  deliverBoard(board, reply);
}

void RankingManager::deliverBoard(E_RANK_LOCAL_TYPE board, const ServerReply& reply) {
  // The own rank comes first, since a screen may ask for it while it draws the lists.
  takeMyRank(board, reply);
  _callbackBoard.call(true, listOf(board, reply["_ranklist"]), listOf(board, reply["_top_rank"]));
  _callbackReDraw.callAndKeep(true);
}

void RankingManager::failBoard(const char* textKey) {
  // Screen and view hear of the failure before the notice opens, so a screen that closes on a
  // failure does so first.
  _callbackBoard.call(false, {}, {});
  _callbackReDraw.callAndKeep(false);
  PopupDefault::showNotice(textKey);
}

/*
 * Exchanges the reviews of PopupReviewCostume with the server. Each request method sends one GET
 * or POST, and its response method changes _reviews, _mine or _recommended before it redraws what
 * shows them. Reviews enter the list through hold(), which keeps their numbers unique and the list
 * sorted, so pages may overlap and the best review may arrive before or after them. Replies that
 * lack the expected data leave the fields alone, but a failed list request closes the popup when
 * there is no review to show.
 */
#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsString.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/reviews/PopupReviewCostume.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

template <class... Values>
TovHttpNew get(const char* path, const Values&... values) {
  return {HttpRequest::Type::GET, SafeFormat::fill(path, values...)};
}

// Encoded because the id becomes one segment of the path, where a slash would split it.
std::string userInPath() {
  return UtilsString::urlencode(AccountManager::getInstance()->getUserID());
}

// The server spells it so.
bool isDone(const ServerReply& reply) {
  return reply["succss"].toBool();
}

}  // namespace

// The language isn't set here; requests that need it add _lang themselves.
TovHttpNew PopupReviewCostume::post(const std::string& path) const {
  TovHttpNew request(HttpRequest::Type::POST, path);
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  request.setData("_costype", _part);
  request.setData("_cosnum", _number);
  return request;
}

// The pointer leads into _reviews and holds only until the next hold() or erase, which may move
// the elements.
InfoReviewCostume* PopupReviewCostume::held(int idx) {
  const auto found =
      std::find_if(_reviews.begin(), _reviews.end(), [idx](const auto& review) { return review.idx == idx; });
  return found == _reviews.end() ? nullptr : &*found;
}

void PopupReviewCostume::hold(InfoReviewCostume review) {
  if (InfoReviewCostume* old = held(review.idx)) {
    // Pages don't say which of their reviews is the best.
    review.best |= old->best;
    *old = std::move(review);
  } else {
    _reviews.push_back(std::move(review));
  }
  // Pairs compare the flag first and the number second: with 7 as the best, 7, 10 and 12 are
  // ordered 7, 12, 10.
  std::sort(_reviews.begin(), _reviews.end(),
            [](const auto& a, const auto& b) { return std::pair(a.best, a.idx) > std::pair(b.best, b.idx); });
}

// --- Reading ---------------------------------------------------------------------------------------------

void PopupReviewCostume::requestList() {
  // One list request at a time, or a second pull would fetch the same _nextPage again.
  if (std::exchange(_awaitsList, true)) return;
  get("/costume_review/v2/costume/%d/%d/%d/%s", _part, _number, _nextPage, _language)
      .send(PopupLoading::whenAnswered(this, &PopupReviewCostume::responseList));
}

void PopupReviewCostume::responseList(const ServerReply& reply) {
  // Cleared before the early return, so that another request can follow a failed one.
  _awaitsList = false;
  if (!reply && _reviews.empty()) return closeWithNotice("t_ui_error_30");
  // The number of reviews held doesn't tell the page, since new ones push known ones on to the next.
  if (reply["_coslist"].size() >= pageSize) ++_nextPage;
  // A page of fewer than ten doesn't advance _nextPage, so the next pull reads it again; hold()
  // replaces the known reviews and adds those that are new.
  for (const Json review : reply["_coslist"]) hold(InfoReviewCostume(review));
  drawReviewList();
}

void PopupReviewCostume::requestBest() {
  get("/costume_review/v2/costume/best/%d/%d/%s", _part, _number, _language)
      .send(PopupLoading::whenAnswered(this, &PopupReviewCostume::responseBest));
}

void PopupReviewCostume::responseBest(const ServerReply& reply) {
  if (reply["_coslist"].size() == 0) return;
  // hold() keeps a flag that is already set, so the old ones must go first. If 12 takes over from
  // 7, then 7 sorts by its number again.
  for (InfoReviewCostume& review : _reviews) review.best = false;
  InfoReviewCostume best(reply["_coslist"][0]);
  best.best = true;
  hold(best);
  drawReviewList();
}

void PopupReviewCostume::requestMyReviewInfo() {
  get("/costume_review/v2/costume/my/%d/%d/%s/%s", _part, _number, userInPath(), _language)
      .send(PopupLoading::whenAnswered(this, &PopupReviewCostume::responseMyReviewInfo));
}

void PopupReviewCostume::responseMyReviewInfo(const ServerReply& reply) {
  if (reply["_coslist"].size() == 0) return;
  _mine = InfoReviewCostume(reply["_coslist"][0]);
  uiReviewMy();
}

void PopupReviewCostume::requestMyRecommendList() {
  get("/costume_review/v2/log/costume/recommend/%d/%d/%s/%s", _part, _number, userInPath(), _language)
      .send(PopupLoading::whenAnswered(this, &PopupReviewCostume::responseMyRecommendList));
}

void PopupReviewCostume::responseMyRecommendList(const ServerReply& reply) {
  // An empty list is a valid answer, meaning no likes, and must still clear the set. Testing the
  // size would confuse it with a failure.
  if (!reply["_coslist"].isList()) return;
  _recommended.clear();
  for (const Json like : reply["_coslist"]) _recommended.insert(like["review_idx"].toInt());
  drawReviewList();
}

// --- Writing ---------------------------------------------------------------------------------------------

void PopupReviewCostume::requestRegister(const std::string& rating, const std::string& content) {
  TovHttpNew request = post("/costume_review/v2/costume/post");
  request.setData("_content", content);
  request.setData("_rating", rating);
  request.setData("_lang", _language);
  request.send(PopupLoading::whenAnswered(this, &PopupReviewCostume::responseRegister));
}

void PopupReviewCostume::responseRegister(const ServerReply& reply) {
  if (reply["_coslist"].size() == 0) return;
  _mine = InfoReviewCostume(reply["_coslist"][0]);
  hold(_mine);
  drawReviewList();
  uiReviewMy();
  // The player's review is the only one held, so the server may have a best review to name now.
  if (_reviews.size() == 1) requestBest();
}

void PopupReviewCostume::requestUnRegister() {
  TovHttpNew request = post("/costume_review/v2/costume/delete");
  request.setData("_lang", _language);
  request.send(PopupLoading::whenAnswered(this, &PopupReviewCostume::responseUnRegister));
}

void PopupReviewCostume::responseUnRegister(const ServerReply& reply) {
  if (!isDone(reply)) return;
  // The lookup has to come before the erase, and _mine may be reset only after both, since they
  // find the review by its number. Losing the best review leaves none marked, hence the new
  // request. With two full pages read, _nextPage then drops from 2 to 1, and hold() sorts out the
  // repeated reviews.
  if (const InfoReviewCostume* mine = held(_mine.idx); mine && mine->best) requestBest();
  std::erase_if(_reviews, [this](const InfoReviewCostume& review) { return review.idx == _mine.idx; });
  _mine = {};
  // One that hasn't been read has moved up to the page before.
  _nextPage = std::max(_nextPage - 1, 0);
  drawReviewList();
  uiReviewMy();
}

void PopupReviewCostume::requestRecommend(int idx, bool likes) {
  get(likes ? "/costume_review/v2/costume/recommend/%d/%s/%s"
            : "/costume_review/v2/costume/unrecommend/%d/%s/%s",
      idx, userInPath(), _language)
      .send(PopupLoading::whenAnswered(
          this, [this, idx, likes](const ServerReply& reply) { responseRecommend(idx, likes, reply); }));
}

void PopupReviewCostume::responseRecommend(int idx, bool likes, const ServerReply& reply) {
  // Looked up again by number, because the review may have moved or been withdrawn while the
  // request was under way.
  InfoReviewCostume* review = held(idx);
  if (!isDone(reply) || !review) return;
  review->countRecommend = cappedSum(review->countRecommend, likes ? 1 : -1);
  if (likes) {
    _recommended.insert(idx);
  } else {
    _recommended.erase(idx);
  }
  drawReviewList();
  // The withdraw button shows the likes of the player's own review from _mine, a separate copy
  // that has to follow the list.
  if (idx != _mine.idx) return;
  _mine.countRecommend = review->countRecommend;
  uiReviewMy();
}

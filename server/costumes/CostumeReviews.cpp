/*
 * Serves the reviews of costumes: listing them, finding the best or one's own, writing,
 * withdrawing and liking. No list of a costume's reviews is stored. `reviewsOn` gathers it for
 * each request from the samples and the documents of all players, counts the likes and sorts it,
 * and the reading handlers pick from the result. Reviews are kept under the name of their `Board`,
 * likes under the number of the review. The last number given lies in the shared document, and
 * numbers aren't used again, so a like can't pass to another review.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/reviews/PopupReviewCostume.h"
#include "server/costumes/Costumes.h"

// The reviews of all players. Each review and each like lies in the document of its writer, and so goes with
// his account.
namespace {

using enum CostumeManager::Part;

// The name of both the document of each player, with "written" and "likes", and the shared one,
// with "last".
constexpr const char* feature = "reviews";

// A review put together for one request; its likes are counted anew each time.
struct Review {
  int idx = 0;
  // 0 for a sample.
  int writer = 0;
  std::string content;
  int rating = 0;
  int likes = 0;
};

// So that a lone player finds something to read. They are in English, and their numbers begin with 1.
struct Sample {
  E_COSTUME part;
  E_COSTUME_IDX number;
  int rating;
  int likes;
  const char* content;
};
// The number of a sample is its position plus 1, and likes are stored by that number. New ones
// therefore belong at the end: put in between, they would hand the likes of those behind them to
// their neighbours. There must stay fewer than 1001, where the players' reviews begin.
constexpr Sample samples[] = {
    {HEAD, 1, 3, 4, "Does nothing, but we all began here."},
    {HEAD, 2, 4, 6, "Good once your critical chance is up."},
    {HEAD, 3, 5, 21, "Half price on weapons. Buy it first!"},
    {HEAD, 3, 4, 3, "Rented it for a day and had to keep it."},
    {HEAD, 10, 5, 34, "Free, and my quests love it. Ribbit."},
    {HEAD, 10, 4, 8, "The extra levels add up quickly."},
    {HEAD, 10, 2, 1, "The monsters laugh at me."},
    {HEAD, 19, 5, 12, "Twenty floors fly by after each boss."},
    {BODY, 2, 4, 9, "Less walking, more floors."},
    {BODY, 3, 5, 7, "Cheap, and it helps in every life."},
    {CAPE, 2, 5, 15, "Goes well with the Archer's Cap."},
    {CAPE, 7, 5, 11, "Three times the gold. Enough said."},
    {HAND, 4, 5, 18, "Gets better the higher you climb."},
    {FOOT, 3, 3, 2, "A small bonus for a small price."},
    {FOOT, 4, 5, 25, "Twice the damage, no strings attached."},
    {JEWEL, 13, 5, 14, "Dear, but it wakes up so many costumes."},
    {SETITEM, 4, 4, 5, "Grows with every aura you add."},
};
constexpr int sampleCount = std::size(samples);

// Each language has its own reviews of a costume.
struct Board {
  E_COSTUME part;
  E_COSTUME_IDX number;
  std::string language;

  // The key under which a review is stored, such as "2 7 en" for part 2, number 7. The spaces keep
  // part 1, number 23 apart from part 12, number 3. Another form would no longer find the reviews
  // already written.
  std::string name() const { return std::to_string(part) + " " + std::to_string(number) + " " + language; }
};

// The costume stands first in a path, and the language last.
Board boardInPath(const Call& call) {
  // Some paths have a further value between the number and the language, so the language is taken
  // from the back.
  return {call.number(0), call.number(1), call.values.back()};
}

Board boardInFields(const Call& call) {
  return {call.fields["_costype"].toInt(), call.fields["_cosnum"].toInt(), call.fields["_lang"].toText()};
}

// One entry for each board, by its name, so a player has at most one review of a costume in each
// language.
Document& writtenBy(Call& call, int player) {
  return call.documentOf(player, feature)["written"];
}

Document& likeOf(Call& call, int player, int idx) {
  return call.documentOf(player, feature)["likes"][idx];
}

// The newest comes first.
std::vector<Review> reviewsOn(Call& call, const Board& board) {
  // The work grows with the number of players times the number of reviews found, since each like
  // has to be looked up with its owner.
  std::vector<Review> reviews;
  for (int i = 0; i < sampleCount; ++i) {
    const Sample& sample = samples[i];
    if (sample.part == board.part && sample.number == board.number && board.language == "en")
      reviews.push_back({i + 1, 0, sample.content, sample.rating, sample.likes});
  }
  const std::vector<int> players = call.players.all();
  for (const int player : players) {
    Document& written = writtenBy(call, player)[board.name()];
    if (written)
      reviews.push_back(
          {written["idx"].toInt(), player, written["content"].toText(), written["rating"].toInt()});
  }
  for (Review& review : reviews) {
    // A like counts as 1. For a sample these come on top of its own number: 4 and the likes of two
    // players make 6. Players' reviews start from 0.
    for (const int player : players) review.likes += likeOf(call, player, review.idx).toBool();
  }
  // Numbers are given in rising order, so the highest is the newest, and the samples come last.
  std::sort(reviews.begin(), reviews.end(), [](const Review& a, const Review& b) { return a.idx > b.idx; });
  return reviews;
}

// A writer is named by his number: with his id anybody could log in as him.
JsonText listed(const std::vector<Review>& reviews) {
  JsonText list = JsonText::list();
  for (const Review& review : reviews) {
    list.add(JsonText::object({{"idx", review.idx},
                               {"userid", std::to_string(review.writer)},
                               {"content", review.content},
                               {"rating", review.rating},
                               {"count_good", review.likes}}));
  }
  return JsonText::object({{"_coslist", list}});
}

// Samples have the writer 0 and are kept out by that, even if the number of the caller should be 0
// too. The reply is a list with one review or none.
JsonText ownReviewOn(Call& call, const Board& board) {
  std::vector<Review> reviews = reviewsOn(call, board);
  std::erase_if(reviews,
                [&](const Review& review) { return review.writer == 0 || review.writer != call.player; });
  return listed(reviews);
}

// Both results carry the same member; a failure is sent as a refusal besides.
Answer outcome(bool isDone) {
  const JsonText reply = JsonText::object({{"succss", isDone}});
  return isDone ? Answer(reply) : Answer::refusalWith(reply);
}

// --- Reading ---------------------------------------------------------------------------------------------

Answer page(Call& call) {
  // Pages count from 0. If a page held 10 reviews, positions 10 to 19 would give 1 when divided,
  // and so make up page 1. A page past the end is an empty list.
  std::vector<Review> onPage;
  int position = 0;
  for (const Review& review : reviewsOn(call, boardInPath(call))) {
    if (position++ / PopupReviewCostume::pageSize == call.number(2)) onPage.push_back(review);
  }
  return listed(onPage);
}

// The best review has the most likes; of several it is the newest.
Answer best(Call& call) {
  const std::vector<Review> reviews = reviewsOn(call, boardInPath(call));
  // For an empty range `max_element` returns the end, which must not be read.
  if (reviews.empty()) return listed({});
  // Among equals `max_element` returns the first, and the list begins with the newest.
  return listed({*std::max_element(reviews.begin(), reviews.end(),
                                   [](const Review& a, const Review& b) { return a.likes < b.likes; })});
}

Answer mine(Call& call) {
  return ownReviewOn(call, boardInPath(call));
}

Answer myLikes(Call& call) {
  JsonText list = JsonText::list();
  // Going through the reviews rather than the stored likes leaves out likes for other costumes and
  // for reviews that are gone.
  for (const Review& review : reviewsOn(call, boardInPath(call))) {
    if (likeOf(call, call.player, review.idx)) list.add(JsonText::object({{"review_idx", review.idx}}));
  }
  return JsonText::object({{"_coslist", list}});
}

// --- Writing ---------------------------------------------------------------------------------------------

// The numbers of the players' reviews begin well above those of the samples, to which some may be added.
int lastNumber(Call& call) {
  // Before the first review this is 1000, so that one gets 1001.
  return call.shared(feature)["last"].toInt(1000);
}

// A second review of a costume takes the place of the first.
Answer post(Call& call) {
  const Board board = boardInFields(call);
  const std::string content = call.fields["_content"].toText();
  // Text that isn't a number becomes 0, which the check for `rating < 1` refuses.
  const int rating = std::atoi(call.fields["_rating"].toText().c_str());
  // All checks come before a number is taken, so a refused review changes nothing.
  if (!costumes::rowOf(call, board.part, board.number) || content.empty() ||
      text::characterCount(content) > InfoReviewCostume::longestText || rating < 1 ||
      rating > InfoReviewCostume::mostStars)
    return outcome(false);

  // A review that replaces another gets a new number as well. It moves to the top of the list and
  // starts without the likes of the old one.
  const int idx = lastNumber(call) + 1;
  call.shared(feature)["last"] = idx;
  writtenBy(call, call.player)[board.name()] =
      JsonText::object({{"idx", idx}, {"content", content}, {"rating", rating}});
  return ownReviewOn(call, board);
}

Answer withdraw(Call& call) {
  Document& written = writtenBy(call, call.player)[boardInFields(call).name()];
  if (!written) return outcome(false);
  // The likes stay in the documents of those who gave them, but no later review gets this number.
  // "last" isn't lowered for the same reason.
  written.clear();
  return outcome(true);
}

Answer like(Call& call) {
  const int idx = call.number(0);
  Document& liked = likeOf(call, call.player, idx);
  // A second like is refused, so each player counts once for a review. The upper limit keeps out
  // numbers not given yet, whose future reviews would otherwise begin with likes.
  if (liked || idx < 1 || idx > lastNumber(call)) return outcome(false);
  liked = true;
  return outcome(true);
}

Answer unlike(Call& call) {
  Document& liked = likeOf(call, call.player, call.number(0));
  // The range needs no check here: only a like that was stored gets past this line.
  if (!liked) return outcome(false);
  liked.clear();
  return outcome(true);
}

// `like` and `unlike` are reached by GET although they write. They use just the number in front;
// the two values after it are matched but not read.
const Paths paths = {{"GET /costume_review/v2/costume/%d/%d/%d/%s", page},
                     {"GET /costume_review/v2/costume/best/%d/%d/%s", best},
                     {"GET /costume_review/v2/costume/my/%d/%d/%s/%s", mine},
                     {"GET /costume_review/v2/log/costume/recommend/%d/%d/%s/%s", myLikes},
                     {"POST /costume_review/v2/costume/post", post},
                     {"POST /costume_review/v2/costume/delete", withdraw},
                     {"GET /costume_review/v2/costume/recommend/%d/%s/%s", like},
                     {"GET /costume_review/v2/costume/unrecommend/%d/%s/%s", unlike}};

}  // namespace

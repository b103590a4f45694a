#pragma once

#include <string>

#include "game/core/Json.h"

// What one player has said about a costume.
struct InfoReviewCostume {
  static constexpr int mostStars = 5;
  // In characters.
  static constexpr int longestText = 40;

  InfoReviewCostume() = default;
  explicit InfoReviewCostume(const Json& review)
      : idx(review["idx"].toInt()),
        userId(review["userid"].toText()),
        contents(review["content"].toText()),
        rating(review["rating"].toInt()),
        countRecommend(review["count_good"].toInt()) {}

  // Whether the server has picked it as the costume's best review.
  bool best = false;
  // The server's number, which is higher for a newer review; 0 means that there is none.
  int idx = 0;
  std::string userId;
  std::string contents;
  int rating = 0;
  int countRecommend = 0;
};

/*
 * Checks that a callback awaiting a reply can be replaced while it runs, and that a kept one goes
 * on hearing replies.
 */
#include "game/core/net/StoredCallback.h"

#include <gtest/gtest.h>

TEST(StoredCallback, ACallbackMaySendTheNextRequest) {
  StoredCallback<int> stored;
  std::vector<int> heard;
  stored = [&](int first) {
    stored = [&](int second) { heard.push_back(-second); };
    heard.push_back(first);
  };
  for (const int reply : {1, 2, 3}) stored.call(reply);
  // Reply 1 installs the second lambda, 2 uses it up, 3 finds none.
  EXPECT_EQ(heard, (std::vector{1, -2}));
}

TEST(StoredCallback, AKeptOneHearsEveryReply) {
  StoredCallback<int> stored;
  stored.callAndKeep(5);
  int sum = 0;
  stored = [&](int reply) { sum += reply; };
  for (const int reply : {1, 2}) stored.callAndKeep(reply);
  EXPECT_EQ(sum, 3);
}

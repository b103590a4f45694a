/*
 * Checks that the number holders start at zero and convert without loss, except where valueInt
 * keeps just the low 32 bits: 2^32 + 5 becomes 5.
 */
#include <gtest/gtest.h>

#include "game/core/TDouble.h"
#include "game/core/TInteger.h"

namespace {

TEST(ValueHolders, HoldAndConvert) {
  TInteger counter;
  EXPECT_EQ(counter, 0);
  counter = (1LL << 32) + 5;
  EXPECT_EQ(counter.value(), 4294967301);
  EXPECT_EQ(counter.valueInt(), 5);
  counter = -1;
  EXPECT_EQ(counter.value(), -1);
  EXPECT_EQ(counter.valueInt(), -1);
  TDouble experience;
  experience = experience + 2.5;
  EXPECT_EQ(experience, 2.5);
}

}  // namespace

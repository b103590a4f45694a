/*
 * Feeds numbered replies and settled numbers to Receipts, which keeps its state between calls, and
 * checks the text it makes: the highest number, then the gaps below it.
 */
#include "game/shell/account/Receipts.h"

#include "engine/net/Http.h"
#include "game/core/net/ServerReply.h"
#include "tests/support/GameTest.h"

namespace {

using ReceiptsTest = GameTest;

std::string afterReply(const std::string& number) {
  Receipts::note(ServerReply(HttpResponse::create(nullptr, true, 200, "{\"_receipt\":" + number + "}")));
  return Receipts::text();
}

TEST_F(ReceiptsTest, NumbersThatWereSkippedAreMissing) {
  EXPECT_EQ(afterReply("3"), "") << "Nothing is settled yet.";
  Receipts::settle(4);
  // With 4 settled and 7 arrived, 5 and 6 are missing.
  EXPECT_EQ(afterReply("7"), "7,5,6");
  EXPECT_EQ(afterReply("5"), "7,6");
  Receipts::settle(6);
  EXPECT_EQ(Receipts::text(), "7");
}

TEST_F(ReceiptsTest, AMangledNumberIsForgottenWithTheNextStart) {
  Receipts::settle(4);
  EXPECT_EQ(afterReply("2147483647"), "4");
  Receipts::settle(1'000'000'000);
  EXPECT_EQ(afterReply("5"), "1000000000");
  // Settling may also lower the number, which gets rid of the mangled one.
  Receipts::settle(5);
  EXPECT_EQ(Receipts::text(), "5");
}

}  // namespace

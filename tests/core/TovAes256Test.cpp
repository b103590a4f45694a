/*
 * Pins the encrypted form of texts and what decryption makes of input it did not produce.
 * TovAes256 and TovEncrypt work with one shared key, so a test that changes it has to put the
 * local key back.
 */
#include "game/core/TovAes256.h"

#include <gtest/gtest.h>

#include <thread>

#include "game/core/TovEncrypt.h"

namespace {

// The expected texts come from another program.
TEST(TovAes256, CiphersAreStable) {
  // Padding is always added: 16 bytes of text grow to 32, which are 44 characters of Base64.
  const std::pair<std::string, std::string> cases[] = {
      {"", "q9omn+T08SuubhPJXF7cIQ=="},
      {"1234567", "qxrfzp6MR4KworqL3rOUwA=="},
      {"0123456789abcdef", "sFDQoWCPihNKLM4aCaoYkK+LHGThRVJxu+whXjJhN4w="},
  };
  for (const auto& [plain, cipher] : cases) {
    EXPECT_EQ(TovAes256::Encrypt(plain), cipher);
    EXPECT_EQ(TovAes256::Decrypt(cipher), plain);
  }
  // A number is encrypted as its decimal text.
  EXPECT_EQ(TovEncrypt::getInstance()->encrypt(1234567), cases[1].second);
}

TEST(TovAes256, ForeignTextIsJudgedByItsPadding) {
  // A last byte above 16 cannot count padding, so that block is returned whole, while a possible
  // count that the bytes contradict gives an empty text.
  const std::pair<std::string, std::string> cases[] = {
      {"", ""},
      {"no cipher", ""},
      {"q9omn+T08SuubhPJXF7c", ""},                         // 15 bytes
      {"8SCCQJB3jR9CnvJDcxidwg==", ""},                     // says two bytes of padding, has one
      {"jnuwMW55lDCsnlQ9YrZgyw==", "exactly 16 byte\x11"},  // no possible padding
      {"YNt606iQmKf2qVdxD6OutQ==", "abc"},                  // a zero byte ends the text
  };
  for (const auto& [cipher, plain] : cases) EXPECT_EQ(TovAes256::Decrypt(cipher), plain) << cipher;
}

TEST(TovAes256, RawCiphersSurviveZeroBytes) {
  const TovEncrypt& cipher = *TovEncrypt::getInstance();
  // About 6 percent of 16-byte ciphers contain a zero byte, so some 18 of these 300 would be cut
  // short if handled as C strings.
  for (int value = 0; value < 300; ++value) {
    const std::string plain = std::to_string(value);
    ASSERT_EQ(cipher.decrypt(cipher.encrypt(plain, false), false), plain);
  }
}

TEST(TovAes256, BuffersAreWorkedOnInWholeBlocks) {
  const TovEncrypt& cipher = *TovEncrypt::getInstance();
  // The array has 21 bytes with its end mark. One block of 16 is processed, and the zeros left
  // behind it end the string.
  unsigned char text[] = "0123456789abcdefrest";
  unsigned char encrypted[sizeof text] = {};
  unsigned char decrypted[sizeof text] = {};
  cipher.ctr_encrypt(text, encrypted, sizeof text);
  cipher.ctr_decrypt(encrypted, decrypted, sizeof text);
  EXPECT_STREQ(reinterpret_cast<char*>(decrypted), "0123456789abcdef");
}

TEST(TovAes256, KeyFromTheSettingsHoldsOnEveryThread) {
  const std::string local = TovAes256::Encrypt("gold");
  // A refused key leaves the former one in force.
  EXPECT_FALSE(TovEncrypt::setKey("too short"));
  EXPECT_EQ(TovAes256::Encrypt("gold"), local);
  ASSERT_TRUE(TovEncrypt::setKey("0123456789abcdef0123456789ABCDEF"));
  const std::string other = TovAes256::Encrypt("gold");
  EXPECT_NE(other, local);
  std::string read;
  std::thread([&] { read = TovAes256::Decrypt(other); }).join();
  EXPECT_EQ(read, "gold");
  TovEncrypt::setKey(TovEncrypt::localKey);
  EXPECT_EQ(TovAes256::Decrypt(local), "gold");
}

TEST(TovAes256, UrlEncoding) {
  EXPECT_EQ(TovAes256::URLEncode("aZ09-_.~ &\xC3\xA9"), "aZ09-_.~%20%26%C3%A9");
}

}  // namespace

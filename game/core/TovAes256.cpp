/*
 * Hands texts to the shared TovEncrypt, with Base64 around the encrypted bytes, and
 * percent-encodes request bodies with upper-case hex digits.
 */
#include "game/core/TovAes256.h"

#include "game/core/TovEncrypt.h"
#include "game/core/net/PercentEncoding.h"

std::string TovAes256::Encrypt(const std::string& text) {
  return TovEncrypt::getInstance()->encrypt(text, true);
}

std::string TovAes256::Decrypt(const std::string& text) {
  return TovEncrypt::getInstance()->decrypt(text, true);
}

std::string TovAes256::URLEncode(const std::string& text) {
  return percentEncode(text, "-_.~", "0123456789ABCDEF");
}

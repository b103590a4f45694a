/*
 * Encrypts and decrypts with AES-256 in CBC mode through OpenSSL. The public methods handle
 * padding and Base64, and runBlocks passes whole blocks to a cipher object of the calling thread.
 * All of them use the one key of the shared instance, so whatever was written under one key has to
 * be read under the same.
 */
#include "game/core/TovEncrypt.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>

#include "engine/base/Text.h"

namespace {

constexpr size_t blockSize = 16;
constexpr unsigned char zeroVector[blockSize] = {};

using Key = std::array<unsigned char, 32>;

// One direction of the cipher with its expanded key. Every thread keeps its own, since the formulas read
// saved values thousands of times a second and setting up a key takes longer than such a value.
class Blocks {
 public:
  explicit Blocks(bool encrypts) : _encrypts(encrypts) {}

  // Runs the cipher over whole blocks, each call from a fresh vector.
  void run(const Key& key, const unsigned char* in, unsigned char* out, size_t length) {
    if (!_ready || key != _key) {
      _key = key;
      _ready = true;
      EVP_CipherInit_ex(_context.get(), EVP_aes_256_cbc(), nullptr, key.data(), zeroVector, _encrypts);
      // With padding on, a decrypting update would hold back the last block for a final call,
      // which run never makes. encrypt adds its own padding instead.
      EVP_CIPHER_CTX_set_padding(_context.get(), 0);
    } else {
      // The nulls and -1 keep cipher, key and direction. Only the vector is set again, or this
      // call would chain onto the last block of the one before.
      EVP_CipherInit_ex(_context.get(), nullptr, nullptr, nullptr, zeroVector, -1);
    }
    int written = 0;
    EVP_CipherUpdate(_context.get(), out, &written, in, static_cast<int>(length));
  }

 private:
  bool _encrypts;
  bool _ready = false;
  Key _key{};
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> _context{EVP_CIPHER_CTX_new(),
                                                                           EVP_CIPHER_CTX_free};
};

// Input and output may be the same buffer. The length is rounded down to whole blocks: of 35
// bytes, 32 are processed and the last 3 are not written.
void runBlocks(const Key& key, bool encrypts, const void* in, void* out, size_t length) {
  static thread_local Blocks encryption(true);
  static thread_local Blocks decryption(false);
  (encrypts ? encryption : decryption)
      .run(key, static_cast<const unsigned char*>(in), static_cast<unsigned char*>(out),
           length - length % blockSize);
}

}  // namespace

TovEncrypt::TovEncrypt() {
  // Gives the instance a usable key even when setKey is never called or refuses its key.
  std::copy(localKey.begin(), localKey.end(), _key.begin());
}

TovEncrypt* TovEncrypt::getInstance() {
  static auto* instance = new TovEncrypt();
  return instance;
}

bool TovEncrypt::setKey(std::string_view key) {
  Key& current = getInstance()->_key;
  if (key.size() != current.size()) return false;
  std::copy(key.begin(), key.end(), current.begin());
  return true;
}

std::string TovEncrypt::encrypt(const std::string& text, bool base64) const {
  // Between 1 and 16 bytes are added, each holding their number: 5 bytes of text get 11 bytes of
  // value 11, and 16 bytes get a whole further block. So decrypt can always tell where the text
  // ends.
  const size_t padding = blockSize - text.size() % blockSize;
  std::string bytes = text + std::string(padding, static_cast<char>(padding));
  runBlocks(_key, true, bytes.data(), bytes.data(), bytes.size());
  return base64 ? text::toBase64(bytes) : bytes;
}

std::string TovEncrypt::encrypt(int value) const {
  return encrypt(std::to_string(value), true);
}

std::string TovEncrypt::decrypt(const std::string& text, bool base64) const {
  std::string bytes = base64 ? text::fromBase64(text) : text;
  if (bytes.empty() || bytes.size() % blockSize != 0) return "";
  runBlocks(_key, false, bytes.data(), bytes.data(), bytes.size());
  const size_t padding = static_cast<unsigned char>(bytes.back());
  // A last byte outside 1 to 16 can't be a padding count, so nothing is taken off here.
  if (padding >= 1 && padding <= blockSize) {
    const size_t length = bytes.size() - padding;
    // All padding bytes must agree: a last byte of 3 needs two more 3s before it.
    if (bytes.find_first_not_of(bytes.back(), length) != std::string::npos) return "";
    bytes.erase(length);
  }
  // Ends the text at its first zero byte; without one it stays whole.
  return bytes.substr(0, bytes.find('\0'));
}

void TovEncrypt::init_ctr(ctr_state* state, const unsigned char* iv) const {
  *state = {};
  std::copy_n(iv, sizeof state->ivec, state->ivec);
}

void TovEncrypt::ctr_encrypt(unsigned char* in, unsigned char* out, int length) const {
  runBlocks(_key, true, in, out, std::max(length, 0));
}

void TovEncrypt::ctr_decrypt(unsigned char* in, unsigned char* out, int length) const {
  runBlocks(_key, false, in, out, std::max(length, 0));
}

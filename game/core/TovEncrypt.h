#pragma once

#include <array>
#include <string>
#include <string_view>

// A running counter for encrypting single bytes.
struct ctr_state {
  unsigned char ivec[16];
  unsigned int num;
  unsigned char ecount[16];
};

// Owns the key of everything that the game keeps outside its memory: saved values, table files, the cloud
// save. AES-256 in chained blocks from a vector of zeros, so that equal texts have equal ciphers, which
// the names of the table files rely on.
class TovEncrypt {
 public:
  static TovEncrypt* getInstance();

  // The key of local play, where the settings name no other.
  static constexpr std::string_view localKey = "LocalPlayKeyLocalPlayKeyLocalPla";
  // Takes the key of 32 letters and digits from the settings; false when it has another length. Called at
  // start-up, before other threads run.
  static bool setKey(std::string_view key);

  std::string encrypt(const std::string& text, bool base64) const;
  std::string encrypt(int value) const;
  // "" or unreadable text for anything that was not made with the same key.
  std::string decrypt(const std::string& text, bool base64) const;

  void init_ctr(ctr_state* state, const unsigned char* iv) const;
  // Work on the whole blocks of a caller's buffer, chained like everything else.
  void ctr_encrypt(unsigned char* in, unsigned char* out, int length) const;
  void ctr_decrypt(unsigned char* in, unsigned char* out, int length) const;

 private:
  TovEncrypt();

  std::array<unsigned char, 32> _key;
};

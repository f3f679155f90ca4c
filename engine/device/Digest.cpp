/*
 * Turns bytes into digests or random salts through OpenSSL and hands them back as hexadecimal
 * text, throwing when the library fails so that no half-filled buffer gets out.
 */
#include "engine/device/Digest.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/base/Error.h"

namespace {

Text Hexadecimal(const unsigned char* bytes, std::size_t count) {
  std::string digits;
  for (std::size_t i = 0; i < count; ++i) {
    // The high half comes first: byte 0xA7 gives 10 and 7, so "a7".
    for (int digit : {bytes[i] >> 4, bytes[i] & 15}) digits += "0123456789abcdef"[digit];
  }
  return digits;
}

}  // namespace

Text Md5(std::string_view bytes) {
  unsigned char digest[16];
  if (!EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_md5(), nullptr)) Throw("no MD5 here");
  return Hexadecimal(digest, sizeof digest);
}

Text NewSalt() {
  unsigned char salt[16];
  if (RAND_bytes(salt, sizeof salt) != 1) Throw("no salt for a password here");
  return Hexadecimal(salt, sizeof salt);
}

Text PasswordDigest(std::string_view password, std::string_view salt) {
  constexpr int rounds = 100000;
  unsigned char digest[32];
  // The salt's digits go in as they stand, not turned back into bytes. If this or the number of
  // rounds changes, digests already kept no longer match.
  auto* saltBytes = reinterpret_cast<const unsigned char*>(salt.data());
  if (!PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), saltBytes,
                         static_cast<int>(salt.size()), rounds, EVP_sha256(), sizeof digest, digest)) {
    Throw("no password digest here");
  }
  return Hexadecimal(digest, sizeof digest);
}

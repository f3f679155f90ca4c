/*
 * Computes an MD5 digest with OpenSSL and spells out each byte with its high half first, throwing
 * when the library fails.
 */
#include "engine/device/Md5.h"

#include <openssl/evp.h>

#include "engine/base/Error.h"

Text Md5(std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int size = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr)) Throw("no MD5 digest here");
  std::string text;
  for (unsigned int i = 0; i < size; ++i) {
    for (int digit : {digest[i] >> 4, digest[i] & 15}) text += "0123456789abcdef"[digit];
  }
  return text;
}

/*
 * Goes through the bytes once and puts one question mark for each control character, be it one
 * byte or the two bytes 0xC2 0x80 to 0xC2 0x9F.
 */
#include "engine/base/Terminal.h"

std::string ForTerminal(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    auto byte = static_cast<unsigned char>(text[i]);
    bool isLong = byte == 0xc2 && i + 1 < text.size() && static_cast<unsigned char>(text[i + 1]) < 0xa0;
    bool isControl = isLong || (byte < ' ' && byte != '\n' && byte != '\t') || byte == 0x7f;
    plain += isControl ? '?' : text[i];
    i += isLong;
  }
  return plain;
}

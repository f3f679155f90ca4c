// Tells the client what the server says as a byte message, where there is no callback for it:
//
//   SendMessage(game, MessageCode::CollectedPieces, collected);
//   SendMessage(game, MessageCode::ItemExchanges, secondsLeft, std::vector<std::tuple<int, int>>{{1, 5}, {2,
//   0}});
//
// A number takes as many bytes as its type has, a bool those of an int; a vector begins with its length.
// What a ByteWriter holds goes as it is.
#pragma once

#include <tuple>
#include <vector>

#include "abi/EnumNames.h"
#include "abi/MessageCodes.h"
#include "clientdll/Game.h"
#include "engine/base/Bytes.h"

// Times are told in whole seconds.
inline std::int64_t Whole(double seconds) {
  return static_cast<std::int64_t>(seconds);
}

namespace message_detail {

template <class Number>
requires std::is_arithmetic_v<Number>
void Write(ByteWriter& bytes, Number value) {
  bytes.Write(value);
}
inline void Write(ByteWriter& bytes, bool value) {
  bytes.Write<int>(value);
}
template <class Enum>
requires std::is_enum_v<Enum>
void Write(ByteWriter& bytes, Enum value) {
  bytes.Write(static_cast<std::underlying_type_t<Enum>>(value));
}
inline void Write(ByteWriter& bytes, const ByteWriter& more) {
  bytes.WriteBytes(more.Bytes());
}
inline void Write(ByteWriter& bytes, const Text& value) {
  bytes.WriteText(value);
}
template <class... T>
void Write(ByteWriter& bytes, const std::tuple<T...>& values);
template <class T>
void Write(ByteWriter& bytes, const std::vector<T>& values) {
  bytes.Write(static_cast<int>(values.size()));
  for (const T& value : values) Write(bytes, value);
}
template <class... T>
void Write(ByteWriter& bytes, const std::tuple<T...>& values) {
  std::apply([&](const auto&... each) { (Write(bytes, each), ...); }, values);
}

}  // namespace message_detail

template <class... T>
std::string MessageOf(int code, const T&... values) {
  ByteWriter bytes;
  bytes.Write(0).Write<std::uint16_t>(1).Write(code);  // the head of a frame, which nobody reads here
  (message_detail::Write(bytes, values), ...);
  return bytes.Bytes();
}
void SendBytes(Game& game, const std::string& message);
template <class... T>
void SendMessage(Game& game, MessageCode::Kind code, const T&... values) {
  SendBytes(game, MessageOf(code, values...));
}

// The common callback, where all that it tells are numbers.
void SendNumbers(Game& game, GameClient::EDll2CS message, const std::vector<int>& numbers);

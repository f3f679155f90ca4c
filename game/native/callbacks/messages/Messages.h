// The byte messages of the native library: what each code means, in tables by subject. Most messages hold
// just the arguments of their event.
#pragma once

#include <span>
#include <tuple>

#include "abi/CommonRecords.h"
#include "game/native/callbacks/messages/MessageReader.h"
#include "game/native/events/ServerEvent.h"

struct MessageKind {
  int code;
  void (*receive)(MessageReader& message);
};
using MessageKinds = std::span<const MessageKind>;

MessageKinds ActivityMessages();
MessageKinds LotteryMessages();
MessageKinds SocialMessages();
MessageKinds FamilyMessages();
MessageKinds FamilyWarMessages();  // codes of their own

// --- For those tables.

namespace message_detail {

template <class T>
T Empty() {
  if constexpr (requires { T::New(); }) {
    return T::New();
  } else {
    return T();
  }
}

template <class... T>
void Raise(MessageReader& message, const ServerEvent<void(T...)>& event) {
  std::apply(event, std::tuple<T...>{message.Next<T>()...});
}
template <class Result, class... T>
void RaiseAnswer(MessageReader& message, const ServerEvent<void(Result, T...)>& event) {
  auto result = message.Next<Result>();
  if (static_cast<int>(result) != 0) return event(result, Empty<T>()...);
  std::apply(event, std::tuple<Result, T...>{result, message.Next<T>()...});
}

}  // namespace message_detail

// The event's arguments lie in the message in their order.
template <const auto& event>
void Raises(MessageReader& message) {
  message_detail::Raise(message, event);
}
// The same, but the first one is a result: unless it is 0 nothing follows, and the others are 0, none or
// empty.
template <const auto& event>
void Answers(MessageReader& message) {
  message_detail::RaiseAnswer(message, event);
}

// Rewards lie in messages in many ways: the type or the id first, the type in a byte or more, the count whole
// or not. As a record they are a byte, the id and a float.
template <class Type, class Count>
Ref<GameClient::PlayerReward> TypeIdCount(MessageReader& message) {
  auto type = message.Next<Type>();
  int id = message.Next<int>();
  return GameClient::PlayerReward::Of(static_cast<int>(type), id, message.Next<Count>());
}
template <class Type, class Count>
Ref<GameClient::PlayerReward> IdTypeCount(MessageReader& message) {
  int id = message.Next<int>();
  auto type = message.Next<Type>();
  return GameClient::PlayerReward::Of(static_cast<int>(type), id, message.Next<Count>());
}

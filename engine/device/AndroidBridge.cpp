/*
 * Static StandIn objects fill a table of operations by class name, from which FindClass makes
 * objects and Call picks the operation. Answers go the other way: SendMessage only queues them,
 * and SendWaiting delivers them in World's input phase.
 */
#include "engine/device/AndroidBridge.h"

#include "engine/scene/World.h"

namespace {

// Built at its first use, because StandIn objects in other files may be constructed before this
// file's statics.
std::map<std::string, AndroidObject::Operations, std::less<>>& StandIns() {
  static std::map<std::string, AndroidObject::Operations, std::less<>> standIns;
  return standIns;
}

struct Message {
  Text object, operation, text;
};

std::vector<Message>& Waiting() {
  static std::vector<Message> messages;
  return messages;
}

void SendWaiting() {
  // The queue is emptied first, so a message sent by a receiver waits for the next turn and
  // doesn't disturb this loop.
  for (const Message& message : std::exchange(Waiting(), {})) {
    World::SendMessage(message.object, message.operation, message.text);
  }
}

}  // namespace

Value AndroidObject::Call(std::string_view operation, const List<Text>& arguments) const {
  auto found = m_operations.find(operation);
  if (found == m_operations.end()) Throw(Str("no platform operation ", operation).String());
  return found->second(arguments);
}

namespace AndroidBridge {

StandIn::StandIn(const char* name, AndroidObject::Operations operations) {
  StandIns()[name] = std::move(operations);
}

Ref<AndroidObject> FindClass(std::string_view name) {
  auto standIn = StandIns().find(name);
  if (standIn == StandIns().end()) Throw(Str("no platform class ", name).String());
  return New<AndroidObject>(standIn->second);
}

void SendMessage(const Text& object, const Text& operation, const Text& text) {
  // Registers SendWaiting once, with the first message.
  [[maybe_unused]] static const bool sends = (World::On(Phase::Input, &SendWaiting), true);
  Waiting().push_back({object, operation, text});
}

}  // namespace AndroidBridge

// What travels between the client and a game server: frames, of which each holds one message.
//
//   count of bytes that follow (32 bits) | the message's number (16 bits) | its content
//
// lowest byte first, each byte masked by its place in the frame.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Enum.h"

ENUM(MessageId, std::uint16_t, None, Connect, ConnectOK, Reconnect, ReconnectOK, Ping, Pong)

struct Message {
  MessageId id;
  std::string content;
};

std::string WriteFrame(const Message& message);             // not masked yet
void MaskFrame(std::uint8_t* frame, int start, int count);  // a part of it; done twice it is as before

// Puts messages together from masked bytes, however the connection cut them.
class FrameReader {
 public:
  void Add(std::string_view bytes) { m_bytes += bytes; }
  // The next whole one; nothing while there is more to come. Throws for what can't be a frame.
  std::optional<Message> Next();

 private:
  std::string m_bytes;
};

/*
 * Turns messages into frames and masked bytes back into messages. WriteFrame leaves its frame
 * plain, so MaskFrame has to run over it before a FrameReader can read it. The reader gathers
 * bytes in the order in which they came, and each call of Next takes at most one whole frame off
 * their front, so a caller repeats it until it gives nothing.
 */
#include "abi/Frame.h"

#include "engine/base/Bytes.h"
#include "engine/base/Error.h"

namespace {

constexpr int lengthSize = 4, idSize = 2;
constexpr int longest = 1 << 20;  // more is no honest message

// Works on a copy and counts from 0, so the bytes must begin where a frame begins.
std::string Unmasked(std::string_view bytes) {
  std::string plain(bytes);
  MaskFrame(reinterpret_cast<std::uint8_t*>(plain.data()), 0, static_cast<int>(plain.size()));
  return plain;
}

}  // namespace

std::string WriteFrame(const Message& message) {
  ByteWriter frame;
  // The count leaves out its own 4 bytes but takes in the 2 of the number: a content of 3 bytes
  // gives 5, in a frame of 9.
  frame.Write<std::int32_t>(static_cast<int>(message.content.size()) + idSize);
  frame.Write(static_cast<std::uint16_t>(message.id)).WriteBytes(message.content);
  return frame.Bytes();
}

void MaskFrame(std::uint8_t* frame, int start, int count) {
  // The mask hangs on the place in the whole frame, so frame must point to its first byte even
  // when only a part is masked. Place 0 is masked with 0x5B, place 1 with 0x78, and at place 6 the
  // sum 265 is cut to 9.
  for (int i = start; i < start + count; ++i) frame[i] ^= static_cast<std::uint8_t>(0x5B + 29 * i);
}

std::optional<Message> FrameReader::Next() {
  if (m_bytes.size() < lengthSize) return std::nullopt;
  // The gathered bytes themselves stay masked, because an unfinished frame is looked at again in
  // the next call.
  std::string length = Unmasked(std::string_view(m_bytes).substr(0, lengthSize));
  int count = ByteReader(length).Read<std::int32_t>();
  // Checked before waiting for the rest, or a wrong count could keep the reader waiting for bytes
  // that don't come. Nothing is taken off before the throw, so calling again throws again.
  if (count < idSize || count > longest) Throw("no frame has such a length");
  if (static_cast<int>(m_bytes.size()) < lengthSize + count) return std::nullopt;
  std::string frame = Unmasked(std::string_view(m_bytes).substr(0, lengthSize + count));
  // The next frame now begins at place 0, where its mask begins too.
  m_bytes.erase(0, frame.size());
  auto id = ByteReader(std::string_view(frame).substr(lengthSize)).Read<std::uint16_t>();
  // With a count of 2 the frame ends right after the number, and the content is empty.
  return Message{static_cast<MessageId>(id), frame.substr(lengthSize + idSize)};
}

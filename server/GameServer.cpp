/*
 * Answers client messages with frames, and can spoil the answers on request. Serve passes received
 * bytes to the reader, Answer builds one reply for each complete message, and Send writes the
 * replies or returns false to end the talk. The mutex guards the list of ids, which Received may
 * read from another thread.
 */
#include "server/GameServer.h"

#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Error.h"

namespace {

constexpr int microsecondsApart = 1000;

// So that the client reads an end and no error, whatever it still says.
void HangUp(int peer) {
  // Closing a socket with unread bytes would reset the connection, so the rest is drained until
  // the client closes.
  shutdown(peer, SHUT_WR);
  for (char rest[4096]; recv(peer, rest, sizeof rest, 0) > 0;) continue;
}

}  // namespace

int GameServer::Received(MessageId id) {
  std::lock_guard lock(m_mutex);
  // The erased entries are the count, so this id starts again from zero and other ids stay.
  return static_cast<int>(std::erase(m_received, id));
}

void GameServer::Serve(int peer) {
  FrameReader reader;
  std::string bytes(4096, '\0');
  for (ssize_t count; (count = recv(peer, bytes.data(), bytes.size(), 0)) > 0;) {
    reader.Add(std::string_view(bytes).substr(0, count));
    if (!Send(peer, Answer(reader))) return HangUp(peer);
  }
}

std::string GameServer::Answer(FrameReader& received) {
  std::string answers;
  try {
    while (auto message = received.Next()) {
      std::lock_guard lock(m_mutex);
      m_received.push_back(message->id);
      std::string frame = WriteFrame({static_cast<MessageId>(ToInt(message->id) + 1), ""});  // Pong for Ping
      MaskFrame(reinterpret_cast<std::uint8_t*>(frame.data()), 0, static_cast<int>(frame.size()));
      answers += frame;
    }
  } catch (const Error&) {
    m_cut = 0;  // who doesn't speak frames isn't served
  }
  return answers;
}

bool GameServer::Send(int peer, std::string_view bytes) {
  if (mood == ServerMood::HangsUp) return false;
  if (mood == ServerMood::Silent) return true;
  if (mood == ServerMood::Rubbish) bytes = "HTTP/1.1 400";
  // An empty answer leaves the cut armed for the next one that has bytes.
  int cut = bytes.empty() ? -1 : m_cut.exchange(-1);
  if (cut >= 0) bytes = bytes.substr(0, cut);
  // With pieces of 1000, an answer of 2500 bytes goes out as 1000, 1000 and 500. m_pieces must be
  // above zero, or the loop never ends.
  for (; !bytes.empty(); bytes.remove_prefix(std::min(m_pieces, bytes.size()))) {
    send(peer, bytes.data(), std::min(m_pieces, bytes.size()), MSG_NOSIGNAL);
    usleep(microsecondsApart);
  }
  return cut < 0;
}

// Conversations: what the player and others wrote to each other, kept on this device: a file for each of
// them, which only grows, and its copy. A line is written as soon as it has come, and is there after a
// restart.
//
//   m_conversations.Of(peer)                   none when there is nothing yet
//   m_conversations.Add(peer, line)
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

struct PrivateLine : Shared {
  bool ToMe = false;      // somebody else wrote it
  std::int64_t Time = 0;  // of the server, in seconds since 1970
  Text Content = "";
  Text fileId = "";  // of a voice message
  int fileSecond = 0;
};

class Conversations {
 public:
  using Messages = List<Ref<PrivateLine>>;
  static constexpr std::int64_t pauseShown = 600;  // seconds, from which on the time is told again

  explicit Conversations(std::int64_t player = 0) : m_player(player) {}  // of this player
  Messages Of(std::int64_t peer);
  void Add(std::int64_t peer, const Ref<PrivateLine>& message);
  List<std::int64_t> Unread() const;  // those who wrote something that nobody has looked at
  void SetUnread(std::int64_t peer, bool isUnread) const;

  static Messages Parse(std::string_view file);  // up to the first damaged line

 private:
  Text Folder() const;
  Text PathOf(std::int64_t peer) const;

  std::int64_t m_player;
  Map<std::int64_t, Messages> m_known = m_known.New();
};

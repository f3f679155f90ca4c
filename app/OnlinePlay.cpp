/*
 * Points the client's configuration at the servers this object owns, then turns a script's
 * commands into trouble for the game server. The constructor moves the home first, writes where
 * the update server is found, and publishes the gates with the game server's port.
 */
#include "app/OnlinePlay.h"

#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/core/SessionRecords.h"

namespace {

// A lost link is noticed soon.
constexpr const char* pingTimes = "LoginPing,LoginPong,RunPing,RunPong\n1,3,1,3\n";

Text Servers(int port) {
  auto servers = FromJson<NetConfigData>(Files::Read(Paths::Packaged() + "/clientdata/net_config.json"));
  // Whichever gate of this list is taken, it leads to the same local server.
  for (const Ref<GateWayInfo>& gate : servers->GuestGateList) {
    gate->ip_str_ = "127.0.0.1";
    gate->port_ = port;
  }
  return ToJson(servers);
}

}  // namespace

OnlinePlay::OnlinePlay() {
  Paths::SetHome(Paths::Home() + "/online");
  Files::Write(Paths::Persistent() + "/NetServerLocation.csv", m_updates.Locations());
  m_updates.Set("/NetConfig", Servers(m_game.Port()).String());
  m_updates.Publish("/ClientConfig", {{"PingPongTimeConfig.csv", pingTimes}});
}

void OnlinePlay::Do(const Text& command) {
  List<Text> words = command.Split(" ");
  auto mood = ParseEnum<ServerMood>(words[0]);
  // "cut 3" gives 3; "cut" alone or "cut x" gives nothing, and so ends in the Throw below.
  auto cut = words.Count() == 2 ? ParseInt32(words[1]) : std::nullopt;
  if (mood) {
    m_game.mood = *mood;
  } else if (words[0] == "drop") {
    m_game.Drop();
  } else if (words[0] == "cut" && cut) {
    m_game.CutAfter(*cut);
  } else {
    Throw(Str("a server can't ", command).String());
  }
}

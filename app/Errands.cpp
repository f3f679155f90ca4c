#include "app/Errands.h"

#include "app/InACopy.h"
#include "engine/play/Player.h"
#include "engine/play/Sight.h"
#include "engine/play/Witness.h"
#include "game/core/VornCore.h"
#include "game/net/NetSession.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

constexpr ESubSys store = ESubSys::ChargeSys;

// What is right to differ, as patterns of "SYSTEM: WHAT".
constexpr std::pair<const char*, const char*> right[] = {
    {"*: > *", "the game is asked anew"},
    {"*: RewardBoxDialog closes", "what was won was seen"},
    {"*: TipDialog closes", "a question is asked again by the next touch"},
    {"*: TipWindowDialog closes", "so is this one"},
    {"*: TextDialogOfPublic closes", "and this one"},
    {"*: NPCWordInstruction closes", "it explains a word, and was read"},
    {"*: FlashDialog closes", "what is told in passing passes"},
    {"LOBBY:   - LoginBG", "the town's music begins a moment after the login"},
    {"LOBBY:   LobbyBG", "as that"},
    {"*:   *sayLabel *", "heroes speak as they like"},
    {"*:   - Gain*", "what a hero has gained is shown for a moment"},
};

bool IsRight(const Text& told) {
  return std::ranges::any_of(right, [&](auto& one) { return Sight::IsLike(told.View(), one.first); });
}

std::vector<Text> GoAndComeBack(ESubSys from) {
  constexpr double opens = 1, settles = 2, longest = 10;
  auto core = VornCore::GetInstance();
  Player player;
  player.Wait(opens);
  if (core->CurSubSys() != from) return {};
  Witness witness;
  witness.Look();
  Go(player, store);
  if (core->CurSubSys() != store) return {};
  PubMethod::NormalBackToLastSysCall();
  for (double waited = 0; core->CurSubSys() == store && waited < longest; waited += 0.1) player.Wait(0.1);
  player.Wait(settles);
  std::vector<Text> found;
  if (core->CurSubSys() != from) found.push_back(Str("it leads back to ", NameOf(core->CurSubSys())));
  Text screen;  // is named once something on it is otherwise
  for (const std::string& line : witness.Look()) {
    if (IsRight(Str(NameOf(from), ": ", line))) continue;
    bool isScreen = !line.starts_with(' ') && !line.ends_with(" opens") && !line.ends_with(" closes");
    if (!isScreen && !screen.IsNone()) found.push_back(std::exchange(screen, nullptr));
    isScreen ? void(screen = line) : found.push_back(line);
  }
  return found;
}

}  // namespace

std::vector<Judge::Finding> Errands::Try(const Text& line) {
  auto core = VornCore::GetInstance();
  ESubSys system = core->CurSubSys();
  m_isInGame = IsInGame(system) && (m_isInGame || system == ESubSys::LOBBY);
  bool isTouch = line.StartsWith("tap ") || line.StartsWith("type ") || line.StartsWith("do visit");
  bool canLeave = m_isInGame && system != store && system != ESubSys::FIELD && !core->Net()->HasChannel();
  if (!isTouch || !canLeave || !m_tried.insert(Str(NameOf(system), " ", line.Split("#")[0])).second)
    return {};
  std::vector<Judge::Finding> findings;
  for (const Text& found : InACopy([=] { return GoAndComeBack(system); })) {
    findings.push_back({NameOf(system), Str(line, ": ", found)});
  }
  return findings;
}

#include "game/lobby/screen/WayBack.h"

#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/GameClientAdapter.h"
#include "game/ui/Windows.h"
#include "game/ui/pubmethod/SystemTraits.h"

// What a feature closes was opened by it. Before the first visit features have no windows, and must not be
// woken.
void WayBack::Leave() {
  Forget();
  m_place = VornCore::GetInstance()->CurSubSys();
  const auto open = Windows::Open();
  std::set<int> closed;
  auto close = [&](const std::function<void()>& closes, std::function<void()> opens) {
    closes();
    for (int i = 0; i < open.Count(); ++i) {
      bool isThere = open[i] && open[i]->IsActive();
      if (isThere || !closed.insert(i).second || !opens) continue;
      m_windows[i] = std::exchange(opens, nullptr);
    }
  };
  if (VornCore::GetInstance()->GetDataMgr()->isEnterLobby) {
    for (const InLobby* feature : InLobby::All()) {
      if (feature->closes) close(feature->closes, feature->place ? feature->place() : feature->opens);
    }
  }
  for (auto& [type, window] : SystemWindow::All()) {
    if (window.close) close(window.close, window.open);
  }
}

void WayBack::Arrive(ESubSys from, bool isStepBack) {
  if (!isStepBack && (from != m_place || from == ESubSys::LOBBY)) Forget();
}

void WayBack::Return() {
  for (auto& [at, opens] : std::exchange(m_windows, {})) opens();
  GameClientAdapter::answerAtOnce();  // the town isn't seen before a window that asks first
}

// Straw boats in the fog: the more the drum is beaten, the more arrows the enemy lends.
#include "abi/MinigameRecords.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "game/core/VornCore.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// Runs from the answer to the start until the final result. In between it counts time and arrows
// itself, while beats are counted as they are answered.
class ShipLendArrowSysUI : public MiniGamesSysUIBase {
 public:
  ShipLendArrowSysUI(const Text& path, EventCall callBack) : MiniGamesSysUIBase(path, callBack) {
    using enum MiniGameEventType;
    BindEvents({{"Button_Back", NormalBtnBack}, {"Btn_Start", BtnStart}});
    // The wave shows at once, but the number of beats waits for OnResult.
    auto beat = [this] {
      Tell(MiniGameEventType::BtnDrum);
      ShowWave();
    };
    VNCommonFunc::AddBtnMsg(m_root, "Later", {this, beat}, VNCommonFunc::Trigger::OnClick,
                            AudioType::Sound_Drum);
  }

  void Enter(int, GameData gameData) override {
    // Without data the clock starts at 0 and stays there.
    m_timer = gameData ? gameData->m_duration : 0;
    m_root->Find("Later")->SetActive(false);
    Widgets::SetText(m_root, "ResultsLabel", "0");
    Write();
  }

  // Every two seconds more arrows stick in the straw.
  void OnUpdate() override {
    constexpr double between = 2;
    if (!m_isRunning || !m_root) return;
    // Held at 0. Reaching it ends nothing here: the game is over when OnResult says so.
    m_timer = std::max(m_timer - Clock::Delta(), 0.);
    Write();
    m_sinceArrow += Clock::Delta();
    auto arrows = m_root->Find("Arroes");
    if (m_sinceArrow < between || m_arrows == arrows->ChildCount()) return;
    // Subtracting keeps the rest: after a frame of 5 seconds one arrow comes now, 3 seconds
    // remain, and the next frame brings another.
    m_sinceArrow -= between;
    arrows->Child(m_arrows++)->SetActive(true);
    m_root->Find("Arroes2")->SetActive(true);
  }

  // Whoever leaves finds the boats there again.
  void OnDestroy() override {
    // The exchange lets the command go out once, and only from a running game; one that has ended
    // has cleared the flag already.
    if (std::exchange(m_isRunning, false)) VornCore::HandleGMCmd("sceneEventGame 3 1 0");
    MiniGamesSysUIBase::OnDestroy();
  }

  void ReconnectOK() override {
    if (m_isRunning) VornCore::HandleGMCmd("sceneEventGame 3 0 1");
  }

 protected:
  // The start, a beat, or the end.
  void OnResult(int type, int answer, int result) override {
    // The order of the tests matters: answer -1 is the start whatever the result, answer 0 with
    // result -1 is a beat, and answer 0 with result 2 is the end, with 2 passed on to the rewards.
    if (answer < 0) {
      m_root->Find("Enter")->SetActive(false);
      m_root->Find("Later")->SetActive(true);
      for (const char* effect : {"FXU_ArrowEffect", "FXU_Arrow11", "FXU_Light"})
        m_root->Find(effect)->SetActive(true);
      m_isRunning = true;
    } else if (result < 0) {
      Widgets::SetText(m_root, "ResultsLabel", Str(++m_beats));
    } else {
      m_isRunning = false;
      m_root->Find("MainUI")->SetActive(false);
      ShowRewards(type, result);
    }
  }

 private:
  // It spreads from where the drum was hit.
  void ShowWave() {
    // There is no wave before the start or after the end. Each beat gets its own copy, gone after
    // a second, so quick beats overlap.
    constexpr float seconds = 1;
    if (!m_isRunning || !m_root) return;
    auto wave = PubMethod::GetInstanceGObyPath("MiniGamesSys/FXU_ScreenWave", m_root->Find("FUXParent"));
    wave->SetPosition(UICamera::LastTouchWorldPoint());
    wave->DestroyAfter(seconds);
  }

  void Write() { Widgets::SetText(m_root, "SurplusTime", ToText(m_timer, "0.0")); }

  bool m_isRunning = false;
  int m_beats = 0, m_arrows = 0;
  double m_timer = 0, m_sinceArrow = 0;
};

const MiniGameView arrowView(MiniGamesType::ShipLendArrow, "MiniGamesSys/ShipLendArrowGame",
                             &MakeMiniGame<ShipLendArrowSysUI>);

}  // namespace

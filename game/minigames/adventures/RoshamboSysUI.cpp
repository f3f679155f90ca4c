// Scissors, stone or cloth against somebody on the way.
#include "abi/MinigameResults.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Sprite.h"
#include "game/core/TimerHelper.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/pve/campaign/events/RandomEventRewards.h"

namespace {

// The order matters: HandAgainst counts on each hand beating its neighbour, and OnResult's number
// picks the sprite directly.
constexpr const char* hands[] = {"caidingke_jiandao", "caidingke_shitou", "caidingke_bu"};

// Each hand beats the one before it.
int HandAgainst(int mine, int outcome) {
  // The other hand follows from the outcome: the one before mine for a win, the one after for a
  // loss, else the same. Mine 0 (scissors) and won gives (0 + 2) % 3 = 2, cloth. Adding count - 1
  // instead of taking 1 away keeps the remainder from going negative.
  constexpr int count = 3;
  if (outcome == SmallGame::Won) return (mine + count - 1) % count;
  return outcome == SmallGame::Lost ? (mine + 1) % count : mine;
}

// A button is told to the launcher. The answer arrives in OnResult, which starts the face-off;
// Reveal then sets both hands, and a second later the rewards open.
class RoshamboSysUI : public MiniGamesSysUIBase {
 public:
  RoshamboSysUI(const Text& path, EventCall callBack) : MiniGamesSysUIBase(path, callBack) {
    using enum MiniGameEventType;
    m_root->Find("VS")->SetActive(false);
    BindEvents({{"Button_Back", NormalBtnBack},
                {"Btn_Scissors", BtnScissors},
                {"Btn_Stone", BtnStone},
                {"Btn_Fabric", BtnFabric},
                {"Btn_Choose", BtnChoose},
                {"Btn_MustWin", BtnMustWin}});
  }

  void Enter(int gameType, GameData gameData) override {
    ShowPrice(gameData, "NeedIcon", "NeedLabel");
    ShowRandomEventRewards(gameType, m_root->Find("AllRewardGrid"));
  }

 protected:
  void OnResult(int type, int mine, int outcome) override {
    constexpr auto clip = "FXU_RoshamboGameAnim_01";
    constexpr float before = 0.3f;
    // From here on mine is an index into hands, so a number outside 0 to 2 falls back to scissors.
    if (mine < 0 || mine > 2) mine = 0;
    m_root->Find("MainUI")->SetActive(false);
    m_root->Find("Button_Back")->SetActive(false);
    auto faceOff = m_root->Find("VS");
    faceOff->SetActive(true);
    auto clips = faceOff->Get<ClipPlayer>();
    clips->Play(clip);
    auto reveal = [=, this] { Reveal(type, mine, outcome); };
    // The hands appear 0.3 before the clip is through: a clip of 2 seconds reveals them at 1.7.
    TimerHelper::SetTimer({this, reveal}, clips->GetLength(clip) - before);
  }

 private:
  void Reveal(int type, int mine, int outcome) {
    // The timer may fire when no root is left; then it stops here and no rewards open.
    if (!m_root) return;
    m_root->FindComponent<Sprite>("Mine")->SetSpriteName(hands[mine]);
    m_root->FindComponent<Sprite>("Their")->SetSpriteName(hands[HandAgainst(mine, outcome)]);
    auto end = [=, this] {
      if (!m_root) return;
      m_root->Find("VS")->SetActive(false);
      ShowRewards(type, outcome);
    };
    TimerHelper::SetTimer({this, end}, 1);
  }
};

const MiniGameView roshamboView(MiniGamesType::Roshambo, "MiniGamesSys/RoshamboGame",
                                &MakeMiniGame<RoshamboSysUI>);

}  // namespace

// Three cups hide rewards: the player lifts one, or pays for all.
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Tweener.h"
#include "game/core/TimerHelper.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/native/Client.h"
#include "game/native/config/MiniGameData.h"
#include "game/pve/campaign/events/RandomEventRewards.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;

namespace {

// The buttons only send events; the cups move when the answer comes back through OnResult. There
// is no clock, so nothing happens between the two.
class GuessCupSysUI : public MiniGamesSysUIBase {
 public:
  GuessCupSysUI(const Text& path, EventCall callBack) : MiniGamesSysUIBase(path, callBack) {
    using enum MiniGameEventType;
    BindEvents({{"Button_Back", NormalBtnBack},
                {"Cup1", BtnCup1},
                {"Cup2", BtnCup2},
                {"Cup3", BtnCup3},
                {"Btn_OK", BtnCupOk},
                {"Btn_AllGet", BtnCupAll}});
  }

  void Enter(int gameType, GameData gameData) override {
    ShowPrice(gameData, "NeedCoin", "NeedLabel");
    ShowRandomEventRewards(gameType, m_root->Find("AllReward"));
    ShowRandomEventRewards(gameType, m_root->Find("RewardShow"));
    // Hidden after it is filled; OnResult shows it again together with the lifted cups.
    m_root->Find("RewardShow")->SetActive(false);
  }

 protected:
  void OnResult(int type, int answer, int result) override {
    constexpr int cups = 3;
    m_root->Find("RewardShow")->SetActive(true);
    // From here the way out is the reward panel, which comes a second later.
    m_root->Find("Button_Back")->SetActive(false);
    if (answer >= 0 && answer < cups) ShowUnder(answer, type, result);
    for (int cup = 0; cup < cups; ++cup) {
      // An answer from 0 to 2 names one cup, and 3 or more means all of them: 1 lifts the middle
      // cup alone, 5 lifts all three. When all are lifted, the slots keep the rewards that Enter
      // put there.
      bool isLifted = answer >= cups || answer == cup;
      if (isLifted) Tweener::PlayAll(m_root->Find("Cup")->Child(cup)->Find("Sprite_Cup"));
      m_root->Find("RewardShow")->Child(cup)->SetActive(isLifted);
    }
    auto end = [=, this] {
      if (!m_root) return;
      m_root->Find("MainUI")->SetActive(false);
      ShowRewards(type, result, answer);
    };
    // Leaves a second to see what lay under the cups before the panel takes over.
    TimerHelper::SetTimer({this, end}, 1);
  }

 private:
  void ShowUnder(int cup, int type, int result) {
    constexpr int won = 2;
    auto rewards = getSceneGameRewardCell(type, game_client_->player_->player_level_, won);
    // For a single cup the result is a place in the list of rewards for winning, not a degree of
    // success. A number outside the list leaves the slot as Enter filled it.
    if (result < 0 || result >= rewards.Count()) return;
    auto slot = m_root->Find("RewardShow")->Child(cup);
    slot->SetActive(true);
    auto item = New<ItemNormalUI>(slot);
    item->Show(PubMethod::GetItemNormalData(rewards[result]));
    item->HideItemName();
  }
};

const MiniGameView cupView(MiniGamesType::GuessCup, "MiniGamesSys/GuessCupGame",
                           &MakeMiniGame<GuessCupSysUI>);

}  // namespace

/*
 * Turns the end of a game into its last screen. Show works out the lettering, the clip and the
 * rewards from the game type, the result and the index, and a timer then unlocks the closing
 * button that the constructor locked. What the result means depends on the index: with allRewards
 * it is the outcome of the game, otherwise the place of one reward in the list for winning.
 */
#include "game/minigames/adventures/MiniGameRewardUI.h"

#include "abi/CommonRecords.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/native/config/MiniGameData.h"
#include "game/pve/campaign/events/RandomEventRewards.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

// The results are lettered: of the game of hands, and of the others.
static const Theme::Names rewardNames{{"old0", "=負け"}, {"old1", "=引き分け"}, {"old2", "=勝ち"},
                                      {"new0", "=残念"}, {"new1", "=上出来"},   {"new2", "=大成功"}};

MiniGameRewardUI::MiniGameRewardUI(MiniGamesSysUIBase::EventCall callback)
    : m_root(PubMethod::OnScreen("MiniGamesSys/MiniGameRewardUI")), m_callBack(callback) {
  // Locked until Show's timer has run, so a touch left over from the game can't close the panel
  // unseen.
  m_root->FindComponent<BoxCollider2D>("Btn_CloseBG")->SetEnabled(false);
  m_root->Find("Label1")->SetActive(false);
  AddBtnMsg(m_root, "Btn_CloseBG", {this, &MiniGameRewardUI::CloseBGClick});
}

static List<Ref<PlayerReward>> RewardsOf(int gameType, int result, int index) {
  int level = game_client_->player_->player_level_;
  if (index == allRewards) return getSceneGameRewardCell(gameType, level, result);
  auto possible = getSceneGameRewardCell(gameType, level, SmallGame::Won);
  auto one = List<Ref<PlayerReward>>::New();
  // With three possible rewards, a result of 1 gives the second, while -1 or 3 gives an empty
  // list, which Show presents as no rewards.
  if (result >= 0 && result < possible.Count()) one.Add(possible[result]);
  return one;
}

void MiniGameRewardUI::Show(int gameType, int result, int index) {
  constexpr float stays = 2;
  PubMethod::PlaySound(AudioType::GetReward);
  constexpr int found = 1;  // the result is the number of what was found
  bool isHands = gameType == ToInt(MiniGamesType::Roshambo);
  // For a single find the result can't choose the lettering: a cup with result 2 still shows
  // "new1", the found outcome. The game of hands uses its result directly, with the "old" names.
  int outcome = index == allRewards || isHands ? result : found;
  m_root->FindComponent<Sprite>("Icon")->SetSpriteName(Str(isHands ? "old" : "new", outcome));
  m_root->Get<ClipPlayer>()->Play(outcome < 1 ? "FXU_MiniGameRewardFail" : "FXU_MiniGameReward");
  auto slots = m_root->Find("Grid");
  auto rewards = RewardsOf(gameType, result, index);
  m_root->Find("NoRewards")->SetActive(!rewards.Count());
  m_root->Find("Label")->SetActive(rewards.Count() > 0);
  for (auto icon : ShowOnSlots(rewards, slots)) {
    ShowTipsWhileHeld(icon);
  }
  // The slots must be filled before the grid can lay them out.
  slots->Get<Grid>()->Reposition();
  auto mayClose = [this] {
    if (!m_root) return;
    m_root->FindComponent<BoxCollider2D>("Btn_CloseBG")->SetEnabled(true);
    m_root->Find("Label1")->SetActive(true);
  };
  TimerHelper::SetTimer({this, mayClose}, stays);
}

void MiniGameRewardUI::CloseBGClick(Ref<GameObject>) {
  // Goes the same way as a game's own Back button: MiniGamesSys answers the event with ExitSys,
  // which destroys the game's view and lets the chapter go on.
  m_callBack(MiniGameEventType::NormalBtnBack, Value());
  OnDestroy();
}

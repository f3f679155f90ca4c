/*
 * Runs the lottery between the server and its window. Show asks for the prizes and keeps the
 * window hidden until OnPrizes brings them; a click on the draw sends a command, OnDrawn sends the
 * light to the number that comes back, and the window calls OnLotteryShowFinish when the light
 * ends. The prize told at the end is looked up with m_rewardList and m_rewardIndex, which these
 * steps share.
 */
#include "game/pve/dungeon/PointLotteryDialog.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

int PriceOfOne() {
  return static_cast<int>(getGlobalVar("GV_DungeonLotteryCost"));
}
std::int64_t Points() {
  // Without a player there are 0 points.
  return game_client_->player_ ? game_client_->player_->dungeon_lottery_coin : 0;
}

}  // namespace

// --- It hears of the server while it is open.

void PointLotteryDialog::Show() {
  // Window and handlers are made together and last until Destroy, so a second Show doesn't
  // register them twice.
  if (!m_pointLotteryUI) {
    auto window = PubMethod::OnScreen("PointLotteryDialog/PointLotteryDialog");
    m_pointLotteryUI = New<PointLotteryDialogUI>(window, Ref<PointLotteryDialog>(this));
    Listen(EventMainType::FromServer);
    On(ServerEvents::handleDungeonShowLotteryRsp, &PointLotteryDialog::OnPrizes);
    On(ServerEvents::handleDungeonLotteryRsp, &PointLotteryDialog::OnDrawn);
    On(ServerEvents::handleDungeonLotteryCoinChange, &PointLotteryDialog::RefreshUI);
  }
  m_rewardList = nullptr;
  VornCore::HandleGMCmd("dungeon_show_lottery");
  m_rewardIndex = 0;
  m_pointLotteryUI->Hide();
}

void PointLotteryDialog::Hide() {
  if (m_pointLotteryUI) m_pointLotteryUI->Hide();
}

void PointLotteryDialog::Destroy() {
  PublicDialogSys::GetInstance()->CloseSysTypeDialog(ESysTypeDialog::PointLottery);
  if (auto window = std::exchange(m_pointLotteryUI, nullptr)) window->Destroy();
  ServerListener::Destroy();
  // Dropped last: destroying the window can end a running light, which still looks its prize up
  // here.
  m_rewardList = nullptr;
}

void PointLotteryDialog::RefreshUI() {
  if (!m_rewardList) {
    Toast(2471);  // "The prizes could not be read"
    return Destroy();
  }
  auto points = PubMethod::GetSpecialItemInfo(ERewardType_DungeonCoin);
  m_pointLotteryUI->Show(PubMethod::GetItemNormalDataList(m_rewardList), PriceOfOne(), Points(),
                         points ? points->Icon : Text(""),
                         Lang(2470));  // "Try your luck with dungeon points"
}

// --- The draw.

void PointLotteryDialog::OnPrizes(int, List<Ref<PlayerReward>> prizes) {
  m_rewardList = prizes;
  RefreshUI();
}

void PointLotteryDialog::OnLotteryClick() {
  Points() >= PriceOfOne() ? VornCore::HandleGMCmd("dungeon_lottery")
                           : Toast(2472);  // "Not enough dungeon points"
}

void PointLotteryDialog::OnDrawn(int index) {
  m_rewardIndex = index;
  // The server counts from 1 and the window from 0: 3 lights box 2, and 0 means that the draw
  // failed.
  index < 1 ? Toast(2469) : m_pointLotteryUI->StartLottery(index - 1);  // "The draw failed"
}

void PointLotteryDialog::OnLotteryShowFinish() {
  // The list may be gone or shorter than the number drawn; then no reward box opens.
  if (!m_rewardList || m_rewardIndex < 1 || m_rewardIndex > m_rewardList.Count()) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog({m_rewardList[m_rewardIndex - 1]}, true);
}

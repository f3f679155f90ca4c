/*
 * Connects the family's donation screen with the server. Requests leave as text commands and the
 * answers come back as server events bound in the constructor, so no request waits for its result.
 * An answer may arrive after the screen has closed, which is why the handlers that touch the
 * screen test m_donateUI first. Entering asks for the state of the chests, as do new active data
 * and the answer for a single chest; OnChests then rebuilds the whole chest list from what the
 * server sent.
 */
#include "game/family/warehouse/FamilyWareHouseSys.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "engine/draw/TextLayout.h"
#include "game/activities/common/ChestItemData.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyTables.h"
#include "game/family/warehouse/FamilyDonateData.h"
#include "game/family/warehouse/FamilyDonateUI.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

FamilyWareHouseSys::FamilyWareHouseSys() {
  using namespace ServerEvents;
  On(handleFamilyActiveData, &FamilyWareHouseSys::OnActiveData);
  On(handleFamilyDonateRsp, &FamilyWareHouseSys::OnDonated);
  On(handleDonateChest, &FamilyWareHouseSys::OnChest);
  On(handleDonateChestInfo, &FamilyWareHouseSys::OnChests);
  On(handleFamilyBrowseLogRsp, &FamilyWareHouseSys::OnLog);
  On(HandleCoinChangeCmd, &FamilyWareHouseSys::OnCoins);
  On(HandleMoneyChangeCmd, &FamilyWareHouseSys::OnMoney);
  // This one comes in through HandleMessage, not through a handler bound with On.
  Listen(EventMainType::ChangeSysReal);
}

// Who has gone on to another screen has left it.
bool FamilyWareHouseSys::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType != EventMainType::ChangeSysReal) return ServerListener::HandleMessage(evt);
  // The lobby scene is switched back only if this screen was open, so a change between other
  // screens leaves it alone.
  if (!m_donateUI) return false;
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
  // The exchange empties the member before Destroy runs, so code reached from there already sees
  // the screen as closed.
  std::exchange(m_donateUI, nullptr)->Destroy();
  return false;
}

void FamilyWareHouseSys::Destroy() {
  ServerListener::Destroy();
  if (m_donateUI) std::exchange(m_donateUI, nullptr)->Destroy();
}

void FamilyWareHouseSys::Enter() {
  // A second call while the screen is open neither builds another nor repeats the requests.
  if (m_donateUI) return;
  Text closed = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_FamilyDonate, true, true);
  // A text that isn't empty says why the system is closed. Nothing has been created or sent by
  // then, so there is nothing to undo.
  if (!closed.IsEmpty()) return Toast(closed);
  m_donateUI = New<FamilyDonateUI>(this);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  // The screen must exist before its answers come: OnActiveData and OnChests ignore them while
  // m_donateUI is null.
  VornCore::HandleGMCmd("familyActiveData");
  VornCore::HandleGMCmd("familyDonateChestInfo");
}

void FamilyWareHouseSys::Close() {
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
  if (m_donateUI) std::exchange(m_donateUI, nullptr)->Destroy();
}

// --- What the screen asks for.

// Whether a donation is left is the server's to say; nobody is sent for money when none is.
void FamilyWareHouseSys::Donate(FamilyDonateItemType type) {
  // OpenDonate is no donation. It only refreshes the chests and returns before a price is looked
  // up.
  if (type == FamilyDonateItemType::OpenDonate) return VornCore::HandleGMCmd("familyDonateChestInfo");
  auto currency = type == FamilyDonateItemType::CoinCost ? ECostType_Coin : ECostType_Money;
  auto next = New<FamilyDonateItemData>(type);
  // With m_noTime set, && skips the price check and the command is sent all the same, so the
  // refusal comes from the server and OnDonated shows it. Otherwise a lack reported by TellLack
  // closes the screen and nothing is sent.
  if (!next->m_noTime && Terms().Take(currency, next->m_cost_count).TellLack()) return Close();
  // The type travels as its number, so the values of FamilyDonateItemType are part of what client
  // and server agree on.
  VornCore::HandleGMCmd(Str("familyDonate ", ToInt(type)));
}

void FamilyWareHouseSys::ClickLog(int version) {
  constexpr int donations = 2;
  // Set for OnLog, which drops a log that wasn't asked for here. It is a flag and no counter:
  // after two quick clicks the first answer is taken and the second finds it cleared.
  m_isSendLog = true;
  VornCore::HandleGMCmd(Str("familyBrowseLog ", version, " ", donations));
}

void FamilyWareHouseSys::AddCoin() {
  PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
  GuideSys::ExcuteNextGuide();
}
void FamilyWareHouseSys::AddDiamond() {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::ChargeSys));
}

// --- Answers.

void FamilyWareHouseSys::OnCoins() {
  // Bound to the coin change itself, whatever caused it, so the sound doesn't depend on the screen
  // being open. OnMoney works the same way.
  PubMethod::PlaySound(AudioType::CostDefault);
}
void FamilyWareHouseSys::OnMoney() {
  PubMethod::PlaySound(AudioType::CostMoney);
}

// On a new day, for example.
void FamilyWareHouseSys::OnActiveData() {
  if (m_donateUI) VornCore::HandleGMCmd("familyDonateChestInfo");
}

// 0 is success. The refusals are told even if the screen has closed meanwhile, and a code that
// isn't listed here passes silently.
void FamilyWareHouseSys::OnDonated(std::int32_t ret) {
  if (!ret && m_donateUI) m_donateUI->ShowRewardDialog();
  if (ret == FamilyResult::TooFewCoins) ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::GoldMoneyLack);
  if (ret == FamilyResult::TooDear) ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
  if (ret == FamilyResult::Refused) Toast(1088);  // "No donations left today"
}

void FamilyWareHouseSys::OnChest(std::int32_t ret, std::int32_t, Rewards rewards) {
  if (!ret) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
  // Asked for after a failure too, so that the chests shown agree again with the server's.
  VornCore::HandleGMCmd("familyDonateChestInfo");
}

// The rewards of all chests come as one list.
void FamilyWareHouseSys::OnChests(std::int32_t ret, std::int32_t most, std::int32_t value, std::int32_t,
                                  List<int> points, std::int32_t, List<int> counts, std::int32_t,
                                  Rewards rewards) {
  if (ret || !m_donateUI) return;
  auto active = game_client_->family_player_active_;
  auto chests = List<Ref<ChestItemData>>::New();
  int next = 0;
  for (int i = 0; i < points.Count(); ++i) {
    auto chest = New<ChestItemData>();
    // Without active data, or past the end of chest_reward, a chest counts as not taken.
    bool isTaken = active && i < std::ssize(active->get_chest_reward) && active->get_chest_reward[i] == 1;
    chest->id = i;
    chest->m_curChestSliderPos = static_cast<float>(points[i]);
    // 0 is out of reach, 1 can be collected, 2 is collected. With a value of 50, points of 30 and
    // 60 and the first chest taken, the states are 2 and 0.
    chest->m_getReward = value < points[i] ? 0 : isTaken ? 2 : 1;
    // counts[i] tells how many of the rewards belong to chest i, and next runs on from chest to
    // chest. Counts of 2 and 1 give rewards 0 and 1 to the first chest and reward 2 to the second.
    // A missing count gives none, and the minimum stops at the end of the list if the counts
    // promise more.
    int end = std::min(next + (i < counts.Count() ? counts[i] : 0), rewards.Count());
    for (; next < end; ++next) chest->rewards.Add(rewards[next]);
    chests.Add(chest);
  }
  m_donateUI->SetChestData(chests, value, most);
}

void FamilyWareHouseSys::OnLog(std::int32_t ret, std::int32_t version, List<Ref<SFamily_Log_Pack>> lines) {
  // By FamilyDonateItemType.
  constexpr std::pair<const char*, int> kinds[] = {{"5aff7d", 1083}, {"ffe957", 1084}, {"ffac4b", 1085}};
  // The exchange stands first so that the flag is cleared even when the screen has gone; otherwise
  // a later log asked for elsewhere would be taken for this one.
  if (!std::exchange(m_isSendLog, false) || !m_donateUI) return;
  if (ret) return m_donateUI->SetDonateLog(true);
  auto log = List<Text>::New();
  for (const auto& line : lines) {
    auto row = line ? FamilySysHistroyLogConfig::GetHistroyData(line->template_) : nullptr;
    // An empty line, or one whose template isn't in the table, is left out and the rest is still
    // shown.
    if (!row) continue;
    Text color = "", kind = "";
    for (int i = 0; i < std::ssize(kinds); ++i) {
      // param2_ is a number written as text: "1" picks the second pair, ffe957 and text 1084. With
      // another value both stay empty, and their placeholders are replaced by nothing.
      if (line->param2_ == Str(i)) color = kinds[i].first, kind = Lang(kinds[i].second);
    }
    // param1_ goes in last, so a "{2}" or "{3}" within it stays as written and isn't taken for a
    // placeholder.
    log.Add(row->m_content.Replace("{0}", "32ffd1")
                .Replace("{2}", color)
                .Replace("{3}", kind)
                .Replace("{1}", TextLayout::Literal(line->param1_)));
  }
  m_donateUI->SetDonateLog(version, log);
}

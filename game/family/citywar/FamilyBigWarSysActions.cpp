// What the player does in a town and for the whole war, and what comes of it.
#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CityWarRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/FamilyWarRecords.h"
#include "abi/ItemEnums.h"
#include "engine/base/Numbers.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/battle/formation/FormationSysUI.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/BigWarConfirmDialog.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarMainUI.h"
#include "game/family/citywar/FamilyBigWarNetSender.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/family/citywar/LookPlayerInfoDialog.h"
#include "game/family/citywar/inspiring/FamilyBigWarBuffUI.h"
#include "game/family/citywar/reports/FamilyBigWarSettleTopUI.h"
#include "game/family/citywar/visits/FamilyBigWarMeetResultUI.h"
#include "game/family/citywar/visits/FamilyBigWarMeetUI.h"
#include "game/family/citywar/visits/GovernorAppointUI.h"
#include "game/items/shops/ShopSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/import/Client.h"
#include "game/native/import/FamilyWar.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/social/rankings/RankingListSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

// --- The buttons of a town.

void FamilyBigWarSys::OnTownFunctions(EFamilyBigWarTownFunctions function) {
  using Function = EFamilyBigWarTownFunctions;
  // The chosen town may be null here. The cases that read its id or name test it themselves, and
  // the line-up request goes out without one because ShowFormationDialog tests it later.
  auto town = m_curTownSimpleData;
  switch (function) {
    // Nothing is sent yet: DeclareWar runs once the player confirms, and it reads the chosen town
    // again then.
    case Function::eWar:
      // "Declare war", "Declare war on {0}?"
      if (town)
        ShowConfirmDialog(Lang(10289), Lang(10333, {town->townName}), {this, &FamilyBigWarSys::DeclareWar});
      break;
    case Function::eSend:
    case Function::eDefend:
      // The line-ups have to be fetched before the screen can be filled, so this flag remembers
      // the press. ShowFormationDialog does nothing unless it is set and clears it at the end, so
      // one press opens the screen at most once.
      m_showFormation = true;
      m_netSender->FamwarAllMyUsedTeam();
      break;
    case Function::eFallBack:
      break;
    case Function::eReport:
      // Before the battles neither the flag is set nor a request sent, so no later answer can open
      // an empty report.
      if (InState(EActState::EBW_PreBattle)) return Toast(10336);  // "The report comes with the battles"
      m_showBattleReport = true;
      m_netSender->FamwarCityBattleSimpleInfo();
      break;
    case Function::eAppoint: {
      // During the battle the panel is not opened, yet the member list is still asked for. In the
      // other states the panel opens first and the list follows.
      auto ui = InState(EActState::EBW_Battle) ? nullptr : GetUi<GovernorAppointUI>();
      if (ui) ui->Enable(true);
      m_netSender->FamwarFamilyPlayerList();
      break;
    }
    case Function::eReward:
      if (town) m_netSender->FamwarGetReward(town->townID);
      break;
    case Function::eVisit: {
      // A non-empty text is the reason why meeting is closed, and it is shown as it stands.
      Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_FamWar_Meet, false);
      if (!closed.IsEmpty()) return Toast(closed);
      auto ui = GetUi<FamilyBigWarMeetUI>();
      if (!ui) return;
      ui->Enable(true);
      if (town) ui->SetTownID(town->townID);
      break;
    }
    case Function::eInspire: {
      // Inspiring needs both a chosen town and the preparation state. Without a town ui is null
      // too, so the test below also covers town->townID further down.
      auto ui = town && InState(EActState::EBW_Prepare) ? GetUi<FamilyBigWarBuffUI>() : nullptr;
      if (!ui) return;
      // FillInspiring gives up while this is null, so no old values are drawn between the press
      // and the answer.
      Holder()->FamWarInspireInfo = nullptr;  // of another town, perhaps
      ui->Enable(true);
      ui->InitUI();
      m_bCityInspire = true;
      m_netSender->FamwarInspireInfo(town->townID);
      break;
    }
    case Function::eMax:
      break;
  }
}

// One dialog is made at the first question and used again for the later ones, which is why
// HideConfirmDialog only disables it.
void FamilyBigWarSys::ShowConfirmDialog(Text title, Text content, Callback<> callback) {
  if (!m_bigWarDialog) m_bigWarDialog = New<BigWarConfirmDialog>("FamilyBigWar/FamilyBigWarConfirmDialog");
  m_bigWarDialog->Enable(true);
  m_bigWarDialog->Show(title, content, callback);
}
void FamilyBigWarSys::HideConfirmDialog() {
  if (m_bigWarDialog) m_bigWarDialog->Enable(false);
}

// --- Declaring war.

void FamilyBigWarSys::DeclareWar() {
  // The town's row holds both limits. They are tested before anything is sent, and a true result
  // from either check means that the limit is not met.
  auto row =
      m_curTownSimpleData ? FamilyBigWarDataHelper::GetFamWarCityData(m_curTownSimpleData->townID) : nullptr;
  if (!row) return;
  // "The family's level is too low"
  if (FamilyBigWarDataHelper::CheckFamilyLevelLimit(row->Level)) return Toast(10334);
  // "Your level is too low"
  if (FamilyBigWarDataHelper::CheckPlayerLevelLimit(row->PlayerLevel)) return Toast(10335);
  m_netSender->FamwarDeclareWar(m_curTownSimpleData->townID);
}

// The dialog closes whatever the answer is. A code above 0 is a refusal and ends here with its
// text; with 0 the town is asked for again, so that its new state comes from the server and is not
// worked out here.
void FamilyBigWarSys::DeclareWarFinish(const Ref<PFamDeclareWarRet>& answer) {
  HideConfirmDialog();
  if (answer->ErrorCode > 0) return Toast(FamilyBigWarDataHelper::GetErrorDescByErrorCode(answer->ErrorCode));
  Toast(10331);  // "War is declared!"
  if (m_curTownSimpleData) m_netSender->FamwarCityInfo(m_curTownSimpleData->townID);
}

// --- The player's teams in the towns.

void FamilyBigWarSys::ShowFormationDialog() {
  // The chosen town can be let go while the request is under way, so it is tested again along with
  // the flag.
  if (!m_curTownSimpleData || !m_showFormation) return;
  auto dialog = FormationDialog::GetInstance();
  dialog->ShowDialog(EFormationUiType::PVE, FieldEnterType::FamilyBigWar,
                     game_client_->card_bag_->GetActivedCards(), nullptr, this);
  // Without the inner screen the tips and the town tabs are left out, but the flag below is
  // cleared all the same.
  if (auto ui = dialog->GetFormationSysUi()) {
    // "Only heroes of Lv.{0} and above may fight"
    ui->ShowTips(Lang(10366, {TruncateToInt(ClientImport::getGlobalVar("GV_FamWar_CardLevelLimit"))}));
    ui->EnableSkipHeroOpBtn(false);
    ui->SetHeroSkipCheckState(VornCore::GetInstance()->GetDataMgr()->GetSkipHeroOp());
    ui->ShowFamBigWarTeamGO(m_curTownSimpleData->townID);
    dialog->OnlyStores();
  }
  m_showFormation = false;
}

// Nobody at all is a team that is called back.
void FamilyBigWarSys::StartBattle() {
  // FindIndex looks for the first filled slot and gives -1 when there is none. A hero in the first
  // slot gives 0, so the team is not empty and IfFull receives SendTeams as its callback; with -1
  // the teams are sent at once.
  auto dialog = FormationDialog::GetInstance();
  bool isEmpty = dialog->GetSlotDict().Values().FindIndex([](auto& slot) { return !slot->isEmpty; }) < 0;
  isEmpty ? SendTeams() : dialog->IfFull({this, &FamilyBigWarSys::SendTeams});
}

// The slots on show belong to the town whose tab is selected, which need not be the chosen town.
// They are stored under that tab's town, and then the whole dictionary is sent, so line-ups kept
// from other tabs go along. No screen gives -1 and no tab gives 0; in both cases nothing is
// stored.
void FamilyBigWarSys::SendTeams() {
  auto dialog = FormationDialog::GetInstance();
  auto ui = dialog->GetFormationSysUi();
  int town = ui ? ui->GetBigWarSelectTownID() : -1;
  auto cards = List<int>::New();
  // An empty slot is written as 0, not left out, because the place in the list is the place in the
  // formation. Heroes 501 and 502 in the first and third of three slots give 501, 0, 502.
  for (auto [id, slot] : dialog->GetSlotDict())
    cards.Add(slot->isEmpty ? 0 : ClientImport::getOriginCardSid(slot->cardId));
  if (town > 0) {
    auto team = New<PMyUsedCard>();
    team->CityId = town;
    team->CityCards = cards;
    Holder()->ReqFormationDic.Set(town, team);
  }
  if (m_curTownSimpleData) m_netSender->FamwarSetTeam(m_curTownSimpleData->townID, Holder()->ReqFormationDic);
}

// Nothing is sent on the way back. Line-ups already kept in ReqFormationDic stay there until
// FamilyBigWarTeamUI::SetData clears them.
void FamilyBigWarSys::BackToLastSys() {
  FormationDialog::GetInstance()->Destory();
}

void FamilyBigWarSys::SetTownTeamFinish() {
  HideConfirmDialog();
  Toast(10332);  // "The line-up is set"
  FormationDialog::GetInstance()->Destory();
}

void FamilyBigWarSys::OnDeleteListPlayer() {
  if (!m_curTownSimpleData) return;
  // This runs when the player confirms, perhaps much later, so it looks up the chosen town anew
  // and does not rely on the test above.
  auto withdraw = [this] {
    if (m_curTownSimpleData) m_netSender->FamwarUnsetTeam(m_curTownSimpleData->townID);
    HideConfirmDialog();
  };
  ShowConfirmDialog(Lang(10338), Lang(10339), {this, withdraw});  // "Withdraw", "Withdraw your troop from..."
}

void FamilyBigWarSys::OnShowPlayerDataPanel(std::int64_t playerId) {
  if (m_curTownSimpleData) m_netSender->FamwarOtherTeam(m_curTownSimpleData->townID, playerId);
}
void FamilyBigWarSys::ShowOtherTeamInfo(const Ref<PFamWarLineup>& lineUp) {
  // The old dialog is destroyed before its reference is overwritten, so looking at one player
  // after another leaves a single dialog open.
  if (m_lineUpDialog) m_lineUpDialog->Destroy();
  m_lineUpDialog = New<LookPlayerInfoDialog>();
  m_lineUpDialog->RefreshUIByData(lineUp);
}

// --- Battles that are shown again. The war is left for them, and entered again afterwards.

void FamilyBigWarSys::ReqBattleReplay(Text recordID) {
  // BackSys is set only after the request is accepted. OnOtherSysCallback reads it to decide
  // whether the report opens again.
  if (!m_netSender->FamwarBattleReplay(recordID)) return BattleReplayError();
  BackSys = EBackSys::eReport;
}

void FamilyBigWarSys::BattleReplayError() {
  ForgetReplay();  // nobody comes back from there
  Toast(10390);    // "This battle can't be replayed"
}

void FamilyBigWarSys::ForgetReplay() {
  FamBigWarReplayTownID = -1;
  BackSys = EBackSys::eNone;
}

// What was open before opens again.
void FamilyBigWarSys::OnOtherSysCallback() {
  // Each exchange takes the value and resets it in one step, so a second call finds -1 and eNone
  // and opens nothing. The town is chosen before the report is requested, because the report
  // belongs to a town.
  if (int town = std::exchange(m_left.town, -1); town != -1)
    OnChooseTown(Holder()->GetTownSceneNameByTownID(town), true);
  if (std::exchange(BackSys, EBackSys::eNone) != EBackSys::eReport) return;
  m_showBattleReport = true;
  m_netSender->FamwarCityBattleSimpleInfo();
}

// --- Governors.

void FamilyBigWarSys::OnGovernorAppoint(std::int64_t playerID) {
  if (m_curTownSimpleData) m_netSender->FamwarSetChairman(m_curTownSimpleData->townID, playerID);
}
void FamilyBigWarSys::OnGovernorConge(int townID) {
  // The same request as in OnGovernorAppoint, with 0 in place of a player. The town comes from the
  // caller, so it need not be the chosen one.
  m_netSender->FamwarSetChairman(townID, 0);
}
void FamilyBigWarSys::SetChairmanFinish() {
  // Both the members and the towns are fetched again; no local copy is patched.
  m_netSender->FamwarFamilyPlayerList();
  m_netSender->FamwarAllSimple();
}

// --- Inspiring.

void FamilyBigWarSys::ReqInspireInfo(int townID) {
  // An id below 1 stands for the chosen town: 0 with town 12 chosen asks for town 12. Outside the
  // preparation state nothing is sent.
  if (townID < 1 && m_curTownSimpleData) townID = m_curTownSimpleData->townID;
  if (InState(EActState::EBW_Prepare)) m_netSender->FamwarInspireInfo(townID);
}
void FamilyBigWarSys::OnBuyBuff(int buffIdx, EfamilyBigWarBuyBuff buyType) {
  if (m_curTownSimpleData) m_netSender->FamwarInspire(m_curTownSimpleData->townID, buffIdx, ToInt(buyType));
}

void FamilyBigWarSys::FillInspiring() {
  constexpr float countingSeconds = 1.2f;
  auto ui = m_curTownSimpleData ? OpenUi<FamilyBigWarBuffUI>() : nullptr;
  auto inspired = Holder()->FamWarInspireInfo;
  if (!ui || !inspired) return;
  // The town shown so far is read before InitBuffs is given the new one; the comparison at the end
  // needs both.
  int town = m_curTownSimpleData->townID, townBefore = ui->GetTownId();
  ui->InitBuffs(inspired->FourInpire, town);
  // Without the detailed information the buffs are still drawn, but the fight value stays as it
  // was.
  if (!Holder()->FamWarDetailedInfo) return;
  // The old value is taken from the text on the screen, so it must be read before
  // RefreshFightValue replaces it. A text that is no number counts as 0, and then no change is
  // animated.
  std::int64_t before = ParseInt64(ui->GetFightValue()).value_or(0);
  std::int64_t now = Holder()->GetMyTroopFightValueInTown(town);
  ui->RefreshFightValue(now);
  // The count-up is for a rise within one town: from 1200 to 1500 it runs, while a first filling,
  // a drop or a switch of towns just shows the new number.
  if (before > 0 && before < now && townBefore == town)
    ui->ShowFightValueChange(before, now, countingSeconds);
}

void FamilyBigWarSys::RefreshInspireRank(const Ref<PFamwarFamilyInspireRank>& rank) {
  auto ui = GetUi<FamilyBigWarBuffUI>();
  // A rank that arrives after the screen was closed is dropped.
  if (ui && ui->IsEnabled()) ui->RefreshWeekRank(rank);
}

// --- Meeting heroes.

void FamilyBigWarSys::ReqFamwarMeet(List<int> cardIDs, int count) {
  // Tests that need no server come first: a chosen town, at least one hero, and merit for all the
  // meetings together. At a price of 20, ten meetings need 200, and exactly 200 is enough.
  if (!m_curTownSimpleData) return;
  if (!cardIDs || !cardIDs.Count()) return Toast(10391);  // "Choose the heroes to take along"
  // "Not enough merit"
  if (ClientImport::getMeritPoint() < count * Holder()->MeetCostMeritPoint) return Toast(10392);
  m_netSender->FamwarMeetReq(m_curTownSimpleData->townID, cardIDs, count);
}
void FamilyBigWarSys::AnsycMeetProb(int townID, List<int> selectCardIDs) {
  m_netSender->FamwarMeetProb(townID, selectCardIDs);
}
void FamilyBigWarSys::RefreshMeetProb(const Ref<PFamwarMeetProbList>& probs) {
  auto ui = GetUi<FamilyBigWarMeetUI>();
  // The answer to AnsycMeetProb may come after the player has left the screen, and is then
  // ignored.
  if (ui && ui->IsEnabled()) ui->RefreshProb(probs);
}
void FamilyBigWarSys::MeetFinish(const Ref<PFamwarMeetDataList>& result) {
  auto ui = GetUi<FamilyBigWarMeetUI>();
  auto shown = GetUi<FamilyBigWarMeetResultUI>();
  if (!ui || !shown) return;
  // The selection is read while the meeting screen is still open, then handed to the result
  // screen. The meeting screen is only hidden, so CloseMeetResultUI can bring it back.
  auto heroes = ui->GetSelectHeros();
  ui->Enable(false);
  shown->Enable(true);
  shown->SetData(result, heroes);
}
void FamilyBigWarSys::CloseMeetResultUI() {
  DestroyChildUI(typeid(FamilyBigWarMeetResultUI));
  auto ui = GetUi<FamilyBigWarMeetUI>();
  if (!ui) return;
  ui->Enable(true);
  // The town is set again because the chosen one may have changed while the result was on show.
  if (m_curTownSimpleData) ui->SetTownID(m_curTownSimpleData->townID);
}

// --- The whole war.

void FamilyBigWarSys::ShowSettleTopInfo() {
  CheckAndRefreshSettleTopUIData(true, false);
}
void FamilyBigWarSys::ReqFamwarSettleTopList(ETownQuality quality) {
  m_netSender->FamwarSettleTopList(ToInt(quality));
}
// Opening and filling are separate steps. ShowSettleTopInfo opens with (true, false); a call with
// (false, true) fills the list only if the screen is already open, so data alone never opens it.
void FamilyBigWarSys::CheckAndRefreshSettleTopUIData(bool forceShow, bool fillData) {
  auto ui = GetUi<FamilyBigWarSettleTopUI>();
  if (!ui) return;
  if (forceShow) {
    ui->Enable(true);
    ui->InitUI();
  }
  if (fillData && ui->IsEnabled()) ui->SetData(Holder()->FamwarCityTopAllInfo);
}

void FamilyBigWarSys::ShowShop() {
  VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<ShopSys>()->Init(EShopType_Merit, false, false, false);
}
void FamilyBigWarSys::ShowRank() {
  VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<RankingListSys>()->InitUI(
      ENewBillBoardType_FamInspireMerit, false);
}

void FamilyBigWarSys::ChangeCrossBigWar() {
  // The current system is read once, before either move. Reading it again after the first GoTo
  // could send the player straight back.
  ESubSys now = VornCore::GetInstance()->CurSubSys();
  if (now == ESubSys::FamilyBigWarSys) GoTo(GameClient::ELimitSystemType_FamCrossWar);
  if (now == ESubSys::FamCrossWarSys) GoTo(GameClient::ELimitSystemType_FamWar);
}

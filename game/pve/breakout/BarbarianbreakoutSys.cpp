/*
 * Runs the breakout screen from entering to leaving. EnterSys prepares the scene manager and loads
 * the level, after which LoadedScenes makes the UI and has Fill supply its data. Clicks open
 * panels or send text commands to the native library, whose answers arrive in
 * HandleRefreshSouthCmd. The panels draw on m_barbarianData, which GetSouthMainData replaces at
 * every refresh, so handlers that run later look a city up again by its id.
 */
#include "game/pve/breakout/BarbarianbreakoutSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PveRecords.h"
#include "engine/scene/Scenes.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/Changes.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/FamilyData.h"
#include "game/native/config/PveData.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/GameCard.h"
#include "game/pve/breakout/BarbarianbreakoutSceneMgr.h"
#include "game/pve/breakout/BarbarianbreakoutSysUI.h"
#include "game/scene/LevelMgr.h"
#include "game/social/rankings/RankingListSysPara.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using City = BarbarianCityData;

namespace {

constexpr const char* sceneName = "Scene_NMRQ";
constexpr float pan = 100;

constexpr const char* breakout = "breakout";  // each day it begins anew

// The list is static and outlives this system, so without this the story cities of the former
// account would remain after a new login.
const AtReLogin forget([] { PlotDataManager::Cities().Clear(); });

}  // namespace

BarbarianbreakoutSys::BarbarianbreakoutSys() : SubSysBase(ESubSys::Barbarianbreakout) {}

// Goes from the cheapest reason to the dearest: a closed system shows no dot, a first visit still
// due today shows one at once, and only then are stages, stories and deeds searched for something
// to take. It reads the native library, since m_barbarianData may not be filled yet.
bool BarbarianbreakoutSys::CheckRodPoint() {
  if (!PubMethod::CheckSysOpen(ELimitSystemType_FamilySouth)) return false;
  // EnterSys notes the day, which ends this reason until tomorrow.
  if (!Seen::Has(breakout, Seen::Today())) return true;
  for (int i = 1; i <= getSouthAttackSize(); ++i) {
    auto city = getSouthAttackData(i);
    if (!city) continue;
    for (int stage : city->m_nFieldID) {
      auto data = stage ? getSouthData(stage) : nullptr;
      // Won alone counts here, not Claimed: the stage's reward is still to be taken.
      if (data && data->m_ucState == BreakoutResult::Won) return true;
    }
    int secret = 0;
    std::uint8_t status = 0;
    getSouthSecret(i, secret, status);
    if (status == BreakoutResult::Ready) return true;
  }
  return HasRewardToTake();
}

bool BarbarianbreakoutSys::HasRewardToTake() {
  auto isReady = [](const auto& row) { return row->type == BreakoutResult::Ready; };
  return static_cast<bool>(GetWantedRewardData().Find(isReady));
}

// --- Coming and leaving.

void BarbarianbreakoutSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleRefreshSouthCmd, &BarbarianbreakoutSys::HandleRefreshSouthCmd);
}

void BarbarianbreakoutSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  // Taken once on entering; GetReportData shows this value for the player's side.
  m_sixFight = PubMethod::GetBattleFightValue();
  m_changeSysPara = para;
  Seen::Note(breakout, Seen::Today());
  // Has to exist before the scene is ready, because LoadedScenes takes a missing manager to mean
  // that the player has left.
  m_sceneMgr = New<BarbarianbreakoutSceneMgr>();
  // With the level already in place there is nothing to load, so the callback's work is done at
  // once.
  if (Scenes::LoadedName() == sceneName) return LoadedScenes();
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(
      Text(sceneName), Callback<Text>{this, [this] { LoadedScenes(); }});
}

// The teams that the formation has set attack at once.
void BarbarianbreakoutSys::LoadedScenes() {
  if (!m_sceneMgr) return;  // left meanwhile
  m_sceneMgr->Show();
  // Only a forward change from the formation starts an attack; going back from it does not. The
  // target is m_selectCityID, which CityClick set before the formation was opened.
  bool attacks = m_changeSysPara->m_bForward && m_changeSysPara->m_lastSys == ESubSys::FORMATION;
  if (attacks) VornCore::HandleGMCmd(Str("southAttackFight ", m_selectCityID));
  if (!m_sysUI) m_sysUI = New<BarbarianbreakoutSysUI>(Ref<IBarbarianbreakout>(this));
  Follow(m_sysUI->GetRoot(), {this, &BarbarianbreakoutSys::Fill});
  // After an attack the view is centred when the Fought news comes, as the city states change only
  // then.
  if (!attacks) CenterCity();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

void BarbarianbreakoutSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_sceneMgr) m_sceneMgr->Update();
}

void BarbarianbreakoutSys::ExitSys() {
  SubSysBase::ExitSys();
  // The member is emptied before Destroy runs, so news that arrives meanwhile finds no UI and is
  // dropped.
  if (auto ui = std::exchange(m_sysUI, nullptr)) ui->Destroy();
  if (auto rules = std::exchange(m_wordUI, nullptr)) rules->Destroy();
  m_sceneMgr = nullptr;
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

void BarbarianbreakoutSys::Leave() {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LobbySceneMgr::GetInstance()->HideSceneInfoAll();
  LobbySceneMgr::GetInstance()->DestroyAll();
  auto loaded = [] {
    LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
    PubMethod::ToLobby(false);
  };
  // The callback switches to the lobby only when its level has loaded; until then the loading
  // screen covers the change.
  LobbySceneMgr::LoadLobbyLevel({this, loaded}, false, LobbySceneMgr::m_curIdx);
}

// --- What the native library tells.

void BarbarianbreakoutSys::HandleRefreshSouthCmd(int type) {
  using enum BreakoutResult::News;
  // News may come while the level is still loading or after leaving, and the cases below use
  // m_sysUI unchecked.
  if (!m_sysUI) return;
  switch (type) {
    case Members:
      return ShowMembers();
    case Begun:
      if (m_sysUI->CloseCityPanels()) Toast(10600);  // "A new breakout has begun"
      return CenterCity();
    case Deeds:
    case OneBox:
    case AllBoxes:
    case Story:
      // All four are answers to claims, so they end in the same way whichever command was sent.
      return EndClaim();
    case Fought:
      LoadingUIMgr::GetInstance()->ShowLoading(false);
      return CenterCity();
    case AllData:
      return CenterCity();
    default:
      return;
  }
}

void BarbarianbreakoutSys::Fill() {
  // Comes first, because it makes the m_barbarianData that the next lines show.
  int attacked = GetSouthMainData();
  m_sysUI->ShowUI(m_barbarianData);
  m_sysUI->ShowCardsUI(m_barbarianData->cardDataList, attacked);
  m_sysUI->RefreshRewardPoint(HasRewardToTake());
}

// Once for each city: then the player looks where he wants to.
void BarbarianbreakoutSys::CenterCity() {
  // Reads the data anew, since the news that leads here may have changed which city is open.
  GetSouthMainData();
  auto city = m_barbarianData->cityDataList.Find(
      [](const Ref<City>& city) { return city->cityInfo == City::Attacked || city->cityInfo == City::Open; });
  // If city 3 was centred already, further news leaves the camera where the player dragged it;
  // once city 4 opens, the view moves again.
  if (!city || !m_sceneMgr || m_centered == city->cityId) return;
  m_centered = city->cityId;
  m_sceneMgr->CenterCityUI(city->cityId);
}

// Shows the answer to the command that the Memberplan button sends. The panel is opened here and
// not at the click, so this is also where it is marked to open again; doing so repeats the click
// and asks for fresh figures.
void BarbarianbreakoutSys::ShowMembers() {
  auto members = List<Ref<MemberPlanItemData>>::New();
  for (const auto& row : getFamilyProcess()) {
    auto member = New<MemberPlanItemData>();
    member->player_dbid = row->player_db_id_;
    member->userName = row->m_pName;
    member->vipLv = row->m_nVip;
    member->Level = row->m_nPlayerLv;
    member->iconId = row->m_nHeadIcon;
    member->fight = row->m_fight;
    member->cityCount = row->m_nBattleRate;
    members.Add(member);
  }
  m_sysUI->ShowMemberPlanPanel(members);
  OpensAgain(BarbarianbreakoutBtnType::Memberplan);
}

// --- What the player does.

void BarbarianbreakoutSys::CityClick(CityClickType type, int cityID) {
  auto city = CityOf(cityID);
  if (!city) return;
  if (type == CityClickType::plot) {
    m_sysUI->ShowPlotInfoPanel(city);
  } else if (type == CityClickType::box) {
    // Captures the id and not the city, so that a later run reads the boxes from the data of that
    // time.
    auto fill = [=, this] { m_sysUI->ShowBoxRewardPanel(GetCityBoxRewardData(cityID), cityID); };
    Follow(m_sysUI->OpenBoxRewardPanel(), {this, fill});
  } else {
    // Kept beyond this click, as LoadedScenes names this city in its attack command after the
    // formation.
    m_selectCityID = cityID;
    Follow(m_sysUI->OpenCityInfoPanel(), {this, [=, this] { m_sysUI->ShowCityInfoPanel(CityOf(cityID)); }});
  }
  // Opening again means repeating the same click. This must follow the branches above, which open
  // the panel that PanelOpenedLast refers to.
  Visit::OpensAgain(m_sysUI->PanelOpenedLast(), {this, [=, this] { CityClick(type, cityID); }});
}

void BarbarianbreakoutSys::OpensAgain(BarbarianbreakoutBtnType button) {
  Visit::OpensAgain(m_sysUI->PanelOpenedLast(), {this, [=, this] { BtnListClick(button); }});
}

void BarbarianbreakoutSys::BtnListClick(BarbarianbreakoutBtnType btnType) {
  using Btn = BarbarianbreakoutBtnType;
  switch (btnType) {
    case Btn::Back:
      return Leave();
    case Btn::Memberplan:
      // Opens nothing yet: the answer comes as Members news and leads to ShowMembers.
      return VornCore::HandleGMCmd("southMemberRate");
    case Btn::Rank:
      GoTo(New<RankingListSysPara>(EBillBoardType_SouthMember));
      return;
    case Btn::Reward:
      Follow(m_sysUI->OpenWantedRewardPanel(),
             {this, [this] { m_sysUI->ShowWantedRewardPanel(GetWantedRewardData()); }});
      return OpensAgain(btnType);
    case Btn::Report:
      Follow(m_sysUI->OpenReportPanel(), {this, [this] { m_sysUI->ShowReportPanel(GetReportData()); }});
      return OpensAgain(btnType);
    case Btn::Preview:
      // Made once and kept, since the preview holds no progress that could grow old.
      if (!m_rewardPreviewDatas) m_rewardPreviewDatas = GetPreviewData();
      m_sysUI->ShowRewardPreviewPanel(m_rewardPreviewDatas);
      return OpensAgain(btnType);
    case Btn::left:
      // Left raises x: city 1 lies at 669 and the last one at -562, so this goes towards the lower
      // city numbers.
      return m_sceneMgr->MoveCamera(pan);
    case Btn::Right:
      return m_sceneMgr->MoveCamera(-pan);
    case Btn::Rule:
      return ShowRules();
    case Btn::Refresh:
      return;
  }
}

void BarbarianbreakoutSys::ShowRules() {
  // Made at the first call and used again until ExitSys destroys it.
  if (!m_wordUI) m_wordUI = New<NPCWordInstructionUI>(nullptr);
  auto texts = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  m_wordUI->Show(texts ? texts->GetText("south") : Text(""));
}

// The formation marks the heroes of all stories. Whoever is still here on the next day only takes rewards.
void BarbarianbreakoutSys::DispatchCards(int) {
  Text closed = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_FamilySouth, true, true);
  // An empty text means that the system is open; otherwise it is the reason to show, and the
  // formation is not opened.
  if (!closed.IsEmpty()) return Toast(closed);
  auto heroes = List<int>::New();
  for (const auto& city : m_barbarianData->cityDataList) {
    for (const auto& card : city->PlotCardList) heroes.Add(card->card_data_->card_sid_);
  }
  PubMethod::ChangeSys(New<FormationSysPara>(true, FieldEnterType::BarbarianbreakoutTeam, "",
                                             EArmyForm_South_TEAM_1, -1, 1, -1, heroes,
                                             EArmyForm_South_TEAM_2, EArmyForm_South_TEAM_3));
}

// --- Claims: what they give is shown once the answer has come.

void BarbarianbreakoutSys::Claim(const Text& command, const Rewards& rewards) {
  if (!command.IsEmpty()) VornCore::HandleGMCmd(command);
  // There is one slot only, so a further claim before the answer replaces the rewards to be shown.
  m_showRewards = rewards;
  VornCore::GetInstance()->ShowConnectGO(true);
}
void BarbarianbreakoutSys::GetBoxReward(int id, Rewards rewards, int type, int) {
  // The id is that of a deed or of a stage, depending on type: stage 12 sends "southGetReward 12".
  Claim(type == OfDeed    ? Str("getAchmentReward ", id)
        : type == OfStage ? Str("southGetReward ", id)
                          : Text(""),
        rewards);
}
// One command claims for the whole city, so the caller passes in all the rewards to be shown
// together.
void BarbarianbreakoutSys::GetBoxRewardOneKey(int cityId, Rewards rewards) {
  Claim(Str("southGetRewardAll ", cityId), rewards);
}
void BarbarianbreakoutSys::GetPloyReward(Rewards rewards, int cityID) {
  Claim(Str("southGetSecReward ", cityID), rewards);
}

// Emptying m_showRewards keeps a second answer from showing the same rewards again; an answer with
// no claim pending only takes the connection sign away.
void BarbarianbreakoutSys::EndClaim() {
  if (m_showRewards) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(m_showRewards, false);
  m_showRewards = nullptr;
  VornCore::GetInstance()->ShowConnectGO(false);
}

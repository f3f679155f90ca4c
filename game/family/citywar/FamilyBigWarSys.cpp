/*
 * Runs the war from entry to exit. Entering makes the message handler, the sender and the map;
 * once the map has loaded, the towns are set, the main screen opens and the stage is asked for.
 * Requests go out through m_netSender, and Fill copies what the data holder knows into the open
 * screens. Choosing a town locks further choices, flies the camera there and opens the town's
 * screens on arrival; going back undoes this. A null m_uiList or m_sceneMgr means that the war
 * isn't entered, which many methods check first.
 */
#include "game/family/citywar/FamilyBigWarSys.h"

#include "abi/CityWarRecords.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/core/AccountResets.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/BigWarConfirmDialog.h"
#include "game/family/citywar/FamilyBigWarApplyFamily.h"
#include "game/family/citywar/FamilyBigWarCityDetail.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarMainUI.h"
#include "game/family/citywar/FamilyBigWarMsgHandler.h"
#include "game/family/citywar/FamilyBigWarNetSender.h"
#include "game/family/citywar/FamilyBigWarPlayerList.h"
#include "game/family/citywar/LookPlayerInfoDialog.h"
#include "game/family/citywar/crossserver/FamCrossBigWarSys.h"
#include "game/family/citywar/inspiring/FamilyBigWarBuffUI.h"
#include "game/family/citywar/map/FamilyBigWarSceneCameraMgr.h"
#include "game/family/citywar/map/FamilyBigWarSceneMgr.h"
#include "game/family/citywar/reports/FamilyBigWarReportUI.h"
#include "game/family/citywar/reports/FamilyBigWarSettleTopUI.h"
#include "game/family/citywar/visits/FamilyBigWarMeetResultUI.h"
#include "game/family/citywar/visits/FamilyBigWarMeetUI.h"
#include "game/family/citywar/visits/GovernorAppointUI.h"
#include "game/items/shops/ShopSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/GameClientAdapter.h"
#include "game/social/rankings/RankingListSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

// The replay fields are static and outlive Destroy, so they need a reset of their own when the
// account changes.
static const AtReLogin forget(&FamilyBigWarSys::ChangeServer);

FamilyBigWarSys::FamilyBigWarSys() : FamilyBigWarSys(ESubSys::FamilyBigWarSys) {}
FamilyBigWarSys::FamilyBigWarSys(ESubSys subSysType) : SubSysBase(subSysType) {}

void FamilyBigWarSys::ChangeServer() {
  ForgetReplay();
}

// --- Entering and leaving.

void FamilyBigWarSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  // ExitSys filled m_left; only a return to this system may use it, so a forward entry starts with
  // nothing to reopen.
  if (changeSysPara->m_bForward) m_left = {};
  InitSys();
  EnterScene();
}

void FamilyBigWarSys::InitSys() {
  BeginWith(New<FamilyBigWarMsgHandler>(this), New<FamilyBigWarNetSender>(), false);
}

// Both wars must pass through here before their map loads: it makes the list without which no
// screen can be created, and frees a lock left by a camera flight that never ended.
void FamilyBigWarSys::BeginWith(Ref<FamilyBigWarMsgHandler> handler, Ref<FamilyBigWarNetSender> sender,
                                bool isCrossWar) {
  m_msgHandler = handler;
  m_netSender = sender;
  Holder()->Init();
  FamilyBigWarDataHelper::Init(isCrossWar);
  m_uiList = m_uiList.New();
  m_lockChooseTown = false;
}

void FamilyBigWarSys::EnterScene() {
  // The manager is stored before loading starts, because LoadSceneFinish reaches the towns through
  // m_sceneMgr.
  m_sceneMgr = New<FamilyBigWarSceneMgr>(this);
  m_sceneMgr->LoadScene({this, [this] { LoadSceneFinish(); }}, "");
}

void FamilyBigWarSys::LoadSceneFinish() {
  for (auto [id, town] : Holder()->AllTownSimpleCsvData()) m_sceneMgr->SetTown(town);
  InitUI();
}

void FamilyBigWarSys::InitUI() {
  if (auto main = GetUi<FamilyBigWarMainUI>()) {
    main->Enable(true);
    if (!main->IsScrollOpen()) main->ShowScroll(false, true);
    Follow(main->GetRoot(), {this, &FamilyBigWarSys::Fill});
  }
  // Asked for even if the main screen could not be made, since the stage also decides which
  // requests and lists are allowed.
  m_netSender->FamwarReqStage();
}

void FamilyBigWarSys::Fill() {
  // The list is checked first because OpenUi walks through it, and a late call after Destroy would
  // find none. The parts below check their own data, so Fill may run before all answers have come.
  auto main = m_uiList ? OpenUi<FamilyBigWarMainUI>() : nullptr;
  if (!main) return;
  if (auto towns = Holder()->MyCityList) main->RefreshQuickWayMenuStatus(towns->AllCities);
  if (auto stage = FamilyBigWarDataHelper::GetFamWarStage()) main->RefreshStateInfo(stage);
  RefreshSceneTownState();
  FillTown();
  FillInspiring();
  if (auto governors = OpenUi<GovernorAppointUI>()) governors->SetData(Holder()->GetAppointData());
}

void FamilyBigWarSys::OPEnd() {
  if (!m_sceneMgr) return;
  m_sceneMgr->DestroyOp();
  m_sceneMgr->HideCamera(false);
}

void FamilyBigWarSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_sceneMgr) m_sceneMgr->Update(m_deltaTime);
  if (m_inspireUI && m_inspireUI->IsEnabled()) m_inspireUI->Update(m_deltaTime);
  if (m_settleTopUI && m_settleTopUI->IsEnabled()) m_settleTopUI->Update(m_deltaTime);
  // Adds the frame's time and reports when the span is full. The timer restarts at zero and drops
  // the surplus: with frames of 0.4 s and a span of 1, it is due at 1.2 s and then counts from 0
  // again.
  auto isDue = [&](float& timer, float seconds) {
    timer += static_cast<float>(m_deltaTime);
    if (timer < seconds) return false;
    timer = 0;
    return true;
  };
  // isDue comes first in the condition, so the timer runs on even while there is no list.
  if (isDue(m_timer, 1) && m_uiList) {
    for (auto ui : m_uiList) ui->UpdateSec();
  }
  if (isDue(m_timerTen, 10)) RefreshSceneTownBattleStatus();
}

void FamilyBigWarSys::ExitSys() {
  using Function = EFamilyBigWarTownFunctions;
  // All of this must be read before Destroy, which drops the chosen town and the screens. If both
  // are open, inspiring wins over visiting; with no town chosen, -1 is stored.
  bool isInspiring = m_inspireUI && m_inspireUI->IsEnabled(),
       isVisiting = m_uiList && OpenUi<FamilyBigWarMeetUI>();
  m_left = {GetCurrentSelectTownID(), isInspiring  ? Function::eInspire
                                      : isVisiting ? Function::eVisit
                                                   : Function::eMax};
  Destroy();
  SubSysBase::ExitSys();
}

// Most members are emptied by std::exchange before their object is destroyed, so a call that comes
// back here during the teardown finds null instead of a half-destroyed object.
void FamilyBigWarSys::Destroy() {
  if (auto handler = std::exchange(m_msgHandler, nullptr)) handler->Destroy();
  m_curTownSimpleData = nullptr;
  FamilyBigWarDataHolder::CleanUp();
  if (auto scene = std::exchange(m_sceneMgr, nullptr)) {
    scene->DestroyOp();
    scene->Destory();
  }
  m_inspireUI = nullptr, m_settleTopUI = nullptr, m_netSender = nullptr;
  // The rankings and the shop are systems of their own, whose windows are not in m_uiList, so the
  // loop below would miss them.
  auto systems = VornCore::GetInstance()->GetSubSysMgr();
  systems->GetSubSys<RankingListSys>()->DestroyUI(false);
  systems->GetSubSys<ShopSys>()->DestroyUI(false);
  if (auto screens = std::exchange(m_uiList, nullptr)) {
    for (auto ui : screens) ui->Destroy();
  }
  if (auto dialog = std::exchange(m_bigWarDialog, nullptr)) dialog->Destroy();
  if (auto dialog = std::exchange(m_lineUpDialog, nullptr)) dialog->Destroy();
}

// --- Screens.

Ref<UIWarBase> FamilyBigWarSys::FindOrMake(std::type_index type, const char* path, MakeUi make) {
  // Compares the object's real class, so a screen of a derived class does not match here, although
  // OpenUi would accept it.
  auto known =
      m_uiList.Find([=](const Ref<UIWarBase>& ui) { return std::type_index(typeid(*ui.Get())) == type; });
  if (known) return known;
  auto view = PubMethod::OnScreen(path);
  if (!view) return nullptr;
  auto ui = make(view, this);
  // A new screen stays hidden until someone enables it; otherwise OpenUi would count it as open
  // and Fill would act on it.
  ui->Enable(false);
  m_uiList.Add(ui);
  return ui;
}

Ref<UIWarBase> FamilyBigWarSys::GetUiByType(std::type_index type) {
  struct Screen {
    std::type_index type;
    const char* path;
    MakeUi make;
  };
  static const Screen screens[] = {
      {typeid(FamilyBigWarMainUI), "FamilyBigWar/FamilyBigWarMainUI", &Make<FamilyBigWarMainUI>},
      {typeid(GovernorAppointUI), "FamilyBigWar/FamilyBigWarGovernorAppointUI", &Make<GovernorAppointUI>},
      {typeid(FamilyBigWarCityDetail), "FamilyBigWar/FamilyBigWarCityDetail", &Make<FamilyBigWarCityDetail>},
      {typeid(FamilyBigWarReportUI), "FamilyBigWar/FamilyBigWarReportUI", &Make<FamilyBigWarReportUI>},
      {typeid(FamilyBigWarBuffUI), "FamilyBigWar/FamilyBigWarBuffUI", &Make<FamilyBigWarBuffUI>},
      {typeid(FamilyBigWarApplyFamily), "FamilyBigWar/FamilyBigWarApplyFamily",
       &Make<FamilyBigWarApplyFamily>},
      {typeid(FamilyBigWarPlayerList), "FamilyBigWar/FamilyBigWarPlayerList", &Make<FamilyBigWarPlayerList>},
      {typeid(FamilyBigWarMeetUI), "FamilyBigWar/FamilyBigWarMeetUI", &Make<FamilyBigWarMeetUI>},
      {typeid(FamilyBigWarMeetResultUI), "FamilyBigWar/FamilyBigWarMeetResultUI",
       &Make<FamilyBigWarMeetResultUI>},
      {typeid(FamilyBigWarSettleTopUI), "FamilyBigWar/SettleTopUI", &Make<FamilyBigWarSettleTopUI>},
  };
  auto screen = std::ranges::find(screens, type, &Screen::type);
  // No screen is made before BeginWith or after Destroy, nor for a class that the table lacks.
  if (!m_uiList || screen == std::end(screens)) return nullptr;
  auto ui = FindOrMake(type, screen->path, screen->make);
  // UpdateSys needs these two by their own type every frame; the copies spare it a search through
  // the list.
  if (type == typeid(FamilyBigWarBuffUI)) m_inspireUI = Cast<FamilyBigWarBuffUI>(ui);
  if (type == typeid(FamilyBigWarSettleTopUI)) m_settleTopUI = Cast<FamilyBigWarSettleTopUI>(ui);
  return ui;
}

void FamilyBigWarSys::HideUI(std::type_index type) {
  // GetUiByType makes a screen that doesn't exist yet, so hiding one may also create it, hidden.
  if (auto ui = GetUiByType(type)) ui->Enable(false);
}

void FamilyBigWarSys::DestroyChildUI(std::type_index type) {
  auto ui = GetUiByType(type);
  if (!ui) return;
  // Taken off the list first, so that the next request makes a new screen instead of returning the
  // destroyed one.
  m_uiList.Remove(ui);
  ui->Destroy();
}

// --- The war's stage.

bool FamilyBigWarSys::InState(EActState state) const {
  return FamilyBigWarDataHelper::CheckInState(state);
}

void FamilyBigWarSys::RefreshWarState() {
  // What prepares is closed before the new data is asked for, and in every stage but EBW_Prepare,
  // so a line-up can't stay open into the battle.
  if (!InState(EActState::EBW_Prepare)) CloseWhatPrepares();
  if (InState(EActState::EBW_Battle)) OnlySyncTownsBattleData();
  m_netSender->FamwarAllSimple();
  m_netSender->FamwarMyCity();
  PubMethod::PlaySound(InState(EActState::EBW_Pre) ? AudioType::EBW_Pre
                       : InState(EActState::EBW_Prepare) || InState(EActState::EBW_PreBattle)
                           ? AudioType::EBW_Prepare
                       : InState(EActState::EBW_Battle) ? AudioType::EBW_Battle
                                                        : AudioType::EBW_Idle);
}

void FamilyBigWarSys::CloseWhatPrepares() {
  auto inspiring = OpenUi<FamilyBigWarBuffUI>();
  // Noted before OnBack and BackToLastSys run, so that the message below depends on what was open
  // when the stage changed, and stays away if nothing was.
  bool isSettingUp = static_cast<bool>(FormationDialog::GetInstance()->GetFormationSysUi());
  if (inspiring) inspiring->OnBack();
  if (isSettingUp) BackToLastSys();
  if (inspiring || isSettingUp) Toast(10774);  // "Teams can't be set up any more"
}

// An open report goes on with the new battles; none opens by itself.
void FamilyBigWarSys::OnlySyncTownsBattleData() {
  // Read again when the answer comes: CheckAndRefreshBattleReportUIData does nothing while this is
  // false.
  m_showBattleReport = static_cast<bool>(OpenUi<FamilyBigWarReportUI>());
  m_netSender->FamwarCityBattleSimpleInfo();
}

// --- The towns on the map.

void FamilyBigWarSys::RefreshAllTownManagerAndMyInfo() {
  auto towns = Holder()->FamWarSimpleViewInfo()->AllInfo;
  if (m_sceneMgr && towns) {
    for (auto town : towns) {
      Text name = Holder()->GetTownSceneNameByTownID(town->CityId);
      m_sceneMgr->RefreshTownInfoUIShow(name, town);
      // Smoke stays over a town for SmokeTime seconds after its chairman was last set. If that
      // were 600 and 200 had passed, 400 would be left; at 600 nothing is left and it ends. A time
      // still in the future gives a negative value and shows none.
      auto passed = FamilyBigWarDataHelper::GetDuringSeconds(town->LastSetChairmanTime);
      auto left = Holder()->SmokeTime - passed;
      m_sceneMgr->ShowSmokeFXU(name, passed >= 0 && left > 0, static_cast<float>(left));
    }
  }
  // Runs even without new town data, since the state shown comes from the holder and not from the
  // list above.
  RefreshSceneTownState();
}

void FamilyBigWarSys::RefreshSceneTownState() {
  if (!m_sceneMgr) return;
  for (auto town : Holder()->AllTownSimpleCsvDataList())
    m_sceneMgr->RefreshTownState(town->scenePosName, Holder()->GetShownTownState(town->townID));
}

void FamilyBigWarSys::RefreshSceneTownBattleStatus() {
  if (!m_sceneMgr) return;
  for (auto town : Holder()->AllTownSimpleCsvDataList())
    m_sceneMgr->RefreshTownFighingStatus(town->scenePosName);
}

void FamilyBigWarSys::RefreshTownTips(bool show, bool onlyUpdatePos) {
  if (!m_sceneMgr) return;
  for (auto town : Holder()->AllTownSimpleCsvDataList()) {
    // The two flags give three uses: (true, true) only moves the tips, (true, false) moves and
    // shows them, (false, false) hides them where they are. The position comes first, so a tip
    // doesn't appear at its old place.
    if (show || onlyUpdatePos) m_sceneMgr->RefreshTipPos(town->scenePosName);
    if (!onlyUpdatePos) m_sceneMgr->RefreshTipShowStatus(town->scenePosName, show);
  }
}

void FamilyBigWarSys::OnMouseRoll() {
  // Rolling and moving the mouse can shift the view, so the tips follow their towns, but whether
  // they are shown stays as it was.
  RefreshTownTips(true, true);
}
void FamilyBigWarSys::OnMouseMove() {
  RefreshTownTips(true, true);
}
void FamilyBigWarSys::OnCameraMoveFinish() {
  // Ends the lock that ResetScreenCameraOperation set for the flight back, and brings back the
  // tips it hid.
  m_lockChooseTown = false;
  RefreshTownTips(true, false);
}

bool FamilyBigWarSys::SeesWholeMap() const {
  auto camera = m_sceneMgr ? m_sceneMgr->Scene3DCameraMgr() : nullptr;
  return camera && camera->IsFar();
}

// Another stage may have begun: what one may do in the chosen town is another question now.
void FamilyBigWarSys::RefreshMyCityInfo() {
  if (OpenUi<FamilyBigWarCityDetail>()) AskAboutTown();
  OnOtherSysCallback();
}

void FamilyBigWarSys::BroadcastSetChairman(const Ref<PFamBroadcastChairman>&) {
  // The message itself isn't read; all towns are asked for anew, and the answer brings the new
  // state.
  m_netSender->FamwarAllSimple();
}

void FamilyBigWarSys::SetSceneClickRange(float range) {
  auto systems = VornCore::GetInstance()->GetSubSysMgr();
  // Both wars are tried, because a static method doesn't know which is entered; the one that isn't
  // has no m_sceneMgr and is passed over.
  for (Ref<FamilyBigWarSys> sys : {systems->GetSubSys<FamilyBigWarSys>(),
                                   systems->GetSubSys<FamCrossBigWarSys>().As<FamilyBigWarSys>()}) {
    auto camera = sys->m_sceneMgr ? sys->m_sceneMgr->Scene3DCameraMgr() : nullptr;
    if (camera) camera->ClickRankge = range;
  }
}

// --- Choosing a town, and letting go of it.

int FamilyBigWarSys::GetCurrentSelectTownID() const {
  return m_curTownSimpleData ? m_curTownSimpleData->townID : -1;
}

void FamilyBigWarSys::OnChooseTown(Text goName, bool fast) {
  // During a flight further choices are ignored, so the town that the camera reaches is the one in
  // m_curTownSimpleData.
  if (m_lockChooseTown || !m_sceneMgr) return;
  if (m_curTownSimpleData) {
    // Choosing the same town again changes nothing; another one first loses its mark on the map.
    if (m_curTownSimpleData->scenePosName == goName) return;
    m_sceneMgr->SetTownSelect(m_curTownSimpleData->scenePosName, false);
  }
  m_curTownSimpleData = Holder()->GetTownSimpleDataByPosName(goName);
  if (!m_curTownSimpleData) return;
  HideTownScreens();
  RefreshTownTips(false, false);
  if (m_sceneMgr->CheckTownGoExist(goName)) {
    // Locked only when there is a town object to fly to, as the end of the flight is what unlocks
    // it. The lock comes before MoveToTown, so that an end reported within that call would still
    // clear it.
    m_lockChooseTown = true;
    m_sceneMgr->MoveToTown(goName, fast);
    m_sceneMgr->SetTownSelect(goName, true);
  }
  auto main = GetUi<FamilyBigWarMainUI>();
  if (main && !fast) main->ShowScroll(false, true);  // whoever comes back finds the list as it was
}

void FamilyBigWarSys::OnChooseTownFinish(Text) {
  m_lockChooseTown = false;
  auto ui = m_curTownSimpleData ? GetUi<FamilyBigWarCityDetail>() : nullptr;
  if (!ui) return;
  // Must come before FillTown, which looks for this screen among the enabled ones and returns if
  // it finds none.
  ui->Enable(true);
  AskAboutTown();
  GameClientAdapter::answerAtOnce();  // its armies are drawn with the town
  FillTown();
  // What was open at the last exit is used up here: the exchange leaves eMax, so the next town
  // chosen doesn't open it again.
  OnTownFunctions(std::exchange(m_left.function, EFamilyBigWarTownFunctions::eMax));
  // The map takes no touches while a town's screens are open; ResetScreenCameraOperation gives
  // them back.
  if (auto camera = m_sceneMgr ? m_sceneMgr->Scene3DCameraMgr() : nullptr) camera->SetTouchValid(false);
}

// Stage and ownership decide what is asked. One's own town in EBW_Prepare sends all three
// requests; another family's town in EBW_Pre sends only FamwarCityInfo; in EBW_Battle nothing is
// sent for either.
void FamilyBigWarSys::AskAboutTown() {
  if (!m_curTownSimpleData) return;
  int town = m_curTownSimpleData->townID;
  bool isOwn = Holder()->CheckTownIsMine(town);
  if (isOwn && InState(EActState::EBW_Prepare)) m_netSender->FamwarMyUsedTeam(town);
  if (InState(EActState::EBW_Prepare) || InState(EActState::EBW_Pre)) m_netSender->FamwarCityInfo(town);
  if (isOwn && !InState(EActState::EBW_Battle) && !InState(EActState::EBW_PreBattle))
    m_netSender->FamwarRewardInfo(town);
}

void FamilyBigWarSys::HideTownScreens() {
  HideUI(typeid(FamilyBigWarCityDetail));
  HideUI(typeid(FamilyBigWarApplyFamily));
  HideUI(typeid(FamilyBigWarPlayerList));
}

void FamilyBigWarSys::ResetScreenCameraOperation(bool moveCamera) {
  HideTownScreens();
  // The tips are hidden only for a flight, because OnCameraMoveFinish is what shows them again.
  if (moveCamera) RefreshTownTips(false, false);
  // The choice is dropped before the map is checked, so it is gone even when there is no map to
  // unmark.
  auto town = std::exchange(m_curTownSimpleData, nullptr);
  if (!m_sceneMgr) return;
  if (town) m_sceneMgr->SetTownSelect(town->scenePosName, false);
  auto camera = m_sceneMgr->Scene3DCameraMgr();
  if (!camera) return;
  if (moveCamera) {
    m_lockChooseTown = true;  // no other flight begins before this one has ended
    m_sceneMgr->MoveCameraToFarNear();
  }
  camera->SetTouchValid(true);
}

// While the camera flies to a town nothing lets go of it.
void FamilyBigWarSys::MoveCameraToFarNear(bool moveCamera) {
  if (!m_lockChooseTown) ResetScreenCameraOperation(moveCamera);
}

void FamilyBigWarSys::OnBack() {
  // Going back has two steps: the first lets go of the chosen town, and the next, with none
  // chosen, leaves for the lobby. During the flight to a town the first step does nothing, because
  // of the lock.
  if (m_curTownSimpleData) return MoveCameraToFarNear(true);
  auto leave = [](int) { PubMethod::ChangeSys(New<ChangeSysPara>(false, ESubSys::LOBBY)); };
  LobbySceneMgr::LoadLobbyLevel({this, leave}, true, LevelIdx::LOBBY);
}

// --- Its screens.

// The chosen town, once the camera has reached it, and the list that goes with the stage.
void FamilyBigWarSys::FillTown() {
  auto ui = m_curTownSimpleData ? OpenUi<FamilyBigWarCityDetail>() : nullptr;
  if (!ui) return;
  int town = m_curTownSimpleData->townID;
  auto detail = Holder()->GetTownDetailData(town);
  auto stage = FamilyBigWarDataHelper::GetFamWarStage();
  // Before the server has told the stage, the town's functions are chosen as for EBW_None.
  auto state = stage ? static_cast<EActState>(stage->StateId) : EActState::EBW_None;
  ui->InitCity(detail);
  ui->InitFunctions(FamilyBigWarDataHelper::GetFuncListByWarState(state, detail));
  auto families = Holder()->FamWarDetailedInfo;
  // The holder keeps one detailed answer, which may still be that of the town chosen before. If it
  // is for town 3 while town 5 is chosen, the lists are not filled from it.
  bool isOfTown = families && families->CityInfo && families->CityInfo->CityId == town;
  auto main = OpenUi<FamilyBigWarMainUI>();
  bool isPlaceTaken = main && main->IsScrollOpen();  // by the list of all towns
  auto show = [&](const auto& list, EActState when) {
    if (!list) return;
    bool isShown = InState(when) && !isPlaceTaken;
    // Enable is called only on a change, so a list that is already open isn't opened anew each
    // time Fill runs.
    if (list->IsEnabled() != isShown) list->Enable(isShown);
    if (list->IsEnabled() && isOfTown) list->Init(families);
  };
  // Both lists are made here whatever the stage; the stage then shows at most the one that belongs
  // to it.
  show(GetUi<FamilyBigWarApplyFamily>(), EActState::EBW_Pre);
  show(GetUi<FamilyBigWarPlayerList>(), EActState::EBW_Prepare);
}

void FamilyBigWarSys::AnsycCityDetailInfo() {
  if (!m_curTownSimpleData) return;
  int town = m_curTownSimpleData->townID;
  // In EBW_Pre any chosen town is asked about; in EBW_Prepare only one's own, and not if its state
  // is eDeclareFail.
  bool hasTeam = Holder()->CheckTownIsMine(town) && Holder()->GetTownState(town) != ETownState::eDeclareFail;
  if (InState(EActState::EBW_Pre) || (InState(EActState::EBW_Prepare) && hasTeam))
    m_netSender->FamwarCityInfo(town);
}

void FamilyBigWarSys::ReqTownDetailBattleInfo(int townID) {
  // The old battles go before the new ones are asked for, so the two don't mix in the report.
  Holder()->ClearBattleDetailReportInfoInTown(townID);
  m_netSender->FamwarBattle(townID);
}

void FamilyBigWarSys::CheckAndRefreshBattleReportUIData(bool forceShow, bool fillData,
                                                        FamilyBigWarReportUIChildType childType, int townID) {
  // Three things must hold before the report is filled: a report is wanted, fillData is set, and
  // the screen is enabled, if need be by forceShow just before.
  auto ui = m_showBattleReport ? GetUi<FamilyBigWarReportUI>() : nullptr;
  if (!ui) return;
  if (forceShow) ui->Enable(true);
  if (!fillData || !ui->IsEnabled()) return;
  // -1 stands for the chosen town, and stays -1 if none is chosen.
  if (townID == -1) townID = GetCurrentSelectTownID();
  if (childType == FamilyBigWarReportUIChildType::eRightDetail) {
    ui->RefreshDetailBattle(townID, Holder()->GetTownDetailBattleReportInfo(townID));
  } else {
    ui->RefreshBtnInfos(Holder()->GetAllTownSimpleBattleReportInfos(), townID);
  }
}

void FamilyBigWarSys::ReportInfoUpdateFinish(int townID) {
  // Fills the detail side alone, and without forceShow, so a report that the player has closed
  // stays closed.
  CheckAndRefreshBattleReportUIData(false, true, FamilyBigWarReportUIChildType::eRightDetail, townID);
}

#include "game/pve/campaign/FightFieldMapSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "engine/assets/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/device/Settings.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/SystemMessage.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/minigames/adventures/MiniGamesSys.h"
#include "game/native/config/BattleData.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldMapDataMap.h"
#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"
#include "game/pve/campaign/UIFightFieldMapPanelScript.h"
#include "game/pve/campaign/UIFightFieldNewChapterPanelScript.h"
#include "game/resources/AssetBundlePoolMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"

using GameClient::ELimitSystemType_FieldHard, GameClient::ELimitSystemType_FieldNormal;

namespace {

Ref<VornCore> Core() {
  return VornCore::GetIntance();
}

// Tells why the elite map is closed, if it is.
bool IsEliteOpen() {
  Text refusal = PubMethod::IsServerCloseSys(ELimitSystemType_FieldHard, false);
  if (auto locked = NewSysOpenDialog::CheckOpen(ELimitSystemType_FieldHard)) {
    refusal = PubMethod::GetUnOpenWarningString(locked);
  }
  Toast(refusal);
  return refusal.IsEmpty();
}

// Where the stage lies that one looks for; none when any will do.
Ref<FightFieldChapterData> WantedChapter(const Ref<SceneSysPara>& para) {
  auto scene = para && para->m_nodeId > 0 ? GameClient::getSceneData(para->m_sceneId) : nullptr;
  return scene ? ChapterOf(ParseInt32(scene->sceneName_).value_or(0)) : nullptr;
}

}  // namespace

static const AtServerChange reset(&FightFieldMapSys::Forget);

void FightFieldMapSys::Forget() {
  m_para = m_newPara = nullptr;
  randomEventCount = 0;
}

FightFieldMapSys::FightFieldMapSys() : SubSysBase(ESubSys::FightFieldMapSys) {}
FightFieldMapSys::~FightFieldMapSys() = default;

void FightFieldMapSys::Ask(const char* message) {
  SendSystemMessage(message);
}

// --- Coming, staying and leaving.

void FightFieldMapSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  if (changeSysPara) {
    auto para = Cast<SceneSysPara>(changeSysPara);
    if (auto wanted = WantedChapter(para)) para->m_difficulty = MapOf(*wanted);
    if (changeSysPara->m_lastSys != ESubSys::FIELD || !m_para) m_para = para;
    m_newPara = para;
  }
  // A request that says nothing of the campaign means the campaign as it is.
  if (!m_para) m_para = New<SceneSysPara>(true, currentMapType);
  if (!mapPanel) mapPanel = New<UIFightFieldMapPanelScript>();
  if (chapterPanel) return;
  chapterPanel = New<UIFightFieldChapterPanelScript>(this);
  int doubled = Core()->GetDataMgr()->sysType;
  if (doubled == ELimitSystemType_FieldNormal || doubled == ELimitSystemType_FieldHard) {
    chapterPanel->ShowTips(true, doubled);
  }
  if (m_para->m_bForward) currentMapType = m_para->m_difficulty;
  loadMapScene(currentMapType);
  VornCore::HandleGMCmd("sceneEventGame -1 0 0");
  VornCore::EnterCheckSys(ELimitSystemType_FieldNormal);
  GuideSys::CheckGuide(ESubSys::FightFieldMapSys, nullptr, false);
}

void FightFieldMapSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (UIFightFieldChapterPanelScript::isStartRandomEvent) MiniGamesSys::GetInstance()->UpdateSys(time);
}

void FightFieldMapSys::ExitSys() {
  SubSysBase::ExitSys();
  Core()->StopCoroutine(m_mapChange);
  isPlayingAnimation = false;
  if (chapterPanel) std::exchange(chapterPanel, nullptr)->Destory();
  if (mapPanel) std::exchange(mapPanel, nullptr)->Destory();
  ClearAbPool();
  MiniGamesSys::GetInstance()->ExitSys();
}

void FightFieldMapSys::ClearAbPool() {
  auto pool = Core()->GetAssetBundlePoolMgr();
  pool->ClearAssetBundleByPath("FightFieldMapSys/FightFieldChapterPanel");
  pool->ClearAssetBundleByPath("FieldSys/BattleSystem");
}

// --- Maps.

void FightFieldMapSys::loadMapScene(MapType type) {
  currentMapType = type;
  Settings::SetInt(Str(getOnlyStr(), "currentMapType"), ToInt(type));
  auto maps = VNLocalDataManager::GetLocalDataMap<FightFieldMapDataMap>();
  if (!maps) return;
  mapData = maps->getMapDataByType(type);
  if (!mapData || !mapPanel || !m_para) return;
  mapPanel->setData(mapData);
  m_para->m_difficulty = mapData->type;
  OnLevelLoaded();
  if (chapterPanel) chapterPanel->SetCurOpenBtn(mapData->type);
}

void FightFieldMapSys::OnLevelLoaded() {
  if (m_para) opreateUI(m_para->forceNotOpenChapterPanel || isPlayingAnimation);
  auto chapter = getNewChapterData();
  if (!m_newPara) m_newPara = New<SceneSysPara>(true);
  bool isBack = m_newPara->m_lastSys == ESubSys::PREPARE || m_newPara->m_lastSys == ESubSys::FIELD;
  if (!isBack && chapter) {
    currentChapterId = chapter->id;
  } else {
    m_newPara->m_lastSys = ESubSys::NONESYS;  // another map shows its newest chapter again
    chapter = ChapterOf(currentChapterId);
  }
  PresentNewChapter();
  if (chapterPanel && chapterPanel->IsShown()) ShowAt(chapter);
  Assets::ReleaseUnused();
}

void FightFieldMapSys::ShowAt(const Ref<FightFieldChapterData>& chapter) {
  auto wanted = WantedChapter(m_para);
  if (!wanted || wanted->mapId != mapData->id) return chapterPanel->setData(chapter);
  currentChapterId = wanted->id;
  chapterPanel->setData(wanted, m_para->m_nodeId);
}

// Whoever leafs on from the stage that he looked for comes back to where he went, not to that one.
void FightFieldMapSys::moveToChapter(int chapterId) {
  currentChapterId = chapterId;
  auto wanted = WantedChapter(m_para);
  if (wanted && mapData && wanted->mapId == mapData->id && wanted->id != chapterId) m_para->m_nodeId = -1;
}

void FightFieldMapSys::PresentNewChapter() {
  auto chapter = hasNewChapter();
  if (!chapter) return;
  Text seen = Str(getOnlyStr(), chapter->id);
  if (Settings::Has(seen)) return;
  Settings::SetInt(seen, 1);
  New<UIFightFieldNewChapterPanelScript>(chapter->name);
}

Task FightFieldMapSys::loadMapWait(MapType type) {
  isPlayingAnimation = true;
  mapPanel->changeTypeStart();
  co_await Seconds(0.8);
  loadMapScene(type);
  co_await Seconds(1.2);
  mapPanel->changeTypeEnd();
  GuideSys::ExcuteNextGuide();
  isPlayingAnimation = false;
}

void FightFieldMapSys::ChangeMap(MapType type) {
  m_mapChange = Core()->StartCoroutine({this, [this, type] { return loadMapWait(type); }});
}

void FightFieldMapSys::forceJumpToChapter(MapType type) {
  if (type == currentMapType) return;
  if (type == MapType::Elite && !IsEliteOpen()) return;
  loadMapScene(type);
}

void FightFieldMapSys::opreateUI(bool showMap) {
  if (mapPanel) mapPanel->Show(showMap);
  if (chapterPanel) chapterPanel->HideUI(!showMap);
}

void FightFieldMapSys::showChapter(Ref<FightFieldChapterData> chapter) {
  if (!chapter || !chapterUnlocked(chapter->id, currentChapterId, true)) return;
  opreateUI(false);
  if (chapterPanel) chapterPanel->setData(chapter);
}

// --- Messages.

void FightFieldMapSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  Core()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::FromServer, EventMainType::GuideEvent, EventMainType::SystemMessageEvent});
  Handle("HandleGetSceneChestReward", &FightFieldMapSys::OnRewards);
  Handle("HandleAutoGetFightRewardCmd", &FightFieldMapSys::OnRewards);
  Handle("handleAllSceneEvent", &FightFieldMapSys::OnAllSceneEvent);
  Handle("handleNewSceneEvent", &FightFieldMapSys::OnNewSceneEvent);
}

bool FightFieldMapSys::IsHasHandlerImpl(Ref<GameEvent>) {
  return true;
}

bool FightFieldMapSys::HandleMessageImpl(Ref<GameEvent> evt) {
  SubSysBase::HandleMessageImpl(evt);
  if (evt->EvtType == EventMainType::GuideEvent) OnGuide(evt);
  if (evt->EvtType == EventMainType::SystemMessageEvent && evt->Para.Is<Text>()) {
    opreatesysyMessage(evt->Para.As<Text>());
  }
  return false;
}

void FightFieldMapSys::opreatesysyMessage(Text message) {
  if (message == EXIT_SYSTEM) {
    if (mapPanel) mapPanel->Show(false);
    if (chapterPanel) chapterPanel->HideUI(false);
    VornCore::LeaveCheckSys(ELimitSystemType_FieldNormal);
    Core()->StopAllCoroutine();
    PubMethod::NormalBackToLastSysCall();
  } else if (message == CHANGE_MAP_NORMAL) {
    ChangeMap(MapType::Normal);
  } else if (message == CHANGE_MAP_ELITE) {
    if (IsEliteOpen()) ChangeMap(MapType::Elite);
  } else if (message == EXIT_CHAPTER_PANEL) {
    opreateUI(true);
  } else if (message == FORCE_JUMPNormal) {
    forceJumpToChapter(MapType::Normal);
  } else if (message == FORCE_JUMPEllite) {
    forceJumpToChapter(MapType::Elite);
    GuideSys::ExcuteNextGuide();
  } else if (!chapterPanel) {
    return;
  } else if (message == CHAPTER_LETTER_ENTER) {
    chapterPanel->enterLetterFightField();
  } else if (message == CHANGE_CHAPTER) {
    moveToChapter(chapterPanel->getCurrentChapterId());
  } else if (message == SHOW_CIRCLE) {
    chapterPanel->showBtnCircle(true);
  }
}

void FightFieldMapSys::OnRewards(Ref<FromServerData> fsData) {
  auto rewards = fsData->Get<List<Ref<GameClient::PlayerReward>>>(0);
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  if (chapterPanel && chapterPanel->IsShown()) chapterPanel->refreshBox();
  GuideSys::ExcuteNextGuide();
}

void FightFieldMapSys::OnAllSceneEvent(Ref<FromServerData> fsData) {
  auto events = fsData->Get<List<Ref<GameClient::SEventData>>>(0);
  randomEventCount = 0;
  for (auto event : events) randomEventCount += event->m_count;
  if (chapterPanel) chapterPanel->SetMiniGamesList(events, randomEventCount);
}

void FightFieldMapSys::OnNewSceneEvent(Ref<FromServerData> fsData) {
  if (chapterPanel) chapterPanel->ShowRandomEvent(fsData->Get<std::int32_t>(0), isGuide);
}

// A lesson needs the screen for itself.
void FightFieldMapSys::OnGuide(Ref<GameEvent> evt) {
  if (!chapterPanel || !chapterPanel->IsShown() || !evt->Para.Is<Ref<GuideEventData>>()) return;
  isGuide = true;
  chapterPanel->ShowRandomEvent(-1, isGuide);
  isGuide = false;
  chapterPanel->showBtnCircle(evt->Para.As<Ref<GuideEventData>>()->Type == EGuideState::FinishGuide);
}

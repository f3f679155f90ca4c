/*
 * Steers a visit to the campaign: a request comes into EnterSys, loadMapScene loads one of the two
 * maps, and OnLevelLoaded picks the chapter that the chapter panel then draws. The panels answer
 * with text messages that end in opreatesysyMessage, while news from the server reaches the
 * handlers of rewards and random events. The requests and the event count are static and outlast a
 * visit; the panels live from EnterSys to ExitSys. loadMapScene needs a request and a map panel to
 * be there already, or it stops halfway.
 */
#include "game/pve/campaign/FightFieldMapSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "engine/assets/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/device/Settings.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/Seen.h"
#include "game/core/SystemMessage.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/minigames/adventures/MiniGamesSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/SocialEvents.h"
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
  return VornCore::GetInstance();
}

// Tells why the elite map is closed, if it is.
bool IsEliteOpen() {
  // An empty text means that the map is open. A lock found by CheckOpen replaces what the server's
  // closing said, so one reason is shown at most.
  Text refusal = PubMethod::IsServerCloseSys(ELimitSystemType_FieldHard, false);
  if (auto locked = NewSysOpenDialog::CheckOpen(ELimitSystemType_FieldHard)) {
    refusal = PubMethod::GetUnOpenWarningString(locked);
  }
  Toast(refusal);
  return refusal.IsEmpty();
}

// Where the stage lies that one looks for; none when any will do.
Ref<FightFieldChapterData> WantedChapter(const Ref<SceneSysPara>& para) {
  // The name of the scene, read as a number, is the chapter's id: "12" gives chapter 12. A node id
  // below 1 means that no stage is wanted, and a name that is no number is looked up as 0.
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

void FightFieldMapSys::Ask(const char* message) {
  SendSystemMessage(message);
}

// --- Coming, staying and leaving.

void FightFieldMapSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  if (changeSysPara) {
    auto para = Cast<SceneSysPara>(changeSysPara);
    // The stage decides the map, since the constructor that takes a stage sets Normal whatever the
    // stage is.
    if (auto wanted = WantedChapter(para)) para->m_difficulty = MapOf(*wanted);
    // Back from a battle the old request stays, with its item and the map shown last. Its node
    // alone is dropped, so the chapter is no longer forced and no finger points.
    if (changeSysPara->m_lastSys != ESubSys::FIELD || !m_para) {
      m_para = para;
    } else {
      m_para->m_nodeId = -1;  // whoever has fought there knows the way
    }
    m_newPara = para;
  }
  // A request that says nothing of the campaign means the campaign as it is.
  if (!m_para) m_para = New<SceneSysPara>(true, m_currentMapType);
  if (!m_mapPanel) m_mapPanel = New<UIFightFieldMapPanelScript>();
  // A panel that is still there means that the visit is under way: the new request is noted, but
  // nothing is loaded again.
  if (m_chapterPanel) return;
  m_chapterPanel = New<UIFightFieldChapterPanelScript>(this);
  if (m_para->m_bForward) m_currentMapType = m_para->m_difficulty;
  loadMapScene(m_currentMapType);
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
  // The task goes first: when it wakes it uses m_mapPanel without a check. Stopped halfway it
  // doesn't reach its own last line, so the flag is cleared here.
  Core()->StopCoroutine(m_mapChange);
  m_isPlayingAnimation = false;
  if (m_chapterPanel) std::exchange(m_chapterPanel, nullptr)->Destory();
  if (m_mapPanel) std::exchange(m_mapPanel, nullptr)->Destory();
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
  m_currentMapType = type;
  Settings::SetInt(Str(getOnlyStr(), "currentMapType"), ToInt(type));
  auto maps = VNLocalDataManager::GetLocalDataMap<FightFieldMapDataMap>();
  if (!maps) return;
  m_mapData = maps->getMapDataByType(type);
  if (!m_mapData || !m_mapPanel || !m_para) return;
  m_mapPanel->setData(m_mapData);
  m_para->m_difficulty = m_mapData->type;
  OnLevelLoaded();
  if (m_chapterPanel) m_chapterPanel->SetCurOpenBtn(m_mapData->type);
}

void FightFieldMapSys::OnLevelLoaded() {
  if (m_para) opreateUI(m_para->forceNotOpenChapterPanel || m_isPlayingAnimation);
  auto chapter = getNewChapterData();
  if (!m_newPara) m_newPara = New<SceneSysPara>(true);
  ESubSys from = m_newPara->m_lastSys;
  // Back from the preparation or a battle the chapter stays: whoever fought in chapter 7 sees 7
  // again, though 9 may be the newest. Without a newest chapter the current one is kept as well.
  bool isBack = from == ESubSys::PREPARE || from == ESubSys::FIELD ||
                (!m_newPara->m_bForward && from != ESubSys::NONESYS);
  if (!isBack && chapter) {
    m_currentChapterId = chapter->id;
  } else {
    m_newPara->m_lastSys = ESubSys::NONESYS;  // another map shows its newest chapter again
    chapter = ChapterOf(m_currentChapterId);
  }
  // The banner has to come before the chapter: setData may start the letter, which waits for a
  // banner only if one is already up.
  PresentNewChapter();
  // setData switches the chapter panel on, so it must not be called while the choice of the map is
  // up.
  if (m_chapterPanel && m_chapterPanel->IsShown()) {
    ShowAt(chapter);
    if (int game = MiniGamesSys::GetInstance()->TakeUndecided()) m_chapterPanel->PlayEvent(game);
  }
  Assets::ReleaseUnused();
}

void FightFieldMapSys::ShowAt(const Ref<FightFieldChapterData>& chapter) {
  auto wanted = WantedChapter(m_para);
  // A stage on the other map doesn't count here; its request is kept for when that map is loaded.
  if (!wanted || wanted->mapId != m_mapData->id) return m_chapterPanel->setData(chapter);
  m_currentChapterId = wanted->id;
  m_chapterPanel->setData(wanted, m_para->m_nodeId);
}

// Whoever leafs on from the stage that he looked for comes back to where he went, not to that one.
void FightFieldMapSys::moveToChapter(int chapterId) {
  // Reached from the panel's refresh by way of CHANGE_CHAPTER. With a stage wanted in chapter 5,
  // leafing to 6 sets the node to -1, and WantedChapter finds nothing from then on.
  m_currentChapterId = chapterId;
  auto wanted = WantedChapter(m_para);
  if (wanted && m_mapData && wanted->mapId == m_mapData->id && wanted->id != chapterId) m_para->m_nodeId = -1;
}

void FightFieldMapSys::PresentNewChapter() {
  auto chapter = hasNewChapter();
  if (chapter && Seen::Note(Str("chapter ", chapter->id))) New<UIFightFieldNewChapterPanelScript>(chapter->name);
}

Task FightFieldMapSys::loadMapWait(MapType type) {
  // Set before the load, so that OnLevelLoaded leaves the choice of the map up instead of opening
  // the chapter. The load falls at 0.8 seconds, the end at about 2.
  m_isPlayingAnimation = true;
  m_mapPanel->changeTypeStart();
  co_await Seconds(0.8);
  loadMapScene(type);
  co_await Seconds(1.2);
  m_mapPanel->changeTypeEnd();
  GuideSys::ExcuteNextGuide();
  m_isPlayingAnimation = false;
}

void FightFieldMapSys::ChangeMap(MapType type) {
  m_mapChange = Core()->StartCoroutine({this, [this, type] { return loadMapWait(type); }});
}

void FightFieldMapSys::forceJumpToChapter(MapType type) {
  if (type == m_currentMapType) return;
  if (type == MapType::Elite && !IsEliteOpen()) return;
  loadMapScene(type);
}

void FightFieldMapSys::opreateUI(bool showMap) {
  if (m_mapPanel) m_mapPanel->Show(showMap);
  if (m_chapterPanel) m_chapterPanel->ShowUI(!showMap);
}

void FightFieldMapSys::showChapter(Ref<FightFieldChapterData> chapter) {
  // m_currentChapterId isn't set here: the panel's refresh reports the chapter, and moveToChapter
  // stores it.
  if (!chapter || !chapterUnlocked(chapter->id, m_currentChapterId, true)) return;
  opreateUI(false);
  if (m_chapterPanel) m_chapterPanel->setData(chapter);
}

// --- Messages.

void FightFieldMapSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  Core()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::FromServer, EventMainType::GuideEvent, EventMainType::SystemMessageEvent});
  On(ServerEvents::HandleGetSceneChestReward, &FightFieldMapSys::OnRewards);
  On(ServerEvents::HandleAutoGetFightRewardCmd, &FightFieldMapSys::OnRewards);
  On(ServerEvents::handleAllSceneEvent, &FightFieldMapSys::OnAllSceneEvent);
  On(ServerEvents::handleNewSceneEvent, &FightFieldMapSys::OnNewSceneEvent);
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
    if (m_mapPanel) m_mapPanel->Show(false);
    if (m_chapterPanel) m_chapterPanel->ShowUI(false);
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
    // The lesson goes on even when the jump is refused or the elite map is already shown.
    GuideSys::ExcuteNextGuide();
  } else if (!m_chapterPanel) {
    // The messages above work without a chapter panel; those below use it unchecked, so they have
    // to stay after this branch.
    return;
  } else if (message == CHAPTER_LETTER_ENTER) {
    m_chapterPanel->enterLetterFightField();
  } else if (message == CHANGE_CHAPTER) {
    moveToChapter(m_chapterPanel->getCurrentChapterId());
  } else if (message == SHOW_CIRCLE) {
    m_chapterPanel->showBtnCircle(true);
  }
}

void FightFieldMapSys::OnRewards(Ref<FromServerData> fsData) {
  auto rewards = fsData->Get<List<Ref<GameClient::PlayerReward>>>(0);
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  if (m_chapterPanel && m_chapterPanel->IsShown()) m_chapterPanel->refreshBox();
  GuideSys::ExcuteNextGuide();
}

void FightFieldMapSys::OnAllSceneEvent(Ref<FromServerData> fsData) {
  auto events = fsData->Get<List<Ref<GameClient::SEventData>>>(0);
  // The new list replaces the former one, so the sum starts from 0: two kinds with counts of 2 and
  // 1 show 3 on the button.
  randomEventCount = 0;
  for (auto event : events) randomEventCount += event->m_count;
  if (m_chapterPanel) m_chapterPanel->SetMiniGamesList(events, randomEventCount);
}

void FightFieldMapSys::OnNewSceneEvent(Ref<FromServerData> fsData) {
  if (m_chapterPanel) m_chapterPanel->ShowRandomEvent(fsData->Get<std::int32_t>(0), m_isGuide);
}

// A lesson needs the screen for itself.
void FightFieldMapSys::OnGuide(Ref<GameEvent> evt) {
  if (!m_chapterPanel || !m_chapterPanel->IsShown() || !evt->Para.Is<Ref<GuideEventData>>()) return;
  // The flag holds for the next call alone, where it makes the panel close its event dialog; the
  // -1 names no event.
  m_isGuide = true;
  m_chapterPanel->ShowRandomEvent(-1, m_isGuide);
  m_isGuide = false;
  m_chapterPanel->showBtnCircle(evt->Para.As<Ref<GuideEventData>>()->Type == EGuideState::FinishGuide);
}

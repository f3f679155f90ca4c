// What the lobby does when others tell it something: the bus, the server, and features by name.
#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "game/activities/bonuses/AddChallengCountManager.h"
#include "game/activities/gifts/ShareGiftMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/login/XSDKMgr.h"
#include "game/native/config/FamilyData.h"
#include "game/scene/plates/WindowOverScene.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"

using namespace GameClient;

// Passes events from the bus to the lobby's methods and reacts to news from the server. Every
// event is accepted here; the choice is made in HandleMessageImpl, which needs the screen, lets
// SubSysBase go first and returns true for what was handled. Taps and arrivals meet in it: one
// event stores m_clickHitObj, another m_movehitObjName, and both call OprClickOpenSys, which opens
// something only when a target and the arrival agree. Lessons switch m_isLobbyGuideFinish, which
// decides whether a target can be forgotten and whether the joypad returns after a talk.
bool LobbySys::IsHasHandlerImpl(Ref<GameEvent>) {
  return true;
}

bool LobbySys::HandleMessageImpl(Ref<GameEvent> evt) {
  if (!m_lobbySysUi) return false;
  if (SubSysBase::HandleMessageImpl(evt)) return true;
  const Value& para = evt->Para;
  switch (evt->EvtType) {
    case EventMainType::SystemMessageEvent:
      if (para.Is<Text>() && para.As<Text>() == "LobbyBubbleRefresh")
        LobbySceneMgr::GetInstance()->ShowNpcBubbles();
      if (para.Is<Text>() && para.As<Text>() == "LobbySysUIRePosTop2Parent") m_lobbySysUi->RePosTop2Parent();
      break;
    case EventMainType::ClickFuncModelEvent:
      m_clickHitObj = para.As<Text>();
      // When no walk is needed, the arrival is entered right here instead of by
      // HitLocalPlayerEvent. Otherwise OprClickOpenSys usually finds no match, and the tap waits
      // until the player gets there.
      if (LobbySceneMgr::m_curIdx == LevelIdx::LOBBY
              ? LobbySceneMgr::GetInstance()->CheckNeedOpenAndMove(m_clickHitObj)
              : LobbySceneMgr::GetInstance()->IsBeside(m_clickHitObj)) {
        m_movehitObjName = m_clickHitObj;
      }
      OprClickOpenSys();
      break;
    case EventMainType::HitLocalPlayerEvent:
      m_movehitObjName = para.As<Text>();
      // Without this a talk would open over the window that the player has meanwhile turned to. In
      // a lesson ForgetTarget keeps the target.
      if (IsWindowOverScene()) ForgetTarget();  // opened on the way
      OprClickOpenSys();
      break;
    case EventMainType::UserOprMoveEvent:
      // Steering by hand gives up the walk, so brushing against the old target later opens
      // nothing.
      ForgetTarget();
      break;
    case EventMainType::LobbyDialogGoEvent:
      HaveTaskEvent(para.As<int>());
      break;
    case EventMainType::LobbyRefreshPlayerInfo:
      SetPlayerBasicInfo();
      break;
    case EventMainType::Joypad:
      ShowJoypad(para.As<bool>());
      break;
    case EventMainType::XSDKEvent:
      HandleSdk(para);
      break;
    case EventMainType::GuideEvent:
      HandleGuide(para);
      break;
    case EventMainType::MultiplayerEvent:
      HandleClickedPlayer(para);
      break;
    case EventMainType::CommonAlertWinEvent:
      HandlePray(para);
      break;
    case EventMainType::LobbyNPCGuide:
      HandleNpcGuide(para.As<Text>());
      break;
    default:
      return false;
  }
  return true;
}

void LobbySys::HandleSdk(const Value& para) {
  auto answer = para.As<Ref<XSDKPara>>();
  if (answer->EventType == XSDKEvent::Error) {
    auto error = answer->Para.As<Ref<Xsdk::ECorvelMsgError>>();
    if (error) Toast(error->Msg());
  } else if (answer->EventType == XSDKEvent::BindUser) {
    Toast(1667);  // "Account bound"
  }
}

void LobbySys::HandleGuide(const Value& para) {
  // The payload's type is tested before it is taken out, and lessons of other systems are passed
  // over.
  auto lesson = para.Is<Ref<GuideEventData>>() ? para.As<Ref<GuideEventData>>() : nullptr;
  if (!lesson || lesson->SysType != ESubSys::LOBBY) return;
  bool isOver = lesson->Type == EGuideState::FinishGuide;
  m_lobbySysUi->SetForceHideTips(!isOver);
  if (!isOver) {  // and nobody waits for the news that it hides
    m_lobbySysUi->ShowBulletin(false);
    // Puts the index behind the last bulletin, so that none is left to follow the one just hidden.
    m_textureIndex = m_bulletinTextures.Count();
  }
  if (lesson->Type == EGuideState::UIGuide) {  // it may point at any button
    // The exchange opens the menu and tells whether it was closed before; one that is already open
    // isn't unfolded again. The task box below works the same way.
    if (!std::exchange(m_menuOpen, true)) m_lobbySysUi->ShowMenuBtn(true, true);
    if (!std::exchange(m_openTask, true)) m_lobbySysUi->SetTaskState(true, true);
  } else if (isOver || lesson->Type == EGuideState::StartGuide) {
    // Only a start or an end changes the flag; a UIGuide step in between leaves it and the joypad
    // as they are.
    m_isLobbyGuideFinish = isOver;
    ShowJoypad(isOver);
  }
}

void LobbySys::HandleClickedPlayer(const Value& para) {
  auto data = para.Is<Ref<MultiplayerEventData>>() ? para.As<Ref<MultiplayerEventData>>() : nullptr;
  if (!data || !data->playerInfo || data->opreateType != VNEnum::OpreatePlayerEnum::ClickScenePlayer) return;
  m_curClickPlayer = data->playerInfo;
  // Taken anew with each touched player, so the time of showing counts from the latest one.
  m_showClickPlayerStartTime = m_stateTime;
  int head = m_curClickPlayer->headIconId;
  m_lobbySysUi->ShowClickPlayer(PubMethod::GetPlayerIconMaterialById(head, false), head);
}

// The player agreed to begin the family's prayer.
void LobbySys::HandlePray(const Value& para) {
  // This event is shared by other questions, so the answer must be a yes followed by the prayer's
  // own key. The count is tested before the entries are read.
  auto answer = para.Is<Values>() ? para.As<Values>() : nullptr;
  if (!answer || answer.Count() < 2 || !answer[0].As<bool>() || !(answer[1].As<Text>() == "familyInitPray"))
    return;
  auto family = game_client_->family_data_;
  auto active = game_client_->family_active_;
  auto cost = FamilySysChamber::GetInstance()->m_paryCell;
  // Without the family's data, the cost or an entry for its level nothing is sent, and the player
  // gets no message.
  if (!family || !active || !cost || !getFamilyPrayCell(family->lev_)) return;
  // Exactly enough will do: at a cost of 200, 200 stones begin the prayer, while 199 lead to the
  // dialogue that offers the warehouse.
  if (active->stone_ >= cost->open_stone_cost_) return VornCore::HandleGMCmd("familyInitPray");
  auto toWarehouse = [](DialogEventType button, Value) {
    if (button == DialogEventType::RightBtn) FamilyWareHouseSys::GetInstance()->Enter();
  };
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(1670), {this, toWarehouse});  // "The family lacks..."
}

void LobbySys::HandleNpcGuide(Text name) {
  // A button's name opens its system from where the player stands. An NPC's name sends him
  // walking, and from the hall it changes the level first, as these NPCs are looked for in the
  // lobby.
  if (name.Contains("Button_")) {
    ChangeSystem(name);
  } else if (name.Contains("Npc_")) {
    OnToLobbySpecifiedNpc(name, LevelIdx::LOBBY);
    AddChallengCountManager::GetInstance()->Close();
    ShareGiftMgr::GetInstance()->Close();
  }
}

// --- What the server says.

void LobbySys::OnVipChange() {
  LobbySceneMgr::GetInstance()->SetMoneyAndMysicShopShow();
  SetPlayerBasicInfo();
}

void LobbySys::OnHeadIcon(std::int32_t icon, std::int32_t isTaken) {
  // Any value but 1 is ignored, so the portrait on the screen stays as it was.
  if (isTaken != 1) return;
  Toast(1669);  // "New portrait"
  m_lobbySysUi->RefreshHeadIcon(icon);
}

void LobbySys::OnFishingContest() {
  LobbySceneMgr::GetInstance()->SetTimeLimitNPCShowByType(NpcData::ENpcType::TimeLimitFishing);
}

// The server messages that SubSysMgr handles whatever feature system is current: the connection, hints,
// invitations, expired fashion, closed systems.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/ClientEnums.h"
#include "abi/SocialRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/activities/lots/IndianaSys.h"
#include "game/activities/lots/LuckyCatSys.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/model/Player.h"
#include "game/net/NetSession.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/pve/team/TeamInviteShowDialog.h"
#include "game/pvp/liveduels/PVPHeroChooseSysPara.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/RollingBroadManger.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

constexpr int dropped = 3432;
constexpr int dropDialogDepth = 10000, hintDialogDepth = 100, closedDialogDepth = 500;
constexpr float logoFixSeconds = 0.05f;
constexpr int duelFormation = 103;

Text CloseMessage(int error) {
  switch (error) {
    case 1:
    case 2:
      return Str(Lang(3423), Lang(3424), error, ")");
    case 3:
    case 4:
      return Str(Lang(3425), error);
    case 5:
      return Lang(3426);
    case 6:
    case 7:
    case 8:
      return Str(Lang(3427), error);
    case 9:
      return Lang(3428);
    case 14:
      return Lang(3429);
    case 15:
      return Lang(10035);
    default:
      return Str(Lang(3430), Lang(3431), error, ")");
  }
}

void FixLogo() {
  if (Ref<GameObject> logo = World::FindActive("Login_Camera and Light/Camera/Logo/LogoTex")) {
    PubMethod::ChangeMaterialForModel(logo, "FX_S_DL_Logo2");
  }
}

}  // namespace

struct SubSysMgr::CommonMessage {
  const char* command;
  void (SubSysMgr::*handle)(Ref<FromServerData>);
};

const SubSysMgr::CommonMessage SubSysMgr::commonMessages[] = {
    {"HandleReconnectCmd", &SubSysMgr::Ignore},
    {"HandleRestStatusCmd", &SubSysMgr::HandleRestStatus},
    {"HandleReconnectOKCmd", &SubSysMgr::HandleReconnectOKCmd},
    {"HandleClientCloseCmd", &SubSysMgr::HandleClientCloseCmd},
    {"HandleNetworkDrop", &SubSysMgr::HandleNetworkDrop},
    {"handleNetConnectFail", &SubSysMgr::handleNetConnectFail},
    {"ShowClientHint", &SubSysMgr::ShowClientHint},
    {"handleTeamShowReadyCheck", &SubSysMgr::HandleTeamReadyCheck},
    {"handleTeamReadyUpdate", &SubSysMgr::OprTeamPveResponse},
    {"HandleEquipFashionCmd", &SubSysMgr::HandleEquipFashion},
    {"HandleRemoveEquipWingsCmd", &SubSysMgr::HandleRemoveEquipWings},
    {"HandleDeleteFashionCmd", &SubSysMgr::HandleDeleteFashion},
    {"handleStartPvp", &SubSysMgr::HandleStartPvp},
    {"handleEnterPvpPick", &SubSysMgr::HandleEnterPvpPick},
    {"HandleCloseSystemArray", &SubSysMgr::HandleClosedSystems},
    {"HandleKWEMForbidden", &SubSysMgr::HandleClosedSystems},
    {"handleServerOpenDays", &SubSysMgr::Ignore},
    {"handleUpdatePreventionInfoCmd", &SubSysMgr::Ignore},
    {"HandleGameExceptionCmd", &SubSysMgr::HandleGameException},
    {"HandleCreateFieldCmd", &SubSysMgr::HandleCreateField},
};

bool SubSysMgr::HandleCommonMessage(Ref<FromServerData> data) {
  for (const CommonMessage& message : commonMessages) {
    if (data->m_cmd == message.command) {
      (this->*message.handle)(data);
      return true;
    }
  }
  return false;
}

// --- The connection.

void SubSysMgr::HandleReconnectOKCmd(Ref<FromServerData>) {
  Toast(3422);
  ShowConnectGO(false);
  PublicDialogSys::GetInstance()->Withdraw(Lang(dropped));
}

void SubSysMgr::HandleClientCloseCmd(Ref<FromServerData> data) {
  ShowConnectGO(false);
  PublicDialogSys::GetInstance()->Withdraw(Lang(dropped));
  Toast(CloseMessage(data->Get<std::uint8_t>(1)));
  PubMethod::ToLoginCall(LoginType::ExceptionToLogin);
  TimerHelper::SetTimer(&FixLogo, logoFixSeconds);
}

void SubSysMgr::HandleNetworkDrop(Ref<FromServerData>) {
  ShowConnectGO(true);
  auto answer = [this](DialogEventType button, Value) {
    if (button != DialogEventType::LeftBtn && !m_hasCrash) {
      VornCore::GetInstance()->Net()->Reconnect();
      return;
    }
    PubMethod::ToLoginCall(LoginType::ExceptionToLogin);
    ShowConnectGO(false);
    m_hasCrash = false;
  };
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(dropped), {this, answer}, TextDialogType::TwoBtn,
                                                 dropDialogDepth);
}

void SubSysMgr::handleNetConnectFail(Ref<FromServerData>) {
  ShowConnectGO(false);
  Toast(3433);
}

void SubSysMgr::HandleGameException(Ref<FromServerData> data) {
  if (data->Get<Text>(0) == "crash") m_hasCrash = true;
}

void SubSysMgr::ShowClientHint(Ref<FromServerData> data) {
  auto type = data->Get<GameClient::EHintType>(0);
  Text hint = data->Get<Text>(1);
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  if (hint == Lang(3434)) {
    auto release = [](DialogEventType button, Value) {
      if (button == DialogEventType::CenterBtn) VornCore::GetInstance()->Net()->release();
    };
    dialogs->ShowTextDialog(hint, true, {this, release}, TextDialogType::OneBtn, hintDialogDepth);
  } else if (type == GameClient::EHintType::EHintType_KWEM_Message) {
    dialogs->ShowTextDialog(hint, nullptr, TextDialogType::OneBtn, hintDialogDepth);
  } else if (type == GameClient::EHintType::EHintType_Board) {
    Announce(hint);
  } else if (type == GameClient::EHintType::EHintType_System) {
    Toast(hint);
  }
}

void SubSysMgr::Announce(Text news) {
  if (!news.IsEmpty()) m_boardManger->InsertGameBoard(news);
}

// --- Battles, teams and duels.

void SubSysMgr::HandleCreateField(Ref<FromServerData> data) {
  TeamInviteShowDialog::GetInstance()->Destroy();  // nobody is called away from a battle
  EnterBattle(data);
}

void SubSysMgr::HandleTeamReadyCheck(Ref<FromServerData>) {
  if (m_curSubSys && GetCurSubSys() != ESubSys::FIELD) {
    TeamInviteShowDialog::GetInstance()->ShowTeamPveInvite({this, &SubSysMgr::TeamPveInviteOpr});
  }
}

void SubSysMgr::TeamPveInviteOpr(bool isOk) {
  if (isOk && m_curSubSys && GetCurSubSys() != ESubSys::LOBBY)
    PubMethod::ChangeSys(New<LobbySysPara>(true, -1));
  VornCore::HandleGMCmd(Str("team_setReadyFlag ", isOk ? 1 : 2));
}

void SubSysMgr::OprTeamPveResponse(Ref<FromServerData>) {
  Ref<VornCore> core = VornCore::GetInstance();
  if (!core->team_info_ || !core->team_members_) return;
  constexpr int waiting = 0, ready = 1, refused = 2;
  Ref<TeamMatchDialog> dialog = TeamMatchDialog::GetInstance();
  auto closeUp = [&] {
    dialog->HideWaitingDialog();
    TeamInviteShowDialog::GetInstance()->Destroy();
  };
  std::int64_t own = GameClient::getPlayerDBId();
  for (auto member : core->team_members_) {
    bool isOwn = member->p_id_ == own;
    if (member->ready_flag_ == refused) {
      Toast(isOwn ? Lang(3436) : Str(TextLayout::Literal(member->playerName_), Lang(3435)));
      return closeUp();
    }
    if (isOwn && member->ready_flag_ == ready) dialog->ShowWaitDialog(Lang(3437));
    if (member->leader_flag_ == 1 && member->ready_flag_ == waiting) return closeUp();
  }
}

// Neither a battle nor the live duels' own screen is left for a duel. Whoever has heard of an opponent leads
// to the choice of heroes.
void SubSysMgr::HandleStartPvp(Ref<FromServerData> data) {
  ESubSys current = GetCurSubSys();
  m_pkTargetId = 0;
  if (current == ESubSys::NONESYS || current == ESubSys::PVPSystem) return;
  if (current == ESubSys::FIELD) return;
  m_pkTargetId = data->Get<int>(0);
  m_isPKFirst = data->Get<std::uint8_t>(1);
  PubMethod::ShowPvpVSDialog({this, &SubSysMgr::VSAnimFinish});
}

void SubSysMgr::VSAnimFinish() {
  VornCore::HandleGMCmd("endPvpAnimation");
}

void SubSysMgr::HandleEnterPvpPick(Ref<FromServerData> data) {
  ESubSys current = GetCurSubSys();
  if (current == ESubSys::NONESYS || current == ESubSys::PVPSystem) return;
  if (current == ESubSys::FIELD) return;
  if (!GameClient::getPvpTargetData()) return Toast(3438);
  int target = std::exchange(m_pkTargetId, 0);
  if (data->Get<std::uint8_t>(0) != 1 || !target) return;
  PubMethod::ChangeSys(
      New<PVPHeroChooseSysPara>(true, m_isPKFirst, target, FieldEnterType::PK, duelFormation));
}

// --- Expired fashion: one dialog after another, in the lobby or on the player's screen.

void SubSysMgr::HandleEquipFashion(Ref<FromServerData> data) {
  if (data->Get<int>(3) <= 0) return;
  m_timeOutFashions.Enqueue(data->Get<int>(4));
  ResetPlayerFashion();
  ShowFashionTimeOutTips();
}

void SubSysMgr::HandleRemoveEquipWings(Ref<FromServerData> data) {
  bool wornTimeOut = data->Get<int>(4) > 0;
  if (!wornTimeOut && data->Get<int>(2) <= 0) return;
  m_timeOutWings.Enqueue(data->Get<int>(3));
  if (wornTimeOut) ResetPlayerFashion();
  ShowFashionTimeOutTips();
}

void SubSysMgr::HandleDeleteFashion(Ref<FromServerData> data) {
  if (data->Get<int>(1) <= 0) return;
  m_timeOutFashions.Enqueue(data->Get<int>(2));
  ShowFashionTimeOutTips();
}

void SubSysMgr::ResetPlayerFashion() {
  if (GetCurSubSys() == ESubSys::LOBBY) PubMethod::ResetLocalLobbyPlayerFashion();
}

void SubSysMgr::ShowFashionTimeOutTips() {
  ESubSys current = GetCurSubSys();
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  if ((current != ESubSys::LOBBY && current != ESubSys::PlayerSystem) || dialogs->IsAsking()) return;
  Text name, color = "ffffff";
  auto take = [&](auto row, int quality) {
    name = row->name_;
    color = PubMethod::GetHexColorString(PubMethod::GetQualityColor(quality));
  };
  if (m_timeOutFashions.Count() > 0) {
    if (auto fashion = GameClient::getFashionData(m_timeOutFashions.Dequeue()))
      take(fashion, fashion->quality_);
  } else if (m_timeOutWings.Count() > 0) {
    if (auto wings = GameClient::getWingsData(m_timeOutWings.Dequeue())) take(wings, wings->quality_);
  }
  if (name.IsEmpty()) return;
  dialogs->ShowTextDialog(Str("[", color, "]", name, "[-]", Lang(3444)),
                          {this, [this] { ShowFashionTimeOutTips(); }}, TextDialogType::OneBtn,
                          hintDialogDepth);
}

// --- Systems that the server opens and closes.

void SubSysMgr::HandleClosedSystems(Ref<FromServerData>) {
  if (!m_curSubSys) return;
  auto type = PubMethod::GetELimitSystemType(New<ChangeSysPara>(GetCurSubSys()));
  Text refusal = PubMethod::IsServerCloseSys(type, false);
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  if (auto open = dialogs->GetCurSysDialogOpened()) {
    for (auto dialog : open) {
      if (!refusal.IsEmpty()) break;
      auto limit = static_cast<GameClient::ELimitSystemType>(PubMethod::GetDialogLimitType(dialog));
      refusal = PubMethod::IsServerCloseSys(limit, false);
    }
  }
  if (!refusal.IsEmpty()) {
    dialogs->ShowTextDialog(refusal, false, nullptr, TextDialogType::OneBtn, closedDialogDepth);
  }
}

void SubSysMgr::HandleRestStatus(Ref<FromServerData> data) {
  Ref<VNDataMgr> store = VornCore::GetInstance()->GetDataMgr();
  store->m_activities = data->Get<Map<int, Ref<ActivityInfo>>>(0);
  GrouponSysMrg::GetInstance()->isShow = store->IsRunning(GameClient::ActivityType_GroupPurchase);
  LuckyCatSys::isShow = store->IsRunning(GameClient::ActivityType_FortuneCat);
  IndianaSys::isShow = store->IsRunning(GameClient::ActivityType_Snatch);
}

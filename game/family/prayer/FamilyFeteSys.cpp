/*
 * Runs the family's prayer from entering its scene to the way back to the lobby. EnterSys loads
 * the scene, and OnLevelLoaded then creates the sage's animator and the screen; until that is done
 * both are null, which the handlers test for. A prayer alternates between server and animation:
 * the start is granted, the first clip plays out, the award is asked for, the second clip plays
 * out, and the rewards show. Two flags guard it: m_played forbids leaving through the back button,
 * and m_isClickFeteBtn, when false, forbids another prayer.
 */
#include "game/family/prayer/FamilyFeteSys.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "engine/draw/TextLayout.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/core/VornCore.h"
#include "game/family/prayer/FamilyFeteSysPara.h"
#include "game/family/prayer/FamilyFeteSysPredefine.h"
#include "game/family/prayer/FamilyFeteSysUI.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/model/Player.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using namespace FamilyFeteSysPredefine;

FamilyFeteSys::FamilyFeteSys() : SubSysBase(ESubSys::FamilyFeteSys) {}

void FamilyFeteSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleFamilyEnterPrayRsp, &FamilyFeteSys::OnEntered);
  On(ServerEvents::handleFamilyPrayActiveCmd, &FamilyFeteSys::RefreshData);  // on a new day
  On(ServerEvents::handleFamilyPrayLog, &FamilyFeteSys::OnLog);
  On(ServerEvents::handleFamilyStartPrayRsp, &FamilyFeteSys::OnStarted);
  On(ServerEvents::handleFamilyPrayAwardRsp, &FamilyFeteSys::OnAward);
}

// --- Coming and going.

void FamilyFeteSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // The prayer may be closed by the time the player arrives, in which case the system ends at once
  // and returns to the lobby.
  if (!GetFamilyActiveOpen(FamilyEvent::Prayer)) {
    ExitSys();
    return ExitToLobby(LevelIdx::LOBBY);
  }
  m_time = Clock::GameTime();
  // Clears what an earlier visit may have left behind, such as a prayer cut short, so that the
  // button and the way back work again.
  m_needSet = m_played = false;
  m_requestLog = m_isClickFeteBtn = true;
  if (!Cast<FamilyFeteSysPara>(para)) return;
  // Set before the load begins: OnLevelLoaded goes on only while it is set, and ExitSys uses it to
  // decide whether the server must be told.
  m_isEntered = true;
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(
      Text(m_sceneName), Callback<Text>{this, &FamilyFeteSys::OnLevelLoaded});
  // Asked for while the scene loads. Lines that come before the screen exists gather in m_logs,
  // and OnLevelLoaded hands them over.
  VornCore::HandleGMCmd("familyPrayLogs");
}

void FamilyFeteSys::OnLevelLoaded(Text) {
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  // The player may have left while the scene was loading; nothing may be built then, since ExitSys
  // has already cleaned up.
  if (!m_isEntered) return;
  auto sage = World::FindActive(m_zuociStr);
  auto animator = sage ? sage->First<Animator>() : nullptr;
  auto clips = List<Ref<Clip>>::New();
  // The order matters: the lengths below are taken from the first and second entries.
  for (const char* name : {m_fetingAnimName, m_fetSuccessAnimName, m_zuociPanthIdleName}) {
    auto clip = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Clip>(name);
    if (clip) clips.Add(clip);
  }
  // A clip that was not found is not added and would shift the ones after it, so anything short of
  // three ends here, before the lengths are read.
  if (!animator || clips.Count() < 3) return;
  m_fetingLength = clips[0]->GetLength();
  m_fetsuccessLength = clips[1]->GetLength();
  m_player = New<VNAnimatorController>(animator, clips, Text("TemplateController"));
  m_player->play(m_zuociPanthIdleName);
  m_ui = New<FamilyFeteSysUI>(this);
  m_ui->SetLogs(m_logs);
  RefreshData(game_client_->family_pray_);
  ShowEmptyTips(true);
}

// Whoever is called away in the middle of a prayer leaves the altar as well.
void FamilyFeteSys::ExitSys() {
  SubSysBase::ExitSys();
  // The exchange clears the flag as it reads it, so the leave command goes out once per entry, and
  // not at all if the player never got in.
  if (std::exchange(m_isEntered, false)) VornCore::HandleGMCmd("familyLeavePray");
  // Must come before the animator is released: ShowAward uses m_player after its wait without
  // testing it.
  VornCore::GetInstance()->StopCoroutine(m_task);
  m_logs.Clear();
  if (m_player) std::exchange(m_player, nullptr)->ReleaseAnimatorController();
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

void FamilyFeteSys::OnBack() {
  if (m_played) return Toast(647);  // "Please wait until the prayer is over"
  ExitToLobby(LobbySceneMgr::m_curIdx);
}

// Tears down the lobby's scenes and loads the given level. The warehouse for donations opens only
// in the callback, after ToLobby, because it is shown on top of the lobby.
void FamilyFeteSys::ExitToLobby(LevelIdx level, bool toDonate) {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  auto scenes = LobbySceneMgr::GetInstance();
  scenes->HideSceneInfoAll();
  scenes->DestroyAll();
  auto loaded = [=](int) {
    LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
    PubMethod::ToLobby(false);
    if (toDonate) FamilyWareHouseSys::GetInstance()->Enter();
  };
  LobbySceneMgr::LoadLobbyLevel({this, loaded}, false, level);
}

void FamilyFeteSys::GoToDonate() {
  // A text that is not empty is the reason donating is closed; the player sees it and stays at the
  // prayer.
  Text closed = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_FamilyDonate, true, true);
  if (!closed.IsEmpty()) return Toast(closed);
  ExitToLobby(LobbySceneMgr::m_curIdx, true);
}

// --- What the screen shows.

void FamilyFeteSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (!m_ui) return;
  double now = Clock::GameTime();
  if (m_time > now) {
    m_ui->SetCantClickBtnState(Str(static_cast<int>(m_time - now), Lang(646)));  // "s (behind a number..."
    m_needSet = true;
  } else if (std::exchange(m_needSet, false)) {
    RefreshData(game_client_->family_pray_);
  }
}

void FamilyFeteSys::RefreshData(Ref<FamilyPray_Active> pray) {
  // Answers may arrive before the screen exists and can be dropped here, as OnLevelLoaded draws
  // from the stored prayer once it is ready.
  if (pray && m_ui) m_ui->SetData(New<FamilyFeteSysData>(*pray));
}

void FamilyFeteSys::ShowEmptyTips(bool show) {
  if (m_ui) m_ui->SetEmptyTips(show, FamilyFeteConfigMap::GetStrContent(FeteSysCntType::Talk));
}

// Fills the log template: {0} is the name, {1} the count and {2} the rewards, each written as
// colour, name, "*" and amount, so two rewards read like "[..]A*2[-]、[..]B*1[-]". The name goes in
// last, so that a name containing "{1}" or "{2}" is not itself filled in.
static Text GetLogInfo(const Text& playerName, int count, const List<Ref<PlayerReward>>& rewards) {
  Text things = "";
  for (const auto& thing : PubMethod::GetItemNormalDataList(rewards))
    things = Str(things, things.IsEmpty() ? "" : "、", "[", thing->QualityColor.Hex(), "]", thing->ItemName,
                 "*", thing->ItemCount, "[-]");
  return FamilyFeteConfigMap::GetStrContent(FeteSysCntType::Log)
      .Replace("{1}", Str(count))
      .Replace("{2}", things)
      .Replace("{0}", TextLayout::Literal(playerName));
}

void FamilyFeteSys::InsertLog(const Text& name, int count, const Rewards& rewards) {
  Text line = GetLogInfo(name, count, rewards);
  if (m_logs.Count() > getGlobalVar(m_luaLogCountStr)) m_logs.RemoveAt(0);
  // A line whose text equals one already kept is not added, and the screen is left as it is.
  if (m_logs.Contains(line)) return;
  m_logs.Add(line);
  RefreshData(game_client_->family_pray_);
  if (m_ui) m_ui->SetLogs(m_logs);
}

// --- A prayer.

void FamilyFeteSys::OnStartFete(FamilyFeteErrorType refusal) {
  ShowEmptyTips(false);
  if (m_time > Clock::GameTime()) return;
  // Tested before the refusal, so while a prayer is under way the player is told to wait, whatever
  // else is lacking.
  if (!m_isClickFeteBtn) return Toast(647);  // "Please wait until the prayer is over"
  if (refusal == FamilyFeteErrorType::NoFeteCount) return Toast(650);  // "No prayers left"
  // Too few coins lead to a dialog on how to get them; its button goes to the donations.
  if (refusal == FamilyFeteErrorType::NoContr) {
    auto toDonate = [this](DialogEventType event, Value) {
      if (event == DialogEventType::ToggleBtn) GoToDonate();
    };
    return PublicDialogSys::GetInstance()->ShowGetPathDialog(ERewardType_FamilyPrayCoin, {this, toDonate},
                                                             true);
  }
  // The remaining refusals end here without a message.
  if (refusal != FamilyFeteErrorType::None) return;
  m_time = Clock::GameTime();
  // Both change before the command goes out: the button is locked until an answer frees it, and
  // OnLog will hold back the player's own line instead of showing it.
  m_requestLog = m_isClickFeteBtn = false;
  VornCore::HandleGMCmd("familyStartPray 1");
  PubMethod::PlaySound(AudioType::Sound_FeteStart);
}

// One task at a time: the previous one is stopped, so the waits of two prayers cannot overlap.
void FamilyFeteSys::Run(const TaskMaker& task) {
  VornCore::GetInstance()->StopCoroutine(m_task);
  m_task = VornCore::GetInstance()->StartMyCoroutine(task);
}

void FamilyFeteSys::OnStarted(std::int32_t ret) {
  m_isClickFeteBtn = ret != FamilyResult::Done;  // who was refused may try again
  RefreshData(game_client_->family_pray_);
  if (ret || !m_player) return;
  // From here OnBack refuses to leave, until the award is refused or ShowAward has waited out its
  // clip.
  m_played = true;
  m_player->play(m_fetingAnimName);
  PubMethod::PlaySound("Sound_FamilyFete_Start");
  Run({this, &FamilyFeteSys::Pray});
}
// Waits out the whole praying clip before asking for the award, so the answer cannot cut the
// movement short.
Task FamilyFeteSys::Pray() {
  co_await Seconds(m_fetingLength);
  VornCore::HandleGMCmd("familyPrayAward");
}

void FamilyFeteSys::OnAward(std::int32_t ret, Rewards rewards) {
  if (!m_player) return;
  // A refused award has no second clip and no dialog that could free the button, so both flags are
  // reset here and the sage returns to idling.
  if (ret) {
    m_played = false;
    m_isClickFeteBtn = true;
    return m_player->play(m_zuociPanthIdleName);
  }
  m_player->play(m_fetSuccessAnimName);
  PubMethod::PlaySound("Sound_FamilyFete_Box");
  // The lambda copies the list reference, and the task takes it by value, because the rewards are
  // needed long after this handler has returned.
  Run({this, [=, this] { return ShowAward(rewards); }});
}
Task FamilyFeteSys::ShowAward(Rewards rewards) {
  co_await Seconds(m_fetsuccessLength);
  m_played = false;
  // Name and count were put aside by OnLog; the rewards are those of the award itself.
  InsertLog(m_playerName, m_prayCount, rewards);
  // Leaving is allowed again already, but the next prayer has to wait until this dialog calls
  // back.
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true, {this, [this] { m_isClickFeteBtn = true; }});
  m_player->play(m_zuociPanthIdleName);
  ShowEmptyTips(true);
}

// --- Answers.

void FamilyFeteSys::OnEntered(std::int32_t, Ref<FamilyPray_Active> pray) {
  RefreshData(pray);
}

// The player's own prayer is told when its rewards show.
void FamilyFeteSys::OnLog(std::int64_t prayer, Text name, std::int32_t count, Rewards rewards) {
  auto own = game_client_->family_player_;
  // While m_requestLog is true, or when the prayer is another member's, the line shows at once.
  // Otherwise it would give away the rewards before the sage has finished.
  if (m_requestLog || !own || prayer != own->player_id_) return InsertLog(name, count, rewards);
  m_playerName = name;
  m_prayCount = count;
  // Only one line is held back for each prayer started; later ones show at once again.
  m_requestLog = true;
}

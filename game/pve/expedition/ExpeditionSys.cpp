/*
 * Runs the expedition from entry to exit: it builds screens and scene, turns touches into text
 * commands for the native library, and redraws when the library's events come. EnterSys loads the
 * scene and only then asks for the state with updateExpInfo. HandleFinishCreateExpedition brings
 * in the rival of the current node, while HandleExpeditionSelectInfoCmd offers three to choose
 * from. The rival's record stays in m_sexpedition_info, from which the title and the battle dialog
 * are filled.
 */
#include "game/pve/expedition/ExpeditionSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/PveData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/Player.h"
#include "game/pve/expedition/ExpeditionAddHpUI.h"
#include "game/pve/expedition/ExpeditionBlackStyleUI.h"
#include "game/pve/expedition/ExpeditionDegrees.h"
#include "game/pve/expedition/ExpeditionDialogs.h"
#include "game/pve/expedition/ExpeditionPayBoxes.h"
#include "game/pve/expedition/ExpeditionScene.h"
#include "game/pve/expedition/ExpeditionSysUISys.h"
#include "game/pve/preparation/EnemySquadDialogUIMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;
using Dialog = EExpeditionDialogType;

namespace {

// The index is also the number of the choice that getExpeditionSelectInfo is asked for, so the
// order from easy to hard matters.
constexpr const char* starLuaVars[] = {"GV_Expedition_star_easy", "GV_Expedition_star_normal",
                                       "GV_Expedition_star_hard"};

}  // namespace

ExpeditionSys::ExpeditionSys() : SubSysBase(ESubSys::Expedition) {}

int ExpeditionSys::GetExpeditionResetTimes() {
  // The configured number plus what getRestCounts adds for this kind of scene.
  return TruncateToInt(getGlobalVar("GV_ExpeditionTimes")) + getRestCounts(ESceneType_Expedition);
}
int ExpeditionSys::GetExpeditionRemain() {
  return GetExpeditionResetTimes() - game_client_->player_->expedition_reset_times_;
}

// --- Coming and leaving.

void ExpeditionSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleFinishCreateExpedition, &ExpeditionSys::HandleFinishCreateExpedition);
  On(ServerEvents::HandleExpeditionSelectInfoCmd, &ExpeditionSys::HandleExpeditionSelectInfoCmd);
  On(ServerEvents::handleExpRefresh, &ExpeditionSys::HandleExpRefresh);
  On(ServerEvents::handleExpReward, &ExpeditionSys::HandleExpReward);
  On(ServerEvents::handleExpeditionAddHpEnd, &ExpeditionSys::HandleAddHpEnd);
  On(ServerEvents::handleExpeditionRoundReward, &ExpeditionSys::HandleRoundReward);
  On(ServerEvents::handleExpeditionStarReward, &ExpeditionSys::HandleStarReward);
  On(ServerEvents::handleExpeditionReviveCard, &ExpeditionSys::HandleReviveCard);
}

void ExpeditionSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  GuideSys::CheckGuide(ESubSys::Expedition, nullptr, false);
  if (DoubleRevenueSys::GetInstance()->sysType == ELimitSystemType_Expedition)
    VornCore::GetInstance()->GetDataMgr()->doubleSecret42 = true;
  auto player = game_client_->player_;
  // Nothing has been built yet at this point. UpdateSys and ExitSys both allow for screens and a
  // scene that are null.
  if (!player) return;
  // The members outlive a visit, so what an earlier one left is cleared: the finds of a sweep, a
  // Next button still waiting, and a skill that was being bought.
  m_finds.reset();
  m_nextBtnCooling = false;
  m_pickSkillId = m_pickSkillNodeId = -1;
  m_payBoxEnable = TruncateToInt(getGlobalVar("GV_ExpeditionPayBoxEnable")) != 0;
  m_maxNodeId = ExpeditionDegrees::NodeCount();
  m_curNodeId = player->expedition_node_id_;
  m_expeditionUi = New<ExpeditionSysUISys>(Ref<IExpeditionUICallBack>(this));
  m_expeditionBlackStyleUI = New<ExpeditionBlackStyleUI>(Ref<IExpeditionUICallBack>(this));
  // The attack button follows the rival: hidden while he is absent or walking in, shown once he
  // waits. The test is needed because ExitSys drops the UI before the scene, whose Destroy calls
  // this once more.
  m_scene = New<ExpeditionScene>(Callback<bool>{this, [this](bool show) {
                                                  if (m_expeditionUi) m_expeditionUi->ShowAttackBtn(show);
                                                }});
  Follow(m_expeditionUi->GetRoot(), {this, &ExpeditionSys::Fill});
  // Stays on until HandleFinishCreateExpedition takes it off.
  m_expeditionUi->EnableShelter(true);
  auto enter = [] {
    VornCore::EnterScene("expedition_scene");
    VornCore::HandleGMCmd("updateExpInfo");
  };
  // The state is asked for only after the level is there, because the answer may call CardShow,
  // which needs the level's spot for the rival.
  m_scene->LoadExpeditionScene(m_curNodeId, {this, enter});
}

void ExpeditionSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_scene) m_scene->Update(time);
}

void ExpeditionSys::ExitSys() {
  SubSysBase::ExitSys();
  auto close = [](auto& screen) {
    // The member is null before Destroy runs, so anything called from within finds no
    // half-destroyed screen.
    if (auto old = std::exchange(screen, nullptr)) old->Destroy();
  };
  close(m_expeditionUi);
  close(m_expeditionAddHpUI);
  close(m_respawnPanel);
  close(m_expeditionPassRewardUI);
  close(m_expeditionBlackStyleUI);
  close(m_expeditionPayBoxUI);
  close(m_scene);
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

void ExpeditionSys::ExitExpedition() {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  // The rival goes before the lobby loads; the other screens stay until ExitSys.
  m_scene->DestoyAllPlayer();
  auto leave = [] {
    VornCore::GetInstance()->GetDataMgr()->m_sceneData = nullptr;
    PubMethod::NormalBackToLastSysCall();
  };
  LobbySceneMgr::LoadLobbyLevel({this, leave}, false, LevelIdx::LOBBY);
}

void ExpeditionSys::OnBackBtn() {
  // What Back does depends on the dialog in the frame. Without a frame it counts as None and
  // leaves the expedition.
  switch (m_expeditionBlackStyleUI ? m_expeditionBlackStyleUI->GetCurType() : Dialog::None) {
    case Dialog::SkillPick:
      // The skills on offer belong to the node just won, one behind the current: at node 5 the
      // offer of node 4 is declined. The update afterwards asks what comes next.
      VornCore::HandleGMCmd(Str("cancleSkillSel ", m_curNodeId - 1));
      m_expeditionBlackStyleUI->Hide();
      return VornCore::HandleGMCmd("updateExpInfo");
    case Dialog::LevelPick:
      return Ask(Lang(601), {this, &ExpeditionSys::ExitExpedition});  // "Leave without choosing an opponent?"
    case Dialog::StarReward:
      return m_expeditionBlackStyleUI->Hide();
    default:
      ExitExpedition();
  }
}

// --- How far the player is.

void ExpeditionSys::Fill() {
  auto player = game_client_->player_;
  m_curNodeId = player->expedition_node_id_;
  // The run is over when the node lies outside 1 to m_maxNodeId. The step shown is then the last
  // one, so the display doesn't go past the end.
  bool isPass = m_curNodeId < 1 || m_curNodeId > m_maxNodeId;
  ExpeditionData data;
  data.m_chances = GetExpeditionRemain();
  data.m_totalStep = m_maxNodeId;
  data.m_curStep = isPass ? m_maxNodeId : m_curNodeId;
  data.m_normal = player->expedition_difficulty_type_ == 0;
  data.m_challengerName = m_sexpedition_info.playerName_;
  data.m_degreeLabel = ExpeditionDegrees::LabelOf(data.m_curStep);
  data.m_starNum = getExpTotalStar();
  m_expeditionUi->SetData(data);
  m_expeditionUi->ShowTitle(!isPass);
  m_expeditionUi->EnableChallengeBtn(!isPass);
  m_expeditionUi->ShowPassPanel(isPass);
  // A sweep reaches as far as both the VIP level and the player's last run allow: with 10 from VIP
  // and 8 from the last run it leads to node 8.
  m_canMopupNode =
      std::min(TruncateToInt(getVipFuncNum(player->player_vip_level_, EVipFuncType_ExpeditionMopup)),
               player->last_expedion_node_);
  // There must be something to sweep: with a target of 8 a player at node 3 may, one at node 8 may
  // not. The VIP level must also grant sweeps at all.
  m_canMopUp = m_curNodeId >= 1 && m_canMopupNode >= 2 && m_curNodeId < m_canMopupNode &&
               getVipFuncNum(player->player_vip_level_, EVipFuncType_MopExpedition) > 0;
  m_expeditionUi->ShowMopUpBtn(m_canMopUp);
  RefreshRewardStates();
  RefreshBuffInfo();
  m_expeditionUi->RepositionBtnOnRight();
}

void ExpeditionSys::HandleFinishCreateExpedition() {
  m_expeditionBlackStyleUI->Hide();
  // The choice has been made. With the list gone, declining a sweep later won't open it again.
  m_levelPickData = nullptr;
  m_expeditionUi->EnableShelter(false);
  m_curNodeId = game_client_->player_->expedition_node_id_;
  // After a finished run the node can be below 1; the last node's rival is read instead.
  bool isThere = getExpeditionInfo(m_curNodeId < 1 ? m_maxNodeId : m_curNodeId, m_sexpedition_info,
                                   m_card_display_infos);
  // The library has no rival for a node that is still to be fought, so it is asked to draw one
  // anew.
  if (!isThere && m_curNodeId > 0) VornCore::HandleGMCmd("rerandExpeditionNode");
  // Outside the ladder nobody is called in.
  if (m_curNodeId >= 1 && m_curNodeId <= m_maxNodeId) m_scene->CardShow(m_sexpedition_info);
}

void ExpeditionSys::HandleExpeditionSelectInfoCmd() {
  // A fresh list each time. It must be full before the sweep is offered, since declining the sweep
  // opens it.
  m_levelPickData = m_levelPickData.New();
  for (int i = 0; i < static_cast<int>(std::size(starLuaVars)); ++i) {
    // Declared inside the loop, so nothing of one rival carries over to the next.
    SExpeditionInfo rival;
    getExpeditionSelectInfo(i, rival);
    m_levelPickData.Add({i, Str(getGlobalVar(starLuaVars[i])), rival.playerName_, Str(rival.fight_ability_),
                         rival.headIcon_id_});
  }
  // Works out m_canMopUp, which the next test reads.
  Fill();
  // The first choice after a restart offers the sweep instead, once. The flag is cleared first, so
  // the next event of this kind goes straight to the choice of rivals.
  if (m_needShowMopUp && m_canMopUp) {
    m_needShowMopUp = false;
    return ShowMopUpTextDialog();
  }
  DialogShow(Dialog::LevelPick, m_levelPickData);
}

// --- The battle.

void ExpeditionSys::OnChallengeBtn() {
  auto data = New<EnemySquadDialogData>();
  data->m_canFight = true;
  data->headIcon_id_ = m_sexpedition_info.headIcon_id_;
  data->m_playerIcon = PubMethod::GetPlayerTextureIconById(m_sexpedition_info.headIcon_id_);
  data->m_playerLevel = m_sexpedition_info.player_level_;
  data->m_playerName = m_sexpedition_info.playerName_;
  data->m_playerVipLevel = m_sexpedition_info.player_vip_level_;
  data->m_fightNum = m_sexpedition_info.fight_ability_;
  data->m_playerID = m_sexpedition_info.db_player_id_;
  // The list is null until getExpeditionInfo has filled it; the dialog then simply has no heroes.
  if (m_card_display_infos) {
    for (const auto& hero : m_card_display_infos)
      data->enemySquadMemberDatas.Add(New<EnemySquadMemberData>(hero, true, false));
  }
  EnemySquadDialogUIMgr::GetInstance()->ShowDialog(data, {this, &ExpeditionSys::Forward});
  GuideSys::ExcuteNextGuide();
}

void ExpeditionSys::Forward() {
  // Rival and dialog are taken down before the change to the formation screen.
  m_scene->DestoyAllPlayer();
  EnemySquadDialogUIMgr::GetInstance()->Destory();
  PubMethod::ChangeSys(
      New<FormationSysPara>(true, FieldEnterType::Expedition, "requestExpedition", EArmyForm_Expedition));
}

// --- Beginning anew. Rewards for stars come first.

void ExpeditionSys::OnResetBtn() {
  // "Star rewards wait. Take them all first."
  if (HasStarRewardCanGet())
    return Notice(Lang(602), {this, [] { VornCore::HandleGMCmd("getExpAllStarReward"); }});
  // Reached only when no star reward is waiting.
  if (GetExpeditionRemain() < 1) return Toast(604);         // "No restarts left"
  Ask(Lang(603), {this, &ExpeditionSys::ResetExpedition});  // "Begin again at the first pass? The..."
}

void ExpeditionSys::ResetExpedition() {
  auto reset = [this] {
    VornCore::HandleGMCmd("resetExpedition");
    // Read by HandleExpeditionSelectInfoCmd, which then offers the sweep before the choice of
    // rivals.
    m_needShowMopUp = true;
  };
  // A new run starts at node 1, so its level is loaded first and the reset is sent once it's
  // there.
  m_scene->LoadExpeditionScene(1, {this, reset});
}

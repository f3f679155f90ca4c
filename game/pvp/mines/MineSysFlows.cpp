// What happens in the mines: miners in the scene, the own mine from its beginning to its last box, raids and
// revenge.
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/MineResults.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/native/Client.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/import/Competition.h"
#include "game/native/model/Player.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pvp/mines/MineChangeSysPara.h"
#include "game/pvp/mines/MinePointManager.h"
#include "game/pvp/mines/MineRecordUI.h"
#include "game/pvp/mines/MineSceneUI.h"
#include "game/pvp/mines/MineSys.h"
#include "game/pvp/mines/MineUIManager.h"
#include "game/pvp/mines/MinerInfoUI.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using VNEnum::PlayerSceneEnum;

namespace {

Ref<MinePointManager> Points() {
  return MinePointManager::GetInstance();
}

Text FamilyLine(const LobbyPlayerInfo& info) {
  // The line break belongs to the family line itself, so for a miner without a family the name
  // starts on the first line.
  return info.faminlyName.IsEmpty() ? Text("")
                                    : Str("[00d2ff]<", TextLayout::Literal(info.faminlyName), ">[-]\n");
}

void SetSkill(const Ref<LobbyPlayerBase>& player, int skill) {
  // A figure already showing this skill is left alone, so a repeated call doesn't hand
  // SetPlayerSkill the same one again.
  if (player->CurrentSkillID() != skill) player->SetPlayerSkill(skill);
}

// How often one was robbed picks the pose: 0, 1 and 2 index the table, 3 or more give Dead. That
// check has to come first, as it also keeps the index inside the table. It holds for mushrooms
// too, whose pickers otherwise look the same after 0, 1 or 2 raids.
int SkillOfMiner(const PlayerMineInfoData& miner) {
  constexpr int digging[] = {LobbyPlayerInfo::Mining, LobbyPlayerInfo::Mining_RobbedOne,
                             LobbyPlayerInfo::Mining_RobbedOneMore};
  if (miner.robbedTimes >= std::size(digging)) return LobbyPlayerInfo::Dead;
  return miner.mineralType == EMineralType_Mushroom ? LobbyPlayerInfo::Picking : digging[miner.robbedTimes];
}

}  // namespace

// --- Miners in the scene.

void MineSys::PutMyself() {
  // The old figure goes first, so that the new one replaces it. The place and pose are set by the
  // handler, which asks for the own figure again instead of holding on to one.
  People()->DestroyMyPlayer();
  auto ready = [this] { setMinerState(People()->getMyPlayer()); };
  People()->addPlayerInfo(PlayerSceneEnum::MinePlayer, m_myMineInfoData, true, true, {this, ready});
}

// Puts a figure at a mining point and gives it the pose for its state. Callers hand over the
// result of getMyPlayer() unchecked, so null has to be accepted here.
void MineSys::setMinerState(Ref<LobbyPlayerBase> player) {
  if (!player) return;
  bool isMe = player == People()->getMyPlayer();
  auto info = player->GetPlayerInfo();
  Text name = Str(FamilyLine(*info), TextLayout::Literal(info->m_playerName));
  // In the plunder place the player only walks about: this branch leaves before a point is looked
  // up or marked, and m_myPoint stays as it was.
  if (isMe && IsInPlunderPlace()) {
    SetSkill(player, LobbyPlayerInfo::Idle);
    return player->PlayerHeadLabelInfo(name);
  }
  auto miner = Cast<PlayerMineInfoData>(info);
  if (!miner) return;
  auto state = EMinePlayerStatus(getMineCurState(miner->m_dbPlayerID));
  if (state == EMinePlayerStatus_None) return;
  if (isMe && m_myPoint) m_myPoint->m_isEnough = false;  // so that it is found again
  // Only the player asks for the place stored in his record. For others -1 is passed, so where
  // they stand doesn't come from their minePos.
  auto point = Points()->GetMinePointInfo(miner->mineralType, isMe ? miner->minePos : -1);
  if (!point) {
    return EngineLog(LogLevel::Warning, Str("找不到矿点:   ", miner->m_playerName, " type ",
                                            ToInt(miner->mineralType), " pos ", miner->minePos));
  }
  if (isMe) {
    // HandleMinePlayerMiningRewardCmd needs this index, together with the mineral, to find the
    // place again and free it.
    m_playerPosIndex = point->m_index;
    m_myPoint = point;
  }
  player->SetPlayerTransform(point->m_playMinePos);
  // Marks the place as taken: OnMineItemBtn turns the player away from a point with this flag,
  // until taking the yield or a reset of the points frees it.
  point->m_isEnough = true;
  // Being done comes before having been robbed: a miner robbed three times who is done shows Win
  // and not Dead, and gets no worn-out line.
  if (state == EMinePlayerStatus_Done) return SetSkill(player, LobbyPlayerInfo::Win);
  SetSkill(player, SkillOfMiner(*miner));
  if (player->CurrentSkillID() == LobbyPlayerInfo::Dead)
    player->PlayerHeadLabelInfo(Str(name, "\n", Lang(1800)));  // "Worn out... (below the name of who was..."
}

// There is always room left for the player.
bool MineSys::addSomeMiner(Ref<PlayerMineInfoData> data) {
  // With 2 places left of this mineral one goes to the newcomer and one stays; with 1 left the
  // newcomer is turned away.
  if (Points()->getMineLeftCountByType(data->mineralType) < 2) return false;
  if (getMineCurState(data->m_dbPlayerID) == EMinePlayerStatus_None) return false;
  // Only the name is captured and the figure looked up when the handler runs, as it may have been
  // removed since. It starts hidden; freshPlayersShow shows it once the player is near enough.
  auto ready = [this, name = data->m_playerName] {
    auto player = People()->GetOtherPlayerBase(name, PlayerSceneEnum::MinePlayer);
    if (!player) return;
    setMinerState(player);
    player->UpdatePlayer(0);
    player->ShowPlayerAndUI(false);
  };
  People()->addPlayerInfo(PlayerSceneEnum::MinePlayer, data, false, true, {this, ready});
  return true;
}

// Shows the miners nearer than 30 to the player and hides the rest, so one at exactly 30 is
// hidden. Without an own figure there is nothing to measure from, and all stay as they are.
void MineSys::freshPlayersShow() {
  constexpr float sight = 30;
  auto me = People()->getMyPlayer();
  if (!me) return;
  for (const auto& player : People()->getPlayersByType(PlayerSceneEnum::MinePlayer).Values())
    player->ShowPlayerAndUI(Distance(player->GetPlayerPos(), me->GetPlayerPos()) < sight);
}

void MineSys::clickMinePoint(Text colliderName) {
  constexpr float reach = 5;
  // Kept in a member because OnMineItemBtn later takes the mineral and the index for its command
  // from it.
  m_selectMinePointInfo = Points()->GetMinePointInfo(colliderName);
  auto me = People()->getMyPlayer();
  if (!m_selectMinePointInfo || !me) return;
  auto mineral = MineralInfo::Of(m_selectMinePointInfo->m_mineraType);
  bool isNear = Distance(m_selectMinePointInfo->m_boxCollider->Position(), me->GetPlayerPos()) < reach;
  if (!mineral || !isNear) return;
  m_ui->minePointCheckUI->showPointInfoUI(mineral);
  // Hands on the collider's name and not the point, so that opening again repeats the look-up and
  // the check of the distance.
  Visit::OpensAgain(m_ui->minePointCheckUI->Window(), {this, [=, this] { clickMinePoint(colliderName); }});
}

// Each answer of a search is one miner, the first after a new search clears the place.
void MineSys::HandlePlayerMineInfoCmd(Ref<PlayerMineInfoData> data, bool isSelf) {
  // Leaves before the flag below is touched: an own record that arrives during a search must not
  // clear the place in the stead of the first miner found.
  if (isSelf) return HandleMyMine(data);
  // Reads and resets the flag in one step. If a search brings five miners, the first one clears
  // the place and is then added like the other four.
  if (std::exchange(m_waitRequestPlayer, false)) {
    People()->DestroyPlayerByType(PlayerSceneEnum::MinePlayer);
    Points()->ResetPointDic();
    if (!IsInPlunderPlace()) setMinerState(People()->getMyPlayer());  // keeps the own place
    if (m_ui) m_ui->mineSceneUI->ShowRefreshParticle();
    m_otherMinePlayers.Clear();
  }
  // Kept even when no figure can be put up now, because the main screen is open or the level still
  // loads.
  m_otherMinePlayers.Set(data->m_playerID, data);
  if (m_ui && !m_ui->mineMainUI->IsShown() && !m_isLoadingLevel) addSomeMiner(data);
}

void MineSys::HandleMyMine(const Ref<PlayerMineInfoData>& data) {
  // The record is taken over in any case; the figure and the mining screens follow only when the
  // scene can be seen.
  m_myMineInfoData = data;
  data->m_petCharacterInfo = PetDataHelper::GetPetCharacterInfo(PetDataHelper::GetPlayerFollowPet(), true);
  if (!m_ui || m_ui->mineMainUI->IsShown() || m_isLoadingLevel) return;
  PutMyself();
  if (!IsInPlunderPlace()) managePlayerMiningUI();
}

// --- The own mine.

// Who mines already goes on with the other line-up.
void MineSys::OpenDefence(const Text& beginning) {
  recordPlayerPos();
  // Gives up the target. An answer to an earlier look or lock that still comes in then finds rival
  // 0 and starts nothing.
  m_raid = {};
  auto back = New<MineChangeSysPara>(ESubSys::MineSys);
  // This command travels with the parameters for the way back from the line-up. The given
  // beginning counts only for someone who has no mine yet; otherwise the running one is updated.
  back->command = MyState() == EMinePlayerStatus_None ? beginning : Text("mine_update_mining");
  auto para = New<FormationSysPara>(true, FieldEnterType::Mine_Defend, "", EArmyForm_Mine0, -1, 1);
  para->m_specialExitSysPara = back;
  PubMethod::ChangeSys(para);
}

void MineSys::OnMineItemBtn() {
  // Asked at the press and not only when the window opens, since a miner may have been put at this
  // point in between.
  if (m_selectMinePointInfo->m_isEnough) {
    m_ui->minePointCheckUI->Show(false);
    return Toast(1820);  // "Another lord mines here"
  }
  PubMethod::PlaySound(AudioType::Sound_Drum);
  // For mineral 2 at point 5 this gives "mine_begin_mining 2 5", which OpenDefence keeps for the
  // way back.
  OpenDefence(Str("mine_begin_mining ", ToInt(m_selectMinePointInfo->m_mineraType), " ",
                  m_selectMinePointInfo->m_index));
}

void MineSys::ChangeFormationBtn() {
  OpenDefence("");
}

void MineSys::HandlePlayerBeginMiningCmd(std::uint8_t result, int mineral_type) {
  if (!m_ui || IsInPlunderPlace()) return;
  if (result == MineResult::Refused) return Toast(10111);  // "Mining can't begin here"
  if (result != MineResult::Done) return;
  // Has to be stored before the screens are filled: managePlayerMiningUI looks up the mineral to
  // show by it.
  m_myMineInfoData->mineralType = EMineralType(mineral_type);
  setMinerState(People()->getMyPlayer());
  managePlayerMiningUI();
}

void MineSys::handleUpdateMiningRspCmd() {
  if (m_ui) m_ui->minePointCheckUI->Show(false);
}

// Fills the screen that fits the state: the list of robbers when mining is done, progress and
// yield while it runs. Without a mine nothing is touched.
void MineSys::managePlayerMiningUI() {
  if (!m_myMineInfoData || !m_ui) return;
  EMinePlayerStatus state = MyState();
  if (state == EMinePlayerStatus_Done) {
    // Only raids that succeeded since this mining began. With a beginning at 1000 a raid at 1000
    // counts, while one at 999 belongs to an earlier mine.
    auto robbed = [this](auto& log) { return log->result_ && log->log_time_ >= m_myMineInfoData->beginTime; };
    if (m_robLogs) m_ui->mineFinishUI->setEnemyList(m_robLogs.FindAll(robbed));
  } else if (state == EMinePlayerStatus_Mining) {
    if (auto mineral = MineralInfo::Of(m_myMineInfoData->mineralType))
      m_ui->mineSceneUI->SetMineProgressInfo(mineral, m_myMineInfoData->m_displayInfoList);
    freshMiningUI();
  }
}

void MineSys::freshMiningUI() {
  int isCoin = 0, id = 0, amount = 0;
  // Fills its last three arguments. Just the amount is shown, and one below zero appears as 0.
  getMineCurAward(m_myMineInfoData->m_dbPlayerID, isCoin, id, amount);
  std::int64_t me = game_client_->miner_db_id_;
  // "an hour (behind a number)"
  m_ui->mineSceneUI->refreshSource(Str(getMineAwardSpeed(me), Lang(1802)), Str(std::max(amount, 0)));
  m_ui->mineSceneUI->refreshTime(PubMethod::Span(getMineLastTime(me)));
}

// Only asks for the yield. The finish screen stays open until HandleMinePlayerMiningRewardCmd
// brings the rewards and closes it.
void MineSys::OnGetReward() {
  VornCore::HandleGMCmd("mine_obtain_miningaward");
}

void MineSys::HandleMinePlayerMiningRewardCmd(List<Ref<PlayerReward>> rewards, int lottoryCnt) {
  // A no to the boxes holds for one yield only. It is reset before the check for the screens, so
  // that the next yield counts even if it arrives while they are gone.
  m_wantsNoBoxes = false;
  if (!m_ui) return;
  m_ui->mineFinishUI->Show(false);
  // "Place of mining"
  m_ui->mineSceneUI->SetSceneName(Lang(1798), "NameBg");  // without the progress
  auto data = New<MineGetRewardDialogData>();
  data->m_title = Lang(1815);    // "Mining is done"
  data->m_content = Lang(1816);  // "You took what was dug out"
  data->m_infoList = rewards;
  data->m_boxes = lottoryCnt;
  m_ui->mineRewardUI->SetGetRewardDialog(data);
  if (auto me = People()->getMyPlayer()) SetSkill(me, LobbyPlayerInfo::Idle);
  // Frees the place where the player stood, found by the mineral and the index that setMinerState
  // kept. Without this OnMineItemBtn would go on calling it taken.
  auto point = Points()->GetMinePointByInfo(m_myMineInfoData->mineralType, m_playerPosIndex);
  if (!point) return;
  point->m_particleGo->SetActive(true);
  point->m_isEnough = false;
}

// Stays silent when no box is left, when the screens are gone, or when the player has declined the
// boxes of this yield. The price depends on how many are left.
void MineSys::ShowMineExtraBoxRewardDialog(int boxes) {
  if (boxes < 1 || !m_ui || m_wantsNoBoxes) return;
  auto data = New<MineExtraBoxRewardData>();
  data->costMoney = ClientImport::getMinerLottoryCost(boxes);
  m_ui->mineExtraBoxRewardUI->SetExtraBoxDialog(data);
}

// Without rewards it only tells that there are still some to open, each time that the mines are entered.
void MineSys::handleMineMinerLottoryRsp(int, int left, List<Ref<PlayerReward>> rewards) {
  // Used in two ways: at once if there are no rewards to show, otherwise handed to the reward
  // dialog as its handler. With left at 2 the offer for 2 follows; with 0
  // ShowMineExtraBoxRewardDialog drops it.
  auto offerNext = [=, this] { ShowMineExtraBoxRewardDialog(left); };
  if (!rewards.Count()) return offerNext();
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, {this, offerNext});
  if (m_ui) m_ui->mineExtraBoxRewardUI->Show(false);
}

// --- Raids.

void MineSys::clickMiner(Ref<PlayerMineInfoData> miner) {
  // The window opens at once with what the scene knows. LookAt then asks for fresh data, and the
  // answer fills the window a second time. Only the rival is given, so avenged stays 0 and this
  // counts as a plunder.
  miner->challangeCost = m_minePrice;
  m_ui->minerInfoUI->SetMinerInfo(miner, false);
  LookAt({miner->m_dbPlayerID});
}

void MineSys::LookAt(const Raid& raid) {
  // The target is set before the request, because HandleFreshMineRobPlayerResourceCmd compares the
  // answer with it.
  m_raid = raid;
  VornCore::HandleGMCmd(Str("mine_robtarget_fresh ", raid.rival));
}

void MineSys::HandleFreshMineRobPlayerResourceCmd(int, List<Ref<SCardDisplayInfo>> cards,
                                                  Ref<SMineMiner_Pack> pack) {
  // Takes only the answer for the current target. If the player looks at 7 and then at 9, a late
  // answer about 7 is dropped and can't overwrite the window.
  if (!pack || !m_ui || pack->p_id_ != m_raid.rival) return;
  auto shown = New<PlayerMineInfoData>();
  PlayerMineInfoData& miner = *shown;
  miner.challangeCost = m_minePrice;
  miner.m_playerLv = pack->lev_;
  miner.wingId = pack->wingId_;
  miner.fashionId = pack->fashioId_;
  miner.m_playerType = pack->prof_;
  miner.m_vipLevel = pack->vip_;
  miner.showFashion = pack->show_appearace_;
  miner.hairPlantId = pack->hair_plant_id_;
  miner.customHairColor = pack->custom_hair_color_;
  miner.bodyPlantId = pack->body_plant_id_;
  miner.customBodyColor = pack->custom_body_color_;
  miner.headIconId = pack->headIcon_id_;
  miner.infoId = pack->info_id_;
  miner.m_dbPlayerID = pack->p_id_;
  miner.m_playerID = static_cast<int>(pack->p_id_);
  miner.minePos = pack->pos_;
  miner.m_playerPower = pack->fight_ability_;
  miner.mineralType = EMineralType(pack->mineral_type_);
  miner.robbedTimes = pack->rob_times_;
  miner.beginTime = pack->begin_time_;
  miner.resourceCount = pack->res_;
  miner.m_playerName = pack->playerName_;
  miner.faminlyName = pack->familyName_;
  miner.m_displayInfoList = cards;
  m_ui->minerInfoUI->SetMinerInfo(shown, m_raid.avenged != 0);
  // The target is captured by value, since closing the window empties m_raid. Opening again thus
  // asks for the same rival, and a revenge stays a revenge.
  Visit::OpensAgain(m_ui->minerInfoUI->Window(), {this, [this, raid = m_raid] { LookAt(raid); }});
}

void MineSys::OnRobPlayer() {
  // Stays up until handleMineLockTargetRspCmd takes it down, whatever the result is.
  m_ui->WaitingUI->SetActive(true);
  // The last number tells revenge from plunder: rival 42 gives "mine_lock_target 42 1" for a
  // revenge and "mine_lock_target 42 0" for a plunder.
  VornCore::HandleGMCmd(Str("mine_lock_target ", m_raid.rival, " ", m_raid.avenged ? 1 : 0));
}

void MineSys::handleMineLockTargetRspCmd(int result) {
  if (!m_ui) return;
  m_ui->WaitingUI->SetActive(false);
  // The rival is checked as well, because the player may have given up the target while the lock
  // was on its way.
  if (result == MineTarget::Free && m_raid.rival) StartFight();
  if (result == MineTarget::FoughtByOther) Toast(1809);  // "Another lord fights this one (lock result 1)"
  if (result == MineTarget::Gone) Toast(1810);  // "This one can't be fought any more (lock result 2)"
}

// Revenge needs no food.
void MineSys::StartFight() {
  int food = ClientImport::getMineFoodNum(game_client_->local_client_id_);
  // Food equal to the price is enough. With less, the offer to buy some takes the place of the
  // battle.
  if (!m_raid.avenged && food < m_minePrice) return OfferFood();
  // A revenge names the raid it pays back, a plunder names the rival: avenged 5 gives
  // "mine_begin_revenge 5", and avenged 0 with rival 42 gives "mine_begin_rob 42". m_raid isn't
  // emptied here, as manageRobRewardUI still needs it after the battle.
  Text command =
      m_raid.avenged ? Str("mine_begin_revenge ", m_raid.avenged) : Str("mine_begin_rob ", m_raid.rival);
  PubMethod::ChangeSys(New<FormationSysPara>(true, FieldEnterType::Mine, command, EArmyForm_Mine, -1, 30));
  recordPlayerPos();
  People()->Uninitiate();
}

// The last raid, once one is back from it. What one that succeeded has brought was seen by then.
void MineSys::manageRobRewardUI() {
  int isWon = 0, none = 0;
  std::int64_t rival = 0;
  // Fills its arguments; "none" takes the three values that aren't used here.
  getMineRobPlayerResult(isWon, none, none, none, rival);
  // Empties the raid but keeps whether it was a revenge, which the result doesn't tell. A won
  // raid, or no raid at all, thus leaves no target behind.
  bool wasRevenge = std::exchange(m_raid, {}).avenged != 0;
  if (!rival || isWon) return;
  if (wasRevenge) return Toast(1801);  // "The revenge failed"
  m_raid = {rival};                    // for another try
  m_ui->minePlunderFailUI->Show(true);
}

// --- Revenge.

void MineSys::OnMineRecordBtn() {
  if (!m_robLogs || !m_robLogs.Count()) return Toast(1818);  // "Nobody has robbed you"
  VornCore::EnterScene("mine_scene");
  m_ui->mineRecordUI->setRecordData(m_robLogs);
  // Opening again runs this whole method, so the window shows the logs held at that time, or the
  // toast if there are none.
  Visit::OpensAgain(m_ui->mineRecordUI->Window(), {this, &MineSys::OnMineRecordBtn});
}

void MineSys::OnInfoBtn() {
  m_ui->mineDescriptionUI->Show(true);
}

void MineSys::OnRevangePlayer(std::int64_t playerID, std::int64_t revangeID) {
  // Carrying the id of the raid along makes all that follows a revenge: no food is asked for, and
  // StartFight sends the other command.
  LookAt({playerID, revangeID});
}

void MineSys::handleMineRevengeRspCmd(int result, std::int64_t id) {
  static const Map<int, int> reasons = {
      {MineRevenge::Avenged, 1811},        // "You took this revenge already"
      {MineRevenge::Away, 1812},           // "The robber mines no more"
      {MineRevenge::FoughtByOther, 1814},  // "Another lord fights the robber"
      {MineRevenge::NotNow, 1813}};        // "This robber can't be fought now"
  TellAnswer(result, reasons);
  // The logs may not have come yet, or may not hold this id; then the answer is only told.
  auto log = m_robLogs ? m_robLogs.Find([=](auto& log) { return log->log_id_ == id; }) : nullptr;
  // Whatever the result is, it is noted in the log itself, which is the same list that the record
  // window is given.
  if (log) log->revenge_flag = static_cast<std::uint8_t>(result);
}

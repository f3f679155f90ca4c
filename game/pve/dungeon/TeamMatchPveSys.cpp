/*
 * Runs the team dungeon: it loads the map, fills the window from the client's dungeon records and
 * turns touches into server commands. The server's events mostly make it read those records again,
 * so a refresh can be repeated at any time. Window and map live for different spans: the window is
 * made on entering and destroyed on leaving, while the map outlives a trip to the line-up. A fight
 * starts when the name clicked and the name reached are the same. A monster is then locked at the
 * server before the line-up opens, while the boss needs a rune in hand.
 */
#include "game/pve/dungeon/TeamMatchPveSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/base/Format.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/SocialData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/Player.h"
#include "game/pve/dungeon/ShowModelFieldDataMap.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/pve/dungeon/TeamMatchPveSceneMgr.h"
#include "game/pve/dungeon/TeamMatchResultDialog.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/plates/WindowOverScene.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;

namespace {

constexpr const char* mapName = "Scene_PVP_GuanDu";
// GetWarriorItemList answers in this order and FightBoss reads its first entry as runeForBoss, so
// the two must keep agreeing.
constexpr int runes[] = {DRUNES_TYPE_FIRE, DRUNES_TYPE_WATER, DRUNES_TYPE_WIND};
constexpr int runeForBoss = DRUNES_TYPE_FIRE;

// A text with places such as {0} is filled in by GetRuneShowWarningStr. Other items get an empty
// text, which makes it fall back on the general sentence.
Text SayOfRune(int rune) {
  return rune == DRUNES_TYPE_FIRE    ? Lang(3147)  // "Who holds it may fight the boss"
         : rune == DRUNES_TYPE_WATER ? Lang(3148)  // "{0} revived {1} with {2}"
         : rune == DRUNES_TYPE_WIND  ? Lang(3149)  // "{0} stopped {1} with {2}"
                                     : Text("");
}

Text NameOf(int item) {
  return PubMethod::GetItemNormalData(item)->ItemName;
}

int Dungeon() {
  return game_client_->dungeon_id_;
}
// A missing table, a missing entry and the table's Empty entry all come out as null, so callers
// need a single check.
Ref<ShowModelFieldData> LookOf(int field) {
  auto table = VNLocalDataManager::GetLocalDataMap<ShowModelFieldDataMap>();
  auto look = table ? table->GetFieldData(ESceneType_Dungeon, field) : nullptr;
  return look == ShowModelFieldDataMap::Empty() ? nullptr : look;
}

// The command isn't sent from here but handed to the line-up along with the change of system.
void GoToLineUp(const Text& command) {
  PubMethod::ChangeSys(New<FormationSysPara>(true, FieldEnterType::TeamPvE, command, 0));
}

}  // namespace

TeamMatchPveSys::TeamMatchPveSys() : SubSysBase(ESubSys::TeamMatchPveSys) {}

// --- What others ask.

void TeamMatchPveSys::ChangeToMatchPveSys() {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::TeamMatchPveSys));
}

// The names go in as user, target, item. If A uses the water rune on B, "{0} revived {1} with {2}"
// starts with A and ends with the rune's name. A player found in neither team leaves a blank.
Text TeamMatchPveSys::GetRuneShowWarningStr(std::int64_t src, std::int64_t target, int itemId) {
  auto player = [](std::int64_t id) {
    auto found = GetPartner_Pack(id);
    return found ? TextLayout::Literal(found->playerName_) : Text("");
  };
  Text source = player(src), aim = player(target), item = NameOf(itemId), own = SayOfRune(itemId);
  if (own.IsEmpty()) return Lang(3153, {source, aim, item});  // "{0} used {2} on {1}"
  // The text of the boss's rune has no places to fill and is returned as it stands.
  return own.Contains("{0}") ? Format(own.View(), source, aim, item) : own;
}

// Answers one entry for each of the runes, in their order, with count 0 for those the warrior
// lacks. Without a warrior the list is empty, so check Count() before indexing. isUsed picks the
// runes already spent instead of those still held.
List<Ref<ItemNormalData>> TeamMatchPveSys::GetWarriorItemList(Ref<Dungeon_Warrior> warrior, bool isUsed,
                                                              bool useGray) {
  auto items = List<Ref<ItemNormalData>>::New();
  if (!warrior) return items;
  for (int rune : runes) {
    // item_, item_count_ and item_used_ run side by side, so the index found in the first serves
    // the others. With item_ {water, fire} and counts {2, 1}, fire gets 1, water 2 and wind 0. A
    // rune not found gives the size as index, which isThere rules out.
    auto place = std::find(warrior->item_.begin(), warrior->item_.end(), rune) - warrior->item_.begin();
    bool isThere = place < std::ssize(warrior->item_);
    int count = !isThere ? 0 : isUsed ? warrior->item_used_[place] : warrior->item_count_[place];
    auto item = PubMethod::GetItemNormalData(rune, useGray && count == 0);
    item->ItemCount = count;
    items.Add(item);
  }
  return items;
}

Ref<Dungeon_Warrior> TeamMatchPveSys::GetDungeon_Warrior(std::int64_t playerId) {
  return getDungeonWarriorsList(Dungeon()).Find([=](auto& warrior) { return warrior->p_id_ == playerId; });
}

// Searches blue, then red, and answers null if there is no dungeon or the player is in neither
// team.
Ref<KTeamPartner_Pack> TeamMatchPveSys::GetPartner_Pack(std::int64_t playerId) {
  auto dungeon = PubMethod::GetDungeonInfo();
  if (!dungeon) return nullptr;
  auto player = GetPartner_Pack(dungeon->blue_team_id_, playerId);
  return player ? player : GetPartner_Pack(dungeon->red_team_id_, playerId);
}
Ref<KTeamPartner_Pack> TeamMatchPveSys::GetPartner_Pack(int teamId, std::int64_t playerId) {
  return getTeamPartnerList(teamId).Find([=](auto& player) { return player->p_id_ == playerId; });
}
bool TeamMatchPveSys::IsOpponent(std::int64_t playerId) {
  auto own = game_client_->team_info_;
  // Somebody who isn't in this dungeon at all is no opponent, and without an own team nobody is.
  return own && GetPartner_Pack(playerId) && !GetPartner_Pack(own->id_, playerId);
}

// --- Coming and leaving.

void TeamMatchPveSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  // These come from the client itself: a figure was clicked, the player came up to one, or the
  // system is about to change. HandleMessageImpl sorts them.
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this,
      {EventMainType::ClickFuncModelEvent, EventMainType::HitLocalPlayerEvent, EventMainType::ChangeSysReal});
  On(ServerEvents::handleDungeonLockMonsterRsp, &TeamMatchPveSys::OnLockMonster);
  On(ServerEvents::handleDungeonMonstersSync, &TeamMatchPveSys::RefreshMonster);
  On(ServerEvents::handleDungeonFightMonsterResult, &TeamMatchPveSys::RefreshMonster);
  On(ServerEvents::handleDungeonWarriorsSync, &TeamMatchPveSys::RefreshAllUIInfo);
  On(ServerEvents::handleDungeonRuneUseRsp, &TeamMatchPveSys::RuneUseRsp);
  On(ServerEvents::handleDungeonRuneUseShow, &TeamMatchPveSys::RuneUseShow);
  On(ServerEvents::handleDungeonFightBossResult, &TeamMatchPveSys::HandleDungeonFightBossResult);
  On(ServerEvents::handleDungeonReward, &TeamMatchPveSys::ShowReward);
}

void TeamMatchPveSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  // Must come before the window is made; on this way out m_sysUI is left as it was.
  if (!PubMethod::GetDungeonInfo()) return GoBackToFindTeam();
  m_para = changeSysPara;
  // The window is new on each entry, so its boss bar has to be set up again by RefreshBoss.
  m_initBossHp = false;
  m_clickHitObj = m_movehitObjName = "";
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  m_sysUI = New<TeamMatchPveSysUI>(PubMethod::OnScreen("TeamMatchPveSys/TeamMatchPveSys"),
                                   Ref<TeamMatchPveSys>(this));
  RefreshAllUIInfo();
  SetActivityRemainTime();
  // A map kept from before, as after the line-up, just needs its figures refreshed. Otherwise it
  // is loaded, and InitSceneMgr follows when that is done.
  m_sceneMgr ? InitSceneMgr() : LoadMap();
  LoadingUIMgr::GetInstance()->SetLoadingProgress(0.5f);
  if (auto dungeon = PubMethod::GetDungeonInfo()) VornCore::EnterScene(Str("dungeon_", dungeon->sceneId_));
  // Help is shown on the way in, not on coming back, and not once the player has chosen to skip
  // it.
  if (m_para->m_bForward && !m_skipShowWarnBox) ShowHelp();
  VornCore::EnterCheckSys(ELimitSystemType_Dungeon);
}

// Other features lead here whether or not there is a dungeon. Without one there would be no way out.
void TeamMatchPveSys::GoBackToFindTeam() {
  PubMethod::ToLobby();
  TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE();
}

void TeamMatchPveSys::ShowHelp() {
  auto system = NewSysOpenDialog::GetSysInfo(ELimitSystemType_Dungeon);
  auto texts = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  Text help = system && texts ? texts->GetText(system->npc_name_) : Text("");
  if (help.IsEmpty()) return;
  m_sysUI->ShowWarningBox(help);
  m_sysUI->SetSkipSelected(false);
}

// Loads in two steps: first without naming a level, then, from OnEmptyLevelLoaded, the dungeon's
// own map. Each answer may come after the player has left, so both check for the window.
void TeamMatchPveSys::LoadMap() {
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(
      Callback<int>{this, &TeamMatchPveSys::OnEmptyLevelLoaded});
}
void TeamMatchPveSys::OnEmptyLevelLoaded(int) {
  if (!m_sysUI) return;  // left meanwhile
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(
      Text(mapName), Callback<Text>{this, &TeamMatchPveSys::OnRealLevelLoaded});
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
}
void TeamMatchPveSys::OnRealLevelLoaded(Text) {
  auto root = World::FindAny("Scene01");
  // Leaving and coming back during a load can set off a second one. The first answer builds the
  // map and a later one stops here.
  if (!m_sysUI || m_sceneMgr || !root) return;
  m_sceneMgr = New<TeamMatchPveSceneMgr>(root);
  // On the way in the player starts at his team's place; on the way back he stands where
  // DestroyScene last found him.
  if (m_para->m_bForward) m_localPlayerPos = m_sceneMgr->GetStartPos();
  m_sceneMgr->InitPlayerMgr(m_localPlayerPos);
  InitSceneMgr();
}

// Both ways in end here, with a new map or a kept one, and here the loading screen goes. Events
// that came before there was a map are made up for, since the records are read afresh.
void TeamMatchPveSys::InitSceneMgr() {
  RefreshMonster();
  RefreshBoss();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  if (!m_para->m_bForward) CommonBuildingsMgr::GetInstance()->requestFreshPlayer(false);
  auto dungeon = PubMethod::GetDungeonInfo();
  // The dungeon may have ended while the player was elsewhere, so the result is shown on arrival
  // too.
  if (dungeon && (dungeon->status_ == DungeonState::Over || dungeon->status_ == DungeonState::OverToo))
    ShowReward();
}

void TeamMatchPveSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_sysUI) m_sysUI->Update(time);
  if (m_sceneMgr) m_sceneMgr->Update(time);
}
void TeamMatchPveSys::LateUpdateSys(double time) {
  SubSysBase::LateUpdateSys(time);
  if (m_sceneMgr) m_sceneMgr->LateUpdateSys(time);
}

// The map goes with the next system, if that doesn't lead back here.
void TeamMatchPveSys::ExitSys() {
  SubSysBase::ExitSys();
  // This event has to be heard even after leaving, because its handler decides whether the map is
  // kept or destroyed. Without it a map left behind would stay.
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::ChangeSysReal, this);
  TeamMatchResultDialog::GetInstance()->Destroy();
  if (auto ui = std::exchange(m_sysUI, nullptr)) ui->Destroy();
}

void TeamMatchPveSys::DestroyScene() {
  // Does nothing if there is no map, so the remembered position isn't overwritten by a second
  // call.
  if (auto map = std::exchange(m_sceneMgr, nullptr)) m_localPlayerPos = map->Destoy(m_localPlayerPos);
}

// --- What is shown.

void TeamMatchPveSys::SetActivityRemainTime() {
  auto dungeon = PubMethod::GetDungeonInfo();
  // Closing at 1000 with the clock at 940.5 leaves 59.5, shown as 59. Past the closing time it
  // stays at 0.
  double left = dungeon ? static_cast<double>(dungeon->close_at_) - getDateSec() : 0;
  m_sysUI->SetRemainTime(static_cast<std::int64_t>(std::max(left, 0.0)));
}

void TeamMatchPveSys::RefreshMonster() {
  // Server events can arrive while the map is still loading; InitSceneMgr calls this again once it
  // is there.
  if (!m_sceneMgr) return;
  for (const auto& monster : getDungeonMonstersList(Dungeon())) {
    if (auto look = LookOf(monster->field_id_)) m_sceneMgr->SetMoster(look, monster);
  }
}

// Without a known look the boss gets no figure or name, but his health is still shown. The rest of
// the window is refreshed even if there is no boss record.
void TeamMatchPveSys::RefreshBoss() {
  auto boss = getDungeonBoss(Dungeon());
  if (boss && m_sceneMgr && m_sysUI) {
    if (auto look = LookOf(boss->field_id_)) {
      m_sceneMgr->SetBoss(boss, look);
      m_sysUI->SetBossBasicData(look->ShowLabelName, PubMethod::GetAtlasByAtlasName(look->UseAtlas),
                                look->ShowSpriteName);
    }
    int total = static_cast<int>(boss->max_hp_), current = static_cast<int>(boss->cur_hp_);
    // exchange answers the old value, so the bar is set up on the first refresh after entering and
    // from then on just moved by SetHeroHp.
    if (!std::exchange(m_initBossHp, true)) m_sysUI->InitBossHpInfo(total, current, 1);
    m_sysUI->SetHeroHp(current, total);
  }
  RefreshAllUIInfo();
}

void TeamMatchPveSys::RefreshAllUIInfo() {
  if (!m_sysUI) return;
  m_sysUI->SetItemList(GetWarriorItemList(GetDungeon_Warrior(getPlayerDBId()), false, true));
  RefreshTeamInfo();
}

void TeamMatchPveSys::RefreshTeamInfo() {
  // Hidden first and shown again below if the player himself is dead, so it goes away on the first
  // refresh after his revival.
  m_sysUI->HideAliveBox();
  auto boxes = List<Ref<TeamPvePersonBoxData>>::New();
  auto members = game_client_->team_members_;
  for (int i = 0; members && i < members.Count(); ++i) {
    auto box = New<TeamPvePersonBoxData>();
    box->Head = PubMethod::GetPlayerIconMaterialById(members[i]->head_icon_, true);
    box->PlayerId = members[i]->p_id_;
    box->PlayerName = members[i]->playerName_;
    box->RemainAliveTime = 0;
    if (auto warrior = GetDungeon_Warrior(box->PlayerId)) {
      box->Alive = warrior->alive_ != 0;
      box->ItemList = GetWarriorItemList(warrior, false, true);
      // Whole seconds until the revival, cut off rather than rounded: 100 less 87.6 gives 12.
      if (!box->Alive)
        box->RemainAliveTime = static_cast<int>(static_cast<double>(warrior->revive_at_) - getDateSec());
    }
    // While he is dead, each refresh puts the player back at his team's start.
    if (box->PlayerId == getPlayerDBId() && !box->Alive) {
      m_sysUI->SetAliveRemainTime(box->RemainAliveTime);
      if (m_sceneMgr) m_sceneMgr->SetPlayerPos(m_sceneMgr->GetStartPos());
    }
    boxes.Add(box);
  }
  m_sysUI->SetUpdateTeamInfo(boxes);
}

void TeamMatchPveSys::ShowReward() {
  TeamMatchResultDialog::GetInstance()->ShowWinLose();
}

// --- What the server tells.

void TeamMatchPveSys::HandleDungeonFightBossResult(int, std::int64_t p_id, int damageVal) {
  // "{0} dealt {1} damage to the boss!"
  if (auto player = GetPartner_Pack(p_id))
    m_sysUI->ShowWarningStr(Lang(3151, {TextLayout::Literal(player->playerName_), damageVal}));
  // Done even if the player who struck isn't found, since the boss's health comes from the record
  // and not from damageVal.
  RefreshBoss();
}

void TeamMatchPveSys::RuneUseRsp(int ret) {
  // The counts are read again whatever the answer was; just NotNow is also told to the player.
  RefreshAllUIInfo();
  if (ret == DungeonResult::NotNow) Toast(3152);  // "It can't be used now"
}
void TeamMatchPveSys::RuneUseShow(std::int64_t source, std::int64_t target, int rune) {
  m_sysUI->ShowWarningStr(GetRuneShowWarningStr(source, target, rune));
}

// The server's answer to dungeon_lock_monster. The line-up opens only when the lock is Done, and
// takes the fight along as its command: dungeon 7, place 3 gives "dungeon_fight_monster 7 3".
void TeamMatchPveSys::OnLockMonster(int result, int dungeon, int place) {
  if (result != DungeonResult::Done) return Toast(3150);  // "Somebody else is fighting there"
  GoToLineUp(Str("dungeon_fight_monster ", dungeon, " ", place));
}

// --- What the player does. Whoever is touched from afar is met first.

bool TeamMatchPveSys::HandleMessageImpl(Ref<GameEvent> evt) {
  if (SubSysBase::HandleMessageImpl(evt)) return true;
  switch (evt->EvtType) {
    case EventMainType::ClickFuncModelEvent: {
      m_clickHitObj = evt->Para.As<Text>();
      Vec3 own = CommonBuildingsMgr::GetInstance()->GetLocalPlayerPos({});
      // Who already stands beside the figure won't have to walk up to it, so it counts as reached
      // at once. Otherwise the click waits for HitLocalPlayerEvent.
      if (m_sceneMgr && !m_sceneMgr->CheckNeedMove(own, m_clickHitObj)) m_movehitObjName = m_clickHitObj;
      OprClickFuncModel();
      return true;
    }
    case EventMainType::HitLocalPlayerEvent:
      m_movehitObjName = evt->Para.As<Text>();
      // The click is dropped so that no fight begins behind an open window.
      if (IsWindowOverScene()) m_clickHitObj = "";  // opened on the way
      OprClickFuncModel();
      return true;
    case EventMainType::ChangeSysReal: {
      auto para = evt->Para.Is<Ref<ChangeSysPara>>() ? evt->Para.As<Ref<ChangeSysPara>>() : nullptr;
      ESubSys to = para ? para->m_targetSys : ESubSys::NONESYS;
      // The line-up leads back here, so the map waits for it. An event without a ChangeSysPara
      // counts as NONESYS and keeps the map as well.
      bool keepsMap = to == ESubSys::FORMATION || to == ESubSys::TeamMatchPveSys || to == ESubSys::NONESYS;
      if (!keepsMap) DestroyScene();
      return true;
    }
    default:
      return false;
  }
}

// Called after each click and each arrival, and acts when both name the same figure. Walking into
// a monster that wasn't clicked therefore starts nothing.
void TeamMatchPveSys::OprClickFuncModel() {
  if (m_clickHitObj != m_movehitObjName) return;
  // Taking the click away makes it count once; another fight needs another click.
  Text target = std::exchange(m_clickHitObj, "");
  if (target.IsEmpty() || !m_sceneMgr) return;
  if (m_sceneMgr->IsBoss(target)) return FightBoss();
  // The server is asked to lock the monster first, and OnLockMonster goes on from its answer.
  if (auto monster = m_sceneMgr->GetMonsterData(target))
    VornCore::HandleGMCmd(Str("dungeon_lock_monster ", Dungeon(), " ", monster->pos_));
}

void TeamMatchPveSys::FightBoss() {
  // Reads the runes still held, not those spent. The list is empty if the player has no warrior,
  // hence the check before held[0].
  auto held = GetWarriorItemList(GetDungeon_Warrior(getPlayerDBId()), false, false);
  bool hasRune = held.Count() && held[0]->ItemCount > 0;
  if (!hasRune) return Toast(Str(NameOf(runeForBoss), Lang(3154)));  // "is needed to fight the boss"
  GoToLineUp(Str("dungeon_fight_boss ", Dungeon()));
}

void TeamMatchPveSys::OnItemClick(int itemId, int remainCount) {
  // The boss's rune isn't used by a tap, whatever the count; the tap just explains it. For the
  // others the server's answer comes to RuneUseRsp.
  if (itemId == runeForBoss) return Toast(SayOfRune(itemId));
  if (remainCount < 1) return Toast(3155);  // "You have none"
  VornCore::HandleGMCmd(Str("dungeon_runes_used ", Dungeon(), " ", itemId));
}
void TeamMatchPveSys::OnSkipClick() {
  // The choice is kept here and not in the window, so it still holds for EnterSys when a new
  // window is made.
  m_skipShowWarnBox = !m_skipShowWarnBox;
  m_sysUI->SetSkipSelected(m_skipShowWarnBox);
}

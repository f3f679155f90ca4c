/*
 * Runs the farm from arrival to exit: it gathers plots, friends, seeds and prayers, moves the
 * player between places and friends, and keeps the countdowns. EnterSys reads the settings and
 * asks for the scene; OnSceneLoaded then builds the interface and fills it. What belongs to one
 * stay sits in m_visit, which ExitSys resets, while m_friendId outlives it. RefreshCurSceneUi is
 * the centre: after a move or news from the server it shows what fits the present place and closes
 * the rest. Server events can come without a scene, so their handlers check m_visit.ui first.
 */
#include "game/minigames/farm/FarmSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/scene/World.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmSysPredefine.h"
#include "game/minigames/farm/FarmSysScene.h"
#include "game/minigames/farm/FarmSysUI.h"
#include "game/minigames/farm/HomeFarmScene.h"
#include "game/minigames/fishing/FishingSys.h"
#include "game/minigames/garden/PoundSys.h"
#include "game/minigames/wishtree/WishTreeSys.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

constexpr float throughClouds = 0.9f;

const RedTip tip(ELimitSystemType_Farm, &FarmSys::CheckRedTips);

std::int64_t MyId() {
  auto player = game_client_->player_;
  return player ? player->playerID_ : 0;
}

int ReadInt(const char* value) {
  return static_cast<int>(getGlobalVar(value));
}

// The player's id is needed only at a friend's, to look for him among thieves and helpers. Sorting
// by plot number gives every rebuild the same order, which matters because marks, countdowns and
// the chosen plot are matched by index.
List<Ref<FarmLandData>> LandsOf(std::int64_t owner, bool isFriend) {
  auto lands = List<Ref<FarmLandData>>::New();
  for (auto info : getFarmInfo(static_cast<int>(owner)))
    lands.Add(New<FarmLandData>(info, isFriend ? static_cast<int>(MyId()) : 0, isFriend));
  lands.Sort([](auto& one, auto& other) { return one->Number() - other->Number(); });
  return lands;
}

// None once it is ripe.
int SecondsToRipen(const FarmLandData& land) {
  return land.EndTime - static_cast<int>(getDateSec());
}

// A link to one of the farm's places names it by its system.
FarmSceneType PlaceOf(const Ref<ChangeSysPara>& para) {
  // A link to anything but the tree or the pond leads to the view over the whole farm.
  int system = para->m_childSysType;
  return system == ELimitSystemType_WishTree  ? FarmSceneType::WishTree
         : system == ELimitSystemType_Fishing ? FarmSceneType::Fishing
                                              : FarmSceneType::Default;
}

// The status text gives the reason why the tree is closed, so an empty one means it is open. The
// garden follows the same convention.
bool IsTreeOpen() {
  return WishTreeSys::GetInstance()->GetWishTreeStatue().IsEmpty();
}
bool IsGardenOpen() {
  return PoundSys::GetInstance()->GetFarmPetStatue().IsEmpty();
}

}  // namespace

FarmSys::FarmSys() : SubSysBase(ESubSys::Farm) {}

// Builds the plots from the client's data instead of m_visit, so the tip works while the farm
// isn't entered. A ripe crop, a hint from the pond or a wish still to be made is enough to light
// it.
bool FarmSys::CheckRedTips() {
  if (!PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_Farm, true, true).IsEmpty()) return false;
  for (auto land : LandsOf(MyId(), false)) {
    if (land->GetState() == FarmLandData::CropState::Finish) return true;
  }
  if (FishingSys::GetInstance()->ChekShowHint()) return true;
  auto tree = game_client_->m_homeWishTreeInfo;
  return IsTreeOpen() && tree && tree->player_wish_time == 0 &&
         tree->home_wish_stat != WishTreeResult::IsHarvested;
}

// --- Coming and leaving.

void FarmSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleRefreshFarmCmd, &FarmSys::HandleRefreshFarmCmd);
  // News about seeds restarts the countdown, so the local guess gives way to the server's count.
  On(ServerEvents::HandleRefreshSeedInfoCmd, &FarmSys::StartCountDown);
  On(ServerEvents::handleUseGiftBox, &FarmSys::handleUseGiftBox);
  On(ServerEvents::handleDoWishingTree, &FarmSys::handleWishingStateCmd);
  On(ServerEvents::handleFishPondVitalityPresent, &FarmSys::OnGiftsLeft);
  On(ServerEvents::HandleAddFriendInfoCmd, &FarmSys::AskAboutFriends);
  On(ServerEvents::HandleFriendSysResetDailyCmd, &FarmSys::AskAboutFriends);
}

void FarmSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_seedPrice = ReadInt("GV_FarmAdavancePrice");
  // Kept at 1 or more because StartCountDown and SeedTick divide by it.
  m_seedResumeTime = std::max(ReadInt("GV_PlayerSeedGrowUpHz"), 1);
  m_vipLevel = ReadInt("GV_FarmAllMuckVipLv");
  auto player = game_client_->player_;
  if (auto row = player ? getPlayerExpData(player->player_level_) : nullptr)
    m_maxSeedCount = row->seed_max_num_;
  // The first place has to wait until the scene is there. It and the settings above are stored
  // before Enter, because OnSceneLoaded relies on them.
  m_firstPlace = PlaceOf(para);
  HomeFarmScene::Enter({this, &FarmSys::OnSceneLoaded});
}

void FarmSys::OnSceneLoaded() {
  m_showPlantDialog = m_showBuffDialog = m_isDouble = false;
  m_curLandIndex = -1;
  m_visit.root = New<UIBase>(Text("FarmSys/FarmSys"))->GetRoot();
  m_visit.scene = HomeFarmScene::OnCamera();
  // Without a root or a scene m_visit.ui stays empty, which is what the handlers test before they
  // draw.
  if (!m_visit.root || !m_visit.scene) return;
  m_visit.ui = New<FarmSysUI>(m_visit.root, this);
  // The scene is given the panel's plot objects, so the interface must exist first.
  m_visit.scene->Init(m_visit.ui->Panel().GetLandItems(), this);
  // Has to follow the making of the interface, since InitMyBuffData writes to it.
  InitData();
  Follow(m_visit.root, {this, &FarmSys::Fill});
  SetPlayerName();
  StartCountDown();
  VornCore::HandleGMCmd(Str("refreshFarmInfo ", MyId()));
  AskAboutFriends();
  if (IsTreeOpen()) ConnectWishTree();
  WelcomePets(IsGardenOpen());
  if (IsGardenOpen()) PoundSys::GetInstance()->GetFarmPetSysInfo();
  // A place the scene still holds from before wins over the one named by the link.
  FarmSceneType place = m_visit.scene->CurScene.IsAsLeft() ? m_visit.scene->CurScene : m_firstPlace;
  // m_friendId survives ExitSys, so a player who left from a friend's farm comes back to it,
  // provided the friend is still listed.
  if (IndexOfFriend(m_friendId) >= 0) return ArriveAtFriend(place);
  if (place == FarmSceneType::Default) return;
  m_visit.scene->RefreshCropModel(m_visit.myData->LandDatas);
  m_visit.scene->SetTween(ToInt(place), true);
}

// The callbacks are handed over before OnClickGoHome, so that whatever it sets off finds them in
// place.
void FarmSys::ConnectWishTree() {
  WishTreeSys::GetInstance()->GetTreeFxuAction(
      {this, [this] { m_visit.scene->ShowWishTreeFxu(); }},
      {this, [this](bool show) { m_visit.scene->ShowWishingFxu(show); }}, {this, &FarmSys::ShowWishLog},
      {this, &FarmSys::WishingTreeCallBack}, {this, &FarmSys::RefreshSeedCount});
  WishTreeSys::GetInstance()->OnClickGoHome();
}

void FarmSys::WelcomePets(bool open) {
  m_visit.scene->ShowPoundNpc(open);
  m_visit.ui->showPoundHint = open;
}

// The pond is updated even before the interface exists; the farm's own widgets wait for it.
void FarmSys::UpdateSys(double) {
  FishingSys::GetInstance()->OnUpdate();
  if (m_visit.ui) m_visit.ui->OnUpdate(GetCurScene());
}

// Pets and interface are cleaned up while m_visit still points to them. After the reset a
// coroutine that wakes late finds no interface and gives up.
void FarmSys::ExitSys() {
  SubSysBase::ExitSys();
  if (m_visit.scene) m_visit.scene->ClearAllPets();
  if (m_visit.ui) m_visit.ui->OnDestroy();
  ::Destroy(m_visit.root);
  m_visit = {};
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  WishTreeSys::GetInstance()->Exit();
  FishingSys::GetInstance()->OnDestroy();
  PoundSys::GetInstance()->OnDestroy();
  PoundSys::GetInstance()->ClearSlotsData();
}

// --- What it knows.

void FarmSys::AskAboutFriends() {
  VornCore::HandleGMCmd("getFishPondVitalityPresentInfo");
  if (IsTreeOpen()) VornCore::HandleGMCmd("requestFriendWishStat");
}

void FarmSys::InitData() {
  InitMyFarmData();
  InitFriendData();
  InitSeedData();
  InitMyBuffData();
}

// Without a player the object still exists but has no plots, so those who use LandDatas check it
// for null.
void FarmSys::InitMyFarmData() {
  m_visit.myData = New<FarmPlayerData>();
  auto player = game_client_->player_;
  if (!player) return;
  m_visit.myData->Id = player->playerID_;
  m_visit.myData->Level = player->player_level_;
  m_visit.myData->Name = player->playerName_;
  m_visit.myData->LandDatas = LandsOf(m_visit.myData->Id, false);
}

void FarmSys::InitFriendData() {
  auto row = getLimitSystemData(ELimitSystemType_Farm);
  // Starts a new list instead of emptying the old one, so a list handed to the interface earlier
  // doesn't change under it.
  m_visit.friends = m_visit.friends.New();
  for (auto person : game_client_->friend_sys_->friends_) {
    // Friends below the level the farm requires are left out; without a row for that limit all are
    // taken.
    if (row && person->level_ < row->limit_level_) continue;
    auto data = New<FarmPlayerData>();
    data->Id = person->friend_db_id_;
    data->Level = person->level_;
    data->Vip = person->vip_level_;
    data->Name = person->name_;
    data->PlayerBoxBackGroundId = person->headIcon_id_;
    data->LandDatas = LandsOf(data->Id, true);
    data->isGive = m_giftsLeft.Contains(data->Id);
    m_visit.friends.Add(data);
  }
}

void FarmSys::InitSeedData() {
  m_visit.seeds = m_visit.seeds.New();
  m_visit.seedTimes = m_visit.seedTimes.New();
  for (int id = 1; id <= getFarmPlantsSize(); ++id) {
    auto row = getFarmPlantsData(id);
    if (!row) continue;
    auto seed = New<FarmSeedData>(*row);
    // Packs kind and time into one number: kind 1 with 120 minutes gives 1201. This stays
    // unambiguous as long as the kind is below 10.
    int key = seed->SeedType + 10 * seed->TotalTime;
    m_visit.seeds.At(key).Add(seed);
    auto times = m_visit.seedTimes.At(seed->SeedType);
    // Several plants can take equally long, so each time is listed once for its kind.
    if (!times.Contains(seed->TotalTime)) times.Add(seed->TotalTime);
  }
}

// The records hold one entry for each prayer said, and entries of one kind are added up here.
// Three entries with begin times 500, 0 and 0 become one with Times 3 and BeginTime 500; a zero
// never overwrites a real start.
void FarmSys::InitMyBuffData() {
  m_visit.buffs.Clear();
  for (auto bought : getFarmBuff()) {
    if (bought->m_PlayerID != MyId()) continue;
    auto buff = m_visit.buffs.Find(bought->m_nBufferID);
    if (!buff) {
      buff = New<FarmBuffData>();
      buff->BuffId = bought->m_nBufferID;
      if (auto row = getFarmBufferTable(buff->BuffId)) buff->Effect = row->m_nEffect;
      m_visit.buffs.Add(buff->BuffId, buff);
    }
    ++buff->Times;
    if (bought->m_nBeginTime) buff->BeginTime = bought->m_nBeginTime;
  }
  m_visit.ui->RefreshBuffRemainTimes(GetOpenBuffRemainTimes());
}

// Friends are remembered by id because the list is rebuilt while the farm is open and an index may
// then mean someone else. Gives -1 when there is no list or no such friend.
int FarmSys::IndexOfFriend(std::int64_t id) const {
  return m_visit.friends ? m_visit.friends.FindIndex([=](auto& one) { return one->Id == id; }) : -1;
}

// Can be null: on the way home isAtFriend still holds while m_friendId is already 0, so no friend
// matches.
Ref<FarmPlayerData> FarmSys::GetCurPlayerData() const {
  if (!m_visit.isAtFriend) return m_visit.myData;
  int index = IndexOfFriend(m_friendId);
  return index >= 0 ? m_visit.friends[index] : nullptr;
}
FarmSys::Lands FarmSys::GetCurLandDatas() const {
  auto owner = GetCurPlayerData();
  return owner ? owner->LandDatas : nullptr;
}
Ref<FarmLandData> FarmSys::CurLand() const {
  auto lands = GetCurLandDatas();
  return lands && m_curLandIndex >= 0 && m_curLandIndex < lands.Count() ? lands[m_curLandIndex] : nullptr;
}

FarmSceneType FarmSys::GetCurScene() const {
  return m_visit.scene ? m_visit.scene->CurScene : FarmSceneType::Default;
}

// --- What the server tells. It may do so before the scene is there.

void FarmSys::HandleRefreshFarmCmd(std::int32_t owner) {
  // A negative owner names no farm. It marks the next gift box as doubled, and is noted before the
  // interface is checked so that it isn't lost without a scene.
  if (owner < 0) m_isDouble = true;
  if (owner < 0 || !m_visit.ui) return;
  bool isShown = false;
  if (owner == static_cast<std::int32_t>(MyId())) {
    m_visit.myData->LandDatas = LandsOf(owner, false);
    InitMyBuffData();
    // News about the player's own farm is stored even while he is at a friend's, but drawn only
    // when he is at home.
    isShown = !m_visit.isAtFriend;
    if (isShown) RefreshCropDialog();
  } else if (int index = IndexOfFriend(owner); index >= 0) {
    auto person = m_visit.friends[index];
    person->LandDatas = LandsOf(owner, true);
    isShown = m_visit.isAtFriend && person->Id == m_friendId;
  }
  // At the tree, pond or garden a redraw would enter that place again, so new plot data waits
  // until the plots come into view.
  if (isShown && (GetCurScene() == FarmSceneType::Default || GetCurScene() == FarmSceneType::Land))
    RefreshCurSceneUi();
  WishTreeSys::GetInstance()->RefreshMyHint(m_friendId);
}

void FarmSys::handleUseGiftBox(List<Ref<PlayerReward>> rewards) {
  // Read and cleared in one step, before the rewards are counted, so even an empty box uses up the
  // mark.
  bool isDouble = std::exchange(m_isDouble, false);
  if (rewards.Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, nullptr, "Plan1", isDouble);
}

void FarmSys::handleWishingStateCmd(std::int32_t result) {
  if (result == WishTreeResult::KnowsFriends && m_visit.ui && !m_visit.isAtFriend)
    WishTreeSys::GetInstance()->RefreshMyHint(0);
}

// --- What it shows.

void FarmSys::Fill() {
  InitFriendData();
  m_visit.ui->RefreshFriendList(m_visit.friends);
  // The rebuilt list may have another order, so the selected row is looked up again by id.
  if (m_visit.isAtFriend) m_visit.ui->SetSelectFriend(IndexOfFriend(m_friendId));
  RefreshSeedCount();
}

void FarmSys::RefreshCurSceneUi() {
  constexpr int notAtFriends = 1123;
  if (!m_visit.ui) return;
  FarmSceneType place = GetCurScene();
  bool isOver = place == FarmSceneType::Default, isLand = place == FarmSceneType::Land;
  // A closed tree or garden leaves the interface as it is.
  if ((place == FarmSceneType::WishTree && !IsTreeOpen()) ||
      (place == FarmSceneType::Pound && !IsGardenOpen()))
    return;
  auto tree = WishTreeSys::GetInstance();
  auto pond = FishingSys::GetInstance();
  if (isOver) RefreshDefaultUi();
  if (isLand) RefreshLandUi();
  if (!isOver && !isLand) m_visit.ui->Panel().Show(false);
  if (place != FarmSceneType::Fishing) {
    // The pond is closed on every refresh elsewhere, so no path out of it has to remember to do
    // so.
    pond->OnDestroy();
  } else if (m_visit.isAtFriend) {
    Toast(notAtFriends);
  } else {
    pond->Enter();
  }
  tree->ShowPanel(place == FarmSceneType::WishTree);
  if (place == FarmSceneType::WishTree) tree->Enter(m_friendId);
  auto garden = PoundSys::GetInstance();
  // The garden's window opens only at home; in every other case it is closed, even if it was not
  // open.
  place == FarmSceneType::Pound && !m_visit.isAtFriend ? garden->Show() : garden->OnDestroy();
  m_visit.ui->playerNameShow(isOver);
  m_visit.ui->EnterTypeCloseHint(FarmSceneType::Fishing,
                                 isOver && !m_visit.isAtFriend && pond->ChekShowHint());
  // Hints belong to the view from above. The tree's is kept in m_visit.hasWishHint, so it returns
  // when the player comes back to that view.
  m_visit.ui->EnterTypeCloseHint(FarmSceneType::WishTree, isOver && m_visit.hasWishHint);
  m_visit.ui->EnterTypeCloseHint(FarmSceneType::Pound, isOver && !m_visit.isAtFriend);
  m_visit.ui->ShowTipsBtn(!isOver);
}

// From above, the panel shows only the marks on the plots: seeds, buttons, times and speedups are
// switched off. SetCropState comes first, so that marks it has just made are covered by the
// switching off too.
void FarmSys::RefreshDefaultUi() {
  m_visit.scene->ResetCamera();
  FarmPanel& panel = m_visit.ui->Panel();
  panel.Show(true);
  panel.ShowSeedCount(false);
  panel.ShowMyBtn(false);
  panel.ShowFriendBtn(false);
  panel.ShowBuffBtn(false);
  auto lands = GetCurLandDatas();
  if (lands) panel.SetCropState(lands);
  panel.ShowRemainTime(false);
  panel.ShowSpeedup(false);
  m_visit.scene->RefreshCropModel(lands);
}

void FarmSys::RefreshLandUi() {
  FarmPanel& panel = m_visit.ui->Panel();
  panel.Show(true);
  panel.ShowSeedCount(!m_visit.isAtFriend);
  panel.ShowMyBtn(!m_visit.isAtFriend);
  panel.ShowFriendBtn(m_visit.isAtFriend);
  // Must be empty here, because StartPlotCountdown appends to it and takes each plot's index from
  // its size.
  m_visit.remainTime.clear();
  if (auto owner = GetCurPlayerData(); owner && owner->LandDatas) {
    panel.SetCropState(owner->LandDatas);
    m_visit.scene->RefreshCropModel(owner->LandDatas);
    panel.SetStealEnable(owner->GetStealState());
    panel.SetFertilizeEnable(owner->GetFertilizeState());
    StartPlotCountdown();
  }
  RefreshSeedCount();
  panel.ShowBuffBtn(!m_visit.isAtFriend);
  if (!m_visit.isAtFriend) BuffTimeCountdown();
}

void FarmSys::RefreshSeedCount() {
  auto player = game_client_->player_;
  if (player && m_visit.ui)
    m_visit.ui->SetSeedCount(static_cast<int>(player->noraml_farm_seed_),
                             static_cast<int>(player->advance_farm_seed_));
}

void FarmSys::SetPlayerName() {
  if (auto owner = GetCurPlayerData()) m_visit.ui->SetPlayerName(owner->Name);
}

void FarmSys::ShowWishLog(List<Text> lines) {
  if (m_visit.ui && lines.Count())
    m_visit.ui->RefreshRecordDialog(lines, Lang(FarmSysPredefine::WishingRecordTitle));
}

void FarmSys::WishingTreeCallBack(int type, bool show) {
  if (!m_visit.ui) return;
  // Remembered even when the hint can't be shown now, for the next look from above.
  m_visit.hasWishHint = show;
  m_visit.ui->EnterTypeCloseHint(FarmSceneType::WishTree, show && GetCurScene() == FarmSceneType::Default);
  // Type 0 keeps the picture that is already there.
  if (type) m_visit.ui->RefreshWishingHintSprite(type);
}

void FarmSys::RefreshScenePets(List<Ref<PetItemData>> pets) {
  // News about the player's own pets must not replace those of the friend he is visiting.
  if (!m_visit.scene || m_visit.isAtFriend) return;
  m_visit.scene->ClearAllPets();
  m_visit.scene->AddPets(pets);
}

void FarmSys::RefreshFriendScenePets(std::int64_t id) {
  constexpr int places = 10;
  auto kinds = List<int>::New();
  // Places are numbered from 1, and those without a pet are skipped. Only the kinds are passed on,
  // unlike at home, where the scene gets the pets themselves.
  for (int place = 1; place <= places; ++place) {
    if (auto pet = getFarmPetData(static_cast<int>(id), place)) kinds.Add(pet->pet_sid);
  }
  m_visit.scene->ClearAllPets();
  m_visit.scene->AddPets(kinds);
}

// --- From place to place.

void FarmSys::JumpTo(FarmSceneType place) {
  // The camera goes first, because RefreshCurSceneUi asks the scene which place it is at.
  m_visit.scene->SetCameraPos(place);
  RefreshCurSceneUi();
}

void FarmSys::OpensAgain(const Callback<>& opens) {
  ::Visit::OpensAgain(m_visit.ui->WindowOpenedLast(), opens);
}

void FarmSys::OnPlayCameraTween() {
  m_visit.ui->Panel().Show(false);
}

// Leaves in two steps: from a place to the view above, and from there to the lobby. The plot timer
// is stopped because no times are shown from above.
void FarmSys::OnBack() {
  if (!m_visit.scene) return;
  if (GetCurScene() == FarmSceneType::Default) return HomeFarmScene::LeaveForLobby();
  m_visit.countdown.Stop();
  JumpTo(FarmSceneType::Default);
}

void FarmSys::OnClickFriend(int index, FarmSceneType type) {
  if (!m_visit.friends || index < 0 || index >= m_visit.friends.Count()) return;
  std::int64_t id = m_visit.friends[index]->Id;
  if (id != m_friendId) {
    // Both are set before the wait, so that ClickFriend can tell whether this is still the latest
    // choice. Another place at the same friend needs no cloud and is reached at once.
    m_visit.isAtFriend = true;
    m_friendId = id;
    m_visit.ui->ShowCloud();
    VornCore::GetInstance()->StartMyCoroutine({this, [=, this] { return ClickFriend(type, id); }});
  } else if (type != GetCurScene()) {
    JumpTo(type);
  }
}

// Who changes his mind meanwhile goes where he was last sent.
Task FarmSys::ClickFriend(FarmSceneType type, std::int64_t id) {
  co_await Seconds(throughClouds);
  // If A and then B is clicked within 0.9 seconds, A's wait ends with B's id in m_friendId and
  // does nothing. The check on ui covers a player who has left the farm meanwhile.
  if (m_visit.ui && m_friendId == id) ArriveAtFriend(type);
}

void FarmSys::ArriveAtFriend(FarmSceneType type) {
  // Set here as well, because OnSceneLoaded comes straight to this method without passing
  // OnClickFriend.
  m_visit.isAtFriend = true;
  VornCore::HandleGMCmd(Str("refreshFarmInfo ", m_friendId));
  m_visit.ui->ShowGoHomeBtn(true);
  SetPlayerName();
  WishTreeSys::GetInstance()->RefreshMyHint(m_friendId);
  m_visit.ui->SetSelectFriend(IndexOfFriend(m_friendId));
  JumpTo(type);
  RefreshFriendScenePets(m_friendId);
  WelcomePets(false);
}

void FarmSys::OnGoHome() {
  m_visit.ui->ShowCloud();
  // Cancels a friend's visit still waiting behind the clouds, while isAtFriend stays set until
  // GoHome has waited too.
  m_friendId = 0;
  VornCore::GetInstance()->StartMyCoroutine({this, [this] { return GoHome(); }});
}

Task FarmSys::GoHome() {
  constexpr int nobody = -1;
  co_await Seconds(throughClouds);
  // A friend clicked during the wait has set m_friendId again, and that choice wins.
  if (!m_visit.ui || m_friendId != 0) co_return;
  // Has to come before the calls below: RefreshScenePets returns early at a friend's, and
  // SetPlayerName would find no owner.
  m_visit.isAtFriend = false;
  m_visit.ui->ShowGoHomeBtn(false);
  JumpTo(FarmSceneType::Default);
  SetPlayerName();
  m_visit.ui->SetSelectFriend(nobody);
  RefreshScenePets(PoundSys::GetInstance()->GetScenePetData());
  WelcomePets(IsGardenOpen());
  WishTreeSys::GetInstance()->OnClickGoHome();
}

void FarmSys::OnWishAllFriend() {
  auto tree = WishTreeSys::GetInstance();
  IsTreeOpen() ? tree->OnClickWishAll() : Toast(tree->GetWishTreeStatue());
}

// --- Until the next seed. The server counts as well, and is right.

void FarmSys::StartCountDown() {
  // Also serves as a restart, so the old timer is stopped before anything else is decided.
  m_visit.resume.Stop();
  auto player = game_client_->player_;
  if (!player || !m_visit.ui) return;
  // Numbers the present period by the clock. With 300 seconds a seed, second 1000 lies in period
  // 3, and the next seed is due at 1200.
  m_seedsGrown = static_cast<std::int64_t>(getDateSec()) / m_seedResumeTime;
  bool isWaiting = player->noraml_farm_seed_ < static_cast<float>(m_maxSeedCount);
  m_visit.ui->Panel().ShowResumeTime(isWaiting);
  if (isWaiting) m_visit.resume = TimerHelper::SetRepeatTimer({this, &FarmSys::SeedTick}, 1);
}

void FarmSys::SeedTick() {
  auto now = static_cast<std::int64_t>(getDateSec());
  // Time left in the period: at second 1000 with a period of 300 the remainder is 100, so 200
  // seconds are shown.
  m_visit.ui->Panel().RefreshResumeTime(PubMethod::Span(m_seedResumeTime - now % m_seedResumeTime));
  // Within one period the quotient stays the same, so the count goes up only when a new period
  // begins.
  if (now / m_seedResumeTime <= m_seedsGrown) return;
  m_seedsGrown = now / m_seedResumeTime;
  auto player = game_client_->player_;
  player->noraml_farm_seed_ += 1;
  RefreshSeedCount();
  if (player->noraml_farm_seed_ >= static_cast<float>(m_maxSeedCount)) StartCountDown();  // which ends it
}

// --- Until the crops on show are ripe.

void FarmSys::StartPlotCountdown() {
  FarmPanel& panel = m_visit.ui->Panel();
  bool isGrowing = false;
  for (auto land : GetCurLandDatas()) {
    FarmRemainTimeData time;
    time.Data = land;
    time.CountDown = land->GetState() == FarmLandData::CropState::Grow;
    if (time.CountDown) time.Second = SecondsToRipen(*land);
    time.NextModelTime = land->GetNextModelTime();
    int index = static_cast<int>(m_visit.remainTime.size());
    panel.ShowRemainTime(index, time.CountDown);
    panel.RefreshRemainTime(index, PubMethod::Span(time.Second));
    // Speeding up is offered only on the player's own growing crops.
    panel.ShowSpeedup(index, time.CountDown && !m_visit.isAtFriend);
    m_visit.remainTime.push_back(time);
    isGrowing |= time.CountDown;
  }
  m_visit.countdown.Stop();
  if (isGrowing) m_visit.countdown = TimerHelper::SetRepeatTimer({this, &FarmSys::PlotTick}, 1);
}

void FarmSys::PlotTick() {
  // The timer ends itself once the camera is elsewhere; RefreshLandUi starts a new one on return.
  if (GetCurScene() != FarmSceneType::Land) return m_visit.countdown.Stop();
  FarmPanel& panel = m_visit.ui->Panel();
  bool isGrowing = false;
  for (int i = 0; i < static_cast<int>(m_visit.remainTime.size()); ++i) {
    FarmRemainTimeData& time = m_visit.remainTime[i];
    if (!time.CountDown) continue;
    // Worked out from the clock each time instead of counted down, so a late or missed tick causes
    // no drift.
    time.Second = SecondsToRipen(*time.Data);
    if (time.Second <= 0) {
      // Makes the change to ripe happen once, since later ticks skip this plot.
      time.CountDown = false;
      panel.ShowRemainTime(i, false);
      panel.ShowSpeedup(i, false);
      panel.SetCropState(i, time.Data);
      m_visit.scene->RefreshCropModel(time.Data);
      if (m_showPlantDialog && i == m_curLandIndex) {  // there is nothing left to speed up
        m_visit.ui->ShowSpeedupDialog(false);
        OnClosePlantDialog();
      }
      if (auto owner = GetCurPlayerData()) {  // nobody on the way home
        // A crop that has just ripened can be robbed but no longer fertilized, so both buttons are
        // judged anew.
        panel.SetStealEnable(owner->GetStealState());
        panel.SetFertilizeEnable(owner->GetFertilizeState());
      }
      continue;
    }
    isGrowing = true;
    int next = time.Data->GetNextModelTime();
    // Redraws the crop once, on the tick where the time to the next model runs out: an old value
    // of 1 and a new one of -1 do it, while -1 followed by -1 does not.
    if (std::exchange(time.NextModelTime, next) >= 0 && next < 0) m_visit.scene->RefreshCropModel(time.Data);
    Text left = PubMethod::Span(time.Second);
    panel.RefreshRemainTime(i, left);
    if (m_showPlantDialog && i == m_curLandIndex) m_visit.ui->SetPlantDialogRemainTime(left);
  }
  if (!isGrowing) m_visit.countdown.Stop();
}

// --- Until the prayer ends.

int FarmSys::GetBuffRemainTime() const {
  auto buff = m_visit.buffs.Find(personalBuff);
  auto row = buff ? getFarmBufferTable(personalBuff) : nullptr;
  if (!row) return 0;
  // Prayers said in a row add up from one start: a start at 1000 and two prayers of 30 minutes end
  // at 4600. With the 1 added below, second 4600 still gives 1 and 4601 gives 0.
  int end = buff->BeginTime + buff->Times * row->m_nTime * secondsOfMinute;
  return std::max(end - static_cast<int>(getDateSec()) + 1, 0);
}

// How many more prayers may be said: with a limit of 5 and 2 said, 3 are left. Never below 0, even
// if more were said than the limit allows.
int FarmSys::GetOpenBuffRemainTimes() const {
  auto buff = m_visit.buffs.Find(personalBuff);
  return std::max(ReadInt("GV_FarmMaxBuffer") - (buff ? buff->Times : 0), 0);
}

void FarmSys::EndBuff() {
  m_visit.buffTime.Stop();
  m_visit.ui->Panel().ShowBuffRemainTime(false);
  // Removed before the number left is worked out, so the interface shows the full limit again.
  m_visit.buffs.Remove(personalBuff);
  m_visit.ui->RefreshBuffRemainTimes(GetOpenBuffRemainTimes());
  if (m_showBuffDialog) m_visit.ui->SetBuffDialogTime(PubMethod::Span(0));
}

void FarmSys::BuffTimeCountdown() {
  // Covers both a prayer that has run out and none at all, so the label is hidden either way.
  if (GetBuffRemainTime() < 1) return EndBuff();
  m_visit.ui->Panel().ShowBuffRemainTime(true);
  // Each refresh of the plots comes through here, so the old timer is stopped before another takes
  // its place.
  m_visit.buffTime.Stop();
  m_visit.buffTime = TimerHelper::SetRepeatTimer({this, &FarmSys::BuffTick}, 1);
}

void FarmSys::BuffTick() {
  // Read from the clock and m_visit.buffs on every tick, so a prayer added meanwhile lengthens the
  // countdown without a restart.
  int seconds = GetBuffRemainTime();
  if (seconds < 1) return EndBuff();
  Text left = PubMethod::Span(seconds);
  m_visit.ui->Panel().SetBuffRemainTime(left);
  if (m_showBuffDialog) m_visit.ui->SetBuffDialogTime(left);
}

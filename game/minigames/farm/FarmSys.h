// FarmSys: the farm, the player's own or a friend's. It keeps what grows there and the three countdowns:
// until crops are ripe, until a seed comes, and until a prayer ends. Wishing tree, fish pond and garden of
// pets are places of its scene.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/Task.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/minigames/farm/IFarmSysCallback.h"

class FarmSysScene;
class GameObject;
class FarmSysUI;
struct PetItemData;

class FarmSys : public SubSysBase, public IFarmSysCallback {
 public:
  FarmSys();
  static bool CheckRedTips();  // something waits there

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- For the places of the farm.
  bool GetInFriendFarm() const { return m_visit.isAtFriend; }
  FarmSceneType GetCurScene() const;
  void RefreshScenePets(List<Ref<PetItemData>> pets);

  // --- What the player does.
  void OnBack() override;
  void OnShowScene(FarmSceneType) override { RefreshCurSceneUi(); }
  void OnPlayCameraTween() override;
  void OnGoHome() override;
  void OnClickFriend(int index, FarmSceneType type) override;
  void OnWishAllFriend() override;
  void OnClickLand(int number) override;
  void OnSeleceSeedType(int index) override;
  void OnSelectTime(int index) override;
  void OnSelectSeed(int index) override;
  void OnCropAction() override;
  void OnShowSpeedupTipsDialog() override;
  void OnCloseSpeedupDialog() override;
  void OnDeletePlant() override;
  void OnClosePlantDialog() override;
  void OnShowBuySeedDialog() override;
  void OnPressAddBuyCount(int add) override;
  void OnReleaseAddBuyCount() override;
  void OnBuySeed() override;
  void OnStealOneFriend() override;
  void OnFertilizeOneFriend() override;
  void OnFertilizeAllFriend() override;
  void OnGetAllReward() override;
  void OnShowBuffDialog() override;
  void OnCloseBuffDialog() override { m_showBuffDialog = false; }
  void OnOpenPersonalBuff() override;
  void OnShowStealRecord() override;
  void OnShowFertilizeRecord() override;
  void ShowTips() override;
  void ShowChat() override;

 private:
  using Lands = List<Ref<FarmLandData>>;

  // --- What it knows.
  void AskAboutFriends();  // to whom vigour and wishes can still be given today
  void InitData();
  void InitMyFarmData();
  void InitFriendData();
  void InitSeedData();
  void InitMyBuffData();
  Ref<FarmPlayerData> GetCurPlayerData() const;  // whose farm is on show
  Lands GetCurLandDatas() const;
  Ref<FarmLandData> CurLand() const;  // touched last; none when it is gone
  int IndexOfFriend(std::int64_t id) const;

  // --- What the server tells.
  void HandleRefreshFarmCmd(std::int32_t owner);
  void handleUseGiftBox(List<Ref<GameClient::PlayerReward>> rewards);
  void handleWishingStateCmd(std::int32_t result);
  void OnGiftsLeft(List<std::int64_t> friends) { m_giftsLeft = friends; }

  // --- What it shows.
  void OnSceneLoaded();
  void Fill();
  void RefreshCurSceneUi();
  void RefreshDefaultUi();
  void RefreshLandUi();
  void RefreshSeedCount();
  void RefreshFriendScenePets(std::int64_t id);
  void SetPlayerName();
  void WelcomePets(bool open);
  void ConnectWishTree();
  void ShowWishLog(List<Text> lines);
  void WishingTreeCallBack(int type, bool show);
  void OpensAgain(const Callback<>& opens);  // the window opened last, after an errand
  void JumpTo(FarmSceneType place);
  Task ClickFriend(FarmSceneType type, std::int64_t id);
  void ArriveAtFriend(FarmSceneType type);
  Task GoHome();

  // --- Countdowns, in seconds.
  void StartCountDown();
  void SeedTick();
  void StartPlotCountdown();
  void PlotTick();
  void BuffTimeCountdown();
  void BuffTick();
  int GetBuffRemainTime() const;
  int GetOpenBuffRemainTimes() const;
  void EndBuff();

  // --- Seeds and crops.
  List<Ref<FarmSeedData>> GetFarmSeedDatas() const;  // of the chosen kind and time; none when there are none
  void RefreshSelectSeedDialog();
  void RefreshCropDialog();
  void ShowTimes();
  void Plant(int plot);
  void Grow(const FarmLandData& land);
  void RefreshBuySeed();

  // What ends with a visit to the farm.
  struct Visit {
    Ref<GameObject> root;
    Ref<FarmSysUI> ui;  // these two only while its scene is there
    Ref<FarmSysScene> scene;
    bool isAtFriend = false;
    Ref<FarmPlayerData> myData;
    List<Ref<FarmPlayerData>> friends;
    std::vector<FarmRemainTimeData> remainTime;  // as the plots on show
    Map<int, Ref<FarmBuffData>> buffs = buffs.New();
    Map<int, List<Ref<FarmSeedData>>> seeds;  // by kind and time
    Map<int, List<int>> seedTimes;            // the times of each kind
    Ref<FarmSeedData> seed;                   // chosen
    Timer addCount, buffTime, countdown, resume;
    bool hasWishHint = false;  // the tree has something for the player
  };
  Visit m_visit;
  Chosen<std::int64_t> m_friendId{"friend"};  // who is visited; 0 at home

  FarmSceneType m_firstPlace = FarmSceneType::Default;  // where a link leads that was followed to the farm
  // To whom vigour for the fish pond can still be sent today.
  List<std::int64_t> m_giftsLeft = m_giftsLeft.New();

  int m_curLandIndex = -1;
  FarmLandData::LandActionType m_curLandAction = FarmLandData::LandActionType::Null;
  FarmLandData::CropGrowActionType m_growAction = FarmLandData::CropGrowActionType::Delete;
  Chosen<int> m_curSeedId{"seed kind"}, m_curSeedTimeIndex{"seed time"};  // which of the kind's times
  int m_buySeedCount = 1, m_seedPrice = 0;
  std::int64_t m_seedsGrown = 0;  // since 1970, one after the other
  int m_seedResumeTime = 0, m_maxSeedCount = 0, m_vipLevel = 0;
  bool m_showPlantDialog = false, m_showBuffDialog = false;
  bool m_isDouble = false;  // the next reward
};

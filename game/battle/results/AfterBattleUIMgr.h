// AfterBattleUIMgr: the screens after a battle: what was won, and how the heroes grew; or where to grow after
// a defeat.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/battle/hud/IBattleUICallBack.h"

struct BattleResultHeadInfo;
struct ItemNormalData;
struct RankResultInfo;

// A hero's experience before and after: parts of the level's bar.
struct AfterHeroBaseData : Shared {
  int LevelBefore = 0, LevelAfter = 0;
  float ExpBefore = 0, ExpAfter = 0;
  float ExpInc = 0;
};
struct AfterHaveHeadData : Shared {
  Ref<AfterHeroBaseData> BaseData;
  Text Name;
};

struct NormalBattleWinData : Shared {
  int FieldScore = 0;  // stars
  int Coins = 0;
  Ref<AfterHeroBaseData> MainHeroBaseData;  // the player's
  List<Ref<AfterHaveHeadData>> HeroDataList = List<Ref<AfterHaveHeadData>>::New();
  List<Ref<ItemNormalData>> RewardDataList = List<Ref<ItemNormalData>>::New();
};

class AfterBattleUIMgr : public Shared {
 public:
  explicit AfterBattleUIMgr(Ref<IBattleUICallBack> callBack) : m_callBack(callBack) {}
  void Update(double time);
  void Uninitiate();

  void ShowNormalFieldWin(Ref<NormalBattleWinData> data);
  void ShowNormalFieldLose(bool showRune, bool showPlayer, bool showUpgrade);
  void ShowRankWinLose(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others, bool win,
                       Ref<RankResultInfo> rank);

 private:
  void Open(const char* path);
  void ShowHero(int index, const Text& name, const Ref<AfterHeroBaseData>& growth);

  Ref<IBattleUICallBack> m_callBack;
  Ref<GameObject> m_panel;
  struct Growth {
    Ref<class Slider> bar;
    float from, to;
  };
  std::vector<Growth> m_growths;  // bars that fill
  double m_since = -1;
};

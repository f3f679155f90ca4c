// JewelBoxDialog: the five most precious things that a gift bag may hold.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

// Keeps one window for a gift bag's best contents, together with the drop id and texts it is
// filled from. Set those first, then call Open; setting them alone does not redraw a window that
// is already shown.
struct ItemNormalData;

class JewelBoxDialog : public Shared, public Single<JewelBoxDialog> {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void SetDropId(int dropId) { m_DropId = dropId; }
  void SetTiltStr(Text name, Text strTips);
  void Open();
  void Show(bool isShow);
  static Rewards GetFiveHighestQualityReward(Rewards rewards);
  static Rewards GetRanderRewardList(Rewards rewards);  // five by chance

 private:
  void Build();
  void Fill();
  void AddRow(Ref<GameObject> prefab, Ref<ItemNormalData> item, int index);
  void OnClose(Ref<GameObject>) { Show(false); }
  void OnPressRow(Ref<GameObject> row);
  void OnReleaseRow(Ref<GameObject>);

  Ref<GameObject> m_obj;
  // Negative until an id is set; the window then has nothing to show.
  int m_DropId = -1;
  List<Ref<ItemNormalData>> m_items = List<Ref<ItemNormalData>>::New();
  Text m_titleStr, m_DicStrtips = "";
};

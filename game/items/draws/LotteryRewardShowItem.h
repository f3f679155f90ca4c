// LotteryRewardShowItem: a thing that can be drawn, with its stars and how rare it is. A tap presents a hero;
// held, everything else tells what it is.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/ui/widgets/ItemNormalData.h"

class ItemNormalUI;

class LotteryRewardShowItem : public Shared {
 public:
  explicit LotteryRewardShowItem(Ref<GameObject> ui);
  void setData(Ref<ItemNormalData> data);
  void SetShown(bool isShown);
  void Destory();

  Ref<GameObject> go;
  Ref<ItemNormalData> NormalData;

 private:
  void ShowRare(const Text& rare, bool isHero);
  void OnClick(Ref<GameObject>);
  void OnPress(Ref<GameObject>);
  void OnRelease(Ref<GameObject>);

  Ref<ItemNormalUI> m_ui;
};

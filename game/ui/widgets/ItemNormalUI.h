// The icon of anything that can be owned, won or paid: frame, picture, count, name, corner mark and stars.
// Screens build one over each copy of the item icon's tree:
//
//   m_item = New<ItemNormalUI>(box);
//   m_item->Show(PubMethod::GetItemNormalData(reward));
//
// Parts that a tree lacks are left out.
#pragma once

#include <array>

#include "engine/scene/GameObject.h"
#include "game/ui/widgets/ItemNormalData.h"

class Grid;
class Label;
class Sprite;

class ItemNormalUI : public Shared {
 public:
  explicit ItemNormalUI(Ref<GameObject> boxGO);

  void Show(Ref<ItemNormalData> data,
            Text countStr = "");  // none leaves it as it is; "" is the data's own count
  void ShowByTenkin(Ref<ItemNormalData> data, Text countStr = "");  // the same without a frame
  void ShowDoubleTips(bool isDouble);  // marks that the reward is doubled, or not
  void Hide() { m_boxGO->SetActive(false); }

  void nameShow(bool show);
  void nameAndCountShow(bool show);
  void HideItemName() { nameShow(false); }
  void HideCount();
  void ChangeCountColor(Color color);
  void changeAtlas(Ref<Atlas> atlas);
  void HideParticleGo();
  void ShowParticleGoAlways();
  void EnableBoxCollider(bool enable);  // can it be touched?

  Ref<GameObject> BoxGO() const { return m_boxGO; }
  Ref<ItemNormalData> DialogData() const { return m_dialogData; }
  Ref<Label> ItemCount() const { return m_itemCount; }

 private:
  void AddNumberMark();
  void ShowEffects();
  void TakeFashion();
  void Fill(Text countStr);
  void ShowStars();
  void ShowUniqueSkill();

  Ref<GameObject> m_boxGO;
  Ref<Sprite> m_qualitySprite, m_itemIcon, m_corner, m_bgSprite, m_AddNum;
  Ref<Label> m_itemCount, m_itemName;
  Ref<GameObject> m_fragParticleGo, m_itemParticleGo, m_kuangParticle;
  Ref<Grid> m_starIconGrid;
  std::array<Ref<Sprite>, 5> m_starIcons;
  Ref<ItemNormalData> m_dialogData;
  bool m_isCardFragment = false;
  bool m_hidPlate = false;
};

// The same with a mark that it is chosen.
class CanSelectItemUI : public Shared {
 public:
  explicit CanSelectItemUI(Ref<GameObject> itemGO);
  void SetData(Ref<ItemNormalData> data);
  void SetSelected(bool selected) { m_selectedGO->SetActive(selected); }
  void Hide() { m_normalUI->Hide(); }
  Ref<GameObject> BoxGO() const { return m_normalUI->BoxGO(); }
  Ref<ItemNormalData> BoxData() const { return m_normalUI->DialogData(); }
  Ref<ItemNormalUI> Icon() const { return m_normalUI; }

 private:
  Ref<ItemNormalUI> m_normalUI;
  Ref<GameObject> m_selectedGO;
};

// SignRewardTips: what an item, a hero or a currency is, in a small panel beside what is touched.
// CommonTipsManager shows it everywhere. It grows with its texts and stays on the screen.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"
#include "game/ui/widgets/ItemNormalData.h"

class ItemNormalUI;
class Label;
class Sprite;

ENUM(RewardType, std::int32_t, Money = 0, Item = 1, Card = 2)

struct SignRewardTipsData : Shared {
  RewardType m_type = RewardType::Money;
  Text m_haveCount, m_needLevel, m_rewardInfo;
  Text m_getRewardRule;       // how to get it
  int m_money = 0;            // what it sells for
  Ref<GameObject> m_touched;  // they lie beside it; none: at a place in the world
  Vec3 m_position;
  Vec3 m_positionOffset;
  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
  bool m_bJewelBox = false;  // a gift bag, what it may hold, and a text about that
  int m_DropId = 0;
  Text m_JewelBoxTips;
};

class SignRewardTips : public Shared {
 public:
  explicit SignRewardTips(Ref<GameObject> parent);
  void SetSignRewardTipsData(Ref<SignRewardTipsData> data);
  Ref<GameObject> GetRoot() const { return m_root; }  // none once it is gone
  void NoShowTips();
  void Destroy() { ::Destroy(m_root); }

  void SetJewelBox(bool isBox) { m_JewelBox = isBox; }
  void SetDropId(int dropId) { m_DropId = dropId; }
  void SetItemName(Text name, Text strTips);

  bool m_JewelBox = false;
  int m_DropId = -1;
  Text m_ItemName, m_BoxTipsStr;

 private:
  // One of the two faces, and the heights that its tree gives it.
  struct Face {
    explicit Face(Ref<GameObject> face);
    void Fill(const SignRewardTipsData& data);

    Ref<GameObject> root;
    Ref<Label> info, rule;
    Ref<Sprite> background;
    int infoHeight = 0, ruleHeight = 0, backgroundHeight = 0;
    Vec3 rulePlace;
  };
  void FillItem(const SignRewardTipsData& data);
  Vec3 FindPlaceBeside(const Ref<GameObject>& thing, Vec2 size) const;

  Ref<GameObject> m_root;
  Face m_item, m_money;
  Ref<ItemNormalUI> m_itemNormalBox;
};

// Rows of slots whose contents the player exchanges by dragging one onto another. Short presses are told as
// well:
//
//   m_list = row->Add<ReplaceFashionList>();
//   m_list->ClickAction = {this, &FashionUI::OnSlot};           the slot
//   m_list->ReplaceAction = {this, &FashionUI::OnExchange};     from which slot, to which
#pragma once

#include "engine/scene/Component.h"

class Widget;

class ReplaceList : public Component {
 public:
  Listeners<int> ClickAction;
  Listeners<int, int> ReplaceAction;

  void OnStart() override;
  void OnFrame() override;
  void OnPressGo(int index);
  void OnReleaseGo(int index);

 protected:
  explicit ReplaceList(int lift) : m_lift(lift) {}
  virtual Ref<GameObject> SlotAt(int index) const = 0;
  virtual Ref<GameObject> PieceOf(const Ref<GameObject>& slot) const = 0;
  virtual List<Ref<Widget>> WidgetsOf(const Ref<GameObject>& piece) const;
  void DropReferences() override;

 private:
  void Lift(int by);

  const int m_lift;  // of the depth, while it is held
  List<Ref<GameObject>> m_colliders = List<Ref<GameObject>>::New(), m_dragList = m_dragList.New();
  Ref<GameObject> m_curTrans;
  List<Ref<Widget>> m_curWidgets;
  Vec3 m_lastPos;
  float m_totalDrag = 0;
};

// The fashion that the player wears.
class ReplaceFashionList : public ReplaceList {
 public:
  ReplaceFashionList() : ReplaceList(10) {}

 protected:
  Ref<GameObject> SlotAt(int index) const override { return Owner()->Find(Str("EquipFashion", index)); }
  Ref<GameObject> PieceOf(const Ref<GameObject>& slot) const override { return slot->Find("Equip"); }
};

// The heroes of a tournament's line-up.
class ReplaceKnockoutEmbattleList : public ReplaceList {
 public:
  ReplaceKnockoutEmbattleList() : ReplaceList(40) {}

 protected:
  Ref<GameObject> SlotAt(int index) const override {
    return Owner()->ChildByPath(Str("HeroInfo_", index, "/ActivedHeroInfo"));
  }
  Ref<GameObject> PieceOf(const Ref<GameObject>& slot) const override {
    return slot->ChildByPath("NormalCardHead");
  }
};

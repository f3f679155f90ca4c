// AttackSpeedBox: the row that shows who acts in this round: a large head for who acts now, then those who
// wait, the next one beside it. Closed, it shows only the large one; open, it is as long as it needs to be,
// within limits, and scrolls. When the order changes the heads glide to their new places.
#pragma once

#include <array>

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/battle/hud/LeftBoxUI.h"

class ScrollView;
class Widget;

class AttackSpeedBox : public Shared {
 public:
  AttackSpeedBox(Ref<GameObject> battlePanel, Callback<> toggle);

  void ShowLeftPanel(bool show);
  void OpenLeft(bool open, bool setScrollView);
  void EnableSpeedScrollView(bool enable);  // the player can pull it

  // showOpen: it grows to its length from the closed state. setwidth: it has it at once; else it never gets
  // longer.
  void SetLeftBoxData(const List<Ref<LeftBoxUIData>>& waiting, const Ref<LeftBoxUIData>& current,
                      bool showOpen, bool setwidth);
  int GetCurUnitId() const { return m_curAttackBox->GetId(); }
  int GetNowUnitIndex(int unitId) const;  // among those who wait; -1: not there
  // One unit moves to another place among those who wait; -1: from or to outside.
  void MoveSpeedBox(int fromIndex, int toIndex, const Ref<LeftBoxUIData>& data, const Callback<>& finishCall);

  void ShowSelectBox(int index, bool curShow);
  void HideAllSelectBox() { ShowSelectBox(-1, false); }

 private:
  static constexpr int boxCount = 12;
  LeftBoxUI& Box(int index) const { return *m_waitAttackBoxs[static_cast<std::size_t>(index)]; }
  Vec3 WayToSlot(int from, int to) const;
  void Slide(int index, int toSlot);
  void SetWidth(int width);
  void ResetScrollView();
  Task OpenLeftAnim(int width);

  Ref<GameObject> m_leftBoxGO, m_leftBtnArrow1, m_leftBtnArrow2;
  Ref<Widget> m_boxBg;
  Ref<ScrollView> m_scrollView;
  Ref<LeftBoxUI> m_curAttackBox;
  std::array<Ref<LeftBoxUI>, boxCount> m_waitAttackBoxs;
  bool m_openState = true;
  int m_opening = -1;
};

// LoopScrollView: a long list shown with a few rows. A row that leaves one end of the view comes back at the
// other, and its owner fills it anew:
//
//   m_loop->changeCallBack = {this, &RankUI::FillRow};     the row's name is the number of its entry
//   m_loop->Init();
//   m_loop->UpdateList(m_entries.Count());
//
// It stands on the rows' grid, below the scroll view.
#pragma once

#include "engine/ui/ScrollView.h"

class LoopScrollView : public Component {
 public:
  Listeners<Ref<GameObject>> changeCallBack;
  Ref<ScrollView> mScrollView;  // the parent's unless it is set
  bool isCheck = false;         // rows come back
  bool isAnimate = false;       // rows pop up when the list is filled

  void Init();
  void UpdateList(int count);
  List<Ref<Widget>> GetList() const { return m_itemList; }
  Ref<GameObject> GetObj(int index) const;  // none while it can't be seen
  void ResetPosition();
  void SendMsg(Ref<GameObject> go) { changeCallBack(go); }

  void OnCreated() override;
  void OnLateFrame() override;

 protected:
  void DropReferences() override;

 private:
  void MoveRow(int from, int to);

  List<Ref<Widget>> m_itemList = List<Ref<Widget>>::New();
  int m_startIndex = 0, m_maxCount = 0;
};

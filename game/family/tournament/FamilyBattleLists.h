// The lists of the families' tournament: places of families and players, and battles with their duels.
// Whoever shows one gives the templates of its rows.
#pragma once

#include "engine/base/Math.h"
#include "game/ui/CellPool.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

class Widget;

// The buttons of the tournament lead nowhere yet: they sound, no more.
void BindSound(const Ref<GameObject>& root, std::initializer_list<const char*> buttons);

// --- Places.

struct FamilyRankBoxData : Shared {
  // Counts from 1. Places 1 to 3 are drawn as pictures, and 0 shows neither picture nor number.
  int RankNo = 0;
  Text FamilyName = "", Point = "";
  // Used for the name, the points and the number alike.
  Color FontColor{1, 1, 1, 1};
};
struct FamilySelfRankBoxData : FamilyRankBoxData {
  Text PlayerName = "";
};

// One row for a family's place. ShowInfo and ShowRankEmpty both end in SetRankNo, the one step a
// derived row can replace.
class FamilyRankBox : public Shared {
 public:
  explicit FamilyRankBox(Ref<GameObject> row) : m_gameObject(row) {}
  void SetActive(bool show) { m_gameObject->SetActive(show); }
  void ShowInfo(const Ref<FamilyRankBoxData>& data);
  virtual void SetRankNo(int rankNo, Color fontColor);
  void ShowRankEmpty(int rankNo);

 protected:
  Ref<GameObject> m_gameObject;
};

class FamilySelfRankBox : public FamilyRankBox {
 public:
  using FamilyRankBox::FamilyRankBox;
  void ShowBox(bool show) { SetActive(show); }
  // Hides the base's method and doesn't override it, so it is chosen by the static type of the
  // row. FamilyPlacesScrollView names that type as Box.
  void ShowInfo(const Ref<FamilySelfRankBoxData>& data);
  void SetRankNo(int rankNo, Color fontColor) override;
};

// A list of places for one kind of row. Box must be constructible from its object and offer
// ShowInfo for a Data and ShowRankEmpty for a place.
template <class Box, class Data>
class FamilyPlacesScrollView : public Shared {
 public:
  static constexpr int m_emptyMaxCount = 4;

  FamilyPlacesScrollView(Ref<GameObject> list, Ref<GameObject> rowPrefab)
      : m_gameObject(list), m_rankList(list, rowPrefab) {}
  void ShowRankList(const List<Ref<Data>>& list, bool repos) {
    m_gameObject->SetActive(true);
    auto fill = [](Box& row, const Ref<Data>& data) { row.ShowInfo(data); };
    repos ? m_rankList.Show(list, fill) : m_rankList.Update(list, fill);
  }
  // Fills the list with places 1 to 4, without data: three with pictures and the last with a
  // number.
  void ShowEmpty() {  // places that nobody has yet
    m_gameObject->SetActive(true);
    auto places = List<int>::New();
    while (places.Count() < m_emptyMaxCount) places.Add(places.Count() + 1);
    m_rankList.Show(places, [](Box& row, int place) { row.ShowRankEmpty(place); });
  }
  void Hide() { m_gameObject->SetActive(false); }

 private:
  Ref<GameObject> m_gameObject;
  CellPool<Box> m_rankList;
};
using FamilyRankScrollView = FamilyPlacesScrollView<FamilyRankBox, FamilyRankBoxData>;
using FamilySelfRankScrollView = FamilyPlacesScrollView<FamilySelfRankBox, FamilySelfRankBoxData>;

// --- Battles.

struct FamilyBattlePlayerHeadData : NormalPlayerHeadData {
  Text TeamNo = "";
};
struct FamilyBattleVSData : Shared {
  int Id = 0;
  Text title = "";
  // Both sides exist from the start, so a duel that nobody filled still has heads to show.
  Ref<FamilyBattlePlayerHeadData> left = New<FamilyBattlePlayerHeadData>(),
                                  right = New<FamilyBattlePlayerHeadData>();
};
struct FamilyBattleRecordData : Shared {
  // Only the first two are shown.
  List<Text> Words = List<Text>::New();
  // New is static, so naming the member in its own initializer reads nothing from it.
  List<Ref<FamilyBattleVSData>> VsDataList = VsDataList.New();
};

class FamilyBattlePlayerHeadUI : public NormalPlayerHeadUI {
 public:
  explicit FamilyBattlePlayerHeadUI(Ref<GameObject> head);
  void Show(const Ref<FamilyBattlePlayerHeadData>& data);

 private:
  Ref<Label> m_teamLabel;
};

class FamilyBattleVSBox : public Shared {
 public:
  explicit FamilyBattleVSBox(Ref<GameObject> box);
  void Show(const Ref<FamilyBattleVSData>& vsData, bool showBig);

  // Taken from the duel shown last; 0 before the first.
  int Id = 0;

 private:
  // A widget that grows in the big view, with the template's width to count from.
  struct Part {
    Ref<Widget> widget;
    int width, more;  // as it is, and when shown big
  };

  Ref<GameObject> m_gameObject;
  Ref<FamilyBattlePlayerHeadUI> m_left, m_right;
  std::vector<Part> m_parts;
};

class FamilyBattleRecordBox : public Shared {
 public:
  explicit FamilyBattleRecordBox(Ref<GameObject> box);
  void SetTemplate(const Ref<GameObject>& vsPrefab);  // before the first battle
  void ShowRemainTime(const Text& time);
  void ShowBattleRecord(const Ref<FamilyBattleRecordData>& record, bool showBig);
  void Hide() { m_gameObject->SetActive(false); }

 private:
  void ShowPart(bool isBattle);

  // The order of these members matters: the constructor finds m_vsParent inside m_battleInfoBox,
  // and the position and height below are read from m_vsParent and m_dragWidget.
  Ref<GameObject> m_gameObject, m_battleInfoBox, m_timeBox, m_vsParent;
  Ref<Widget> m_dragWidget;
  float m_vsParentDefaultPos;
  int m_defaulDragHeight;
  // Null until SetTemplate, which takes that as the sign that the pool is still to be made.
  Ref<GameObject> m_vsPrefab;
  // Has neither parent nor template before SetTemplate, so no battle may be shown until then.
  CellPool<FamilyBattleVSBox> m_vsBoxList;
};

// The list of records. It holds the template of the duels only to hand it on to each record, which
// builds its own pool from it.
class FamilyBattleRecordsScrollView : public Shared {
 public:
  FamilyBattleRecordsScrollView(Ref<GameObject> list, Ref<GameObject> recordPrefab, Ref<GameObject> vsPrefab)
      : m_gameObject(list), m_vsPrefab(vsPrefab), m_recordList(list, recordPrefab) {}
  void Show(const List<Ref<FamilyBattleRecordData>>& list, bool showBig, bool repos);
  void Hide() { m_gameObject->SetActive(false); }

 private:
  Ref<GameObject> m_gameObject, m_vsPrefab;
  CellPool<FamilyBattleRecordBox> m_recordList;
};

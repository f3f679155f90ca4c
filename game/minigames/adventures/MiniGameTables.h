// The tables of the small games. Their ids follow each other without gaps.
#pragma once

#include "game/config/LocalDataMapBase.h"

// "FAQData": a question with its answers.
struct FAQGameData : Shared {
  int id = 0, rightAnswerID = 0, subTime = 0;  // the answer by its place; seconds
  List<Text> quesAndAnswerList = List<Text>::New();
};

// "EquipMasterData": what lies on a board, each item twice.
struct EquipMasterGameData : Shared {
  int id = 0, subTime = 0;
  List<int> itemList = List<int>::New();
};

// "CookingWineData": the heroes of a scene.
struct CookingWineGameData : Shared {
  int id = 0, subTime = 0;
  int subCount = 0, canLoseCount = 0;  // scenes in a game, and how many may fail
  List<int> itemList = List<int>::New();
};

// Each row begins with its id and ends with its time.
template <class Row>
class MiniGameTable : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override {
    m_rows.Clear();
    for (int i = 1; i < rows.Count(); ++i) {
      Cells cells(rows[i]);
      auto row = New<Row>();
      row->id = cells.GetInt(0);
      Read(*row, cells);
      row->subTime = cells.GetInt(cells.Count() - 1);
      m_rows.Add(row);
    }
  }
  Ref<Row> GetDataById(int id) const {
    return m_rows.Find([=](auto& row) { return row->id == id; });
  }
  int FirstId() const { return m_rows.Count() ? m_rows[0]->id : 0; }
  int LastId() const { return FirstId() + m_rows.Count() - 1; }
  int Count() const { return m_rows.Count(); }

 private:
  virtual void Read(Row& row, const Cells& cells) = 0;  // what lies between

  List<Ref<Row>> m_rows = List<Ref<Row>>::New();
};

class FAQGameDataMap : public MiniGameTable<FAQGameData> {
  void Read(FAQGameData& row, const Cells& cells) override;
};
class EquipMasterGameDataMap : public MiniGameTable<EquipMasterGameData> {
  void Read(EquipMasterGameData& row, const Cells& cells) override;
};
class CookingWineGameMap : public MiniGameTable<CookingWineGameData> {
  void Read(CookingWineGameData& row, const Cells& cells) override;
};

// What a family's liveness is good for: chests along a bar, and strength for the next war.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "game/family/towerwar/FamilyWarBattleData.h"
#include "game/ui/CellPool.h"

class FamilyWarPrepareMgr;

ENUM(EBoxState, std::int32_t, Open = 0, Close = 1, Empty = 2)  // can be opened, not yet, was opened

class FamilyWarActiveBoxData : public Shared {
 public:
  explicit FamilyWarActiveBoxData(const Ref<SFamilyWar_LivenessTreasureConf>& row);
  void SetState(EBoxState value) { state = value; }
  TowerWarRewards GetReward() const;

  int activeNum = 0;  // the liveness that it takes
  // Set explicitly because the value zero is Open: without it, a chest whose state nobody has set
  // could look ready to be opened.
  EBoxState state = EBoxState::Close;

 private:
  // Kept so that GetReward can read the rewards when they are asked for; only the limit is copied
  // out beforehand.
  Ref<SFamilyWar_LivenessTreasureConf> m_conf;
};

class FamilyWarBattleBuffItemData : public Shared {
 public:
  explicit FamilyWarBattleBuffItemData(const Ref<FamilyWarBuffData>& row);
  // Has to be called before the data is shown. The constructor fills only the sprite names and
  // shortDesc, while desc, nextDesc, cost and isMaxLevel come from here.
  void SetBuffLevel(int level);

  Text spritename = "", labelSpritename = "", desc = "", nextDesc = "", shortDesc = "";
  int cost = 0;  // of the next level
  // False until SetBuffLevel has looked for a next level, so it says nothing before that call.
  bool isMaxLevel = false;

 private:
  Ref<FamilyWarBuffData> m_conf;
  int m_level = 0;
};

class FamilyWarBattleBuffPanelBoxUI : public UIBase {
 public:
  explicit FamilyWarBattleBuffPanelBoxUI(Ref<GameObject> box);
  void SetData(const Ref<FamilyWarActiveBoxData>& data);

 private:
  // The sprite's name as found in the scene. It is saved once because SetData overwrites the
  // sprite, and reading it back later would pile one suffix on another.
  Text m_boxSpriteName;
};

class FamilyWarBattleBuffItemUI : public UIBase {
 public:
  explicit FamilyWarBattleBuffItemUI(Ref<GameObject> row) : UIBase(row) {}
  void Bind(int index, const Ref<FamilyWarPrepareMgr>& callback);
  void SetData(const Ref<FamilyWarBattleBuffItemData>& data, int liveness);
  void SetBtnEnable(bool enable);

 private:
  // Belongs to the data last shown, so SetData must come before SetBtnEnable.
  bool m_isMaxLevel = false;
};

class FamilyWarBattleBuffPanelUI : public UIBase {
 public:
  FamilyWarBattleBuffPanelUI(Ref<GameObject> root, Ref<FamilyWarPrepareMgr> callback);
  void SetSlider(float value);
  void SetActiveTotal(int liveness);
  // To be called before SetBuffList, which hands this number to every row.
  void SetActiveRemain(int liveness);
  void SetDesc(const Text& text);
  void SetBoxList(const List<Ref<FamilyWarActiveBoxData>>& boxes);
  void SetBuffList(const List<Ref<FamilyWarBattleBuffItemData>>& buffs);
  void SetBuffEnable(bool enable);

 private:
  Ref<FamilyWarPrepareMgr> m_callback;
  // In the order of the scene's children, which is also the order in which SetBoxList expects its
  // entries.
  List<Ref<FamilyWarBattleBuffPanelBoxUI>> m_boxes = m_boxes.New();
  CellPool<FamilyWarBattleBuffItemUI> m_rows;
  int m_liveness = 0;  // that can be spent
};

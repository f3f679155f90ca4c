// A hero's head: quality frame, portrait, name, level and stars.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class Atlas;
class BoxCollider2D;
class Grid;
class Label;
class Sprite;
class Toggle;

struct NormalCardHeadData : Shared {
  int Id = 0;
  Text QualitySprite = "", StarIcon = "", Icon = "", CardName = "", Level = "", atlasName = "";
  int StarCount = 0, FirstStars = 0;
  Ref<Atlas> UseAtlas;  // none keeps the portrait's own
};

class NormalCardHeadUI : public Shared {
 public:
  explicit NormalCardHeadUI(Ref<GameObject> boxGO);
  void SetData(Ref<NormalCardHeadData> data, bool enableCollider);  // none hides it
  void Hide() { m_boxGO->SetActive(false); }
  void HideName();
  void HideStar();
  void HideTgSpt();
  void HideLevel();
  void SetGray();

  // --- In the lists of the heroes' fashion screen, where a head is a toggle: of heroes, and of one hero's
  // fashions.
  void SetFashionData(bool isActive, Ref<NormalCardHeadData> hero,
                      bool isSelect);  // isActive: the player has it
  void SetFashionData(bool isActive, Ref<GameClient::SGeneralFashionData> fashion, bool isGray);
  void SetGroupCount(int groupCount);
  void SetFirstTgSelected();
  void DeActiveToggle();

  Ref<GameObject> BoxGO() const { return m_boxGO; }
  Ref<NormalCardHeadData> BoxData() const { return m_data; }

 protected:
  void ShowStars(int count, Text icon);

 private:
  void BecomeToggle();
  void OnHeroClick(Ref<GameObject>);
  void OnFashionClick(Ref<GameObject>);

 protected:
  Ref<GameObject> m_boxGO, m_starParent;
  Ref<BoxCollider2D> m_collider;
  Ref<Sprite> m_quality, m_icon;
  Ref<Label> m_cardName, m_level;
  Ref<Grid> m_grid;
  List<Ref<Sprite>> m_starsGO = List<Ref<Sprite>>::New();
  int m_defaultWidth = 24;
  Ref<NormalCardHeadData> m_data;
  Ref<Toggle> uitoggle;
  int m_currCardId = 0, m_currFashionId = 0;
};

struct NormalCardHeadWithPropertyData : Shared {
  Ref<NormalCardHeadData> NormalData = New<NormalCardHeadData>();
  Text Speed, BattleValue;
};

class NormalCardHeadWithPropertyUI : public NormalCardHeadUI {
 public:
  explicit NormalCardHeadWithPropertyUI(Ref<GameObject> boxGO);
  void SetData(Ref<NormalCardHeadWithPropertyData> data, bool enableCollider);

 private:
  Ref<Label> m_speed, m_battleValue;
};

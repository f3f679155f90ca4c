// The experience that a battle has brought, as rows: a level, what was gained, and a bar that runs on from
// where it stood, once round for each level. AfterHeroUIMgr is a hero's row, AfterMainHeroUIMgr the player's
// beside the heroes, AfterPlayerTextureHeadUIMgr the player's where no leader has fought.
//
// SetData starts a row; whoever shows it passes the time on each frame.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

class Material;
class Slider;
class TextureWidget;

struct AfterHeroBaseData : Shared {
  int LevelBefore = 0, LevelAfter = 0;
  float ExpBefore = 0, ExpAfter = 0;  // parts of the level's bar
  float ExpInc = 0;
};

struct AfterHaveHeadData : Shared {
  Ref<AfterHeroBaseData> BaseData = New<AfterHeroBaseData>();
  Ref<NormalCardHeadData> CardData = New<NormalCardHeadData>();
};

class AfterHeroUIBase : public Shared {
 public:
  explicit AfterHeroUIBase(Ref<GameObject> boxGO);
  void SetData(Ref<AfterHeroBaseData> baseData,
               Text levelPre);  // levelPre: before each level that is reached
  void Update(double time);
  void Hide() { m_boxGO->SetActive(false); }

 protected:

  Ref<GameObject> m_boxGO;

 private:
  Ref<GameObject> m_levelUp;  // shows a new level; none where nothing does
  void ProcessExpIncrease(float seconds);  // since the bar started
  void ProcessLevelUp();

  Ref<Label> m_levelLabel, m_expLabel;
  Ref<Slider> m_expSlider;
  Ref<AfterHeroBaseData> m_baseData;
  Text m_levelPre = "";
  int m_curLevel = 0;
  float m_curExp = 0, m_expSpeed = 0;
  bool m_isRunning = false;
  double m_startTime = -1;  // -1 until the first update
};

class AfterHeroUIMgr : public AfterHeroUIBase {
 public:
  explicit AfterHeroUIMgr(Ref<GameObject> boxGO);
  void SetData(Ref<AfterHaveHeadData> headData);

 private:
  Ref<NormalCardHeadUI> m_cardHead;
};

class AfterMainHeroUIMgr : public AfterHeroUIBase {
 public:
  explicit AfterMainHeroUIMgr(Ref<GameObject> boxGO);
  void SetData(Ref<AfterHeroBaseData> baseData, Text playerName, Ref<Material> headIcon, Text levelPre = "");

 private:
  Ref<Label> m_playerName;
  Ref<TextureWidget> m_playerHead;
};

class AfterPlayerTextureHeadUIMgr : public AfterMainHeroUIMgr {
 public:
  using AfterMainHeroUIMgr::AfterMainHeroUIMgr;
  void SetData(Ref<AfterHeroBaseData> baseData, Text playerName, Ref<Material> headTexture);
};

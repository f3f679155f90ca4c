// ShownBattle: what one battle has of its own on the screen. FieldSys begins each with all of it anew, so
// that nothing of one is left for the next.
#pragma once

#include "abi/Types.h"
#include "engine/base/Map.h"
#include "game/battle/flow/FieldSysPara.h"

class AfterBattle;
class BattleSceneMgr;
class BattleStory;
class BattleUIMgr;
class EffectMgr;
class Downfall;
class MouseMgr;
class PlayersTurn;
class VNCameraMgr;

struct ShownBattle {
  using Skill = Ref<GameClient::SSkillData>;

  Ref<Shared> m_life = New<Shared>();  // owns what is called back when something has loaded
  Ref<FieldSysPara> m_fieldSysPara;
  Text m_levelName;
  int m_maxRound = 0;            // 0: no limit
  bool m_isFirstAttack = false;  // the opening still has to tell what to do

  Ref<VNCameraMgr> m_cameraMgr;
  Ref<BattleUIMgr> m_battleUIMgr;
  Ref<EffectMgr> m_effectMgr;
  Ref<BattleSceneMgr> m_battleSecenMgr;
  Ref<MouseMgr> m_mouseMgr;

  // In game time; -1 is off.
  double m_preloadStartTime = -1, m_preStartBattleTime = -1, m_startBattleTime = -1, m_endBattleTime = -1,
         m_resultsTime = -1, m_exitLoadingStartTime = -1;
  List<Text> m_unreleasedResources = List<Text>::New();  // loaded ahead

  // --- The fight.
  Ref<PlayersTurn> m_turn;
  List<int> m_dyingHeroID = List<int>::New();  // died in the present attack
  int m_bossCount = 0;
  int m_enemiesToCome = 0;        // of all waves
  Ref<Downfall> m_downfall;       // of a boss, or of the last enemies
  bool m_inAddSpeedSkip = false;  // the player has skipped the battle: it runs on unseen
  bool m_isLeft = false;          // and doesn't wait for what isn't seen
  bool m_pausing = false;

  Ref<BattleStory> m_story;
  Ref<AfterBattle> m_after;  // what came of it
  Ref<ChangeSysPara> m_exitPara;
};

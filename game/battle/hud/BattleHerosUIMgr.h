// BattleHerosUIMgr: what floats over the heroes of a battle: health, level, states, the mark of a possible
// target, the numbers of hits, and what they call out.
#pragma once

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"

class BattleBossSkillTipsDialog;
class BattleBossUIMgr;
class BattleHero;
class Camera;
class GameObject;
class Slider;
class Sprite;

class BattleHerosUIMgr : public Shared {
 public:
  // The parent holds "Bosses", where these have their frames.
  BattleHerosUIMgr(Ref<GameObject> parent, Ref<Camera> gameCamera);

  void AddHero(int heroID, Ref<BattleHero> hero);
  void RemoveHero(int heroID);
  void Update(double time);

  void SetHp(int heroID, double hp, double most);  // below 0: as it was
  void ShowDamage(int heroID, const Ref<GameClient::SDamageInfo>& damage, bool isCountered);
  void ShowNumber(int heroID, int damage, bool isCritical = false);
  void ShowText(int heroID, const Text& text, Color color);
  void ShowSkill(int heroID, const Text& name);
  void HideSkills();
  void HandleCoolDownCmd(const Map<int, Map<int, int>>& roundsLeft);  // of bosses
  void HideBossTips();
  void AddState(int heroID, const Ref<GameClient::SkillState>& state);
  void RemoveState(int heroID, int stateID);

  void SetTargets(const List<Ref<GameClient::SSkillTarget>>& targets);  // none: nobody
  void ShowWaiting(int heroID, bool show);
  void SetSpeech(int heroID, Text text, float seconds, Callback<> ended);
  void ShowSpeech(int heroID);

 private:
  struct Plate : Shared {
    Ref<BattleHero> hero;
    Ref<GameObject> box;
    Ref<Slider> hp, hpBefore;  // the second drains after a hit
    double hpNow = 0, hpMost = 1, hpShown = 0, hpStep = 0;
    Ref<BattleBossUIMgr> boss;  // its frame, when it is one
    Map<int, Text> states = Map<int, Text>::New();
    Text speech;
    float speechSeconds = 0;
    Callback<> speechEnded;
    double speechEnd = -1;
  };
  void AddBoss(Plate& plate);
  void OrderBosses();
  void Drain(Plate& plate);
  void ShowStates(Plate& plate);

  Ref<GameObject> m_parent;
  Ref<Camera> m_gameCamera;
  Ref<GameObject> m_bossPanel;
  Ref<BattleBossSkillTipsDialog> m_bossSkillTips;
  Map<int, Ref<Plate>> m_plates = Map<int, Ref<Plate>>::New();
  double m_time = 0;
  int m_numbers = 0;  // shown so far: they take turns where they rise
};

// BattleUnitUI: what the screen tells of one unit of a battle: its health, the numbers and texts that rise
// over it, its states, whether it can be struck, and what it says. Heroes carry it over their heads
// (BattleHeroUIMgr), bosses have frames at the top (BattleBossUIMgr).
#pragma once

#include <array>
#include <vector>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "game/battle/hud/BattlePopups.h"

class BattleHero;
class HeroSpeakDialog;
class Label;
class Sprite;

class BattleUnitUI : public Shared {
 public:
  BattleUnitUI(Ref<BattlePopups> popups, Ref<HeroSpeakDialog> speakDialog);

  virtual void Place() = 0;              // at the unit, in each frame
  virtual void Update(double time) = 0;  // the bars, in every second one
  virtual void ShowHeroUI(bool /*show*/) {}
  virtual void RemoveHero();  // the unit leaves the battle
  virtual void Uninitiate();

  // --- Health.
  virtual void SetHeroHp(int curHp, int totalHp) = 0;
  virtual void SetDamage(int damage) = 0;
  // While a great skill hides the field its bars stay as they are, and what it has brought waits.
  virtual void HideField(bool isHidden);
  virtual bool Breaks(int /*damage*/) const { return false; }  // one of several bars
  void setUnitPropCmd(const Text& name, double value);  // "hp_" or "hp_max_"; others are no matter here
  void OnApplicationPause(bool paused);

  // --- Attacks.
  virtual void ShowAttack(const Ref<GameClient::SSkillData>& /*skill*/) {}  // its name
  virtual void HideAttack() {}
  void ShowAttackedDamage(const Ref<GameClient::SDamageInfo>& damage, int relation,
                          const List<Text>& attackedStates);
  void ShowAttackDamage(const Ref<GameClient::SDamageInfo>& damage);  // what comes back to the attacker
  void SumUp();  // that of all whom he has struck in this frame
  void NormalDamage(int damage);
  void ShowStateDamageCmd(int damage, const Text& text);
  void ShowAttackChange(const Text& text);
  void SetBeatBackSkill();
  virtual void ShowAddAngry(int /*amount*/) {}
  virtual void HandleUnitAttackEndCmd();
  virtual void RecyclePopups() { m_popups->Recycle(); }

  // --- States, by their ids.
  void HandleAddStateCmd(const Ref<GameClient::SkillState>& state, bool isNamed);
  void HandleRemoveStateCmd(int stateID);
  void HandleStateRoundChangeCmd(int stateID, int leftRound);

  // --- The player's choice.
  virtual void SetSkillTarget(const Ref<GameClient::SSkillTarget>& target);  // a ring below it
  virtual void ClearTarget();
  virtual bool IsChosenAt(Vec3 /*point*/) const { return false; }  // its arrow or bar, while it has an arrow
  virtual void ShowWaiting(bool /*show*/) {}
  virtual void SetSpeed(int /*place*/) {}
  virtual void HideSpeed() {}
  virtual void HandleCoolDownCmd(const Map<int, int>& /*leftRounds*/) {}  // by skill

  // --- What it says: prepared first, shown in its moment.
  void SetHeroSpeak(const Text& text, float seconds, const Callback<>& ended);
  virtual void ShowHeroSpeak();

 protected:
  // The icons "StateIcon0" to "StateIcon9" below an object; a number beside an icon tells the rounds left.
  void AddStateRow(const Ref<GameObject>& root);
  void Bind(const Ref<BattleHero>& unit, const Ref<Camera>& gameCamera);
  void ReadHp();                             // as the battle knows it
  virtual void ReadHpAtOnce() { ReadHp(); }  // and no grey bar drains
  int Property(const char* name) const;
  virtual BattlePopups::Number NumberOf(int damage) const;

  static Text TargetSprite(int targetType);  // "" for an unknown type

  bool m_areBarsKept = false;
  Ref<BattleHeroEntity> m_heroEntity;
  Ref<Camera> m_gameCamera;
  Ref<BattlePopups> m_popups;
  Ref<HeroSpeakDialog> m_speakDialog;

 private:
  static constexpr int MAX_STATE_COUNT = 10;
  struct StateUIInfo : Shared {
    Text Icon;
    int LeftRound = 0;
  };
  struct StateRow {
    std::array<Ref<Sprite>, MAX_STATE_COUNT> icons;
    std::array<Ref<Label>, MAX_STATE_COUNT> rounds;
  };
  void ResetStateIcons();

  // What has come back since the last frame.
  int m_reflected = 0, m_absorbed = 0;
  bool m_isHeldOff = false;

  Ref<GameObject> m_ring;
  std::vector<StateRow> m_stateRows;
  Map<int, Ref<StateUIInfo>> m_curStates = Map<int, Ref<StateUIInfo>>::New();
  bool m_showDialog = false;  // a speech is prepared
};

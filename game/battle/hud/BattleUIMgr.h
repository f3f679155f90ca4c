// BattleUIMgr: what the battle flow shows on the screen over the field: bars, skills, numbers, the order of
// turns. It lives as long as the battle's scene; its screens are kept for the next battle, until the lobby.
#pragma once

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"
#include "game/battle/hud/IBattleUICallBack.h"

class BattleHerosUIMgr;
class BattleMainPanel;
class BattleSettingUIMgr;
class DialogUIMgr;
class FirstBattleUI;
class GameObject;
class GreatSkill;
class SkillScene;
class VNCameraMgr;
struct LeftBoxUIData;

class BattleUIMgr : public Shared {
 public:
  using Skill = Ref<GameClient::SSkillData>;

  BattleUIMgr(Ref<IBattleUICallBack> callBack, Ref<VNCameraMgr> camera);
  void Update(double time);
  void Uninitiate();
  void OnApplicationPause(bool pauseStatus);

  // --- What is shown at all.
  void EnableBattlePanel(bool enable);
  void SetMainPanelActive(bool show);
  void ShowAllUI(bool show);
  void ShowHeroUI(bool show);
  void ShowFighters(bool show);       // whatever tells of them, whoever else comes
  void ShowOnlyNumbers(bool isOnly);  // what a blow costs
  void HideNumbers();
  void EndSkillScene();
  void ShowUpperPanels(bool show);  // the bosses and warnings: they fade out, and are back at once
  void ShowSkillIcons(bool show);
  void ShowBuffPanel(bool show);
  void ShowAutoLock(bool show);
  void ShowLeftBottomBtns(bool show);
  void SetHeroSliderPoolActive(bool show);
  void ShowBattleSpeed(bool show);
  void ShowSkipBattleBtn(bool show);
  void ShowWaitForOpposite(bool show);
  void ShowAddSpeedSkipPanel(bool show);
  void ShowSkipOp(bool show, Text text);
  void PlayStartAnimation();
  void ShowFirstBattle();  // how to fight, for a new player
  void DestroyFirstBattle();
  void HideBothComboAndKillBox();

  // --- Settings.
  void EnableSetting(bool enable);
  void EnableSound(bool on);
  void EnableMusic(bool on);
  void HandleAutoFightCmd(bool autoFightFlag);
  void SetFightSpeed(int speed);

  // --- Stories and lessons.
  void SetDialogUI(Ref<DialogUIMgr> dialog);
  void Guide(Text guideContext);
  void SetGuideTarget(Ref<BattleHero> targetHero);
  void SetHeroSpeak(int id, Text str, float time, Callback<> callback);
  void ShowHeroSpeak(int id);

  // --- Units, by their ids.
  void AddHero(int heroID, Ref<BattleHero> hero);
  void RemoveClientUnitCmd(int heroID);
  void HandleUnitDeadCmd(int heroId);
  void HandleUnitReviveCmd(int heroId);
  void setUnitPropCmd(int unit_id, Text prop_name, double prop_val);
  void RefreshHp(int heroId, int hp, int maxhp);
  void HandleAddStateCmd(int targetID, Ref<GameClient::SkillState> state, bool isNamed);
  void HandleRemoveStateCmd(int targetID, int stateID);
  void HandleStateRoundChangeCmd(int target_id, int state_sid, int state_id, int left_round);
  void FollowBuffs(const Callback<>& fill);  // opens the window of somebody's effects, which fill tells
  void RefreshBuffPanel(Ref<GameClient::SkillBuffData> buff, List<Ref<GameClient::BuffStateData>> states,
                        bool showHp, Text name, Text element);

  // --- Attacks.
  void ShowAttack(int attackHeroID, Skill skillData);
  void HideAttack();  // before somebody strikes back
  void ShowGreatSkill(const BattleHeroEntity& hero, const Skill& skill);
  SkillScene& GetSkillScene();
  void Praise(const BattleHeroEntity& hero, const Text& reason);  // who has done the most for a victory
  void EndGreatSkill();                                           // before it would by itself
  void HandleUnitAttackEndCmd(int srcID);
  void ShowDamage(bool isMyteamAttacker, int attackerID, int targetID, int relation,
                  Ref<GameClient::DamageShowData> damage, Skill raiseSkill, List<Text> attackedStates);
  bool Breaks(int unitID, int damage) const;  // one of a boss's bars
  void ShowExtraDamageCmd(int attacker, Ref<GameClient::SDamageInfo> damage);
  void ShowStateDamageCmd(int unitID, int damage, Text damage_str);
  void SetBeatBackSkill(int attackerID);
  void ShowComboBox(int count);
  void ClearComBoBox();
  void ShowKillCountBox(int count);
  void ShowAddAngry();

  // --- Rounds and the player's turn.
  void HandleRoundBeginCmd(Text roundCount, int angryMax);
  void HandleFightPointCmd(bool localTeam, int fightPoint, int added, int unitID);
  void SetRemainAttackTime(int time);
  void ShowWaiting(int id, bool show);
  void ShowWaiting(List<int> idList, bool show);
  void SetCurSkillHeroID(int heroID);
  void SetSkils(List<Skill> skills, Skill defaultSkill);
  void SkillAvailable(Skill skill, int available);
  void SkillSelected(Skill skill);
  void SetSkillTarget(int skillHeroID, int skillID, List<Ref<GameClient::SSkillTarget>> targets);
  void ClearTarget();
  int ChosenAt(Vec3 point) const;  // of whose arrow or bar lies there; -1: nobody's
  void HandleCoolDownCmd(Map<int, Map<int, int>> roundsLeft);
  void ShowPressArrow(Vec3 screenPos);
  void HideAllSkillTips();

  // --- The order in which heroes act.
  void ShowLeftPanel(bool show);
  void OpenLeft(bool open, bool setScrollView);
  void SetLeftBoxData(List<Ref<LeftBoxUIData>> waiting, Ref<LeftBoxUIData> current, bool showOpen,
                      bool setwidth);
  int GetCurUnitId() const;
  int GetNowUnitIndex(int unitId) const;
  void MoveSpeedBox(int fromIndex, int toIndex, Ref<LeftBoxUIData> data, Callback<> finishCall);
  void EnableSpeedScrollView(bool enable);
  void ShowSelectBox(int index, bool curShow);
  void HideAllSelectBox();
  void SetHeroSpeed(List<std::pair<int, double>> speeds);
  void HideHeroSpeed();

 private:
  void RecyclePopups();
  void FadeUpperPanels(float seconds, float alpha);
  BattleHerosUIMgr& Heros() const;

  Ref<IBattleUICallBack> m_callBack;
  Ref<BattleMainPanel> m_battlePanel;
  Ref<BattleSettingUIMgr> m_settingPanel;
  Ref<FirstBattleUI> m_firstBattle;
  Ref<GameObject> m_startBattle;  // the banner
  Ref<GreatSkill> m_greatSkill;
  int m_angryHero = -1, m_addedAngry = 0;  // who has gained rage, and isn't back yet
};

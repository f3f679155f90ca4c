// FieldSys: a battle. The native library fights it; FieldSys loads the scene, turns every command of the
// battle into something to see, hands the player's choices over, shows the results, and leads back.
// EnterBattle is the way in.
//
// Its files in flow/ go along a battle: FieldSys.cpp (loading, each frame, leaving), then Commands, Settings,
// Choice, Results and Exit. Parts of their own are who acts when (TurnOrder), what the player chooses
// (PlayersTurn), what its script tells (BattleStory) and what came of it (AfterBattle).
#pragma once

#include "abi/EnumNames.h"
#include "abi/Types.h"
#include "game/battle/flow/BattleStory.h"
#include "game/battle/flow/ShownBattle.h"
#include "game/battle/hud/IBattleUICallBack.h"
#include "game/core/SubSysBase.h"
#include "game/guide/IDialogCallBack.h"
#include "game/scene/touches/MouseMgr.h"
#include "game/ui/dialogs/DialogTypes.h"

class BattleCharactorMgr;
class BattleHeroEntity;
class CheatSkillInputMgr;
class CounsellorSkillMgr;
class TurnOrder;
struct ResTypeInfo;

class FieldSys : public SubSysBase,
                 public IBattleUICallBack,
                 public IDialogCallBack,
                 public IMouseInputCallBack,
                 private ShownBattle {
 public:
  FieldSys();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void OnApplicationPause(bool pauseStatus) override;
  void RegisterHandler() override;

  // --- The battle's screens.
  void OnHeroClickSkill(int skillID) override;
  void OnAutoFight(bool isAuto) override;
  void OnSound() override;
  void OnMusic() override;
  void OnFinishScene() override;
  void OnQuitScene() override;
  void OnFightAgain() override;
  void OnCounsellorSkill(int skillIdx) override;
  void OnSetSpeed() override;
  void OnPause(bool pause) override;
  void OnDialogFinished(Ref<BattleHero> targetHero) override;
  void OnDestoryFirstBattle() override;
  void SkipOpClick() override;
  void ShowStatistics() override;
  void ShowUpgrade() override;
  void OnUpgradeBtnEvent(UpgradeSelfBtnType btnType) override;
  void SetLeftPanel() override;
  bool GetShowLeftPanel() override;
  void OnSkipBattle() override;

  void OnDialogFinish() override { m_story->OnDialogFinish(); }

  // --- What the finger does on the field.
  void OnMouseDown() override;
  void OnMouseUp() override {}
  void OnMouseDownMove(Vec3, Vec3) override {}
  void OnMouseRoll(float) override {}
  void OnLongPress(Vec3 pos) override;
  void OnShortPress() override;

  void OnAnimationFinished() {}

 private:
  GameClient::ESceneType SceneType() const;  // Normal without a request

  // --- Loading.
  void OnFieldLevelLoaded(int levelIdx);
  void RegisterHud();  // what only the screens show goes there as it comes
  void GetUnitIDList(const List<int>& self, const List<int>& other, const List<ResTypeInfo>& preLoadOp);
  void PreloadResources();
  void DoPreLoad();
  void OnResourcesPreloaded(Text resourceName);
  void LoadSceneAdditionalLevel();
  void OnFieldLoaded(Text levelName);
  void HandleFieldOKCmd();
  void RaiseBanners();
  void BeginOpeningBattle();
  void PreStart();
  void StartBattle();
  void ResetPlayerPos();
  void DestroyFieldResource();
  void ReportBattleClientTime(bool isStart);
  void HandleCheatSkill(int slot_id);

  // --- Commands about units, attacks and rounds.
  void AddClientUnitCmd(int heroID, Ref<GameClient::SCardData> cardData, std::uint8_t teamID,
                        std::uint8_t seatID, GameClient::EForceType force, std::uint8_t attribute,
                        std::uint8_t add_type);
  void RemoveClientUnitCmd(int heroID, std::uint8_t removeType);
  void HandleUnitDeadCmd(int heroId);
  void HandleUnitReviveCmd(int heroId);
  void HandleUnitPropChangeCmd(int heroID, Text propName, double proVal);
  void HandleUnitDisplayStateCmd(int heroID, int stateID, Text bodyMaterial);
  void HandleAddStateCmd(int srcID, int targetID, Ref<GameClient::SkillState> state);
  void HandleRemoveStateCmd(int targetID, int stateSId, int stateId);
  void ShowAttackCmd(int attackHeroID, Skill skillData, List<Ref<GameClient::DamageShowData>> damages,
                     List<Ref<GameClient::SStateOperation>> states);
  void ShowDamages(int attackHeroID, Skill skillData,
                   const Map<int, List<Ref<GameClient::DamageShowData>>>& targets);
  void ShowAttackerEndCmd(int heroID, Skill skillData);
  void ShowAttackEndCmd(int srcID, int targetID, int corp0_kill, int corp1_kill, Skill skillData);
  void ShowStateDamageCmd(int unitID, int damage, Text words);
  void SetCurAttackingHero(Ref<BattleHeroEntity> hero);
  void HandleCoolDownCmd(int unitID, Skill skillData, int leftRound);
  void HandleFightPointCmd(int corp_id, int fight_point, int add_point, int unit_id);
  void HandleRoundBeginCmd(int roundCount, int wait_sec);
  void HandleFinishSelectSkill();
  void HandleSkipLoginCmd();
  void HandleBackgroundCmd(int backgroundId);
  void HandleCameraCmd(std::uint8_t cameraId);

  // --- Settings.
  void SetAudoFight(bool autoFight, bool playerOpr);
  void HandleAutoFightCmd(bool autoFightFlag);
  void SetFightSpeed(bool add, bool playerOpr, bool battleEnd);
  void SetAudio(bool on);
  void SetMusic(bool on);
  void ProcessPreserveSetting();
  void SetInitPreserveSetting();

  // --- The player's turn.
  void HandleUnitSkillInitCmd(int cardID, List<Skill> skills);
  void HandleUnitSkillBeginCmd(int cardID);
  void HandleUnitBeginCmd();
  void HandleCastOKCmd();
  void HandleEndPVPTimerCmd();
  void HandlePrepareSkillOKCmd(int cur_unit_id, int next_unit_id);
  void HandleRoundActionOKCmd();
  void RefreshOrder();
  void MoveSpeedUnit(int mov_unit, std::uint8_t mov_up);
  void AnswerQuit(DialogEventType eventType, Value);
  void LeaveBattle();

  // --- Results.
  void HandleFieldResultsCmd(std::uint8_t fieldScore, Ref<GameClient::FieldReward> rewards, float criRate);
  void Pause();
  void EndPause();
  void GatherWinners(bool localWin);
  void LineUpWinners(std::vector<Ref<BattleHeroEntity>> winners, const Ref<BattleHeroEntity>& best,
                     const Text& leader);
  void BattleEnd();
  struct Deed {
    Ref<BattleHeroEntity> hero;
    int dealt = 0;
  };
  Deed GreatestDeed() const;
  bool PraiseBest();
  void ShowResults();
  void ConquerFighterFailed(int fighter_index);

  // --- The end.
  void FinishField();
  void Close();
  bool IsOpening() const;
  void HandleFieldCloseCmd();
  void OnLobbyLevelLoaded(int levelIdx);
  Ref<ChangeSysPara> WayBack() const;
  void CheckExitField();

  // Ends with the battle: whoever calls it later finds nobody.
  template <class... Args>
  Callback<Args...> Here(void (FieldSys::*method)(Args...)) {
    return {m_life.Get(), [=, this](Args... args) { (this->*method)(args...); }};
  }

  Ref<BattleCharactorMgr> m_battleCharactorMgr;
  Ref<CounsellorSkillMgr> m_counsellorSkillMgr;
  Ref<CheatSkillInputMgr> m_cheatSkillMgr;
  Ref<TurnOrder> m_order;
  int m_fightSpeedIdx = -1;
};

// The window of BossIntroduceDialogMgr.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class CharacterAnimPlayer;
struct BossIntroduceData;
struct BossIntroduceDialogData;

class BossIntroduceDialogUI : public UIBase {
 public:
  // Both close buttons call this. The window doesn't destroy itself but leaves that to whoever
  // made it.
  explicit BossIntroduceDialogUI(Callback<> close);
  // Does nothing without a presentation. Call it once per window, since heads and icons would pile
  // up.
  void SetData(Ref<BossIntroduceDialogData> data);
  void Destroy() override;

 private:
  void ShowHeroes(const BossIntroduceData& boss);
  void ShowSkills(const List<Ref<GameClient::SSkillData>>& skills);
  void ShowBoss(const BossIntroduceData& boss);
  void ShowSkillTips(const Ref<GameClient::SSkillData>& skill, const Ref<GameObject>& icon);

  // The boss's id, which the skill descriptions take into account.
  int m_boss = 0;
  Ref<GameObject> m_skillTips;  // from its first use
  // At first that of the prefab's text, then of the last one shown.
  int m_oldHeight = 0;          // of its text
  Ref<GameObject> m_cameraGO;   // with the boss before it
  Ref<CharacterAnimPlayer> m_animationPlayer;
};

// A troop: whose it is, its heroes and its power, and what the player can do with it.
#pragma once

#include "engine/base/Enum.h"
#include "game/ui/UIBase.h"

class FamilyWarFightingMgr;
class FamilyWarFightingTeamData;
class FormationHeroInListUI;

ENUM(EFamilyWarFightingTeamViewMode, std::int32_t, TowerInfo4MyTeam = 0, TowerInfo4Enemy = 1, TeamInfo4Me = 2)

class FamilyWarTeamItemUI : public UIBase {
 public:
  static constexpr int HEROCOUNT = 6;
  using Mode = EFamilyWarFightingTeamViewMode;

  FamilyWarTeamItemUI(Ref<GameObject> row, int index, Ref<FamilyWarFightingMgr> callback);
  void Destroy() override;
  void SetData(const Ref<FamilyWarFightingTeamData>& data, Mode mode);
  void SetEmptyData(Mode mode);  // a free place
  void SetChallengeBtnState(bool can);
  void SetCannotChallengeLabel(const Text& text);

 private:
  void ShowOnly(std::initializer_list<const char*> buttons);
  void ShowPower(const Text& power, bool isShown);
  void ShowHeroes(const Ref<FamilyWarFightingTeamData>& data);

  List<Ref<FormationHeroInListUI>> m_heroes = m_heroes.New();
};

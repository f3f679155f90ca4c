// A troop: whose it is, its heroes and its power, and what the player can do with it.
#pragma once

#include "engine/base/Enum.h"
#include "game/ui/UIBase.h"

class FamilyWarFightingTeamData;
class FormationHeroInListUI;

ENUM(EFamilyWarFightingTeamViewMode, std::int32_t, TowerInfo4MyTeam = 0, TowerInfo4Enemy = 1, TeamInfo4Me = 2)

// The index is the troop's place in its tower, or in the list of the player's own troops.
class IFamilyWarTeamItemCallback {
 public:
  virtual ~IFamilyWarTeamItemCallback() = default;
  virtual void OnDetails(int index) = 0;
  virtual void OnChallenge(int index) = 0;
  virtual void OnDefend(int index) = 0;
  virtual void OnGoToTower(int index) = 0;
  virtual void OnReDefend(int index) = 0;
};

class FamilyWarTeamItemUI : public UIBase {
 public:
  static constexpr int HEROCOUNT = 6;
  using Mode = EFamilyWarFightingTeamViewMode;

  FamilyWarTeamItemUI(Ref<GameObject> row, int index, Ref<IFamilyWarTeamItemCallback> callback);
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

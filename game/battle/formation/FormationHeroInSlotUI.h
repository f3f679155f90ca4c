// A slot of the line-up, with or without its hero. Marks tell what a click on it would do now.
#pragma once

#include "game/battle/formation/FormationHeroInfoUI.h"
#include "game/battle/formation/FormationLogic.h"

struct FormationHeroInSlotData : FormationHeroInfoData {
  Ref<FormationSlot> slot;
  EFormationOprType selectModel = EFormationOprType::None;  // what waits for its second click
  bool selectEmptySlot = false;                             // an empty slot does
  bool leaderCanOut = false;
  bool heroOn = false;        // the last click placed a hero here
  bool enough = false;        // the line-up is full
  bool showOpenAnim = false;  // it has just been opened
  Text openDesc = "";         // what opens it
  bool isMisplaced = false;   // the hero belongs into the other row
};

class FormationHeroInSlotUI : public FormationHeroInfoUI {
 public:
  FormationHeroInSlotUI(Ref<GameObject> instance, Callback<std::uint8_t> ClickSlot,
                        Callback<std::uint8_t> ClickOut);
  void SetData(Ref<FormationHeroInSlotData> data);

 private:
  enum class EStateType : std::uint8_t { Locked, Out, Switch, Add, Selected, Active, HeroOn, SlotOpen, Plot };

  void ShowOpening();

  Ref<FormationHeroInSlotData> m_data;
  bool m_hasShowAnim = false;
};

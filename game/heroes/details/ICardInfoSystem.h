// ICardInfoSystem: what the screen of the hero information and its panels ask of it.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Text.h"

class ICardInfoSystem {
 public:
  virtual ~ICardInfoSystem() = default;
  // --- The screen.
  virtual void OnBackToLastSys() = 0;
  virtual void OnToggleClick() = 0;  // another page is shown
  virtual void OnArrowClick(bool left) = 0;
  virtual void OnHeroesBtn(int cardID) = 0;
  virtual void OnFigure() = 0;
  virtual void OnShowHeroesBtn(bool show) = 0;
  virtual void OnClickRebornSys() = 0;
  virtual void OnOtherGear() = 0;  // from what serves the rank to what is strengthened, and back
  // --- Growing. Who asks for something else notes what the hero is, for the gains that are told after it.
  virtual void Record() = 0;
  virtual void Send(Text command) = 0;  // and notes it
  virtual void OnAddPlayerExp() = 0;
  virtual void OnRankUpBtn() = 0;
  virtual void OnUpStarBtn() = 0;
  virtual void OnSelectSkill(int skillID) = 0;
  virtual void OnSkillUpgrade(Text bgName) = 0;
  virtual bool OnSkillHeld() = 0;  // whether it rose once more
  virtual void OnUniqueLockBtn() = 0;
  virtual void OnAwakeBtn() = 0;
  virtual void OnAwakeUpgrade() = 0;  // before the request goes out
  virtual void OnClickBackAwake() = 0;
  // --- What it takes.
  virtual void OnOneKeyEquip() = 0;
  virtual void OnClickEquipment(GameClient::EEquipIndex index) = 0;
  virtual void OnClickEquipmentPet(GameClient::EPetSlot index) = 0;
  virtual void OnAddDebrisBtn() = 0;
  virtual void OnShowMasterFragmentUI() = 0;
  virtual void OnUseMasterFragment(int count, int masterFragmentID) = 0;
  // --- Destinies.
  virtual void OnDestinyCard(GameClient::ERewardType type, int sid) = 0;  // a hero or a pet of a destiny
  virtual void OnShowDestinyDetail(int destinyId) = 0;
};

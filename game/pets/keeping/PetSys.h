// PetSys: the pets of the player. They are put together from fragments, fed, given stars and awakened; one
// protects a hero, one follows its master. All screens of theirs report to this system, which asks the native
// library and shows what comes of it.
#pragma once

#include <vector>

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/pets/keeping/PetSysDataHolder.h"
#include "game/ui/Suspense.h"

class GameObject;
class PetBagUI;
class PetCardSelectDialogUI;
class PetChangeNameDialogUI;
class PetCharacter;
class PetDecompositionDialogUI;
class PetFragmentExchangeDialogUI;
class PetInfoMainUI;
class PetLevelUpDialogUI;
class PetSynthesisDialogUI;
struct PetLevelUpDialogData;

class PetSys : public SubSysBase {
 public:
  PetSys();
  static bool CheckShowRedTips();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- The lists.
  void OnBack();
  void OnBagToggle(int index);
  void OnClickPet(int index);
  void OnChooseFragment(int index);  // to put a pet together
  void OnGet(int index);
  void OnSynthesis(int num);
  void OnGoForSelectCard(int index);
  void OnSelectCard(int cardId);

  // --- A pet.
  void OnInfoBack();
  void OnInfoToggle(int index);
  void OnStep(int by);
  void OnChangeName();
  void OnChangeName(Text name);
  void OnDecomposition();
  void OnDecompos();
  void OnStrengthenItem(int index);
  void OnPressStrengthenItem(int index);
  void OnReleaseStrengthenItem();
  void StopFeeding();
  void OnCommonUpBtn();
  void OnPreview();
  void OnSetFollow();
  void OnExchangeFragment(int times);
  void RotateRole(float x);

 private:
  template <class UI>
  UI& Get(Ref<UI>& ui);  // made when it is first needed

  void Fill();
  void Present(float seconds);
  void RefreshChildSys();
  void RefreshToggle();
  void RefreshRedTips();
  void ShowPet();
  bool IsShown(int pid) const;
  void EndCelebrations();  // the player turns to another pet, or to the list
  void PetActing();
  void ShowPetFragmentExchangeDialog();
  void AddExp();
  void GoOnFeeding();
  void ShowGrown(float after, Ref<PetLevelUpDialogData> grown);
  void ShowRewards(List<Ref<GameClient::PlayerReward>> rewards);

  // --- Answers.
  void HandleActivePet(List<int> pids);
  void HandleDecompose(int pid, List<Ref<GameClient::PlayerReward>> rewards);
  void HandleExpChange(int pid, float exp);
  void HandleLevelUp(int pid, std::uint8_t level);
  void HandleStarUp(int pid, std::uint8_t star);
  void HandleAwakenRankUp(int pid, std::uint8_t rank);
  void HandleRename();
  void HandleCombineCard(int cardId, int pid, std::uint8_t slot);
  void HandleChangeFragment(int pid, int count);
  void HandleShowPet(int pid);

  PetSysDataHolder m_data;
  Ref<GameObject> m_camera;
  Ref<PetCharacter> m_pet;
  std::vector<Timer> m_timers;
  Timer m_presenting;
  Suspense m_suspense;
  double m_grownUntil = 0;  // a star or an awakening is being shown

  // While an item is held: as many more with each answer.
  struct Feeding {
    int item = 0, count = 0, pid = 0, firstLevel = 0;
    Ref<GameObject> touched;  // where the pointer has to stay
  } m_feeding;
  Timer m_feedTimer;

  Ref<PetBagUI> m_bagUI;
  Ref<PetInfoMainUI> m_infoUI;
  Ref<PetChangeNameDialogUI> m_nameUI;
  Ref<PetDecompositionDialogUI> m_decompositionUI;
  Ref<PetSynthesisDialogUI> m_synthesisUI;
  Ref<PetLevelUpDialogUI> m_levelUpUI;
  Ref<PetFragmentExchangeDialogUI> m_exchangeUI;
  Ref<PetCardSelectDialogUI> m_cardSelectUI;
};

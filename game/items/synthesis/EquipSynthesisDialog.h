// EquipSynthesisDialog: an item that a hero needs, and beside it how it is made: of which materials, each of
// which opens in turn, down to what only stages have. It is made step by step, or all at once.
// PublicDialogSys owns the one.
//
// The strip above the panels shows the chain of items that were opened, the last of which shows now.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/core/TimerHelper.h"
#include "game/ui/Suspense.h"
#include "game/ui/dialogs/DialogTypes.h"
#include "game/ui/dialogs/ItemDialogData.h"

class EquipSynthesisDialogUI;
class GameObject;
enum class EquipSyhthesisDialogEvent;
struct EquipSynthesisDialogData;
struct EquipSynthesisNeedData;

class EquipSynthesisDialog : public Shared {
 public:
  EquipSynthesisDialog(Ref<GameObject> parent, DialogReport dialogEventCall, bool isShowLable);
  void ShowDialog(std::uint16_t itemSId, int needItemCount, int cardSId, Text centerBtnName);
  void ShowDialog();  // with what it showed last
  void HideUI();
  Ref<GameObject> GetRoot() const { return m_dialogGO; }
  void ShowParticle(Callback<> seen = nullptr);      // something was made
  void OneKeySynthHandle(int itemID);                // all was made, and is shown step by step
  bool IsOneKeySynth() const { return m_isOneKey; }  // all levels at once are being made

  static bool IsShowEquipSynthesis(int item);  // it can be made

 private:
  void OnUIEvent(EquipSyhthesisDialogEvent event, Value para);
  void Report(DialogEventType event);
  void Open(int item);
  void CutTo(int item);  // what was opened after it closes
  void SynthesisEquip();
  void OneKeySynth();
  void PlayFuseAnim();
  void PathClick(Ref<PathBoxData> path);
  int CountWanted() const;
  void Fill();
  bool IsRecipeFirst(int item) const;

  Ref<EquipSynthesisDialogData> GetMainData() const;
  Ref<EquipSynthesisNeedData> GetNeedData(int item) const;

  Ref<GameObject> m_dialogGO;
  Ref<EquipSynthesisDialogUI> m_dialogUI;
  DialogReport m_dialogEventCall;
  int m_mainItemSId = 0, m_needItemCount = 1, m_cardSId = 0;
  Text m_centerBtnName = "";
  List<int> m_chain = List<int>::New();              // the opened items; none while the side is closed
  List<int> m_recipes = List<int>::New();            // those of them that show what they are made of
  List<List<int>> m_steps = List<List<int>>::New();  // of what was made at once: still to be shown
  bool m_isOneKey = false;                           // the last request was for all levels
  bool m_isSynth = false;                            // its steps are being shown
  Suspense m_suspense;                               // while the effect shows what was made
  Timer m_paticleID;
};

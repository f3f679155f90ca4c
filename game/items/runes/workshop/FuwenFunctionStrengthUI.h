// Strengthening in the workshop: a rune with its price, what protects it and what brings it luck, once or ten
// times. It checks each attempt and shows how it went; the rune system sends it.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Chosen.h"
#include "game/items/runes/workshop/FuwenFunctionPanels.h"
#include "game/ui/Terms.h"

class Toggle;

class FuwenFunctionStrengthUI : public FuwenFunctionPanel {
 public:
  enum FailType { Pending = -2, Destroyed = -1 };       // else by how many levels it rose or fell
  static constexpr int series = 10, lastOfSeries = 14;  // attempts, and the level of the last one

  static int PriceAt(int level);  // of an attempt from there

  FuwenFunctionStrengthUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> callBack);
  void SetActive(bool active);
  bool IsActive() const { return m_ui->IsActive(); }

  void SetStrengthData(Ref<FuWenSysItemData> rune);  // as at the start; none: no rune
  void ShowSynthResult(bool success, int failType, Ref<FuWenSysItemData> rune, Callback<> ended);
  void StrengthCall();  // one attempt, if it can be made
  // Of an attempt from that level; of a series with the most that it can take.
  static Terms TermsOf(int level, double most = 0);

  // --- What helps. 0 in place of an item's number: none.
  void SetProtectItem(const Ref<FuWenSysItemData>& item) { SetItem(m_guard, item); }
  void SetSuccessItem(const Ref<FuWenSysItemData>& item) {
    SetItem(m_success, item);
    ShowChance();
  }
  void ResetItem();
  void SetToggles(bool protects, bool brings);
  bool ProtectToggle() const;
  bool SuccessToggle() const;

  // --- Ten times.
  void SetTentimesStrength(bool running);
  bool IsSeries() const { return m_tenTimesStrength; }
  // After the attempt that is being made; false when no series runs, or it has been told so before.
  bool EndSeries() { return m_tenTimesStrength && !std::exchange(m_isLast, true); }
  bool GoesOn() const { return m_times > 0 && !m_isLast; }
  void SetTimes(int times) { m_times = times; }  // that are left
  int Times() const { return m_times; }
  void ShowLab(Text summary);
  void HideMulityResult() { m_ui->Find("MuiltyStrengthGo")->SetActive(false); }

  int RuneID() const { return m_itemData ? m_itemData->m_fuWenID : 0; }

 private:
  struct Helper {
    Ref<FuWenSysItemUI> cell;
    Ref<GameObject> shine;
    Ref<Toggle> toggle;
    int item = 0;
  };
  Helper MakeHelper(const char* place, const char* shine, const char* toggle, int lacksRune,
                    void (IFuWenHandler::*choose)(), void (IFuWenHandler::*fill)(bool));
  void SetItem(Helper& helper, const Ref<FuWenSysItemData>& item);
  void NoteHelp();
  void ResumeHelp();
  int Cost() const { return m_itemData ? PriceAt(m_itemData->m_level) : 0; }
  void FreshData();
  void ShowPrices();
  void ShowChance();
  void Refuse(const Terms& terms);
  void ShowOutcome(bool success, int failType);

  Ref<IFuWenHandler> m_callBack;
  Ref<FuWenSysItemUI> m_item;
  Ref<FuWenSysItemData> m_itemData;
  Helper m_guard, m_success;
  struct Help {
    int rune = 0;
    bool protects = false, brings = false;
    int guard = 0, luck = 0;  // items
  };
  Chosen<Help> m_help{"help for a rune"};
  int m_failType = Pending;
  int m_times = 0;
  double m_helpedAt = -1;  // when what was chosen by hand was used last
  bool m_tenTimesStrength = false, m_isSetting = false;
  bool m_isLast = false;  // the attempt that is being made, of a series that ends early
};

// The rune workshop, in which four runes become one, runes are taken apart, strengthened
// and recast. The rune system opens it for a hero and a function and hands it what comes of each request; for
// strengthening it also runs the series of ten (FuWenSysStrengthen.cpp).
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/items/runes/workshop/FuwenFunctionSysUI.h"

class FuwenFunctionSys : public Shared {
 public:
  using Runes = FuWenSysDataMgr::Runes;

  FuwenFunctionSys(Ref<FuWenSysDataMgr> dataMgr, Ref<IFuWenHandler> handler);
  void Destroy();

  void Show(int cardID, EFuwenFuncType type, int runeID);  // with that rune, if one is chosen
  void ShowAgain() { Show(m_cardId, m_funcType, m_runeID); }
  void Close();
  bool IsShown() const { return m_funcUI->IsShown(); }
  Ref<GameObject> GetRoot() const { return m_funcUI->GetRoot(); }
  EFuwenFuncType Function() const { return m_funcType; }
  struct Filter {
    List<Text> props = {};
    EFuWenSortType order = EFuWenSortType::Normal;
    int suit = 0;
    bool includesWorn = false;
  };
  void Filtrate(const Filter& filter);
  void ForgetFilter();           // of the strip beside the list
  void SetSelectFuWen(int num);  // the rune in that place of the synthesis
  void FreshBagAndInfoUI();

  // --- What came of the requests.
  void HandleRuneInstStrengthenCmd(int runeID, int levelChange);
  void HandleRuneExplode(const List<int>& ids, const List<int>& nums);
  void HandleRuneNewMerge(int result);
  void HandleRuneNewMerges(int mergeNum, const List<int>& newRunes);
  void HandleRuneRecast(int runeID, const List<int>& props, const List<float>& values);
  void HandleRuneRecastSelect(int runeID);

  Ref<FuwenFunctionStrengthUI> GetStrengthUI() const { return m_funcUI->StrengthUI; }
  int m_successTiems = 0;  // in the series of ten

 private:
  using enum EFuwenFuncType;

  // --- The list.
  void OnSelectRune(Ref<FuWenSysItemData> rune);
  void SetList(Runes runes);
  void Choose(int runeID);
  void Toggle(const Ref<FuWenSysItemData>& rune);
  void FreshFunctionUI();
  void OnQualityChange();
  void Renew();  // all there are by now, or those of the quality that is on

  // --- Requests.
  void OnSynthsisFuwen();
  void MergeRune();
  void OnDecomposeFuwen();
  void OnRecastFuwen();
  Text RefusalOfRecast(const Ref<FuWenSysItemData>& rune) const;

  void SetStrengthData(const Ref<FuWenSysItemData>& rune);
  void FillHelpers();  // those that fill themselves
  void SetRecastData(const Ref<FuWenSysItemData>& rune);
  void ShowRecast(int runeID, List<int> props, List<float> values);
  void ShowRewardDialog(Runes runes, Text tips, bool playAnim);
  void After(float seconds, Callback<> show);  // the result, once it was celebrated
  bool ShowResult();                           // at once; false when none is on its way
  void Leave();

  Ref<FuWenSysDataMgr> m_dataMgr;
  Ref<IFuWenHandler> m_callBack;
  Ref<FuwenFunctionSysUI> m_funcUI;
  EFuwenFuncType m_funcType = Synthesis;
  int m_cardId = 0;
  int m_runeID = 0;  // the one that is chosen
  Chosen<Filter> m_filter{"runes' filter"};
  List<int> m_synthList = List<int>::New();  // those to be joined or taken apart, in the order chosen
  int m_betterRune = 0;                      // whose last recast left something to gain
  Callback<> m_result;
  Timer m_timeID;
};

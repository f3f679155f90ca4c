// What stands in the middle of the workshop: joining four runes, taking runes apart, and recasting one. Each
// shows what it is given and reports its button.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/TimerHelper.h"
#include "game/items/runes/workshop/FuWenSynthItemUI.h"

class FuwenRecastResultUI;
class IFuWenHandler;

class FuwenFunctionPanel : public Shared {
 public:
  void SetActive(bool active);
  void Destroy();

 protected:
  FuwenFunctionPanel(const char* tree, const Ref<GameObject>& parent);

  Ref<GameObject> m_ui;
  Timer m_timerID;
};

class FuwenFunctionSynthsisUI : public FuwenFunctionPanel {
 public:
  FuwenFunctionSynthsisUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> handler, Callback<> synthesise);
  void SetSelectFuwenData(const List<Ref<FuWenSysItemData>>& runes);
  void PlayAnim();
  void ShowResult(const Ref<FuWenSysItemData>& rune);  // none: it failed

 private:
  List<Ref<FuWenSynthItemUI>> m_inputs = List<Ref<FuWenSynthItemUI>>::New();
  Ref<FuWenSynthItemUI> m_fuwenSynth;
};

class FuwenFunctionDecomposeUI : public FuwenFunctionPanel {
 public:
  FuwenFunctionDecomposeUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> handler, Callback<> decompose);
  void SetData(const Ref<FuWenSysItemData>& rune, bool areMany);
  void PlayAnim();
  void EndAnim();

 private:
  Ref<FuWenSynthItemUI> m_fuwenDecompose;
};

class FuwenFunctionRecastUI : public FuwenFunctionPanel {
 public:
  FuwenFunctionRecastUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> handler, Callback<> recast);
  void SetData(const Ref<FuWenSysItemData>& rune, Text costValue);
  void SetCostValue(Text costValue);
  void PlayerAnim();
  void EndAnim();
  Ref<FuwenRecastResultUI> ResultUI();  // a new one once the last was closed
  bool IsResultShown() const;
  int RuneID() const { return m_runeID; }

 private:
  Callback<> m_recast;
  Ref<FuWenSynthItemUI> m_fuwenRecast;
  Ref<FuwenRecastResultUI> m_resultUI;
  int m_runeID = 0;
};

// Help texts: the table "NPCWordInstruction" has one for each topic, with the rules' own figures (Figures.h),
// and one window shows them all.
//
//   BindHelp(m_root, "Button_Tips", "LotteryBox");                                  shown by a touch on that
//   NPCWordInstructionDialog::GetInstance()->ShowExplain("LotteryBox", nullptr);    shown at once
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/config/LocalDataMapBase.h"
#include "game/ui/TheWindow.h"

class Label;
class ScrollView;

class NPCWordInstruction : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Text GetText(Text key) const;

 private:
  Map<Text, Text> m_npcInstructionDic = Map<Text, Text>::New();
};

// The window alone, for features with texts of their own.
class NPCWordInstructionUI : public Shared {
 public:
  explicit NPCWordInstructionUI(Callback<> callBack);  // when it was closed
  void Show(Text content);
  void Hide();
  void Destroy();

 private:
  void OnCloseHandle(Ref<GameObject>) { Hide(); }
  void FitWindow();

  Ref<GameObject> m_dialogGo;
  Ref<Label> m_content, m_title;
  Ref<ScrollView> m_scrollView;
  Callback<> m_callBack;
};

class NPCWordInstructionDialog : public Shared, public SingleWindow<NPCWordInstructionDialog> {
 public:
  Text GetExplainBtnName(Text npcName);  // "" for a topic without a text
  void ShowExplain(Text npcName, Callback<> closeCall);
  void ShowWordInstruction(Text content);
  void HideExplain() { m_closeExplainCall(); }
  void DestroyAllExplain();
  void Destroy() {
    if (m_npcWordInstructionUI) m_npcWordInstructionUI->Destroy();
  }

 private:
  Ref<NPCWordInstructionUI> m_npcWordInstructionUI;
  Callback<> m_closeExplainCall;
};

void BindHelp(const Ref<GameObject>& root, const Text& button, const Text& topic);

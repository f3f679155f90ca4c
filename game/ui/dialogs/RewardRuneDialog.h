// RewardRuneDialog: the details of each rune just gained, one after the other. PublicDialogSys owns the one.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

class ChatRuneDialogUI;
struct RuneInst;

class RewardRuneDialog : public Shared {
 public:
  explicit RewardRuneDialog(Ref<GameObject> parent) : m_parent(parent) {}
  void AddRewardRune(Ref<RuneInst> rune) { m_rewardInstList.Add(rune); }
  void Show();     // the next one
  void Destroy();  // and forgets those that wait
  bool IsShow() const { return m_dialogGO && m_dialogGO->IsActive(); }

 private:
  void Build();
  void Close(Ref<GameObject>);
  void SkipOpening(Ref<GameObject>);

  Ref<GameObject> m_parent, m_dialogGO;
  Ref<ChatRuneDialogUI> m_dialogUI;
  List<Ref<RuneInst>> m_rewardInstList = List<Ref<RuneInst>>::New();
};

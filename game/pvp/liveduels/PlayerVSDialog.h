// PlayerVSDialog: the splash that opens a duel: both players with their figures. It plays in, stays, and
// plays out.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/ui/dialogs/PlayerVSDialogData.h"

class VNAnimatorController;

class PlayerVSDialog : public Shared {
 public:
  explicit PlayerVSDialog(Ref<GameObject> parent) : m_uiParent(parent) {}
  // In place of one that is up, whose callbacks are dropped.
  void Show(Ref<PlayerVSDialogData> left, Ref<PlayerVSDialogData> right, Callback<> overCall);
  // Calls back when it is gone, at once when there is none.
  void Out(Callback<> overCall);
  void DestroyRes();

 private:
  void ShowSide(const PlayerVSDialogData& data, const char* side, const char* texture);
  float Play(int clip);

  Ref<GameObject> m_uiParent, m_dialogGO, m_dialogCamera;
  List<Ref<GameObject>> m_players = m_players.New();
  List<Ref<VNAnimatorController>> m_controlers = m_controlers.New();
  Timer m_outTimerId, m_showTimerId;
};

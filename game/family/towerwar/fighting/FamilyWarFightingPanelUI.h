// The battlefield's buttons, the player's score and how many revives are free.
#pragma once

#include "game/ui/UIBase.h"

class IFamilyWarFightingPanelCallback {
 public:
  virtual ~IFamilyWarFightingPanelCallback() = default;
  virtual void OnBack() = 0;
  virtual void OnExchange() = 0;
  virtual void OnRankList() = 0;
  virtual void OnStage() = 0;
  virtual void OnBuff() = 0;
  virtual void OnReborn() = 0;
  virtual void OnMyTeam() = 0;
  virtual void OnQuestion() = 0;
};

class FamilyWarFightingPanelUI : public UIBase {
 public:
  FamilyWarFightingPanelUI(Ref<GameObject> root, Ref<IFamilyWarFightingPanelCallback> callback);
  void SetMyScore(const Text& score);
  void SetRebornTimes(const Text& times);
};

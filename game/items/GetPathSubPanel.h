// GetPathSubPanel: where an item comes from, within another window.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/ItemDialogData.h"

class GetPathBoxUI;

class GetPathSubPanel : public Shared {
 public:
  GetPathSubPanel(Ref<GameObject> parentGO, Callback<Ref<PathBoxData>> clickPathCall);
  void SetData(Ref<GetPathDialogData> pathDialogData);
  void HideUI() { m_dialogGO->SetActive(false); }

 private:
  void OnPathBoxClick(Ref<GameObject> boxGO);

  // Initialised in this order: the list is looked up inside m_dialogGO, which must therefore stay
  // first.
  Ref<GameObject> m_dialogGO, m_pathListGO;
  // Each row sits at the index of the path it shows; surplus rows are hidden, not removed.
  List<Ref<GetPathBoxUI>> m_pathList = List<Ref<GetPathBoxUI>>::New();
  Callback<Ref<PathBoxData>> m_clickPathCall;
};

// The parts of SecretarySysDialog: a piece of advice, and the window with its tips.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct SecretaryItemData;
struct SecretaryTitleData;

// One piece of advice in the list. The dialog calls Show again on the same entry for another topic
// and hides those a shorter topic doesn't need.
class SecretaryTitleItem : public Shared {
 public:
  SecretaryTitleItem(Ref<GameObject> parent, Callback<Ref<SecretaryTitleData>> pressed);
  void Show(const Ref<SecretaryTitleData>& data);
  void Hide() { m_root->SetActive(false); }

 private:
  Ref<GameObject> m_root;
  Ref<SecretaryTitleData> m_data;
};

// The dialog makes it on the first advice that opens tips and keeps it; its closed callback makes
// the dialog forget that advice.
class SecretaryListPanel : public Shared {
 public:
  SecretaryListPanel(Ref<GameObject> parent, Callback<> closed);
  void Show(const Ref<SecretaryTitleData>& advice);

 private:
  void AddTip(const Ref<SecretaryItemData>& tip);
  void AddHeroes(const Ref<GameObject>& box, const Ref<SecretaryItemData>& tip);
  void OnClose(Ref<GameObject>);

  Ref<GameObject> m_root, m_gridList, m_gridCard;
  Callback<> m_closed;
};

// The screen of the mystery valley. It shows its scenes as cards, or the stages of one
// scene beside the figure that stands for it.
#pragma once

#include "engine/scene/Task.h"
#include "game/pve/valley/MysteryFieldInfoUI.h"
#include "game/ui/UIBase.h"

class ItemNormalUI;
class MysteryValleySys;
class Picture;
class TextureWidget;

class MysterySceneInfoUI : public Shared {
 public:
  MysterySceneInfoUI(Ref<GameObject> card, Callback<int> callBack);
  void SetSceneInfoData(const MysterySceneInfoData& scene);  // hidden without a number

 private:
  Ref<GameObject> m_sceneInfoGo;
  Ref<TextureWidget> m_role;
  Ref<Label> m_openLabel, m_sceneName;
  Text m_shownRole;
  int m_sceneID = 0;
  Callback<int> m_callBack;
};

class MysteryValleyScenesUI : public Shared {
 public:
  MysteryValleyScenesUI(Ref<GameObject> root, Ref<MysteryValleySys> callBack);
  void SetScenePanelData(List<MysterySceneInfoData> list);  // at first a card in each frame
  void GetResidue_Degree(Text left);                        // tries of today
  void HideScenePanel() { m_sceneGo->SetActive(false); }

 private:
  Task AddCards();
  void FillCards();
  void OnLeftRightBtn(bool left);
  void OnEnterScene(int sceneID);

  Ref<GameObject> m_sceneGo, m_sceneInfoPanel, m_leftBtn, m_rightBtn;
  Ref<Label> m_label_residue_Degree;
  List<Ref<GameObject>> m_itemsGo = List<Ref<GameObject>>::New();
  List<Ref<MysterySceneInfoUI>> m_sceneInfoList = List<Ref<MysterySceneInfoUI>>::New();
  List<MysterySceneInfoData> m_dataList;
  Ref<MysteryValleySys> m_callBack;
};

class MysteryValleyFieldsUI : public Shared {
 public:
  MysteryValleyFieldsUI(Ref<GameObject> root, Ref<MysteryValleySys> callBack);
  void SetFieldPanelData(const MysterySceneFieldPanelData& data);
  void Present(const List<int>& rewards);   // items, 0 for none; and the last stage that is open
  void FlashTexture(Ref<Picture> texture);  // of the figure
  void HideFieldPanel() { m_fieldPanelGo->SetActive(false); }

 private:
  void CreatRewards(const List<int>& items);

  Ref<GameObject> m_fieldPanelGo, m_rewardList;
  Ref<TextureWidget> m_texture;
  MysteryFieldInfoUI::Fields m_fieldList;
  Ref<GameObject> m_lastField;
  List<Ref<ItemNormalUI>> m_rewards = List<Ref<ItemNormalUI>>::New();
};

class MysteryValleySysUI : public UIBase {
 public:
  explicit MysteryValleySysUI(Ref<MysteryValleySys> callBack);
  void FlashTexture(Ref<Picture> texture) { m_fieldUI->FlashTexture(texture); }
  void ShowSceneUI(List<MysterySceneInfoData> scenes, Text left);
  void ShowFieldUI(const MysterySceneFieldPanelData& data);
  void PresentField(const List<int>& rewards) { m_fieldUI->Present(rewards); }

 private:
  Ref<MysteryValleyScenesUI> m_sceneUI;
  Ref<MysteryValleyFieldsUI> m_fieldUI;
};

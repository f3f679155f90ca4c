// NewSysOpenTalkDialog: somebody in the lobby speaks: a line, the speaker beside it, and buttons for what is
// offered. The lobby makes one for each visit and fills it for each talk.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class DialogBtnGroupsUI;
class Label;
class TextureWidget;
struct DialogContent;

class NewSysOpenTalkDialog : public Shared {
 public:
  explicit NewSysOpenTalkDialog(Callback<> callBack);  // when the panel is touched

  void ShowDialog(Ref<DialogContent> content, Text showPrefabName, Text npcName);
  // Called with the button's index and the NPC's name.
  void SetBtnGroupsEvents(Callback<int, Text> dialogEvent, List<Text> btnNameList);
  void ShowTips(int button);  // as DialogBtnGroupsUI
  void HideDialog();
  void Destroy();

 private:
  void SetModel(Text name);

  Ref<GameObject> m_dialogPanel;
  Ref<Label> m_heroName, m_dialogContent;
  Ref<TextureWidget> m_heroImage;
  Ref<GameObject> m_camera, m_player;
  Text m_prePrefabName = "", m_npcName;
  Ref<DialogBtnGroupsUI> m_btnGroupsUI;
  Callback<int, Text> m_dialogBtnAction;
};

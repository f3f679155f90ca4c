// The window of the settings in which the player takes another name, for rename cards or diamonds. The system
// checks the name and pays; this window only asks.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/Chosen.h"
#include "game/tools/SettingDialogEventType.h"

class Label;
class Sprite;
class TextInput;

struct ChangeNameDialogData {
  Text name;
  double money = 0;
  bool useRenameCard = false;  // the player has enough of them
};

class ChangeNameDialog : public Shared {
 public:
  ChangeNameDialog(Ref<GameObject> root, SettingCallback uiCallBack);

  void ShowDialog(const ChangeNameDialogData& data);
  void HideDialog();
  void RandonNameShow(Text name);
  Text GetNowShowName();
  bool IsAsLeft() const { return m_typed.IsAsLeft(); }

 private:
  void ShowPrice(const char* atlas, const char* icon, Text price, bool enough);

  Ref<GameObject> m_root;
  Ref<TextInput> m_name;
  Ref<Label> m_coinLabel;
  Ref<Sprite> m_costTypeSprite;
  bool m_hasRenameCard = false;
  Chosen<Text> m_typed{"typed name"};
};

// A chapter's letter, which asks the player for help at one of its stages.
#pragma once

#include "engine/scene/GameObject.h"

class Label;
class TextureWidget;
struct FightFieldChapterData;

class UIFightFieldLetterScript : public Shared {
 public:
  explicit UIFightFieldLetterScript(Ref<GameObject> root);
  void setData(Ref<FightFieldChapterData> chapter, bool isCompleted);
  bool IsOpen() const { return gameObject->IsActive(); }

  // The letters' pictures may come with events.
  static void ShowImage(Ref<TextureWidget> texture, Text name);

 private:
  void OnClose(Ref<GameObject>);
  void OnFight(Ref<GameObject>);

  Ref<GameObject> gameObject;
  Ref<GameObject> Button_Fight, Sprite_Complete;
  Ref<TextureWidget> Texture_Letter;
  Ref<Label> Label_LetterTitle, Label_Letter, Label_LetterSender;
  Ref<FightFieldChapterData> data;
  bool completed = false;
};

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
  bool IsOpen() const { return m_gameObject->IsActive(); }

  // The letters' pictures may come with events.
  static void ShowImage(Ref<TextureWidget> texture, Text name);

 private:
  void OnClose(Ref<GameObject>);
  void OnFight(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<GameObject> m_buttonFight, m_spriteComplete;
  Ref<TextureWidget> m_textureLetter;
  Ref<Label> m_labelLetterTitle, m_labelLetter, m_labelLetterSender;
  Ref<FightFieldChapterData> m_data;
  bool m_completed = false;
};

// DialogMgr: plays a dialogue of the story (DialogMap) line by line on its owner's panel, with a touch
// between them, and tells the owner when it is over:
//
//   m_dialogMgr = New<DialogMgr>();
//   m_dialogPanel = New<DialogUIMgr>(camera, Callback<>(m_dialogMgr, &DialogMgr::OnCurDialogFinished));
//   m_dialogMgr->SetDialogUI(m_dialogPanel, this);
//   m_dialogMgr->SetDialog("Stage_1101");
//
// The owner answers OnDialogFinish with FinishDialog. Lines of the player's own hero come from the hero that
// the player has chosen.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/guide/IDialogCallBack.h"

class DialogHero;
class DialogUIMgr;
struct DialogContent;

class DialogMgr : public Shared {
 public:
  void SetDialogUI(Ref<DialogUIMgr> dialogUIMgr, Ref<IDialogCallBack> callBack);
  // Nothing for an unknown one. Who isn't there leaves out his lines on the player's side.
  void SetDialog(Text dialogID, const List<Text>& absent = List<Text>::New());
  void OnCurDialogFinished();  // the line was read
  void UpdateDialog(double time);
  void FinishDialog();
  void Uninititate();

  static Text GetRealAnimationName(Text animation, Text actorName);
  static bool IsMainRole(const Text& actorName);               // stands for the player
  static bool CheckCharacterAvailable(const Text& actorName);  // false for the one of the other sex

 private:
  Ref<DialogHero> MakeActor(const Text& actorName, const List<Ref<DialogContent>>& lines);
  Ref<DialogContent> NextDialog();

  Map<Text, Ref<DialogHero>> m_actors = Map<Text, Ref<DialogHero>>::New();
  Queue<Ref<DialogContent>> m_dialogs;
  Ref<GameObject> m_actorCamera;
  Ref<DialogUIMgr> m_dialogUIMgr;
  Back<IDialogCallBack> m_dialogCallBack;
};

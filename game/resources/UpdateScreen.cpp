/*
 * Shows the update's progress and puts its questions to the player. Ask returns at once; the
 * dialog gives the answer later, so callers wait on the object returned.
 */
#include "game/resources/UpdateScreen.h"

#include "game/ui/LoadingUIMgr.h"
#include "game/ui/dialogs/PublicDialogSys.h"

Ref<UpdateScreen::Answer> UpdateScreen::Ask(Text question, TextDialogType type) {
  Ref<Answer> answer = New<Answer>();
  PublicDialogSys::GetInstance()->ShowTextDialog(question, false, {answer, &Answer::Give}, type, depth);
  return answer;
}

void UpdateScreen::Show(Text doing, float progress) {
  Ref<LoadingUIMgr> screen = LoadingUIMgr::GetInstance();
  screen->setLoadingTips(doing);
  screen->SetLoadingProgress(progress);
}

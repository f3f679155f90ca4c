// InvitePKDialog: somebody's challenge to a duel, with the seconds that are left to answer it. A later one
// takes its place.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

struct NormalPlayerHeadData;

class InvitePKDialog : public Shared, public Single<InvitePKDialog> {
 public:
  // The answer: true to accept; false to refuse, and when the time is over.
  void Show(Ref<NormalPlayerHeadData> head, int remainTime, Callback<bool> clickCall);
  void Destroy();  // without an answer

 private:
  void OnBtnClick(bool isOk);

  Ref<GameObject> m_dialog;
  Callback<bool> m_btnClickCall;
};

// PetShowDialogMgr: presents a pet: one that the player owns, or a kind. A touch beside it closes it and
// calls back; a request while one is shown only changes who is called. One that nobody waits for ends with
// its screen.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Text.h"
#include "game/core/TheOne.h"

class PetCharacter;
class UIBase;
class GameObject;

class PetShowDialogMgr : public Shared, public Single<PetShowDialogMgr> {
 public:
  void Show(int pid, bool preview, Callback<> closeCall);  // preview: as a human
  void ShowBySid(int sid, bool preview, Callback<> closeCall);
  void OnClose();
  void EndLook();  // at one that nobody waits for
  void Destroy();

 private:
  void Show(const Ref<GameClient::SPetData>& kind, Text name, int awakenRank, bool preview,
            Callback<> closeCall);
  void Fill(const GameClient::SPetData& kind, const Text& name);
  void Stand(const Text& resName);

  Ref<UIBase> m_ui;
  Ref<GameObject> m_camera;
  Ref<PetCharacter> m_pet;
  Callback<> m_closeCall;
};

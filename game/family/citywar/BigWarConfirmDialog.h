// Asks before something is done that can't be undone. Only its owner closes it when that was done.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class BigWarConfirmDialog : public UIBase {
 public:
  explicit BigWarConfirmDialog(Text path);
  void Show(Text title, Text tips, Callback<> callback);
  void Destroy() override;

 private:
  Callback<> m_confirmCallback;
};

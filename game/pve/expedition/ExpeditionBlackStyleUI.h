// The dark frame in which the expedition lets the player choose and shows what there
// was to get. It holds one content at a time, and dresses itself for it.
#pragma once

#include "engine/base/Value.h"
#include "game/pve/expedition/IExpeditionUICallBack.h"
#include "game/ui/UIBase.h"

class ExpeditionBlackStyleUI : public Shared {
 public:
  explicit ExpeditionBlackStyleUI(Ref<IExpeditionUICallBack> callBack) : m_callback(callBack) {}

  EExpeditionDialogType GetCurType() const { return m_curType; }
  // The data is that of the content; the same type again only brings it up to date.
  void SetContent(EExpeditionDialogType type, Value para);
  void ShowContent(EExpeditionDialogType type, Value para);
  void HideContent(EExpeditionDialogType) { Hide(); }
  void Hide();
  Ref<UIBase> GetDialogUi(EExpeditionDialogType type) const;  // none unless it is shown

  void ShowPayBoxTab(bool show);
  bool PayBoxTabIsShow() const;
  void EnableBg(bool enable);
  void DestroyAllContent();
  void Destroy();

 private:
  // tabIndex counts from 1; 0 for a frame without tabs.
  void SetStyle(Text title, float centerBgAlpha, Text nextBtnName = "", int tabIndex = 0, Text tips = "",
                bool showBackBtn = true);
  void CreateBg();
  template <class T, class... Args>
  Ref<T> Content(Args... args);

  Ref<GameObject> m_gameObject;
  EExpeditionDialogType m_curType = EExpeditionDialogType::None;
  Ref<UIBase> m_content;
  Ref<IExpeditionUICallBack> m_callback;
};

/*
 * Helpers that connect buttons to the settings callback, draw a switch and lead back to the login.
 * They keep no state of their own.
 */
#include "game/tools/SettingPanel.h"

#include "engine/ui/Label.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"

void BindButtons(const Ref<GameObject>& root,
                 std::initializer_list<std::pair<const char*, SettingDialogEventType>> buttons,
                 const SettingCallback& uiCallBack) {
  for (auto& [name, meaning] : buttons) {
    Ref<GameObject> button = root->Find(name);
    if (!button) {
      EngineLog(LogLevel::Error, Str(name, " is null").View());
      // A missing button is skipped, and the rest are still bound.
      continue;
    }
    // The callback is captured by value because the click comes long after this call has returned.
    auto tell = [uiCallBack, meaning = meaning] { uiCallBack(meaning, nullptr); };
    VNCommonFunc::AddBtnMsg(button, {button.Get(), tell});
  }
}

void ShowSwitch(const Ref<GameObject>& root, const char* mark, Vec3 place, const char* label, int textOn,
                bool isOn) {
  if (auto found = root->Find(mark)) found->SetLocalPosition(place);
  Widgets::SetSprite(root, mark, isOn ? "tab1_1" : "tab1_2");
  // With textOn 2674, a switch that is off shows 2675.
  Widgets::SetText(root, label, Lang(isOn ? textOn : textOn + 1));
}

static void LogOut() {
  // The loading screen covers the view before the change to the login begins.
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  PubMethod::ToLoginCall(LoginType::ReLogin);
}
void AskToLogOut(int question) {
  Ask(Lang(question), &LogOut);
}

/*
 * Lies over the opening play with either a skip button or a white screen, never both, as ShowParts
 * sets the two from one flag. The white screen takes itself away after five seconds.
 */
#include "game/family/citywar/crossserver/FamCrossBigWarSkipOp.h"

#include "game/core/VornCore.h"
#include "game/family/hall/IFamCrossBigWarSys.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

FamCrossBigWarSkipOp::FamCrossBigWarSkipOp(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_SkipOp", {this, [callback] {
                                                   if (auto sys = callback.As<IFamCrossBigWarSys>())
                                                     sys->SkipOp();
                                                 }});
  ShowParts(false);
}

void FamCrossBigWarSkipOp::ShowParts(bool isWhite) {
  if (!m_root) return;
  Widgets::Show(m_root, "WhiteScreen", isWhite);
  Widgets::Show(m_root, "Btn_SkipOp", !isWhite);
}

void FamCrossBigWarSkipOp::ShowSkipBtn() {
  ShowParts(false);
}

void FamCrossBigWarSkipOp::ShowWhiteScreen() {
  ShowParts(true);
  // The wait runs as a coroutine on VornCore, so this call returns at once.
  VornCore::GetInstance()->StartMyCoroutine({this, &FamCrossBigWarSkipOp::HideLater});
}

Task FamCrossBigWarSkipOp::HideLater() {
  co_await Seconds(5);
  // The screen may have been destroyed during the wait.
  if (!m_root) co_return;
  Widgets::Show(m_root, "WhiteScreen", false);
  Enable(false);
}

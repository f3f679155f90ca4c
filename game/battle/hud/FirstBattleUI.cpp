/*
 * Puts up the panel and reports a touch on it to callBack; the panel stays until Destroy is
 * called.
 */
#include "game/battle/hud/FirstBattleUI.h"

#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

FirstBattleUI::FirstBattleUI(Ref<IBattleUICallBack> callBack)
    : m_panel(PubMethod::OnScreen("FieldSys/FirstBattle")) {
  m_panel->SetName("FirstBattleUISystem");
  VNCommonFunc::AddBtnMsg(m_panel, "Sprite", {this, [callBack] { callBack->OnDestoryFirstBattle(); }});
}

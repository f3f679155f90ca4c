/*
 * Builds the screens of the mines below a single root object and hands the same IMineSystem to
 * those that report presses. The constructor finds or creates everything at once, so afterwards
 * the members can be used without checking whether a screen was built. Destroying the root ends
 * them all together.
 */
#include "game/pvp/mines/MineUIManager.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Tweener.h"
#include "game/pvp/mines/MineRecordUI.h"
#include "game/pvp/mines/MineSceneUI.h"
#include "game/pvp/mines/MinerInfoUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

// The root is declared first and therefore built first; all other members need it.
MineUIManager::MineUIManager(Ref<IMineSystem> callBack)
    : fatherObject(PubMethod::OnScreen("MineSystem/MineSystem")),
      mineMainUI(New<MineMainUI>(fatherObject, callBack)),
      mineRecordUI(New<MineRecordUI>(fatherObject, callBack)),
      mineSceneUI(New<MineSceneUI>(fatherObject, callBack)),
      mineRewardUI(New<MineGetRewardUI>(fatherObject, callBack)),
      minePointCheckUI(New<MinePointCheckUI>(fatherObject, callBack)),
      minePlunderFailUI(New<MinePlunderFailUI>(fatherObject, callBack)),
      minerInfoUI(New<MinerInfoUI>(fatherObject, callBack)),
      mineDescriptionUI(New<MineDescriptionUI>(fatherObject)),
      mineFinishUI(New<MineFinishUIScript>(fatherObject, callBack)),
      mineExtraBoxRewardUI(New<MineExtraBoxRewardUI>(fatherObject, callBack)),
      WaitingUI(fatherObject->Find("WaitingUI")),
      m_cloudOpen(fatherObject->Find("FXU_CloudOpen")) {
  AddBtnMsg(fatherObject, "Button_Back", {this, [callBack](auto) { callBack->OnBackBtn(); }});
  AddBtnMsg(fatherObject, "Button_MineRecord", {this, [callBack](auto) { callBack->OnMineRecordBtn(); }});
  WaitingUI->SetActive(false);
  m_cloudOpen->SetActive(false);
}

void MineUIManager::showRefreshEfx() {
  Tweener::PlayAll(m_cloudOpen);
  m_cloudOpen->SetActive(true);
  // Holds the effect itself, so hiding it after two seconds needs nothing from the manager.
  auto hide = [effect = m_cloudOpen]() -> Task {
    co_await Seconds(2);
    effect->SetActive(false);
  };
  // Runs on the panel of the root, which belongs to the same object tree as the effect.
  fatherObject->Get<Panel>()->StartTask({this, hide});
}

void MineUIManager::Destroy() {
  ::Destroy(fatherObject);
}

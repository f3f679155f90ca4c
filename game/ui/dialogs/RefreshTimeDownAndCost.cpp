/*
 * Writes a reset price and a remaining time into a box, and passes presses of its button to the
 * callback given at construction. The counting overload draws through the writing one, for each
 * value that TellSeconds reports.
 */
#include "game/ui/dialogs/RefreshTimeDownAndCost.h"

#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "game/ui/Price.h"
#include "game/ui/TellSeconds.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"

RefreshTimeDownAndCost::RefreshTimeDownAndCost(Ref<GameObject> gameObject, Callback<> resetCall)
    : m_gameObject(gameObject), m_resetCall(resetCall) {
  VNCommonFunc::AddBtnMsg(gameObject, "Button_Reset", {this, &RefreshTimeDownAndCost::OnReset});
}

void RefreshTimeDownAndCost::StartAttackTimeDown(int cost, int remainTime) {
  Widgets::SetPrice(m_gameObject, "Label_ResetCost", GameClient::ECostType_Money, cost);
  Widgets::SetText(m_gameObject, "Label_TimeValue", PubMethod::Span(remainTime));
}

Task RefreshTimeDownAndCost::StartAttackTimeDown(int cost, int remainTime, Callback<> finishCall) {
  // A nonzero value redraws both labels; zero calls finishCall instead, so a 0 is not written
  // here.
  return TellSeconds(remainTime,
                     [=, this](int left) { left ? StartAttackTimeDown(cost, left) : finishCall(); });
}

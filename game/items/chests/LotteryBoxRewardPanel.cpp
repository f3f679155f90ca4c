/*
 * The common reward panel gets two chest pictures, created once and then switched by place.
 */
#include "game/items/chests/LotteryBoxRewardPanel.h"

#include "game/ui/pubmethod/Templates.h"

LotteryBoxRewardPanel::LotteryBoxRewardPanel(Ref<GameObject> parent, Callback<DialogEventType> eventCall,
                                             Text prefabPath)
    : LotteryCardRewardPanel(parent, eventCall, prefabPath) {
  for (const char* chest : {"LotteryBoxSys/FXU_Sprite_Left", "LotteryBoxSys/FXU_Sprite_Left01"}) {
    m_boxGlow.Add(PubMethod::GetInstanceGObyPath(chest, m_rewardPanelGO));
  }
}

void LotteryBoxRewardPanel::SetBox(int index) {
  // A place without a picture, such as 2, turns both off.
  for (int i = 0; i < m_boxGlow.Count(); ++i) m_boxGlow[i]->SetActive(i == index);
}

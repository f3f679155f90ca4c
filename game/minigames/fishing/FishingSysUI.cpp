/*
 * Adds to the common fishing screen what only the pond has: the panel for choosing a rod, the
 * vigour label and the models of its three fish. The constructor wires the buttons and leaves the
 * rod panel open; SetData then fills in the figures whenever its owner passes them. Ring, angler
 * and result stay with FishingScreen.
 */
#include "game/minigames/fishing/FishingSysUI.h"

#include "abi/ItemEnums.h"
#include "game/minigames/fishing/FishingSys.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"

using Widgets::SetText;

void SelectedRodPanel::SetData(const FishingData& data) {
  constexpr int free = 1264;
  if (!m_root) return;
  Widgets::SetPrice(m_root, "CoinLabel", GameClient::ECostType_Money, data.maxRodCoin);
  // A free draw shows a word in place of the price; the diamond price above is not affected by it.
  Widgets::SetPrice(m_root, "resetLabel", GameClient::ECostType_Coin,
                    data.isShowCoin ? Lang(free) : Str(data.resetCoin));
}
void SelectedRodPanel::SetSelectSpriteType(bool show) {
  Widgets::Show(m_root, "selectSprite", show);
}

// The base is built before the members, so m_root is there when the rod panel is looked up in it.
FishingSysUI::FishingSysUI(ButtonCall call, Callback<bool> pulled)
    : FishingScreen("FishingSys/FishingSys", "Scene_HomeFarm_DiaoYu", call, pulled),
      m_rods(New<SelectedRodPanel>(m_root->Find("RodSelectPanel"))) {
  using enum FishingBtnEvent;
  Bind({{"Btn_Addvitality", addVigor},
        {"Btn_Reset", reset},
        {"Btn_Star", start},
        {"Btn_Coin", getmaxRod},
        {"Btn_Select", isSelectMax}});
  ShowPlayerModel({{FishingData::fish[0], "Scene_HomeFarm_Fish01"},
                   {FishingData::fish[1], "Scene_HomeFarm_Fish02"},
                   {FishingData::fish[2], "Scene_HomeFarm_Fish03"}});
  SetSelectShow(false);
  ShowSelectRodPanel(true);
}

void FishingSysUI::SetData(const FishingData& data) {
  // With 3 points and an upper bound of 10 this reads 3/10. The limit for buying is another
  // figure, haveVitalityMax.
  SetText(m_root, "vitalityLabel", Str(data.vitality, "/", data.vitality_max));
  std::array<int, 3> inBag{};
  // Same order as FishingData::fish, because ShowFish pairs items and counts by index.
  for (int i = 0; i < 3; ++i) inBag[i] = PubMethod::Owned(FishingData::fish[i]);
  ShowFish(FishingData::fish, inBag, false);
  m_rods->SetData(data);
  resetCoin();
}

// Sets both parts either way, so those of an earlier catch don't stay on after a miss.
void FishingSysUI::ShowOutcome(bool isWin) {
  for (const char* part : {"Sprite1", "Sprite2"}) Widgets::Show(m_root, part, isWin);
}

/*
 * Adds the player's picture and a choice of two headings to the screen of NoLeaderBattleLosePanel.
 * Show lets the base do its part first, then sets these, and starts a task that hides the picture
 * for a second.
 */
#include "game/battle/results/ShowLeaderBattleLosePanel.h"

#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"

ShowLeaderBattleLosePanel::ShowLeaderBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall,
                                                     Callback<> upgradeCall)
    : NoLeaderBattleLosePanel("FieldSys/ShowLeaderBattleLosePanel", statisticsCall, continueCall,
                              upgradeCall) {}

// The title comes first.
static Task ShowLater(Ref<GameObject> head) {
  head->SetActive(false);
  co_await Seconds(1);
  head->SetActive(true);
}

void ShowLeaderBattleLosePanel::Show(bool isRob, Ref<Material> playerTexuture, bool showUpgrade) {
  NoLeaderBattleLosePanel::Show(showUpgrade);
  // Of the two headings exactly one is on, whichever was on before.
  m_gameObject->Find("RobLoseBox")->SetActive(isRob);
  m_gameObject->Find("Title")->SetActive(!isRob);
  auto picture = m_gameObject->FindComponent<TextureWidget>("Sprite_HeadIcon");
  picture->SetMaterial(playerTexuture);
  // The task gets its own reference to the picture's object, since it goes on after Show has
  // returned.
  m_gameObject->Get<Panel>()->StartTask({this, [head = picture->Owner()] { return ShowLater(head); }});
}

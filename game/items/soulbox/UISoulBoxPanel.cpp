/*
 * Builds the soul box page from its prefab and turns touches on its buttons into events for the
 * callback that the owner passed in. The page decides nothing itself: the owner sets the sprites,
 * the atlas and the price from outside. One table of button names serves both to bind the buttons
 * and to translate a touch.
 */
#include "game/items/soulbox/UISoulBoxPanel.h"

#include "engine/base/Map.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/guide/Figures.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

// The seal of the kingdom whose heroes it holds.
static const Theme::Names looks{
    {"soulbox_wei_front", "country1"},      {"soulbox_wei_back", "country1"},
    {"soulbox_shu_front", "country2"},      {"soulbox_shu_back", "country2"},
    {"soulbox_wu_front", "country3"},       {"soulbox_wu_back", "country3"},
    {"soulbox_qunxiong_front", "country5"}, {"soulbox_qunxiong_back", "country5"},
    {"recruiting_1", "Btn_Quiet"},          {"recruiting_3_soulbox", "Btn_Quiet"},
    {"recruiting_4_soulbox", "Btn_Quiet"},  {"recruiting_5_soulbox", "Btn_Quiet"}};

// Built on the first call and shared by all panels. A button added here is bound by the
// constructor and understood by OnClick without further code.
static const Map<Text, SoulBoxUIEvent>& ButtonEvents() {
  static const Map<Text, SoulBoxUIEvent> m_btnNameToEventDic = {
      {"Btn_RevertToHxPanel", SoulBoxUIEvent::Revert},
      {"Btn_MoneyOne", SoulBoxUIEvent::LotteryOne},
      {"Btn_MoneyFive", SoulBoxUIEvent::LotteryFive},
      {"Btn_CardReward", SoulBoxUIEvent::ShowReward}};
  return m_btnNameToEventDic;
}

UISoulBoxPanel::UISoulBoxPanel(Ref<GameObject> parent, Callback<SoulBoxUIEvent> uiEventCall)
    : gameObject(PubMethod::GetInstanceGObyPath("LotteryCardSys/SoulBoxPanel", parent)),
      m_uiEventCall(uiEventCall) {
  for (auto [name, event] : ButtonEvents()) AddBtnMsg(gameObject, name, {this, &UISoulBoxPanel::OnClick});
  Widgets::SetText(gameObject, "Label_Chances", WithFigures(Lang(10810)));  // "What an opening of the..."
}

void UISoulBoxPanel::OnClick(Ref<GameObject> button) {
  // The name of the touched object is the key, so a button renamed in the prefab needs the same
  // name in the table.
  if (ButtonEvents().Contains(button->Name())) m_uiEventCall(ButtonEvents()[button->Name()]);
}

void UISoulBoxPanel::SetBackSprites(SoulBoxActivities activity) {
  struct Look {
    Text background, rewardButton;
  };
  static const Map<SoulBoxActivities, Look> looks = {
      {SoulBoxActivities::Wei, {"soulbox_wei_back", "recruiting_1"}},
      {SoulBoxActivities::Shu, {"soulbox_shu_back", "recruiting_4_soulbox"}},
      {SoulBoxActivities::Wu, {"soulbox_wu_back", "recruiting_3_soulbox"}},
      {SoulBoxActivities::Qunxiong, {"soulbox_qunxiong_back", "recruiting_5_soulbox"}}};
  // An activity without a look leaves both sprites as they were.
  if (!looks.Contains(activity)) return;
  GetComponentByName<Sprite>(gameObject, "Sprite_SoulBox")->SetSpriteName(looks[activity].background);
  GetComponentByName<Sprite>(gameObject, "Btn_CardReward")->SetSpriteName(looks[activity].rewardButton);
}

void UISoulBoxPanel::SetAtlas(Ref<Atlas> atlas) {
  // Does nothing while there is no atlas or no page. The atlas goes to the box picture alone; the
  // reward button keeps its own.
  if (atlas && gameObject) GetComponentByName<Sprite>(gameObject, "Sprite_SoulBox")->SetAtlas(atlas);
}

void UISoulBoxPanel::SetPrice(GameClient::ECostType type, int costNum) {
  Widgets::SetPrice(gameObject, "Label_MoneyOneCost", type, costNum);
  // Five openings cost five times one, with no discount: at 100 for one, this label shows 500.
  Widgets::SetPrice(gameObject, "Label_MoneyFiveCost", type, costNum * 5);
}

/*
 * Draws what the travel game's system tells it and sends presses back: leaving and throwing go to
 * the system, while the choice of a reward goes straight out as a command. The bubbles over the
 * points take two steps: FlashIconData decides which are shown and with what picture, then
 * SetBubblesData places those that are shown. The panel holds no game state beyond its widgets, so
 * its owner has to call the setters after each change.
 */
#include "game/minigames/travel/UITravelInChinaPanel.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/MinigameRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenScale.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/minigames/travel/TravelBoardScene.h"
#include "game/minigames/travel/TravelInChinaSys.h"
#include "game/native/config/MiniGameData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;

static const Theme::Names names{{"tour_1", "dice"}, {"trap", "skull"}};

UITravelInChinaPanel::UITravelInChinaPanel(TravelInChinaSys* sys)
    : UIBase("TravelInChinaSys/TravelInChinaPanel"),
      m_bubbles(CellsOf<UIBase>(m_root->Find("Bubbles"), "TravelInChinaSys/UIRewardBubblePanel")) {
  for (const char* hidden : {"PanelInfo", "Panel3RoundReward"}) Show(m_root, hidden, false);
  SetCutDownSpr(0);
  SetRoundEffect(false);

  AddBtnMsg(m_root, "Button_Back", {this, [=] { sys->Leave(); }});
  AddBtnMsg(m_root, "Button_ThrowDice", {this, [=] { sys->Throw(); }});
  AddBtnMsg(m_root, "Button_Info", {this, [this] { Show(m_root, "PanelInfo", true); }});
  AddBtnMsg(m_root, "Button_3RoundReard", {this, [this] { ShowRewards(); }});
  AddBtnMsg(m_root->Find("PanelInfo"), "Button_Close", {this, [this] { Show(m_root, "PanelInfo", false); }});
  auto rewards = m_root->Find("Panel3RoundReward");
  AddBtnMsg(rewards, "Button_Close", {this, [=] { rewards->SetActive(false); }});
  int index = 0;
  for (const char* choice :
       {"Button_ForCoin", "Button_ForDiamond", "Button_ForCard", "Button_ForPlayPoint", "Button_ForGift"}) {
    // The index is captured by value, so each button keeps its own: Button_ForCoin sends 0,
    // Button_ForGift sends 4. Reordering the names would change what is chosen.
    AddBtnMsg(rewards, choice,
              {this, [index] { VornCore::HandleGMCmd(Str("chooseTravelChinaRewards ", index)); }});
    ++index;
  }
  auto skips = m_root->FindComponent<Toggle>("Toggle");
  skips->SetValue(PreserveSetting::GetInstance()->GameCBPtalkOpen);
  AddBtnMsg(m_root, "Toggle",
            {this, [=] { PreserveSetting::GetInstance()->GameCBPtalkOpen = skips->GetValue(); }});
}

void UITravelInChinaPanel::SetThrowsLeft(int throws) {
  SetText(m_root, "Label_PlayPoint", Str(throws));
}

void UITravelInChinaPanel::SetTravelUIData(const CTravelChinaData& data) {
  SetThrowsLeft(data.travel_times_);
  SetText(m_root, "Label_Round", Str(data.total_round_, "/", data.reward_round_));
  Show(m_root, "Label_Round", data.reward_round_ != 1);
  // The counts must be equal: 3/3 opens the choice, 2/3 leaves it closed.
  bool canChoose = data.total_round_ == data.reward_round_;
  SetRoundEffect(canChoose);
  for (auto choice : m_root->Find("Choices")->Children())
    LookUsable(choice->Find("Sprite_Choose"), canChoose, "button2");
}

void UITravelInChinaPanel::SetRoundEffect(bool isShow) {
  auto button = m_root->Find("Button_3RoundReard");
  button->Get<TweenScale>()->SetEnabled(isShow);
  // The tween may be stopped halfway through a pulse, which would leave the button too large or
  // too small.
  if (!isShow) button->SetLocalScale({1, 1, 1});
}

// The collider is switched along with the colour, so a dark die takes no presses either.
void UITravelInChinaPanel::SetSpriteColor(bool show) {
  constexpr Color usual{1, 1, 1, 1}, dark{0.5f, 0.5f, 0.5f, 1};
  auto button = m_root->Find("Button_ThrowDice");
  button->Get<BoxCollider2D>()->SetEnabled(show);
  button->FindComponent<Sprite>("Sprite_Dice")->SetColor(show ? usual : dark);
}

void UITravelInChinaPanel::SetCutDownSpr(int steps) {
  Show(m_root, "Sprite_CutDown", steps > 0);
  // At 0 the label keeps its last number, since it is hidden together with the sprite.
  if (steps > 0) SetText(m_root, "Label_CutDown", Str(steps));
}

void UITravelInChinaPanel::ShowRewards() {
  auto panel = m_root->Find("Panel3RoundReward");
  panel->SetActive(true);
  auto info = getTravelChinaDataInfo();
  auto rewards = info ? info->getPlayerReward() : nullptr;
  auto buttons = panel->Find("Choices");
  // Without the table the loop doesn't run at all. With 5 buttons and 3 rewards, the last two
  // buttons keep what they showed before.
  for (int i = 0; rewards && i < rewards.Count() && i < buttons->ChildCount(); ++i) {
    auto item = New<ItemNormalUI>(buttons->Child(i)->Find("Item"));
    item->Show(PubMethod::GetItemNormalData(rewards[i]));
    item->nameAndCountShow(false);
    // The picture must not take the press itself.
    item->EnableBoxCollider(false);
    SetText(buttons->Child(i), "Label", Str("x", rewards[i]->reward_count_));
  }
}

// --- Over the points.

void UITravelInChinaPanel::FlashIconData(const Items& items) {
  m_bubbles.Update(items, [](UIBase& bubble, const Ref<CTravelChinaItems>& item) {
    auto rewards = item->getPlayerReward();
    // A point without a sign or without rewards gets no bubble. This check also makes rewards[0]
    // below valid.
    bubble.Enable(item->sign_ && rewards.Count());
    if (!bubble.IsEnabled()) return;
    // Whatever isn't an increase gets the same trap picture, whatever its rewards are.
    if (item->type_ != ETravelChinaType_IncreaseItem)
      return Widgets::SetSprite(bubble.GetRoot(), "Sprite_RewardIcon", "trap", nullptr);
    auto icon = PubMethod::GetIconNameAndAtlas(rewards[0]);
    Widgets::SetSprite(bubble.GetRoot(), "Sprite_RewardIcon", icon.icon, icon.atlas);
  });
}

void UITravelInChinaPanel::SetBubblesData(const Items& items, const TravelBoardScene& scene) {
  // The smallest of the three counts keeps every index valid when the board, its data and the
  // bubbles differ in number.
  int count = std::min({m_bubbles.Count(), items.Count(), scene.PointCount()});
  for (int i = 0; i < count; ++i) {
    if (m_bubbles[i]->IsEnabled())
      m_bubbles[i]->GetRoot()->SetPosition(scene.OnScreen(scene.IconPlace(i + 1)));
  }
}

/*
 * Shows what was won, as one large box or up to ten small ones, and reports the taps that follow.
 * ShowReward comes first: it clears the last show and sets m_data and m_count, on which ShowAgain,
 * BoxAt, ShowOutlook and Destroy rely. LayDown then hides the table and sends touches to its own
 * callback, Deal brings the table back, and OfferMore opens the buttons and lets touches close
 * again. m_outlook is kept between calls, for TellOfOne, ShowAgain and SetTrophy to use.
 */
#include "game/items/draws/LotteryCardRewardPanel.h"

#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "game/guide/Figures.h"
#include "game/items/draws/Arrival.h"
#include "game/items/draws/Lanterns.h"
#include "game/items/draws/OneReward.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int boxesOfTen = 10;

}  // namespace

// Only heroes shine there, so that one sees at once where they are.
List<Ref<RewardBoxData>> LotteryCardRewardPanel::GetRewardBoxes(
    const List<Ref<SLotteryResultItem>>& results) {
  auto boxes = List<Ref<RewardBoxData>>::New();
  for (auto result : results) {
    auto box = RewardBoxData::Of(result);
    if (!box) continue;
    // Replaces whatever RewardBoxData::Of chose. A result without a box was skipped above, so the
    // list can be shorter than the results.
    box->IsNeedSpecialShow = box->FirstStars > 0;
    boxes.Add(box);
  }
  return boxes;
}

LotteryCardRewardPanel::LotteryCardRewardPanel(Ref<GameObject> parent, Callback<DialogEventType> eventCall,
                                               Text prefabPath)
    : m_rewardPanelGO(PubMethod::GetInstanceGObyPath(prefabPath, parent)), m_eventCall(eventCall) {
  m_tenRewardGO = m_rewardPanelGO->Find("Panel_Ten_Anim");
  m_oneRewardGO = m_rewardPanelGO->Find("OneRewardBox");
  m_oneReward = New<RewardBoxUI>(m_oneRewardGO->Find("RewardBox0"));
  m_one = New<OneReward>(m_oneRewardGO);
  m_lanterns = New<Lanterns>(m_oneRewardGO->Find("Lanterns"));
  m_arrival = New<Arrival>(m_rewardPanelGO->Find("Arrival"));
  for (int i = 0; i < boxesOfTen; ++i) {
    m_tenRewardList.Add(New<RewardBoxUI>(m_tenRewardGO->Find(Str("RewardBox", i))));
  }
  for (auto background : {m_tenRewardGO, m_oneRewardGO}) {
    AddBtnMsg(background, "Sprite_RewardBg", {this, &LotteryCardRewardPanel::OnClick});
  }
  // A touch that becomes a pull breaks the seal as well.
  AddBtnMsg(GetScroll(), "Sprite_RewardBg", {this, &LotteryCardRewardPanel::OnClick}, Trigger::OnPress);
  for (const char* button : {"Btn_Again", "Btn_Free", "Btn_Close"}) {
    AddBtnMsg(m_rewardPanelGO, button, {this, &LotteryCardRewardPanel::OnClick});
  }
}

// The second of two quick taps on what began it falls beside the boxes, and must not close them.
void LotteryCardRewardPanel::OnClick(Ref<GameObject> button) {
  if (button->Name() == "Sprite_RewardBg") {
    // While LayDown's callback is set it takes touches on the background, and closing has to wait.
    if (m_touched) return m_touched();
    for (const char* part : {"Panel_Ten_Anim", "OneRewardBox", "Animation"}) {
      auto coming = GetComponentByName<ClipPlayer>(m_rewardPanelGO, part);
      if (coming && coming->IsPlaying()) return;
    }
  }
  // For half a second after OfferMore only Btn_Close works, so that a hasty tap doesn't begin
  // another draw.
  if (m_lateTimer && button->Name() != "Btn_Close") return;
  if (!m_eventCall) return;
  m_eventCall(button->Name() == "Btn_Again"  ? DialogEventType::LeftBtn
              : button->Name() == "Btn_Free" ? DialogEventType::CenterBtn
                                             : DialogEventType::CloseBtn);
}

// A chest shines in the colour of the best thing in it.
void LotteryCardRewardPanel::ShowLight(const List<Ref<RewardBoxData>>& boxes) {
  auto light = m_rewardPanelGO->FindComponent<Sprite>("Sprite_Light");
  if (!light || !boxes.Count()) return;
  // FindIndex gives -1 when nothing is special, and the first box then lends its colour. The list
  // isn't empty here, so index 0 exists.
  int best = boxes.FindIndex([](auto& box) { return box->IsNeedSpecialShow; });
  Color color = boxes[std::max(best, 0)]->ItemNormalData->QualityColor;
  // A colour with no alpha would put the light out, so the old one stays.
  if (color.a > 0) light->SetColor(color);
}

void LotteryCardRewardPanel::ShowReward(Ref<RewardPanelData> data) {
  // Also stops the lanterns' timer, whose spark would otherwise fly on into the new show.
  HideReward();
  m_data = data;
  m_rewardPanelGO->SetActive(true);
  ShowAgainCost(*data);
  Widgets::SetText(m_rewardPanelGO, "Label_Again", data->AgainText);
  int count = m_count = data->rewardBoxList.Count();
  ShowLight(data->rewardBoxList);
  // With no boxes neither panel shows; with more than ten, those after the tenth are left out.
  m_tenRewardGO->SetActive(count > 1);
  m_oneRewardGO->SetActive(count == 1);
  if (count == 1) m_oneReward->Show(data->rewardBoxList[0]);
  if (count < 2) return;
  for (int i = 0; i < std::min(count, boxesOfTen); ++i) m_tenRewardList[i]->Show(data->rewardBoxList[i]);
}

Ref<RewardBoxUI> LotteryCardRewardPanel::BoxAt(int index) const {
  // Null tells the end of the boxes and so ends the loop in LayDown: with three boxes, at index 3.
  if (index >= std::min(m_count, boxesOfTen)) return nullptr;
  return m_count == 1 ? m_oneReward : m_tenRewardList[index];
}
void LotteryCardRewardPanel::LayDown(Callback<> touched, Callback<> skip) {
  m_touched = touched;
  ChangeBtnMsg(m_rewardPanelGO->Find("Btn_Skip"), {this, [skip](Ref<GameObject>) { skip(); }});
  GetTable()->SetActive(false);
  for (int i = 0; auto box = BoxAt(i); ++i) box->LayDown();
}
float LotteryCardRewardPanel::Deal() {
  GetTable()->SetActive(true);
  auto clip = GetTable()->Get<ClipPlayer>()->GetClip();
  return clip ? clip->GetLength() : 0;
}

// Call it after ShowReward with a single box, whose data it reads, and after ShowOutlook, or no
// lanterns come. OfferMore(true) shows Title again, so that goes before.
void LotteryCardRewardPanel::TellOfOne() {
  const RewardBoxData& data = *m_oneReward->GetData();
  if (!data.FirstStars && !data.FragmentsOf) m_oneReward->StandAlone();
  bool isPrecious = m_oneReward->IsPrecious();
  Widgets::Show(m_oneRewardGO, "Precious", isPrecious);
  if (isPrecious) {
    Color color = data.ItemNormalData->QualityColor;
    m_oneRewardGO->FindComponent<Widget>("Sprite_Glow")->SetColor({color.r, color.g, color.b, 0.5f});
    for (const char* sparks : {"Burst", "Embers"})
      m_oneRewardGO->FindComponent<Particles>(sparks)->startColor = color;
  }
  m_one->Show(data);
  Widgets::Show(m_rewardPanelGO, "Title", false);
  if (!m_outlook || m_outlook->toHero.IsEmpty()) return;
  m_lanterns->Show(m_outlook->nearHero, m_outlook->toHero);
  // The lanterns carry the same words, so the line is hidden; ShowOutlook keeps it so while they
  // are active.
  Widgets::Show(m_rewardPanelGO, "ToHero", false);
}
void LotteryCardRewardPanel::OfferMore(bool isOffered) {
  constexpr float late = 0.5f;
  if (isOffered) {
    m_touched.Clear();
    // The timer does nothing when it ends; OnClick just asks whether it still runs.
    m_lateTimer = TimerHelper::SetTimer({this, [] {}}, late);
  }
  for (const char* part : {"Title", "Buttons"}) Widgets::Show(m_rewardPanelGO, part, isOffered);
  Widgets::Show(m_rewardPanelGO, "Btn_Skip", !isOffered);
}
void LotteryCardRewardPanel::SetTitle(const Text& title) {
  constexpr int least = 460, most = 1250, margins = 160, height = 84;
  auto label = m_rewardPanelGO->FindComponent<Label>("Label_Title");
  label->SetText(title);
  // Measured after SetText, since the size follows the words. A printed width of 500 gives 660;
  // 200 gives 360, raised to 460; 1200 gives 1360, cut to 1250.
  int width = static_cast<int>(label->GetPrintedSize().x) + margins;
  m_rewardPanelGO->FindComponent<Sprite>("Sprite_Ribbon")->SetSize(std::clamp(width, least, most), height);
}
void LotteryCardRewardPanel::HideReward() {
  // Destroy leaves the root null, and hiding after it does nothing.
  if (!m_rewardPanelGO) return;
  m_rewardPanelGO->SetActive(false);
  m_arrival->Hide();
  m_oneReward->Hide();
  m_one->Hide();
  m_lanterns->Hide();
  Widgets::Show(m_oneRewardGO, "Precious", false);
  Widgets::Show(m_tenRewardGO, "Trophy", false);
  for (auto box : m_tenRewardList) box->Hide();
}
static void ShowPrice(const Ref<GameObject>& root, const LotteryCardRewardPanel::RewardPanelData& data) {
  Widgets::SetPrice(root, "Label_AgainCost", data.AgainCostType, data.AgainCost);
  auto price = GetComponentByName<Sprite>(root, "Sprite_AgainCost");
  price->SetAtlas(data.UseAtlas);
  price->SetSpriteName(data.AgainCostSprite);
}
void LotteryCardRewardPanel::ShowAgainCost(const RewardPanelData& data) {
  ShowPrice(m_rewardPanelGO, data);
}
// Puts the same offer on a second object. It reads m_data, so ShowReward must have come before;
// the outlook may still be missing and is then hidden.
void LotteryCardRewardPanel::ShowAgain(const Ref<GameObject>& another) {
  Widgets::SetText(another, "Label_Again", m_data->AgainText);
  ShowPrice(another, *m_data);
  Widgets::Show(another, "Outlook", m_outlook.has_value());
  if (!m_outlook) return;
  bool isForDiamonds = !m_outlook->toHero.IsEmpty();
  Widgets::SetText(another, "Label_ToHero", m_outlook->toHero);
  Widgets::Show(another, "ToHero", isForDiamonds);
  Lanterns::ShowRow(another->Find("LanternRow"), m_outlook->nearHero);
  Widgets::Show(another, "Diamonds", isForDiamonds);
  Widgets::Show(another, "Coins", !isForDiamonds);
}
// Changes the label alone: m_data keeps its cost, and ShowAgain goes on showing that one.
void LotteryCardRewardPanel::SetAgainCost(Text text, ECostType type) {
  Widgets::SetPrice(m_rewardPanelGO, "Label_AgainCost", type, text);
}
void LotteryCardRewardPanel::ShowOutlook(const Outlook& outlook) {
  m_outlook = outlook;
  // An empty toHero is taken as a draw for coins; there is no other mark for it.
  bool isForDiamonds = !outlook.toHero.IsEmpty();
  Widgets::Show(m_rewardPanelGO, "Outlook", true);
  Widgets::Show(m_rewardPanelGO, "ToHero", isForDiamonds && !m_oneRewardGO->Find("Lanterns")->IsActive());
  // After a single reward Btn_Free isn't offered, even if a draw is free, and Free shows instead.
  bool offersFree = outlook.isFree && m_count > 1;
  Widgets::Show(m_rewardPanelGO, "Btn_Free", offersFree);
  Widgets::Show(m_rewardPanelGO, "Free", !offersFree);
  Widgets::Show(m_rewardPanelGO, "Diamonds", isForDiamonds);
  Widgets::Show(m_rewardPanelGO, "Coins", !isForDiamonds);
  Widgets::SetText(m_rewardPanelGO, "Label_Free", outlook.free);
  Widgets::SetText(m_rewardPanelGO, "Label_ToHero", outlook.toHero);
  Lanterns::ShowRow(m_rewardPanelGO->Find("LanternRow"), outlook.nearHero);
  auto hero = outlook.heroOfDay ? getCardData(outlook.heroOfDay) : nullptr;
  Widgets::Show(m_rewardPanelGO, "Label_HeroOfDay", static_cast<bool>(hero));
  // Picture and frame go when the hero of the day is the trophy; the words about him stay.
  for (const char* part : {"Sprite_HeroOfDay", "Sprite_HeroFrame"})
    Widgets::Show(m_rewardPanelGO, part, hero && outlook.heroOfDay != m_trophy);
  if (!hero) return;
  Widgets::SetSprite(m_rewardPanelGO, "Sprite_HeroOfDay", hero->cardIcon_);
  // "One in {0} of them is {1}!"
  Widgets::SetText(m_rewardPanelGO, "Label_HeroOfDay",
                   Lang(10901, {WithFigures("{DrawsOfDayHero}"), hero->cardName_}));
}
void LotteryCardRewardPanel::SetTrophy(int hero) {
  m_trophy = hero;
  // ShowOutlook assigns to m_outlook, so it gets a copy and not a reference to the member it
  // overwrites. Without an outlook yet, m_trophy waits for the next one.
  if (m_outlook) ShowOutlook(Outlook(*m_outlook));
}
void LotteryCardRewardPanel::Destroy() {
  // Taken out first, so a second Destroy or a later HideReward finds nothing to do while the
  // object still fades.
  auto root = std::exchange(m_rewardPanelGO, nullptr);
  if (!root) return;
  if (m_count < 2) return root->Destroy();
  // The callback holds a bare pointer: a Ref kept by the object's own tween could keep that object
  // alive.
  TweenAlpha::Begin(root, Fades, 0)->SetFinished({root.Get(), [root = root.Get()] { root->Destroy(); }});
}

#include "game/items/draws/LotteryCardRewardPanel.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/draw/Material.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Tweener.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/Figures.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int heroQuality = 12;  // every hero shines like this
constexpr int boxesOfTen = 10;

using BoxData = LotteryCardRewardPanel::RewardBoxData;

Ref<BoxData> ItemBox(int sid, int count) {
  auto item = getItemData(sid);
  if (!item) return nullptr;
  auto box = New<BoxData>();
  box->ItemNormalData = PubMethod::GetSaleDialogDataBySId(sid)->ItemNormalData;
  box->ItemNormalData->RewardType = ERewardType_Item;
  box->ItemNormalData->ItemCount = count;
  box->ItemNormalData->m_leftNumAtlas = nullptr;  // no small mark at its corner
  box->IsNeedSpecialShow = PubMethod::IsNeedSpecialShow(item->sitem_data_->quality_level_);
  return box;
}

Ref<BoxData> HeroBox(const Ref<GameCard>& card, int count) {
  if (!card) return nullptr;
  auto box = New<BoxData>();
  ItemNormalData& data = *box->ItemNormalData;
  data.RewardType = ERewardType_Card;
  data.ItemId = card->card_data_->card_sid_;
  data.ItemCount = count;
  data.ItemIcon = card->card_data_->cardIcon_;
  data.ItemName = card->cardName_;
  data.UseAtlas = PubMethod::GetAtlasByAtlasName(card->card_data_->atlasName_);
  data.m_starIconCount = card->card_data_->init_star_;
  data.m_starIcon = "star";
  data.QualityBgName = PubMethod::GetQualityBGName(heroQuality, 1, false);
  data.QualityColor = PubMethod::GetQualityColor(card->game_card_->card_official_rank_);
  data.BgSprite = PubMethod::GetDebrisBg(1);
  box->IsNeedSpecialShow = true;
  return box;
}

}  // namespace

Ref<BoxData> LotteryCardRewardPanel::GetRewardBoxData(const Ref<SLotteryResultItem>& result) {
  if (result->type_ == ERewardType_Item) return ItemBox(result->item_id_, result->num_);
  if (result->type_ != ERewardType_Card) return nullptr;
  auto card = VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(result->card_id_);
  bool isKnown = result->item_id_ >= 1;
  auto box = isKnown ? ItemBox(result->item_id_, result->num_) : HeroBox(card, result->num_);
  if (!box || !card) return box;
  if (isKnown) box->FragmentsOf = card->card_data_->card_sid_;
  box->IsNeedSpecialShow = true;
  box->FirstStars = card->card_data_->init_star_;
  return box;
}

// Only heroes shine there, so that one sees at once where they are.
List<Ref<BoxData>> LotteryCardRewardPanel::GetRewardBoxes(const List<Ref<SLotteryResultItem>>& results) {
  auto boxes = List<Ref<BoxData>>::New();
  for (auto result : results) {
    auto box = GetRewardBoxData(result);
    if (!box) continue;
    box->IsNeedSpecialShow = box->FirstStars > 0;
    boxes.Add(box);
  }
  return boxes;
}

// --- One box.

LotteryCardRewardPanel::RewardBoxUI::RewardBoxUI(Ref<GameObject> boxGO) : m_boxGO(boxGO) {
  auto box =
      PubMethod::GetInstanceGObyPath("LotteryCardSys/LotteryRewardBox", m_boxGO)->Find("LotteryRewardBox");
  m_itemNormalUI = New<ItemNormalUI>(m_boxGO);
  m_glow01 = m_boxGO->Find("Light");
  AddBtnMsg(box, {this, &RewardBoxUI::showTips}, Trigger::OnPress);
  AddBtnMsg(box, {this, &RewardBoxUI::hideTips}, Trigger::OnRelease);
}

void LotteryCardRewardPanel::RewardBoxUI::Show(Ref<RewardBoxData> data) {
  m_data = data;
  m_boxGO->SetActive(true);
  m_itemNormalUI->Show(data->ItemNormalData);
  if (m_glow01) m_glow01->SetActive(data->IsNeedSpecialShow);
  ShowPerson();
}

// One who hasn't been drawn is seen as his head, like things.
void LotteryCardRewardPanel::RewardBoxUI::ShowPerson() {
  bool isWhole = m_data->ItemNormalData->RewardType == ERewardType_Card;
  int sid = isWhole ? m_data->ItemNormalData->ItemId : m_data->FragmentsOf;
  auto hero = sid ? getCardData(sid) : nullptr;
  auto painting = hero ? PubMethod::GetCardPainting(hero->cardRes_) : nullptr;
  for (const char* part : {"Sprite_Bg", "Sprite_Quality", "Sprite_ItemIcon"})
    Widgets::Show(m_boxGO, part, !painting);
  Widgets::Show(m_boxGO, "Label_ItemCount", !isWhole);
  Widgets::Show(m_boxGO, "Sprite_New", isWhole);
  Widgets::Show(m_boxGO, "Person", static_cast<bool>(painting));
  GetComponentByName<TextureWidget>(m_boxGO, "Texture_Person")
      ->SetMainTexture(painting ? painting->GetMainTexture() : nullptr);
  if (!painting) return;
  GetComponentByName<TextureWidget>(m_boxGO, "Texture_FrameSilk")
      ->SetColor(PubMethod::GetCardColor(hero->init_star_));
  for (const char* frame : {"FXU_RewardItemPrefab", "FXU_RewardItemPrefab01"})
    Widgets::Show(m_boxGO, frame, false);
}

void LotteryCardRewardPanel::RewardBoxUI::LayDown() {
  m_isLying = true;
  auto back = m_boxGO->Find("Back");
  back->SetActive(true);
  back->SetLocalScale({1, 1, 1});
  ShowBack(m_data->FirstStars);
  Widgets::Show(m_boxGO, "Sprite_Ground", true);
  m_boxGO->Find("Front")->SetActive(false);  // nobody peeps
}

void LotteryCardRewardPanel::RewardBoxUI::ShowBack(int stars) {
  m_isDisguised = stars != m_data->FirstStars;
  PubMethod::ShowCardBack(m_boxGO->Find("Back"), stars);
  if (!m_glow01) return;
  m_glow01->SetActive(stars > 0);
  m_glow01->Get<Widget>()->SetColor(PubMethod::GetCardColor(stars));
}

bool LotteryCardRewardPanel::RewardBoxUI::DropDisguise() {
  if (!m_isDisguised) return false;
  ShowBack(m_data->FirstStars);
  Tweener::PlayAll(m_boxGO->Find("FXU_Boom01"));
  return true;
}

Ref<GameObject> LotteryCardRewardPanel::RewardBoxUI::Lift() {
  m_boxGO->Find("Back")->SetActive(false);
  if (m_glow01) m_glow01->SetActive(false);
  return m_boxGO;
}

void LotteryCardRewardPanel::RewardBoxUI::Turn() {
  if (!std::exchange(m_isLying, false)) return;
  auto front = m_boxGO->Find("Front"), back = m_boxGO->Find("Back");
  front->SetActive(true);
  ShowBack(m_data->FirstStars);
  Tweener::PlayAll(m_boxGO->Find("FXU_Boom01"));
  if (!back->IsActive()) return front->SetLocalScale({1, 1, 1});  // it has turned elsewhere
  for (const auto& side : {front, back}) Tweener::PlayAll(side);
}

void LotteryCardRewardPanel::RewardBoxUI::Hide() {
  m_isLying = false;
  m_boxGO->SetActive(false);
}

void LotteryCardRewardPanel::RewardBoxUI::showTips(Ref<GameObject> btn) {
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(),
                                             m_itemNormalUI->DialogData(), btn, 0);
}
void LotteryCardRewardPanel::RewardBoxUI::hideTips(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}

// --- The panel.

LotteryCardRewardPanel::LotteryCardRewardPanel(Ref<GameObject> parent, Callback<DialogEventType> eventCall,
                                               Text prefabPath)
    : m_rewardPanelGO(PubMethod::GetInstanceGObyPath(prefabPath, parent)), m_eventCall(eventCall) {
  m_tenRewardGO = m_rewardPanelGO->Find("Panel_Ten_Anim");
  m_oneRewardGO = m_rewardPanelGO->Find("OneRewardBox");
  m_oneReward = New<RewardBoxUI>(m_oneRewardGO->Find("RewardBox0"));
  for (int i = 0; i < boxesOfTen; ++i) {
    m_tenRewardList.Add(New<RewardBoxUI>(m_tenRewardGO->Find(Str("RewardBox", i))));
  }
  for (auto background : {m_tenRewardGO, m_oneRewardGO, GetScroll()}) {
    AddBtnMsg(background, "Sprite_RewardBg", {this, &LotteryCardRewardPanel::OnClick});
  }
  for (const char* button : {"Btn_Again", "Btn_Close"}) {
    AddBtnMsg(m_rewardPanelGO, button, {this, &LotteryCardRewardPanel::OnClick});
  }
}

// The second of two quick taps on what began it falls beside the boxes, and must not close them.
void LotteryCardRewardPanel::OnClick(Ref<GameObject> button) {
  if (button->Name() == "Sprite_RewardBg") {
    if (m_touched) return m_touched();
    for (const char* part : {"Panel_Ten_Anim", "OneRewardBox", "Animation"}) {
      auto coming = GetComponentByName<ClipPlayer>(m_rewardPanelGO, part);
      if (coming && coming->IsPlaying()) return;
    }
  }
  if (m_eventCall) {
    m_eventCall(button->Name() == "Btn_Again" ? DialogEventType::LeftBtn : DialogEventType::CloseBtn);
  }
}

// A chest shines in the colour of the best thing in it.
void LotteryCardRewardPanel::ShowLight(const List<Ref<RewardBoxData>>& boxes) {
  auto light = m_rewardPanelGO->FindComponent<Sprite>("Sprite_Light");
  if (!light || !boxes.Count()) return;
  int best = boxes.FindIndex([](auto& box) { return box->IsNeedSpecialShow; });
  Color color = boxes[std::max(best, 0)]->ItemNormalData->QualityColor;
  if (color.a > 0) light->SetColor(color);
}

void LotteryCardRewardPanel::ShowReward(Ref<RewardPanelData> data) {
  HideReward();
  m_rewardPanelGO->SetActive(true);
  ShowAgainCost(*data);
  Widgets::SetText(m_rewardPanelGO, "Label_Again", data->AgainText);
  int count = m_count = data->rewardBoxList.Count();
  ShowLight(data->rewardBoxList);
  m_tenRewardGO->SetActive(count > 1);
  m_oneRewardGO->SetActive(count == 1);
  if (count == 1) m_oneReward->Show(data->rewardBoxList[0]);
  if (count < 2) return;
  for (int i = 0; i < std::min(count, boxesOfTen); ++i) m_tenRewardList[i]->Show(data->rewardBoxList[i]);
}

Ref<LotteryCardRewardPanel::RewardBoxUI> LotteryCardRewardPanel::BoxAt(int index) const {
  if (index >= std::min(m_count, boxesOfTen)) return nullptr;
  return m_count == 1 ? m_oneReward : m_tenRewardList[index];
}
void LotteryCardRewardPanel::LayDown(Callback<> touched, Callback<> skip) {
  m_touched = touched;
  ChangeBtnMsg(m_rewardPanelGO->Find("Btn_Skip"), {this, [skip](Ref<GameObject>) { skip(); }});
  GetTable()->SetActive(false);
  for (int i = 0; auto box = BoxAt(i); ++i) box->LayDown();
}
void LotteryCardRewardPanel::Disguise(int index, int stars) {
  if (auto box = BoxAt(index)) box->ShowBack(stars);
}
bool LotteryCardRewardPanel::DropDisguise(int index) {
  auto box = BoxAt(index);
  return box && box->DropDisguise();
}
float LotteryCardRewardPanel::Deal() {
  GetTable()->SetActive(true);
  auto clip = GetTable()->Get<ClipPlayer>()->GetClip();
  return clip ? clip->GetLength() : 0;
}
Ref<GameObject> LotteryCardRewardPanel::Lift(int index) {
  auto box = BoxAt(index);
  return box ? box->Lift() : nullptr;
}
void LotteryCardRewardPanel::Turn(int index) {
  if (auto box = BoxAt(index)) box->Turn();
}
bool LotteryCardRewardPanel::IsLying(int index) const {
  auto box = BoxAt(index);
  return box && box->IsLying();
}

void LotteryCardRewardPanel::OfferMore(bool isOffered) {
  if (isOffered) m_touched.Clear();
  for (const char* part : {"Title", "Buttons"}) Widgets::Show(m_rewardPanelGO, part, isOffered);
  Widgets::Show(m_rewardPanelGO, "Btn_Skip", !isOffered);
}
void LotteryCardRewardPanel::HideReward() {
  if (!m_rewardPanelGO) return;
  m_rewardPanelGO->SetActive(false);
  m_oneReward->Hide();
  for (auto box : m_tenRewardList) box->Hide();
}
void LotteryCardRewardPanel::ShowAgainCost(const RewardPanelData& data) {
  SetAgainCost(data.AgainCost, data.AgainCostType);
  auto price = GetComponentByName<Sprite>(m_rewardPanelGO, "Sprite_AgainCost");
  price->SetAtlas(data.UseAtlas);
  price->SetSpriteName(data.AgainCostSprite);
}
void LotteryCardRewardPanel::SetAgainCost(Text text, ECostType type) {
  Widgets::SetPrice(m_rewardPanelGO, "Label_AgainCost", type, text);
}
void LotteryCardRewardPanel::ShowOutlook(const Outlook& outlook) {
  bool isForDiamonds = !outlook.toHero.IsEmpty();
  Widgets::Show(m_rewardPanelGO, "Outlook", true);
  for (const char* part : {"ToHero", "Diamonds", "Label_FreeOne"})
    Widgets::Show(m_rewardPanelGO, part, isForDiamonds);
  Widgets::Show(m_rewardPanelGO, "Coins", !isForDiamonds);
  Widgets::SetText(m_rewardPanelGO, "Label_Free", outlook.free);
  Widgets::SetText(m_rewardPanelGO, "Label_ToHero", outlook.toHero);
  m_rewardPanelGO->FindComponent<Slider>("Bar_ToHero")->SetValue(outlook.nearHero);
  auto hero = outlook.heroOfDay ? getCardData(outlook.heroOfDay) : nullptr;
  for (const char* part : {"Sprite_HeroOfDay", "Sprite_HeroFrame", "Label_HeroOfDay"})
    Widgets::Show(m_rewardPanelGO, part, static_cast<bool>(hero));
  if (!hero) return;
  Widgets::SetSprite(m_rewardPanelGO, "Sprite_HeroOfDay", hero->cardIcon_);
  // "One in {0} of them is {1}!"
  Widgets::SetText(m_rewardPanelGO, "Label_HeroOfDay",
                   Lang(10901, {WithFigures("{DrawsOfDayHero}"), hero->cardName_}));
}
void LotteryCardRewardPanel::Destroy() {
  if (m_rewardPanelGO) std::exchange(m_rewardPanelGO, nullptr)->Destroy();
}

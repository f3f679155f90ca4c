#include "game/items/draws/LotteryCardRewardPanel.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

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

Ref<BoxData> HeroBox(int sid, int count) {
  Ref<GameCard> card = VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(sid);
  if (!card) return nullptr;
  auto box = New<BoxData>();
  ItemNormalData& data = *box->ItemNormalData;
  data.RewardType = ERewardType_Card;
  data.ItemId = sid;
  data.ItemCount = count;
  data.ItemIcon = card->card_data_->cardIcon_;
  data.ItemName = card->cardName_;
  data.UseAtlas = PubMethod::GetAtlasByAtlasName(card->card_data_->atlasName_);
  PubMethod::GetShowStarInfo(card->card_data_->init_star_, data.m_starIconCount, data.m_starIcon);
  data.QualityBgName = PubMethod::GetQualityBGName(heroQuality, 1, false);
  data.QualityColor = PubMethod::GetQualityColor(card->game_card_->card_official_rank_);
  data.BgSprite = PubMethod::GetDebrisBg(1);
  box->IsNeedSpecialShow = true;
  return box;
}

}  // namespace

Ref<BoxData> LotteryCardRewardPanel::GetRewardBoxData(const Ref<SLotteryResultItem>& result) {
  bool isHero = result->type_ == ERewardType_Card;
  if (isHero && result->item_id_ < 1) return HeroBox(result->card_id_, result->num_);
  return isHero || result->type_ == ERewardType_Item ? ItemBox(result->item_id_, result->num_) : nullptr;
}

// --- One box.

LotteryCardRewardPanel::RewardBoxUI::RewardBoxUI(Ref<GameObject> boxGO) : m_boxGO(boxGO) {
  auto box = PubMethod::GetInstanceGObyPath("LotteryCardSys/LotteryRewardBox", m_boxGO);
  m_itemNormalUI = New<ItemNormalUI>(m_boxGO);
  m_glow01 = m_boxGO->Find("Light");
  AddBtnMsg(box, {this, &RewardBoxUI::showTips}, Trigger::OnPress);
  AddBtnMsg(box, {this, &RewardBoxUI::hideTips}, Trigger::OnRelease);
}

void LotteryCardRewardPanel::RewardBoxUI::Show(Ref<RewardBoxData> data) {
  m_boxGO->SetActive(true);
  m_itemNormalUI->Show(data->ItemNormalData);
  if (m_glow01) m_glow01->SetActive(data->IsNeedSpecialShow);
  ShowPerson(*data->ItemNormalData);
}

void LotteryCardRewardPanel::RewardBoxUI::ShowPerson(const ItemNormalData& data) {
  bool isHero = data.RewardType == ERewardType_Card;
  for (const char* part : {"Sprite_Bg", "Sprite_Quality", "Sprite_ItemIcon", "Label_ItemCount"}) {
    Widgets::Show(m_boxGO, part, !isHero);
  }
  Widgets::Show(m_boxGO, "Person", isHero);
  if (auto before = std::exchange(m_person, nullptr)) before->Destroy();
  if (!isHero) return;
  for (const char* frame : {"FXU_RewardItemPrefab", "FXU_RewardItemPrefab01"})
    Widgets::Show(m_boxGO, frame, false);
  m_person = New<HeroFigure>("");
  m_person->Show(game_client_->card_bag_->getGameCard(data.ItemId));
  GetComponentByName<TextureWidget>(m_boxGO, "Texture_Person")->SetMainTexture(m_person->GetPicture());
}

void LotteryCardRewardPanel::RewardBoxUI::Hide() {
  if (auto before = std::exchange(m_person, nullptr)) before->Destroy();
  m_boxGO->SetActive(false);
}
LotteryCardRewardPanel::RewardBoxUI::~RewardBoxUI() {
  if (m_person) m_person->Destroy();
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
  for (auto background : {m_tenRewardGO, m_oneRewardGO}) {
    AddBtnMsg(background, "Sprite_RewardBg", {this, &LotteryCardRewardPanel::OnClick});
  }
  for (const char* button : {"Btn_Again", "Btn_Close"}) {
    AddBtnMsg(m_rewardPanelGO, button, {this, &LotteryCardRewardPanel::OnClick});
  }
}

// The second of two quick taps on what began the draw falls beside the boxes, and must not close them.
void LotteryCardRewardPanel::OnClick(Ref<GameObject> button) {
  for (const char* coming : {"Animation", "Panel_Ten_Anim"}) {
    auto player = GetComponentByName<ClipPlayer>(m_rewardPanelGO, coming);
    if (button->Name() == "Sprite_RewardBg" && player && player->IsPlaying()) return;
  }
  if (m_eventCall) {
    m_eventCall(button->Name() == "Btn_Again" ? DialogEventType::LeftBtn : DialogEventType::CloseBtn);
  }
}

// The scroll shines in the colour of the best thing in it.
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
  if (count == 1) ShowOne(data->rewardBoxList[0]);
  if (count < 2) return;
  for (int i = 0; i < std::min(count, boxesOfTen); ++i) m_tenRewardList[i]->Show(data->rewardBoxList[i]);
}

// A hero has all the room there is.
void LotteryCardRewardPanel::ShowOne(const Ref<RewardBoxData>& box) {
  constexpr float ofHero = 1.9f, ofThing = 1.4f;
  bool isHero = box->ItemNormalData->RewardType == ERewardType_Card;
  m_oneRewardGO->Find("Place")->SetLocalScale(Vec3{1, 1, 1} * (isHero ? ofHero : ofThing));
  m_oneReward->Show(box);
}

void LotteryCardRewardPanel::ShowBoxes(int count) {
  if (m_count == 1) return m_oneReward->SetActive(count > 0);
  for (int i = 0; i < std::min(m_count, boxesOfTen); ++i) m_tenRewardList[i]->SetActive(i < count);
}

void LotteryCardRewardPanel::SetRewardAnimation(bool isPlay) {
  if (!m_rewardPanelGO) return;
  for (auto [part, clip] : {std::pair("Panel_Ten_Anim", "FXU_Anim_Panel_Ten"),
                            {"OneRewardBox", "FXU_Anim_OneRewardBox"},
                            {"Animation", "FXU_Anim_RewardPanel"}}) {
    auto player = GetComponentByName<ClipPlayer>(m_rewardPanelGO, part);
    if (auto state = player ? player->Find(clip) : nullptr) state->speed = isPlay ? 1 : 0;
  }
  for (const char* title : {"FXU_Reward_Particle00", "FXU_Reward_Particle01"}) {
    auto particles = GetComponentByName<Particles>(m_rewardPanelGO, title);
    if (!particles) continue;
    if (!isPlay) particles->Pause(true);
    if (isPlay && particles->IsPaused()) particles->Play();
  }
}

void LotteryCardRewardPanel::LookReady(bool isReady) {
  if (m_rewardPanelGO) LookUsable(m_rewardPanelGO->Find("Btn_Again"), isReady, "button4");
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
void LotteryCardRewardPanel::Destroy() {
  if (m_rewardPanelGO) std::exchange(m_rewardPanelGO, nullptr)->Destroy();
}

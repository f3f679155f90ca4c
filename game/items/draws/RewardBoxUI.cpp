/*
 * Turns the results of a draw into box data and shows each as a card that can lie face down and be
 * turned over. RewardBoxData::Of builds the data, Show stores it and fills the front, LayDown
 * covers it, and Turn reveals it once. Show has to come first, because turning, stirring and
 * counting fragments all read the stored data. A back that was taken off by Lift tells Turn that
 * the card was already revealed elsewhere.
 */
#include "game/items/draws/RewardBoxUI.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/draw/Material.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenScale.h"
#include "engine/ui/Tweener.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- What is in it.

namespace {

constexpr int heroQuality = 12;  // every hero shines like this

Ref<GameCard> CardOf(int sid) {
  return VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(sid);
}

// Gives null for an id that isn't in the item table. The display data comes from the sale dialog's
// and is then adjusted: type, count and corner mark are overwritten for a draw.
Ref<RewardBoxData> ItemBox(int sid, int count) {
  auto item = getItemData(sid);
  if (!item) return nullptr;
  const SItemData& row = *item->sitem_data_;
  auto box = New<RewardBoxData>();
  box->ItemNormalData = PubMethod::GetSaleDialogDataBySId(sid)->ItemNormalData;
  box->ItemNormalData->RewardType = ERewardType_Item;
  box->ItemNormalData->ItemCount = count;
  box->ItemNormalData->m_leftNumAtlas = nullptr;  // no small mark at its corner
  box->IsNeedSpecialShow = PubMethod::IsNeedSpecialShow(row.quality_level_);
  // For a fragment the first effect parameter is the id of the hero it belongs to. Whether
  // FragmentsOf is set later decides between the fragment display and the plain one.
  if (row.item_type_ == EItemType_CardFragment) box->FragmentsOf = row.item_effect_param1_;
  return box;
}

// Builds the display by hand from the card, as a hero has no item row to take it from. Without a
// card the result is null.
Ref<RewardBoxData> HeroBox(const Ref<GameCard>& card, int count) {
  if (!card) return nullptr;
  auto box = New<RewardBoxData>();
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
  return box;
}

}  // namespace

Ref<RewardBoxData> RewardBoxData::Of(const Ref<SLotteryResultItem>& result) {
  if (result->type_ == ERewardType_Item) return ItemBox(result->item_id_, result->num_);
  if (result->type_ != ERewardType_Card) return nullptr;
  auto card = CardOf(result->card_id_);
  // A card result that also names an item is a hero who arrives as that item. With an item_id_ of
  // 0 the box holds the hero himself; with a valid one it holds num_ of the item, and FirstStars
  // marks that a hero was drawn all the same.
  bool isKnown = result->item_id_ >= 1;
  auto box = isKnown ? ItemBox(result->item_id_, result->num_) : HeroBox(card, result->num_);
  // Without the card there are no stars to note, so the box goes out as it is, possibly null;
  // callers must be ready for that.
  if (!box || !card) return box;
  box->IsNeedSpecialShow = true;
  box->FirstStars = card->card_data_->init_star_;
  return box;
}

// --- The box.

RewardBoxUI::RewardBoxUI(Ref<GameObject> boxGO) : m_boxGO(boxGO) {
  // The prefab is put into the box before anything else, since the light and the other parts are
  // looked up by name underneath it.
  auto box =
      PubMethod::GetInstanceGObyPath("LotteryCardSys/LotteryRewardBox", m_boxGO)->Find("LotteryRewardBox");
  m_itemNormalUI = New<ItemNormalUI>(m_boxGO);
  m_light = m_boxGO->Find("Light");
  AddBtnMsg(box, {this, &RewardBoxUI::ShowTips}, Trigger::OnPress);
  AddBtnMsg(box, {this, &RewardBoxUI::HideTips}, Trigger::OnRelease);
}

void RewardBoxUI::Show(Ref<RewardBoxData> data) {
  m_data = data;
  // Cleared before ShowFragments reads it, so that what was left out for an earlier reward doesn't
  // carry over.
  m_leftOut = 0;
  m_boxGO->SetActive(true);
  // Other methods here hide some of these parts, such as StandAlone, so a reused box has to bring
  // them back.
  for (const char* part : {"Sprite_Ground", "Label_ItemName", "Panel_Corner"})
    Widgets::Show(m_boxGO, part, true);
  m_itemNormalUI->Show(data->ItemNormalData);
  m_light->SetActive(data->IsNeedSpecialShow);
  for (const char* part : {"Btn_Lead", "Btn_RaiseStar", "Gained"}) Widgets::Show(m_boxGO, part, false);
  // The order matters: ShowHero switches the plain icon parts on when there is no painting, and
  // ShowFragments then hides them again for fragments. The other way round the icon would cover
  // the fragments' display.
  ShowHero();
  ShowFragments();
}

// One who hasn't been drawn is seen as his head, like things.
void RewardBoxUI::ShowHero() {
  bool isNew = m_data->ItemNormalData->RewardType == ERewardType_Card;
  // A new hero is known by his own id. One who came as fragments is found through FragmentsOf, but
  // only if FirstStars says he was drawn; loose fragments give 0 and get no painting here.
  int sid = isNew ? m_data->ItemNormalData->ItemId : m_data->FirstStars ? m_data->FragmentsOf : 0;
  auto hero = sid ? getCardData(sid) : nullptr;
  auto painting = hero ? PubMethod::GetCardPainting(hero->cardRes_) : nullptr;
  // With no painting to be had, even a hero falls back to the ordinary icon.
  for (const char* part : {"Sprite_Bg", "Sprite_Quality", "Sprite_ItemIcon"})
    Widgets::Show(m_boxGO, part, !painting);
  Widgets::Show(m_boxGO, "Label_ItemCount", !isNew);
  Widgets::Show(m_boxGO, "Sprite_New", isNew);
  Widgets::Show(m_boxGO, "Person", static_cast<bool>(painting));
  // Set even when there is no painting, so that a reused box lets go of the last one.
  GetComponentByName<TextureWidget>(m_boxGO, "Texture_Person")
      ->SetMainTexture(painting ? painting->GetMainTexture() : nullptr);
  if (!painting) return;
  Widgets::Show(m_boxGO, "Label_ItemName", false);
  Widgets::SetText(m_boxGO, "Label_PersonName", hero->cardName_);
  GetComponentByName<TextureWidget>(m_boxGO, "Texture_FrameSilk")
      ->SetColor(PubMethod::GetCardColor(hero->init_star_));
  m_itemNormalUI->HideParticleGo();
}

void RewardBoxUI::ShowFragments() {
  auto card = m_data->FragmentsOf ? CardOf(m_data->FragmentsOf) : nullptr;
  // The portrait of the owner is only for loose fragments. A hero who was drawn again already
  // fills the card with his painting, so he gets just the bar and the count.
  Widgets::Show(m_boxGO, "Whose", card && !m_data->FirstStars);
  Widgets::Show(m_boxGO, "Fragments", static_cast<bool>(card));
  if (!card) return;
  m_boxGO->FindComponent<FragmentsBar>("Fragments")
      ->Show(*card, m_data->ItemNormalData->ItemCount, m_leftOut);
  Widgets::SetText(m_boxGO, "Label_ItemCount", Str("+", m_data->ItemNormalData->ItemCount));
  if (m_data->FirstStars) return;
  for (const char* part : {"Sprite_Bg", "Sprite_Quality", "Sprite_ItemIcon"})
    Widgets::Show(m_boxGO, part, false);
  const SCardData& hero = *card->card_data_;
  // A star level of 0, a hero not yet owned, gives the gray frame.
  Widgets::SetSprite(m_boxGO, "Sprite_WhoseFrame",
                     card->game_card_->card_star_level_ ? "ItemFrame_Gold" : "ItemFrame_Gray");
  Widgets::SetSprite(m_boxGO, "Sprite_Portrait", hero.cardIcon_,
                     PubMethod::GetAtlasByAtlasName(hero.atlasName_));
  m_itemNormalUI->HideParticleGo();
}

// Runs the whole fragment display again so the bar takes the new amount. It must follow Show,
// which sets the amount back to 0.
void RewardBoxUI::LeaveOut(int fragments) {
  m_leftOut = fragments;
  ShowFragments();
}

// The answer is read off the bar, so it holds only after ShowFragments has filled it. A hero drawn
// as such is excluded, even if his fragments fill the bar.
bool RewardBoxUI::CompletesHero() const {
  return !m_data->FirstStars && m_data->FragmentsOf &&
         m_boxGO->FindComponent<FragmentsBar>("Fragments")->IsFilled();
}

bool RewardBoxUI::IsPrecious() const {
  if (m_data->FirstStars) return false;
  // Fragments are judged by whether they complete their hero and not by their quality; only other
  // things go by quality.
  if (m_data->FragmentsOf) return CompletesHero();
  auto item = getItemData(m_data->ItemNormalData->ItemId);
  return item && PubMethod::IsNeedSpecialShow(item->sitem_data_->quality_level_);
}

void RewardBoxUI::LayDown() {
  constexpr int sealed = 0;
  // Arms exactly one Turn. Opacity and the back's size are restored as well, since dimming and
  // turning may have changed them.
  m_isLying = true;
  m_boxGO->FindComponent<Widget>("Drawn")->SetAlpha(1);
  auto back = m_boxGO->Find("Back");
  back->SetActive(true);
  back->SetLocalScale({1, 1, 1});
  PubMethod::ShowCardBack(back, sealed);
  Widgets::Show(back, "Promise", false);
  for (const char* part : {"Light", "Glow", "Front"}) Widgets::Show(m_boxGO, part, false);  // nobody peeps
}

// Hints at the stars by colour alone, in light and sparks, while the card stays face down.
void RewardBoxUI::Promise(int stars) {
  auto light = m_boxGO->Find("Promise");
  light->SetActive(true);
  light->FindComponent<TextureWidget>("Texture_Promise")->SetColor(PubMethod::GetCardColor(stars));
  light->FindComponent<Particles>("Sparks")->startColor = PubMethod::GetCardColor(stars);
  for (const auto& part : {light->Find("Flare"), m_boxGO->Find("Stirs")}) Tweener::PlayAll(part);
}

// Looks like a flip but is made of two halves of 0.11 seconds: the card narrows to no width, the
// back is exchanged while it can't be seen, and it widens again. The second half runs later as a
// callback, so it keeps copies of the stars and the object.
void RewardBoxUI::BreakSeal(int stars) {
  constexpr float half = 0.11f;
  auto turns = m_boxGO->Find("Turns");
  auto show = [this, turns, stars] {
    auto back = turns->Find("Back");
    // Widening starts before the check below, or a card that was lifted in the meantime would stay
    // at zero width.
    TweenScale::Begin(turns, half, {1, 1, 1});
    if (!back->IsActive()) return;  // he is already seen elsewhere
    Widgets::Show(back, "Promise", false);
    PubMethod::ShowCardBack(back, stars);
    Shine(stars);
    for (const char* part : {"FXU_Boom01", "Stirs"}) Tweener::PlayAll(m_boxGO->Find(part));
  };
  TweenScale::Begin(turns, half, {0, 1, 1})->SetFinished({this, show});
}

void RewardBoxUI::Shine(int stars) {
  constexpr float largerByStar = 0.15f;
  // Each star adds 0.15 to the size, so 3 stars give 1.45. With 0 stars the light is off
  // altogether.
  float size = 1 + largerByStar * static_cast<float>(stars);
  m_light->SetActive(stars > 0);
  m_light->SetLocalScale({size, size, 1});
  m_light->Get<Widget>()->SetColor(PubMethod::GetCardColor(stars));
}

// Hands the box to the caller with its back and light off. The missing back is also the sign by
// which Turn later skips the flip.
Ref<GameObject> RewardBoxUI::Lift() {
  m_boxGO->Find("Back")->SetActive(false);
  m_light->SetActive(false);
  return m_boxGO;
}

void RewardBoxUI::Stir() {
  auto glow = m_boxGO->FindComponent<Widget>("Glow");
  // LayDown switched the glow off, so it has to be turned on before it is coloured and played.
  glow->Owner()->SetActive(true);
  glow->SetColor(m_data->ItemNormalData->QualityColor);
  for (const char* part : {"Glow", "Stirs"}) Tweener::PlayAll(m_boxGO->Find(part));
}

void RewardBoxUI::Turn(int turnedBefore) {
  // The flag is taken down as it is read, so a second call does nothing until the card is laid
  // down again.
  if (!std::exchange(m_isLying, false)) return;
  auto front = m_boxGO->Find("Front"), back = m_boxGO->Find("Back");
  front->SetActive(true);
  Shine(m_data->FirstStars);
  Tweener::PlayAll(m_boxGO->Find("FXU_Boom01"));
  Tweener::PlayAll(m_boxGO->Find("Stirs"));
  if (!back->IsActive()) {  // it has turned elsewhere, where its fragments were counted
    if (m_data->FragmentsOf) m_boxGO->FindComponent<FragmentsBar>("Fragments")->ShowCounted();
    // The flip that would open the front isn't played on this path, so its full size is set
    // directly.
    return front->SetLocalScale({1, 1, 1});
  }
  for (const auto& side : {front, back}) Tweener::PlayAll(side);
  // Each card turned later lies above the earlier ones: with 3 turned before it, this one gets 4.
  front->Get<Panel>()->SetAbove(1 + turnedBefore);
  // Fragments that complete their hero are passed over here, so their bar isn't switched to the
  // counted state by this turn.
  if (m_data->FragmentsOf && !CompletesHero())
    m_boxGO->FindComponent<FragmentsBar>("Fragments")->ShowCounted();
  StrikeCount();
  // Since precious fragments are exactly those that complete a hero, this leaves the leap to other
  // things of special quality.
  if (IsPrecious() && !CompletesHero()) m_boxGO->Find("Leaps")->Get<ClipPlayer>()->Play();
}

void RewardBoxUI::StrikeCount() {
  constexpr float large = 1, small = 0.4f, turns = 0.2f, seconds = 0.18f;
  auto count = m_boxGO->Find("Label_ItemCount");
  // The tween starts from the present size, so the count is enlarged first. It waits 0.2 seconds,
  // then shrinks to 0.4 within 0.18, landing after 0.38 in all.
  count->SetLocalScale({large, large, 1});
  auto tween = TweenScale::Begin(count, seconds, {small, small, 1});
  tween->SetDelay(turns);
  tween->SetEasing(TweenEasing::EaseIn);
}

void RewardBoxUI::StandAlone() {
  for (const char* part :
       {"Sprite_Ground", "Label_ItemName", "Label_ItemCount", "Sprite_Bg", "Sprite_Quality", "Glow"})
    Widgets::Show(m_boxGO, part, false);
  m_itemNormalUI->HideParticleGo();
  // Set by hand and not through Shine, which would switch the light off for 0 stars.
  m_light->SetActive(true);
  m_light->SetLocalScale({0.7f, 0.7f, 1});
  m_light->Get<Widget>()->SetColor(PubMethod::GetCardColor(0));
  Tweener::PlayAll(m_boxGO->Find("FXU_Boom01"));
}

void RewardBoxUI::Dim(bool isDim) {
  constexpr float seconds = 0.2f, dim = 0.25f;
  TweenAlpha::Begin(m_boxGO->Find("Drawn"), seconds, isDim ? dim : 1);
}

void RewardBoxUI::Hide() {
  // A turn that comes after hiding then finds nothing lying and does nothing.
  m_isLying = false;
  m_boxGO->SetActive(false);
}

void RewardBoxUI::ShowTips(Ref<GameObject> btn) {
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(),
                                             m_itemNormalUI->DialogData(), btn, 0);
}
void RewardBoxUI::HideTips(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}

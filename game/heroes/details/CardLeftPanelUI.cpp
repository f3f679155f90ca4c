/*
 * Fills the left side of the hero page from data its owner hands in, and passes touches back
 * through m_callBack. The constructor builds the slots, the hero list and the buttons;
 * SetLeftPanelData then fills in the shown hero, and SetLevel or SetHighestRank settles what is
 * said about the next rank. SetLevel relies on m_isDressed, which SetLeftPanelData stores, so the
 * data has to come first. While the rank-up animation runs, m_canClick is false and most buttons
 * are deaf, until the timer ends or DestroyUI is called.
 */
#include "game/heroes/details/CardLeftPanelUI.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenRotation.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/core/SubSysMgr.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/awakening/CardAwakePanelUI.h"
#include "game/heroes/details/CardInfoEquipmentUI.h"
#include "game/heroes/details/CardInfoHero.h"
#include "game/heroes/details/CardInfoLeftPanelData.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/import/Hero.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {

// How long the rank-up animation stays visible, unless DestroyUI cuts it short.
constexpr float rankUpSeconds = 1.5f;

struct SlotPlace {
  EEquipIndex index;
  Vec3 at;
};
// One entry makes one slot: the index becomes its key in m_slots and part of its name. OnEquiped
// looks slots up by these keys.
constexpr SlotPlace slotPlaces[] = {
    {EEquipIndex_1, {-15, -228, 0}},       {EEquipIndex_2, {-15, -337.6f, 0}},
    {EEquipIndex_3, {94.5f, -337.6f, 0}},  {EEquipIndex_4, {555.3f, -227.1f, 0}},
    {EEquipIndex_5, {557.5f, -337.3f, 0}}, {EEquipIndex_6, {451.5f, -337.4f, 0}}};

// The list counts from zero but GetCardAwakePoint is asked from one, so entry 0 goes in as 1. A
// single hit is enough; a null list means no.
bool CanAwaken(const CardInfoLeftPanelData& data) {
  if (!data.awaken_level_) return false;
  for (int i = 0; i < data.awaken_level_.Count(); ++i) {
    if (CardAwakePanelUI::GetCardAwakePoint(i + 1, data.awaken_level_[i], data.awaken_level_,
                                            data.fragment_id_))
      return true;
  }
  return false;
}

}  // namespace

CardLeftPanelUI::CardLeftPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack,
                                 List<Ref<CardInfoHeroData>> heroes, CardInfoSysFuncType type)
    : m_root(PubMethod::GetInstanceGObyPath("CardInfoSys/CardInfoLeftPanel", parent)), m_callBack(callBack) {
  for (const SlotPlace& place : slotPlaces) {
    // The index is copied because the handler outlives this pass of the loop, while m_canClick is
    // read at the moment of the touch.
    auto click = [this, index = place.index] {
      if (m_canClick) m_callBack->OnClickEquipment(index);
    };
    m_slots.Add(place.index,
                New<CardInfoEquipmentUI>(Str("Equipment", static_cast<int>(place.index)), place.at,
                                         m_root->Find("Equipments"), Callback<Ref<GameObject>>(this, click)));
  }
  SetHeroDataList(heroes);
  BindButtons();

  bool showsRanks = type != CardInfoSysFuncType::EquipCase;
  // For EquipCase nothing in this class shows these four again, so hiding them once is enough.
  for (const char* part : {"CardStarUp", "CardRankPanel", "Equipments", "Button_Heroes"}) {
    if (!showsRanks) Show(m_root, part, false);
  }
  Show(m_root, "SingleHero", true);
  for (const char* part : {"CardHeros", "Animation", "FXU_UpGrad", "Button_Reborn", "FXU_CanUpStar",
                           "FXU_CanAwake", "Button_Fashion"}) {
    Show(m_root, part, false);
  }
}

// --- What the player touches.

void CardLeftPanelUI::AddButton(const char* name, Action action, bool isDeafMeanwhile) {
  AddBtnMsg(m_root, name, {this, [=, this] {
                             // With isDeafMeanwhile a touch is dropped while m_canClick is false;
                             // without it the owner hears of the touch even during the animation.
                             if (m_canClick || !isDeafMeanwhile) (m_callBack.Get().Get()->*action)();
                           }});
}

void CardLeftPanelUI::BindButtons() {
  AddButton("Button_OfficialRankUp", &ICardInfoSystem::OnRankUpBtn, false);
  AddButton("Button_OneKeyEquip", &ICardInfoSystem::OnOneKeyEquip, true);
  AddButton("Button_AddDebris", &ICardInfoSystem::OnAddDebrisBtn, true);
  AddButton("Button_UpStar", &ICardInfoSystem::OnUpStarBtn, true);
  AddButton("Button_Awake", &ICardInfoSystem::OnAwakeBtn, true);
  AddButton("Button_MasterFragment", &ICardInfoSystem::OnShowMasterFragmentUI, true);
  AddButton("Button_Reborn", &ICardInfoSystem::OnClickRebornSys, false);
  AddButton("Button_OtherGear", &ICardInfoSystem::OnOtherGear, false);
  // Does not look at m_canClick, so the figure answers during the animation too.
  AddBtnMsg(m_root, "RenderTexture", {this, [this] { m_callBack->OnFigure(); }},
            VNCommonFunc::Trigger::OnClick, AudioType::MaxCount);  // he answers himself
  AddBtnMsg(m_root, "Button_Heroes", {this, &CardLeftPanelUI::OnHeroes});
  AddBtnMsg(m_root, "Button_Fashion", {this, [] { GoTo(ELimitSystemType_GeneralFashion); }});
}

void CardLeftPanelUI::OnHeroes(Ref<GameObject> button) {
  bool all = button->Get<Toggle>()->GetValue();
  // Puts the toggle back without telling the owner: a touch that turned it on gives all = true, so
  // ShowHeroes(false) returns to the single hero.
  if (!m_canClick) return ShowHeroes(!all);  // the touch has changed it already
  ShowHeroes(all);
  m_callBack->OnShowHeroesBtn(all);
}

void CardLeftPanelUI::ShowHeroes(bool all) {
  // Set here as well, because the owner can call this without any touch on the toggle.
  m_root->FindComponent<Toggle>("Button_Heroes")->SetValue(all);
  Show(m_root, "CardHeros", all);
  Show(m_root, "SingleHero", !all);
}

// --- What it shows.

void CardLeftPanelUI::FlashTexture(Ref<Picture> texture) {
  if (auto view = m_root->FindComponent<TextureWidget>("RenderTexture")) view->SetMainTexture(texture);
}

void CardLeftPanelUI::SetLeftPanelData(Ref<CardInfoLeftPanelData> data, CardInfoSysFuncType type) {
  bool showsRanks = type != CardInfoSysFuncType::EquipCase;
  if (showsRanks) Show(m_root, "CardStarUp", !data->m_leaderCard);
  SetText(m_root, "Label_CardName", data->m_cardName);
  SetText(m_root, "Label_RankName", data->m_rankName);
  // Read for the card CardInfoSystem shows, not from the data, so both must mean the same hero.
  SetText(m_root, "AptitudesLabel",
          ToText(ClientImport::getGameCardTalent(Me(), CardInfoSystem::ShownCard())));
  SetSprite(m_root, "Sprite_SaleIcon", data->m_saleIcon);
  ShowGrowth(*data);
  ShowSlots(*data);

  bool canBeReborn = showsRanks && !data->m_leaderCard &&
                     !NewSysOpenDialog::CheckOpen(ELimitSystemType_CardReborn) &&
                     PubMethod::IsServerCloseSys(ELimitSystemType_UniqueSkillSys, false).IsEmpty();
  Show(m_root, "Button_Reborn", canBeReborn);
  Show(m_root, "Button_OtherGear", PubMethod::CheckSysOpen(ELimitSystemType_Equip, true));
  SetText(m_root, "Label_OtherGear", showsRanks ? "装備へ" : "軍装へ");
  ShowFashion(showsRanks);
}

void CardLeftPanelUI::ShowGrowth(const CardInfoLeftPanelData& data) {
  SetText(m_root, "Label_Debris", data.m_debrisLabel);
  if (auto bar = m_root->FindComponent<Slider>("Slider_Debris")) bar->SetValue(data.m_debrisSliderValue);
  // The bar counts as full from 1 on: 0.8 leaves the star button looking unusable, 1 makes it
  // usable and shows the effect.
  Show(m_root, "FXU_CanUpStar", data.m_debrisSliderValue >= 1);
  LookUsable(m_root->Find("Button_UpStar"), data.m_debrisSliderValue >= 1);
  // At the highest star the awakening button takes over from this one, provided its system is
  // open.
  Show(m_root, "Button_UpStar", !data.m_isMaxStar);
  Show(m_root, "Button_Awake",
       data.m_isMaxStar && PubMethod::CheckSysOpen(ELimitSystemType_GeneralAwake, true));
  Show(m_root, "FXU_CanAwake", CanAwaken(data));
  auto stars = m_root->Find("CardStars")->All<Sprite>();
  // The same sprites serve each hero: with m_starCount 3, sprites 0 to 2 are on and the rest are
  // switched off.
  for (int i = 0; i < stars.Count(); ++i) {
    stars[i]->SetSpriteName(data.m_starIcon);
    stars[i]->Owner()->SetActive(i < data.m_starCount);
  }
}

void CardLeftPanelUI::ShowSlots(const CardInfoLeftPanelData& data) {
  for (auto [index, slot] : m_slots) slot->SetEquipmentData(data.m_cardEquipmentDic.Find(index));
  // Kept for SetLevel, and stored before the early return below so that a missing circle cannot
  // leave the previous hero's value.
  m_isDressed = data.m_canRankUp;
  auto circle = m_root->FindComponent<Sprite>("Sprite_RankUpCircle");
  if (!circle) return;
  circle->SetFill(data.m_rankUpCircle);
  bool isReady = data.m_rankUpCircle >= 1;
  if (auto turning = circle->Owner()->Get<TweenRotation>()) turning->SetEnabled(isReady);
  // A stopped turn leaves the circle at its last angle, so one that is not full is set straight
  // again.
  if (!isReady) circle->Owner()->SetLocalRotation({});
}

// The button shows what the hero wears.
void CardLeftPanelUI::ShowFashion(bool canShow) {
  int cardId = CardInfoSystem::ShownCard();
  auto fashions = canShow ? getGeneralFashion_CardFashions(cardId) : nullptr;
  auto button = m_root->Find("Button_Fashion");
  if (!button) return;
  button->SetActive(fashions && fashions.Count());
  if (!button->IsActive()) return;
  // Zero or less counts as nothing worn and is not looked up; the button then shows its plus and
  // hides the icon.
  int worn = FashionSys::GetWearFashionID(cardId);
  auto fashion = worn > 0 ? FashionSys::GetFashionData(worn) : nullptr;
  for (const char* part : {"Sprite_QualityBox", "Sprite_ItemIcon"})
    Show(button, part, static_cast<bool>(fashion));
  for (const char* part : {"Sprite_Plus", "Sprite_NoFashion", "Label_EquipInfo"})
    Show(button, part, !fashion);
  if (!fashion) return;
  // The sprite's number is one ahead of the quality: quality 2 takes settinggoods3.
  SetSprite(button, "Sprite_QualityBox", Str("settinggoods", fashion->fashion_quality_ + 1));
  auto item = PubMethod::GetItemNormalData(fashion->fragment_id_, false);
  SetSprite(button, "Sprite_ItemIcon", item->ItemIcon, FashionSys::AtlasOf(fashion));
}

// What leads to the next rank: its price, or in that place a tip why there is none.
void CardLeftPanelUI::ShowWayUp(bool isHighest, bool hasPrice) {
  // Three cases arrive here: the highest rank (true, false) leaves only the tip, a level too low
  // (false, false) keeps the buttons beside the tip, and a level reached (false, true) shows price
  // and circles in its place.
  for (const char* part : {"Button_OneKeyEquip", "Button_OfficialRankUp"}) Show(m_root, part, !isHighest);
  for (const char* part : {"RankPrice", "Sprite_WholeCircle", "Sprite_RankUpCircle"})
    Show(m_root, part, hasPrice);
  Show(m_root, "TipLable", !hasPrice);
}

void CardLeftPanelUI::SetHighestRank() {
  SetText(m_root, "TipLable", "[ffd070]すでに最高の官位です");
  ShowWayUp(true, false);
}

void CardLeftPanelUI::SetLevel(int level, bool isBelow, int cost) {
  ShowWayUp(false, !isBelow);
  // Written even when the tip is hidden, so the text of the highest rank does not linger in it.
  SetText(m_root, "TipLable", Lang(328, {level}));  // "Needs the hero's level {0}"
  bool canPay = CanPay(ECostType_Coin, cost);
  SetText(m_root, "Label_Coin", RedUnless(canPay, cost));
  // Coins are left out on purpose of the button's look: a dressed hero of sufficient level who
  // cannot pay gets a usable button but no FXU_CanRankUp.
  bool canRise = m_isDressed && !isBelow;
  LookUsable(m_root->Find("Button_OfficialRankUp"), canRise);
  Show(m_root, "FXU_CanRankUp", canRise && canPay);
}

// The panel outlives a visit, in which heroes may have come or gone.
void CardLeftPanelUI::SetHeroDataList(List<Ref<CardInfoHeroData>> heroes) {
  auto list = m_root->Find("HeroesPanel");
  // Builds only the entries that are lacking; the present count is also the index of the next hero
  // without one.
  while (m_heroes.Count() < heroes.Count()) {
    Callback<int> choose(this, [this](int cardId) { m_callBack->OnHeroesBtn(cardId); });
    m_heroes.Add(New<CardInfoHero>(list, heroes[m_heroes.Count()], choose, "CardInfoSys/CardHero"));
  }
  // Entries beyond the list get null and are kept for a longer list: with five entries and three
  // heroes, those at 3 and 4.
  for (int i = 0; i < m_heroes.Count(); ++i) {
    m_heroes[i]->SetCardData(i < heroes.Count() ? heroes[i] : nullptr);
  }
  if (auto grid = list->Get<Grid>()) grid->Reposition();
}

void CardLeftPanelUI::SetSelectHeroInfo(int cardID) {
  for (const auto& hero : m_heroes) hero->SetSelected(cardID);
}

// --- Effects.

void CardLeftPanelUI::ShowAnimationGo(Callback<> callBack) {
  // Ends an animation still running, whose callBack is then dropped. It has to precede the next
  // line, since it sets m_canClick to true.
  DestroyUI();
  m_canClick = false;
  Show(m_root, "Animation", true);
  auto end = [this, callBack] {
    // Restored before callBack runs, so that a callBack which starts another animation does not
    // have its lock undone.
    m_canClick = true;
    if (m_root) Show(m_root, "Animation", false);
    callBack();
  };
  m_timerID = TimerHelper::SetTimer({this, end}, rankUpSeconds);
}

void CardLeftPanelUI::OnEquiped(EEquipIndex index) {
  m_slots[index]->ShowEquipParticle(true);
  // A single piece also plays the upgrade effect; the version for a list leaves that out.
  OnStarUp();
}

void CardLeftPanelUI::OnEquiped(List<EEquipIndex> indexes) {
  for (auto [index, slot] : m_slots) slot->ShowEquipParticle(indexes.Contains(index));
}

void CardLeftPanelUI::OnStarUp() {
  Replay(m_root->Find("FXU_UpGrad"));
}

void CardLeftPanelUI::HideEquiped() {
  for (auto [index, slot] : m_slots) slot->HideEquipParticle();
}

void CardLeftPanelUI::DestroyUI() {
  // The stopped timer no longer reaches its end, so m_canClick has to be restored here or the
  // buttons would stay deaf.
  m_timerID.Stop();
  m_canClick = true;
  if (!m_root) return;
  for (const char* effect : {"FXU_UpGrad", "Animation"}) Show(m_root, effect, false);
}

void CardLeftPanelUI::Destroy() {
  // Comes first because it still switches off children of m_root.
  DestroyUI();
  ::Destroy(m_root);
}

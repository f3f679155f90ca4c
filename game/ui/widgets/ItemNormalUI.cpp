/*
 * Puts a record of item data on the parts found by name in an icon's tree. The constructor looks
 * the parts up once and hides the extras; Show and ShowByTenkin keep the record in m_dialogData,
 * from which the private steps read. The smaller methods change an icon that is already filled, so
 * they belong after Show, which sets several of the same parts again.
 */
#include "game/ui/widgets/ItemNormalUI.h"

#include "abi/AppearanceRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ItemData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using VNCommonFunc::GetComponentByName;

namespace {

void SetActive(const Ref<GameObject>& object, bool active) {
  if (object) object->SetActive(active);
}
template <class T>
void SetActive(const Ref<T>& widget, bool active) {
  if (widget) widget->Owner()->SetActive(active);
}

}  // namespace

// Leaves out ItemSid too, so ShowUniqueSkill goes by ItemId for a copy, and by that only where
// RewardType is an item.
Ref<ItemNormalData> ItemNormalData::CopyOf(const Ref<ItemNormalData>& other) {
  auto copy = New<ItemNormalData>();
  copy->ItemId = other->ItemId;
  copy->RewardType = other->RewardType;
  copy->QualityBgName = other->QualityBgName;
  copy->UseAtlas = other->UseAtlas;
  copy->ItemIcon = other->ItemIcon;
  copy->ItemCount = other->ItemCount;
  copy->IsDebris = other->IsDebris;
  copy->DebrisIcon = other->DebrisIcon;
  copy->ItemName = other->ItemName;
  copy->QualityColor = other->QualityColor;
  copy->BgSprite = other->BgSprite;
  copy->m_leftNumAtlas = other->m_leftNumAtlas;
  copy->m_leftNumSprit = other->m_leftNumSprit;
  return copy;
}

ItemNormalUI::ItemNormalUI(Ref<GameObject> boxGO)
    : m_boxGO(boxGO),
      m_qualitySprite(GetComponentByName<Sprite>(boxGO, "Sprite_Quality")),
      m_itemIcon(GetComponentByName<Sprite>(boxGO, "Sprite_ItemIcon")),
      m_corner(GetComponentByName<Sprite>(boxGO, "Panel_Corner")),
      m_bgSprite(GetComponentByName<Sprite>(boxGO, "Sprite_Bg")),
      m_AddNum(GetComponentByName<Sprite>(boxGO, "addNum(Clone)")),
      m_itemCount(GetComponentByName<Label>(boxGO, "Label_ItemCount")),
      m_itemName(GetComponentByName<Label>(boxGO, "Label_ItemName")),
      m_fragParticleGo(boxGO->Find("FXU_RewardItemPrefab")),
      m_itemParticleGo(boxGO->Find("FXU_RewardItemPrefab01")),
      m_starIconGrid(GetComponentByName<Grid>(boxGO, "StarInfo")) {
  // A mark made by an earlier icon over the same tree is found by its name, so a second one isn't
  // added.
  if (!m_AddNum && m_corner) AddNumberMark();
  SetActive(m_AddNum, false);
  HideParticleGo();
  if (!m_starIconGrid) return;
  for (std::size_t i = 0; i < m_starIcons.size(); ++i) {
    // Looks for Sprite_Star0 to Sprite_Star4; ShowStars passes over those that are not there.
    m_starIcons[i] = GetComponentByName<Sprite>(m_starIconGrid->Owner(), Str("Sprite_Star", i));
  }
  SetActive(m_starIconGrid, false);
}

// A second mark where the corner's is.
void ItemNormalUI::AddNumberMark() {
  auto corner = m_corner->Owner();
  auto mark = Instantiate(corner, corner->Parent());
  mark->SetName("addNum(Clone)");
  m_AddNum = mark->Get<Sprite>();
}

// No data leaves the picture as it was, though DialogData() then gives null. TakeFashion must run
// before the frame and Fill, as it rewrites what they show; ShowUniqueSkill comes last, because it
// overrides the frame and the plate.
void ItemNormalUI::Show(Ref<ItemNormalData> data, Text countStr) {
  m_dialogData = data;
  if (!data) return;
  ShowEffects();
  if (data->RewardType == ERewardType_GeneralFashion) TakeFashion();
  SetActive(m_qualitySprite, !data->QualityBgName.IsEmpty());
  if (m_qualitySprite) m_qualitySprite->SetSpriteName(data->QualityBgName);
  Fill(countStr);
  ShowStars();
  ShowUniqueSkill();
}

void ItemNormalUI::ShowByTenkin(Ref<ItemNormalData> data, Text countStr) {
  m_dialogData = data;
  if (!data) return;
  ShowEffects();
  // Fill still writes the count but does not switch it on, so it stays hidden until
  // nameAndCountShow(true).
  if (data->RewardType == ERewardType_Item) SetActive(m_itemCount, false);
  SetActive(m_qualitySprite, false);
  Fill(countStr);
  SetActive(m_bgSprite, false);
  ShowStars();
}

void ItemNormalUI::ShowEffects() {
  if (!m_fragParticleGo || !m_itemParticleGo) return;
  HideParticleGo();
  bool isFragment = m_dialogData->RewardType == ERewardType_CardToFrag;
  bool isPrecious = m_dialogData->RewardType == ERewardType_Card;
  auto item = m_dialogData->RewardType == ERewardType_Item ? getItemData(m_dialogData->ItemId) : nullptr;
  // For an item the row decides, not the reward type: a rune box of quality 7 to 16 is precious,
  // one of 17 is not, and a number without a row shows neither effect.
  if (item) {
    int quality = item->sitem_data_->quality_level_;
    isPrecious = item->sitem_data_->item_effect_ == EItemEffect_RuneBox && quality >= 7 && quality <= 16;
    isFragment = item->sitem_data_->item_type_ == EItemType_CardFragment;
  }
  m_itemParticleGo->SetActive(isPrecious);
  m_fragParticleGo->SetActive(isFragment);
  m_isCardFragment |= isFragment;
}

// Fashion of heroes looks like its fragment.
void ItemNormalUI::TakeFashion() {
  // What follows writes into the caller's record, not a copy, so whoever shares it sees the
  // fashion's name and icon; an unknown number leaves it unchanged.
  auto fashion = getGeneralFashionData(m_dialogData->ItemId);
  if (!fashion) return;
  auto fragment = PubMethod::GetItemNormalData(fashion->fragment_id_, false);
  int quality = FashionSys::QualityOf(fashion);
  m_dialogData->ItemName = fashion->name_str_;
  m_dialogData->UseAtlas = FashionSys::AtlasOf(fashion);
  m_dialogData->ItemIcon = fragment->ItemIcon;
  m_dialogData->QualityBgName = PubMethod::GetQualityBGName(quality, 0, false);
  m_dialogData->QualityColor = PubMethod::GetQualityColor(quality);
}

void ItemNormalUI::Fill(Text countStr) {
  const ItemNormalData& data = *m_dialogData;
  if (m_itemIcon) {
    // Without an atlas, an icon that is used again keeps the one set last.
    if (data.UseAtlas) m_itemIcon->SetAtlas(data.UseAtlas);
    m_itemIcon->SetSpriteName(data.ItemIcon);
  }
  if (m_itemCount) m_itemCount->SetText(countStr.IsEmpty() ? Str(data.ItemCount) : countStr);
  if (m_corner) m_corner->SetSpriteName(data.DebrisIcon);
  SetActive(m_corner, data.IsDebris);
  if (m_AddNum) {
    // Needs both atlas and name; otherwise the mark is cleared as well as hidden.
    bool shown = data.m_leftNumAtlas && !data.m_leftNumSprit.IsEmpty();
    SetActive(m_AddNum, shown);
    m_AddNum->SetAtlas(shown ? data.m_leftNumAtlas : nullptr);
    m_AddNum->SetSpriteName(shown ? data.m_leftNumSprit : "");
  }
  if (m_itemName) {
    m_itemName->SetText(data.ItemName);
    if (data.QualityColor.a > 0.05f) m_itemName->SetColor(data.QualityColor);
    SetActive(m_itemName, !data.ItemName.IsEmpty());
  }
  if (m_bgSprite) m_bgSprite->SetSpriteName(data.BgSprite);
  m_boxGO->SetActive(true);
}

void ItemNormalUI::ShowStars() {
  bool isHero = m_dialogData->RewardType == ERewardType_Card && m_starIconGrid;
  SetActive(m_starIconGrid, isHero);
  // Made for the first hero and kept, then switched on and off.
  if (isHero && !m_kuangParticle) {
    m_kuangParticle = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_Sprite_Kuang", m_boxGO);
  }
  SetActive(m_kuangParticle, isHero);
  if (!isHero) return;
  for (int i = 0; i < static_cast<int>(m_starIcons.size()); ++i) {
    if (!m_starIcons[i]) continue;
    // With a count of 3 the stars 0 to 2 show while 3 and 4 go; more than 5 shows five.
    SetActive(m_starIcons[i], i < m_dialogData->m_starIconCount);
    m_starIcons[i]->SetSpriteName(m_dialogData->m_starIcon);
  }
  m_starIconGrid->RepositionSoon();
}

// Items of the highest unique skills have a frame of their own.
void ItemNormalUI::ShowUniqueSkill() {
  constexpr int gold = 12;
  const ItemNormalData& data = *m_dialogData;
  // In the bag ItemId is the stack's number, so ItemSid goes first; ItemId counts only for a
  // reward of type item, and others, such as a hero, give 0 and no lookup.
  int sid = data.ItemSid > 0 ? data.ItemSid : data.RewardType == ERewardType_Item ? data.ItemId : 0;
  auto item = sid > 0 ? getItemData(sid) : nullptr;
  bool isHighest = item && item->sitem_data_->item_effect_ == EItemEffect_Unique_Skill &&
                   item->sitem_data_->quality_level_ >= gold;
  if (!isHighest) {  // an icon that is used again gets its plate back
    // Restores the plate only when this method hid it; one hidden by others stays hidden.
    if (std::exchange(m_hidPlate, false)) SetActive(m_bgSprite, true);
    return;
  }
  m_hidPlate = true;
  // Needed when the data had no frame name and Show switched the frame off.
  SetActive(m_qualitySprite, true);
  if (m_qualitySprite) m_qualitySprite->SetSpriteName(PubMethod::GetUniqueSkillMaxQualityBGName());
  SetActive(m_bgSprite, false);
}

void ItemNormalUI::ShowDoubleTips(bool isDouble) {
  auto mark = m_boxGO->Find("DoubleTips");
  // With isDouble false no mark is made; one that is there gets hidden.
  if (!mark && isDouble) {
    mark = PubMethod::GetInstanceGObyPath("DoubleRevenueSysPrefab/DoubleTips", m_boxGO);
    mark->SetLocalPosition({28, 36, 0});
  }
  if (mark) mark->SetActive(isDouble);
}

void ItemNormalUI::nameShow(bool show) {
  SetActive(m_itemName, show);
}
void ItemNormalUI::nameAndCountShow(bool show) {
  SetActive(m_itemName, show);
  SetActive(m_itemCount, show);
}
void ItemNormalUI::HideCount() {
  SetActive(m_itemCount, false);
}
// Needs a tree with Label_ItemCount.
void ItemNormalUI::ChangeCountColor(Color color) {
  m_itemCount->SetColor(color);
}
// Needs a tree with Sprite_ItemIcon; the next Show with an atlas replaces this one.
void ItemNormalUI::changeAtlas(Ref<Atlas> atlas) {
  m_itemIcon->SetAtlas(atlas);
}
void ItemNormalUI::HideParticleGo() {
  SetActive(m_fragParticleGo, false);
  SetActive(m_itemParticleGo, false);
}
// Goes by what Show has found, so call it after that; before, the effect for items is used.
void ItemNormalUI::ShowParticleGoAlways() {
  SetActive(m_isCardFragment && m_fragParticleGo ? m_fragParticleGo : m_itemParticleGo, true);
}
void ItemNormalUI::EnableBoxCollider(bool enable) {
  m_boxGO->Get<BoxCollider2D>()->SetEnabled(enable);
}

CanSelectItemUI::CanSelectItemUI(Ref<GameObject> itemGO)
    : m_normalUI(New<ItemNormalUI>(itemGO)), m_selectedGO(itemGO->Find("Sprite_Selected")) {}

// Clears the choice, so SetSelected(true) has to follow it.
void CanSelectItemUI::SetData(Ref<ItemNormalData> data) {
  m_normalUI->Show(data);
  SetSelected(false);
}

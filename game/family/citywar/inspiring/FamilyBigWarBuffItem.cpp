/*
 * Draws one way to inspire and sells its next level. InitUI sets the index and the fixed look,
 * then RefreshData turns the experience into level, progress, effects and prices. ShowLevel stores
 * the config row and level that the price and purchase methods read later, so it has to come
 * before them. A touch on a button goes through CheckBuyBuff to the virtual BuyBuff, which derived
 * items may send elsewhere.
 */
#include "game/family/citywar/inspiring/FamilyBigWarBuffItem.h"

#include "abi/FamilyResults.h"
#include "abi/FamilyWarRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/config/FamilyData.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace Widgets;

static const Theme::Names names{
    {"guoguanzhanjiang_buff_01", "swords"}, {"guoguanzhanjiang_buff_05", "shield"},
    {"guoguanzhanjiang_buff_09", "heart"},  {"guoguanzhanjiang_buff_13", "team"},
    {"guoguanzhanjiang_buff_06", "flag"},   {"icon_yuanzhengbi", "trophy"}};

constexpr int moreFighters =
    inspiresNumbers;  // the last one raises their number, and is only bought the dear way

FamilyBigWarBuffItem::FamilyBigWarBuffItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIBase(go), m_callback(callback) {
  VNCommonFunc::AddBtnMsg(m_root, "Button_BuffNormal",
                          {this, [this] { OnBuy(EfamilyBigWarBuyBuff::eNormal); }});
  VNCommonFunc::AddBtnMsg(m_root, "Button_BuffAdvanced",
                          {this, [this] { OnBuy(EfamilyBigWarBuyBuff::eAdvanced); }});
}

// --- What it is.

void FamilyBigWarBuffItem::InitUI(int inspireIdx) {
  // The last way has a text of its own on the advanced button, as it is the one that raises the
  // number of fighters.
  ShowLook(inspireIdx, FamilyBigWarDataHelper::GetInspireItemUIData(inspireIdx),
           inspireIdx == moreFighters ? 10329 : 10328);
}

void FamilyBigWarBuffItem::ShowLook(int inspireIdx, const FamilyBigWarDataHelper::InspireItemInfo& look,
                                    int advancedText) {
  m_inspireIdx = inspireIdx;
  SetText(m_root, "Label_BuffTitle", look.title);
  SetSprite(m_root, "Sprite_BuffIcon", look.iconName);
  SetText(m_root, "Label_Level", look.levelTypeStr);
  SetText(m_root, "Label_BuffAdvanced", Lang(advancedText));
  // Without a name the background of the prefab stays.
  if (look.backSpriteName.IsEmpty()) return;
  auto background = m_root->FindComponent<TextureWidget>("Texture_BuffBg");
  if (!background) return;
  // The picture may arrive later. The callback is tied to the widget, and a failed load gives a
  // null picture that leaves the old background in place.
  VornCore::GetInstance()->GetResourceMgr()->LoadTextureCheckUpdate(Str(look.backSpriteName, ".png"),
                                                                    Str("FamilyBigWar/", look.backSpriteName),
                                                                    {background.Get(),
                                                                     [background](Ref<Picture> picture) {
                                                                       if (picture)
                                                                         background->SetMainTexture(picture);
                                                                     }},
                                                                    true);
}

// --- How far it has come.

void FamilyBigWarBuffItem::RefreshData(int exp) {
  if (!ShowLevel(getFamWarInspireDesc(m_inspireIdx, exp), getFamWarInspireRealLevel(m_inspireIdx, exp), exp))
    return;
  SetText(m_root, "Label_Description", m_curInspireData->Desc);
  // ShowCosts reads the stored row and level, so it is handed over after ShowLevel has set them.
  Follow(m_root, {this, &FamilyBigWarBuffItem::ShowCosts});
  if (m_inspireIdx != moreFighters) ShowEffects(exp);
}

bool FamilyBigWarBuffItem::ShowLevel(const Row& row, int level, int exp) {
  // Stored even when null. The prices are then not drawn and CheckBuyBuff refuses, instead of
  // working with the row from before.
  m_curInspireData = row;
  m_realLevel = level;
  if (!row) return false;
  SetText(m_root, "Label_LevelValue", PubMethod::ASlashB(level, row->MaxLevel));
  SetText(m_root, "Label_CurrentLevel", Str("Lv.", level));
  // Experience is a running total, but the bar shows the part within this level. With 160 in
  // total, a level that starts at 100 and ends at 250 gives 60 of 150, and the slider stands at
  // 0.4.
  int done = exp - row->LastLevelExp, whole = row->LevelExp - row->LastLevelExp;
  bool isHighest = level >= row->MaxLevel;
  SetText(m_root->Find("Progress"), "Label_Value", isHighest ? Text("Max") : PubMethod::ASlashB(done, whole));
  // A level without length counts as full, which also avoids dividing by zero. The casts matter:
  // as integers 60 / 150 would be 0.
  m_root->FindComponent<Slider>("Progress")
      ->SetValue(isHighest || whole <= 0 ? 1 : static_cast<float>(done) / static_cast<float>(whole));
  return true;
}

// Alone, each text stands in the middle of the place for both.
void FamilyBigWarBuffItem::ShowEffects(int exp) {
  Text now = getFamWarInspireFightDesc(m_inspireIdx, exp),
       next = getFamWarInspireFightNextDesc(m_inspireIdx, exp);
  // An empty text is set as well, so that the one from an earlier level disappears.
  auto show = [&](const char* name, const Text& text, float y) {
    auto label = m_root->FindComponent<Label>(name);
    if (!label) return;
    label->SetText(text);
    label->Owner()->SetLocalPosition({0, y, 0});
  };
  // Each height depends on the other text: with both present they stand at 9 and -11, and with one
  // missing the remaining one moves to 0.
  show("Label_CurExtraValue", now, next.IsEmpty() ? 0 : 9);
  show("Label_NextExtraValue", next, now.IsEmpty() ? 0 : -11);
}

// --- What more of it costs.

bool FamilyBigWarBuffItem::IsHighest() const {
  // Needs a row. The callers make sure of one before they ask.
  return m_realLevel >= m_curInspireData->MaxLevel;
}

// Also needs a row. Each kind of purchase has its own currency and amount there.
FamilyBigWarBuffItem::Price FamilyBigWarBuffItem::PriceOf(EfamilyBigWarBuyBuff buyType) const {
  const auto& row = *m_curInspireData;
  return buyType == EfamilyBigWarBuyBuff::eNormal
             ? Price{static_cast<ECostType>(row.NormalCostType), row.NormalCost}
             : Price{static_cast<ECostType>(row.HighCostType), row.HighCost};
}

void FamilyBigWarBuffItem::ShowCosts() {
  // May run when no row has been found for the level.
  if (!m_curInspireData) return;
  ShowCost(EfamilyBigWarBuyBuff::eAdvanced);
  if (m_inspireIdx != moreFighters) ShowCost(EfamilyBigWarBuyBuff::eNormal);
}

void FamilyBigWarBuffItem::ShowCost(EfamilyBigWarBuyBuff buyType) {
  Price price = PriceOf(buyType);
  // A price of zero or less means there is nothing to draw, so the button and its label stay as
  // they are.
  if (price.count <= 0) return;
  bool isNormal = buyType == EfamilyBigWarBuyBuff::eNormal, isHighest = IsHighest();
  // The part names are put together from this word: "Normal" leads to Button_BuffNormal,
  // Sprite_CostNormal and Label_CostNormal.
  Text kind = isNormal ? "Normal" : "Advanced";
  // At the highest level the button looks unusable and the price is hidden. A touch is still
  // answered, by the check in CheckBuyBuff.
  LookUsable(m_root->Find(Str("Button_Buff", kind)), !isHighest, isNormal ? "Btn_Quiet" : "Btn_Buy");
  for (const char* part : {"Sprite_Cost", "Label_Cost"}) Widgets::Show(m_root, Str(part, kind), !isHighest);
  if (auto special = PubMethod::GetSpecialItemInfo(price.type))
    SetSprite(m_root, Str("Sprite_Cost", kind), special->Icon);
  // The amount turns red when the player can't pay it, but the button keeps its look.
  SetText(m_root, Str("Label_Cost", kind), RedUnless(CanPay(price.type, price.count), price.count));
}

void FamilyBigWarBuffItem::OnBuy(EfamilyBigWarBuyBuff buyType) {
  // The check is the same for derived items; they override just the sending.
  if (CheckBuyBuff(buyType)) BuyBuff(buyType);
}

bool FamilyBigWarBuffItem::CheckBuyBuff(EfamilyBigWarBuyBuff buyType) const {
  if (!m_curInspireData) return false;
  // The level is tested before the price, and TellLack returns true after telling the player what
  // is missing, hence the negation. Nothing is taken for granted about the price drawn earlier: it
  // is read again from the row.
  Price price = PriceOf(buyType);
  // "It can't be raised any further"
  return !Terms().Need(!IsHighest(), Lang(10330)).Take(price.type, price.count).TellLack();
}

void FamilyBigWarBuffItem::BuyBuff(EfamilyBigWarBuyBuff buyType) {
  // This only asks the system to buy. The new level is shown when RefreshData is called with the
  // new experience.
  if (m_callback) m_callback->OnBuyBuff(m_inspireIdx, buyType);
}

/*
 * Keeps a single purchase window and fills it anew for each question. ShowShopBuyItemDialog builds
 * it on first use or when its root is gone, then Show stores the callback and the id and lays out
 * the item. Buying hides the window and tells the callback the id; closing hides it and tells
 * nobody.
 */
#include "game/items/shops/ShopDialogControl.h"

#include "engine/scene/GameObject.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/bag/BagPropBox.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

namespace {

class ShopBuyItemDialog : public Shared {
 public:
  ShopBuyItemDialog()
      : m_root(PubMethod::OnScreen("ShopSys/ShopBuyItemDialog")), m_itemNormalUI(New<ItemNormalUI>(m_root)) {
    for (const char* name : {"Btn_CloseBg", "Btn_Close"}) {
      AddBtnMsg(m_root, name, {this, [this](Ref<GameObject>) { m_root->SetActive(false); }});
    }
    AddBtnMsg(m_root, "Btn_Buy", {this, [this](Ref<GameObject>) {
                                    // Hidden before the callback, which may open the window again,
                                    // as ShopCounter::Buy does when the price has changed. Hiding
                                    // it afterwards would close that new question.
                                    m_root->SetActive(false);
                                    m_callback(m_callBackId);
                                  }});
  }

  bool IsThere() const { return static_cast<bool>(m_root); }
  void Hide() { m_root->SetActive(false); }

  void Show(const ShopBuyItemDialogData& data, Callback<int> bought) {
    m_root->SetActive(true);
    m_callback = bought;
    m_callBackId = data.Id;
    m_itemNormalUI->Show(data.ItemNormalData);
    ShowDescription(data);
    Set("Label_DecripContent", data.Cotent2);
    // Waits until ShowDescription has set the background's height, so that the anchors are worked
    // out from the new size.
    GetComponentByName<Label>(m_root, "Label_DecripContent")->UpdateAnchors();
    Set("Label_BuyPrice", data.Price);
    Set("Label_BuyCount", data.BuyCount);
    Widgets::SetSprite(m_root, "Sprite_BuyPrice", data.PriceSprite, data.PriceAtlas);
  }

 private:
  void Set(const char* label, const Text& text) { Widgets::SetText(m_root, label, text); }

  void ShowDescription(const ShopBuyItemDialogData& data) {
    constexpr int linesMargin = 10, textMargin = 23;
    int lines = data.m_propData.Count();
    auto text = GetComponentByName<Label>(m_root, "Label_InfoCotent");
    auto grid = GetComponentByName<Grid>(m_root, "Grid");
    text->Owner()->SetActive(!lines);
    grid->Owner()->SetActive(lines);
    while (m_bagProps.Count() < lines) m_bagProps.Add(New<BagPropBox>(grid->Owner()));
    // Boxes are kept for later and their number never shrinks. After five lines, an item with two
    // fills boxes 0 and 1 and hands nullptr to the other three.
    for (int i = 0; i < m_bagProps.Count(); ++i) {
      m_bagProps[i]->SetPropBox(i < lines ? data.m_propData[i] : nullptr);
    }
    grid->Reposition();
    // Set before the height is read below, as that depends on the text.
    text->SetText(data.Cotent1);
    // Three lines in cells 30 high make 90 + 10 = 100; a text 57 high makes 57 + 23 = 80.
    GetComponentByName<Sprite>(m_root, "DescripBg")
        ->SetHeight(lines ? static_cast<int>(grid->GetCellHeight() * static_cast<float>(lines)) + linesMargin
                          : text->GetHeight() + textMargin);
  }

  Ref<GameObject> m_root;
  Ref<ItemNormalUI> m_itemNormalUI;
  List<Ref<BagPropBox>> m_bagProps = List<Ref<BagPropBox>>::New();
  Callback<int> m_callback;
  int m_callBackId = -1;
};

Ref<ShopBuyItemDialog>& Shown() {
  // Never deleted, so no destructor runs at program exit, when the engine's objects may be gone.
  static auto* dialog = new Ref<ShopBuyItemDialog>();
  return *dialog;
}

}  // namespace

void ShopDialogControl::ShowShopBuyItemDialog(Ref<ShopBuyItemDialogData> data, Callback<int> bought) {
  if (!Shown() || !Shown()->IsThere()) Shown() = New<ShopBuyItemDialog>();
  Shown()->Show(*data, bought);
}

void ShopDialogControl::HideShopBuyItemDialog() {
  if (Shown() && Shown()->IsThere()) Shown()->Hide();
}

/*
 * Drives the windows that open over the pets' screens. Each constructor loads its tree and binds
 * the buttons, with PetDialogUI hiding the window for the names it is given as closers. SetData or
 * Show then enables the window and fills it, and can be called again for other data. The player's
 * choices go to PetSys through m_sys, and apart from the count in the synthesis window little is
 * kept here between calls.
 */
#include "game/pets/keeping/PetDialogs.h"

#include "abi/CommonRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/TextInput.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/pets/keeping/PetSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

static const Theme::Names names{{"txt_shengxingchenggong", "=星上げ成功"},
                                {"career4", "=雌"},
                                {"career5", "=雄"},
                                {"career6", "fire"},
                                {"career7", "water"},
                                {"career8", "wind"}};

PetDialogUI::PetDialogUI(Text tree, Back<PetSys> sys, std::initializer_list<const char*> closers)
    : UIBase(tree), m_sys(sys) {
  // A button may be both a closer and an order: Btn_Confirm of the decomposition window is bound
  // here to hide it and in its own constructor to OnDecompos.
  for (const char* name : closers) AddBtnMsg(m_root, name, {this, [this] { Enable(false); }});
}

// --- How many to put together.

PetSynthesisDialogUI::PetSynthesisDialogUI(Back<PetSys> sys)
    : PetDialogUI("PetSys/PetSynthesisDialog", sys, {"Sprite_BlackBg", "Btn_Close", "Btn_Cancel"}) {
  // The buttons ask for a count without checking it; SetCount brings it back into range.
  AddBtnMsg(m_root, "Btn_Reduce", {this, [this] { SetCount(m_curNum - 1); }});
  AddBtnMsg(m_root, "Btn_Add", {this, [this] { SetCount(m_curNum + 1); }});
  AddBtnMsg(m_root, "Btn_Max", {this, [this] { SetCount(m_maxNum); }});
  AddBtnMsg(m_root, "Btn_Synthesis", {this, [this] { m_sys->OnSynthesis(m_curNum); }});
}

void PetSynthesisDialogUI::SetData(const Ref<PetFragmentData>& fragment, int max) {
  Enable(true);
  New<PetCommonItemUI>(m_root->Find("PetItem"))->SetData(fragment);
  SetText(m_root, "Label_FragmentNum", Lang(2035, {fragment->count}));  // "Fragments owned: {0}"
  m_needed = fragment->needCount;
  // Whole pets only: 25 fragments at 10 each make 2, and a smaller max lowers that further. A need
  // of 0 gives 0 instead of a division by zero.
  m_maxNum = m_needed > 0 ? std::min(max, fragment->count / m_needed) : 0;
  // Comes last, because SetCount reads both m_needed and m_maxNum.
  SetCount(1);
}

void PetSynthesisDialogUI::SetCount(int count) {
  // The lower bound is 1 while at least one can be made, else 0. With m_maxNum 0 the range is 0 to
  // 0, since std::clamp needs a lower bound that isn't above the upper one.
  m_curNum = std::clamp(count, std::min(1, m_maxNum), m_maxNum);
  SetText(m_root, "Label_SynthesisCount", Str(m_curNum, "/", m_maxNum));
  SetText(m_root, "Label_Needed", Lang(10847, {m_needed * m_curNum}));  // "Needed: {0}"
}

// --- Setting one free.

PetDecompositionDialogUI::PetDecompositionDialogUI(Back<PetSys> sys)
    : PetDialogUI("PetSys/PetDecompositionDialog", sys,
                  {"Sprite_BlackBg", "Btn_Close", "Btn_Cancel", "Btn_Confirm"}),
      m_rewards(CellsOf<ItemNormalUI>(m_root->Find("Rewards"), "SharePrefab/RewardItemPrefab")) {
  AddBtnMsg(m_root, "Btn_Confirm", {this, [this] { m_sys->OnDecompos(); }});
}

void PetDecompositionDialogUI::Show(Text question, List<Ref<GameClient::PlayerReward>> rewards) {
  Enable(true);
  SetText(m_root, "Label_Line1", question);
  // Taken before Update, which may add cells. Only cells from this index on get the handler for
  // tips, as the earlier ones received theirs on a previous opening: with 3 known and 5 after it,
  // cells 3 and 4 are bound.
  int known = m_rewards.Count();
  m_rewards.Update(PubMethod::GetItemNormalDataList(rewards), [](auto& cell, auto item) {
    cell.Show(item);
    cell.HideItemName();
  });
  for (int i = known; i < m_rewards.Count(); ++i) ShowTipsWhileHeld(m_rewards[i], m_root);
}

// --- Another name.

PetChangeNameDialogUI::PetChangeNameDialogUI(Back<PetSys> sys)
    : PetDialogUI("PetSys/PetChangeNameDialog", sys, {"Sprite_BlackBg", "Btn_Close", "Btn_Cancel"}) {
  // The field is read when the button is pressed, and its text goes to PetSys as typed; no check
  // of length or content happens here.
  auto confirm = [this] { m_sys->OnChangeName(m_root->FindComponent<TextInput>("Input_Name")->GetValue()); };
  AddBtnMsg(m_root, "Btn_Confirm", {this, confirm});
}

void PetChangeNameDialogUI::Show() {
  Enable(true);
  // The tree is kept between openings, so the name typed last time has to be cleared.
  m_root->FindComponent<TextInput>("Input_Name")->SetValue("");
}

// --- Fragments for any pet become its own.

PetFragmentExchangeDialogUI::PetFragmentExchangeDialogUI(Back<PetSys> sys)
    : PetDialogUI("PetSys/PetFragmentExchangeDialog", sys, {"Btn_Close"}) {
  AddBtnMsg(m_root, "Btn_ExchangeOne", {this, [this] { m_sys->OnExchangeFragment(1); }});
  AddBtnMsg(m_root, "Btn_ExchangeTen", {this, [this] { m_sys->OnExchangeFragment(10); }});
}

void PetFragmentExchangeDialogUI::SetData(Ref<PetCommonUpItemData> universal, Ref<PetCommonUpItemData> own) {
  Enable(true);
  New<PetCommonUpItemUI>(m_root->Find("AllPetFragment"))->SetData(universal);
  New<PetCommonUpItemUI>(m_root->Find("PetFragment"))->SetData(own);
  for (const char* button : {"Btn_ExchangeOne", "Btn_ExchangeTen"})
    LookUsable(m_root->Find(button), universal->count > 0, "button4");
  // Both lights are hidden on each filling, so that one played for an earlier exchange doesn't
  // stay; ShowFXU starts the matching one afterwards.
  for (const char* effect : {"FXU_Effect_One", "FXU_Effect_Ten"}) Widgets::Show(m_root, effect, false);
}
void PetFragmentExchangeDialogUI::ShowFXU(bool isOne) {
  Widgets::Replay(m_root->Find(isOne ? "FXU_Effect_One" : "FXU_Effect_Ten"));
}

// --- Whom to protect.

PetCardSelectItemUI::PetCardSelectItemUI(Ref<GameObject> go)
    : UIBase(go), m_head(New<NormalCardHeadUI>(go->Find("NormalCardHead"))) {
  // The hero is read from the head at the moment of the press, not captured, because SetData may
  // give this cell another hero later. A head without a hero reports nothing.
  auto choose = [this] {
    if (auto hero = m_head->BoxData()) chosen(hero->Id);
  };
  AddBtnMsg(go, "Button_Select", {this, choose});
}

void PetCardSelectItemUI::SetData(const Ref<PetCardSelectItemData>& data) {
  m_head->SetData(data->normalCardHeadData, true);
  Widgets::SetSprite(m_root, "Sprite_Occupation", data->occupation);
  Widgets::SetSprite(m_root, "Sprite_Hero_Influence", data->influence);
  SetText(m_root, "Label_FightVal", Str(data->fightVal));
  Widgets::Show(m_root, "Sprite_Corner", data->showCorner);
}

PetCardSelectDialogUI::PetCardSelectDialogUI(Back<PetSys> sys)
    : PetDialogUI("PetSys/PetCardSelectDialog", sys, {"Button_Back"}),
      m_heroes(CellsOf<PetCardSelectItemUI>(m_root->Find("Panel_Hero_Actived"), "PetSys/PetCardSelectItem")) {
}

void PetCardSelectDialogUI::SetData(List<Ref<PetCardSelectItemData>> heroes) {
  Enable(true);
  m_heroes.Show(heroes, [this](PetCardSelectItemUI& cell, auto hero) {
    cell.SetData(hero);
    // Set along with the data, so that cells made during this call are connected as well.
    cell.chosen = {m_sys.Get(), &PetSys::OnSelectCard};
  });
}

// --- What a step has brought.

PetLevelUpDialogUI::PetLevelUpDialogUI(Back<PetSys> sys)
    : PetDialogUI("PetSys/PetLevelUpDialog", sys, {"Button_Background"}),
      m_rows(CellsOf<UIBase>(m_root->Find("Items"), "PetSys/PetLevelUpDialogItem")) {
  // Then the destinies that this has deepened.
  auto goOn = [] { DestinyActiveShowMgr::GetInstance()->Show(nullptr, -1, -1); };
  AddBtnMsg(m_root, "Button_Background", {this, goOn});
}

void PetLevelUpDialogUI::SetData(const Ref<PetLevelUpDialogData>& data) {
  Enable(true);
  Widgets::SetSprite(m_root, "Sprite_Title",
                     data->isAwakening ? "txt_juexingchenggong" : "txt_shengxingchenggong");
  New<PetCommonItemUIBase>(m_root->Find("PetCommonItem"))->SetData(data->petData);
  // A property that goes from 100 to 120 shows both numbers and an addition of 20 in brackets.
  m_rows.Show(data->itemsDataList, [](UIBase& row, Ref<PetPropertyItemData> property) {
    auto root = row.GetRoot();
    SetText(root, "Label_Name", property->name);
    SetText(root, "Label_Cur", PubMethod::Amount(property->value));
    SetText(root, "Label_Next", PubMethod::Amount(property->nextVaule));
    SetText(root, "Label_Add", Str("(+", PubMethod::Amount(property->nextVaule - property->value), ")"));
  });
  // The number of stars is given only for a star; an awakening passes 0, since newLevel is then a
  // rank.
  New<PetStarUI>(m_root->Find("Star"))->SetStarNum(data->isAwakening ? 0 : data->newLevel);
  Widgets::Show(m_root, "AwakeningInfo", data->isAwakening);
  // A step raises the rank by one, so a newLevel of 3 is shown as going from rank 2 to rank 3.
  // Both texts are written for a star too, but AwakeningInfo is hidden then.
  SetText(m_root, "Label_OldLevel", PetPredefine::AwakenRank(data->newLevel - 1));
  SetText(m_root, "Label_NewLevel", PetPredefine::AwakenRank(data->newLevel));
}

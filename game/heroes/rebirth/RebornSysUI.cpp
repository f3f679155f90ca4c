/*
 * Runs the screen where a hero's level, skills, rank or worn pieces are taken back for a price.
 * Show sets up the hero, ToggleList opens one of two lists, OnRebornBtn turns the pressed place
 * into an option, ShowDetails fills the window, and OnSubmitBtn has the spending confirmed before
 * it sends the command. Prices and rewards are read through Ask each time. m_openList and
 * m_rebornId are -1 while nothing is open, and m_isAdvanced chooses between the part and the whole
 * of what is given back.
 */
#include "game/heroes/rebirth/RebornSysUI.h"

#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/list/ActivedCardUI.h"
#include "game/heroes/list/CardInfoData.h"
#include "game/heroes/list/CardsBagSys.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/heroes/rebirth/RebornSystem.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/pvp/liveduels/PVPMatchingTextMap.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names names{{"CS_button_1_1", "tab1_1"}, {"CS_button_1", "tab1_2"}, {"button_select", "Raised"}};

// An option's id is its list times this number plus its place, so the third button of the second
// list is 1 * 3 + 2 = 5. The rows of options and the buttons in the tree have to keep to it.
constexpr int optionsOfList = 3;

// What can be taken back: three of the hero, then three of what he wears.
struct Option {
  ECardRebornType type;
  std::uint8_t firstPiece, lastPiece;
};
// The row's index is also part of the names of its texts and of the number of the question asked
// before submitting. Rows can't change places without these.
constexpr Option options[] = {{ECardRebornType_Level, 0, 0},    {ECardRebornType_Skill, 0, 0},
                              {ECardRebornType_Official, 0, 0}, {ECardRebornType_Equip, 0, 3},
                              {ECardRebornType_Equip, 5, 5},    {ECardRebornType_Equip, 4, 4}};

struct OptionList {
  const char* tab;
  float x;  // where its options open
};
constexpr OptionList lists[] = {{"Button_Hero", 0}, {"Button_BaoWu", 840}};

Text OptionName(int option) {
  return LanguageMap::Named(Str("CardReborn_", option));
}

Text Coloured(const GameCard& card) {
  // The end tag keeps the hero's colour from running on into the words that follow his name.
  return Str(ColouredHeroName(card), "[-]");
}

void SetIcon(const Ref<Sprite>& sprite, const Ref<ItemNormalData>& item) {
  sprite->Owner()->SetActive(static_cast<bool>(item));
  if (!item) return;
  // Without an atlas of its own, the item is looked up in the one the sprite already has.
  if (item->UseAtlas) sprite->SetAtlas(item->UseAtlas);
  sprite->SetSpriteName(item->ItemIcon);
}

}  // namespace

RebornSysUI::RebornSysUI(Ref<RebornSystem> callBack, Ref<Material> material)
    : UIBase("CardInfoSys/RebornSys"), m_callBack(callBack) {
  m_root->FindComponent<TextureWidget>("RenderTexture")->SetMaterial(material);
  BindButtons();
  HideSay();
}

void RebornSysUI::Bind(const char* group, const char* button, void (RebornSysUI::*method)()) {
  // The button is sought within its group because Button_Back is bound both in Obj_0 and in Obj_3.
  AddBtnMsg(m_root->Find(group)->Find(button), {this, [=, this](Ref<GameObject>) { (this->*method)(); }});
}

void RebornSysUI::BindButtons() {
  AddBtnMsg(m_root->Find("Obj_0"), "Button_Back",
            {this, [this](Ref<GameObject>) { m_callBack->OnBackToLastSys(); }});
  Bind("Obj_0", "Button_Hero", &RebornSysUI::OnHeroBtn);
  Bind("Obj_0", "Button_BaoWu", &RebornSysUI::OnBaoWuBtn);
  Bind("Obj_0", "Button_Change", &RebornSysUI::OnChangeBtn);
  Bind("Obj_0", "RenderTexture", &RebornSysUI::OnChangeBtn);
  Bind("Obj_0", "Button_Question", &RebornSysUI::OnQuestion);
  Bind("Obj_2", "Btn_CloseBox", &RebornSysUI::OnCloseDetails);
  Bind("Obj_2", "Button_Submit", &RebornSysUI::OnSubmitBtn);
  // Box and mark work as one switch: ShowDetails shows the mark only while m_isAdvanced is set, so
  // it can be touched only then.
  Bind("Obj_2", "Sprite_Bg", &RebornSysUI::OnAdvanced);
  Bind("Obj_2", "Sprite_Check", &RebornSysUI::OnNormal);
  Bind("Obj_3", "Button_Back", &RebornSysUI::OnBackFromHeroes);
  for (int i = 0; i < optionsOfList; ++i) {
    AddBtnMsg(m_root, Str("Button_Reborn_", i), {this, [=, this](Ref<GameObject>) { OnRebornBtn(i); }});
    // A function is bound, not the item: FillOption changes the items long after this, and the
    // press must show the one of that moment.
    BindTips(m_root->Find(Str("Sprite_Reborn_", i)), [=, this] { return m_tipsItemNormalData[i]; });
  }
  BindTips(m_root->Find("Sprite_ConsumeCoin_0"), [this] { return m_tipsItemNormalData0; });
}

void RebornSysUI::BindTips(Ref<GameObject> icon, std::function<Ref<ItemNormalData>()> item) {
  AddBtnMsg(icon,
            {this,
             [=](Ref<GameObject> pressed) {
               auto screen = VornCore::GetInstance()->GetUICameraGO();
               // Without an item the press shows nothing.
               if (auto data = item()) CommonTipsManager::GetInstance()->showTips(screen, data, pressed, 0);
             }},
            Trigger::OnPress);
  AddBtnMsg(icon, {this, [](Ref<GameObject>) { CommonTipsManager::GetInstance()->LetGo(); }},
            Trigger::OnRelease);
}

void RebornSysUI::Destroy() {
  // A figure has to be destroyed by its owner, as its camera is kept over scenes. The field is
  // emptied first.
  if (m_figure) std::exchange(m_figure, nullptr)->Destroy();
  UIBase::Destroy();
}

void RebornSysUI::ShowView(View view) {
  m_view = view;
  m_root->Find("Obj_0")->SetActive(view == View::Main);
  // Both views start with the option list and the window closed; whoever wants them opens them
  // afterwards.
  m_root->Find("Obj_1")->SetActive(false);
  m_root->Find("Obj_2")->SetActive(false);
  m_root->Find("Obj_3")->SetActive(view == View::Heroes);
}

// --- The hero.

void RebornSysUI::Show(int cardId, bool showSay) {
  Enable(true);
  m_cardId = cardId;
  HideSay();
  // Read before ShowView overwrites m_view. The same holds for the list, the option and the choice
  // below, which are reset before they can be restored.
  const bool wasChoosing = m_view.IsAsLeft() && m_view == View::Heroes;
  ShowView(View::Main);
  const int list = m_openList.IsAsLeft() ? m_openList : -1, option = m_rebornId;
  const bool isAdvanced = m_isAdvanced;
  // This must be -1 before ToggleList is called further down: with the old list still in it, that
  // call would close the list.
  m_openList = -1;
  m_rebornId = -1;
  for (int i = 0; i < std::ssize(lists); ++i) TurnTab(i, false);
  m_gameCard = game_client_->card_bag_->getGameCard(cardId);
  // For a card the player doesn't have, the empty main view is all that is shown.
  if (!m_gameCard) return;
  auto element = static_cast<ECardArrtibuteType>(m_gameCard->card_data_->attribute_id_);
  Widgets::SetText(m_root, "Label_CardName", Coloured(*m_gameCard));
  GetComponentByName<Sprite>(m_root, "Sprite_SaleIcon")->SetSpriteName(NameOf(element));
  if (showSay) Say();
  CreateShow();
  // Back among the other heroes, no list is opened again.
  if (wasChoosing) return OnChangeBtn();
  if (list < 0) return;
  ToggleList(list);
  if (option < 0) return;
  // The option's id becomes a place again: 4 in the second list is place 1, from which OnRebornBtn
  // makes 1 * 3 + 1 = 4.
  OnRebornBtn(option % optionsOfList);
  // Last, since OnRebornBtn resets the choice to false. If there was nothing left to take back,
  // m_rebornId is still -1 and ShowDetails returns at once.
  SetAdvanced(isAdvanced);
}

void RebornSysUI::Say() {
  constexpr int ofRebirth = 4;
  constexpr float heardFor = 10;
  auto texts = VNLocalDataManager::GetLocalDataMap<PVPMatchingTextMap>();
  int count = texts ? texts->GetMatchingTextCount(ofRebirth) : 0;
  // Without texts he stays silent, and the bubble that Show has hidden stays so.
  if (!count) return;
  auto label = GetComponentByName<Label>(m_root, "sayLabel");
  label->SetText(texts->GetMatchingText(ofRebirth, RandomInt(0, count)));
  label->Owner()->Parent()->SetActive(true);
  m_timerID = TimerHelper::SetTimer({this, &RebornSysUI::HideSay}, heardFor);
}

void RebornSysUI::HideSay() {
  // The timer is stopped here too, because Show calls this before a new saying: an old timer would
  // cut the new one short.
  m_timerID.Stop();
  if (m_root) m_root->Find("sayLabel")->Parent()->SetActive(false);
}

void RebornSysUI::CreateShow() {
  // Among others, this ends a PlaceHeroes that still waits for its frame.
  VornCore::GetInstance()->StopAllCoroutine();
  // The figure is made once and its picture set once. Later heroes only take their place before
  // the same camera.
  if (!m_figure) {
    m_figure = New<HeroFigure>("RenderTexture");
    m_root->FindComponent<TextureWidget>("RenderTexture")->SetMainTexture(m_figure->GetPicture());
  }
  m_figure->Show(m_gameCard);
}

void RebornSysUI::OnQuestion() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain("CardReborn", nullptr);
}

// --- What can be taken back.

bool RebornSysUI::Ask(int id, Cost& cost) const {
  const Option& option = options[id];
  // Something can be taken back only if the whole return costs more than the partial one: with
  // 1000 for both the answer is false, with 5000 against 1000 it is true.
  return getCardRebornBaseCostData(m_cardId, option.type, option.firstPiece, option.lastPiece, cost) &&
         cost.levelMoney > cost.baseMoney;
}

void RebornSysUI::TurnTab(int list, bool isOpen) {
  auto tab = m_root->Find(lists[list].tab);
  GetComponentByName<Sprite>(tab, "Background")->SetSpriteName(isOpen ? "CS_button_1_1" : "CS_button_1");
  tab->Find("Background_0")->SetLocalEuler({0, 0, isOpen ? 180.f : 0.f});
}

void RebornSysUI::ToggleList(int list) {
  // A press on the tab that is open gives -1, which closes the list.
  m_openList = m_openList == list ? -1 : list;
  for (int i = 0; i < std::ssize(lists); ++i) TurnTab(i, i == m_openList);
  auto group = m_root->Find("Obj_1");
  group->SetActive(m_openList >= 0);
  if (m_openList < 0) return;
  // Both lists share one group of buttons, which is moved under the tab and filled anew. Its
  // height on the screen is kept.
  group->SetLocalPosition({lists[list].x, group->LocalPosition().y, 0});
  for (int i = 0; i < optionsOfList; ++i) FillOption(i, list * optionsOfList + i);
}

void RebornSysUI::FillOption(int place, int id) {
  Cost cost;
  bool isOpen = Ask(id, cost);
  auto button = m_root->Find(Str("Button_Reborn_", place));
  Widgets::SetText(button, "Label_name", OptionName(id));
  LookUsable(button->Find("Background"), isOpen, "button_select");
  button->Find("Sprite_Selected")->SetActive(false);
  Ref<PlayerReward> price;
  // One icon stands for the price: an item comes before coin, and coin before money. The amounts
  // are 0 because only the icon is needed here.
  if (cost.costs && cost.costs.Count()) {
    price = cost.costs[0];
  } else if (cost.coin > 0) {
    price = PlayerReward::Of(ERewardType_Coin, 0);
  } else if (cost.baseMoney > 0) {
    price = PlayerReward::Of(ERewardType_Money, 0);
  }
  auto item = price ? PubMethod::GetItemNormalData(price) : nullptr;
  // Stored even when there is none, or a press would show the item of the list that was open
  // before.
  m_tipsItemNormalData[place] = item;
  SetIcon(GetComponentByName<Sprite>(m_root, Str("Sprite_Reborn_", place)), item);
  GetComponentByName<Sprite>(button, "Sprite_Frame")->SetSpriteName(item ? item->QualityBgName : "");
}

void RebornSysUI::OnRebornBtn(int place) {
  constexpr int nothingToTakeBack = 10267;
  int id = m_openList * optionsOfList + place;
  Cost cost;
  if (!Ask(id, cost)) return Toast(nothingToTakeBack);
  // Each option starts with the partial return, so the dearer one has to be chosen anew. This
  // comes before ShowDetails, which reads it.
  m_isAdvanced = false;
  ShowDetails(id);
  for (int i = 0; i < optionsOfList; ++i) {
    m_root->Find(Str("Button_Reborn_", i))->Find("Sprite_Selected")->SetActive(i == place);
  }
}

// --- The window.

void RebornSysUI::ShowDetails(int id) {
  // The id may be -1, for SetAdvanced passes on m_rebornId even when no option is open.
  if (id < 0 || id >= std::ssize(options) || !m_gameCard) return;
  m_rebornId = id;
  Cost cost;
  if (!Ask(id, cost)) return;
  auto window = m_root->Find("Obj_2");
  window->Find("Sprite_Check")->SetActive(m_isAdvanced);
  Widgets::SetText(window, "Label_tittle", OptionName(id));
  Text description = LanguageMap::Named(Str("CardRebornDescription_", id));
  Widgets::SetText(window, "Label_Description", Format(description.View(), Coloured(*m_gameCard)));
  ShowCost(cost);
  ShowRewards(cost);
  // The window opens only after everything in it has been filled.
  window->SetActive(true);
}

void RebornSysUI::ShowCost(const Cost& cost) {
  constexpr int items = 360, coins = 361;
  auto window = m_root->Find("Obj_2");
  Text price = "";
  // Emptied first, so that an option paid in money alone doesn't keep the last one's item.
  m_tipsItemNormalData0 = nullptr;
  if (cost.costs && cost.costs.Count()) {
    auto item = cost.costs[0];
    m_tipsItemNormalData0 = PubMethod::GetItemNormalData(item);
    price = Lang(items, {item->reward_count_, game_client_->item_bag_->getItemCount(item->reward_id_)});
  } else if (cost.coin > 0) {
    m_tipsItemNormalData0 = PubMethod::GetItemNormalData(PlayerReward::Of(ERewardType_Coin, 0, cost.coin));
    price = Lang(coins, {cost.coin, PubMethod::GetHadMoneyByType(ECostType_Coin)});
  }
  SetIcon(GetComponentByName<Sprite>(window, "Sprite_ConsumeCoin_0"), m_tipsItemNormalData0);
  Widgets::SetText(window, "Label_1", price);
  // Money is asked on top of an item or coin. With a base of 1000 and 5000 for the level, the
  // partial return costs 1000 and the whole one 5000. OnSubmitBtn reads this amount, and takes 0
  // as free.
  m_costMoney0 = std::max(m_isAdvanced ? cost.levelMoney : cost.baseMoney, 0);
  window->Find("Sprite_ConsumeCoin_1")->SetActive(m_costMoney0 > 0);
  Widgets::SetPrice(window, "Label_2", ECostType_Money, m_costMoney0 ? Str(m_costMoney0) : Text(""));
}

void RebornSysUI::ShowRewards(const Cost& cost) {
  constexpr float percent = 100;
  // A rate of 0.5 is written as 50%, and the whole return always as 100%.
  m_rewardRate0 = Str("[ffe957]", m_isAdvanced ? percent : cost.rewardRate * percent, "%[-]");
  auto grid = m_root->Find("Panel_ItemListGrid");
  int count = cost.rewards ? cost.rewards.Count() : 0;
  // Cells are kept from one option to the next. More are made only when they run short, each bound
  // to its tips once, and those left over are hidden below.
  while (m_rewards.Count() < count) {
    auto cell = New<ItemNormalUI>(PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", grid));
    BindTips(cell->BoxGO(), [cell = cell.Get()] { return cell->DialogData(); });
    m_rewards.Add(cell);
  }
  for (int i = 0; i < m_rewards.Count(); ++i) {
    m_rewards[i]->BoxGO()->SetActive(i < count);
    if (i >= count) continue;
    auto reward = cost.rewards[i];
    // Part of a reward is rounded down, but never to nothing: at a rate of 0.5, five become 2, and
    // a single one stays 1.
    int given =
        m_isAdvanced
            ? reward->reward_count_
            : std::max(static_cast<int>(static_cast<float>(reward->reward_count_) * cost.rewardRate), 1);
    m_rewards[i]->Show(
        PubMethod::GetItemNormalData(PlayerReward::Of(reward->reward_type_, reward->reward_id_, given)));
    m_rewards[i]->HideItemName();
    m_rewards[i]->BoxGO()->SetName(Str(static_cast<int>(reward->reward_type_), "|", reward->reward_id_));
  }
  // The cells are put in place before the view goes back to its start, as their number may have
  // changed.
  grid->Get<Grid>()->Reposition();
  GetComponentByName<ScrollView>(m_root, "Panel_ItemList")->ResetPosition();
}

void RebornSysUI::SetAdvanced(bool advanced) {
  m_isAdvanced = advanced;
  // Price, rate and rewards all depend on the choice, so the whole window is filled again.
  ShowDetails(m_rebornId);
}

void RebornSysUI::OnCloseDetails() {
  // This also tells Show that there is no window to open again.
  m_rebornId = -1;
  m_root->Find("Obj_2")->SetActive(false);
}

void RebornSysUI::OnSubmitBtn() {
  // The option's id is added to these: option 4 asks with 21 when it costs money and with 27 when
  // it is free. The six options fill 17 to 22 and 23 to 28, so a seventh paid one would run into
  // the free ones.
  constexpr int paidWindow = 17, freeWindow = 23;
  if (!m_gameCard) return;
  List<Text> values = {Coloured(*m_gameCard), m_rewardRate0}, icons;
  if (m_costMoney0) {
    // The texts of a paid question count the money as their first value, before the name and the
    // rate. A free one starts with the name.
    values.Insert(0, Str(m_costMoney0));
    icons = {PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon};
  }
  int no = m_costMoney0 ? 362 : 364, yes = m_costMoney0 ? 363 : 365;
  auto ask = ResourcesLackSys::Asks(m_rebornId + (m_costMoney0 ? paidWindow : freeWindow), values, icons,
                                    OptionName(m_rebornId), "CardRebornSubmit", Lang(no), Lang(yes));
  // This method is handed over as what to call later, so a second pass builds the question and the
  // amount afresh from the fields. On false nothing is sent.
  if (!AskToSpend({"rebirth", ask}, Terms().Take(ECostType_Money, m_costMoney0),
                  {this, &RebornSysUI::OnSubmitBtn}))
    return;
  const Option& option = options[m_rebornId];
  // The command carries the choice but no price. For card 12, option 4 and the whole return it
  // ends in 1 5 5, after the card's number and the type's name.
  VornCore::HandleGMCmd(Str("requestCardReborn ", m_cardId, " ", NameOf(option.type), " ",
                            m_isAdvanced ? 1 : 0, " ", static_cast<int>(option.firstPiece), " ",
                            static_cast<int>(option.lastPiece)));
}

// --- The other heroes.

void RebornSysUI::OnChangeBtn() {
  ShowView(View::Heroes);
  auto heroes = List<Ref<GameCard>>::New();
  for (auto card : game_client_->card_bag_->GetActivedCards().Values()) {
    // The player's own leader can't be chosen for rebirth.
    if (!isLeaderCard(card->game_card_->card_sid_)) heroes.Add(card);
  }
  heroes = CardsBagSys::SortCard(heroes, true);
  auto grid = m_root->Find("Panel_Hero_Actived");
  // Unlike the rewards, these cells are thrown away and made anew each time, as the heroes and
  // their order may have changed.
  grid->DestroyChildren();
  for (int i = 0; i < heroes.Count(); ++i) {
    auto data = ActivedCardData::Of(heroes[i], i);
    auto view = PubMethod::GetInstanceGObyPath("CardInfoSys/RebornHeroInfo", grid)->Find("ActivedHeroInfo");
    New<NormalCardHeadUI>(view->Find("NormalCardHead"))->SetData(data->m_cardData, false);
    ShowHeroBadges(view, *data);
    // The hero's id is copied into the callback, since the data made in this round of the loop
    // isn't kept by the screen.
    AddBtnMsg(view, "Button_Select", {this, [this, hero = data->m_cardData->Id](Ref<GameObject>) {
                                        m_callBack->OpenSelectSys(hero);
                                      }});
  }
  m_root->FindComponent<Slider>("Slider_Move")->SetValue(0);
  VornCore::GetInstance()->StartCoroutine({this, &RebornSysUI::PlaceHeroes});
}

Task RebornSysUI::PlaceHeroes() {
  m_root->Find("Panel_Hero_Actived")->Get<Grid>()->Reposition();
  // The new cells get a frame to settle before the list is scrolled to its start.
  co_await NextFrame();
  // The screen may have been destroyed during that frame.
  if (m_root) m_root->FindComponent<ScrollView>("Panel_HeroGameObjs")->ResetPosition();
  // The guide is told only now, when the heroes are where it can point at them.
  GuideSys::AnsycFinish();
}

void RebornSysUI::OnBackFromHeroes() {
  // The whole of Show is needed, not just the other view: ShowView has closed the option list, and
  // its tabs and m_openList have to be set to match.
  Show(m_cardId, false);
}

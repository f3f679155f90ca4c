/*
 * Fills and animates the panel of draw cards, and reports taps on it. The constructor finds the
 * parts and wires the buttons: a draw goes straight to the draw callback, while a turn goes
 * through OnClick to m_uiEventCall. Most other methods just push text, prices and pictures into
 * the parts. m_hasWeek and m_hasSoulBox are set by different calls, and ShowWeek works out the
 * layout from both after either is set. If the panel couldn't be made, the constructor stops early
 * and the parts stay null.
 */
#include "game/items/draws/LotteryCardNewUI.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "engine/base/Numbers.h"
#include "engine/base/SortBy.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/guide/GuideSys.h"
#include "game/items/draws/Lanterns.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace VNCommonFunc;

namespace {

// The constructor wires buttons by these names and OnClick looks them up again, so one more line
// here is enough to have another button report its event.
const Map<Text, LotteryNewUIEvent>& NewButtonEvents() {
  static const Map<Text, LotteryNewUIEvent> m_btnNameToEventDic = {
      {"Btn_Left", LotteryNewUIEvent::leftRevert},
      {"Btn_Right", LotteryNewUIEvent::rightRevert},
      {"Btn_HunXia", LotteryNewUIEvent::hunXiaRevert}};
  return m_btnNameToEventDic;
}

}  // namespace

LotteryLimitCountBox::LotteryLimitCountBox(Ref<GameObject> parent, Text name)
    : m_boxGO(parent->Find(name)), m_countLabel(GetComponentByName<Label>(m_boxGO, "Label_Count")) {}

void LotteryLimitCountBox::Show(Text count) {
  m_boxGO->SetActive(!count.IsEmpty());
  m_countLabel->SetText(count);
}

LotteryCardNewUI::LotteryCardNewUI(Ref<GameObject> parentGo, Callback<LotteryNewUIEvent> uiEventCall,
                                   Callback<LotteryCardUIEvent> draw)
    : gameObject(PubMethod::GetInstanceGObyPath("LotteryCardSys/LotteryCardNewUIPanel", parentGo)),
      m_uiEventCall(uiEventCall) {
  if (!gameObject) return;
  m_widget = gameObject->Get<Widget>();
  leftObj = gameObject->Find("LeftPanel");
  rightObj = gameObject->Find("RightPanel");
  hunXiaObj = gameObject->Find("HunXiaPanel");
  m_coinBox = New<LotteryLimitCountBox>(gameObject, "LimitBox_Coin");
  m_moneyBox = New<LotteryLimitCountBox>(gameObject, "LimitBox_Money");
  m_soulBox = New<LotteryLimitCountBox>(gameObject, "LimitBox_Soul");
  // Three empty texts hide the three boxes until real limits are told.
  SetLimitInfo("", "", "");
  Grid_Card = GetComponentByName<Grid>(gameObject, "Grid_Card");
  for (auto [name, event] : NewButtonEvents())
    AddBtnMsg(gameObject, name, {this, &LotteryCardNewUI::OnClick});
  using enum LotteryCardUIEvent;
  // draw isn't kept as a member: each button's callback holds its own copy. Such a tap doesn't
  // pass OnClick, so the guide isn't moved on from here.
  for (auto [card, one, ten] : {std::tuple(leftObj, CoinOne, CoinTen), {rightObj, MoneyOne, MoneyTen}}) {
    AddBtnMsg(card, "Btn_DrawOne", {this, [=](Ref<GameObject>) { draw(one); }});
    AddBtnMsg(card, "Btn_DrawTen", {this, [=](Ref<GameObject>) { draw(ten); }});
  }
  m_hunXiaSprite = GetComponentByName<Sprite>(gameObject->Find("Btn_HunXia"), "Sprite");
  HideDailyGodCardInfo();
}

void LotteryCardNewUI::OnClick(Ref<GameObject> button) {
  // Contains guards the lookup, as a name not in the map has no event to send. The guide moves on
  // in either case, after the event was handled.
  if (NewButtonEvents().Contains(button->Name())) m_uiEventCall(NewButtonEvents()[button->Name()]);
  GuideSys::ExcuteNextGuide();
}

// --- Prices, limits and times.

void LotteryCardNewUI::SetHxCostData(GameClient::ECostType type, int cost) {
  Widgets::SetPrice(gameObject, "Label_DiamondCostHunXia", type, cost);
}
void LotteryCardNewUI::ShowPrices(const MainPanelData& prices) {
  using namespace GameClient;
  // A price that reads as a whole number is scaled and cut, not rounded: 99 at a factor of 0.5
  // gives 49. Other text is shown as it came, and ten draws keep the factor 1.
  auto show = [](const Ref<GameObject>& card, const char* draws, ECostType type, const Text& icon, Text price,
                 float factor = 1) {
    if (auto number = ParseInt32(price)) price = Str(TruncateToInt(factor * static_cast<float>(*number)));
    Widgets::SetPrice(card, Str("Label_", draws, "Price"), type, price);
    Widgets::SetSprite(card, Str("Sprite_", draws, "Price"), icon);
  };
  show(leftObj, "One", ECostType_Coin, prices.CoinOneSprite, prices.CoinOneCost, prices.CoinOneDiscount);
  show(leftObj, "Ten", ECostType_Coin, prices.CoinTenSprite, prices.CoinTenCost);
  show(rightObj, "One", ECostType_Money, prices.MoneyOneSprite, prices.MoneyOneCost, prices.MoneyOneDiscount);
  show(rightObj, "Ten", ECostType_Money, prices.MoneyTenSprite, prices.MoneyTenCost);
}
void LotteryCardNewUI::SetLimitInfo(Text coin, Text money, Text soul) {
  if (!gameObject) return;
  m_coinBox->Show(coin);
  m_moneyBox->Show(money);
  m_soulBox->Show(soul);
}
// The names mislead: Label_FreeFree carries the given text and is seen while the draw isn't free,
// and Label_FreeCost is seen while it is.
void LotteryCardNewUI::ShowFree(const Ref<GameObject>& card, const Text& text, bool isFree) {
  if (!card) return;
  Widgets::SetText(card, "Label_FreeFree", text);
  Widgets::Show(card, "Label_FreeFree", !isFree);
  card->Find("Label_FreeCost")->SetActive(isFree);
  Widgets::Show(card, "Paid", !isFree);
  Widgets::SetSprite(card, "Btn_DrawOne", isFree ? "button2" : "button4");
}

void LotteryCardNewUI::RefreshFreeCount(Text text, float nearHero) {
  Widgets::SetText(rightObj, "Label_Text", text);
  Lanterns::ShowRow(rightObj->Find("LanternRow"), nearHero);
}

// Who joins makes room for the next one, and the others stay where they are.
void LotteryCardNewUI::ShowWhomOneLacks() {
  auto isCommon = [](auto& hero) {
    constexpr int mostStars = 2;
    return hero->card_data_->fragment_id_ && hero->card_data_->init_star_ <= mostStars;
  };
  auto heroes = GameClient::game_client_->card_bag_->sid_cards_.Values().FindAll(isCommon);
  // A fixed order makes the daily turn repeatable, whatever order the bag gives.
  SortBy(heroes, [](auto& hero) { return hero->card_data_->card_sid_; });
  int today = (GameClient::server_time() - DateTime()).Days();
  // Starts at today's place and walks round once: with 5 heroes on day 12 it tries 2, 3, 4, 0, 1
  // and takes the first without a star level. Heroes who have one are skipped here and not
  // filtered out before, else the others' days would shift. With an empty list the loop isn't
  // entered, so nothing is divided by zero.
  for (int i = 0; i < heroes.Count(); ++i) {
    auto hero = heroes[(today + i) % heroes.Count()];
    if (hero->game_card_->card_star_level_) continue;
    return Widgets::SetSprite(leftObj, "Sprite_Fragment", hero->card_data_->cardIcon_);
  }
  Widgets::Show(leftObj, "Fragment", false);
}

// --- The soul box.

void LotteryCardNewUI::RefreshSoulBoxTime(Text text) {
  Widgets::SetText(hunXiaObj, "Label_TimeDuration", text);
}
void LotteryCardNewUI::ShowHunXiaObj(bool show) {
  if (hunXiaObj) hunXiaObj->SetActive(show);
}
void LotteryCardNewUI::SetHunXiaSprites(SoulBoxActivities activity) {
  static const Map<SoulBoxActivities, Text> faces = {{SoulBoxActivities::Wei, "soulbox_wei_front"},
                                                     {SoulBoxActivities::Shu, "soulbox_shu_front"},
                                                     {SoulBoxActivities::Wu, "soulbox_wu_front"},
                                                     {SoulBoxActivities::Qunxiong, "soulbox_qunxiong_front"}};
  if (m_hunXiaSprite && faces.Contains(activity)) m_hunXiaSprite->SetSpriteName(faces[activity]);
}
void LotteryCardNewUI::SetHunXiaAtlas(Ref<Atlas> atlas) {
  if (m_hunXiaSprite && atlas) m_hunXiaSprite->SetAtlas(atlas);
}

// --- Movement.

void LotteryCardNewUI::PlayAnimation(bool isActivityOpen) {
  // Kept before the check below, so that the layout is right even when the panel is hidden and no
  // clip is played.
  m_hasSoulBox = isActivityOpen;
  ShowWeek();
  if (!gameObject || !gameObject->IsActiveInHierarchy()) return;
  m_widget->StopAllTasks();
  if (auto player = gameObject->Get<ClipPlayer>()) player->Play("FXU_LotteryCardNewUIPanelOpen");
}

void LotteryCardNewUI::PlayRevertAnimation(Ref<GameObject> card) {
  auto player = card ? card->First<ClipPlayer>() : nullptr;
  if (player) player->Play("FXU_LotteryCardPanelRotation_1");
}

// --- The god cards of the week.

void LotteryCardNewUI::HideDailyGodCardInfo() {
  m_hasWeek = false;
  ShowWeek();
}

// Beside the draws, or small where the soul box lies.
void LotteryCardNewUI::ShowWeek() {
  // With a week and a soul box the small row shows; with a week alone the large one; without a
  // week neither. The lanterns give way to the small row alone.
  bool isSmall = m_hasWeek && m_hasSoulBox;
  Widgets::Show(gameObject, "Week", m_hasWeek && !m_hasSoulBox);
  Widgets::Show(rightObj, "DailyGodCard", isSmall);
  Widgets::Show(rightObj, "LanternRow", !isSmall);
}

void LotteryCardNewUI::RefreshDailyGodCardInfo(int curDayCardId, List<int> sevenDayCardIds) {
  constexpr float apart = 84, cell = 90;
  constexpr int perLine = 4, words = 1;
  if (!gameObject) return;
  m_hasWeek = sevenDayCardIds.Count() > 0;
  ShowWeek();
  // Both are filled anew, so the heads of the last call go first, or they would pile up.
  auto row = rightObj->Find("DailyGodCard"), guests = gameObject->Find("Guests");
  for (const auto& parent : {row, guests})
    for (auto head : parent->Children()) head->DestroyNow();
  for (int i = 0; i < sevenDayCardIds.Count(); ++i) {
    bool isToday = sevenDayCardIds[i] == curDayCardId;
    // Place 0 is left free, so seven cards fill places 1 to 7 in two lines of four. Card 0 stands
    // at x -45 in the upper line; card 3, at place 4, begins the lower one at x -135.
    int place = i + words;
    // Centred on the fourth of seven: card 0 at -252, card 3 at 0, card 6 at 252.
    AddGodCard(row, sevenDayCardIds[i], i, isToday, {apart * static_cast<float>(i - 3), 0, 0});
    AddGodCard(guests, sevenDayCardIds[i], i, isToday,
               {cell * (static_cast<float>(place % perLine) - 1.5f), place < perLine ? 43.f : -45.f, 0});
  }
}

void LotteryCardNewUI::AddGodCard(const Ref<GameObject>& parent, int cardId, int day, bool isToday, Vec3 at) {
  auto head = PubMethod::GetInstanceGObyPath("LotteryCardSys/HeroOfDay", parent);
  auto hero = GameClient::getCardData(cardId);
  if (!head || !hero) return;
  head->SetName(Str(day));
  head->SetLocalPosition(at);
  auto data = PubMethod::GetNormalCardHeadData(hero, 0, 12, 0);
  // The head shows the weekday where the hero's name would be. Day 0 asks for 1, and day 6 wraps
  // round to 0.
  data->CardName = PubMethod::GetWeekChinese((day + 1) % 7).Sub16(0, 1);  // 月, 火, 水
  New<NormalCardHeadUI>(head)->SetData(data, false);
  Widgets::Show(head, "Today", isToday);
}

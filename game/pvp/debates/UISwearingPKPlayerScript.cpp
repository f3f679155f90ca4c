/*
 * Keeps one side's hit points, anger and hand, and turns cards into changes of them. TakeTurn
 * waits for a choice, by buttonClick for the player or ChooseCard for the opponent, and discard
 * puts the chosen card into m_currentCard, where the board and the later steps find it until
 * startNewRound clears it. Gains and blows change the plain numbers, refreshUI brings them into
 * range, and update lets the bars creep after them. Anger is a meter plus a drawn
 * m_currentAngryData, and the two sides change each other's through m_enemy.
 */
#include "game/pvp/debates/UISwearingPKPlayerScript.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using enum RealSwearingCardType;
using VNCommonFunc::GetComponentByName;

static const Theme::Names playerNames{{"fight_wen_13", "paper"}, {"fight_wen_14", "Raised_Gold"}};

namespace {

constexpr int playersHero = 1237, opponentsHero = 1418;
constexpr const char* dealing = "FXU_Con_PlayerInfo_Left";
constexpr int hpWidth = 256, angryWidth = 140;  // of the full bars

template <class T>
Ref<T> Table() {
  return VNLocalDataManager::GetLocalDataMap<T>();
}

// A side holds two skill cards at most.
Ref<SwearingCardData> DrawCard(bool mayBeSkill) {
  // Nothing is taken out of the table, so the same card can be drawn again.
  auto fitting = Table<SwearingCardDataMap>()->dataList.FindAll(
      [=](const auto& card) { return mayBeSkill || !card->IsSkill(); });
  return AnyOf(fitting);
}

// By one pixel a frame.
void Ease(const Ref<GameObject>& container, const char* bar, int part, int whole, int fullWidth) {
  auto sprite = GetComponentByName<Sprite>(container, bar);
  // Multiplying first keeps the integer division from dropping to 0: 50 of 200 on a bar of 256
  // gives 64, which a full bar reaches after 192 frames. The whole must not be 0; setBaseData sees
  // to that.
  int width = static_cast<int>(sprite->GetWidth()), wanted = part * fullWidth / whole;
  if (width != wanted) sprite->SetWidth(width + (width < wanted ? 1 : -1));
}

}  // namespace

UISwearingPKPlayerScript::UISwearingPKPlayerScript(Ref<GameObject> container, bool isPlayer,
                                                   Ref<SwearingTheme> theme)
    : m_gameObject(container), m_isPlayer(isPlayer), m_theme(theme) {
  // Places are numbered from Button_Card01 on, and the first missing one ends the hand, so the
  // layout sets its size.
  for (int n = 1; auto place = container->Find(Str("Button_Card0", n)); ++n) {
    auto card = New<UISwearingCardScript>(place, isPlayer);
    m_cards.Add(card);
    // The callback holds a plain pointer, as a Ref would tie the card and its own button together
    // in a circle; m_cards keeps the card alive.
    if (isPlayer) VNCommonFunc::AddBtnMsg(place, {this, [this, card = card.Get()] { buttonClick(card); }});
  }
  hideSayInfo();
  container->Find("Label_Name")->SetActive(false);
  m_figure = New<SwearingFigure>(isPlayer ? playersHero : opponentsHero,
                                 isPlayer ? "Position_01" : "Position_02", container->First<Component>());
  GetComponentByName<TextureWidget>(container, "Texture_Head")
      ->SetMaterial(VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(
          Str("HeadIcon/", m_figure->Model())));
}

void UISwearingPKPlayerScript::destroy() {
  m_figure->Destroy();
}

void UISwearingPKPlayerScript::update() {
  m_figure->Update();
  Ease(m_gameObject, "Slider_Hp", m_currentHp, m_maxHp, hpWidth);
  Ease(m_gameObject, "Slider_Angry", m_currentAngry, m_maxAngry, angryWidth);
}

void UISwearingPKPlayerScript::setBaseData(int hp, int angryMax, int tieAngry) {
  // Maxima of at least 1 keep hpPercent and the bars from dividing by zero.
  m_maxHp = m_currentHp = std::max(hp, 1);
  m_maxAngry = std::max(angryMax, 1);
  m_currentAngry = 0;
  m_tieAngryAdd = tieAngry;
  m_gameObject->Find("Label_Card")->SetActive(false);
  m_gameObject->Find("labelbg")->SetActive(false);
  refreshUI();
  // Widths are set outright here, or the bars would creep to their starting values pixel by pixel.
  GetComponentByName<Sprite>(m_gameObject, "Slider_Hp")->SetWidth(hpWidth);
  GetComponentByName<Sprite>(m_gameObject, "Slider_Angry")->SetWidth(0);
}

void UISwearingPKPlayerScript::refreshUI() {
  constexpr double low = 0.3;
  // Callers add and subtract without checking and leave the limits to this: 20 hit points less 35
  // become 0, not -15.
  m_currentHp = std::clamp(m_currentHp, 0, m_maxHp);
  m_currentAngry = std::clamp(m_currentAngry, 0, m_maxAngry);
  m_gameObject->Find("Slider_Hp")->SetActive(m_currentHp > 0);
  m_gameObject->Find("Slider_Angry")->SetActive(m_currentAngry > 0);
  m_gameObject->Find("FXU_HP")->SetActive(hpPercent() <= low);
  m_gameObject->Find("FXU_Angry")->SetActive(IsFull());
}

// --- The hand.

void UISwearingPKPlayerScript::startNewRound() {
  // Without a current card Is() is false for every kind, so last exchange's card can't count in
  // this one.
  m_currentCard = nullptr;
  m_gameObject->Find("Label_Card")->SetActive(false);
  m_gameObject->Find("labelbg")->SetActive(false);
  fillCards();
}

void UISwearingPKPlayerScript::fillCards() {
  constexpr int mostSkills = 2;
  auto isSkill = [](const auto& card) { return card->data && card->data->IsSkill(); };
  // Skill cards still held count towards the limit. With one held and two gaps, the first draw may
  // be a skill card; if it is, the second must be plain.
  int skills = m_cards.FindAll(isSkill).Count();
  for (const auto& card : m_cards) {
    if (card->data) continue;
    card->data = DrawCard(skills < mostSkills);
    card->sortIndex = 1;
    skills += isSkill(card);
  }
  sortCards();
}

// Plain cards first, the new ones behind the old, then skill cards by their priority.
void UISwearingPKPlayerScript::sortCards() {
  struct Held {
    int order;
    Ref<SwearingCardData> data;
  };
  std::vector<Held> hand;
  for (const auto& card : m_cards) {
    bool isSkill = card->data && card->data->IsSkill();
    // An old plain card gets 0, a new one 1, and a skill card of priority 3 gets 4. The stable
    // sort leaves equal ones in their former order.
    hand.push_back({isSkill ? 1 + card->data->priority : card->sortIndex, card->data});
  }
  std::stable_sort(hand.begin(), hand.end(), [](const Held& a, const Held& b) { return a.order < b.order; });
  // The places stay where they are and the data move between them, which is why the hand was
  // copied first. Touch is set anew too, so a hand bought while the player is choosing can be
  // played at once.
  for (int i = 0; i < m_cards.Count(); ++i) {
    m_cards[i]->sortIndex = 0;
    m_cards[i]->setData(hand[i].data, *m_theme);
    m_cards[i]->waitForDiscard(!m_isChoosing);
  }
}

void UISwearingPKPlayerScript::RefreshAllCard() {
  // All places are emptied before filling, so old skill cards don't count against the new hand.
  for (const auto& card : m_cards) card->data = nullptr;
  fillCards();
  showCard();
}

void UISwearingPKPlayerScript::showCard() {
  auto clips = m_gameObject->Get<ClipPlayer>();
  auto deal = clips->Find(dealing);
  deal->time = 0;
  deal->speed = 1;
  clips->CrossFade(dealing);
}

void UISwearingPKPlayerScript::HideCard() {
  auto clips = m_gameObject->Get<ClipPlayer>();
  auto deal = clips->Find(dealing);
  // The dealing clip runs backwards, so it has to start from its end.
  deal->time = deal->GetLength();
  deal->speed = -1;
  clips->CrossFade(dealing);
}

void UISwearingPKPlayerScript::showOrHideCard(bool show) {
  for (const auto& card : m_cards) card->gameObject->SetActive(show);
}

bool UISwearingPKPlayerScript::TakeFromHand(RealSwearingCardType kind) {
  auto card = m_cards.Find([=](const auto& card) { return card->data && card->data->realType == kind; });
  // The gap stays until fillCards draws for it.
  if (card) card->data = nullptr;
  return static_cast<bool>(card);
}

// --- A turn.

bool UISwearingPKPlayerScript::PlaysAll() const {
  return m_currentAngryData && m_currentAngryData->canUseAllCard;
}
bool UISwearingPKPlayerScript::IsBlocked() const {
  auto angry = m_enemy->m_currentAngryData;
  return angry && angry->forceBlockSkill;
}

Ref<UISwearingCardScript> UISwearingPKPlayerScript::FirstToPlay() const {
  // The block is applied here for the player only; for the opponent, ChooseCard passes it to
  // GetShouldDisCard. The result is null when nothing fits, so test it before use.
  bool onlyPlain = PlaysAll() || (m_isPlayer && IsBlocked());
  return m_cards.Find([=](const auto& card) { return card->data && !(onlyPlain && card->data->IsSkill()); });
}

// Who plays all plain cards in one go hits with each of them, and no card lies over him as he speaks. The
// turn ends with the last one, or at once when there is none; a hand that was bought meanwhile doesn't make
// it longer.
Task UISwearingPKPlayerScript::TakeTurn() {
  bool playsAll = PlaysAll();
  auto showHands = [this](bool show) {
    showOrHideCard(show);
    m_enemy->showOrHideCard(show);
  };
  for (int left = m_cards.Count(); left > 0 && FirstToPlay() && !m_enemy->dead(); --left) {
    if (m_isPlayer) {
      // The task sleeps until buttonClick clears the flag. By the time it goes on, discard has set
      // m_currentCard.
      m_isChoosing = true;
      for (const auto& card : m_cards) card->waitForDiscard(false);
      Wait chosen = Until([this] { return !m_isChoosing; });
      co_await chosen;
    } else {
      co_await Seconds(playsAll ? 1 : 2);
      discard(playsAll ? *FirstToPlay() : *ChooseCard());
    }
    // A usual turn ends with the card laid down, and its effect waits for the board's comparison.
    // In anger the card strikes right here.
    if (!playsAll) co_return;
    playWin(m_currentCard);
    m_enemy->forceBeHit(*m_currentCard);
    showHands(false);
    co_await Seconds(SwearingFigure::closeUp);
    showHands(!m_enemy->dead());
  }
}

void UISwearingPKPlayerScript::buttonClick(Ref<UISwearingCardScript> card) {
  // Refused touches leave m_isChoosing set, so the player can pick another card. Clearing it below
  // makes a second touch do nothing.
  if (!m_isChoosing || !card->data) return;
  if (card->data->IsSkill() && IsBlocked()) return Toast(3131);  // "The opponent's anger blocks secret plans"
  if (card->data->IsSkill() && PlaysAll()) return Toast(3132);   // "In anger you can play plain cards only"
  m_isChoosing = false;
  for (const auto& other : m_cards) other->waitForDiscard(true);
  discard(*card);
}

void UISwearingPKPlayerScript::discard(UISwearingCardScript& card) {
  constexpr int hidden = 3135;
  // The card is remembered and its name shown before setData empties the place, since both need
  // its data.
  m_currentCard = card.data;
  ShowPlayed(m_currentCard->IsSkill() && !m_isPlayer ? Lang(hidden) : card.showName(), *m_currentCard);
  card.setData(nullptr, *m_theme);
  card.showLight(true);
}

Ref<UISwearingCardScript> UISwearingPKPlayerScript::ChooseCard() const {
  auto hand = List<Ref<SwearingCardData>>::New();
  // Gaps are added as well, so the index that comes back fits m_cards.
  for (const auto& card : m_cards) hand.Add(card->data);
  // This is true only if the other side has already laid a card of the theme's kind; when the
  // opponent opens, there is none yet.
  bool useSophism = m_enemy->Is(m_theme->CardType);
  return m_cards[GetShouldDisCard(hand, m_theme->CardType, useSophism, IsBlocked())];
}

// --- What one sees and hears of it.

void UISwearingPKPlayerScript::ShowPlayed(const Text& name, const SwearingCardData& card) {
  Widgets::SetText(m_gameObject, "Label_Card", name);
  GetComponentByName<Sprite>(m_gameObject, "labelbg")->SetSpriteName(SwearingCardPicture(card));
  m_gameObject->Find("Label_Card")->SetActive(true);
  m_gameObject->Find("labelbg")->SetActive(true);
}

void UISwearingPKPlayerScript::ShowCardRealName() {
  if (m_currentCard) ShowPlayed(Str(m_currentCard->name, m_currentCard->valueDescription), *m_currentCard);
}

void UISwearingPKPlayerScript::showSayInfo(const std::array<Text, 3>& phrases) {
  // The bubble follows the anger of this moment, so whether Flare or CalmDown runs before or after
  // this call decides its picture.
  GetComponentByName<Sprite>(m_gameObject, "saybg")
      ->SetSpriteName(m_currentAngryData ? "fight_wen_14" : "fight_wen_13");
  Widgets::SetText(m_gameObject, "sayLabel", AnyOf(phrases));
  m_gameObject->Find("Say")->SetActive(true);
}
void UISwearingPKPlayerScript::hideSayInfo() {
  m_gameObject->Find("Say")->SetActive(false);
}

// --- What comes of an exchange.

void UISwearingPKPlayerScript::playWin(Ref<SwearingCardData> card) {
  m_currentHp += card->hpAdd;
  m_currentAngry += card->angryAdd;
  m_figure->Strike(card);
  showSayInfo(card->AttackSays());
  refreshUI();
}

void UISwearingPKPlayerScript::forceBeHit(const SwearingCardData& card) {
  // A blow can lower anger too. If that takes an angry side below full, the next CountAngryRound
  // calms it.
  m_currentHp -= card.hpHurt;
  m_currentAngry -= card.angryHurt;
  m_figure->Play(card.hitActionName);
  refreshUI();
}

// Calm and anger are cards for who loses: he takes the blow, and then plays them out.
Task UISwearingPKPlayerScript::playLoseResult(Ref<SwearingCardData> card) {
  co_await Seconds(card->hitEffectPlayTime);
  forceBeHit(*card);
  m_figure->showEffect(card->hitEffectName);
  PlaySwearingSound(card->hitAudioName);
  Shake(card->IsSkill());
  showSayInfo(card->HitSays());
  // Who is down plays no card in return.
  if (dead()) co_return;
  if (Is(Calm) && card->realType != Calm) {
    co_await Seconds(1.5);
    m_figure->Play(m_currentCard->attackActionName);
    m_figure->showEffect(m_currentCard->attackEffectName);
    // The loser's Calm card is turned on the winner and ends his anger, if he has any.
    m_enemy->playCalmOrAngryLose(*m_currentCard);
    showSayInfo(m_currentCard->AttackSays());
    co_await Seconds(m_currentCard->attackEffectPlayTime);
  }
  // An Angry card adds its gains only while there is room; a side already full goes straight on to
  // playAngry.
  if (!IsFull() && Is(Angry)) {
    co_await Seconds(1.5);
    playWin(m_currentCard);
    co_await Seconds(m_currentCard->attackEffectPlayTime);
  }
  if (!IsFull()) co_return;
  co_await Seconds(1);
  co_await playAngry();
}

void UISwearingPKPlayerScript::TakeTie() {
  m_currentAngry += m_tieAngryAdd;
  refreshUI();
  // Both sides take a tie, but the scene should shake once, so only the player's side does it.
  if (!m_isPlayer) return;
  Shake(false);
  m_figure->Flash();
}

// --- Anger.

void UISwearingPKPlayerScript::Flare() {
  auto table = Table<SwearingAngryDataMap>();
  // Without any entries the side stays calm, even with a full meter.
  if (!table || !table->dataList.Count()) return;
  m_currentAngryData = AnyOf(table->dataList);
  m_angryLastTime = 0;
  m_figure->SetAngry(true);
}

void UISwearingPKPlayerScript::CalmDown() {
  // The meter isn't touched here. Callers must bring it below full themselves, or the next
  // CountAngryRound would flare again.
  m_currentAngryData = nullptr;
  m_angryLastTime = 0;
  m_figure->SetAngry(false);
}

void UISwearingPKPlayerScript::CountAngryRound() {
  if (!m_currentAngryData) {
    if (IsFull() && !dead()) Flare();
  } else if (++m_angryLastTime >= m_currentAngryData->lastsRound || !IsFull()) {
    m_currentAngry = 0;
    CalmDown();
    refreshUI();
  }
}

Task UISwearingPKPlayerScript::playAngry() {
  if (!IsFull() || dead() || m_currentAngryData) co_return;
  m_figure->Play("WD2System_OP_Angry");
  Flare();
  // Calm is looked for first, as it ends this anger at no price. An Angry card ends it too, but
  // fills the other side's meter.
  if (m_enemy->TakeFromHand(Calm)) {
    co_await Seconds(4);
    co_await playCalmOrAngryWin(Calm);
  } else if (m_enemy->TakeFromHand(Angry)) {
    co_await Seconds(5);
    co_await playCalmOrAngryWin(Angry);
    m_enemy->m_currentAngry = m_enemy->m_maxAngry;
    m_enemy->refreshUI();
    if (!m_enemy->m_currentAngryData) {
      m_enemy->m_figure->Play("WD2System_OP_Angry");
      // Flare is called directly instead of playAngry, so this side gets no chance to answer in
      // turn.
      m_enemy->Flare();
    }
    co_await Seconds(1);
  }
}

// The other side ends this one's anger by a card.
Task UISwearingPKPlayerScript::playCalmOrAngryWin(RealSwearingCardType kind) {
  // TakeFromHand has already emptied the place, so the card is fetched from the table by its kind.
  auto card = Table<SwearingCardDataMap>()->getCard(kind);
  m_enemy->ShowPlayed(card->name, *card);
  m_enemy->m_figure->Strike(card);
  m_enemy->showSayInfo(card->AttackSays());
  co_await Seconds(card->hitEffectPlayTime);
  playCalmOrAngryLose(*card);
  co_await Seconds(2);
}

void UISwearingPKPlayerScript::playCalmOrAngryLose(const SwearingCardData& card) {
  // Half of the maximum is below full, so anger can't return at once: 100 of 100 becomes 50, while
  // 30 stays 30.
  m_currentAngry = std::min(m_currentAngry, m_maxAngry / 2);
  m_figure->Play(card.hitActionName);
  m_figure->showEffect(card.hitEffectName);
  PlaySwearingSound(card.hitAudioName);
  Shake(true);
  showSayInfo(card.HitSays());
  CalmDown();
  refreshUI();
}

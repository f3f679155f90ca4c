/*
 * Shows a won battle in two strands that run side by side. ShowNomalFieldWin keeps the data, sets
 * everything to its start and hands ShowAll to Reveal, which brings on heroes, prize, rewards and
 * words in turn. Meanwhile Update moves the heroes and counts the coins. ShowAll waits until
 * m_curGold has reached m_newGold, so with coins to count the way on opens only if Update keeps
 * being called.
 */
#include "game/battle/results/NormalBattleWinPanel.h"

#include "abi/BattleEnums.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/battle/results/BattleResultHerosBox.h"
#include "game/battle/results/BattleResultRewardsBox.h"
#include "game/battle/results/BattleResultStarBox.h"
#include "game/battle/results/PlayerBattleResultHead.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;

void NormalBattleWinData::MergeItem() {
  RewardDataList = PubMethod::MergeItems(RewardDataList, false);
}

NormalBattleWinPanel::NormalBattleWinPanel(Callback<> statisticsCall, Callback<> continueCall)
    : BattleResultBase("FieldSys/NormalBattleWinPanel", statisticsCall, continueCall),
      m_starBox(New<BattleResultStarBox>(m_gameObject->Find("VectoryPanel_Transform"))),
      m_herosBox(New<BattleResultHerosBox>(m_gameObject)),
      m_rewardsBox(New<BattleResultRewardsBox>(m_gameObject)),
      m_mainLevel(m_gameObject->Find("MainLevelOprBox")),
      m_mainHeroUI(New<AfterMainHeroUIMgr>(m_mainLevel)),
      m_goldLabel(m_gameObject->FindComponent<Label>("Label_Silver")) {}

void NormalBattleWinPanel::ShowNomalFieldWin(Ref<NormalBattleWinData> normalWinData, Callback<> finishCall) {
  // Changes the caller's own data, whose list is replaced by the merged one.
  normalWinData->MergeItem();
  m_normalData = normalWinData;
  // The screen may still hold the rows and icons of an earlier battle, which would be seen until
  // ShowAll gets to them.
  m_herosBox->HideAll();
  m_rewardsBox->HideAll();
  SetResultBasicData();
  Reveal({this, &NormalBattleWinPanel::ShowAll}, finishCall);
}

void NormalBattleWinPanel::SetResultBasicData() {
  const auto& data = *m_normalData;
  if (data.ShowStar) {
    m_starBox->ShowStar(data.FieldScore);
  } else {
    m_starBox->Hide();
  }
  m_newGold = static_cast<int>(data.Reward->reward_count_);
  m_curGold = 0;
  // Makes CountCoins take its start from the next update; an old time would skip the delay and the
  // counting.
  m_startTime = -1;
  m_goldLabel->SetText("0");
  auto look = PubMethod::GetIconNameAndAtlas(data.Reward);
  auto icon = m_gameObject->FindComponent<Sprite>("Sprite_SliverIcon");
  if (look.atlas) icon->SetAtlas(look.atlas);
  icon->SetSpriteName(look.icon);
  m_gameObject->Find("MoneyBox")->SetActive(m_newGold > 0);
  PlayerBattleResultHead::ShowFrames(m_mainLevel, data.headBoxId);
  for (const char* part : {"HeroHead", "ExpSlider", "Sprite_Bg"})
    m_mainLevel->Find(part)->SetActive(!data.PlayerName.IsEmpty());
  m_mainHeroUI->SetData(data.MainHeroBaseData, data.PlayerName, data.HeadIcon);
  // Must be settled before PlaceAll, which asks whether the plate is active to know how many
  // places there are.
  m_mainLevel->SetActive(HasLord() && data.Hint.IsEmpty());
  for (const char* later : {"Prize", "Said"}) m_gameObject->Find(later)->SetActive(false);
  Widgets::SetText(m_gameObject, "Label_Said", data.Said);
  PlaceAll();
  Widgets::SetText(m_gameObject, "Label_Hint", data.Hint);
  for (const char* growth : {"Label_Exp", "ExpSlider"}) {
    for (const auto& hero : m_gameObject->Find("Heros")->Children())
      hero->Find(growth)->SetActive(data.Hint.IsEmpty());
  }
}

// Places lie evenly round 0. Three winners stand at -206, 0 and 206. Up to six keep that distance;
// with seven it shrinks to 1236 / 7, about 177, so that the row does not grow too wide.
float NormalBattleWinPanel::PlaceOf(int index, int count) {
  constexpr float apart = 206, all = 1236;
  return (static_cast<float>(index) - static_cast<float>(count - 1) / 2) *
         std::min(apart, all / static_cast<float>(count));
}

void NormalBattleWinPanel::PlaceAll() {
  int heroes = m_normalData->HeroDataList.Count(), count = heroes + m_mainLevel->IsActive();
  auto place = [count](const Ref<GameObject>& plate, int index) {
    plate->SetLocalPosition({PlaceOf(index, count), plate->LocalPosition().y, 0});
  };
  // A place beyond the heroes becomes the right end. Without the lord it equals the number of
  // heroes, so that none of them moves aside.
  int lord = m_mainLevel->IsActive() ? std::min(m_normalData->LordsPlace, heroes) : heroes;
  if (m_mainLevel->IsActive()) place(m_mainLevel, lord);
  auto plates = m_gameObject->Find("Heros");
  // Heroes from the lord's place on move one to the right: with three heroes and the lord at 1,
  // they take 0, 2 and 3.
  for (int i = 0; i < std::min(heroes, plates->ChildCount()); ++i) place(plates->Child(i), i + (i >= lord));
}

// What else was won is seen once it gives way.
void NormalBattleWinPanel::ShowPrize() {
  constexpr double staysFor = 1.05;
  auto prize = m_gameObject->Find("Prize");
  if (!m_normalData->Prize) return;
  // A copy, because the name is changed below and the data must keep its own.
  auto item = ItemNormalData::CopyOf(m_normalData->Prize);
  Widgets::SetText(prize, "Label_Prize", item->ItemName);
  item->ItemName = "";
  New<ItemNormalUI>(prize->Find("Prize_Item"))->Show(item);
  prize->SetActive(true);
  auto others = m_gameObject->FindComponent<Panel>("Items").Get();
  // The rewards box adds its icons to this same object right afterwards, so they are built unseen.
  others->SetAlpha(0);
  // At least 0.4 s in the rewards box and 1 s in RevealAll follow, so the icons are back before
  // the way on opens. A stay above 1.4 s could break that order.
  others->After(staysFor, {others, [others] { others->SetAlpha(1); }});
}

bool NormalBattleWinPanel::HasLord() const {
  return m_normalData->MainHeroBaseData->LevelAfter > 0;
}

Task NormalBattleWinPanel::ShowAll() {
  constexpr double lordsSeconds = 0.1, starsSeconds = 0.5;
  co_await Seconds(lordsSeconds);
  co_await m_herosBox->SetFieldWinResult(m_normalData->HeroDataList);
  co_await Seconds(starsSeconds);
  ShowPrize();
  auto session = VornCore::GetInstance()->GetDataMgr();
  // The scene type is used up by the question: ESceneType_Max takes its place in the session, so a
  // later showing does not ask with this battle's type again.
  bool isDouble = session->CheckSetDouble(std::exchange(session->m_currSceneType, ESceneType_Max), -1);
  co_await m_rewardsBox->SetFieldWinResult(m_normalData->RewardDataList, m_normalData->LeadLevelUp, isDouble);
  while (m_curGold < m_newGold) co_await NextFrame();
  m_gameObject->Find("Said")->SetActive(!m_normalData->Said.IsEmpty());
}

void NormalBattleWinPanel::Update(double time) {
  m_mainHeroUI->Update(time);
  m_herosBox->Update(time);
  if (m_curGold < m_newGold) CountCoins(time);
}

void NormalBattleWinPanel::CountCoins(double time) {
  constexpr double startSeconds = 0.3, countSeconds = 1.2;
  if (m_startTime < 0) m_startTime = time;
  double elapsed = time - m_startTime;
  if (elapsed <= startSeconds) return;
  // With 600 coins and a frame of 1/60 s this is 8.33, cut to 8. With 30 coins it would be 0,
  // hence the least step of 1 below.
  int step = static_cast<int>(Clock::Delta() * m_newGold / countSeconds);
  // The cut fractions leave the count behind, so after 1.5 s it jumps to the full sum.
  m_curGold =
      elapsed > startSeconds + countSeconds ? m_newGold : std::min(m_curGold + std::max(step, 1), m_newGold);
  m_goldLabel->SetText(ToText(m_curGold));
}

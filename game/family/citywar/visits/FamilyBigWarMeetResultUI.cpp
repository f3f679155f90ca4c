/*
 * Shows what a meeting has brought. SetData fills in the hero, two random texts and the first
 * meeting's event, gathers the rewards in m_untold and starts AnimNext. That task plays the clip,
 * waits for its end and lets TellRewards open the reward box. m_lockClose holds the background
 * button back in the meantime. TellRewards empties m_untold as it goes, so the end of the
 * animation and Destroy can both call it without telling the rewards twice.
 */
#include "game/family/citywar/visits/FamilyBigWarMeetResultUI.h"

#include "abi/CityWarRecords.h"
#include "abi/CommonRecords.h"
#include "abi/EnumNames.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace Widgets;
using GameClient::PlayerReward;

FamilyBigWarMeetResultUI::FamilyBigWarMeetResultUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go),
      m_callback(callback),
      m_animShowReward(m_root->FindComponent<ClipPlayer>("MeetAnimation")) {
  VNCommonFunc::AddBtnMsg(m_root, "Background", {this, [this] { OnBackground(); }});
  Widgets::Show(m_root, "MeetReward", false);
}

// Whoever is called away while it moves sees at once what the heroes have given.
void FamilyBigWarMeetResultUI::Destroy() {
  TellRewards();
  m_callback = nullptr;
  UIWarBase::Destroy();
}

void FamilyBigWarMeetResultUI::OnBackground() {
  // The lock covers the moments when the clip isn't playing yet or has just ended. Without a clip
  // player it doesn't count, and the screen closes at once.
  bool isShowing = m_animShowReward && (m_animShowReward->IsPlaying() || m_lockClose);
  if (m_callback && !isShowing) m_callback->CloseMeetResultUI();
}

void FamilyBigWarMeetResultUI::SetData(const Ref<PFamwarMeetDataList>& meetData, const List<int>& heroIDs) {
  constexpr int anyHero = 1001, stories = 10399, endings = 10409, texts = 10;
  Text name = "";
  // With no heroes given, hero 1001 stands in. If the table has no such row, the name stays empty
  // and no head is drawn.
  if (auto row = GameClient::getCardData(heroIDs && heroIDs.Count() ? heroIDs[0] : anyHero)) {
    // The head is made from the table's row, not from a card of the player's, hence the initial
    // stars, rank 1 and level 0.
    auto hero = PubMethod::InTeamOf(GameClient::game_client_->player_->playerName_,
                                    PubMethod::GetNormalCardHeadData(row, row->init_star_, 1, 0));
    name = hero->CardName;
    auto head = New<NormalCardHeadUI>(m_root->Find("MeetHero"));
    head->SetData(hero, false);
    head->HideLevel(), head->HideName(), head->HideStar(), head->HideTgSpt();
  }
  if (!meetData || !meetData->All || !meetData->All.Count()) return;
  // The two texts are drawn separately, so a story isn't tied to one ending.
  SetText(m_root, "Label_Desc01", Lang(stories + RandomInt(0, texts), {name}));
  SetText(m_root, "Label_Desc02", Lang(endings + RandomInt(0, texts), {name}));

  m_untold = Rewards::New();
  for (const auto& meeting : meetData->All) {
    if (!meeting || !meeting->Rewards) continue;
    for (const auto& given : meeting->Rewards) {
      if (!given) continue;
      m_untold.Add(PlayerReward::Of(given->RewardType, given->RewardId, given->RewardCount));
    }
  }
  // The rewards of the whole list are gathered above, but only the first meeting tells its story.
  if (meetData->All[0]) ShowEvent(meetData->All[0]->EventType);
  // Set before the task starts, so that no tap can close the screen during the task's first wait.
  m_lockClose = true;
  m_root->Get<Panel>()->StartTask({this, &FamilyBigWarMeetResultUI::AnimNext});
}

void FamilyBigWarMeetResultUI::ShowEvent(int eventType) {
  int event = 0;
  Text story = "", picture = "";
  GameClient::getMeetCsv(eventType, event, story, picture);
  int part = 0;
  // "A[Enter]B" puts A into Label_Event_Part01 and B into Label_Event_Part02. Labels beyond the
  // last part aren't touched.
  for (const Text& line : story.Replace("[Enter]", "|").Split("|"))
    SetText(m_root, Str("Label_Event_Part0", ++part), line);
  // The name comes from a table that updates replace, and becomes one of a file.
  bool isName =
      !picture.IsEmpty() && !picture.Contains("..") && !picture.Contains("\\") && !picture.StartsWith("/");
  // The story has been set by now, so a refused name costs only the picture.
  if (!isName) return;
  auto texture = m_root->FindComponent<TextureWidget>("Texture_Meet");
  VornCore::GetInstance()->GetResourceMgr()->LoadTextureCheckUpdate(Str(picture, ".png"),
                                                                    Str("FamilyBigWar/", picture),
                                                                    {texture.Get(),
                                                                     [texture](Ref<Picture> loaded) {
                                                                       // A failed load leaves the widget as it was; it is
                                                                       // switched on only once it has a picture to show.
                                                                       if (!loaded) return;
                                                                       texture->SetMainTexture(loaded);
                                                                       texture->Owner()->SetActive(true);
                                                                     }},
                                                                    true);
}

Task FamilyBigWarMeetResultUI::AnimNext() {
  co_await Seconds(0.01);
  auto clip = m_animShowReward ? m_animShowReward->GetClip() : nullptr;
  if (clip) m_animShowReward->Play();
  co_await EndOfFrame();
  // The 0.3 seconds are a pause after the clip: one of 2 seconds keeps the lock for 2.3. Without a
  // clip the wait is 0.
  double length = clip ? clip->GetLength() + 0.3 : 0;
  co_await Seconds(length);
  m_lockClose = false;
  // If the screen has been disabled by now, the rewards stay in m_untold and Destroy tells them.
  if (IsEnabled()) TellRewards();
}

void FamilyBigWarMeetResultUI::TellRewards() {
  // The member is emptied before the box opens, so a second call finds null and shows nothing.
  auto rewards = std::exchange(m_untold, nullptr);
  if (rewards && rewards.Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialogNoCombineItems(rewards, true);
}

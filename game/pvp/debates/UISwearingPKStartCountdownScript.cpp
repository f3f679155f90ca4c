/*
 * Plays a countdown on its own and then calls the callback it was given. The constructor hides the
 * sprites and starts Count, which takes 3.5 seconds in all: one of waiting, half for each of three
 * numbers, and one for the closing pair.
 */
#include "game/pvp/debates/UISwearingPKStartCountdownScript.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenScale.h"

static const Theme::Names countdownNames{{"time_3", "=3"}, {"time_2", "=2"}, {"time_1", "=1"}};

UISwearingPKStartCountdownScript::UISwearingPKStartCountdownScript(Callback<> over)
    : UIBase("SwearingPKSys/SwearingCountdownPanel"), m_over(over) {
  for (const char* part : {"numSprite", "kaiSprite", "zhanSprite"}) m_root->Find(part)->SetActive(false);
  m_root->Get<Panel>()->StartTask({this, &UISwearingPKStartCountdownScript::Count});
}

Task UISwearingPKStartCountdownScript::Count() {
  auto number = m_root->FindComponent<Sprite>("numSprite");
  co_await Seconds(1);
  number->Owner()->SetActive(true);
  for (const char* picture : {"time_3", "time_2", "time_1"}) {
    number->SetSpriteName(picture);
    auto tween = number->Owner()->Get<TweenScale>();
    // The same tween serves all three numbers, so it must be rewound before each, or it would
    // start from its end.
    tween->ResetToBeginning();
    tween->PlayForward();
    co_await Seconds(0.5);
  }
  number->Owner()->SetActive(false);
  m_root->Find("kaiSprite")->SetActive(true);
  m_root->Find("zhanSprite")->SetActive(true);
  co_await Seconds(1);
  m_over();
}

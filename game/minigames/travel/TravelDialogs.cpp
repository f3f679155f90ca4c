/*
 * Three panels that start hidden and are switched on by Show. The result panel stays until its
 * background is touched and then runs its callback, the sign of a catch stays until its owner
 * hides it, and the speech bubble follows its speaker until its time is up.
 */
#include "game/minigames/travel/TravelDialogs.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/minigames/travel/TravelBoardScene.h"
#include "game/minigames/travel/TravelInChinaSys.h"
#include "game/ui/VNCommonFunc.h"

UIResultPanel::UIResultPanel(Text prefabPath) : UIBase(prefabPath) {
  VNCommonFunc::AddBtnMsg(m_root, "BG", {this, [this] {
                                           // Hidden and emptied before the callback runs, so that
                                           // the callback may show the panel again with a new one.
                                           Enable(false);
                                           std::exchange(m_cb, nullptr)();
                                         }});
  Enable(false);
}

void UIResultPanel::Show(Callback<> closed) {
  m_cb = closed;
  Enable(true);
}

UIFailDialog::UIFailDialog(Ref<GameObject> parent) : UIBase("TravelInChinaSys/FailDialog", parent) {
  Enable(false);
}

void UIFailDialog::Show(const TravelBoardScene& scene) {
  Enable(true);
  if (auto player = scene.GetToken(RoleType::RS_PLAYER))
    m_root->SetPosition(scene.OnScreen(player->Find("Point")->Position()));
}

UINpcDialog::UINpcDialog(Ref<GameObject> parent) : UIBase("TravelInChinaSys/NpcDialog", parent) {
  Enable(false);
}

void UINpcDialog::Show(Text text, Ref<GameObject> speaker) {
  constexpr float seconds = 1.1f;
  constexpr int margin = 32, height = 44;
  auto words = m_root->FindComponent<Label>("Label");
  words->SetText(text);
  // The background grows with the text: a printed width of 100.7 gives 132.
  m_root->FindComponent<Sprite>("Sprite_Bg")
      ->SetSize(TruncateToInt(words->GetPrintedSize().x) + margin, height);
  m_target = speaker->Find("Point");
  m_left = seconds;
  Enable(true);
}

void UINpcDialog::Update(const TravelBoardScene& scene) {
  if (!IsEnabled()) return;
  m_left -= Clock::Delta();
  // A speaker that is gone ends the bubble early.
  if (m_left <= 0 || !m_target) return Enable(false);
  m_root->SetPosition(scene.OnScreen(m_target->Position()));
}

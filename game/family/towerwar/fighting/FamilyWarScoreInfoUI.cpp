/*
 * Fills the score bar with both families' records and slides it in and out. SetScoreData hands
 * each record to its family's block, while Pull moves the bar and changes m_isOut and the button's
 * arrow with it, so the three stay in step. The two ends of the slide are read from the tween, for
 * the animated and the instant move alike.
 */
#include "game/family/towerwar/fighting/FamilyWarScoreInfoUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenPosition.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

static const Theme::Names names{{"JTDJ_Shrink_1", "Arrow_Down"}, {"JTDJ_Shrink_1_1", "Arrow_Up"}};

// A null record leaves the block showing what it showed before.
void FamilyWarScoreInfoFamilyInfo1UI::SetData(const Ref<FamilyWarFamilyScoreData>& data) {
  if (!data) return;
  Widgets::SetName(m_block, "Label_FamilyName", data->familyName);
  Widgets::SetText(m_block, "Label_Score", Str(data->score));
  Widgets::SetText(m_block, "Label_Tower", Str(data->towerNum));
  m_block->Find("Sprite_Own")->SetActive(data->isOwn);
  const Color pale = Color::FromBytes(150, 140, 130);
  bool isWon = data->result == EFamilyWarFightResult::Win;
  auto result = m_block->FindComponent<Sprite>("Sprite_Result");
  // None hides the sprite, so the name and colour set below don't show. Any other result that
  // isn't Win gets judge2 in the pale tint.
  result->Owner()->SetActive(data->result != EFamilyWarFightResult::None);
  result->SetSpriteName(isWon ? "judge1" : "judge2");
  result->SetColor(isWon ? Color() : pale);
}

FamilyWarScoreInfoUI::FamilyWarScoreInfoUI(Ref<GameObject> root)
    : UIBase(root),
      m_tween(root->Get<TweenPosition>()),
      m_family1(New<FamilyWarScoreInfoFamilyInfo1UI>(root->Find("FamilyInfo1"))),
      m_family2(New<FamilyWarScoreInfoFamilyInfo1UI>(root->Find("FamilyInfo2"))) {
  m_tween->SetEnabled(false);
  VNCommonFunc::AddBtnMsg(root, "Btn_Pull", {this, [this] { Pull(!m_isOut, true); }});
  Pull(false, false);
}

void FamilyWarScoreInfoUI::Pull(bool isOut, bool showAnimation) {
  // Changes before the slide has ended, so a press on the button during it already asks for the
  // way back.
  m_isOut = isOut;
  if (showAnimation) {
    isOut ? m_tween->PlayForward() : m_tween->PlayReverse();
  } else {
    m_root->SetLocalPosition(isOut ? m_tween->GetTo() : m_tween->GetFrom());
  }
  m_root->FindComponent<Sprite>("Btn_Pull")->SetSpriteName(isOut ? "JTDJ_Shrink_1_1" : "JTDJ_Shrink_1");
}

void FamilyWarScoreInfoUI::SetScoreData(const Ref<FamilyWarFamilyScoreData>& data1,
                                        const Ref<FamilyWarFamilyScoreData>& data2) {
  m_family1->SetData(data1);
  m_family2->SetData(data2);
}
void FamilyWarScoreInfoUI::SetBattleName(const Text& name) {
  Widgets::SetText(m_root, "Label_BattleName", name);
}
void FamilyWarScoreInfoUI::SetBattleTips(const Text& tips) {
  Widgets::SetText(m_root, "Label_BattleTips", tips);
}
void FamilyWarScoreInfoUI::ShowBottom(bool show) {
  m_root->Find("Bottom")->SetActive(show);
  // Goes in at once, without the animation. Showing the bottom again doesn't pull the bar out.
  if (!show) Pull(false, false);
}

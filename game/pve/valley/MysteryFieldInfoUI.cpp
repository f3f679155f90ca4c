/*
 * Turns the children of a grid into slots for stages and fills them from data. AllIn wraps each
 * child once; Show then pairs slots and stages by index, hides the slots left over and lights at
 * most one. A tap passes the id of the slot's stage to the callback.
 */
#include "game/pve/valley/MysteryFieldInfoUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenAlpha.h"
#include "game/ui/VNCommonFunc.h"

MysteryFieldInfoUI::MysteryFieldInfoUI(Ref<GameObject> field, Callback<int> callBack)
    : m_fieldGo(field),
      m_fieldFg(field->FindComponent<Sprite>("Sprite_FieldFg")),
      m_fieldLevel(field->FindComponent<Label>("Label_OpenInfo")),
      m_Tween(field->FindComponent<TweenAlpha>("FXU_Sprite_FieldFg")),
      m_callBack(callBack) {
  // The id is read at the tap and not here, so a slot that is filled again reports its new stage.
  VNCommonFunc::AddBtnMsg(field, {this, [this] { m_callBack(m_fieldID); }});
}

MysteryFieldInfoUI::Fields MysteryFieldInfoUI::AllIn(const Ref<GameObject>& grid,
                                                     const Callback<int>& callBack) {
  auto slots = Fields::New();
  for (const auto& child : grid->Children()) slots.Add(New<MysteryFieldInfoUI>(child, callBack));
  return slots;
}

Ref<GameObject> MysteryFieldInfoUI::Show(const Fields& slots, const List<MysterySceneFieldData>& fields) {
  // A single stage shines even when it is locked. With several, open, open, locked gives 1, and
  // none open leaves -1: nothing shines and null is returned. Stages beyond the number of slots
  // are dropped.
  int count = std::min(slots.Count(), fields.Count()), last = count == 1 ? 0 : -1;
  for (int i = 0; i < count; ++i) {
    if (fields[i].IsOpen()) last = i;
  }
  for (int i = 0; i < slots.Count(); ++i) {
    slots[i]->FXUActive(i == last);
    i < count ? slots[i]->SetInfo(fields[i]) : slots[i]->Hide();
  }
  // The grid is found through the first slot, so there must be at least one.
  if (auto layout = slots[0]->m_fieldGo->Parent()->Get<Layout>()) layout->Reposition();
  return last < 0 ? nullptr : slots[last]->GetObject();
}

void MysteryFieldInfoUI::SetInfo(const MysterySceneFieldData& field) {
  m_fieldGo->SetActive(true);
  m_fieldID = field.m_fieldID;
  m_fieldFg->SetAtlas(field.m_atlas);
  m_fieldFg->SetSpriteName(field.m_fieldFg);
  m_fieldLevel->Owner()->SetActive(!field.IsOpen());
  m_fieldLevel->SetText(field.m_openInfo);
  m_fieldGo->Find("Sprite_Fight")->SetActive(field.IsOpen());
  if (m_Tween) m_Tween->Owner()->SetActive(field.IsOpen());
}

void MysteryFieldInfoUI::FXUActive(bool show) {
  if (!m_Tween) return;
  m_Tween->SetEnabled(show);
  if (show) {
    m_Tween->PlayForward();
  } else {
    // A stopped tween would stay at whatever value it had reached.
    m_Tween->SetValue(1);
  }
}

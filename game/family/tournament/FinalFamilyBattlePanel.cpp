/*
 * Fills the screens of the finals from family data and battle results. The panel finds its sign-up
 * box, its two halves and the champion's box by their names in the scene, starts with most of them
 * hidden, and passes each later call to the half concerned. A half numbers its boxes so that the
 * index of a pair leads to its two families, its result and its watch button. Within a half the
 * order of calls matters: showing a pair's result hides the family in the centre, so the centre
 * family has to be set after the results.
 */
#include "game/family/tournament/FinalFamilyBattlePanel.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/family/tournament/FamilyBattleLists.h"
#include "game/ui/Widgets.h"

// Turns the inner InfoBox back on, which undoes HideFamilyInfo, but does not switch on the box
// itself; that is left to ShowBox. The family is read without a test, so it must not be null.
void FinalFamilyInfoBox::ShowFamilyInfo(const Ref<FamilyNameData>& family) {
  m_gameObject->Find("InfoBox")->SetActive(true);
  Widgets::SetName(m_gameObject, "Label_FamilyName", family->FamilyName);
  Widgets::SetText(m_gameObject, "Label_Count", family->Count);
}
// The flag picks the number that ends the sprite name: true gives 1 and false gives 2.
// ShowTopBottomResult passes true for the winner of a pair and false for the loser.
void FinalFamilyInfoBox::SetBg(bool isNormal) {
  m_gameObject->Get<Sprite>()->SetSpriteName(Str("juntuanduijue_juntuan_setting", isNormal ? 1 : 2));
}

// Side 0 is the left and side 1 the right. With leftWin true, Sprite_Result0 gets the winning
// sprite and Sprite_Result1 the losing one, and if changeLine is set, Sprite_Line0 is lit and
// Sprite_Line1 plain.
void FinalResultBox::ShowResult(bool leftWin, bool changeLine) {
  constexpr const char *won = "juntuanduijue_juesai_sheng", *lost = "juntuanduijue_juesai_bai";
  constexpr const char *lit = "juntuanduijue_juesai_setting1_2", *plain = "juntuanduijue_juesai_setting1_1";
  auto set = [&](const char* sprite, const char* name) {
    m_gameObject->FindComponent<Sprite>(sprite)->SetSpriteName(name);
  };
  // A half hides its result boxes when it is built, so the box has to be switched on here for the
  // result to be seen.
  Show(true);
  set("Sprite_Result0", leftWin ? won : lost);
  set("Sprite_Result1", leftWin ? lost : won);
  // Without changeLine both lines keep the sprites they already have.
  if (!changeLine) return;
  set("Sprite_Line0", leftWin ? lit : plain);
  set("Sprite_Line1", leftWin ? plain : lit);
}

// --- A half.

static constexpr int pairs = 2, centre = 4;

FinalFamilyAgainstPanel::FinalFamilyAgainstPanel(Ref<GameObject> half) : UIBase(half) {
  // The loop includes centre, which makes five boxes: 0 and 1 are the top pair, 2 and 3 the bottom
  // pair, 4 the centre. A box's place in the list equals the number in its scene name, and the
  // methods below rely on that.
  for (int i = 0; i <= centre; ++i)
    m_infos.Add(New<FinalFamilyInfoBox>(half->Find(Str("FinalFamilyInfoBox", i))));
  for (int i = 0; i < pairs; ++i) {
    m_results.Add(New<FinalResultBox>(half->Find(Str("ResultBox", i))));
    m_results[i]->Show(false);
  }
  // The centre stays hidden until a pair's result or the centre family itself is shown.
  m_infos[centre]->ShowBox(false);
  // There is one button more than there are pairs, hence the <=: 0 and 1 belong to the pairs, and
  // 2 is left to callers of ShowWatchBtn.
  for (int i = 0; i <= pairs; ++i) ShowWatchBtn(i, false);
  BindSound(half, {"Btn_WatchBattle0", "Btn_WatchBattle1", "Btn_WatchBattle2"});
}

void FinalFamilyAgainstPanel::ShowWatchBtn(int index, bool show) {
  if (index >= 0 && index <= pairs) m_root->Find(Str("Btn_WatchBattle", index))->SetActive(show);
}

void FinalFamilyAgainstPanel::ShowTopAndBottomBoxInfo(const Ref<FamilyNameData>& topFamily0,
                                                      const Ref<FamilyNameData>& topFamily1,
                                                      const Ref<FamilyNameData>& bottomFamily0,
                                                      const Ref<FamilyNameData>& bottomFamily1) {
  int i = 0;
  // The order in the braces has to match the numbering of the boxes, top pair first, since i
  // simply counts along. The backgrounds, the results and the centre are left as they are.
  for (const auto& family : {topFamily0, topFamily1, bottomFamily0, bottomFamily1}) {
    m_infos[i]->ShowBox(true);
    m_infos[i++]->ShowFamilyInfo(family);
  }
}

// Pair p owns boxes 2p and 2p + 1. If the right family wins at the bottom, pair is 1, so box 2
// gets the loser's background, box 3 the normal one, and result box 1 shows the outcome.
void FinalFamilyAgainstPanel::ShowTopBottomResult(bool isTop, bool isLeftWin) {
  int pair = isTop ? 0 : 1;
  m_infos[centre]->ShowBox(true);
  // The centre appears as an empty place. Calling this after SetCenterFamilyInfo would therefore
  // hide the family's details again.
  m_infos[centre]->HideFamilyInfo();
  ShowWatchBtn(pair, true);
  m_infos[2 * pair]->SetBg(isLeftWin);
  m_infos[2 * pair + 1]->SetBg(!isLeftWin);
  m_results[pair]->ShowResult(isLeftWin, true);
}

void FinalFamilyAgainstPanel::SetCenterFamilyInfo(const Ref<FamilyNameData>& family) {
  // The box is switched on here as well, so that the centre can be set without a pair's result
  // having been shown first.
  m_infos[centre]->ShowBox(true);
  m_infos[centre]->ShowFamilyInfo(family);
}

// --- The panel.

FinalFamilyBattlePanel::FinalFamilyBattlePanel(Ref<GameObject> root)
    : UIBase(root),
      m_signBox(root->Find("SignBox")),
      m_againstBoxGO(root->Find("ChampionBattleBox")),
      m_left(New<FinalFamilyInfoBox>(m_signBox->Find("FinalFamilyInfoBox0"))),
      m_right(New<FinalFamilyInfoBox>(m_signBox->Find("FinalFamilyInfoBox1"))),
      m_championInfoBox(New<FinalFamilyInfoBox>(root->Find("ChampionFamilyInfoBox"))),
      m_leftAgainstPanel(New<FinalFamilyAgainstPanel>(m_againstBoxGO->Find("FinalBattleBox0"))),
      m_rightAgainstPanel(New<FinalFamilyAgainstPanel>(m_againstBoxGO->Find("FinalBattleBox1"))) {
  SetNoticeActive(false);
  SetSignBoxActive(false);
  ShowChampionBox(false);
  // Only the champion's details are hidden, not the box around them; SetChampionInfo brings them
  // back.
  m_championInfoBox->HideFamilyInfo();
  BindSound(root, {"Btn_Sign", "Btn_Notice", "Btn_Main", "Btn_WatchBattle"});
}

void FinalFamilyBattlePanel::SetSignFamilyData(const Ref<FamilyNameData>& left,
                                               const Ref<FamilyNameData>& right) {
  // This only fills the two boxes. Whether they can be seen depends on SetSignBoxActive, since
  // both lie inside the sign box.
  m_left->ShowFamilyInfo(left);
  m_right->ShowFamilyInfo(right);
}

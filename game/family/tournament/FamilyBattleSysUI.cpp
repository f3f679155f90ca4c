/*
 * Fills the tournament's panels: signing up, the battle with its remaining persons, line-ups,
 * places and records. Each panel finds its parts by name when constructed and afterwards only
 * writes finished texts and data into them; nothing is computed or asked from the server here.
 * Lists are left to the scroll views of FamilyBattleLists, whose row templates come in through the
 * constructors, except for the box of family names. The buttons bound here only sound, so
 * switching tabs or panels is up to the caller through the Show and Set methods.
 */
#include "game/family/tournament/FamilyBattleSysUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

// The one template for rows of family names; the sign panel fetches it here, while
// PreFamilyBattlePanel is given its own by the caller.
static Ref<GameObject> NameBox() {
  return PubMethod::Template("FamilyBattleSys/FamilyNameBox");
}
FamilyBattleSysUI::FamilyBattleSysUI(Ref<GameObject> root) : m_gameObejct(root) {
  NameBox();  // so that it is there when a panel wants it
  BindSound(root, {"Button_Back", "Btn_Formations", "Btn_BattleInfo", "Btn_Rank"});
}

PreFamilySignPanel::PreFamilySignPanel(Ref<GameObject> root)
    : UIBase(root),
      m_scrolViewList(New<FamilyListScrollView>(root->Find("ScrollView_FamilyList"), NameBox())),
      m_signBtnBox(New<SignBtnBox>(root->Find("Btn_Sign"))) {
  BindSound(root, {"Btn_Sign", "Btn_Notice", "Button_Back"});
}
// Takes every text ready to show. The two flags set the state of the sign button and whether the
// notice button is there at all.
void PreFamilySignPanel::Show(const Text& tips, const Text& signTime, const Text& battleTime, bool isSign,
                              bool showNotice) {
  Enable(true);
  Widgets::SetText(m_root, "Label_Tips", tips);
  Widgets::SetText(m_root, "Label_SignTime", signTime);
  Widgets::SetText(m_root, "Label_BattleTime", battleTime);
  m_signBtnBox->SetSign(isSign);
  m_root->Find("Btn_Notice")->SetActive(showNotice);
}

PreFamilyBattlePanel::PreFamilyBattlePanel(Ref<GameObject> root, Ref<GameObject> namePrefab,
                                           Ref<GameObject> recordPrefab, Ref<GameObject> vsPrefab)
    : UIBase(root),
      m_scrolViewList(New<FamilyListScrollView>(root->Find("ScrollView_FamilyList"), namePrefab)),
      m_recordList(
          New<FamilyBattleRecordsScrollView>(root->Find("ScrollView_BattleRecord"), recordPrefab, vsPrefab)) {
  BindSound(root, {"Button_Back"});
}
void PreFamilyBattlePanel::Show(const Text& remainPerson, const Text& maxWinName, const Text& maxWinCount) {
  Enable(true);
  Widgets::SetText(m_root, "Label_RemainCount", remainPerson);
  // A player's name goes through SetName, the plain texts around it through SetText.
  Widgets::SetName(m_root, "Label_MaxWinName", maxWinName);
  Widgets::SetText(m_root, "Label_WinCount", maxWinCount);
}

// Redraws all four tabs, so the one chosen before is reset without being remembered. An object
// that is none of them leaves all four unselected.
void FamilyBattleStageBtnBox::ShowSelectBtn(const Ref<GameObject>& button) {
  for (const char* name : {"Btn_Pre0", "Btn_Pre1", "Btn_Pre2", "Btn_Finals"}) {
    auto one = m_btnParent->Find(name);
    // All four buttons have to exist under the parent, since they are used without a check.
    one->Get<Sprite>()->SetSpriteName(one == button ? "momentum_tab1" : "momentum_tab2");
  }
}

// --- Line-ups.

FamilyBattleFormationSlotBox::FamilyBattleFormationSlotBox(Ref<GameObject> slot)
    : m_gameObejct(slot), m_cardHead(New<NormalCardHeadUI>(slot->Find("NormalCardHead"))) {}
void FamilyBattleFormationSlotBox::ShowCard(const Ref<FamilyBattleFormationSlotData>& data) {
  m_cardHead->SetData(data->CardHead, true);
  Widgets::SetText(m_gameObejct, "Label_Speed", data->Speed);
}

FamilyBattleFormationTeamBox::FamilyBattleFormationTeamBox(Ref<GameObject> box) : m_gameObject(box) {
  auto slots = box->Find("SlotBoxParent");
  // The number of children sets the number of slots, but each is found by name. Five children must
  // be called SlotBox0 to SlotBox4, and SlotBox0 becomes index 0.
  for (int i = 0; i < slots->Children().Count(); ++i)
    m_slotList.Add(New<FamilyBattleFormationSlotBox>(slots->Find(Str("SlotBox", i))));
  BindSound(box, {"Btn_Formation"});
}
void FamilyBattleFormationTeamBox::SetBasicInfo(const Text& name, bool showFormationBtn) {
  Widgets::SetText(m_gameObject, "Label_TeamNo", name);
  m_gameObject->Find("Btn_Formation")->SetActive(showFormationBtn);
}
void FamilyBattleFormationTeamBox::SetBattleValue(const Text& value) {
  // This value is drawn by a UISpriteLabel, not by a plain Label as the other texts are.
  m_gameObject->FindComponent<UISpriteLabel>("Label_PlayerBV")->SetText(value);
}
void FamilyBattleFormationTeamBox::SetSlotCardInfo(
    const Map<int, Ref<FamilyBattleFormationSlotData>>& cards) {
  // The keys are slot numbers from 0. Those outside the list are ignored, and slots that the map
  // doesn't name keep the card they had.
  for (auto [slot, card] : cards) {
    if (slot >= 0 && slot < m_slotList.Count()) m_slotList[slot]->ShowCard(card);
  }
}
// Works like SetSlotCardInfo: unknown slots are skipped and unnamed ones stay as they are.
void FamilyBattleFormationTeamBox::SetSlotAddActive(const Map<int, bool>& shown) {
  for (auto [slot, show] : shown) {
    if (slot >= 0 && slot < m_slotList.Count()) m_slotList[slot]->SetAddActive(show);
  }
}

FamilyBattleFormationPanel::FamilyBattleFormationPanel(Ref<GameObject> root)
    : UIBase(root), m_stageBtns(New<FamilyBattleStageBtnBox>(root->Find("AnimTop"))) {
  // The panel must contain FormationBox0 to FormationBox2; their numbers are the team indexes that
  // the setters below take.
  constexpr int teams = 3;
  for (int i = 0; i < teams; ++i)
    m_teams.Add(New<FamilyBattleFormationTeamBox>(root->Find(Str("FormationBox", i))));
}
void FamilyBattleFormationPanel::SetTeamPersonCount(const Text& count) {
  Widgets::SetText(m_root, "Label_PersonCount", count);
}
void FamilyBattleFormationPanel::SetTeamBasicInfo(int teamIndex, const Text& teamName,
                                                  bool showFormationBtn) {
  // Has guards the access to m_teams, here and in the next two setters; a team it denies is passed
  // over silently.
  if (Has(teamIndex)) m_teams[teamIndex]->SetBasicInfo(teamName, showFormationBtn);
}
void FamilyBattleFormationPanel::SetTeamBattleValue(int teamIndex, const Text& battleValue) {
  if (Has(teamIndex)) m_teams[teamIndex]->SetBattleValue(battleValue);
}
void FamilyBattleFormationPanel::SetTeamCardsInfo(int teamIndex,
                                                  const Map<int, Ref<FamilyBattleFormationSlotData>>& cards) {
  if (Has(teamIndex)) m_teams[teamIndex]->SetSlotCardInfo(cards);
}

// --- Places and battles.

FamilyBattleRankPanel::FamilyBattleRankPanel(Ref<GameObject> root, Ref<GameObject> familyPrefab,
                                             Ref<GameObject> selfPrefab)
    : UIBase(root),
      m_familyScrollView(New<FamilyRankScrollView>(root->Find("ScrollView_FamilyList"), familyPrefab)),
      m_selfScollView(New<FamilySelfRankScrollView>(root->Find("ScrollView_SelfList"), selfPrefab)),
      m_stageBtnBox(New<FamilyBattleStageBtnBox>(root->Find("AnimTop"))) {
  // The same four names that ShowSelectBtn redraws. Here they only get their sound.
  BindSound(root, {"Btn_Pre0", "Btn_Pre1", "Btn_Pre2", "Btn_Finals"});
}
// The line for the player's own family and own place, apart from the lists and set independently
// of them.
void FamilyBattleRankPanel::SetBottomInfo(const Text& familyRank, const Text& familyPoint,
                                          const Text& selfRank) {
  Widgets::SetText(m_root, "Label_FamilyRank", familyRank);
  Widgets::SetText(m_root, "Label_FamilyPoint", familyPoint);
  Widgets::SetText(m_root, "Label_SelfRank", selfRank);
}

FamilyBattleRecordPanel::FamilyBattleRecordPanel(Ref<GameObject> root, Ref<GameObject> recordPrefab,
                                                 Ref<GameObject> vsPrefab)
    : UIBase(root),
      m_scrollView(
          New<FamilyBattleRecordsScrollView>(root->Find("ScrollView_BattleRecord"), recordPrefab, vsPrefab)) {
  BindSound(root, {"Btn_FamilyBattleRecord", "Btn_MyBattleRecord", "Button_Back"});
}
void FamilyBattleRecordPanel::Show(const List<Ref<FamilyBattleRecordData>>& records, bool repos) {
  Enable(true);
  // Records are always shown big here: 1090 wide, with the middle and both persons of each duel
  // widened.
  m_scrollView->Show(records, true, repos);
}
void FamilyBattleRecordPanel::SetBasicInfo(const Text& point, const Text& maxWinPerson) {
  Widgets::SetText(m_root, "Label_PointCount", point);
  Widgets::SetName(m_root, "Label_WinName", maxWinPerson);
}
// Writes both tabs each time, so exactly one of them has the normal picture and the other the grey
// one. It changes only the tabs; the matching records have to be given to Show.
void FamilyBattleRecordPanel::SetCurSelectBtn(bool isFamily) {
  using Tabs = FamilyBattleSysUI;
  m_root->FindComponent<Sprite>("Btn_FamilyBattleRecord")
      ->SetSpriteName(isFamily ? Tabs::NormalTabStr : Tabs::GrayTabStr);
  m_root->FindComponent<Sprite>("Btn_MyBattleRecord")
      ->SetSpriteName(isFamily ? Tabs::GrayTabStr : Tabs::NormalTabStr);
}

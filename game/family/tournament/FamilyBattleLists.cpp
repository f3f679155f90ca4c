/*
 * Fills the rows of the tournament's lists from ready-made data. Rows of places show a picture or
 * a number, a name and points, or an empty box when nobody holds the place. A battle record shows
 * up to two lines of words and below them its duels, each with two player heads. Row sizes are
 * worked out from the measures taken when a row was constructed, so a reused row never builds on
 * its last size. The scroll views pass data down to rows, and records pass it on to their duels.
 */
#include "game/family/tournament/FamilyBattleLists.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

void BindSound(const Ref<GameObject>& root, std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) {
    // Names that this root doesn't have are passed over. The handler is empty, so a press calls
    // nothing.
    if (root->Find(button)) VNCommonFunc::AddBtnMsg(root, button, {});
  }
}

static constexpr Color white{1, 1, 1, 1};

// --- Places. The first three have a picture in place of a number.

static void SetPlace(const Ref<GameObject>& row, const char* picture, int rankNo, Color fontColor) {
  constexpr int withPicture = 3;
  auto sprite = row->FindComponent<Sprite>("Sprite_RankNo");
  auto number = row->FindComponent<Label>("Label_RankNo");
  // Place 2 shows the picture whose name ends in 2, place 5 shows the number 5, and place 0 shows
  // neither.
  sprite->Owner()->SetActive(rankNo >= 1 && rankNo <= withPicture);
  number->Owner()->SetActive(rankNo > withPicture);
  sprite->SetSpriteName(Str(picture, rankNo));
  number->SetText(Str(rankNo));
  number->SetColor(fontColor);
}

// Switches a row between its filled and its empty box; the row itself is visible either way. Null
// data means empty, and the labels are then left alone.
static void SetInfo(const Ref<GameObject>& row, const FamilyRankBoxData* data) {
  auto info = row->Find("InfoBox");
  row->SetActive(true);
  info->SetActive(data);
  row->Find("EmptyBox")->SetActive(!data);
  if (!data) return;
  for (auto [name, text] : {std::pair{"Label_FamilyName", data->FamilyName}, {"Label_Point", data->Point}}) {
    Widgets::SetText(info, name, text);
    info->FindComponent<Label>(name)->SetColor(data->FontColor);
  }
}

void FamilyRankBox::ShowInfo(const Ref<FamilyRankBoxData>& data) {
  SetInfo(m_gameObject, data.Get());
  SetRankNo(data->RankNo, data->FontColor);
}
void FamilyRankBox::SetRankNo(int rankNo, Color fontColor) {
  constexpr int lastPicture = 3, lastPlate = 8;
  SetPlace(m_gameObject, "stage_", rankNo, fontColor);
  // Places 4 to 8 have a plate behind the number; from 9 on it is hidden.
  if (rankNo > lastPicture) m_gameObject->Find("Sprite_RankBg")->SetActive(rankNo <= lastPlate);
}
void FamilyRankBox::ShowRankEmpty(int rankNo) {
  SetInfo(m_gameObject, nullptr);
  // There is no data to take a colour from, so the number is white.
  SetRankNo(rankNo, white);
}

void FamilySelfRankBox::ShowInfo(const Ref<FamilySelfRankBoxData>& data) {
  // The base fills name and points and calls the virtual SetRankNo, so the place is drawn with
  // this class's pictures and without the plate.
  FamilyRankBox::ShowInfo(data);
  Widgets::SetName(m_gameObject, "Label_PlayerName", data->PlayerName);
}
void FamilySelfRankBox::SetRankNo(int rankNo, Color fontColor) {
  // Other picture names than in the rows of families, and no plate to switch.
  SetPlace(m_gameObject, "ranking_no", rankNo, fontColor);
}

// --- Battles.

FamilyBattlePlayerHeadUI::FamilyBattlePlayerHeadUI(Ref<GameObject> head)
    : NormalPlayerHeadUI(head), m_teamLabel(head->FindComponent<Label>("Label_TeamNo")) {}
void FamilyBattlePlayerHeadUI::Show(const Ref<FamilyBattlePlayerHeadData>& data) {
  NormalPlayerHeadUI::Show(data);
  m_teamLabel->SetText(data->TeamNo);
}

FamilyBattleVSBox::FamilyBattleVSBox(Ref<GameObject> box)
    : m_gameObject(box),
      m_left(New<FamilyBattlePlayerHeadUI>(box->Find("LeftPersonBox"))),
      m_right(New<FamilyBattlePlayerHeadUI>(box->Find("RightPersonBox"))) {
  constexpr int moreInMiddle = 120, moreForPerson = 100;
  auto add = [&](const Ref<Widget>& widget, int more) {
    // Takes down the template's width before anything widens it. Show always adds to this one.
    m_parts.push_back({widget, static_cast<int>(widget->GetWidth()), more});
  };
  add(box->FindComponent<Widget>("CenterWidget"), moreInMiddle);
  for (const char* person : {"LeftPersonBox", "RightPersonBox"})
    add(box->Find(person)->FindComponent<Sprite>("Sprite_Bg1"), moreForPerson);
  BindSound(box, {"Btn_ShowBattle"});
}

void FamilyBattleVSBox::Show(const Ref<FamilyBattleVSData>& vsData, bool showBig) {
  Id = vsData->Id;
  m_gameObject->SetActive(true);
  m_left->Show(vsData->left);
  m_right->Show(vsData->right);
  Widgets::SetText(m_gameObject, "Label_Title", vsData->title);
  // Counted from the stored width each time: a middle 300 wide becomes 420 when big and 300 again
  // when small, however often it is shown.
  for (const Part& part : m_parts) part.widget->SetWidth(part.width + (showBig ? part.more : 0));
}

FamilyBattleRecordBox::FamilyBattleRecordBox(Ref<GameObject> box)
    : m_gameObject(box),
      m_battleInfoBox(box->Find("BattleInfoBox")),
      m_timeBox(box->Find("RemainTimeBox")),
      m_vsParent(m_battleInfoBox->Find("BattleRecordList")),
      m_dragWidget(box->FindComponent<Widget>("DragCollider")),
      m_vsParentDefaultPos(m_vsParent->LocalPosition().y),
      m_defaulDragHeight(static_cast<int>(m_dragWidget->GetHeight())) {}

void FamilyBattleRecordBox::SetTemplate(const Ref<GameObject>& vsPrefab) {
  // Only the first template counts. The pool of duels is made together with it, so later calls
  // don't throw away boxes that are already there.
  if (!m_vsPrefab) m_vsBoxList = {m_vsParent, m_vsPrefab = vsPrefab};
}

// A record shows either its battle or the remaining time, never both.
void FamilyBattleRecordBox::ShowPart(bool isBattle) {
  m_gameObject->SetActive(true);
  m_battleInfoBox->SetActive(isBattle);
  m_timeBox->SetActive(!isBattle);
}

void FamilyBattleRecordBox::ShowRemainTime(const Text& time) {
  constexpr int ofTime = 60;
  ShowPart(false);
  Widgets::SetText(m_timeBox, "Label_RemainTime", time);
  m_dragWidget->SetWidth(m_defaulDragHeight + ofTime);
}

void FamilyBattleRecordBox::ShowBattleRecord(const Ref<FamilyBattleRecordData>& record, bool showBig) {
  constexpr int mostWords = 2, ofWord = 60, ofDuel = 135, bigWidth = 1090, smallWidth = 750;
  ShowPart(true);
  // Further words are dropped, and the boxes of missing ones are hidden, since a reused row may
  // still show them.
  int words = std::min(record->Words.Count(), mostWords);
  for (int i = 0; i < mostWords; ++i) {
    auto box = m_battleInfoBox->Find(Str("WordBox", i));
    box->SetActive(i < words);
    if (i < words) Widgets::SetText(box, "Label_Word", record->Words[i]);
  }
  // Each word shown pushes the duels down by 60 from where the template had them; two words make
  // 120.
  m_vsParent->SetLocalPosition({0, m_vsParentDefaultPos - static_cast<float>(ofWord * words), 0});
  m_vsBoxList.Update(record->VsDataList, [=](FamilyBattleVSBox& box, const Ref<FamilyBattleVSData>& duel) {
    box.Show(duel, showBig);
  });
  // The area for dragging has to cover the whole record. Two words and three duels add 120 + 405 =
  // 525 to the template's height.
  m_dragWidget->SetSize(showBig ? bigWidth : smallWidth,
                        m_defaulDragHeight + ofWord * words + ofDuel * record->VsDataList.Count());
}

void FamilyBattleRecordsScrollView::Show(const List<Ref<FamilyBattleRecordData>>& list, bool showBig,
                                         bool repos) {
  m_gameObject->SetActive(true);
  auto fill = [&](FamilyBattleRecordBox& box, const Ref<FamilyBattleRecordData>& record) {
    // Given every time, as a row may be new and have no template yet; one that has it ignores the
    // call.
    box.SetTemplate(m_vsPrefab);
    box.ShowBattleRecord(record, showBig);
  };
  repos ? m_recordList.Show(list, fill) : m_recordList.Update(list, fill);
}

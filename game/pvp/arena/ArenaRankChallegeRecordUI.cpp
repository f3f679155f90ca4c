/*
 * Lists the battles of the past and passes clicks on them to the arena. SetRecordDialog builds the
 * window on first use and then runs through the records, and for each row calls Bind before
 * SetRecordInfo. Bind sets up the buttons and remembers a position that SetRecordInfo needs later.
 * The handlers read m_data at the click, so they follow whichever record the row shows.
 */
#include "game/pvp/arena/ArenaRankChallegeRecordUI.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/Chosen.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

static const Theme::Names names{{"judge1", "=勝"}, {"judge2", "=敗"}};

// --- A battle.

void ChallegeRecordInfoUI::Bind(Ref<IArenaRankEventCall> callBack) {
  // Rows may be filled more than once, so only the first call does anything. A second one would
  // add the handlers again and could take the replay button's shifted place for its original one.
  if (m_callBack) return;
  m_callBack = callBack;
  m_replayAt = m_recordInfoGo->Find("Button_ArenaVideo")->LocalPosition();
  AddBtnMsg(m_recordInfoGo, "Button_Revenge", {this, [this] { OnRevenge(); }});
  AddBtnMsg(m_recordInfoGo, "Button_ArenaVideo", {this, [this] { m_callBack->OnReplayBtn(m_data); }});
  AddBtnMsg(m_recordInfoGo, "Sprite_Background",
            {this, [this] { m_callBack->OnRecordInfoBtn(m_data->m_id); }});
}

void ChallegeRecordInfoUI::SetRecordInfo(const Ref<ArenaRecordData>& record) {
  m_data = record;
  auto result = m_recordInfoGo->FindComponent<Sprite>("Sprite_Result");
  result->SetSpriteName(record->m_result);
  // After the name is set, since the size is taken from the sprite now shown.
  result->MakeNaturalSize();
  const std::pair<const char*, const Text&> texts[] = {{"Label_CurrentNumValue", record->m_curNumValue},
                                                       {"Label_Level", record->m_playerLevel},
                                                       {"Label_ChallegeTime", record->m_challegeTime},
                                                       {"Label_Result", record->m_resultLabel},
                                                       {"Label_Revenge", record->m_revengeLabel}};
  for (auto& [name, text] : texts) Widgets::SetText(m_recordInfoGo, name, text);
  Widgets::SetName(m_recordInfoGo, "Label_PlayerName", record->m_playerName);
  // The box for the level is a child of the label, so it is looked for there and not from the top
  // of the row.
  auto levelBox = m_recordInfoGo->Find("Label_Level")->FindComponent<Sprite>("Sprite");
  PubMethod::ShowPlayerHeadBox(record->head_icon_id_, m_recordInfoGo->FindComponent<Sprite>("Sprite_RoleBG"),
                               levelBox, nullptr);
  auto icon = m_recordInfoGo->FindComponent<TextureWidget>("Sprite_Role");
  icon->SetMainTexture(nullptr);
  icon->SetMaterial(PubMethod::GetPlayerIconMaterialByName(record->m_icon));
  m_recordInfoGo->FindComponent<Sprite>("Sprite_Revenge")->SetSpriteName(record->m_revengeSprite);
  // The button also appears for a revenge that can't be taken now; only NoReason or a record
  // without m_showReveng hides it.
  ShowRevengeButton(record->m_revengeFlag != ArenaRevenge::NoReason && record->m_showReveng);
}

// Alone, the replay's button stands in the middle of the row.
void ChallegeRecordInfoUI::ShowRevengeButton(bool show) {
  m_recordInfoGo->Find("Button_Revenge")->SetActive(show);
  // Alone, the button keeps its x and goes to height 0; beside the other it returns to the place
  // Bind remembered, which matters when a row is used for another record.
  m_recordInfoGo->Find("Button_ArenaVideo")->SetLocalPosition(show ? m_replayAt : Vec3{m_replayAt.x, 0, 0});
}

// Stricter than the test that shows the button: a visible button does nothing unless the flag is
// MayBeTaken.
void ChallegeRecordInfoUI::OnRevenge() {
  if (m_data->m_showReveng && m_data->m_revengeFlag == ArenaRevenge::MayBeTaken)
    m_callBack->OnRevengeBtn(m_data->m_id);
}

// --- All of them.

void ArenaRankChallegeRecordUI::Build() {
  m_recordDialog = PubMethod::OnScreen("ArenaRankSys/ArenaChallegeRecordUI");
  m_recordList =
      CellsOf<ChallegeRecordInfoUI>(m_recordDialog->Find("RecordPanel"), "ArenaRankSys/RecordInfo");
  // Closing only hides the window, so the next call finds it built and goes straight to filling
  // the rows.
  for (const char* name : {"Sprite_CloseBtn", "Sprite_CloseBg"})
    AddBtnMsg(m_recordDialog, name, {this, [this] { m_recordDialog->SetActive(false); }});
}

void ArenaRankChallegeRecordUI::SetRecordDialog(const List<Ref<ArenaRecordData>>& records) {
  if (!m_recordDialog) Build();
  m_recordDialog->SetActive(true);
  m_recordList.Show(records, [this](ChallegeRecordInfoUI& row, const Ref<ArenaRecordData>& record) {
    // Has to come first: SetRecordInfo places the replay button with m_replayAt, which Bind reads.
    row.Bind(m_callback);
    row.SetRecordInfo(record);
  });
  // The label may be absent from the template, so it is tested; where it exists it shows only for
  // an empty list.
  if (auto none = m_recordDialog->Find("Label_None")) none->SetActive(records.Count() == 0);
  // Opening again goes through OnShowBattleRecord and not through the records at hand. The lambda
  // holds its own copy of m_callback and so doesn't need this object.
  Visit::OpensAgain(m_recordDialog,
                    {VornCore::GetInstance().Get(), [system = m_callback] { system->OnShowBattleRecord(); }});
}

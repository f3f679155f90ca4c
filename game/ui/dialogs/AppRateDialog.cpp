/*
 * Builds the window once and reuses it for each question. ShowUI stores the two callbacks and
 * clears the stars, a star click records the count, and OK hands that count to the caller. Closing
 * hides the window and drops the callbacks without an answer.
 */
#include "game/ui/dialogs/AppRateDialog.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Label.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

CLIENT_TABLE(AppRateDataMap);

// One line, without a header.
void AppRateDataMap::SetMapCsv(List<Text> rows) {
  // Without a line the defaults stay, such as 4 for jumpStarCnt.
  if (!rows.Count()) return;
  Cells cells(rows[0]);
  title = cells.GetText(0);
  content = cells.GetText(1);
  jumpStarCnt = cells.GetInt(2);
}

AppRateDialog::AppRateDialog() : m_root(PubMethod::OnScreen("PublicDialog/AppRateDialog")) {
  if (!m_root) return;
  for (int i = 0; i < 5; ++i) {
    // The children must be named "0" to "4", because OnClickStar reads the index back from the
    // name.
    auto star = m_root->ChildByPath(Str("Stars/", i));
    VNCommonFunc::AddBtnMsg(star, {this, &AppRateDialog::OnClickStar});
    m_stars.Add(star);
  }
  if (auto table = VNLocalDataManager::GetLocalDataMap<AppRateDataMap>()) {
    Widgets::SetText(m_root, "Label_Title", table->title);
    Widgets::SetText(m_root, "Label_Content", table->content);
  }
  VNCommonFunc::AddBtnMsg(m_root, "Btn_OK", {this, &AppRateDialog::OnClickOK});
  VNCommonFunc::AddBtnMsg(m_root, "Btn_Close", {this, &AppRateDialog::OnClickClose});
  SetupStartCnt(0);
}

void AppRateDialog::SetupStartCnt(int cnt) {
  for (int i = 0; i < m_stars.Count(); ++i) m_stars[i]->Find("Background")->SetActive(i < cnt);
}

void AppRateDialog::ShowUI(Callback<int> onClickOK, Callback<int> onClickStar) {
  if (!m_root) return;
  m_onClickOK = onClickOK;
  m_onClickStar = onClickStar;
  m_curSelectStarCnt = 0;
  SetupStartCnt(0);
  m_root->SetActive(true);
}

void AppRateDialog::OnClickStar(Ref<GameObject> star) {
  // Star "3" gives index 3 and lights four stars. A name that is no number counts as the first
  // star.
  int index = ParseInt32(star->Name()).value_or(0);
  m_curSelectStarCnt = index + 1;
  SetupStartCnt(m_curSelectStarCnt);
  m_onClickStar(index);
}

void AppRateDialog::OnClickOK(Ref<GameObject>) {
  // Copied because HideUI clears the callbacks.
  auto answer = m_onClickOK;
  int stars = m_curSelectStarCnt;
  // With no star chosen the window and its callbacks stay: the caller hears 0, and the player can
  // still choose.
  if (stars > 0) HideUI();  // first: the answer may open another dialog
  answer(stars);
}

void AppRateDialog::HideUI() {
  m_onClickOK.Clear();
  m_onClickStar.Clear();
  if (m_root) m_root->SetActive(false);
}

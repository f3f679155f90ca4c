/*
 * Puts up a dialog with the new rank, the old one, the distance between them and a reward. Each
 * Show takes down what is there and fills a fresh copy; a click on Btn_CloseBg ends in the same
 * Destroy.
 */
#include "game/battle/results/RankNoUpDialog.h"

#include "engine/ui/Label.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

void RankNoUpDialog::Init() {
  if (m_dialogGO) return;
  m_dialogGO = PubMethod::OnScreen("PublicDialog/RankNoUpDialog");
  VNCommonFunc::AddBtnMsg(m_dialogGO, "Btn_CloseBg", {this, [this] { Destroy(); }});
}

void RankNoUpDialog::Show(int rewardCount, int nowRankNo, int preRankNo) {
  Destroy();  // the rise stands behind the rank's digits, wherever these end
  Init();
  if (!m_dialogGO) return;
  auto now = m_dialogGO->FindComponent<UISpriteLabel>("NowRankNo");
  now->SetText(ToText(nowRankNo));
  m_dialogGO->FindComponent<UISpriteLabel>("PreRankNo")->SetText(ToText(preRankNo));
  // Only the distance is written, without its direction: from 12 to 9 and from 9 to 12 both give
  // "3)".
  Widgets::SetText(m_dialogGO, "Label_UpCount", Str(std::abs(nowRankNo - preRankNo), ")"));
  Widgets::SetText(m_dialogGO, "Label_Count", ToText(rewardCount));
  auto rise = m_dialogGO->Find("UpBox");
  // The width is added to where the box stands, so the digits must be set before and a box must be
  // moved only once.
  rise->SetLocalPosition(rise->LocalPosition() + Vec3{static_cast<float>(now->GetTotalSpriteWidth()), 0, 0});
}

void RankNoUpDialog::Destroy() {
  ::Destroy(m_dialogGO);
}

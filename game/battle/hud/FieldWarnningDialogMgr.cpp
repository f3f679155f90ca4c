/*
 * Plays a warning's banner, then leaves its button if it has one, and then answers the caller. The
 * manager looks up the row and keeps one screen; the screen's Show either starts a banner, whose
 * end comes through m_clock, or goes straight on to button and answer. Both ways end in
 * HandleCallBack, which empties m_callback before it calls it.
 */
#include "game/battle/hud/FieldWarnningDialogMgr.h"

#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenAlpha.h"
#include "game/battle/hud/FieldWarnningDataMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

static const Theme::Names names{{"bosscoming_button", "Btn_Quiet"}, {"bosscoming_button_1", "Btn_Quiet"}};

FieldWarnningDialogUI::FieldWarnningDialogUI()
    : m_root(GameObject::Create("FieldWarnningDialogRoot", VornCore::GetInstance()->GetUICameraGO())),
      m_clock(m_root->Add<Panel>()) {
  constexpr int overTheBattle = 44;
  m_root->SetLayer(m_root->Parent() ? m_root->Parent()->Layer() : m_root->Layer());
  m_clock->SetDepth(overTheBattle);
}

void FieldWarnningDialogUI::Show(Ref<FieldWarnningData> newData, Callback<> newCallback) {
  while (m_callback) HandleCallBack();  // the battle may answer with yet another warning
  m_data = newData;
  m_callback = newCallback;
  Enable(static_cast<bool>(m_data));
  // The end of the banner before is still due and would otherwise cut this one short.
  m_clock->CancelCalls();
  if (m_banner) m_banner->SetActive(false);
  if (m_btnAndTips) m_btnAndTips->SetActive(false);
  // True means that OnDialogEnd will answer later; answering here too would let the battle go on
  // under the banner.
  if (m_data && ShowDialog()) return;
  if (m_data) ShowBtn();
  HandleCallBack();
}

// It plays at real speed, however fast the battle goes.
bool FieldWarnningDialogUI::ShowDialog() {
  // A boss needs none: one sees him come, and rage (BossEntrance).
  if (m_data->showType == EFieldWarnningShowType::None ||
      m_data->showType == EFieldWarnningShowType::BossComing ||
      m_data->showType == EFieldWarnningShowType::Upgrade)
    return false;
  // The path ends in the name of the enum's value, so the two have to be renamed together.
  Text path = Str("FieldWarnningDialog/FieldWarnningDialog_", NameOf(m_data->showType));
  m_banner = m_banners.Find(path);
  // Built once for each path, and only hidden after it has played.
  if (!m_banner) m_banners.Set(path, m_banner = PubMethod::GetInstanceGObyPath(path, m_root));
  if (!m_banner) return false;
  m_banner->SetActive(true);
  if (auto target = m_banner->FindComponent<Label>("Label_Target")) {
    target->SetText(m_data->warnningText);
    target->Owner()->SetActive(!m_data->warnningText.IsEmpty());
  }
  auto clips = m_banner->First<ClipPlayer>();
  // Without a clip it stands for one second.
  float seconds = clips && clips->GetClip() ? clips->GetClip()->GetLength() : 1;
  PubMethod::IgnoreTimeScale(m_banner);
  // The banner ignores the battle's speed but the clock doesn't, so the time is scaled: 2 seconds
  // at threefold speed are 6 on the clock. The speed is read once, at the start.
  m_clock->After(seconds * Clock::TimeScale(), {this, &FieldWarnningDialogUI::OnDialogEnd});
  return true;
}

void FieldWarnningDialogUI::OnDialogEnd() {
  m_banner->SetActive(false);
  // Before the answer: that may call Show with another warning, and the button would then be set
  // from the wrong data.
  ShowBtn();
  HandleCallBack();
}

// --- What stays: a button, and the tip behind it.

void FieldWarnningDialogUI::ShowBtn() {
  if (!m_data->showBtn) return;
  if (!m_btnAndTips) {
    m_btnAndTips = PubMethod::GetInstanceGObyPath("FieldWarnningDialog/FieldWarnningBtnAndTips", m_root);
    if (!m_btnAndTips) return;
    // Bound once, when the button is made. Bound at each warning, one touch would open the tip and
    // close it again.
    VNCommonFunc::AddBtnMsg(m_btnAndTips, "FieldWarnningBtn", {this, [this] { ShowTips(); }});
  }
  Widgets::SetText(m_btnAndTips, "Label_Tips", m_data->tipsText);
  m_btnAndTips->Find("FieldWarnningTips")->SetActive(false);
  m_btnAndTips->SetActive(true);
}

void FieldWarnningDialogUI::ShowTips() {
  auto tips = m_btnAndTips->Find("FieldWarnningTips");
  tips->SetActive(!tips->IsActive());
  m_btnAndTips->FindComponent<Sprite>("FieldWarnningBtn")
      ->SetSpriteName(tips->IsActive() ? "bosscoming_button_1" : "bosscoming_button");
}

void FieldWarnningDialogUI::HandleCallBack() {
  // Emptied first, so a callback that asks for the next warning doesn't find itself still waiting,
  // and none is called twice.
  std::exchange(m_callback, nullptr)();
}

void FieldWarnningDialogUI::Enable(bool enable) {
  if (m_root) m_root->SetActive(enable);
}

void FieldWarnningDialogUI::Destroy() {
  // The banners were made under m_root and go with it.
  m_banners.Clear();
  ::Destroy(m_root);
}

// --- Their owner.

void FieldWarnningDialogMgr::Show(Text id, Callback<> callback) {
  constexpr const char* key = "FieldWarnningDialogUI";
  auto table = VNLocalDataManager::GetLocalDataMap<FieldWarnningDataMap>();
  // The screen's object can be gone while the screen is still held here; then a new one is made
  // and given to the cache.
  if (!m_fieldWarnningDialogUi || !m_fieldWarnningDialogUi->gameObject()) {
    m_fieldWarnningDialogUi = New<FieldWarnningDialogUI>();
    InteractedSysUiCacheMgr::GetInstance()->AddCacheUi(ESubSys::FIELD, m_fieldWarnningDialogUi, key);
  }
  // An unknown id, or no table, gives no data: all is hidden and the caller is answered at once.
  m_fieldWarnningDialogUi->Show(table ? table->GetDataById(id) : nullptr, callback);
}

void FieldWarnningDialogMgr::Enable(bool enable) {
  if (m_fieldWarnningDialogUi) m_fieldWarnningDialogUi->Enable(enable);
}
void FieldWarnningDialogMgr::Fade(float seconds, float alpha) {
  auto screen = m_fieldWarnningDialogUi ? m_fieldWarnningDialogUi->gameObject() : nullptr;
  if (screen) TweenAlpha::Begin(screen, seconds, alpha);
}
void FieldWarnningDialogMgr::Destroy() {
  // Showing nothing also answers whoever is still waiting.
  if (m_fieldWarnningDialogUi && m_fieldWarnningDialogUi->gameObject())
    m_fieldWarnningDialogUi->Show(nullptr, nullptr);
}

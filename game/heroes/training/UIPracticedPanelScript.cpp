/*
 * Shows the platforms one page at a time and hands each frame, each second and each answer of the
 * server on to the items of that page. Turning a page destroys its items and builds new ones from
 * the table. For handing out experience, showTipsPanel works out the amount and keeps it with the
 * platform's number, and OnConfirm uses both afterwards. CalculateExp and GetCurExp do the sums
 * for the dialog and for the plates.
 */
#include "game/heroes/training/UIPracticedPanelScript.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "game/core/SystemMessage.h"
#include "game/core/VornCore.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/heroes/training/UIPracticedItemScript.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using namespace VNCommonFunc;

UIPracticedPanelScript::UIPracticedPanelScript() : UIBase("PracticedSys/PracticedPanel") {
  Bind("Button_Left", &UIPracticedPanelScript::OnLeft);
  Bind("Button_Right", &UIPracticedPanelScript::OnRight);
  Bind("Button_Back", &UIPracticedPanelScript::OnBack);
  Bind("Button_Info", &UIPracticedPanelScript::OnInfo);
  Bind("PanelInfo/Button_Close", &UIPracticedPanelScript::OnCloseInfo);
  Bind("PanelTips/Button_Close", &UIPracticedPanelScript::OnCloseTips);
  Bind("PanelTips/Button_Cancel", &UIPracticedPanelScript::OnCloseTips);
  Bind("PanelTips/Button_Confirm", &UIPracticedPanelScript::OnConfirm);
  OnCloseInfo();
  OnCloseTips();
  // The last page is the highest page number of any row; numbers without a row are skipped. An
  // empty table leaves it at 1, which Turn needs for a valid range.
  for (int i = 1; i <= getPracticedDataCount(); ++i) {
    if (auto row = getPracticedData(i)) m_maxPage = std::max(m_maxPage, row->page_);
  }
}

void UIPracticedPanelScript::Bind(const char* button, void (UIPracticedPanelScript::*method)()) {
  // Both dialogs have a Button_Close, so a name with a slash is looked up inside its dialog first.
  // Just one slash is understood; further parts would be ignored.
  auto names = Text(button).Split("/");
  auto object = m_root->Find(names[0]);
  if (names.Count() > 1) object = object->Find(names[1]);
  AddBtnMsg(object, {this, [=, this](Ref<GameObject>) { (this->*method)(); }}, Trigger::OnClick,
            AudioType::MaxCount);
}

void UIPracticedPanelScript::DropItems() {
  for (auto item : m_items) item->Destroy();
  m_items.Clear();
}

void UIPracticedPanelScript::Destroy() {
  DropItems();
  UIBase::Destroy();
}

// --- Platforms.

void UIPracticedPanelScript::showItemsByPage(int page) {
  m_currentPage = page;
  m_root->Find("Button_Left")->SetActive(page > 1);
  m_root->Find("Button_Right")->SetActive(page < m_maxPage);
  // Items own objects in the scene besides their plates, so they are destroyed one by one before
  // the list is filled anew.
  DropItems();
  for (int i = 1; i <= getPracticedDataCount(); ++i) {
    auto row = getPracticedData(i);
    if (!row || row->page_ != page) continue;
    auto item = New<UIPracticedItemScript>(m_root->Find("Con_Tables"));
    item->setLocalData(row);
    m_items.Add(item);
  }
}

void UIPracticedPanelScript::Turn(int pages) {
  // Turning past an end stays there: from page 1, -1 gives 0, which becomes 1 again.
  showItemsByPage(std::clamp(m_currentPage + pages, 1, m_maxPage));
}

void UIPracticedPanelScript::refreshServerData(int platform) {
  // A platform of another page matches nothing here. It needs no refresh, since its item reads the
  // state when its page is built.
  for (auto item : m_items) {
    if (item->getLocalData()->guid_ == platform) item->refreshServerData();
  }
}

void UIPracticedPanelScript::update() {
  for (auto item : m_items) item->update();
}
void UIPracticedPanelScript::updateByMinutes() {
  for (auto item : m_items) item->refreshPlayerInfo();
}

int UIPracticedPanelScript::PlatformOf(const Ref<GameObject>& object) {
  auto item = m_items.Find([&](auto& item) { return item->HasAvatar(object); });
  return item ? item->getLocalData()->guid_ : 0;
}

// --- Buttons and dialogs.

void UIPracticedPanelScript::OnBack() {
  SendSystemMessage(PracticedSys::EXIT_SYSTEM);
}

void UIPracticedPanelScript::OnInfo() {
  m_root->Find("PanelInfo")->SetActive(true);
}
void UIPracticedPanelScript::OnCloseInfo() {
  m_root->Find("PanelInfo")->SetActive(false);
}
void UIPracticedPanelScript::OnCloseTips() {
  m_root->Find("PanelTips")->SetActive(false);
}

bool UIPracticedPanelScript::HasDialog() const {
  return m_root->Find("PanelInfo")->IsActive() || m_root->Find("PanelTips")->IsActive();
}

void UIPracticedPanelScript::showTipsPanel(int platform) {
  constexpr int rises = 3582, stays = 10777;
  auto state = PracticedSys::GetItemState(platform);
  auto hero = state ? game_client_->card_bag_->getGameCard(state->card_sid_) : nullptr;
  // Without a state or a hero the dialog is left as it was.
  if (!hero) return;
  int newLevel = 0, level = hero->game_card_->card_level_;
  CalculateExp(state, m_exp, newLevel);
  m_platformId = platform;
  auto dialog = m_root->Find("PanelTips");
  dialog->SetActive(true);
  Widgets::SetText(dialog, "Label_Tips",
                   newLevel > level ? Lang(rises, {m_exp, hero->card_data_->cardName_, level, newLevel})
                                    : Lang(stays, {m_exp, hero->card_data_->cardName_, level}));
}

void UIPracticedPanelScript::OnConfirm() {
  // Just the platform's number is sent, not the amount; m_exp merely decides about the sound.
  VornCore::HandleGMCmd(Str("settlePractice ", m_platformId));
  if (m_exp > 0) PubMethod::PlaySound(AudioType::Card_GetExp);
  OnCloseTips();
}

// --- Experience.

void UIPracticedPanelScript::CalculateExp(const Ref<SRolePlatform>& platform, int& gain, int& newLevel) {
  constexpr int secondsOfMinute = 60;
  gain = newLevel = 0;
  auto hero = game_client_->card_bag_->getGameCard(platform->card_sid_);
  auto player = game_client_->player_;
  auto row = player ? getPlayerExpData(player->player_level_) : nullptr;
  if (!hero || !row) return;
  auto seconds = static_cast<std::int64_t>(getDateSec() - static_cast<double>(platform->begin_time_));
  // Only whole minutes count: 150 seconds at 20 a minute give 2 * 20 = 40. A start that lies in
  // the future gives 0, not a loss.
  auto raw = static_cast<float>(std::max<std::int64_t>(seconds / secondsOfMinute, 0) * platform->minute_exp_);
  float remaining = raw;
  newLevel = hero->game_card_->card_level_;
  GetCurExp(hero->game_card_->card_exp_, row->card_level_max_, remaining, newLevel);
  // GetCurExp leaves in remaining what the hero could not take, so the difference is what he
  // really gains.
  gain = static_cast<int>(raw - remaining);
}

// Pours the experience into level after level. Say a hero of level 5 has 80 of 100, the limit is
// 6, level 6 needs 120 and 150 are to be given: 20 complete level 5, 120 fill level 6, and 10
// remain, so 140 are gained. At the limit the bar can still fill, but the level no longer rises. A
// level without a row ends the loop too and leaves the rest in remaining.
void UIPracticedPanelScript::GetCurExp(float currentExp, int maxLevel, float& remaining, int& level) {
  while (auto row = getCardExpData(level)) {
    float need = row->next_exp_ - currentExp;
    if (remaining < need) {
      remaining = 0;
      return;
    }
    remaining -= need;
    if (level >= maxLevel) return;
    ++level;
    currentExp = 0;
  }
}

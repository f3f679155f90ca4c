/*
 * Shows the slot machine: six reels, the rewards of the turn and a figure that rejoices. A button
 * sends a command, the answer comes in through Spin, and UpdateSysUI moves the reels each frame
 * until all stand; then it shows the rewards and the next buttons. The reels before m_specials are
 * lucky and stay put when the others spin again. OnGetReward clears the window for the next turn.
 */
#include "game/minigames/slots/SlotsSysUI.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Answer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/minigames/slots/SlotsLine.h"
#include "game/native/Client.h"
#include "game/native/config/MiniGameData.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int tiers = 7;  // from no lucky symbol to one on each reel
constexpr const char* model = "Xiaoqiao";

// What so many lucky symbols bring.
class SlotReward : public Shared {
 public:
  explicit SlotReward(Ref<GameObject> row)
      : m_row(row), m_icons(CellsOf<ItemNormalUI>(row->Find("rewards"), "SlotsSys/PrizeItem")) {}

  void Show(int num) {
    Widgets::SetText(m_row, "numLabel", Str(Lang(3083), num));  // "Hits: (a number follows)"
    auto items = PubMethod::GetItemNormalDataList(getSlotReward(num));
    m_icons.Show(items, [](ItemNormalUI& icon, const Ref<ItemNormalData>& item) {
      icon.Show(item);
      icon.HideItemName();
      ShowTipsWhileHeld(&icon);
    });
  }

 private:
  Ref<GameObject> m_row;
  CellPool<ItemNormalUI> m_icons;
};

class SlotsRulePanel : public UIBase {
 public:
  // Lists what 0 to 6 lucky symbols bring, a row for each number.
  explicit SlotsRulePanel(Ref<GameObject> parent) : UIBase("SlotsSys/SlotsRulePanel", parent) {
    AddBtnMsg(m_root, "Sprite_CloseBtn", {this, [this] { Destroy(); }});
    auto numbers = List<int>::New();
    for (int num = 0; num < tiers; ++num) numbers.Add(num);
    CellsOf<SlotReward>(m_root->Find("RewardList"), "SlotsSys/SlotsReward").Show(numbers);
  }
};

}  // namespace

// --- Building and leaving.

SlotsSysUI::SlotsSysUI() : UIBase("SlotsSys/SlotsSys") {
  Ref<GameObject> reels = m_root->Find("rewards");
  // Spin takes an offset for each of these lines, so there may be no more of them than RandomArray
  // makes.
  for (int i = 0; i < reels->ChildCount(); ++i) m_lines.Add(New<SlotsLine>(reels->Child(i)));
  m_grid = CellsOf<ItemNormalUI>(m_root->Find("Grid"), "SlotsSys/RewardSlotsItemPrtfab");
  AddBtnMsg(m_root, "Button_Back", {this, [] { PubMethod::ToLobby(); }});
  AddBtnMsg(m_root, "Btn_Enter", {this, [this] { OnPlay(); }});
  AddBtnMsg(m_root, "Btn_Reset", {this, [this] { OnReset(); }});
  AddBtnMsg(m_root, "Btn_GetReward", {this, [this] { OnGetReward(); }});
  AddBtnMsg(m_root, "IsAutomatch", {this, [this] { OnToggle(); }});
  AddBtnMsg(m_root, "Btn_Rule", {this, [this] { OnRule(); }});
  auto back = game_client_->backflow_info;
  // The same conditions as for the half price in SlotsSys, but without its limit on the number of
  // resets.
  m_root->Find("favorableLabel")->SetActive(back->is_open == 1 && back->logout_days_ >= back->level2Days);
  m_root->Find("FXU_SlotsSys")->SetActive(false);
  IsClickEnter(true);
  CreatePlayer();
}

void SlotsSysUI::Destroy() {
  // The figure and the camera are let go one by one before the window. The camera was made without
  // a parent, so it isn't part of the window's tree.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  ::Destroy(std::exchange(m_camera, nullptr));
  UIBase::Destroy();
}

// Sets which of the two is seen: the play button between turns, the other while a turn is open.
void SlotsSysUI::IsClickEnter(bool isEnter) {
  m_root->Find("Btn_Enter")->SetActive(isEnter);
  m_root->Find("EnterLater")->SetActive(!isEnter);
}

void SlotsSysUI::LetTouch(std::initializer_list<const char*> buttons, bool isOn) {
  // Only the collider is switched, so the button stays visible but takes no touch.
  for (const char* button : buttons) m_root->Find(button)->Get<BoxCollider2D>()->SetEnabled(isOn);
}

// --- What one has.

void SlotsSysUI::SetLeftNum(int playNum, int resetNum, int coinNum) {
  m_playNum = playNum;
  m_resetNum = resetNum;
  m_coinNum = coinNum;
  auto show = [](Ref<GameObject> group, const char* label, int number) {
    Widgets::SetText(group, label, Str(std::max(number, 0)));
  };
  Ref<GameObject> button = m_root->Find("Btn_Reset");
  show(m_root, "NumberLabel", playNum);
  show(m_root->Find("Numbers"), "resetLabel", resetNum);
  show(button, "resetLabel", resetNum);
  Widgets::SetPrice(button, "CoinLabel", ECostType_Money, coinNum);
  // The button shows the number of free resets while there are some, and the price once they are
  // used up.
  button->Find("resetLabel")->SetActive(resetNum > 0);
  button->Find("CoinLabel")->SetActive(resetNum < 1);
  button->Get<Answer>()->SetEnabled(resetNum < 1);  // from now on it costs something
}

void SlotsSysUI::SetRewardLst() {
  m_grid.Show(PubMethod::GetItemNormalDataList(m_rewards),
              [](ItemNormalUI& icon, const Ref<ItemNormalData>& item) {
                icon.Show(item);
                icon.HideItemName();
              });
}

// --- The reels.

List<int> SlotsSysUI::RandomArray(int count) {
  constexpr int reels = reelsOfSlots, symbols = 6;
  auto offsets = List<int>::New();
  // Offset 0 leaves a reel at rest, which shows the lucky symbol; 1 to 5 show another. A count of
  // 2 may give 0, 0, 3, 1, 5, 2, so the lucky reels are always the first ones.
  for (int i = 0; i < reels; ++i) offsets.Add(i < count ? 0 : RandomInt(1, symbols));
  return offsets;
}

void SlotsSysUI::ShowResult(int specials, const List<int>& offsets, Rewards list) {
  // Makes Spin set the reels on their end at once instead of rolling them.
  m_isPlayAni = false;
  Spin(specials, offsets, list, false);
}

// They stop one after the other, and the lucky ones of before stay as they are.
void SlotsSysUI::Spin(int specials, const List<int>& offsets, Rewards list, bool hasMore) {
  int rings = 2;
  // Here m_specials is still the count before this spin, so it must be read before the next line
  // changes it. With 2 lucky reels, the third to the sixth get 2, 3, 4 and 5 rings, and each stops
  // after the one before.
  for (int i = m_specials; i < m_lines.Count(); ++i) m_lines[i]->Roll(rings++, offsets[i]);
  m_specials = specials;
  m_rewards = list;
  m_hasNewSpecial = hasMore;
  m_hasStarted = true;
  if (m_isPlayAni)
    return LetTouch({"Btn_Reset", "Btn_GetReward", "Btn_Rule"}, false);  // until the reels stand
  for (const auto& line : m_lines) line->ShowResult();
  // No reel is rolling now, so this call finishes the turn right away.
  UpdateSysUI();
}

void SlotsSysUI::UpdateSysUI() {
  // Between spins this runs each frame, and it is what frees the buttons that Spin has locked.
  if (!m_hasStarted) return LetTouch({"Btn_Reset", "Btn_GetReward", "Btn_Rule"}, true);
  for (const auto& line : m_lines) line->Update();
  if (m_lines.FindIndex([](const Ref<SlotsLine>& line) { return line->IsRolling(); }) >= 0) return;
  // All reels stand. Clearing the flag makes the steps below run once, and the rewards appear only
  // now, so they don't give the result away.
  m_hasStarted = false;
  IsClickEnter(false);
  SetRewardLst();
  // With all six lucky there is nothing left to spin again.
  LookUsable(m_root->Find("Btn_Reset"), m_specials < m_lines.Count(), "button4");
  PlayerLove();
  m_root->Find("FXU_SlotsSys")->SetActive(m_specials == m_lines.Count());
}

// --- Buttons.

void SlotsSysUI::OnPlay() {
  if (m_playNum < 1) return Toast(3081);  // "No plays left today"
  // A first spin is always shown rolling; the switch for skipping counts only for resets.
  m_isPlayAni = true;
  LetTouch({"Btn_Enter", "Btn_Rule"}, false);
  VornCore::HandleGMCmd("playSlot");
}

void SlotsSysUI::OnReset() {
  // While free resets are left the price is 0, so no diamonds are needed. The answer arrives
  // through Spin, as after a play.
  auto terms = Terms()
                   .Need(m_specials < m_lines.Count(), Lang(3082))  // "All six have hit: take the reward"
                   .Take(ECostType_Money, m_resetNum > 0 ? 0 : m_coinNum);
  if (terms.TellLack()) return;
  m_isPlayAni = !m_skipsReels;
  LetTouch({"Btn_Reset", "Btn_GetReward", "Btn_Rule"}, false);
  VornCore::HandleGMCmd("resetSlot");
}

void SlotsSysUI::OnGetReward() {
  if (!m_skipsReels) OnToggle();
  VornCore::HandleGMCmd("rewardSlot");
  m_root->Find("FXU_SlotsSys")->SetActive(false);
  if (m_rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(m_rewards, false);
  // With 0 lucky reels the next Spin rolls all of them.
  m_specials = 0;
  for (const auto& line : m_lines) line->Rest();
  // A new list, not a cleared one, so the list just handed to the dialog keeps its rewards.
  m_rewards = Rewards::New();
  SetRewardLst();
  IsClickEnter(true);
  // OnPlay locked this button, and it becomes free again only here.
  LetTouch({"Btn_Enter"}, true);
}

void SlotsSysUI::OnToggle() {
  m_skipsReels = !m_skipsReels;
  m_root->Find("IsAutomatch")->Find("Sprite")->SetActive(m_skipsReels);
}

void SlotsSysUI::OnRule() {
  New<SlotsRulePanel>(m_root);
}

// --- The figure.

void SlotsSysUI::CreatePlayer() {
  m_camera = PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr);
  // The figure is drawn by its own camera into a texture, and this widget shows that texture.
  GetComponentByName<TextureWidget>(m_root, "TextureRole")
      ->SetMainTexture(m_camera->First<Camera>()->GetTargetTexture());
  auto clips = List<Ref<Clip>>::New();
  for (const char* move : {"_Panel_Idle", "_Panel_Love"}) {
    // A move without a clip is left out, which is why PlayerLove asks for its clip again.
    if (auto clip = PubMethod::GetSystemCommonAnimClip(model, move)) clips.Add(clip);
  }
  m_player = CharacterAnimPlayer::OfHero(model, clips, "TextureRole");
  m_player->ShowAsCard(m_camera);
  m_player->Play(Str(model, "_Panel_Idle"));
}

void SlotsSysUI::PlayerLove() {
  // Rejoices only over a new lucky symbol, and not while the last joy is still playing.
  if (!m_hasNewSpecial || !m_isIdle) return;
  // CalmDown takes the length of this clip without a check, so it must not be started when the
  // clip is missing.
  if (!PubMethod::GetSystemCommonAnimClip(model, "_Panel_Love")) return;
  m_isIdle = false;
  m_player->CrossFade(Str(model, "_Panel_Love"), 0.2f);
  m_root->Get<Panel>()->StartTask({this, &SlotsSysUI::CalmDown});
}

Task SlotsSysUI::CalmDown() {
  // Waits for the whole clip before going back to idle; until then m_isIdle holds off another
  // start.
  co_await Seconds(PubMethod::GetSystemCommonAnimClip(model, "_Panel_Love")->GetLength());
  m_player->CrossFade(Str(model, "_Panel_Idle"), 0.1f);
  m_isIdle = true;
}

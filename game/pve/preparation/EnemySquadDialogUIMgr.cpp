/*
 * Shows an opponent before a battle: head, level, name, fight number, VIP badge and up to six
 * heroes. The manager creates the window on first use and hands it the data with the action that
 * starts the fight. The window keeps both until the next SetData, because the fight button and the
 * taps on heroes read them later. Closing just disables the window, so the same six hero views are
 * filled again next time.
 */
#include "game/pve/preparation/EnemySquadDialogUIMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

namespace {

constexpr int places = 6;
constexpr float scaleOfHead = 0.9f;
constexpr Vec3 doubleTipsAt{0, 145, 0};

}  // namespace

EnemySquadDialogUI::EnemySquadDialogUI() : UIBase("ExpeditionSys/EnemySquadDialog") {
  for (const char* way : {"Btn_CloseBg", "Btn_Close"})
    AddBtnMsg(m_root, way, {this, [this] { Enable(false); }});
  AddBtnMsg(m_root, "Btn_Fight", {this, [this] { OnFight(); }});
  for (int i = 0; i < places; ++i) {
    auto hero = New<EnemySquadMemberUI>(m_root->Find("EnemyList"), scaleOfHead);
    // The index is captured by value, so each tap finds its own hero in m_heros. The order of
    // adding must therefore match the order of the places.
    AddBtnMsg(hero->GetBoxGO(), {this, [this, i] { ShowCardTips(i); }});
    m_heros.Add(hero);
  }
  DoubleRevenueSys::Mark(m_root, "DoubleRevenueTipsCircleDown", GameClient::ELimitSystemType_Expedition,
                         doubleTipsAt);
  // Stays hidden until SetData has something to show.
  Enable(false);
}

void EnemySquadDialogUI::SetData(Ref<EnemySquadDialogData> data, Callback<> action) {
  m_data = data;
  m_fightAction = action;
  Enable(true);
  auto icon = m_root->FindComponent<TextureWidget>("Sprite_LeadIcon");
  // The texture is cleared because the picture comes with the material that is set next.
  icon->SetMainTexture(nullptr);
  icon->SetMaterial(PubMethod::GetPlayerIconMaterialByName(data->m_playerIcon));
  PubMethod::ShowPlayerHeadBox(data->headIcon_id_, m_root->FindComponent<Sprite>("Sprite_BackGroundQuality"),
                               m_root->FindComponent<Sprite>("Sprite_LevelBg"),
                               m_root->FindComponent<Sprite>("Sprite_VipBg"));
  Widgets::SetText(m_root, "Label_Level", Str(data->m_playerLevel));
  Widgets::SetName(m_root, "Label_Name", data->m_playerName);
  m_root->FindComponent<UISpriteLabel>("FightNumLabel")->SetText(Str(data->m_fightNum));
  SetVipLevel(data->m_playerVipLevel);
  for (int i = 0; i < places; ++i) {
    // Each place is hidden first, and the member's SetData switches it on again. With four heroes,
    // places 4 and 5 stay hidden and keep nothing visible of an earlier opponent. Heroes beyond
    // the sixth aren't shown.
    m_heros[i]->Hide();
    if (i < data->enemySquadMemberDatas.Count()) m_heros[i]->SetData(data->enemySquadMemberDatas[i]);
  }
  // Comes after the loop, when it is settled which places are visible.
  if (auto layout = m_root->FindComponent<Layout>("EnemyList")) layout->Reposition();
}

void EnemySquadDialogUI::SetVipLevel(int level) {
  // There are two digit sprites, so a level outside 0 to 99 leaves the badge as it was.
  if (level < 0 || level >= 100) return;
  auto digit = [this](const char* name, int value) {
    m_root->FindComponent<Sprite>(name)->SetSpriteName(Str("vip_", value));
  };
  // The first sprite holds the leading digit: level 7 gives vip_7 alone, level 12 gives vip_1 and
  // then vip_2.
  digit("Sprite_Vip1", level < 10 ? level : level / 10);
  m_root->Find("Sprite_Vip2")->SetActive(level >= 10);
  if (level >= 10) digit("Sprite_Vip2", level % 10);
}

void EnemySquadDialogUI::OnFight() {
  // A refused fight tells the reason and leaves the window open.
  if (!m_data->m_canFight) return Toast(m_data->m_cannotReason);
  m_fightAction();
  Enable(false);
}

void EnemySquadDialogUI::ShowCardTips(int index) {
  // Takes the head's data from the view and the owner's id from m_data, so it needs a SetData
  // before it.
  PublicDialogSys::GetInstance()->ShowLineupCardTips(m_heros[index]->GetHeadUI()->BoxData(),
                                                     m_data->m_playerID, GameClient::EArmyForm_Expedition);
}

// --- The one.

void EnemySquadDialogUIMgr::ShowDialog(Ref<EnemySquadDialogData> data, Callback<> action) {
  if (!m_enemySquadDialogUI) m_enemySquadDialogUI = New<EnemySquadDialogUI>();
  m_enemySquadDialogUI->SetData(data, action);
}
void EnemySquadDialogUIMgr::HideUI() {
  if (m_enemySquadDialogUI) m_enemySquadDialogUI->Enable(false);
}
void EnemySquadDialogUIMgr::Destory() {
  // The member is emptied before the window is destroyed, so a second call does nothing and a
  // later ShowDialog builds a new window.
  if (auto dialog = std::exchange(m_enemySquadDialogUI, nullptr)) dialog->Destroy();
}

/*
 * Shows a player's card with a button for each function that the table lists for the place. Show
 * fills in the head, ties the functions to the player, drops what doesn't apply and fits the
 * window to the rows. A press runs from the item through OnClick to OnBtnClick, which sends the
 * function on as an event, so the card carries nothing out itself. ShowPlayerHead stands apart
 * from the class because the rows of the player list use it too.
 */
#include "game/social/players/UIRoleClickScript.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyRoleHandleMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/chat/SocialTables.h"
#include "game/social/players/RoleClickManager.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/widgets/AdaptiveWindow.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

RoleFunctionItem::RoleFunctionItem(Ref<GameObject> button) : m_button(button) {
  // Connected once, while m_function is read at the touch, so the button follows whatever Show
  // gave the item last.
  AddBtnMsg(m_button, {this, [this] { OnClick(m_function); }});
}

void RoleFunctionItem::Show(Ref<RoleFunctionData> function) {
  m_function = function;
  m_button->SetName(function->title);
  Widgets::SetText(m_button, "Label", function->title);
  // Both have to agree, the system's level and the rules for families. Only the look is set by
  // this here; the press stays connected, and AddFriend, for instance, then says why it can't be
  // done.
  bool isUsable =
      RoleFunctionManager::IsOpen(function->RoleFunctionType) && FamilyRoleHandleMgr::Allows(*function);
  LookUsable(m_button, isUsable, "Btn_Quiet");
}

UIRoleClickScript::UIRoleClickScript() : UIBase("MultiplayerSys/RoleClickPanel") {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  m_functions = {m_root->Find("Grid"),
                 resources->GetResourceByPath<GameObject>("MultiplayerSys/RoleFunctionItem")};
  for (const char* close : {"Btn_Close", "Btn_CloseBg"})
    AddBtnMsg(m_root, close, {this, [this] { Enable(false); }});
}

void UIRoleClickScript::Show(Ref<LobbyPlayerInfo> player, VNEnum::PlayerSceneEnum scene) {
  Enable(true);
  ShowPlayer(*player);
  auto table = VNLocalDataManager::GetLocalDataMap<RoleFunctionDataMap>();
  auto functions = List<Ref<RoleFunctionData>>::New();
  // Without the table the list stays empty, and the card shows the player with no functions.
  if (table) functions = table->getDataListBySceneType(scene);
  // The event of a press carries nothing but the function, so the player has to be written into it
  // before the buttons are shown.
  for (auto function : functions) function->playerInfo = player;
  if (PubMethod::IsFriend(player->m_playerName)) {
    // For a friend the button would lead only to the toast in RoleFunctionManager::AddFriend.
    functions.RemoveAll(
        [](auto& function) { return function->RoleFunctionType == VNEnum::PlayerFunctionEnum::ADDFriend; });
  }
  m_functions.Show(functions, [this](RoleFunctionItem& item, const Ref<RoleFunctionData>& function) {
    item.Show(function);
    item.OnClick = {this, &UIRoleClickScript::OnBtnClick};
  });
  constexpr int heightOfPlayer = 364, heightOfFunction = 62, edges = 54;
  auto window = m_root->Get<AdaptiveWindow>();
  // The taller of the two wins: 5 functions need 5 * 62 + 54 = 364, just the height of the
  // player's part, and a sixth makes it 426.
  window->ReSizeHeight(std::max(heightOfPlayer, functions.Count() * heightOfFunction + edges));
  // Comes after the resize, so that the close button is placed by the new height.
  window->RePositonCloseBtn();
}

void UIRoleClickScript::ShowPlayer(const LobbyPlayerInfo& player) {
  ShowPlayerHead(m_root, player);
  // "None"
  Widgets::SetName(m_root, "Label_Family", player.faminlyName.IsEmpty() ? Lang(1940) : player.faminlyName);
  // With an ability of 0 or less the panel is hidden and its old number stays in it unseen.
  m_root->Find("AbilityPanel")->SetActive(player.m_ability > 0);
  if (player.m_ability > 0) {
    GetComponentByName<UISpriteLabel>(m_root, "Sprite_Ability")->SetText(Str(player.m_ability));
  }
}

void UIRoleClickScript::OnBtnClick(Ref<RoleFunctionData> function) {
  // The card is hidden before the event goes out, so it is out of the way of whatever the function
  // opens.
  Enable(false);
  VornCore::GetInstance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::RoleFunctionEvent, function));
}

void ShowPlayerHead(const Ref<GameObject>& root, const LobbyPlayerInfo& player) {
  Widgets::SetName(root, "Label_Name", player.m_playerName);
  Widgets::SetText(root, "Label_Level", Str(player.m_playerLv));
  GetComponentByName<UISpriteLabel>(root, "Sprite_VipLable")->SetText(Str(player.m_vipLevel));
  GetComponentByName<Sprite>(root, "Sprite_Head")->SetSpriteName("");
  GetComponentByName<TextureWidget>(root, "Texture_Head")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(player.headIconId));
  PubMethod::ShowPlayerHeadBox(player.headIconId, GetComponentByName<Sprite>(root, "Sprite_HeadBox"),
                               GetComponentByName<Sprite>(root, "Sprite_LevelBox"),
                               GetComponentByName<Sprite>(root, "Sprite_VipBox"));
}

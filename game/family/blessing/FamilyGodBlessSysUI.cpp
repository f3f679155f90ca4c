/*
 * Shows one enemy with its heroes, level and power, and leads from there into the fight. The
 * constructor wires the buttons and leaves the window hidden; ShowUI fills every part and then
 * reveals it. Closing only hides the window, while fighting also changes the scene and opens the
 * formation screen.
 */
#include "game/family/blessing/FamilyGodBlessSysUI.h"

#include "abi/BattleEnums.h"
#include "abi/EnumNames.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/family/blessing/FamilyGodBlessConfigMap.h"
#include "game/native/config/HeroData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

FamilyGodBlessSysUI::FamilyGodBlessSysUI() : UIBase("FamilyGodBless/FamilyGodBlessInfoUI") {
  // One head is made for each child of EnemyList, so the layout decides how many heroes can be
  // shown.
  for (auto head : m_root->Find("EnemyList")->Children()) m_enemylist.Add(New<NormalCardHeadUI>(head));
  AddBtnMsg(m_root, "Button_Fight", {this, [this] { OnFightClick(); }});
  for (const char* button : {"Button_Close", "Sprite_CloseBg"})
    AddBtnMsg(m_root, button, {this, [this] { Enable(false); }});
  Enable(false);
}

void FamilyGodBlessSysUI::ShowUI(int portrait, int level, int blessType, int fightAbility,
                                 const List<Ref<SCardDisplayInfo>>& heroes) {
  // The loop runs over the heads, not the heroes, so that unused ones are cleared. With three
  // heroes and five heads the last two get null data; heroes beyond the heads are not shown.
  for (int i = 0; i < m_enemylist.Count(); ++i) {
    auto hero = heroes && i < heroes.Count() ? heroes[i] : nullptr;
    // A hero whose card has no row is treated like an empty place.
    auto row = hero ? getCardData(hero->card_sid_) : nullptr;
    m_enemylist[i]->SetData(
        row ? PubMethod::GetNormalCardHeadData(row, hero->star_, hero->rank_, hero->level_) : nullptr, true);
  }
  if (auto power = m_root->FindComponent<UISpriteLabel>("Label_FightNumValue"))
    power->SetText(Str(fightAbility));
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyGodBlessConfigMap>();
  // The kind of blessing picks the enemy's name and description; without a matching row both
  // labels are blanked.
  auto enemy = table ? table->GetStrContent(static_cast<::ActivityType>(blessType)) : nullptr;
  SetText(m_root, "Label_PlayerName", enemy ? enemy->Name : Text(""));
  SetText(m_root, "Label_PlayerDes", enemy ? enemy->Des : Text(""));
  SetText(m_root, "Label_PlayerLevel", Str(level));
  PubMethod::ShowPlayerHeadBox(portrait, m_root->FindComponent<Sprite>("Sprite_HeadBg"),
                               m_root->FindComponent<Sprite>("Sprite_levelBg"), nullptr);
  if (auto picture = m_root->FindComponent<TextureWidget>("Texture_Icon"))
    picture->SetMaterial(PubMethod::GetPlayerIconMaterialById(portrait));
  Enable(true);
}

// The window goes first, then the scene is entered, and the formation screen is opened last, with
// parameters that mark the fight as a blessing one.
void FamilyGodBlessSysUI::OnFightClick() {
  Enable(false);
  VornCore::EnterScene("FamilyBlessScene");
  auto lineUp =
      New<FormationSysPara>(true, FieldEnterType::FamilyGodBless, "requestGodBless", EArmyForm_Expedition);
  PubMethod::ChangeSys(lineUp);
}

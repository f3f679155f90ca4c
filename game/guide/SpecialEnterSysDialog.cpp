/*
 * Shows the ways of one type as a row of pictures and leads the player to the one touched. Show
 * builds the window and hands Fill to Follow; Fill drops the ways the server has closed, puts the
 * open ones first and gives each to a SpecialEnterSysBox. A touch comes back through the box's
 * chosen to OnItemClick, which goes to a system or calls toNpc. CheckShowRedTips works without the
 * window, by the same tests and tip names as Fill.
 */
#include "game/guide/SpecialEnterSysDialog.h"

#include "engine/base/SortBy.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/guide/SpecialSysEnterConfigMap.h"
#include "game/lobby/scene/CalmTips.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

using Way = Ref<SpecailSysEnterConfigData>;

SpecialSysEnterConfigMap::Rows WaysOf(const Text& type) {
  auto table = VNLocalDataManager::GetLocalDataMap<SpecialSysEnterConfigMap>();
  return table ? table->GetTypeList(type) : SpecialSysEnterConfigMap::Rows::New();
}

bool IsOpen(const Way& way) {
  return PubMethod::CheckSysOpen(way->LimitType, false);
}
bool IsListed(const Way& way) {
  // A way closed by the server leaves the row, whereas one that is merely not open stays in it
  // with its UnOpenWord.
  return PubMethod::IsServerCloseSys(way->LimitType, false).IsEmpty();
}
// All kinds of the daily duel have one way, so that the rules of the kind it is named after don't count here.
bool Waits(const Way& way) {
  return IsOpen(way) && PubMethod::CheckRetTips(way->LimitType);
}
Text NameOfTip(const Way& way) {
  // Fill and CheckShowRedTips must use the same name, or a way seen in the row would go on
  // counting; id 12 gives Way12.
  return Str("Way", way->Id);
}

}  // namespace

// --- One picture of the row.

SpecialEnterSysBox::SpecialEnterSysBox(Ref<GameObject> box)
    : m_box(box), m_rewards(box->FindComponent<Grid>("Grid")) {
  for (int i = 0; i < m_rewards->Owner()->ChildCount(); ++i) {
    // Found by number, so the children must be RewardItem0, RewardItem1 and so on without a gap.
    auto icon = New<ItemNormalUI>(m_rewards->Owner()->Find(Str("RewardItem", i)));
    ShowTipsWhileHeld(icon, box->Parent()->Parent());
    m_icons.Add(icon);
  }
  // Reads m_way at the touch, so a box that has been given another way passes on the new one.
  AddBtnMsg(box, {this, [this] { chosen(m_way); }});
}

void SpecialEnterSysBox::Show(const Way& way) {
  bool isOpen = IsOpen(way);
  m_box->Find("Sprite_UnOpen")->SetActive(!isOpen);
  Widgets::SetText(m_box, "Label_Word", isOpen ? Lang(3121) : Str("[ff9a80]", way->UnOpenWord));  // "Open"
  Widgets::SetText(m_box, "Label_Word1", way->Decrip);
  m_box->Find("Sprite_RedTips")->SetActive(Waits(way));
  // What stands above can change while the way stays the same, so it is set on each call; the
  // picture and rewards below are loaded only for another way.
  if (std::exchange(m_way, way) == way) return;
  // A way without a picture has its system's icon.
  auto icon = m_box->FindComponent<Sprite>("Sprite_Icon");
  icon->SetSpriteName(PubMethod::GetSysIcon(way->LimitType));
  auto loaded = [=, box = m_box](Ref<Picture> picture) {
    box->Get<TextureWidget>()->SetMainTexture(picture);
    // A null picture turns the icon on again, which an earlier way's picture may have turned off.
    icon->SetEnabled(!picture);
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadTextureCheckUpdate(
      way->TexturePath, Str("SpecailSysEnter/", way->TexturePath), {m_box.Get(), loaded}, true);
  ShowRewards();
}

void SpecialEnterSysBox::ShowRewards() {
  auto rewards = PubMethod::GetItemNormalDataList(m_way->ItemList);
  // With 4 icons and 2 rewards, icons 2 and 3 are hidden; rewards beyond the last icon are left
  // out.
  for (int i = 0; i < m_icons.Count(); ++i) {
    if (i >= rewards.Count()) {
      m_icons[i]->Hide();
      continue;
    }
    m_icons[i]->Show(rewards[i]);
    m_icons[i]->nameAndCountShow(false);
  }
  m_rewards->Reposition();
}

// --- The row.

void SpecialEnterSysDialog::Show(Text type, Callback<Text, LevelIdx> toNpc) {
  if (m_root) return;
  m_root = PubMethod::OnScreen("SpecailEnterSysDialog/SpecialEnterSysDialog");
  if (!m_root) return;
  constexpr float page = 3;
  constexpr int adventures = 10803, duels = 10804;
  m_type = type;
  m_clickCall = toNpc;
  Widgets::SetText(m_root, "Label_ScreenName", Lang(type == "pvp" ? duels : adventures));
  AddBtnMsg(m_root, "Btn_Close", {this, [this] { Close(); }});
  AddBtnMsg(m_root, "Sprite_Left", {this, [this] { Scroll(page); }});
  AddBtnMsg(m_root, "Sprite_Right", {this, [this] { Scroll(-page); }});
  m_boxes = {m_root->Find("ScrollView"), PubMethod::Template("SpecailEnterSysDialog/SpecailEnterSysBox")};
  Follow(m_root, {this, [=, this] { Fill(type); }});
  m_boxes.ToStart();
  GuideSys::ExcuteNextGuide();
}

void SpecialEnterSysDialog::Fill(const Text& type) {
  auto ways = WaysOf(type).FindAll(&IsListed);
  // false sorts before true: open ways 9 and 5 and a locked 2 come as 5, 9, 2.
  SortBy(ways, [](auto& way) { return std::tuple(!IsOpen(way), way->Id); });
  m_boxes.Update(ways, [this, place = 0](SpecialEnterSysBox& box, const Way& way) mutable {
    box.Object()->SetName(Str(place++));
    box.chosen = {this, &SpecialEnterSysDialog::OnItemClick};
    box.Show(way);
  });
  for (const Way& way : ways) {
    if (Waits(way)) CalmTips::Follow(NameOfTip(way));
  }
}

void SpecialEnterSysDialog::Scroll(float notches) {
  m_root->FindComponent<ScrollView>("ScrollView")->Scroll(notches);
  GuideSys::ExcuteNextGuide();
}

void SpecialEnterSysDialog::OnItemClick(Way way) {
  if (!IsOpen(way)) {
    Toast(PubMethod::GetUnOpenWarningString(way->LimitType, true));
    return GuideSys::ExcuteNextGuide();
  }
  if (way->NpcName.IsEmpty()) {
    auto system = way->LimitType;
    Close();
    // If GoTo returns false, the row is closed all the same and the lesson goes on below.
    if (GoTo(system)) return;  // the system that was entered goes on with the lesson
  } else {
    m_clickCall(way->NpcName, LevelIdx::LOBBY);
    Close();
  }
  GuideSys::ExcuteNextGuide();
}

void SpecialEnterSysDialog::Close() {
  // The boxes go before the window they stand in. m_root is null before ::Destroy runs, so Show
  // can open the row again.
  m_boxes = {};
  ::Destroy(std::exchange(m_root, nullptr));
}

// Each way counts until the player has seen it here, so that one which waits all day hides no other.
bool SpecialEnterSysDialog::CheckShowRedTips(Text type) {
  bool anyWaits = false;
  for (const Way& way : WaysOf(type)) {
    bool waits = IsListed(way) && Waits(way);
    // |= asks for every way, even once one counts; stopping early would leave CalmTips without
    // news of the rest.
    anyWaits |= CalmTips::Shows(NameOfTip(way), waits);
  }
  return anyWaits;
}

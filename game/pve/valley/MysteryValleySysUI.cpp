/*
 * Shows either the scene cards or the stages of one scene, and passes what the player picks back
 * to MysteryValleySys. The screen object loads the prefab and holds one half for the cards and one
 * for the stages; showing one half hides the other. Once there are cards, new scene data refills
 * them instead of building more. On the stage side SetFieldPanelData has to run before Present,
 * because it finds the stage that Present centres on.
 */
#include "game/pve/valley/MysteryValleySysUI.h"

#include "abi/ActivityEnums.h"
#include "engine/ui/CenterOnChild.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/pve/valley/MysteryValleySys.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Also the number of places looked up in the prefab, so ExpeditionSkillPickItem0 to
// ExpeditionSkillPickItem2 must exist there.
constexpr int cardsInSight = 3;
constexpr float cardWidth = 315, leftEnd = -500, rightEnd = -1100;
constexpr Color closedTint{0.5f, 0.5f, 0.5f, 1};
constexpr Vec3 doubleTipsAt{0, 265, 0};  // above the head of who guards it

}  // namespace

// --- A card.

MysterySceneInfoUI::MysterySceneInfoUI(Ref<GameObject> card, Callback<int> callBack)
    : m_sceneInfoGo(card),
      m_role(card->FindComponent<TextureWidget>("Texture_Role")),
      m_openLabel(card->FindComponent<Label>("Label_OpenTime")),
      m_sceneName(card->FindComponent<Label>("Label_SceneName")),
      m_callBack(callBack) {
  // m_sceneID is read at the click and not when the handler is made, so a refilled card reports
  // its new scene.
  AddBtnMsg(card, {this, [this] { m_callBack(m_sceneID); }});
}

// Number 0 hides the card and leaves its old contents untouched. For a closed scene the tries are
// blank, the label gives the reason and the picture is darkened.
void MysterySceneInfoUI::SetSceneInfoData(const MysterySceneInfoData& scene) {
  m_sceneInfoGo->SetActive(scene.m_sceneID != 0);
  if (!scene.m_sceneID) return;
  m_sceneID = scene.m_sceneID;
  m_sceneName->SetText(scene.m_sceneName);
  Widgets::SetText(m_sceneInfoGo, "Label_Tries",
                   scene.m_open ? Str(Lang(1950), " ", scene.m_tries) : Text(""));  // "Left today"
  m_openLabel->SetText(scene.m_open ? Lang(1949) : scene.m_openLabel);              // "Open"
  m_role->SetColor(scene.m_open ? Color{1, 1, 1, 1} : closedTint);
  // The exchange stores the new role and compares the old one in a single step, so refilling with
  // the same role does not load its material again.
  if (std::exchange(m_shownRole, scene.m_role) == scene.m_role) return;
  // Cleared first, so that the former role is not seen on this card while the new material loads.
  m_role->SetMaterial(nullptr);
  // The callback holds its own reference to the widget and checks it, since loading may end later
  // than this call.
  auto show = [role = m_role](Ref<Shared> material) {
    if (role) role->SetMaterial(Cast<Material>(material));
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
      scene.m_role, Str("MysteryValleyTexture/", scene.m_role), AssetType::AT_Material, {this, show}, true);
}

// --- The cards.

MysteryValleyScenesUI::MysteryValleyScenesUI(Ref<GameObject> root, Ref<MysteryValleySys> callBack)
    : m_sceneGo(root->Find("ScenesPanel")), m_callBack(callBack) {
  m_sceneInfoPanel = m_sceneGo->Find("SceneInfoPanel");
  m_leftBtn = m_sceneGo->Find("Button_Left");
  m_rightBtn = m_sceneGo->Find("Button_Right");
  auto left = m_sceneGo->Find("Residue_Degree");
  m_label_residue_Degree = left->FindComponent<Label>("Label_Degree");
  AddBtnMsg(m_leftBtn, {this, [this] { OnLeftRightBtn(true); }});
  AddBtnMsg(m_rightBtn, {this, [this] { OnLeftRightBtn(false); }});
  for (int i = 0; i < cardsInSight; ++i) {
    m_itemsGo.Add(m_sceneInfoPanel->Find(Str("ExpeditionSkillPickItem", i))->Children()[0]);
    // Place i is marked for the system numbered ELimitSystemType_SkillActivityNoPhysic + i, so the
    // three enum values have to stay consecutive and in the order of the places.
    DoubleRevenueSys::Mark(m_itemsGo[i], "DoubleRevenueTipsCircleDown",
                           ELimitSystemType_SkillActivityNoPhysic + i, doubleTipsAt);
  }
}

void MysteryValleyScenesUI::SetScenePanelData(List<MysterySceneInfoData> list) {
  m_sceneGo->SetActive(true);
  m_dataList = list;
  m_leftBtn->SetActive(list.Count() > cardsInSight);
  m_rightBtn->SetActive(list.Count() > cardsInSight);
  // With cards at hand they are refilled at once; otherwise AddCards builds them over the next
  // frames from m_dataList, which is why the list is stored before this.
  if (m_sceneInfoList.Count()) return FillCards();
  VornCore::GetInstance()->StartCoroutine({this, &MysteryValleyScenesUI::AddCards});
}

// Scenes beyond the last place have no card.
Task MysteryValleyScenesUI::AddCards() {
  co_await NextFrame();
  // Both counts are read again in each round, so a list set between two frames is taken into
  // account. Five scenes with three places give three cards.
  while (m_sceneInfoList.Count() < std::min(m_dataList.Count(), m_itemsGo.Count())) {
    auto card = PubMethod::GetInstanceGObyPath("MysteryValleySys/MysteryValleySceneInfo",
                                               m_itemsGo[m_sceneInfoList.Count()]);
    m_sceneInfoList.Add(
        New<MysterySceneInfoUI>(card, Callback<int>(this, &MysteryValleyScenesUI::OnEnterScene)));
    // Fills the new card in the same frame it is made, so it is not seen with the template's
    // contents.
    FillCards();
    co_await NextFrame();
  }
  // Reported after the last card, so a guide waiting for it finds the cards in place. With no
  // scenes it comes after one frame.
  GuideSys::AnsycFinish();
}

// Card i shows entry i, so the list must be at least as long as the number of cards.
void MysteryValleyScenesUI::FillCards() {
  for (int i = 0; i < m_sceneInfoList.Count(); ++i) m_sceneInfoList[i]->SetSceneInfoData(m_dataList[i]);
  if (auto grid = m_sceneInfoPanel->First<Grid>()) grid->Reposition();
}

void MysteryValleyScenesUI::GetResidue_Degree(Text left) {
  m_label_residue_Degree->SetText(left);
}

// Moves the row by one card width. The clip offset goes the opposite way by the same amount, so
// the visible window stays put while the cards slide under it. The limits are tested before the
// step, so the row can pass them by less than one card: going right from -185 it stops at -500,
// -815 and -1130, and there -1130 < -1100 refuses the next step.
void MysteryValleyScenesUI::OnLeftRightBtn(bool left) {
  float x = m_sceneInfoPanel->LocalPosition().x;
  if (left ? x > leftEnd : x < rightEnd) return;
  float way = left ? cardWidth : -cardWidth;
  auto panel = m_sceneInfoPanel->Get<Panel>();
  panel->SetClipOffset(panel->GetClipOffset() - Vec2{way, 0});
  m_sceneInfoPanel->SetLocalPosition(m_sceneInfoPanel->LocalPosition() + Vec3{way, 0, 0});
}

void MysteryValleyScenesUI::OnEnterScene(int sceneID) {
  // Stored before the call below, so the data manager already has the scene when the system
  // reacts.
  VornCore::GetInstance()->GetDataMgr()->m_currOtherSceneType = sceneID;
  m_callBack->OnEnterScene(sceneID);
}

// --- The stages of a scene.

MysteryValleyFieldsUI::MysteryValleyFieldsUI(Ref<GameObject> root, Ref<MysteryValleySys> callBack)
    : m_fieldPanelGo(root->Find("FieldsPanel")) {
  m_rewardList = m_fieldPanelGo->Find("RewardGrid");
  m_texture = m_fieldPanelGo->FindComponent<TextureWidget>("RenderTexture");
  m_fieldList = MysteryFieldInfoUI::AllIn(m_fieldPanelGo->Find("Grid"),
                                          {this, [=](int field) { callBack->OnEnterField(field); }});
}

void MysteryValleyFieldsUI::FlashTexture(Ref<Picture> texture) {
  m_texture->SetMainTexture(texture);
}

void MysteryValleyFieldsUI::SetFieldPanelData(const MysterySceneFieldPanelData& data) {
  m_fieldPanelGo->SetActive(true);
  auto setText = [this](const char* label, const Text& text) {
    Widgets::SetText(m_fieldPanelGo, label, text);
  };
  setText("Label_Title", data.m_labelTitle);
  setText("Label_StrengthPointValue", data.m_strengthPointVal);
  setText("Label_ChallegeCountValue", data.m_challegeCountVal);
  // The scene texts mark a line break with an asterisk: "a*b" is shown on two lines.
  setText("Label_SceneDes", data.m_sceneDes.Replace("*", "\n"));
  m_lastField = MysteryFieldInfoUI::Show(m_fieldList, data.m_fieldDataList);
}

void MysteryValleyFieldsUI::Present(const List<int>& rewards) {
  CreatRewards(rewards);
  if (!m_lastField) return;
  // Switching the component off and on makes it centre the list anew even if it was on before; the
  // last switch turns it off so that it does not go on acting on the list.
  auto centre = m_lastField->GetOrAdd<CenterOnChild>();
  centre->SetEnabled(false);
  centre->SetEnabled(true);
  centre->SetEnabled(false);
}

// The places belong to the prefab and are reused. Entry i goes to place i; a 0 or a missing entry
// hides its place, so {7, 0, 9} fills the first and third.
void MysteryValleyFieldsUI::CreatRewards(const List<int>& items) {
  m_rewards.Clear();
  auto places = m_rewardList->Children();
  for (int i = 0; i < places.Count(); ++i) {
    int item = i < items.Count() ? items[i] : 0;
    places[i]->SetActive(item != 0);
    if (!item) continue;
    auto icon = New<ItemNormalUI>(places[i]);
    icon->Show(PubMethod::GetItemNormalData(item), "");
    icon->nameAndCountShow(false);
    // Comes before the tips are attached, since clearing the handlers afterwards could remove the
    // new ones too.
    DelBtnMsg(places[i]);
    ShowTipsWhileHeld(icon, m_fieldPanelGo);
    // Keeps the icon referenced until the next filling clears the list.
    m_rewards.Add(icon);
  }
  m_rewardList->Get<Grid>()->Reposition();
}

// --- The screen.

MysteryValleySysUI::MysteryValleySysUI(Ref<MysteryValleySys> callBack)
    : UIBase("MysteryValleySys/MysteryValleySystem"),
      m_sceneUI(New<MysteryValleyScenesUI>(m_root, callBack)),
      m_fieldUI(New<MysteryValleyFieldsUI>(m_root, callBack)) {
  AddBtnMsg(m_root, "Button_Back", {this, [=] { callBack->OnBakcToLastSys(); }});
}

void MysteryValleySysUI::ShowSceneUI(List<MysterySceneInfoData> scenes, Text left) {
  m_fieldUI->HideFieldPanel();
  m_sceneUI->SetScenePanelData(scenes);
  m_sceneUI->GetResidue_Degree(left);
}

void MysteryValleySysUI::ShowFieldUI(const MysterySceneFieldPanelData& data) {
  m_sceneUI->HideScenePanel();
  m_fieldUI->SetFieldPanelData(data);
}

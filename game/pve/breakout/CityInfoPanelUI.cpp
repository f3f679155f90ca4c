/*
 * Shows one city with its rewards and the figure of its keeper, which is drawn on a separate stage
 * into a texture of the panel. Show may be called again for another city while the panel is open.
 * OnDestroy removes stage and root, and the missing root tells the owner to make a new panel.
 */
#include "game/pve/breakout/CityInfoPanelUI.h"

#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/FigureStage.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

CityInfoPanelUI::CityInfoPanelUI(Ref<GameObject> panel, Ref<IBarbarianbreakout> callBack)
    : m_root(panel), m_rewards(panel->Find("RewardGrid")) {
  AddBtnMsg(panel, "Btn_Back", {this, [this] { OnDestroy(); }});
  AddBtnMsg(panel, "Btn_Go", {this, [=, this] {
                                // The state is read at the click, so a city that is no longer Open
                                // in the current record sends nothing.
                                if (m_city->cityInfo == BarbarianCityData::Open)
                                  callBack->DispatchCards(m_city->cityId);
                              }});
}

void CityInfoPanelUI::Show(Ref<BarbarianCityData> city) {
  m_city = city;
  auto show = [this](const char* label, const Text& text) { Widgets::SetText(m_root, label, text); };
  show("Label_Title", city->CityTitle);
  show("Label_SceneDes1", city->CityDesc1);
  show("Label_SceneDes2", city->CityDesc2);
  m_rewards.Show(city->CityInfoRewards);
  // The exchange stores the new name and returns the old one, so the figure is only rebuilt when
  // the name differs.
  if (std::exchange(m_model, city->CityMoudleName) != city->CityMoudleName) ShowModel(m_model);
  // Indexed by State, so the order must match the enum: Conquered takes 198, Attacked 197, Open
  // 195 and Locked 196. A new state needs an entry here.
  constexpr int texts[] = {198, 197, 195, 196};  // by the city's state
  auto go = m_root->Find("Btn_Go");
  LookUsable(go, city->cityInfo == BarbarianCityData::Open);
  Widgets::SetText(go, "Label", Lang(texts[city->cityInfo]));
}

void CityInfoPanelUI::ShowModel(const Text& model) {
  // The old figure and stage go first, since the members below are overwritten and would no longer
  // lead to them.
  RemoveModel();
  m_camera = MakeFigureStage();
  m_root->FindComponent<TextureWidget>("RenderTexture")
      ->SetMainTexture(m_camera->First<Camera>()->GetTargetTexture());
  auto clips = List<Ref<Clip>>::New();
  // A model without an idle clip is still shown, with an empty list of clips.
  if (auto idle = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Idle")) clips.Add(idle);
  m_player = CharacterAnimPlayer::OfHero(model, clips);
  m_player->ShowAsCard(m_camera);
}

void CityInfoPanelUI::RemoveModel() {
  // Both members are emptied before their objects are released, so a second call finds nothing to
  // do.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  if (auto camera = std::exchange(m_camera, nullptr)) ::Destroy(camera);
}

void CityInfoPanelUI::OnDestroy() {
  RemoveModel();
  if (auto root = std::exchange(m_root, nullptr)) ::Destroy(root);
}

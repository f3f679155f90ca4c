/*
 * Sets up figures of players at numbered places under one template, where a camera at each place
 * draws into a texture that others can show. CreatePlayer fills a place and GetRenderTexByIdx
 * hands out its picture. Two maps with the place's number as key hold the figure and its animation
 * controller. Both need an explicit release, which happens when they are replaced and in Destroy.
 */
#include "game/family/citywar/reports/FamilyBigWarNormalRenderMgr.h"

#include "abi/CityWarRecords.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Camera.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarTypes.h"
#include "game/native/model/FashionBag.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

static Ref<PlayerFashion> FashionOf(const PPlayerLooks& looks) {
  auto fashion = New<PlayerFashion>();
  fashion->guid_ = looks.fashion_id_;
  fashion->hair_plant_id_ = looks.hair_id_;
  fashion->custom_hair_color_ = looks.hair_color_;
  fashion->body_plant_id_ = looks.body_id_;
  fashion->custom_body_color_ = looks.body_color_;
  return fashion;
}

FamilyBigWarNormalRenderMgr::FamilyBigWarNormalRenderMgr()
    : m_root(PubMethod::GetInstanceGObyPath("FamilyBigWar/FamBigWar_NormalRenderCamera", nullptr)),
      m_characterFactory(VornCore::GetInstance()->GetCharacterFactory()) {}

// Null for a number without a place, and for any number once Destroy has run; the callers then do
// nothing or return null.
Ref<GameObject> FamilyBigWarNormalRenderMgr::PlaceAt(int idx) const {
  return m_root ? m_root->Find(Str("Pos_", idx)) : nullptr;
}

void FamilyBigWarNormalRenderMgr::CreatePlayer(int idx, const Ref<PPlayerLooks>& playerLooks, int quality) {
  auto place = PlaceAt(idx);
  if (!place || !playerLooks || !playerLooks->Base) return;
  Text avatar = PubMethod::GetPlayerResByProfession(playerLooks->player_pro_id_);
  Text name = Str(playerLooks->Base->PlayerName, "_idx", idx);
  auto figure = m_playerModelDic.Find(idx);
  // The object's name tells whose figure stands here: a player Ann at place 2 gives "Ann_idx2".
  // With the same name the figure stays; with another it is destroyed and a new one made.
  if (!figure || !(figure->Name() == name)) {
    constexpr std::uint8_t showsFashion = 1;
    if (figure) m_characterFactory->DestroyGameObject(figure);
    figure = m_characterFactory->CreateCharacter(avatar, FashionOf(*playerLooks), playerLooks->wing_id_,
                                                 playerLooks->player_pro_id_, showsFashion,
                                                 playerLooks->weapon_level_, true, true);
    if (!figure) return;
    figure->SetName(name);
    m_playerModelDic.Set(idx, figure);
    if (auto shadow = figure->Find("ShadowFBX")) shadow->SetActive(false);
  }
  PubMethod::DefineChildPosition(figure, place);
  if (auto animator = figure->First<Animator>()) {
    // The old controller is released before Set replaces it, as the map's entry is what this class
    // would release it through later.
    if (auto before = m_controlerDic.Find(idx)) before->ReleaseAnimatorController();
    auto controller = New<VNAnimatorController>(
        animator, List<Ref<Clip>>{PubMethod::GetSystemCommonAnimClip(avatar, "_Panel_Idle")},
        "TemplateController");
    m_controlerDic.Set(idx, controller);
    controller->play(Str(avatar, "_Panel_Idle"));
  }
  // The gold stage is for ePurple alone; every other quality gets the blue one.
  bool isGold = quality == ToInt(ETownQuality::ePurple);
  if (auto gold = place->Find("Stage_Gold")) gold->SetActive(isGold);
  if (auto blue = place->Find("Stage_Blue")) blue->SetActive(!isGold);
}

// Null if the place has no camera or the camera has no target texture.
Ref<Picture> FamilyBigWarNormalRenderMgr::GetRenderTexByIdx(int idx) const {
  auto place = PlaceAt(idx);
  auto camera = place ? place->First<Camera>() : nullptr;
  return camera ? camera->GetTargetTexture() : nullptr;
}

void FamilyBigWarNormalRenderMgr::Show(bool isShow) {
  if (!m_root) return;
  for (auto camera : m_root->All<Camera>()) camera->SetEnabled(isShow);
}

void FamilyBigWarNormalRenderMgr::Destroy() {
  // Figures go back through the factory that made them, and controllers are released, before the
  // maps are cleared; after that nothing here could reach them.
  for (auto [idx, figure] : m_playerModelDic) m_characterFactory->DestroyGameObject(figure);
  for (auto [idx, controller] : m_controlerDic) controller->ReleaseAnimatorController();
  m_playerModelDic.Clear(), m_controlerDic.Clear();
  ::Destroy(std::exchange(m_root, nullptr));
}

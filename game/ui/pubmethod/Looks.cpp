/*
 * Turns a profession, a fashion and a pair of wings into parts, and swaps those parts on a model
 * that already stands. GetRemoteModelDatas reads a fashion's row into a list, body first and hair
 * second; SetPlayerFashion passes each part to SetPlayerModel, which changes mesh, material and
 * then colour, and sees to the wings last. The functions for the local player feed the same steps
 * from game_client_, looking up in the bags what he wears. The rest finds clips, localized
 * materials and festival resources, and hands the player's look and pet to his figure.
 */
#include "game/ui/pubmethod/Looks.h"

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/Clip.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/Particles.h"
#include "engine/stage/SkinnedRenderer.h"
#include "game/appearance/wardrobe/Wears.h"
#include "game/battle/tables/FingureMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/WingsBag.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/resources/FestivalResDataMap.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/ChangeShaderControlScript.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace PubMethod {

namespace {

// The row's place is the profession: GetProfession reads row profession - 1, so rows must not be
// reordered. Player_Boy02 in the third row is profession 3, although its round icon is
// protagonist2.
constexpr PlayerProfessionInfo professions[] = {
    {"Player_Boy01",
     "NanZhuJue",
     "protagonist1",
     {"Player_Boy01_In", "Player_Boy01_Show", "Player_Boy01_Panel_Idle", "Player_Boy01_Out"},
     "Player_Boy01_Eat",
     true,
     "Role1"},
    {"Player_Girl01",
     "NvZhuJue",
     "protagonist3",
     {"Player_Girl01_In", "Player_Girl01_Show", "Player_Girl01_Panel_Idle", "Player_Girl01_Out"},
     "Player_Girl01_Eat",
     false,
     "Role2"},
    {"Player_Boy02",
     "NanZhuJue1",
     "protagonist2",
     {"Player_Boy02_In", "Player_Boy02_Show", "Player_Boy02_Panel_Idle", "Player_Boy02_Out"},
     "Player_Boy02_Eat",
     true,
     "Role3"},
    {"Player_Girl02",
     "NvZhuJue1",
     "protagonist4",
     {"Player_Girl02_In", "Player_Girl02_Show", "Player_Girl02_Panel_Idle", "Player_Girl02_Out"},
     "Player_Girl02_Eat",
     false,
     "Role4"}};

// A part is written as its name, its mesh and its material.
void AddPart(const List<Ref<PlayerModelData>>& parts, const Text& words, int plan, int color, int fashion,
             int profession, EColorStyleType type) {
  // "Body m1 t1" gives the part Body with PlayerSuitFBX/m1 and PlayerSuitMaterials/t1. A text with
  // fewer than three words adds nothing, and the list stays as it was.
  auto names = words.SplitFilled(" ");
  if (names.Count() < 3) return;
  // A plan other than 0 overrides the colour passed in, even when its style has no row: the colour
  // is then 0, not the caller's.
  if (plan != 0) {
    auto style = getColorStyleData(fashion, type, plan);
    color = style ? style->getFashionColor(profession) : 0;
  }
  int r = 0, g = 0, b = 0;
  unserialRGB(color, r, g, b);
  auto part = New<PlayerModelData>();
  part->PartName = names[0];
  part->ReplaceMeshModelPah = Str("PlayerSuitFBX/", names[1]);
  part->MaterailPath = Str("PlayerSuitMaterials/", names[2]);
  part->Color = Color::FromBytes(r, g, b);
  parts.Add(part);
}

}  // namespace

const PlayerProfessionInfo& GetProfession(int profession) {
  // Out of range falls back to row 0: 3 reads index 2, while 0, 5 and -1 show the first
  // profession.
  return professions[profession >= 1 && profession <= 4 ? profession - 1 : 0];
}

Ref<GameObject> GetPlayerPrefabByProfession(int profession) {
  // Hands back the loaded resource itself; no copy is put into a scene here.
  return VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<GameObject>(
      GetPlayerResByProfession(profession));
}

static Ref<FingureMapData> FigureOf(const Text& modelName) {
  auto table = VNLocalDataManager::GetLocalDataMap<FingureMap>();
  // Null when the table isn't there, the name is none or no row has it. Both callers then answer
  // with the name they were given.
  return table && !modelName.IsNone() ? table->m_finfureMapDataDic.Find(modelName) : nullptr;
}
Text GetRealModelRes(Text modelName) {
  auto row = FigureOf(modelName);
  return row ? row->RealPrefabName : modelName;
}
Text GetSystemAnimationModelRes(Text modelName) {
  auto row = FigureOf(modelName);
  return row ? row->BasePrefabName : modelName;
}

Ref<Clip> GetSystemCommonAnimClip(Text cardRes, Text ending) {
  // The order is the preference: the template's clip, the model's own, and for panel endings the
  // one it shares. "_Panel_Idle" may try three names, "_Show" only two.
  auto models = List<Text>{GetRealModelRes(cardRes), cardRes};
  if (ending.Contains("Panel")) models.Add(GetSystemAnimationModelRes(cardRes));
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  for (const Text& model : models) {
    if (auto clip = resources->GetResourceByPath<Clip>(resources->GetPathByName(Str(model, ending))))
      return clip;
  }
  return nullptr;
}

// --- Parts.

List<Ref<PlayerModelData>> GetRemoteModelDatas(const FashionLook& look, int profession) {
  auto row = getFashionData(look.fashionId);
  // None means that the fashion or profession is unknown. A known fashion whose texts name no
  // parts gives an empty list instead.
  if (!row || profession < 1 || profession > 5) return nullptr;
  auto parts = List<Ref<PlayerModelData>>::New();
  AddPart(parts, row->getFashionBodyRes(profession), look.bodyPlan, look.bodyColor, look.fashionId,
          profession, EColorStyleType_Body);
  AddPart(parts, row->getFashionHairRes(profession), look.hairPlan, look.hairColor, look.fashionId,
          profession, EColorStyleType_Hair);
  return parts;
}

List<Ref<PlayerModelData>> GetLocalModelDatasById(int fashionId, int profession) {
  auto worn = game_client_->Fashion_bag_->getPlayerFashion(fashionId);
  if (!worn) return nullptr;
  // The values go in by position, so they must keep the order of FashionLook's fields: fashion,
  // body plan, body colour, hair plan, hair colour.
  return GetRemoteModelDatas({worn->guid_, worn->body_plant_id_, worn->custom_body_color_,
                              worn->hair_plant_id_, worn->custom_hair_color_},
                             profession);
}
List<Ref<PlayerModelData>> GetLocalPlayerModelData() {
  // The player must be loaded before this call; GetLocalPlayerFashionData is the one that also
  // answers without him.
  auto player = game_client_->player_;
  return GetLocalModelDatasById(player->player_fashion_id_, player->player_pro_id_);
}

Ref<PlayerFashion> GetLocalPlayerFashionData() {
  auto player = game_client_->player_;
  return player ? game_client_->Fashion_bag_->getPlayerFashion(player->player_fashion_id_) : nullptr;
}

int GetLocalPlayerWingId() {
  // What the player holds is an id in his bag; the result is the guid_ of the wings found there,
  // the number that getWingsData takes.
  auto wings = game_client_->wings_bag_->getPlayerWings(game_client_->player_->player_wings_id_);
  return wings ? wings->guid_ : 0;
}

bool IsDressedByPieces(bool isShown, const Ref<PlayerFashion>& fashion, int wingId) {
  auto usual = TruncateToInt(getGlobalVar("GV_DefaultFashionGuid"));
  // Wings count even over the usual fashion. If the usual one is 1, fashion 1 without wings gives
  // false, fashion 1 with wings 3 true, and neither fashion nor wings false.
  return isShown && (wingId || (fashion && fashion->guid_ != usual));
}

Text GetLocalWingRes() {
  auto row = getWingsData(GetLocalPlayerWingId());
  return row ? row->res_ : "";
}

Ref<LobbyPlayerInfo> GetLocalLobbyPlayerInfo() {
  auto info = New<LobbyPlayerInfo>();
  auto player = game_client_->player_;
  // Without a player the caller still gets a record, with its fields untouched, and not null.
  if (!player) return info;
  info->m_playerName = player->playerName_;
  info->m_playerID = player->playerID_;
  info->m_playerLv = player->player_level_;
  info->m_playerType = player->player_pro_id_;
  info->showFashion = player->show_appearace_;
  // The power is only computed once the player has a hero card of his own; until then it is 0.
  info->m_playerPower = getPlayerGameCard() ? getUnitZhanLi(getPlayerCardSid()) : 0;
  info->wingId = GetLocalPlayerWingId();
  if (auto fashion = GetLocalPlayerFashionData()) {
    info->fashionId = fashion->guid_;
    // Plan ids are narrowed to one byte here: 255 passes unchanged, 256 would arrive as 0.
    info->hairPlantId = static_cast<std::uint8_t>(fashion->hair_plant_id_);
    info->bodyPlantId = static_cast<std::uint8_t>(fashion->body_plant_id_);
    info->customHairColor = fashion->custom_hair_color_;
    info->customBodyColor = fashion->custom_body_color_;
  }
  if (auto title = getEuipSmartName()) info->titleName = title->smart_name_;
  info->m_petCharacterInfo = PetDataHelper::GetPetCharacterInfo(PetDataHelper::GetPlayerFollowPet(), true);
  return info;
}

void SetPlayerFashion(bool showFashion, const FashionLook& look, int wingId, int profession,
                      Ref<GameObject> model) {
  FashionLook worn = look;
  // Hidden fashion isn't left as it is but replaced by the usual one in the profession's default
  // plans. Both colours stay 0, since a plan other than 0 supplies its own.
  if (!showFashion) {
    worn = {.fashionId = TruncateToInt(getGlobalVar("GV_DefaultFashionGuid"))};
    if (auto row = getFashionData(worn.fashionId)) {
      worn.bodyPlan = row->getDefaultBodyColor(profession);
      worn.hairPlan = row->getDefaultHairColor(profession);
    }
  }
  // With no list the model keeps the parts it has; the wings are still dealt with below.
  if (auto parts = GetRemoteModelDatas(worn, profession)) {
    for (auto part : parts) SetPlayerModel(model, part);
  }
  // Wings follow the same switch: with fashion hidden they come off, whatever wingId says.
  showFashion ? EquipWing(model, wingId) : RemoveWing(model);
}

void SetPlayerModel(Ref<GameObject> model, const Ref<PlayerModelData>& part) {
  // The part's name must be that of a skinned renderer on the model; otherwise, or without a mesh
  // to load, the part is left alone, colour included.
  auto shown = model ? model->FindComponent<SkinnedRenderer>(part->PartName) : nullptr;
  if (!shown) return;
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  auto source = resources->GetResourceByPath<GameObject>(part->ReplaceMeshModelPah);
  if (!source) return;
  // The material is changed only after PutOn has succeeded, so an old mesh never gets the new
  // one's material.
  if (PutOn(source, model, shown)) {
    if (auto material = resources->GetResourceByPath<Material>(part->MaterailPath)) {
      shown->SetSharedMaterial(material);
    }
    ChangeShaderControlScript::ChangeShaderEvent();
  }
  // The colour must come last: it is written to the material that the part has at this moment, and
  // a later exchange would lose it.
  SetModelPartColor(model, part->PartName, part->Color);
}

void SetModelPartColor(Ref<GameObject> model, Text partName, Color color) {
  auto part = model ? model->FindComponent<SkinnedRenderer>(partName) : nullptr;
  auto material = part ? part->GetMaterial() : nullptr;
  // Materials without _ColorR are skipped, so a part that can't be tinted keeps its look.
  if (material && material->Has("_ColorR")) material->SetColor("_ColorR", color);
  // Hair may have a solid piece named Topknot with a renderer of its own. It takes the hair's
  // colour here, or it would keep the former one.
  if (!part || !partName.EndsWith("_Hair")) return;
  for (auto solid : model->All<MeshRenderer>(true)) {
    if (solid->Owner()->Name() == "Topknot") solid->color = color;
  }
}

void EquipWing(Ref<GameObject> model, int wingId) {
  // Runs before the row is looked up, so an id without a row simply leaves the model without
  // wings.
  RemoveWing(model);
  auto row = getWingsData(wingId);
  if (!row || !model) return;
  auto wings = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<GameObject>(
      Str("WingsPrefab/", row->res_));
  if (!wings) return;
  // A model without this bone carries the wings at its root.
  auto spine = model->Find("Bip01 Spine1");
  auto worn = Instantiate(wings, spine ? spine : model);
  // RemoveWing and FoldWings find the wings by this name alone, so it must be the same in all
  // three.
  worn->SetName("PlayerWing");
  worn->ResetPlacement();
  worn->SetLocalEuler({-90, 90, 0});
}

void RemoveWing(Ref<GameObject> model) {
  auto worn = model ? model->Find("PlayerWing") : nullptr;
  // Destroyed at once, because EquipWing hangs the next PlayerWing right after and a search by
  // name must not meet the old one.
  if (worn) worn->DestroyNow();
}

void FoldWings(Ref<GameObject> model) {
  auto worn = model ? model->Find("PlayerWing") : nullptr;
  if (!worn) return;
  // Relies on the wings having both children, Open and Folded.
  worn->Find("Open")->SetActive(false);
  worn->Find("Folded")->SetActive(true);
}

void HideWeapons(const Ref<GameObject>& model) {
  for (auto bone : {"WeaponBone_L", "WeaponBone_R"}) {
    auto hand = model ? model->Find(bone) : nullptr;
    if (!hand) continue;
    // What hangs on the bone is switched off, not the bone, so a weapon attached later isn't
    // hidden by this call.
    for (auto weapon : hand->Children()) weapon->SetActive(false);
  }
}

void SetCardStarParticle(Ref<GameObject> model, int star) {
  constexpr const char* colors[] = {"Green", "Blue", "Purple", "Orange", "Red"};
  // Five stars share a colour: 1 to 5 give 0, green, and 21 to 25 give 4, red. Star 0 is green
  // too, as -1 / 5 truncates to 0; from 26 on no glow is shown.
  int shown = (star - 1) / 5;
  for (int color = 0; color < 5; ++color) {
    for (int part = 0; part < 3; ++part) {
      if (auto glow = model->Find(Str("FX_Weapon_Star_", colors[color], "_", part)))
        glow->SetActive(color == shown);
    }
  }
}

// --- Materials.

void AnsycGetLocalizationMaterial(Text matName, Callback<Ref<Material>> loaded) {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  // The result comes through the callback, which takes what the cast yields; a receiver has to
  // check it for null, as ChangeMaterial does.
  resources->LoadResCheckUpdate(matName, Str("TI18N_Res/", matName), AssetType::AT_Material,
                                {resources.Get(), [=](Ref<Shared> asset) { loaded(Cast<Material>(asset)); }},
                                true);
}

static void ChangeMaterial(const Ref<Renderer>& renderer, Text matName) {
  if (!renderer) return;
  AnsycGetLocalizationMaterial(matName, {renderer.Get(), [renderer](Ref<Material> material) {
                                           // Both are tested again here, since the material
                                           // arrives later than the request.
                                           if (material && renderer) renderer->SetSharedMaterial(material);
                                         }});
}
void ChangeMaterialForModel(Ref<GameObject> model, Text matName) {
  ChangeMaterial(model ? model->Get<MeshRenderer>() : nullptr, matName);
}
void ChangeMaterialForParticle(Ref<Particles> particle, Text matName) {
  ChangeMaterial(particle, matName);
}

Text GetFestivalResByKey(Text key) {
  auto table = VNLocalDataManager::GetLocalDataMap<FestivalResDataMap>();
  // The server's time picks the row, not the clock of the device.
  auto row = table ? table->GetFestivalResDataByKeyAndCurTime(key, server_time()) : nullptr;
  return row ? row->value : "";
}
Text GetDefaultFestivalResByKey(Text key) {
  auto table = VNLocalDataManager::GetLocalDataMap<FestivalResDataMap>();
  auto row = table ? table->GetDefaultFestivalResDataByKey(key) : nullptr;
  return row ? row->value : "";
}

// --- The player's own figure.

void ResetLocalLobbyPlayerFashion() {
  auto figure = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  auto fashion = GetLocalPlayerFashionData();
  if (!figure || !fashion) return;
  auto player = game_client_->player_;
  auto wings = game_client_->wings_bag_->getPlayerWings(player->player_wings_id_);
  // Missing wings go out as -1 here, not as the 0 that GetLocalPlayerWingId returns.
  figure->SetFashion(fashion->guid_, wings ? wings->guid_ : -1,
                     static_cast<std::uint8_t>(fashion->hair_plant_id_), fashion->custom_hair_color_,
                     static_cast<std::uint8_t>(fashion->body_plant_id_), fashion->custom_body_color_,
                     player->show_appearace_);
}

void ResetLocalLobbyPlayerPet() {
  auto figure = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  // Needs only the figure, while the reset of fashion above also needs a fashion found in the bag.
  if (figure)
    figure->SetPetInfo(PetDataHelper::GetPetCharacterInfo(PetDataHelper::GetPlayerFollowPet(), true));
}

}  // namespace PubMethod

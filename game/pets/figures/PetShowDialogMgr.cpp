/*
 * Shows one pet in a window with a small stage of its own. Both public ways in look up the kind
 * and end in the private Show, which makes the stage, then the window that displays its picture,
 * then fills in the texts and asks for the model. The model comes later, so the stage reference
 * also tells whether the window is still open. OnClose tears all of it down before it calls back.
 */
#include "game/pets/figures/PetShowDialogMgr.h"

#include "abi/EnumNames.h"
#include "abi/GrowthRecords.h"
#include "engine/stage/Camera.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/config/GrowthData.h"
#include "game/pets/figures/PetCharacter.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/pets/keeping/PetRows.h"
#include "game/scene/figures/FigureStage.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/Windows.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using Widgets::SetText;

static const AtVisitEnd endLook([] { PetShowDialogMgr::GetInstance()->EndLook(); });

void PetShowDialogMgr::Show(int pid, bool preview, Callback<> closeCall) {
  auto pet = PetDataHelper::GetGamePetByPid(pid);
  if (!pet || !pet->game_pet_ || !pet->pet_data_) return closeCall();  // whoever waits goes on
  Show(pet->pet_data_, pet->game_pet_->petName_, pet->game_pet_->pet_awaken_rank_, preview, closeCall);
}
void PetShowDialogMgr::ShowBySid(int sid, bool preview, Callback<> closeCall) {
  auto kind = getPetData(sid);
  // A kind that nobody owns yet has no awaken rank of its own, so it is shown with rank 1.
  kind ? Show(kind, kind->petName_, 1, preview, closeCall) : closeCall();
}

void PetShowDialogMgr::Show(const Ref<SPetData>& kind, Text name, int awakenRank, bool preview,
                            Callback<> closeCall) {
  m_closeCall = closeCall;
  if (m_ui) return;
  PubMethod::PlaySound(AudioType::CardShow);
  m_camera = MakeFigureStage();
  m_ui = New<UIBase>(Text("PetSys/PetShowDialog"));
  VNCommonFunc::AddBtnMsg(m_ui->GetRoot(), "Btn_CloseBg", {this, [this] { OnClose(); }});
  // The stage camera draws into a texture, and the window shows that texture; this is why the
  // stage is made first.
  m_ui->GetRoot()
      ->FindComponent<TextureWidget>("RenderTexture_Role")
      ->SetMainTexture(m_camera->First<Camera>()->GetTargetTexture());
  Fill(*kind, name);
  // A preview goes straight to the human model; otherwise the awaken rank decides which form
  // stands there.
  Stand(preview ? kind->humanModelRes_ : PetDataHelper::GetPetResBySPetDataAndARank(kind, awakenRank));
}

void PetShowDialogMgr::Fill(const SPetData& kind, const Text& name) {
  auto root = m_ui->GetRoot();
  SetText(root, "Label_CardName", PetDataHelper::GetNameWithQuality(kind.quality_, name));
  SetText(root, "Label_HeroType", PetDataHelper::GetPetTypeStr(static_cast<EPetType>(kind.pet_type_)));
  SetText(root, "Label_Word", kind.petTalk_);
  Widgets::SetSprite(root, "Sprite_ShiLiBg", PetPredefine::ElementSprite(kind.attribute_type_));

  // Both forms, if it has two.
  bool changes = kind.be_human_awaken_rank_ > 0;
  // Form 0 is the normal one in PetCommonItem0, form 1 the human one in PetCommonItem1.
  for (int form = 0; form < 2; ++form) {
    auto cell = root->Find(Str("PetCommonItem", form));
    if (!cell) continue;
    cell->SetActive(changes);
    if (!changes) continue;
    auto icon = New<PetCommonItemUIBaseData>();
    icon->atlasName = form ? kind.humanAtlas_ : kind.normalAtlas_;
    icon->iconName = form ? kind.humanIcon_ : kind.normalIcon_;
    icon->quality = static_cast<std::uint8_t>(kind.quality_);
    New<PetCommonItemUIBase>(cell)->SetData(icon);
  }
  Widgets::Show(root, "Forms", changes);

  auto destinies = PetDataHelper::GetPetDestinyItemData(kind.pet_sid_, -1, 1);
  CellsOf<PetDestinyItemUI>(root->Find("DestinyList"), "PetSys/PetSys_DestinyItem")
      .Show(destinies, [](auto& row, auto data) { row.SetData(data); });
  Widgets::Show(root, "NoDestiny", !destinies.Count());
}

void PetShowDialogMgr::Stand(const Text& resName) {
  auto info = New<PetCharacterInfo>();
  info->resName = resName;
  PetFactory::CreatePetGo(info, {this, [=, this](Ref<GameObject> pet) {
                                   // The window was closed while the model loaded. Nobody else
                                   // holds the model, and it survives scene loads, so it must be
                                   // destroyed here.
                                   if (!m_camera) return ::Destroy(pet);
                                   m_pet = New<PetCharacter>(info, pet);
                                   // The empty position puts it at the origin of the stage, which
                                   // becomes its parent.
                                   m_pet->SetPos({}, m_camera);
                                 }});
}

void PetShowDialogMgr::OnClose() {
  // Goes first, because the callback may present the next pet, and Show returns early while m_ui
  // is still set.
  Destroy();
  m_closeCall();
}

void PetShowDialogMgr::EndLook() {
  // With a callback set somebody waits for the close, so the window stays until it is touched.
  if (!m_closeCall) Destroy();
}

void PetShowDialogMgr::Destroy() {
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
  // Goes before the stage, which is the parent of its model.
  if (auto pet = std::exchange(m_pet, nullptr)) pet->Destroy();
  ::Destroy(std::exchange(m_camera, nullptr));
}

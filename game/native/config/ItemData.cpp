/*
 * Builds item records, the stages that drop an item, and answers about equipment and shops.
 * getItemData is the base: it copies a native row and follows its references to materials, effects
 * and items made from it, and checkEquipItem uses it for the piece it finds. getDropPathData joins
 * stages with their scenes and the player's plays of today. The shop functions mostly interpret
 * plain numbers from the native library.
 */
#include "game/native/config/ItemData.h"

#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/RechargeRecords.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Hero.h"
#include "game/native/import/Item.h"
#include "game/native/model/Player.h"

namespace GameClient {

Ref<ItemData> getItemData(int item_sid) {
  // Ids are cut to 16 bits, so a larger one would ask for another item: 65537 becomes 1.
  auto row = CopyNative<SItemData>(ClientImport::getSItemData(static_cast<std::uint16_t>(item_sid)));
  if (!row) return nullptr;
  auto item = New<ItemData>();
  item->sitem_data_ = row;
  item->itemName_ = row->itemName_;
  item->itemDesc_ = row->itemDesc_;
  item->showBoxTipsDesc_ = row->showBoxTipsDesc_;
  item->itemOtherDesc_ = row->itemOtherDesc_;
  item->dropDesc_ = row->dropDesc_;
  item->itemIcon_ = row->itemIcon_;
  item->itemIcon_left_ = row->itemIcon_left_;
  item->itemAtlas_ = row->itemAtlas_;
  item->materials_ = CopyUntilNull<SItemMaterialData>(row->materials_);
  item->item_effects_ = CopyUntilNull<SEquipEffectData>(row->equip_effect_);
  item->synth_equip_ = List<Ref<SItemData>>::New();
  for (std::uint16_t id : row->synth_equip_) {
    // The first 0 ends the list. An id without a row is only skipped, and the ones after it are
    // still added.
    if (!id) break;
    if (auto made = CopyNative<SItemData>(ClientImport::getSItemData(id))) item->synth_equip_.Add(made);
  }
  return item;
}

List<Ref<DropPathData>> getDropPathData(int item_sid) {
  auto row = CopyNative<SItemData>(ClientImport::getSItemData(static_cast<std::uint16_t>(item_sid)));
  // An unknown item gives none, while a known item that no stage drops gives an empty list.
  if (!row) return nullptr;
  auto paths = List<Ref<DropPathData>>::New();
  for (auto field : CopyUntilNull<SFightFieldData>(row->drop_path_)) {
    Ref<SSceneData> scene = getSceneData(field->scene_data_id_);
    // A stage whose scene has no row is left out, since the title and type below come from the
    // scene.
    if (!scene) continue;
    auto path = New<DropPathData>();
    path->field_sid_ = field->field_id_;
    path->scene_data_id_ = scene->scene_data_id_;
    path->sceneTitle_ = scene->sceneTitle_;
    path->scene_node_id_ = field->scene_node_id_;
    path->fieldicon_ = field->icon_;
    path->fieldName_ = field->fieldName_;
    path->scene_type_ = static_cast<ESceneType>(scene->scene_type_);
    std::uint8_t score = 0, count = 0;
    // Fills score and count by reference, so it has to run before count is stored.
    getUserFieldInfo(field->field_id_, score, count);
    path->daily_count_ = count;
    path->daily_count_max_ = GetAddTimesDailyMax(field);
    paths.Add(path);
  }
  return paths;
}

EquipmentState checkEquipItem(int card_sid, std::uint8_t equip_slot, Ref<ItemData>& item) {
  std::uint16_t sid = 0;
  auto state = static_cast<EquipmentState>(ClientImport::checkEquipItem(Me(), card_sid, equip_slot, sid));
  // sid is looked up only when the state isn't an error, which leaves the caller's item untouched
  // otherwise.
  if (state != EquipmentState::StateError) item = getItemData(sid);
  return state;
}

// --- Shops.

bool getShopItemPrice(std::uint8_t shop_type, int item_id, int& cost_type, int& price) {
  ClientImport::getShopItemPrice(shop_type, item_id, cost_type, price);
  // A cost type of 0 marks an item without a price.
  return cost_type != 0;
}

int getShopTimeCd(std::uint8_t shop_type) {
  // For the shops named below this is compared as an hour with the restock hours; for the others
  // it is already the answer.
  int hour = ClientImport::getShopTimeCd(Me(), shop_type);
  switch (shop_type) {
    case EShopType_Common:
    case EShopType_Challege:
    case EShopType_Expedition:
    case EShopType_Pvp:
    case EShopType_Family:
    case EShopType_TreasureSys:
    case EShopType_Merit:
    case EShopType_CrossMerit:
      // Takes the first restock hour that is later, so the hours must be in ascending order. The
      // test is strict: if they held 12 and 18, the hour 12 would give 18.
      for (int refresh : shopsRestockAt) {
        if (hour < refresh) return refresh;
      }
      // Past the last restock hour the next refresh is at 9.
      return 9;
    default:
      return hour;
  }
}

bool getTimeLimitShopAppear(std::uint8_t& shop_type) {
  auto opened = game_client_->shop_notify_;
  if (opened.Count() == 0) return false;
  // Read before the list is cleared. Only the first entry is told, and shop_type stays as it was
  // when the list is empty.
  shop_type = opened[0];
  opened.Clear();
  return true;
}

}  // namespace GameClient

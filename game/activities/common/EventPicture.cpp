/*
 * Asks the resource manager for a picture under two names and puts what arrives on the widget's
 * texture.
 */
#include "game/activities/common/EventPicture.h"

#include "engine/draw/Picture.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"

void ShowEventPicture(const Ref<GameObject>& widget, const Text& file, const Text& shipped, AssetType kind) {
  auto texture = widget->Get<TextureWidget>();
  auto show = [texture = texture.Get()](Ref<Shared> loaded) {
    // What was loaded decides where it goes, not the kind that was asked for. If it is neither a
    // picture nor a material, the widget keeps its look.
    if (auto picture = Cast<Picture>(loaded)) texture->SetMainTexture(picture);
    if (auto material = Cast<Material>(loaded)) texture->SetMaterial(material);
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(file, shipped, kind, {texture.Get(), show},
                                                                true);
}

/*
 * Hands out crop models by path, waking one that ReCycle put to sleep before a new one is made.
 * The object's name is the key, so a crop must not be renamed while in use.
 */
#include "game/minigames/farm/FarmCropPool.h"

#include "game/ui/pubmethod/Templates.h"

Ref<GameObject> FarmCropPool::GetCrop(const Text& path) {
  auto waiting = m_cropDic.Find(path);
  if (!waiting || !waiting.Count()) return Create(path);
  auto crop = waiting[0];
  waiting.RemoveAt(0);
  crop->SetActive(true);
  return crop;
}

Ref<GameObject> FarmCropPool::Create(const Text& path) const {
  auto tree = PubMethod::Template(path);
  auto crop = tree ? Instantiate(tree) : nullptr;
  if (crop) crop->SetName(path);  // by which it comes back
  return crop;
}

void FarmCropPool::ReCycle(const Ref<GameObject>& crop) {
  if (!crop) return;
  crop->SetActive(false);
  m_cropDic.At(crop->Name()).Add(crop);
}

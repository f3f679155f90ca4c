// Bundle: a file of assets that comes from outside, as updates bring them. It is an XML document; the first
// asset is the main one, each is a tree of its own or another name for what ships:
//
//   <bundle>
//     <asset name="/RResources/Ui/Activity/Banner" is="Activity/Banner"/>
//     <asset name="Notice"><Label text="..."/></asset>
//   </bundle>
//
// The same file may be opened again at once, and what was taken outlives the bundle unless Close says
// otherwise.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Xml.h"

class GameObject;

class Bundle : public Shared {
 public:
  // None for what is no bundle, which is logged.
  static Ref<Bundle> Open(const Text& file);
  static Ref<Bundle> FromBytes(const Text& bytes);

  Ref<Shared> Load(const Text& name);  // none when it has no such asset
  Ref<Shared> LoadMain();
  void Close(bool destroyTaken);  // after this it has no assets

 private:
  template <class T, class... Args>
  friend Ref<T> New(Args&&... args);
  explicit Bundle(const Text& bytes);

  std::vector<XmlElement> m_assets;
  List<Ref<GameObject>> m_taken = List<Ref<GameObject>>::New();
};

// The scenes in content/scenes/: trees whose root, <scene number="2">, only holds the scene's objects.
#include <map>

#include "engine/assets/Trees.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/Scenes.h"

namespace {

class SceneFiles : public Scenes::Source {
 public:
  SceneFiles() { Scenes::SetSource(*this); }

  bool Build(const Text& name) override {
    const XmlElement* scene = Find(name);
    if (!scene) return false;
    // Kept, since a copy is made in a fraction of the time, and players come and go.
    Ref<GameObject>& tree = m_read[name];
    if (!tree) tree = ReadTree(*scene, FileOf(name), LayerByName("Default"));
    Ref<GameObject> around = GameObject::CreateTemplate(name), copy = Instantiate(tree, around);
    for (const Ref<GameObject>& object : copy->Children()) {
      object->SetParent(nullptr, false);
      object->EnterScene();
    }
    return true;
  }
  int IndexOf(const Text& name) override {
    const XmlElement* scene = Find(name);
    return scene ? ParseInt32(scene->Attribute("number")).value_or(-1) : -1;
  }
  Text NameOf(int number) override {
    for (auto& [name, scene] : All()) {
      if (ParseInt32(scene.Attribute("number")) == number) return name;
    }
    return "";
  }

 private:
  static Text FileOf(const Text& name) { return Str("scenes/", name, ".xml"); }

  // All are read at the first question, since each file knows its own number.
  std::map<Text, XmlElement>& All() {
    if (!m_scenes.empty()) return m_scenes;
    Text folder = Str(Paths::Packaged(), "/scenes");
    for (const Text& file : Files::FilesIn(folder)) {
      Guarded("scene", [&] {
        Text name = Files::BareName(file);
        m_scenes.emplace(name, ParseXml(Files::Read(Str(folder, "/", file)), FileOf(name)));
      });
    }
    return m_scenes;
  }
  const XmlElement* Find(const Text& name) {
    auto at = All().find(name);
    return at == All().end() ? nullptr : &at->second;
  }

  std::map<Text, XmlElement> m_scenes;
  std::map<Text, Ref<GameObject>> m_read;  // templates
};

SceneFiles scenes;

}  // namespace

// GameObject: one object of the scene, with its place in the tree, its placement in space and its components.
//
//   Ref<GameObject> box = Instantiate(template, parent);
//   box->FindComponent<Label>("Label_Title")->SetText("...");
//   box->Destroy();      // every reference to it, and to what is below it, now reads as none
//
// What its users can count on:
// - a destroyed object is out of look-ups, child lists and layouts at once; a call that runs in it may
//   finish; its last hooks run at the end of the frame, before or after the timers that are due then
//   (DestroyNow: before the call returns);
// - hooks of components (Component.h) run inside the call that causes them: SetActive, Add, Instantiate;
// - look-ups go depth first in child order, hidden objects included, the object itself first.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "engine/scene/ObjectList.h"

class Component;
class ComponentClass;
template <class T>
const ComponentClass& ClassOf();

// Raised by changes of the objects that carry it, for who keeps something that was made from them.
struct ChangeMark : Shared {
  bool moved = true;                       // one of them was placed anew within its parent
  bool tree = true;                        // one of them was shown or hidden, or got or lost a child
  bool looks = true;                       // one of them only looks different
  static inline std::uint64_t raised = 0;  // how often any mark was: a glance for who keeps many

  void Raise(bool ChangeMark::*flag) {
    this->*flag = true;
    ++raised;
  }
};

class GameObject : public Shared {
 public:
  // Active, below the parent or at the scene root, unmoved.
  static Ref<GameObject> Create(Text name = "GameObject", Ref<GameObject> parent = nullptr);
  // Readable, writable and copied by Instantiate, but no part of the scene: no hook of its components runs.
  static Ref<GameObject> CreateTemplate(Text name, Ref<GameObject> parent = nullptr);
  // Makes a template with all below it a part of the scene, uncopied: its hooks begin here.
  void EnterScene();
  ~GameObject() override;

  // --- Name, layer, activity. Names are data: any text, read back and parsed.
  const Text& Name() const { return m_name; }
  void SetName(Text name);
  int Layer() const { return m_layer; }
  void SetLayer(int layer);
  void SetLayerTree(int layer);
  bool IsActive() const { return m_active; }                   // its own flag
  bool IsActiveInHierarchy() const { return m_activeInTree; }  // and that of all above it
  void SetActive(bool active);
  void SetActiveTree(bool active);  // the own flag of everything below it too
  bool IsTemplate() const { return m_template; }

  // --- The tree. The order of children is data: slots, tabs and stars are matched by index.
  Ref<GameObject> Parent() const;
  void SetParent(Ref<GameObject> parent, bool keepWorld);  // none = the scene root
  int ChildCount() const { return m_children.Count(); }
  Ref<GameObject> Child(int index) const;                       // throws outside
  List<Ref<GameObject>> Children() const;                       // a copy
  const ObjectList& ChildrenNow() const { return m_children; }  // for a quick walk over them
  int IndexInParent() const;
  void MoveToLast();
  Ref<GameObject> Top() const;                       // the highest object above it, or itself
  bool IsBelow(const Ref<GameObject>& other) const;  // itself counts

  // --- Look-ups; none when nothing fits.
  Ref<GameObject> Find(std::string_view name) const;
  List<Ref<GameObject>> FindAll(std::string_view partOfName) const;
  // "A/B": direct children only at each step.
  bool HasActive(std::string_view name) const;  // one of that name, itself or below it
  Ref<GameObject> ChildByPath(std::string_view path, bool onlyActive = false) const;
  // Itself and everything below it, until visit(object) answers true; for visitors that leave the tree alone.
  template <class Visit>
  bool Walk(bool onlyActive, const Visit& visit) const {
    if (onlyActive && !m_activeInTree) return false;
    if (visit(const_cast<GameObject&>(*this))) return true;
    for (const GameObject* child : m_children) {
      if (child->Walk(onlyActive, visit)) return true;
    }
    return false;
  }
  // The first T that stands on an object of that name.
  template <class T>
  Ref<T> FindComponent(std::string_view name) const {
    return Cast<T>(FindComponent(ClassOf<T>(), name));
  }

  // --- Components. A class also finds its subclasses.
  template <class T>
  Ref<T> Get() const {
    return Cast<T>(Get(ClassOf<T>()));
  }
  template <class T>
  Ref<T> Add() {
    return Cast<T>(Add(ClassOf<T>()));
  }
  template <class T>
  Ref<T> GetOrAdd() {
    Ref<T> there = Get<T>();
    return there ? there : Add<T>();
  }
  template <class T>
  Ref<T> First(bool onlyActive = false) const {  // in the whole tree
    return Cast<T>(First(ClassOf<T>(), onlyActive));
  }
  template <class T>
  Ref<T> InParents() const {  // itself first
    return Cast<T>(InParents(ClassOf<T>()));
  }
  template <class T>
  List<Ref<T>> All(bool onlyActive = false) const {  // in the whole tree, in tree order
    List<Ref<T>> found = List<Ref<T>>::New();
    ForAll(ClassOf<T>(), onlyActive, [&](const Ref<Component>& component) { found.Add(Cast<T>(component)); });
    return found;
  }
  const std::vector<Ref<Component>>& Components() const { return m_components; }  // in the order added

  Ref<Component> Get(const ComponentClass& wanted) const;
  Ref<Component> Add(const ComponentClass& wanted);
  Ref<Component> First(const ComponentClass& wanted, bool onlyActive) const;
  Ref<Component> InParents(const ComponentClass& wanted) const;
  Ref<Component> FindComponent(const ComponentClass& wanted, std::string_view name) const;
  void ForAll(const ComponentClass& wanted, bool onlyActive,
              const std::function<void(const Ref<Component>&)>& visit) const;

  // --- Placement. World values are computed from the parents' when asked.
  Vec3 LocalPosition() const { return m_position; }
  Quat LocalRotation() const { return m_rotation; }
  Vec3 LocalEuler() const { return m_rotation.Euler(); }
  Vec3 LocalScale() const { return m_scale; }
  void SetLocalPosition(Vec3 position);
  void SetLocalRotation(Quat rotation);
  void SetLocalEuler(Vec3 degrees) { SetLocalRotation(Quat::FromEuler(degrees)); }
  void SetLocalScale(Vec3 scale);
  void ResetPlacement();  // no offset, no rotation, scale 1
  Vec3 Position() const;
  Quat Rotation() const;
  Vec3 Euler() const { return Rotation().Euler(); }
  Vec3 WorldScale() const;  // with its signs
  void SetPosition(Vec3 position);
  void SetRotation(Quat rotation);
  void SetEuler(Vec3 degrees) { SetRotation(Quat::FromEuler(degrees)); }
  Vec3 ToWorld(Vec3 localPoint) const;
  Vec3 ToLocal(Vec3 worldPoint) const;
  Vec3 Forward() const { return Rotation() * Vec3{0, 0, 1}; }
  Vec3 Right() const { return Rotation() * Vec3{1, 0, 0}; }
  Vec3 Up() const { return Rotation() * Vec3{0, 1, 0}; }
  void LookAt(Vec3 point);
  void Turn(float degrees);  // about its own vertical axis
  void TurnAbout(Vec3 worldAxis, float degrees);
  // Grows with every change of its placement, its own or a parent's: for caches.
  std::uint32_t PlacementVersion() const { return InWorld().version; }

  void SetChangeMark(const Ref<ChangeMark>& mark) { m_changeMark = mark; }
  void MarkChanged(bool ChangeMark::*what) {
    if (m_changeMark) m_changeMark->Raise(what);
  }

  // --- The end.
  void Destroy();
  void DestroyNow();
  void DestroyAfter(float seconds);  // game time; 0 means this frame
  void DestroyChildren();
  void KeepOverScenes() { m_kept = true; }  // it and all below it survive scene loads
  bool IsKeptOverScenes() const { return m_kept; }

 private:
  template <class T, class... Args>
  friend Ref<T> New(Args&&... args);
  friend class Component;
  friend class ObjectList;
  friend class World;

  GameObject() = default;
  static Ref<GameObject> Make(Text name, bool isTemplate);
  friend class TreeCopy;

  struct Placement {
    Vec3 position;
    Quat rotation;
    Vec3 scale{1, 1, 1};
    std::uint32_t version = 0;
  };
  const Placement& InWorld() const;
  void PlaceInWorld(const Placement& placement);
  void PlacementChanged();
  void SpreadStaleness();

  bool IsNamed(std::string_view name, std::uint32_t hash) const {
    return m_nameHash == hash && m_name.View() == name;
  }
  ObjectList* Siblings() const;  // none for the root of a template
  void Join(const Ref<GameObject>& parent);
  void Leave();
  void UpdateActivity();
  void SpreadActivity(bool activeAbove, std::vector<Ref<Component>>& changed);
  void SetInScene();
  void SetDestroyed();
  void RunLastHooks();
  void LetGo();

  // First what walks over the tree look at.
  std::uint32_t m_nameHash = 0;
  bool m_template = false;
  bool m_active = true;
  bool m_activeInTree = false;
  bool m_kept = false;
  bool m_destroyed = false;  // stays so while the last hooks run, in which it can be used again
  ObjectList m_children;
  std::vector<Ref<Component>> m_components;
  Ref<ChangeMark> m_changeMark;
  Vec3 m_position;
  Quat m_rotation;
  Vec3 m_scale{1, 1, 1};
  GameObject* m_parent = nullptr;
  int m_place = 0;  // in the parent's list
  int m_layer = 0;
  Text m_name;
  mutable Placement m_world;
  mutable bool m_worldStale = true;  // then that of all below it is stale as well
};

// For what may be none or destroyed already, which is harmless.
inline void Destroy(const Ref<GameObject>& object) {
  if (object) object->Destroy();
}

// A deep copy of a template or of a scene object: tree, components with the fields that files set, active
// flags, at the original's local placement. References within the tree lead to the copies. None for none. The
// copy's name is the original's + "(Clone)".
Ref<GameObject> Instantiate(const Ref<GameObject>& original, Ref<GameObject> parent = nullptr);
Ref<GameObject> Instantiate(const Ref<GameObject>& original, Vec3 worldPosition, Quat worldRotation);
// The same at zero, unturned, scale 1, on the parent's layer.
Ref<GameObject> AddChild(const Ref<GameObject>& parent, const Ref<GameObject>& original);

// Layers by name: "UI" is 5; also "NPC", "OtherPlayer", "Scenes01". An unknown name gives -1 and an empty
// mask.
int LayerByName(std::string_view name);
std::uint32_t LayerMask(std::initializer_list<std::string_view> names);

/*
 * Keeps the tree of objects: who is whose child, what is active, which components an object
 * carries, and how a branch is taken down. Templates are trees of the same kind outside the scene:
 * they aren't counted or listed among its roots, and changes of activity call no hooks in them.
 * Create, SetParent and SetActive end in UpdateActivity, which first settles the flags of the
 * branch and then calls hooks. Destruction goes in stages: Destroy unlinks, marks and queues the
 * branch, RunLastHooks lets its components finish, and LetGo cuts the remaining links.
 */
#include "engine/scene/GameObject.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneState.h"

// --- Making, and the place in the tree.

Ref<GameObject> GameObject::Make(Text name, bool isTemplate) {
  Ref<GameObject> made = New<GameObject>();
  made->SetName(std::move(name));
  made->m_template = isTemplate;
  // The count covers scene objects only. SetInScene adds those of a template that enters, and
  // SetDestroyed takes them off again.
  if (!isTemplate) ++Scene().objects;
  return made;
}

Ref<GameObject> GameObject::Create(Text name, Ref<GameObject> parent) {
  // A child takes after its parent, which keeps templates and scene objects out of one tree.
  Ref<GameObject> made = Make(std::move(name), parent && parent->m_template);
  made->Join(parent);
  made->UpdateActivity();
  return made;
}

Ref<GameObject> GameObject::CreateTemplate(Text name, Ref<GameObject> parent) {
  if (parent && !parent->m_template)
    Throw(Str("the template ", name, " can't be part of the scene").String());
  Ref<GameObject> made = Make(std::move(name), true);
  made->Join(parent);
  made->UpdateActivity();
  return made;
}

void GameObject::EnterScene() {
  if (!m_template || m_parent) Throw(Str(m_name, " is no root of a template").String());
  // Has to come before Join, since Siblings offers the scene's roots only to objects that are no
  // longer templates.
  SetInScene();
  Join(nullptr);
  UpdateActivity();
}

void GameObject::SetInScene() {
  // The template's activity flags may already be true. Reset to false, they let UpdateActivity see
  // a change and gather the components for their first hooks.
  m_template = m_activeInTree = false;
  ++Scene().objects;
  for (GameObject* child : m_children) child->SetInScene();
}

GameObject::~GameObject() {
  // Parent and owner are plain pointers, so a child or component that outlives this object must
  // not keep them.
  for (GameObject* child : m_children) child->m_parent = nullptr;
  for (const Ref<Component>& component : m_components)
    static_cast<Component*>(component.Raw())->m_owner = nullptr;
}

ObjectList* GameObject::Siblings() const {
  // The root of a template is in no list; callers have to check for the null.
  return m_parent ? &m_parent->m_children : m_template ? nullptr : &Scene().roots;
}

void GameObject::Join(const Ref<GameObject>& parent) {
  // This can come up in last hooks: RunLastHooks lifts the gone mark for them, but m_destroyed
  // stays set.
  if (parent && parent->m_destroyed) Throw(Str("a destroyed object gets no child ", m_name).String());
  m_parent = parent.Get();
  if (ObjectList* siblings = Siblings()) siblings->Add(this);
  if (m_parent) m_parent->MarkChanged(&ChangeMark::tree);
}

void GameObject::Leave() {
  if (ObjectList* siblings = Siblings()) siblings->Remove(*this);
  if (m_parent) m_parent->MarkChanged(&ChangeMark::tree);
}

void GameObject::SetParent(Ref<GameObject> parent, bool keepWorld) {
  if (m_destroyed) return;
  // IsBelow counts the object itself, so this also refuses an object as its own parent.
  if (parent && parent->IsBelow(this)) Throw(Str(m_name, " can't go below itself").String());
  if (parent && parent->m_template != m_template) {
    Throw(Str(m_name, " can't move between templates and the scene").String());
  }
  if (parent.Get() == m_parent) return;
  // Holds the object between Leave and Join, when no sibling list has it.
  Ref<GameObject> me = this;
  // Must be read before Leave and Join, while the old parent still determines the place in the
  // world.
  Placement before = InWorld();
  Leave();
  Join(parent);
  if (keepWorld) PlaceInWorld(before);
  PlacementChanged();
  UpdateActivity();
}

Ref<GameObject> GameObject::Parent() const {
  return m_parent;
}

Ref<GameObject> GameObject::Child(int index) const {
  return m_children.At(index);
}

List<Ref<GameObject>> GameObject::Children() const {
  List<Ref<GameObject>> children = List<Ref<GameObject>>::New();
  for (GameObject* child : m_children) children.Add(child);
  return children;
}

int GameObject::IndexInParent() const {
  ObjectList* siblings = Siblings();
  return siblings ? siblings->IndexOf(*this) : 0;
}

void GameObject::MoveToLast() {
  if (m_destroyed) return;
  Ref<GameObject> me = this;
  Leave();
  Join(Parent());
}

Ref<GameObject> GameObject::Top() const {
  const GameObject* top = this;
  while (top->m_parent) top = top->m_parent;
  return const_cast<GameObject*>(top);
}

bool GameObject::IsBelow(const Ref<GameObject>& other) const {
  // Starts at the object itself, so each object is below itself. When other is none, the walk runs
  // off the top and the answer is false.
  const GameObject* at = this;
  while (at && at != other.Get()) at = at->m_parent;
  return at;
}

// --- Name, layer, activity.

static std::uint32_t HashOf(std::string_view name) {
  return static_cast<std::uint32_t>(std::hash<std::string_view>()(name));
}

void GameObject::SetName(Text name) {
  m_name = std::move(name);
  // IsNamed is given a hash along with the name, so this one must follow each change of m_name.
  m_nameHash = HashOf(m_name);
}

void GameObject::SetLayer(int layer) {
  m_layer = layer;
}

void GameObject::SetLayerTree(int layer) {
  m_layer = layer;
  for (GameObject* child : m_children) child->SetLayerTree(layer);
}

void GameObject::SetActive(bool active) {
  if (m_active == active) return;
  m_active = active;
  MarkChanged(&ChangeMark::tree);
  UpdateActivity();
}

void GameObject::SetActiveTree(bool active) {
  // Children come first: under an inactive object only their own flags change, and the final
  // SetActive brings the branch to life in one go. Children() returns a copy, as hooks may change
  // the tree meanwhile.
  for (const Ref<GameObject>& child : Children()) {
    if (child) child->SetActiveTree(active);
  }
  SetActive(active);
}

void GameObject::UpdateActivity() {
  if (m_destroyed) return;
  // Holding references keeps the components in memory whatever the hooks do; one destroyed
  // meanwhile reads as none and is skipped.
  std::vector<Ref<Component>> changed;
  SpreadActivity(!m_parent || m_parent->m_activeInTree, changed);
  // Any of these hooks may change or destroy what the others belong to.
  for (const Ref<Component>& component : changed) {
    if (component) component->BringToLife();
  }
  for (const Ref<Component>& component : changed) {
    if (component) component->UpdateRunning();
  }
}

void GameObject::SpreadActivity(bool activeAbove, std::vector<Ref<Component>>& changed) {
  bool active = activeAbove && m_active;
  // If this flag stays, those below stay too. Switching on a child of an inactive parent gives
  // false && true, which is false as before, so nothing is gathered and no hook runs.
  if (active == m_activeInTree) return;
  m_activeInTree = active;
  // An object's components are gathered before its children's, which gives the hooks their order
  // from parents down.
  if (!m_template) changed.insert(changed.end(), m_components.begin(), m_components.end());
  for (GameObject* child : m_children) child->SpreadActivity(active, changed);
}

// --- Look-ups.

Ref<GameObject> GameObject::Find(std::string_view name) const {
  Ref<GameObject> found;
  // The hash is computed once for the whole walk. Returning true ends the walk.
  Walk(false, [&, hash = HashOf(name)](GameObject& object) {
    if (!object.IsNamed(name, hash)) return false;
    found = &object;
    return true;
  });
  return found;
}

bool GameObject::HasActive(std::string_view name) const {
  return Walk(false, [name, hash = HashOf(name)](GameObject& object) {
    return object.IsNamed(name, hash) && object.IsActive();
  });
}

List<Ref<GameObject>> GameObject::FindAll(std::string_view partOfName) const {
  List<Ref<GameObject>> found = List<Ref<GameObject>>::New();
  Walk(false, [&](GameObject& object) {
    if (object.m_name.Contains(partOfName)) found.Add(&object);
    return false;
  });
  return found;
}

Ref<GameObject> GameObject::ChildByPath(std::string_view path, bool onlyActive) const {
  // For "A/B" the name is "A" and "B" is left for the next level. Without a slash, find gives npos
  // and the name is the whole path.
  std::string_view name = path.substr(0, path.find('/'));
  for (GameObject* child : m_children) {
    if (child->m_name.View() != name || (onlyActive && !child->m_activeInTree)) continue;
    if (name.size() == path.size()) return child;
    // A miss below this child doesn't end the search, since a later child of the same name may
    // have the rest of the path.
    if (Ref<GameObject> found = child->ChildByPath(path.substr(name.size() + 1), onlyActive)) return found;
  }
  return nullptr;
}

// --- Components.

Ref<Component> GameObject::Get(const ComponentClass& wanted) const {
  for (const Ref<Component>& component : m_components) {
    if (component && wanted.Fits(*component)) return component;
  }
  return nullptr;
}

Ref<Component> GameObject::Add(const ComponentClass& wanted) {
  if (m_destroyed) Throw(Str("a destroyed object gets no ", wanted.Name()).String());
  Ref<Component> added = wanted.Make();
  // The owner must be set before hooks run. OnCreated may remove the component or destroy the
  // object, hence the test before UpdateRunning; the caller then gets a reference that reads as
  // none.
  added->m_owner = this;
  m_components.push_back(added);
  added->BringToLife();
  if (added) added->UpdateRunning();
  return added;
}

Ref<Component> GameObject::First(const ComponentClass& wanted, bool onlyActive) const {
  Ref<Component> found;
  Walk(onlyActive, [&](GameObject& object) { return static_cast<bool>(found = object.Get(wanted)); });
  return found;
}

Ref<Component> GameObject::InParents(const ComponentClass& wanted) const {
  // Begins with the object itself, so its own component is found before one higher up.
  for (const GameObject* at = this; at; at = at->m_parent) {
    if (Ref<Component> found = at->Get(wanted)) return found;
  }
  return nullptr;
}

Ref<Component> GameObject::FindComponent(const ComponentClass& wanted, std::string_view name) const {
  Ref<Component> found;
  // Name and component must meet in one object: a namesake without the component doesn't end the
  // walk.
  Walk(false,
       [&](GameObject& object) { return object.m_name.View() == name && (found = object.Get(wanted)); });
  return found;
}

void GameObject::ForAll(const ComponentClass& wanted, bool onlyActive,
                        const std::function<void(const Ref<Component>&)>& visit) const {
  Walk(onlyActive, [&](GameObject& object) {
    // The visit runs while this vector is being iterated, so it must not add components to the
    // same object.
    for (const Ref<Component>& component : object.m_components) {
      if (component && wanted.Fits(*component)) visit(component);
    }
    return false;
  });
}

// --- The end.

void GameObject::Destroy() {
  if (m_destroyed) return;
  Ref<GameObject> me = this;
  // Comes while m_parent and m_template still lead to the right list. Once unlinked, this branch
  // isn't reached again when the former parent is destroyed.
  Leave();
  if (m_template) m_parent = nullptr;  // a template may be dropped before the frame ends
  SetDestroyed();
  Scene().destroyed.push_back(me);
}

void GameObject::DestroyNow() {
  if (m_destroyed) return;
  Destroy();
  // Destroy has just put the object at the back, and it runs no component hooks that could queue
  // another. Taken out here, it isn't handled a second time with the queue.
  Ref<GameObject> me = std::move(Scene().destroyed.back());
  Scene().destroyed.pop_back();
  RunLastHooks();
  Scene().leaving.push_back(me);
}

void GameObject::DestroyAfter(float seconds) {
  if (seconds > 0) {
    // Kept under the time it falls due: 2.5 seconds asked for at game time 10 give 12.5. Zero or
    // less destroys at once.
    Scene().doomed.emplace(Clock::GameTime() + seconds, this);
  } else {
    Destroy();
  }
}

void GameObject::DestroyChildren() {
  // Goes over a copy, since destroying a child takes it out of m_children. The :: is needed
  // because the member Destroy hides the free function.
  for (const Ref<GameObject>& child : Children()) ::Destroy(child);
}

void GameObject::SetDestroyed() {
  m_destroyed = true;
  // The whole branch is marked before the first last hook runs, so references to its objects read
  // as none from here on.
  SetGone();
  if (!m_template) --Scene().objects;
  for (const Ref<Component>& component : m_components) static_cast<Component*>(component.Raw())->SetGone();
  for (GameObject* child : m_children) child->SetDestroyed();
}

void GameObject::RunLastHooks() {
  // Lifts or restores the gone mark on this object and its components, so that their hooks can use
  // them. It is restored before the children take their turn.
  auto setGone = [this](bool gone) {
    SetGone(gone);
    for (const Ref<Component>& component : m_components)
      static_cast<Component*>(component.Raw())->SetGone(gone);
  };
  setGone(false);
  // Goes over a copy, because a hook may remove components and so change the vector.
  for (const Ref<Component>& component : std::vector(m_components)) {
    if (component) component->RunLastHooks();  // one before it may have removed it
  }
  setGone(true);
  for (GameObject* child : m_children) child->RunLastHooks();
}

void GameObject::LetGo() {
  m_parent = nullptr;
  for (GameObject* child : m_children) child->LetGo();
  m_children = {};
  // The member is emptied first, so whatever the components set off while letting go finds no
  // components here.
  for (const Ref<Component>& component : std::exchange(m_components, {})) {
    static_cast<Component*>(component.Raw())->LetGo();
  }
}

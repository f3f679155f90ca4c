// Brings the sample page (content/objects/Sample) to life. It goes once the client starts itself.
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Animator.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"

// Keeps a name over the head of each figure in the scene.
class NamePlates : public Component {
 public:
  // Makes one label for each animator under Field, named after the animator's object. Figures that
  // come later get none, as the list is filled only here.
  void OnStart() override {
    for (const auto& animator : World::FindActive("Field")->All<Animator>()) {
      Ref<Label> name = GameObject::Create("Label_Name", Owner()->Find("Names"))->Add<Label>();
      name->SetText(animator->Owner()->Name());
      m_names.emplace_back(name->Owner(), animator->Owner()->Find("POSITION_BLOOD"));
    }
  }
  // Figures and labels are seen by different cameras, so a head's place goes from the world to the
  // screen by the main camera, and from there into the UI camera's world.
  void OnLateFrame() override {
    for (auto& [name, head] : m_names) {
      name->SetPosition(UICamera::Main()->ToWorld(Camera::Main()->WorldToScreen(head->Position()).XY()));
    }
  }

 private:
  // The label's object first, then the point on the figure that it follows.
  std::vector<std::pair<Ref<GameObject>, Ref<GameObject>>> m_names;
};

// Wires the page's controls to handlers that look up their parts by name at each call. The dialog
// and the camp are put beside the page, under its parent, so they don't depend on the page being
// active.
class Sample : public Component {
 public:
  void OnStart() override {
    Part<TextInput>("Input_Name")->submits.Add({this, &Sample::Greet});
    Part<Button>("Btn_Dialog")->clicks.Add({this, &Sample::Ask});
    Part<Toggle>("Toggle_Music")->changes.Add({this, &Sample::PlayMusic});
    Part<Slider>("Slider_Volume")->changes.Add({this, &Sample::SetVolume});
    for (const auto& hero : Owner()->Find("Panel_Heroes")->All<Button>()) {
      // The label is read at the click, so the toast shows the text it has then.
      hero->clicks.Add({this, [this, hero] { Say(hero->Owner()->First<Label>()->GetText()); }});
    }
    for (const auto& tab : Owner()->Find("Tabs")->All<Toggle>()) tab->changes.Add({this, &Sample::ShowLand});
    // The handlers run only on a change; these two calls make the labels and the loudness agree
    // with the controls from the start.
    ShowLand();
    SetVolume();
  }

 private:
  template <class T>
  Ref<T> Part(const char* name) {
    return Owner()->FindComponent<T>(name);
  }
  void Say(const Text& text) { Part<Label>("Label_Toast")->SetText(text); }

  void Greet() { Say(Part<TextInput>("Input_Name")->GetValue() + "、参上！"); }

  void Ask() {
    // Kept in a member because both answers, here and in March, have to destroy it.
    m_dialog = Instantiate(Assets::Load<GameObject>("Sample/Dialog"), Owner()->Parent());
    m_dialog->FindComponent<Label>("Label_Question")->SetText("赤壁へ向かいますか？");
    m_dialog->FindComponent<Button>("Btn_Yes")->clicks.Add({this, &Sample::March});
    m_dialog->FindComponent<Button>("Btn_Close")->clicks.Add({this, [this] { m_dialog->Destroy(); }});
  }
  // Out into the camp, and back.
  void March() {
    m_dialog->Destroy();
    Say("出陣！");
    Ref<GameObject> plates = Instantiate(Assets::Load<GameObject>("Sample/Plates"), Owner()->Parent());
    plates->Add<NamePlates>();
    // The handler holds the plates it has to destroy, and wakes the page again.
    plates->FindComponent<Button>("Btn_Back")->clicks.Add({this, [this, plates] {
                                                             plates->Destroy();
                                                             Owner()->SetActive(true);
                                                           }});
    // Only put to sleep, not destroyed: the way back needs this object and its handlers.
    Owner()->SetActive(false);
  }

  // Runs for a change of any tab, and so looks through all of them for the one that is on. If none
  // is, the label keeps its text.
  void ShowLand() {
    for (const auto& tab : Owner()->Find("Tabs")->All<Toggle>()) {
      if (tab->GetValue())
        Part<Label>("Label_Land")->SetText(tab->Owner()->First<Label>()->GetText() + "の国");
    }
  }

  void PlayMusic() {
    Ref<AudioSource> source = Owner()->Get<AudioSource>();
    source->SetClip(Assets::Load<AudioClip>("LobbyBG"));
    // The toggle's new value decides: on plays the clip that was just set, off stops the source.
    Toggle::Current()->GetValue() ? source->Play() : source->Stop();
  }
  void SetVolume() {
    float volume = Part<Slider>("Slider_Volume")->GetValue();
    Owner()->Get<AudioSource>()->SetVolume(volume);
    // The slider's value is taken as a share of one: 0.5 is shown as 50%, rounded to the nearest
    // whole number.
    Part<Label>("Label_Volume")->SetText(Str("音量 ", std::lround(volume * 100), "%"));
  }

  Ref<GameObject> m_dialog;
};
COMPONENT(Sample);

// Clips that have no file of their own: they are named like the last part of their path, and move figures as
// the words in that name say. What a gesture doesn't move rests.
#include "engine/assets/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/motion/Clip.h"

namespace {

// "Rest" first, then the others, of which the first that has a word of the name counts.
const std::vector<XmlElement>& All() {
  static const auto file = Assets::ReadXml("clips", "Gestures");
  static const std::vector<XmlElement> none;
  return file ? file->children : none;
}

// " player boy panel idle " of "Player_Boy01_PanelIdle".
Text WordsOf(const Text& name) {
  std::string words = " ";
  for (char c : name.View()) {
    bool begins =
        std::isupper(static_cast<unsigned char>(c)) && std::islower(static_cast<unsigned char>(words.back()));
    bool isLetter = std::isalpha(static_cast<unsigned char>(c));
    if (begins || (!isLetter && words.back() != ' ')) words += ' ';
    if (isLetter) words += c;
  }
  return Text(words + " ").Lower();
}

const XmlElement* FindFor(const Text& name) {
  Text words = WordsOf(name);
  for (const XmlElement& gesture : All()) {
    for (const Text& word : gesture.Attribute("words").SplitFilled(" ")) {
      if (words.Contains(Str(" ", word, " "))) return &gesture;
    }
  }
  return nullptr;
}

Ref<Clip> LoadClip(const Text& path) {
  auto file = Assets::ReadXml("clips", path);
  return file ? Clip::Parse(Files::Name(path), *file) : nullptr;
}

// "BagSys/Open 0.4" takes 0.4 seconds.
Ref<Clip> StandIn(const Text& path) {
  Text name = Files::Name(path);
  int blank = name.FindLast(" ");
  float seconds = blank > 0 ? ParseFloat(name.Sub(blank + 1)).value_or(0) : 0;
  if (seconds > 0) name = name.Sub(0, blank);

  const XmlElement* gesture = FindFor(name);
  XmlElement file = gesture ? *gesture : XmlElement("clip");
  if (gesture)
    file.children.insert(file.children.begin(), All()[0].children.begin(), All()[0].children.end());
  if (seconds > 0 || !gesture) file.Set("length", Str(seconds > 0 ? seconds : 1));
  return Clip::Parse(name, file);
}

const AssetKind<Clip> clips(&LoadClip, &StandIn);

}  // namespace

/*
 * Polls keys and pointer once a frame to build a list of dot objects, and turns that list into
 * text and back. The space key decides whether Draw or Edit runs in a frame. What kind a dot is
 * stands only in its object's name, which SetPointType writes and both Edit and SavePointToFile
 * read. The order of the list becomes the order in the file. OnCreated has to run before reading
 * or saving, as it sets the folder.
 */
#include "game/pve/campaign/FightFieldChapterHelper.h"

#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/input/Input.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"

COMPONENT(FightFieldChapterHelper)
    .Field("helpInfo", &FightFieldChapterHelper::helpInfo)
    .Field("pointTexture", &FightFieldChapterHelper::pointTexture)
    .Field("bossPointTexture", &FightFieldChapterHelper::bossPointTexture)
    .Field("pointParent", &FightFieldChapterHelper::pointParent)
    .Field("mousePointer", &FightFieldChapterHelper::mousePointer)
    .Field("uiCamera", &FightFieldChapterHelper::uiCamera)
    .Field("distance", &FightFieldChapterHelper::distance)
    .Field("readFileName", &FightFieldChapterHelper::readFileName)
    .Field("saveFileName", &FightFieldChapterHelper::saveFileName);

void FightFieldChapterHelper::OnCreated() {
  // Ends in a slash because the file names are appended as they are.
  m_filePath = Str(Paths::Data(), "/FightFieldChapterHelper/File/");
}

void FightFieldChapterHelper::OnFrame() {
  Input::KeyHeld(Key::Space) ? Draw() : Edit();
  if (Input::KeyDown(Key::Escape)) ClearAllPoint();
  if (helpInfo) helpInfo->SetActive(Input::KeyHeld(Key::H));
  // Adds to the dots already there; Escape first leaves only those of the file.
  if (Input::KeyDown(Key::R)) ReadPointFromFile();
  if (Input::KeyDown(Key::S)) SavePointToFile();
}

void FightFieldChapterHelper::Draw() {
  mousePointer->SetPosition(MousePosition2WorldPoint());
  Vec3 at = mousePointer->LocalPosition();
  // With a distance of 20, a pointer 20 away from the last dot draws nothing and one 21 away does.
  // This keeps a held button from adding a dot every frame.
  if (!Input::KeyHeld(Key::Mouse0) || Distance(at, m_lastPointPos) <= distance) return;
  m_point.Add(CreatePoint(at, false));
  m_lastPointPos = m_point.Last()->LocalPosition();
}

void FightFieldChapterHelper::Edit() {
  mousePointer->SetPosition({2000, 0, 0});
  auto hovered = UICamera::HoveredWidget();
  // The press picks the dot up and switches its kind, holding drags it, and the release lets go.
  // The dot is remembered between frames, so it keeps following even when the pointer is no longer
  // over it.
  if (Input::KeyDown(Key::Mouse0) && hovered) m_curModifyPoint = hovered;
  if (m_curModifyPoint) {
    if (Input::KeyDown(Key::Mouse0)) SetPointType(m_curModifyPoint, m_curModifyPoint->Name() == POINT);
    if (Input::KeyHeld(Key::Mouse0)) m_curModifyPoint->SetPosition(MousePosition2WorldPoint());
    if (Input::KeyUp(Key::Mouse0)) m_curModifyPoint = nullptr;
  }
  if (Input::KeyDown(Key::Mouse1)) DeleteOnePoint(hovered);
}

Vec3 FightFieldChapterHelper::MousePosition2WorldPoint() const {
  return uiCamera ? uiCamera->ToWorld(Input::PointerPosition().XY()) : Vec3();
}

// --- Points.

Ref<GameObject> FightFieldChapterHelper::CreatePoint(Vec3 localPosition, bool isBoss) {
  // The copy gets its parent first, since the local position set next is relative to that parent.
  auto point = Instantiate(mousePointer);
  point->SetParent(pointParent, false);
  point->SetLocalPosition(localPosition);
  SetPointType(point, isBoss);
  return point;
}

void FightFieldChapterHelper::SetPointType(Ref<GameObject> point, bool isBoss) {
  point->SetName(isBoss ? BOSS_POINT : POINT);
  if (auto widget = point->Get<TextureWidget>())
    widget->SetMainTexture(isBoss ? bossPointTexture : pointTexture);
}

void FightFieldChapterHelper::DeleteOnePoint(Ref<GameObject> point) {
  // Remove tells whether the object was in the list, so a hovered widget that isn't a dot is not
  // destroyed.
  if (point && m_point.Remove(point)) ::Destroy(point);
}

void FightFieldChapterHelper::ClearAllPoint() {
  for (auto point : m_point) ::Destroy(point);
  m_point.Clear();
}

// --- The file.

Vec3 FightFieldChapterHelper::GetPosFromSaveStr(Text str) {
  List<Text> parts = str.Split("#");
  // Text with fewer than three parts gives a default position, while a part that isn't a number
  // throws.
  if (parts.Count() < 3) return {};
  auto coordinate = [&](int index) {
    auto value = ParseFloat(parts[index]);
    if (!value) Throw(Str("\"", str, "\" is no point").String());
    return *value;
  };
  return {coordinate(0), coordinate(1), coordinate(2)};
}

void FightFieldChapterHelper::ReadPointFromFile() {
  Text file = Str(m_filePath, readFileName);
  if (!Files::Exists(file)) return EngineLog(LogLevel::Error, Str("there is no file ", file));
  for (Text line : Files::ReadLines(file)) {
    List<Text> points = line.Split("*");
    // The count alone tells the kind: a line with a single dot is read as a boss.
    for (Text point : points) m_point.Add(CreatePoint(GetPosFromSaveStr(point), points.Count() == 1));
  }
}

void FightFieldChapterHelper::SavePointToFile() {
  if (!m_point.Count()) return;
  std::string text;
  bool isLineOpen = false;
  for (auto point : m_point) {
    bool isBoss = point->Name() == BOSS_POINT;
    // A "*" joins two ordinary dots in a row; a boss ends the line before it and stands alone.
    // Ordinary A and B, boss C and ordinary D come out as "A*B", "C" and "D" on three lines.
    if (!text.empty()) text += isLineOpen && !isBoss ? "*" : "\n";
    Vec3 at = point->LocalPosition();
    // The fraction is dropped toward zero: 12.9 is saved as 12 and -3.7 as -3.
    text += Str(static_cast<int>(at.x), "#", static_cast<int>(at.y), "#", static_cast<int>(at.z)).View();
    isLineOpen = !isBoss;
  }
  // The folder has to be there before the file is written.
  Files::CreateFolder(m_filePath);
  Files::Write(Str(m_filePath, saveFileName), text);
}

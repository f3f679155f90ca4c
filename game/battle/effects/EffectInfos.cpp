// The rows of the tables of effects: what each kind reads from its parameters.
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "game/battle/effects/EffectInfoBase.h"
#include "game/ui/VNCommonFunc.h"

// Leaves out m_section, which so falls back to WAITING. Copies of derived records come through
// here too, so a copy of a running record can start afresh.
EffectInfoBase::EffectInfoBase(const EffectInfoBase& other)
    : m_effectType(other.m_effectType), m_startTime(other.m_startTime), m_endTime(other.m_endTime) {}

// A record from 2 to 4 gives 0.5 at time 3. The ratio is worked out in double and only then
// narrowed, so a large clock value costs no precision.
float EffectInfoBase::Progress(double time) const {
  return Clamp01(static_cast<float>((time - m_startTime) / (m_endTime - m_startTime)));
}

Text AudioEffectInfo::PickName() const {
  if (!m_randomAudio || !m_audioSourceNames || !m_audioSourceNames.Count()) return m_audioSourceName;
  return AnyOf(m_audioSourceNames);
}

void Complain(const Text& about, const Text& found) {
  EngineLog(LogLevel::Warning, Str(about, found));
}

namespace {

// The parameters of a row. What is asked for by type throws when it is missing or no such thing; TryX tell.
class Parameters {
 public:
  explicit Parameters(const Text& text) : m_fields(text.Split("|")) {}

  int Count() const { return m_fields.Count(); }
  // Past the end this gives an empty text, so optional fields at the end of a row can be asked for
  // without a check of Count.
  Text GetText(int i) const { return i < Count() ? m_fields[i] : Text(""); }
  bool GetFlag(int i) const { return m_fields[i] == "1"; }
  int GetInt(int i) const { return Checked(i, ParseInt32(m_fields[i])); }
  float GetFloat(int i) const { return Checked(i, ParseFloat(m_fields[i])); }
  double GetDouble(int i) const { return Checked(i, ParseDouble(m_fields[i])); }
  Vec3 GetVector(int i) const { return {GetFloat(i), GetFloat(i + 1), GetFloat(i + 2)}; }
  // The row puts the last component first: "1|0.2|0.3|0.4" read at 0 becomes {0.2, 0.3, 0.4, 1}.
  Color GetColor(int i) const { return {GetFloat(i + 1), GetFloat(i + 2), GetFloat(i + 3), GetFloat(i)}; }
  EffectAttachPoint GetPoint(int i) const {
    if (!IsPoint(i)) Refuse(i);
    return static_cast<EffectAttachPoint>(GetInt(i));
  }

  bool IsInt(int i) const { return ParseInt32(GetText(i)).has_value(); }
  bool IsFloat(int i) const { return ParseFloat(GetText(i)).has_value(); }
  // COUNT itself is refused, so 0 to 23 pass.
  bool IsPoint(int i) const {
    auto point = ParseInt32(GetText(i));
    return point && *point >= 0 && *point < ToInt(EffectAttachPoint::COUNT);
  }
  // Tells only that something is there. Filled fields that are no numbers pass here and throw
  // later in GetVector.
  bool AreFilled(int first, int count) const {
    for (int i = first; i < first + count; ++i) {
      if (GetText(i).IsEmpty()) return false;
    }
    return true;
  }
  // The first from there on that is no number, or -1.
  int FirstNoFloat(int first, int end) const {
    for (int i = first; i < end; ++i) {
      if (!IsFloat(i)) return i;
    }
    return -1;
  }

 private:
  template <class T>
  T Checked(int i, std::optional<T> value) const {
    // Refuse never returns, so the value below is there whenever it is read.
    if (!value) Refuse(i);
    return *value;
  }
  [[noreturn]] void Refuse(int i) const {
    Throw(Str("an effect's parameter ", i, " can't be \"", GetText(i), "\"").String());
  }

  List<Text> m_fields;
};

// --- Links between heroes.

void Read(FlyingEffectInfo& info, const Text& text) {
  Parameters paras(text.Replace("\"", ""));
  if (paras.Count() < 3) return Complain("Debug  :paras.Length:  ", ToText(paras.Count()));
  if (!paras.IsPoint(0)) return Complain("Debug  :paras[0]:  ", paras.GetText(0));
  info.m_source = paras.GetPoint(0);
  if (paras.GetText(1).IsEmpty()) return Complain("Debug  :paras[1]:  ", paras.GetText(1));
  auto type = ParseInt32(paras.GetText(2));
  if (!type || *type < 0 || *type >= FlyingEffectInfo::COUNT) return;  // without a template it shows nothing
  // Set only after the point, the name and the type have passed, so that a row refused before this
  // has no template.
  info.m_resourceName = paras.GetText(1);
  info.m_type = static_cast<FlyingEffectInfo::FlyingEffectType>(*type);
  // Both offsets are needed from five fields on. A row that ends after field 5 keeps its source
  // offset, is logged for field 6 and returns, with the direction, the rests and m_allTarget left
  // at their defaults.
  if (paras.Count() >= 5) {
    for (int first : {3, 6}) {
      if (!paras.AreFilled(first, 3)) {
        Text found = Str(paras.GetText(first), paras.GetText(first + 1), paras.GetText(first + 2));
        return Complain(Str("Debug  :paras[", first, "]:"), found);
      }
      (first == 3 ? info.m_sourceRelative : info.m_targetRelative) = paras.GetVector(first);
    }
  }
  // GetText instead of GetFlag, since shorter rows may end before this field; a missing one counts
  // as false.
  info.m_forward = paras.GetText(9) == "1";
  if (paras.Count() >= 12)
    info.m_startStayTime = paras.GetDouble(10), info.m_endStayTime = paras.GetDouble(11);
  info.m_allTarget = paras.GetText(12) == "1";
}

void Read(ChainEffectInfo& info, const Text& text) {
  Parameters paras(text);
  // This kind logs nothing: a point out of range or a malformed number throws out of
  // ReadEffectInfo. The offset takes fields 5 to 7, which puts the flag at 8.
  info.m_attackerBone = paras.GetPoint(0), info.m_bone = paras.GetPoint(1);
  info.m_resourceName = paras.GetText(2);
  info.m_sectionTime = paras.GetFloat(3);
  info.m_chainType = static_cast<ChainEffectInfo::ChainType>(paras.GetInt(4));
  info.m_relativePosition = paras.GetVector(5);
  info.m_attackerFirst = paras.GetFlag(8);
}

void Read(MultiConnectEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_attackerBone = paras.GetPoint(0), info.m_bone = paras.GetPoint(1);
  info.m_resourceName = paras.GetText(2);
  // With no time and no type in this row, the offset begins at 3, not at 5 as for chains.
  info.m_relativePosition = paras.GetVector(3);
}

// --- Particles on heroes and on the field.

// Point, template, on whom, place, turn: all of them or none.
template <class Info>
bool ReadPlaced(Info& info, const Parameters& paras, Vec3 Info::*rotation) {
  // All checks come before the first write, so a false result means that info is untouched. The
  // rotation is passed as a member pointer because the two records name that field differently.
  if (paras.Count() < 3) return Complain("Debug  :paras.Length:  ", ToText(paras.Count())), false;
  // The first field that fails, or -1 when all nine are good. In "3|fx|1|0|0|x|0|0|0" the first
  // three pass and FirstNoFloat stops at 5, so field 5 is logged.
  int bad = !paras.IsPoint(0)            ? 0
            : paras.GetText(1).IsEmpty() ? 1
            : !paras.IsInt(2)            ? 2
                                         : paras.FirstNoFloat(3, 9);
  if (bad >= 0)
    return Complain(Str("Debug  :paras[", bad, bad < 3 ? "]:  " : "]"), paras.GetText(bad)), false;
  info.m_bone = paras.GetPoint(0);
  info.m_resourceName = paras.GetText(1);
  info.m_positive = paras.GetInt(2);
  info.m_relativePosition = paras.GetVector(3);
  info.*rotation = paras.GetVector(6);
  return true;
}

void Read(FlashEffectInfo& info, const Text& text) {
  ReadPlaced(info, Parameters(text.Replace("\"", "")), &FlashEffectInfo::m_rotation);
}

void Read(ContinuousEffectInfo& info, const Text& text) {
  Parameters paras(text.Replace("\"", ""));
  // A trial record: the tenth field is checked only after the first nine, and if it is bad, info
  // must not be half filled. The second ReadPlaced sees the same fields, so it passes as the first
  // did.
  ContinuousEffectInfo read;
  if (!ReadPlaced(read, paras, &ContinuousEffectInfo::m_relativeRotation)) return;
  if (!paras.IsInt(9)) return Complain("Debug  :paras[9]", paras.GetText(9));
  ReadPlaced(info, paras, &ContinuousEffectInfo::m_relativeRotation);
  info.m_billBoard = paras.GetInt(9) == 1;
}

void Read(PositionEffectInfo& info, const Text& text) {
  Parameters paras(text);
  // Written before the checks, unlike in ReadPlaced: a row with a bad place is logged but keeps
  // its template, and its side if that could be read.
  info.m_prefabName = paras.GetText(0);
  if (!paras.IsInt(1)) return Complain("Debug  :strs[1]", paras.GetText(1));
  info.m_positiveHeroEffect = paras.GetInt(1) == 1;
  int bad = paras.IsInt(2) ? paras.FirstNoFloat(3, 9) : 2;
  if (bad >= 0) return Complain(Str("Debug  :strs[", bad, "]"), paras.GetText(bad));
  info.m_position = static_cast<POSITION_IDX>(paras.GetInt(2));
  info.m_relativePos = paras.GetVector(3), info.m_rotation = paras.GetVector(6);
}

// --- Looks of heroes.

void Read(ColorChangeEffectInfo& info, const Text& text) {
  Parameters paras(text);
  // Each color takes four fields, 0 to 3 and 4 to 7, so the flag follows at 8.
  info.m_colorFrom = paras.GetColor(0), info.m_colorTo = paras.GetColor(4);
  info.m_positiveHeroEffect = paras.GetFlag(8);
  info.m_propertyName = paras.GetText(9);
}

void Read(FloatPropertyChangEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_valueFrom = paras.GetFloat(0), info.m_valueTo = paras.GetFloat(1);
  info.m_positiveHeroEffect = paras.GetFlag(2);
  info.m_propertyName = paras.GetText(3);
}

void Read(ScaleEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_scaleFrom = paras.GetVector(0), info.m_scaleTo = paras.GetVector(3);
  info.m_positiveHeroEffect = paras.GetFlag(6);
}

void Read(ChangeFaceEffectInfo& info, const Text& text) {
  Parameters paras(text);
  // The place in this list becomes the FaceType, so the order matters: "Cry" gives 3. A text that
  // isn't listed has to be a number, or GetInt throws.
  static const List<Text> faces = {"Default", "Angry", "CloseEye", "Cry", "Happy", "Scared", "Skill", "Max"};
  int face = faces.IndexOf(paras.GetText(0).Trim());
  info.m_face = static_cast<FaceMap::FaceType>(face >= 0 ? face : paras.GetInt(0));
  info.m_positiveHeroEffect = paras.GetFlag(1);
}

void Read(HideEffectInfo& info, const Text& text) {
  // The whole text is one number, without "|". If it can't be read, the type stays FIELD.
  auto type = ParseInt32(text.Replace("\"", ""));
  if (!type) return Complain("Debug  :paraString:  ", text);
  info.m_hideType = static_cast<HideEffectInfo::HIDE_TYPE>(*type);
}

// --- The camera.

void Read(CameraZeroAnimationEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_animationName = paras.GetText(0);
  // Here the flag for bosses comes before the one for enemies; in the rows of
  // CameraHeroBoneEffectInfo it is the other way round.
  info.m_bossActive = paras.GetText(1) == "1", info.m_enemyActive = paras.GetText(2) == "1";
}

// Serves both CameraAnimationEffectInfo and CameraParentAnimEffectInfo, which have no Read of
// their own and convert to this base. The text is taken whole, so a "|" would be part of the name.
void Read(CameraClipEffectInfo& info, const Text& text) {
  info.m_animationName = text;
}

void Read(CameraHeroAnimEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_animationName = paras.GetText(0);
  if (!paras.IsInt(1)) return Complain("Debug  :strs[1]", paras.GetText(1));
  info.m_positiveHeroEffect = paras.GetInt(1) == 1;
}

void Read(CameraHeroBoneEffectInfo& info, const Text& text) {
  Parameters paras(text);
  if (paras.Count() < 4) return Complain("Debug  :strs.lenght     ", ToText(paras.Count()));
  info.m_positiveHeroEffect = paras.GetFlag(0);
  info.m_enemyActive = paras.GetFlag(1), info.m_bossActive = paras.GetFlag(2);
  // The flags are already set by now, so a bad number costs only m_fov, which stays 0.
  if (!paras.IsFloat(3)) return Complain("Debug  :strs[3]     ", paras.GetText(3));
  info.m_fov = paras.GetFloat(3);
}

void Read(CameraMaskEffectInfo& info, const Text& text) {
  info.m_resourceName = text;
}

void Read(CameraPrefabEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_resourceName = paras.GetText(0);
  // A name alone is a full row. With anything after it, fields 1 to 6 must all be numbers, or
  // GetVector throws.
  if (paras.Count() == 1) return;
  info.m_relativePosition = paras.GetVector(1), info.m_relativeRotation = paras.GetVector(4);
}

// --- Hits and sounds.

void Read(HitEffectInfo&, const Text&) {}
// Empty but needed: ReadKind calls Read for every record type in the table below.
void Read(AfterImageEffectInfo&, const Text&) {}

void Read(AudioEffectInfo& info, const Text& text) {
  Parameters paras(text);
  info.m_audioSourceName = paras.GetText(0);
  // "a#b|0.5" gives the names a and b, one of them picked by chance, and the volume 0.5. A single
  // name leaves m_randomAudio false and the list none.
  List<Text> names = paras.GetText(0).Split("#");
  if (names.Count() > 1) {
    info.m_randomAudio = true;
    info.m_audioSourceNames = names;
    // Replaces the joined "a#b" by one real name. The flag and the list must be set first, or
    // PickName would hand back the joined text.
    info.m_audioSourceName = info.PickName();
  }
  // A row without a volume is no error and isn't logged; m_volume stays 0.
  if (paras.GetText(1).IsEmpty()) return;
  if (!paras.IsFloat(1)) return Complain("Debug  :strs[1]    ", paras.GetText(1));
  info.m_volume = Clamp01(paras.GetFloat(1));
}

// Read is chosen at compile time by the type of the record, so a new kind needs its own overload
// or a base that has one.
template <class Info>
Ref<EffectInfoBase> ReadKind(const Text& parameters) {
  auto info = New<Info>();
  Read(*info, parameters);
  return info;
}

// By their numbers.
constexpr Ref<EffectInfoBase> (*kinds[])(const Text&) = {
    ReadKind<FlyingEffectInfo>,
    ReadKind<FlashEffectInfo>,
    ReadKind<ContinuousEffectInfo>,
    ReadKind<CameraZeroAnimationEffectInfo>,
    ReadKind<CameraAnimationEffectInfo>,
    ReadKind<CameraParentAnimEffectInfo>,
    ReadKind<CameraHeroAnimEffectInfo>,
    ReadKind<ColorChangeEffectInfo>,
    ReadKind<ScaleEffectInfo>,
    ReadKind<HitEffectInfo>,
    ReadKind<AudioEffectInfo>,
    ReadKind<HideEffectInfo>,
    ReadKind<FloatPropertyChangEffectInfo>,
    ReadKind<PositionEffectInfo>,
    ReadKind<ChangeFaceEffectInfo>,
    ReadKind<ChainEffectInfo>,
    ReadKind<CameraMaskEffectInfo>,
    ReadKind<CameraPrefabEffectInfo>,
    ReadKind<CameraHeroBoneEffectInfo>,
    ReadKind<MultiConnectEffectInfo>,
    ReadKind<AfterImageEffectInfo>,
};
// Catches a kind added to the enum without a reader, or the reverse. It compares only the number
// of entries; their order must be kept by hand.
static_assert(std::size(kinds) == ToInt(VNSkillEffectType::None));

}  // namespace

Ref<EffectInfoBase> ReadEffectInfo(int kind, double start, double end, const Text& parameters) {
  // None itself, 21, is out of range here and gives no record.
  if (kind < 0 || kind >= static_cast<int>(std::size(kinds))) return nullptr;
  Ref<EffectInfoBase> info = kinds[kind](parameters);
  // Type and times are set here for all kinds, since the Read functions see only the parameters. A
  // record whose parameters were logged as bad still gets them and is returned.
  info->m_effectType = static_cast<VNSkillEffectType>(kind);
  info->m_startTime = start, info->m_endTime = end;
  return info;
}

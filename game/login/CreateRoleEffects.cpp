/*
 * Reads the table of what shows and sounds during a clip and plays it on the stage. SetMapCsv
 * turns the rows into infos, kept under the clip's name. SetSkillEffect makes a fresh effect from
 * each info it gets and fixes its start and end on the game clock. From then on Update has to be
 * called with the time of that same clock, as it is what starts and ends them; CeateRoleAnimEnd
 * ends whatever is left.
 */
#include "game/login/CreateRoleEffects.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "game/core/VornCore.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Templates.h"

CLIENT_TABLE(VNCreateRoleInfoContainer);

namespace {

// These numbers stand in the table's type column, so a changed value gives existing rows another
// meaning. The first two share one class and differ in m_follows alone.
enum CreateRoleEffectType { Flash = 0, Continuous = 1, BoneCamera = 2, Audio = 3 };

// Something that shows at a point of the model: left there when it appeared, or following the point.
struct CreateRoleFlashEffectInfo : CreateRoleEffectInfoBase {
  Ref<CreateRoleEffectBase> CreateEffect(const CreateRoleStage& stage) const override;
  Text m_resourceName;
  int m_bone = 0;
  Vec3 m_relativePosition, m_rotation;
  bool m_follows = false;
};

struct CreateRoleCameraBoneEffectInfo : CreateRoleEffectInfoBase {
  Ref<CreateRoleEffectBase> CreateEffect(const CreateRoleStage& stage) const override;
  float m_fov = 0;
};

struct CreateAduioEffectInfo : CreateRoleEffectInfoBase {
  Ref<CreateRoleEffectBase> CreateEffect(const CreateRoleStage& stage) const override;
  Text m_audioName;
  float m_volume = 0;
};

// --- Those that play.

class CreateRoleFlashEffect : public CreateRoleEffectBase {
 public:
  CreateRoleFlashEffect(const CreateRoleStage& stage, const CreateRoleFlashEffectInfo* info)
      : m_stage(stage), m_info(info) {}

  void StartEffect() override {
    auto effect = PubMethod::Template(m_info->m_resourceName);
    if (!effect)
      return EngineLog(LogLevel::Warning, Str("Debug : リソースが見つかりません ", m_info->m_resourceName));
    // Checked before the cast, so that NameOf gets a real attach point; COUNT itself is refused
    // too.
    if (m_info->m_bone < 0 || m_info->m_bone >= ToInt(EffectAttachPoint::COUNT)) {
      return EngineLog(LogLevel::Warning, "m_effectInfo.m_bone>EffectAttachPoint.COUNT");
    }
    Ref<GameObject> point = m_stage.attachPoints.Find(NameOf(static_cast<EffectAttachPoint>(m_info->m_bone)));
    if (!point) return;
    m_particle = Instantiate(effect, point);
    m_particle->SetLocalPosition(m_info->m_relativePosition);
    m_particle->SetLocalEuler(m_info->m_rotation);
    // Let go last: position and rotation count from the point, and the detached object then keeps
    // the place they gave it. Detached first, the same numbers would count from the scene's root.
    if (!m_info->m_follows) m_particle->SetParent(nullptr, true);
  }
  void EndEffect() override {
    // Null when the start never came or gave up for want of a template, bone or point.
    if (m_particle) m_particle->DestroyNow();
  }

 private:
  // A copy, because the start comes in a later Update, when the stage handed to SetSkillEffect may
  // be gone.
  const CreateRoleStage m_stage;
  const Ref<const CreateRoleFlashEffectInfo> m_info;
  Ref<GameObject> m_particle;
};

class CreateRoleCameraBoneEffect : public CreateRoleEffectBase {
 public:
  CreateRoleCameraBoneEffect(const CreateRoleStage& stage, float fov) : m_stage(stage), m_fov(fov) {}

  void StartEffect() override {
    if (!m_stage.hero) return;
    Ref<GameObject> bones = m_stage.hero->ChildByPath("HeroCamera_Bone");
    if (!bones) return EngineLog(LogLevel::Warning, "Debug  :bone        ");
    Ref<GameObject> bone = bones->Find("CameraBone");
    if (!bone || !m_stage.camera) return EngineLog(LogLevel::Warning, "Debug  :can not found CameraBone");
    // The parent comes first, as the zeros below count from it: they put the camera exactly on the
    // bone, which then carries it along.
    m_stage.camera->Owner()->SetParent(bone, false);
    m_stage.camera->Owner()->SetLocalPosition({});
    m_stage.camera->Owner()->SetLocalEuler({});
    m_stage.camera->fieldOfView = m_fov;
  }
  void EndEffect() override {
    if (!m_stage.camera) return;
    // Off the bone before it is placed, since PlaceStageCamera sets local values. That call also
    // takes back the field of view. For an effect that never started, all this just sets the
    // stage's values once more.
    m_stage.camera->Owner()->SetParent(nullptr, false);
    PlaceStageCamera(m_stage.camera);
  }

 private:
  const CreateRoleStage m_stage;
  const float m_fov;
};

// Its end doesn't cut the sound short.
class CreateAduioEffect : public CreateRoleEffectBase {
 public:
  CreateAduioEffect(Text name, float volume) : m_name(name), m_volume(volume) {}
  void StartEffect() override { VornCore::GetInstance()->GetAudioMgr()->PlaySound(m_name, m_volume); }

 private:
  const Text m_name;
  const float m_volume;
};

Ref<CreateRoleEffectBase> CreateRoleFlashEffectInfo::CreateEffect(const CreateRoleStage& stage) const {
  return New<CreateRoleFlashEffect>(stage, this);
}
Ref<CreateRoleEffectBase> CreateRoleCameraBoneEffectInfo::CreateEffect(const CreateRoleStage& stage) const {
  return New<CreateRoleCameraBoneEffect>(stage, m_fov);
}
Ref<CreateRoleEffectBase> CreateAduioEffectInfo::CreateEffect(const CreateRoleStage&) const {
  return New<CreateAduioEffect>(m_audioName, m_volume);
}

// --- The table: a clip's name, then groups of type, start, end and parameters "a|b|c".

constexpr int groupSize = 4;

// Throws where ReadGroup would merely leave a group out: a bad parameter breaks off the reading of
// the table, while a bad start or end costs one group.
float Number(const Text& text) {
  auto number = ParseFloat(text.Trim());
  if (!number) Throw(Str("no number: ", text).String());
  return *number;
}

Vec3 Vector(const List<Text>& parameters, int first) {
  return {Number(parameters[first]), Number(parameters[first + 1]), Number(parameters[first + 2])};
}

// Parameters are taken by index, so their number must fit the type: eight for the first two, one
// for the camera, two for a sound. "spark|3|0|1|0|0|90|0" gives the template spark at bone 3,
// position (0, 1, 0) and rotation (0, 90, 0).
Ref<CreateRoleEffectInfoBase> ReadEffect(int type, const List<Text>& parameters) {
  switch (type) {
    case Flash:
    case Continuous: {
      auto info = New<CreateRoleFlashEffectInfo>();
      info->m_resourceName = parameters[0];
      info->m_bone = static_cast<int>(Number(parameters[1]));
      info->m_relativePosition = Vector(parameters, 2);
      info->m_rotation = Vector(parameters, 5);
      info->m_follows = type == Continuous;
      return info;
    }
    case BoneCamera: {
      auto info = New<CreateRoleCameraBoneEffectInfo>();
      info->m_fov = Number(parameters[0]);
      return info;
    }
    case Audio: {
      auto info = New<CreateAduioEffectInfo>();
      info->m_audioName = parameters[0];
      info->m_volume = Number(parameters[1]);
      return info;
    }
  }
  EngineLog(LogLevel::Warning, Str("Debug  :SkillType    ", type));
  return nullptr;
}

// None when the group is to be left out.
Ref<CreateRoleEffectInfoBase> ReadGroup(const List<Text>& cells, int first) {
  auto type = ParseInt32(cells[first].Trim());
  // No warning here, unlike for the other columns: a row may end in empty cells.
  if (!type) return nullptr;
  auto refuse = [&](int column) {
    // The logged column counts from 1 within the group, so a bad start, refuse(1), is reported as
    // 2.
    EngineLog(LogLevel::Warning, Str("Debug  :strs[j*4  + ", column + 1, "]     ", cells[first + column]));
    return nullptr;
  };
  auto start = ParseFloat(cells[first + 1].Trim()), end = ParseFloat(cells[first + 2].Trim());
  if (!start) return refuse(1);
  if (!end) return refuse(2);
  Text parameters = cells[first + 3].Trim();
  if (parameters.IsEmpty()) return refuse(3);
  Ref<CreateRoleEffectInfoBase> info = ReadEffect(*type, parameters.Split("|"));
  if (info) info->m_startTime = *start, info->m_endTime = *end;
  return info;
}

}  // namespace

void VNCreateRoleInfoContainer::SetMapCsv(List<Text> rows) {
  // Row 0 holds no effects and is passed over.
  for (int i = 1; i < rows.Count(); ++i) {
    List<Text> cells = rows[i].Split(",");
    if (cells.Count() < groupSize) {
      EngineLog(LogLevel::Warning, Str("Debug  :strs.Length     ", cells.Count()));
      continue;
    }
    // Nine cells give groups at 1 and 5; cells left over after the last full group are ignored.
    for (int first = 1; first + groupSize <= cells.Count(); first += groupSize) {
      Ref<CreateRoleEffectInfoBase> info = ReadGroup(cells, first);
      if (!info) continue;
      // The clip's name is the key just as it stands in the cell, untrimmed, unlike the cells of a
      // group.
      m_animEffects.At(cells[0]).Add(info);
    }
  }
}

// --- The clip that plays.

void CreateRoleEffectMgr::SetSkillEffect(List<Ref<CreateRoleEffectInfoBase>> effectInfoList,
                                         const CreateRoleStage& stage) {
  // Played at 100, an effect with times 0.5 and 2 runs from 100.5 to 102. New ones join those
  // still in the list; nothing is ended here.
  double now = Clock::GameTime();
  for (const auto& info : effectInfoList) {
    m_effects.push_back({info->CreateEffect(stage), now + info->m_startTime, now + info->m_endTime});
  }
}

// Ends come first, so that what takes the camera next keeps it. One that ends when it starts shows for a
// frame.
void CreateRoleEffectMgr::Update(double time) {
  std::erase_if(m_effects, [&](const Playing& playing) {
    // One whose end has passed before it ever started stays, so that it still gets its turn below.
    bool isOver = playing.isRunning && time > playing.end;
    if (isOver) playing.effect->EndEffect();
    return isOver;
  });
  for (Playing& playing : m_effects) {
    if (playing.isRunning || time <= playing.start) continue;
    playing.isRunning = true;
    // After a long frame the end may already lie behind. With start 11 and end 12, an Update at
    // 12.3 starts the effect and moves its end to 12.3, so the next later Update ends it.
    playing.end = std::max(playing.end, time);
    playing.effect->StartEffect();
  }
}

void CreateRoleEffectMgr::CeateRoleAnimEnd() {
  // The list is emptied before the first end runs, so a second call finds nothing to end twice.
  for (auto& playing : std::exchange(m_effects, {})) playing.effect->EndEffect();
}

void PlaceStageCamera(const Ref<Camera>& camera) {
  camera->Owner()->SetLocalPosition({-0.758f, 0.041f, 14});
  camera->Owner()->SetLocalEuler({-3.55f, -178.9f, 0.079f});
  camera->background = {0, 0, 0, 0};
  camera->orthographic = false;
  camera->fieldOfView = 15;
  camera->near = 0.3f;
  camera->far = 4000;
  camera->clear = CameraClear::Color;
}

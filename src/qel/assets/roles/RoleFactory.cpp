#include "qel/assets/roles/RoleFactory.h"

#include "engine/anim/Skeleton.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/clips/AnimLoadUtils.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/rules/SkillAnima.h"

namespace RoleFactory {
namespace {

const Value& findModel(std::string_view modelId) { return ConfigReader::getRecordById("BattleModel", modelId); }

// Returns the id of a model: `id` itself, or if it is that of a player's head picture, the model on the picture.
std::string modelOf(std::string_view id) {
  if (findModel(id)) return std::string(id);
  return ConfigReader::getDataByNameIdAndKey("PlayerHead", id, "model").asText();
}

std::string_view prefixOf(RolePicType type) {
  switch (type) {
    case RolePicType::kPortrait: return "portraitpic";
    case RolePicType::kSmallPortrait: return "smallportraitpic";
    case RolePicType::kMiniPortrait: return "miniportraitpic";
    case RolePicType::kHead: return "tx_portraitpic";
    case RolePicType::kMiddleHead: return "middlepic";
    case RolePicType::kPoint: return "pointpic";
    case RolePicType::kNormalPoint: return "normalpointpic";
  }
  return {};
}

std::string portraitSkeletonPath(std::string_view modelId) {
  return StringFormat("asset/anim/portrait_{}.skel", modelId);
}

const Value& findTimeline(std::string_view animation, const Value& battleModel, const PerformedSkill& skill) {
  const std::string script = ConfigReader::getDataByNameIdAndKey("BattleSkill", skill.id, "Proto").asText();
  if (const Value& own = ConfigReader::getRecordById("SkillAnima", animaIdOf(script, skill.action, animation)))
    return own;
  const std::string id = StringFormat("{}_{}", battleModel["Animation"].text(), animation);
  const Value& special = ConfigReader::getRecordById("SkillAnima", StringFormat("{}_{}", id, skill.type));
  return special.isNothing() ? ConfigReader::getRecordById("SkillAnima", id) : special;
}

}  // namespace

std::string createRolePicPath(std::string_view modelId, RolePicType type) {
  std::string model = modelOf(modelId);
  return model.empty() ? "" : StringFormat("asset/heros/{}/{}_{}.png", model, prefixOf(type), model);
}

Ref<Image> createSingleRolePic(std::string_view modelId, RolePicType type) {
  std::string path = createRolePicPath(modelId, type);
  return path.empty() ? nullptr : make<Image>(path);
}

Ref<Node> createRolePortraitPic(std::string_view modelId, std::string_view mask) {
  Ref<Image> picture = createSingleRolePic(modelId, RolePicType::kPortrait);
  if (!picture || mask.empty()) return picture;
  auto masked = make<Mask>(mask);
  masked->setAnchorPoint({0.5f, 0.5f});
  masked->addChild(picture);
  return masked;
}

bool findPortraitSpine(std::string_view modelId) { return Skeleton::exists(portraitSkeletonPath(modelId)); }

Ref<Skeleton> createRolePortraitAnim(std::string_view modelId, std::string_view skin) {
  if (!findPortraitSpine(modelId)) return nullptr;
  Ref<Skeleton> portrait = Skeleton::create(portraitSkeletonPath(modelId));
  if (portrait && !skin.empty()) portrait->setSkin(skin);
  if (portrait) portrait->play("stand", true);
  return portrait;
}

PortraitParams getRolePortraitParams(std::string_view modelId, std::string_view referenceModelId) {
  auto heightOf = [](std::string_view id) {
    Ref<Image> portrait = createSingleRolePic(id, RolePicType::kPortrait);
    return portrait ? portrait->getHeight() : 0;
  };
  float own = heightOf(modelId), reference = heightOf(referenceModelId);
  return {0, 0, own > 0 && reference > 0 ? reference / own : 1};
}

Ref<Skeleton> createSkeleton(std::string_view modelId, std::string_view group) {
  const Value& model = findModel(modelId);
  const std::string_view animation = model["Animation"].text(), skin = model["SkinName"].text();
  Ref<Skeleton> skeleton =
      Skeleton::create(StringFormat("asset/anim/{}.skel", animation.empty() ? modelId : animation), group);
  if (skeleton) skeleton->setSkin(skin.empty() ? "skin" : skin);
  return skeleton;
}

Ref<RoleFigure> createRoleBehavioralAnim(std::string_view modelId, std::string_view animation,
                                         const RoleFigureOptions& options) {
  const Value& model = findModel(modelId);
  if (!model) return nullptr;
  Size size{static_cast<float>(model["Width"].asNumber(140)), static_cast<float>(model["Height"].asNumber(220))};
  float zoom = static_cast<float>(model["Zoom"].asNumber(1));
  auto figure = make<RoleFigure>(size, options.async ? nullptr : createSkeleton(modelId), zoom);
  if (options.showChassis) {
    auto plate = make<Image>("asset/ui/common/img_common_chassis.png");
    plate->setPosition(size.width / 2, 0);
    figure->addChild(plate, -1);
  }
  if (options.isWidget) {
    figure->setTouchEnabled(true);
    figure->setSwallowTouches(false);
  }
  auto begin = [animation = std::string(animation)](RoleFigure& ready) {
    if (animation.empty())
      ready.runStandAction();
    else
      ready.runAction(animation);
  };
  if (!options.async) {
    begin(*figure);
    return figure;
  }
  auto show = [weak = WeakRef<RoleFigure>(figure), id = std::string(modelId), zoom, begin,
               done = options.callBackFunc] {
    Ref<RoleFigure> waiting = weak.lock();
    if (!waiting) return;
    if (Ref<Skeleton> skeleton = createSkeleton(id)) waiting->setSkeleton(skeleton, zoom);
    begin(*waiting);
    done(waiting.get());
  };
  AnimLoadUtils::loadInBackground(model["Animation"].asText() + ".skel", show);
  return figure;
}

void bindSkillTimeline(std::string_view animation, const Value& battleModel, Skeleton* skeleton,
                       const PerformedSkill& skill) {
  if (!skeleton) return;
  const Value& record = findTimeline(animation, battleModel, skill);
  if (record.isNothing()) return;
  animation = animation.substr(0, animation.find(':'));
  skeleton->clearEvents(animation);
  int number = 0;
  std::vector<int> hits;
  for (const Value& frame : record["events"].items())
    for (const Value& event : frame["evts"].items()) {
      std::string_view kind = event["e"].text();
      if (kind != "hit" && kind != "sound") continue;
      const int at = frame["f"].asInt32();
      if (kind == "hit") hits.push_back(at);
      skeleton->addEvent(animation, at, StringFormat("{}{}", kind, ++number), event["d"]["file"].text());
    }
  skeleton->strikeAt(animation, std::move(hits));
}

}  // namespace RoleFactory

/*
 * Looks up picture names in the configuration tables and builds image nodes from them. An empty
 * string stands for "no picture" on the way: the badge lookups return it, and the functions that
 * create badges turn it into a null image. The circle under a hero is put together from the same
 * pieces, and leaves out a badge that has no picture.
 */
#include "qel/assets/style/PictureBuilders.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"

namespace GameStyle {
namespace {

std::string findBadge(std::string_view table, std::string_view id) {
  if (id.empty()) return {};
  std::string file = ConfigReader::getConfigValue(table)[id].asText();
  // The folder is added only to a name that was found, so callers can test the path with
  // `empty()`.
  return file.empty() ? file : "asset/ui/badge/" + file;
}

Ref<Image> createSized(const std::string& path, Size size) {
  if (path.empty()) return nullptr;
  auto image = make<Image>(path);
  image->setContentSize(size);
  return image;
}

}  // namespace

std::string getHeroSchoolPicPath(std::string_view schoolId) { return findBadge("Hero_School_Icon", schoolId); }
std::string getHeroSchoolPicPathBySect(std::string_view sectId) { return findBadge("HeroPotential_SECTIcon", sectId); }

Ref<Image> createHeroSchoolPic(std::string_view schoolId, Size size) {
  return createSized(getHeroSchoolPicPath(schoolId), size);
}

Ref<Image> createHeroSchoolPicBySect(std::string_view sectId, Size size) {
  return createSized(getHeroSchoolPicPathBySect(sectId), size);
}

void loadHeroSchoolPic(Image* image, std::string_view schoolId, Size size) {
  if (!image || schoolId.empty()) return;
  std::string path = getHeroSchoolPicPath(schoolId);
  // Set in both cases, so an image that an earlier call has hidden shows again once there is a
  // picture.
  image->setVisible(!path.empty());
  if (path.empty()) return;
  image->setPicture(path);
  image->setContentSize(size);
}

std::string getSkillEffectTargetPic(std::string_view tag) {
  return tag.empty() ? std::string() : ConfigReader::getConfigValue("SkillEffectTarget")[tag].asText();
}

Ref<Image> createSkillEffectTargetPic(std::string_view tag, std::optional<Size> size) {
  std::string path = getSkillEffectTargetPic(tag);
  if (path.empty()) return nullptr;
  auto image = make<Image>(path);
  // Without a size, the image keeps the one it was made with.
  if (size) image->setContentSize(*size);
  return image;
}

std::string getSkillIconPath(std::string_view skillId) {
  // The folder is always added here, so an empty "Icon" gives "asset/skill/" and not an empty
  // path.
  return "asset/skill/" + ConfigReader::getDataByNameIdAndKey("Skill", skillId, "Icon").asText();
}

Ref<Clip> createHeroCircleAnim(std::string_view heroType, std::string_view schoolId, bool isMirrored) {
  std::string_view name = getHeroCircleAnimName(heroType, isMirrored);
  Ref<Clip> circle = name.empty() ? nullptr : Clip::create(name);
  Node* mark = circle ? circle->getSlot("mark") : nullptr;
  // Returns null if there is no clip, or the bare circle if it has no slot "mark" to hold badges.
  if (!mark) return circle;
  constexpr Size kBadge{24, 24};
  Vec2 centre{mark->getWidth() / 2, mark->getHeight() / 2};
  if (Ref<Image> school = createHeroSchoolPic(schoolId, kBadge)) {
    school->setPosition(centre + Vec2{0, 60});
    mark->addChild(school);
  }
  // An empty type gets the tank's badge. The role stands in the middle of the slot, the school 60
  // points above it.
  if (Ref<Image> role =
          createSized(std::string(getHeroTypePicName(heroType.empty() ? HeroType::kTank : heroType)), kBadge)) {
    role->setPosition(centre);
    mark->addChild(role);
  }
  return circle;
}

Ref<Image> createPureColorPic(std::optional<float> width, std::optional<float> height, std::optional<Color> color,
                              std::optional<float> opacity) {
  auto image = make<Image>("asset/ui/common/img_common_pure_white.png");
  if (!image->getPicture()) return nullptr;
  Size size = image->getContentSize();
  // Stretches by scale and leaves the content size alone: if the file is 10 wide, a width of 50
  // gives a scale of 5. A side that isn't given keeps the file's length.
  image->setScale(width ? *width / size.width : 1, height ? *height / size.height : 1);
  if (color) image->setColor(*color);
  if (opacity) image->setOpacity(*opacity);
  return image;
}

Ref<Image> createArtifactPhotoImg(std::string_view path, float scale, float rotation) {
  auto image = make<Image>(path);
  image->setScale(scale);
  image->setRotation(rotation);
  return image;
}

std::string getBattleModelBySkinId(std::string_view skinId) {
  return ConfigReader::getDataByNameIdAndKey("Skin", skinId, "BattleModel").asText();
}

}  // namespace GameStyle

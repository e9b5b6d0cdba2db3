/*
 * Turns hero ids into what screens draw: names with colours, image and clip names, and ready
 * nodes. The lookups read the config tables and keep no state, and most choices between two looks
 * come down to whether the hero is a heroine. The helpers that add nodes work on a parent given by
 * the caller. Rings and number clips are found again by name or tag, so a repeated call replaces
 * the former one instead of piling up.
 */
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

Vec2 middleOf(const Node* node) { return {node->getWidth() / 2, node->getHeight() / 2}; }

// Returns the first record whose column holds the text, or `Value()` if there is none.
const Value& findRecordWith(std::string_view table, const char* column, std::string_view text) {
  // It is static because a reference to it is returned and must outlive the call.
  static const Value nothing;
  // Without this test, an empty text would match the first record whose column is empty.
  if (text.empty()) return nothing;
  for (const auto& [id, record] : ConfigReader::getDataTable(table).entries())
    if (record[column].text() == text) return record;
  return nothing;
}

}  // namespace

// The quality selects a record that gives both the colour and the plus, and a plus of 0 leaves the
// name bare. An empty id returns early with colour index 0, before a table is read.
HeroArt::HeroName HeroArt::getHeroName(std::string_view heroId, int quality) {
  if (heroId.empty()) return {};
  const Value& hero = ConfigReader::getRecordById("HeroBase", heroId);
  const Value& rate =
      ConfigReader::getRecordById("HeroQualityRate", quality > 0 ? quality : hero["BaseQuality"].asInt32(10));
  const int colorIndex = rate["Quality"].asInt32(1), plus = rate["QualityLevel"].asInt32();
  const std::string name = Strings::get(hero["Name"].text());
  return {plus > 0 ? StringFormat("{} +{}", name, plus) : name, GameStyle::getColor(colorIndex), colorIndex};
}

// A school without a configured short name falls back to its own id as the key of the text.
std::string HeroArt::getSchoolShortName(std::string_view schoolId) {
  const Value& key = ConfigReader::getConfigValue("School_Shortname")[schoolId];
  return Strings::get(key ? key.text() : schoolId);
}

std::string HeroArt::getHeroSchoolShortName(std::string_view heroId) {
  return getSchoolShortName(ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "School").text());
}

bool HeroArt::isHero(std::string_view heroId) { return !ConfigReader::getRecordById("HeroBase", heroId).isNothing(); }

bool HeroArt::isQueen(std::string_view heroId) {
  return ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "Queen").asInt() == 1;
}

std::string HeroArt::getBattleModelBelongedHeroId(std::string_view modelName) {
  return findRecordWith("PlayerHead", "model", modelName)["HeroBelong"].asText();
}

std::string HeroArt::getArtifactIdByHeroId(std::string_view heroId) {
  return findRecordWith("ArtifactMain", "ArtifactHero", heroId)["Id"].asText();
}

// The mark is made square from its width alone. An image 80 wide with a scale of 0.5 becomes 40 by
// 40, and without a scale the side is 52.
Ref<Node> HeroArt::createHeroQueenMark(std::optional<float> scale) {
  auto mark = make<Image>("asset/ui/strengthen/img_mark_queen.png");
  const float side = scale ? mark->getWidth() * *scale : 52;
  mark->setContentSize({side, side});
  return mark;
}

Ref<Node> HeroArt::createHeroQueenMarkScal() { return make<Image>("asset/ui/strengthen/img_huangguanScal.png"); }
Ref<Node> HeroArt::createHeroQueenWord() { return make<Image>("txt_queen.png"); }

std::string HeroArt::getHeroCircleAnimPath(std::string_view heroId) {
  return isQueen(heroId) ? "circlequeen_jiaoxiaguangquan" : "circle_jiaoxiaguangquan";
}

std::string HeroArt::getHeroUpCircleAnimPath(std::string_view heroId) {
  return isQueen(heroId) ? "heroupqueen_sishengjiemiantexiao" : "heroup_sishengjiemiantexiao";
}

std::string HeroArt::getHeroMainNameBgPath(std::string_view heroId) {
  return isQueen(heroId) ? "img_home_namebg_queen.png" : "btn_main_3_bg.png";
}

// Only the last digit of the quality is used, so 32 gives "2_queentouxiang".
std::string HeroArt::getQueenHeadEffectPath(std::string_view heroId, int quality) {
  return isQueen(heroId) ? StringFormat("{}_queentouxiang", quality % 10) : "";
}

// A hero gets the middle layer only, a heroine also one behind and one in front. The layers are 10
// apart in depth: with a `zOrder` of 5 they lie at -5, 5 and 15. `tags` goes by layer, not by
// order of creation, so the middle layer takes the second tag even if there is no back layer.
Clip* HeroArt::createHeroOrQueenCircle(Node* container, std::string_view heroId, bool isUp, int zOrder, float x,
                                       float y, const std::vector<int>& tags) {
  // All three names are looked for, even for a hero, because the container may have held a
  // heroine's ring before.
  constexpr const char* kNames[] = {"__hero_or_queen_back__", "__hero_or_queen_circle__", "__hero_or_queen_front__"};
  for (const char* name : kNames)
    if (Node* old = container->getChildByName(name)) old->removeFromParent();

  const Vec2 place = isUp ? Vec2{x, y} : middleOf(container) + Vec2{x, y};
  const auto addLayer = [&](size_t layer, std::string_view clipName, float shift) {
    const Ref<Clip> clip = Clip::create(clipName);
    clip->setName(kNames[layer]);
    clip->setPosition(place + Vec2{shift, 0});
    if (layer < tags.size()) clip->setTag(tags[layer]);
    container->addChild(clip, zOrder - 10 + 10 * static_cast<int>(layer));
    // The container holds the clip from here on, so the plain pointer stays good while the clip is
    // its child.
    return clip.get();
  };
  // The two outer clips are shifted left of the ring's place, by 225 and enlarged when `isUp` is
  // set, otherwise by 50.
  if (isQueen(heroId))
    for (const auto& [layer, clipName] : {std::pair{0, "back_jiaoxiaguangquan"}, {2, "front_jiaoxiaguangquan"}})
      addLayer(layer, clipName, isUp ? -225 : -50)->setScale(isUp ? 1.3f : 1);
  return addLayer(1, isUp ? getHeroUpCircleAnimPath(heroId) : getHeroCircleAnimPath(heroId), 0);
}

// Each call adds another dot, so call it once for a parent and keep the result.
Node* HeroArt::createRedPointImg(Node* parent) {
  const Ref<Node> dot = RedPoint::createDefaultNode();
  dot->setPosition(parent->getWidth(), parent->getHeight());
  parent->addChild(dot);
  return dot.get();
}

// The former text area is cleared first, so that the width measured below is that of the text in
// one line. A node that was wrapped earlier would otherwise be measured by its old area. A text
// exactly as wide as `width` stays in one line.
Text* HeroArt::autoTextSize(Text* text, float width, std::string_view str) {
  text->setTextArea({0, 0});
  text->setString(str);
  if (text->getWidth() > width) {
    text->setAlign(TextAlign::kLeft, TextVerticalAlign::kTop);
    text->setTextArea({width, 0});
  } else {
    text->setAlign(TextAlign::kCenter, TextVerticalAlign::kMiddle);
  }
  return text;
}

// The parent grows to 1.2 at frame 4, together with the change of the number, and returns to a
// scale of 1 when the clip ends. A scale that the parent had before is therefore lost.
Clip* HeroArt::runNumberChangeAnim(Node* parent, const Callback<void()>& changeFunc) {
  constexpr int kPopTag = 765, kChangeFrame = 4;
  // A clip from an earlier change is taken away, so that quick changes don't play on top of each
  // other.
  if (Node* old = parent->getChildByTag(kPopTag)) old->removeFromParent();
  const Ref<Clip> clip = Clip::create("num_shengjitexiao");
  clip->setSpeed(0.8f);
  // The clip is the parent's child, so the two callbacks never run after the parent is gone.
  clip->addFrameCallback(kChangeFrame, [parent, changeFunc] {
    parent->setScale(1.2f);
    changeFunc();
  });
  clip->addEndCallback([parent] { parent->setScale(1); });
  // The clip removes itself, so a caller must not use the returned pointer after the end unless it
  // holds a reference.
  clip->removeAtEnd();
  clip->setTag(kPopTag);
  clip->setPosition(middleOf(parent));
  parent->addChild(clip, 1);
  return clip.get();
}

/*
 * Turns records into icons in two steps. A `describe` function translates a record and a style
 * into an `IconLook`, a plain list of picture layers, texts and stars, and `createIconOf` hands
 * that function to a new `IconWidget` and refreshes it once. The widget gets the function and not
 * a finished look, so it can be refreshed with another record of the same kind. Pictures come
 * mostly from `pictureOf`, which finds the table by the id, while functions for bare pictures skip
 * the looks and return image nodes.
 */
#include "qel/assets/icons/IconFactory.h"

#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"

namespace IconFactory {
namespace {

// The first two are sizes of layers inside an icon, the last two those of pictures that stand
// alone.
constexpr float kPictureSize = 80, kHeadSize = 92, kCurrencySize = 48, kItemSize = 96;
constexpr const char* kFrameFolder = "asset/ui/headFrame/";

// Rewards have a `code`, the player's things an `id`.
std::string idOf(const Value& info) { return info.has("id") ? info["id"].asText() : info["code"].asText(); }
// Returns the name of the table that has the id, such as "Skill", or an empty text if none has it.
std::string kindOf(const Value& info) { return std::string(RewardSystem::getConfigNameById(idOf(info))); }

// Keeps an empty path out of the layers, so that a gap in the tables shows as the picture for
// missing things.
std::string orMissing(std::string picture) {
  return picture.empty() ? std::string(GameStyle::getMissingImage()) : picture;
}

// Takes the id of a model. Heroes and skins must therefore go through their `BattleModel` first,
// while a player's id is used directly.
std::string headOf(const Value& modelId) {
  return RoleFactory::createRolePicPath(modelId.asText(), RolePicType::kHead);
}

// Returns the picture of anything that can be a reward, by the table that has its id.
std::string pictureOf(const Value& info) {
  // A picture given by the record wins before any lookup, so it works for an unknown id too.
  if (info.has("customPath")) return info["customPath"].asText();
  std::string id = idOf(info), kind = kindOf(info);
  if (kind.empty()) return orMissing("");
  if (kind == "Skill") return GameStyle::getSkillIconPath(id);
  const Value& record = ConfigReader::getRecordById(kind, id);
  if (kind == "HeroBase" || kind == "Skin") return orMissing(headOf(record["BattleModel"]));
  std::string icon = record["Icon"].asText();
  // `Icon` holds either a full path or a bare file name that still needs the folder of its kind:
  // "a.png" of an item becomes "asset/items/a.png".
  if (icon.starts_with("asset/")) return icon;
  // The folder is added only to a name that exists. A folder alone would not be empty, and
  // `orMissing` would let it through.
  return orMissing(icon.empty() ? "" : (kind == "Frame" ? kFrameFolder : "asset/items/") + icon);
}

// Replaces all layers by background, picture and frame, in this order. Callers must add their own
// layers afterwards, and `describeEquip` relies on the order when it inserts one.
void addFramed(IconLook& look, int quality, std::string picture, std::string_view frame = {}) {
  look.layers = {{std::string(GameStyle::getItemBottomFile(quality))},
                 {orMissing(std::move(picture)), kPictureSize},
                 {std::string(frame.empty() ? GameStyle::getItemRectFile(quality) : frame)}};
}

// Level 0 gives an empty text, which heroes and equipment take as room for an amount.
std::string levelText(const Value& level) {
  return level.asInt() > 0 ? StringFormat("Lv.{}", level.asInt()) : std::string();
}

// Gives -1 if the style hides the amount or the record has none, which keeps a real amount of 0
// apart from both.
int64_t amountOf(const Value& info, const IconStyle& style) {
  return style.hideAmount || !info.has("amount") ? -1 : info["amount"].asInt();
}

// True for fragments, which have a frame of their own.
bool isFragment(const Value& item) { return item["Page"].text() == "FRAGMENT"; }

// Returns the look of items, and of what looks like them: head frames, skins and signet pieces.
IconLook describeItem(const Value& info, const IconStyle& style) {
  // Skins and head frames come here too, though their records are in other tables. Without an item
  // record they count as no fragment and get the ordinary frame.
  const Value& item = ConfigReader::getRecordById("Item", idOf(info));
  int quality = RewardSystem::getQuality(info);
  IconLook look;
  addFramed(look, quality, pictureOf(info), isFragment(item) ? GameStyle::getItemDebrisBorderFile(quality) : "");
  look.amount = amountOf(info, style);
  // Only a signet piece that can grow past level 1 shows its level. A `level` in the record of a
  // plain item is ignored.
  if (const Value& piece = ConfigReader::getRecordById("NewSignetPiece", idOf(info)); piece["MaxLevel"].asInt() > 1)
    look.level = levelText(info["level"]);
  GameStyle::ItemAnim anim = GameStyle::getItemAnimName(item["FrameAnim"].asInt32());
  if (!style.hideAnim && !anim.clip.empty()) {
    look.clip = anim.clip;
    look.clipScale = anim.scale;
    look.clipOffset = anim.offset;
  }
  return look;
}

IconLook describeEquip(const Value& info, const IconStyle& style) {
  const Value& equipment = ConfigReader::getRecordById("EquipBase", idOf(info));
  // The record's own rarity goes before that of the table, and 11 is used if the chosen one holds
  // no number.
  int quality = RewardSystem::getQualityOfRarity((info.has("rarity") ? info["rarity"] : equipment["Rarity"]).asInt(11));
  IconLook look;
  addFramed(look, quality, pictureOf(info));
  // Position 1 is after the background and before the picture, so the gleam does not cover the
  // picture.
  if (equipment["Skill"].isOn()) look.layers.insert(look.layers.begin() + 1, {"asset/ui/equip/gleam.svg", 92});
  if (info.has("badgeId")) look.layers.push_back({createItemPicPath(info["badgeId"].text()), 32, {36, 35}});
  if (info.has("owner")) {
    // Both layers share one place. The head, 34 wide, must come second, so that the wearer's mark
    // of 42 shows around it and not over it.
    constexpr Vec2 kUpperLeft{-35, 35};
    look.layers.push_back({"asset/ui/equip/wearer.svg", 42, kUpperLeft});
    // The owner's id gets a record of its own, so that `pictureOf` finds the hero's head instead
    // of the equipment's picture.
    look.layers.push_back({pictureOf(Value::map({{"id", info["owner"]}})), 34, kUpperLeft});
  }
  look.level = levelText(info["level"]);
  look.stars = info["star"].asInt32();
  // Level and amount exclude each other: a piece with level 5 and amount 3 shows only "Lv.5".
  if (look.level.empty()) look.amount = amountOf(info, style);
  return look;
}

// Adds the hero's heritage flags along the upper edge, between the marks of rarity and type.
void addHeritageFlags(IconLook& look, const Value& flags) {
  // Flags run from right to left, 20 apart: the first is at x = 13, the second at -7, the third at
  // -27.
  Vec2 place{13, 41};
  for (const Value& flag : flags.items()) {
    look.layers.push_back(
        {ConfigReader::getDataByNameIdAndKey("HeritageFlag", flag.text(), "icon").asText(), 24, place});
    place.x -= 20;
  }
}

IconLook describeHero(const Value& info, const IconStyle& style) {
  const Value& hero = ConfigReader::getRecordById("HeroBase", idOf(info));
  // Model, rarity and quality of the record go before those of the table. A bare id thus gives a
  // complete icon, and a player's hero can still differ from its base.
  const Value& model = info.has("modelId") ? info["modelId"] : hero["BattleModel"];
  const Value& rarity = info.has("rarity") ? info["rarity"] : hero["Rarity"];
  // Quality packs two numbers: the tens choose the background and the last digit is the step above
  // it. 23 gives background 2 and the mark "+3", while 20 gives background 2 and no mark. The
  // coloured frame takes the whole number.
  int quality = (info.has("quality") ? info["quality"] : hero["BaseQuality"]).asInt32(10);
  constexpr Vec2 kUpperLeft{-33, 39}, kLeft{-42, 10}, kUpperRight{39, 38};

  IconLook look;
  // `pictureOf` is asked only for a custom picture. Otherwise it would take the model from the
  // table and ignore the record's `modelId`.
  look.layers = {{std::string(GameStyle::getHeroBottomFile(quality / 10))},
                 {info.has("customPath") ? pictureOf(info) : orMissing(headOf(model)), kHeadSize},
                 {std::string(GameStyle::getQualityOnlyColorFrameIconPathFile(quality))}};
  if (rarity) look.layers.push_back({std::string(GameStyle::getHeroRarePicName(rarity.asInt32())), 40, kUpperLeft});
  if (!style.hideType && hero.has("Type"))
    look.layers.push_back({std::string(GameStyle::getHeroTypePicName(hero["Type"].text())), 26, kUpperRight});
  if (!style.hiddenSchool && hero.has("School"))
    look.layers.push_back({GameStyle::getHeroSchoolPicPath(hero["School"].text()), 22, kLeft});
  if (!style.hideHeroLevel) look.level = levelText(info["level"]);
  if (!style.hideQualityNum && quality % 10 > 0) look.mark = StringFormat("+{}", quality % 10);
  look.stars = info["star"].asInt32();
  look.dyedStars = info["dyeStar"].asInt32();
  // Page 0 means no badge. `innerAttrFull` changes only the badge's picture, so it has no effect
  // without a page.
  if (info["page"].asInt() > 0) {
    look.badge = StringFormat("{}", info["page"].asInt());
    look.badgePicture = info["innerAttrFull"].isOn() ? "img_inner_page_full.png" : "img_inner_page.png";
  }
  addHeritageFlags(look, info["heritageFlags"]);
  look.isSlanted = style.shape == IconShape::kParallelogram;
  // The amount gives way to both texts. Without a level, a hero of quality 23 still shows "+3" and
  // no amount, but one of quality 20 can show its amount, as can one whose texts the style hides.
  if (look.level.empty() && look.mark.empty()) look.amount = amountOf(info, style);
  return look;
}

// Ignores the style, so `hideHeroLevel` does not hide a player's level.
IconLook describePlayer(const Value& info, const IconStyle&) {
  std::string frame = ConfigReader::getDataByNameIdAndKey("Frame", info["frameId"].asText(), "Icon").asText();
  IconLook look;
  // If the frame's id leads to no picture, the blue frame is used, since the folder alone would be
  // no valid path.
  look.layers = {{"bg_lan.png"},
                 {orMissing(headOf(idOf(info))), kHeadSize},
                 {kFrameFolder + (frame.empty() ? "blue_frame.png" : frame)}};
  look.level = levelText(info["level"]);
  if (info["vipLevel"].asInt() > 0) look.mark = StringFormat("V{}", info["vipLevel"].asInt());
  return look;
}

// Returns the quality in whose colour a skill is framed, since that colour tells the hero's role.
int qualityOfRole(std::string_view role) {
  // Any role but these two falls to orange, also the empty one of a skill that has no record. The
  // cast relies on `ColorType` having the same numbers as the qualities.
  return static_cast<int>(role == HeroType::kDPS    ? ColorType::kRed
                          : role == HeroType::kGank ? ColorType::kBlue
                                                    : ColorType::kOrange);
}

IconLook describeSkill(const Value& info, const IconStyle& style) {
  const Value& skill = ConfigReader::getRecordById("Skill", idOf(info));
  IconLook look;
  std::string picture = pictureOf(info);
  // Without a frame the picture is the only layer and is given no size, but level and lock below
  // still apply.
  if (style.singleShowIcon)
    look.layers = {{picture}};
  else
    addFramed(look, qualityOfRole(skill["HeroType"].text()), picture);
  look.level = levelText(info["level"]);
  look.isGray = info["isLock"].isOn();
  return look;
}

// Returns the look of points and talents that grow to a top level: a picture in a round frame, with "3/10" below.
IconLook describeGrowth(const Value& info, const IconStyle& style, std::string picture, std::string_view frame) {
  IconLook look;
  // Square pictures are smaller, so that their corners stay inside the ring.
  const float size = picture.starts_with("asset/iconRect/") ? 58 : 68;
  // `picture` is moved away here, so the size has to be chosen from its folder before.
  look.layers = {{std::string(frame)}, {orMissing(std::move(picture)), size}};
  // `curLevel` goes before `level`. With a `maxLevel`, level 0 is shown too, as "0/10"; without
  // one, `levelText` leaves it out.
  const Value& level = info.has("curLevel") ? info["curLevel"] : info["level"];
  if (!style.hideLevel)
    look.level =
        info.has("maxLevel") ? StringFormat("{}/{}", level.asInt(), info["maxLevel"].asInt()) : levelText(level);
  look.isGlowing = info["anim"].isOn() && !style.hideAnim;
  // Records name the lock in two ways, potentials with `isLock` and souls with `lock`. Either
  // turns the icon grey.
  look.isGray = info["isLock"].isOn() || info["lock"].isOn();
  return look;
}

// The folder added here is the one by which `describeGrowth` recognises square pictures. An empty
// name stays empty, so that the picture for missing things can replace it.
std::string iconOf(std::string_view table, const std::string& id) {
  std::string icon = ConfigReader::getDataByNameIdAndKey(table, id, "Icon").asText();
  return icon.empty() || icon.starts_with("asset/") ? icon : "asset/iconRect/" + icon;
}

// The functions from here to the heritage hall that use `describeGrowth` differ only in the ring
// and in the source of the picture: a table for some, a path in the record for artifact points and
// tower buffs.
IconLook describePotential(const Value& info, const IconStyle& style) {
  return describeGrowth(info, style, iconOf("HeroPotential", idOf(info)), "img_potential_frame.png");
}
IconLook describeSoul(const Value& info, const IconStyle& style) {
  return describeGrowth(info, style, iconOf("HeroSoulLib", idOf(info)), "img_soul_frame.png");
}
IconLook describeArtifactPoint(const Value& info, const IconStyle& style) {
  return describeGrowth(info, style, info["path"].asText(), "img_artifact_point_frame.png");
}
IconLook describeSorvanePoint(const Value& info, const IconStyle& style) {
  // `Icon` is a list in this table. Its first entry is used as it stands, with no folder added.
  return describeGrowth(info, style,
                        ConfigReader::getDataByNameIdAndKey("ArtifactAttribute", idOf(info), "Icon")[0].asText(),
                        "img_sorvane_point_frame.png");
}
// Needs no data, but has the parameters of the other functions so that `createIconOf` can take it.
IconLook describeEmptySorvanePoint(const Value&, const IconStyle&) {
  IconLook look;
  look.layers = {{"img_sorvane_point_empty.png", 84}, {"img_star_empty.png", 44}};
  return look;
}
IconLook describeTowerBuff(const Value& info, const IconStyle& style) {
  return describeGrowth(info, style, info["imgPath"].asText(), "img_tower_buff_frame.png");
}
IconLook describeHeritageSkill(const Value& info, const IconStyle& style) {
  return describeGrowth(info, style, iconOf("HeritageSkill", idOf(info)), "img_heritage_skill_frame.png");
}
IconLook describeHeritageHall(const Value& info, const IconStyle& style) {
  return describeGrowth(info, style, iconOf("HeritageHall", idOf(info)), "img_heritage_hall_frame.png");
}

// A badge looks like an item whose stars count the suit: a `suitCount` of 2 gives two stars.
IconLook describeMagicBadge(const Value& info, const IconStyle& style) {
  IconLook look = describeItem(info, style);
  look.stars = info["suitCount"].asInt32();
  return look;
}

IconLook describeEmptySlot(const Value&, const IconStyle&) {
  IconLook look;
  look.layers = {{"asset/ui/common/img_icon_empty.png"}, {"asset/ui/common/img_common_plus.png", 44}};
  return look;
}

// Only the hero's id is passed on, so the head shows the values of the table, whatever else the
// slot's record holds.
IconLook describeHeritageHead(const Value& slot, const IconStyle& style) {
  const Value& hero = HeritageRole::findHeroOfSlot(idOf(slot));
  return hero ? describeHero(Value::map({{"id", hero["Id"]}}), style) : describeEmptySlot(slot, style);
}

IconLook describeResearchLog(const Value& info, const IconStyle&) {
  IconLook look;
  addFramed(look, static_cast<int>(ColorType::kPurple), iconOf("ArtifactLog", idOf(info)));
  return look;
}

IconLook describeByKind(const Value& info, const IconStyle& style) {
  // This test must come before the lookup by id, which would otherwise choose the look of a log by
  // the table of its id.
  if (info["type"].asInt() == static_cast<int64_t>(RewardType::kResearchLog)) return describeResearchLog(info, style);
  std::string kind = kindOf(info);
  if (kind == "EquipBase") return describeEquip(info, style);
  if (kind == "HeroBase") return describeHero(info, style);
  if (kind == "Skill") return describeSkill(info, style);
  // Everything else is drawn as an item, also an id that no table has.
  return describeItem(info, style);
}

Ref<IconWidget> createIconOf(IconWidget::Describe describe, const Value& info, const IconStyle& style) {
  auto icon = make<IconWidget>(describe);
  icon->refresh(info, style);
  return icon;
}

// Scales the picture so that its longer side gets the width: 200 x 100 at width 96 becomes 96 x
// 48.
Ref<Image> createImage(const std::string& path, float width) {
  auto image = make<Image>(path);
  float longer = std::max(image->getWidth(), image->getHeight());
  // A picture without a size is left alone, which avoids a division by zero.
  if (longer > 0) image->setContentSize({image->getWidth() * width / longer, image->getHeight() * width / longer});
  return image;
}

// Only the item table is asked, so heroes, skills and equipment count as no currency and get the
// larger size.
bool isCurrency(std::string_view id) {
  return ConfigReader::getDataByNameIdAndKey("Item", id, "Page").text() == "CURRENCY";
}

}  // namespace

Ref<IconWidget> createRewardIcon(const Value& reward, const IconStyle& style) { return createIcon(reward, style); }

Ref<IconWidget> createIcon(const Value& info, const IconStyle& style) {
  // Passes on `describeByKind` and not the look that it would choose, so a later refresh may bring
  // an id of another kind. Callers must expect null for a record without an id.
  return idOf(info).empty() ? nullptr : createIconOf(describeByKind, info, style);
}

Ref<IconWidget> createItemIcon(const Value& item, const IconStyle& style) {
  return createIconOf(describeItem, item, style);
}

std::string createItemPicPath(std::string_view itemId) { return pictureOf(Value::map({{"id", itemId}})); }

Ref<Node> createRewardPic(const Value& reward, float width) {
  return createImage(pictureOf(reward), width > 0 ? width : isCurrency(idOf(reward)) ? kCurrencySize : kItemSize);
}

Ref<Node> createSimplePic(std::string_view id, float width) { return createRewardPic(Value::map({{"id", id}}), width); }

// Of the style, only `width` and `isWidget` count here, since a bare picture has no texts or frame
// to hide.
Ref<Node> createPic(const Value& item, const IconStyle& style) {
  Ref<Node> picture = createRewardPic(item, style.width);
  if (style.isWidget) picture->setTouchEnabled(true);
  return picture;
}

Ref<Node> createResourcePic(std::string_view id, bool showBig) {
  // The big size is 2 * 48 = 96 for everything, while 0 leaves the choice to `createRewardPic`.
  return createSimplePic(id, showBig ? 2 * kCurrencySize : 0);
}

Ref<IconWidget> createHeroIcon(const Value& hero, const IconStyle& style) {
  return createIconOf(describeHero, hero, style);
}
Ref<IconWidget> createTeamHeroIcon(const Value& hero, const IconStyle& style) {
  return createIconOf(describeHero, hero, style);
}
Ref<IconWidget> createPlayerIcon(const Value& player, const IconStyle& style) {
  return createIconOf(describePlayer, player, style);
}

Ref<IconWidget> createArenaPlayerIcon(const Value& player, const IconStyle& style) {
  IconStyle touchable = style;
  touchable.isWidget = true;
  return createPlayerIcon(player, touchable);
}

Ref<Node> createRareIcon(int rarity) { return make<Image>(GameStyle::getHeroRarePicName(rarity)); }

Ref<Node> createRelationTitleIcon(int level) {
  if (level > 0) return make<Image>(GameStyle::getRelationPic(level));
  // Level 0 has no picture of its own and borrows that of level 1.
  auto inactive = make<Image>(GameStyle::getRelationPic(1));
  inactive->setGray(true);
  return inactive;
}

Ref<Node> createClubIcon(std::string_view clubIconId) {
  return make<Image>(StringFormat("asset/ui/club/icon_{}.png", clubIconId));
}

Ref<IconWidget> createSkillIcon(const Value& skill, const IconStyle& style) {
  return createIconOf(describeSkill, skill, style);
}
Ref<IconWidget> createEquipIcon(const Value& equipment, const IconStyle& style) {
  return createIconOf(describeEquip, equipment, style);
}
Ref<IconWidget> createEmptyEquipIcon() { return createIconOf(describeEmptySlot, {}, {}); }
Ref<Node> createEquipPic(std::string_view equipmentId) { return createSimplePic(equipmentId, 2 * kItemSize); }

Ref<IconWidget> createEquipAttachMagicSuitIcon(const Value& badge, const IconStyle& style) {
  return createIconOf(describeMagicBadge, badge, style);
}
Ref<IconWidget> createPotentialIcon(const Value& potential, const IconStyle& style) {
  return createIconOf(describePotential, potential, style);
}
Ref<IconWidget> createHeroSoulIcon(const Value& soul, const IconStyle& style) {
  return createIconOf(describeSoul, soul, style);
}
Ref<IconWidget> createArtifactPointIcon(const Value& point, const IconStyle& style) {
  return createIconOf(describeArtifactPoint, point, style);
}
Ref<IconWidget> createSorvanePointIcon(const Value& point, const IconStyle& style) {
  return createIconOf(describeSorvanePoint, point, style);
}
Ref<IconWidget> createEmptySorvanePointIcon() { return createIconOf(describeEmptySorvanePoint, {}, {}); }
Ref<IconWidget> createTowerBuffIcon(const Value& buff, const IconStyle& style) {
  return createIconOf(describeTowerBuff, buff, style);
}

Ref<IconWidget> createHeritagSkill(const Value& skill, const IconStyle& style) {
  return createIconOf(describeHeritageSkill, skill, style);
}
// Gives the same icon as `createHeritagSkill`. Whether it glows depends on `anim` in the record,
// not on which of the two is called.
Ref<IconWidget> createHeritagSkillAnimate(const Value& skill, const IconStyle& style) {
  return createHeritagSkill(skill, style);
}
Ref<IconWidget> createHeritagHallIcon(const Value& hall, const IconStyle& style) {
  return createIconOf(describeHeritageHall, hall, style);
}
// Starts with an empty record and so as an empty slot, until a refresh brings the `id` of a slot
// that has a hero.
Ref<IconWidget> createHeritagHeroIcon() { return createIconOf(describeHeritageHead, {}, {}); }

Ref<HeritageRole> createHeritagRole(const Value& slot) {
  auto role = make<HeritageRole>();
  role->refresh(slot);
  return role;
}

}  // namespace IconFactory

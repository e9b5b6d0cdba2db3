#pragma once

#include <string>
#include <string_view>

#include "qel/assets/icons/HeritageRole.h"
#include "qel/assets/icons/IconWidget.h"

// Icons for everything that the player can own, meet or win. Records are those of tables and of the server;
// `refresh` of an icon takes the same record again. Only a record without an id gives nothing: an id that
// no table knows shows the picture for what is missing.
namespace IconFactory {

// Rewards, items, currencies.
// {`type`, `code`, `amount`}, as rewards come from tables and the server; `customPath` replaces the picture.
Ref<IconWidget> createRewardIcon(const Value& reward, const IconStyle& style = {});
// {`id` or `code`, `amount`}: the kind of icon that fits the id.
Ref<IconWidget> createIcon(const Value& info, const IconStyle& style = {});
Ref<IconWidget> createItemIcon(const Value& item, const IconStyle& style = {});
// The bare picture of any reward: items 96 x 96, currencies 48 x 48, or scaled to `style.width`.
Ref<Node> createPic(const Value& item, const IconStyle& style = {});
Ref<Node> createSimplePic(std::string_view id, float width = 0);
Ref<Node> createRewardPic(const Value& reward, float width = 0);
Ref<Node> createResourcePic(std::string_view id, bool showBig = true);
std::string createItemPicPath(std::string_view itemId);

// Heroes and players.
// {`id`, `modelId`, `quality`, `level`, `star`, `dyeStar`, `rarity`, `page` of the inner attributes, `innerAttrFull`},
// all but one of the first two optional.
Ref<IconWidget> createHeroIcon(const Value& hero, const IconStyle& style = {});
Ref<IconWidget> createTeamHeroIcon(const Value& hero, const IconStyle& style = {});
// {`id` of the head picture, `frameId`, `level`, `vipLevel`}
Ref<IconWidget> createPlayerIcon(const Value& player, const IconStyle& style = {});
Ref<IconWidget> createArenaPlayerIcon(const Value& player, const IconStyle& style = {});
// The mark of a rarity (11 to 15) or of a relation's level.
Ref<Node> createRareIcon(int rarity);
Ref<Node> createRelationTitleIcon(int level);
Ref<Node> createClubIcon(std::string_view clubIconId);

// Skills, equipment, growth.
// {`id`, `level`, `isLock`}
Ref<IconWidget> createSkillIcon(const Value& skill, const IconStyle& style = {});
// {`id`, `level`, `star`, `rarity`, `badgeId` of its magic, `owner`: the hero who wears it}
Ref<IconWidget> createEquipIcon(const Value& equipment, const IconStyle& style = {});
Ref<IconWidget> createEmptyEquipIcon();
Ref<Node> createEquipPic(std::string_view equipmentId);
// {`id` of the badge, `suitCount`}
Ref<IconWidget> createEquipAttachMagicSuitIcon(const Value& badge, const IconStyle& style = {});
// {`id`, `level`, `maxLevel`, `isLock`, `anim` once it is broken through}
Ref<IconWidget> createPotentialIcon(const Value& potential, const IconStyle& style = {});
// {`id`, `level`, `lock`}
Ref<IconWidget> createHeroSoulIcon(const Value& soul, const IconStyle& style = {});
// {`path`, `curLevel`, `maxLevel`}
Ref<IconWidget> createArtifactPointIcon(const Value& point, const IconStyle& style = {});
Ref<IconWidget> createSorvanePointIcon(const Value& point, const IconStyle& style = {});
Ref<IconWidget> createEmptySorvanePointIcon();
// {`imgPath`}
Ref<IconWidget> createTowerBuffIcon(const Value& buff, const IconStyle& style = {});

// Heritage: the skill of a hall, the hall itself, the head of a slot's hero ({`id`} of the slot), and the figure in a
// slot
// ({`heroId`, `slotId`}; grey without a `heroId`).
Ref<IconWidget> createHeritagSkill(const Value& skill, const IconStyle& style = {});
Ref<IconWidget> createHeritagSkillAnimate(const Value& skill, const IconStyle& style = {});
Ref<IconWidget> createHeritagHallIcon(const Value& hall, const IconStyle& style = {});
Ref<IconWidget> createHeritagHeroIcon();
Ref<HeritageRole> createHeritagRole(const Value& slot);

}  // namespace IconFactory

#pragma once

#include <string>
#include <string_view>

#include "qel/assets/icons/HeritageRole.h"
#include "qel/assets/icons/IconWidget.h"

// Makes icons of everything that the player can own, meet or win. They take records as tables and the server have them,
// and `refresh` of an icon takes the same kind of record. An id that no table has shows the picture for missing things;
// only `createIcon` and `createRewardIcon` return null, for a record without an id.
namespace IconFactory {

// Takes {`type`, `code`, `amount`}, as rewards come from tables and the server. `customPath` replaces the picture.
Ref<IconWidget> createRewardIcon(const Value& reward, const IconStyle& style = {});
// Returns the kind of icon that fits the id. Takes {`id` or `code`, `amount`}.
Ref<IconWidget> createIcon(const Value& info, const IconStyle& style = {});
// Takes {`id` or `code`, `amount`} of an item, or of what looks like one, such as a skin.
Ref<IconWidget> createItemIcon(const Value& item, const IconStyle& style = {});
// These return the picture of any reward without a frame, `createItemPicPath` only its file. Without a width, items are
// 96 points large and currencies 48. `createResourcePic` shows both at 96, unless `showBig` is false.
Ref<Node> createPic(const Value& item, const IconStyle& style = {});
Ref<Node> createSimplePic(std::string_view id, float width = 0);
Ref<Node> createRewardPic(const Value& reward, float width = 0);
Ref<Node> createResourcePic(std::string_view id, bool showBig = true);
std::string createItemPicPath(std::string_view itemId);

// Takes {`id`, `modelId`, `quality`, `level`, `star`, `dyeStar`, `rarity`, `page` (of the inner attributes),
// `innerAttrFull`}. Only `id` or `modelId` is needed.
Ref<IconWidget> createHeroIcon(const Value& hero, const IconStyle& style = {});
Ref<IconWidget> createTeamHeroIcon(const Value& hero, const IconStyle& style = {});
// Takes {`id` (of the head picture), `frameId`, `level`, `vipLevel`}.
Ref<IconWidget> createPlayerIcon(const Value& player, const IconStyle& style = {});
Ref<IconWidget> createArenaPlayerIcon(const Value& player, const IconStyle& style = {});
// Return the mark of a hero's rarity, 11 to 15, and that of a relation's level, which is grey for level 0.
Ref<Node> createRareIcon(int rarity);
Ref<Node> createRelationTitleIcon(int level);
// Returns a club's emblem.
Ref<Node> createClubIcon(std::string_view clubIconId);

// Takes {`id`, `level`, `isLock`}.
Ref<IconWidget> createSkillIcon(const Value& skill, const IconStyle& style = {});
// Takes {`id`, `level`, `star`, `rarity`, `badgeId` (of its magic), `owner` (the hero who wears it)}.
Ref<IconWidget> createEquipIcon(const Value& equipment, const IconStyle& style = {});
// Return the icon of an empty equipment slot, and the bare picture of a piece of equipment, 192 points large.
Ref<IconWidget> createEmptyEquipIcon();
Ref<Node> createEquipPic(std::string_view equipmentId);
// Takes {`id` (of the badge), `suitCount`}.
Ref<IconWidget> createEquipAttachMagicSuitIcon(const Value& badge, const IconStyle& style = {});
// Takes {`id`, `level`, `maxLevel`, `isLock`, `anim` (true once the potential is broken through)}.
Ref<IconWidget> createPotentialIcon(const Value& potential, const IconStyle& style = {});
// Takes {`id`, `level`, `lock`}.
Ref<IconWidget> createHeroSoulIcon(const Value& soul, const IconStyle& style = {});
// Takes {`path` (of the picture), `curLevel`, `maxLevel`}.
Ref<IconWidget> createArtifactPointIcon(const Value& point, const IconStyle& style = {});
// Takes {`id`, `curLevel`, `maxLevel`}.
Ref<IconWidget> createSorvanePointIcon(const Value& point, const IconStyle& style = {});
Ref<IconWidget> createEmptySorvanePointIcon();
// Takes {`imgPath`}.
Ref<IconWidget> createTowerBuffIcon(const Value& buff, const IconStyle& style = {});

// Icons of the heritage: the skill of a hall, the hall itself, and the head of a slot's hero, whose `refresh` takes
// {`id`} of the slot. `createHeritagRole` returns the figure in a slot and takes {`heroId`, `slotId`}; without a
// `heroId` it is grey.
Ref<IconWidget> createHeritagSkill(const Value& skill, const IconStyle& style = {});
Ref<IconWidget> createHeritagSkillAnimate(const Value& skill, const IconStyle& style = {});
Ref<IconWidget> createHeritagHallIcon(const Value& hall, const IconStyle& style = {});
Ref<IconWidget> createHeritagHeroIcon();
Ref<HeritageRole> createHeritagRole(const Value& slot);

}  // namespace IconFactory

#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"

// What screens show of a hero. Heroes that the player doesn't own are described as they would be when they join.

struct ShowSkillData {
  bool isLock = true;
  int level = 0;
  std::string id;
  // The id of the skill's slot.
  std::string soldId;
};

struct HeroShowData {
  std::string id, name, modelId, heroType, heroSchool;
  // The hero's role in a team, in words.
  std::string position;
  // How many fragments of the hero the player holds, and how many it takes to compose the hero.
  int64_t hasCount = 0, needCount = 0;
  int level = 1, star = 1, quality = 10, rareity = 0, innerAttrPage = 0;
  bool innerAttrFull = false;
  int64_t attack = 0, hp = 0, defense = 0, combat = 0;
  std::vector<ShowSkillData> skills;
  Ref<HeroRelationList> relationListOj;
};

struct HeroBasicData {
  std::string id, modelId;
  // `level` is 0 if the player doesn't own the hero.
  int level = 0, star = 1, quality = 10, rare = 0, innerAttrPage = 0, awakeLevel = 0;
  bool innerAttrFull = false;
  int64_t combat = 0;
};

// A hero presented as a boss. The names and descriptions are keys of texts.
struct ShowBossData {
  std::string name, modelId, namePic, roleDesc, type, school, shortDesc, skillName, skillId;
  int rarity = 0;
};

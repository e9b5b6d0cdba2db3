#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"

// What screens draw of a hero. For one that the player lacks: as he would join.

struct ShowSkillData {
  bool isLock = true;
  int level = 0;
  std::string id;
  // Its slot.
  std::string soldId;
};

struct HeroShowData {
  std::string id, name, modelId, heroType, heroSchool;
  // His role in a team, in words.
  std::string position;
  // Fragments held, and needed to compose him.
  int64_t hasCount = 0, needCount = 0;
  int level = 1, star = 1, quality = 10, rareity = 0, innerAttrPage = 0;
  bool innerAttrFull = false;
  int64_t attack = 0, hp = 0, defense = 0, combat = 0;
  std::vector<ShowSkillData> skills;
  Ref<HeroRelationList> relationListOj;
};

struct HeroBasicData {
  std::string id, modelId;
  // Level 0: not owned.
  int level = 0, star = 1, quality = 10, rare = 0, innerAttrPage = 0, awakeLevel = 0;
  bool innerAttrFull = false;
  int64_t combat = 0;
};

// Its texts are keys.
struct ShowBossData {
  std::string name, modelId, namePic, roleDesc, type, school, shortDesc, skillName, skillId;
  int rarity = 0;
};

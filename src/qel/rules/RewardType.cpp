#include "qel/rules/RewardType.h"

#include "database/DataReader.h"

const RewardKind* RewardKind::find(std::string_view id) {
  static constexpr RewardKind kKinds[] = {
      {"Item", RewardType::kItem},       {"EquipBase", RewardType::kEquip},
      {"HeroBase", RewardType::kHero},   {"NewSignetPiece", RewardType::kSignet},
      {"Frame", RewardType::kHeadFrame}, {"Skin", RewardType::kHeroSkin},
      {"Skill", RewardType::kSkill},     {"ArtifactLog", RewardType::kResearchLog},
  };
  for (const RewardKind& kind : kKinds)
    if (DataReader::getRecordById(kind.table, id)) return &kind;
  return nullptr;
}

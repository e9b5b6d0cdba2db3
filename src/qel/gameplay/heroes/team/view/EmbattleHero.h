#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "foundation/Value.h"

class PlayerInfoTeamRecord;

// A hero as an embattle screen shows him: the player's own, a lent one, or a rival's.
struct EmbattleHero {
  // His name in the line-up. `icon["id"]` is his record in "HeroBase", which a lent hero's may differ from.
  std::string id;
  // As `IconFactory::createHeroIcon` takes it.
  Value icon;
  int64_t combat = 0;
  bool isLent = false;
  bool isRecommended = false;
  // A word or two across his head: "Team 2", "Resting".
  std::string mark;
  Color markColor = Color::hex(0xffe9a0);
  // He is grey and can't be fielded; a touch tells this.
  std::string refusal;
  // From 0 to 1, where wounds last.
  std::optional<float> healthShare;

  const Value& getConfig() const;
  std::string getModelId() const;
};

// Never null for a hero who stands in the line-up.
using HeroFinder = Callback<const EmbattleHero*(std::string_view id)>;

// From the record of somebody else's hero: {`id`, `modelId`, `level`, `star`, `quality`, `combat`}.
EmbattleHero describeLentHero(const Value& record);
// All that a player's card shows of his.
std::vector<EmbattleHero> describeRivalHeroes(const PlayerInfoTeamRecord& record);

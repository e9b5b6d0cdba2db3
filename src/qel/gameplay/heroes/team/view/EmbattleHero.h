#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "foundation/Value.h"

class PlayerInfoTeamRecord;

// A hero as an embattle screen shows them: the player's own, a lent one, or a rival's.
struct EmbattleHero {
  // The hero's id in the line-up. `icon["id"]` is the id in "HeroBase", which may be another one for a lent hero.
  std::string id;
  // The data that `IconFactory::createHeroIcon` takes.
  Value icon;
  int64_t combat = 0;
  bool isLent = false;
  bool isRecommended = false;
  // A word or two across the hero's head, such as "Team 2" or "Resting".
  std::string mark;
  Color markColor = Color::hex(0xffe9a0);
  // Why the hero can't be fielded, which a touch tells the player. The hero is grey then. "" if they can be fielded.
  std::string refusal;
  // The hero's health from 0 to 1, in modes where wounds last.
  std::optional<float> healthShare;

  const Value& getConfig() const;
  std::string getModelId() const;
};

// Returns the hero with that id in the line-up. It must not return null for a hero who stands there.
using HeroFinder = Callback<const EmbattleHero*(std::string_view id)>;

// Describes somebody else's hero by the record {`id`, `modelId`, `level`, `star`, `quality`, `combat`}.
EmbattleHero describeLentHero(const Value& record);
// Describes the heroes that another player's card shows.
std::vector<EmbattleHero> describeRivalHeroes(const PlayerInfoTeamRecord& record);

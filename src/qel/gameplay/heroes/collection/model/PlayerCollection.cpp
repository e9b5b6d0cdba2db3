/*
 * Makes one object for each record of the config tables, and later writes the player's data into
 * these objects. `userInject` has to run first, because `synchronize` adds none.
 */
#include "qel/gameplay/heroes/collection/model/PlayerCollection.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"

void PlayerCollection::userInject() {
  const HeroList& heroes = *_heroList;
  // The lists point into the maps. That works because a `std::map` never moves its elements, and
  // none is erased here.
  for (const auto& [id, team] : ConfigReader::getDataTable("CollectTeam").entries())
    _teamList.push_back(&_teams.try_emplace(id, team, heroes).first->second);
  for (const auto& [id, file] : ConfigReader::getDataTable("CollectFile").entries())
    _fileList.push_back(&_files.try_emplace(id, file).first->second);
  for (const auto& [id, memory] : ConfigReader::getDataTable("CollectMemory").entries())
    _memories.try_emplace(id, memory);
  // The first `id` is the map's key, the second goes to the hero's constructor.
  for (const auto& [id, hero] : ConfigReader::getDataTable("HeroBase").entries()) _heroes.try_emplace(id, id, heroes);
}

void PlayerCollection::synchronize(const Value& data) {
  for (auto& [id, team] : _teams) team.setTakenSteps(data["teams"][id].asInt32());
  for (auto& [id, file] : _files) file.synchronize(data["files"]);
  for (auto& [id, memory] : _memories) memory.setStatus(toCollectLockType(data["memories"][id]));
  for (auto& [id, hero] : _heroes) hero.synchronize(data["heroes"][id], data["stories"]);
}

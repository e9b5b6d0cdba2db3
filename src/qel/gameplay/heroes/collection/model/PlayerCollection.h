#pragma once

#include "qel/gameplay/heroes/collection/model/CollectFile.h"
#include "qel/gameplay/heroes/collection/model/CollectHero.h"
#include "qel/gameplay/heroes/collection/model/CollectMemory.h"
#include "qel/gameplay/heroes/collection/model/CollectTeam.h"
#include "vosk/Injectable.h"

// All that the player has in the collection. The objects are made once and then updated in place.
class PlayerCollection : public Injectable {
 public:
  template <class Record>
  using ById = std::map<std::string, Record, std::less<>>;

  // Takes over the player's whole `collection`.
  void synchronize(const Value& data);

  // Lists are in display order.
  const std::vector<const CollectTeam*>& getTeamList() const { return _teamList; }
  const ById<CollectTeam>& getTeamMap() const { return _teams; }
  const std::vector<const CollectGroup*>& getGroupList() const { return _teamList; }
  const ById<CollectGroup>& getGroupMap() const { return _teams; }
  const std::vector<const CollectFile*>& getFileList() const { return _fileList; }
  const ById<CollectFile>& getFileMap() const { return _files; }
  const ById<CollectMemory>& getMemoryMap() const { return _memories; }
  // Returns null if "HeroBase" has no such hero.
  const CollectHero* getHeroRecord(std::string_view heroId) const { return find(_heroes, heroId); }

  // Returns null if the map has no such id.
  template <class Record>
  static const Record* find(const ById<Record>& records, std::string_view id) {
    const auto found = records.find(id);
    return found == records.end() ? nullptr : &found->second;
  }

 protected:
  void userInject() override;

 private:
  Inject<HeroList> _heroList{this};
  ById<CollectTeam> _teams;
  ById<CollectFile> _files;
  ById<CollectMemory> _memories;
  ById<CollectHero> _heroes;
  std::vector<const CollectTeam*> _teamList;
  std::vector<const CollectFile*> _fileList;
};

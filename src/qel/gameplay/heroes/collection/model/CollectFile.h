#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/collection/CollectLockType.h"

// What a file has recorded of a hero. Star and quality are 0 if the hero isn't recorded yet.
class CollectFileHero {
 public:
  CollectFileHero(std::string heroId, const Value& recorded)
      : _id(std::move(heroId)), _star(recorded["star"].asInt32()), _quality(recorded["quality"].asInt32()) {}

  const std::string& getId() const { return _id; }
  int getStar() const { return _star; }
  int getQuality() const { return _quality; }
  CollectLockType getStatus() const { return _quality > 0 ? CollectLockType::kUnlock : CollectLockType::kLock; }

 private:
  std::string _id;
  int _star, _quality;
};

// A file of the album, a record of "CollectFile". Its recorded heroes give points, which make all heroes stronger.
class CollectFile {
 public:
  explicit CollectFile(Value config) : _config(std::move(config)) { synchronize({}); }
  // `recorded` maps hero ids to {`star`, `quality`}.
  void synchronize(const Value& recorded);

  std::string getId() const { return _config["Id"].asText(); }
  std::string getName() const;
  const std::vector<CollectFileHero>& getHeroList() const { return _heroList; }
  int getPoints() const { return _points; }
  // Returns attribute type to value; an empty map if the file has no points.
  Value getAttrMap() const;

 private:
  Value _config;
  std::vector<CollectFileHero> _heroList;
  int _points = 0;
};

#pragma once

#include <string>

#include "qel/rules/effects/AttrSum.h"

enum class HeritageHeroGroupState { kLock, kUnLock };

// One form that the hero of a slot can take: a record of "HeritageHeroLib".
class HeritageHero {
 public:
  explicit HeritageHero(std::string_view id);
  // Unlocks the form. The server sends data of unlocked forms only.
  void sync(const Value&) { _isUnlocked = true; }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  bool isUnlocked() const { return _isUnlocked; }
  // Returns the form's name with its role, such as "Adept Striker".
  std::string getName() const;
  // Returns what the form gives all heroes while it is placed. The slot's bonuses come on top.
  AttrSum getAttrConfig() const { return AttrSum(_config["Attr"].text(), 1); }

 private:
  std::string _id;
  Value _config;
  bool _isUnlocked = false;
};

// One role that the hero of a slot can take, with the forms of that role. It opens when the server first sends data of
// it, and never closes.
class HeritageHeroGroup {
 public:
  explicit HeritageHeroGroup(std::string_view id);
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  HeritageHeroGroupState getStatus() const { return _status; }
  bool isOpen() const { return _status != HeritageHeroGroupState::kLock; }
  const std::vector<HeritageHero>& getHeroList() const { return _heroList; }
  const Value& getHeritageHeros() const { return _config["Heritage"]; }
  int getUnlockLevel() const { return _config["UnlockLevel"].asInt32(); }
  std::string getGroupName() const;
  // The key of the text that tells at which "${level}" the group opens.
  std::string_view getUnlockGroupNameTips() const { return _config["UnlockGroupName"].text(); }

 private:
  std::string _id;
  Value _config;
  HeritageHeroGroupState _status = HeritageHeroGroupState::kLock;
  std::vector<HeritageHero> _heroList;
};

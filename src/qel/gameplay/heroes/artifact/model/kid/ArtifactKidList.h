#pragma once

#include <map>

#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKid.h"
#include "qel/rules/artifact/ArtifactKidSlot.h"

class BasePlayer;

using ArtifactKidMap = std::map<std::string, Ref<ArtifactKid>, std::less<>>;

// The player's kids of one category (growing, graduated, or with a partner), and the seats for them.
class ArtifactKidList {
 public:
  ArtifactKidList(ArtifactKidCategory category, const BasePlayer* player)
      : _category(category), _slot(category), _player(player) {}

  // Takes over {`buyGrid`: the number of seats bought, `babys`: the kids by uid}.
  void synchronize(const Value& data);
  void syncDel(const Value& deleted);
  void removeKid(std::string_view uid);

  ArtifactKidCategory getCategory() const { return _category; }
  const ArtifactKidMap& getKidMap() const { return _kidMap; }
  ArtifactKid* getKidByUid(std::string_view uid) const;
  int getKidCount() const { return static_cast<int>(_kidMap.size()); }
  // Returns the kids. Growing ones without a name come first, then those that can graduate, then those that can be
  // taught now. Otherwise the newest stand first.
  std::vector<Ref<ArtifactKid>> getSortedKidList(int64_t now) const;

  const ArtifactKidSlot& getSlot() const { return _slot; }
  int getSlotCount() const;
  int64_t getSlotBuyCost() const { return _slot.getBuyCost(); }
  const std::vector<int>& getSlotUnlockList() const { return _slot.getUnlockList(); }
  bool isListFull() const { return getSlotCount() <= getKidCount(); }

  bool hasKidCanBeTutored(int64_t now) const;
  bool hasKidInPublishing() const { return getPublishingCount() > 0; }
  int getPublishingCount() const;
  bool hasRedPoint(int64_t now) const;

 private:
  void syncKids(const Value& kids);
  Ref<ArtifactKid> createKid(std::string_view configId, std::string_view uid) const;

  ArtifactKidCategory _category;
  ArtifactKidMap _kidMap;
  ArtifactKidSlot _slot;
  const BasePlayer* _player;
};

// The kids of other players that the server has sent. They are never removed.
class ArtifactFellowList {
 public:
  // Takes over a list of kids with `babyUid`.
  void synchronize(const Value& fellows);
  ArtifactKid* getKidByUid(std::string_view uid) const;

 private:
  ArtifactKidMap _kidMap;
};

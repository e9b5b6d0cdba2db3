#pragma once

#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidList.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactTour.h"

// All the player's kids, the kids of others that the server has sent, and the tour event that waits for the player.
// `Strength` works out from the same data what the kids' skills give the heroes.
class ArtifactKidNursery : public Object {
 public:
  explicit ArtifactKidNursery(const BasePlayer* player);

  // Takes over changes. A kid that changes its list is deleted from the old one and sent in the new one.
  void synchronize(const Value& data);
  void syncDel(const Value& deleted);
  void syncFellow(const Value& fellows) { _fellowList.synchronize(fellows); }
  void delKidByUid(std::string_view uid);

  const ArtifactKidList& getKidList(ArtifactKidCategory category) const { return _map.at(category); }
  const ArtifactKidList& getGrowingKidList() const { return getKidList(ArtifactKidCategory::kGrowing); }
  const ArtifactKidList& getGraduatedKidList() const { return getKidList(ArtifactKidCategory::kGraduated); }
  const ArtifactKidList& getEngagedKidList() const { return getKidList(ArtifactKidCategory::kEngaged); }
  int getKidCount(ArtifactKidCategory category) const { return getKidList(category).getKidCount(); }
  // Returns null if there is no such kid.
  ArtifactKid* getKidByUid(std::string_view uid) const;
  ArtifactKid* getFellowByUid(std::string_view uid) const { return _fellowList.getKidByUid(uid); }

  // True if there is no free seat. Each graduate who looks for a partner keeps a seat among the duos.
  bool isKidListFull(ArtifactKidCategory category) const;
  int getPublishingCount() const { return getGraduatedKidList().getPublishingCount(); }
  // The time from which the next kid may go abroad, in seconds of the server's clock. A kid that goes abroad leaves for
  // good, and the player gets items for it.
  int64_t getAbroadTime() const { return _abroadTime; }
  // True if the server has new duos to tell of.
  bool hasNews() const { return _hasNews; }

  void syncTourRecord(const Value& record) { _tour.syncRecord(record); }
  const ArtifactTourRecord* getTourRecord() const { return _tour.getRecord(); }
  void delTourRecord() { _tour.delRecord(); }

 private:
  void initKidList(const BasePlayer* player);

  std::map<ArtifactKidCategory, ArtifactKidList> _map;
  ArtifactFellowList _fellowList;
  int64_t _abroadTime = 0;
  bool _hasNews = false;
  ArtifactTour _tour;
};

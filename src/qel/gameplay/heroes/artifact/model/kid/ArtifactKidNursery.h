#pragma once

#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidList.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactTour.h"

// All the player's kids, those of others that he has seen, and the tour event that waits for him. What their skills
// give the heroes is reckoned by `Strength`, from the same data.
class ArtifactKidNursery : public Object {
 public:
  explicit ArtifactKidNursery(const BasePlayer* player);

  // A kid changes its list by being deleted from one and sent in another.
  void synchronize(const Value& data);
  void syncDel(const Value& deleted);
  void syncFellow(const Value& fellows) { _fellowList.synchronize(fellows); }
  void delKidByUid(std::string_view uid);

  const ArtifactKidList& getKidList(ArtifactKidCategory category) const { return _map.at(category); }
  const ArtifactKidList& getGrowingKidList() const { return getKidList(ArtifactKidCategory::kGrowing); }
  const ArtifactKidList& getGraduatedKidList() const { return getKidList(ArtifactKidCategory::kGraduated); }
  const ArtifactKidList& getEngagedKidList() const { return getKidList(ArtifactKidCategory::kEngaged); }
  int getKidCount(ArtifactKidCategory category) const { return getKidList(category).getKidCount(); }
  // Null when there is none.
  ArtifactKid* getKidByUid(std::string_view uid) const;
  ArtifactKid* getFellowByUid(std::string_view uid) const { return _fellowList.getKidByUid(uid); }

  // Each graduate who is publishing keeps a seat among the duos.
  bool isKidListFull(ArtifactKidCategory category) const;
  int getPublishingCount() const { return getGraduatedKidList().getPublishingCount(); }
  // From when the next one may go abroad.
  int64_t getAbroadTime() const { return _abroadTime; }
  // The server has duos to tell of.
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

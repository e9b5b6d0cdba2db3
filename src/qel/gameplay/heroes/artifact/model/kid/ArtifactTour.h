#pragma once

#include <array>
#include <optional>
#include <string>

#include "foundation/Value.h"

// A choice in a tour event: a record of "TourOption". `firstMark` is true if the player has never taken it.
struct ArtifactTourOption {
  std::string id;
  bool firstMark = false;

  void synchronize(const Value& record, int number) {
    const std::string key = "opt" + std::to_string(number);
    id = record[key].asText();
    firstMark = record[key + "FirstAppearance"].isOn();
  }
};

// An event that has stopped a tour and waits for the player's choice.
struct ArtifactTourRecord {
  // The artifact of the heroine who is on the tour.
  std::string queenId;
  std::string eventId;
  bool isNewEvent = false;
  std::array<ArtifactTourOption, 2> options;

  void synchronize(const Value& record) {
    if (!record) return;
    queenId = record["artifactId"].asText();
    eventId = record["eventId"].asText();
    isNewEvent = record["newEvent"].isOn();
    options[0].synchronize(record, 1);
    options[1].synchronize(record, 2);
  }
};

// Keeps the tour event that waits for the player's choice, if there is one.
class ArtifactTour {
 public:
  // A record without an artifact means that no event waits. `Value()` changes nothing.
  void syncRecord(const Value& record) {
    if (!record) return;
    if (record["artifactId"].asText().empty()) return delRecord();
    _record.emplace().synchronize(record);
  }
  void delRecord() { _record.reset(); }
  const ArtifactTourRecord* getRecord() const { return _record ? &*_record : nullptr; }

 private:
  std::optional<ArtifactTourRecord> _record;
};

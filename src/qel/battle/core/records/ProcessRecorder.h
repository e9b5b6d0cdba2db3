#pragma once

#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleEntity;

// Writes what happens to the battle's players and units, when the battle is recorded at all:
//
//   if (_context.recorder) _context.recorder.record(unit, DiedRecord{.revive = unit.isReviving()});
class ProcessRecorder {
 public:
  explicit operator bool() const { return _recorder != nullptr; }
  void setRecorder(BattleRecorder* recorder) { _recorder = recorder; }
  BattleRecorder* getRecorder() const { return _recorder; }

  template <class Record>
  void record(const BattleEntity& object, const Record& record) {
    _recorder->recordEvent(openTimeline(object), Record::kEvent, recordData(record));
  }
  template <class Record>
  void recordMain(const Record& record) {
    _recorder->recordEvent(kBRMainLine, Record::kEvent, recordData(record));
  }

 private:
  int openTimeline(const BattleEntity& object);

  BattleRecorder* _recorder = nullptr;
};

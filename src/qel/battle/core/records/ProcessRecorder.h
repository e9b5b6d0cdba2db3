#pragma once

#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleEntity;

// Records what happens to the battle's players and units. Test first whether the battle is recorded at all:
//
//   if (_context.recorder) _context.recorder.record(unit, DiedRecord{.revive = unit.isReviving()});
class ProcessRecorder {
 public:
  explicit operator bool() const { return _recorder != nullptr; }
  void setRecorder(BattleRecorder* recorder) { _recorder = recorder; }
  BattleRecorder* getRecorder() const { return _recorder; }

  template <class Record>
  void record(const BattleEntity& object, Record record) {
    _recorder->record(openTimeline(object), std::move(record));
  }
  template <class Record>
  void recordMain(Record record) {
    _recorder->record(_recorder->findTimeline(kBRMainLine), std::move(record));
  }

 private:
  int openTimeline(const BattleEntity& object);

  BattleRecorder* _recorder = nullptr;
};

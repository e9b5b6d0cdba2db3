#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/interactor/BattleDirector.h"
#include "qel/battle/view/records/TLInterpreter.h"

// Turns a battle's records into what the scene shows, frame by frame. A replay looks the same as a battle that is
// fought now.
class BattleInterpreter : public DisposableObject, public IBattleInterpreter {
 public:
  explicit BattleInterpreter(BattleViewContext* context) : _context(context) {}

  // The provider must outlive the interpreter.
  void setRecordsProvider(IRecordsProvider& provider) { _provider = &provider; }
  // Reads stored records, for a replay.
  void restoreRecords(const Value& records);

  void startInterpreting() override;
  void interpretFrame(int frame) override;
  bool hasReachedEnding(int frame) const override;

  // Returns the id of a side's player, or "" if there is none. For replays, whose players aren't known beforehand.
  std::string findPlayerOfSide(int side) const;
  // While skipping, the fight itself isn't shown: only how fighters come, change, fall and leave, the waves, the time
  // and the end.
  void setSkipping(bool isSkipping) { _isSkipping = isSkipping; }

  TLInterpreter* getTLInterpreterById(const std::string& id) const;

 protected:
  void onDispose() override;

 private:
  Ref<TLInterpreter> createInterpreter(std::string_view type) const;

  BattleViewContext* _context;
  IRecordsProvider* _provider = nullptr;
  std::unique_ptr<BattleRecorder> _replay;
  std::unordered_map<std::string, Ref<TLInterpreter>> _interpreters;
  bool _isSkipping = false;
};

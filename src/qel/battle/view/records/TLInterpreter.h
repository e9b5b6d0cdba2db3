#pragma once

#include <span>
#include <string>

#include "foundation/DisposableObject.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleInterpreter;
class BattleViewContext;

// Shows one timeline of a battle's records. A subclass lists its handlers, one for each event:
//
//   std::span<const Handler> MainTLInterpreter::getHandlers() const {
//     static constexpr Handler kHandlers[] = {on<&MainTLInterpreter::showTurn>(), ...};
//     return kHandlers;
//   }
//   void showTurn(const NewTurnRecord& turn);
class TLInterpreter : public DisposableObject {
 public:
  explicit TLInterpreter(BattleViewContext* context) : _context(context) {}

  const std::string& getId() const { return _id; }
  // Runs the handler of the event. Does nothing if there is none.
  void doAction(std::string_view event, const Value& data);

 protected:
  struct Handler {
    std::string_view event;
    void (*run)(TLInterpreter&, const Value&);
  };
  virtual std::span<const Handler> getHandlers() const { return {}; }

  template <auto method>
  static constexpr Handler on() {
    return on<method>(method);
  }

  BattleViewContext& getContext() const { return *_context; }
  // Returns the interpreter of another timeline of the battle, or null if the records have no such timeline yet.
  TLInterpreter* getTLInterpreterById(const std::string& id) const;

 private:
  friend class BattleInterpreter;
  template <auto method, class Self, class Record>
  static constexpr Handler on(void (Self::*)(const Record&)) {
    return {Record::kEvent, [](TLInterpreter& self, const Value& data) {
              (static_cast<Self&>(self).*method)(fromValue<Record>(data));
            }};
  }

  BattleViewContext* _context;
  BattleInterpreter* _interpreter = nullptr;
  std::string _id;
};

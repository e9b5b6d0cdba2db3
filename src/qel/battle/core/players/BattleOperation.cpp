#include "qel/battle/core/players/BattleOperation.h"

OperationArgs OperationArgs::fromValue(const Value& value) {
  if (value.has("$op_id")) {
    OperationArgs args = fromValue(value["$args"]);
    args.lessonId = Name::fromValue(value["$op_id"]);
    return args;
  }
  OperationArgs args;
  if (value.text() == "random") args.isRandom = true;
  if (!value.isMap()) return args;
  args.actor = Name::fromValue(value["actor"]);
  args.id = Name::fromValue(value["id"]);
  args.idx = value["idx"].asInt32();
  args.cellNo = value["cellNo"].asInt32();
  args.grade = comboGradeOf(value["grade"].text());
  args.isAuto = value["isAuto"].asFlag();
  return args;
}

Value OperationArgs::toValue() const {
  if (!lessonId.empty()) {
    OperationArgs args = *this;
    args.lessonId = {};
    return Value::map({{"$op_id", lessonId.text()}, {"$args", args.toValue()}});
  }
  if (isRandom) return "random";
  Value value = Value::map();
  if (!actor.empty()) value.set("actor", actor.text());
  if (!id.empty()) value.set("id", id.text());
  if (idx) value.set("idx", idx);
  if (cellNo) value.set("cellNo", cellNo);
  if (grade != ComboGrade::kNone) value.set("grade", nameOf(grade));
  if (isAuto) value.set("isAuto", true);
  return value.empty() ? Value() : value;
}

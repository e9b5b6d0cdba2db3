#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

class NewSchoolImprintSystem;

// A popup with the idle pieces that fit a slot, the best first. A tap puts a piece into the slot. Opened with {`type`,
// `schoolId`, `slotId`, `posIndex`}, and with `uid` if the slot already holds a piece, which is then replaced.
class ImprintAddMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPiece(std::string_view path, const SignetRecord* piece);
  void inlay(const SignetRecord& piece);

  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  Value _data;
  int _schoolIndex = 1;
  std::vector<SignetRecord> _pieces;
};

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

class NewSchoolImprintSystem;

// The idle pieces that fit a slot, the best first; a tap inlays one: {`type`, `schoolId`, `slotId`, `posIndex`}. With
// `uid`, the piece in the slot, it takes that one's place.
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

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class EditBox;

// A popup that sends a graduate's wish for a partner to everybody, or to one player by id. Opened with {`kidUid`}.
class ArtifactKidWishMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickOne();
  void publish(const std::string& rid);

  Inject<DevelopSystem> _developSystem{this};
  std::string _kidUid;
  EditBox* _field = nullptr;
};

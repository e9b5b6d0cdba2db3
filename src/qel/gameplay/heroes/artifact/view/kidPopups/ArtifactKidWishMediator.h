#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class EditBox;

// A graduate's wish for a partner goes to everybody, or to one player by his id: {`kidUid`}.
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

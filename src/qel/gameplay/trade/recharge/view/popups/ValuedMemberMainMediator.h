#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ValuedMemberSystem;

// The popup for valued members. It shows pictures in turn and a contact, and leads to the gifts and the service.
class ValuedMemberMainMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onRemove() override;
  void onTouchMaskLayer() override {}

 private:
  void onPictureStored();
  void turnCarousel();
  Node* addPicture(float x);

  Inject<ValuedMemberSystem> _valued{this};
  std::vector<std::string> _paths;
  size_t _index = 0;
  Node* _current = nullptr;
};

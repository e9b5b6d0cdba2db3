#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Base of the shared popups, which a mode fills with a struct. It opens one as it is,
//
//   showPopup(*this, BuyTimes{.title = ..., .onBuy = ...});
//
// or has a view of its own name over it: a subclass that makes the struct from its entry data, with the shared layout
// (`.view<ArenaBuyMediator>("ArenaBuyView", BuyTimesMediator::kLayout)`).
template <class Content>
class ContentPopup : public QelPopupViewMediator {
 public:
  struct Parcel : Object {
    explicit Parcel(Content content) : content(std::move(content)) {}
    Content content;
  };

  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    _content = makeContent(data);
    showContent();
  }

 protected:
  virtual Content makeContent(const Value& data) {
    const auto* parcel = data["content"].template asObject<Parcel>();
    return parcel ? parcel->content : Content{};
  }
  virtual void showContent() = 0;

  Content _content;
};

// What the popup is opened with.
template <class Content>
Value toPopupData(Content content) {
  return Value::map({{"content", make<typename ContentPopup<Content>::Parcel>(std::move(content))}});
}

template <class Content>
void showPopup(const Injectable& opener, Content content, PopupDelegate delegate = {}) {
  opener.dispatch(
      PopupEvent(Content::kView, toPopupData(std::move(content)), std::move(delegate), Content::kMaskOpacity));
}

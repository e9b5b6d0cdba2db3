#pragma once

#include <string>
#include <string_view>

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class MiniGameSystem;

// Base of the popups that sell one play at the price that their opener names.
class BuyPlayMediator : public QelPopupViewMediator {
 protected:
  // `cost` is {`id`, `amount`}.
  void showOffer(const std::string& title, std::string_view priceTextKey, const Value& cost, std::string sound);
  void bindConfirmButton(std::string_view path);
  // It closes when a play of any event has been bought, and with its own event.
  void followEvent(std::string activityId);

  virtual void requestPlay(Callback<void()> bought);

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void onClickConfirm();
  void onPlayBought() { close(); }
  void onEventClosed(const Event& event);
  void playSound() const;

  Inject<BagSystem> _bagSystem{this};
  Value _cost;
  std::string _activityId, _sound;
};

// {`cost`, `activityId`}
class PlaneWarActivityBuyTimesMediator : public BuyPlayMediator {
 public:
  void enterWithData(const Value& data) override;
};

// {`costData`, `gameType`}
class ClubGameBuyTimesMediator : public BuyPlayMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void requestPlay(Callback<void()> bought) override;

 private:
  std::string _gameType;
};

// {`id`, `amount`}
class ProposalBuyTimesMediator : public BuyPlayMediator {
 public:
  void enterWithData(const Value& data) override;
};

#pragma once

#include <vector>

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/social/community/model/ZTOperationItem.h"
#include "qel/gameplay/social/community/service/ZTOperationService.h"
#include "vosk/Facade.h"

class DevelopService;
class DevelopSystem;

// The community buttons. The server decides which there are, and where they lead.
class ZTOperationSystem : public Facade<ZTOperationService>, public EntryKeeper {
 public:
  const std::vector<ZTOperationItem>& getOperationList() const { return _operationList; }
  std::vector<ZTOperationItem> getShown() const;

  void requestZTOperation();
  void syncData(const Value& list);
  // Removes the button's red dot, on the server too.
  void markSeen(const std::string& buttonId);
  // Fetches the reward for the first visit to the community, if that button still has one.
  void claimReward(const std::string& buttonId);

  bool hasRedPoint() override;
  void describeEntry(std::string_view, EntryState& state) override;
  void startAfterLogin() override { requestZTOperation(); }
  void listenPush() override;

 private:
  ZTOperationItem* findItem(const std::string& buttonId);

  std::vector<ZTOperationItem> _operationList;
  Inject<DevelopSystem> _developSystem{this};
  Inject<DevelopService> _developService{this};
};

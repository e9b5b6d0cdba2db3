#include "qel/gameplay/social/friend/view/FriendTabMediator.h"

#include "qel/gameplay/social/friend/view/FriendMainMediator.h"

void FriendTabMediator::showFriendsSide(const Data& data) {
  if (!data.mediator) return;
  data.mediator->setFriendListVisible(true);
  data.mediator->changeTitleName("Friend_UI12", true);
}

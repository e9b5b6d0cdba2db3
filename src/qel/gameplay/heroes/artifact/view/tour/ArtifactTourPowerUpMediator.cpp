/*
 * Sets up the item popup for the tour energy item, and on OK either shows where to get the item or
 * asks the server to use one.
 */
#include "qel/gameplay/heroes/artifact/view/tour/ArtifactTourPowerUpMediator.h"

#include "qel/assets/style/Fonts.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"

void ArtifactTourPowerUpMediator::enterWithData(const Value&) {
  const std::string itemId = ArtifactSystem::getTourPowerUpItemId();
  const std::string tips =
      Strings::get("Energy_FillupTip", {{"fontName", DEFAULT_TTF_FONT}, {"item", RewardSystem::getNameById(itemId)}});
  AlertUseItemMediator::enterWithData(
      Value::map({{"itemId", itemId}, {"title", Strings::get("Energy_FillupTitle")}, {"tips", tips}}));
}

void ArtifactTourPowerUpMediator::onClickOK() {
  qelAudio::play("Se_Click_Common_1");
  // This check comes before the flag is set: a player with no item is sent to "SourceView" and
  // this popup closes without a request.
  if (!_developSystem->getBagSystem()->checkCostEnough(getItemId(), 1)) {
    dispatch(PopupEvent("SourceView", Value::map({{"id", getItemId()}, {"needNum", 1}})));
    return close();
  }
  // `std::exchange` returns the old value while setting the flag, so the first click passes and a
  // second one, made before the answer closes the popup, stops here.
  if (std::exchange(_hasAsked, true)) return;
  _developSystem->getArtifactSystem()->requestUseTourEnergyItem(whileAlive([this] { close(); }));
}

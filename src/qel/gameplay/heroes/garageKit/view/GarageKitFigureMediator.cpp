/*
 * Shows one figure with its stars and costs, and sends the request to activate or raise it.
 * `enterWithData` looks the figure up once, and `refresh` draws from that pointer whenever the
 * player's data is synchronized. A success event only adds sound, animation and the combat
 * comparison, so the numbers on screen change through the synchronization.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitFigureMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/gameplay/heroes/garageKit/GarageKitEvents.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"

void GarageKitFigureMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _place = GarageKitSystem::Place::fromValue(data);
  // The pointer is kept for the life of the popup, so `refresh` relies on a sync updating the
  // figure in place.
  _figure = _garageKitSystem->getFigure(_place);
  // Leaves before the button and the listeners are set up, so `refresh` and `onClickRaise` never
  // meet a null figure.
  if (!_figure) return close();
  bindFrame(HeroArt::getHeroName(_figure->getHeroId()).name);
  // Has to be bound before the first `refresh`, which sets the button's name.
  _button = bindWidget<TwoLevelMainButton>("main.btn_raise", {.onClick = bind(&GarageKitFigureMediator::onClickRaise)});
  refresh();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &GarageKitFigureMediator::refresh);
  mapEventListener(EVT_GARAGE_KIT_HERO_ACTIVE_SUCC, &GarageKitFigureMediator::onRisen);
  mapEventListener(EVT_GARAGE_KIT_HERO_UPSTAR_SUCC, &GarageKitFigureMediator::onRisen);
}

void GarageKitFigureMediator::refresh() {
  GarageKitParts::showFigure(child("main.picture"), *_figure);
  int star = 0;
  // Counts the images from 1. A figure with 3 stars gets the normal picture on the first three and
  // the grey one on the rest. The cast is unchecked, so "main.stars" may hold only images.
  for (const Ref<Node>& image : child("main.stars")->getChildren())
    static_cast<Image&>(*image).setPicture(++star <= _figure->getStar() ? "img_common_star_normal.png"
                                                                        : "img_common_star_gray.png");
  // The layer can't be null here, because `_figure` was found through the same school and layer.
  const int shelfStars = _garageKitSystem->getLayer(_place.schoolId, _place.layerId)->getCurrTotalStar();
  setText("main.txt_shelf", Strings::get("GarageKit_ShelfStars", {{"stars", shelfStars}}));
  // At the highest star there is no next step to pay for, so a text takes the place of the cost
  // and the button.
  const bool isAtTop = _figure->isMaxStar();
  child("main.txt_top")->setVisible(isAtTop);
  for (const char* part : {"main.cost", "main.btn_raise"}) child(part)->setVisible(!isAtTop);
  HeroParts::showMaterials(*this, child("main.materials"), _figure->getCostList());
  fillCostLine(*this, child("main.cost"), _figure->getCostList(), {.ground = Ground::kLight});
  _button->setButtonName(Strings::get(_figure->getIsActive() ? "GarageKit_Raise" : "GarageKit_Activate"));
}

// The request is sent only if the costs are covered. `kSource` is passed for the case that
// something is short.
void GarageKitFigureMediator::onClickRaise() {
  if (_bagSystem->checkCostsEnough(_figure->getCostList(), Shortage::kSource))
    _garageKitSystem->requestRaiseFigure(_place);
}

// Runs for activation and for stars alike. The clip removes itself at its end, so repeated rises
// don't pile up nodes. The combat check uses the values stored by `requestRaiseFigure`.
void GarageKitFigureMediator::onRisen() {
  qelAudio::play("Se_Effect_Common_Levelup");
  const Ref<Clip> clip = Clip::create("starUp_shoubanzhanguan");
  clip->removeAtEnd();
  child("main.rise")->addChild(clip);
  _developSystem->checkTopHerosCombatChange(getView());
}

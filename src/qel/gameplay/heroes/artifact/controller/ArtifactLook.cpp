/*
 * Stateless helpers that work directly on the nodes they are given: one swaps a panel's photo, two
 * style kid labels through a shared outline function, and two start entrance animations of equal
 * length.
 */
#include "qel/gameplay/heroes/artifact/controller/ArtifactLook.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"

namespace {

constexpr float kEntranceSeconds = 0.25f;

void outlineKidLabel(Text* label, uint32_t color) {
  label->setLook({.color = Color::hex(color), .outline = TextLook::Outline{Color::hex(0x1b2440), 2}});
}

}  // namespace

void ArtifactLook::addPhotoFitToFill(Node* panel, std::string_view picture, std::string_view defaultPicture,
                                     bool isUnlocked) {
  // The fixed child name lets a later call find the photo and replace it, so photos don't pile up.
  if (Node* old = panel->getChildByName("photo")) old->removeFromParent();
  const Ref<Image> photo =
      GameStyle::createArtifactPhotoImg(isUnlocked && Pictures::exists(picture) ? picture : defaultPicture);
  photo->setName("photo");
  // Only a locked photo is tinted; an unlocked one without a file shows the default picture in its
  // own colours.
  if (!isUnlocked) photo->setColor(Color::hex(0x8890b0));
  GameStyle::addToCenterWithAutoScale(panel, photo, true);
  photo->setZOrder(0);
}

void ArtifactLook::setKidGradeTextEffect(Text* label) { outlineKidLabel(label, 0xffffff); }

void ArtifactLook::setKidCollegeTextEffect(Text* label) { outlineKidLabel(label, 0xffd45c); }

void ArtifactLook::createBottomMoveAction(Node* node) {
  constexpr int kRiseTag = 1101;
  constexpr float kDepth = 40;
  // During a rise the node is below its place. Starting again would take that lower position as
  // the target, so a node at 100 that has risen from 60 to 80 would end at 80.
  if (node->getActionByTag(kRiseTag)) return;
  const Vec2 place = node->getPosition();
  node->setPosition(place.x, place.y - kDepth);
  node->runAction(act::easeSineOut(act::moveTo(kEntranceSeconds, place))->tagWith(kRiseTag));
}

void ArtifactLook::createFadeInAction(Node* node) {
  node->setOpacity(0);
  node->runAction(act::fadeIn(kEntranceSeconds));
}

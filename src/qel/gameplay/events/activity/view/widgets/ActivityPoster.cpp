/*
 * Puts an event's pictures on a poster node, with file names made from the `Picture` record of the
 * event's config.
 */
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"

#include "engine/nodes/Image.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

void fillActivityPoster(Node* poster, const BaseActivity& activity) {
  const Value& picture = activity.getConfig()["Picture"];
  // Without a `Picture` record the poster keeps what it already shows.
  if (picture.empty()) return;
  auto show = [poster](const char* name, const std::string& file) {
    // The cast also yields null for a node that isn't an `Image`, so such a node is left alone.
    if (auto* image = dynamic_cast<Image*>(poster->findDescendant(name))) image->setPicture(file);
  };
  show("backdrop", "bg_event_poster_" + picture["color"].asText() + ".png");
  show("plate", "bg_event_plate_" + picture["color"].asText() + ".png");
  show("emblem", picture["emblem"].asText());
  show("bust", RoleFactory::createRolePicPath(picture["hero"].text(), RolePicType::kMiddleHead));
  show("hero", RoleFactory::createRolePicPath(picture["hero"].text(), RolePicType::kPortrait));
}
